using SDL;
using static SDL.SDL_Scancode;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Names keys by their place, so that W, A, S and D lie together on every keyboard.</summary>
internal static class KeyMap
{
    private static readonly Dictionary<Key, SDL_Scancode> OddNames = new()
    {
        [Key.Enter] = SDL_SCANCODE_RETURN,
        [Key.Equal] = SDL_SCANCODE_EQUALS,
        [Key.Menu] = SDL_SCANCODE_APPLICATION,
        [Key.LeftShift] = SDL_SCANCODE_LSHIFT,
        [Key.RightShift] = SDL_SCANCODE_RSHIFT,
        [Key.LeftControl] = SDL_SCANCODE_LCTRL,
        [Key.RightControl] = SDL_SCANCODE_RCTRL,
        [Key.LeftAlt] = SDL_SCANCODE_LALT,
        [Key.RightAlt] = SDL_SCANCODE_RALT,
        [Key.LeftSuper] = SDL_SCANCODE_LGUI,
        [Key.RightSuper] = SDL_SCANCODE_RGUI,
        [Key.KeypadEqual] = SDL_SCANCODE_KP_EQUALS,
    };

    private static readonly Dictionary<SDL_Scancode, Key> Keys =
        Enum.GetValues<Key>().Where(static key => key != Key.None).ToDictionary(GetScancode);

    /// <summary>The key at a place, or <see cref="Key.None"/>.</summary>
    public static Key ByPlace(SDL_Scancode place) => Keys.GetValueOrDefault(place);

    /// <summary>The key by the letter that is printed on it, where that is one of A to Z.</summary>
    public static Key ByLetter(SDL_KeyboardEvent stroke) =>
        stroke.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z
            ? Key.A + (int)(stroke.key - SDL_Keycode.SDLK_A)
            : ByPlace(stroke.scancode);

    /// <summary>
    /// What stands on a key in the present layout. Where that has no Latin letters, as in Russian, it is the American one: such
    /// keyboards show both, and those who play on them know the keys by these.
    /// </summary>
    public static string GetName(Key key) =>
        SDL_GetKeyName(SDL_GetKeyFromScancode(GetScancode(key), SDL_Keymod.SDL_KMOD_NONE, key_event: true)) is { Length: > 0 } name
            ? name
            : key.ToString();

    private static SDL_Scancode GetScancode(Key key) => OddNames.TryGetValue(key, out SDL_Scancode place)
        ? place
        : Enum.Parse<SDL_Scancode>("SDL_SCANCODE_" + key.ToString().Replace("Digit", "").Replace("Keypad", "KP_"), ignoreCase: true);
}
