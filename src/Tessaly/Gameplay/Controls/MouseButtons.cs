using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// The two buttons of the mouse on the world. Under the cross the left one digs, eats and hits. The right one builds and uses, also
/// where the pointer is free. A press acts at once, on what it points at in its own moment, and ends that of the other button.
/// </summary>
internal sealed class MouseButtons(Game game)
{
    /// <summary>
    /// A shorter press is a click. It does one thing, there where it began: the second waits until the button is surely held, and is
    /// done where the cross was at its time.
    /// </summary>
    private const float LongestClick = 0.3f;

    /// <summary>
    /// A click in survival counts as held for this long, which is enough for grass, crops and torches, but not for the bed behind a
    /// monster that a sword missed.
    /// </summary>
    private const float ShortestDig = 0.145f;

    /// <summary>Plants are cut in passing, but whoever mines or cuts a row looks at a torch for no longer, and doesn't mean it.</summary>
    private const float LongestGlance = 0.5f;

    /// <summary>Shorter than a step, so that a row that is laid or cut while walking has no holes.</summary>
    private const double Pause = 0.2;

    /// <summary>Whoever has moved so far is at the next cell, in flight long before the pause is over.</summary>
    private const float WayToNext = 0.5f;

    /// <summary>As long as the cross is on the block that was laid last, the next one would stick out of the row.</summary>
    private const double PauseOnLastBlock = 0.25;

    /// <summary>Whoever sets off is slow at first, and leaves that block later.</summary>
    private const double PauseInPassing = 0.7;

    private bool _isHolding;
    private double _leftAt;
    private Ray _digRay;
    private Aim _aim;
    private double _digSince;
    private float? _digTime;
    private double? _restsUntil;
    private bool _hasDug;
    private Vector3i? _firstDug;

    // Whoever flies passes several cells until the press is surely no click.
    private readonly Queue<Ray> _nextUses = [];
    private double _rightAt;
    private double? _usedAt;
    private Vector3 _usedFrom;
    private Vector3i? _usedOn;
    private Vector3i? _lastEdit;

    /// <summary>What the tap means that is being reported.</summary>
    public TapKind Tap { get; private set; }

    /// <summary>Whoever comes into the way isn't hit.</summary>
    public bool IsDigging => _isHolding && !UserInput.IsEating;

    private static Vector2 Cross => Screen.Size / 2f;

    /// <summary>The frame nearest to a moment counts as that moment.</summary>
    private static double Now => Time.Now + Time.Delta / 2f;

    private static TimeController Clock => TimeController.Instance!;

    /// <summary>In ticks. After a slow frame the body hurries, and the pauses between its uses go by the same clock.</summary>
    private static double WorldTime => Clock.Ticks + (double)Clock.TickShare;

    private bool MayBeClick => Now < _leftAt + LongestClick;

    /// <summary>A click is enough for what is being dug.</summary>
    private bool IsClickEnough => _digTime <= (Globals.IsSurvival ? ShortestDig : LongestClick);

    private bool IsTorchAimed => _aim.Cell is { } cell && game.Map.GetBlock(cell) is TorchBlock;

    private ItemStack? Held => game.Player.Inventory.CurrentItem;

    private PlayerInput UserInput => game.UserInput;

    public void Subscribe() => game.Map.SetBlockEvent += (cell, _, _, _, _) => _lastEdit ??= cell;

    public void Step()
    {
        StepLeft();
        StepRight();
    }

    /// <summary>The right button does nothing more until it is pressed again.</summary>
    public void StopRepeating()
    {
        _usedAt = null;
        _nextUses.Clear();
    }

    private void StepLeft()
    {
        bool canAct = Input.IsPointerCaptured && !UserInput.CantAction(Cross);
        if (canAct && Input.WentDown(MouseButton.Left))
            PressLeft(RayThrough(Cross));
        else if (_isHolding && !(canAct && Input.IsDown(MouseButton.Left)))
            EndLeft(canAct);
        else if (_isHolding)
            Hold();
    }

