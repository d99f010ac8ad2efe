/*
 * Fills a chat, a column of notices and a room list with invented entries. Build places the three
 * and connects the buttons, then a short delayed step sizes the chat and notices and adds the
 * first entries. From then on the room list asks for more each time its end is reached. Two
 * counters captured by the handlers keep the numbering going across clicks and pages.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.UI;

namespace Gallery;

/// <summary>The chat, the notices and a list of rooms.</summary>
public sealed class Lists : ScreenCommand
{
    public override string Description => "the chat, the notices and a list of rooms that comes in pages";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        SceneObject ui = AddInterface();
        ui.Add<ThreadProcessor>();

        OnScreenMessagesScrollableWnd chat = MessageTemplates.BuildChat(ui);
        chat.SceneObject.LocalPosition = new Vector3(-540f, 250f, 0f);
        OnScreenMessagesWnd notices = MessageTemplates.BuildNotices(ui);
        notices.SceneObject.LocalPosition = new Vector3(540f, 290f, 0f);
        List rooms = ListTemplates.Build(ui, "Rooms", 330f, -70f, 440);
        rooms.Label.Text = "Most players";

        // Chat lines and notices count on this together, so a number is used only once between the
        // two buttons.
        int message = 0;
        int room = 0;
        // The first page holds ids 0 to 49, the next 50 to 99. ToList creates the rooms once;
        // going through the bare query again would advance the counter and give different rooms.
        void AddRooms() => rooms.AddItems(Enumerable.Range(0, 50).Select(_ => NewRoom(room++)).ToList(),
            ListTemplates.RoomItem, row => notices.Add($"You chose {row.Text}"));
        // The delay imitates a server's answer, so the list can be seen waiting at its end.
        rooms.EndReached += (_, _) => rooms.DelayedStart(AddRooms, 1.5f);
        Look.Button(ui, "Say", "Say something", -430f, -260f, 220).Clicked += () =>
        {
            for (int i = 0; i < 3; i++)
                chat.Add($"[FFD060]Ada[FFFFFF]: line {++message} of a talk about building houses with flat roofs and large windows");
        };
        Look.Button(ui, "Tell", "Tell something", -190f, -260f, 220, face: "button-blue").Clicked += () =>
            notices.Add($"Notice {++message}: you can only sleep at night, when no monsters are near");
        // Init gives the chat and the notices their size before any message is added to them.
        rooms.DelayedStart(() =>
        {
            chat.Init(520, 300, 128, 1, Pivot.Left);
            chat.Enabled = true;
            notices.Init(380, 4, 2, 5, Pivot.Right);
            notices.Enabled = true;
            AddRooms();
            for (int i = 0; i < 6; i++)
                chat.Add($"[80E080]Grace[FFFFFF]: hello number {i + 1}");
            notices.Add("Welcome");
        }, 0.1f);
    }

    /// <summary>
    /// Every property follows from the id, so a room is the same on each run. Id 5 gives "Sunny
    /// Hills 6" with 15 users, a rating of 65 and a password, and it isn't read-only.
    /// </summary>
    private static RoomPack NewRoom(int id) => new()
    {
        Id = id, Name = $"{new[] { "Sunny Hills", "Castle by the sea", "Village", "Maze", "Sky gardens" }[id % 5]} {id + 1}",
        UserCount = (short)(id * 7 % 20), MaxUserCount = 20, Rating = id * 13 % 400, HasPassword = id % 4 == 1, IsReadOnly = id % 3 == 1,
    };
}
