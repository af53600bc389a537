namespace Selvane;

/// <summary>The server's news of a node that is not in the scene yet. Times are in seconds, the distance in metres.</summary>
public sealed record ResourceNodeQueue(
    bool active, int settingId, string? activeCoordinatedEffect, string? deactiveCoordinatedEffect,
    float maxDistanceInteraction, float cooldown, float deactivateDelay);

// The resource nodes of the scene, their states and their icons.
public sealed partial class Crafting
{
    /// <summary>Wakes a node that can fall, such as a felled tree.</summary>
    static readonly Vector3 nudge = new(0.1f, 0, 0.1f);

    readonly Dictionary<int, ResourceNode> resourceNodes = [];

    public ResourceNode? GetResourceNode(int id) => resourceNodes.GetValueOrDefault(id).Live();

    /// <summary>Takes in a node of the scene, and gives it the state that came before it was there.</summary>
    public void RegisterResourceNode(ResourceNode node)
    {
        resourceNodes[node.id] = node;
        if (work.Value.resourceNodesQueue.Remove(node.id, out var state)) Apply(state, node);
    }

    public void RemoveResourceNode(int id) => resourceNodes.Remove(id);

    [Notice]
    public void ClientReady()
    {
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("ResourceNodeIcon", HandleResourceNodeIcon);
        SelvaneNetworkHelper.Instance.RegisterPrefabMessageHandler("ResourceNode", HandleResourceNodeIcon);
    }

    public void HandleResourceNodeIcon(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading resource node data ", () =>
        {
            var arrived = SelvanePrefabManager.Instance!.ReceiveResourceNodes(properties);
            foreach (var node in resourceNodes.Values.Where(node => arrived.Contains((node.profileId, node.SettingId)))) node.TakeIcons();
            SelvaneEventSystem.DispatchIfHeard("RESOURCE_NODE_UPDATE", "");
        });

    void TakeNodeState(ReplyReader reply)
    {
        var row = new DefinitionRow(reply.Values);
        var id = row.Int("nodeID");
        var state = new ResourceNodeQueue(
            row.Flag("active"), row.Int("set"), row.TextOrNone("ac"), row.TextOrNone("dc"),
            row.Thousandths("dist"), row.Thousandths("cool"), row.Thousandths("del"));
        if (GetResourceNode(id) is { } node) Apply(state, node);
        else work.Value.resourceNodesQueue[id] = state;
    }

    static void Apply(ResourceNodeQueue state, ResourceNode node)
    {
        node.activateCoordEffect = state.activeCoordinatedEffect;
        node.deactivateCoordEffect = state.deactiveCoordinatedEffect;
        node.cooldown = state.cooldown;
        node.deactivateDelay = state.deactivateDelay;
        node.SettingId = state.settingId;
        node.maxDistanceInteraction = state.maxDistanceInteraction;
        // Last, since showing and hiding go by all the above.
        node.Active = state.active;
        if (!state.active) node.ResetHighlight();
        if (node.Get<Body>() is not { } body) return;
        body.IsKinematic = false;
        body.Push(nudge * Clock.FixedStep);
    }
}
