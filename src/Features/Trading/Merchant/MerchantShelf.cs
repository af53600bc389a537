/*
 * Offers the merchant's wares for buying or the carried stacks for selling, depending on the
 * basket's mode. Paint turns either into ShelfOffers, derives the chips from their types, and
 * shows what passes both chip and search. A tap goes to the basket, which decides on limits and
 * asks for the next paint. The chosen chip is the one filter kept here; the search text lives in
 * its field.
 */
using Selvane;
using static Qel.QelMerchantWindow;
using static Qel.WareBook;

namespace Qel;

/// <summary>The tiles of the merchant's wares, or of the stacks in the bags, narrowed by a chip and a search.</summary>
sealed class MerchantShelf
{
    const string AllTypes = "ALL";

    readonly NamedParts parts;
    readonly MerchantBasket basket;
    readonly WareBook book;
    readonly ICounter counter;
    readonly ShelfTiles tiles;
    readonly KeyedList<string, string> chips;
    /// <summary>
    /// Wares are keyed apart from stacks, so a template and a stack id with the same number do not
    /// share a tile.
    /// </summary>
    readonly KeyedList<(bool IsWare, long Id), ShelfOffer> shelf;
    string chip = AllTypes;

    public MerchantShelf(Wiring wiring, Element root, MerchantBasket basket, WareBook book, ICounter counter)
    {
        parts = new(root);
        this.basket = basket;
        this.book = book;
        this.counter = counter;
        tiles = new(basket);
        chips = new(parts["ct_chips"], "trading/chip", static type => type, (row, type) =>
        {
            row.Name = $"ct_chip_{row.IndexInParent}";
            row.Classes.Set("k-chip--on", type == chip);
            row.Find<Label>()!.Text = RichText.Escape(Reckoning.Cap(type));
        })
        { SelectedClass = null, Clicked = (type, _) => PickChip(type) };
        shelf = new(parts["ct_shelf"], tiles.MakeTile, static offer => offer.Key, tiles.ShowTile)
        {
            SelectedClass = null, Empty = parts["ct_empty"], Clicked = (offer, _) => Tap(offer),
        };
        // The new text is not passed along, since Paint reads the field itself.
        wiring.On<ValueChange<string>>(parts["ct_search"], _ => counter.PaintSoon());
    }

    /// <summary>Shows the whole shelf from its top.</summary>
    public void Reset()
    {
        // Reset changes state but asks for no paint, so the caller has to see to that.
        book.Forget();
        parts.Get<TextField>("ct_search").SetSilently("");
        StartAtTop();
    }

    /// <summary>The other face has other types. A search goes on there.</summary>
    public void StartAtTop()
    {
        chip = AllTypes;
        parts.Get<ScrollView>("ct_scroll").Offset = default;
    }

    public void Closed() => tiles.Closed();

    void PickChip(string type)
    {
        chip = type;
        QelUIAudio.Tick();
        counter.PaintSoon();
    }

    public void Paint(IReadOnlyList<Ware> wares, List<SelvaneInventoryItem> carried)
    {
        var buys = basket.Buys;
        var search = parts.Get<TextField>("ct_search").Value.Trim();
        // Made into a list because it is walked twice, once for the types and once for the tiles.
        var offers = (buys
            ? wares.Select(ware => new ShelfOffer(ware, book.Template(ware.templateId), book.NameOf(ware.templateId)))
            : carried.Select(static item => new ShelfOffer(null, item, item.ShownName))).ToList();
        // Must come before the filter below, as it may set the chip back to all. Types are taken
        // from the unfiltered offers, so a search does not make chips vanish.
        PaintChips(TypesOf(offers.Select(static offer => offer.Item)));
        tiles.Count(carried);
        // An offer has to pass both tests. An empty search lets all through, since any string
        // contains the empty one.
        shelf.Show(offers.Where(offer =>
            (chip == AllTypes || TypeOf(offer.Item) == chip) && (offer.Item?.ShownName ?? "").Contains(search, StringComparison.OrdinalIgnoreCase)));

        // Tells a filter that matches nothing from a shelf or bag that holds nothing at all.
        parts.Set("ct_empty", buys
            ? wares.Count > 0
                ? "Nothing on the shelf matches that."
                : "The shelf is bare: the merchant's list has not arrived, or this merchant sells nothing."
            : carried.Count > 0 ? "Nothing in your bag matches that." : "Your bag is empty.");
        parts.Set("ct_shelfcap", buys ? "The shelf" : "Your bag");
        // Counts what is left after chip and search, not all that is on offer.
        parts.Set("ct_shelfn", InWords.Counted(shelf.Items.Count, buys ? "ware" : "stack"));
        parts.Set("ct_hint", buys
            ? "Tap a ware to add it to your basket. Hold it to read it."
            : "Tap a stack to put it on the tray. Bound gear cannot be sold.");
    }

    void PaintChips(string[] types)
    {
        // Except also drops repeats, so types SWORD, ALL, SWORD give ALL, SWORD.
        string[] wanted = [AllTypes, .. types.Except([AllTypes])];
        // When the row of types differs from the last one shown, the chosen type may be gone, and
        // filtering by it would leave the shelf empty with no chip lit. So the choice falls back
        // to all.
        if (!wanted.SequenceEqual(chips.Items)) chip = AllTypes;
        chips.Show(wanted);
    }

    void Tap(ShelfOffer offer)
    {
        if (!tiles.IsTap()) return;
        // A stock of 0 is sold out and the tap does nothing. A negative stock passes, because the
        // basket sets no limit for it; for a positive one Add compares the stock with what is
        // already chosen.
        if (offer.Ware is { stock: not 0 } ware) basket.Add(ware.templateId);
        else if (offer is { Ware: null, Item: { } stack } && stack.Oid != 0 && Unsellable(stack).Length == 0)
        {
            // A second click would take the stack off the tray again; of a ware it buys another one.
            Router.CountOnce();
            basket.PutOnTray(stack);
        }
    }
}
