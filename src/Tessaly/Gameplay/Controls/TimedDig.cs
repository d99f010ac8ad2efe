using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>A press whose work takes its time: a meal, or digging in survival and in other people's rooms.</summary>
internal sealed class TimedDig(Game game, double startsAt) : ILeftPress
{
    /// <summary>
    /// A click counts as held for this long, which is enough for grass, crops and torches, but not for the bed behind a monster that a
    /// sword missed.
    /// </summary>
    private const float ShortestDig = 0.145f;

    /// <summary>Plants are cut in passing, but whoever mines or cuts a row looks at a torch for no longer, and doesn't mean it.</summary>
    private const float LongestGlance = 0.5f;

    /// <summary>Shorter than a step, so that a row that is cut while walking has no holes.</summary>
    private const double Pause = 0.2;

    private readonly double _pressedAt = Time.Now;
    private readonly HeldCross _cross = new();
    private Block? _first;
    private double? _restsUntil = startsAt;
    private Ray _ray;
    private Aim _aim;
    private double _since;
    private float? _digTime;

    private bool IsClickEnough => _digTime <= ShortestDig;

    /// <summary>
    /// A click has done its one thing. Whoever clicks on a flower or a torch never means the ground or the wall behind it, though the
    /// cross moves on.
    /// </summary>
    private bool MayBeDone =>
        _first != null && LeftButton.MayBeClick(_pressedAt, _cross.IsAtStart || Aimed?.IsFlimsy != _first.IsFlimsy);

    private Block? Aimed => _aim.Cell is { } cell ? game.Map.GetBlock(cell) : null;

    private ItemStack? Held => game.Player.Inventory.CurrentItem;

    private PlayerInput UserInput => game.UserInput;

    public void Hold(Ray cross)
    {
        _cross.Follow(cross);
        if (_restsUntil != null)
        {
            if (LeftButton.Now < _restsUntil)
                return;
            Begin(cross);
        }
        // What a click is enough for is done where it began.
        else if (!IsClickEnough && TakeAim(cross) != _aim)
        {
            UserInput.DoDigStop(cross);
            Begin(cross);
        }
        if (LeftButton.Now >= _since + _digTime && !MayBeDone)
            Dig();
    }

    public void Release(Ray cross)
    {
        if (_first == null && IsClickEnough)
            Dig();
        else if (LeftButton.MayBeClick(_pressedAt) && UserInput.IsEating && (FindTarget(_ray) ?? FindTarget(cross)) is { } ray)
            UserInput.DoBuild(ray, TapKind.Hit);
    }

    private void Begin(Ray ray)
    {
        if (Held != _aim.Tool)
            UserInput.HasEaten = false;
        (_ray, _aim, _restsUntil, _since) = (ray, TakeAim(ray), null, Time.Now);
        _digTime = UserInput.DoDigStart(ray);
        if (_digTime < LongestGlance && Aimed is TorchBlock && Time.Now > _pressedAt)
            _digTime = LongestGlance;
    }

    private void Dig()
    {
        // Whoever clears grass while walking is at the next tuft soon.
        _restsUntil = (IsClickEnough && Aimed is { IsFlimsy: true } ? _since : Time.Now) + Pause;
        _first ??= Aimed;
        UserInput.DoDig(_ray);
        _digTime = null;
        // What a meal leaves in the hand is no other thing.
        _aim = _aim with { Tool = Held };
    }

    /// <summary>A spider leaps out of the line in which a click began, and the cross follows it.</summary>
    private Ray? FindTarget(Ray ray) => game.HandActions.FindCreatureInFront(ray) == null ? null : ray;

    /// <summary>Who eats may look around, but a ripe plant goes first.</summary>
    private Aim TakeAim(Ray ray) => new(
        RayBoxCollision.Raycast(game.Map, true, ray) is var cell && UserInput.IsEating && !UserInput.IsHarvest(cell) ? _aim.Cell : cell, Held);

    /// <summary>A dig begins anew when its block or its tool changes.</summary>
    private readonly record struct Aim(Vector3i? Cell, ItemStack? Tool);
}
