/*
 * Checks the reliable datagram protocol from the bytes of a header up to thousands of messages
 * over a bad line. Most tests open a connection through DatagramPeer, send it chosen segments and
 * look at the answers or at the state of the connection. Where timers matter, a ManualTime is
 * handed to the endpoint, and seconds pass only when the test says so. Segments are handled on
 * other threads, so a test must wait for an effect before it moves time on.
 */
using System.Collections.Concurrent;
using System.Net;
using Selvane;

namespace Tests.Net;

public class DatagramTests
{
    [Fact]
    public void Segments_travel_as_laid_down()
    {
        var syn = new SelvaneRdpPacket(0, SelvaneRdpPacket.OpenLength) { Syn = true, MaxSegments = 256, MaxSegmentSize = 4096, Sequenced = true };
        // The second byte counts the header in units of two bytes: 9 stands for 18 here, 6 for the
        // plain header of 12. At the end come 256 segments as 0100, 4096 bytes as 1000 and the
        // flag for sequence as 8000.
        Assert.Equal("800900000000000000000000010010008000", Convert.ToHexString(syn.PacketData));
        Assert.Equal("True:False:False:False:False - 9\tdatalen: 0 seq: 0 ack: 0\t256:4096:True", syn.ToString());

        var data = new SelvaneRdpPacket(3) { Ack = true, SeqNumber = 1, AckNumber = 5 };
        "abc"u8.CopyTo(data.PacketData.AsSpan(data.DataOffset));
        Assert.Equal("400600030000000100000005616263", Convert.ToHexString(data.PacketData));

        var ahead = new SelvaneRdpPacket(0, 8) { Ack = true, Eak = true, SeqNumber = 2, AckNumber = 5, EakEntries = [7, 9] };
        // Ack is 40 and Eak is 20, together 60. Two entries of four bytes lengthen the header from
        // 12 to 20 bytes, hence 0A.
        Assert.Equal("600A000000000002000000050000000700000009", Convert.ToHexString(ahead.PacketData));
        Assert.Equal([7, 9], ahead.EakEntries!);
    }

