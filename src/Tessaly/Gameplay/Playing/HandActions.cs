using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Meshing;
using Tessaly.Online;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>What the player's hand does: dig, build, use, eat and hit.</summary>
internal sealed class HandActions(Game game)
{
    /// <summary>The cosine of the angle by which the cross slips at most within a double click.</summary>
    private const float Slip = 0.997f;

    private readonly List<Entity> _nearby = [];
    private Vector3i? _digStartedBlockPosition;
    private Vector3i? _usedOn;
    private Vector3 _openedAlong;
    private Entity? _tended;

    private HUD Hud => game.Hud;

    private Map Map => game.Map;

    private Player Player => game.Player;

    private ItemGO Hand => game.Player.Model.ItemGo!;

    private PlayerInput UserInput => game.UserInput;

    private static bool IsReadOnlyGuest => Multiplayer.Instance.IsReadOnlyGuest;

    private bool IsFluidInHand =>
        Player.Inventory.CurrentItem?.Item is { } item && BlockSet.Instance[item.GetBlockId()] is { Material.Liquid: true };

    public void Subscribe()
    {
        BlockCrushParticles crumbs = BlockCrushParticles.Instance!;
        if (!IsReadOnlyGuest)
            UserInput.DigStart += crumbs.OnDigStart;
        UserInput.DigStop += crumbs.OnDigStop;
        UserInput.Select += crumbs.OnSelect;
        UserInput.Build += OnBuild;
        UserInput.Dig += OnDig;
        UserInput.DigStart += OnDigStart;
        UserInput.DigStop += OnDigStop;
        UserInput.Select += OnSelect;
    }

    /// <summary>The nearest creature along a ray, within that reach.</summary>
    public Entity? Raycast(Ray ray, float reach)
    {
        Vector3 way = ray.Direction * reach;
        AABB area = Player.BoundingBox.AddCoord(way.X, way.Y, way.Z).Expand(1f, 1f, 1f);
        Map.GetEntitiesWithinAABBExcludingEntity(Player, area, _nearby);
        _nearby.RemoveAll(static entity => !entity.CanBeCollidedWith);
        return FindNearest(_nearby, ray, reach);
    }

    /// <summary>
    /// The creature along a ray, unless a block is in front of it. Who stands in the grass is meant, and not the grass. Behind the
    /// living so are the dying: the click after the last blow would break the window behind them.
    /// </summary>
    public Entity? FindCreatureInFront(Ray ray)
    {
        float reach = Globals.InteractionDistance;
        BlockHit? wall = RayBoxCollision.Cast(Map, ray, reach, passesPlants: true);
        if (wall is { } hit)
            reach = Vector3.Distance(ray.Origin, hit.Point);
        return Raycast(ray, reach) ?? FindNearest(EntityList.Instance!.Dying, ray, reach);
    }

    /// <summary>Breaks a block, with its drops where the tool can take them.</summary>
    public void DigBlock(Block? block, Vector3i cell, float light)
    {
        if (block is not { CanBlockBreak: true })
            return;
        if (Player.Inventory.CanHarvestBlock(block))
            block.HarvestBlock(Map, cell);
        block.BreakBlock(Map, cell, light);
        Player.OnBlockDestroyed();
        Map.NotifyBlockChange(cell);
    }

    private static Entity? FindNearest(IReadOnlyList<Entity> entities, Ray ray, float reach)
    {
        Entity? nearest = null;
        for (int i = 0; i < entities.Count; i++)
        {
            float border = entities[i].CollisionBorderSize;
            AABB box = entities[i].BoundingBox.Expand(border, border, border);
            float distance = box.IsVec3Inside(ray.Origin)
                ? 0f
                : RayBoxCollision.RayBoxIntersection(ray, box.Center, box.Size);
            if (distance < reach)
                (nearest, reach) = (entities[i], distance);
        }
        return nearest;
    }

    private void OnDigStart(Ray ray)
    {
        if (IsReadOnlyGuest)
        {
            MultiplayerGame.Instance!.Windows.TellOfReadOnly();
            return;
        }
        if (UserInput.IsEating)
        {
            Hand.EatAnimation(once: false);
            Hud.HideHighlightBlock(Map, ray);
            return;
        }
        Hand.DigAnimation(once: false);
        _digStartedBlockPosition = RayBoxCollision.Raycast(Map, true, ray);
        Hud.HighlightBlock(Map, ray, showBreak: true);
    }

