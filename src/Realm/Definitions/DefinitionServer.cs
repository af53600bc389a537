namespace Realm;

/// <summary>
/// Tells the client what things in the world are: exactly one answer to each request. A client names what it knows of a kind, and gets what
/// is new or changed, and what is gone.
/// </summary>
public sealed class DefinitionServer : TcpServer
{
    volatile Catalogue catalogue;

    internal DefinitionServer(RealmServices services, Catalogue catalogue) : base(services) => this.catalogue = catalogue;

    /// <summary>Requests answered so far, as "Item 12": the kind, and how many definitions or icons the client got.</summary>
    public IReadOnlyCollection<string> Answers => answers;
    readonly System.Collections.Concurrent.ConcurrentQueue<string> answers = new();

    /// <summary>Serves the files anew. With a fault in one of them, everything stays as it was.</summary>
    internal void Reload(DefinitionBook book) => catalogue = new(Services.Options, book);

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
            var answer = catalogue.Answer(kind, wanted, Services.Switches);
            answers.Enqueue($"{kind} {answer.Find<int>("num")}");
            if (Services.MayAnswer()) Send(connection, new Writer().Int(type + 1).Text(NameOfAnswer(kind)), answer);
        }
    }

    void Send(Connection connection, Writer message, Properties answer)
    {
        switch (Services.Switches.TakeDefinitionFault())
        {
            case DefinitionFault.CutOff:
                var whole = new Writer().Bytes(message.OldValues(answer).ToArray()).ToArray();
                connection.Send(whole[..(whole.Length / 2)]);
                throw new IOException("The line was cut.");
            case DefinitionFault.UnknownLetter:
                connection.SendFramed(message.Int(1).Text("num").Text("X").Text("1").ToArray());
                break;
            default:
                connection.SendFramed(message.OldValues(answer).ToArray());
                break;
        }
    }

    static string NameOfAnswer(string kind) => kind switch
    {
        "GetVersion" => "ServerVersion",
        "GlobalEvents" => "GlobalEventIcons",
        _ => kind,
    };
}
