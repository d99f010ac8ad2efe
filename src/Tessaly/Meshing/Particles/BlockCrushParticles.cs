using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>The crumbs that fly when a block is hit or breaks: squares cut out of its own picture.</summary>
public sealed class BlockCrushParticles : Component
{
    // How much of the atlas a crumb shows. A tile takes 0.0625.
    private const float SmallParticle = 0.0125f;
    private const float LargeParticle = 0.0225f;
    private const int BreakCount = 7;
    private const int HitCount = 3;

    private readonly Material _material = new(Shaders.Cutout) { TextureScale = new Vector2(LargeParticle) };
    private readonly Material _hitMaterial = new(Shaders.Cutout) { TextureScale = new Vector2(SmallParticle) };
    private Ray? _digRay;
    private bool _isHeard;

    public static BlockCrushParticles? Instance => One<BlockCrushParticles>.Instance;

    /// <summary>The object of the crumbs of a hit. It turns to the player, and its system flies ahead.</summary>
    public required SceneObject BlockHit { get; init; }

    public required ParticleSystem HitCrumbs { get; init; }

    /// <summary>The crumbs of what breaks, on this component's own object.</summary>
    public required ParticleSystem Burst { get; init; }

    /// <summary>Adds the particles to a scene.</summary>
    public static BlockCrushParticles Create(SceneObject parent)
    {
        var burst = new SceneObject("Block crumbs", parent);
        ParticleSystem breakCrumbs = burst.Add(new ParticleSystem
        {
            Area = new Vector3(0.8f), Lifetime = (0.5f, 0.9f), Speed = (0.8f, 2.4f), Size = (0.11f, 0.16f),
            Direction = Vector3.UnitY, Spread = 1.2f, Gravity = 9f, EmitsContinuously = false,
        });
        var hit = new SceneObject("Block hit", parent);
        ParticleSystem hitCrumbs = new SceneObject("Crumbs", hit) { LocalPosition = new Vector3(0f, 0f, 0.75f) }.Add(new ParticleSystem
        {
            Area = new Vector3(0.5f, 0.5f, 0f), Lifetime = (0.3f, 0.6f), Speed = (0.6f, 1.6f), Size = (0.06f, 0.09f),
            Direction = new Vector3(0f, 1f, 1f), Spread = 0.8f, Gravity = 9f, EmitsContinuously = false,
        });
        return burst.Add(new BlockCrushParticles { Burst = breakCrumbs, BlockHit = hit, HitCrumbs = hitCrumbs });
    }

    /// <summary>The burst of a breaking block. The light is a brightness from 0 to 1.</summary>
    public void ShowCrashParticles(Vector3i position, BlockData blockData, float light)
    {
        if (blockData.Block is not { } block)
            return;
        // Some break before the hand gets there. That swing isn't meant for the block behind.
        if (!_isHeard)
            Audio.PlayHit(blockData.Id);
        _digRay = null;
        _material.Texture = AtlasResources.Instance!.OpaqueAtlas.Material.Texture;
        ShowCrashParticles(position, GetCrashParticleFace(block, blockData.Data), light);
    }

    /// <summary>The burst of a thrown item that shatters.</summary>
    public void ShowCrashParticles(Vector3i position, Item? item, float light)
    {
        if (item == null)
            return;
        _material.Texture = AtlasResources.Instance!.ItemAtlas.Material.Texture;
        ShowCrashParticles(position, GetCrashParticleFace(item), light);
    }

    public void ShowCrashParticles(Vector3i position, Vector2 offset, float light)
    {
        _material.TextureOffset = offset;
        Burst.StartColor = new Color(light, light, light);
        Burst.Clear();
        SceneObject.Position = Vector3i.Map2ScenePosition(position);
        Burst.Emit(BreakCount);
    }

    /// <summary>The corner of a crumb in the atlas. Most blocks show another part of their picture each time.</summary>
    public static Vector2 GetCrashParticleFace(Block block, byte metadata)
    {
        Vector2 random = GetRandomOffset();
        return block switch
        {
            BedBlock or TrapDoorBlock => Corner(block.GetPreviewFace(CubeFace.Top, metadata)) + random,
            { Id: BlockSet.GRASS_ID } => Corner(block.GetPreviewFace(CubeFace.Left, metadata)) + new Vector2(0.025f, 0.015f),
            CrossBlock => Corner(block.GetPreviewFace(CubeFace.Left, metadata)) + new Vector2(0.025f),
            _ => Corner(block.GetPreviewFace(CubeFace.Left, metadata)) + random,
        };
    }

    public static Vector2 GetCrashParticleFace(Item item) => Corner(item.GetPreviewFace(CubeFace.Left)) + GetRandomOffset();

    /// <summary>The hand's next hits land where this ray points.</summary>
    public void OnDigStart(Ray ray)
    {
        _digRay = ray;
        _isHeard = false;
    }

    /// <summary>The ray of a dig follows the player's look.</summary>
    public void OnSelect(bool isSelected, Ray ray)
    {
        if (isSelected && _digRay != null)
            _digRay = ray;
    }

    public void OnDigStop(Ray? ray)
    {
        _digRay = null;
        Burst.Stop();
    }

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate BlockData Crush Particles");
        Burst.Material = _material;
        HitCrumbs.Material = _hitMaterial;
        ItemGO.HitTargetBlock += OnHitTargetBlock;
        AtEnd(() => ItemGO.HitTargetBlock -= OnHitTargetBlock);
    }

    private static Vector2 Corner(Rect picture) => new(picture.X, picture.Y);

    // At most 0.04, so that even a large crumb stays inside its tile.
    private static Vector2 GetRandomOffset() => new(Math.Clamp(Chance.Value / 10f - 0.03f, 0f, 0.04f));

    private void OnHitTargetBlock()
    {
        if (_digRay is not { } ray || Player.Instance is not { ReadyToEat: false } player || Map.Instance is not { } map)
            return;
        if (RayBoxCollision.Raycast(map, true, ray) is not { } position || map.GetBlockData(position) is not { Block: { } block } cell)
            return;
        Audio.PlayHit(cell.Id);
        _isHeard = true;
        // What lets light through is lit by its own cell, all else by the one before it.
        bool isInside = cell.IsTransparent || cell.IsPartlyTransparent;
        if (RayBoxCollision.Raycast(map, isInside, ray) is not { } lit)
            return;
        float light = LightComputer.GetBrightness(map.GetBlockData(lit));
        _hitMaterial.Texture = AtlasResources.Instance!.OpaqueAtlas.Material.Texture;
        _hitMaterial.TextureOffset = GetCrashParticleFace(block, cell.Data);
        BlockHit.Position = Vector3i.Map2ScenePosition(position);
        BlockHit.Rotation = Rotations.Look(player.Camera!.SceneObject.Position - BlockHit.Position);
        HitCrumbs.StartColor = new Color(light, light, light);
        HitCrumbs.Emit(HitCount);
    }
}
