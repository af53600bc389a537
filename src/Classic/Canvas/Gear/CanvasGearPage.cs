namespace Selvane;

/// <summary>One kind of work on gear, with its places, its price and its hammer.</summary>
public sealed class CanvasGearPage : CanvasPart
{
    public GearBench.Work work;
    public CanvasGearSocketSlot gearSlot = null!;

    /// <summary>For the work that takes one.</summary>
    public CanvasGearSocketSlot? gemSlot;

    public CanvasLabel itemName = null!, description = null!;
    public List<CanvasCurrency> currency = [];
    public CanvasSlider progressSlider = null!;
    public CanvasButton actionButton = null!;

    GearBench Bench => field ??= new(work);

    /// <summary>The message in which the server speaks of this work.</summary>
    public string Channel => Bench.Channel;

    IEnumerable<CanvasGearSocketSlot> Slots => new[] { gemSlot, gearSlot }.OfType<CanvasGearSocketSlot>();

    public void Act() => Bench.Begin(gearSlot.Item, gemSlot?.Item);

    /// <summary>Into the first place that is for such a thing. False when there is none.</summary>
    public bool Place(CanvasSelvaneActivatable icon)
    {
        if (icon is not { Link: null, item: { } item }) return true;
        return Slots.FirstOrDefault(slot => GearBench.Takes(slot.SocketMode, item)) is { } fitting && fitting.SetActivatable(icon);
    }

    public void Clear()
    {
        foreach (var slot in Slots) slot.Discarded();
    }

    public void Take(ReplyReader reply)
    {
        if (Bench.Take(reply)) Clear();
        Show();
    }

    protected override void OnCreated()
    {
        foreach (var slot in Slots) slot.Changed += AskPrice;
    }

    protected override void OnEnabled() => Show();

    protected override void OnFrame()
    {
        if (!Object.Box!.IsShown) return;
        progressSlider.Object.Active = Bench.Progress is not null;
        progressSlider.SetSilently(Bench.Progress ?? 0);
        actionButton.Interactable = Bench.Price is not null && !Bench.IsBusy;
    }

    void AskPrice()
    {
        Bench.AskPrice(gearSlot.Item, gemSlot?.Item);
        Show();
    }

    void Show()
    {
        var names = Slots.Select(static slot => slot.Item).OfType<SelvaneInventoryItem>()
            .Select(static item => SelvaneInventoryItem.Translate(item.name));
        itemName.Text = string.Join(" + ", names.Reverse());
        description.Text = Bench.Promise;
        var (coin, amount) = gearSlot.Item is null ? default : Bench.Price ?? default;
        currency.Show(coin, amount);
    }
}
