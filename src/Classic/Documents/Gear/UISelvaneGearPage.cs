/*
 * Runs one kind of bench work, joining a GearBench, which holds price, progress and promise, to
 * the elements of a panel. With must add the gear place first and the gem place second, because
 * GearSlot and GemSlot go by position. A change in a slot asks for a price, Act begins the work
 * with what lies there, and Take hands the server's reply to the bench. Follow is called each
 * frame for the page in view and moves the bar.
 */
namespace Selvane;

/// <summary>One kind of work on gear, with its places, its price and its hammer.</summary>
public sealed class UISelvaneGearPage
{
    readonly GearBench bench;
    readonly Element panel, tab, priceTitle;
    readonly Button actionButton;
    readonly Label description;
    readonly UIProgressBar progressSlider;
    readonly UISelvaneCurrencyDisplay currency = new() { ReverseOrder = true };
    readonly List<(UISelvaneGearSocketSlot Slot, Label Name)> places = [];

    public UISelvaneGearPage(GearBench.Work work, Element panel, Element tab, string action)
    {
        bench = new(work);
        this.panel = panel;
        this.tab = tab;
        actionButton = panel.Need<Button>(action);
        description = panel.Need<Label>("desc");
        priceTitle = panel.Need("price-title");
        progressSlider = panel.Need<UIProgressBar>("progress");
        currency.SetElement(panel.Need("currency-panel"));
        progressSlider.High = 1;
    }

    public Button ActionButton => actionButton;
    public UISelvaneGearSocketSlot GearSlot => places[0].Slot;
    /// <summary>
    /// With a single place ElementAtOrDefault gives an empty tuple, so this is null.
    /// </summary>
    public UISelvaneGearSocketSlot? GemSlot => places.ElementAtOrDefault(1).Slot;
    public string Description => description.Text;
    public bool IsBusy => bench.IsBusy;

    /// <summary>The message in which the server speaks of this work.</summary>
    public string Channel => bench.Channel;

    /// <summary>The gear comes first, and then the gem for it.</summary>
    public UISelvaneGearPage With(GearBench.Place mode, string place, string name)
    {
        var slot = new UISelvaneGearSocketSlot();
        slot.SetSocket(AskPrice, mode);
        var holder = panel.Need(place);
        holder.Clear();
        holder.Add(slot);
        places.Add((slot, panel.Need<Label>(name)));
        return this;
    }

    public void Choose(bool isChosen)
    {
        panel.Displayed = isChosen;
        tab.Classes.Set("k-tab--on", isChosen);
        foreach (var part in tab.Children) part.Classes.Set("menu-element-selected", isChosen);
        // Pages that are left are cleared as well as the chosen one, so nothing stays held out of
        // sight.
        Clear();
        Show();
    }

    public void Act() => bench.Begin(GearSlot.item, GemSlot?.item);

    /// <summary>Where there is a single place, that says itself why it refuses something.</summary>
    public void Place(UISelvaneActivatable icon)
    {
        if (icon is not { Link: null, item: { } item }) return;
        // The first place that takes the item gets it. If two places both refuse, Find gives an
        // empty tuple and the item goes nowhere.
        var slot = places.Find(place => place.Slot.Takes(item)).Slot ?? (GemSlot is null ? GearSlot : null);
        slot?.SetActivatable(icon);
    }

    public void Clear() => places.ForEach(static place => place.Slot.Release());

    public void Take(ReplyReader reply)
    {
        // The bench's answer decides whether the places are emptied. Show runs either way, so that
        // price and promise follow the reply.
        if (bench.Take(reply)) Clear();
        Show();
    }

    /// <summary>The bar runs down while the smith works.</summary>
    public void Follow()
    {
        progressSlider.Style.Visibility = bench.Progress is null ? Visibility.Hidden : Visibility.Visible;
        // The minus binds tighter than the ??, so a progress of 0.25 puts the bar at 0.75, and no
        // progress puts it at 0.
        progressSlider.Value = 1 - bench.Progress ?? 0;
        actionButton.Enabled = bench.Price is not null && !bench.IsBusy;
    }

    void AskPrice()
    {
        bench.AskPrice(GearSlot.item, GemSlot?.item);
        Show();
    }

    void Show()
    {
        foreach (var (slot, name) in places) name.Plain = slot.item is { } item ? SelvaneInventoryItem.Translate(item.name) : "";
        description.Text = bench.Promise;
        priceTitle.Style.Visibility = bench.Price is null ? Visibility.Hidden : Visibility.Visible;
        // The pattern does not match null, so a missing price leads to Hide.
        if (bench.Price is var (coin, amount)) currency.SetData(coin, amount);
        else currency.Hide();
    }
}
