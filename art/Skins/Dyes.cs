/*
 * Turns a table of names and hex colours into ramps, once, when the class is first used, and hands
 * them out by name.
 */
using Art.Drawing;

namespace Art.Skins;

/// <summary>The colours that the table of skins calls by name.</summary>
public static class Dyes
{
    /// <summary>
    /// Each entry is name:colour, parted by spaces or line ends. A name may appear only once, or
    /// building the dictionary throws.
    /// </summary>
    private const string Table = """
        pale:f8d9bf fair:f2c6a2 peach:e6b083 bronze:c98f64 umber:9c6642 ebony:7c5036
        blond:eac660 ginger:d0682c chestnut:6f4226 red:d0403a wine:8f2438 rose:e8607a pink:f4a3bb
        orange:ee8432 amber:e9a23b gold:f2c23c yellow:f6e05a lime:a5d14f green:4f9a48 pine:25603f olive:6f7a48 moss:86a565
        mint:8fdcb8 teal:229a96 cyan:55e0ee ice:c5e8f6 sky:66aee0 blue:3a68bd navy:26365f
        violet:7a4ab0 plum:4d2a5e lilac:b99be0 magenta:d23f9c brown:7a5234 cocoa:4a3226 tan:b58a58 sand:dfc48f
        rust:a8482a copper:c4763e cream:f3e9d0 white:f4f4f2 silver:c3cbd3 steel:8a99a8 slate:515d6e grey:8b8985 coal:38363e black:221e26
        """;

    private static readonly Dictionary<string, Ramp> Ramps = Table.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries)
        .Select(entry => entry.Split(':')).ToDictionary(entry => entry[0], entry => new Ramp(entry[1], 0.14f));

    /// <summary>
    /// An unknown name stops the run with a message that tells which one, unlike Figure.Ramp, which
    /// falls back to ink.
    /// </summary>
    public static Ramp Get(string name) => Ramps.GetValueOrDefault(name) ?? throw new InvalidDataException($"there is no colour {name}");
}
