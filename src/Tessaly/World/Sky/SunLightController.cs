namespace Tessaly.World;

/// <summary>Dims the light of the sky with the time of day. Creative worlds stay in daylight.</summary>
public sealed class SunLightController
{
    private const int NightOffset = -11;
    private const int TicksPerLevel = 200;

    private readonly Map _map;
    private readonly Environment _environment;
    private readonly TimeController _timer;

    static SunLightController() => Application.Stopped += static () => CurrentLightLevelOffset = 0;

    /// <summary>Starts a game in full daylight.</summary>
    public SunLightController(Map map, Environment environment, TimeController timer)
    {
        ArgumentNullException.ThrowIfNull(map);
        ArgumentNullException.ThrowIfNull(environment);
        ArgumentNullException.ThrowIfNull(timer);
        _map = map;
        _environment = environment;
        _timer = timer;
        CurrentLightLevelOffset = 0;
    }

    /// <summary>What the time of day takes from every sky level: 0 by day, -11 at night.</summary>
    public static int CurrentLightLevelOffset { get; internal set; }

    /// <summary>Gives the new offset.</summary>
    public event Action<int>? CurrentLightLevelOffsetChanged;

    /// <summary>The offset at a time of day.</summary>
    public static int GetLightOffset(int dayTicks) => dayTicks switch
    {
        < TimeController.EveningStart => 0,
        < TimeController.NightStart => (11800 - dayTicks) / TicksPerLevel,
        < TimeController.MorningStart => NightOffset,
        _ => (dayTicks - 22000) / TicksPerLevel + NightOffset,
    };

    public int GetLightOffset() => GetLightOffset(_timer.DayTicks);

    /// <summary>Lets day and night follow the clock. A world that is entered at night is dark from the start.</summary>
    public void SubscribeForTicks()
    {
        _timer.Tick += OnTick;
        OnTick();
    }

    public void UpdateLighting(int offset)
    {
        CurrentLightLevelOffset = offset;
        CurrentLightLevelOffsetChanged?.Invoke(offset);
        UpdateMap();
        LightComputer.SetUnknownLightIntensity(offset);
        _environment.Light = LightComputer.GetLightIntensity(offset);
    }

    /// <summary>Asks for new colours on every mesh of the map, also on those under way: they may have read the old light.</summary>
    public void UpdateMap()
    {
        foreach (Chunk? chunk in _map)
            foreach (Chunklet chunklet in chunk?.Chunklets ?? [])
                if (chunklet.IsBuilding || !chunklet.IsMeshEmpty)
                    chunklet.TryMark(DirtyStatus.LightDirty);
    }

    private void OnTick()
    {
        int offset = GetLightOffset();
        if (offset != CurrentLightLevelOffset)
            UpdateLighting(offset);
    }
}
