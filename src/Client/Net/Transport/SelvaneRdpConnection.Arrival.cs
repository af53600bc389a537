/*
 * Runs the receiving half of the connection's state machine. OnSegmentArrival lets Arrive count a
 * segment and pass it, under gate, to the handler for the current state, which may change State,
 * send an answer or take data. Acknowledgements shrink unacknowledgedPackets and move sndUna,
 * which makes room for Send; data moves rcvCur and fills the queues that Receive empties. RoomMade
 * is raised only after the lock is released.
 */
using System.Globalization;

namespace Selvane;

public sealed partial class SelvaneRdpConnection
{
    /// <summary>An acknowledgement has come and there is room for a message; on the thread that receives.</summary>
    public event Action? RoomMade;

    /// <summary>Acts on a segment of the other side. A segment that cannot be handled is logged and dropped.</summary>
    internal void OnSegmentArrival(SelvaneRdpPacket packet)
    {
        // Comes first so that HasRoom sees the window as this segment leaves it. RoomMade then
        // fires on each acknowledgement while there is room, not just when a full window opens.
        Arrive(packet);
        // Outside the lock: whoever sends takes a lock of his own first.
        if (packet.IsWellFormed && packet.Ack && HasRoom) RoomMade?.Invoke();
    }

    void Arrive(SelvaneRdpPacket packet)
    {
        lock (gate)
        {
            try
            {
                // Thrown before the lines below, so a malformed segment neither counts as traffic
                // nor as a sign of life.
                if (!packet.IsWellFormed) throw new InvalidDataException("The header speaks of more than the datagram holds.");
                silentTicks = 0;
                PacketsReceivedCounter++;
                BytesReceivedCounter += packet.PacketLength;
                Interlocked.Add(ref totalBytesReceived, packet.PacketLength);
                switch (state)
                {
                    case ConnectionState.Closed or ConnectionState.CloseWait: ArriveClosed(packet); break;
                    case ConnectionState.Listen: ArriveListen(packet); break;
                    case ConnectionState.SynSent: ArriveSynSent(packet); break;
                    case ConnectionState.SynRcvd: ArriveSynRcvd(packet); break;
                    case ConnectionState.Open: ArriveOpen(packet); break;
                }
            }
            catch (Exception exception)
            {
                Log.Error($"OnSegmentArrival: {connManager.Now.ToLocalTime().ToString(CultureInfo.InvariantCulture)} - packet {packet} \nstate={state} Exception {exception}");
            }
        }
    }

    void ArriveClosed(SelvaneRdpPacket packet)
    {
        // A reset is never answered with a reset, or two closed ends could go on resetting each
        // other.
        if (packet.Rst) return;
        if (packet.Ack || packet.Nul)
        {
            Reset(packet, 620);
            return;
        }
        // Without an acknowledgement to build on, the reset names the refused segment instead. It
        // needs Ack, since ArriveSynSent ignores a reset without it.
        Transmit(new(0) { Rst = true, Ack = true, AckNumber = packet.SeqNumber });
        LogReset(632);
    }

    void ArriveListen(SelvaneRdpPacket packet)
    {
        if (packet.Rst) return;
        if (packet.Ack || packet.Nul) Reset(packet, 647);
        else if (packet.Syn) AnswerSyn(packet);
    }

    void ArriveSynSent(SelvaneRdpPacket packet)
    {
        if (packet.Rst)
        {
            if (packet.Ack) State = ConnectionState.Closed;
        }
        else if (packet.Syn && packet.Ack)
        {
            // Must precede the change to Open: a thread in WaitForState needs only stateLock and
            // may read HasRoom, which depends on sndMax, at once.
            TakeSynParameters(packet);
            // Whatever the answer acknowledges: nothing but the opening has been sent.
            sndUna = sndNxt;
            State = ConnectionState.Open;
            SendAcknowledgement();
        }
        else if (packet.Syn)
        {
            // Both ends are opening at the same time; this one now answers like a passive end.
            AnswerSyn(packet);
        }
        else if (packet.Ack && packet.AckNumber != sndIss)
        {
            Reset(packet, 729);
            State = ConnectionState.Closed;
        }
    }

    void ArriveSynRcvd(SelvaneRdpPacket packet)
    {
        if (packet.SeqNumber <= rcvIrs || packet.SeqNumber > rcvCur + 2 * rcvMax)
        {
            SendAcknowledgement();
        }
        else if (packet.Rst)
        {
            // Set before the throw, because Arrive catches the exception and only logs it; waiters
            // learn of the refusal from the state.
            State = passiveOpen ? ConnectionState.Listen : ConnectionState.Closed;
            if (!passiveOpen) throw new IOException("Connection Refused");
        }
        else if (packet.Syn)
        {
            Reset(packet, 773);
            State = ConnectionState.Closed;
        }
        else if (packet.Eak)
        {
            Reset(packet, 785);
        }
        else if (packet.Ack && packet.AckNumber == sndIss)
        {
            State = ConnectionState.Open;
            // The acknowledgement that completes the opening may already carry a message.
            TakeData(packet);
        }
        else if (packet.Ack)
        {
            Reset(packet, 800);
        }
    }

