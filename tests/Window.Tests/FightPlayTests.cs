/*
 * Kills the player while the left button and the Up key are held, then sends a fresh press and
 * three keys at the question that appears. The question must stay open through all of that, and
 * close by a whole click on its respawn button.
 */
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Hud;
using Tessaly.UI;

namespace Tessaly.Tests.Window;

/// <summary>A death in the middle of a fight, whose clicks and keys go on for a moment.</summary>
public sealed class FightPlayTests : PlayedTest
{
    [ScreenFact(Xdotool.Path)]
    public void The_question_after_a_death_is_read_before_the_fight_answers_it()
    {
        SkipProfile();
        using var game = new PlayedGame(Folder);
        game.Enter("Front_SURVIVAL", "Wild", isFlat: true);
        Xdotool.Run("mousedown", 1, "keydown", "Up");
        PlayedGame.Player.Health = 0;
        game.WaitFor("the question", static () => DieWnd.IsShowing && !Input.IsPointerCaptured);
        DieWnd question = Scenes.FindOnly<DieWnd>();
        game.PointAt(Interface.ToScreen(question.RespawnBtn.SceneObject.Position));
        // The first release ends the fight's hold. The new press stays down during the keys, so
        // its click is complete with the mouseup further below.
        Xdotool.Run("mouseup", 1, "mousedown", 1, "key", "Escape", "key", "Return", "key", "space");
        game.WaitFor("a first look at it", static () => !FirstLook.IsOn);
        Assert.True(DieWnd.IsShowing);

        Xdotool.Run("mouseup", 1, "keyup", "Up");
        game.WaitFor("the end of the click", static () => !Fingers.IsDown(Fingers.Main));
        Assert.True(DieWnd.IsShowing);
        game.Click("DieWnd_Respawn");
        game.WaitFor("the new start", static () => TestGame.IsPlaying && !Player.Instance!.IsDead);
    }
}
