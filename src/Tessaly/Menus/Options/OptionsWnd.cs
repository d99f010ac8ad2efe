/*
 * Runs the options window: a tab shows one group of rows, a click or a slider writes its setting
 * to OptionsStorage, and Init then reads the stored values back into the rows. Click handlers of
 * rows are wrapped in Refreshing, which adds the sound and that second reading, or in Guarded,
 * which also ignores the click while a DefaultWnd is showing. Name and skin are asked for in other
 * windows, which report back through SetName and the Closed event of the skin list.
 */
using System.Globalization;
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The settings, one group at a time. Every row stores its value at once, and all rows then show what is stored.</summary>
public sealed class OptionsWnd : MenuPage
{
    private const float Darkest = 0.8f;
    /// <summary>
    /// Slider positions 0 to 1 become 0.8 to 0.845. That is nine steps of 0.005, hence ten
    /// positions and the numbers 1 to 10.
    /// </summary>
    private const float BrightnessRange = 0.045f;
    private const float BrightnessStep = 0.005f;
    private const int BrightnessSteps = 10;
    /// <summary>
    /// Switching the sound on stores this volume; the one from before isn't kept.
    /// </summary>
    private const float SoundVolume = 0.3f;
    private const float UncoveredScale = 1.2f;
    private SkinListWnd? _skinListWnd;
    /// <summary>
    /// True while Init fills the rows. Without it, a slider set by Init would store its value and
    /// start Init again.
    /// </summary>
    private bool _isRefreshing;

    /// <summary>
    /// The values serve as indexes into Groups, so their order and the start at 0 matter.
    /// </summary>
    public enum OptionsGroupType : byte
    {
        Multiplayer,
        GraphicsAndSound,
        Controls,
        TexturePack,
    }

    /// <summary>The player has left the options.</summary>
    public event Action? Closed;

    public static bool IsShowing => WindowStack.IsShowing<OptionsWnd>();

    public required Sprite Background { get; init; }

    public required SceneObject GroupTable { get; init; }

    /// <summary>In the order of <see cref="OptionsGroupType"/>.</summary>
    public required IReadOnlyList<(SceneObject Rows, UIButtonAdv Button)> Groups { get; init; }

    public required UIButtonAdv BackBtn { get; init; }

    public required OptionWndItem ParentalControlOption { get; init; }

    public required OptionWndItem Skin { get; init; }

    public required OptionWndItem Username { get; init; }

    public required OptionWndItem Sound { get; init; }

    /// <summary>The view distance; a running game can't change it.</summary>
    public required OptionWndItem? ChunkLoadRadius { get; init; }

    public required OptionWndItem EnableClouds { get; init; }

    public required OptionWndItem DarkAreaBrightness { get; init; }

    public required OptionWndItem LockScreenOrientation { get; init; }

    public required OptionWndItem InvertYAxis { get; init; }

    /// <summary>The layout for the left hand.</summary>
    public required OptionWndItem Help { get; init; }

    public required OptionWndItem SplitControls { get; init; }

    public required OptionWndItem AutoJump { get; init; }

    public required OptionWndItem HideMovePad { get; init; }

    /// <summary>In the order of <see cref="AtlasTypeEnum"/>.</summary>
    public required IReadOnlyList<TextureOptionWndItem> Packs { get; init; }

    /// <summary>
    /// Made on first use and hung beside this window, not in it, so the window must have a parent
    /// by then.
    /// </summary>
    public Prompts Prompts => field ??= new Prompts(SceneObject.Parent!);

    public ParentalEntry Parental => field ??= new ParentalEntry(this);

