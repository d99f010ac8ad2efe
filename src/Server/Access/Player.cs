namespace Server.Access;

/// <summary>Somebody who has logged in. The name is empty for a game that only came for its wallet.</summary>
/// <param name="Device">The keyed hash of the device's id. The id itself opens a wallet, and is kept nowhere.</param>
internal sealed record Player(int Id, string Name, short Skin, string Device, IPAddress Address)
{
    /// <summary>All that a ban needs.</summary>
    public override string ToString() => $"\"{Name}\" (device {Device}, address {Address})";
}
