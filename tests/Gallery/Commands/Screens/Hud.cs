/*
 * Runs the overlay without the game's own scene logic, in three phases. Build sets the options and
 * creates the map, player, sky and input; Start generates the ground, places the player and clones
 * the overlay; OnInitialized connects input to overlay once the overlay reports that it is ready.
 * The fields carry the objects and the command words from one phase to the next, so none of them
 * may be used before its phase. Most handlers only animate or print, and digging doesn't change
 * the map.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;
using Environment = Tessaly.World.Environment;
using GameMap = Tessaly.World.Map;

namespace Gallery;

/// <summary>The overlay over a small world in which the player stands still: it looks, highlights, cracks and opens its windows.</summary>
public sealed class Hud : ScreenCommand
{
    /// <summary>
    /// Serves both as the look radius in the options and as the size of the generated ground, so
    /// the two agree.
    /// </summary>
    private const int Radius = 3;
    private readonly List<string> _arguments = [];
    private GameMap _map = null!;
    private Player _player = null!;
    /// <summary>
    /// Stays null until Start, unlike the other objects, which Build creates.
    /// </summary>
    private HUD _hud = null!;
    private PlayerInput _input = null!;
    private Environment _environment = null!;

    public override string Description =>
        "survival|creative [mouselook] [left] [hand ITEM_ID] [compass] [fly|pause|die|hurt]: the overlay over a small world";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        // Copied first because Has reads this list, here and again in the later phases.
        _arguments.AddRange(arguments);
        Globals.GameType = Has("creative") ? GameType.Creative : GameType.Survival;
        OptionsStorage.IsSplitControlMode = Has("mouselook");
        OptionsStorage.IsLeftHandedMode = Has("left");
        OptionsStorage.ChunkletLookRadius = Radius;

        var scene = new SceneObject("Services");
        _map = SeededWorld.AddTo(scene);
        new SceneObject("Audio", scene).Add<Audio>();
        _player = GameScene.BuildPlayer();
        _environment = SkyRig.Create(scene, _player.Camera!, _map);
        _input = new SceneObject("Input").Add(new PlayerInput { PlayerCamera = _player.Camera! });
        scene.Add(new Stage(Start));
    }

    private bool Has(string word) => _arguments.Contains(word);

    private void Start()
    {
        // The map must have its blocks before the search for the ground below can end.
        SeededWorld.Generate(_map, 5, Vector2i.Zero, Radius);
        SeededWorld.Show(_map, _environment, new TimeOnly(11, 0));

        _hud = HUD.Template.Clone<HUD>();
        _player.Model.ItemGo = _hud.SceneObject.GetInChildren<ItemGO>(includeInactive: true);
        _player.InitInventory(null, null, null);
        // Walks down the column at 0, 0 to its highest block that isn't air. With ground at 64,
        // the player is placed at 65. The loop relies on the column holding at least one block.
        int top = 127;
        while (_map.GetBlockData(new Vector3i(0, top, 0)).IsAir)
            top--;
        _player.SetPosition(new Vector3i(0, top + 1, 0));
        _player.Look(Rotations.FromEuler(32f, 20f, 0f));
        // The same view as in the line above with the two angles swapped, so that the input starts
        // from where the player already looks.
        _input.RotationAngle = new Vector2(20f, 32f);
        // Attached before Init is scheduled, so the event can't come before its handler.
        _hud.Initialized += OnInitialized;
        _hud.DelayedStart(_hud.Init, 0.1f);
    }

    private void OnInitialized()
    {
        ProgressBar.Instance?.SceneObject.Destroy();
        _hud.InitChatWindow();
        _hud.Enabled = true;
        _hud.Fading(fadeOut: false, 0.2f);
        // The word after "hand" must be an item number. Without "hand" the index is -1 and the
        // player holds nothing.
        int hand = _arguments.IndexOf("hand");
        _player.SetCurrentItem(hand < 0 ? null : new ItemStack(ItemSet.Instance[int.Parse(_arguments[hand + 1])]!, 1));

        _input.Look += (look, finger) =>
        {
            // The finger that works the joystick must not turn the view as well.
            if (finger != _hud.Joystick.WorkingFinger)
                _player.Look(look);
        };
        _input.Select += (isOn, ray) =>
        {
            if (isOn)
                _hud.HighlightBlock(_map, ray, showBreak: false);
            else
                _hud.HideHighlightBlock(_map, ray);
        };
        _input.DigStart += ray =>
        {
            _player.Model.ItemGo!.DigAnimation(once: false);
            _hud.HighlightBlock(_map, ray, showBreak: true);
        };
        _input.DigStop += ray =>
        {
            _player.Model.ItemGo!.StopDigAnimation();
            // When digging stops without a ray, the map is passed as null too, and the default ray
            // only fills the parameter.
            _hud.HideHighlightBlock(ray == null ? null : _map, ray ?? default);
        };
        _input.Build += _ => _player.Model.ItemGo!.BuildAnimation(once: true);
        _hud.JumpBtnPress += isPressed => Tell($"Jump {isPressed}");
        _hud.SneakBtnClick += () => Tell("Sneak");
        _hud.SneakBtnPress += isPressed => Tell($"Descend {isPressed}");
        _hud.FlyBtnClick += () => _hud.IsFlyMode = !_hud.IsFlyMode;
        // The stick's zero position means standing still and ends the walk animation.
        _hud.Joystick.PositionChanged += position => _player.Model.ItemGo!.WalkAnimation(position != Vector2.Zero);
        _hud.MenuBtnClick += ShowPause;
        PlayerInput.EscapePressed += ShowPause;
        ShowState();
    }

    private void ShowState()
    {
        // The values are fixed samples, since no game logic runs here to supply them.
        if (Globals.IsSurvival)
        {
            _hud.LivesUI.SetValue(13);
            _hud.HungerUI.SetValue(17);
            _hud.ArmorUI.SetValue(7);
        }
        _hud.Toolbox.Hotkeys.BlockNameLabel.Text = "Oak planks";
        _hud.SystemMessagesWnd.Add("You can only sleep at night.");
        _hud.IsFlyMode = Has("fly");
        if (Has("compass"))
            Account.Instance.UnlockCompass();
        if (Has("pause"))
            ShowPause();
        if (Has("hurt"))
            _hud.OnPlayerDamaged();
        // This word is handled last because it disables the overlay that the earlier ones act on.
        if (!Has("die"))
            return;
        _hud.Enabled = false;
        _hud.DieWnd.DieLbl.Text = string.Format(Language.Get("DieWnd_YOU_DIED"), 3, -7);
        _hud.DieWnd.Closed += result =>
        {
            _hud.DieWnd.Close();
            _hud.Enabled = true;
            Tell(result.ToString());
        };
        _hud.DieWnd.Show();
    }

    private void ShowPause()
    {
        // The menu button and Escape both lead here. Without this check a second call would attach
        // Resume twice.
        if (GameMenuWnd.IsShowing)
            return;
        _hud.Enabled = _input.Enabled = false;
        _hud.GameMenuWnd.Closed += Resume;
        _hud.GameMenuWnd.Enabled = true;
    }

    private void Resume(GameMenuWnd.Result result)
    {
        // Detached on each closing, because ShowPause attaches it again; otherwise the second
        // closing would run Resume twice.
        _hud.GameMenuWnd.Closed -= Resume;
        _hud.GameMenuWnd.Enabled = false;
        _hud.Enabled = _input.Enabled = true;
        Tell(result.ToString());
    }

    /// <summary>
    /// Reports to the console as well, so a result can still be read when the overlay is hidden.
    /// </summary>
    private void Tell(string text)
    {
        Console.WriteLine(text);
        _hud.SystemMessagesWnd.Add(text);
    }
}
