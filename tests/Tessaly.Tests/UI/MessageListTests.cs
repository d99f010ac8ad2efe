/*
 * Checks the two message lists, the scrolling chat and the notices that vanish by themselves. The
 * tests build a list from its template, call Init with its size and limits, enable it, add lines
 * and step the application, because lines turn up in the scene only in steps. Shown then collects
 * the visible lines. Time is counted in steps of a sixtieth of a second, so 60 steps make a second
 * and the results do not hang on the speed of the machine.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.UI;

namespace Tessaly.Tests.UI;

[Collection(ApplicationCollection.Name)]
public sealed class MessageListTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly SceneObject _root = new("UI");

    /// <summary>
    /// Runs after the field initializers, so the application has already started when the processor
    /// is added.
    /// </summary>
    public MessageListTests() => new SceneObject("Threads").Add<ThreadProcessor>();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void The_chat_keeps_128_lines_and_uses_the_oldest_again()
    {
        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(_root);
        chat.Add("too early");
        chat.Init(400, 200, 128, 1, Pivot.Left);
        chat.Enabled = true;
        for (int i = 0; i < 128; i++)
            chat.Add($"line {i}");
        _application.Step(20);
        OnScreenMessage oldest = Shown(chat)[0];
        Assert.Equal("line 0", oldest.Text);

        chat.Add("line 128");
        _application.Step(2);
        Assert.Equal(128, Shown(chat).Count);
        Assert.Equal(("line 128", 128), (oldest.Text, oldest.Id));
        Assert.Equal("line 1", Shown(chat)[0].Text);

        chat.Clear();
        Assert.Empty(Shown(chat));
        chat.Add("again");
        _application.Step(2);
        // Clear starts the ids over at 0.
        Assert.Equal(0, Assert.Single(Shown(chat)).Id);
    }

    /// <summary>
    /// Each change is tried with a few lines and with many, as the position of the content has to
    /// be right in both cases.
    /// </summary>
    [Theory]
    [InlineData("cleared", 3)]
    [InlineData("cleared", 30)]
    [InlineData("clicked", 3)]
    [InlineData("clicked", 30)]
    [InlineData("resized", 3)]
    [InlineData("resized", 30)]
    public void A_new_line_shows_on_the_backing_after_the_chat_was(string done, int lines)
    {
        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(_root);
        chat.Init(400, 200, 128, 1, Pivot.Left);
        chat.Enabled = true;
        for (int i = 0; i < lines; i++)
            chat.Add($"line {i}");
        _application.Step(20);

        if (done == "cleared")
            chat.Clear();
        else if (done == "clicked")
            chat.ScrollView.Press(false);
        else
            chat.Init(300, 200, 128, 1, Pivot.Left);
        _application.Step(60);
        chat.Add("new");
        _application.Step(5);

        Label line = Shown(chat)[^1].Label;
        Assert.True(chat.ScrollView.Panel.IsVisible(line));
        // Zero is the top of the backing and minus its height the bottom.
        Assert.InRange(line.SceneObject.Position.Y, -chat.Background.Height, 0f);
        // The backing must be at least as wide as the printed text and at most as wide as the
        // label.
        Assert.All(Shown(chat), shown => Assert.InRange(chat.Background.Width, shown.Label.PrintedSize.X, shown.Label.Width));
    }

    [Fact]
    public void One_notch_back_holds_when_new_lines_come()
    {
        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(_root);
        chat.Init(400, 200, 128, 1, Pivot.Left);
        chat.Enabled = true;
        for (int i = 0; i < 40; i++)
            chat.Add($"line {i}");
        _application.Step(60);
        chat.Scroll(1f);
        _application.Step(60);
        float position = chat.ScrollView.SceneObject.LocalPosition.Y;
        chat.Add("new");
        _application.Step(60);
        // The chat otherwise follows new lines, but one notch back must hold the view exactly, so
        // the values are compared without a tolerance.
        Assert.Equal(position, chat.ScrollView.SceneObject.LocalPosition.Y);
    }

    [Fact]
    public void A_long_line_takes_more_rows_in_a_narrow_window_and_all_of_it_lies_on_the_backing()
    {
        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(_root);
        chat.Init(600, 300, 128, 6, Pivot.Left);
        chat.Enabled = true;
        chat.Add("Konstantin> [FF8800]the quick brown fox jumps over a lazy");
        chat.Add("Ann> [FFFFFF]hi");
        _application.Step(5);
        int oneRow = Shown(chat)[1].Label.Height;
        // At a width of 600 both lines take one row each, which gives the height that the narrow
        // window is measured by.
        Assert.Equal((oneRow, 2 * oneRow), (Shown(chat)[0].Label.Height, chat.Background.Height));

        chat.Init(200, 300, 128, 6, Pivot.Left);
        _application.Step(5);
        // How often the text wraps depends on the letter widths, so two to four rows are accepted.
        Assert.InRange(Shown(chat)[0].Label.Height, 2 * oneRow, 4 * oneRow);
        Assert.Equal(Shown(chat).Sum(static line => line.Label.Height), chat.Background.Height);
    }

    [Fact]
    public void Lines_from_four_threads_keep_the_order_of_each()
    {
        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(_root);
        chat.Init(400, 200, 128, 1, Pivot.Left);
        chat.Enabled = true;
        // Four times 30 lines are 120, below the limit of 128, so no line is reused and all can be
        // counted.
        Thread[] threads = Enumerable.Range(0, 4).Select(thread => new Thread(() =>
        {
            for (int i = 0; i < 30; i++)
                chat.Add($"{thread} {i:00}");
        })).ToArray();
        Array.ForEach(threads, thread => thread.Start());
        Array.ForEach(threads, thread => thread.Join());
        _application.Step(20);

        List<string> lines = Shown(chat).Select(line => line.Text).ToList();
        Assert.Equal(120, lines.Count);
        for (int thread = 0; thread < 4; thread++)
        {
            List<string> own = lines.Where(line => line.StartsWith($"{thread} ")).ToList();
            // Two-digit numbers make the ordinal order that of the counting, with 09 before 10.
            // How the threads mix is left open.
            Assert.Equal(own.Order(StringComparer.Ordinal), own);
        }
    }

    [Fact]
    public void A_notice_goes_after_five_seconds_and_a_fifth_takes_the_place_of_the_oldest()
    {
        OnScreenMessagesWnd notices = MessageTemplates.BuildNotices(_root);
        notices.Add("notice 0");
        // Unlike the chat, the notices keep a line that was added before Init.
        _application.Step();
        notices.Init(300, 4, 2, 5, Pivot.Right);
        notices.Enabled = true;
        for (int i = 1; i < 4; i++)
        {
            _application.Step(60);
            notices.Add($"notice {i}");
        }
        _application.Step(60);
        // The oldest notice stands highest.
        Assert.Equal(
            ["notice 0", "notice 1", "notice 2", "notice 3"],
            Shown(notices).OrderByDescending(line => line.SceneObject.Position.Y).Select(line => line.Text));
        // This comes four seconds in, with all four places taken, so notice 0 gives way a second
        // before its time.
        notices.Add("notice 4");
        _application.Step(30);
        Assert.Equal(["notice 1", "notice 2", "notice 3", "notice 4"], Shown(notices).Select(line => line.Text).Order());
        _application.Step(40);
        // The first line's own time is over by now, but it shows a newer notice.
        Assert.Contains("notice 4", Shown(notices).Select(line => line.Text));
        // Together with the 70 steps before, this is over six seconds since notice 4 came, past
        // its five.
        _application.Step(300);
        Assert.Empty(Shown(notices));

        notices.Enabled = false;
        notices.Add("hidden");
        // A notice that has not been shown yet does not age: after 400 steps, over six seconds, it
        // still appears once the list is enabled.
        _application.Step(400);
        Assert.Empty(Shown(notices));
        notices.Enabled = true;
        _application.Step(200);
        Assert.Equal("hidden", Assert.Single(Shown(notices)).Text);
        notices.Enabled = false;
        // Once shown, a notice does not come back: 200 steps on view and 200 disabled are more
        // than its five seconds.
        _application.Step(200);
        notices.Enabled = true;
        Assert.Empty(Shown(notices));
    }

    /// <summary>
    /// Sorting by object name gives the chat's lines from oldest to newest, which the tests rely on
    /// when they take the first or the last.
    /// </summary>
    private static List<OnScreenMessage> Shown(OnScreenMessagesWndBase list) =>
        list.SceneObject.GetAllInChildren<OnScreenMessage>().OrderBy(line => line.SceneObject.Name, StringComparer.Ordinal).ToList();
}
