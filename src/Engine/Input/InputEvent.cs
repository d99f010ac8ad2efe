namespace Engine;

/// <summary>What the player can do with the keyboard and the mouse.</summary>
internal enum InputKind
{
    KeyDown,
    KeyRepeat,
    KeyUp,
    Text,
    Wheel,
    Move,
    LeftDown,
    LeftUp,
    RightDown,
    RightUp,
}

/// <summary>One thing that the player did. Each kind fills in only what it needs.</summary>
internal readonly record struct InputEvent(InputKind Kind)
{
    public Key Key { get; init; }

    public string? Text { get; init; }

    public float Notches { get; init; }

    /// <summary>Where the pointer was, in pixels from the bottom left.</summary>
    public Vector2 Position { get; init; }

    /// <summary>How far a captured mouse moved.</summary>
    public Vector2 Movement { get; init; }

    /// <summary>The press of a button also brought the window to the front.</summary>
    public bool BringsWindow { get; init; }

    /// <summary>When it happened, in seconds on any clock.</summary>
    public double Time { get; init; }
}
