/*
 * Checks the HUD of a running game: where its parts lie at several window sizes, what each game
 * type offers, and how it answers keys, damage and menu calls. A test calls Start, which builds a
 * game and a HUD cloned from the template, then changes something, steps the world and compares.
 * Measurements come after a few steps, so that the layout has taken in the new size. Measure turns
 * widgets under different parents into screen rectangles that can be compared, with Y growing
 * upwards.
 */
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Tests.UI;

/// <summary>
/// xUnit runs the tests of one collection one after another, which these need because screen, input
/// and application are static and shared.
/// </summary>
[Collection(ApplicationCollection.Name)]
public sealed class HudTests : IDisposable
{
    /// <summary>
    /// Null until Start has built the game, so Dispose must allow for a test that failed before
    /// that.
    /// </summary>
    private TestPlayer _game = null!;
    private HUD _hud = null!;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData(960, 720)]
    [InlineData(1680, 720)]
    [InlineData(500, 900)]
    public void The_hotbar_is_whole_centred_and_under_no_control(int width, int height)
    {
        Start(GameType.Creative);
        Screen.SetSize(width, height);
        _game.World.Step(5);
        Hotkeys strip = _hud.Toolbox.Hotkeys;
        Rect slots = Measure(strip.BackOuter), button = Measure(strip.ShowPaletteBtn.Background);
        // The middle may be off by one unit at most, so at a width of 960 it has to lie between
        // 479 and 481.
        Assert.Equal(width / 2f, (slots.X + slots.XMax) / 2f, 1f);
        Assert.True(slots.X >= 0f && slots.Y >= 0f && button.XMax <= width);
        // A control is clear of the strip if it ends left of the slots, begins right of the
        // palette button, or lies wholly above the slots.
        foreach (Rect control in new[] { _hud.JumpButton.Background, _hud.Joystick.Background }.Select(Measure))
            Assert.True(control.XMax <= slots.X || control.X >= button.XMax || control.Y >= slots.YMax, $"{control} covers {slots}");
    }

    [Fact]
    public void The_compass_makes_way_for_the_rows_in_a_narrow_window_and_the_notices_for_the_compass()
    {
        Start(GameType.Survival);
        // The armour row starts out disabled in survival, so it gets a value before its last
        // sprite is measured.
        _hud.ArmorUI.SetValue(7);
        Account.Instance.UnlockCompass();
        _hud.SystemMessagesWnd.Add("A notice that needs all the room that there is for it, and more than one line as well");
        // Both widths go through the same HUD, so the compass must also find its way back up when
        // the window grows.
        foreach ((int width, bool isBelow) in new[] { (600, true), (1280, false) })
        {
            Screen.SetSize(width, 720);
            _game.World.Step(5);
            Rect compass = Measure(_hud.PositionInfo.Background), row = Measure(_hud.ArmorUI.Sprites[^1]);
            // The pair is (below the row, right of the row): (true, false) at 600 and (false,
            // true) at 1280, so exactly one of the two must hold.
            Assert.Equal((isBelow, !isBelow), (compass.YMax <= row.Y, compass.X >= row.XMax));
            Assert.True(Measure(_hud.SystemMessagesWnd.SceneObject.GetInChildren<OnScreenMessage>()!.Background).YMax <= compass.Y);
        }
    }

    [Fact]
    public void The_window_of_the_chat_fits_half_a_screen()
    {
        Start(GameType.Creative);
        Screen.SetSize(640, 720);
        _hud.ChatInputWindow.Show("", 100);
        _game.World.Step(5);
        Rect window = Measure(_hud.ChatInputWindow.Background);
        Assert.True(window.X >= 0f && window.XMax <= 640f);
    }

    [Fact]
    public void Survival_has_rows_and_no_flight_creative_the_reverse()
    {
        Start(GameType.Survival);
        Assert.True(_hud.FlyButton.IsDestroyed);
        Assert.True(_hud.LivesUI.Enabled && _hud.HungerUI.Enabled);
        Assert.False(_hud.ArmorUI.Enabled);
        // Start overwrites the field, so the first game has to be disposed here; the call after
        // the test reaches only the second.
        Dispose();

        Start(GameType.Creative);
        Assert.False(_hud.FlyButton.IsDestroyed);
        Assert.True(_hud.LivesUI.IsDestroyed && _hud.HungerUI.IsDestroyed && _hud.ArmorUI.IsDestroyed);
        // Nothing is asserted after this: the call must simply not throw although the rows are
        // destroyed.
        _hud.SetEnabled(HUD.HUDComponents.Stats, true);
    }

    /// <summary>
    /// Two points make one full sprite and an odd point a half: 7 gives 3 full, 1 half and 6 empty.
    /// Values outside 0 to 20 count as the nearest end, so -1 leaves the row empty and 99 fills it.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(7, 3, 1)]
    [InlineData(20, 10, 0)]
    [InlineData(99, 10, 0)]
    public void A_row_shows_halves(int value, int full, int half)
    {
        Start(GameType.Survival);
        _hud.LivesUI.SetValue(value, highLighted: true, isPoisoned: true);
        // A null for the poison keeps what the call before has set, so the sprites must still be
        // the poisoned ones once the highlight is gone.
        _hud.LivesUI.SetValue(value, highLighted: false, isPoisoned: null);
        string[] names = Array.ConvertAll(_hud.LivesUI.Sprites, sprite => sprite.SpriteName);
        Assert.Equal(
            [.. Enumerable.Repeat("life-full-poisoned", full), .. Enumerable.Repeat("life-half-poisoned", half),
                .. Enumerable.Repeat("life-empty", 10 - full - half)],
            names);
    }

    [Fact]
    public void Cracks_take_as_long_as_the_block()
    {
        Start(GameType.Survival);
        CubeCursor cursor = CubeCursorTemplate.Instance.Clone<CubeCursor>();
        cursor.Show(isBreaking: true, breakTime: 2f);
        // Twelve rounds go past the ten stages, so the offset must start over: round 9 expects
        // 9/16, round 10 expects 0 again.
        for (int frame = 0; frame < 12; frame++)
        {
            Assert.Equal(frame % 10 / 16f, cursor.BreakCursorMaterial.TextureOffset.X);
            // Two seconds over ten stages make 0.2 s each. Four steps of 0.05001 s come to 0.20004
            // s, just enough over that for rounding not to leave the cursor one stage behind.
            _game.World.Step(4, seconds: 0.05001);
        }
    }

    [Fact]
    public void Keys_press_the_buttons_on_the_screen()
    {
        Start(GameType.Creative);
        List<string> heard = [];
        _hud.JumpBtnPress += isPressed => heard.Add($"jump {isPressed}");
        _hud.SneakBtnClick += () => heard.Add("sneak");
        _hud.SneakBtnPress += isPressed => heard.Add($"descend {isPressed}");
        _hud.Toolbox.Select += (stack, isOnHotbar) => heard.Add($"{isOnHotbar} {stack == _game.Player.Inventory.HotBar[2]}");

        Press(Key.Space);
        // A tap holds the button for more than a tick.
        Assert.Equal(["jump True"], heard);
        _game.World.Step(5);
        // Outside flight a tap of Shift clicks sneak twice, once for the press and once for the
        // release.
        Press(Key.LeftShift);
        Press(Key.Digit3);
        Assert.Equal(["jump True", "jump False", "sneak", "sneak", "True True"], heard);

        // The third digit chose index 2, and one notch down moves on to index 3.
        Input.TurnWheel(-1f);
        _game.World.Step();
        Assert.Equal(3, _hud.Toolbox.ActiveHotkeyIndex);

        heard.Clear();
        // In flight the same key reports descending, as a press and a release, and no longer
        // clicks sneak.
        _hud.IsFlyMode = true;
        Press(Key.LeftShift);
        Assert.Equal(["descend True", "descend False"], heard);

        heard.Clear();
        _hud.Enabled = false;
        Press(Key.Space);
        Press(Key.LeftShift);
        Press(Key.Digit1);
        Assert.Empty(heard);
    }

    [Fact]
    public void Taking_off_ends_sneaking()
    {
        Start(GameType.Creative);
        int clicks = 0;
        _hud.SneakBtnClick += () => clicks++;
        _hud.SneakButton.OnClicked();
        _hud.IsFlyMode = true;
        _hud.SneakButton.OnClicked();
        // Only the end is checked: two reports in all and an inactive button, even though it was
        // clicked again in flight.
        Assert.Equal((2, false), (clicks, _hud.SneakButton.Active));
    }

    [Fact]
    public void Damage_flashes_once_and_fades()
    {
        Start(GameType.Survival);
        Widget flash = _hud.DamageSprite.SceneObject.Get<Widget>()!;
        _hud.OnPlayerDamaged();
        _game.World.Step(5);
        float strength = flash.Color.A;
        // The second hit comes while the first flash still shows. One step later the alpha must be
        // higher than before the hit, and the flash must still end within the next 20 steps.
        _hud.OnPlayerDamaged();
        _game.World.Step();
        Assert.True(strength > 0f && flash.Color.A > strength);
        _game.World.Step(20);
        Assert.False(flash.SceneObject.IsActive);
    }

    [Fact]
    public void Windows_offer_what_there_is()
    {
        Start(GameType.Survival);
        _hud.GameMenuWnd.Enabled = true;
        _hud.DieWnd.Show();
        _game.World.Step(3);
        Assert.Equal(["1.BackToGame", "6.Quit"], FindButtons(_hud.GameMenuWnd));
        Assert.Equal(["2.Respawn", "4.Quit"], FindButtons(_hud.DieWnd));
        Assert.True(GameMenuWnd.IsShowing && DieWnd.IsShowing);

        var results = new List<GameMenuWnd.Result>();
        _hud.GameMenuWnd.Closed += results.Add;
        _hud.GameMenuWnd.Close();
        // Close raises Closed once with the result but leaves the window enabled.
        Assert.True(_hud.GameMenuWnd.Enabled);
        Assert.Equal([GameMenuWnd.Result.BackToGame], results);
    }

    private static IEnumerable<string> FindButtons(Component window) =>
        window.SceneObject.GetAllInChildren<UIButtonAdv>().Select(button => button.SceneObject.Name);

    /// <summary>
    /// Takes two opposite corners from the widget's own space through the world to the screen,
    /// which is enough as long as the widget is not rotated.
    /// </summary>
    private static Rect Measure(Widget widget)
    {
        Rect own = widget.LocalRect;
        Vector2 low = Interface.ToScreen(widget.SceneObject.ToWorld(new Vector3(own.X, own.Y, 0f)));
        Vector2 high = Interface.ToScreen(widget.SceneObject.ToWorld(new Vector3(own.XMax, own.YMax, 0f)));
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private void Start(GameType gameType)
    {
        _game = new TestPlayer(gameType);
        _hud = HUD.Template.Clone<HUD>();
        _game.Player.Model.ItemGo = _hud.SceneObject.GetInChildren<ItemGO>(includeInactive: true);
        _game.World.Step(2);
        bool isReady = false;
        // Subscribed before Init, so the event counts whether it comes during the call or in one
        // of the steps after it.
        _hud.Initialized += () => isReady = true;
        _hud.Init();
        _game.World.Step(20);
        Assert.True(isReady);
        _hud.Toolbox.SetActiveHotkey(0);
        _hud.Enabled = true;
    }

    /// <summary>
    /// Steps once with the key down and once with it up, so that the game sees both states; without
    /// the first step the press could pass unnoticed.
    /// </summary>
    private void Press(Key key)
    {
        Input.Press(key);
        _game.World.Step(1);
        Input.Release(key);
        _game.World.Step(1);
    }
}
