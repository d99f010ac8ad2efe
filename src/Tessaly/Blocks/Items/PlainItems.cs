namespace Tessaly.Blocks;

// Items that do nothing by themselves.

public class ItemRawMaterial(byte id) : Item(id);
public sealed class ItemCoal(byte id) : ItemRawMaterial(id);
