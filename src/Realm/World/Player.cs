namespace Realm;

/// <summary>A character that somebody plays.</summary>
public sealed class Player : Thing
{
    const int FragmentHead = 12 + 4 * 4;

    readonly Link link;
    readonly Switches switches;
    int fragmented;

    internal Player(Entry entry, Link link, Switches switches)
        : base(entry.Character.Id, entry.Character.Name, ThingKind.Player, entry.Character.Properties.Find<string>("model") ?? "")
    {
        this.link = link;
        this.switches = switches;
        Account = entry.Account;
        Character = entry.Character;
    }

    public Account Account { get; }
    public Character Character { get; }

    /// <summary>Whether the player's client has loaded the scene and sees the world.</summary>
    public bool IsPresent { get; internal set; }

    /// <summary>How often the client has told where the player is. It counts along.</summary>
    public long Updates { get; internal set; }

    public void Send(Writer message) => Send(message.ToArray());

    /// <summary>Sends several messages as few as the line allows.</summary>
    public void SendTogether(IEnumerable<Writer> messages)
    {
        var together = new List<byte[]>();
        var length = 16;
        foreach (var message in messages.Select(message => message.ToArray()))
        {
            if (together.Count > 0 && length + 4 + message.Length > Math.Min(link.LongestMessage, 4000)) Flush();
            together.Add(message);
            length += 4 + message.Length;
        }
        Flush();

        void Flush()
        {
            if (together.Count == 0) return;
            var one = Say(MessageType.Together).Int(together.Count);
            foreach (var message in together) one.Bytes(message);
            Send(one);
            together.Clear();
            length = 16;
        }
    }

    /// <summary>An extension message: a subtype and named values.</summary>
    public void Tell(string subtype, Properties values) =>
        Send(Say(MessageType.Extension).Byte(0).Values(new Properties(values) { ["ext_msg_subtype"] = subtype }));

    /// <summary>Tells what has happened to the player: a "general_event", an "error_event" or a "requirement_failed_event".</summary>
    public void Report(string kind, string code, int number = 0, string text = "") => Tell(kind, new() { ["event"] = code, ["val"] = number, ["data"] = text });

    /// <summary>Sends the player to another world.</summary>
    public void SendThroughPortal(string world) => Send(Say(MessageType.Portal).Text(world).Long(Id));

    public void Leave(bool atOnce = false) => link.Close(atOnce);

    void Send(byte[] message)
    {
        if (switches.Silent) return;
        if (message.Length <= link.LongestMessage)
        {
            link.Send(message);
            return;
        }
        // Too large for one datagram: it goes in pieces, of which the first says how many there are.
        var pieces = message.Chunk(link.LongestMessage - FragmentHead).ToArray();
        fragmented++;
        for (var i = 0; i < pieces.Length; i++)
        {
            var fragment = Say(MessageType.Fragment).Int(fragmented).Int(i);
            if (i == 0) fragment.Int(pieces.Length);
            link.Send(fragment.Bytes(pieces[i]).ToArray());
        }
    }
}
