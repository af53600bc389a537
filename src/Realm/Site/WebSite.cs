/*
 * Answers HTTP requests over a connection, one after the other. Serve reads a request, notes it in
 * a bounded log, gets an answer from the features' routes or from a switched-on fault, and sends
 * it. A ProtocolFault from Read is not caught here and so ends the connection's loop, whereas
 * Answer turns a feature's exceptions into error answers.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;

namespace Realm;

/// <summary>The game's web site. What it answers is up to the features' <see cref="RouteAttribute">routes</see>.</summary>
public sealed class WebSite(RealmServices services) : TcpServer(services)
{
    const int MostHeaders = 100;
    const int MostRemembered = 1000;

    readonly ConcurrentQueue<string> asked = new();

    /// <summary>Without a slash at the end.</summary>
    public string Address => $"http://127.0.0.1:{Port}";

    /// <summary>The faults that can be switched on.</summary>
    public SiteSwitches Troubles { get; } = new();

    /// <summary>The requests, in order: "POST /register".</summary>
    public IReadOnlyCollection<string> Asked => asked;

    protected override void Serve(Connection connection)
    {
        while (true)
        {
            var request = Read(connection);
            asked.Enqueue($"{request.Method} {request.Path}");
            if (asked.Count > MostRemembered) asked.TryDequeue(out _);
            var answer = Troubles.FailsWith is { } status ? SiteAnswer.Failure(status) : Answer(request);
            // ToBytes counts the length afterwards, so only the content is spoilt: a body of 10
            // bytes becomes "<?" and its first 5, announced as 7.
            if (Troubles.Garbled) answer = answer with { Body = [.. "<?"u8, .. answer.Body[..(answer.Body.Length / 2)]] };
            Thread.Sleep(Troubles.Delay);
            // This wait comes on top of the site's own delay. When silent, the loop goes on to the
            // next request.
            if (Services.MayAnswer()) connection.Send(answer.ToBytes());
        }
    }

    static SiteRequest Read(Connection connection)
    {
        if (connection.Line().Split(' ') is not [var method, var address, "HTTP/1.1"]) throw new ProtocolFault("That is no web request.");
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        for (string line; (line = connection.Line()).Length > 0;)
        {
            if (line.Split(':', 2) is not [var name, var value] || headers.Count == MostHeaders)
                throw new ProtocolFault("The headers are unsound.");
            headers[name] = value.Trim();
        }
        if (!int.TryParse(headers.GetValueOrDefault("Content-Length", "0"), out var length)) throw new ProtocolFault("The length is no number.");
        // The length counts bytes, not characters, so decoding comes after reading.
        return new(method, address, headers, Encoding.UTF8.GetString(connection.Bytes(length)));
    }

    /// <summary>
    /// A Refusal's message reaches the client with status 400; other exceptions are reported to
    /// Services.Refuse, and the client gets an empty 500.
    /// </summary>
    SiteAnswer Answer(SiteRequest request)
    {
        try
        {
            if (Services.World.Do(world => world.Ways.Route(request)) is { } answer) return answer;
            Services.Refuse($"No feature answers {request.Method} {request.Path}.");
            return Welcome.NoSuchPage;
        }
        catch (Refusal refusal)
        {
            return SiteAnswer.Failure(HttpStatusCode.BadRequest, refusal.Message);
        }
        catch (Exception exception)
        {
            Services.Refuse($"{request.Method} {request.Path} stumbled: {exception}");
            return SiteAnswer.Failure(HttpStatusCode.InternalServerError);
        }
    }
}
