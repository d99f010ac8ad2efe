using Protocol;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>Keeps the world the same as the room's: the player's edits go out, and those of the others come in.</summary>
internal sealed class RoomEdits
{
    /// <summary>From so many edits on it is quicker to light the whole world anew.</summary>
    private const int ManyEdits = 300;

    /// <summary>A dead line is noticed after two seconds, and a server that is killed forgets its last second.</summary>
    private const double UnsafeSeconds = 4d;

    private readonly Game _game;
    private readonly Multiplayer _server = Multiplayer.Instance;
    private readonly Queue<(Vector3i Position, double Time)> _recent = new();

    public RoomEdits(Game game)
    {
        _game = game;
        Map.SetBlockEvent += OnSetBlock;
        _server.ModifiedBlock += Apply;
        game.AtEnd(() => _server.ModifiedBlock -= Apply);
        _server.ModifiedBlocks += ApplyAll;
        game.AtEnd(() => _server.ModifiedBlocks -= ApplyAll);
    }

    private Map Map => _game.Map;

    /// <summary>While the line is up, what has been sent for a while counts as stored.</summary>
    public void ForgetOldOnes()
    {
        while (_recent.TryPeek(out var edit) && Time.RealNow - edit.Time > UnsafeSeconds)
            _recent.Dequeue();
    }

    /// <summary>What was built just before the line broke, or while it was down, would otherwise stand in this game alone.</summary>
    public void SendRecentOnesAgain()
    {
        Vector3i[] positions = [.. _recent.Select(static edit => edit.Position).Distinct()];
        _recent.Clear();
        foreach (Vector3i position in positions)
        {
            BlockData cell = Map.GetBlockData(position);
            OnSetBlock(position, cell.Id, cell.Id, cell.Data, cell.Data);
        }
    }

    private void OnSetBlock(Vector3i position, byte blockId, byte prevBlockId, byte blockData, byte prevBlockData)
    {
        _recent.Enqueue((position, Time.RealNow));
        if (_server.IsInRoom)
            _server.SetBlock(position, blockId, prevBlockId, blockData, prevBlockData);
    }

    /// <summary>Null for a block that this game doesn't know, a cell outside the world, and what stands there already.</summary>
    private (Vector3i Position, BlockData Cell)? FindChange(BlockInfo block)
    {
        var position = new Vector3i(block.WorldX, block.Y, block.WorldZ);
        BlockData old = Map.GetBlockData(position);
        var cell = new BlockData(block.BlockType, block.BlockType == 0 ? (byte)0 : block.BlockData, 1, 1);
        if (old.IsStub || cell.IsStub || (cell.IsEmpty && !cell.IsAir) || (cell.Id, cell.Data) == (old.Id, old.Data))
            return null;
        return (position, cell);
    }

    private void Apply(BlockInfo block)
    {
        if (FindChange(block) is not var (position, cell))
            return;
        if (cell.IsAir)
            Map.RemoveBlock(position);
        else if (Map.SetBlockAndRecompute(cell, position, invokeEvent: true) && cell.IsObstacle)
            CarryPlayerUp(cell.Block!.GetCollisionBoundingBox(cell, position, Map));
    }

    /// <summary>A half slab that somebody doubles takes along whoever stands on it. Through the new half they would fall.</summary>
    private void CarryPlayerUp(AABB block)
    {
        const float halfBlock = 0.5f;
        Player player = _game.Player;
        float rise = block.MaxY - player.BoundingBox.MinY;
        if (rise is > 0f and <= halfBlock && player.BoundingBox.IntersectWith(block))
            player.SetPosition(player.NextPosition + new Vector3(0f, rise, 0f));
    }

    private void ApplyAll(List<BlockInfo> blocks)
    {
        // Lazily: a cell may be named twice, and each change is judged by what the ones before it have left.
        IEnumerable<(Vector3i, BlockData)> changes = blocks.Select(FindChange).Where(static change => change != null).Select(static change => change!.Value);
        if (changes.Skip(ManyEdits).Any())
            Map.SetBlocksAndRecompute(changes);
        else
            blocks.ForEach(Apply);
        LiftPlayerOut();
    }

    /// <summary>The others may have built over the spot where every player starts.</summary>
    private void LiftPlayerOut()
    {
        Vector3i start = _game.Player.Position3i, cell = start;
        while (cell.Y < Map.MaxBlockY && !_game.MapOptimizer.CheckPosition(cell))
            cell += Vector3i.Up;
        if (cell != start)
            _game.Player.SetPosition(Vector3i.Map2ScenePosition(cell));
    }
}
