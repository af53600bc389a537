/*
 * Checks the web client against a real HTTP listener on the loopback address. Each test starts a
 * Site with its own answer function, which turns a request into a status, a body and a delay, then
 * sends requests through Web.Send or Web.Get and reads the result. Several answers echo what
 * arrived, so the text that comes back shows what the server saw.
 */
using System.Net;
using System.Text;

namespace Tests.Platforms;

public class WebTests
{
    /// <summary>
    /// Doubles as a switch: a Site that answers with this body also claims gzip encoding, so the
    /// client receives bytes it cannot unpack.
    /// </summary>
    const string NoGzip = "this is no gzip";

    /// <summary>Answers every request as told, on a port that the system picks.</summary>
    sealed class Site : IDisposable
    {
        readonly HttpListener listener = new();
        public string Address { get; }

        public Site(Func<HttpListenerRequest, (int Status, string Body, int Delay)> answer)
        {
            // The listener needs a definite port in its prefix, so a probe bound to port 0 gets a
            // free one from the system. It must be disposed before the listener starts, or the
            // port would still be taken.
            using (var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
            {
                probe.Start();
                Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
            }
            listener.Prefixes.Add(Address);
            listener.Start();
            // Requests are served one after another, delay included, so a slow answer holds back
            // the next one. Closing the listener makes the pending GetContextAsync throw, which
            // ends this task.
            _ = Task.Run(async () =>
            {
                while (listener.IsListening)
                {
                    var context = await listener.GetContextAsync();
                    var (status, body, delay) = answer(context.Request);
                    await Task.Delay(delay);
                    context.Response.StatusCode = status;
                    // For a redirect the body is also the target, either a full address or a path
                    // such as "/here".
                    if (status == 302) context.Response.RedirectLocation = body;
                    if (body == NoGzip) context.Response.AddHeader("Content-Encoding", "gzip");
                    context.Response.Close(Encoding.UTF8.GetBytes(body), false);
                }
            });
        }

        public void Dispose() => listener.Close();
    }

    static string Read(HttpListenerRequest request) => new StreamReader(request.InputStream).ReadToEnd();

    [Fact]
    public void Forms_and_records_reach_the_server_and_its_refusal_can_be_read() => Play(async game =>
    {
        // A refusal carries the same echo as a success, so the 403 body can be compared too.
        using var site = new Site(request =>
            (request.Headers["X-Token"] == "t" ? 200 : 403, $"{request.HttpMethod} {request.ContentType} {Read(request)}", 0));
        var form = await Web.Send(new(site.Address) { Form = [("user", "a&b"), ("mail", "ü")], Headers = [("X-Token", "t")] });
        // The ampersand is escaped because it would otherwise split the field; ü becomes its two
        // UTF-8 bytes, C3 and BC.
        Assert.Equal((true, 200, "POST application/x-www-form-urlencoded user=a%26b&mail=%C3%BC"), (form.Succeeded, form.Status, form.Text));
        var record = await Web.Send(new(site.Address) { Record = new { id = 3 } });
        Assert.False(record.Succeeded);
        Assert.Equal(403, record.Status);
        Assert.Equal("""POST application/json; charset=utf-8 {"id":3}""", record.Text);
        var text = await Web.Send(new(site.Address) { Text = "<a/>", Headers = [("Content-Type", "text/xml")] });
        Assert.Equal("POST text/xml <a/>", text.Text);
    });

    [Fact]
    public void A_token_follows_a_redirect_within_its_server_and_to_no_other() => Play(async game =>
    {
        static (int, string, int) Echo(HttpListenerRequest request) => (200, request.Headers["X-Token"] ?? "none", 0);
        using var other = new Site(Echo);
        // The other site differs only in its port, and that is enough to count as another server.
        using var site = new Site(request => request.Url!.AbsolutePath switch
        {
            "/away" => (302, other.Address, 0),
            "/near" => (302, "/here", 0),
            _ => Echo(request),
        });
        Assert.Equal("t", (await Web.Send(new(site.Address + "near") { Headers = [("X-Token", "t")] })).Text);
        Assert.Equal("none", (await Web.Send(new(site.Address + "away") { Headers = [("X-Token", "t")] })).Text);
    });

    [Fact]
    public void A_slow_a_huge_a_garbled_and_an_unsafe_answer_end_in_an_error() => Play(async game =>
    {
        using var site = new Site(request => request.Url!.AbsolutePath switch
        {
            "/slow" => (200, "", 3000),
            "/huge" => (200, new string('x', 100_000), 0),
            "/away" => (302, "http://example.org/", 0),
            "/near" => (302, "/fine", 0),
            "/packed" => (200, NoGzip, 0),
            _ => (200, "fine", 0),
        });
        Assert.Contains("within 0.3 s", (await Web.Send(new(site.Address + "slow") { Seconds = 0.3 })).Error);
        Assert.Contains("larger", (await Web.Send(new(site.Address + "huge") { LargestAnswer = 50_000 })).Error);
        Assert.NotEmpty((await Web.Get(site.Address + "packed")).Error);
        // The site itself is plain http on loopback and is accepted, so it is the redirect's
        // target that gets refused here.
        Assert.Contains("only https", (await Web.Get(site.Address + "away")).Error);
        Assert.Equal("fine", (await Web.Get(site.Address + "near")).Text);
        Assert.Contains("only https", (await Web.Get("http://example.org/")).Error);
        // Without any HTTP answer there is no status to report, so it stays 0.
        Assert.Equal(0, (await Web.Get("http://127.0.0.1:1/")).Status);
        Assert.Contains("no web address", (await Web.Get("nowhere")).Error);
    });
}
