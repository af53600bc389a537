/*
 * Lists which crystals the foundations want next, and answers for other pages whether an item
 * belongs to a crystal family. Paint stores the selected family, then filters, sorts and shows the
 * asks, and PaintAsk marks those of that family. Foundations pairs slot names with slot states
 * from the client whenever it is walked, and is empty until the client is ready.
 */
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The use of the crystals: the materials that the next levels of the foundations ask for.</summary>
sealed class FoundationAsks : ResourcesPart
{
    const int MostAsks = 4;

    readonly KeyedList<string, FoundationAsk> askList;
    Family? selected;

    sealed record FoundationAsk(string Slot, QelFoundationClient.SlotState State);

    /// <summary>
    /// Zip pairs by position and stops at the shorter side, so names and slots must keep the same
    /// order.
    /// </summary>
    static IEnumerable<FoundationAsk> Foundations => QelFoundationClient.Ready
        ? QelFoundationClient.SlotNames.Zip(QelFoundationClient.Slots, static (slot, state) => new FoundationAsk(slot, state))
        : [];

    /// <summary>
    /// An item id of 0 or less means no item and belongs to no family.
    /// </summary>
    public static bool Owns(Family? family, int tid) => tid > 0 && family is not null && family.tids.Contains(tid);

    /// <summary>"Weapon · Belt": the foundations that ask for a family.</summary>
    public static string Feeds(Family? family)
    {
        if (family is null) return "";
        return string.Join(" · ", Foundations.Where(ask => IsOfFamily(ask.State.matTemplateId)).Select(static ask => ask.Slot));

        // Accepts an item listed by the family, or one whose registry entry names the family by
        // key or by name, in any letter case.
        bool IsOfFamily(int tid) =>
            Owns(family, tid)
            || tid > 0 && QelFoundationClient.MaterialRegistry.GetValueOrDefault(tid)?.family is { } named
            && new[] { family.key, family.name }.Contains(named, StringComparer.OrdinalIgnoreCase);
    }

    public FoundationAsks(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        askList = Rows<string, FoundationAsk>("rs_asklist", "ask", static ask => ask.Slot, PaintAsk);
        wiring.Tap(Need("rs_sanctum"), () => resources.LeaveFor(static () =>
        {
            QelChakraWindow.Open();
            QelChakraWindow.DebugFoundation(true);
        }));
    }

    /// <param name="selected">The crystal whose asks come first.</param>
    public void Paint(Family? selected)
    {
        // Must be stored before the list is shown, because both the sorting and PaintAsk read it.
        this.selected = selected;
        // Leaves out finished slots and those without a material or amount. True sorts above false
        // when descending, so a level 5 ask of the selected family comes before a level 1 ask of
        // another; within each group the lowest level leads.
        askList.Show(Foundations
            .Where(static ask => ask.State is { maxed: false, matTemplateId: > 0, matCount: > 0 })
            .OrderByDescending(IsForSelectedFamily)
            .ThenBy(static ask => ask.State.level)
            .Take(MostAsks));
        // The list is also empty while the client is not ready, so the text tells the two cases
        // apart.
        Show("rs_asks_none", askList.Items.Count == 0);
        SetPlain("rs_asks_none", QelFoundationClient.Ready ? "Every Foundation stands complete." : "Your Foundation is on its way.");
    }

    bool IsForSelectedFamily(FoundationAsk ask) => Owns(selected, ask.State.matTemplateId);

    void PaintAsk(Element row, FoundationAsk ask)
    {
        var (tid, needed) = (ask.State.matTemplateId, ask.State.matCount);
        var material = ask.State.matName.Length > 0 ? ask.State.matName : ItemNames.Of(tid);
        row.Classes.Set("rs__ask--fam", IsForSelectedFamily(ask));
        SetIcon(row.Need("ico"), tid);
        // The materials are for the next level, so a slot at level 2 reads "level 3".
        SetPlain(row, "t", $"{ask.Slot} · level {ask.State.level + 1}");
        SetPlain(row, "s", $"asks for {(material.Length > 0 ? material : "a crystal")}");
        SetPlain(row, "v", $"{QelNum.N(Have(tid))} / {QelNum.N(needed)}");
        row.Need("v").Classes.Set("rs__ask-v--short", Have(tid) < needed);
    }
}
