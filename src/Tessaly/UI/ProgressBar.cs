using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.Texts;
using CancelEventArgs = System.ComponentModel.CancelEventArgs;

namespace Tessaly.UI;

/// <summary>The loading panel: a bar with its percentage, a title, and a button that gives up.</summary>
public class ProgressBar : Component
{
    private const int FadingBehind = -4;
    private const int FadingInFront = 500;

    public static ProgressBar? Instance => One<ProgressBar>.Instance;

    public required Slider Bar { get; init; }

    public required Label PercentageLabel { get; init; }

    public required Label Title { get; init; }

    /// <summary>The backdrop.</summary>
    public required Sprite Fading { get; init; }

    public required UIButtonAdv CancelLoading { get; init; }

    /// <summary>The percentage that was shown last. It carries on from the menu into the game.</summary>
    public int Progress { get; set; }

    /// <summary>Whether the panel shows.</summary>
    public virtual bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            if (!value)
                Hidden?.Invoke();
        }
    }

    public string TitleLabel
    {
        get => Title.Text;
        set => Title.Text = value;
    }

    /// <summary>False covers the panel with its backdrop.</summary>
    public bool IsProgressVisible
    {
        set => Fading.Depth = value ? FadingBehind : FadingInFront;
    }

    public event Action? CancelButtonClicked;

    /// <summary>The panel has room for a banner, which may hang from this, its cancel button.</summary>
    public static event Action<Widget>? BannerWanted;

    /// <summary>The player is about to give up. A listener can refuse that.</summary>
    public static event Action<CancelEventArgs>? GivingUp;

    public static event Action? Hidden;

    public static void SetTestInstance(ProgressBar? instance) => One<ProgressBar>.Replace(instance);

    /// <summary>Shows the percentage. Without a text the title stays.</summary>
    public virtual void SetProgress(int value, string? text)
    {
        if (!Enabled)
            Enabled = true;
        Bar.SceneObject.SetActive(true);
        Progress = value;
        if (!string.IsNullOrEmpty(text))
            TitleLabel = text;
        Bar.Value = value * 0.01f;
        Bar.ForceUpdate();
        PercentageLabel.Text = $"{value}%";
    }

    /// <summary>Shows a title without the bar.</summary>
    public void SetLabel(string text)
    {
        if (!Enabled)
            Enabled = true;
        TitleLabel = text;
        Bar.SceneObject.SetActive(false);
    }

    public void Reset() => Progress = 0;

    public void InitLocalization() => CancelLoading.Text = Language.Get("Common_CANCEL");

    public virtual void OnCancelButtonClicked() => CancelButtonClicked?.Invoke();

    public void ShowAdBanner() => BannerWanted?.Invoke(CancelLoading.Background);

    protected override void OnCreated()
    {
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            return;
        }
        IsProgressVisible = true;
        InitLocalization();
        CancelLoading.Clicked += CancelLoadingButtonOnClick;
        CancelLoading.Collider.IsAnswer = true;
        EscapeKey.Pressed += OnEscapePressed;
        AtEnd(() => EscapeKey.Pressed -= OnEscapePressed);
        Bar.Value = Progress * 0.01f;
    }

    protected override void OnFirstFrame()
    {
        SceneObject.ChangeLabelFont();
        this.DelayedStart(ShowAdBanner, 0.5f);
    }

    private void OnEscapePressed()
    {
        // Hidden, the panel has nothing to cancel.
        if (SceneObject.IsActive)
            CancelLoadingButtonOnClick();
    }

    private void CancelLoadingButtonOnClick()
    {
        var refusal = new CancelEventArgs();
        GivingUp?.Invoke(refusal);
        if (refusal.Cancel)
            return;
        Audio.PlayButtonClick();
        Enabled = false;
        Progress = 0;
        OnCancelButtonClicked();
    }
}
