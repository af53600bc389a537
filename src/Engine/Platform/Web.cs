using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Diya;

/// <summary>A web server's answer. Without one <c>Status</c> is 0 and <c>Error</c> says why.</summary>
public sealed record WebAnswer(int Status, byte[] Body, string Error)
{
    /// <summary>The server answered and did not refuse.</summary>
    public bool Succeeded => Status is >= 200 and < 400;
    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>One request. <c>Seconds</c> is how long the whole exchange may take, <c>LargestAnswer</c> how many bytes are read at most.</summary>
public sealed record WebRequest(string Address)
{
    /// <summary>Sent as an URL-encoded form.</summary>
    public IEnumerable<(string Name, string Value)>? Form { get; init; }
    /// <summary>Sent as JSON, when there is no form.</summary>
    public object? Record { get; init; }
    /// <summary>Sent as it stands, when there is neither; as JSON unless a header "Content-Type" says otherwise.</summary>
    public string? Text { get; init; }
    /// <summary>They go to the server of the address alone: a redirect to another one is followed without them.</summary>
    public IEnumerable<(string Name, string Value)> Headers { get; init; } = [];
    public double Seconds { get; init; } = 15;
    public int LargestAnswer { get; init; } = 4 << 20;
}

/// <summary>
/// Calls to web servers. They never throw: whatever goes wrong is in the answer. Only https is spoken, except with a server on this machine.
/// </summary>
public static class Web
{
    const int MostRedirects = 5;
    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false, AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public static Task<WebAnswer> Get(string address) => Send(new(address));

    public static Task<WebAnswer> Send(WebRequest request) => Clock.KeepPaceWith(Ask(request));

    static async Task<WebAnswer> Ask(WebRequest request)
    {
        try
        {
            using var end = new CancellationTokenSource(TimeSpan.FromSeconds(request.Seconds));
            return await Exchange(request, end.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            return Failed($"no answer within {request.Seconds} s");
        }
        catch (Exception exception)
        {
            return Failed(exception.Message);
        }
    }

    /// <summary>Whether an address may be called: https, or anything on this machine.</summary>
    public static bool IsSafe(Uri address) =>
        address.IsAbsoluteUri && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback);

    internal static HttpClient Client => client;

    static WebAnswer Failed(string error) => new(0, [], error);

    static async Task<WebAnswer> Exchange(WebRequest request, CancellationToken end)
    {
        if (!Uri.TryCreate(request.Address, UriKind.Absolute, out var address)) return Failed($"\"{request.Address}\" is no web address");
        for (var redirects = 0; redirects <= MostRedirects; redirects++)
        {
            if (!IsSafe(address)) return Failed($"{address.Scheme}://{address.Host} is not called, because only https is safe");
            using var message = Write(request, address);
            using var answer = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, end).ConfigureAwait(false);
            // Only questions follow a redirect; what was posted goes to nobody else.
            if (message.Method == HttpMethod.Get && (int)answer.StatusCode is 301 or 302 or 303 or 307 or 308 && answer.Headers.Location is { } next)
            {
                next = new(address, next);
                if (!IsSameServer(address, next)) request = request with { Headers = [] };
                address = next;
                continue;
            }
            var body = await ReadBody(answer, request.LargestAnswer, end).ConfigureAwait(false);
            if (body is null) return Failed($"the answer is larger than {request.LargestAnswer} bytes");
            return new((int)answer.StatusCode, body, answer.IsSuccessStatusCode ? "" : $"{(int)answer.StatusCode} {answer.ReasonPhrase}");
        }
        return Failed("the server sends us round in circles");
    }

    static bool IsSameServer(Uri one, Uri other) =>
        Uri.Compare(one, other, UriComponents.SchemeAndServer, UriFormat.Unescaped, StringComparison.OrdinalIgnoreCase) == 0;

    static HttpRequestMessage Write(WebRequest request, Uri address)
    {
        var body = BodyOf(request);
        var message = new HttpRequestMessage(body is null ? HttpMethod.Get : HttpMethod.Post, address) { Content = body };
        foreach (var (name, value) in request.Headers)
        {
            if (!name.Equals("Content-Type", StringComparison.OrdinalIgnoreCase)) message.Headers.Add(name, value);
            else body?.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
        }
        return message;
    }

    static HttpContent? BodyOf(WebRequest request)
    {
        if (request.Form is { } form) return new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        var text = request.Record is { } record ? Json.Write(record, indented: false) : request.Text;
        return text is null ? null : new StringContent(text, new MediaTypeHeaderValue("application/json", "utf-8"));
    }

    static async Task<byte[]?> ReadBody(HttpResponseMessage answer, int most, CancellationToken end)
    {
        if (answer.Content.Headers.ContentLength > most) return null;
        await using var stream = await answer.Content.ReadAsStreamAsync(end).ConfigureAwait(false);
        var body = new MemoryStream();
        var piece = new byte[16384];
        for (int count; (count = await stream.ReadAsync(piece, end).ConfigureAwait(false)) > 0;)
        {
            if (body.Length + count > most) return null;
            body.Write(piece, 0, count);
        }
        return body.ToArray();
    }
}
