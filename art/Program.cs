using Art.Blocks;
using Art.Drawing;

string data = Path.GetFullPath(args.Length > 0 ? args[0] : Path.Combine(AppContext.BaseDirectory, "../../../../data"));

var classic = new BlockSheet(new Palette());
Png.Save(classic.Paint(), Path.Combine(data, "atlases/classic/blocks.png"));
Console.WriteLine($"classic: {classic.Count} block tiles");
