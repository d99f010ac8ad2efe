/*
 * Tells whether a hit struck a block or an entity.
 */
namespace Tessaly.World;

public enum EnumMovingObjectType
{
    Tile = 0,
    Entity = 1,
}
