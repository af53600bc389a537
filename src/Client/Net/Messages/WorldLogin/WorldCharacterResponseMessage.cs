/*
 * Holds the world-login server's answer about an account: a token, an error text, the account's
 * characters and a place in the queue. Fields are read strictly in wire order.
 */
namespace Selvane;

public sealed class WorldCharacterResponseMessage() : BaseWorldTcpMessage(WorldTcpMessageType.CharacterResponse)
{
    public string Version { get; private set; } = "";
    public byte[] WorldToken { get; private set; } = [];
    /// <summary>Why the server refuses; empty when it does not.</summary>
    public string Error { get; private set; } = "";
    public string WorldFilesUrl { get; private set; } = "";
    public long Account { get; private set; }
    public int CharacterSlots { get; private set; }
    public List<CharacterEntry> CharacterEntries { get; private set; } = [];
    /// <summary>0 when it is the player's turn.</summary>
    public int PositionInQueue { get; private set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        Version = incoming.ReadString();
        WorldToken = incoming.ReadBytes();
        // An error does not end the reading; a refusal must still carry the fields up to the
        // character list.
        Error = incoming.ReadString();
        WorldFilesUrl = incoming.ReadString();
        Account = incoming.ReadInt64();
        CharacterSlots = incoming.ReadInt32();
        CharacterEntries = incoming.ReadList(4, static incoming => new CharacterEntry(PropertyMap.ReadOld(incoming)));
        // The place in the queue may be missing at the end, and PositionInQueue then stays 0 on a
        // new message.
        if (incoming.Has(4)) PositionInQueue = incoming.ReadInt32();
    }
}
