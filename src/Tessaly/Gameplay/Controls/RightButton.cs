using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The right button of the mouse builds and uses, under the cross or where the pointer is free. Held, it goes on.</summary>
/// <remarks>Its pauses are in ticks: after a slow frame the body hurries, and they go by the same clock.</remarks>
internal sealed class RightButton(Game game)
{
    /// <summary>Shorter than a step, so that a row that is laid while walking has no holes.</summary>
    private const double Pause = 4d;

    /// <summary>As long as the cross is on the block that was laid last, the next one would stick out of the row.</summary>
    private const double PauseOnLastBlock = 5d;

    /// <summary>Whoever sets off is slow at first, and leaves that block later.</summary>
    private const double PauseInPassing = 14d;

    /// <summary>Whoever has moved so far is at the next cell, in flight long before the pause is over.</summary>
    private const float WayToNext = 0.5f;

    // Whoever flies passes several cells until the press is surely no click.
    private readonly Queue<Ray> _nextUses = [];
    private double _pressedAt;
    private double? _usedAt;
    private Vector3 _usedFrom;
    private Vector3i? _usedOn;
    private Vector3i? _lastEdit;

    private static TimeController Clock => TimeController.Instance!;

    private static double Ticks => Clock.Ticks + (double)Clock.TickShare;

    private ItemStack? Held => game.Player.Inventory.CurrentItem;

    public void Subscribe() => game.Map.SetBlockEvent += (cell, _, _, _, _) => _lastEdit ??= cell;

    public void Step()
    {
        Vector2 place = Input.IsPointerCaptured ? PlayerInput.ScreenCenter : Input.PointerPosition;
        if (!Input.IsDown(MouseButton.Right) || game.UserInput.CantAction(place))
        {
            End();
            return;
        }
        Ray ray = game.UserInput.RayThrough(place);
        BlockHit? hit = RayBoxCollision.Cast(game.Map, ray, Globals.InteractionDistance);
        if (Input.WentDown(MouseButton.Right))
            Press(ray, hit);
        else
            Hold(ray, hit);
    }

    /// <summary>The button does nothing more until it is pressed again.</summary>
    public void End()
    {
        _usedAt = null;
        _nextUses.Clear();
    }

    private void Press(Ray ray, BlockHit? hit)
    {
        game.LeftButton.End();
        // A block that the player's own body keeps out is laid as soon as there is room.
        (_pressedAt, _usedAt) = IsInOwnWay(ray) ? (double.NegativeInfinity, double.NegativeInfinity) : (Time.Now, Ticks);
        (_usedFrom, _usedOn) = (game.Player.Position, hit?.Cell);
        Use(ray, TapKind.Use);
    }

    private void Hold(Ray ray, BlockHit? hit)
    {
        bool mayBeClick = LeftButton.MayBeClick(_pressedAt);
        if (Ticks + Clock.ElapsedPartialTicks / 2f >= _usedAt + FindPause(hit) && !IsInOwnWay(ray))
        {
            (_usedAt, _usedFrom, _usedOn) = (Ticks, game.Player.Position, hit?.Cell);
            _nextUses.Enqueue(mayBeClick && hit is { } face ? FaceOn(face) : ray);
        }
        while (!mayBeClick && _nextUses.TryDequeue(out Ray next))
            Use(next, TapKind.UseAgain);
    }

    private double FindPause(BlockHit? hit)
    {
        Vector3 way = game.Player.Position - _usedFrom;
        // A jump leads nowhere.
        float length = (game.Player.IsGravity ? way with { Y = 0f } : way).Length();
        if (hit?.Cell != _lastEdit)
            return hit?.Cell != _usedOn && length > WayToNext ? 0d : Pause;
        // The way leads along the aimed side, and not across it as for whoever builds a pillar or a bridge.
        bool isPassing = hit is { } last && MathF.Abs(Vector3.Dot(Vector3i.Map2ScenePosition(last.Side), way)) < length / 2f;
        return isPassing ? PauseInPassing : PauseOnLastBlock;
    }

    private void Use(Ray ray, TapKind kind)
    {
        byte? item = Held?.ItemId;
        // What the ground makes of a block comes after it.
        _lastEdit = null;
        game.UserInput.DoBuild(ray, kind);
        // A bucket that has just been filled is not to be emptied by the same press.
        if (Held is { } held && held.ItemId != item)
            End();
    }

    /// <summary>A look straight at the aimed side, which what is built beside it meanwhile doesn't hide.</summary>
    private static Ray FaceOn(BlockHit hit)
    {
        Vector3 side = Vector3i.Map2ScenePosition(hit.Side);
        return new Ray(hit.Point + side * 0.1f, -side);
    }

    private bool IsInOwnWay(Ray ray) => Held?.Item is { } item && BlockPlacement.IsPlayerInTheWay(game.Map, item, ray);
}
