/*
 * Leads the player through a night's sleep and through death. Sleep checks whether the player may
 * lie down and starts a routine that darkens the screen, moves the clock and puts the player back.
 * OnPlayerDie stops the autosaver and opens the death window; OnDieWndClosed then resurrects,
 * respawns or leaves through SaveAndLeave. The autosaver stays off until Resurrect succeeds or
 * OnRespawned is called.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Gameplay;

// Death and what comes after it, and sleep.
public sealed partial class Game
{
    private static readonly Color WarningColor = new(1f, 0.92156863f, 0.015686275f);
    /// <summary>
    /// While this is set the escape key is ignored, so the pause menu can't open in the middle of
    /// the routine.
    /// </summary>
    private bool _playerSleeping;

    /// <summary>Lies down in a bed, when it is night and nobody lurks.</summary>
    public void Sleep(Vector3i bed, byte data)
    {
        if (!Player.CanSleep)
        {
            _hud.SystemMessagesWnd.Add(
                Player.IsEnemyNearby ? LangResources.Messages.YouCantSleepMonstersNearby : LangResources.Messages.YouCanOnlySleepAtNight,
                WarningColor);
            return;
        }
        StartRoutine(SleepThroughNight(bed, data));
    }

    private IEnumerator<Wait?> SleepThroughNight(Vector3i bed, byte data)
    {
        _playerSleeping = true;
        Quaternion look = Player.Rotation;
        Vector3 position = Player.Position;
        Player.SetPosition(bed + Vector3i.Down);
        Player.SpawnBedPosition = bed;
        Vector3i direction = BedBlock.GetDirectionV3i(data);
        Player.Look(Rotations.Look(new Vector3(-direction.X, -direction.Y, -direction.Z)));
        LockInput();
        Player.IsGravity = false;
        _hud.Fading(fadeOut: true, 1.5f);
        bool isDisturbed = NeedToWakeUp();
        yield return Wait.Seconds(1.5);
        if (!isDisturbed)
        {
            TimeController clock = TimeController.Instance!;
            // Replaces the day's share of the clock and keeps the days before it: Ticks of 50000
            // with DayTicks of 2000 become 48000 plus SleepEnd.
            clock.Init(clock.Ticks - clock.DayTicks + TimeController.SleepEnd);
        }
        yield return Wait.Seconds(0.5);
        // Flag and gravity are restored before the early exits below, so leaving or dying in bed
        // doesn't leave them as they were during sleep.
        _playerSleeping = false;
        Player.IsGravity = true;
        // SaveAndLeave has darkened the screen for its own purpose, so it is not lit again here.
        if (_isLeaving)
            yield break;
        _hud.Fading(fadeOut: false, 0.5f);
        // A dead player is neither moved back nor given input; the death window has taken over.
        if (Player.IsDead)
            yield break;
        Player.SetPosition(position);
        Player.Look(look);
        UserInput.Enabled = true;
    }

    /// <summary>Now and then a monster comes to the bed; there are none yet.</summary>
    private static bool NeedToWakeUp() => false;

    private void OnPlayerDamaged() => _hud.OnPlayerDamaged();

    private void OnPlayerDie()
    {
        _hud.ArmorUI.SetValue(Player.Inventory.TotalArmorValue);
        if (GameMenuWnd.IsShowing)
            _hud.GameMenuWnd.Close();
        if (ToolboxWnd.IsShowing)
            CloseToolbox();
        SetInputState(false);
        if (_autoSaver != null)
            _autoSaver.Enabled = false;
        ShowDieWnd();
    }

    private void ShowDieWnd()
    {
        // Removing first keeps a single subscription however often the window is shown again, as
        // after BuyCompass or a failed resurrection.
        _hud.DieWnd.Closed -= OnDieWndClosed;
        _hud.DieWnd.Closed += OnDieWndClosed;
        Vector2i chunk = Chunk.ToChunkPosition(Player.Position3i);
        _hud.DieWnd.DieLbl.Text = string.Format(Language.Get("DieWnd_YOU_DIED"), chunk.X, chunk.Z);
        _hud.DieWnd.Show();
    }

    private void OnDieWndClosed(DieWnd.Result result)
    {
        // Removed before Close, so a Closed event raised by that call can't run this method again.
        // The escape key calls it directly, while the window is still open.
        _hud.DieWnd.Closed -= OnDieWndClosed;
        _hud.DieWnd.Close();
        switch (result)
        {
            case DieWnd.Result.Resurrect:
                Resurrect();
                break;
            case DieWnd.Result.Respawn:
                _hud.Fading(fadeOut: true, 0.2f);
                _hud.Loader.Enabled = true;
                TimeController.ResumeTime();
                // The screen stays dark and the loader visible until the respawn action reaches
                // OnRespawned, which undoes both.
                this.DelayedStart(Player.Respawn, 0.25f);
                break;
            case DieWnd.Result.BuyCompass:
                ShowDieWnd();
                break;
            case DieWnd.Result.QuitToTitle:
                TimeController.ResumeTime();
                this.DelayedStart(() => StartRoutine(SaveAndLeave()), 0.01f);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(result), result, null);
        }
    }

    private void Resurrect()
    {
        // On refusal the window returns, and time, input and the autosaver stay as death left
        // them.
        if (!Store.Account.Instance.ResurrectPlayer())
        {
            ShowDieWnd();
            return;
        }
        SetInputState(true);
        Player.Resurrect();
        if (_autoSaver != null)
            _autoSaver.Enabled = true;
        TimeController.ResumeTime();
    }

    private void OnRespawned()
    {
        if (_autoSaver != null)
            _autoSaver.Enabled = true;
        _hud.Loader.Enabled = false;
        _hud.Fading(fadeOut: false, 0.2f);
        SetInputState(true);
        TimeController.ResumeTime();
    }
}
