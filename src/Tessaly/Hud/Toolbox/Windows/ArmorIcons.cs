using Engine.Widgets;
using Tessaly.Blocks;

namespace Tessaly.Hud;

/// <summary>The four slots for what the player wears. An empty one shows the outline of what belongs there.</summary>
public sealed class ArmorIcons : Component
{
    public const string BackgroundIcon = "BackgroundIcon";

    public event Action<ToolBtn>? IconClicked;

    /// <summary>One for each <see cref="ArmorType"/>.</summary>
    public required IReadOnlyList<ToolBtn> Icons { get; init; }

    public void SetArmor(ItemStack stack, SpriteAtlas atlas, ArmorType type)
    {
        ToolBtn button = Icons[(int)type];
        button.Init(stack, atlas, count: 0);
        button.SceneObject.Find(BackgroundIcon)!.SetActive(false);
    }

    public void ClearIcon(ArmorType type) => ClearIcon(Icons[(int)type]);

    public static void ClearIcon(ToolBtn button)
    {
        button.Clear();
        button.SceneObject.Find(BackgroundIcon)!.SetActive(true);
    }

    public void OnIconClicked(ToolBtn button) => IconClicked?.Invoke(button);

    protected override void OnCreated()
    {
        foreach (ToolBtn button in Icons)
            button.Clicked += OnIconClicked;
    }
}
