namespace Tessaly.Meshing;

/// <summary>What the game scene supplies to show the map.</summary>
public sealed class MapResources : Component
{
    private static MapResources? _instance;

    public static MapResources? Instance => Alive(_instance);

    /// <summary>The recipe of the object that shows a chunklet.</summary>
    public Template ChunkletGoTemplate { get; set; } = new("Chunklet", static chunklet =>
    {
        chunklet.Add<MeshRenderer>();
        chunklet.Add<ChunkletGO>();
    });

    protected override void OnCreated() => _instance = this;

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null;
    }
}
