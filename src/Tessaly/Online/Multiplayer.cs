using Tessaly.Foundation;

namespace Tessaly.Online;

/// <summary>The online room of the game, if there is one. Nobody can join one yet.</summary>
public sealed class Multiplayer
{
    public static readonly Multiplayer Instance = new();

    /// <summary>Only its owner may build in the joined room.</summary>
    public bool IsReadOnly => false;

    /// <summary>The player did something since the last ping.</summary>
    public bool IsUserActive { get; set; }

    public bool IsOwner => false;

    public string JoinedRoomName => Globals.WorldName ?? "";

    public void Like()
    {
    }

    public void Dislike()
    {
    }

    public void Disconnect()
    {
    }
}
