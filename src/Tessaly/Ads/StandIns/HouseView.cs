using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Ads;

/// <summary>A house banner or medium rectangle. It keeps its size in pixels, and shows while it is both loaded and wanted.</summary>
public sealed class HouseView : Component
{
    private readonly SceneObject _picture;
    private readonly Sprite _strip;
    private readonly Label _caption;
    private readonly Vector2 _size;

    private HouseView(SceneObject root, Vector2 size, bool isInFront)
    {
        _size = size;
        // Windows keep clear of a banner. Not all have room for that beside a rectangle, so they open over it.
        root.Add<Panel>().Depth = (IsBanner ? AdLayer.PanelDepth : WindowTemplates.PanelDepth - 1) - (isInFront ? 0 : 1);
        _picture = Look.Open(Look.Node(root, "Picture"));
        (int width, int height) = ((int)_size.X, (int)_size.Y);
        _strip = Look.Sprite(_picture, "Strip", "white", 0f, 0f, short.MaxValue, height, -2);
        _strip.Color = Color.Clear;
        Sprite frame = Look.Sprite(_picture, "Frame", "white", 0f, 0f, width, height, -1);
        frame.Color = HouseAdWnd.Accent;
        frame.SceneObject.Add<TouchBox>();
        Look.Sprite(_picture, "Ground", "white", 0f, 0f, width - 4, height - 4).Color = HouseAdWnd.Ground;
        Look.Text(_picture, "Title", HouseAdWnd.Title, 0f, IsBanner ? 9f : 16f, IsBanner ? 22 : 40);
        _caption = Look.TextIn(_picture, "Caption", "", 0f, IsBanner ? -13f : -26f, width - 16, 20, IsBanner ? 14 : 16);
        _caption.Color = Look.Quiet;
    }

    public AdViewPosition Position { get; set; }

    /// <summary>Takes the place of <see cref="Position"/>: the top left corner, in pixels from that of the screen.</summary>
    public Vector2? Corner { get; set; }

    public string Caption { get => _caption.Text; set => _caption.Text = value; }

    /// <summary>Fills the strip to the left and right of a banner.</summary>
    public Color BackgroundColor { get => _strip.Color; set => _strip.Color = value; }

    public bool IsLoaded { get; set { field = value; Refresh(); } }

    public bool IsWanted { get; set { field = value; Refresh(); } }

    public bool IsShowing => _picture.IsActiveSelf;

    /// <summary>In pixels from the bottom left of the screen.</summary>
    public Rect Area => Corner is { } corner
        ? new Rect(corner.X, Screen.Height - corner.Y - _size.Y, _size.X, _size.Y)
        : LiveBanner.GetArea(_size, Position);

    public event Action? Appeared;

    private bool IsBanner => _size.Y <= LiveBanner.MaxHeight;

    /// <param name="isInFront">Each network may have a banner in the same place. One of them has to hide the other.</param>
    internal static HouseView Create(SceneObject parent, Vector2 size, bool isInFront = false)
    {
        SceneObject root = Look.Node(parent, "House view");
        return root.Add(new HouseView(root, size, isInFront));
    }

    protected override void OnCreated()
    {
        Screen.Resized += Refresh;
        AtEnd(() => Screen.Resized -= Refresh);
    }

    private void Refresh()
    {
        bool wasShowing = IsShowing;
        _picture.SetActive(IsLoaded && IsWanted);
        Rect area = Area;
        _picture.LocalScale = new Vector3(Interface.Ratio);
        _picture.LocalPosition = Interface.FromScreen(new Vector2(area.X, area.Y) + _size * 0.5f);
        if (IsShowing && !wasShowing)
            Appeared?.Invoke();
    }
}
