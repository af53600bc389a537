/*
 * Encodes a thousand messages and takes a million per round from them in turn, through
 * WorldMessageFactory and a MessageDispatcher, in batches like frames and on the calling thread.
 * The handlers add something from each message to moved or values, so the check at the end can
 * tell that traffic came through. Each message starts with a long and its type; the helpers write
 * the type and then the fields, in the order in which they have to be read back.
 */
using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// The traffic of a busy zone, from received bytes to handlers, on one core. The client has to keep up with 200,000 messages a second.
/// </summary>
static class ProtocolBench
{
    const int Messages = 1_000_000;
    const int PerFrame = 500;
    const int Rounds = 3;

    [Measures("protocol")]
    public static void Run()
    {
        Log.Output = null;
        SelvaneLogger.logLevel = Selvane.LogLevel.Info;
        var traffic = Traffic();
        var dispatcher = new MessageDispatcher();
        var world = new SelvaneWorldManager { PlayerId = 1 };
        dispatcher.SetWorldMessageFilter(new RequireLoginFilter(world).ShouldQueue);
        double moved = 0;
        // Stays within an int: a round adds about 125 million of health and little else, some 380
        // million in three rounds. Far more rounds or messages would need a long.
        var values = 0;
        dispatcher.RegisterHandler(WorldMessageType.DirLocOrient, message => moved += ((DirLocOrientMessage)message).Location.X);
        dispatcher.RegisterHandler(WorldMessageType.MobPath, message => moved += ((MobPathMessage)message).PathPoints[0].X);
        dispatcher.RegisterHandler(WorldMessageType.ObjectProperty, message => values += (int)((ObjectPropertyMessage)message).Properties["health"]);
        dispatcher.RegisterHandler(WorldMessageType.Extension, message => values += ((ExtensionMessage)message).Properties.Count);

        var best = double.MaxValue;
        var allocated = 0L;
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < Messages; i++)
            {
                // Decoding is part of what is measured: each of the thousand byte arrays is read
                // afresh a thousand times a round.
                dispatcher.QueueMessage(WorldMessageFactory.ReadMessage(new(traffic[i % traffic.Length]))!);
                // Messages has to be a multiple of PerFrame, as 1,000,000 / 500 = 2000 is;
                // otherwise the rest stays queued and the check after the rounds throws.
                if (i % PerFrame == PerFrame - 1) dispatcher.HandleMessageQueue();
            }
            // The fastest round gives the rate, while the bytes are those of the last round, when
            // the one-time allocations of the first are past.
            best = Math.Min(best, watch.Elapsed.TotalSeconds);
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        if (moved == 0 || values == 0 || dispatcher.MessageCount > 0) throw new InvalidOperationException("The traffic did not arrive.");
        Console.WriteLine($"world messages: {Messages / best:N0}/s of {traffic.Average(message => message.Length):0} bytes on average, {allocated / Messages} bytes allocated for each");
    }

    /// <summary>Out of a hundred messages: 50 positions, 10 paths, 25 sets of properties and 15 extension messages.</summary>
    static byte[][] Traffic()
    {
        var traffic = new byte[1000][];
        for (var i = 0; i < traffic.Length; i++)
        {
            var outgoing = new SelvaneOutgoingMessage();
            outgoing.Write((long)(1000 + i));
            // 37 shares no factor with 100, so any hundred indices in a row meet each remainder
            // once: the shares are exact and the kinds mixed. For i = 0, 1, 2 and 5 the remainders
            // are 0, 37, 74 and 85: two positions, properties and an extension.
            switch (i * 37 % 100)
            {
                case < 50: Position(outgoing, i); break;
                case < 60: Path(outgoing, i); break;
                case < 85: Properties(outgoing, i); break;
                default: Extension(outgoing, i); break;
            }
            traffic[i] = outgoing.GetBytes();
        }
        return traffic;
    }

    static void Position(SelvaneOutgoingMessage outgoing, int i)
    {
        outgoing.Write(WorldMessageType.DirLocOrient);
        outgoing.Write((long)i);
        outgoing.Write(Vector3.Forward);
        outgoing.Write(new Vector3(i, 0, 1));
        outgoing.Write(Quaternion.Identity);
        outgoing.Write(false);
    }

    static void Path(SelvaneOutgoingMessage outgoing, int i)
    {
        outgoing.Write(WorldMessageType.MobPath);
        outgoing.Write((long)i);
        outgoing.Write("linear");
        outgoing.Write(3f);
        outgoing.Write("T");
        // Six points from X = i to i + 5; the handler in Run adds the X of the first, so the list
        // must not be empty.
        outgoing.WriteList(Enumerable.Range(0, 6).Select(step => new Vector3(i + step, 0, 1)).ToList(), static (outgoing, point) =>
            outgoing.Write(point));
        outgoing.Write(false);
        outgoing.Write("");
    }

    static void Properties(SelvaneOutgoingMessage outgoing, int i)
    {
        outgoing.Write(WorldMessageType.ObjectProperty);
        // The handler in Run looks health up by this name and casts it to int. At i + 1 it is
        // never zero, so values has to grow.
        new PropertyMap(new Dictionary<string, EncodedValue>
        {
            ["health"] = i + 1,
            ["health-max"] = 1000,
            ["mana"] = 50,
            ["mana-max"] = 100,
            ["deadstate"] = false,
            ["title"] = "Keeper of the Yard",
        }).WriteMessage(outgoing);
    }

    static void Extension(SelvaneOutgoingMessage outgoing, int i)
    {
        outgoing.Write(WorldMessageType.Extension);
        outgoing.Write((byte)0);
        // The values mix strings, ids, int, long, a vector and a nested list, so that reading has
        // several kinds to decode.
        new PropertyMap(new Dictionary<string, EncodedValue>
        {
            ["ext_msg_subtype"] = "combat_event",
            ["event"] = "CombatPhysicalDamage",
            ["caster"] = OID.fromLong(i + 1),
            ["target"] = OID.fromLong(i + 2),
            ["abilityId"] = i,
            ["effectId"] = 7L,
            ["value1"] = 25,
            ["value2"] = -1,
            ["place"] = new Vector3(i, 0, 1),
            ["marks"] = new List<EncodedValue> { 1, 2, 3 },
        }).WriteMessage(outgoing);
    }
}
