using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Hud;

// What the overlay shows of the game: the aimed block, health and hunger, damage, and the fade between scenes.
public sealed partial class HUD
{
    private const float HighlightSeconds = 0.1f;
    private static readonly Color Red = new(1f, 0f, 0f);
    private Vector3i? _oldSelectPosition;
    private bool _isPlayerDamageShowing;

    /// <summary>True when the screen was last faded out.</summary>
    public bool Fade { get; private set; }

    /// <summary>It stands in the world, not in the overlay.</summary>
    private CubeCursor CubeCursor => field ??= CubeCursorTemplate.Instance.Clone<CubeCursor>();

    /// <summary>Covers the screen, or lets it appear again.</summary>
    public void Fading(bool fadeOut, float duration)
    {
        Fade = fadeOut;
        FadeObject.Duration = duration;
        FadeObject.Finished -= HideFade;
        Color clear = Color.White with { A = 0f };
        if (fadeOut)
        {
            FadeObject.SceneObject.SetActive(true);
            FadeObject.FadeTo(clear, Color.White);
        }
        else
        {
            FadeObject.Finished += HideFade;
            FadeObject.FadeTo(Color.White, clear);
        }
    }

    /// <summary>Puts the cursor on the aimed block; with cracks while it is dug.</summary>
    public void HighlightBlock(Map map, Ray ray, bool showBreak)
    {
        if (RayBoxCollision.Raycast(map, true, ray) is not { } cell)
        {
            HideCursor();
            return;
        }
        BlockData data = map.GetBlockData(cell);
        if (data.IsAir || map.GetBlock(cell) is not { } block)
            return;
        CubeCursor.SetLight(LightComputer.GetAimedBrightness(map, cell, ray));
        float digTime = Player.Instance!.Inventory.GetCurrentToolDigTime(block);
        if (_oldSelectPosition != cell)
            HideCursor();
        // Another block may have taken the place of the last one, or a hatch has opened.
        CubeCursor.SceneObject.LocalScale = block.GetCursorSize(data, map, cell);
        CubeCursor.SceneObject.LocalPosition = Vector3i.Map2ScenePosition(cell) + block.GetCursorCenterOffset(data, map, cell);
        if (!data.IsUndestroyable && (showBreak || _oldSelectPosition == null))
            CubeCursor.Show(showBreak, digTime);
        _oldSelectPosition = cell;
    }

    /// <summary>Takes the cursor away, unless the ray still meets its block.</summary>
    public void HideHighlightBlock(Map? map, Ray ray)
    {
        if (map == null || _oldSelectPosition == null || RayBoxCollision.Raycast(map, true, ray) != _oldSelectPosition)
            HideCursor();
    }

    /// <summary>Lets the screen flash red.</summary>
    public void OnPlayerDamaged()
    {
        if (_isPlayerDamageShowing)
            return;
        _isPlayerDamageShowing = true;
        DamageSprite.SceneObject.SetActive(true);
        DamageSprite.Finished += OnFlashed;
        DamageSprite.FadeTo(Red with { A = 0f }, Red with { A = 0.75f });
    }

    public void PlayerEntityHealthsChanged(int val)
    {
        LivesUI.SetValue(val, highLighted: true, isPoisoned: null);
        this.DelayedStart(() => LivesUI.SetValue(val, highLighted: false, isPoisoned: null), HighlightSeconds);
    }

    public void PlayerEntityFoodLevelChanged(short val) => HungerUI.SetValue(val, highLighted: false, isPoisoned: null);

    public void PlayerEntityPoisonChanged(bool poisoned, PlayerEntity player) => LivesUI.SetValue(player.Health, false, poisoned);

    public void PlayerEntityHungerChanged(bool isPoisoned, PlayerEntity player) => HungerUI.SetValue(player.FoodLevel, false, isPoisoned);

    private void HideFade()
    {
        FadeObject.Finished -= HideFade;
        FadeObject.SceneObject.SetActive(false);
    }

    private void HideCursor()
    {
        CubeCursor.Hide();
        _oldSelectPosition = null;
    }

    /// <summary>The flash fades the way it came.</summary>
    private void OnFlashed()
    {
        if (DamageSprite.Factor > 0f)
        {
            DamageSprite.PlayReverse();
            return;
        }
        DamageSprite.Finished -= OnFlashed;
        DamageSprite.SceneObject.SetActive(false);
        _isPlayerDamageShowing = false;
    }
}
