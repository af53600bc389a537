/*
 * Feeds hand-made bytes of the world proxy to the defragmenting stage and to the TCP handler, and
 * looks at what reaches the message queue. Each test message is a FreeObject whose object id is a
 * letter, so the string of released letters shows order, loss and repetition at once. Run has to
 * wrap a test, since it registers the handler that collects the letters; Parse or Wire makes the
 * bytes, and Released empties the queue and reads the result.
 */
using System.Net;
using System.Net.Sockets;
using Selvane;

namespace Tests.Net;

/// <summary>From the bytes that the world proxy sends to the queue of messages.</summary>
public class WorldTransportTests
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    readonly List<char> released = [];

    void Run(Func<Game, Task> body) => Play(async game =>
    {
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.FreeObject, message => released.Add((char)((FreeObjectMessage)message).ObjectId));
        await body(game);
    }, options);

    /// <summary>
    /// The list is not cleared between calls, so a later call returns the earlier letters too:
    /// first "a", then "ac".
    /// </summary>
    string Released()
    {
        MessageDispatcher.Instance.HandleMessageQueue();
        return string.Concat(released);
    }

    /// <summary>A message about the object that a letter stands for.</summary>
    static byte[] Message(char letter) => Wire.World(0, WorldMessageType.FreeObject, (long)letter);

    /// <summary>"a" is a message, "b0/3" the first of its three pieces, "b1" the next, "[abc]" three messages in one.</summary>
    static byte[] Parse(string text)
    {
        if (text[0] == '[')
            return Wire.World(0, WorldMessageType.AggregatedRDP, [text.Length - 2, .. text[1..^1].Select(letter => (object)Message(letter))]);
        if (text.Length == 1) return Message(text[0]);
        // Pieces are five bytes long, so "b2" carries bytes 10 to 14 of the message. The letter's
        // code serves as the id that ties pieces together: 98 for b.
        var number = text[1] - '0';
        // The three bytes of z are too short for a message; "z0/1" is complete at once, yields
        // nothing, and must not hold up the a behind it.
        var whole = text[0] == 'z' ? [1, 2, 3] : Message(text[0]);
        var piece = whole.Skip(number * 5).Take(5).ToArray();
        return text.Length > 2
            ? Wire.World(0, WorldMessageType.FragmentMessage, (int)text[0], number, text[3] - '0', piece)
            : Wire.World(0, WorldMessageType.FragmentMessage, (int)text[0], number, piece);
    }

    /// <summary>
    /// A message takes its place in the order with its first piece to arrive, and later ones wait
    /// for it. In "a b0/4 c b1 b2 b2" the second b2 does not count as the missing b3, so c stays
    /// behind b and only "a" comes out.
    /// </summary>
    [Theory]
    [InlineData("b0/4 b1 b2 b3", "b")]
    [InlineData("b2 b0/4 b3 b1", "b")]
    [InlineData("a b0/4 c b1 b2 b2", "a")]
    [InlineData("a b0/4 c b1 b2 b2 b3 d", "abcd")]
    [InlineData("b1 a b2 b3 b0/4 c", "abc")]
    [InlineData("a b0/4 c0/4 b1 c1 c2 c3 d b2 b3", "abcd")]
    [InlineData("[abc] d", "abcd")]
    [InlineData("z0/1 a", "a")]
    public void Messages_leave_whole_and_in_the_order_in_which_they_began(string arrived, string expected) => Run(async game =>
    {
        var stage = new DefragmentingMessageDispatcher();
        foreach (var text in arrived.Split(' ')) stage.QueueMessage(Parse(text));
        Assert.Equal(expected, Released());
        await game.Frames();
    });

    [Fact]
    public void A_message_that_never_ends_is_given_up_and_the_others_go_on() => Run(async game =>
    {
        game.Expect("World message 98 has 0 fragments.");
        game.Expect("1 world messages do not come to an end; their fragments are dropped.");
        var stage = new DefragmentingMessageDispatcher();
        stage.QueueMessage(Parse("b0/0"));
        stage.QueueMessage(Parse("a"));
        Assert.Equal("a", Released());
        stage.QueueMessage(Parse("b0/4"));
        stage.QueueMessage(Parse("c"));
        // Pieces 101 to 119 cannot complete a message of four. They pile up under b's id, 1 MiB
        // each, until the stage drops b and lets the waiting c go.
        for (var i = 1; i < 20; i++) stage.QueueMessage(Wire.World(0, WorldMessageType.FragmentMessage, (int)'b', 100 + i, new byte[1 << 20]));
        Assert.Equal("ac", Released());
        await game.Frames();
    });

    [Fact]
    public void Frames_are_cut_from_the_stream_however_they_arrive() => Run(async game =>
    {
        game.Expect("A world message could not be read");
        // Port 0 lets the system pick a free port, which is known only after Start; the handler
        // therefore gets its address afterwards.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var handler = new TcpWorldMessageHandler((IPEndPoint)listener.LocalEndpoint, new());
        handler.BeginListen();
        using var server = listener.AcceptTcpClient();
        server.NoDelay = true;
        var stream = server.GetStream();

        var large = Wire.World(0, WorldMessageType.AggregatedRDP, [5000, .. Enumerable.Repeat((object)Message('b'), 5000)]);
        // Between the good messages lie an empty frame, one of five zero bytes and a NewObject
        // with a single number for its content. The c at the end proves that reading goes on after
        // them.
        byte[] sent = [.. Wire.Of(Message('a')), .. Wire.Of(large), .. Wire.Of(Array.Empty<byte>()), .. Wire.Of(new byte[5]),
            .. Wire.Of(Wire.World(0, WorldMessageType.NewObject, 1L)), .. Wire.Of(Message('c'))];
        // The cuts fall two bytes into the first frame, inside the large aggregate and three bytes
        // before the end, so no piece ends where a frame does.
        foreach (var piece in new[] { sent[..2], sent[2..30_000], sent[30_000..^3], sent[^3..] })
        {
            stream.Write(piece);
            Thread.Sleep(5);
        }
        SpinWait.SpinUntil(() => Released().EndsWith('c'), Wire.Patience);
        Assert.Equal("a" + new string('b', 5000) + "c", Released());

        handler.SendMessage(new HaMessage { Timestamp = 5 }.CreateMessage());
        Assert.Equal(Wire.World(0, WorldMessageType.Ha, 5L), new SelvaneIncomingMessage(stream).ReadFrame());
        Assert.Equal((1, 24), (handler.PacketsSentCounter, handler.BytesSentCounter));
        // The counters are compared before this, because Dispose sets the packet count back to
        // zero.
        handler.Dispose();
        Assert.Equal(0, handler.PacketsSentCounter);
        await game.Frames();
    });
}
