using Qel;

namespace Selvane;

/// <summary>One of the player's pets: how it looks, what it can do, and what it wears.</summary>
public sealed class CanvasPetCharacterPanel : CanvasWindowBase, IPetSheetDoor
{
    const float SecondsBetweenLooks = 1;

    public CanvasLabel? targetName;
    /// <summary>Each has a row of its own, which is hidden with it.</summary>
    public List<CanvasLabel> StatsText = [];
    /// <summary>The stats that are shown of those that the pet has.</summary>
    public List<string> StatsName = [];
    public List<CanvasCharacterEquipSlot> slots = [];
    /// <summary>Shows what the window's camera sees.</summary>
    public CanvasPicture? portrait;

    readonly ShownPet shown = new();

    public static CanvasPetCharacterPanel? Instance { get => field.Live(); private set; }

    public new long Id => shown.Id;
    long IPetSheetDoor.ShownOid => Id;

    /// <summary>Asks what the pet wears; the answer opens the window. One that an effect has called wears nothing.</summary>
    public void UpdateCharacterData(long id)
    {
        if (!shown.Choose(id)) Hide();
        else if (IsOpen) SelvaneUIUtility.BringToFront(Object);
    }

    public void UpdateCharacterData()
    {
        if (shown.Node is not { } pet)
        {
            if (IsOpen) Hide();
            return;
        }
        targetName?.Plain = Portrayed.TranslatedNameOf(pet).ToUpperInvariant();
        ShowStats(pet);
        UpdateSlotsList();
        ShowWorn();
        portrait?.Picture = PreviewStand.OfPet.Film(pet);
        if (!IsOpen) Show();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.PET_INVENTORY_UPDATE, EVENTS.SLOTS_UPDATE], UpdateCharacterData);
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.BANK_UPDATE], () =>
        {
            shown.MissWhatCameBack();
            ShowWorn();
        });
        wiring.Event("PET_LIST_UPDATE", list =>
        {
            if (IsOpen && !shown.IsAmong(list.eventArgs.FirstOrDefault())) Hide();
        });
        Every(SecondsBetweenLooks, () =>
        {
            if (!IsOpen) return;
            if (shown.Node is null) Hide();
            else UpdateSlotsList();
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
        shown.Forget();
        PreviewStand.OfPet.Clear();
    }

    /// <summary>Shows the stats that the pet has, without gaps.</summary>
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

    void ShowWorn()
    {
        foreach (var slot in slots) slot.UpdateEquipItemData(ShownPet.WornIn(slot.slotName));
    }

    void UpdateSlotsList()
    {
        var own = shown.Slots();
        foreach (var slot in slots)
        {
            slot.pet = true;
            slot.petProfile = shown.Profile;
            slot.Object.Active = own.Contains(slot.slotName);
        }
    }
}
