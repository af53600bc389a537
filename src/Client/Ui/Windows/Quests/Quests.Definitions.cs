/*
 * Registers a handler for "Quest" prefab messages once the client is ready, and raises
 * questdataloaded when ReceiveQuests answers true to a reply.
 */
namespace Selvane;

// What the definition server says of quests.
public sealed partial class Quests
{
    /// <summary>All quests have been described.</summary>
    public bool questdataloaded { get; private set; }

    [Notice]
    public void ClientReady()
    {
        SelvaneLogger.LogDebugMessage("Quest ClientReady");
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("Quest", HandleQuestPrefabData);
    }

    public void HandleQuestPrefabData(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading quest prefab data ", () =>
    {
        // On false the flag keeps its value, so an incomplete answer does not lower it.
        if (SelvanePrefabManager.Instance!.ReceiveQuests(properties)) questdataloaded = true;
    });
}
