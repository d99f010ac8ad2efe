/*
 * Ties the player's health events to the overlay and runs what follows a death. Subscribe attaches
 * the handlers, and ShowState fills the rows once, as the events only tell of later changes.
 * OnPlayerDie clears the screen of other windows, stops autosaving and shows the death window,
 * whose answer OnDieWndClosed turns into a resurrection, a respawn, a visit to the store or the
 * way out. Resurrect and OnRespawned both switch autosaving on again and let time run.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The player's health in survival: the rows that show it, death, and what comes after it.</summary>
internal sealed class Vitality(Game game)
{
    private HUD Hud => game.Hud;

    private Map Map => game.Map;

    private Player Player => game.Player;

    public void Subscribe()
    {
        Map.SurvivalController.PlayerDie += OnPlayerDie;
        Player.HealthsChanged += Hud.PlayerEntityHealthsChanged;
        Player.FoodLevelChanged += Hud.PlayerEntityFoodLevelChanged;
        Player.NotifyPoisonStateChanged += Hud.PlayerEntityPoisonChanged;
        Player.NotifyHungerStateChanged += Hud.PlayerEntityHungerChanged;
        Player.NotifyPlayerDamaged += OnPlayerDamaged;
        Player.RespawnAction += OnRespawned;
    }

    /// <summary>Fills the rows of an overlay that was just laid out.</summary>
    public void ShowState()
    {
        Hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        Hud.LivesUI.SetValue(Player.Health, highLighted: false, isPoisoned: null);
        Hud.HungerUI.SetValue(Player.FoodLevel, highLighted: false, isPoisoned: null);
        foreach (PotionEffect effect in Player.ActivePotions.Values)
            Player.DoNotifyAddPotionEffect(Potion.GetPotion(effect.PotionId)!);
    }

    public void ShowDieWnd()
    {
        // The store and the resurrection dialog lead back here, so one death can show the window
        // several times. Detaching first keeps a single handler, and does nothing when none is
        // attached.
        Hud.DieWnd.Closed -= OnDieWndClosed;
        Hud.DieWnd.Closed += OnDieWndClosed;
        Vector2i chunk = Chunk.ToChunkPosition(Player.Position3i);
        Hud.DieWnd.DieLbl.Text = string.Format(Language.Get("DieWnd_YOU_DIED"), chunk.X, chunk.Z);
        Hud.DieWnd.Show();
    }

    public void OnDieWndClosed(DieWnd.Result result)
    {
        // Detached before Close, so that closing the window here cannot bring a second answer.
        Hud.DieWnd.Closed -= OnDieWndClosed;
        Hud.DieWnd.Close();
        switch (result)
        {
            case DieWnd.Result.Resurrect:
                Resurrect();
                break;
            case DieWnd.Result.Respawn:
                Hud.Fading(fadeOut: true, 0.2f);
                Hud.Loader.Enabled = true;
                TimeController.ResumeTime(game);
                // The 0.25 seconds outlast the fade of 0.2, so the move happens in the dark.
                // OnRespawned lifts it.
                game.DelayedStart(Player.Respawn, 0.25f);
                break;
            case DieWnd.Result.BuyCompass:
                game.Shopping.ShowStoreAfterDeath(StoreItemType.Compass);
                break;
            case DieWnd.Result.QuitToTitle:
                game.Departure.Leave(isKept: true);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(result), result, null);
        }
    }

    private void OnPlayerDamaged()
    {
        Logger.Log(Logger.LogComponents.Market, "Player damaged");
        // A dead player may be in the store, and closing it would bring the death window back.
        if (!Player.IsDead)
            game.Shopping.CloseStore();
        Hud.OnPlayerDamaged();
    }

    private void OnPlayerDie()
    {
        // First, because closing it may open the crafting window.
        game.Shopping.CloseStore();
        // Does nothing for a player who is awake. It precedes ShowDieWnd, which reads the position
        // for its text.
        game.Sleeping.GetUp();
        Hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        if (GameMenuWnd.IsShowing)
            Hud.GameMenuWnd.Close();
        // This also shuts the crafting window that the store may just have opened.
        game.Belongings.CloseToolbox();
        game.AutoSaver?.Enabled = false;
        ShowDieWnd();
        FirstLook.Give(Hud.DieWnd);
    }

    private void Resurrect()
    {
        // On a refusal the player stays dead and autosaving stays off; the dialog leads to the
        // store or back to the death window.
        if (!Account.Instance.ResurrectPlayer())
        {
            game.Shopping.OfferResurrections();
            return;
        }
        Player.Resurrect();
        game.Belongings.GatherLostThings();
        game.AutoSaver?.Enabled = true;
        TimeController.ResumeTime(game);
    }

    /// <summary>
    /// The distance test holds for both kinds in the type pattern, so a distant monster stays.
    /// </summary>
    private void OnRespawned()
    {
        // No monster appears so near a player, and no player amid monsters.
        foreach (Mob mob in Map.GetEntities<Mob>())
            if (mob is EntityMob or PassiveMob && !MobGenerator.IsFarFromPlayer(mob.Position3i))
                mob.Vanish();
        game.AutoSaver?.Enabled = true;
        Hud.Loader.Enabled = false;
        Hud.Fading(fadeOut: false, 0.2f);
        TimeController.ResumeTime(game);
    }
}
