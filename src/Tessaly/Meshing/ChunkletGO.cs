using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Shows a chunklet: one mesh with the four block materials. Its object is pooled, since chunklets come and go as the player
/// walks. Workers may call <see cref="Disable"/> and <see cref="Destroy"/>; all else belongs to the main thread.
/// </summary>
public sealed class ChunkletGO : Component, IPoolable
{
    private static readonly PoolOfGame<SceneObjectPool<ChunkletGO>> Pool = new(static () => new SceneObjectPool<ChunkletGO>(
        MapResources.Instance!.ChunkletGoTemplate, World.Map.Instance!.SceneObject, 0, (uint)(16 * OptionsStorage.ChunkletLookRadius + 8)));

    private readonly Mesh _mesh = new();
    private Chunklet? _chunklet;
    private bool _isEmpty = true;
    private volatile bool _isDestroyed;

    /// <summary>The idle objects of the running game.</summary>
    public static SceneObjectPool<ChunkletGO> Cache => Pool.Current;

    public required MeshRenderer MeshRenderer { get; init; }

    /// <summary>The mesh has no vertices.</summary>
    public bool IsEmpty
    {
        get
        {
            ThrowIfDestroyed();
            return _isEmpty;
        }
    }

    public bool IsActive { get; private set; }

    /// <summary>False where rock hides the chunklet from the player.</summary>
    internal bool IsInSight
    {
        set => MeshRenderer.IsHidden = !value;
    }

    /// <summary>How one can see through what is shown.</summary>
    internal Passages Passages { get; private set; } = Passages.Everywhere;

    /// <summary>Takes an object for a chunklet and puts it into its place under the map.</summary>
    public static ChunkletGO Create(Vector3i position, Map map, Chunklet chunklet)
    {
        ChunkletGO shown = Cache.Get();
        shown.SceneObject.Parent = map.SceneObject;
        shown.SceneObject.LocalPosition = (Vector3)(position.InvertXCoord() * Chunklet.SizeX);
        shown._chunklet = chunklet;
        return shown;
    }

    /// <summary>Shows what a build made. Colours that no longer fit the mesh lead to a full rebuild.</summary>
    public void SetMesh(MeshData meshData)
    {
        ArgumentNullException.ThrowIfNull(meshData);
        if (meshData.ToMesh(_mesh, _chunklet?.Position) == null)
            _chunklet?.SetDirty();
        _isEmpty = _mesh.VertexCount == 0;
        if (meshData.Passages is { } passages)
            Passages = passages;
        else if (meshData == MeshData.Empty)
            Passages = Passages.Everywhere;
    }

    /// <summary>Empties and hides the object, which stays with its chunklet.</summary>
    public void Disable()
    {
        ThrowIfDestroyed();
        ThreadProcessor.OnMainThread(Hide);
    }

    /// <summary>Gives the object back. Its chunklet has to forget it.</summary>
    public new void Destroy()
    {
        if (!_isDestroyed)
            ThreadProcessor.OnMainThread(PutBack);
    }

    public void OnGetFromPool()
    {
        _isDestroyed = false;
        IsInSight = true;
        SceneObject.SetActive(true);
    }

    public void OnPutToPool()
    {
        Hide();
        _chunklet = null;
        _isDestroyed = true;
    }

    protected override void OnCreated() => MeshRenderer.Mesh = _mesh;

    protected override void OnEnabled()
    {
        if (AtlasResources.Instance is { } atlases)
            MeshRenderer.Materials = atlases.ChunkletMaterials;
        IsActive = true;
    }

    protected override void OnDisabled() => IsActive = false;

    protected override void OnDestroyed()
    {
        _isDestroyed = true;
        _mesh.Destroy();
    }

    private void Hide()
    {
        if (IsDestroyed)
            return;
        _mesh.Clear();
        _isEmpty = true;
        Passages = Passages.Everywhere;
        SceneObject.SetActive(false);
    }

    // A second call may have been queued before the first one ran.
    private void PutBack()
    {
        if (!_isDestroyed)
            Cache.Put(this);
    }

    private void ThrowIfDestroyed()
    {
        if (_isDestroyed)
            throw new InvalidOperationException($"Access to destroyed chunklet {SceneObject.Name}");
    }
}
