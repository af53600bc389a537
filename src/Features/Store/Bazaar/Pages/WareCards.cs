using static Qel.KitElements;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>The cards and tiles on the page, of which one can be selected.</summary>
/// <param name="picked">The player has selected another ware, or none.</param>
sealed class WareCards(Action picked)
{
    public const int NoSelection = -1;

    readonly Dictionary<int, Element> cardOf = [];

    /// <summary>Their wares, in the order of the page.</summary>
    public List<StoreWare> Shown { get; } = [];

    /// <summary>The id of a product, which also one may have that has no card here.</summary>
    public int Selection { get; set; } = NoSelection;

    public void Clear()
    {
        cardOf.Clear();
        Shown.Clear();
    }

    public Element Selectable(StoreWare ware, Element card)
    {
        card.Name = ware.src.name ?? "";
        cardOf[ware.src.id] = card;
        Shown.Add(ware);
        return card.With("bz__card--on", ware.src.id == Selection).OnClick(Ticking(() => Select(ware)));
    }

    /// <summary>Selecting the selected ware lets go of it.</summary>
    public void Select(StoreWare? ware)
    {
        if (ware is null) return;
        Router.CountOnce();
        Mark(ware.src.id == Selection ? NoSelection : ware.src.id);
    }

    public void Deselect() => Mark(NoSelection);

    void Mark(int product)
    {
        Selection = product;
        foreach (var (id, card) in cardOf) card.Classes.Set("bz__card--on", id == product);
        picked();
    }
}
