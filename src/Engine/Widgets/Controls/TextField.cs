namespace Engine.Widgets;

/// <summary>
/// A field that the player writes into while it is selected: with a caret, a selection, the clipboard, and dots for passwords.
/// </summary>
public sealed class TextField : Component
{
    private const char PasswordDot = '\u2022';
    private readonly List<Action> _submitted = [];
    private readonly TextLayout _measure = new();
    private string _value = "";
    private string _placeholder = "";
    private TouchBox? _box;
    private bool _hasFocus;
    private TextMarks? _marks;
    private int _caret;
    private int _anchor;
    private int _firstShown;
    private int _topLine;

    /// <summary>Shows the text; its size is the space for it.</summary>
    public required Label Label { get; init; }

    public string Value
    {
        get => _value;
        set
        {
            string text = Letters.Clean(value ?? "", HasLines);
            if (CharacterLimit > 0)
                text = Letters.Cut(text, CharacterLimit);
            _caret = _anchor = text.Length;
            SetValue(text);
        }
    }

    /// <summary>Shown until something is written.</summary>
    public string Placeholder
    {
        get => _placeholder;
        set
        {
            _placeholder = value ?? "";
            Show();
        }
    }

    /// <summary>How many characters fit in; 0 or less sets no limit. A letter that would fit in only in part stays out.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Hides the text behind dots and keeps it to one line.</summary>
    public bool IsPassword { get; set; }

    public bool IsMultiLine { get; set; }

    public KeyboardKind Keyboard { get; set; }

    public Color TextColor
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = Color.White;

    public Color PlaceholderColor { get; set; } = new(1f, 1f, 1f, 0.45f);

    /// <summary>True while the keys write into this field.</summary>
    public bool IsSelected
    {
        get => _box != null && Pointer.Selected == _box;
        set
        {
            if (value && IsLive)
                Pointer.Selected = _box;
            else if (!value && IsSelected)
                Pointer.Selected = null;
        }
    }

    /// <summary>False keeps clicks from selecting the field.</summary>
    public bool IsTouchable
    {
        get => _box?.IsEnabled ?? true;
        set
        {
            if (_box != null)
                _box.IsEnabled = value;
        }
    }

    /// <summary>Somebody listens for Enter in this field.</summary>
    public bool IsSubmitting => _submitted.Count > 0;

    public event Action<bool>? SelectionChanged;

    public event Action<string>? Changed;

    /// <summary>Calls the action when the player presses Enter. Adding it again changes nothing.</summary>
    public void AddSubmit(Action action)
    {
        if (!_submitted.Contains(action))
            _submitted.Add(action);
    }

    public void RemoveSubmit(Action action) => _submitted.Remove(action);

    /// <summary>Marks the whole text, so that the player can write over it at once.</summary>
    public void SelectAll()
    {
        _anchor = 0;
        MoveCaret(_value.Length, keepsAnchor: true);
    }

    /// <summary>What is marked, to be copied or written over.</summary>
    public string SelectedText => _value[SelectionStart..SelectionEnd];

    internal int SelectionStart => Math.Min(_caret, _anchor);

    internal int SelectionEnd => Math.Max(_caret, _anchor);

    internal int Caret => _caret;

    /// <summary>The first letter of the value that fits into view.</summary>
    internal int FirstShown => _firstShown;

    private bool HasLines => IsMultiLine && !IsPassword;

    private int LetterBefore => Letters.GapAt(_value, _caret - 1);

    private int LetterAfter => Letters.GapAfter(_value, _caret);

    protected override void OnEnabled()
    {
        _box = SceneObject.GetOrAdd<TouchBox>();
        _box.Selected += OnSelected;
        AtDisable(() => _box.Selected -= OnSelected);
        _box.Pressed += OnPressed;
        AtDisable(() => _box.Pressed -= OnPressed);
        _box.Dragged += OnDragged;
        AtDisable(() => _box.Dragged -= OnDragged);
        Label.HasTags = false;
        Label.Fit = TextFit.Clamp;
        if (_marks == null)
        {
            var marks = new SceneObject("Marks", Label.SceneObject);
            _marks = marks.Add(new TextMarks(this));
            _marks.Depth = Label.Depth + 1;
        }
        Show();
    }

    protected override void OnDisabled()
    {
        IsSelected = false;
        // A field that goes with its whole scene isn't told that it lost the pointer.
        if (_hasFocus)
            OnSelected(false);
    }

    protected internal override void OnFrame()
    {
        if (!IsSelected)
            return;
        ReadShortcuts();
        ReadKeys();
        if (Input.TypedText.Length > 0)
            Insert(Input.TypedText);
        if (Input.WentDown(Key.Enter) || Input.WentDown(Key.KeypadEnter))
            Submit();
    }

    private static bool HasShift => Input.IsDown(Key.LeftShift) || Input.IsDown(Key.RightShift);

    private static bool HasControl => Input.IsDown(Key.LeftControl) || Input.IsDown(Key.RightControl);

    private void Submit()
    {
        if (HasLines && HasShift)
        {
            Insert("\n");
            return;
        }
        foreach (Action action in _submitted.ToArray())
            action();
    }

    private void ReadShortcuts()
    {
        if (!Input.IsShortcut)
            return;
        if (Input.WentDown(Key.A))
            SelectAll();
        // A password leaves the field by no road.
        if (!IsPassword && SelectedText.Length > 0 && (Input.WentDown(Key.C) || Input.WentDown(Key.X)))
        {
            Input.Clipboard = SelectedText;
            if (Input.WentDown(Key.X))
                Insert("");
        }
        if (Input.WasRepeated(Key.V))
            Insert(Input.Clipboard);
    }

