/*
 * Reads a damage type and a 32-bit amount, after the base has read its own part of the message.
 */
namespace Selvane;

public sealed class DamageMessage() : TargetMessage(WorldMessageType.Damage)
{
    public string DamageType { get; set; } = "";
    public int DamageAmount { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        DamageType = incoming.ReadString();
        DamageAmount = incoming.ReadInt32();
    }
}
