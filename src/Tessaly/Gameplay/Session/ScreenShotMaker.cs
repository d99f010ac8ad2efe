namespace Tessaly.Gameplay;

/// <summary>Takes the picture by which a player knows a world again: only the world, before the colour of the fog.</summary>
public sealed class ScreenShotMaker : Component
{
    private const int Height = 512;

    public static ScreenShotMaker? Instance => One<ScreenShotMaker>.Instance;

    public required Camera MainCamera { get; init; }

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
        SafeFile.WriteAllBytes(path, picture.ToPng());
        picture.Destroy();
    }

    protected override void OnCreated() => One.Claim(this, "Must be only one instance of ScreenShotMaker");
}
