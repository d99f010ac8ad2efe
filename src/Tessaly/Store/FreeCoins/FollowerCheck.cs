/*
 * Checks a follow through the network's web API. FreeCoinsManager steps through Run, where each
 * request is yielded and must be finished before its answer is read, and looks at HasPassed after
 * the last step. Leaving early keeps it false, so the offer is not paid.
 */
using System.Text.Json;

namespace Tessaly.Store;

/// <summary>Passes if the player's account is among the followers of another: a token, the player's id, then page after page.</summary>
internal sealed class FollowerCheck(string accountName, string followedName) : OfferCheck
{
    private static readonly JsonSerializerOptions Names = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };

    public override IEnumerable<Wait?> Run()
    {
        if (!WebRequest.IsWebAddress(Twitter.TokenUrl))
            yield break;
        var request = WebRequest.Post(
            Twitter.TokenUrl, new Dictionary<string, string> { ["grant_type"] = "client_credentials" }, "Basic " + Twitter.Credentials);
        yield return request;
        if (Read<Token>(request)?.AccessToken is not { Length: > 0 } token)
            yield break;

        yield return request = WebRequest.Get(Twitter.LookupUrl(accountName), "Bearer " + token);
        // Entries that are null or lack an id are skipped. An unreadable answer gives 0, which
        // ends the check.
        long userId = Read<User?[]>(request)?.LastOrDefault(static user => user?.Id != null)?.Id ?? 0;
        if (userId == 0)
            yield break;

        // A cursor that comes twice would never end.
        var visited = new HashSet<long>();
        // The first page is asked for with -1. If the answers carry the next cursors 7 and then 0,
        // two pages are read, for -1 and 7.
        for (long cursor = -1; cursor != 0 && !HasPassed && visited.Add(cursor);)
        {
            yield return request = WebRequest.Get(Twitter.FollowersUrl(followedName, cursor), "Bearer " + token);
            Followers? page = Read<Followers>(request);
            HasPassed = page?.Ids?.Contains(userId) == true;
            // An unreadable page counts as the last one.
            cursor = page?.NextCursor ?? 0;
        }
    }

    /// <summary>
    /// Text that is no valid JSON, empty text included, becomes null, so callers treat it as a
    /// missing answer.
    /// </summary>
    private static T? Read<T>(WebRequest request) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(TextOf(request), Names);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record Token(string? AccessToken);

    private sealed record User(long? Id);

    private sealed record Followers(long[]? Ids, long NextCursor);
}
