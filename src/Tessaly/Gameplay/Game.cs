using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Meshing;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.World;
using Environment = Tessaly.World.Environment;

namespace Tessaly.Gameplay;

/// <summary>
/// Runs the game scene: starts the world that the menus chose, hands it to the player, answers what the player does,
/// and saves it on the way back. It holds no rules of the world, only who hears whom, and in which order.
/// </summary>
public sealed partial class Game : Component
{
    private const float GroundedStepHeight = 0.5f;
    private const float AutojumpStepHeight = 1f;
    private HUD _hud = null!;
    private SunLightController _sunLightController = null!;
    private AutoSaver? _autoSaver;
    private float _prevDarkAreaBrightness;

    /// <summary>Nothing can hurt the player while a game starts or ends.</summary>
    public static bool IsAttackOnPlayerDisabled
    {
        get => Player.Instance?.IsAttackDisabled == true;
        private set => Player.Instance?.IsAttackDisabled = value;
    }

    public Map Map { get; set; } = null!;

    public MapOptimizer MapOptimizer { get; set; } = null!;

    public Player Player { get; set; } = null!;

    public Environment Environment { get; set; } = null!;

    public PlayerInput UserInput { get; set; } = null!;

    private static FileProcessor Files => FileProcessor.Instance;

    private ItemGO Hand => Player.Model.ItemGo!;

    /// <summary>Applies what the player chose in the options.</summary>
    public void InitOptions(bool withHUD)
    {
        Player.Camera!.FarClip = OptionsStorage.MainCameraFarClip;
        Fog.End = OptionsStorage.FogDistance;
        Fog.Start = Fog.End * 0.9f;
        Environment.Clouds.SetActive(OptionsStorage.EnableClouds);
        if (OptionsStorage.DarkAreaBrightness != _prevDarkAreaBrightness)
        {
            _prevDarkAreaBrightness = OptionsStorage.DarkAreaBrightness;
            LightComputer.SetLightCoef(_prevDarkAreaBrightness);
            _sunLightController.UpdateMap();
        }
        Player.StepHeight = OptionsStorage.Autojump ? AutojumpStepHeight : GroundedStepHeight;
        if (withHUD)
            _hud.SetLeftRightHandedMode();
        _hud.Joystick.Visible = !OptionsStorage.HideMovePad;
    }

    protected override void OnCreated()
    {
        VedeZezuzAdController.Instance?.HideAds("Gameplay");
        Globals.IsGameMode = true;
        _hud = HUD.Template.Clone<HUD>();
        _hud.SceneObject.Name = "UI";
        _hud.Toolbox.Select += ToolboxOnSelect;
        _hud.Toolbox.ArmorChanged += OnArmorChanged;
        _hud.Joystick.JumpButtonPressed += OnJumpPressed;
        OpenLevel();
        Scenes.FindOnly<MemoryController>().MemoryWarning += OnMemoryWarning;
        _prevDarkAreaBrightness = OptionsStorage.DarkAreaBrightness;
        Player.Model.ItemGo = _hud.SceneObject.GetInChildren<ItemGO>(includeInactive: true);
        OptionsStorage.ProfileChanged += OnProfileChanged;
    }

    protected override void OnFirstFrame()
    {
        Screen.StaysAwake = true;
        InitOptions(withHUD: false);
        MapOptimizer.InitialBuildCompleted += OnInitialBuildCompleted;
        IsAttackOnPlayerDisabled = true;
        StartWorld();
    }

    /// <summary>The pad and the keys both speak through the axes.</summary>
    protected override void OnFrame()
    {
        if (UserInput.Enabled && Alive(Player) is { Inventory: not null } player)
            player.SetStrafingAndForward(Input.GetAxis("Vertical"), -Input.GetAxis("Horizontal"));
    }

    protected override void OnDestroyed()
    {
        Globals.IsGameMode = false;
        Screen.StaysAwake = false;
        Application.QuitRequested = null;
        // These outlive the scene. All others that call back go with it.
        DroppableItem.ItemPickedUp -= OnItemPickedUp;
        Block.Clicked -= OnBlockClicked;
        Chunk.NotifyAddNeedParticlesBlock -= AddNeedParticlesBlock;
        Chunk.NotifyRemoveNeedParticlesBlock -= RemoveNeedParticlesBlock;
        ToolboxWnd.CloseButtonClicked -= CloseToolbox;
        OptionsStorage.ProfileChanged -= OnProfileChanged;
        PlayerInput.EscapePressed -= OnEscapePressed;
    }

    private void OnProfileChanged() => Hand.ReInit();

    private void OnMemoryWarning()
    {
        Scenes.FindOnly<MemoryController>().MemoryWarning -= OnMemoryWarning;
        Logger.Log(Logger.LogComponents.Warnings, $"Heap={GC.GetTotalMemory(forceFullCollection: false)}");
        GC.Collect();
    }
}
