/*
 * Compiles two sources and links them into one program, or throws with the driver's log. The
 * driver reports failure only through a status that has to be asked for, so it is read after each
 * compile and after the link. Find then gives the place of a uniform in the finished program.
 */
using System.Text;

namespace Engine.Desktop;

/// <summary>A vertex and a fragment shader that were compiled together, and the places of their uniforms.</summary>
internal sealed unsafe class ShaderProgram
{
    public ShaderProgram(string name, string vertex, string fragment)
    {
        Id = Gl.CreateProgram();
        uint first = Compile(name, Gl.VertexShader, vertex);
        uint second = Compile(name, Gl.FragmentShader, fragment);
        Gl.AttachShader(Id, first);
        Gl.AttachShader(Id, second);
        Gl.LinkProgram(Id);
        int isLinked;
        Gl.GetProgramiv(Id, Gl.LinkStatus, &isLinked);
        if (isLinked == 0)
            throw new InvalidOperationException($"Shader {name}: {GetLog(Gl.GetProgramInfoLog, Id)}");
        // The linked program no longer needs them; the driver frees a shader once no program has
        // it attached.
        Gl.DeleteShader(first);
        Gl.DeleteShader(second);
    }

    public uint Id { get; }

    public int Find(string uniform)
    {
        // The driver reads up to a zero byte, which GetBytes doesn't add by itself. A uniform that
        // the shader doesn't use gives -1, which the Uniform functions ignore.
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + '\0'))
            return Gl.GetUniformLocation(Id, name);
    }

    private static uint Compile(string name, uint kind, string source)
    {
        uint shader = Gl.CreateShader(kind);
        byte[] text = Encoding.ASCII.GetBytes(source);
        int length = text.Length;
        fixed (byte* first = text)
        {
            byte* lines = first;
            Gl.ShaderSource(shader, 1, &lines, &length);
        }
        Gl.CompileShader(shader);
        int isCompiled;
        Gl.GetShaderiv(shader, Gl.CompileStatus, &isCompiled);
        return isCompiled != 0
            ? shader
            : throw new InvalidOperationException($"Shader {name}: {GetLog(Gl.GetShaderInfoLog, shader)}");
    }

    private static string GetLog(delegate* unmanaged<uint, int, int*, byte*, void> read, uint id)
    {
        byte[] text = new byte[4096];
        int length;
        fixed (byte* first = text)
            read(id, text.Length, &length, first);
        // Only the part that was written is decoded; a log longer than the array is cut off.
        return Encoding.UTF8.GetString(text, 0, length);
    }
}
