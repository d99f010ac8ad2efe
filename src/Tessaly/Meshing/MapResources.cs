namespace Tessaly.Meshing;

/// <summary>What the game scene supplies to show the map.</summary>
public sealed class MapResources : Component
{
    public static MapResources? Instance => One<MapResources>.Instance;

    /// <summary>The template of the object that shows a chunklet.</summary>
    public Template ChunkletGoTemplate { get; init; } = new("Chunklet", static chunklet =>
        chunklet.Add(new ChunkletGO { MeshRenderer = chunklet.Add<MeshRenderer>() }));

    protected override void OnCreated() => One<MapResources>.Replace(this);
}
