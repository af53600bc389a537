/*
 * Reads a switch and a sound name; the name is read even when Active is false.
 */
namespace Selvane;

public sealed class AmbientSoundMessage() : BaseWorldMessage(WorldMessageType.AmbientSound)
{
    public bool Active { get; set; }
    public string Sound { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        Active = incoming.ReadBool();
        Sound = incoming.ReadString();
    }
}
