/*
 * Carries one colour for the ambient light, encoded by the same colour helpers as fog and lights.
 */
namespace Selvane;

public sealed class AmbientLightMessage() : BaseWorldMessage(WorldMessageType.AmbientLight)
{
    public Colour Color { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => Color = incoming.ReadColor();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(Color);
}
