namespace Engine;

/// <summary>One text that is being fetched from the web. A routine waits for it by yielding it, then reads the outcome.</summary>
public sealed class WebRequest : Wait
{
    private const int MaxBytes = 4 << 20;

    private static readonly Lazy<HttpClient> Client = new(static () =>
        new HttpClient { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = MaxBytes });

    private readonly Task _fetch;

    private WebRequest(HttpRequestMessage request) => _fetch = Task.Run(() => Fetch(request));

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

    /// <summary>Posts the fields as a form.</summary>
    /// <exception cref="ArgumentException">The address is not an http or https one.</exception>
    public static WebRequest Post(string address, IReadOnlyDictionary<string, string> form, string? authorization = null)
    {
        var content = new FormUrlEncodedContent(form);
        content.Headers.ContentType!.CharSet = "UTF-8";
        return Send(HttpMethod.Post, address, authorization, content);
    }

    private static WebRequest Send(HttpMethod method, string address, string? authorization, HttpContent? content)
    {
        if (!IsWebAddress(address))
            throw new ArgumentException($"This is no web address: {address}");
        var request = new HttpRequestMessage(method, address) { Content = content };
        if (authorization != null)
            request.Headers.TryAddWithoutValidation("Authorization", authorization.ReplaceLineEndings(""));
        return new WebRequest(request);
    }

    private async Task Fetch(HttpRequestMessage request)
    {
        try
        {
            using HttpResponseMessage response = await Client.Value.SendAsync(request);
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
