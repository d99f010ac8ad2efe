using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// Turns what fingers do on the world into what the player wants: look, highlight, dig, build. It decides nothing about the
/// world itself; each wish leaves as an event with the ray through the touched point. Those of the mouse's buttons leave here too.
/// </summary>
public sealed class PlayerInput : Component
{
    /// <summary>How long a finger rests before a dig begins.</summary>
    public const float DigTimeDelay = 0.45f;

    private const float DegreesPerPixel = 0.33f;
    private const float MaxPitch = 89f;
    private const float EatingTime = 2f;
    private const int NoFinger = -1;
    private Map _map = null!;
    private float? _breakTime;
    private float _digStartTime;
    private float _lastDigTime;
    private int _digFinger = NoFinger;
    private int _dragLookFinger = NoFinger;

    private bool _isMoving;
    private bool _isDigging;
    private bool _isSelecting;
    private bool _isFlyMode;
    private bool _isBuilding;
    private bool _enabled;
    private Vector2 _topRightCorner;
    private float _hotbarsTop;
    private Vector2 _topLeftCorner;
    private float _topButtonsBottom;
    private Rect[] _rects = [];

    public static PlayerInput? Instance => One<PlayerInput>.Instance;

    /// <summary>Once for each press of the escape key that no window took for itself.</summary>
    public static event Action? EscapePressed
    {
        add => EscapeKey.Pressed += value;
        remove => EscapeKey.Pressed -= value;
    }

    /// <summary>Each axis from -1 to 1, right and ahead counting up.</summary>
    public event Action<Vector2>? Move;

    public event Action? Jump;

    /// <summary>True to fly, false to walk.</summary>
    public event Action<bool>? MoveModeChanged;

    /// <summary>The new look and the finger that turned it.</summary>
    public event Action<Quaternion, int>? Look;

    public event Action<Ray>? Build;

    public event Action<Ray>? DigStart;

    public event Action<Ray>? Dig;

    public event Action<Ray?>? DigStop;

    public event Action<bool, Ray>? Select;

    public event Action? ReturnBtnPressed;

    /// <summary>The camera that sees what the fingers touch.</summary>
    public required Camera PlayerCamera { get; init; }

    /// <summary>Yaw and pitch in degrees. Set it when input begins, so that the view goes on from where it is.</summary>
    public Vector2 RotationAngle { get; set; }

    /// <summary>The pause menu is on its way.</summary>
    public bool Lock { get; set; }

    /// <summary>What is held down now is a meal.</summary>
    public bool IsEating
    {
        get => field && IsMealInHand;
        private set;
    }

    /// <summary>The press that is down became a meal, and ends with it: but for a harvest, it doesn't go on to dig.</summary>
    internal bool HasEaten { get; set; }

    /// <summary>What the tap means that is being reported.</summary>
    internal TapKind Tap { get; private set; }

    internal static Vector2 ScreenCenter => Screen.Size * 0.5f;

    internal static bool IsMealInHand => Globals.IsSurvival && Player.Instance is { ReadyToEatOrDrink: true };

