/*
 * Paints the transfer tab: the ladder with the rungs of receiver and donor, the donor tiles, how
 * many are needed, and a summary. PaintTransfer takes each figure from the altar's answer where
 * that holds one, and otherwise works it out from the local ladder, so the tab can guide the
 * player before an answer comes. The tile count that it settles on also drives TransferSummary. A
 * click on a tile opens the picker for that tile's index.
 */
using static Qel.TransferLadder;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// The ladder of tiers, the donors, and what comes of them.
public sealed partial class QelForgeWindow
{
    sealed record DonorTile(int Index, Item? Donor);

    /// <summary>
    /// Holds the tiers without the "›" labels between them, so an index here is a tier number.
    /// </summary>
    readonly List<Element> rungs = [];
    KeyedList<int, DonorTile> donorTiles = null!;
    Segments transferCurrencies = null!;

    void BuildTransfer()
    {
        var ladder = Piece("fg_tr_ladder");
        rungs.Clear();
        foreach (var word in TierWords)
        {
            if (rungs.Count > 0) ladder.Add(new Label("›") { Classes = { "lad__a" } });
            rungs.Add(new Element { Classes = { "lad__n" } });
            rungs[^1].Add(new Label(word.ToUpperInvariant()) { Classes = { "lad__t" } });
            ladder.Add(rungs[^1]);
        }
        donorTiles = new(Piece("fg_tr_donors"), "crafting/gem-card", tile => tile.Index, BindDonor)
        {
            SelectedClass = null, Clicked = (tile, _) => OpenPicker(Picker.PickDonor, tile.Index),
        };
        transferCurrencies = CurrencySegments("fg_tr_cur", () => trCurrency, id =>
        {
            trCurrency = id;
            Baseline(reask: false);
        });
    }

    void PaintTransfer()
    {
        var receiver = Cur;
        var donors = Donors;
        var altar = Altar;
        var tier = altar is { qelReceiverTier: >= 0 } ? altar.qelReceiverTier : TierOf(receiver);
        // The first donor speaks for all of them. With none chosen the tier is -1, which matches
        // no rung.
        var donorTier = donors.Count == 0 ? -1 : altar is { qelDonorTier: >= 0 } ? altar.qelDonorTier : TierOf(donors[0]);
        foreach (var (index, rung) in rungs.Index())
        {
            rung.Classes.Set("lad__n--recv", index == tier);
            // In a same-tier transfer both marks would fall on one rung; the receiver's is kept.
            rung.Classes.Set("lad__n--don", index == donorTier && index != tier);
        }
        Set("fg_tr_lcap",
            receiver is null ? "CHOOSE THE RECEIVER ON THE LEFT"
            : tier < 1 ? "THIS ITEM CANNOT RECEIVE A TRANSFER"
            : $"RECEIVER IN THE {TierCaption(tier)}");

        // The altar's count goes first. Before a donor is chosen one more tile than the donors is
        // shown, up to MaxDonors, so there is a place to tap: 0 donors give 1 tile. After that the
        // ladder's table decides, and where it says 0 just the chosen donors keep their tiles.
        var needed = altar is { qelDonorsNeeded: >= 1 } ? altar.qelDonorsNeeded
            : tier < 1 || donorTier < 0 ? Math.Min(donors.Count + 1, MaxDonors)
            : Needed(donorTier, tier) is > 0 and var byTable ? byTable
            : donors.Count;
        // The table is asked again here because needed no longer shows its 0: by now that has been
        // replaced by the number of chosen donors.
        Set("fg_tr_dcap",
            tier < 1 ? ""
            : donorTier < 0 ? "CHOOSE ONE TO SEE HOW MANY"
            : Needed(donorTier, tier) == 0 ? "NONE: AN UPGRADE CANNOT MOVE DOWN"
            : $"{needed} × {(donorTier < tier ? "+15 " : "")}FROM THE {TierCaption(donorTier)}");
        // A donor that is chosen keeps its tile also when fewer are needed: what would be dissolved must be in sight.
        var tiles = Math.Min(Math.Max(needed, donors.Count), MaxDonors);
        // With 3 needed and 1 chosen, tile 0 holds the donor, and tiles 1 and 2 are empty places.
        donorTiles.Show(Enumerable.Range(0, tiles).Select(index => new DonorTile(index, donors.ElementAtOrDefault(index))));

        transferCurrencies.Mark(Array.IndexOf(currencies, trCurrency));
        Set("fg_tr_sum", TransferSummary(receiver, tier, donors.Count, tiles));
        Tone("fg_tr_sum", "note--no", Refused);
        Set("fg_tr_fee_s", altar is { qelFeeVerida: > 0 } ? $"Fee {N(altar.qelFeeVerida)} Verida or {N(altar.qelFeeDovoz)} Dovoz" : "");
    }

    void BindDonor(Element card, DonorTile tile)
    {
        var name = tile.Donor?.name ?? (HasTarget ? "Choose" : "Receiver first");
        BindCard(card, $"DONOR {tile.Index + 1}", tile.Donor, name, tile.Donor is null ? "" : $"+{tile.Donor.enchantLeval}");
        card.Classes.Add("gc--sm");
        card.Classes.Set("gc--on", tile.Donor is not null);
    }

    /// <summary>
    /// The first obstacle is the one told: no receiver, an item off the ladder, one at the top, no
    /// donors, the altar's refusal, too few donors. The altar's accepted result is read after all
    /// of these. With 2 donors in 3 tiles the text is "Choose 1 more."
    /// </summary>
    string TransferSummary(Item? receiver, int tier, int chosen, int tiles)
    {
        if (receiver is null) return "The receiver takes the donors' upgrade. The donors are dissolved.";
        var name = receiver.name.Or("The receiver");
        if (tier < 1) return $"{receiver.name.Or("This item")} is not on the transfer ladder.";
        if (Level >= AltarOdds.TopRung) return $"{name} is already +15. Choose a receiver below +15.";
        if (chosen == 0)
            return Level > 0 ? $"{name} is +{Level}. A same-tier donor must be higher than that."
                : $"Choose {(tiles < 2 ? "a donor" : $"{tiles} donors")} of the same kind.";
        if (Altar is { qelOk: false } refused) return refused.qelError;
        if (chosen < tiles) return $"Choose {tiles - chosen} more.";
        // The null arm comes first because the others read the answer. It stays blank when no
        // question is under way.
        return Accepted switch
        {
            null => quotePending ? "Asking the altar…" : "",
            { qelSameTier: true } same => $"Same tier: {receiver.name.Or("the receiver")} takes +{same.qelLevel}.",
            var upwards => $"{upwards.qelDonorCount} donors dissolve. {name} becomes +{upwards.qelLevel}.",
        };
    }
}
