using Art.Blocks;
using Art.Drawing;
using Art.Items;

string data = Path.GetFullPath(args.Length > 0 ? args[0] : Path.Combine(AppContext.BaseDirectory, "../../../../data"));

var palette = new Palette();
Png.Save(new BlockSheet(palette).Paint(), Path.Combine(data, "atlases/classic/blocks.png"));
Png.Save(new ItemSheet(palette).Paint(), Path.Combine(data, "atlases/classic/items.png"));
Console.WriteLine($"{new BlockSheet(palette).Count} block tiles, {new ItemSheet(palette).Count} item icons");
