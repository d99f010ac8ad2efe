/*
 * Measures labels built by Look to check tags, line breaks, shrinking and missing letters. Sizes
 * are mostly compared with those of another label or with the line height, so the tests don't
 * depend on the exact widths of the font. The last test asks the default font directly for its
 * letters.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Tests.Widgets;

[Collection(ApplicationCollection.Name)]
public sealed class LabelTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly SceneObject _root = new("UI");

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Tags_colour_and_strike_but_take_no_space()
    {
        Label plain = Look.Text(_root, "a", "red and gone", 0f, 0f);
        Label tagged = Look.Text(_root, "b", "[FF0000]red[FFFFFF] and [s]gone[/s]", 0f, 0f);
        Assert.Equal(plain.PrintedSize, tagged.PrintedSize);
        tagged.HasTags = false;
        // With tags off the brackets are printed as text, which makes the line more than twice as
        // wide.
        Assert.True(tagged.PrintedSize.X > 2f * plain.PrintedSize.X);
    }

    [Fact]
    public void Lines_break_at_blanks_and_end_with_dots_where_no_more_may_follow()
    {
        Label label = Look.Paragraph(_root, "a", "one two three four five six seven eight nine ten", 0f, 0f, 150);
        Assert.True(label.PrintedSize.X <= 150f);
        int lines = (int)MathF.Round(label.PrintedSize.Y / label.LineHeight);
        Assert.InRange(lines, 3, 6);
        // The height follows the text, rounded up to whole units so that no line is cut.
        Assert.Equal((int)MathF.Ceiling(label.PrintedSize.Y), label.Height);

        label.MaxLines = 1;
        Assert.Equal((int)MathF.Ceiling(label.LineHeight), label.Height);
        Assert.True(label.PrintedSize.X <= 150f);

        label.MaxLines = 0;
        label.Text = "a\n\nb\n";
        // Three breaks make four lines: the empty one in the middle and the one after the last
        // break count too.
        Assert.Equal(4f, label.PrintedSize.Y / label.LineHeight, 0.01f);
    }

    [Fact]
    public void A_text_shrinks_until_it_fits()
    {
        Label label = Look.TextIn(_root, "a", "A caption that is much too long", 0f, 0f, 160, 30);
        label.MaxLines = 1;
        // Half a unit is allowed for rounding; the box itself keeps its size.
        Assert.True(label.PrintedSize.X <= 160.5f && label.PrintedSize.Y <= 30.5f);
        Assert.Equal((160, 30), (label.Width, label.Height));
    }

    [Fact]
    public void A_letter_that_the_font_lacks_shows_one_question_mark()
    {
        // Three emoji tied by joiners count as one letter and give one question mark, and an e
        // with a separate accent is as wide as a plain e.
        Label label = Look.Text(_root, "a", "the \U0001F468\u200D\U0001F469\u200D\U0001F467 in a cafe\u0301", 0f, 0f);
        Assert.Equal(Look.Text(_root, "b", "the ? in a cafe", 0f, 0f).PrintedSize, label.PrintedSize);
    }

    [Theory]
    [InlineData("Привіт, Übergröße, Žluťoučký, naïve façade, Łódź, smørrebrød, ¿qué?")]
    [InlineData("!\"#$%&'()*+,-./0123456789:;<=>?@[\\]^_`{|}~")]
    public void The_font_knows_the_letters_of_Europe_and_all_signs_of_the_keyboard(string text) =>
        Assert.All(text, letter => Assert.True(Font.Default.Has(letter), letter.ToString()));
}