    /// <summary>
    /// Init shows what Get returns, and a click stores the opposite through Set, so a new switch
    /// needs a line here besides its row. Rows with IsGuarded set take no click while a DefaultWnd
    /// is showing.
    /// </summary>
    private (OptionWndItem Row, bool IsGuarded, Func<bool> Get, Action<bool> Set)[] Switches => field ??=
    [
        (InvertYAxis, true, static () => OptionsStorage.InvertYAxis, static on => OptionsStorage.InvertYAxis = on),
        (Sound, true, static () => OptionsStorage.IsSoundEnabled, static on => OptionsStorage.SoundVolume = on ? SoundVolume : 0f),
        (Help, true, static () => OptionsStorage.IsLeftHandedMode, static on => OptionsStorage.IsLeftHandedMode = on),
        (SplitControls, true, static () => OptionsStorage.IsSplitControlMode, static on => OptionsStorage.IsSplitControlMode = on),
        (EnableClouds, false, static () => OptionsStorage.EnableClouds, static on => OptionsStorage.EnableClouds = on),
        (LockScreenOrientation, false, static () => OptionsStorage.LockScreenOrientation, static on => OptionsStorage.LockScreenOrientation = on),
        (HideMovePad, false, static () => OptionsStorage.HideMovePad, static on => OptionsStorage.HideMovePad = on),
        (AutoJump, false, static () => OptionsStorage.Autojump, static on => OptionsStorage.Autojump = on),
    ];

    private static int RadiusSteps => OptionsStorage.MaxChunkRadius - OptionsStorage.MinChunkRadius + 1;

    /// <summary>Leaves the options, unless a window of the kit waits for an answer.</summary>
    public void Close()
    {
        if (DefaultWnd.IsShowing)
            return;
        ChunkLoadRadius?.IsHighlighted = false;
        Preferences.Save();
        // Comes before Closed is raised, so that a handler finds the window already off.
        Enabled = false;
        Closed?.Invoke();
    }

    /// <summary>Hides the options and every window that they lead to, without raising <see cref="Closed"/>.</summary>
    public void HideAll()
    {
        Parental.Hide();
        Prompts.Hide();
        _skinListWnd?.SetEnabledState(false);
        Enabled = false;
    }

    public void EnableBackground() => Background.SceneObject.SetActive(true);

    public void OpenViewDistanceSlider()
    {
        // Enabling comes first: OnEnabled opens the multiplayer group, which would otherwise undo
        // the choice of the next line.
        Enabled = true;
        OpenGroup(OptionsGroupType.GraphicsAndSound);
        ChunkLoadRadius?.IsHighlighted = true;
    }

    public void OpenGroup(OptionsGroupType group)
    {
        for (int i = 0; i < Groups.Count; i++)
        {
            Groups[i].Rows.SetActive(i == (int)group);
            Groups[i].Button.SetFace(i == (int)group ? "button-blue" : "button-quiet");
        }
    }

    /// <summary>Shows in every row what is stored.</summary>
    public void Init()
    {
        // Sliders report a value that the code sets as well.
        _isRefreshing = true;
        ParentalControlOption.SetIcon(OptionsStorage.EnableChat ? "OptItem_ParentaControl_Unlock" : "OptItem_ParentaControl_Lock");
        Username.SetValue(OptionsStorage.PlayerName);
        foreach ((OptionWndItem row, _, Func<bool> get, _) in Switches)
            row.SetValue(get());
        int radius = OptionsStorage.ChunkletLookRadius;
        // The lowest radius gives 0 and the highest 1. With a single possible radius the divisor
        // would be 0, so the position is then fixed at 0.
        ShowSlider(ChunkLoadRadius, RadiusSteps > 1 ? (radius - OptionsStorage.MinChunkRadius) / (RadiusSteps - 1f) : 0f, radius);
        float brightness = OptionsStorage.DarkAreaBrightness - Darkest;
        // A stored 0.82 lies 0.02 above the darkest and shows as 1 + 4 = 5. Rounding is needed
        // because the float quotient may fall just short of 4.
        ShowSlider(DarkAreaBrightness, brightness / BrightnessRange, 1 + (int)MathF.Round(brightness / BrightnessStep));
        for (int i = 0; i < Packs.Count; i++)
            Packs[i].SetValue(i == (int)OptionsStorage.TexturePack);
        _isRefreshing = false;
    }

