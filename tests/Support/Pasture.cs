using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests;

/// <summary>Flat land with the player in its middle, for creatures to be put on.</summary>
internal sealed class Pasture : IDisposable
{
    public const float Ground = TestWorld.GroundHeight - 0.5f;
    private readonly TestPlayer _test;

    public Pasture(GameType gameType = GameType.Survival)
    {
        _test = new TestPlayer(gameType);
        if (gameType == GameType.Survival)
            _ = World.Map.SurvivalController;
    }

    public TestWorld World => _test.World;

    public Player Player => _test.Player;

    public static List<T> All<T>() => [.. Map.Instance!.SelectMany(static chunk => chunk?.Entities ?? []).OfType<T>()];

    /// <summary>How many of an item lie around.</summary>
    public static int Lying(byte itemId) =>
        All<DroppableItem>().Where(drop => drop.ItemStack.ItemId == itemId).Sum(static drop => drop.ItemStack.StackSize);

    /// <summary>Puts a stack into the player's hand.</summary>
    public static ItemStack Hold(byte itemId, byte count = 1)
    {
        InventoryPlayer inventory = Player.Instance!.Inventory;
        var stack = new ItemStack(ItemSet.Instance[itemId]!, count);
        inventory.Contents[0] = inventory.HotBar[0] = stack;
        Player.Instance.SetCurrentItem(0);
        return stack;
    }

    public T Put<T>(float x, float z, float height = 0f) where T : Mob => (T)Put(typeof(T).Name, x, z, height);

    public Mob Put(string id, float x, float z, float height = 0f) =>
        (Mob)EntityList.Instance!.Instantiate(id, new Vector3(x, Ground + height, z));

    /// <summary>A creature without tasks, which goes only where it is sent.</summary>
    public T PutMindless<T>(float x, float z) where T : Mob
    {
        T mob = Put<T>(x, z);
        foreach (EntityAITasks tasks in new[] { mob.Tasks, mob.TargetTasks })
            foreach (EntityAITaskEntry entry in tasks.TaskEntries.ToList())
                tasks.RemoveTask(entry.Action);
        Tick(3);
        return mob;
    }

    /// <summary>Fills a box of cells, given as the scene counts them, with heights from the ground.</summary>
    public void Fill(byte id, (int From, int To) x, (int From, int To) y, (int From, int To) z)
    {
        foreach (Vector3i cell in CellsOf(x, y, z))
            World.Place(id, cell.X, cell.Y, cell.Z);
    }

    /// <summary>Leaves nothing in such a box.</summary>
    public void Clear((int From, int To) x, (int From, int To) y, (int From, int To) z)
    {
        foreach (Vector3i cell in CellsOf(x, y, z))
            World.Remove(cell.X, cell.Y, cell.Z);
    }

    public void MakeNight()
    {
        TimeController.Instance!.Init(15000);
        SunLightController.CurrentLightLevelOffset = SunLightController.GetLightOffset(15000);
    }

    public void Tick(int ticks = 1) => _test.Tick(ticks);

    /// <summary>Returns how many ticks it took.</summary>
    public int TickUntil(Func<bool> isThere, int limit = 1000)
    {
        int ticks = 0;
        for (; !isThere(); ticks++)
        {
            Assert.True(ticks < limit, $"nothing came of {limit} ticks");
            Tick();
        }
        return ticks;
    }

    public void Dispose() => _test.Dispose();

    private static IEnumerable<Vector3i> CellsOf((int From, int To) x, (int From, int To) y, (int From, int To) z)
    {
        for (int i = x.From; i <= x.To; i++)
            for (int j = y.From; j <= y.To; j++)
                for (int k = z.From; k <= z.To; k++)
                    yield return new Vector3i(-i, TestWorld.GroundHeight + j, k);
    }
}
