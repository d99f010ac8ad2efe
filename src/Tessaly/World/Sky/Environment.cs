/*
 * Each frame the block cell at the player's camera decides between air, water and lava, and on a
 * change SetEnvironment adjusts fog, background and clouds to match. The Light setter repaints the
 * same three for the environment last recorded, without touching the fog distances. Both take base
 * colours from tables indexed by EnvironmentType and scale them by the light. Init has to switch
 * the fog on and apply the first environment, because OnFrame acts only on a change and the
 * recorded value starts as air.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.World;

/// <summary>Gives sky, fog and clouds the colour of the time of day and of what surrounds the player's eyes.</summary>
public sealed class Environment : Component
{
    private const float WaterFogPart = 0.3f;
    private const float LavaFogEnd = 2f;
    private const float AirFogStartPart = 0.9f;

    /// <summary>
    /// These colours must stay above the two arrays: static fields are initialised in textual
    /// order, so an array placed first would be filled with unset colours.
    /// </summary>
    private static readonly Color BackgroundBaseColor = FromBytes(183, 212, 236);
    private static readonly Color InWaterBaseColor = FromBytes(107, 158, 158);
    private static readonly Color InLavaBaseColor = FromBytes(185, 50, 50);
    private static readonly Color CloudsBaseColor = FromBytes(255, 255, 255);
    private static readonly Color CloudsInWaterColor = FromBytes(98, 161, 161);

    // By EnvironmentType.
    private static readonly Color[] BackgroundColors = [BackgroundBaseColor, InWaterBaseColor, InLavaBaseColor];
    private static readonly Color[] CloudsColors = [CloudsBaseColor, CloudsInWaterColor, InLavaBaseColor];

    private float _light = 1f;
    private EnvironmentType _oldEnvironment = EnvironmentType.Air;

    public required CloudController Clouds { get; init; }

    /// <summary>Draws the sky behind everything.</summary>
    public required Camera BackgroundCamera { get; init; }

    public required SceneObject PlayerCamera { get; init; }

    public required Map Map { get; init; }

    public required SunController Sun { get; init; }

    public required MoonController Moon { get; init; }

    public required StarsController Stars { get; init; }

    /// <summary>The brightness of the day, from 0 to 1.</summary>
    public float Light
    {
        get => _light;
        set
        {
            _light = value;
            Clouds.Color = CloudsColor(_oldEnvironment);
            Fog.Color = FogColor(_oldEnvironment);
            BackgroundCamera.ClearColor = BackgroundColor(_oldEnvironment);
        }
    }

    /// <summary>
    /// Flowing and still liquid count alike, and every other id, solid blocks included, counts as
    /// air.
    /// </summary>
    public static EnvironmentType GetEnvironment(BlockData cell) => cell.Id switch
    {
        BlockSet.WATER_ID or BlockSet.STILL_WATER_ID => EnvironmentType.Water,
        BlockSet.LAVA_ID or BlockSet.STILL_LAVA_ID => EnvironmentType.Lava,
        _ => EnvironmentType.Air,
    };

    /// <summary>Creative worlds have no sun, moon and stars, since it is always day there.</summary>
    public void Init(bool isSurvivalMode)
    {
        Sun.SetActive(isSurvivalMode);
        Moon.SetActive(isSurvivalMode);
        Stars.SetActive(isSurvivalMode);
        Clouds.SetActive(OptionsStorage.EnableClouds);
        Fog.IsEnabled = true;
        FitFog();
    }

    /// <summary>Takes over the view distance of the options, also under water.</summary>
    public void FitFog() => SetEnvironment(_oldEnvironment);

    public Color CloudsColor(EnvironmentType et) => Dim(CloudsColors[(int)et]);

    public Color FogColor(EnvironmentType et) => Dim(BackgroundColors[(int)et]);

    public Color BackgroundColor(EnvironmentType et) => Dim(BackgroundColors[(int)et]);

    /// <summary>
    /// Leaves the recorded environment alone; OnFrame stores it after this call. An undefined value
    /// throws before anything has changed.
    /// </summary>
    public void SetEnvironment(EnvironmentType et)
    {
        float distance = OptionsStorage.FogDistance;
        switch (et)
        {
            case EnvironmentType.Lava:
                SetFog(0f, LavaFogEnd, isFlat: false);
                break;
            case EnvironmentType.Water:
                // With a fog distance of 100 the fog runs from 0 to 30 here, but from 90 to 100 in
                // air.
                SetFog(0f, distance * WaterFogPart, isFlat: false);
                break;
            case EnvironmentType.Air:
                SetFog(distance * AirFogStartPart, distance, isFlat: true);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(et));
        }
        Fog.Color = FogColor(et);
        BackgroundCamera.ClearColor = BackgroundColor(et);
        Clouds.IsVisible = et == EnvironmentType.Air;
        // Outside air the clouds take the background's own colour, and with IsVisible false they
        // get it without shading, so they blend into the backdrop.
        Clouds.Color = et == EnvironmentType.Air ? CloudsColor(et) : BackgroundColor(et);
        Logger.Log(Logger.LogComponents.Environment, "Set environment ", et.ToString());
    }

    protected override void OnFrame()
    {
        EnvironmentType et = GetEnvironment(Map.GetBlockData(Vector3i.Scene2MapPosition(PlayerCamera.Position)));
        if (et == _oldEnvironment)
            return;
        SetEnvironment(et);
        _oldEnvironment = et;
    }

    /// <summary>
    /// Fog's state is static and would otherwise stay on after this component is gone.
    /// </summary>
    protected override void OnDestroyed() => Fog.IsEnabled = false;

    private static void SetFog(float start, float end, bool isFlat)
    {
        Fog.Start = start;
        Fog.End = end;
        Fog.IsFlat = isFlat;
    }

    private static Color FromBytes(byte r, byte g, byte b) => new(r / 255f, g / 255f, b / 255f);

    /// <summary>
    /// Scales alpha together with the colour: at a light of 0.5, a red of 183 / 255, about 0.72,
    /// becomes 0.36.
    /// </summary>
    private Color Dim(Color color) => color * new Color(_light, _light, _light, _light);
}
