/*
 * Answers requests for a world's address on a datagram server of its own, with the login port and
 * the list of worlds. The server calls Welcome for each new link, which makes Answer the receiver
 * of its messages.
 */
namespace Realm;

/// <summary>Tells where a world is. The client asks over reliable datagrams.</summary>
public sealed class ResolveServer : IDisposable
{
    readonly RealmServices services;
    readonly Func<int> loginPort;
    readonly DatagramServer datagrams;

    internal ResolveServer(RealmServices services, Func<int> loginPort)
    {
        this.services = services;
        this.loginPort = loginPort;
        void Welcome(Link link) => link.Received = message => Answer(link, new(message));
        // Open may call the first function twice, with the last port and then with 0.
        datagrams = services.LastPorts.Open(nameof(ResolveServer), port => new DatagramServer(services, Welcome, port), static server => server.Port);
    }

    public int Port => datagrams.Port;

    /// <summary>When set, no world has this name, and the player gets the list to choose from.</summary>
    public bool ShowList { get; set; }

    public void Disconnect() => datagrams.Disconnect();
    public void Dispose() => datagrams.Dispose();

    void Answer(Link link, Reader request)
    {
        // This runs on the thread that receives for all clients, which catches only socket errors;
        // a bad request must be dealt with here.
        try
        {
            if (request.Int() is not 0 and var type) throw new ProtocolFault($"There is no request {type}.");
            var wanted = request.Text();
            var player = request.Text();
            request.End();
            if (!services.MayAnswer()) return;
            var worlds = services.World.Do(world => world.Get<Welcome>().DescribeWorlds(world.Accounts.Find(player), loginPort()));
            var names = Array.ConvertAll(worlds, listed => listed.Need<string>("name"));
            // A player who names no world gets the first.
            var world = wanted.Length == 0 && worlds.Length == 1 ? names[0] : wanted;
            // The list goes out whether or not the world is found. With two worlds, a wish left
            // empty stays empty and is looked up as it is.
            var found = !ShowList && names.Contains(world);
            var answer = new Writer().Int(2).Text(world)
                .Flag(found).Text("127.0.0.1").Int(loginPort()).Text("").Text("").Short(2).Short((short)worlds.Length);
            foreach (var listed in worlds) answer.Values(listed);
            link.Send(answer.ToArray());
        }
        catch (ProtocolFault fault)
        {
            services.Refuse($"{nameof(ResolveServer)}: {fault.Message}");
            // Not at once, so that answers already sent can still arrive.
            link.Close();
        }
    }
}
