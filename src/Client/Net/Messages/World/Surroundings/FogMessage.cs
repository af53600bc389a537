/*
 * Carries the fog's colour and the distances where it starts and ends. The distances are whole
 * numbers, and nothing here checks that the start lies before the end.
 */
namespace Selvane;

public sealed class FogMessage() : BaseWorldMessage(WorldMessageType.Fog)
{
    public Colour FogColor { get; set; }
    public int FogStart { get; set; }
    public int FogEnd { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        FogColor = incoming.ReadColor();
        FogStart = incoming.ReadInt32();
        FogEnd = incoming.ReadInt32();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(FogColor);
        outgoing.Write(FogStart);
        outgoing.Write(FogEnd);
    }
}
