namespace Engine.Desktop;

/// <summary>
/// One of the shaders for meshes. They share their source: picture × vertex colour × material colour, with or without
/// fog, alpha test and bones.
/// </summary>
internal sealed class SurfaceShader
{
    // Places come relative to the camera: far from the origin, floats would be too coarse for the difference of two large ones.
    private const string Vertex = """
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        #ifdef BONES
        layout(location = 3) in float bone;
        uniform mat4 bones[BONES];
        #endif
        uniform mat4 model;
        uniform mat4 view;
        uniform vec4 uvPlace;
        uniform vec4 tint;
        uniform vec4 fogColor;
        uniform float fogDarkness;
        uniform float sight;
        out vec3 fog;
        out vec3 offset;
        out vec2 place;
        out vec4 light;
        void main()
        {
            vec4 point = vec4(position, 1.0);
        #ifdef BONES
            point.xyz = (bones[int(bone)] * point).xyz;
        #endif
            point = model * point;
            offset = point.xyz;
            place = uv * uvPlace.zw + uvPlace.xy;
            light = color * tint;
            float reached = clamp((color.a * 255.0 - DARK_ALPHA) / (255.0 - DARK_ALPHA), 0.0, 1.0) * tint.g;
            fog = fogColor.rgb * mix(1.0, reached, fogDarkness);
            gl_ClipDistance[0] = 1.0;
        #ifdef FOG
            // What is all fog would hide the low sun and the clouds behind it.
            gl_ClipDistance[0] = sight - length(offset.xz);
        #endif
        #ifdef CUTOUT
            // Right on a solid surface, as a door on a wall is, they give way instead of flickering with it.
            point.xyz *= 1.001;
        #endif
            gl_Position = view * point;
        }
        """;

    // The distance is taken for each pixel: taken at the corners, fog is wrong on large faces close by.
    private const string Fragment = """
        in vec3 fog;
        in vec3 offset;
        in vec2 place;
        in vec4 light;
        uniform sampler2D picture;
        uniform vec4 fogColor;
        uniform vec3 fogRange;
        out vec4 result;
        void main()
        {
            vec4 pixel = texture(picture, place);
            vec4 color = pixel * light;
        #ifdef FIGURE
            vec2 crumb = floor(place * vec2(textureSize(picture, 0)) / 2.0);
            if (light.a < 0.999 && light.a <= fract(sin(dot(crumb, vec2(0.731, 1.377))) * 917.3))
                discard;
            color.rgb = mix(color.rgb, pixel.rgb, min(1.0, (1.0 - pixel.a) * 4.0));
        #endif
        #ifdef CUTOUT
            if (color.a < 0.5)
                discard;
        #endif
        #ifndef BLENDED
            color.a = 1.0;
        #endif
        #ifdef FOG
            float clear = clamp((fogRange.y - length(offset * vec3(1.0, fogRange.z, 1.0))) / (fogRange.y - fogRange.x), 0.0, 1.0);
            color.rgb = mix(fog, color.rgb, mix(1.0, clear, fogColor.a));
        #endif
            result = color;
        }
        """;

    private readonly string[] _parts;

    private SurfaceShader(string name, SurfacePass pass, bool showsBack, params string[] parts)
    {
        Name = name;
        Pass = pass;
        ShowsBack = showsBack;
        _parts = parts;
        string defines = string.Concat(parts.Select(static part => $"#define {part}\n"));
        var program = new ShaderProgram(name, $"#version 330\n#define DARK_ALPHA {Fog.DarkAlpha}.0\n" + defines + Vertex, "#version 330\n" + defines + Fragment);
        Program = program.Id;
        Model = program.Find("model");
        Bones = program.Find("bones");
        View = program.Find("view");
        UVPlace = program.Find("uvPlace");
        Tint = program.Find("tint");
        FogColor = program.Find("fogColor");
        FogRange = program.Find("fogRange");
        FogDarkness = program.Find("fogDarkness");
        Sight = program.Find("sight");
    }

    public string Name { get; }

    public SurfacePass Pass { get; }

    /// <summary>True when faces show from behind too.</summary>
    public bool ShowsBack { get; }

    public uint Program { get; }

    /// <summary>The same shader for meshes with bones. Few need one, so it is compiled when it is first asked for.</summary>
    public SurfaceShader WithBones => field ??= new SurfaceShader(Name, Pass, ShowsBack, [.. _parts, $"BONES {SkinnedMeshRenderer.MaxBones}"]);

    public int Model { get; }

    public int Bones { get; }

    public int View { get; }

    public int UVPlace { get; }

    public int Tint { get; }

    public int FogColor { get; }

    public int FogRange { get; }

    public int FogDarkness { get; }

    public int Sight { get; }

    public static SurfaceShader[] CompileAll() =>
    [
        new(Shaders.Opaque, SurfacePass.Opaque, showsBack: false, "FOG"),
        new(Shaders.Figure, SurfacePass.Cutout, showsBack: false, "FOG", "FIGURE"),
        new(Shaders.Cutout, SurfacePass.Cutout, showsBack: true, "FOG", "CUTOUT"),
        new(Shaders.Blended, SurfacePass.Blended, showsBack: false, "FOG", "BLENDED"),
        new(Shaders.Sky, SurfacePass.Blended, showsBack: true, "BLENDED"),
    ];
}

/// <summary>What is drawn first within a layer.</summary>
internal enum SurfacePass
{
    Opaque,
    Cutout,
    Blended,
}
