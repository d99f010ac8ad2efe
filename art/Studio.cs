/*
 * Runs the generators of pictures, fonts, sounds, maps and prices, and saves their results below
 * the data folder. MakeAll starts the jobs side by side; each reads its sources with Text, finds
 * its place with In and mostly ends with a line from Report. The painted skins are the state that
 * jobs share: they are made once with the Studio and then used for the skin files, the interface,
 * the store and the proofs. MakeProofs writes sheets for looking at to a folder of the caller's
 * choice.
 */
using Art.Blocks;
using Art.Brand;
using Art.Creatures;
using Art.Drawing;
using Art.Fonts;
using Art.Interface;
using Art.Items;
using Art.Maps;
using Art.Skins;
using Art.Sky;
using Art.Sounds;
using Art.Store;

namespace Art;

/// <summary>Makes all files of the data folder.</summary>
public sealed class Studio(string data)
{
    /// <summary>Those that Windows shows in lists, on the desktop and in its task bar.</summary>
    private static readonly int[] IconSizes = [16, 24, 32, 48, 64, 256];

    /// <summary>
    /// Painted while the Studio is being constructed, before any job can start, so the parallel
    /// jobs find the array complete. Text can be called here because it is static.
    /// </summary>
    private readonly SkinSheet[] _skins = SkinSheet.PaintAll(Text("skins.txt"), new Stencils(Text("stencils.txt")));

    public void MakeAll()
    {
        // Returns when all jobs have ended, and throws their failures together as an
        // AggregateException. The order is open, so no job may count on a file that another
        // writes.
        Parallel.Invoke(MakeAtlases, MakeFont, MakeInterface, MakeStore, MakeSkins,
            MakeSky, MakeCreatures, MakeVoices, MakeSounds, MakeBrand, MakeMaps);
    }

    /// <summary>Writes each sheet as a player would see it: tiles laid side by side, a text set, figures standing in a row.</summary>
    public void MakeProofs(string folder)
    {
        foreach ((string pack, BlockSheet blocks) in Packs.All)
        {
            Picture sheet = blocks.Paint();
            Png.Save(Mosaic.Paint(sheet), Path.Combine(folder, $"tiles-{pack}.png"));
            Png.Save(new Diorama(sheet).Paint(960, 540), Path.Combine(folder, $"land-{pack}.png"));
        }
        // Takes the font from the path that MakeFont saves to, not from a sheet in memory, so the
        // font must have been made before.
        Png.Save(Proof.Page(In("fonts/round"), Text("proof.txt")), Path.Combine(folder, "font.png"));
        Parallel.ForEach(_skins, pack => Png.Save(pack.Parade(), Path.Combine(folder, $"skins-{pack.Pack}.png")));
    }

    private void MakeAtlases()
    {
        foreach ((string name, BlockSheet blocks) in Packs.All)
        {
            Picture sheet = blocks.Paint();
            Png.Save(sheet, In($"atlases/{name}/blocks.png"));
            // The items are painted from the block sheet just saved and the palette of the same
            // pack, which spares painting the blocks twice.
            Png.Save(new ItemSheet(blocks.Palette, sheet).Paint(), In($"atlases/{name}/items.png"));
        }
        Png.Save(Cracks.Paint(), In("interface/cracks.png"));
        Report($"{Packs.All.Count} texture packs");
    }

    private void MakeFont()
    {
        var font = new FontSheet(Text("letters.txt"));
        font.Save(In("fonts/round"));
        Report($"{font.Count} letters");
    }

    private void MakeInterface()
    {
        var sheet = new SpriteSheet(1024);
        foreach (Sprite sprite in Widgets.All().Concat(Icons.All(Text("icons.txt"))).Concat(Money.All())
            .Concat(Avatars.All()).Concat(Flags.All()).Concat(Islands.All())
            .Concat(_skins.Select(pack => pack.Icon())))
            sheet.Add(sprite);
        sheet.Add(new("AndroidLogo", Logo.Name(Text("letters.txt")).Halve()));
        sheet.Save(In("interface/interface"));
        Report($"{sheet.Count} interface sprites");
    }

