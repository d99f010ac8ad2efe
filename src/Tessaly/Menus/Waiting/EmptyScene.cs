using Tessaly.Gameplay;
using Tessaly.Settings;

namespace Tessaly.Menus;

/// <summary>The template of the scene between menu and game: the menu is gone before the world takes its memory.</summary>
public static class EmptyScene
{
    public const string Name = Constants.Scenes.Empty;

    public static void Build() => new SceneObject(nameof(GameSceneLoader)).Add<GameSceneLoader>();
}
