namespace Realm;

/// <summary>Tells the client what things in the world are: exactly one answer to each request.</summary>
public sealed class DefinitionServer(RealmServices services) : TcpServer(services)
{
    /// <summary>The answers by kind. Of a kind that is not here, the realm has none.</summary>
    public Dictionary<string, Func<Properties, Properties>> Kinds { get; } = new()
    {
        ["ActionSettings"] = _ => new() { ["aNum"] = 0 },
        ["GameSettings"] = _ => new() { ["num"] = 0 },
        ["Instances"] = _ => new() { ["num"] = 1, ["i0t"] = 0, ["i0n"] = services.Options.Scene },
        ["GetVersion"] = _ => new() { ["v"] = services.Options.ClientVersion, ["d"] = "" },
    };

    protected override void Serve(Connection connection)
    {
        while (true)
        {
            var request = new Reader(connection.Bytes());
            var type = request.Int();
            if (type is not (15 or 17)) throw new ProtocolFault($"There is no request {type}.");
            var kind = request.Text();
            var wanted = request.OldValues();
            request.End();
            var answer = Kinds.TryGetValue(kind, out var make) ? make(wanted) : new() { ["num"] = 0, ["all"] = true };
            if (Services.MayAnswer()) connection.SendFramed(new Writer().Int(type + 1).Text(NameOfAnswer(kind)).OldValues(answer).ToArray());
        }
    }

    static string NameOfAnswer(string kind) => kind switch
    {
        "GetVersion" => "ServerVersion",
        "GlobalEvents" => "GlobalEventIcons",
        _ => kind,
    };
}
