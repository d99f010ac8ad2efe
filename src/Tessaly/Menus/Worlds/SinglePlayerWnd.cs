using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The list of the player's worlds, newest first. Only the rows near the view exist, however long it is.</summary>
public sealed class SinglePlayerWnd : MenuPage
{
    public const int RowStep = 108;

    /// <summary>Rows beyond each end of the view, for the keys to move on to.</summary>
    private const int SpareRows = 1;

    private readonly Dictionary<string, Task<Texture?>> _mapScreenshotCache = [];
    private readonly List<SavedGameListItem> _rows = [];
    private List<SavedGame> _worlds = [];

    public enum Result
    {
        Cancel,
        NewGame,
        LoadLevel,
        DeleteGame,
        UploadOnline,
    }

    /// <summary>After the window has hidden itself.</summary>
    public event Action<Result>? Closed;

    public static bool IsShoving => WindowStack.IsShowing<SinglePlayerWnd>();

    public required UIScrollViewAdv ScrollView { get; init; }

    /// <summary>Stands in for all rows, so that the view knows how far it can move.</summary>
    public required Widget Extent { get; init; }

    /// <summary>Shows while there is no world.</summary>
    public required SceneObject EmptyNotice { get; init; }

    public required UIButtonAdv BackButton { get; init; }

    public required UIButtonAdv NewGameButton { get; init; }

    public IReadOnlyList<SavedGame> Worlds => _worlds;

    /// <summary>The row that was clicked last.</summary>
    public ListItem? SelectedItem { get; private set; }

    public void Close() => OnClosed(Result.Cancel);

    protected override void OnCreated()
    {
        Back = Close;
        BackButton.Clicked += Close;
        NewGameButton.Clicked += () => OnClosed(Result.NewGame);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ListWorlds(FileHelper.Instance!.GetSavedGames(onlyCreative: false));
        StartRoutine(AwaitFirst());
    }

    protected override void OnLateFrame() => ShowRows();

    protected override void OnDestroyed()
    {
        foreach (Task<Texture?> picture in _mapScreenshotCache.Values.Where(static picture => picture.IsCompleted))
            picture.Result?.Destroy();
    }

    /// <summary>Enter goes on in the world that was played last.</summary>
    public override void Confirm()
    {
        if (_worlds.Count == 0)
        {
            OnClosed(Result.NewGame);
            return;
        }
        ScrollView.ResetPosition();
        ShowRows();
        _rows[0].ButtonOnClick();
    }

    private void ListWorlds(List<SavedGame> worlds)
    {
        _worlds = worlds;
        EmptyNotice.SetActive(_worlds.Count == 0);
        ScrollView.VerticalBar!.SceneObject.SetActive(_worlds.Count * RowStep > ScrollView.Panel.ClipSize.Y);
        foreach (SavedGameListItem row in _rows)
            row.Enabled = false;
        Extent.Height = Math.Max(1, _worlds.Count * RowStep);
        // There may be fewer worlds than before.
        ScrollView.InvalidateBounds();
        ScrollView.RestrictWithinBounds(instant: true);
        ShowRows();
    }

    /// <summary>The player may be copying one into the folder. Whoever chose it before it is whole would play a damaged world.</summary>
    private IEnumerator<Wait?> AwaitFirst()
    {
        while (_worlds.Count == 0)
        {
            yield return Wait.RealSeconds(1);
            List<SavedGame> worlds = FileHelper.Instance!.GetSavedGames(onlyCreative: false);
            if (!worlds.Exists(static world => WorldFolders.HasChanged(world.RegionDirectory, TimeSpan.FromSeconds(3))))
                ListWorlds(worlds);
        }
    }

    /// <summary>Each row serves every so many worlds, in turn.</summary>
    private void ShowRows()
    {
        Rect view = ScrollView.Panel.ClipRect;
        int count = Math.Min(_worlds.Count, (int)view.Height / RowStep + 2 + 2 * SpareRows);
        int first = Math.Clamp((int)(-view.YMax / RowStep) - SpareRows, 0, _worlds.Count - count);
        while (_rows.Count < count)
            _rows.Add(MakeRow());
        for (int i = first; i < first + count; i++)
        {
            SavedGameListItem row = _rows[i % count];
            if (row.Enabled && ReferenceEquals(row.GetValue<SavedGame>(), _worlds[i]))
                continue;
            row.SceneObject.LocalPosition = new Vector3(view.Width * 0.5f, -(i + 0.5f) * RowStep, 0f);
            row.Enabled = true;
            row.Init(_worlds[i]);
        }
    }

    private SavedGameListItem MakeRow()
    {
        SavedGameListItem row = WorldTemplates.BuildRow(ScrollView.SceneObject, _mapScreenshotCache);
        row.OnClick += item => Select(item, Result.LoadLevel);
        row.OnDeleteClick += item => Select(item, Result.DeleteGame);
        row.OnUploadOnlineButtonClick += item => Select(item, Result.UploadOnline);
        return row;
    }

    private void Select(ListItem row, Result result)
    {
        SelectedItem = row;
        if (result == Result.LoadLevel)
            Globals.WorldName = row.Text;
        OnClosed(result);
    }

    private void OnClosed(Result result)
    {
        Enabled = false;
        Closed?.Invoke(result);
    }
}
