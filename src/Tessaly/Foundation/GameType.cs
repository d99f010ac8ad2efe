/*
 * Tells survival play from creative play, each with a fixed number.
 */
namespace Tessaly.Foundation;

public enum GameType
{
    Survival = 0,
    Creative = 1,
}
