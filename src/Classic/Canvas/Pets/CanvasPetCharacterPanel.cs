using Qel;

namespace Selvane;

/// <summary>One of the player's pets: how it looks, what it can do, and what it wears.</summary>
public sealed class CanvasPetCharacterPanel : CanvasWindowBase, IPetSheetDoor
{
    const int None = -1;
    const float SecondsBetweenLooks = 1;

    public CanvasLabel? targetName;
    /// <summary>Each has a row of its own, which is hidden with it.</summary>
    public List<CanvasLabel> StatsText = [];
    /// <summary>The stats that are shown of those that the pet has.</summary>
    public List<string> StatsName = [];
    public List<CanvasCharacterEquipSlot> slots = [];
    /// <summary>Shows what the window's camera sees.</summary>
    public CanvasPicture? portrait;

    long _id = None;
    int petProfile = None;

    public static CanvasPetCharacterPanel? Instance { get => field.Live(); private set; }

    public new long Id => _id;
    long IPetSheetDoor.ShownOid => _id;

    /// <summary>Asks what the pet wears; the answer opens the window. One that an effect has called wears nothing.</summary>
    public void UpdateCharacterData(long id)
    {
        _id = id;
        petProfile = ClientAPI.GetObjectNode(id) is { } pet && pet.PropertyExists("petProfile") ? QelSafeClient.Stat(pet, "petProfile") : None;
        if (EffectPetController.Instance?.IsEffectPetProfile(petProfile) is true) Hide();
        else NetworkAPI.SendExtensionMessage(0, false, "inventory.GET_PET_INVENTORY", new() { ["petProfile"] = petProfile });
    }

    public void UpdateCharacterData()
    {
        if (_id == None) return;
        if (ClientAPI.GetObjectNode(_id) is not { } pet)
        {
            Hide();
            return;
        }
        targetName?.Plain = Portrayed.TranslatedNameOf(pet).ToUpperInvariant();
        ShowStats(pet);
        UpdateSlotsList(pet);
        foreach (var slot in slots) slot.UpdateEquipItemData(WornItems.In(slot.slotName, Inventory.Instance?.equippedPetItems.Values));
        ShowBody(pet);
        if (!IsOpen) Show();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.PET_INVENTORY_UPDATE, EVENTS.SLOTS_UPDATE], UpdateCharacterData);
        wiring.Event("PET_LIST_UPDATE", list =>
        {
            if (IsOpen && !(list.eventArgs.FirstOrDefault() ?? "").Split('|').Contains($"{petProfile}")) Hide();
        });
        Every(SecondsBetweenLooks, () =>
        {
            if (!IsOpen) return;
            if (ClientAPI.GetObjectNode(_id) is { } pet) UpdateSlotsList(pet);
            else Hide();
        });
    }

    protected override void OnCreated()
    {
        Instance?.DestroyNow();
        Instance = this;
        base.OnCreated();
    }

    protected override void Hidden()
    {
        _id = None;
        SelvaneSettings.Instance?.petPanelCamera.Live()?.Enabled = false;
    }

    protected override void OnDestroyed()
    {
        if (IsOpen) Hidden();
        base.OnDestroyed();
    }

    /// <summary>Those that the pet has, without gaps.</summary>
    void ShowStats(SelvaneObjectNode pet)
    {
        var StatsNameOnCharacter = StatsName.FindAll(pet.PropertyExists);
        foreach (var (place, label) in StatsText.Index())
        {
            label.Object.Parent?.Active = place < StatsNameOnCharacter.Count;
            if (place >= StatsNameOnCharacter.Count) continue;
            label.Object.Parent?.GetAllInChildren<CanvasLabel>()[0].Text = Translations.Say($"Pets/{StatsNameOnCharacter[place]}");
            label.Text = $"{pet.GetPropertyStatWithPrecision(StatsNameOnCharacter[place])}";
        }
    }

    /// <summary>The definition of its slots may come later.</summary>
    void UpdateSlotsList(SelvaneObjectNode pet)
    {
        var profile = QelSafeClient.Stat(pet, "slotsProfile") is > 0 and var id ? SelvanePrefabManager.Instance?.LoadSlotsProfilesData(id) : null;
        foreach (var slot in slots)
        {
            (slot.pet, slot.petProfile) = (true, petProfile);
            slot.Object.Active = profile?.slots.Contains(slot.slotName) is true;
        }
    }

    void ShowBody(SelvaneObjectNode pet)
    {
        if (SelvaneSettings.Instance is not { petPanelSpawn: { } stand } settings || pet.SceneObject?.Get<SelvaneNode>() is not { } node) return;
        CharacterCopy.Show(node, stand, settings.petAvatar, body => settings.petAvatar = body, mayStandIn: false);
        settings.petPanelCamera?.Enabled = true;
        portrait?.Picture = settings.petPanelCamera?.Target;
    }
}
