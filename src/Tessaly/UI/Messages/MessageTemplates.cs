/*
 * Builds the object trees of the chat and the notices, whose sizes and limits are set only by a
 * later Init on the returned list. Each list clones its lines from a template held here, and both
 * templates share BuildLine. A tree is put together switched off, so that its list finds the table
 * and backing when it wakes.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Builds the two message lists of the overlay.</summary>
public static class MessageTemplates
{
    private const int LineHeight = 28;

    private static readonly Template ChatLine = new("Line", root => BuildLine(root));

    private static readonly Template NoticeLine = new("Notice", root =>
    {
        // Notices show a backing for each line; the chat has one behind the whole list and
        // switches these off.
        OnScreenMessage line = BuildLine(root);
        root.Add(new TextBacking { Label = line.Label, Background = line.Background });
    });

    /// <summary>The chat. Its object is the top left corner.</summary>
    public static OnScreenMessagesScrollableWnd BuildChat(SceneObject parent)
    {
        SceneObject node = Look.Open(Look.Node(parent, "Chat"));
        Sprite background = Look.Sprite(node, "Background", "backing", 0f, 0f, 100, 0, -1);
        background.Pivot = Pivot.TopLeft;

        SceneObject view = Look.Node(node, "View");
        view.Add<Panel>().Depth = 1;
        UIScrollViewAdv scrollView = view.Add<UIScrollViewAdv>();
        // New lines come at the bottom, so that is where the chat rests.
        scrollView.ContentPivot = Pivot.BottomLeft;
        // The chat looks this box up when it wakes, so it must exist before the node is switched
        // on. Init gives it the real size.
        background.SceneObject.Add<TouchBox>().Size = new Vector3(100f, 100f, 0f);
        background.SceneObject.Add<DragRelay>().ScrollView = scrollView;
        OnScreenMessagesScrollableWnd chat = node.Add(new OnScreenMessagesScrollableWnd
        {
            OnScreenMessage = ChatLine,
            Background = background,
            ScrollView = scrollView,
            LinesTable = AddTable(view, 8f),
        });
        node.SetActive(true);
        return chat;
    }

    /// <summary>The notices. Its object is the top right corner.</summary>
    public static OnScreenMessagesWnd BuildNotices(SceneObject parent)
    {
        SceneObject node = Look.Open(Look.Node(parent, "Notices"));
        OnScreenMessagesWnd notices = node.Add(new OnScreenMessagesWnd { OnScreenMessage = NoticeLine, LinesTable = AddTable(node, 0f) });
        notices.LinesTable.Pivot = UITablePositioned.PivotPosition.Right;
        notices.LinesTable.Padding = new Vector2(0f, 2f);
        node.SetActive(true);
        return notices;
    }

    private static UITablePositioned AddTable(SceneObject parent, float x)
    {
        // The chat adds x twice to its widest line, so with 8 a line of 200 gets a background of
        // 216.
        UITablePositioned table = Look.Node(parent, "Lines", x).Add<UITablePositioned>();
        table.Columns = 1;
        // Sorting goes by object name, the id padded to seven digits, so 0000009 stays before
        // 0000010.
        table.Sorted = true;
        return table;
    }

    private static OnScreenMessage BuildLine(SceneObject root) => root.Add(new OnScreenMessage
    {
        Background = Look.Sprite(root, "Background", "backing", 0f, 0f, 100, LineHeight, -1),
        Label = Look.Paragraph(root, "Label", "", 0f, 0f, 100, 18, Pivot.Left),
    });
}
