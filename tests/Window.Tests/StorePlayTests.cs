/*
 * Buys in the store and checks that both the purchase and the coins left are there after a
 * restart. Each test shops in a first session with Shopper.NoServer and opens a second on the same
 * Folder to read what was kept. The constructor writes the profile before either session starts,
 * so the game opens on the home page.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Hud;
using Tessaly.Store;
using Tessaly.Texts;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Window;

public sealed class StorePlayTests : PlayedTest
{
    public StorePlayTests() => SkipProfile("Mira");

    [ScreenFact(Xdotool.Path)]
    public void A_skin_is_bought_worn_and_still_there_after_a_restart()
    {
        using (var game = new PlayedGame(Folder, Shopper.NoServer))
        {
            game.Click("MainMenu_SKIN");
            game.Click("Store_BUY_MORE_COINS");
            game.ClickObject("coins_medium_pack");
            game.Click("HelpWnd_BACK");
            game.Click("SKIN_PACK_DEFAULT");
            game.Click("SKIN_PACK_MONSTERS");
            game.Click("SKIN_KRAKEN");
            game.WaitFor("the preview", static () => Shows(Language.Get("Store_BUY")));
            game.Press(Key.Enter, "Return");
            game.Close();
        }
        using (var game = new PlayedGame(Folder))
        {
            game.Click("MainMenu_SKIN");
            game.WaitFor("the worn skin's pack", static () => Shows(Language.Get("SKIN_KRAKEN")));
            // Single fails on none as well as on two, so exactly one cell may be marked as worn.
            SkinItemView worn = Assert.Single(Scenes.FindAll<SkinItemView>(), static cell => cell.IsSelected);
            Assert.Equal(("Kraken", true, 450), (worn.Skin.Id, worn.Skin.IsUnlocked, Account.Instance.Coins));

            game.Click("HelpWnd_BACK");
            game.Enter("Front_SURVIVAL", "Wild", isFlat: true);
            // Compared by reference: the model must wear the pack's own material, and no second
            // one beside it.
            Assert.Same(SkinPackSet.MonstersSkinPack.Material, PlayedGame.Player.Model.ItemGo!.CurrentMaterials.Single());
        }
    }

    /// <summary>
    /// The player dies with no resurrection, finds too few coins for one, buys coins, then the
    /// resurrections, and uses one. The menus are left one by one with BACK, which leads again to
    /// the question after the death.
    /// </summary>
    [ScreenFact(Xdotool.Path)]
    public void A_penniless_player_dies_buys_resurrections_and_stands_up_with_everything()
    {
        using (var game = new PlayedGame(Folder, Shopper.NoServer))
        {
            game.Enter("Front_SURVIVAL", "Wild", isFlat: true);
            Player player = PlayedGame.Player;
            game.WaitFor("the ground", () => player.IsGrounded);
            // The 80 dirt are expected to take two slots, which puts the gold third, under key 3.
            foreach (byte id in new[] { BlockSet.DIRT_ID, BlockSet.DIRT_ID, BlockSet.GOLD_INGOT_ID, BlockSet.DIAMOND_INGOT_ID })
                player.Inventory.AddItemStackToInventory(new ItemStack(id, 40));
            player.Inventory.AddItemStackToInventory(new ItemStack(ItemSet.Instance[BlockSet.DIAMOND_PICK_ID]!));
            // The stacks went straight into the inventory, so the toolbox has to be brought level
            // before a key selects from it.
            HUD.Instance!.Toolbox.SyncWithInventory();
            game.Press(Key.Digit3, "3");
            game.WaitFor("gold in the hand", () => player.Inventory.CurrentItem?.ItemId == BlockSet.GOLD_INGOT_ID);
            // Taken as strings, so the emptying of the inventory at death cannot change what is
            // compared later.
            string[] things = Things(player);
            Vector3 place = player.Position;

            player.Health = 0;
            game.WaitFor("death", static () => DieWnd.IsShowing);
            Assert.Empty(Things(player));
            // The caption carries the number owned: 0 here, 3 after the purchase.
            game.ClickText(Language.Format("DieWnd_Resurrect", 0));
            game.Click("Store_BUY_MORE");
            game.Click("Store_BUY");
            game.WaitFor("the lack of coins", static () => Shows(LangResources.Store.NotEnoughCoinsTitle));
            game.Click("Store_BUY_MORE_COINS");
            game.ClickObject("coins_medium_pack");
            game.Click("HelpWnd_BACK");
            game.Click("Store_BUY");
            game.Click("HelpWnd_BACK");
            game.ClickText(Language.Format("DieWnd_Resurrect", 3));
            game.WaitFor("life", static () => TestGame.IsPlaying);

            Assert.Equal(20, player.Health);
            Assert.True(Vector3.Distance(place, player.Position) < 0.1f, "the player stands elsewhere");
            Assert.Equal(things, Things(player));
            // Things sorts its strings and so loses the slots; this shows that the gold is back in
            // the hand.
            Assert.Equal(BlockSet.GOLD_INGOT_ID, player.Inventory.CurrentItem?.ItemId);
            // What was given back must not lie on the ground as well.
            Assert.Empty(Scenes.FindAll<DroppableItem>());
            game.Close();
        }
        // Three bought less one used leaves 2.
        using (new PlayedGame(Folder))
            Assert.Equal((450, 2), (Account.Instance.Coins, Account.Instance.Resurrections));
    }

    /// <summary>
    /// OfType drops the empty slots, and sorting makes the result independent of where each stack
    /// lies.
    /// </summary>
    private static string[] Things(Player player) =>
        [.. player.Inventory.MainInventory.OfType<ItemStack>().Select(static stack => stack.ToString()).Order()];
}
