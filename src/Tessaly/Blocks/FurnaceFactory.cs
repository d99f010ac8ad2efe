/*
 * Looks up smelting results and burn times by item stack; either call throws
 * NotImplementedException.
 */
namespace Tessaly.Blocks;

public static class FurnaceFactory
{
    public static ItemStack? GetSmeltingResult(ItemStack stack) => throw new NotImplementedException();

    public static int GetItemBurnTime(ItemStack? stack) => throw new NotImplementedException();
}
