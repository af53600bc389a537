/*
 * Runs one shared card for choosing gear, stones, aids, gems and donors. OpenPicker sets the slot
 * to fill, PaintPicker asks OfferOf for that slot's wording, filter and present key, and RowOf
 * turns the matching inventory items into rows. A click hands the row's key to Choose. The filters
 * read the slot, the donor index and the source from fields while the rows are made, so these have
 * to be set before the repaint. BuildPicker has to run before the first paint, since it creates
 * the list and the source chips.
 */
using static Qel.AltarItems;
using static Qel.AltarOdds;
using static Qel.GemSockets;
using static Qel.TransferLadder;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// One card for choosing anything: each picker says what it lists, and what it tells of a row.
public sealed partial class QelForgeWindow
{
    /// <summary>
    /// PickNone doubles as the closed state: PaintPicker takes the card off on it and reads no
    /// offer.
    /// </summary>
    public enum Picker { PickNone, PickItem, PickStone, PickAid, PickGem, PickReceiver, PickDonor, PickAid2 }

    /// <param name="Chosen">The key of what the slot holds now.</param>
    /// <param name="None">The name of the row that empties the slot, where there is one.</param>
    sealed record Offer(string Title, Func<Item, bool> Lists, Func<Item, string> Line, string Empty, long Chosen, string? None = null);

    /// <summary>
    /// The key is a template id for gems and the item's own id for the rest. Key 0 with a null Item
    /// is the row that empties the slot.
    /// </summary>
    sealed record PickRow(long Key, Item? Item, string Name, string Line, string Mark, bool IsChosen);

    Picker picker;
    /// <summary>The donor tile that is being filled.</summary>
    int pickIndex;
    /// <summary>Where gear is looked for: 0 in the bags, 1 on the body.</summary>
    int src;
    KeyedList<long, PickRow> pickRows = null!;
    Segments pickSources = null!;

    bool PicksGear => picker is Picker.PickItem or Picker.PickReceiver or Picker.PickDonor;
    /// <summary>
    /// Stones, aids and gems are looked for in the bag whatever src says, so a 1 left over from a
    /// gear slot does not empty their lists.
    /// </summary>
    bool PicksWorn => PicksGear && src == 1;

    void BuildPicker(Wiring wiring)
    {
        // The index of the chip goes straight into src, so the order of the two labels has to
        // match its meaning.
        pickSources = new(Piece("fg_pick_chips"), ["BAG", "EQUIPPED"], index =>
        {
            src = index;
            Ticked();
        });
        pickRows = new(Piece("fg_pick_rows"), "crafting/pick-row", row => row.Key, BindPick)
        {
            SelectedClass = null, Empty = Piece("fg_pick_empty"), Clicked = (row, _) => Choose(row.Key),
        };
        wiring.Click(Piece("fg_pick_x"), ClosePicker);
        wiring.Click(Piece("fg_pick_dim"), ClosePicker);
    }

    void PickCurrent() => OpenPicker(tab == TabTransfer ? Picker.PickReceiver : Picker.PickItem);

    void OpenPicker(Picker slot, int index = 0)
    {
        if (Busy || QelAltarVeil.Up) return;
        // Outside the transfer tab the other slots depend on the item: a tap on the stone slot
        // with no item chosen opens the item list instead.
        if (tab != TabTransfer && slot != Picker.PickReceiver && !HasTarget) slot = Picker.PickItem;
        // A second tap on the same slot closes the card. With donor tile 1 open, asking for tile 1
        // gives PickNone, while tile 2 just moves the card there. The comparison needs the old
        // pickIndex, so that is overwritten afterwards.
        picker = (picker, pickIndex) == (slot, index) ? Picker.PickNone : slot;
        pickIndex = index;
        // The list is shared between slots, so without this a new one would open at the scroll
        // position of the last.
        Piece<ScrollView>("fg_pick_list").Offset = default;
        Piece("fg_pick_card").PlayIn("k-in");
        Ticked();
    }

    void ClosePicker()
    {
        picker = Picker.PickNone;
        Ticked();
    }

    void PaintPicker()
    {
        Tone("fg_pick", "rpc--on", picker != Picker.PickNone);
        if (picker == Picker.PickNone) return;
        var offer = OfferOf(Cur);
        Set("fg_pick_t", offer.Title);
        Set("fg_pick_empty", offer.Empty);
        Show("fg_pick_chips", PicksGear);
        pickSources.Mark(src);
        // Items with id 0 are left out, because 0 stands for an empty slot in the keys.
        var rows = (PicksWorn ? Src.Worn() : Src.Bag()).Where(item => Oid(item) != 0 && offer.Lists(item)).Select(item => RowOf(item, offer));
        // The emptying row comes first, and just where the offer names one and the slot holds
        // something to take out.
        pickRows.Show(offer is { None: { } none, Chosen: not 0 } ? rows.Prepend(new(0, null, none, "The rite runs without one", "", false)) : rows);
    }

