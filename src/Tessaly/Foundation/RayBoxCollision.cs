/*
 * Declares a ray query on a map; calling it throws NotImplementedException.
 */
using Tessaly.World;

namespace Tessaly.Foundation;

public static class RayBoxCollision
{
    public static Vector3i? Raycast(Map map, bool inside, Ray ray) => throw new NotImplementedException();
}