    /// <summary>While false, fingers on the world do nothing.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            if (value)
                return;
            _isDigging = false;
            DoDigStop(null);
        }
    }

    /// <summary>A single movement longer than this is a turn of the head, and ends a dig.</summary>
    private static float DigBlockLimit => 0.03f * Screen.Height;

    public static void OnEscapePressed() => EscapeKey.Press();

    public static void EscapeBtnOnPress() => OnEscapePressed();

    /// <summary>Tells which parts of the screen belong to the overlay, in pixels from the bottom left.</summary>
    public void SetBorders(Vector2 topRightCorner, float hotbarsTop, Vector2 topLeftCorner, float topButtonsBottom, Rect[] rects)
    {
        _topRightCorner = topRightCorner;
        _hotbarsTop = hotbarsTop;
        _topLeftCorner = topLeftCorner;
        _topButtonsBottom = topButtonsBottom;
        _rects = rects;
    }

    /// <summary>True where a touch must start nothing in the world.</summary>
    public bool CantAction(Vector2 position)
    {
        if (!Enabled || Application.IsPaused)
            return true;
        bool isOnRightControls = position.X > _topLeftCorner.X && position.Y < _topLeftCorner.Y;
        bool isOnLeftControls = position.X < _topRightCorner.X && position.Y < _topRightCorner.Y;
        return isOnRightControls || isOnLeftControls
            || position.Y < _hotbarsTop || position.Y > _topButtonsBottom
            // The chat reaches to the middle of the screen, where a caught pointer aims.
            || (!Input.IsPointerCaptured && IsInAnyRect(position));
    }

    public void JumpBtnOnClick()
    {
        if (Enabled)
            DoJump();
    }

    public void FlyBtnOnClick()
    {
        if (!Enabled)
            return;
        _isFlyMode = !_isFlyMode;
        DoMoveModeChanged(_isFlyMode);
    }

    public void ReturnBtnPress() => OnReturnBtnPress();

    public void OnReturnBtnPress() => ReturnBtnPressed?.Invoke();

    public void DoMove(Vector2 position) => Move?.Invoke(position);

    public void DoJump() => Jump?.Invoke();

    public void DoMoveModeChanged(bool isFlying) => MoveModeChanged?.Invoke(isFlying);

    internal void DoBuild(Ray ray, TapKind tap = TapKind.Anything)
    {
        Tap = tap;
        Build?.Invoke(ray);
        Tap = TapKind.Anything;
    }

    internal Ray RayThrough(Vector2 position) => PlayerCamera.ScreenPointToRay(position);

    internal void DoDig(Ray ray) => Dig?.Invoke(ray);

    internal void DoDigStop(Ray? ray)
    {
        IsEating = false;
        DigStop?.Invoke(ray);
    }

    /// <summary>Begins a meal or a dig along the ray. Returns how long it takes, or null where there is nothing to do.</summary>
    internal float? DoDigStart(Ray ray)
    {
        Vector3i? cell = RayBoxCollision.Raycast(_map, true, ray);
        bool isHarvest = IsHarvest(cell);
        IsEating = IsMealInHand && !isHarvest;
        HasEaten |= IsEating;
        Block? block = cell is { } aimed ? _map.GetBlock(aimed) : null;
        if (!IsEating && (block == null || (HasEaten && !isHarvest)))
            return null;
        DigStart?.Invoke(ray);
        return IsEating ? EatingTime : Player.Instance!.Inventory.GetCurrentToolDigTime(block!);
    }

    /// <summary>Whoever has food in the hand still harvests.</summary>
    internal bool IsHarvest(Vector3i? aimed) =>
        aimed is { } cell && _map.GetBlockData(cell) is { Block: CropsBlock, Data: FieldPlantBlock.Ripe };

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate PlayerInput");
        Enabled = true;
        _map = Scenes.Find<Map>() ?? throw new InvalidOperationException("PlayerInput needs a map in its scene.");
    }

    protected override void OnEnabled()
    {
        // No touch lies between a tap and a dig, and does nothing.
        Fingers.LongestTap = DigTimeDelay;
        Fingers.DragBegin += OnDragBegin;
        AtDisable(() => Fingers.DragBegin -= OnDragBegin);
        Fingers.DragMove += OnDragMove;
        AtDisable(() => Fingers.DragMove -= OnDragMove);
        Fingers.DragEnd += OnDragEnd;
        AtDisable(() => Fingers.DragEnd -= OnDragEnd);
        Fingers.StationaryBegin += OnStationaryBegin;
        AtDisable(() => Fingers.StationaryBegin -= OnStationaryBegin);
        Fingers.Stationary += OnStationary;
        AtDisable(() => Fingers.Stationary -= OnStationary);
        Fingers.StationaryEnd += OnStationaryEnd;
        AtDisable(() => Fingers.StationaryEnd -= OnStationaryEnd);
        Fingers.Tap += OnTap;
        AtDisable(() => Fingers.Tap -= OnTap);
        Fingers.Up += OnFingerUp;
        AtDisable(() => Fingers.Up -= OnFingerUp);
    }

    protected override void OnLateFrame()
    {
        if (Enabled && OptionsStorage.IsSplitControlMode)
            DoSelect(true, ScreenCenter);
    }

    private void OnStationaryBegin(int finger, Vector2 position)
    {
        if (CantAction(position))
            return;
        _lastDigTime = 0f;
        HasEaten = false;
        _digFinger = finger;
        DoSelect(true, AimedPoint(position));
    }

    private void OnStationary(int finger, Vector2 position, float seconds)
    {
        if (CantAction(position) || _isMoving || finger != _digFinger)
            return;
        Vector2 point = AimedPoint(position);
        if (!_isSelecting)
        {
            _isSelecting = true;
            DoSelect(true, point);
        }
        if (!_isDigging)
        {
            if (seconds - _lastDigTime <= DigTimeDelay)
                return;
            _isDigging = true;
            // A dig that begins late, after an interruption, still takes its whole time.
            _digStartTime = MathF.Max(_lastDigTime + DigTimeDelay, seconds - Time.Delta);
            _breakTime = DoDigStart(RayThrough(point));
            return;
        }
        if (!(seconds - _digStartTime >= _breakTime))
            return;
        DoDig(RayThrough(point));
        _lastDigTime = seconds;
        _isDigging = false;
    }

    private void OnStationaryEnd(int finger, Vector2 position, float seconds)
    {
        _digFinger = NoFinger;
        // A dig ends even under a window that has opened since it began.
        if (CantAction(position) && !_isDigging)
            return;
        Vector2 point = AimedPoint(position);
        if (_isDigging)
        {
            DoDigStop(RayThrough(point));
            _isDigging = false;
        }
        DoSelect(false, point);
    }

    private void OnTap(int finger, Vector2 position)
    {
        if (CantAction(position) || _isMoving || _isDigging)
            return;
        DoBuild(RayThrough(AimedPoint(position)));
        _isBuilding = true;
        DoDigStop(null);
    }

    private void OnDragBegin(int finger, Vector2 position, Vector2 start)
    {
        if (CantAction(position))
            return;
        _dragLookFinger = finger;
        if (!OptionsStorage.IsSplitControlMode)
            DoDigStop(RayThrough(position));
        _isDigging = false;
    }

    private void OnDragMove(int finger, Vector2 position, Vector2 delta)
    {
        if (!Enabled)
            return;
        if (delta.Length() > DigBlockLimit)
        {
            _isMoving = true;
            if (_isDigging && !OptionsStorage.IsSplitControlMode)
                DoDigStop(RayThrough(position));
            _isDigging = false;
        }
        if (finger != _dragLookFinger)
            return;
        DoLook(new Vector2(delta.X, -delta.Y) * DegreesPerPixel, finger);
        if (!_isDigging && !OptionsStorage.IsSplitControlMode)
            DoSelect(true, position);
    }

    private void OnDragEnd(int finger, Vector2 position)
    {
        if (!Enabled)
            return;
        if (finger == _dragLookFinger)
            _dragLookFinger = NoFinger;
        if (!OptionsStorage.IsSplitControlMode)
        {
            DoSelect(false, Vector2.Zero);
            DoDigStop(RayThrough(position));
        }
        _isDigging = false;
    }

    private void OnFingerUp(int finger, Vector2 position, float seconds)
    {
        if (!Enabled)
            return;
        // The tap of this very finger is reported first.
        this.DelayedStart(
            () =>
            {
                if (!_isBuilding)
                {
                    DoDigStop(null);
                    _isDigging = false;
                }
                _isBuilding = _isSelecting = _isMoving = false;
            },
            Wait.PhysicsStep);
    }

    private void DoLook(Vector2 delta, int finger)
    {
        if (Look == null)
            return;
        float yaw = RotationAngle.X + delta.X;
        float pitch = Math.Clamp(RotationAngle.Y + delta.Y, -MaxPitch, MaxPitch);
        RotationAngle = new Vector2(yaw, pitch);
        Look(Rotations.FromEuler(OptionsStorage.InvertYAxis ? -pitch : pitch, yaw, 0f), finger);
    }

    private void DoSelect(bool isOn, Vector2 position) => Select?.Invoke(isOn, RayThrough(position));

    /// <summary>With the mouse look on, everything happens at the centre of the screen.</summary>
    private static Vector2 AimedPoint(Vector2 finger) => OptionsStorage.IsSplitControlMode ? ScreenCenter : finger;

    private bool IsInAnyRect(Vector2 position) => Array.Exists(_rects, rect => Contains(rect, position));

    private static bool Contains(Rect rect, Vector2 point) =>
        IsWithin(point.X, rect.X, rect.Width) && IsWithin(point.Y, rect.Y, rect.Height);

    private static bool IsWithin(float value, float start, float length) =>
        length >= 0f ? value >= start && value < start + length : value > start + length && value <= start;
}
