namespace Realm;

/// <summary>A player at the other end of a line.</summary>
sealed class RemotePlayer(World world, Entry entry, Link link) : Player(world, entry.Account, entry.Character)
{
    const int FragmentHead = 12 + 4 * 4;
    const int BundleHead = 16;
    const int LongestBundle = 4000;

    int fragmented;

    public override void SendTogether(IEnumerable<Writer> messages)
    {
        var together = new List<byte[]>();
        var length = BundleHead;
        foreach (var message in messages.Select(message => message.ToArray()))
        {
            if (length + 4 + message.Length > Math.Min(link.LongestMessage, LongestBundle)) Flush();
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
            length = BundleHead;
        }
    }

    public override void Leave(bool atOnce = false) => link.Close(atOnce);

    private protected override void Deliver(byte[] message)
    {
        if (World.Switches.Silent) return;
        World.MessagesSent++;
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
