namespace Engine.Desktop;

/// <summary>One index list of a mesh that a camera has in view.</summary>
internal readonly record struct DrawItem(int Object, MeshBuffers Buffers, int Submesh, SurfaceShader Shader, Material Material)
{
    /// <summary>
    /// Opaque surfaces go by shader, picture and material, since changing those costs more than a draw, then from near to far.
    /// Blended ones go from far to near.
    /// </summary>
    public static ulong GetKey(SurfaceShader shader, Material material, float distanceSquared)
    {
        ulong pass = (ulong)shader.Pass << 62;
        uint distance = BitConverter.SingleToUInt32Bits(distanceSquared);
        ulong surface = ((ulong)(material.Texture?.Id ?? 0) & 0x3FFF) << 14 | (uint)material.Id & 0x3FFF;
        return shader.Pass == SurfacePass.Blended
            ? pass | (ulong)~distance << 28 | surface
            : pass | surface << 32 | distance;
    }
}
