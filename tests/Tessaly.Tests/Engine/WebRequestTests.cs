/*
 * Sends web requests to a loopback server owned by the test and checks the text, the error and
 * what the server received. Requests complete in the background, so Finish blocks until one is
 * done before its result is read.
 */
namespace Tessaly.Tests.Engine;

public sealed class WebRequestTests : IDisposable
{
    private readonly LoopbackWeb _web = new();

    public void Dispose() => _web.Dispose();

    /// <summary>
    /// Only "/there" is registered. A failed request has an empty text, not null, and the umlauts
    /// show that decoding works.
    /// </summary>
    [Theory]
    [InlineData("/there", "grüß dich", null)]
    [InlineData("/missing", "", "404 Not Found")]
    public void A_request_ends_with_a_text_or_an_error(string path, string text, string? error)
    {
        _web.Pages["/there"] = "grüß dich";
        WebRequest request = Finish(WebRequest.Get(_web.Address + path));
        Assert.Equal((text, error), (request.Text, request.Error));
    }

    [Fact]
    public void A_post_carries_its_form_and_its_authorization()
    {
        Finish(WebRequest.Post(_web.Address + "/token", new Dictionary<string, string> { ["kind"] = "a b" }, "Basic abc"));
        string request = Assert.Single(_web.Requests);
        Assert.Contains("Authorization: Basic abc", request);
        // Form encoding writes the space as a plus sign.
        Assert.EndsWith("kind=a+b", request);
    }

    [Fact]
    public void Files_are_not_fetched() => Assert.Throws<ArgumentException>(() => WebRequest.Get("file:///etc/passwd"));

    private static WebRequest Finish(WebRequest request)
    {
        // A request that hangs fails the test after a minute.
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, TimeSpan.FromMinutes(1)));
        return request;
    }
}
