/*
 * Seals PlayerEntity as the player's type, with a nullable Instance that callers must check before
 * use.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Gameplay;

public sealed class Player : PlayerEntity
{
    public static Player? Instance => null;

    public CardinalDirections GetPlayerDirection() => throw new NotImplementedException();

    public void SetCurrentItem(ItemStack? stack) => throw new NotImplementedException();
}
