using Art.Blocks;
using Art.Drawing;
using Art.Fonts;
using Art.Interface;
using Art.Items;
using Art.Sky;
using Art.Sounds;

string data = Path.GetFullPath(args.Length > 0 ? args[0] : Path.Combine(AppContext.BaseDirectory, "../../../../data"));

var palette = new Palette();
Png.Save(new BlockSheet(palette).Paint(), Path.Combine(data, "atlases/classic/blocks.png"));
Png.Save(new ItemSheet(palette).Paint(), Path.Combine(data, "atlases/classic/items.png"));
Console.WriteLine($"{new BlockSheet(palette).Count} block tiles, {new ItemSheet(palette).Count} item icons");

var font = new FontSheet(Lines("letters.txt"));
Directory.CreateDirectory(Path.Combine(data, "fonts"));
Picture sheet = font.Save(Path.Combine(data, "fonts/round"));
Console.WriteLine($"{font.Count} letters");

var sprites = new SpriteSheet(1024);
foreach (Sprite sprite in Widgets.All().Concat(Icons.All(Lines("icons.txt"))).Concat(Money.All()))
    sprites.Add(sprite);
sprites.Save(Path.Combine(data, "interface/interface"));
Console.WriteLine($"{sprites.Count} interface sprites");

Png.Save(Cracks.Paint(), Path.Combine(data, "interface/cracks.png"));
Png.Save(SkyPictures.Sun(), Path.Combine(data, "sky/sun.png"));
Png.Save(SkyPictures.Moon(), Path.Combine(data, "sky/moon.png"));
Png.Save(SkyPictures.Star(), Path.Combine(data, "sky/star.png"));

foreach ((string name, Wave wave) in SoundBox.All())
    wave.Save(Path.Combine(data, "sounds", name + ".wav"));
Console.WriteLine($"{SoundBox.All().Count()} sounds");

// For the eye: "art DATA TEXT PICTURE" sets a text with the new font. Each line begins with its size.
if (args.Length == 3)
    Png.Save(new Proof(Path.Combine(data, "fonts/round"), sheet).Page(File.ReadAllLines(args[1])), args[2]);

static string[] Lines(string name)
{
    using var reader = new StreamReader(typeof(FontSheet).Assembly.GetManifestResourceStream(name)!);
    return reader.ReadToEnd().Split('\n');
}
