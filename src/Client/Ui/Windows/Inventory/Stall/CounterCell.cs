/*
 * Draws one slot of the stall's counter and remembers the ware it shows, so that whoever handles a
 * tap can read it back. The constructor builds the elements once; after that Show is called at
 * each repaint and overwrites them in place. The cell decides nothing about taps.
 */
namespace Qel;

/// <summary>One place on the counter: a ware with its price, an empty place, or one that is not owned yet.</summary>
sealed class CounterCell
{
    readonly Element well, icon, coin;
    readonly Label plus, count, price, word;
    /// <summary>
    /// The rarity class now on the well, or null for none. ShowPlate needs it to know which class
    /// to take off.
    /// </summary>
    string? plate;

    public CounterCell()
    {
        Root = Layout.Need("inventory/stall-cell").CreateOne();
        well = Root.Need("well");
        icon = Root.Need("icon");
        coin = Root.Need("coin");
        price = Root.Need<Label>("price");
        word = Root.Need<Label>("word");
        plus = Root.Need<Label>("plus");
        count = Root.Need<Label>("count");
    }

    public Element Root { get; }
    public QelVendState.Listing? Ware { get; private set; }
    public bool IsLocked { get; private set; }

    public void Show(QelVendState.Listing? ware, bool isOwned)
    {
        Ware = ware;
        // A ware outranks the lock: a filled place beyond the owned ones still shows its ware.
        IsLocked = ware is null && !isOwned;
        Root.Classes.Set("vd__slot--filled", ware is not null);
        Root.Classes.Set("vd__slot--lock", IsLocked);
        Root.Tooltip = ware?.EnchantedName ?? "";
        word.Text = IsLocked ? "LOCKED" : "EMPTY";
        ShowPlate(ware is null ? null : InvRarityBorders.ClassFor(InvQualityLadder.ToRarity(ware.quality)));
        if (ware is null) return;

        // The listing's own icon is tried first, then the one of its item template.
        LateIcon.Show(icon, () => LateIcon.Usable(ware.icon) ?? Selvane.SelvanePrefabManager.Instance?.GetItemIconByID(ware.templateId));
        plus.Text = ware.enchantLevel > 0 ? $"+{ware.enchantLevel}" : "";
        count.Text = ware.count > 1 ? InventoryWords.ShortCount(ware.count) : "";
        price.Text = InventoryWords.ShortPrice(ware.price);
        QelCurrencyArt.Apply(coin, ware.currencyId);
    }

    void ShowPlate(string? rarity)
    {
        if (rarity == plate) return;
        if (plate is not null) well.Classes.Remove(plate);
        if (rarity is not null) well.Classes.Add(rarity);
        plate = rarity;
    }
}
