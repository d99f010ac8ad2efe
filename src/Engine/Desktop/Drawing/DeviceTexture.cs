/*
 * Keeps one OpenGL texture in step with a Texture, by comparing version numbers. An ordinary
 * picture is uploaded again with its smaller copies whenever the version changes; a camera's
 * target gets its storage, depth buffer and framebuffer once, and the card fills it. Update works
 * on whichever texture is bound, so Id must be bound before it is called. Dispose only hands the
 * object back to its store.
 */
namespace Engine.Desktop;

/// <summary>A picture's copy on the graphics card, and the frame around it for a camera's picture.</summary>
internal sealed unsafe class DeviceTexture(TextureStore store) : IDisposable
{
    /// <summary>
    /// Below 0 until the first Update, which is how that call knows to build a target.
    /// </summary>
    private int _version = -1;

    public uint Id { get; } = Gl.NewTexture();

    /// <summary>Where a camera draws the picture; 0 for ordinary ones.</summary>
    public uint Framebuffer { get; private set; }

    /// <summary>
    /// Like the framebuffer, it stays 0 unless the picture is a target.
    /// </summary>
    public uint DepthBuffer { get; private set; }

    public bool BelongsTo(TextureStore other) => store == other;

    public void Update(Texture texture)
    {
        if (_version == texture.Version)
            return;
        bool isNew = _version < 0;
        _version = texture.Version;
        if (texture.IsTarget)
        {
            // A later version of a target uploads nothing, so what the camera drew stays.
            if (isNew)
                MakeTarget(texture);
            return;
        }
        Upload(0, texture.Width, texture.Height, texture.Pixels);
        List<Color32[]> copies = texture.TakeMipmaps();
        // Level 0 is the full picture and each copy halves it: for a width of 256, copies[0] is
        // level 1 with 128.
        for (int i = 0; i < copies.Count; i++)
            Upload(i + 1, texture.Width >> (i + 1), texture.Height >> (i + 1), copies[i]);
        SetUp(texture, copies.Count);
    }

    /// <summary>It may be called on any thread.</summary>
    public void Dispose() => store.Return(this);

    private static void Upload(int level, int width, int height, ReadOnlySpan<Color32> pixels)
    {
        fixed (Color32* first = pixels)
            Gl.TexImage2D(Gl.Texture2D, level, (int)Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.UnsignedByte, first);
    }

    private static void SetUp(Texture texture, int copies)
    {
        int near = texture.Filter == TextureFilter.Nearest ? Gl.Nearest : Gl.Linear;
        int far = texture.Filter == TextureFilter.Nearest ? Gl.NearestMipmapLinear : Gl.LinearMipmapLinear;
        // Without this limit OpenGL would expect levels down to 1 by 1, and treat the texture as
        // incomplete when a mipmap filter is used.
        Gl.TexParameteri(Gl.Texture2D, Gl.MaxLevel, copies);
        Gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, near);
        // Only shrinking can use the smaller copies; with none, a mipmap filter would have nothing
        // to read.
        Gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, copies > 0 ? far : near);
        Gl.TexParameteri(Gl.Texture2D, Gl.WrapS, texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.WrapT, texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
    }

    private void MakeTarget(Texture texture)
    {
        // Null reserves the memory without filling it.
        Gl.TexImage2D(Gl.Texture2D, 0, (int)Gl.Rgba8, texture.Width, texture.Height, 0, Gl.Rgba, Gl.UnsignedByte, null);
        SetUp(texture, copies: 0);
        uint framebuffer, depth;
        Gl.GenFramebuffers(1, &framebuffer);
        Gl.GenRenderbuffers(1, &depth);
        Gl.BindRenderbuffer(Gl.Renderbuffer, depth);
        // The depth buffer takes the picture's size, so that it covers every pixel drawn.
        Gl.RenderbufferStorage(Gl.Renderbuffer, Gl.DepthComponent24, texture.Width, texture.Height);
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, Id, 0);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, Gl.DepthAttachment, Gl.Renderbuffer, depth);
        // A failure is only logged; the framebuffer is kept all the same.
        if (Gl.CheckFramebufferStatus(Gl.Framebuffer) != Gl.FramebufferComplete)
            EngineLog.Error($"This graphics card can't draw into a picture of {texture.Width} by {texture.Height}.");
        Framebuffer = framebuffer;
        DepthBuffer = depth;
        // Drawing goes to the window again until someone binds the new framebuffer.
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
    }
}
