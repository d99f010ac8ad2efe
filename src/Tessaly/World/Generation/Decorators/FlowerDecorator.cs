/*
 * Hands the flower block to PlantDecorator, which does the placing.
 */
using Tessaly.Blocks;

namespace Tessaly.World;

public sealed class FlowerDecorator() : PlantDecorator(BlockSet.FLOWER_ID);
