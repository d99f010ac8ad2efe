namespace Tessaly.Saves;

/// <summary>What the menus do with files: they list the saved worlds, bring those of rooms up and down, and keep the store's price list.</summary>
public sealed partial class FileHelper : Component
{
    public static FileHelper? Instance => One<FileHelper>.Instance;

    protected override void OnCreated() => One.Claim(this, "There is a file helper already.");
}