    private void PressLeft(Ray ray)
    {
        StopRepeating();
        _leftAt = Time.Now;
        _hasDug = UserInput.HasEaten = false;
        Entity? creature = game.HandActions.FindCreatureInFront(ray);
        // Whoever holds a meal eats, though a cow looks on or a zombie comes. Only a click meets it.
        bool isFree = creature == null || PlayerInput.IsMealInHand;
        // A click at the dying is one blow too many, but whoever goes on holding digs.
        _isHolding = isFree || !creature!.CanBeCollidedWith;
        _restsUntil = _leftAt + LongestClick;
        if (isFree)
            BeginDig(ray);
        else
            DoTap(ray, TapKind.Hit);
    }

    private void BeginDig(Ray ray)
    {
        bool wasClickEnough = IsClickEnough;
        if (Held != _aim.Tool)
            UserInput.HasEaten = false;
        (_digRay, _aim, _restsUntil) = (ray, TakeAim(ray), null);
        _digTime = UserInput.DoDigStart(ray);
        if (_digTime < LongestGlance && IsTorchAimed && Time.Now > _leftAt)
            _digTime = LongestGlance;
        // Whoever moves along a wall never looks at one block for long.
        if (!wasClickEnough || !IsClickEnough)
            _digSince = Time.Now;
    }

    private void Hold()
    {
        Ray ray = RayThrough(Cross);
        // Once a press has dug, the rest of that wall or floor goes at once. What stands behind it or beside it takes its time.
        bool isNext = _hasDug && !Globals.IsSurvival && IsInFirstLayer(ray);
        bool hasMovedOn = Vector3.Distance(ray.Origin, _digRay.Origin) > WayToNext;
        if (_restsUntil != null)
        {
            if (Now < _restsUntil && !(isNext && hasMovedOn))
                return;
            BeginDig(ray);
        }
        // What a click is enough for is done where it began. In a creative world that is everything: there a held button follows the cross,
        // but whoever moves along a wall means its first block too.
        bool staysThere = IsClickEnough && (MayBeClick || Globals.IsSurvival || (hasMovedOn && !_hasDug));
        if (!staysThere && TakeAim(ray) != _aim)
        {
            UserInput.DoDigStop(ray);
            BeginDig(ray);
        }
        if ((Now >= _digSince + _digTime || (isNext && IsClickEnough)) && !(MayBeClick && _hasDug))
            Dig();
    }

    private void Dig()
    {
        // Whoever clears grass while walking is at the next tuft soon.
        bool isBrief = _digTime <= ShortestDig && _aim.Cell is { } cell && game.Map.GetBlock(cell) is { IsFlimsy: true };
        _restsUntil = (isBrief ? _digSince : Time.Now) + Pause;
        if (!_hasDug)
            _firstDug = _aim.Cell;
        UserInput.DoDig(_digRay);
        _hasDug = true;
        _digTime = null;
        // What a meal leaves in the hand is no other thing.
        _aim = _aim with { Tool = Held };
    }

    private void EndLeft(bool canAct)
    {
        _isHolding = false;
        if (canAct && !_hasDug && IsClickEnough)
            Dig();
        else if (canAct && MayBeClick && UserInput.IsEating && (FindTarget(_digRay) ?? FindTarget(RayThrough(Cross))) is { } ray)
            DoTap(ray, TapKind.Hit);
        _digTime = null;
        UserInput.DoDigStop(null);
    }

