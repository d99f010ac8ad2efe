using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>
/// The slot that shows a stack, everywhere in the toolbox. It never changes the stack: its owners handle taps and holds.
/// </summary>
public sealed partial class ToolBtn : Component
{
    private const int MaxCount = 99;
    private static readonly Color LeftLight = new(0.78f, 0.78f, 0.78f);
    private static readonly Color RightLight = new(0.63f, 0.63f, 0.63f);
    private static readonly Color Yellow = new(1f, 0.92156863f, 0.015686275f);
    private PressScale? _pressScale;
    private Routine? _blink;
    private Vector3 _leftLocalPosition;
    private Vector3 _rightLocalPosition;
    private Vector3 _topLocalPosition;
    private int _scaleY;
    private float _initialDurabilitySpriteScaleX;

    /// <summary>False for a slot that only shows something.</summary>
    public bool IsTouchable { get; init; } = true;

    public required Sprite BackgroudSprite { get; init; }

    public required Label CountLbl { get; init; }

    /// <summary>The bar that shows the wear of a tool.</summary>
    public Sprite? DurabilitySprite { get; init; }

    /// <summary>Shows that the slot is selected.</summary>
    public required Sprite FrameSprite { get; init; }

    /// <summary>The picture of a flat item.</summary>
    public required Sprite Icon { get; init; }

    public required SceneObject IconContainer { get; init; }

    /// <summary>The front of a block, seen at the left.</summary>
    public required Sprite IconLeft { get; init; }

    public required Sprite IconRight { get; init; }

    public required Sprite IconTop { get; init; }

    /// <summary>Rises while the slot is held.</summary>
    public Sprite? ProgressSprite { get; init; }

    /// <summary>The very stack that is shown, or null.</summary>
    public ItemStack? ItemStack { get; private set; }

    /// <summary>The name of the item that was shown last.</summary>
    public string Name { get; private set; } = "";

    public bool Selected
    {
        get => FrameSprite.SceneObject.IsActiveSelf;
        set => FrameSprite.SceneObject.SetActive(value);
    }

    /// <summary>One item needs no number.</summary>
    public byte Count
    {
        set
        {
            if (value < 2)
                CountLbl.SceneObject.SetActive(false);
            else
                SetCountLabelText(value.ToString());
        }
    }

    /// <summary>The size of the slot. Its parts follow.</summary>
    public Vector2 Scale
    {
        get => BackgroudSprite.GetVector2Scale();
        set => Resize(value.X / BackgroudSprite.Width);
    }

    public void Init(ItemStack stack, SpriteAtlas atlas, byte count, float alpha = 1f)
    {
        Take(stack);
        Name = stack.ItemName;
        Count = Math.Min(count, (byte)MaxCount);
        bool isCube = stack.Item?.BlockType == BlockType.Cube;
        Show(Icon, !isCube, atlas, Name, Color.White.WithAlpha(alpha));
        Show(IconLeft, isCube, atlas, Name, LeftLight.WithAlpha(alpha));
        Show(IconRight, isCube, atlas, Name + IconAtlases.Left, RightLight.WithAlpha(alpha));
        Show(IconTop, isCube, atlas, Name + IconAtlases.Top, Color.White.WithAlpha(alpha));
        if (isCube)
            SetCubeHeight(BlockSet.Instance[stack.ItemId]?.IconLocalYScale ?? 1f);
        RefreshDurability();
    }

    public void Clear()
    {
        Take(null);
        Count = 0;
        DisableDurabilityProgress();
        ProgressSprite?.SceneObject.SetActive(false);
        Icon.IsEnabled = IconLeft.IsEnabled = IconRight.IsEnabled = IconTop.IsEnabled = false;
    }

    public void SetCountLabelText(string text)
    {
        CountLbl.Text = text;
        CountLbl.SceneObject.SetActive(true);
    }

    /// <summary>Draws the eye to the slot.</summary>
    public void Blink()
    {
        _blink?.Stop();
        _blink = StartRoutine(BlinkTwice());
    }

