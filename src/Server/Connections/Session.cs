/*
 * Turns the requests of one connection into calls on the doorman, the lobby, the room and the
 * player store, and queues the answers in the Outbox. Handle is called for one request at a time
 * and picks the action by type and by whether somebody is logged in; what needs a room goes on to
 * HandleInRoom. Review runs on its own beside that, and ends connections that are out of time or
 * banned. The player, the room membership and the deadline carry over from one request to the
 * next, and disposing of the session gives up its place in the room.
 */
using System.Text;
using Server.Access;
using Server.Rooms;
using Server.Storage;
using static Protocol.GameEvent;

namespace Server.Connections;

/// <summary>
/// One connection: who is on it, in which room, and what each request does. A request that comes too early is ignored
/// and not punished, since a client that reconnects goes on playing while it logs in and joins.
/// </summary>
internal sealed class Session(
    Outbox outbox, IPAddress address, Doorman doorman, Lobby lobby, PlayerStore players, Words words, HourlyCaps caps, ILogger log)
    : IDisposable
{
    /// <summary>
    /// Volatile, because Review uses these two fields while a request may be changing the player.
    /// The record is replaced as a whole, so a reader gets the old player or the new one, never a
    /// mix.
    /// </summary>
    private volatile Player? _player;
    private volatile bool _isBanned;
    /// <summary>
    /// Used by the requests and by Dispose, which follow one another, and not by Review.
    /// </summary>
    private Member? _member;
    private Deadline _end = Deadline.After(Limits.TimeToLogIn);
    private Deadline _nextReport;

    public Outbox Outbox => outbox;

    /// <summary>Null before the login.</summary>
    public string? Device => _player?.Device;

    public Task Handle(Request request, CancellationToken closed)
    {
        // After a ban the connection stays open for a while so that the notice can be read, but
        // requests no longer do anything.
        if (_isBanned)
            return Task.CompletedTask;
        // Before the login a request does not extend the deadline, so pings alone can't keep an
        // anonymous connection open.
        if (_player is not null)
            _end = Deadline.After(Limits.Silence);
        // From the upload until it arrives, a game is silent. This one is back at the lists: the upload's answer was lost on the way.
        if (_member is { Room.IsUntouched: true } && request.Type is C_PING_REQ or C_ROOM_LIST_REQ or C_ROOM_SEARCH_REQ)
            LeaveRoom();

        // The order of the cases matters. Those above the plain null case work without a login or
        // refuse with an answer; that case drops everything else, so the player is never null in
        // the cases below it.
        switch (request.Type, _player)
        {
            case (C_CHECK_VERSION_REQ, _): CheckBuild(request); break;
            case (C_PING_REQ, _): outbox.Send(ServerFrames.Pong); break;
            case (C_LOGIN_REQ, _): LogIn(request); break;
            case (C_CREATE_ROOM_REQ, null): Answer(S_CREATE_ROOM_RESP, ERROR_CREATE_ROOM_NON_LOGGED_IN_USER); break;
            // A nameless player is refused here, but for a new room the refusal comes from
            // CreateRoom, with an error of its own.
            case (C_JOIN_ROOM_REQ, null or { Name: "" }): Answer(S_JOIN_ROOM_RESP, ERROR_JOIN_ROOM_FAILED); break;
            case (_, null): break;

            case (C_ROOM_LIST_REQ, _): outbox.Send(ServerFrames.RoomList(lobby.List((RoomType)request.ReadByte(), request.ReadInt32()))); break;
            case (C_ROOM_SEARCH_REQ, _): outbox.Send(ServerFrames.RoomList(lobby.Search(request.ReadText(), request.ReadInt32()))); break;
            case (C_CREATE_ROOM_REQ, var player): return CreateRoom(player, request);
            case (C_JOIN_ROOM_REQ, var player): return JoinRoom(player, request, closed);
            case (C_UPDATE_PROFILE_REQ, var player): UpdateProfile(player, request); break;
            case (C_SAVE_PURCHASES_REQ, var player): return SaveWallet(player, request.ReadText());
            case (C_LOAD_PURCHASES_REQ, var player): return LoadWallet(player);

            // Answered outside a room too: the client holds its next move back until then.
            case (C_PLAYER_MOVE_REQ, _): Move(request); break;
            // Reached by types that no case above has taken. Outside a room they are ignored.
            case var _ when _member is { } member: return HandleInRoom(member, request);
        }
        return Task.CompletedTask;
    }

    /// <summary>Ends the connection if its time is up, and soon if its player has been banned. Runs beside the requests.</summary>
    public void Review(BanList bans)
    {
        if (_end.HasPassed)
            outbox.Drop();
        // The check of _isBanned keeps a second review from sending the notice again.
        if (_player is not { } player || _isBanned || bans.Find(player.Device, address) is not { } ban)
            return;
        // Set before the notice is queued, so that requests stop having an effect at once.
        _isBanned = true;
        outbox.Drop(ServerFrames.Banned(ban));
        log.LogInformation("{Player} is banned, and is sent away", player);
    }

    public void Dispose() => LeaveRoom();

    private Task HandleInRoom(Member member, Request request)
    {
        Room room = member.Room;
        switch (request.Type)
        {
            // In this one request the position stands where a move has the look.
            case C_PLAYER_GRAPHICS_INITED_REQ: room.Arrive(member, request.ReadCamera()?.Eye ?? default); break;
            case C_SET_BLOCK_TYPE_REQ: return room.Edit(member, request.ReadBlock());
            case C_PLAYER_ACTION_REQ: room.Act(member, request.ReadAction()); break;
            case C_CHAT_MSG: Chat(member, request.ReadRestAsUtf8()); break;
            // When the address has used up its votes, the guard fails, no case matches and the
            // vote is dropped without an answer.
            case C_LIKE_WORLD_REQ when caps.Votes.TryTake(address): return room.Vote(member, +1);
            case C_DISLIKE_WORLD_REQ when caps.Votes.TryTake(address): return room.Vote(member, -1);
            case C_REPORT_ABUSE_REQ: return Report(member, request.ReadInt32(), request.ReadTextOfAnyLetters());
        }
        return Task.CompletedTask;
    }

    private void CheckBuild(Request request)
    {
        request.ReadText(); // The market.
        // A build equal to OldestBuild still passes.
        Answer(S_CHECK_VERSION_RESP, request.ReadInt32() < Limits.OldestBuild ? ERROR_UPDATE_REQUIRED : (sbyte)0);
    }

    private void LogIn(Request request)
    {
        // The old room and player go first, so a refused second login leaves the connection logged
        // out.
        LeaveRoom();
        _player = null;
        if (request.IsAtEnd)
        {
            outbox.Send(ServerFrames.LoginRefused(ERROR_LOGIN_NULL_PLAYER_NAME));
            return;
        }
        (string name, short skin, _, string deviceId) = (request.ReadText(), request.ReadInt16(), request.ReadText(), request.ReadText());
        (_player, sbyte error, Ban? ban) = doorman.LogIn(name, skin, deviceId, address);
        outbox.Send(_player is { } player ? ServerFrames.LoggedIn(player) : ServerFrames.LoginRefused(error, ban));
        // A refusal also puts the shorter-lived state back: the deadline is again the one for
        // logging in, not the one for silence.
        _end = Deadline.After(_player is null ? Limits.TimeToLogIn : Limits.Silence);
    }

    private void UpdateProfile(Player player, Request request)
    {
        (string name, short skin) = request.IsAtEnd ? ("", player.Skin) : (request.ReadText(), request.ReadInt16());
        // An empty body was read as an empty name, and gets the same error.
        sbyte error = name == "" ? ERROR_LOGIN_NULL_PLAYER_NAME : doorman.CheckPlayerName(name);
        Answer(S_UPDATE_PROFILE_RES, error);
        if (error != 0)
            return;
        _player = player with { Name = name, Skin = skin };
        // The name is compared first, so a mere change of skin uses up no log allowance. The line
        // shows the old player next to the new name.
        if (name != player.Name && caps.LogLines.TryTake(address))
            log.LogInformation("{Player} is now called \"{Name}\"", player, name);
        _member?.Room.UpdateProfile(_member, _player);
    }

    private async Task CreateRoom(Player player, Request request)
    {
        (string name, string password, bool isReadOnly) = (request.ReadText(), request.ReadText(), request.ReadByte() == 1);
        // The current room is left even if the new one is then refused.
        LeaveRoom();
        sbyte error = player.Name == "" ? ERROR_CREATE_ROOM_NULL_USER : doorman.CheckRoomName(name);
        string token = "";
        if (error == 0)
            (_member, token, error) = await lobby.Create(player, outbox, name, password, isReadOnly);
        outbox.Send(error == 0 ? ServerFrames.RoomCreated(token) : ServerFrames.Empty(S_CREATE_ROOM_RESP, error));
    }

    // A refusal carries no text, which would replace the client's translated one.
    private async Task JoinRoom(Player player, Request request, CancellationToken closed)
    {
        (string name, string password) = (request.ReadText(), request.ReadText());
        LeaveRoom();
        (_member, sbyte error) = await lobby.Join(player, outbox, name, password, closed);
        // Membership, not the error, decides whether the join succeeded, here and in the answer.
        if (_member is not null && caps.LogLines.TryTake(address))
            log.LogInformation("{Player} joined \"{Room}\"", player, _member.Room.Details.Name);
        outbox.Send(_member is null ? ServerFrames.Empty(S_JOIN_ROOM_RESP, error) : ServerFrames.RoomJoined(_member.Rights));
    }

    private void LeaveRoom()
    {
        if (_member is not null)
            lobby.Leave(_member);
        // Cleared so that leaving again, as Dispose does at the end, has no effect.
        _member = null;
    }

    private void Move(Request request)
    {
        // A null camera does not match this pattern, so numbers that are not finite move nobody,
        // yet the answer below still goes out.
        if (request.ReadCamera() is var (at, eye))
            _member?.Room.Move(_member, at, eye);
        outbox.Send(ServerFrames.MoveAccepted);
    }

    private void Chat(Member member, string text)
    {
        // Done before the words are checked, so that the check sees the text as others would:
        // "ab", a line break and "cd" become "ab cd".
        text = PlainText.OneLine(text, Limits.ChatLength);
        // A line with a forbidden word is replaced by a warning that names the player and leaves
        // the text out.
        member.Room.Say(member, words.AreInChat(text)
            ? ServerFrames.Chat(ChatMessageType.PlayerGetsAWarning, member.Player)
            : ServerFrames.Chat(ChatMessageType.Player, member.Player, $"{member.Player.Name}> {text}"));
    }

    private async Task Report(Member member, int playerId, string text)
    {
        if (text.Length > Limits.ReportLength || !_nextReport.HasPassed)
        {
            // If the text is too long and the report also comes too early, the player is told the
            // latter.
            outbox.Send(ServerFrames.Popup(_nextReport.HasPassed ? PopupMessageType.AbuseTextIsTooLong : PopupMessageType.AbuseTooOften));
            return;
        }
        if (member.Room.FindRecentPlayer(playerId) is not { } reported)
        {
            outbox.Send(ServerFrames.Popup(PopupMessageType.AbuserIsUnknown));
            return;
        }
        // Asked last, so that reports refused for their length, their timing or an unknown player
        // don't use up the address's allowance.
        if (!caps.Reports.TryTake(address))
        {
            outbox.Send(ServerFrames.Popup(PopupMessageType.AbuseTooOften));
            return;
        }
        // The pause starts here, so refused reports don't bring it about.
        _nextReport = Deadline.After(Limits.BetweenReports);
        // The length has been checked above, so this only blanks control characters.
        text = PlainText.OneLine(text, Limits.ReportLength);
        string room = member.Room.Details.Name;
        log.LogWarning("Report in \"{Room}\" about {Reported} by {Reporter}: {Text}", room, reported, member.Player, text);
        await players.AddReport(room, reported, member.Player, text);
        outbox.Send(ServerFrames.Popup(PopupMessageType.ReportedAbuse, reported.Name));
    }

    private async Task SaveWallet(Player player, string text)
    {
        // The size is measured in UTF-8, where a letter such as "é" counts as 2 bytes although it
        // arrived as one. The allowance is spent only if the device's stored wallet is empty;
        // replacing one that has content is free of it.
        bool isSaved = Encoding.UTF8.GetByteCount(text) <= Limits.WalletBytes
            && (await players.LoadWallet(player.Device) != "" || caps.Wallets.TryTake(address));
        if (isSaved)
            await players.SaveWallet(player.Device, text);
        Answer(S_SAVE_PURCHASES_RES, isSaved ? (sbyte)0 : ERROR_SAVE_PURCHASES_FAILED);
    }

    private async Task LoadWallet(Player player) => outbox.Send(ServerFrames.Wallet(await players.LoadWallet(player.Device)));

    private void Answer(byte type, sbyte error) => outbox.Send(ServerFrames.Empty(type, error));
}
