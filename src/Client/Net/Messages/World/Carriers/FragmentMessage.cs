namespace Selvane;

/// <summary>A piece of a message that is too large for one datagram.</summary>
public sealed class FragmentMessage() : BaseWorldMessage(WorldMessageType.FragmentMessage)
{
    /// <summary>The same for all pieces of one message.</summary>
    public int MessageNumber { get; private set; }
    public int FragmentNumber { get; private set; }
    /// <summary>Known to the first piece alone.</summary>
    public int NumFragments { get; private set; } = -1;
    public byte[] Payload { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        MessageNumber = incoming.ReadInt32();
        FragmentNumber = incoming.ReadInt32();
        if (FragmentNumber == 0) NumFragments = incoming.ReadInt32();
        Payload = incoming.ReadBytes();
    }
}
