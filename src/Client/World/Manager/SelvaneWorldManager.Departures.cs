namespace Selvane;

// How objects leave the world: they fade first, and stay when they are announced again meanwhile.
public sealed partial class SelvaneWorldManager
{
    readonly HashSet<long> leaving = [];

    void HandleFreeObject(FreeObjectMessage message) => RemoveObject(message.ObjectId);

    /// <summary>Lets an object fade; after the despawn delay it is gone.</summary>
    public void RemoveObject(long oid)
    {
        SelvaneLogger.LogDebugMessage($"Got RemoveObject for oid {oid}");
        if (oid == playerId)
        {
            SelvaneLogger.LogError("Attempted to remove the player from the world");
            return;
        }
        if (modelsToLoad.FindIndex(message => message.Oid == oid) is >= 0 and var waiting) modelsToLoad.RemoveAt(waiting);
        if (GetObjectNode(oid) is not { } node)
        {
            SelvaneGameWorld.Instance?.ForgetHeldProperties(oid);
            return;
        }
        if (node is { CreatedGo: true, SceneObject: { ActiveInTree: true } body }) body.Send("despawn", required: true);
        if (node.Parent is { ActiveInTree: true } parent) parent.Send("despawn", required: true);
        leaving.Add(oid);
        SelvaneClient.Instance?.StartDespawnDelay(oid);
    }

    /// <summary>Ends a removal, unless the object has been announced again since.</summary>
    public void RemoveObjectNode(long oid)
    {
        if (!leaving.Remove(oid)) SelvaneLogger.LogDebugMessage($"Got RemoveObject for object that was recreated oid {oid}");
        else if (GetObjectNode(oid) is not null) RemoveNode(oid);
    }
}
