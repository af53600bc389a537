using static Qel.StoreElements;

namespace Qel;

// The rail of tabs, and the chips that narrow a home tab to one group.
public sealed partial class QelBazaarWindow
{
    static readonly (string Title, int Tab)[] homeTabs =
        [("DOVOZ", SDovozWeb), ("WARDROBE", SWardrobe), ("POWER", SPower), ("ESSENTIALS", SEssentials)];

    void PaintChips()
    {
        var rail = Piece("bz_chips");
        rail.Refill(
        [
            RailItem("FEATURED", null, tab == SFeat, () => GoTo(SFeat)),
            StarterShown ? StarterRailItem() : null,
            .. homeTabs.Select(home => RailItem(home.Title, N(OnHomeShelf(home.Tab).Count), tab == home.Tab, () => GoTo(home.Tab))),
            !QelDovozShop.Heard || QelDovozShop.Enabled ? DovozRailItem() : null,
            OrdersRailItem(),
        ]);
        QelRailFx.Attach(rail);
    }

    /// <param name="waiting">Shown in a bubble when it is above 0.</param>
    static Button RailItem(string title, string? sub, bool on, Action pressed, int waiting = 0)
    {
        var item = new Button("", Ticking(pressed)) { Name = title }.With("bz__chip rw-ri bzz__ri").With("bz__chip--on rw-ri--on", on);
        item.Refill(
            Group("rw-ri__glow"),
            Group("rw-ri__line"),
            Group("bzz__edge"),
            Group("bzz__rid", Words(title, "bz__chipt bzz__rit rw-ri__t"), WordsIfAny(sub, "rw-ri__s bzz__ris")),
            waiting > 0 ? Words($"{waiting}", "bz__chipn rw-ri__n") : null);
        return item;
    }

    static Button Chip(string title, string? sub, bool on, Action pressed) => RailItem(title, sub, on, pressed).With("bzh__chip");

    void PaintHomeChips()
    {
        var (page, groups) = (tab, GroupsOf(tab));
        if (groups.Length < 2) return;
        // The pass's own chip goes when its season ends, and would leave the tab narrowed to nothing.
        if (ChipOf(page) == SkinChip && SkinPack is null) homeChip.Remove(page);
        var all = SortAndNarrow(page, OnHomeShelf(page), narrow: false);
        var counts = all.CountBy(GroupOfWare).Where(count => groups.Contains(count.Key));
        gridHost.Add(Group("bzh__chips",
        [
            GroupChip("ALL", N(all.Count), ""),
            page == SWardrobe && SkinPack is not null ? GroupChip(SkinChip, "NEW", SkinChip).With("bzk__chip") : null,
            .. counts.Select(count => GroupChip(count.Key, N(count.Value), count.Key)),
        ]));

        Button GroupChip(string title, string sub, string group) => Chip(title, sub, ChipOf(page) == group, () =>
        {
            homeChip[page] = group;
            GoTo(page);
        });
    }
}
