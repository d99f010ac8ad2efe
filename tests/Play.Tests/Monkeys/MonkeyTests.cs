/*
 * Plays one round of outings for each of two seeds and then enters the worlds that are left, while
 * Monkey itself does the checking.
 */
namespace Tessaly.Tests.Play;

[Collection(ApplicationCollection.Name)]
public sealed class MonkeyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Played_badly_the_game_logs_no_error_traps_nobody_and_loses_no_world(int seed)
    {
        using var monkey = new Monkey(seed);
        monkey.MakeOutings(rageFrames: 1000);
        monkey.EnterEveryWorld();
    }
}
