namespace Engine;

/// <summary>The monitor that shows the window.</summary>
public interface IDisplay
{
    bool IsFullScreen { get; set; }

    /// <summary>The width of its finest resolution, in pixels.</summary>
    int LargestWidth { get; }
}
