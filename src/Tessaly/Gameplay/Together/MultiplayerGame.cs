using Protocol;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Gameplay;

/// <summary>Ties the running game to its room: it announces the player, reports moves and gestures, and shows the others.</summary>
public sealed class MultiplayerGame : Component
{
    /// <summary>After so many seconds a move is sent although the last one was not answered.</summary>
    public const int MoveTimeout = 5;

    private const int PingSeconds = 30;
    private const double LongestHang = 20d;

    private readonly Multiplayer _server = Multiplayer.Instance;

    /// <summary>For each one, whether the room's list of changes had been read when it was sent.</summary>
    private readonly Queue<bool> _unansweredMoves = new();

    private Avatars _avatars = null!;
    private FreePlaces _places = null!;
    private double _lastMoveTimeSent;

    /// <summary>The player was told that the server isn't answering.</summary>
    private bool _isWaiting;

    /// <summary>The player has come in, and doesn't know yet whether somebody stands in the same place.</summary>
    private bool _isArriving = true;

    /// <summary>Null outside a room.</summary>
    public static MultiplayerGame? Instance => One<MultiplayerGame>.Instance;

    public required Game Game { get; init; }

    /// <summary>The next move is sent even if the player stands still: only a move tells the others where they look.</summary>
    public bool IsPlayerLocationChangedFirstTime { get; private set; }

    /// <summary>The avatars by player id.</summary>
    public IReadOnlyDictionary<int, Enemy> Enemies => _avatars.Enemies;

    /// <summary>The room's list of changes has been read: the world is as the others see it.</summary>
    internal bool IsListRead { get; private set; }

    /// <summary>It was read at least once. Before that, a copy of the world would lack all that was built in the room.</summary>
    internal bool IsWorthCopying { get; private set; }

    internal RoomWindows Windows { get; private set; } = null!;

    private RoomEdits Edits { get; set; } = null!;

    /// <summary>The picture of a world that is kept shows none of the others.</summary>
    public void DestroyEnemies() => _avatars.SceneObject.Destroy();

    /// <summary>
    /// Ends when the room's list of changes has been read, however slow the line is, or when the connection is gone. A server that
    /// goes on talking for seconds without beginning it has none to tell.
    /// </summary>
    internal Wait AwaitList()
    {
        double end = Time.RealNow + MoveTimeout;
        return Wait.Until(() =>
        {
            if (_server.IsTellingChanges || !_server.IsRoomAnswering)
                end = Time.RealNow + MoveTimeout;
            return IsListRead || !_server.IsPlayingInRoom || Time.RealNow > end;
        });
    }

    /// <summary>
    /// Who leaves can't wait for what the room has still to tell, and what they have built must not be missing there. A line that
    /// hangs has some seconds to carry it.
    /// </summary>
    internal Wait SendLastEdits()
    {
        if (_server.IsInRoom)
            Edits.EndCatchingUp();
        double end = Time.RealNow + LongestHang;
        return Wait.Until(() => !_server.IsPlayingInRoom || Edits.AreHeard || Time.RealNow > end);
    }

    protected override void OnCreated()
    {
        One.Claim(this, "Duplicate MultiplayerGame");
        NetworkWorker.PingTimeout = NetworkWorker.ConnectTimeout = PingSeconds;
        _avatars = new SceneObject("Enemies").Add<Avatars>();
        _places = new FreePlaces(Game, Enemies);
        Windows = new RoomWindows(Game);
        Edits = new RoomEdits(Game);
        Game.Map.IsOtherPlayerIn = _places.IsTaken;
        Game.MapOptimizer.InitialBuildCompleted += OnInitialBuildCompleted;
        Game.UserInput.Build += _ => Perform(ActionType.Click);
        Game.UserInput.DigStart += _ => Perform(ActionType.HoldStart);
        Game.UserInput.DigStop += _ => Perform(ActionType.HoldFinish);
        _server.RoomRejoined += Arrive;
        AtEnd(() => _server.RoomRejoined -= Arrive);
        _server.PlayerMovedResponse += OnMoveAnswered;
        AtEnd(() => _server.PlayerMovedResponse -= OnMoveAnswered);
        _server.GraphicsInitializedResponse += _server.StartPing;
        AtEnd(() => _server.GraphicsInitializedResponse -= _server.StartPing);
        OptionsStorage.ProfileChanged += OnProfileChanged;
        AtEnd(() => OptionsStorage.ProfileChanged -= OnProfileChanged);
    }