    PickRow RowOf(Item item, Offer offer)
    {
        // An upgrade level goes before a stack count: a +7 item reads "+7", a plain stack of 5
        // reads "×5", and a single plain item has no mark.
        var (key, mark) = picker == Picker.PickGem ? (item.templateId, $"×{CountOf(item.templateId)}")
            : (Oid(item), item.enchantLeval > 0 ? $"+{item.enchantLeval}" : item.count >= 2 ? $"×{item.count}" : "");
        return new(key, item, item.ShownName, offer.Line(item), mark, key == offer.Chosen);
    }

    static void BindPick(Element element, PickRow row)
    {
        element.Classes.Set("pk--on", row.IsChosen);
        Icon(element.Need("icon"), row.Item);
        element.Need("plus").Displayed = row.Item is null;
        Write(element, "name", row.Name);
        Write(element, "line", row.Line);
        Write(element, "mark", row.Mark);
    }

    /// <summary>
    /// The order of the arms counts: the upgrade tab's PickItem has to stand before the general
    /// one. The last arm serves the donor tiles, as PaintPicker returns before asking for PickNone.
    /// The two aid lists keep out of each other's way: the first leaves out the very item in the
    /// second slot, and the second leaves out the whole kind of the first aid. A null current item
    /// still gives an offer, with a text that says what to choose first.
    /// </summary>
    Offer OfferOf(Item? current) => picker switch
    {
        Picker.PickItem when tab == TabUpgrade => new(
            "CHOOSE THE ITEM TO UPGRADE", Enchantable, item => Family(item) + (item.enchantLeval > 0 ? $"  ·  +{item.enchantLeval}" : ""),
            $"Nothing {(PicksWorn ? "you wear" : "in your bag")} can be upgraded.", targetOid),
        Picker.PickItem => new(
            tab == TabReset ? "CHOOSE THE ITEM TO RESET" : "CHOOSE THE ITEM TO SOCKET", Socketable,
            item => $"{Filled(item)} of {Sockets(item).Count} sockets set",
            $"Nothing {(PicksWorn ? "you wear" : "in your bag")} has sockets.", targetOid),
        Picker.PickStone => new(
            "CHOOSE A STONE", IsStone,
            stone => current is null ? "Choose the item for its rate" : $"Base {TableWords(TableRate(StoneGrade(stone), Level))} at +{Level}",
            "No Altar Stone in your bag.", stoneOid),
        Picker.PickAid => new(
            "CHOOSE AN AID", aid => IsAid(aid) && Oid(aid) != aid2Oid, aid => AidWords(AidKind(aid)),
            "No Altar Aid in your bag.", aidOid, None: "No aid"),
        Picker.PickAid2 => new(
            "CHOOSE A VOUCHER", aid => IsVoucher(aid) && AidKind(aid) != AidKind(Aid), aid => AidWords(AidKind(aid)),
            "No fee-cut or chance-boost aid in your bag.", aid2Oid, None: "No voucher"),
        Picker.PickGem => new(
            "CHOOSE A GEM", gem => IsGem(gem) && GemFits(gem), gem => $"Fits {gem.sockettype}  ·  {OpenOf(current, gem.sockettype)} open",
            current is null ? "Choose the item first." : NoGemFits, gemTemplate),
        Picker.PickReceiver => new(
            "CHOOSE THE RECEIVER", MayReceive, item => $"{TierWord(TierOf(item))} tier  ·  {ClassWords(item)}  ·  +{item.enchantLeval}",
            $"No +0 item on the transfer ladder {(PicksWorn ? "worn." : "in your bag.")}", receiverOid),
        _ => new(
            $"CHOOSE DONOR {pickIndex + 1}", donor => MayGive(donor, current), donor => DonorLine(donor, TierOf(current)),
            current is null ? "Choose the receiver first." : $"Nothing in your bag can give to this {ClassWords(current)}.",
            donorOids.ElementAtOrDefault(pickIndex), None: "No donor"),
    };

    /// <summary>
    /// An item that is already a donor is left out, so it cannot stand on both sides of one
    /// transfer.
    /// </summary>
    bool MayReceive(Item item) => Enchantable(item) && TierOf(item) >= 1 && item.enchantLeval < TopRung && !donorOids.Contains(Oid(item));

    /// <summary>
    /// The donor in the tile being filled stays listed, so it can show as chosen, while one that
    /// sits in another tile is hidden. Filling tile 1, an item found at index 1 or at -1 passes,
    /// and one at index 0 does not.
    /// </summary>
    bool MayGive(Item donor, Item? receiver) =>
        receiver is not null && Oid(donor) != Oid(receiver)
        && (donorOids.IndexOf(Oid(donor)) is var tile && (tile < 0 || tile == pickIndex))
        && DonorFits(donor, receiver, TierOf(receiver));

    /// <summary>
    /// A donor below the receiver's tier tells how many of its tier are needed; the rest read as
    /// same tier.
    /// </summary>
    static string DonorLine(Item donor, int receiverTier) =>
        $"{TierWord(TierOf(donor))} tier  ·  +{donor.enchantLeval}  ·  "
        + (TierOf(donor) < receiverTier ? $"{Needed(TierOf(donor), receiverTier)} needed" : "same tier");
}
