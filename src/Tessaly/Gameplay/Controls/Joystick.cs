using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>The round pad in a corner of the screen that steers the player, with a cross of buttons on it.</summary>
public sealed class Joystick : Component
{
    public const float ShowBannerScale = 0.75f;
    public const float TransparencyLevel = 0.6f;
    private const int NoFinger = -1;
    private readonly List<Sprite> _uiSprites = [];
    private float _radius;
    private Vector2 _center;
    private int _finger = NoFinger;
    private Vector3 _defaultScale = Vector3.One;
    private float _lift;
    private float _bannerHeight;
    private bool _buttonPressed;
    private Vector3 _initialBackgroundPos;

    public enum Button
    {
        Center = 0,
        Forward = 1,
        Backward = 2,
        Left = 3,
        Right = 4,
    }

    /// <summary>The steering changed: each axis from -1 to 1, right and up counting up.</summary>
    public event Action<Vector2>? PositionChanged;

    public event Action? JumpButtonClicked;

    public event Action<bool>? JumpButtonPressed;

    public required UIButtonAdv CenterButton { get; init; }

    public required UIButtonAdv ForwardButton { get; init; }

    public required UIButtonAdv BackwardButton { get; init; }

    public required UIButtonAdv LeftButton { get; init; }

    public required UIButtonAdv RightButton { get; init; }

    /// <summary>The round picture beneath the cross. Its size is the pad's.</summary>
    public required Sprite Background { get; init; }

    /// <summary>How far from the corner a finger may begin to steer, in pixels.</summary>
    public Vector2 StartLimit { get; set; }

    public Vector2 Position { get; private set; }

    public bool Enabled
    {
        get => SceneObject.IsActive;
        set => SceneObject.SetActive(value);
    }

    /// <summary>Shows or hides the pad; it steers all the same.</summary>
    public bool Visible
    {
        set => _uiSprites.ForEach(sprite => sprite.IsEnabled = value);
    }

    public bool IsWorking => _finger != NoFinger;

    public int WorkingFinger => _finger;

    /// <summary>The pad's size in interface units.</summary>
    public Vector2 Size => new Vector2(Background.Width, Background.Height) * SceneObject.LocalScale.X;

    public bool IsLeftHandedMode
    {
        set
        {
            if (SceneObject.Get<ScreenAnchor>() is { } anchor)
                anchor.Side = value ? Side.TopRight : Side.TopLeft;
            Background.SceneObject.LocalPosition =
                _initialBackgroundPos with { X = value ? -_initialBackgroundPos.X : _initialBackgroundPos.X };
        }
    }

    public void SetScale(Vector3 scale)
    {
        _defaultScale = scale;
        SceneObject.LocalScale = scale;
    }

    /// <summary>Raises the pad above its corner by so many units, and measures it for the present window.</summary>
    public void SetLift(float lift)
    {
        _lift = lift;
        if (SceneObject.Get<ScreenAnchor>() is { } anchor)
            anchor.PixelOffset = new Vector2(0f, lift);
        StartLimit = (Size + new Vector2(0f, lift)) / Interface.Ratio + new Vector2(0f, _bannerHeight);
        SetJoystickColliderRadius(_bannerHeight);
    }

    /// <summary>Makes room for a banner, or takes the room back.</summary>
    public void OnBannerCoverChanged(bool isShown, AdPivot pivot, float height)
    {
        SceneObject.LocalScale = isShown ? _defaultScale * ShowBannerScale : _defaultScale;
        _bannerHeight = isShown && pivot == AdPivot.BottomCentered ? height : 0f;
        SetJoystickColliderRadius(_bannerHeight);
    }

    /// <summary>Measures the circle that a finger can begin to steer in; it touches the corner, raised by an offset.</summary>
    public void SetJoystickColliderRadius(float offset)
    {
        SceneObject buttons = SceneObject.Find("Buttons")!;
        float diameter = (int)(2f * MathF.Abs(buttons.LocalPosition.X) * SceneObject.LocalScale.X) / Interface.Ratio;
        _radius = diameter * 0.5f;
        _center = new Vector2(_radius, _radius + offset + _lift / Interface.Ratio);
    }

    /// <summary>Tells of a position, whether it is new or not.</summary>
    public void DoPositionChanged(Vector2 position) => PositionChanged?.Invoke(position);

