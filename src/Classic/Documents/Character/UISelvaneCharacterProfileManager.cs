using Qel;

namespace Selvane;

/// <summary>The player's own figure amid all that can be worn, with the sets of weapons and the stats.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneCharacterProfileManager : UISelvaneFigureWindow
{
    const string Ammunition = "Ammo";

    /// <summary>The sets for which the layout has buttons.</summary>
    public List<string> sets = ["Set 1", "Set 2"];

    readonly WeaponSets weapons = new();
    readonly Wiring watching = new();
    readonly Dictionary<string, Button> setSlots = [];
    Dictionary<string, UISelvaneCharacterEquipSlot> slots = [];

    /// <summary>The bags have their place beside it.</summary>
    public UISelvaneCharacterProfileManager() : base("framework/character", PreviewStand.OfPlayer) => showOnCenter = false;

    public override string MenuBarButton => "toolbar-character";
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.CharacterWasPressed;
    public IReadOnlyDictionary<string, UISelvaneCharacterEquipSlot> Slots => slots;

    protected override SelvaneObjectNode? Subject => QelSafeClient.Player;

    public void ClickSelectSet(string set) => weapons.Choose(set);

    public SelvaneInventoryItem? GetItemInSlot(string slotName) =>
        slotName == Ammunition ? WornItems.Ammunition : WornItems.In(slotName, Inventory.Instance?.equippedItems.Values);

    public override void Show()
    {
        LeaveNeighbour();
        base.Show();
        if (Scenes.FindComponents<UISelvaneWindowBase>().Find(static window => window.IsVisible && WantsWornGear(window)) is { } bench)
            LeaveInSight(bench);
        watching.Dispose();
        if (Subject is { } player) watching.Properties(player, [.. StatsName.Select(static stat => stat.name)], () => UpdateStats(Subject));
        ShowFigure(Subject);
        UpdateEquipSlots();
    }

    public override void Hide()
    {
        base.Hide();
        watching.Dispose();
    }

    /// <summary>For a window that opens over it.</summary>
    public static void MakeRoomFor(UISelvaneWindowBase bench)
    {
        if (Scenes.FindComponent<UISelvaneCharacterProfileManager>() is not { IsVisible: true } worn) return;
        worn.LeaveInSight(bench);
        // The bags may have opened over it.
        worn.StayInFront();
        bench.StayInFront();
    }

    /// <summary>A window that works on gear: the worn pieces and their place in it have to be in sight together.</summary>
    static bool WantsWornGear(UISelvaneWindowBase window) => window.TakesItems is { Work: ItemWork.Repair or ItemWork.Upgrade };

    public void UpdateEquipSlots()
    {
        if (!IsVisible) return;
        UpdateStats(Subject);
        foreach (var (name, slot) in slots) slot.UpdateEquipItemData(GetItemInSlot(name));
        foreach (var (set, button) in setSlots)
        {
            button.Displayed = Inventory.Instance?.sets.Contains(set) is true;
            button.Classes.Set("equip-set-selected", Inventory.Instance?.setSelected == set);
        }
    }

    protected override int PageBefore(int page) => page > 0 ? page - 1 : Pages - 1;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        BindSlots();
        setSlots.Clear();
        foreach (var set in sets)
        {
            if (window.Find<Button>("button-" + set.Replace(' ', '-')) is not { } button) continue;
            Wiring.Click(button, () => ClickSelectSet(set));
            setSlots[set] = button;
        }
        Wiring.Event(EVENTS.SLOTS_UPDATE, BindSlots);
        Wiring.Event(EVENTS.EQUIPPED_UPDATE, weapons.Answered);
        // The count of the ammunition is that of the bags.
        Wiring.Events([EVENTS.EQUIPPED_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.SLOTS_UPDATE, EVENTS.INVENTORY_UPDATE], UpdateEquipSlots);
        Wiring.AtEnd(watching.Dispose);
        return true;
    }

    void BindSlots()
    {
        slots = FindSlots<UISelvaneCharacterEquipSlot>();
        foreach (var (name, slot) in slots) (slot.slotName, slot.ammo) = (name, name == Ammunition);
    }
}
