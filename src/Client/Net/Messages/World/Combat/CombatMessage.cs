/*
 * Puts an attack type and an on/off flag behind what TargetMessage reads and writes.
 */
namespace Selvane;

public abstract class CombatMessage(WorldMessageType type) : TargetMessage(type)
{
    public string AttackType { get; set; } = "";
    /// <summary>True begins, false ends the attack.</summary>
    public bool AttackStatus { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        // The base goes first because its part comes first on the wire; WriteMessage keeps the
        // same order.
        base.ParseMessage(incoming);
        AttackType = incoming.ReadString();
        AttackStatus = incoming.ReadBool();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(AttackType);
        outgoing.Write(AttackStatus);
    }
}
