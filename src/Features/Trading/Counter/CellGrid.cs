using Selvane;

namespace Qel;

/// <summary>Square cells, one for each slot. A cell stays while what lies in it changes, so an update costs no press and no hover.</summary>
sealed class CellGrid
{
    public const float CellGap = 10, ScrollLane = 28;
    const float SmallestCell = 40;

    readonly Element host;
    readonly KeyedList<(int Bag, int Slot), GoodsSlot> cells;
    readonly string block;
    float size;

    /// <param name="block">The class of a cell, with which those of its parts begin.</param>
    /// <param name="dress">Adds to a new cell.</param>
    /// <param name="mark">Shows the window's own states on a cell.</param>
    public CellGrid(Element host, string block, Action<GoodsSlot, Element, Click> tapped,
        Action<Element>? dress = null, Action<Element, GoodsSlot>? mark = null)
    {
        this.host = host;
        this.block = block;
        cells = new(host, () => Make(dress), place => (place.Bag, place.Slot), (cell, place) =>
        {
            Fill(cell, place);
            mark?.Invoke(cell, place);
        })
        {
            SelectedClass = null,
            Clicked = (place, click) =>
            {
                if (place.Item is not null) tapped(place, CellOf(place)!, click);
            },
        };
    }

    public IReadOnlyList<GoodsSlot> Slots => cells.Items;
    public IEnumerable<GoodsSlot> Filled => Slots.Where(place => place.Item is not null);

    public static SelvaneInventoryItem? ItemIn(Element cell) => (cell.UserData as GoodsSlot)?.Item;

    public Element? CellOf(GoodsSlot place) => cells.RowOf((place.Bag, place.Slot));

    public void Show(IEnumerable<GoodsSlot> slots) => cells.Show(slots);

    /// <summary>The largest cell of which so many fit side by side.</summary>
    public static float CellFor(float room, int count) => MathF.Floor((room - count * CellGap) / count);

    /// <summary>A cell that would be too small to press leaves the size as it was.</summary>
    public void Apply(int columns, float cell, float padding = 0)
    {
        if (!(cell >= SmallestCell)) return;
        host.Style.Width = (cell + CellGap) * columns + 2 * padding;
        if (cell == size) return;
        size = cell;
        foreach (var child in host.Children) child.Style.Width = child.Style.Height = cell;
    }

    Element Make(Action<Element>? dress)
    {
        var cell = new Element { Classes = { "k-well", block } };
        var plate = new Element { Classes = { "cell__plate" }, IgnoresPointer = true };
        plate.Add(new Element { Classes = { "k-ico", $"{block}__ico" }, IgnoresPointer = true });
        cell.Add(plate);
        cell.Add(new Label { Classes = { "k-plus" }, IgnoresPointer = true });
        cell.Add(new Label { Classes = { "k-count", $"{block}__n" }, IgnoresPointer = true });
        if (size > 0) cell.Style.Width = cell.Style.Height = size;
        dress?.Invoke(cell);
        return cell;
    }

    void Fill(Element cell, GoodsSlot place)
    {
        if (cell.Children is not [var plate, Label plus, Label count, ..]) return;
        var item = place.Item;
        var isTimed = item is not null && QelTimedOrbs.IsTimed(item.templateId);
        cell.UserData = place;
        cell.Classes.Set("k-well--off", item is null);
        cell.Classes.Set($"{block}--full", item is not null);
        cell.Classes.Set($"{block}--bound", item is { isBound: true });
        ItemPlate.Show(plate, item);
        plus.Plain = item is { enchantLeval: > 0 } ? $"+{item.enchantLeval}" : "";
        count.Plain = isTimed || item is { count: > 1 } ? QelTimedOrbs.CountText(item!.templateId, item.count) : "";
        count.Classes.Set($"{block}__n--tag", isTimed);
        count.Classes.Set($"{block}__n--long", isTimed && count.Text.Length > 4);
    }
}
