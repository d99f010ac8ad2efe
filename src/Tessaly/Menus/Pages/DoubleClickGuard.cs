using Engine.Widgets;

namespace Tessaly.Menus;

/// <summary>
/// Catches the second half of a double click whose first half opened another page: it would take the focus from the new
/// page's field, or press whatever happens to lie there now.
/// </summary>
public sealed class DoubleClickGuard : Component
{
    private const double Seconds = 0.35;
    private const int Reach = 12;
    private const int PanelDepth = 295;
    private TouchBox _box = null!;
    private TouchBox? _pressed;
    private TouchBox? _selected;
    private Vector2? _released;
    private double _end;

    protected override void OnCreated()
    {
        SceneObject.Add<Panel>().Depth = PanelDepth;
        SceneObject.Add<Widget>().SetSize(Reach, Reach);
        _box = SceneObject.Add<TouchBox>();
        _box.IsEnabled = false;
        _box.Pressed += _ => Pointer.Selected = Alive(_selected) is { IsLive: true } ? _selected : null;
        Fingers.Down += OnDown;
        Fingers.Up += OnUp;
        AtEnd(() => Fingers.Down -= OnDown);
        AtEnd(() => Fingers.Up -= OnUp);
    }

    protected override void OnLateFrame()
    {
        if (_released is { } point && _pressed != null && _pressed != _box && !Controls.IsReachable(_pressed))
        {
            SceneObject.Position = Interface.FromScreen(point);
            _end = Time.RealNow + Seconds;
        }
        _released = null;
        _selected = Pointer.Selected;
        _box.IsEnabled = Time.RealNow < _end;
    }

    private void OnDown(int finger, Vector2 point) => _pressed = Pointer.Find(point) is { TakesClicks: true } box ? box : null;

    private void OnUp(int finger, Vector2 point, float seconds) => _released = point;
}
