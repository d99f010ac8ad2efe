namespace Engine;

/// <summary>One text that is being fetched from the web. A routine waits for it by yielding it, then reads the outcome.</summary>
public sealed class WebRequest : Wait
{
    private const int MaxBytes = 4 << 20;

    private static readonly Lazy<HttpClient> Client = new(static () => MakeClient(usesProxy: true));
    private static readonly Lazy<HttpClient> DirectClient = new(static () => MakeClient(usesProxy: false));

    private readonly Task _fetch;

    private WebRequest(HttpRequestMessage request, Lazy<HttpClient> client) => _fetch = Task.Run(() => Fetch(request, client.Value));

    public bool IsDone => _fetch.IsCompleted;

    /// <summary>The body of a successful response; empty until then.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Why the request failed, or null. Any status but 2xx is a failure. It never holds a header or the body.</summary>
    public string? Error { get; private set; }

    internal override bool IsOver => IsDone;

    public static bool IsWebAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.Scheme is "http" or "https";

    /// <exception cref="ArgumentException">The address is not an http or https one.</exception>
    public static WebRequest Get(string address, string? authorization = null) =>
        Send(HttpMethod.Get, address, authorization, content: null);

    /// <summary>Goes past the machine's proxy, as a <see cref="FileTransfer"/> does: for what lies on the game server.</summary>
    /// <exception cref="ArgumentException">The address is not an http or https one.</exception>
    public static WebRequest GetDirectly(string address) => Send(HttpMethod.Get, address, authorization: null, content: null, DirectClient);

    /// <summary>Posts the fields as a form.</summary>
    /// <exception cref="ArgumentException">The address is not an http or https one.</exception>
    public static WebRequest Post(string address, IReadOnlyDictionary<string, string> form, string? authorization = null)
    {
        var content = new FormUrlEncodedContent(form);
        content.Headers.ContentType!.CharSet = "UTF-8";
        return Send(HttpMethod.Post, address, authorization, content);
    }

    private static HttpClient MakeClient(bool usesProxy) =>
        new(new SocketsHttpHandler { UseProxy = usesProxy }) { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = MaxBytes };

    private static WebRequest Send(
        HttpMethod method, string address, string? authorization, HttpContent? content, Lazy<HttpClient>? client = null)
    {
        if (!IsWebAddress(address))
            throw new ArgumentException($"This is no web address: {address}");
        var request = new HttpRequestMessage(method, address) { Content = content };
        if (authorization != null)
            request.Headers.TryAddWithoutValidation("Authorization", authorization.ReplaceLineEndings(""));
        return new WebRequest(request, client ?? Client);
    }

    private async Task Fetch(HttpRequestMessage request, HttpClient client)
    {
        try
        {
            using HttpResponseMessage response = await client.SendAsync(request);
            if (response.IsSuccessStatusCode)
                Text = await response.Content.ReadAsStringAsync();
            else
                Error = $"{(int)response.StatusCode} {response.ReasonPhrase}";
        }
        catch (Exception error)
        {
            Error = error.Message;
        }
        finally
        {
            request.Dispose();
        }
    }
}
