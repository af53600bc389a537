using Qel;

namespace Selvane;

/// <summary>The pet that a window shows: who it is, and what it wears and can wear.</summary>
public sealed class ShownPet
{
    const int None = -1;

    bool isWarned;

    public long Id { get; private set; } = None;
    public int Profile { get; private set; } = None;
    public SelvaneObjectNode? Node => Id == None ? null : ClientAPI.GetObjectNode(Id);

    /// <summary>
    /// Asks what the pet wears; the answer is <see cref="EVENTS.PET_INVENTORY_UPDATE"/>. False for one that an effect has called, which
    /// wears nothing, and for one that is not there.
    /// </summary>
    public bool Choose(long id)
    {
        Id = id;
        Profile = None;
        isWarned = false;
        if (Node?.PropertyExists("petProfile") is true) Profile = QelSafeClient.Stat(Node, "petProfile");
        if (Node is null || EffectPetController.Instance?.IsEffectPetProfile(Profile) is true)
        {
            Forget();
            return false;
        }
        Ask();
        return true;
    }

    /// <summary>
    /// The server tells of bags and vault alone when something of the pet's has come back to them. It is the pet's no more, wherever it goes then.
    /// </summary>
    public void MissWhatCameBack()
    {
        if (Id == None || Inventory.Instance is not { } inventory) return;
        var back = inventory.equippedPetItems.Where(worn => inventory.GetInventoryItem(worn.Value.itemId) is not null || inventory.IsItemInStorage(worn.Value))
            .Select(static worn => worn.Key).ToArray();
        foreach (var slot in back) inventory.equippedPetItems.Remove(slot);
        if (back.Length > 0) Ask();
    }

    /// <summary>Takes no more news: the window has closed.</summary>
    public void Forget() => Id = None;

    /// <param name="profiles">As <c>PET_LIST_UPDATE</c> names them: "3|7".</param>
    public bool IsAmong(string? profiles) => (profiles ?? "").Split('|').Contains($"{Profile}");

    public static SelvaneInventoryItem? WornIn(string slotName) => WornItems.In(slotName, Inventory.Instance?.equippedPetItems.Values);

    /// <summary>The slots that it has. Their definition may come later.</summary>
    public IReadOnlyList<string> Slots()
    {
        if (Node is not { } pet || QelSafeClient.Stat(pet, "slotsProfile") is not (> 0 and var id)) return [];
        if (SelvanePrefabManager.Instance?.LoadSlotsProfilesData(id) is { } profile) return profile.slots;
        if (!isWarned) Log.Warning("Pet Not Found SlotsProfilesData");
        isWarned = true;
        return [];
    }

    void Ask() => NetworkAPI.SendRequest("inventory.GET_PET_INVENTORY", new() { ["petProfile"] = Profile });
}