    public void OnJumpButtonClicked()
    {
        if (Enabled)
            JumpButtonClicked?.Invoke();
    }

    public void OnJumpButtonPressed(bool isPressed)
    {
        if (Enabled)
            JumpButtonPressed?.Invoke(isPressed);
    }

    protected override void OnCreated()
    {
        CenterButton.Pressed += OnJumpButtonPressed;
        Bind(CenterButton, Button.Center);
        Bind(ForwardButton, Button.Forward);
        Bind(BackwardButton, Button.Backward);
        Bind(LeftButton, Button.Left);
        Bind(RightButton, Button.Right);

        _uiSprites.Add(Background);
        if (SceneObject.Find("CrossBackground")?.Get<Sprite>() is { } cross)
            _uiSprites.Add(cross);
        foreach (UIButtonAdv button in new[] { CenterButton, ForwardButton, BackwardButton, RightButton, LeftButton })
            _uiSprites.Add(button.Background);
        foreach (Sprite sprite in _uiSprites)
            sprite.Color = sprite.Color with { A = TransparencyLevel };
        _initialBackgroundPos = Background.SceneObject.LocalPosition;
    }

    protected override void OnFirstFrame() => SetJoystickColliderRadius(0f);

    protected override void OnEnabled()
    {
        Fingers.Down += OnFingerDown;
        AtDisable(() => Fingers.Down -= OnFingerDown);
        Fingers.Moved += OnFingerMove;
        AtDisable(() => Fingers.Moved -= OnFingerMove);
        Fingers.Up += OnFingerUp;
        AtDisable(() => Fingers.Up -= OnFingerUp);
    }

    /// <summary>A pad that is put away lets go of its finger, so that the finger does not steer, or block, for ever.</summary>
    protected override void OnDisabled()
    {
        _finger = NoFinger;
        _buttonPressed = false;
        ChangePosition(Vector2.Zero);
    }

    private void Bind(UIButtonAdv button, Button kind)
    {
        button.Pressed += isPressed => ButtonOnPress(isPressed, kind);
        button.Collider.Dragged += _ => _buttonPressed = false;
    }

    private void ButtonOnPress(bool isPressed, Button button)
    {
        if (!Enabled)
            return;
        if (button != Button.Center)
            ChangePosition(isPressed ? DirectionOf(button) : Vector2.Zero);
        else if (isPressed)
            UpdatePosition(_center);
        _buttonPressed = isPressed;
    }

    private static Vector2 DirectionOf(Button button) => button switch
    {
        Button.Forward => Vector2.UnitY,
        Button.Backward => -Vector2.UnitY,
        Button.Left => -Vector2.UnitX,
        Button.Right => Vector2.UnitX,
        _ => throw new ArgumentOutOfRangeException(nameof(button), button, null),
    };

    private void OnFingerDown(int finger, Vector2 position)
    {
        if (IsWorking)
            return;
        Vector2 point = ShiftPosition(position);
        if (point.X >= StartLimit.X || point.Y >= StartLimit.Y || Vector2.Distance(point, _center) >= _radius)
            return;
        UpdatePosition(point);
        _finger = finger;
    }

    private void OnFingerMove(int finger, Vector2 position)
    {
        if (finger == _finger)
            UpdatePosition(ShiftPosition(position));
    }

    private void OnFingerUp(int finger, Vector2 position, float seconds)
    {
        if (finger != _finger)
            return;
        UpdatePosition(_center);
        _finger = NoFinger;
    }

    /// <summary>A pad in the right corner is measured as if it lay in the left one.</summary>
    private Vector2 ShiftPosition(Vector2 position) => OptionsStorage.IsLeftHandedMode
        ? position with { X = position.X - (Interface.Width - Size.X) / Interface.Ratio }
        : position;

    private void UpdatePosition(Vector2 point)
    {
        if (!_buttonPressed)
            ChangePosition(Vector2.Clamp((point - _center) / _radius, -Vector2.One, Vector2.One));
    }

    private void ChangePosition(Vector2 position)
    {
        if (Vector2.DistanceSquared(position, Position) < 1e-10f)
            return;
        Position = position;
        // Without keys the axes say what the pad says.
        Input.SetPad(position);
        DoPositionChanged(position);
    }
}
