using Tessaly.Foundation;
using Tessaly.Online;

namespace Tessaly.Gameplay;

/// <summary>Finds a place for whoever comes into a room, where none of the others stands.</summary>
internal sealed class FreePlaces(Game game, IReadOnlyDictionary<int, Enemy> others)
{
    private const int MostPlaces = 100;

    /// <summary>On the level if there is room. From a place that is one block lower one gets back.</summary>
    public Vector3? FindNearest() => Find(drop: 0.1f) ?? Find(drop: 1.1f);

    /// <summary>Who stands on a block reports a height that is a little rounded.</summary>
    public bool IsTaken(AABB box) => others.Values.Any(other => BodyAt(other.Feet).IntersectWith(box.Contract(0.01f, 0.01f, 0.01f)));

    /// <param name="drop">How far the ground may go down from each place to the next.</param>
    private Vector3? Find(float drop)
    {
        List<Vector3> places = [game.Player.NextPosition];
        // Who flies or swims needs no ground.
        float? height = game.Player.IsGravity && !IsWet(places[0]) ? null : places[0].Y;
        for (int i = 0; i < places.Count && i < MostPlaces; i++)
        {
            if (!IsTaken(BodyAt(places[i])))
                return places[i];
            foreach (Vector3i side in Vector3i.Directions[..4])
            {
                Vector3 feet = Vector3i.Map2ScenePosition(Vector3i.Scene2MapPosition(places[i]) + side) with { Y = places[i].Y };
                if (!places.Exists(place => place.X == feet.X && place.Z == feet.Z)
                    && game.Map.GetAllCollidingBoundingBoxes(BodyAt(feet).Contract(0.01f, 0.01f, 0.01f)).Count == 0
                    && (FindGround(feet, drop) ?? height) is { } ground)
                    places.Add(feet with { Y = ground });
            }
        }
        return null;
    }

    /// <summary>The height of what is dry and not much lower.</summary>
    private float? FindGround(Vector3 feet, float drop) =>
        game.Map.GetAllCollidingBoundingBoxes(BodyAt(feet - Vector3.UnitY * drop)).Max(static block => (float?)block.MaxY) is { } ground
            && !IsWet(feet with { Y = ground }) ? ground : null;

    private bool IsWet(Vector3 feet) => game.Map.GetBlockData(Vector3i.Scene2MapPosition(feet + Vector3.UnitY * 0.1f)).IsFluid;

    /// <summary>All players are of one size.</summary>
    private AABB BodyAt(Vector3 feet) => game.Player.BoundingBox.Copy().TranslateEntityBB(feet);
}
