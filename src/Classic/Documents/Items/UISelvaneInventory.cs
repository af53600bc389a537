/*
 * Shows the places of the bags as one continuous grid, with a row of bag slots and the purse. Show
 * and the inventory event lead to UpdateData, which does nothing while the window is hidden and
 * otherwise lays the bags out by number. Other windows borrow it through OpenFor and CloseFor: the
 * set of users tells an opening on their behalf from one by the player, and only a borrowed window
 * closes when its last user leaves.
 */
using Qel;

namespace Selvane;

/// <summary>Everything that the player carries: the places of all bags in one grid, the bags themselves, and the purse.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneInventory : UISelvaneWindowBase, IInventoryDoor
{
    readonly List<UISelvaneInventorySlot> inventorySlots = [];
    readonly List<UISelvaneBagSlot> bagSlots = [];
    /// <summary>For whom it is open, when the player has not opened it himself.</summary>
    readonly HashSet<BagsAtHand> users = [];
    UISelvaneCurrencyDisplay currencyDisplays = null!;

    public UISelvaneInventory() : base("framework/bags") => showOnCenter = false;

    public IReadOnlyList<UISelvaneInventorySlot> Slots => inventorySlots;
    public IReadOnlyList<UISelvaneBagSlot> BagSlots => bagSlots;

    public override string MenuBarButton => "toolbar-inventory";
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.InventoryWasPressed;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        // Both lists are refilled by the next layout, so slots from an earlier registration must
        // not stay in them.
        inventorySlots.Clear();
        bagSlots.Clear();
        currencyDisplays = new() { ReverseOrder = true };
        currencyDisplays.SetElement(window.Need("currency"));
        currencyDisplays.MainCurrency();
        Wiring.Event(EVENTS.INVENTORY_UPDATE, UpdateData);
        return true;
    }

    public override void Show()
    {
        // OpenFor adds its user first, so this is skipped there and the place it has just chosen
        // beside the other window is kept.
        if (users.Count == 0) LeaveNeighbour();
        base.Show();
        UpdateData();
    }

    public override void Hide()
    {
        // When the player closes a borrowed window, the users are forgotten too; a later CloseFor
        // then finds nothing to remove.
        users.Clear();
        base.Hide();
    }

    internal void OpenFor(BagsAtHand user, UISelvaneWindowBase? beside)
    {
        // Visible without users means that the player opened it. The user is not recorded, so its
        // CloseFor will leave the window open.
        if (IsVisible && users.Count == 0) return;
        users.Add(user);
        if (IsVisible) return;
        LeaveNeighbour();
        if (beside is not null) PlaceBeside(beside);
        // Read before Show, while the borrowing window can still be the one on top.
        var userWindow = SelvaneSettings.Instance?.WindowOnTop;
        Show();
        // They belong to it: Escape is for that one first.
        userWindow?.StayInFront();
    }

    internal void CloseFor(BagsAtHand user)
    {
        if (users.Remove(user) && users.Count == 0) Hide();
    }

    public override void UpdateData()
    {
        if (IsVisible && Inventory.Instance is { } inventory) ProcessBagInventoryChange(inventory.bags);
    }

    public void ProcessBagInventoryChange(IReadOnlyDictionary<int, Bag> bags)
    {
        var row = bags.OrderBy(static bag => bag.Key).ToArray();
        bagSlots.Fit(Need("bags"), row.Length);
        // Summed as long, so that large counts cannot overflow an int; a negative count adds
        // nothing.
        inventorySlots.Fit(Need("bag-items"), row.Sum(static bag => Math.Max(0L, bag.Value.numSlots)));
        var next = 0;
        foreach (var (place, (number, bag)) in row.Take(bagSlots.Count).Index())
        {
            // The first bag cannot be taken off.
            bagSlots[place].slotNum = number;
            bagSlots[place].allowOverwrite = number > 0;
            bagSlots[place].UpdateBagData(bag.isActive ? bag : null);
            // The next value is where this bag begins in the common grid: bags of 16, 0 and 8
            // places begin at 0, 16 and 16, of 24 in all.
            inventorySlots.Show(number, bag, next);
            next += Math.Max(0, bag.numSlots);
        }
    }
}