    private void OnDig(Ray ray)
    {
        if (IsReadOnlyGuest)
            return;
        if (UserInput.IsEating)
        {
            Player.Eat();
            Hand.StopEatAnimation();
            return;
        }
        Hand.StopEatAnimation();
        if (RayBoxCollision.Raycast(Map, true, ray) is { } cell && cell == _digStartedBlockPosition)
            DigBlock(Map.GetBlock(cell), cell, LightComputer.GetAimedBrightness(Map, cell, ray));
        Hud.HideHighlightBlock(null, default);
    }

    private void OnDigStop(Ray? ray)
    {
        Hand.StopDigAnimation();
        if (Globals.IsSurvival)
            Hand.StopEatAnimation();
        Hud.HideHighlightBlock(ray == null ? null : Map, ray ?? default);
    }

    private void OnBuild(Ray ray)
    {
        TapKind tap = UserInput.Tap;
        Vector3i? cell = RayBoxCollision.Raycast(Map, true, ray);
        // Water is poured once on each place, or it would climb up the house beside the pool.
        if (tap == TapKind.UseAgain && (OpensAtATap(cell) || (cell == _usedOn && IsFluidInHand)))
            return;
        _usedOn = cell;
        Hand.BuildAnimation(once: true);
        Entity? target = FindCreatureInFront(ray);
        if (target is { CanBeCollidedWith: true })
            UseOrAttack(target, ray, tap);
        else if (tap is TapKind.Use or TapKind.UseAgain || (tap == TapKind.Anything && target == null))
            UseOnBlock(ray);
    }

    private bool OpensAtATap(Vector3i? aimed) =>
        aimed is { } cell && Map.GetBlock(cell) is DoorBlock or TrapDoorBlock or BedBlock or ChestBlock or FurnaceBlock or WorkbenchBlock;

    private void UseOnBlock(Ray ray)
    {
        // Some players click everything twice, and want the door neither shut again nor walled up.
        bool isSecond = Input.Clicks.Pause < Clicks.LongestSlow && Vector3.Dot(ray.Direction, _openedAlong) > Slip;
        _openedAlong = default;
        if (isSecond)
            return;
        if (Map.PerformActionOnBlock(ray))
        {
            // Whoever shuts a chest may open it again at once.
            if (!ToolboxWnd.IsShowing)
                _openedAlong = ray.Direction;
            game.RightButton.End();
        }
        else
        {
            UseHeld(ray);
        }
    }

    private void UseHeld(Ray ray)
    {
        if (IsReadOnlyGuest)
            MultiplayerGame.Instance!.Windows.TellOfReadOnly();
        else if (Player.Inventory.CurrentItem is { } stack)
            Map.UseItem(ray, stack);
    }

    private void UseOrAttack(Entity target, Ray ray, TapKind tap)
    {
        ItemStack? stack = Player.Inventory.CurrentItem;
        // The second half of a double click would beat the sheep that the first has shorn.
        bool isSecond = target == _tended && Input.Clicks.Pause < Clicks.LongestSlow;
        _tended = null;
        if (tap != TapKind.Hit && stack?.OnItemUse(Map, target) == true)
        {
            _tended = target;
        }
        else if (stack != null && target is AnimalEntity animal && animal.IsBreedingItem(stack))
        {
            animal.Feed(stack);
        }
        else if (tap != TapKind.Hit && stack?.Item is ItemThrowable)
        {
            UseHeld(ray);
        }
        // Whoever has just given away the last of the food often clicks once more.
        else if (tap is TapKind.Hit or TapKind.Anything && !isSecond && target is not AnimalEntity { HasJustEaten: true })
        {
            Player.AttackTarget(target);
            if (target is LivingEntity living)
                stack?.HitEntity(living, Player);
        }
    }

    private void OnSelect(bool isPressed, Ray ray)
    {
        if (IsReadOnlyGuest || Hud.Joystick.IsWorking)
            return;
        // A click would meet the creature. Who digs already goes on, whoever walks by.
        if (isPressed && !game.LeftButton.IsDigging && !Fingers.IsDown(Fingers.Main) && FindCreatureInFront(ray) != null)
            Hud.HideHighlightBlock(null, default);
        else if (isPressed)
            Hud.HighlightBlock(Map, ray, showBreak: false);
        else
            Hud.HideHighlightBlock(Map, ray);
    }
}
