/*
 * Carries the game from a finished world to a playing player in two steps. When the first build of
 * the map is done, the overlay is started and its buttons are wired; when the overlay reports
 * itself ready, it is filled from the player's state, input is opened and time runs on. Both
 * handlers take themselves off their events, so each step runs once.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

// The world stands: the overlay is laid out, then the player takes over.
public sealed partial class Game
{
    private void OnInitialBuildCompleted()
    {
        ProgressBar.Instance?.SetLabel("loading...");
        MapOptimizer.InitialBuildCompleted -= OnInitialBuildCompleted;
        // Subscribed before Init, so the report is heard even if it comes during that call.
        _hud.Initialized += OnHudInitialized;
        _hud.Init();
        _hud.MenuBtnClick += OpenPauseMenu;
        _hud.Toolbox.Hotkeys.ShowPaletteBtnClicked += ToggleInventory;
        ToolboxWnd.CloseButtonClicked += CloseToolbox;
        _hud.JumpBtnPress += OnJumpPressed;
        _hud.SneakBtnClick += OnSneakClicked;
        _hud.SneakBtnPress += OnSneakPressed;
        _hud.FlyBtnClick += OnFlyClicked;
        if (ProgressBar.Instance is { } panel)
            panel.Enabled = false;
        // A world without a saved level starts with slot 0.
        Player.SetCurrentItem(Files.Level.Exists ? Files.Level.CurrentItem : 0);
        IsAttackOnPlayerDisabled = false;
        UserInput.Look += OnLook;
    }

    private void OnHudInitialized()
    {
        if (Globals.IsSurvival)
            ShowSurvivalState();
        _hud.Toolbox.Inventory.Initialize();
        _hud.IsFlyMode = !Player.IsGravity;
        _hud.InitChatWindow();
        Player.Inventory.SetHotBarCount(Hotkeys.Count);
        _hud.Fading(fadeOut: false, 0.5f);
        _hud.Toolbox.SetActiveHotkey(Player.Inventory.CurrentItemIndex);
        // A dead player gets neither overlay nor input. For a living one this also sets the view
        // angles from the player's rotation before input opens.
        SetInputState(!Player.IsDead);
        _hud.Initialized -= OnHudInitialized;
        ProgressBar.Instance?.SceneObject.Destroy();
        TimeController.ResumeTime();
        Player.Enabled = true;
        PlayerInput.EscapePressed += OnEscapePressed;
        // From now on there is something to save when the window is closed. A room lives on without this player.
        if (!Globals.IsMultiplayerMode)
            Application.QuitRequested = SaveBeforeClosing;
        GameSceneLoader.DestroyInstance();
    }

    /// <summary>
    /// The bars are filled by hand here, with the values the player already has, rather than
    /// waiting for the next change.
    /// </summary>
    private void ShowSurvivalState()
    {
        Toolbox toolbox = _hud.Toolbox;
        toolbox.Inventory.CraftButtonClicked += OpenSimpleCrafting;
        toolbox.Craft.CraftButtonClicked += recipe => CraftingFactory.DoCraft(recipe, Player.Inventory);
        toolbox.Furnace.NotifyChunkChanged += MarkChanged;
        toolbox.Chest.NotifyChunkChanged += MarkChanged;
        _hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        _hud.LivesUI.SetValue(Player.Health, highLighted: false, isPoisoned: null);
        _hud.HungerUI.SetValue(Player.FoodLevel);
        // Effects that were active before the overlay was ready are announced again, so that it
        // learns of them.
        foreach (PotionEffect effect in Player.ActivePotions.Values)
            Player.DoNotifyAddPotionEffect(Potion.GetPotion(effect.PotionId)!);
    }

    private static void MarkChanged(Chunk chunk) => chunk.WasChanged = true;
}
