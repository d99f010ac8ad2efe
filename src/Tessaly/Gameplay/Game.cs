/*
 * Ties the game scene together: it creates the helpers, passes public calls on to them and decides
 * when each begins. OnCreated prepares the overlay and opens the level, and OnFirstFrame starts
 * the world. When the first build is complete, LayOut sets up the overlay, and OnHudInitialized
 * gives the player control. Each stage relies on what the one before has set, such as Hud,
 * _sunLightController and Menus. What is attached to static state is undone through AtEnd.
 */
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Meshing;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.UI;
using Tessaly.World;
using Environment = Tessaly.World.Environment;

namespace Tessaly.Gameplay;

/// <summary>
/// Runs the game scene: starts the world that the menus chose, hands it to the player, and saves it on the way back. It holds
/// no rules of the world, only the order of things; the work is done by the classes in Playing and Session.
/// </summary>
public sealed class Game : Component
{
    private const float GroundedStepHeight = 0.5f;
    private const float AutojumpStepHeight = 1f;
    private readonly WorldOpener _opener;
    private readonly Steering _steering;
    private SunLightController _sunLightController = null!;
    /// <summary>
    /// The brightness last handed to LightComputer. InitOptions compares against it, so the map's
    /// light is recomputed only after a change.
    /// </summary>
    private float _prevDarkAreaBrightness;

    /// <summary>
    /// The helpers receive this object before its required properties are set, since an object
    /// initializer runs after the constructor. Map, Player and Hud are still null here, so a
    /// helper's constructor may store the reference but must not read them.
    /// </summary>
    public Game()
    {
        _opener = new WorldOpener(this);
        _steering = new Steering(this);
        HandActions = new HandActions(this);
        LeftButton = new LeftButton(this);
        RightButton = new RightButton(this);
        InputSwitch = new InputSwitch(this);
        Belongings = new Belongings(this);
        Sleeping = new Sleeping(this);
        Vitality = new Vitality(this);
        Shopping = new Shopping(this);
        PauseMenu = new PauseMenu(this);
        Departure = new Departure(this);
        RoomExit = new RoomExit(this);
        SaveNotices = new SaveNotices(this);
    }

    /// <summary>Nothing can hurt the player while a game starts or ends.</summary>
    public static bool IsAttackOnPlayerDisabled => Player.Instance?.IsAttackDisabled == true;

    public required Map Map { get; init; }

    public required MapOptimizer MapOptimizer { get; init; }

    public required Player Player { get; init; }

    public required Environment Environment { get; init; }

    public required PlayerInput UserInput { get; init; }

    /// <summary>
    /// Null until OnCreated clones the template, and ready for use only after Initialized has been
    /// raised.
    /// </summary>
    internal HUD Hud { get; private set; } = null!;

    /// <summary>An online room has none.</summary>
    internal AutoSaver? AutoSaver { get; private set; }

    internal HandActions HandActions { get; }

    internal LeftButton LeftButton { get; }

    internal RightButton RightButton { get; }

    internal InputSwitch InputSwitch { get; }

    internal Belongings Belongings { get; }

    internal Sleeping Sleeping { get; }

    internal Vitality Vitality { get; }

    internal Shopping Shopping { get; }

    internal PauseMenu PauseMenu { get; }

    /// <summary>There from the moment the player takes over.</summary>
    internal InGameMenus? Menus { get; private set; }

    internal Departure Departure { get; }

    internal RoomExit RoomExit { get; }

    internal SaveNotices SaveNotices { get; }

    private static Level Level => FileProcessor.Instance.Level;

    /// <summary>Applies what the player chose in the options.</summary>
    public void InitOptions(bool withHUD)
    {
        Player.Camera!.FarClip = OptionsStorage.MainCameraFarClip;
        Environment.FitFog();
        Environment.Clouds.SetActive(OptionsStorage.EnableClouds);
        // An exact comparison is enough, because the field is a plain copy of the same option.
        if (OptionsStorage.DarkAreaBrightness != _prevDarkAreaBrightness)
        {
            _prevDarkAreaBrightness = OptionsStorage.DarkAreaBrightness;
            LightComputer.SetLightCoef(_prevDarkAreaBrightness);
            _sunLightController.UpdateMap();
        }
        Player.StepHeight = OptionsStorage.Autojump ? AutojumpStepHeight : GroundedStepHeight;
        // The first call, from OnFirstFrame, passes false because Hud.Init has not run by then;
        // LayOut calls it later.
        if (withHUD)
            Hud.SetLeftRightHandedMode();
        Hud.Joystick.Visible = !OptionsStorage.HideMovePad;
    }