    public void RefreshDurability()
    {
        if (ItemStack is not { } stack || DurabilitySprite is not { } bar)
            return;
        if (!stack.IsItemDamaged)
        {
            DisableDurabilityProgress();
            return;
        }
        float left = (float)stack.ItemDurability / stack.MaxDurability;
        bar.SceneObject.SetActive(true);
        // A tool that is about to break must not look like a new one, which has no bar.
        bar.Width = Math.Max(bar.Height, (int)(_initialDurabilitySpriteScaleX * left));
        bar.Color = left < 0.2f ? new Color(1f, 0f, 0f) : left < 0.5f ? Yellow : new Color(0f, 1f, 0f);
    }

    public void DisableDurabilityProgress() => DurabilitySprite?.SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        _scaleY = IconLeft.Height;
        _leftLocalPosition = IconLeft.SceneObject.LocalPosition;
        _rightLocalPosition = IconRight.SceneObject.LocalPosition;
        _topLocalPosition = IconTop.SceneObject.LocalPosition;
        _initialDurabilitySpriteScaleX = DurabilitySprite?.Width ?? 0;
        _initialProgressHeight = ProgressSprite?.Height ?? 0;
        _pressScale = SceneObject.Get<PressScale>();
        if (IsTouchable)
            ListenToTouches();
    }

    protected override void OnDisabled()
    {
        _blink?.Stop();
        BackgroudSprite.Color = FrameSprite.Color = Color.White;
        ForgetTouch();
    }

    protected override void OnDestroyed() => Take(null);

    private void Take(ItemStack? stack)
    {
        if (ItemStack == stack)
            return;
        // What was pressed is gone: letting go must not move what took its place.
        ForgetTouch();
        if (ItemStack != null)
            ItemStack.ItemDamaged -= RefreshDurability;
        ItemStack = stack;
        if (stack != null)
            stack.ItemDamaged += RefreshDurability;
    }

    private static void Show(Sprite sprite, bool isShown, SpriteAtlas atlas, string name, Color color)
    {
        sprite.IsEnabled = isShown;
        sprite.Atlas = atlas;
        sprite.SpriteName = name;
        sprite.Color = color;
    }

    /// <summary>A lower block has shorter sides, and its top comes down with them.</summary>
    private void SetCubeHeight(float height)
    {
        float missing = MathF.Abs(1f - height) * _scaleY;
        Place(IconLeft, _leftLocalPosition, -Vector3.UnitY * (missing * 0.5f));
        Place(IconRight, _rightLocalPosition, -Vector3.UnitY * (missing * 0.5f));
        Place(IconTop, _topLocalPosition, Vector3.UnitZ * missing);
        IconLeft.Height = IconRight.Height = (int)(height * _scaleY);
    }

    /// <summary>Moves a face along its own axes. The icon stays flat, so that it never reaches before the count.</summary>
    private static void Place(Sprite face, Vector3 home, Vector3 shift)
    {
        SceneObject node = face.SceneObject;
        Vector3 moved = home + Vector3.Transform(shift, node.LocalRotation);
        node.LocalPosition = moved with { Z = home.Z };
    }

    private void Resize(float factor)
    {
        // The effect goes back to the size at which it was switched on.
        if (_pressScale != null)
            _pressScale.IsEnabled = false;
        BackgroudSprite.SetVector2Scale(factor);
        IconContainer.LocalScale = new Vector3(MathF.Round(factor * IconContainer.LocalScale.X, 2));
        CountLbl.SceneObject.LocalScale *= factor;
        CountLbl.SceneObject.LocalPosition *= factor;
        FrameSprite.SetVector2Scale(factor);
        if (DurabilitySprite is { } bar)
        {
            bar.SetSize((int)(_initialDurabilitySpriteScaleX * factor), (int)MathF.Ceiling(bar.Height * factor));
            bar.SceneObject.LocalPosition *= factor;
            _initialDurabilitySpriteScaleX = bar.Width;
            RefreshDurability();
        }
        if (ProgressSprite is { } progress)
        {
            _initialProgressHeight = (int)(_initialProgressHeight * factor);
            progress.SetSize((int)(progress.Width * factor), _initialProgressHeight);
            progress.SceneObject.LocalPosition *= factor;
        }
        if (_pressScale != null)
            _pressScale.IsEnabled = true;
    }

    private IEnumerator<Wait?> BlinkTwice()
    {
        for (int i = 0; i < 4; i++)
        {
            BackgroudSprite.Color = FrameSprite.Color = Color.White.WithAlpha(i % 2);
            yield return Wait.Seconds(0.1);
        }
    }
}
