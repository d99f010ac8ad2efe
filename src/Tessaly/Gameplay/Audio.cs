namespace Tessaly.Gameplay;

/// <summary>The sounds of the game.</summary>
public static class Audio
{
    /// <summary>Names each sound as it starts, for tests.</summary>
    internal static event Action<string>? Played;

    /// <summary>The click of every button and window.</summary>
    public static void PlayButtonClick() => Played?.Invoke("ButtonClick");

    /// <summary>A door or trapdoor that opens or closes.</summary>
    public static void PlayDoor(bool isOpening) => Played?.Invoke(isOpening ? "DoorOpen" : "DoorClose");
}