    void ArriveOpen(SelvaneRdpPacket packet)
    {
        if (packet.Rst)
        {
            State = ConnectionState.CloseWait;
        }
        else if (packet.SeqNumber <= rcvCur || packet.SeqNumber > rcvCur + 2 * rcvMax)
        {
            // Usually a repeat whose acknowledgement got lost; answering again stops the repeats.
            // With rcvCur 10 and rcvMax 4, numbers 11 to 18 are accepted.
            SendAcknowledgement();
        }
        else if (packet.Syn)
        {
            Reset(packet, 864);
            State = ConnectionState.Closed;
        }
        else
        {
            // Acknowledgements are cumulative: with sndUna 5 and sndNxt 9, number 7 removes 5, 6
            // and 7 and leaves sndUna at 8.
            if (packet.Ack && packet.AckNumber >= sndUna && packet.AckNumber < sndNxt)
            {
                while (sndUna <= packet.AckNumber) unacknowledgedPackets.Remove(sndUna++);
            }
            // These arrived beyond a gap, so they need no resending, but sndUna stays at the gap.
            if (packet.EakEntries is { } ahead)
                foreach (var number in ahead) unacknowledgedPackets.Remove(number);
            TakeData(packet);
        }
    }

    void TakeSynParameters(SelvaneRdpPacket packet)
    {
        rcvCur = rcvIrs = packet.SeqNumber;
        sndMax = packet.MaxSegments;
        sbufMax = packet.MaxSegmentSize;
    }

    void AnswerSyn(SelvaneRdpPacket packet)
    {
        TakeSynParameters(packet);
        Transmit(new(0, SelvaneRdpPacket.OpenLength)
        {
            Syn = true, Ack = true, SeqNumber = sndIss, AckNumber = rcvCur, MaxSegments = rcvMax, MaxSegmentSize = rbufMax,
            Sequenced = packet.Sequenced,
        });
        // Set last: if the answer cannot be sent, the state stays as it was and a repeated SYN is
        // answered anew.
        State = ConnectionState.SynRcvd;
    }

    /// <summary>Puts a message in its place, frees what is now in order, and tells the other side what is still missing.</summary>
    void TakeData(SelvaneRdpPacket packet)
    {
        // A bare acknowledgement ends here; answering it would keep both ends acknowledging each
        // other forever.
        if (!packet.HasData && !packet.Nul) return;
        outOfOrderPackets[packet.SeqNumber] = packet;
        if (outOfOrderAllowed) availableOutOfOrderPackets[packet.SeqNumber] = packet;
        // With rcvCur 4 and 6 and 7 waiting, the arrival of 5 releases all three and leaves rcvCur
        // at 7.
        while (outOfOrderPackets.Count > 0 && outOfOrderPackets.GetKeyAtIndex(0) == rcvCur + 1)
        {
            var next = outOfOrderPackets.GetValueAtIndex(0);
            outOfOrderPackets.RemoveAt(0);
            rcvCur++;
            // Out of order it may have been handed out already.
            if (!outOfOrderAllowed || availableOutOfOrderPackets.Remove(rcvCur)) availablePackets.Enqueue(next);
        }
        SendAcknowledgement(outOfOrderPackets.Keys);
        // Last, since whoever wakes up needs the lock.
        Monitor.PulseAll(gate);
    }

    void SendAcknowledgement(IList<int>? ahead = null)
    {
        var count = Math.Min(ahead?.Count ?? 0, SelvaneRdpPacket.MaxEaks);
        // Carries sndNxt without advancing it: an acknowledgement uses up no number and is not
        // kept for resending. Each listed number takes 4 bytes, so three add 12.
        var packet = new SelvaneRdpPacket(0, 4 * count) { Ack = true, SeqNumber = sndNxt, AckNumber = rcvCur };
        if (count > 0)
        {
            packet.Eak = true;
            packet.EakEntries = [.. ahead!.Take(count)];
        }
        Transmit(packet);
    }

    /// <summary>Refuses a segment with a reset that answers its acknowledgement.</summary>
    void Reset(SelvaneRdpPacket packet, int place)
    {
        // AckNumber + 1 is the number the other side expects next, so the reset falls inside its
        // window. The state is left to the caller.
        Transmit(new(0) { Rst = true, SeqNumber = packet.AckNumber + 1 });
        LogReset(place);
    }

    static void LogReset(int place) =>
        SelvaneLogger.LogInfoMessage($"InternalOnSegmentArrival() RST {place} send called with stackTrace: {Log.CallStack()}");
}
