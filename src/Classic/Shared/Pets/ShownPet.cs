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
        NetworkAPI.SendRequest("inventory.GET_PET_INVENTORY", new() { ["petProfile"] = Profile });
        return true;
    }

    /// <summary>Takes no more news: the window has closed.</summary>
    public void Forget() => Id = None;

    /// <param name="profiles">As <c>PET_LIST_UPDATE</c> names them: "3|7".</param>
    public bool IsAmong(string? profiles) => (profiles ?? "").Split('|').Contains($"{Profile}");

    /// <summary>The server tells of the bags alone when something of the pet's has come back to them.</summary>
    public static SelvaneInventoryItem? WornIn(string slotName) => Inventory.Instance is not { } inventory ? null
        : WornItems.In(slotName, inventory.equippedPetItems.Values.Where(item => inventory.GetInventoryItem(item.itemId) is null));

    /// <summary>The slots that it has. Their definition may come later.</summary>
    public IReadOnlyList<string> Slots()
    {
        if (Node is not { } pet || QelSafeClient.Stat(pet, "slotsProfile") is not (> 0 and var id)) return [];
        if (SelvanePrefabManager.Instance?.LoadSlotsProfilesData(id) is { } profile) return profile.slots;
        if (!isWarned) Log.Warning("Pet Not Found SlotsProfilesData");
        isWarned = true;
        return [];
    }
}
