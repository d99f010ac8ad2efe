using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>Keeps the pictures on the graphics card up to date.</summary>
internal sealed unsafe class TextureStore
{
    private readonly ConcurrentQueue<DeviceTexture> _returned = new();
    private readonly Texture _white = new(1, 1, [Color32.White]);

    /// <summary>Binds a picture, or plain white where there is none, and returns its copy.</summary>
    public DeviceTexture Bind(Texture? texture)
    {
        texture = texture is { IsDestroyed: false } ? texture : _white;
        if (texture.DeviceCopy is not DeviceTexture copy || !copy.BelongsTo(this))
            texture.DeviceCopy = copy = new DeviceTexture(this);
        Gl.BindTexture(Gl.Texture2D, copy.Id);
        copy.Update(texture);
        return copy;
    }

    public void Return(DeviceTexture texture) => _returned.Enqueue(texture);

    /// <summary>Frees what was returned. Only the thread of the window may do that.</summary>
    public void Clean()
    {
        while (_returned.TryDequeue(out DeviceTexture? texture))
        {
            uint id = texture.Id;
            Gl.DeleteTextures(1, &id);
            if (texture.Framebuffer == 0)
                continue;
            uint framebuffer = texture.Framebuffer;
            uint depth = texture.DepthBuffer;
            Gl.DeleteFramebuffers(1, &framebuffer);
            Gl.DeleteRenderbuffers(1, &depth);
        }
    }
}
