/*
 * Shows a translated description in place of the price list's, and hands the start to
 * ProcessFBAction, which pays nothing.
 */
using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>Coins for inviting friends.</summary>
public sealed class InviteFBFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override string Description => Language.Get("FREE_COINS_FACEBOOK_INVITE_DESCRIPTION");

    public override void GetFreeCoins(string data) => Manager.ProcessFBAction(FBAction.Invite, this);
}