    private void ReadKeys()
    {
        if (Input.WasRepeated(Key.Left))
            MoveCaret(HasControl ? FindWord(-1) : SelectedText.Length > 0 && !HasShift ? SelectionStart : LetterBefore, HasShift);
        if (Input.WasRepeated(Key.Right))
            MoveCaret(HasControl ? FindWord(1) : SelectedText.Length > 0 && !HasShift ? SelectionEnd : LetterAfter, HasShift);
        if (Input.WasRepeated(Key.Up) && HasLines)
            MoveLine(1f);
        if (Input.WasRepeated(Key.Down) && HasLines)
            MoveLine(-1f);
        if (Input.WentDown(Key.Home))
            MoveCaret(0, HasShift);
        if (Input.WentDown(Key.End))
            MoveCaret(_value.Length, HasShift);
        if (Input.WasRepeated(Key.Backspace))
            Delete(HasControl ? FindWord(-1) : LetterBefore);
        if (Input.WasRepeated(Key.Delete))
            Delete(HasControl ? FindWord(1) : LetterAfter);
    }

    private void MoveLine(float direction)
    {
        Vector2 at = Label.GetCaretPosition(_caret - _firstShown);
        at.Y += Label.LineHeight * (direction - 0.5f);
        MoveCaret(_firstShown + Label.GetIndexAt(at), HasShift);
    }

    private void MoveCaret(int index, bool keepsAnchor)
    {
        _caret = Letters.GapAt(_value, index);
        if (!keepsAnchor)
            _anchor = _caret;
        _marks?.Wake();
        Show();
    }

    private int FindWord(int direction)
    {
        int index = _caret;
        while (IsInside(index, direction) && _value[direction < 0 ? index - 1 : index] == ' ')
            index += direction;
        while (IsInside(index, direction) && _value[direction < 0 ? index - 1 : index] != ' ')
            index += direction;
        return index;
    }

    private bool IsInside(int index, int direction) => direction < 0 ? index > 0 : index < _value.Length;

    private void Delete(int to)
    {
        if (_caret == _anchor)
            _anchor = to;
        Insert("");
    }

    /// <summary>Writes over the selection.</summary>
    private void Insert(string text)
    {
        int start = SelectionStart;
        int end = SelectionEnd;
        text = Letters.Clean(text, HasLines);
        if (CharacterLimit > 0)
            text = Letters.Cut(text, CharacterLimit - (_value.Length - (end - start)));
        _caret = _anchor = start + text.Length;
        SetValue(_value[..start] + text + _value[end..]);
    }

    private void SetValue(string value)
    {
        _marks?.Wake();
        bool isChanged = _value != value;
        _value = value;
        Show();
        if (isChanged)
            Changed?.Invoke(value);
    }

    private void OnSelected(bool isSelected)
    {
        Input.IsTextFocused = _hasFocus = isSelected;
        _marks?.Wake();
        Show();
        SelectionChanged?.Invoke(isSelected);
    }

    private void OnPressed(bool isPressed)
    {
        if (isPressed)
            MoveCaret(GetIndexAtPointer(), HasShift);
    }

    private void OnDragged(Vector2 delta) => MoveCaret(GetIndexAtPointer(), keepsAnchor: true);

    private int GetIndexAtPointer()
    {
        if (_value.Length == 0)
            return 0;
        Vector3 point = Label.SceneObject.ToLocal(Pointer.Position);
        return _firstShown + Label.GetIndexAt(new Vector2(point.X, point.Y));
    }

    /// <summary>Puts into the label what fits, so that the caret is seen.</summary>
    private void Show()
    {
        if (Label == null)
            return;
        if (_value.Length == 0)
        {
            _firstShown = _topLine = 0;
            // As a tint it stays faint in a window that gives all its labels one colour.
            (Label.Color, Label.Tint) = (Color.White, PlaceholderColor);
            Label.Text = _placeholder;
            return;
        }
        (Label.Color, Label.Tint) = (TextColor, Color.White);
        Label.MaxLines = HasLines ? 0 : 1;
        string text = IsPassword ? new string(PasswordDot, _value.Length) : _value;
        Label.Text = HasLines ? CutLines(text) : CutLine(text);
    }

    private string CutLine(string text)
    {
        // The end of the text leaves no room behind it, or a field would look empty while its text is deleted.
        int last = Math.Min(_caret, FindEnd(text, text.Length, -1));
        _firstShown = Math.Clamp(_firstShown, FindEnd(text, _caret, -1), last);
        return text[_firstShown..Math.Max(_caret, FindEnd(text, _firstShown, 1))];
    }

    private string CutLines(string text)
    {
        _measure.Build(text, Label.Font, Label.FontSize, Label.Width, 0, hasTags: false);
        int shown = Math.Max(1, (int)(Label.Height / _measure.LineHeight + 0.05f));
        int line = _measure.GetCaret(_caret).Line;
        _topLine = Math.Clamp(_topLine, Math.Max(0, line - shown + 1), line);
        _firstShown = _measure.GetStart(_topLine, text.Length);
        return text[_firstShown.._measure.GetStart(_topLine + shown, text.Length)].TrimEnd('\n');
    }

    /// <summary>How far the line reaches from an index on, or back. The rest isn't measured: a pasted text can be very long.</summary>
    private int FindEnd(string text, int index, int direction) =>
        TextLayout.FindEnd(text, index, direction, Label.Font, Label.FontSize, Label.Width);
}