    [Theory]
    [InlineData("4006000000000001000000")] // shorter than a header
    [InlineData("400600040000000100000005616263")] // speaks of four bytes and holds three
    [InlineData("4006FFFF0000000100000005616263")] // a negative length
    [InlineData("400500030000000100000005616263")] // data that would start within the header
    [InlineData("60FE0000000000010000000500000007")] // a list that ends beyond the datagram
    [InlineData("8006000000000000000000000100")] // no room for the parameters of an opening
    public void A_header_that_speaks_of_more_than_there_is_drops_the_datagram(string wire)
    {
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0);
        var connection = peer.Open(client);
        peer.Send(Convert.FromHexString(wire));
        // This has the number 1, like the broken datagrams in all rows but the last, so it is
        // heard only if the broken one has used up no number.
        peer.Send(Data(1, "whole"));
        Assert.Equal("whole", Text(connection.Receive(out _)));
        Assert.Contains(Log.Recent, line => line.Text.StartsWith("OnSegmentArrival: "));
    }

    [Fact]
    public void Messages_ahead_of_a_gap_are_named_in_the_acknowledgement_and_wait_for_it()
    {
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0);
        var connection = peer.Open(client);
        // After 1 has come, 3 and 4 leave the acknowledgement at 1 and are listed by themselves.
        // When 2 closes the gap, the acknowledgement jumps to 4 and the list is gone.
        int[]?[] expected = [null, [3], [3, 4], null];
        int[] numbers = [1, 3, 4, 2], acknowledged = [1, 1, 1, 4];
        for (var i = 0; i < numbers.Length; i++)
        {
            peer.Send(Data(numbers[i], $"{numbers[i]}"));
            var answer = peer.Next();
            Assert.Equal(acknowledged[i], answer.AckNumber);
            Assert.Equal(expected[i], answer.EakEntries);
        }
        // A repeated number is acknowledged again but not delivered again, which is why nothing is
        // left after four messages.
        peer.Send(Data(2, "again"));
        Assert.Equal(4, peer.Next().AckNumber);
        Assert.Equal(["1", "2", "3", "4"], Enumerable.Range(0, 4).Select(i => Text(connection.Receive(out _))));
        Assert.Equal(0, connection.AvailableCount);
    }

    [Fact]
    public void A_message_goes_out_again_each_second_until_the_other_side_has_it()
    {
        var time = new ManualTime();
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0, time: time);
        var connection = peer.Open(client, maxSegments: 3);
        for (var i = 1; i <= 3; i++) connection.Send([(byte)i]);
        Assert.False(connection.HasRoom);
        Assert.Equal("Error - insufficient resources to send data", Assert.Throws<IOException>(() => connection.Send([4])).Message);
        Assert.Equal([1, 2, 3], Enumerable.Range(0, 3).Select(_ => peer.Next().SeqNumber));

        // This acknowledges 1 in order and 3 out of order, so that 2 alone is still
        // unacknowledged. The test waits for that before time moves, or 1 and 3 might go out again
        // too.
        peer.Send(new SelvaneRdpPacket(0, 4) { Ack = true, Eak = true, SeqNumber = 1, AckNumber = 1, EakEntries = [3] });
        SpinWait.SpinUntil(() => connection.UnackedCount == 1, Wire.Patience);
        time.Pass(1);
        time.Pass(1);
        var again = peer.Next();
        Assert.Equal((2, 2), (again.SeqNumber, again.Data[0]));
        // The next datagram must already be number 4, so the two seconds have brought 2 out once,
        // not twice.
        connection.Send([4]);
        Assert.Equal(4, peer.Next().SeqNumber);
    }

    [Fact]
    public void An_opening_that_got_lost_goes_out_again()
    {
        var time = new ManualTime();
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0, time: time);
        // The second passes after the first opening has been received and left unanswered, which
        // makes the client send the one that Open waits for next.
        Assert.False(peer.Open(client, lose: () => time.Pass(1)).IsClosed);
    }

    [Fact]
    public void What_finds_no_room_goes_out_in_order_when_there_is_some()
    {
        using var peer = new DatagramPeer();
        using var transport = peer.Open(() => new RdpWorldMessageHandler(peer.Address, new()), maxSegments: 2);
        // Only two messages fit in the window. The other four have to wait in the transport until
        // acknowledgements make room.
        for (byte number = 1; number <= 6; number++) transport.SendMessage(MessageOf(number));
        var heard = new List<byte>();
        while (heard.Count < 6)
        {
            // A slow machine may see one sent again.
            if (peer.Next().Data[0] is var number && !heard.Contains(number)) heard.Add(number);
            // Numbers begin at 1 and have no gaps, so the count of messages heard is also the
            // highest number to acknowledge.
            peer.Send(new SelvaneRdpPacket(0) { Ack = true, SeqNumber = 1, AckNumber = heard.Count });
        }
        Assert.Equal([1, 2, 3, 4, 5, 6], heard);
    }

    [Fact]
    public void A_line_that_takes_nothing_any_more_counts_as_lost()
    {
        using var peer = new DatagramPeer();
        using var transport = peer.Open(() => new RdpWorldMessageHandler(peer.Address, new()), maxSegments: 2);
        var lost = new ConcurrentBag<object>();
        ConnectionLoss.Reported = lost.Add;
        // The peer acknowledges nothing, so two messages fill the window and the others pile up. A
        // thousand are borne, and the loss must be reported somewhere within the next hundred. It
        // is checked without waiting, so it has to be reported by the time SendMessage returns.
        for (var i = 0; i < 1000; i++) transport.SendMessage(MessageOf(1));
        Assert.DoesNotContain(transport.Connection!, lost);
        for (var i = 0; i < 100; i++) transport.SendMessage(MessageOf(1));
        Assert.Contains(transport.Connection!, lost);
    }

    [Fact]
    public void Whoever_leaves_a_message_unanswered_for_too_long_is_gone()
    {
        var time = new ManualTime();
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0, time: time);
        var connection = peer.Open(client);
        void Pass(int seconds)
        {
            // Each step is a little longer than a second, so that whatever is due once a second
            // falls due in every step.
            for (; seconds > 0; seconds--) time.Pass(1.01);
        }
        // Nobody has to answer where nothing is said.
        Pass(60);
        connection.Send([1]);
        Pass(15);
        // This segment leaves its acknowledgement number at 0, so it does not answer the message,
        // yet it counts as a sign of life. At the next check over 30 seconds have passed since the
        // message was sent, but only about 15 since the peer was heard. Ten steps more make about
        // 25, which is too long.
        peer.Send(Data(1, "still here"));
        // Receiving it makes sure that the segment has been handled before time moves on.
        connection.Receive(out _);
        Pass(15);
        Assert.False(connection.IsClosed);
        Pass(10);
        Assert.Throws<IOException>(() => connection.Receive(out _));
    }

    static SelvaneOutgoingMessage MessageOf(byte number)
    {
        var message = new SelvaneOutgoingMessage();
        message.Write(number);
        return message;
    }

    [Fact]
    public void What_fits_in_a_datagram_is_the_other_sides_choice()
    {
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0);
        var connection = peer.Open(client);
        // 4056 is the most that fits: 40 bytes of the 4096 the peer allows are kept back. One byte
        // more is refused before anything is sent, so the count of unacknowledged messages stays
        // at 1.
        connection.Send(new byte[4056]);
        var failure = Assert.Throws<RdpFragmentationException>(() => connection.Send(new byte[4057]));
        Assert.Equal((4057, 4096, "packet size 4057 is too large for connection with max of 4096"),
            (failure.DataLength, failure.DataCapacity, failure.Message));
        Assert.Throws<RdpFragmentationException>(() => connection.Send(new byte[70000]));
        Assert.Equal(1, connection.UnackedCount);
    }

    [Fact]
    public void The_last_words_before_a_reset_are_still_heard()
    {
        var time = new ManualTime();
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0, time: time);
        var connection = peer.Open(client);
        peer.Send(Data(1, "You were kicked."));
        peer.Send(new SelvaneRdpPacket(0) { Rst = true, SeqNumber = 2 });
        // The connection counts as closed as soon as the reset is handled, but what came before it
        // can still be received. Only after that does Receive throw.
        SpinWait.SpinUntil(() => connection.IsClosed, Wire.Patience);
        Assert.Equal("You were kicked.", Text(connection.Receive(out _)));
        Assert.Throws<IOException>(() => connection.Receive(out _));

        // The client still lists the closed connection after 29 seconds and has dropped it after
        // 30.1.
        time.Pass(29);
        Assert.NotNull(client.GetConnection(peer.Address));
        time.Pass(1.1);
        Assert.Null(client.GetConnection(peer.Address));
        Assert.Equal(ConnectionState.Closed, connection.State);
    }

    [Fact]
    public void Nobody_there_ends_the_wait_and_leaves_nothing_behind()
    {
        var time = new ManualTime();
        using var peer = new DatagramPeer();
        using var client = new RdpClient(0, time: time);
        // The 50 milliseconds are real time, while the entry left by the failed attempt is cleared
        // away once the manual clock has moved.
        Assert.Throws<TimeoutException>(() => client.Connect(peer.Address, 50));
        time.Pass(1);
        Assert.Null(client.GetConnection(peer.Address));
    }

    [Fact]
    public async Task Every_message_arrives_once_and_in_order_over_a_line_that_loses_a_fifth_and_shuffles_the_rest()
    {
        const int count = 10_000;
        var time = new ManualTime();
        using var server = new RdpServer(0, time: time);
        using var relay = new LossyRelay(new(IPAddress.Loopback, server.LocalPort), loss: 0.2);
        using var client = new RdpClient(0, time: time);
        var connection = client.Connect(relay.Address, Wire.Patience);
        var accepted = server.Accept();
        Assert.True(accepted.WaitForState(ConnectionState.Open, Wire.Patience));
        using var done = new CancellationTokenSource();
        // This thread drives the timers of both ends. Each step waits for a packet to reach the
        // client, or for 50 milliseconds without one, so twenty steps of silence take at least a
        // second of real time.
        new Thread(() =>
        {
            for (var heard = 0L; !done.IsCancellationRequested; heard = connection.PacketsReceivedCounter)
            {
                // A busy machine must not look like a line that has gone silent.
                if (!SpinWait.SpinUntil(() => connection.PacketsReceivedCounter != heard, 50)) Thread.Sleep(1);
                time.Pass(1.01);
            }
        }) { IsBackground = true }.Start();

        static byte[] Message(int number)
        {
            // Lengths run from 4 to 4056, the most that fits: number 1 gives 4 + 7919 % 4053 =
            // 3870 bytes. The number is also the seed, so the receiving side can build the same
            // bytes again to compare.
            var message = new byte[4 + number * 7919 % 4053];
            new Random(number).NextBytes(message);
            BitConverter.TryWriteBytes(message, number);
            return message;
        }

        var sender = Task.Run(() =>
        {
            for (var i = 0; i < count; i++)
            {
                SpinWait.SpinUntil(() => connection.HasRoom);
                connection.Send(Message(i));
            }
        });
        for (var i = 0; i < count; i++) Assert.Equal(Message(i), accepted.Receive(out _));
        await sender;
        SpinWait.SpinUntil(() => connection.UnackedCount == 0, Wire.Patience);
        done.Cancel();
        Assert.Equal((0, 0), (connection.UnackedCount, accepted.AvailableCount));
        // To get 10,000 messages through at a loss of a fifth takes about 12,500 sendings, of
        // which some 2,500 are lost, so more than 2,000 is a cautious bound.
        Assert.True(relay.Lost > count / 5);
    }

    [Fact]
    public void Datagrams_of_chance_end_a_connection_at_worst()
    {
        var output = Log.Output;
        Log.Output = null;
        using var client = new RdpClient(0);
        var dice = new Random(1);
        var survived = 0;
        for (var round = 0; round < 40; round++)
        {
            using var peer = new DatagramPeer();
            var connection = peer.Open(client);
            for (var i = 0; i < 100; i++)
            {
                var datagram = new byte[dice.Next(60)];
                dice.NextBytes(datagram);
                // Mostly with a header that could be, but with few resets, which end a round.
                var flags = datagram.Length > 0 ? datagram[0] & (dice.Next(100) == 0 ? 0x78 : 0x68) : 0;
                if (datagram.Length > 12 && dice.Next(5) > 0)
                {
                    datagram[0] = (byte)flags;
                    // These bytes make a plain header of 12 bytes whose data length is right: a
                    // datagram of 50 bytes speaks of 38. Zeros in the upper half of the sequence
                    // number keep it below 65,536.
                    datagram[1] = 6;
                    datagram[2] = 0;
                    datagram[3] = (byte)(datagram.Length - 12);
                    datagram[4] = 0;
                    datagram[5] = 0;
                }
                peer.Send(datagram);
            }
            peer.Send(Data(1, "last"));
            Assert.True(SpinWait.SpinUntil(() => connection.IsClosed || connection.AvailableCount > 0, Wire.Patience));
            if (!connection.IsClosed) survived++;
        }
        Log.Output = output;
        // Both outcomes must occur among the 40 rounds, or the datagrams would be too harmless or
        // too deadly to show anything. The fixed seed makes them the same in every run.
        Assert.InRange(survived, 1, 39);
    }

    [Fact]
    public void A_waiting_writer_goes_before_new_readers()
    {
        var gate = new SelvaneReadWriteLock();
        var order = new List<string>();
        gate.BeginRead();
        // Start returns only when the thread is blocked, so the writer is already waiting when the
        // reader comes. The reader must queue behind it, although only a read is going on.
        var writer = Start(() => { gate.BeginWrite(); order.Add("written"); gate.EndWrite(); });
        var reader = Start(() => { gate.BeginRead(); order.Add("read"); gate.EndRead(); });
        Assert.Empty(order);
        gate.EndRead();
        writer.Join();
        reader.Join();
        Assert.Equal(["written", "read"], order);

        static Thread Start(ThreadStart work)
        {
            var thread = new Thread(work);
            thread.Start();
            SpinWait.SpinUntil(() => thread.ThreadState == ThreadState.WaitSleepJoin, Wire.Patience);
            return thread;
        }
    }

    static SelvaneRdpPacket Data(int number, string text)
    {
        // The room is counted in characters but filled with UTF-8 bytes, so the text must be plain
        // ASCII.
        var packet = new SelvaneRdpPacket(text.Length) { Ack = true, SeqNumber = number };
        System.Text.Encoding.UTF8.GetBytes(text, packet.PacketData.AsSpan(packet.DataOffset));
        return packet;
    }

    static string Text(byte[]? message) => System.Text.Encoding.UTF8.GetString(message!);
}
