/*
 * Turns the scene into draw calls, one camera and one layer at a time. For each layer, Collect
 * fills _inView, _places, _keys and _items with what touches the camera's view and sorts the
 * items; Draw(view) then walks them and skips driver calls for state that the item before already
 * set. Both work on the same shared lists, so a layer has to be drawn before the next is
 * collected. DrawAll does this for all cameras and then tells the drawables whether one of them
 * saw them.
 */
namespace Engine.Desktop;

/// <summary>
/// Draws what the cameras see. The scene's space is left-handed: its view and projection say so, and clockwise faces are
/// the front ones. Nothing else has to know.
/// </summary>
internal sealed unsafe class SceneRenderer
{
    private static readonly int[] LayerOrder = [Layers.Sky, Layers.World, Layers.Hand, Layers.Interface];

    private const float PlacesPerUnit = 1024f;

    private readonly MeshBufferPool _meshes = new();
    private readonly TextureStore _textures;
    private readonly Dictionary<string, SurfaceShader> _shaders = [];
    /// <summary>
    /// _inView and _places run in parallel, and DrawItem.Object is the index into both.
    /// </summary>
    private readonly List<Drawable> _inView = [];
    private readonly List<Matrix4x4> _places = [];
    /// <summary>
    /// _keys and _items run in parallel too and must have the same length, since Add only checks
    /// that of _items.
    /// </summary>
    private ulong[] _keys = new ulong[4096];
    private DrawItem[] _items = new DrawItem[4096];
    private int _itemCount;
    private int _frame;

    public SceneRenderer(TextureStore textures)
    {
        _textures = textures;
        foreach (SurfaceShader shader in SurfaceShader.CompileAll())
            _shaders[shader.Name] = shader;
    }

    /// <summary>How many draws the last frame took.</summary>
    public int DrawCount { get; private set; }

    public void DrawAll()
    {
        DrawCount = 0;
        _frame++;
        IReadOnlyList<Camera> cameras = Camera.All;
        for (int i = 0; i < cameras.Count; i++)
            Draw(cameras[i]);
        IReadOnlyList<Drawable> drawables = Drawable.All;
        // Backwards, since an object may leave the list when it learns that it left the view.
        for (int i = drawables.Count - 1; i >= 0; i--)
            drawables[i].SetVisible(drawables[i].LastFrameInView == _frame);
    }

    /// <summary>Draws one camera into its picture, or into the window.</summary>
    public void Draw(Camera camera)
    {
        Texture? target = camera.Target;
        Gl.BindFramebuffer(Gl.Framebuffer, target == null ? 0 : _textures.Bind(target).Framebuffer);
        Gl.Viewport(0, 0, (int)camera.PixelSize.X, (int)camera.PixelSize.Y);
        Clear(camera);

        // Places are taken relative to a point by the camera, so that they keep their digits far from the origin. The point
        // lies on a fine grid: then neighbouring meshes agree on their common corners to the last bit, and no seam shows.
        Vector3 eye = camera.SceneObject.Position;
        // An eye at 1000.3 gives 1024307.2, rounded 1024307, and so an origin of about 1000.2998.
        // The view below only holds the remaining 0.0002.
        Vector3 origin = Vector3.Round(eye * PlacesPerUnit) / PlacesPerUnit;
        Matrix4x4 view = Matrix4x4.CreateLookToLeftHanded(eye - origin, camera.SceneObject.Forward, camera.SceneObject.Up) * camera.Projection;
        bool isFirst = true;
        foreach (int layer in LayerOrder)
        {
            if ((camera.Mask & Layers.Mask(layer)) == 0)
                continue;
            Collect(camera, layer, origin, Frustum.Of(view));
            if (_itemCount == 0)
                continue;
            if (!isFirst)
                Gl.Clear(Gl.DepthBit);
            isFirst = false;
            Draw(view);
        }
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
    }

