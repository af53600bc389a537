namespace Realm;

/// <summary>A player at the other end of a line.</summary>
sealed class RemotePlayer(World world, Entry entry, Link link, Action<Player> logOut) : Player(world, entry.Account, entry.Character)
{
    const int FragmentHead = 12 + 4 * 4;
    const int BundleHead = 16;
    const int LongestBundle = 4000;

    /// <summary>In metres: a shorter way cannot be told from walking.</summary>
    const float ShortestLeap = 10;

    /// <summary>In milliseconds: how long a client may go on speaking of the place that it was taken from.</summary>
    const long LongestLag = 10_000;

    int fragmented;

    /// <summary>Where the player was taken from, until the client has been heard from the new place.</summary>
    Place? takenFrom;
    long? laggingSince;

    internal override long LineDelay => link.RoundTrip;
    internal override bool HasDroppedOut => link.IsSilent;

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

    public override void LogOut() => logOut(this);

    internal override void PutAt(Place place)
    {
        var from = takenFrom ?? Place;
        takenFrom = (place - from).Length > ShortestLeap ? from : null;
        laggingSince = null;
        base.PutAt(place);
    }

    /// <summary>Steps that were under way, or made in a new scene before the correction, would set off whatever lies at the old place.</summary>
    internal override void Move(Place heading, Place place, Turn turn)
    {
        if (!IsPresent) return;
        if (takenFrom is { } from && (place - from).Length < (place - Place).Length)
        {
            laggingSince ??= World.Clock.Now;
            if (World.Clock.Now - laggingSince < LongestLag) return;
        }
        takenFrom = null;
        base.Move(heading, place, turn);
    }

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
