using Engine.Widgets;

namespace Tessaly.Hud;

/// <summary>Keeps materials and an atlas of the interface from one scene to the next.</summary>
public sealed class MaterialHolder : Component
{
    public static MaterialHolder? Instance => One<MaterialHolder>.Instance;

    public required Material MyMaterial { get; init; }

    public required Material MyMaterialSprite { get; init; }

    public required SpriteAtlas MyAtlas { get; init; }

    protected override void OnCreated()
    {
        One.TryClaim(this);
        SceneObject.SurviveSceneLoads();
    }
}
