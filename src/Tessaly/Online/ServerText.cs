using Engine.Widgets;

namespace Tessaly.Online;

/// <summary>Makes what a server writes fit its place on the screen, however long it is and however many lines it has.</summary>
public static class ServerText
{
    /// <summary>Of a player or a room.</summary>
    public static string Name(string text) => Cut(text, 24);

    /// <summary>Of the chat.</summary>
    public static string Line(string text) => Cut(text, 240);

    /// <summary>For a message window, whose button has to stay on the screen.</summary>
    public static string Notice(string text) => Cut(text, 300);

    private static string Cut(string text, int length) =>
        string.Concat(Letters.Cut(text, length).Select(static letter => char.IsControl(letter) ? ' ' : letter));
}
