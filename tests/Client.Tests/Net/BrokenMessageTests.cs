/*
 * Feeds generated broken messages to four message readers and checks how each read ends and how
 * much it allocates. The test loops over the cases, and Feed runs one reader on one byte array.
 * The log is silent while the test runs and gets its former output back afterwards.
 */
using Selvane;

namespace Tests.Net;

/// <summary>A broken message ends as a message or as an ordinary failure, and costs no more memory than its bytes allow.</summary>
public class BrokenMessageTests : IDisposable
{
    const int Cases = 5000;

    readonly TextWriter? output = Log.Output;

    public BrokenMessageTests() => Log.Output = null;

    public void Dispose() => Log.Output = output;

    [Fact]
    public void Whatever_comes_costs_no_more_than_it_should()
    {
        var broken = new BrokenMessages();
        for (var i = 0; i < Cases; i++)
        {
            Feed(broken.Next(), static wire => WorldMessageFactory.ReadMessage(new(wire)));
            Feed(broken.Framed(), static wire => WorldTcpMessageFactory.ReadMessage(new(new MemoryStream(wire))));
            Feed(broken.Resolved(), static wire => MasterMessageFactory.ReadMessage(new(wire)));
            Feed(broken.Framed(), static wire => PrefabTcpMessageFactory.ReadMessage(new(new MemoryStream(wire))));
        }
    }

    static void Feed(byte[] wire, Func<byte[], BaseMessage?> read)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        try
        {
            read(wire);
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or FormatException or OverflowException) { }
        // The allowance is a flat 200,000 bytes plus 100 for each byte received, so a message of
        // 50 bytes must stay below 205,000, whatever count it claims.
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 200_000 + 100 * wire.Length,
            $"Too much memory for {Convert.ToHexString(wire)}");
    }
}
