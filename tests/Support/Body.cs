/*
 * Gives tests a living entity that only counts its hits, and builds the scene node and model it
 * stands on.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests;

/// <summary>The plainest living thing.</summary>
internal sealed class Body : LivingEntity
{
    public override string Id => "Body";

    public override int MaxHealth => 10;

    public int Hits { get; private set; }

    /// <summary>
    /// Ignores the amount and the source, so a hit of 0 counts like a hit of 10.
    /// </summary>
    public override void DamageEntity(int damage, Entity? source) => Hits++;

    /// <summary>Puts one into the scene, into the chunk that is there.</summary>
    public static Body Place(float x, float y, float z)
    {
        var node = new SceneObject("Body") { LocalPosition = new Vector3(x, y, z) };
        var model = new SceneObject("Model", node);
        model.Add<MeshRenderer>();
        model.Add<ClipPlayer>();
        node.Add<GeneratedModel>();
        Body body = node.Add<Body>();
        // Needs a loaded map, since the chunk is looked up from the node's scene position by way
        // of its map cell.
        body.SetPosition(Map.Instance!.GetChunk(Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(node.Position))), node.Position);
        return body;
    }
}
