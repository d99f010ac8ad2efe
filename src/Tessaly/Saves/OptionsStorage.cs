/*
 * Supplies a look radius that is fixed at 4 chunklets.
 */
namespace Tessaly.Saves;

public static class OptionsStorage
{
    public static int ChunkletLookRadius => 4;
}
