using System.Globalization;
using System.Text;

namespace Realm;

/// <summary>Offers a folder of bundles with their catalogue over HTTP, as any web server would, and can be made to do it badly.</summary>
public sealed class ContentServer(RealmServices services) : TcpServer(services)
{
    const int Piece = 16 << 10;

    public string Address => $"http://127.0.0.1:{Port}";

    /// <summary>The faults that can be switched on.</summary>
    public ContentSwitches Troubles { get; } = new();

    /// <summary>The requests, in order: the file's name, and with a space behind it the byte from which it was wanted, if not the first.</summary>
    public IReadOnlyList<string> Asked
    {
        get { lock (asked) return [.. asked]; }
    }

    readonly List<string> asked = [];

    protected override void Serve(Connection connection)
    {
        while (!Troubles.Stopped)
        {
            var request = connection.Line().Split(' ');
            var from = 0L;
            for (string line; (line = connection.Line()).Length > 0;)
                if (line.StartsWith("Range: bytes=", StringComparison.OrdinalIgnoreCase))
                    long.TryParse(line["Range: bytes=".Length..].TrimEnd('-'), out from);
            if (request is not ["GET", var path, "HTTP/1.1"]) throw new ProtocolFault($"\"{string.Join(' ', request)}\" is no request for a file.");
            if (!Services.MayAnswer()) continue;
            Answer(connection, Path.GetFileName(Uri.UnescapeDataString(path)), from);
        }
    }

    void Answer(Connection connection, string name, long from)
    {
        lock (asked) asked.Add(from > 0 ? $"{name} {from}" : name);
        var path = Path.Combine(Services.Options.ContentFolder ?? "", name);
        if (Services.Options.ContentFolder is null || !File.Exists(path))
        {
            Refuse(connection, "404 Not Found");
            return;
        }
        if (Troubles.Refused.Any(prefix => name.StartsWith(prefix, StringComparison.Ordinal)))
        {
            Refuse(connection, "403 Forbidden");
            return;
        }
        using var file = File.OpenRead(path);
        if (from >= file.Length) from = 0;
        file.Position = from;
        connection.Send(Head(from > 0 ? "206 Partial Content" : "200 OK", file.Length - from,
            from > 0 ? $"Content-Range: bytes {from}-{file.Length - 1}/{file.Length}\r\n" : ""));
        var piece = new byte[Piece];
        for (int count; (count = file.Read(piece)) > 0;)
        {
            if (Troubles.Stopped) throw new IOException("The server has stopped.");
            Troubles.Throttle(count);
            connection.Send(piece[..count]);
        }
    }

    static void Refuse(Connection connection, string status) => connection.Send(Head(status, 0));

    static byte[] Head(string status, long length, string more = "") =>
        Encoding.ASCII.GetBytes(string.Create(CultureInfo.InvariantCulture, $"HTTP/1.1 {status}\r\nContent-Length: {length}\r\n{more}\r\n"));
}
