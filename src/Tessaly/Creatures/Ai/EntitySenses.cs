using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Whom a creature can see. A result is kept for the rest of the tick.</summary>
public sealed class EntitySenses(LivingEntity entity)
{
    // A cast looks at every cell of the box around its ray, so a long line of sight is cast in pieces.
    private const float PieceLength = 4f;

    private readonly List<Entity> _seenEntities = [];
    private readonly List<Entity> _unseenEntities = [];

    public void ClearSensingCache()
    {
        _seenEntities.Clear();
        _unseenEntities.Clear();
    }

    public bool CanSee(Entity target, bool check = true)
    {
        if (!check || _seenEntities.Contains(target))
            return true;
        if (_unseenEntities.Contains(target))
            return false;
        bool isSeen = IsViewFree(entity.EyePosition, target.EyePosition);
        (isSeen ? _seenEntities : _unseenEntities).Add(target);
        return isSeen;
    }

    private static bool IsViewFree(Vector3 from, Vector3 to)
    {
        float distance = Vector3.Distance(from, to);
        Vector3 direction = (to - from).NormalizedOrZero();
        for (float done = 0f; done < distance; done += PieceLength)
        {
            var piece = new Ray(from + direction * done, direction);
            if (RayBoxCollision.Cast(Entity.Map!, piece, MathF.Min(PieceLength, distance - done)) != null)
                return false;
        }
        return true;
    }
}
