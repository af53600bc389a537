/*
 * Sends the same 200,000 messages through an RdpClient and RdpServer pair and through two plain
 * UDP sockets, and prints both rates. Both ways hand a sending and a receiving action to Time,
 * which runs them side by side. The rounds alternate between the two, and the shortest time of
 * each counts.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Selvane;

namespace Bench;

/// <summary>Reliable datagrams on loopback beside bare sockets that move the same bytes.</summary>
static class DatagramBench
{
    const int Messages = 200_000;
    const int Rounds = 3;

    /// <summary>
    /// Spreads the sizes over 50 to 1499 bytes: number 1 gives 50 + 7919 % 1450 = 719. The product
    /// fits an int up to number 271,181; beyond that a size could turn negative.
    /// </summary>
    static int Size(int number) => 50 + number * 7919 % 1450;

    [Measures("datagrams")]
    public static void Run()
    {
        Log.Output = null;
        double bare = double.MaxValue, reliable = double.MaxValue;
        for (var i = 0; i < Rounds; i++)
        {
            bare = Math.Min(bare, Bare());
            reliable = Math.Min(reliable, Reliable());
        }
        Console.WriteLine($"reliable datagrams: {Messages / reliable:N0} messages/s of 50 to 1500 bytes, bare sockets {Messages / bare:N0}/s, factor {reliable / bare:0.00}");
    }

    static double Reliable()
    {
        using var server = new RdpServer(0);
        using var client = new RdpClient(0);
        var connection = client.Connect(new(IPAddress.Loopback, server.LocalPort), 1000);
        var accepted = server.Accept();
        // The connection is open before Time starts its watch, so the handshake is not measured.
        accepted.WaitForState(ConnectionState.Open);
        return Time(
            () =>
            {
                for (var i = 0; i < Messages; i++)
                {
                    while (!connection.HasRoom) Thread.Sleep(1);
                    connection.Send(new byte[Size(i)]);
                }
            },
            () =>
            {
                for (var i = 0; i < Messages; i++) accepted.Receive(out _);
            });
    }

    /// <summary>Loses nothing only because the sender waits for a word from the receiver now and then.</summary>
    static double Bare()
    {
        // At most 64 messages are unconfirmed, and each answer stands for 32. At i = 64 the sender
        // waits for one answer, then sends up to number 95. A word greater than the window would
        // leave both sides waiting for each other.
        const int window = 64, word = 32;
        using var sender = Bound();
        using var receiver = Bound();
        sender.Connect(receiver.LocalEndPoint!);
        receiver.Connect(sender.LocalEndPoint!);
        return Time(
            () =>
            {
                var confirmed = 0;
                var answer = new byte[1];
                for (var i = 0; i < Messages; i++)
                {
                    while (i - confirmed >= window)
                    {
                        sender.Receive(answer);
                        confirmed += word;
                    }
                    sender.Send(new byte[Size(i)]);
                }
            },
            () =>
            {
                var buffer = new byte[65536];
                for (var i = 1; i <= Messages; i++)
                {
                    // The range copies the bytes into a new array, so a message costs an
                    // allocation on this side too.
                    _ = buffer[..receiver.Receive(buffer)];
                    if (i % word == 0) receiver.Send([1]);
                }
            });
    }

    static double Time(Action send, Action receive)
    {
        var watch = Stopwatch.StartNew();
        var sending = Task.Run(send);
        receive();
        // Rethrows what failed in the sender, and keeps the watch running until both sides are
        // done.
        sending.Wait();
        return watch.Elapsed.TotalSeconds;
    }

    static Socket Bound()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = 4 << 20 };
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }
}
