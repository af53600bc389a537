namespace Selvane;

/// <summary>The request and reply of every feature. The property "ext_msg_subtype" names the feature.</summary>
public sealed class ExtensionMessage() : ObjectPropertyMessage(WorldMessageType.Extension)
{
    const byte HasTarget = 1, IsClientTargeted = 2;

    /// <summary>A request of the player's own object: servers take the target from the properties, so a numeric id does not travel.</summary>
    public ExtensionMessage(long targetOid, bool clientTargeted) : this()
    {
        _ = targetOid;
        ClientTargeted = clientTargeted;
    }

    public ExtensionMessage(OID? targetOid, bool clientTargeted) : this()
    {
        TargetOid = targetOid;
        ClientTargeted = clientTargeted;
    }

    public OID? TargetOid { get; set; }
    public bool ClientTargeted { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        var flags = incoming.ReadByte();
        TargetOid = (flags & HasTarget) != 0 ? incoming.ReadOID() : null;
        ClientTargeted = (flags & IsClientTargeted) != 0;
        base.ParseMessage(incoming);
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write((byte)((TargetOid is null ? 0 : HasTarget) | (ClientTargeted ? IsClientTargeted : 0)));
        if (TargetOid is not null) outgoing.Write(TargetOid);
        base.WriteMessage(outgoing);
    }
}
