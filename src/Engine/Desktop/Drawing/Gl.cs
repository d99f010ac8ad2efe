/*
 * Holds the graphics functions as raw addresses in static fields, which Load fills by reflection
 * and callers then invoke directly. Load or LoadNothing has to run before anything else here is
 * used, as the fields are null until then. New, Attach and Fill wrap calls that belong together.
 * Like the functions themselves, they act on what is bound at the moment, so the order of binding
 * matters.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// The graphics functions that the drawing layer calls, by the addresses that the window's library found.
/// Without a window they can all be replaced by one that does nothing, to measure a frame without the driver.
/// </summary>
internal static unsafe class Gl
{
    public const uint ArrayBuffer = 0x8892, ElementArrayBuffer = 0x8893;
    public const uint StaticDraw = 0x88E4, StreamDraw = 0x88E0;
    public const uint Triangles = 4, UnsignedByte = 0x1401, UnsignedInt = 0x1405, Float = 0x1406;
    public const uint Texture2D = 0x0DE1, Rgba = 0x1908, Rgba8 = 0x8058, DepthComponent24 = 0x81A6;
    public const uint MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, MaxLevel = 0x813D;
    public const int Nearest = 0x2600, Linear = 0x2601, NearestMipmapLinear = 0x2702, LinearMipmapLinear = 0x2703;
    public const int Repeat = 0x2901, ClampToEdge = 0x812F;
    public const uint Framebuffer = 0x8D40, Renderbuffer = 0x8D41, ColorAttachment = 0x8CE0, DepthAttachment = 0x8D00;
    public const uint FramebufferComplete = 0x8CD5, MajorVersion = 0x821B;
    /// <summary>
    /// ClipDistance0 makes the driver heed the gl_ClipDistance[0] that the vertex shader writes.
    /// CullFaceTest can't be called CullFace, since a function field below has that name.
    /// </summary>
    public const uint DepthTest = 0x0B71, Blend = 0x0BE2, CullFaceTest = 0x0B44, ScissorTest = 0x0C11, ClipDistance0 = 0x3000;
    public const uint LessOrEqual = 0x0203, One = 1, SourceAlpha = 0x0302, OneMinusSourceAlpha = 0x0303;
    public const uint Clockwise = 0x0900, Back = 0x0405;
    public const uint ColorBit = 0x4000, DepthBit = 0x0100;
    public const uint VertexShader = 0x8B31, FragmentShader = 0x8B30, CompileStatus = 0x8B81, LinkStatus = 0x8B82;

    /// <summary>
    /// Field names are part of the lookup: GenBuffers is found as "glGenBuffers", so renaming a
    /// field breaks it. Load doesn't check signatures either; a wrong parameter type only shows
    /// when the function is called.
    /// </summary>
    public static delegate* unmanaged<int, uint*, void> GenVertexArrays, GenBuffers;
    public static delegate* unmanaged<int, uint*, void> GenTextures, DeleteTextures, GenFramebuffers, DeleteFramebuffers;
    public static delegate* unmanaged<int, uint*, void> GenRenderbuffers, DeleteRenderbuffers;
    public static delegate* unmanaged<uint, void> BindVertexArray, UseProgram, CompileShader, LinkProgram, DeleteShader;
    public static delegate* unmanaged<uint, void> EnableVertexAttribArray;
    public static delegate* unmanaged<uint, void> Enable, Disable, CullFace, FrontFace, DepthFunc, Clear;
    public static delegate* unmanaged<uint, uint, void> BindBuffer, BindTexture, BindFramebuffer, BindRenderbuffer, AttachShader;
    public static delegate* unmanaged<uint, nint, void*, uint, void> BufferData;
    public static delegate* unmanaged<uint, nint, nint, void*, void> BufferSubData;
    /// <summary>
    /// The last argument is an offset in bytes into the bound array buffer, hence nint and not a
    /// pointer. DrawElements takes its offset into the index buffer likewise.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer;
    public static delegate* unmanaged<uint, int, uint, nint, void> DrawElements;
    public static delegate* unmanaged<uint, uint> CreateShader;
    public static delegate* unmanaged<uint> CreateProgram;
    public static delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public static delegate* unmanaged<uint, uint, int*, void> GetShaderiv, GetProgramiv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog, GetProgramInfoLog;
    public static delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    public static delegate* unmanaged<int, float, void> Uniform1f;
    public static delegate* unmanaged<int, int, float*, void> Uniform2fv, Uniform3fv, Uniform4fv;
    public static delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv;
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexImage2D;
    public static delegate* unmanaged<uint, uint, int, void> TexParameteri;
    public static delegate* unmanaged<uint, uint, uint, uint, void> BlendFuncSeparate;
    public static delegate* unmanaged<byte, void> DepthMask;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<int, int, int, int, void> Viewport, Scissor;
    public static delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D;
    public static delegate* unmanaged<uint, uint, int, int, void> RenderbufferStorage;
    public static delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer;
    public static delegate* unmanaged<uint, uint> CheckFramebufferStatus;
    public static delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels;

    /// <summary>Takes the address of each function, whose name is that of its field with "gl" before it.</summary>
    public static void Load(Func<string, nint> find)
    {
        // Constants count as static fields too, so the type test is what keeps SetValue away from
        // them.
        foreach (FieldInfo field in typeof(Gl).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (field.FieldType.IsFunctionPointer)
                field.SetValue(null, find("gl" + field.Name));
    }

    /// <summary>Replaces all functions by ones that do nothing, so that a frame can be drawn, and measured, without a driver.</summary>
    public static void LoadNothing() => Load(static name => name switch
    {
        "glGetShaderiv" or "glGetProgramiv" => (nint)(delegate* unmanaged<uint, uint, int*, void>)&ReportSuccess,
        "glCheckFramebufferStatus" => (nint)(delegate* unmanaged<uint, uint>)&ReportComplete,
        _ => (nint)(delegate* unmanaged<void>)&DoNothing,
    });

    public static uint NewVertexArray() => New(GenVertexArrays);

    public static uint NewBuffer() => New(GenBuffers);

    public static uint NewTexture() => New(GenTextures);

    private static uint New(delegate* unmanaged<int, uint*, void> generate)
    {
        // After LoadNothing the call writes nothing, so the 0 set here is what comes back.
        uint id = 0;
        generate(1, &id);
        return id;
    }

    /// <summary>Feeds a buffer into a vertex attribute of the bound vertex array. Bytes count from 0 to 1.</summary>
    public static void Attach(uint buffer, uint location, int parts, uint kind, int stride = 0, int offset = 0)
    {
        // VertexAttribPointer takes its buffer from this binding and notes it in the bound vertex
        // array, so the binding comes first. The buffer stays bound afterwards, which
        // MeshBuffers.UpdateBones relies on to fill it.
        BindBuffer(ArrayBuffer, buffer);
        EnableVertexAttribArray(location);
        // A stride of 0 means that the values lie one right after the other, 12 bytes apart for
        // three floats. Only bytes are scaled, so a 255 arrives in the shader as 1.
        VertexAttribPointer(location, parts, kind, kind == UnsignedByte ? (byte)1 : (byte)0, stride, offset);
    }

    /// <summary>For how many elements a buffer is made that has to hold so many.</summary>
    public static int GetCapacity(int length) => (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(length, 64));

    /// <summary>Replaces a buffer's contents, and makes it larger where they don't fit.</summary>
    public static void Fill<T>(uint target, ReadOnlySpan<T> data, ref int capacity) where T : unmanaged
    {
        // The buffer that capacity belongs to must be bound to target. Capacity counts elements,
        // not bytes, and 0 means no memory yet.
        if (data.Length > capacity)
        {
            // With 100 vertices of 12 bytes and a capacity of 64, the new capacity is 128 and the
            // buffer gets 1536 bytes. Passing null only reserves them; the contents follow below.
            capacity = GetCapacity(data.Length);
            BufferData(target, (nint)capacity * sizeof(T), null, StaticDraw);
        }
        // Elements past the data keep their old values, so whoever draws must go by the mesh's own
        // counts. Empty data writes nothing.
        fixed (T* first = data)
            BufferSubData(target, 0, (nint)data.Length * sizeof(T), first);
    }

    /// <summary>
    /// It reads no arguments and writes through no pointer, so one function can stand in for many
    /// signatures.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void DoNothing()
    {
    }

    /// <summary>
    /// ShaderProgram throws on a status of 0, so compiling and linking have to report 1 here.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void ReportSuccess(uint id, uint what, int* status) => *status = 1;

    [UnmanagedCallersOnly]
    private static uint ReportComplete(uint target) => FramebufferComplete;
}