    /// <summary>The side under the cross lies in one plane with the same side of the block that the press dug first.</summary>
    private bool IsInFirstLayer(Ray ray) =>
        _firstDug is { } first && RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance) is { } hit
            && Vector3.Dot(Vector3i.Map2ScenePosition(hit.Cell - first), Vector3i.Map2ScenePosition(hit.Side)) == 0f;

    /// <summary>A spider leaps out of the line in which a click began, and the cross follows it.</summary>
    private Ray? FindTarget(Ray ray) => game.HandActions.FindCreatureInFront(ray) == null ? null : ray;

    /// <summary>Who eats may look around, but a ripe plant goes first.</summary>
    private Aim TakeAim(Ray ray) =>
        new(FindCell(ray) is var cell && UserInput.IsEating && !UserInput.IsHarvest(cell) ? _aim.Cell : cell, Held);

    private void StepRight()
    {
        Vector2 place = Input.IsPointerCaptured ? Cross : Input.PointerPosition;
        if (!Input.IsDown(MouseButton.Right) || UserInput.CantAction(place))
        {
            StopRepeating();
            return;
        }
        Ray ray = RayThrough(place);
        Vector3i? cell = FindCell(ray);
        if (Input.WentDown(MouseButton.Right))
        {
            if (_isHolding)
                EndLeft(canAct: true);
            // A block that the player's own body keeps out is laid as soon as there is room.
            (_rightAt, _usedAt) = IsInOwnWay(ray) ? (double.NegativeInfinity, double.NegativeInfinity) : (Time.Now, WorldTime);
            (_usedFrom, _usedOn) = (game.Player.Position, cell);
            Use(ray, TapKind.Use);
            return;
        }
        Vector3 way = game.Player.Position - _usedFrom;
        // A jump leads nowhere.
        float length = (game.Player.IsGravity ? way with { Y = 0f } : way).Length();
        bool hasMovedOn = cell != _usedOn && length > WayToNext;
        double pause = cell != _lastEdit ? (hasMovedOn ? 0d : Pause) : IsPassing(ray, way, length) ? PauseInPassing : PauseOnLastBlock;
        if (WorldTime + Clock.ElapsedPartialTicks / 2f >= _usedAt + pause * TimeController.TickPerSecond && !IsInOwnWay(ray))
        {
            (_usedAt, _usedFrom, _usedOn) = (WorldTime, game.Player.Position, cell);
            _nextUses.Enqueue(Now < _rightAt + LongestClick ? FaceOn(ray) : ray);
        }
        while (Now >= _rightAt + LongestClick && _nextUses.TryDequeue(out Ray next))
            Use(next, TapKind.UseAgain);
    }

    private void Use(Ray ray, TapKind kind)
    {
        byte? item = Held?.ItemId;
        // What the ground makes of a block comes after it.
        _lastEdit = null;
        DoTap(ray, kind);
        // A bucket that has just been filled is not to be emptied by the same press.
        if (Held is { } held && held.ItemId != item)
            StopRepeating();
    }

    private void DoTap(Ray ray, TapKind kind)
    {
        Tap = kind;
        UserInput.DoBuild(ray);
        Tap = TapKind.Anything;
    }

    /// <summary>A look straight at the aimed side, which what is built beside it meanwhile doesn't hide.</summary>
    private Ray FaceOn(Ray ray)
    {
        if (RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance) is not { } hit)
            return ray;
        Vector3 side = Vector3i.Map2ScenePosition(hit.Side);
        return new Ray(hit.Point + side * 0.1f, -side);
    }

    /// <summary>The way leads along the aimed side, and not across it as for whoever builds a pillar or a bridge.</summary>
    private bool IsPassing(Ray ray, Vector3 way, float length) =>
        RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance) is { } hit
            && MathF.Abs(Vector3.Dot(Vector3i.Map2ScenePosition(hit.Side), way)) < length / 2f;

    private bool IsInOwnWay(Ray ray) => Held?.Item is { } item && BlockPlacement.IsPlayerInTheWay(game.Map, item, ray);

    private Ray RayThrough(Vector2 place) => UserInput.PlayerCamera.ScreenPointToRay(place);

    private Vector3i? FindCell(Ray ray) => RayBoxCollision.Raycast(game.Map, true, ray);

    /// <summary>A dig begins anew when its block or its tool changes.</summary>
    private readonly record struct Aim(Vector3i? Cell, ItemStack? Tool);
}
