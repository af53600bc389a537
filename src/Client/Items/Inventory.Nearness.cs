using Qel;

namespace Selvane;

// Loot and storage are opened by hand, and stay open only while the player stays near.
public sealed partial class Inventory
{
    /// <summary>In metres.</summary>
    const float ClosesBeyond = 5;

    static readonly Vector3 nowhere = new(float.MinValue, float.MinValue, float.MinValue);

    /// <summary>Where the player stood when the storage last told its contents.</summary>
    Vector3 storageOpenLoc = nowhere;

    readonly ListOnShow<OID> searches = new();

    /// <summary>False for a list that comes of a thing that was taken.</summary>
    public bool LootWasAskedFor => searches.IsAnswer;

    /// <summary>
    /// Picks up what has fallen out of a corpse, and asks for what it still holds, to see it. One tap of a finger takes both.
    /// </summary>
    public static void Search(long corpse)
    {
        HandWork.Begin();
        if (ClientAPI.GetObjectNode(corpse) is { Position: var place }) GroundLootManager.Instance?.LootAround(place, GroundLootManager.Heap);
        if (FingerPlay.IsOn)
        {
            TakeAll(corpse);
            return;
        }
        Instance?.searches.Ask(new(corpse));
        NetworkAPI.OpenByCommand(corpse, "/getLootList");
    }

    /// <summary>Takes all that a corpse holds. What finds no room is shown.</summary>
    public static void TakeAll(long corpse)
    {
        HandWork.Begin();
        KeptLoot.Ask(corpse);
        Instance?.searches.Ask(new(corpse));
        NetworkAPI.SendTargetedCommand(corpse, "/lootAll");
    }

    /// <summary>The same for a corpse at which nobody looks.</summary>
    public static void TakeAllInPassing(long corpse)
    {
        Instance?.searches.PassBy(new(corpse));
        NetworkAPI.SendTargetedCommand(corpse, "/lootAll");
    }

    /// <summary>For the window of the loot, when it has been closed. Else an icon that comes late would open it again.</summary>
    public void LootClosed()
    {
        loot.Clear();
        lootCurr.Clear();
        searches.Leave();
    }

    /// <summary>The storage is closed when the player walks away. A cargo that he carries along, and has not touched, stays open.</summary>
    public bool IsStorageLeftBehind => storageOpenLoc != nowhere;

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
