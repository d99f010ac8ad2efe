using Tessaly.Meshing;

namespace Tessaly.World;

/// <summary>Keeps twenty clouds drifting across the sky. Whatever leaves it on one side is replaced on the other.</summary>
public sealed class CloudController : Component
{
    private const int MaxClouds = 20;

    // Half the side of the sky, in units of its own object.
    private const int SkySize = 100;
    private const int MinCloudSize = 10;
    private const int MaxCloudSize = 30;
    private const float Density = 0.5f;
    private const float Speed = 0.5f;
    private const float LayerHeight = 10f;

    // Large clouds are darker and thinner.
    private const float Shade = 0.15f;

    private readonly CloudGenerator _generator = new();
    private readonly List<CloudInfo> _clouds = new(MaxClouds);
    private Color _color = Color.White;
    private bool _isVisible;
    private bool _isActive = true;

    /// <summary>The template of a cloud: an object with a renderer and its material.</summary>
    public required Template CloudTemplate { get; init; }

    public Color Color
    {
        get => _color;
        set
        {
            _color = value;
            if (_isActive)
                Recolor();
        }
    }

    /// <summary>False while the eyes are under water or in lava: all clouds then take the plain colour.</summary>
    public bool IsVisible
    {
        get => _isVisible;
        set
        {
            _isVisible = value;
            Recolor();
        }
    }

    internal IReadOnlyList<CloudInfo> Clouds => _clouds;

    /// <summary>Shows or hides the whole layer. Hidden clouds stay where they are.</summary>
    public void SetActive(bool isActive)
    {
        _isActive = isActive;
        SceneObject.SetActive(isActive);
    }

    public Color GetCloudColor(CloudInfo cloud) => GetCloudColor(cloud.Size);

    /// <summary>The colour of a cloud whose size goes from 0 to 1.</summary>
    public Color GetCloudColor(float size)
    {
        if (!_isVisible)
            return _color;
        float grey = Math.Clamp(0.587f * _color.G + 0.299f * _color.R + 0.114f * _color.B, 0f, 1f);
        float shade = grey * Shade;
        var shaded = new Color(_color.R - shade, _color.G - shade, _color.B - shade, _color.A - 1f);
        return Color.Lerp(_color, shaded, Math.Clamp(size, 0f, 1f));
    }

    /// <summary>Adds a whole sky of clouds to those that are there.</summary>
    public void InitClouds()
    {
        for (int i = 0; i < MaxClouds; i++)
            BuildCloud();
    }

    /// <summary>Makes a new cloud anywhere.</summary>
    public void BuildCloud() => BuildCloud(new Vector2(RandomPlace(), RandomPlace()));

    /// <summary>Makes a new cloud over a place of the layer.</summary>
    public void BuildCloud(Vector2 position)
    {
        if (MathF.Abs(position.X) > SkySize || MathF.Abs(position.Y) > SkySize)
            throw new ArgumentException("Position out of the sky", nameof(position));
        int cells = Chance.Range(MinCloudSize, MaxCloudSize + 1);
        float size = (cells - MinCloudSize) / (float)(MaxCloudSize - MinCloudSize);
        MeshData shape = _generator.RenderCloud(_generator.GenerateCloud(cells, Density));
        AddCloud(shape, size, new Vector3(position.X, Chance.Value * LayerHeight, position.Y));
        MeshData.Dispose(shape);
    }

    protected override void OnCreated()
    {
        _isVisible = true;
        InitClouds();
    }

    protected override void OnEnabled() => Color = _color;

    protected override void OnFrame()
    {
        float way = Speed * Time.Delta;
        // From the end, where new ones come: they move on in the next frame.
        for (int i = _clouds.Count - 1; i >= 0; i--)
        {
            SceneObject cloud = _clouds[i].Cloud;
            cloud.LocalPosition += new Vector3(way, 0f, 0f);
            if (cloud.LocalPosition.X <= SkySize)
                continue;
            _clouds.RemoveAt(i);
            Destroy(cloud);
            BuildCloud(new Vector2(-SkySize, RandomPlace()));
        }
    }

    protected override void OnDestroyed()
    {
        foreach (CloudInfo cloud in _clouds)
            cloud.Cloud.Get<MeshRenderer>()?.Mesh?.Destroy();
    }

    private static int RandomPlace() => Chance.Range(-SkySize, SkySize + 1);

    private static void Destroy(SceneObject cloud)
    {
        cloud.Get<MeshRenderer>()?.Mesh?.Destroy();
        cloud.Destroy();
    }

    private void AddCloud(MeshData shape, float size, Vector3 position)
    {
        SceneObject cloud = CloudTemplate.Clone(SceneObject, position);
        cloud.Layer = SceneObject.Layer;
        MeshRenderer renderer = cloud.Get<MeshRenderer>()!;
        renderer.Mesh = shape.ToMesh();
        renderer.Material = renderer.Material!.Clone();
        renderer.Material.Color = GetCloudColor(size);
        _clouds.Add(new CloudInfo(cloud, size));
    }

    private void Recolor()
    {
        foreach (CloudInfo cloud in _clouds)
            cloud.Cloud.Get<MeshRenderer>()!.Material!.Color = GetCloudColor(cloud);
    }

    /// <summary>A cloud and its size, from 0 for the smallest to 1 for the largest.</summary>
    public readonly record struct CloudInfo(SceneObject Cloud, float Size);
}
