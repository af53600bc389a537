using static Qel.KitElements;

namespace Qel;

// The rail of tabs, and the chips that narrow a home tab to one group.
public sealed partial class QelBazaarWindow
{
    static readonly (string Title, int Tab)[] homeTabs =
        [("DOVOZ", SDovozWeb), ("WARDROBE", SWardrobe), ("POWER", SPower), ("ESSENTIALS", SEssentials)];

    static readonly string[] doorLooks = ["bz__chip--door", "bz__chip--door1", "bzz__ri--door"];

    KeyedList<string, RailEntry> rail = null!;

    /// <summary>A way to a tab, or to a part of one.</summary>
    /// <param name="Waiting">Shown in a bubble when it is above 0.</param>
    sealed record RailEntry(string Title, string? Sub, bool IsOn, Action Visit, int Waiting = 0);

    void BuildRail() => rail = new(Piece("bz_chips"), MakeRailItem, static entry => entry.Title, ShowEntry)
    {
        SelectedClass = null, Clicked = static (entry, _) => Ticking(entry.Visit)(),
    };

    /// <summary>Every letter and every answer changes a number here, so the items stay, and with them what the pointer is on.</summary>
    void PaintChips()
    {
        RailEntry?[] entries =
        [
            new("FEATURED", null, tab == SFeat, () => GoTo(SFeat)),
            StarterShown ? StarterEntry() : null,
            .. homeTabs.Select(home => new RailEntry(home.Title, N(OnHomeShelf(home.Tab).Count), tab == home.Tab, () => GoTo(home.Tab))),
            !QelDovozShop.Heard || QelDovozShop.Enabled ? DovozEntry() : null,
            OrdersEntry(),
        ];
        rail.Show(entries.OfType<RailEntry>());
        QelRailFx.Attach(Piece("bz_chips"));
    }

    static Button MakeRailItem()
    {
        var item = new Button().With("bz__chip rw-ri bzz__ri");
        item.Refill(
            Group("rw-ri__glow"),
            Group("rw-ri__line"),
            Group("bzz__edge"),
            Group("bzz__rid", Words("", "bz__chipt bzz__rit rw-ri__t"), Words("", "rw-ri__s bzz__ris")),
            Words("", "bz__chipn rw-ri__n"));
        return item;
    }

    static void ShowEntry(Element item, RailEntry entry)
    {
        item.Name = entry.Title;
        item.InState("bz__chip--on", entry.IsOn).InState("rw-ri--on", entry.IsOn);
        foreach (var look in doorLooks) item.Classes.Set(look, entry.Title == OrdersTitle);
        Write("bzz__rit", entry.Title);
        Write("bzz__ris", entry.Sub ?? "");
        Write("bz__chipn", entry.Waiting > 0 ? $"{entry.Waiting}" : "");

        void Write(string part, string text)
        {
            var label = item.FindByClass<Label>(part)!;
            label.Text = text;
            label.Displayed = text.Length > 0;
        }
    }

    static Button Chip(string title, string? sub, bool on, Action pressed)
    {
        var chip = MakeRailItem().With("bzh__chip");
        ShowEntry(chip, new(title, sub, on, pressed));
        chip.Clicked += Ticking(pressed);
        return chip;
    }

    void PaintHomeChips()
    {
        var page = tab;
        var groups = GroupsOf(tab);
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
