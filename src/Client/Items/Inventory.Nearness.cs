namespace Selvane;

// Loot and storage stay open only while the player stays near.
public sealed partial class Inventory
{
    /// <summary>In metres.</summary>
    const float ClosesBeyond = 5;

    static readonly Vector3 nowhere = new(float.MinValue, float.MinValue, float.MinValue);

    /// <summary>Where the player stood when the storage last told its contents.</summary>
    Vector3 storageOpenLoc = nowhere;

    /// <summary>For the window of the bank or storage, when it has been closed.</summary>
    public void StorageClosed() => storageOpenLoc = nowhere;

    protected override void OnFrame()
    {
        if (Instance != this || !Stay.IsOn || ClientAPI.GetPlayerObject() is not { } player) return;
        ReadKeys(player.Position);
        WatchLoot(player.Position);
        WatchStorage(player.Position);
    }

    void WatchLoot(Vector3 player)
    {
        if (lootTarget is null) return;
        if (ClientAPI.GetObjectNode(lootTarget.data) is { } node && IsNear(player, node.SceneObject.Live()?.Position ?? node.Position)) return;
        lootTarget = null;
        Announce(EVENTS.CLOSE_LOOT_WINDOW);
    }

    void WatchStorage(Vector3 player)
    {
        if (storageOpenLoc == nowhere || IsNear(player, storageOpenLoc)) return;
        StorageClosed();
        Announce(EVENTS.CLOSE_STORAGE_WINDOW);
    }

    static bool IsNear(Vector3 one, Vector3 other) => Vector3.Distance(one, other) <= ClosesBeyond;
}
