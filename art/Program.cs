using Art.Blocks;
using Art.Drawing;
using Art.Fonts;
using Art.Items;

string data = Path.GetFullPath(args.Length > 0 ? args[0] : Path.Combine(AppContext.BaseDirectory, "../../../../data"));

var palette = new Palette();
Png.Save(new BlockSheet(palette).Paint(), Path.Combine(data, "atlases/classic/blocks.png"));
Png.Save(new ItemSheet(palette).Paint(), Path.Combine(data, "atlases/classic/items.png"));
Console.WriteLine($"{new BlockSheet(palette).Count} block tiles, {new ItemSheet(palette).Count} item icons");

using var letters = new StreamReader(typeof(FontSheet).Assembly.GetManifestResourceStream("letters.txt")!);
var font = new FontSheet(letters.ReadToEnd().Split('\n'));
Directory.CreateDirectory(Path.Combine(data, "fonts"));
Picture sheet = font.Save(Path.Combine(data, "fonts/round"));
Console.WriteLine($"{font.Count} letters");

// For the eye: "art DATA TEXT PICTURE" sets a text with the new font. Each line begins with its size.
if (args.Length == 3)
    Png.Save(new Proof(Path.Combine(data, "fonts/round"), sheet).Page(File.ReadAllLines(args[1])), args[2]);
