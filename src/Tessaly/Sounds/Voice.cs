namespace Tessaly.Sounds;

/// <summary>The sounds of a kind of creature. Those that never attack have no sounds for it.</summary>
public sealed record Voice(AudioClip[] Idle, AudioClip[] Hurt, AudioClip[] Death, AudioClip[] Attack);