    protected override void OnCreated()
    {
        Back = Close;
        DefaultButton = BackBtn;
        BackBtn.Clicked += Guarded(Close);
        ParentalControlOption.Clicked += Guarded(Parental.Start);
        Username.Clicked += Guarded(AskForName);
        Skin.Clicked += Guarded(ShowSkins);
        // The new value comes from what is stored at the moment of the click, not from what the
        // row shows.
        foreach ((OptionWndItem row, bool isGuarded, Func<bool> get, Action<bool> set) in Switches)
            row.Clicked += isGuarded ? Guarded(() => set(!get())) : Refreshing(() => set(!get()));
        foreach ((int index, (_, UIButtonAdv button)) in Groups.Index())
            button.Clicked += FrontLook.WithClick(() => OpenGroup((OptionsGroupType)index));
        foreach ((int index, TextureOptionWndItem pack) in Packs.Index())
            pack.Clicked += Refreshing(() => OptionsStorage.TexturePack = (AtlasTypeEnum)index);
        WireSlider(DarkAreaBrightness, BrightnessSteps, static at => OptionsStorage.DarkAreaBrightness = Darkest + at * BrightnessRange);
        WireSlider(ChunkLoadRadius, RadiusSteps,
            static at => OptionsStorage.ChunkletLookRadius = (int)(OptionsStorage.MinChunkRadius + at * RadiusSteps));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OpenGroup(OptionsGroupType.Multiplayer);
        // The figure is set here and not in Init, so a click on some other row doesn't set it
        // again. A change of skin still shows, as closing the skin list enables this window.
        Skin.SetValue(OptionsStorage.Skin);
        Init();
        // Applies the scale at once instead of waiting for the next frame.
        OnFrame();
    }

    protected override void OnFrame() => GroupTable.LocalScale = new Vector3(AdsManager.IsBanneCoverShoven ? 1f : UncoveredScale);

    private static void ShowSlider(OptionWndItem? row, float position, int number)
    {
        row?.SetValue(position);
        row?.ValueLabel!.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    private Action Refreshing(Action action) => () =>
    {
        Audio.PlayButtonClick();
        action();
        Init();
    };

    private Action Guarded(Action action) => () =>
    {
        // Checked at the click, not when the handler is wired.
        if (!DefaultWnd.IsShowing)
            Refreshing(action)();
    };

    private void WireSlider(OptionWndItem? row, int steps, Action<float> store)
    {
        // A running game has no row for the view distance, and then nothing is wired.
        if (row?.Slider is not { } slider)
            return;
        slider.Steps = steps;
        slider.Changed += position =>
        {
            if (_isRefreshing)
                return;
            store(position);
            Init();
        };
    }

    private void AskForName() => Prompts.AskText(
        Language.Get("OptionsWnd_USERNAME"), null, SetName,
        text: OptionsStorage.PlayerName, maxChars: Constants.InputMaxLengths.PlayerName);

    private void SetName(string name)
    {
        name = name.Trim();
        // Comes before the check of the letters, so a stored name that would fail it can still be
        // confirmed unchanged.
        if (name.Length == 0 || name == OptionsStorage.PlayerName)
            return;
        if (!StringUtils.IsPlayerName(name))
        {
            Prompts.Tell(LangResources.Messages.EnterNameInput, LangResources.Messages.EnglishOnly);
            return;
        }
        OptionsStorage.PlayerName = name;
        // The answer comes through a callback, so the rows are refreshed here and not left to the
        // click that opened the prompt.
        Init();
    }

    private void ShowSkins()
    {
        if (_skinListWnd == null)
        {
            _skinListWnd = SkinTemplates.SkinList.CloneHidden<SkinListWnd>(
                SceneObject.Parent, window => window.Closed += _ => Enabled = true);
            // The list hangs on the parent and not on this window, so it has to be destroyed
            // separately when the window ends.
            AtEnd(_skinListWnd.SceneObject.Destroy);
        }
        Enabled = false;
        _skinListWnd.Show("", false);
    }
}