    protected override void OnFrame()
    {
        // A newcomer still has the loading panel in view.
        if (IsWorthCopying && _server.IsPlayingInRoom && _server.IsRoomAnswering == _isWaiting)
        {
            _isWaiting = !_isWaiting;
            string lost = Language.Get("MultiplayerGame_RECONNECTING");
            string back = Language.Get("MultiplayerGame_RECONNECTED");
            Game.Hud.SystemMessagesWnd.End(_isWaiting ? back : lost);
            if (_isWaiting)
                Game.Hud.SystemMessagesWnd.Add(lost, Wait.Until(() => _server.IsRoomAnswering || !_server.IsPlayingInRoom));
            else
                Game.Hud.SystemMessagesWnd.Add(back);
        }
        if (!_server.IsInRoom)
            return;
        Edits.Step();
        if (_unansweredMoves.Count > 0 && Time.Now - _lastMoveTimeSent <= MoveTimeout)
            return;
        if (!Game.Player.GetCurrentPositionAndRotation(out Vector3 position, out float yaw) && !IsPlayerLocationChangedFirstTime
            && !Edits.AreWaiting)
            return;
        IsPlayerLocationChangedFirstTime = false;
        _unansweredMoves.Enqueue(IsListRead);
        _lastMoveTimeSent = Time.Now;
        _server.MyLocationChanged(position, Angles.GetAt(yaw));
    }

    protected override void OnDestroyed()
    {
        _server.HardDisconnect();
        _server.ProcessEvents = true;
        ChatHistory.Clear();
    }

    private void OnInitialBuildCompleted()
    {
        if (!_server.IsConnected)
            return;
        Arrive();
        _server.ProcessEvents = true;
    }

    private void Arrive()
    {
        Game.Player.GetCurrentPositionAndRotation(out Vector3 position, out _);
        IsPlayerLocationChangedFirstTime = true;
        IsListRead = false;
        _unansweredMoves.Clear();
        Edits.BeginToCatchUp();
        _server.GraphicsInitialized(Vector3.One, position, Vector3.UnitY);
    }

    /// <summary>
    /// Answers come in order, so the first one comes after the room's list. That takes its time, in which the others go on
    /// building: what they did is known with the answer to a move that was sent after it.
    /// </summary>
    private void OnMoveAnswered()
    {
        if (_unansweredMoves.TryDequeue(out bool wasListRead) && wasListRead)
            Edits.EndCatchingUp();
        IsListRead = IsWorthCopying = true;
        StepAside();
    }

    /// <summary>
    /// All start in one and the same spot, and nobody sees whom they stand in. So who comes in goes to the nearest free place, and looks
    /// once more from there. Of two who have come there at the same time, the room's order shows the first one to the second only.
    /// </summary>
    private void StepAside()
    {
        _isArriving &= _places.IsTaken(Game.Player.BoundingBox);
        if (_isArriving && _places.FindNearest() is { } place)
            Game.Player.SetPosition(place);
    }

    private void Perform(ActionType action)
    {
        if (_server.IsInRoom)
            _server.ActionPerform(action);
    }

    private void OnProfileChanged()
    {
        if (_server.IsInRoom)
            _server.UpdateProfile(OptionsStorage.PlayerName, OptionsStorage.Skin);
    }
}