    public Entity? Raycast(Ray ray) => HandActions.Raycast(ray, Globals.InteractionDistance);

    public void DigBlock(Block? block, Vector3i cell, float light) => HandActions.DigBlock(block, cell, light);

    public void ShowToolbox(Toolbox.WindowType type) => Belongings.ShowToolbox(type);

    public void Sleep(Vector3i bed, byte data) => Sleeping.Sleep(bed, data);

    public void ShowDieWnd() => Vitality.ShowDieWnd();

    public void ShowStoreWnd(StoreItemType type, byte resource) => Shopping.ShowStoreWnd(type, resource);

    public void BackToGame() => PauseMenu.BackToGame();

    public void QuitToTitle() => Departure.QuitToTitle();

    public void LoadMenu() => Departure.Leave(isKept: false);

    /// <summary>Sets sun, sky and the rules of the game's kind going. The first chunks tell them of their torches and chests.</summary>
    internal void StartRules()
    {
        // Created before StartSurvival, which subscribes this controller to the ticks.
        _sunLightController = new SunLightController(Map, Environment, TimeController.Instance!);
        Environment.Init(Globals.IsSurvival);
        if (Globals.IsSurvival)
            StartSurvival();
        if (!Globals.IsMultiplayerMode)
            AmbientParticles.Subscribe(this);
    }

    protected override void OnCreated()
    {
        VedeZezuzAdController.HideAds("Gameplay");
        Globals.IsGameMode = true;
        AtEnd(static () => Globals.IsGameMode = false);
        // Comes before the helpers subscribe and before the hand is looked up, since the overlay
        // is null until this line.
        Hud = HUD.Template.Clone<HUD>();
        Hud.SceneObject.Name = "UI";
        Belongings.Subscribe();
        _opener.OpenLevel();
        EngineLog.Information($"The game begins: {Globals.GameType}, {Globals.MapType}, {Globals.MobType}");
        Scenes.FindOnly<MemoryController>().MemoryWarning += OnMemoryWarning;
        // Set ahead of the first InitOptions, which then finds no difference and skips UpdateMap.
        // Without this it could call a _sunLightController that StartRules has yet to create.
        _prevDarkAreaBrightness = OptionsStorage.DarkAreaBrightness;
        LightComputer.ResetLightCoef(_prevDarkAreaBrightness);
        // The search includes inactive objects, so the hand is found even while it is switched
        // off. The local variable lets AtEnd remove the handler from the same object, even if the
        // model gets another hand later.
        ItemGO hand = Player.Model.ItemGo = Hud.SceneObject.GetInChildren<ItemGO>(includeInactive: true)!;
        OptionsStorage.ProfileChanged += hand.ReInit;
        AtEnd(() => OptionsStorage.ProfileChanged -= hand.ReInit);
    }

    protected override void OnFirstFrame()
    {
        Screen.StaysAwake = true;
        AtEnd(static () => Screen.StaysAwake = false);
        InitOptions(withHUD: false);
        // Subscribed before TryStart, so a build that completes during the start is still noticed.
        MapOptimizer.InitialBuildCompleted += OnInitialBuildCompleted;
        // Stays on through the whole build, and LayOut lifts it. After a refusal it is not lifted
        // here.
        Player.IsAttackDisabled = true;
        if (!_opener.TryStart())
        {
            // The return leaves out the hand's subscriptions and the room component, so neither is
            // attached to a world that did not start.
            _opener.ShowRefusal();
            return;
        }
        HandActions.Subscribe();
        if (Globals.IsMultiplayerMode)
            SceneObject.Add(new MultiplayerGame { Game = this });
    }

    protected override void OnFrame()
    {
        _steering.Step();
        LeftButton.Step();
        RightButton.Step();
        // Menus is assigned in OnHudInitialized after InputSwitch.Start, so Apply is not called
        // before the switch has been started.
        if (Menus != null)
            InputSwitch.Apply();
        SaveNotices.Step();
    }

    /// <summary>Where nobody could be asked to wait, the world is saved on the spot.</summary>
    protected override void OnApplicationQuit()
    {
        // Nothing is written if the program is already quitting through Application, nor while
        // AutoSaver is null, as in a room or before LayOut.
        if (!Application.IsQuitting)
            AutoSaver?.SaveNow();
    }