    private static void Clear(Camera camera)
    {
        // Clearing depth obeys this mask, and a blended surface drawn last may have left it off.
        Gl.DepthMask(1);
        if (camera.Clear == CameraClear.Color)
        {
            // A window that isn't opaque would show the desktop behind the game.
            Color color = camera.ClearColor;
            Gl.ClearColor(color.R, color.G, color.B, camera.Target == null ? 1f : color.A);
            Gl.Clear(Gl.ColorBit | Gl.DepthBit);
        }
        else
        {
            Gl.Clear(Gl.DepthBit);
        }
    }

    /// <summary>Lists what the camera sees of one layer, in the order of drawing.</summary>
    private void Collect(Camera camera, int layer, Vector3 origin, in Frustum frustum)
    {
        _inView.Clear();
        _places.Clear();
        _itemCount = 0;
        IReadOnlyList<Drawable> drawables = Drawable.All;
        for (int i = 0; i < drawables.Count; i++)
        {
            Drawable drawable = drawables[i];
            if (drawable.IsHidden || drawable.SceneObject.Layer != layer)
                continue;
            drawable.Prepare(camera);
            // Add falls back on the last material, so there must be at least one.
            if (drawable.Shape is not { VertexCount: > 0 } mesh || drawable.Materials.Length == 0)
                continue;
            Matrix4x4 place = drawable.ToWorld;
            // From here on the place, the bounds and the view are all relative to origin; mixing
            // in a world position would break the frustum test.
            place.Translation -= origin;
            Bounds bounds = drawable.GetReach(mesh).Transform(place);
            if (!frustum.Touches(bounds))
                continue;
            drawable.LastFrameInView = _frame;
            _inView.Add(drawable);
            // Add takes the last place as the object's index, so this comes before it. The origin
            // is within a grid step of the eye, so the centre's length serves as the distance from
            // the camera.
            _places.Add(place);
            Add(drawable, mesh, bounds.Center.LengthSquared());
        }
        // Only the filled part is sorted, since stale keys may lie behind it. The pass is in the
        // top bits, so blended items come last. Among them the distance is inverted: squared
        // distances 4 and 1 have the bits 0x40800000 and 0x3F800000, inverted 0xBF7FFFFF and
        // 0xC07FFFFF, so the farther one comes first.
        _keys.AsSpan(0, _itemCount).Sort(_items.AsSpan(0, _itemCount));
    }

    private void Add(Drawable drawable, Mesh mesh, float distanceSquared)
    {
        MeshBuffers buffers = _meshes.Get(mesh);
        for (int submesh = 0; submesh < mesh.SubmeshCount; submesh++)
        {
            if (buffers.GetIndexCount(submesh) == 0)
                continue;
            // With two materials and four submeshes, the materials taken are 0, 1, 1 and 1.
            Material material = drawable.Materials[Math.Min(submesh, drawable.Materials.Length - 1)];
            SurfaceShader shader = GetShader(material.Shader);
            if (drawable is SkinnedMeshRenderer)
                shader = shader.WithBones;
            if (_itemCount == _items.Length)
            {
                Array.Resize(ref _items, _itemCount * 2);
                Array.Resize(ref _keys, _itemCount * 2);
            }
            _keys[_itemCount] = DrawItem.GetKey(shader, material, distanceSquared);
            _items[_itemCount++] = new DrawItem(_places.Count - 1, buffers, submesh, shader, material);
        }
    }

    private SurfaceShader GetShader(string name)
    {
        if (_shaders.TryGetValue(name, out SurfaceShader? shader))
            return shader;
        EngineLog.Warning($"There is no shader {name}; {Shaders.Opaque} is used.");
        // Entering the opaque shader under the unknown name keeps the warning to one per name.
        return _shaders[name] = _shaders[Shaders.Opaque];
    }

