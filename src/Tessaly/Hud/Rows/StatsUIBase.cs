/*
 * Shows a number from 0 to 20 on ten sprites, two points to each. Creation runs AwakeInternal,
 * where a subclass sets its prefix and the sprites are collected; SetValue then only changes
 * picture names, so it must not be called earlier.
 */
using System.Globalization;
using Engine.Widgets;

namespace Tessaly.Hud;

/// <summary>A row of ten pictures that shows a value in halves.</summary>
public class StatsUIBase : Component
{
    private const int SpriteCount = 10;

    public Sprite[] Sprites { get; } = new Sprite[SpriteCount];

    public string SpritePrefix { get; protected set; } = "";

    public Sprite FirstSprite => Sprites[0];

    public virtual bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public Vector3 Scale
    {
        get => SceneObject.LocalScale;
        set => SceneObject.LocalScale = value;
    }

    public virtual void SetValue(int val) =>
        SetValue(val, SpritePrefix + "-full", SpritePrefix + "-half", SpritePrefix + "-empty");

    public void SetValue(int val, string fullName, string halfName, string emptyName)
    {
        // A value of 5 gives two full pictures (1 and 3 are below 5), one half (5 equals 5) and
        // seven empty ones.
        int halves = Math.Clamp(val, 0, 2 * Sprites.Length);
        for (int i = 0; i < Sprites.Length; i++)
            Sprites[i].SpriteName = 2 * i + 1 < halves ? fullName : 2 * i + 1 == halves ? halfName : emptyName;
    }

    /// <summary>
    /// Sealed, so subclasses hook in through AwakeInternal and must call its base, or the array
    /// stays empty.
    /// </summary>
    protected sealed override void OnCreated() => AwakeInternal();

    /// <summary>Finds the ten pictures by their names, "0" to "9".</summary>
    protected virtual void AwakeInternal()
    {
        // Children whose names are not plain digits are passed over, but a number above 9 would
        // fall outside the array.
        foreach (Sprite sprite in SceneObject.GetAllInChildren<Sprite>(includeInactive: true))
            if (int.TryParse(sprite.SceneObject.Name, NumberStyles.None, CultureInfo.InvariantCulture, out int place))
                Sprites[place] = sprite;
    }
}
