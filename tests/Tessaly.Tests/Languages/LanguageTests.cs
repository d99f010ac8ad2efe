/*
 * Plays through menus and game windows in each language and lets a Proofreader collect labels that
 * can't be read. Switch changes the language by clicking and starts a new reader. Visit and Look
 * then open something and have the reader look at the scene, while Try puts texts that are hard to
 * provoke into a fitting label. The theories end with AssertNoFaults, so one run lists all the
 * faults found since the last switch.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Engine.Widgets;
using Protocol;
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Languages;

/// <summary>Walks through the game in each language, in the smallest window that it is laid out for.</summary>
public sealed class LanguageTests : OnlineTest
{
    private const string Back = "SinglePlayerWnd_BACK";
    /// <summary>
    /// Belongs to one language: on construction it works out which English texts the current
    /// language doesn't share. It therefore has to be replaced after a change of language.
    /// </summary>
    private Proofreader _reader = new();

    public LanguageTests(ITestOutputHelper output)
        : base(output) => Screen.SetSize(800, 600);

    public static TheoryData<string> All => [.. Language.Names];

    public override void Dispose()
    {
        base.Dispose();
        Screen.SetSize(1280, 720);
    }

    [Fact]
    public void The_language_is_kept_and_a_world_is_the_same_in_all()
    {
        Switch("Russian");
        Game.Enter("Home", GameType.Survival);
        Game.Player.Inventory!.AddItemStackToInventory(new ItemStack(BlockSet.SLAB_ID, 1, 0));
        Assert.Equal("Плита (Камень)", GetHeldName());
        Game.SaveAndLeave();

        Game.Restart();
        ShowMenu();
        Assert.True(Shows("Твои миры"));
        Switch("German");
        Game.Enter("Home", GameType.Survival);
        // The slab was saved under Russian, so a German name shows that the world keeps the item
        // and not its caption.
        Assert.Equal("Platte (Stein)", GetHeldName());

        string? GetHeldName() => Game.Player.Inventory!.HotBar[0]?.DisplayItemName;
    }

    [Fact]
    public void A_new_player_chooses_the_language_on_the_first_page_and_the_home_page_knows_it()
    {
        // Brings back the first page, as for somebody who has never played.
        Preferences.Delete("FirstTime");
        ShowMenu();
        Switch("German");
        // Whoever passes the question by gets to know the keys as well.
        Click("Front_LATER", "Front_UNDERSTOOD");
        Assert.True(Menu.Home.Enabled);
        // Switch clicks the current language's own name, so it succeeds only if the home page
        // already shows German.
        Switch("English");
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Every_page_of_the_menus_follows_a_switch_and_can_be_read(string language)
    {
        // The world and the room fill lists that would otherwise have no rows to read.
        MakeWorld("Castle", GameType.Creative);
        Server.Answers[GameEvent.C_ROOM_LIST_REQ] = ScriptedServer.Rooms(RoomType.RoomsByRating, 1, new RoomPack { Id = 42, Name = "Keep" });

        // Whatever keeps its captions from the first visit shows at the second.
        VisitMenus();
        // This also drops the faults of the first visit; only the second one is judged.
        Switch(language);
        VisitMenus();
        _reader.AssertNoFaults();
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Every_window_of_a_game_can_be_read(string language)
    {
        Switch(language);
        Game.Enter("Home", GameType.Survival);
        HUD hud = Game.Game.Hud;
        hud.Toolbox.Craft.SetRecipesList(CraftingFactory.AllRecipes);
        foreach (Toolbox.WindowType window in new[] { Toolbox.WindowType.Inventory, Toolbox.WindowType.Armor, Toolbox.WindowType.Craft })
            Look(() => Game.Game.ShowToolbox(window));
        Visit("Toolbox_Tools", "Toolbox_Others");
        _reader.Try(hud.Toolbox.Craft.CraftDescriptionSection.TextLbl, GetTexts("^CraftRecipe_"));
        _reader.Try(hud.Toolbox.Furnace.PaletteLabel, GetTexts("^Toolbox_Furnace(Sources|Fuels)"));
        Leave();
        // In a game Leave presses Escape once, so it takes one call to close the toolbox and
        // another to open the game menu.
        Leave();
        Visit("GameMenuWnd_BACK_GAME");
        Look(() => Press(Key.P));
        Visit("GameMenuWnd_BACK_GAME");
        // The word serves only to find the label again, which then has to hold each of the longer
        // messages.
        hud.SystemMessagesWnd.Add("notice");
        Game.Step(2);
        _reader.Try(FindLabels("notice").First(), GetTexts("^Constants.Messages.(ReadOnly|YouCan)|^MultiplayerGame_(NOT_SENT|RECONNECT)|^Game_AUTOSAVE_WORKS"));
        Look(Game.Game.ShowDieWnd);
        _reader.Try(hud.DieWnd.ResurrectBtn.Label, [Language.Format("DieWnd_Resurrect", 12)]);
        _reader.Try(hud.DieWnd.DieLbl, [Language.Format("DieWnd_YOU_DIED", -12, -12)]);
        _reader.AssertNoFaults();
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Questions_goods_and_the_windows_of_rare_moments_can_be_read(string language)
    {
        Switch(language);
        Type[] templates = [typeof(OnlineTemplates), typeof(HelpTemplates), typeof(ParentalTemplates), typeof(PromptTemplates), typeof(CrossAdTemplates), typeof(ToolboxWindows)];
        // Takes the public fields of type Template; GetValue(null) works only while they are
        // static. The copies stay inactive, which is enough because the reader also looks at
        // hidden labels.
        foreach (FieldInfo template in templates.SelectMany(static type => type.GetFields()).Where(static field => field.FieldType == typeof(Template)))
            ((Template)template.GetValue(null)!).Clone(Menu.SceneObject, isActive: false);
        _reader.Read();

        // Try fails on an empty list, so a pattern that no longer matches any key is noticed.
        _reader.Try(Menu.DialogWnd.Label, GetTexts(
            "_TITLE$|Crashed|SaveWorldTitle|EnterNameLabel|EnterWorldName|EnterPassword$|OverwriteRoom$|Errors.Error$|Messages.Warning|UPDATE_AVAILABLE|ZEZUZ$|_PARENTAL_|_YOUR_EMAIL"));
        _reader.Try(Menu.DialogWnd.OkButton.Label, GetTexts(
            "^Common_[A-Z_]+$|^Game_(SAVE_AGAIN|SAVE_GIVE_UP|LIKE|DISLIKE)$|_DOWNLOAD$|_RETRY|TouchSurface|Classical_PC|BUY_MORE$"));
        _reader.Try(Make<BuyItemWnd>(StoreTemplates.BuyItem).Description, GetTexts("_DESCRIPTION$|^Store_Need"));
        _reader.Try(Make<SkinItemView>(SkinTemplates.Cell).Name, GetTexts("^SKIN_(?!PACK_|SKINPACK)"));
        _reader.Try(FindName(StoreTemplates.Cell), GetTexts("^SKIN_PACK_|^RESOURCES_.*PACK$|^Store_(COMPASS|RemoveAds|Resurrections)$"));
        _reader.Try(FindName(StoreTemplates.Row), GetTexts("^FREE_COINS_(?!.*DESCRIPTION)"));
        _reader.AssertNoFaults();

        static T Make<T>(Template template) where T : Component => template.Clone<T>(Menu.SceneObject, isActive: false);

        static Label FindName(Template template) => template.Clone(Menu.SceneObject, isActive: false).Find("Name")!.Get<Label>()!;
    }

    /// <summary>
    /// Picks the keys of the current language by a regular expression, which may match anywhere in
    /// a key unless it is anchored.
    /// </summary>
    private static IEnumerable<string> GetTexts(string keys) =>
        Language.Load(Language.Current).Keys.Where(key => Regex.IsMatch(key, keys)).Select(Language.Get);

    private void Switch(string language)
    {
        // Lets the page settle, as the clicks below need its captions in place.
        Game.Step(25);
        if (language != Language.Current)
        {
            // The first click opens the choice through the name of the current language, the
            // second picks the new one. If the language is already set, only the reader is
            // renewed.
            ClickText(Language.GetOwnName(Language.Current));
            ClickText(Language.GetOwnName(language));
        }
        Assert.Equal(language, Language.Current);
        _reader = new Proofreader();
    }

    /// <summary>
    /// Has to start on the home page. Each part ends with a way back there, because the next part
    /// clicks a caption of that page.
    /// </summary>
    private void VisitMenus()
    {
        Look(static () => { });
        Visit("Front_CONTROLS", "Front_UNDERSTOOD");
        Visit("SinglePlayerWnd_TITLE", "SinglePlayerWnd_DELETE", "Common_CANCEL", "SinglePlayerWnd_CREATE", "NewGameWnd_CREATIVE");
        _reader.Try(Scenes.FindOnly<NewGameWnd>().Hint, GetTexts("^Front_(SURVIVAL|CREATIVE|PREDEFINED)_HINT"));
        Visit("Common_CANCEL", Back, "MainMenu_NEWGAME", "Front_SURVIVAL");
        _reader.Try(Scenes.FindOnly<NewWorldNotice>().Label, GetTexts("^Front_(WORLD_EXISTS|WORLD_IS_|FLAT_)"));
        Leave();

        Visit("MainMenu_OPTIONS", "OptionsWnd_GRAPHICS", "OptionsWnd_CONTROL", "TexturePack_Label", "OptionsWnd_MULTIPLAYER");
        // With a password set, the page asks for it, and the answer below has to be the same.
        OptionsStorage.SetParentalControlPassword("wxyz");
        Visit("ParentaControl_PARENTAL_CONTROL");
        Look(() => Answer("wxyz"));
        Leave();

        Look(Menu.Home.ProfileButton.OnClicked);
        Visit("Front_NEXT", "Front_NEXT");
        Leave();

        StoreManager.Instance.LoadBuiltInItems();
        Visit("MainMenu_EXPORT_SKIN", "Common_CANCEL", "Front_STORE");
        WaitForGoods();
        Look(static () => Tessaly.Tests.Shopper.Choose("resurrections"));
        Visit("Store_BUY", "Store_BUY_MORE_COINS");
        Leave();
        Visit("MainMenu_SKIN");
        WaitForGoods();
        Look(static () => Scenes.FindOnly<SkinPackDropDownMenu>().Button.OnClicked());
        Visit("SKIN_PACK_SPORT", "SKIN_BOXER");
        Leave();

        // The first of two visits accepts the terms, so the consent is withdrawn here to make the
        // window appear again.
        OptionsStorage.EulaAccepted = false;
        Visit("MainMenu_MULTIPLAYER", "EulaWnd_ACCEPT");
        WaitFor("the rooms", static () => MultiPlayerWnd.IsShoving && !Menu.Loader.Enabled);
        Look(static () => { });
        Visit("MultiPlayerWnd_UPLOAD", "CreateRoomWnd_BACK");
        WaitFor("the rooms again", static () => MultiPlayerWnd.IsShoving && !Menu.Loader.Enabled);
        Visit("MultiPlayerWnd_SEARCH");
        Leave();
    }

    private void WaitForGoods()
    {
        // The pattern also fails on null, so this waits both for the frame to exist and for it to
        // finish loading.
        WaitFor("the goods", static () => Scenes.Find<StoreFrame>() is { IsBusy: false });
        Look(static () => { });
    }

    /// <summary>
    /// Clicks the captions in order, so each key must be on screen after the click before it.
    /// </summary>
    private void Visit(params string[] keys)
    {
        foreach (string key in keys)
        {
            Click(key);
            _reader.Read();
        }
    }

    private void Look(Action open)
    {
        open();
        // Gives the window 25 frames to open and lay itself out before its labels are measured.
        Game.Step(25);
        _reader.Read();
    }

    /// <summary>Presses Escape; in the menus, until the home page shows.</summary>
    private void Leave()
    {
        int presses = 0;
        do
        {
            // Allows eight presses and fails on the ninth try instead of looping for ever. Outside
            // the menus the loop ends after one.
            Assert.True(presses++ < 8, "Escape doesn't lead home.");
            Look(() => Press(Key.Escape));
        }
        while (TestGame.IsInMenu && !Menu.Home.Enabled);
    }
}
