namespace Selvane;

// The objects in sight, and who is the player.
public sealed partial class SelvaneWorldManager
{
    /// <summary>All nodes by their ids. Also the lock for itself.</summary>
    readonly Dictionary<long, SelvaneObjectNode> nodeDictionary = [];

    /// <summary>A node has got its model.</summary>
    public event EventHandler<SelvaneObjectNode>? ObjectAdded;
    /// <summary>A node has lost its model.</summary>
    public event EventHandler<SelvaneObjectNode>? ObjectRemoved;
    /// <summary>The player has come or gone; told without a sender.</summary>
    public event EventHandler? PlayerInitializedEvent;

    /// <summary>Null until the player has a body.</summary>
    public SelvanePlayer? Player { get; private set; }

    public SelvaneObjectNode? GetObjectNode(long oid)
    {
        lock (nodeDictionary) return nodeDictionary.GetValueOrDefault(oid);
    }

    public SelvaneObjectNode? GetObjectNode(OID? oid) => oid is null ? null : GetObjectNode(oid.ToLong());

    /// <summary>The first node of exactly that name.</summary>
    public SelvaneObjectNode? GetObjectNode(string name)
    {
        lock (nodeDictionary) return nodeDictionary.Values.FirstOrDefault(node => node.Name == name);
    }

    // New lists, which stay as they are while the world changes.

    public List<long> GetObjectOidList()
    {
        lock (nodeDictionary) return [.. nodeDictionary.Keys];
    }

    /// <summary>All that move by themselves, the player included.</summary>
    public List<SelvaneMobNode> GetMobNodes()
    {
        lock (nodeDictionary) return [.. nodeDictionary.Values.OfType<SelvaneMobNode>()];
    }

    /// <summary>For those who look often, and keep a list for it.</summary>
    public void GetMobNodes(List<SelvaneMobNode> into)
    {
        into.Clear();
        lock (nodeDictionary)
        {
            foreach (var node in nodeDictionary.Values)
                if (node is SelvaneMobNode mob) into.Add(mob);
        }
    }

    /// <summary>For when the stats have been defined.</summary>
    public void NameStats()
    {
        SelvaneObjectNode[] nodes;
        lock (nodeDictionary) nodes = [.. nodeDictionary.Values];
        foreach (var node in nodes) node.NameStats();
    }

    public void SetPlayer(SelvanePlayer? node)
    {
        SelvaneLogger.LogInfoMessage($"Setting player to node: {node}");
        if (node is null) Player?.SceneObject?.Destroy();
        Player = node;
        if (Player is { CreatedGo: true, SceneObject: { } body }) MarkAsPlayer(body);
        PlayerInitializedEvent?.Invoke(null, EventArgs.Empty);
    }

    /// <summary>Gives the player's body the layer and the tag by which others find it.</summary>
    internal static void MarkAsPlayer(SceneObject body)
    {
        if (SelvaneClient.Instance is not { } client) return;
        // The setting is a mask; its lowest layer counts.
        body.Layer = client.PlayerLayer == 0 ? Layers.Default : System.Numerics.BitOperations.TrailingZeroCount(client.PlayerLayer);
        body.Tag = client.PlayerTag;
    }

    /// <summary>Takes a node's body out of the scene.</summary>
    public void RemoveNode(SelvaneObjectNode node)
    {
        node.SceneObject?.Destroy();
        node.Parent?.Destroy();
        // Who hears of it may still look at the body.
        ObjectRemoved?.Invoke(this, node);
        node.ForgetBody();
    }

    /// <summary>Takes a node out of the world.</summary>
    public void RemoveNode(long oid)
    {
        lock (nodeDictionary)
        {
            var node = nodeDictionary[oid];
            SelvaneLogger.LogDebugMessage($"Removing node {node.Name}, oid {oid}");
            RemoveNode(node);
            nodeDictionary.Remove(oid);
        }
        lock (objectStubs) objectStubs.Remove(oid);
        if (oid == TargetId) TargetId = -1;
    }

    void RemoveNodes(IEnumerable<SelvaneObjectNode> nodes)
    {
        // Who hears of it may look around in the world, and change it.
        foreach (var node in nodes.ToArray())
        {
            try
            {
                RemoveNode(node);
            }
            catch (Exception exception)
            {
                SelvaneLogger.LogError($"Exception caught while removing node: {exception}");
            }
        }
    }
}
