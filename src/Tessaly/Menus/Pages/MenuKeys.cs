using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>
/// Works whatever page or window is on top by keys. Tab and the arrows move a ring from control to control, Space uses the
/// one in the ring, and Enter confirms. Escape belongs to the <see cref="WindowStack"/>.
/// </summary>
public sealed class MenuKeys : Component
{
    private const int RingDepth = 290;
    private const int RingMargin = 6;

    private static readonly (Key Key, Vector2 Direction)[] Arrows =
        [(Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX), (Key.Up, Vector2.UnitY), (Key.Down, -Vector2.UnitY)];

    private Sprite _ring = null!;
    private TouchBox? _focus;

    /// <summary>The field that was written in last.</summary>
    private TouchBox? _written;

    /// <summary>The last key that went down for a window. One that was held before it came still belongs to the world.</summary>
    private Key? _held;

    /// <summary>The control that the keys work on, or null.</summary>
    public TouchBox? Focus => Field != null || OpenList?.IsInList(Pointer.Selected?.SceneObject) == true ? Pointer.Selected : Alive(_focus);

    // Before the text fields: the Enter that one of them submits must not close the message that it opens.
    protected override int Order => -440;

    private static PopupList? OpenList => WindowStack.Top as PopupList;

    private static TextField? Field => Pointer.Selected?.SceneObject.Get<TextField>();

    protected override void OnCreated()
    {
        _ring = Look.Sprite(SceneObject, "Ring", "focus", 0f, 0f, 10, 10);
        _ring.SceneObject.Add<Panel>().Depth = RingDepth;
        _ring.IsEnabled = false;
    }

    protected override void OnFrame()
    {
        DropWhatIsCovered();
        GoOnWriting();
        if (AdsManager.IsDisplayingFullscreenAds || FirstLook.IsOn)
            return;
        if (WasRepeated(Key.Tab))
            MoveOn(Input.IsShiftDown ? -1 : 1);
        else if (Input.WentDown(Key.Enter) || Input.WentDown(Key.KeypadEnter))
            Confirm();
        else if (Field == null && Input.WentDown(Key.Space))
            Use();
        else if (Field == null)
            ReadArrows();
    }

    protected override void OnLateFrame()
    {
        _ring.IsEnabled = Alive(_focus) is { IsLive: true };
        if (!_ring.IsEnabled)
            return;
        Vector3 size = _focus!.Size * _focus.SceneObject.Scale / _ring.SceneObject.Scale;
        _ring.SetSize((int)size.X + RingMargin, (int)size.Y + RingMargin);
        _ring.SceneObject.Position = Controls.GetCenter(_focus);
    }

    protected override void OnDisabled()
    {
        _focus = null;
        _held = null;
        _ring.IsEnabled = false;
    }

    /// <summary>True for a part of a form, which Enter confirms as a whole.</summary>
    private static bool IsChoice(TouchBox box) =>
        box.SceneObject.Get<LanguageList>() == null
        && (box.SceneObject.Get<Toggle>() != null || box.SceneObject.Get<PopupList>() != null || Controls.GetSlider(box) != null);

    /// <summary>Moves a slider or a list by one step; false for other controls.</summary>
    private static bool TryStep(TouchBox box, int step)
    {
        if (Controls.GetSlider(box) is { } slider)
            slider.Value += step / (slider.Steps > 1 ? slider.Steps - 1f : 10f);
        else if (box.SceneObject.Get<PopupList>() is { Items.Count: > 0 } list)
            list.SelectedIndex = (list.SelectedIndex + step + list.Items.Count) % list.Items.Count;
        else
            return false;
        return true;
    }

    private bool WasRepeated(Key key)
    {
        if (Input.WentDown(key))
            _held = key;
        return _held == key && Input.WasRepeated(key);
    }

    private void DropWhatIsCovered()
    {
        if (Field is { } field && !Controls.IsReachable(Pointer.Selected!))
            field.IsSelected = false;
        if (Alive(_focus) is not { } focus || Field != null || Pointer.Held != null || !Controls.IsInSight(focus))
            _focus = null;
    }

    /// <summary>Whoever has chosen something beside a field, or in what lay over it, finds the cursor where it was.</summary>
    private void GoOnWriting()
    {
        if (Field != null)
            _written = Pointer.Selected;
        else if (_focus == null && OpenList == null && Alive(_written) is { } written && Controls.IsReachable(written))
            Pointer.Selected = written;
    }

    private void MoveOn(int step)
    {
        List<TouchBox> controls = Controls.FindAll();
        if (controls.Count == 0)
            return;
        int index = Focus is { } focus ? controls.IndexOf(focus) : -1;
        SetFocus(controls[index < 0 && step < 0 ? ^1 : (index + step + controls.Count) % controls.Count]);
    }

    private void ReadArrows()
    {
        foreach ((Key key, Vector2 direction) in Arrows)
        {
            if (!WasRepeated(key))
                continue;
            if (Focus is not { } focus)
                MoveOn(1);
            else if ((direction.X == 0f || !TryStep(focus, (int)direction.X)) && Controls.FindNeighbour(focus, direction) is { } next)
                SetFocus(next);
        }
    }

    private void SetFocus(TouchBox box)
    {
        // A field shows its focus by its caret. A list stays open while one of its rows is selected.
        bool isField = box.SceneObject.Get<TextField>() != null;
        Pointer.Selected = isField || OpenList != null ? box : null;
        _focus = isField ? null : box;
        Controls.Reveal(box);
    }

    private void Use()
    {
        if (Focus is { } focus && !TryStep(focus, 1))
            focus.Click();
    }

    private void Confirm()
    {
        if (Field is { IsSubmitting: true })
            return;
        if (Field == null && Focus is { } focus && !IsChoice(focus))
        {
            Use();
            return;
        }
        if (WindowStack.Top is PopupList list)
            list.Close();
        else if (WindowStack.Top is MenuPage page)
            page.Confirm();
        else if (WindowStack.Top is IAnswered { EnterButton.Collider: { } answer } && Controls.IsReachable(answer))
            answer.Click();
    }
}