    private void StartSurvival()
    {
        _sunLightController.SubscribeForTicks();
        Belongings.SubscribeSurvival();
        Vitality.Subscribe();
        var randomTicks = new RandomTicksController(Map);
        randomTicks.SubscribeEvent();
        // Paired with the subscription above, so the ticks don't reach this world once the scene
        // has ended.
        AtEnd(randomTicks.UnSubscribeEvent);
        foreach (PotionEffect effect in Level.Exists ? Level.ActiveEffects ?? [] : [])
            Player.AddPotionEffect(effect);
    }

    /// <summary>What has been built in a room since its world was shared is still to come.</summary>
    private void OnInitialBuildCompleted()
    {
        // The handler serves once; a later completion would lay out the overlay a second time.
        MapOptimizer.InitialBuildCompleted -= OnInitialBuildCompleted;
        // In a room LayOut goes through DelayedStart with the result of AwaitList. In other games
        // it runs at once.
        if (MultiplayerGame.Instance is { } room)
            this.DelayedStart(LayOut, room.AwaitList());
        else
            LayOut();
    }

    /// <summary>The world stands: the overlay is laid out, then the player takes over.</summary>
    private void LayOut()
    {
        ProgressBar.Instance?.SetLabel("loading...");
        // Subscribed before Init, which may raise the event during the call.
        Hud.Initialized += OnHudInitialized;
        Hud.Init();
        _steering.Subscribe();
        ProgressBar.Instance?.Enabled = false;
        // Without a level the first slot, 0, is chosen.
        Player.SetCurrentItem(Level.Exists ? Level.CurrentItem : 0);
        Player.IsAttackDisabled = false;
        if (!Globals.IsMultiplayerMode)
        {
            // Created only now that the first build is complete, so no autosave runs on a
            // half-built world. A room leaves the property null, which callers have to expect.
            AutoSaver = SceneObject.Add(new AutoSaver { Chunks = MapOptimizer.ChunkProvider });
            AutoSaver.WorkingChanged += SaveNotices.OnAutosaveWorkingChanged;
        }
    }

    private void OnHudInitialized()
    {
        Hud.Initialized -= OnHudInitialized;
        if (Globals.IsSurvival)
        {
            Belongings.SubscribeSurvivalWindows();
            Vitality.ShowState();
        }
        Hud.Toolbox.Inventory.Initialize();
        // The overlay's fly mode is the reverse of gravity: a player restored without gravity
        // starts with the flying controls.
        Hud.IsFlyMode = !Player.IsGravity;
        Hud.InitChatWindow();
        Hud.Fading(fadeOut: false, 0.5f);
        Hud.Toolbox.SetActiveHotkey(Player.Inventory.CurrentItemIndex);
        InputSwitch.Start();
        ProgressBar.Instance?.SceneObject.Destroy();
        TimeController.ResumeTime(this);
        Player.Enabled = true;
        PauseMenu.Subscribe();
        // From this assignment on, OnFrame applies the input switch, so it has to stay below
        // InputSwitch.Start.
        Menus = new SceneObject("Menus").Add(new InGameMenus(this));
        Shopping.Subscribe();
        // From now on there is something to save when the window is closed.
        Application.QuitRequested = Departure.SaveBeforeClosing;
        // The delegate is static and would otherwise still call into this game after its scene has
        // ended.
        AtEnd(static () => Application.QuitRequested = null);
        GameSceneLoader.DestroyInstance();
        if (Globals.IsMultiplayerMode)
            RoomExit.Subscribe();
    }

    private void OnMemoryWarning()
    {
        // Removed at the first warning, so the figures are logged once per game.
        Scenes.FindOnly<MemoryController>().MemoryWarning -= OnMemoryWarning;
        // The cast makes the whole product a long. In int it would wrap above 2147483647, which a
        // large map could reach.
        long cells = (long)Map.OfType<Chunk>().Count() * Chunk.SizeX * Chunk.SizeY * Chunk.SizeZ;
        Logger.Log(Logger.LogComponents.Warnings, $"Heap={GC.GetGCMemoryInfo().TotalCommittedBytes}");
        Logger.Log(Logger.LogComponents.Warnings, $"UsedHeap={GC.GetTotalMemory(forceFullCollection: false)}");
        // An estimate of 4 bytes for each cell, not a measurement: 1000000 cells are logged as
        // 4000000.
        Logger.Log(Logger.LogComponents.Warnings, $"Map={cells * sizeof(uint)}");
        // Collected after logging, so the figures show the heap as it was when the warning came.
        GC.Collect();
    }
}
