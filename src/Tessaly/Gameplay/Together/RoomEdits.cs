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

    /// <summary>A server that is killed forgets what it said in its last second.</summary>
    private const double UnsafeSeconds = 1d;

    /// <summary>
    /// Two players may change a door or a bed at the same time, and the room gets one half from each. So long the other half may be on
    /// its way.
    /// </summary>
    private const double HalfSeconds = 1d;

    /// <summary>An edit that takes longer to the room was held up by the line, and must not replace what others have built since.</summary>
    private const double LateSeconds = 1d;

    private readonly Game _game;
    private readonly Multiplayer _server = Multiplayer.Instance;
    private readonly Dictionary<Vector3i, OwnCell> _own = [];

    /// <summary>When the cells that the player has changed, or those beside them, were last changed by anybody.</summary>
    private readonly Dictionary<Vector3i, double> _touched = [];
    private bool _isCatchingUp;

    public RoomEdits(Game game)
    {
        _game = game;
        Map.SetBlockEvent += OnSetBlock;
        _server.ModifiedBlock += OnModifiedBlock;
        game.AtEnd(() => _server.ModifiedBlock -= OnModifiedBlock);
        _server.ModifiedBlocks += ApplyAll;
        game.AtEnd(() => _server.ModifiedBlocks -= ApplyAll);
    }

    /// <summary>The room has echoed whatever the player has changed.</summary>
    public bool AreHeard => _own.Values.All(static cell => cell.HeardAt != null);

    /// <summary>The player has changed something, and doesn't know yet what the others have.</summary>
    public bool AreWaiting => _isCatchingUp && !AreHeard;

    private Map Map => _game.Map;

    public void Step()
    {
        foreach ((Vector3i position, OwnCell cell) in _own)
            if (Time.Now - cell.HeardAt > UnsafeSeconds)
                _own.Remove(position);
        if (_isCatchingUp)
            return;
        foreach ((Vector3i position, double time) in _touched.ToArray())
        {
            if (Time.Now - time <= HalfSeconds)
                continue;
            _touched.Remove(position);
            // The others may have taken away what a torch was put on, or have put one on what is gone.
            Map.GetBlock(position)?.OnNeighborBlockChange(Map, position);
            Map.NotifyBlockChange(position);
            // Breaking one touches more cells, so the others have time until the next frame.
            if (TryBreakHalf(position) || Array.Exists(Vector3i.Directions, side => TryBreakHalf(position + side)))
                return;
        }
    }

    /// <summary>
    /// The player has come into the room, which now tells what has changed there. Until that is known the player's edits wait:
    /// they would replace what others have built in the same cells.
    /// </summary>
    public void BeginToCatchUp()
    {
        _isCatchingUp = true;
        foreach (OwnCell cell in _own.Values)
            cell.HeardAt = null;
    }

    /// <summary>Sends what has waited, and again what the room hadn't echoed when the line broke.</summary>
    public void EndCatchingUp()
    {
        if (!_isCatchingUp)
            return;
        _isCatchingUp = false;
        foreach (Vector3i position in _touched.Keys.ToArray())
            _touched[position] = Time.Now;
        foreach ((Vector3i position, OwnCell cell) in _own.Where(static own => own.Value.HeardAt == null).ToArray())
        {
            cell.Awaited = 1;
            _server.SetBlock(position, cell.Block.Id, cell.Earlier[0].Id, cell.Block.Data, cell.Earlier[0].Data);
        }
    }

    private void OnSetBlock(Vector3i position, byte blockId, byte prevBlockId, byte blockData, byte prevBlockData)
    {
        // In a read-only room of somebody else a door moves for this player alone.
        if (_server.IsReadOnlyGuest)
            return;
        _touched[position] = Time.Now;
        OwnCell cell = _own.GetValueOrDefault(position) ?? (_own[position] = new OwnCell());
        cell.Earlier.Add((prevBlockId, prevBlockData));
        if (cell.Awaited == 0)
            cell.MadeAt = Time.Now;
        (cell.Block, cell.HeardAt, cell.Awaited) = ((blockId, blockData), null, cell.Awaited + 1);
        if (_server.IsInRoom && !_isCatchingUp)
            _server.SetBlock(position, blockId, prevBlockId, blockData, prevBlockData);
    }

    private void OnModifiedBlock(BlockInfo block, bool isOwn)
    {
        Vector3i position = PositionOf(block);
        if (isOwn)
            _touched[position] = Time.Now;
        foreach (Vector3i near in _touched.Keys.Where(own => Vector3i.ManhattanDistance(own, position) <= 1).ToArray())
            _touched[near] = Time.Now;
        (byte Id, byte Data) told = (block.BlockType, block.BlockData);
        OwnCell? cell = _own.GetValueOrDefault(position);
        if (!isOwn)
        {
            _own.Remove(position);
        }
        else if (cell != null)
        {
            if (--cell.Awaited > 0)
                return;
            if (cell.Block != told)
            {
                OnSetBlock(position, cell.Block.Id, told.Id, cell.Block.Data, told.Data);
                // Only once: over two slow lines, players would restore each other's blocks for ever.
                cell.MadeAt = double.PositiveInfinity;
                return;
            }
        }
        if (IsNews(block))
            Apply(block);
        // The room gets the player's older edit only now. Once it has echoed that, it is told this block again.
        if (!isOwn && !_isCatchingUp && cell is { Awaited: > 0 } && Time.Now - cell.MadeAt > LateSeconds)
            (_own[position], cell.Block) = (cell, told);
    }

    /// <summary>Takes away what is left of a door or a bed.</summary>
    private bool TryBreakHalf(Vector3i position) =>
        Map.GetBlock(position) is { } block && block.IsHalfMissing(Map, position) && block.BreakBlock(Map, position);

    /// <summary>
    /// Whether the player doesn't know better: what stood in a cell before their own edit only shows that the room hasn't heard
    /// of that yet. If it is something else again, another player has changed the cell since, and has the last word.
    /// </summary>
    private bool IsNews(BlockInfo block)
    {
        if (!_own.TryGetValue(PositionOf(block), out OwnCell? cell))
            return true;
        (byte, byte) told = (block.BlockType, block.BlockData);
        if (told == cell.Block)
            (cell.HeardAt, cell.Awaited, _touched[PositionOf(block)]) = (Time.Now, 0, Time.Now);
        else if (!cell.Earlier.Contains(told))
            return _own.Remove(PositionOf(block));
        return false;
    }

    private static Vector3i PositionOf(BlockInfo block) => new(block.WorldX, block.Y, block.WorldZ);

    /// <summary>Null for a block that this game doesn't know, a cell outside the world, and what stands there already.</summary>
    private (Vector3i Position, BlockData Cell)? FindChange(BlockInfo block)
    {
        Vector3i position = PositionOf(block);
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
        blocks = blocks.FindAll(IsNews);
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
        const float step = 0.5f;
        Player player = _game.Player;
        float rise = 0f;
        while (Map.GetAllCollidingBoundingBoxes(Spine(rise)).Count > 0)
            rise += step;
        if (rise > 0f)
            player.SetPosition(player.NextPosition + Vector3.UnitY * rise);

        // Only the middle of the body: out of a wall that it grazes it finds its own way.
        AABB Spine(float rise) => player.BoundingBox.GetOffsetBoundingBox(0f, rise, 0f).Contract(0.25f, 0.01f, 0.25f);
    }

    /// <summary>A cell that the player has changed, until the room is sure to remember it.</summary>
    private sealed class OwnCell
    {
        /// <summary>What stood there before, the oldest first.</summary>
        public List<(byte Id, byte Data)> Earlier { get; } = [];

        /// <summary>What the player made of it.</summary>
        public (byte Id, byte Data) Block { get; set; }

        /// <summary>When the first of the edits was made that are still to be echoed.</summary>
        public double MadeAt { get; set; }

        /// <summary>When the room echoed that, or null.</summary>
        public double? HeardAt { get; set; }

        /// <summary>So many echoes are still to come. An earlier one may look the same as the last.</summary>
        public int Awaited { get; set; }
    }
}
