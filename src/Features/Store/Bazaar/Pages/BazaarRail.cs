using static Qel.KitElements;

namespace Qel;

/// <summary>The rail of tabs. The chips of a page look the same.</summary>
sealed class BazaarRail
{
    static readonly string[] doorLooks = ["bz__chip--door", "bz__chip--door1", "bzz__ri--door"];

    readonly Element host;
    readonly KeyedList<string, Entry> rail;

    /// <summary>A way to a tab, or to a part of one.</summary>
    /// <param name="Waiting">Shown in a bubble when it is above 0.</param>
    /// <param name="IsDoor">Stands apart from the shelves.</param>
    public sealed record Entry(string Title, string? Sub, bool IsOn, Action Visit, int Waiting = 0, bool IsDoor = false);

    public BazaarRail(Element host)
    {
        this.host = host;
        rail = new(host, RailItem, static entry => entry.Title, ShowEntry)
        {
            SelectedClass = null, Clicked = static (entry, _) => Ticking(entry.Visit)(),
        };
    }

    /// <summary>The items stay, and with them what the pointer is on: every letter and every answer changes a number here.</summary>
    public void Show(IEnumerable<Entry> entries)
    {
        rail.Show(entries);
        QelRailFx.Attach(host);
    }

    public static Button Chip(string title, string? sub, bool on, Action pressed)
    {
        var chip = RailItem().With("bzh__chip");
        ShowEntry(chip, new(title, sub, on, pressed));
        chip.Clicked += Ticking(pressed);
        return chip;
    }

    static Button RailItem()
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

    static void ShowEntry(Element item, Entry entry)
    {
        item.Name = entry.Title;
        item.InState("bz__chip--on", entry.IsOn).InState("rw-ri--on", entry.IsOn);
        foreach (var look in doorLooks) item.Classes.Set(look, entry.IsDoor);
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
}
