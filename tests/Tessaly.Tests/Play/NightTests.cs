/*
 * Drops a stack of stones in a survival world, sleeps a night in bed and checks that the night
 * adds nothing to the age of the stack. The test drives a TestGame frame by frame and walks with
 * GoTo, which waits until land is loaded around the player. GoTo has to come before a count, since
 * CountStones searches only the chunks that the map holds at that moment.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>What a night in bed, a death and a way home do to all that lies on the ground.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class NightTests(ITestOutputHelper output) : IDisposable
{
    private const int Evening = 13000;
    private readonly TestGame _game = new(output);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(8, false, false)]
    [InlineData(8, true, true)]
    [InlineData(150, false, false)]
    [InlineData(150, true, false)]
    [InlineData(150, false, true)]
    public void What_lies_on_the_ground_is_no_older_after_a_night_in_bed(int distance, bool leavesBefore, bool leavesAfter)
    {
        _game.Enter("Home", GameType.Survival);
        Vector3i home = _game.Player.Position3i;
        TimeController.Instance!.Init(Evening);
        GoTo(home + new Vector3i(distance, 0, 0));
        // FindGround measures from where the player stands now, so the stack lands eight cells
        // beyond the distance.
        _game.Map.SurvivalController.AddDroppableItem(
            new ItemStack(BlockSet.STONE_ID, 64), Vector3i.Map2ScenePosition(_game.FindGround(8, 0) + Vector3i.Up), isDrop: true);
        GoTo(home);
        TimeController.Instance.Ticks += DroppableItem.LivePeriod / 2;
        Leave(leavesBefore);

        _game.Game.Sleep(_game.FindGround(2, 0) + Vector3i.Up, data: 0);
        _game.Step(125);
        Assert.InRange(TimeController.Instance.DayTicks, TimeController.SleepEnd, TimeController.SleepEnd + 20);
        Leave(leavesAfter);

        GoTo(home + new Vector3i(distance, 0, 0));
        _game.Step(10);
        Assert.Equal(64, CountStones());
        // Half a life went by before the night, and half goes by now. Had the night counted, the
        // first count would have found nothing; had it set the age back, stones would still lie
        // here.
        TimeController.Instance.Ticks += DroppableItem.LivePeriod / 2;
        _game.Step(10);
        Assert.Equal(0, CountStones());

        void Leave(bool leaves)
        {
            if (!leaves)
                return;
            _game.SaveAndLeave();
            _game.Enter("Home");
        }
    }

    private void GoTo(Vector3i cell)
    {
        _game.WaitFor("the land there", () =>
        {
            // Set again before each check, so that whatever moves the player between frames is
            // undone.
            _game.Player.SetPosition(cell);
            return ThreadProcessor.Instance is { IsIdle: true }
                && Vector2i.Directions.All(side => _game.Map.IsChunkPresent(Chunk.ToChunkPosition(cell) + side));
        });
    }

    private int CountStones() => _game.Map.OfType<Chunk>().SelectMany(static chunk => chunk.Entities).OfType<DroppableItem>()
        .Sum(static drop => drop.ItemStack.StackSize);
}
