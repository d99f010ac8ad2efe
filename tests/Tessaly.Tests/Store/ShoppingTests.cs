/*
 * Plays store purchases through in a running survival world, from the click on a button to the
 * files on the disk. xUnit makes a new instance for each test, so the constructor gives each one a
 * fresh game, the built-in price list, 1000 coins and the world "Wild", and Dispose ends that
 * game. The tests click by text key through the on-screen helpers and let WaitFor run until a
 * window, an offer or a save has come. Wallet, store and options are process-wide singletons, so
 * the class belongs to a collection, whose tests do not run side by side.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;
using static Tessaly.Tests.Shopper;

namespace Tessaly.Tests.Store;

/// <summary>The store in a running survival game.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class ShoppingTests : IDisposable
{
    private readonly TestGame _game;

    public ShoppingTests(ITestOutputHelper output)
    {
        _game = new TestGame(output);
        // The folder is known only once the game has been made, so the settings can be written no
        // earlier than here.
        File.WriteAllText(Path.Combine(_game.Folder, "settings.txt"), NoServer);
        OptionsStorage.PlayerName = "Mira";
        StoreManager.Instance.LoadBuiltInItems();
        // The amounts in the tests rest on this sum: the small gold pack costs 100, so a paid
        // purchase leaves 900.
        Account.Instance.Coins = 1000;
        _game.Enter("Wild", GameType.Survival);
    }

    private InventoryPlayer Inventory => _game.Player.Inventory;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_dead_can_refuse_resurrections_and_buy_a_compass()
    {
        _game.Player.Health = 0;
        _game.WaitFor("death", static () => DieWnd.IsShowing && !FirstLook.IsOn);
        // The button's text carries the number of resurrections owned, which is 0 here. The click
        // therefore leads to an offer to buy some, and Cancel turns it down and leaves the death
        // window usable for the next click.
        ClickText(Language.Format("DieWnd_Resurrect", 0));
        ClickText(LangResources.Windows.Cancel);
        Click("DieWnd_BuyCompass");
        _game.WaitFor("the offer", static () => Offered == "compass");
        Click("Store_BUY");
        Click("HelpWnd_BACK");

        // Neither the purchase nor the way back through the store may revive the player. The
        // button for the compass has to be gone, since the compass is now owned.
        Assert.True(DieWnd.IsShowing && _game.Player.IsDead);
        Assert.False(Shows(Language.Get("DieWnd_BuyCompass")));
        Click("DieWnd_Respawn");
        _game.WaitFor("a new life", () => TestGame.IsPlaying && !_game.Player.IsDead);
        // The compass was bought while dead, so its effect can be seen only after the respawn,
        // when the position display must be on.
        Assert.True(HUD.Instance!.PositionInfo.Enabled);
    }

    [Fact]
    public void The_store_leaves_the_fog_under_water_as_it_was()
    {
        // The water is placed two units beside the camera, and then the player is moved by the
        // same two units. The camera thus ends up inside the water block, and the steps that
        // follow give the fog time to change.
        Vector3 aside = Vector3.UnitX * 2f;
        _game.Place(BlockSet.STILL_WATER_ID, Vector3i.Scene2MapPosition(_game.Player.Camera!.SceneObject.Position + aside));
        _game.Player.SetPosition(_game.Player.Position + aside);
        _game.Step(5);
        (float, float) fog = (Fog.Start, Fog.End);
        _game.Game.ShowStoreWnd(StoreItemType.None, 0);
        Click("HelpWnd_BACK");
        // The end of the fog is compared with itself, so this checks only that the fog starts at
        // 0. That shows the camera really is under water; without it, the comparison after it
        // could pass with ordinary fog.
        Assert.Equal((0f, fog.Item2), fog);
        Assert.Equal(fog, (Fog.Start, Fog.End));
    }

    [Fact]
    public void Missing_diamonds_are_offered_bought_saved_and_crafted_with()
    {
        // From here the crafting window is open, everything but the diamonds is in the inventory,
        // and the message about the 3 missing ones is showing.
        Recipe recipe = OpenDiamondRecipe();
        Click("Store_BUY");
        _game.WaitFor("the offer", static () => Offered == "diamond_small_pack");
        // The world must stand still while the offer is open.
        Assert.True(TimeController.Instance!.Paused);
        Click("Store_BUY");
        // The purchase itself must cause a save of the world. The inventory is then read from the
        // saved level and not from the running player, to prove that the 5 diamonds reached it.
        _game.WaitFor("the save", static () => FileBase.SavedGame.IsCorrect);
        Assert.Contains(
            FileProcessor.Instance.Level.MainInventory!, static stack => stack is { ItemId: BlockSet.DIAMOND_INGOT_ID, StackSize: 5 });

        // Going back must lead to the same recipe, still chosen, so that one press on the craft
        // button is enough. The 5 bought diamonds cover the 3 that were missing.
        Click("HelpWnd_BACK");
        HUD.Instance!.Toolbox.Craft.CraftButton.OnClick();
        Assert.Equal(1, Count(recipe.CraftingResult.ItemId));
    }

    [Fact]
    public void Bought_gold_is_on_the_disk_before_its_payment()
    {
        string preferences = Path.Combine(_game.Folder, "preferences.txt");
        // Writes out anything still pending, so that a later difference in the file can come only
        // from the purchase.
        Preferences.SaveNow();
        string before = File.ReadAllText(preferences);
        (bool, string) then = default;
        // The handler runs in the middle of the purchase and notes what a crash at that moment
        // would leave behind: a complete world save with the gold, and preferences that still hold
        // the old coins. Once Purchase has returned, the preferences must have changed too.
        StoreManager.Instance.PurchaseSucceeded += _ => then = (FileBase.SavedGame.IsCorrect, File.ReadAllText(preferences));
        StoreManager.Instance.Purchase("gold_small_pack");
        Assert.Equal((true, before), then);
        Assert.NotEqual(before, File.ReadAllText(preferences));
    }

    [Fact]
    public void Wherever_the_power_fails_no_coins_are_gone_without_the_gold()
    {
        string preferences = Path.Combine(_game.Folder, "preferences.txt");
        string world = Path.Combine(_game.Folder, "Wild");
        Preferences.SaveNow();
        // On a slow machine an autosave may have come before.
        File.Delete(Path.Combine(world, "level.dat"));
        // Set as soon as the first write to the world begins. Writes elsewhere, such as those of
        // the preferences, are held back until then.
        using var isSaving = new ManualResetEventSlim();
        // Starts out completed, so that the hook can wait on it even before the second save has
        // been started. The lambda captures the variable, not its value, and so sees the later
        // task.
        Task late = Task.CompletedTask;
        var found = new List<(int Coins, bool HasGold)>();
        Disk.BeforeStep = (_, path) =>
        {
            // The disk is slow: two saves from before the purchase come while the world is being written.
            if (path.StartsWith(world))
            {
                // Setting the event before waiting matters: the late saves wait for it, and this
                // thread waits for them. In the other order both would wait for ever.
                isSaving.Set();
                late.Wait();
            }
            // A step on the world passes at once, as it has just set the event. A step on another
            // path waits here until the world is being written.
            isSaving.Wait();
            // Looks before the step is carried out, so each entry is the state that a power cut at
            // this point would leave.
            found.Add(Look());
        };
        try
        {
            // Both saves are asked for while the wallet still holds 1000 coins. They must not
            // carry the new amount to the disk ahead of the gold, nor put the old amount back
            // after the payment.
            Preferences.Save();
            late = Preferences.Save();
            StoreManager.Instance.Purchase("gold_small_pack");
        }
        finally
        {
            // The hook is static and would otherwise go on running in later tests, with an event
            // that has been disposed of.
            Disk.BeforeStep = null;
        }
        // The last look adds the state after the final step. Distinct keeps the order of first
        // appearance, so the list reads: nothing bought, gold there but unpaid, gold there and 100
        // coins gone. A state of 900 coins without the gold would show up as an additional entry.
        Assert.Equal([(1000, false), (1000, true), (900, true)], found.Append(Look()).Distinct());

        (int, bool) Look() => (
            int.Parse(File.ReadLines(preferences).Single(static line => line.StartsWith("WalletCoins=")).Split('=')[1]),
            File.Exists(Path.Combine(world, "level.dat")) || Directory.Exists(Path.Combine(world, "save.committed")));
    }

    [Fact]
    public void The_offer_ends_with_the_crafting_window()
    {
        OpenDiamondRecipe();
        PressEscape();
        // Escape takes away only the offer, and the toolbox beneath it stays open.
        Assert.Equal((null, true), (Scenes.Find<BuyItemWnd>(), ToolboxWnd.IsShowing));
        // Brings the offer up again, so that closing the toolbox has something to take along.
        HUD.Instance!.Toolbox.Craft.CraftButton.OnClick();
        _game.Game.Belongings.CloseToolbox();
        Assert.Null(Scenes.Find<BuyItemWnd>());
        _game.WaitFor("the game", static () => TestGame.IsPlaying);
    }

    /// <summary>
    /// The small pack holds 10 ingots and a stack holds 64. With 54 held the result is exactly 64
    /// and the sale goes through; with 55 one ingot would be left over, so nothing is sold.
    /// </summary>
    [Theory]
    [InlineData(54, true)]
    [InlineData(55, false)]
    public void Only_gold_that_the_player_can_carry_is_sold(int held, bool isSold)
    {
        Inventory.AddItemStackToInventory(new ItemStack(BlockSet.GOLD_INGOT_ID, (byte)held));
        // Adds full stacks of stone until one no longer fits. After that the only room left is on
        // the gold stack itself, so an overflowing ingot cannot go into another slot.
        while (Inventory.AddItemStackToInventory(new ItemStack(BlockSet.STONE_ID, 64)))
        {
        }
        _game.Game.ShowStoreWnd(StoreItemType.Resources, BlockSet.GOLD_INGOT_ID);
        _game.WaitFor("the offer", static () => Offered == "gold_small_pack");
        Click("Store_BUY");
        Assert.Equal(!isSold, Shows(Language.Get("Toolbox_NoRoom")));
        // A refused sale must change neither side: the gold stays at the held number and the coins
        // at 1000.
        Assert.Equal(isSold ? (64, 900) : (held, 1000), (Count(BlockSet.GOLD_INGOT_ID), Account.Instance.Coins));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public void Harm_closes_the_store(int damage)
    {
        // Damage has no effect on an immortal player, so the protection at the start of a game has
        // to run out first.
        _game.WaitFor("the end of the first moments' safety", () => TimeController.Instance!.Ticks > 110 && !_game.Player.IsImmortal);
        HUD.Instance!.OnStoreBtnClick();
        _game.WaitFor("the goods", static () => Listed.Length > 0);
        // Goes one window deeper, so that the harm has to close the coins view as well as the list
        // of goods.
        Click("Store_BUY_MORE_COINS");
        _game.Player.DamageEntity(damage, source: _game.Player);
        _game.Step(30);
        // One point of damage leads back into the game, while 100 points kill and lead to the
        // death window. The store is closed in both cases.
        Assert.Equal((false, damage == 1, damage != 1), (StoreWnd.IsShowing, TestGame.IsPlaying, DieWnd.IsShowing));
    }

    /// <summary>
    /// Adds up all stacks of the item. An empty slot is null, compares as unequal and counts as 0.
    /// </summary>
    private int Count(byte itemId) => Inventory.MainInventory.Sum(stack => stack?.ItemId == itemId ? stack.StackSize : 0);

    /// <summary>Tries to craft something with everything but the diamonds.</summary>
    private Recipe OpenDiamondRecipe()
    {
        Recipe recipe = CraftingFactory.AllRecipes.First(static recipe => recipe.CraftingResult.ItemId == BlockSet.DIAMOND_PICK_ID);
        // Copies go into the inventory, so that crafting does not use up the stacks that belong to
        // the shared recipe.
        foreach (ItemStack part in recipe.Components.Where(static part => part.ItemId != BlockSet.DIAMOND_INGOT_ID))
            Inventory.AddItemStackToInventory(part.Copy());
        _game.Game.ShowToolbox(Toolbox.WindowType.Craft);
        CraftWnd craft = HUD.Instance!.Toolbox.Craft;
        // With a single recipe in the list, opening the tool group is enough to choose it, and the
        // press on the craft button that follows must be refused.
        craft.SetRecipesList([recipe]);
        craft.GroupButtons[CraftGroup.Tool].OnClick();
        craft.CraftButton.OnClick();
        Assert.True(Shows($"You need 3 more {LangResources.Items.DiamondIngot} to craft this item"));
        return recipe;
    }
}
