using static Qel.ForgePage;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The pieces that more than one page of the forge is made of.</summary>
static class ForgeKit
{
    const string InfoClass = "tl__i";

    static readonly int[] currencies = [QelForgeWindow.VeridaId, QelForgeWindow.DovozId];

    /// <summary>A tile that opens a picker, with a button in its corner that shows the card of what it holds.</summary>
    public static void WireTile(Wiring wiring, Element tile, Element info, Func<Item?> held, Action pressed)
    {
        wiring.Click(info, () => ShowCard(held(), info));
        wiring.On<Click>(tile, click =>
        {
            if (!WithinInfo(click.Target)) pressed();
        });
    }

    public static bool WithinInfo(Element? target) => target?.SelfAndAncestors.Any(element => element.Classes.Has(InfoClass)) is true;

    public static void ShowCard(Item? item, Element beside)
    {
        if (item is not null) QelTooltip.ShowItem(item, beside);
    }

    public static void Gate(Element button, bool isLive)
    {
        button.Enabled = isLive;
        button.Classes.Set("k-b--off", !isLive);
    }

    /// <summary>Shows a gem or a donor.</summary>
    public static void BindCard(Element card, string kind, Item? item, string name, string mark)
    {
        Wells.Fill(card.Need("icon"), item);
        card.Need("plus").Displayed = item is null;
        card.Set("kind", kind.ToUpperInvariant());
        card.Set("name", name);
        card.Set("mark", mark);
    }

    public static KeyedList<string, Fact> FactList(Element host) => new(host, "crafting/fact", fact => fact.Key, static (row, fact) =>
    {
        var value = row.Need<Label>("value");
        row.Need<Label>("key").Text = fact.Key;
        value.Text = fact.Value;
        value.Classes.Set("ar__v--up", fact.Tone == "up");
        value.Classes.Set("ar__v--no", fact.Tone == "no");
    }) { SelectedClass = null };

    /// <summary>The choice of a currency: one segment for each that the altar takes.</summary>
    public static Segments CurrencySegments(Element host, IForge forge, Func<int> current, Action<int> set) =>
        new(host, [.. currencies.Select(id => QelForgeWindow.CurName(id).ToUpperInvariant())], index =>
        {
            if (forge.Busy || currencies[index] == current()) return;
            set(currencies[index]);
            forge.Changed();
        });

    public static void MarkCurrency(Segments segments, int id) => segments.Mark(Array.IndexOf(currencies, id));
}
