namespace Tessaly.Creatures;

/// <summary>The model of a sheep or a lamb, with or without its wool.</summary>
public sealed class SheepModel : ImportedModel
{
    private const string WoolJoints = "ShavedMesh";
    private readonly SceneObject[] _shavedMesh;
    private Material _originalMaterial;

    internal SheepModel(CreatureRig rig, Material skin, ParticleSystem hearts)
        : base(rig, skin, hearts)
    {
        _shavedMesh = Array.FindAll(rig.Bones, static bone => bone.Name.StartsWith(WoolJoints, StringComparison.Ordinal));
        _originalMaterial = skin;
    }

    public bool IsShaved
    {
        get;
        set
        {
            field = value;
            foreach (SceneObject wool in _shavedMesh)
                wool.SetActive(!value);
            Dress();
        }
    }

    /// <summary>A loaded sheep is shorn before it gets its skin, so either may come first.</summary>
    public override Material Skin
    {
        set
        {
            _originalMaterial = value;
            Dress();
        }
    }

    private void Dress() => base.Skin = IsShaved ? MaterialsLibrary.GetShaved(_originalMaterial) : _originalMaterial;
}
