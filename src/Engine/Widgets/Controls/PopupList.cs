namespace Engine.Widgets;

/// <summary>Shows one of several texts and lets the player choose another from a list that opens.</summary>
public sealed class PopupList : Component
{
    private const int Inset = 6;
    private const int MaxRows = 8;
    private string _value = "";
    private SceneObject? _list;
    private TouchBox? _box;

    /// <summary>Shows the chosen text.</summary>
    public required Label Label { get; init; }

    /// <summary>The field that is clicked; the list opens beneath it, just as wide.</summary>
    public required Sprite Background { get; init; }

    public List<string> Items { get; } = [];

    public int FontSize { get; set; } = 20;

    public string ListSprite { get; set; } = "popup";

    public string RowSprite { get; set; } = "row-selected";

    /// <summary>The chosen text. Setting it raises <see cref="Changed"/> as well.</summary>
    public string Value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;
            _value = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    /// <summary>The place of the chosen text in the list, or -1.</summary>
    public int SelectedIndex
    {
        get => Items.IndexOf(_value);
        set => Value = Items[value];
    }

    public bool IsOpen => _list != null;

    public event Action<string>? Changed;

    /// <summary>The player clicked the field.</summary>
    public event Action? Clicked;

    /// <summary>The list opened (true) or closed.</summary>
    public event Action<bool>? Opened;

    /// <summary>Replaces the texts. The choice keeps its place, or is the first text; <see cref="Changed"/> is not raised.</summary>
    public void SetItems(IEnumerable<string> items)
    {
        int index = Math.Max(0, SelectedIndex);
        Items.Clear();
        Items.AddRange(items);
        _value = Items.ElementAtOrDefault(index) ?? "";
        Show();
    }

    public void Close()
    {
        if (_list == null)
            return;
        _list.Destroy();
        _list = null;
        Opened?.Invoke(false);
    }

    /// <summary>Whether an object lies in the list that is open.</summary>
    public bool IsInList(SceneObject? node) => _list != null && node?.IsWithin(_list) == true;

    protected override void OnEnabled()
    {
        _box = Background.SceneObject.GetOrAdd<TouchBox>();
        _box.IsClickedOnce = true;
        _box.Clicked += OnClicked;
        AtDisable(() => _box.Clicked -= OnClicked);
        _box.Hovered += OnHovered;
        AtDisable(() => _box.Hovered -= OnHovered);
        Show();
    }

    protected override void OnDisabled() => Close();

    protected internal override void OnFrame()
    {
        if (_list != null && Pointer.Selected != _box && !IsInList(Pointer.Selected?.SceneObject))
            Close();
    }

    private void OnClicked()
    {
        Clicked?.Invoke();
        if (IsOpen)
            Close();
        else if (Items.Count > 0)
            Open();
    }

    private void OnHovered(bool isHovered) => Background.Tint = isHovered ? new Color(1.16f, 1.16f, 1.16f) : Color.White;

    private void Show()
    {
        if (Label != null)
            Label.Text = _value;
    }

    private void Open()
    {
        int rowHeight = (int)(FontSize * 1.7f);
        int shown = Math.Min(Items.Count, MaxRows);
        int height = shown * rowHeight + 2 * Inset;
        Rect field = Background.LocalRect;
        Vector3 bottom = Background.SceneObject.ToWorld(new Vector3(field.X, field.Y, 0f));
        bool opensUp = bottom.Y - height * Background.SceneObject.Scale.Y < -Interface.Height * 0.5f;
        _list = new SceneObject("List", Background.SceneObject)
        {
            LocalPosition = new Vector3(field.X, opensUp ? field.YMax + height + 2f : field.Y - 2f, 0f),
        };
        _list.Add<Panel>().Depth = (Background.Panel?.Depth ?? 0) + 200;
        Sprite back = _list.Add<Sprite>();
        back.SpriteName = ListSprite;
        back.Pivot = Pivot.TopLeft;
        back.SetSize(Background.Width, height);
        _list.Add<TouchBox>();

        var rows = new SceneObject("Rows", _list);
        Panel panel = rows.Add<Panel>();
        panel.Depth = (Background.Panel?.Depth ?? 0) + 201;
        panel.Clips = true;
        panel.ClipSize = new Vector2(Background.Width - 2 * Inset, shown * rowHeight);
        panel.ClipCenter = new Vector2(Background.Width * 0.5f, -Inset - shown * rowHeight * 0.5f);
        ScrollView view = rows.Add<ScrollView>();
        for (int i = 0; i < Items.Count; i++)
            AddRow(rows, i, rowHeight);
        Opened?.Invoke(true);
        view.SetAmount(0f, Items.Count <= shown ? 0f : Math.Clamp((SelectedIndex - shown * 0.5f) / (Items.Count - shown), 0f, 1f));
    }

    private void AddRow(SceneObject rows, int index, int height)
    {
        string item = Items[index];
        var row = new SceneObject(item, rows) { LocalPosition = new Vector3(Inset, -Inset - index * height, 0f) };
        Sprite back = row.Add<Sprite>();
        back.SpriteName = RowSprite;
        back.Pivot = Pivot.TopLeft;
        back.SetSize(Background.Width - 2 * Inset, height);
        back.Color = Color.White.WithAlpha(item == _value ? 0.55f : 0f);
        TouchBox box = row.Add<TouchBox>();
        row.Add<DragRelay>();
        if (item == _value)
            Pointer.Selected = box;
        box.Hovered += isHovered => back.Color = Color.White.WithAlpha(isHovered ? 1f : item == _value ? 0.55f : 0f);
        box.Clicked += () =>
        {
            Close();
            Value = item;
        };

        Label text = new SceneObject("Label", row) { LocalPosition = new Vector3(10f, -height * 0.5f, 0f) }.Add<Label>();
        text.Font = Label.Font;
        text.FontSize = FontSize;
        text.HasOutline = true;
        text.Pivot = Pivot.Left;
        text.Depth = 1;
        text.MaxLines = 1;
        text.SetSize(Background.Width - 2 * Inset - 20, height);
        text.Fit = TextFit.Shrink;
        text.Text = item;
    }
}