    private void Draw(in Matrix4x4 view)
    {
        Gl.Enable(Gl.DepthTest);
        Gl.Enable(Gl.ClipDistance0);
        Gl.DepthFunc(Gl.LessOrEqual);
        Gl.FrontFace(Gl.Clockwise);
        Gl.CullFace(Gl.Back);
        // Alpha has its own factors, so that an opaque picture stays opaque: 0.5 drawn over 1
        // gives 0.5 + 1 × 0.5 = 1, where the colour factors would give 0.75.
        Gl.BlendFuncSeparate(Gl.SourceAlpha, Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);

        // Nothing counts as set at the start, because collecting the layer may have bound other
        // vertex arrays.
        SurfaceShader? shader = null;
        Material? material = null;
        MeshBuffers? buffers = null;
        int place = -1;
        for (int i = 0; i < _itemCount; i++)
        {
            ref readonly DrawItem item = ref _items[i];
            if (item.Shader != shader)
            {
                shader = item.Shader;
                Use(shader, view);
                // Uniforms belong to a program, so the material and the place must be sent again
                // to the new one. The vertex array doesn't, so buffers keeps its value.
                material = null;
                place = -1;
            }
            if (item.Material != material)
            {
                material = item.Material;
                Use(shader, material);
            }
            if (item.Object != place)
            {
                place = item.Object;
                Matrix4x4 matrix = _places[place];
                // The 0 means not transposed: the rows of a Matrix4x4 in memory are what the
                // shader reads as columns, which fits its order of matrix × vector.
                Gl.UniformMatrix4fv(shader.Model, 1, 0, &matrix.M11);
                if (_inView[place] is SkinnedMeshRenderer skinned)
                    Use(shader, skinned.GetPose());
            }
            if (item.Buffers != buffers)
            {
                buffers = item.Buffers;
                Gl.BindVertexArray(buffers.VertexArray);
            }
            Gl.DrawElements(Gl.Triangles, buffers.GetIndexCount(item.Submesh), Gl.UnsignedInt, (nint)buffers.GetFirstIndex(item.Submesh) * sizeof(int));
        }
        DrawCount += _itemCount;
        // Or what is gone from the scene would stay in memory.
        _items.AsSpan(0, _itemCount).Clear();
    }

    private static void Use(SurfaceShader shader, Matrix4x4 view)
    {
        Gl.UseProgram(shader.Program);
        Gl.UniformMatrix4fv(shader.View, 1, 0, &view.M11);
        // The alpha carries the switch: at 0 the shader leaves the colour without fog.
        Vector4 color = Fog.Color.WithAlpha(Fog.IsEnabled ? 1f : 0f).ToVector4();
        Gl.Uniform4fv(shader.FogColor, 1, &color.X);
        // The shader divides by end minus start, so the end is kept past the start: 10 and 10
        // become 10 and 10.001. A third part of 0 leaves the height out of the distance.
        Vector3 range = new(Fog.Start, Math.Max(Fog.End, Fog.Start + 0.001f), Fog.IsFlat ? 0f : 1f);
        Gl.Uniform3fv(shader.FogRange, 1, &range.X);
        Gl.Uniform1f(shader.FogDarkness, Fog.Darkness);
        Gl.Uniform1f(shader.Sight, Fog.Sight);
        bool isBlended = shader.Pass == SurfacePass.Blended;
        Switch(Gl.Blend, isBlended);
        Switch(Gl.CullFaceTest, !shader.ShowsBack);
        // Blended surfaces are tested against depth but don't write it, so they can't hide what is
        // drawn after them.
        Gl.DepthMask(isBlended ? (byte)0 : (byte)1);
    }

    private void Use(SurfaceShader shader, Material material)
    {
        _textures.Bind(material.Texture);
        var place = new Vector4(material.TextureOffset, material.TextureScale.X, material.TextureScale.Y);
        Gl.Uniform4fv(shader.UVPlace, 1, &place.X);
        Vector4 tint = material.Color.ToVector4();
        Gl.Uniform4fv(shader.Tint, 1, &tint.X);
    }

    private static void Use(SurfaceShader shader, ReadOnlySpan<Matrix4x4> pose)
    {
        // The shader's array has SkinnedMeshRenderer.MaxBones places, which the pose mustn't
        // exceed.
        fixed (Matrix4x4* first = pose)
            Gl.UniformMatrix4fv(shader.Bones, pose.Length, 0, &first->M11);
    }

    private static void Switch(uint state, bool isOn)
    {
        if (isOn)
            Gl.Enable(state);
        else
            Gl.Disable(state);
    }
}
