/*
 * Gives PlantDecorator the grass plant, not the ground block DIRT_WITH_GRASS_ID.
 */
using Tessaly.Blocks;

namespace Tessaly.World;

public sealed class GrassDecorator() : PlantDecorator(BlockSet.GRASS_ID);
