/*
 * Turns input events into changes of the world: a dig start fixes a cell and shows its cracks, a
 * dig breaks that same cell, a dig stop clears up, and a build uses, hits or places. Food, milk
 * and eggs in survival turn the dig events away from the blocks. The tapped creature is shared by
 * these handlers: a build sets it, a dig stop clears it, and in between neither digging nor
 * highlighting begins. The rest passes the buttons for moving, flying and crouching on to the
 * player, and keeps toolbox, armour bar and inventory in step with what the player holds.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>What the player's gestures, buttons and windows do to the world.</summary>
public sealed partial class Game
{
    private const byte MilkBucketId = 158;
    private const byte EggId = 164;

    /// <summary>Where a stack that did not fit is set down, above the player's feet.</summary>
    private static readonly Vector3 DroppableItemCorrectPosVector = new(0f, 0.5f, 0f);
    /// <summary>
    /// Set when a dig starts on a block and compared when the dig ends, so that a block the ray has
    /// wandered to meanwhile is not broken.
    /// </summary>
    private Vector3i? _digStartedBlockPosition;

    /// <summary>The creature that was tapped: until the finger lifts, it is neither dug nor highlighted through.</summary>
    private Entity? _target;

    /// <summary>
    /// Milk counts whatever ReadyToEat says. Both dig handlers ask this first, so a meal wins over
    /// any block under the ray.
    /// </summary>
    private bool IsEatingOrDrinking =>
        Globals.IsSurvival && (Player.ReadyToEat || Player.Inventory.CurrentItem?.ItemId == MilkBucketId);

    private bool IsEggInHand => Globals.IsSurvival && Player.Inventory.CurrentItem?.ItemId == EggId;

    /// <summary>The nearest creature along a ray, within the player's reach.</summary>
    public Entity? Raycast(Ray ray)
    {
        // The limit shrinks to the distance of each creature found, so one pass finds the nearest.
        // With hits at 3, 2 and 2.5, the limit goes to 3, then 2, and the third is passed over; of
        // two equal ones the first stays.
        float best = Globals.InteractionDistance;
        Vector3 reach = ray.Direction * best;
        // A coarse net first: the player's box, stretched along the ray and widened by 1 on each
        // side. Only what it catches is tested against the ray.
        AABB area = Player.BoundingBox.AddCoord(reach.X, reach.Y, reach.Z).Expand(1f, 1f, 1f);
        Entity? nearest = null;
        foreach (Entity entity in Map.GetEntitiesWithinAABBExcludingEntity(Player, area))
        {
            if (!entity.CanBeCollidedWith)
                continue;
            float border = entity.CollisionBorderSize;
            AABB box = entity.BoundingBox.Expand(border, border, border);
            // Whoever stands inside a creature's widened box has it at distance 0, and nothing
            // later can be nearer.
            float distance = box.IsVec3Inside(ray.Origin)
                ? 0f
                : RayBoxCollision.RayBoxIntersection(ray, box.Center, box.Size);
            if (distance >= best)
                continue;
            best = distance;
            nearest = entity;
        }
        return nearest;
    }

    /// <summary>Breaks a block, with its drops where the tool can take them.</summary>
    public void DigBlock(Block? block, Vector3i cell, float light)
    {
        // An empty or unbreakable cell ends it here, with no drops, no wear through
        // OnBlockDestroyed and no word to the map.
        if (block is not { CanBlockBreak: true })
            return;
        if (Player.Inventory.CanHarvestBlock(block))
            block.HarvestBlock(Map, cell);
        block.BreakBlock(Map, cell, light);
        Player.OnBlockDestroyed();
        Map.NotifyBlockChange(cell);
    }

    /// <summary>Opens a window of the toolbox, or closes the open one.</summary>
    public void ShowToolbox(Toolbox.WindowType type)
    {
        // IsShowing is read only after this call, since the window's new state decides whether
        // input is locked or let in.
        _hud.ShowToolboxWindow(type);
        bool isShowing = ToolboxWnd.IsShowing;
        // Each lock raises a count that a pending unlock compares. If the toolbox is closed and
        // opened again before the delay of 0.1 has run, the count has moved on and the old unlock
        // does nothing.
        if (isShowing)
            LockInput();
        else
            UnlockInput(0.1f);
        _hud.SetTopButtonsState(!isShowing);
        _hud.Joystick.Enabled = !isShowing;
        if (OptionsStorage.IsSplitControlMode)
            _hud.SetEnabled(HUD.HUDComponents.Cross, !isShowing);
    }

    private void SubscribeInput()
    {
        UserInput.Build += OnBuild;
        UserInput.Dig += OnDig;
        UserInput.DigStart += OnDigStart;
        UserInput.DigStop += OnDigStop;
        UserInput.Select += OnSelect;
    }

    private void OnDigStart(Ray ray)
    {
        if (IsEatingOrDrinking)
        {
            Hand.EatAnimation(once: false);
            _hud.HideHighlightBlock(Map, ray);
            return;
        }
        // An egg gets a single swing and no cell to dig; OnDig leaves early for it too.
        if (IsEggInHand)
        {
            Hand.DigAnimation(once: true);
            _hud.HideHighlightBlock(Map, ray);
            return;
        }
        Hand.DigAnimation(once: false);
        if (_target != null)
            return;
        _digStartedBlockPosition = RayBoxCollision.Raycast(Map, true, ray);
        _hud.HighlightBlock(Map, ray, showBreak: true);
    }

    private void OnDig(Ray ray)
    {
        if (IsEatingOrDrinking)
        {
            Player.Eat();
            Hand.StopEatAnimation();
            return;
        }
        Hand.StopEatAnimation();
        if (IsEggInHand)
            return;
        // The ray is cast anew, and only the cell the dig started on is broken. A ray that meets
        // no block breaks nothing, but the highlight goes all the same.
        if (RayBoxCollision.Raycast(Map, true, ray) is { } cell && cell == _digStartedBlockPosition)
            DigBlock(Map.GetBlock(cell), cell, GetCrumbLight(cell, ray));
        _hud.HideHighlightBlock(null, default);
    }

    /// <summary>Crumbs take the light of the air before the face; what one can see through, its own.</summary>
    private float GetCrumbLight(Vector3i cell, Ray ray)
    {
        BlockData data = Map.GetBlockData(cell);
        Vector3i? litCell = data.IsTransparent || data.IsPartlyTransparent ? cell : RayBoxCollision.Raycast(Map, false, ray);
        BlockData lit = Map.GetBlockData(litCell ?? cell);
        if (lit.IsStub)
            return 1f;
        // The offset of the sun may push sky light below zero, so it is held at 1 or more. Sky
        // light 15 with an offset of -11 gives 4, and with block light 7 the table is read at 7.
        int sky = Math.Max(lit.SkyLight + SunLightController.CurrentLightLevelOffset, 1);
        return LightComputer.LightCoef[Math.Max(sky, lit.BlockLight)];
    }

    /// <summary>
    /// Without a ray the highlight is hidden with no map. Clearing the target here is what lets the
    /// next dig start take a block again.
    /// </summary>
    private void OnDigStop(Ray? ray)
    {
        Hand.StopDigAnimation();
        if (Globals.IsSurvival)
            Hand.StopEatAnimation();
        _hud.HideHighlightBlock(ray == null ? null : Map, ray ?? default);
        _target = null;
    }

    private void OnBuild(Ray ray)
    {
        // Kept beyond this call, so that a press which goes on does not start to dig behind the
        // creature.
        _target = Raycast(ray);
        Hand.BuildAnimation(once: true);
        if (_target != null && IsNearerThanBlock(_target, ray))
        {
            UseOrAttack(_target);
            return;
        }
        if (!Map.PerformActionOnBlock(ray) && Player.Inventory.CurrentItem is { } stack)
            Map.UseItem(ray, stack);
    }

    /// <summary>
    /// Compares squared distances between whole cells, counted from the player's cell. A creature
    /// at offset (2, 0, 1) and a block at (2, 1, 0) both give 5, and a tie goes to the block. With
    /// no block on the ray the creature wins.
    /// </summary>
    private bool IsNearerThanBlock(Entity entity, Ray ray)
    {
        Vector3i own = Player.Position3i;
        return RayBoxCollision.Raycast(Map, true, ray) is not { } cell
            || Vector3i.DistanceSquared(entity.Position3i, own) < Vector3i.DistanceSquared(cell, own);
    }

    private void UseOrAttack(Entity target)
    {
        ItemStack? stack = Player.Inventory.CurrentItem;
        // An item that reports its use as done ends the tap, so the creature is not struck as
        // well.
        if (stack?.OnItemUse(Map, target) == true)
            return;
        if (target is LivingEntity living)
            stack?.HitEntity(living, Player);
        Player.AttackTarget(target);
    }

    private void OnSelect(bool isPressed, Ray ray)
    {
        if (_hud.Joystick.IsWorking || _target != null)
            return;
        if (isPressed)
            _hud.HighlightBlock(Map, ray, showBreak: false);
        else
            _hud.HideHighlightBlock(Map, ray);
    }

    private void OnLook(Quaternion rotation, int finger)
    {
        // The finger that holds the joystick walks, and must not turn the view too.
        if (finger != _hud.Joystick.WorkingFinger)
            Player.Look(rotation);
    }

    private void OnJumpPressed(bool isPressed) => Player.IsJumping = isPressed;

    private void OnFlyClicked()
    {
        Player.IsGravity = !Player.IsGravity;
        _hud.IsFlyMode = !Player.IsGravity;
    }

    private void OnSneakClicked() => SetCrouching(!Player.IsSneaking);

    private void OnSneakPressed(bool isPressed) => SetCrouching(isPressed);

    private void SetCrouching(bool isCrouching)
    {
        // Without gravity there is nothing to crouch on, so the same button makes the player sink
        // for as long as it is set.
        if (!Player.IsGravity)
            Player.IsMoveDown = isCrouching;
        else if (isCrouching)
            Player.Crouch();
        else
            Player.CrouchReleased();
    }

    private void ToolboxOnSelect(ItemStack? stack, bool fromHotbar)
    {
        // A stack without an item is ignored, but null goes through to SetCurrentItem. The name
        // label changes only for a hotbar choice while the toolbox is closed.
        if (stack is { Item: null })
            return;
        Player.SetCurrentItem(stack);
        if (fromHotbar && stack != null && !ToolboxWnd.IsShowing)
            _hud.Toolbox.Hotkeys.BlockNameLabel.Text = stack.DisplayItemName;
    }

    private void OnArmorChanged()
    {
        _hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        _hud.InitChatWindow();
        // The bar must not stand alone on the screen while the rest of the overlay is off.
        if (!_hud.Enabled)
            _hud.ArmorUI.Enabled = false;
    }

    private void ToggleInventory()
    {
        if (ToolboxWnd.IsShowing)
        {
            CloseToolbox();
            return;
        }
        if (Globals.IsSurvival)
            _hud.Toolbox.Inventory.Initialize();
        ShowToolbox(Toolbox.WindowType.Inventory);
    }

    private void CloseToolbox() => ShowToolbox(Toolbox.WindowType.None);

    private void OnItemPickedUp(DroppableItem drop)
    {
        // Both must hold, as a stack may fit in part: if 6 of 10 find room, the 4 left over are
        // set down at the player instead of vanishing.
        bool isStored = Player.Inventory.AddItemStackToInventory(drop.ItemStack) && drop.ItemStack.StackSize == 0;
        if (isStored)
        {
            // The chunk is taken before the drop is disposed of, then marked as changed only if no
            // entity is left in it.
            Chunk? chunk = drop.Chunk;
            drop.Dispose();
            if (chunk is { Entities.IsEmpty: true })
                chunk.WasChanged = true;
        }
        else
        {
            drop.SetDown(Player.Position + DroppableItemCorrectPosVector);
        }
        _hud.Toolbox.SyncWithInventory();
    }
}
