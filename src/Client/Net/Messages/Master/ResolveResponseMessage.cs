namespace Selvane;

/// <summary>Where a world is, and which others there are. Older servers leave out the end.</summary>
public sealed class ResolveResponseMessage() : BaseMasterMessage(MasterMessageType.ResolveResponse)
{
    public string WorldName { get; private set; } = "";
    /// <summary>Whether there is a world of that name.</summary>
    public bool Status { get; private set; }
    public string Hostname { get; private set; } = "";
    public int Port { get; private set; }
    public string? PatcherUrl { get; private set; }
    public string? UpdateUrl { get; private set; }
    public List<WorldServerEntry> ServerEntries { get; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        WorldName = incoming.ReadString();
        Status = incoming.ReadBool();
        Hostname = incoming.ReadString();
        Port = incoming.ReadInt32();
        try
        {
            PatcherUrl = incoming.ReadString();
            UpdateUrl = incoming.ReadString();
            if (incoming.ReadInt16() < 2) return;
            for (var left = incoming.ReadInt16(); left > 0; left--) ServerEntries.Add(new(new EncodedObjectIO(incoming).ReadPropertyMap()));
        }
        catch (EndOfStreamException)
        {
            // What came before the end holds.
        }
    }
}
