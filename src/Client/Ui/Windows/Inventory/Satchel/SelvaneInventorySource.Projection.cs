using Selvane;

namespace Qel;

// Making the records anew.
public sealed partial class SelvaneInventorySource
{
    const int Dovoz = CurrencyIds.Dovoz;

    readonly record struct Shown(SelvaneInventoryItem Item, InvItem View);

    readonly Dictionary<string, InvItem> equipped = [];
    readonly List<InvCurrency> currencies = [];
    // What stands behind the records, by the item's id.
    readonly Dictionary<long, Shown> liveBag = [], liveEquip = [];
    /// <summary>The items that the bags themselves are, by the bag's number.</summary>
    readonly Dictionary<int, SelvaneInventoryItem> liveBagItems = [];
    /// <summary>Replaced, never emptied: somebody may be walking through it while a request brings it up to date.</summary>
    List<InvBag> bags = [];

    List<InvBag> FreshBags()
    {
        if (!bagsDirty) return bags;
        bagsDirty = false;
        liveBag.Clear();
        liveBagItems.Clear();
        if (Inventory.Instance is not { } inventory) return bags = [];

        var projection = new ItemProjection(inventory);
        return bags = [.. InOrder(inventory).Select(place => ProjectBag(place.Key, place.Value, projection))];
    }

    InvBag ProjectBag(int number, Bag bag, ItemProjection projection)
    {
        var view = new InvBag { id = number, name = bag.name, icon = bag.icon, active = IsSeated(bag) };
        view.slots = new InvItem?[Math.Max(0, bag.numSlots)];
        if (view.active && bag.itemTemplate is { } own)
        {
            liveBagItems[number] = own;
            view.bagItem = ItemProjection.KindOf(own);
            view.bagItem.itemType = "Bag";
            if (own.name.Length == 0) view.bagItem.name = bag.name;
        }
        for (var slot = 0; slot < view.slots.Length; slot++)
            if (bag.items.TryGetValue(slot, out var item)) view.slots[slot] = Note(liveBag, item, projection.Of(item));
        return view;
    }

    static bool IsSeated(Bag bag) => bag.isActive || bag.numSlots > 0;

    Dictionary<string, InvItem> FreshEquipment()
    {
        if (!equipDirty) return equipped;
        equipDirty = false;
        equipped.Clear();
        liveEquip.Clear();
        if (Inventory.Instance is not { } inventory) return equipped;

        var projection = new ItemProjection(inventory);
        foreach (var item in inventory.equippedItems.Values)
            if (item.slot.Length > 0 && !equipped.ContainsKey(item.slot)) equipped[item.slot] = Note(liveEquip, item, projection.Of(item));

        // Ammunition stays in the bags while it is loaded; its slot shows all that is left of it.
        if (inventory.equippedAmmo is { templateId: >= 1 } ammo && !equipped.ContainsKey(AmmoSlot))
        {
            var quiver = equipped[AmmoSlot] = projection.Of(inventory.GetInventoryItem(ammo.templateId) ?? ammo);
            quiver.count = Math.Max(0, inventory.GetCountOfItem(ammo.templateId));
        }
        return equipped;
    }

    List<InvCurrency> FreshCurrencies()
    {
        if (!currencyDirty) return currencies;
        currencyDirty = false;
        currencies.Clear();
        if (Inventory.Instance is not { } inventory) return currencies;

        foreach (var currency in inventory.GetMainCurrencies().OfType<Currency>()) Add(currency, otherwise: "");
        // Stalls and stores are paid in Dovoz, also where a server counts it among the tokens.
        if (!currencies.Exists(static one => one.id == Dovoz) && inventory.GetCurrency(Dovoz) is { } dovoz) Add(dovoz, otherwise: "Dovoz");
        return currencies;

        void Add(Currency currency, string otherwise)
        {
            var name = currency.name.Length > 0 ? inventory.GetCurrencyName(currency.id) : otherwise;
            currencies.Add(new(currency.id, name, currency.Icon, currency.current));
        }
    }

    static InvItem Note(Dictionary<long, Shown> live, SelvaneInventoryItem item, InvItem view)
    {
        if (view.id != 0) live[view.id] = new(item, view);
        return view;
    }

    /// <summary>Icons come one by one, so they are put into the records as they stand.</summary>
    void RefreshIcons()
    {
        foreach (var (item, view) in liveBag.Values.Concat(liveEquip.Values)) view.icon = ItemProjection.OwnIcon(item.Icon);
        Guarded.Raise(Changed, InvChange.Icons);
    }
}
