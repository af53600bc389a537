/*
 * Shows the carried items as wells beside the letter, narrowed by a filter chip and a search word.
 * BuildBag wires the grid, the search field and the chips; PaintBag then reads both choices and
 * hands the passing items to the keyed list, which fills its wells through BindBagWell. A tap goes
 * to TapBagWell with the verbs that BagVerbs picks for the item's state at that moment. Items come
 * from the Inventory service, and from ProbeBag only while that service is missing.
 */
using Selvane;

namespace Qel;

// The player's bags beside the letter.
public sealed partial class QelMailWindow
{
    const int ProbeCapacity = 40;

    /// <summary>For each chip after "ALL", how the types of its items begin.</summary>
    static readonly string[][] Filters =
        [[], ["WEAPON"], ["ARMOR", "ARMOUR"], ["CONSUM", "FOOD", "POTION"], ["MATERIAL", "RESOURCE", "COMPONENT", "REAGENT"]];

    const int AllItems = 0, Weapons = 1;

    KeyedList<string, SelvaneInventoryItem> bag = null!;
    int filter;

    static IEnumerable<SelvaneInventoryItem> Carried => Inventory.Instance?.bags.Values.SelectMany(static bag => bag.items.Values) ?? ProbeBag ?? [];

    /// <summary>
    /// An item without an id counts as 0, so only its templateId then sets its well's name apart.
    /// </summary>
    static long IdOf(SelvaneInventoryItem item) => item.itemId?.ToLong() ?? 0;
    static string WellName(SelvaneInventoryItem item) => $"ml_bag_{item.templateId}_{IdOf(item)}";

    /// <summary>
    /// Filter 0 lets everything through before Filters is read; other numbers must be valid indexes
    /// of Filters. "Potions" passes filter 3 because it begins with POTION, while ammunition joins
    /// the weapons only when its type is exactly AMMO, in any case.
    /// </summary>
    public static bool PassesFilter(SelvaneInventoryItem item, int filter) =>
        filter == AllItems
        || filter == Weapons && item.itemType.Equals("AMMO", StringComparison.OrdinalIgnoreCase)
        || Array.Exists(Filters[filter], kind => item.itemType.StartsWith(kind, StringComparison.OrdinalIgnoreCase));

    void BuildBag(Wiring wiring)
    {
        bag = new(parts["ml_baggrid"], "mail/bag-well", WellName, BindBagWell) { SelectedClass = null, Clicked = (item, _) => TapBagWell(item) };
        Field("ml_bagsearch").OnChange(_ => PaintBag());
        // The foreach gives each handler its own chip number; a shared loop counter would leave
        // them all with the last value.
        foreach (var chip in Enumerable.Range(0, Filters.Length)) wiring.Click(parts[$"ml_flt_{chip}"], () => ChooseFilter(chip));
    }

    void ChooseFilter(int chosen)
    {
        if (chosen == filter) return;
        QelUIAudio.Tick();
        filter = chosen;
        PaintSoon();
    }

    void PaintBag()
    {
        var search = Field("ml_bagsearch").Value.Trim();
        // Summed as long, so large bags cannot overflow an int. A capacity of 0 blanks the count
        // further down.
        var capacity = Inventory.Instance?.bags.Values.Sum(static bag => (long)bag.numSlots) ?? (ProbeBag is null ? 0 : ProbeCapacity);
        for (var chip = 0; chip < Filters.Length; chip++) parts.Mark($"ml_flt_{chip}", "k-chip--on", chip == filter);
        bag.Show(Carried.Where(item => PassesFilter(item, filter) && item.ShownName.Contains(search, StringComparison.OrdinalIgnoreCase)));
        parts.Show("ml_bagempty", bag.Items.Count == 0);
        parts.Write("ml_bagn", capacity > 0 ? $"{Carried.Count()} / {capacity}" : "");
    }

    static void BindBagWell(Element well, SelvaneInventoryItem item)
    {
        // Attaching an item changes no record, so these two marks must be set before the early
        // return below.
        well.Classes.Set("bag--in", IsAttached(item));
        well.Classes.Set("k-well--on", IsAttached(item));
        // The rest changes only with new bags, and they bring new records.
        if (well.UserData == item) return;
        well.UserData = item;
        well.Name = WellName(item);
        well.Classes.Set("bag--bound", item.isBound);
        ((MailWell)well).Show(item.isBound ? null : item, () => Ico(item), item.count > 1 ? QelNum.N(item.count) : "");
    }

    void TapBagWell(SelvaneInventoryItem item) => TapWell(bag.RowOf(WellName(item))!, item, BagVerbs(item));

    QelTooltip.CardAction[] BagVerbs(SelvaneInventoryItem item)
    {
        if (item.isBound) return [new("BOUND - CANNOT BE MAILED", null, enabled: false)];
        if (IsAttached(item)) return [QelTooltip.CardVerb(TakeOut, () => Detach(item))];
        // A running split blocks attaching even when a place is free. A negative FreeSlot means
        // none is: with 8 places on the wire and 5 open, the text names VIP; with 8 of 8 open, it
        // does not.
        var blocked = pendingSplit is not null ? "A SPLIT IS ON ITS WAY"
            : FreeSlot >= 0 ? null
            : OpenSlots(WireSlots) < WireSlots ? "ALL WELLS FULL - VIP OPENS MORE"
            : "ALL WELLS FULL";
        var put = blocked ?? (item.count > 1 ? $"PUT ALL {QelNum.N(item.count)} IN THE LETTER" : "PUT IN THE LETTER");
        var whole = QelTooltip.CardVerb(put, () => Attach(item), enabled: blocked is null);
        // The whole stack stays first because a double tap runs the first enabled verb.
        return item.count > 1 ? [whole, QelTooltip.CardVerb("PUT SOME IN...", () => AskAttachAmount(item), primary: false, enabled: blocked is null)] : [whole];
    }
}
