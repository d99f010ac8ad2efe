namespace Protocol;

// The server sends these numbers in place of texts, so that each player reads them in their own language.

public enum ChatMessageType : byte
{
    Player = 0,
    PlayerJoinedRoom = 1,
    PlayerGetsAWarning = 2,
    PlayerLeftRoom = 3,
    PermissionForArea = 4,
}

public enum PopupMessageType : byte
{
    Text = 0,
    ReadOnly = 1,
    ReportedAbuse = 2,
    AbuseAndRemoved = 3,
    PlayerWillBeBanned = 4,
    AbuseTooOften = 5,
    AbuseTextIsTooLong = 6,

    // Games of earlier versions say nothing at these.
    AbuserIsUnknown = 7,
    PlaysElsewhere = 8,
}

public enum BanReason : byte
{
    Text = 0,
    BadWords = 1,
    InappropriateBehavior = 2,
    BadWordsInName = 3,
    AbuseReported = 4,
}
