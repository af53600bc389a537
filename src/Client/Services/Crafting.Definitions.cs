/*
 * Registers one handler for both resource node messages, which passes their properties to the
 * prefab manager and then announces the update.
 */
namespace Selvane;

// What the definition server says of resource nodes.
public sealed partial class Crafting
{
    [Notice]
    public void ClientReady()
    {
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("ResourceNodeIcon", HandleResourceNodeIcon);
        SelvaneNetworkHelper.Instance.RegisterPrefabMessageHandler("ResourceNode", HandleResourceNodeIcon);
    }

    public void HandleResourceNodeIcon(Dictionary<string, EncodedValue> properties) => DefinitionReply.Read("Exception loading resource node data ", () =>
    {
        SelvanePrefabManager.Instance!.ReceiveResourceNodes(properties);
        // Comes last, so listeners hear of the nodes only after the manager has received them.
        SelvaneEventSystem.DispatchEvent("RESOURCE_NODE_UPDATE", "");
    });
}
