namespace Server.Access;

/// <summary>The bans as they stood at one moment.</summary>
internal sealed class BanList(Ban[] bans)
{
    /// <summary>Returns the first ban that keeps the player out.</summary>
    public Ban? Find(string device, IPAddress address)
    {
        foreach (Ban ban in bans)
        {
            if ((ban.Device == device || ban.Network?.Contains(address) == true) && ban.Remaining > TimeSpan.Zero)
                return ban;
        }
        return null;
    }
}
