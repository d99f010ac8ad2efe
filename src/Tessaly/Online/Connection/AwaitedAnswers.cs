using static Protocol.GameEvent;

namespace Tessaly.Online;

/// <summary>The requests that somebody waits behind. A server that is there but never answers them is as good as gone.</summary>
public sealed class AwaitedAnswers
{
    public const double Patience = 20d;

    private readonly List<(byte Answer, double Deadline)> _awaited = [];

    public bool IsOverdue => _awaited.Count > 0 && Time.RealNow > _awaited[0].Deadline;

    public void OnSent(byte request)
    {
        if (AnswerTo(request) is { } answer)
            _awaited.Add((answer, Time.RealNow + Patience));
    }

    public void OnAnswered(byte answer)
    {
        for (int i = 0; i < _awaited.Count; i++)
        {
            if (_awaited[i].Answer != answer)
                continue;
            _awaited.RemoveAt(i);
            return;
        }
    }

    public void Clear() => _awaited.Clear();

    private static byte? AnswerTo(byte request) => request switch
    {
        C_CHECK_VERSION_REQ => S_CHECK_VERSION_RESP,
        C_LOGIN_REQ => S_LOGIN_RESP,
        C_ROOM_LIST_REQ or C_ROOM_SEARCH_REQ => S_ROOM_LIST_RESP,
        C_CREATE_ROOM_REQ => S_CREATE_ROOM_RESP,
        C_JOIN_ROOM_REQ => S_JOIN_ROOM_RESP,
        C_LOAD_PURCHASES_REQ => S_LOAD_PURCHASES_RES,
        _ => null,
    };
}
