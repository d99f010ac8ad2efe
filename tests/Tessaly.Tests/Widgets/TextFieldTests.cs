/*
 * Types into a text field through the simulated keyboard and checks its value, selection and
 * visible text. The field takes input only while it is selected, and it must release the keyboard
 * when it is hidden or destroyed. Press and Type queue their input and then step the application,
 * so a check may follow them directly. The value holds the whole text, while the label shows the
 * hint, the bullets of a password or the part around the caret.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Tests.Widgets;

[Collection(ApplicationCollection.Name)]
public sealed class TextFieldTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly TextField _field;

    public TextFieldTests()
    {
        _field = Look.Field(new SceneObject("UI"), "Field", "Name", 0f, 0f);
        _application.Step();
    }

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Only_a_selected_field_is_written_into()
    {
        Type("lost");
        // The hint appears in the label only and never becomes part of the value.
        Assert.Equal(("", "Name"), (_field.Value, _field.Label.Text));
        _field.IsSelected = true;
        Assert.True(Input.IsTextFocused);
        Assert.Equal(("", "Name"), (_field.Value, _field.Label.Text));
        Type("Ada");
        Assert.Equal(("Ada", "Ada"), (_field.Value, _field.Label.Text));
        _field.SceneObject.SetActive(false);
        Assert.False(Input.IsTextFocused);
    }

    [Fact]
    public void A_field_that_goes_with_its_scene_gives_the_keys_back()
    {
        _field.IsSelected = true;
        _field.SceneObject.Parent!.DestroyNow();
        Assert.False(Input.IsTextFocused);
    }

    [Fact]
    public void Keys_move_mark_delete_and_use_the_clipboard()
    {
        _field.Value = "good old field";
        _field.IsSelected = true;
        // Control makes the caret jump by words and Shift marks the way, so the last word is
        // selected.
        Press(Key.Left, Key.LeftControl, Key.LeftShift);
        Assert.Equal("field", _field.SelectedText);
        Press(Key.X, Key.LeftControl);
        Assert.Equal(("good old ", "field"), (_field.Value, Input.Clipboard));
        // Pasting at the start gives "fieldgood old " with the caret behind "field". Delete then
        // takes the g, Backspace the d, and the typed text lands between them.
        Press(Key.Home);
        Press(Key.V, Key.LeftControl);
        Press(Key.Delete);
        Press(Key.Backspace);
        Type("s: ");
        Assert.Equal("fiels: ood old ", _field.Value);
        Press(Key.A, Key.LeftControl);
        // In a field of one line each run of tabs, breaks and blanks becomes one blank, and those
        // at the ends disappear.
        Type("\tnew\r\n line\n\nof text\n");
        Assert.Equal("new line of text", _field.Value);
    }

    /// <summary>An emoji, a family of them, a flag, and an accent that is a character of its own.</summary>
    [Theory]
    [InlineData("\U0001F600")]
    [InlineData("\U0001F468\u200D\U0001F469\u200D\U0001F467")]
    [InlineData("\U0001F1E9\U0001F1EA")]
    [InlineData("e\u0301")]
    public void A_letter_of_several_characters_goes_or_stays_whole(string letter)
    {
        _field.IsSelected = true;
        Type($"a{letter}b");
        // Left steps over the b, and with Shift it marks the whole letter. Right then drops the
        // mark at its end, so Backspace removes the letter and Delete at the start the a.
        Press(Key.Left);
        Press(Key.Left, Key.LeftShift);
        Assert.Equal(letter, _field.SelectedText);
        Press(Key.Right);
        Press(Key.Backspace);
        Press(Key.Home);
        Press(Key.Delete);
        Assert.Equal("b", _field.Value);

        // The limit counts characters, and "ab" with the letter is one too long. The letter is
        // left out as a whole, not cut in two.
        _field.CharacterLimit = 1 + letter.Length;
        _field.Value = $"ab{letter}";
        Assert.Equal("ab", _field.Value);
        Type(letter);
        Assert.Equal("ab", _field.Value);
    }

    [Fact]
    public void A_very_long_text_can_be_pasted_and_edited()
    {
        _field.IsSelected = true;
        Input.Clipboard = string.Concat(Enumerable.Repeat("Дом у моря ", 10_000));
        Press(Key.V, Key.LeftControl);
        for (int i = 0; i < 100; i++)
            Press(Key.Backspace);
        // The pasted phrase has 11 characters, 10,000 times over, and each Backspace takes one.
        Assert.Equal(110_000 - 100, _field.Value.Length);
        Assert.EndsWith(_field.Label.Text, _field.Value);
        // The label holds only the piece that fits, but that piece must fill at least four fifths
        // of the width.
        Assert.InRange(_field.Label.PrintedSize.X, _field.Label.Width * 0.8f, _field.Label.Width);
        Press(Key.Home);
        Assert.StartsWith(_field.Label.Text, _field.Value);
    }

    [Fact]
    public void Limits_and_passwords_hold()
    {
        _field.CharacterLimit = 6;
        _field.IsPassword = true;
        _field.IsMultiLine = true;
        _field.IsSelected = true;
        // Half an emoji is no letter.
        Type("sec\uD83Dret word");
        // Shift and Enter would start a new line here, but the six characters are used up.
        Press(Key.Enter, Key.LeftShift);
        Assert.Equal(("secret", "\u2022\u2022\u2022\u2022\u2022\u2022"), (_field.Value, _field.Label.Text));
        Press(Key.A, Key.LeftControl);
        Press(Key.C, Key.LeftControl);
        // A password is not copied, so the clipboard stays empty.
        Assert.Equal("", Input.Clipboard);
    }

    [Fact]
    public void A_long_text_scrolls_with_the_caret()
    {
        _field.IsSelected = true;
        Type("the quick brown fox jumps over the lazy dog");
        // The caret stands at the end after typing, so the beginning is scrolled out of view; Home
        // brings it back.
        Assert.EndsWith("dog", _field.Label.Text);
        Assert.DoesNotContain("quick", _field.Label.Text);
        Press(Key.Home);
        Assert.StartsWith("the quick", _field.Label.Text);
        Assert.True(_field.Label.PrintedSize.X <= _field.Label.Width);
    }

    [Fact]
    public void Enter_submits_once_however_often_one_listens()
    {
        int submits = 0;
        void OnSubmit() => submits++;
        _field.AddSubmit(OnSubmit);
        // Adding the same handler again must not make it run twice.
        _field.AddSubmit(OnSubmit);
        _field.IsSelected = true;
        Press(Key.Enter);
        Assert.Equal(1, submits);
    }

    /// <summary>
    /// The held keys go down first, so that they are already down in the frame that sees the key.
    /// The second step lets the releases through before the next press.
    /// </summary>
    private void Press(Key key, params Key[] held)
    {
        foreach (Key modifier in held)
            Input.Press(modifier);
        Input.Press(key);
        _application.Step();
        Input.Release(key);
        foreach (Key modifier in held)
            Input.Release(modifier);
        _application.Step();
    }

    private void Type(string text)
    {
        Input.Type(text);
        _application.Step();
    }
}
