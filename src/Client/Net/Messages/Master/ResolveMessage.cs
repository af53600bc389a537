/*
 * Writes the world's name and then the user's, behind the type from CreateMessage;
 * ResolveResponseMessage reads the reply.
 */
namespace Selvane;

/// <summary>Asks where a world is.</summary>
public sealed class ResolveMessage() : BaseMasterMessage(MasterMessageType.Resolve)
{
    public string WorldName { get; set; } = "";
    public string UserName { get; set; } = "";

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(WorldName);
        outgoing.Write(UserName);
    }
}
