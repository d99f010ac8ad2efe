namespace Tessaly.Gameplay;

/// <summary>Takes the picture by which a player knows a world again: only the world, before the colour of the fog.</summary>
public sealed class ScreenShotMaker : Component
{
    private const int Height = 512;
    private static ScreenShotMaker? _instance;

    public static ScreenShotMaker? Instance => Alive(_instance);

    public Camera MainCamera { get; set; } = null!;

    /// <summary>As wide as the window's shape asks.</summary>
    public static int Width => (int)((float)Height / Screen.Height * Screen.Width);

    public void TakeScreenShot(string path)
    {
        CameraClear oldClear = MainCamera.Clear;
        int oldMask = MainCamera.Mask;
        MainCamera.Clear = CameraClear.Color;
        MainCamera.ClearColor = Fog.Color;
        MainCamera.Mask = Layers.Mask(Layers.World);
        Texture picture = MainCamera.Capture(Width, Height);
        MainCamera.Clear = oldClear;
        MainCamera.Mask = oldMask;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, picture.ToPng());
        picture.Destroy();
    }

    protected override void OnCreated()
    {
        if (Instance != null)
            throw new InvalidOperationException("Must be only one instance of ScreenShotMaker");
        _instance = this;
    }

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null;
    }
}
