/*
 * Shows one pet in a figure window with its stats and its equipment slots.
 * UpdateCharacterData(long) records the choice in shown, then hides the window if the choice is
 * refused. The overload without arguments does the painting when PET_INVENTORY_UPDATE or
 * SLOTS_UPDATE arrives, and it is the one that opens a closed window. The slots dictionary is
 * shared by the painting methods and is rebuilt by BindSlots. Hiding also forgets the pet, so a
 * closed window has to be given an id again.
 */
using Qel;

namespace Selvane;

/// <summary>One of the player's pets: how it looks, what it can do, and what it wears.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvanePetInventoryPanel : UISelvaneFigureWindow, IPetSheetDoor
{
    const float LookMs = 1000;

    readonly ShownPet shown = new();
    Dictionary<string, UISelvaneCharacterEquipSlot> slots = [];

    public UISelvanePetInventoryPanel() : base("framework/pet", PreviewStand.OfPet)
    {
        // The bags have their place beside it.
        showOnCenter = false;
        StatsName = [.. new[] { "petLevel", "health", "health-max", "damage", "movement_speed" }.Select(static name =>
            new UIStat(name, $"Pets/{name}"))];
    }

    public new long Id => shown.Id;
    public IReadOnlyDictionary<string, UISelvaneCharacterEquipSlot> Slots => slots;

    long IPetSheetDoor.ShownOid => Id;

    protected override SelvaneObjectNode? Subject => shown.Node;

    /// <summary>The stats that the pet has.</summary>
    protected override IReadOnlyList<UIStat> Stats => StatsName.FindAll(stat => Subject?.PropertyExists(stat.name) is true);

    /// <summary>Asks what the pet wears; the answer opens the window.</summary>
    public void UpdateCharacterData(long id)
    {
        if (!shown.Choose(id)) Hide();
        else StayInFront();
    }

    public void UpdateCharacterData()
    {
        if (Subject is not { } pet || !ShowFigure(pet))
        {
            // Hide would also forget the chosen pet, so a window that is not open yet keeps its
            // choice, and a later update can still open it.
            if (IsVisible) Hide();
            return;
        }
        uiWindowTitle?.Plain = Portrayed.TranslatedNameOf(pet).ToUpperInvariant();
        UpdateStats(pet);
        UpdateSlotsList();
        ShowWorn();
        // Comes last, so that the window opens with its title, stats and slots already filled.
        if (!IsVisible) Show();
    }

    public override void UpdateStats(SelvaneObjectNode? node)
    {
        base.UpdateStats(node);
        // The base fills the rows first; those left empty are then taken out of view.
        foreach (var row in _statEntries) UITools.SetShown(row.m_Root, !row.IsEmpty);
    }

    public override void Hide()
    {
        base.Hide();
        shown.Forget();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        BindSlots();
        // The repaint wired next also answers SLOTS_UPDATE and walks the dictionary, so this
        // rebuild has to come before it.
        Wiring.Event(EVENTS.SLOTS_UPDATE, BindSlots);
        Wiring.Events([EVENTS.PET_INVENTORY_UPDATE, EVENTS.SLOTS_UPDATE], UpdateCharacterData);
        Wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.BANK_UPDATE], () =>
        {
            shown.MissWhatCameBack();
            ShowWorn();
        });
        Wiring.Event("PET_LIST_UPDATE", list =>
        {
            if (IsVisible && !shown.IsAmong(list.eventArgs.FirstOrDefault())) Hide();
        });
        // Looks once a second whether the pet's node is still there, and closes the window if it
        // has gone. Otherwise the set of visible slots is brought up to date.
        Wiring.Every(uiWindow!, LookMs, () =>
        {
            if (!IsVisible) return;
            if (Subject is null) Hide();
            else UpdateSlotsList();
        });
        return true;
    }

    void ShowWorn()
    {
        foreach (var (name, slot) in slots) slot.UpdateEquipItemData(ShownPet.WornIn(name));
    }

    void BindSlots() => slots = FindSlots<UISelvaneCharacterEquipSlot>();

    void UpdateSlotsList()
    {
        var own = shown.Slots();
        foreach (var (name, slot) in slots)
        {
            slot.slotName = name;
            slot.petProfile = shown.Profile;
            UITools.SetShown(slot, own.Contains(name));
        }
    }
}
