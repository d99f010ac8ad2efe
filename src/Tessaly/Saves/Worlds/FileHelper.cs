namespace Tessaly.Saves;

/// <summary>What the menus do with files: they list the saved worlds and keep the store's price list.</summary>
public sealed partial class FileHelper : Component
{
    private static FileHelper? _instance;

    public static FileHelper? Instance => Alive(_instance);

    protected override void OnCreated()
    {
        if (Instance != null)
            throw new InvalidOperationException("There is a file helper already.");
        _instance = this;
    }

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null;
    }
}
