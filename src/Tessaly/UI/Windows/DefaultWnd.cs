using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>
/// A window that asks for one answer: a title, an OK button, most often a Cancel button. Whoever shows it subscribes to
/// <see cref="Closed"/> just before, and takes the handler off first thing inside it.
/// </summary>
public class DefaultWnd : Component, IAnswered
{
    private const float ChangedSize = 0.5f;
    private const int RiseStep = 2;
    private int _risen;

    public enum Result
    {
        LeftButton,
        RightButton,
        MiddleButton,
    }

    public Sprite? Background { get; set; }

    /// <summary>What the background is higher than its content.</summary>
    public int Border { get; set; } = 7;

    public UIButtonAdv? CancelButton { get; set; }

    /// <summary>Shows the window at half its size.</summary>
    public bool ChangeSize { get; set; } = true;

    /// <summary>The rows of the window, from which the background takes its height.</summary>
    public UITablePositioned? Content { get; set; }

    public bool HideOnClose { get; set; } = true;

    /// <summary>The title.</summary>
    public required Label Label { get; init; }

    public required UIButtonAdv OkButton { get; init; }

    public UIButtonAdv EnterButton => OkButton;

    /// <summary>True while any window of the kit shows: other screens leave their own buttons alone then.</summary>
    public static bool IsShowing => WindowStack.IsShowing<DefaultWnd>();

    public SceneObject CachedTransform => SceneObject;

    /// <summary>Whether the window's object is active.</summary>
    public virtual bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public Vector3 Position
    {
        get => SceneObject.LocalPosition;
        set => SceneObject.LocalPosition = value;
    }

    /// <summary>Once for each time the window is closed, after it was hidden.</summary>
    public event Action<Result>? Closed;

    public void Show(string label) => Show(label, LangResources.Windows.Ok, LangResources.Windows.Cancel);

    /// <summary>Shows the window. A button without a caption is hidden.</summary>
    public void Show(string label, string? leftBtn, string? rightBtn)
    {
        Label.Text = label;
        SetCaption(OkButton, leftBtn);
        if (CancelButton != null)
            SetCaption(CancelButton, rightBtn);
        Show();
    }

    public virtual void Show()
    {
        WindowStack.Remove(this);
        RiseAbove(WindowStack.Find<DefaultWnd>());
        WindowStack.Push(this, PlayerInputOnEscapePressed);
        if (ChangeSize)
            SceneObject.LocalScale = new Vector3(ChangedSize);
        Enabled = true;
        if (Content != null)
            StartRoutine(Reposition());
    }

    public virtual void Hide()
    {
        WindowStack.Remove(this);
        RiseAbove(null);
        Enabled = false;
    }

    /// <summary>The same as the player closing the window with this result.</summary>
    public virtual void Close(Result result) => OnClosed(result);

    public void CancelButtonOnClick() => OnClosed(Result.RightButton);

    public void OkButtonOnClick() => OnClosed(Result.LeftButton);

    public virtual void PlayerInputOnEscapePressed() => OnClosed(Result.RightButton);

    public virtual void PlayerInputOnReturnBtnPressed() => OnClosed(Result.LeftButton);

    protected virtual void OnClosed(Result result)
    {
        Audio.PlayButtonClick();
        if (HideOnClose)
            Hide();
        Closed?.Invoke(result);
    }

    /// <summary>Lays the content out once its texts have their size, then fits the background to it.</summary>
    protected virtual IEnumerator<Wait?> Reposition()
    {
        yield return null;
        Content!.Reposition();
        yield return null;
        ChangePosition();
    }

    protected virtual void ChangePosition()
    {
        if (Content == null)
            return;
        float half = WidgetBounds.Measure(Content.SceneObject).Extents.Y;
        if (Background != null)
            Background.Height = (int)(2f * half + Border);
        Vector3 position = Content.SceneObject.LocalPosition;
        Content.SceneObject.LocalPosition = new Vector3(position.X, half + Content.Padding.Y, 0f);
    }

    protected override void OnCreated()
    {
        CancelButton?.Clicked += CancelButtonOnClick;
        CancelButton?.Collider.IsAnswer = true;
        OkButton.Clicked += OkButtonOnClick;
        OkButton.Collider.IsAnswer = true;
    }

    protected override void OnFirstFrame() => SceneObject.ChangeLabelFont();

    /// <summary>Two windows at one depth would be drawn into each other.</summary>
    private void RiseAbove(DefaultWnd? below)
    {
        if (SceneObject.Get<Panel>() is not { } own)
            return;
        bool isLevel = below?.SceneObject.Get<Panel>()?.Depth - below?._risen == own.Depth - _risen;
        int risen = isLevel ? below!._risen + RiseStep : 0;
        foreach (Panel panel in SceneObject.GetAllInChildren<Panel>(includeInactive: true))
            panel.Depth += risen - _risen;
        _risen = risen;
    }

    private static void SetCaption(UIButtonAdv button, string? caption)
    {
        button.Enabled = !string.IsNullOrEmpty(caption);
        button.Text = caption ?? "";
    }
}
