using System.Security.Cryptography;
using System.Text;
using Server.Storage;
using static Protocol.GameEvent;

namespace Server.Access;

/// <summary>Decides who may log in, and which names will do. An error of 0 means yes.</summary>
internal sealed class Doorman(DataFolder folder, Bans bans, Words words)
{
    public const int DeviceHashBytes = 16;

    // A room's name becomes a folder's when a player keeps its world.
    private const string DeniedInRoomNames = "<>:\"/\\|?*";

    public (Player? Player, sbyte Error, Ban? Ban) LogIn(string name, short skin, string deviceId, IPAddress address)
    {
        // All who came without an id would share one wallet.
        if (deviceId == "")
            return (null, ERROR_LOGIN_NULL_PLAYER_NAME, null);
        string device = Convert.ToHexStringLower(Hash(deviceId), 0, DeviceHashBytes);
        if (bans.Current.Find(device, address) is { } ban)
            return (null, ban.Device is null ? ERROR_LOGIN_IP_BLACKLISTED : ERROR_LOGIN_DEVICE_ID_BLACKLISTED, ban);
        sbyte error = name == "" ? (sbyte)0 : CheckPlayerName(name);
        return (error == 0 ? new Player(PlayerIdOf(deviceId), name, skin, device, address) : null, error, null);
    }

    public sbyte CheckPlayerName(string name) => name switch
    {
        { Length: > Limits.NameLength } => ERROR_LOGIN_TOO_LONG,
        // A chat line's sender ends at the first "> ".
        _ when !PlainText.IsName(name) || name.Contains("> ") => ERROR_LOGIN_NAME_FORBIDDEN,
        _ when words.AreInName(name) => ERROR_LOGIN_BAD_WORD,
        _ => 0,
    };

    public sbyte CheckRoomName(string name) => name switch
    {
        "" => ERROR_CREATE_ROOM_IS_NULL,
        { Length: > Limits.NameLength } => ERROR_CREATE_ROOM_TOO_LONG,
        _ when !PlainText.IsName(name.Trim('.')) || name.Any(DeniedInRoomNames.Contains) => ERROR_CREATE_ROOM_NAME_FORBIDDEN,
        _ when words.AreInName(name) => ERROR_CREATE_ROOM_BAD_WORD,
        _ => 0,
    };

    /// <summary>
    /// The same one when the player comes back, also after a restart: a report that was begun before still names the right
    /// player. All see it, so that it lasts a day only and nobody can be followed by it.
    /// </summary>
    private int PlayerIdOf(string deviceId) => BitConverter.ToInt32(Hash($"{DateTime.UtcNow:yyyy-MM-dd} {deviceId}")) & int.MaxValue;

    private byte[] Hash(string text) => HMACSHA256.HashData(folder.DeviceKey, Encoding.UTF8.GetBytes(text));
}
