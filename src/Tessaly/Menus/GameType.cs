/*
 * Tells survival games from creative ones; an unset value means Survival.
 */
namespace Tessaly.Menus;

public enum GameType
{
    Survival = 0,
    Creative = 1,
}
