/*
 * Lists what the player carries in a grid of wells, narrowed by a type chip and a search text, and
 * offers to put each item into the letter. Typing repaints at once, while a chip asks the desk for
 * a repaint; Paint then reads both afresh. A tap goes from TapBagWell through BagVerbs, which
 * picks the verbs on offer, to the desk's item card. What is attached is known to Enclosures, not
 * kept here.
 */
using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>The player's bags beside the letter that is being written.</summary>
sealed class MailBag
{
    const int ProbeCapacity = 40;

    /// <summary>For each chip after "ALL", how the types of its items begin.</summary>
    static readonly string[][] Filters =
        [[], ["WEAPON"], ["ARMOR", "ARMOUR"], ["CONSUM", "FOOD", "POTION"], ["MATERIAL", "RESOURCE", "COMPONENT", "REAGENT"]];

    /// <summary>
    /// Indexes into Filters, and so also the numbers of the chips; moving a row there means
    /// changing these.
    /// </summary>
    const int AllItems = 0, Weapons = 1;

    readonly NamedParts parts;
    readonly MailDesk desk;
    readonly Enclosures enclosures;
    readonly TextField searchField;
    readonly FieldHints hints;
    readonly KeyedList<string, SelvaneInventoryItem> bag;
    int filter;

    public MailBag(Wiring wiring, Element pane, MailDesk desk, Enclosures enclosures)
    {
        parts = new(pane);
        this.desk = desk;
        this.enclosures = enclosures;
        QelDragScroll.Enable(parts.Get<ScrollView>("ml_bag"));
        bag = new(parts["ml_baggrid"], "mail/bag-well", WellName, BindBagWell) { SelectedClass = null, Clicked = (item, _) => TapBagWell(item) };
        searchField = parts.Get<TextField>("ml_bagsearch");
        searchField.OnChange(_ => Paint());
        hints = new(parts, ("ml_bagsearch", "ml_bagsearch_hint"));
        foreach (var chip in Enumerable.Range(0, Filters.Length)) wiring.Click(parts[$"ml_flt_{chip}"], () => ChooseFilter(chip));
    }

    /// <summary>
    /// Both the key of a row and the name of its element, so TapBagWell can find the row from the
    /// item alone.
    /// </summary>
    static string WellName(SelvaneInventoryItem item) => $"ml_bag_{item.templateId}_{Enclosures.IdOf(item)}";

    /// <summary>
    /// Types match by their beginning, in any letter case: "Consumable" passes chip 3 through
    /// CONSUM. AMMO must match whole and counts as a weapon. The list for ALL is empty and would
    /// let nothing through, hence the first test.
    /// </summary>
    public static bool PassesFilter(SelvaneInventoryItem item, int filter) =>
        filter == AllItems
        || filter == Weapons && item.itemType.Equals("AMMO", StringComparison.OrdinalIgnoreCase)
        || Array.Exists(Filters[filter], kind => item.itemType.StartsWith(kind, StringComparison.OrdinalIgnoreCase));

    void ChooseFilter(int chosen)
    {
        if (chosen == filter) return;
        QelUIAudio.Tick();
        filter = chosen;
        desk.PaintSoon();
    }

    public void Paint()
    {
        var sought = searchField.Value.Trim();
        var capacity = Inventory.Instance?.bags.Values.Sum(static bag => (long)bag.numSlots)
            ?? (QelMailWindow.ProbeBag is null ? 0 : ProbeCapacity);
        for (var chip = 0; chip < Filters.Length; chip++) parts.Mark($"ml_flt_{chip}", "k-chip--on", chip == filter);
        // An empty search text is contained in every name, so it hides nothing.
        bag.Show(Enclosures.Carried.Where(item =>
            PassesFilter(item, filter) && item.ShownName.Contains(sought, StringComparison.OrdinalIgnoreCase)));
        hints.Paint();
        parts.Set("ml_draft", enclosures.IsSplitting ? "SPLITTING..." : "DRAFT");
        parts.Show("ml_bagempty", bag.Items.Count == 0);
        parts.Set("ml_bagn", capacity > 0 ? $"{Enclosures.Carried.Count()} / {capacity}" : "");
    }

    static void BindBagWell(Element well, SelvaneInventoryItem item)
    {
        // Set ahead of the early return below, because an item can be attached or taken out while
        // its record stays the same.
        well.Classes.Set("bag--in", Enclosures.IsAttached(item));
        well.Classes.Set("k-well--on", Enclosures.IsAttached(item));
        // The rest changes only with new bags, and they bring new records.
        if (well.UserData == item) return;
        well.UserData = item;
        well.Name = WellName(item);
        well.Classes.Set("bag--bound", item.isBound);
        ((MailWell)well).Show(item.isBound ? null : item, () => Ico(item), item.count > 1 ? QelNum.N(item.count) : "");
    }

    void TapBagWell(SelvaneInventoryItem item) => desk.TapWell(bag.RowOf(WellName(item))!, item, BagVerbs(item));

    QelTooltip.CardAction[] BagVerbs(SelvaneInventoryItem item)
    {
        if (item.isBound) return [new("BOUND - CANNOT BE MAILED", null, enabled: false)];
        if (Enclosures.IsAttached(item)) return [enclosures.TakeOut(item)];
        // The first reason that holds is shown, and null means there is room. With 10 places, 5 of
        // them open and filled, VIP is offered; with all 10 open and filled it only says they are
        // full.
        var blocked = enclosures.IsSplitting ? "A SPLIT IS ON ITS WAY"
            : Enclosures.FreeSlot >= 0 ? null
            : QelMailWindow.OpenSlots(Enclosures.WireSlots) < Enclosures.WireSlots ? "ALL WELLS FULL - VIP OPENS MORE"
            : "ALL WELLS FULL";
        var put = blocked ?? (item.count > 1 ? $"PUT ALL {QelNum.N(item.count)} IN THE LETTER" : "PUT IN THE LETTER");
        // Stays first in the list: a double tap runs the first enabled verb, so it puts in the
        // whole stack.
        var whole = QelTooltip.CardVerb(put, () => enclosures.Attach(item), enabled: blocked is null);
        if (item.count < 2) return [whole];
        var part = QelTooltip.CardVerb("PUT SOME IN...", () => enclosures.AskAttachAmount(item), primary: false, enabled: blocked is null);
        return [whole, part];
    }
}
