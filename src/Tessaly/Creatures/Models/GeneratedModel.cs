using Tessaly.Blocks;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>A model whose mesh is made at run time and lit through its vertex colours: dropped and thrown things, the hand.</summary>
public class GeneratedModel : ModelBase
{
    private MeshRenderer? _renderer;
    private Color32[] _baseLighting = [];
    private Color32[] _litColors = [];
    private bool _isLit;

    public override Material Skin
    {
        get => throw new NotSupportedException("A generated model has no skin.");
        set => throw new NotSupportedException("A generated model has no skin.");
    }

    public override IEnumerable<(SceneObject Node, Mesh Mesh)> Mesh =>
        Renderer.Mesh is { } mesh ? [(Renderer.SceneObject, mesh)] : [];

    /// <summary>The size of what is shown.</summary>
    public Vector3 Scale
    {
        set => Renderer.SceneObject.LocalScale = value;
    }

    protected virtual MeshRenderer Renderer => _renderer ??= SceneObject.GetInChildren<MeshRenderer>(includeInactive: true)
        ?? throw new InvalidOperationException($"{SceneObject.Name} has nothing to show a mesh with.");

    /// <summary>Gives an entity's object a model that is empty until <see cref="ShowItem"/> fills it.</summary>
    public static GeneratedModel Add(SceneObject root)
    {
        var shown = new SceneObject("Model", root);
        shown.Add<MeshRenderer>();
        shown.Add<ClipPlayer>();
        return root.Add<GeneratedModel>();
    }

    public virtual void SetMesh(Mesh mesh, Material[] materials)
    {
        Renderer.Materials = materials;
        Renderer.Mesh = mesh;
        // The unlit colours carry the shading of the faces; each light is a share of them.
        _baseLighting = mesh.Colors.ToArray();
        _litColors = new Color32[_baseLighting.Length];
    }

    /// <summary>Shows an item as it looks when it lies around or flies.</summary>
    public void ShowItem(Item item, byte metaData = 0)
    {
        MeshData data = item.BuildDrop(metaData);
        SetMesh(data.ToMesh(new Mesh())!, item.GetMaterial());
        MeshData.Dispose(data);
        Scale = item.DroppabelItemScale;
    }

    /// <summary>Raises what is shown until its lowest point lies at the owner's feet.</summary>
    public void StandOnGround()
    {
        SceneObject shown = Renderer.SceneObject;
        shown.LocalPosition = new Vector3(0f, -Renderer.Mesh!.Bounds.Min.Y * shown.LocalScale.Y, 0f);
    }

    public void SetMaterial(Material[] materials) => Renderer.Materials = materials;

    public override void SetLight(byte level)
    {
        if (level != LightLevel && _baseLighting.Length > 0)
            SetLightForcibly(level);
    }

    /// <summary>Applies a light even when it is the one that was applied last.</summary>
    public virtual void SetLightForcibly(byte level)
    {
        float share = LightComputer.LightCoef[level];
        for (int i = 0; i < _baseLighting.Length; i++)
        {
            byte grey = (byte)(share * _baseLighting[i].R);
            _litColors[i] = new Color32(grey, grey, grey, 255);
        }
        Renderer.Mesh?.SetColors(_litColors);
        LightLevel = level;
        _isLit = true;
    }

    /// <summary>One that was lit when it was made keeps that light; daylight would be a flash in the dark.</summary>
    protected override void OnFirstFrame()
    {
        if (!_isLit)
            base.OnFirstFrame();
    }

    protected override void OnDestroyed() => _renderer?.Mesh?.Destroy();
}