    private void MakeSkins()
    {
        // Packs are saved at the same time, so each needs its own name in Pack, or two would write
        // to the same file.
        Parallel.ForEach(_skins, pack =>
        {
            Png.Save(pack.Sheet(), In($"skins/{pack.Pack}.png"));
            pack.Icons().Save(In($"skins/{pack.Pack}-icons"));
        });
        Png.Save(ArmorSheet.Paint(), In("skins/armor.png"));
        Report($"{_skins.Length} packs of skins");
    }

    private void MakeStore()
    {
        var sheet = new SpriteSheet(1024);
        foreach (Sprite sprite in Goods.All(Text("icons.txt")))
            sheet.Add(sprite);
        sheet.Save(In("interface/goods"));
        // The order of the skins array becomes the order of packs in the store, as PriceList keeps
        // the sequence it is given.
        File.WriteAllText(In("purchases.txt"), PriceList.Write([.. _skins.Select(pack => (pack.Pack, pack.Keys))]));
        Report($"{sheet.Count} pictures of goods, and their prices");
    }

    private void MakeSky()
    {
        Png.Save(SkyPictures.Sun(), In("sky/sun.png"));
        Png.Save(SkyPictures.Moon(), In("sky/moon.png"));
        Png.Save(SkyPictures.Star(), In("sky/star.png"));
    }

    private void MakeCreatures()
    {
        List<Coat> coats = Coat.ReadAll(Text("coats.txt"), Path.Combine(data, "creatures"));
        // Coats run in parallel, and so the names of their skins must differ across all coats, not
        // just within one.
        Parallel.ForEach(coats, coat =>
        {
            foreach ((string name, Picture skin) in coat.Skins)
                Png.Save(skin, In($"creatures/{name}.png"));
        });
        Png.Save(Tokens.Heart(), In("creatures/Heart.png"));
        Png.Save(Tokens.Spark(), In("creatures/Spark.png"));
        Report($"{coats.Count} kinds of creature");
    }

    private void MakeBrand()
    {
        Png.Save(Logo.Name(Text("letters.txt")), In("interface/logo.png"));
        Png.Save(Logo.Icon(128), In("interface/window-icon.png"));
        // One file holds the icon in all the listed sizes, each drawn for its size and not shrunk
        // from a larger picture.
        Ico.Save([.. IconSizes.Select(Logo.Icon)], In("interface/program-icon.ico"));
        Png.Save(Landscape.Paint(), In("interface/landscape.png"));
    }

    public void MakeMaps()
    {
        // In creates only the folder that holds the path, which here is the data folder and not
        // Maps.
        PredefinedWorlds.Save(In("Maps"));
        Report($"{PredefinedWorlds.All.Length} worlds");
    }

    private void MakeSounds()
    {
        int count = 0;
        foreach ((string name, Wave wave) in SoundBox.All())
        {
            wave.Save(In($"sounds/{name}.wav"));
            count++;
        }
        Report($"{count} sounds");
    }

    private void MakeVoices()
    {
        // Waves are mixed one at a time as the loop asks for them. Merging two samples into one
        // saves them at 22,050 a second and halves the files; Record has already softened what
        // lies above 7,000.
        foreach ((string name, Wave wave) in VoiceBox.All())
            wave.Save(In($"sounds/voices/{name}.wav"), merged: 2);
    }

    /// <summary>
    /// Turns a name within the data folder into a path and makes sure that its parent folder
    /// exists: "skins/armor.png" creates skins. Creating a folder that is already there does
    /// nothing, so parallel jobs may call this for the same one.
    /// </summary>
    private string In(string name)
    {
        string path = Path.Combine(data, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    /// <summary>
    /// Reads a text built into the assembly, by its exact resource name; an unknown name gives a
    /// null stream, on which the reader throws. Only the line feed is cut away, so a closing line
    /// break yields an empty last entry and a carriage return would stay on its line.
    /// </summary>
    private static string[] Text(string name)
    {
        using var reader = new StreamReader(typeof(Studio).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd().Split('\n');
    }

    /// <summary>
    /// Lines from parallel jobs come out in the order in which the jobs finish.
    /// </summary>
    private static void Report(string text) => Console.WriteLine(text);
}
