using Selvane;
using static Qel.MerchantWords;
using static Qel.QelMerchantWindow;
using static Qel.Reckoning;

namespace Qel;

/// <summary>The wares that are chosen to buy, and the stacks on the tray to sell.</summary>
sealed class MerchantBasket(WareBook book, ICounter counter)
{
    /// <summary>Pieces by template, in the order of choosing.</summary>
    readonly OrderedDictionary<int, int> basket = [];

    /// <summary>Pieces by the id of their stack.</summary>
    readonly OrderedDictionary<long, int> tray = [];

    /// <summary>The face that shows, and so which of the two a deal is about.</summary>
    public Mode Mode { get; set; }

    public bool Buys => Mode == Mode.Buy;

    static Ware? WareOf(IReadOnlyList<Ware> wares, int templateId) => wares.FirstOrDefault(ware => ware.templateId == templateId);

    public int InBasket(int templateId) => basket.GetValueOrDefault(templateId);

    public bool IsOnTray(SelvaneInventoryItem stack) => tray.ContainsKey(stack.Oid);

    /// <summary>The lines of the face that shows, at the present prices. What has left the shelf or the bags is none.</summary>
    public DealLine[] Deal()
    {
        var listed = Src.Wares;
        var all = Buys
            ? basket.Select(chosen => BasketLine(WareOf(listed, chosen.Key), chosen.Value))
            : tray.Select(static chosen => TrayLine(Src.FindInBags(chosen.Key), chosen.Value));
        return [.. all.OfType<DealLine>()];
    }

    /// <summary>Whether the ware still costs what the line says.</summary>
    public bool Stands(DealLine line) => BasketLine(WareOf(Src.Wares, line.TemplateId), line.Count) == line;

    DealLine? BasketLine(Ware? ware, int count)
    {
        if (ware is not var (templateId, _, cost, currencyId)) return null;
        var sum = Times(Src.CostBase(currencyId, cost, out var baseId), count);
        return new(Mode.Buy, templateId, templateId, book.NameOf(templateId), count, currencyId, cost, baseId, sum);
    }

    static DealLine? TrayLine(SelvaneInventoryItem? stack, int chosen)
    {
        if (stack is null) return null;
        var (baseId, each) = stack.SellPrice;
        var count = Math.Min(chosen, stack.Units);
        return new(Mode.Sell, stack.Oid, stack.templateId, stack.ShownName, count, baseId, each, baseId, Times(each, count));
    }

    public void Clear()
    {
        basket.Clear();
        tray.Clear();
        counter.PaintSoon();
    }

    public void Add(int templateId)
    {
        if (WareOf(Src.Wares, templateId) is not { } ware) return;
        var chosen = InBasket(templateId);
        if (ware.stock >= 0 && chosen >= ware.stock) counter.Say(LineLast);
        else if (Src.PlayerLevel < WareBook.ReqLevel(book.Template(templateId))) counter.Say(LineNotYet);
        else
        {
            basket[templateId] = chosen + 1;
            QelUIAudio.Tick();
            counter.Say(chosen > 0 ? LineAnother : PickLines[Math.Abs(templateId % PickLines.Length)]);
            counter.PaintSoon();
        }
    }

    public void PutOnTray(SelvaneInventoryItem stack)
    {
        if (!tray.Remove(stack.Oid))
        {
            tray[stack.Oid] = stack.Units;
            counter.Say(WareBook.IsJunk(stack) ? LineJunk : LineTray);
        }
        QelUIAudio.Tick();
        counter.PaintSoon();
    }

    /// <summary>Takes one piece of a ware out of the basket, or a whole stack off the tray.</summary>
    public void Remove(DealLine line)
    {
        TakeOut(line with { Count = 1 });
        QelUIAudio.Tick();
        counter.PaintSoon();
    }

    /// <summary>Takes out what is bought or sold.</summary>
    public void TakeOut(DealLine line)
    {
        if (line.Face == Mode.Sell) tray.Remove(line.Id);
        else if (InBasket(line.TemplateId) > line.Count) basket[line.TemplateId] -= line.Count;
        else basket.Remove(line.TemplateId);
    }

    /// <summary>A line follows its stack down, and goes with it. It never grows: the player chose what lay there then.</summary>
    public void SettleTray()
    {
        foreach (var (oid, chosen) in tray.ToArray())
        {
            if (Src.FindInBags(oid) is { } stack && WareBook.Unsellable(stack).Length == 0) tray[oid] = Math.Min(chosen, stack.Units);
            else tray.Remove(oid);
        }
        counter.PaintSoon();
    }
}
