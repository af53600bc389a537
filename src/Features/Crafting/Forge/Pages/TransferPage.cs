/*
 * Moves an upgrade from up to three donors to a receiver, and shows the tier ladder, the donor
 * tiles and the expected result. Chosen donors live as oids in donorOids, whose order is the tile
 * order; Donors resolves them to items afresh at each use. Paint prefers the altar's tiers and
 * donor count, and falls back to the local ladder table while there are none. PutDonor and Lay
 * change the list, and the quote, the send and Chosen all draw on it. Remember copies the oids so
 * that Read can check that those very donors are gone.
 */
using static Qel.ForgeKit;
using static Qel.QelForgeWindow;
using static Qel.QelNum;
using static Qel.TransferLadder;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The ladder of tiers, the donors, and what comes of them.</summary>
sealed class TransferPage : PricedPage
{
    /// <summary>
    /// One tile of the row; Donor is null where nothing is chosen yet, and Index serves as the key.
    /// </summary>
    sealed record DonorTile(int Index, Item? Donor);

    const int MaxDonors = 3;

    readonly AltarPrice price;
    /// <summary>
    /// Packed without gaps: position is the tile's index. An oid may outlast its item until
    /// DropWhatIsGone runs.
    /// </summary>
    readonly List<long> donorOids = [];
    /// <summary>
    /// Built in the order of TierWords, so a rung's position is its tier number; Paint relies on
    /// that.
    /// </summary>
    readonly List<Element> rungs = [];
    readonly KeyedList<int, DonorTile> donorTiles;
    readonly Segments transferCurrencies;
    int trCurrency = VeridaId;

    public TransferPage(Element root, AltarPlace receiver, AltarPrice price, IForge forge) : base(root, receiver, price, forge)
    {
        this.price = price;
        // An item cannot feed itself, so a donor that becomes the receiver leaves the list.
        receiver.Laid += () => donorOids.Remove(receiver.Oid);
        BuildLadder(Parts["fg_tr_ladder"]);
        donorTiles = new(Parts["fg_tr_donors"], "crafting/gem-card", tile => tile.Index, BindDonor)
        {
            SelectedClass = null, Clicked = (tile, _) => forge.OpenPicker(Picker.PickDonor, tile.Index),
        };
        transferCurrencies = CurrencySegments(Parts["fg_tr_cur"], forge, () => trCurrency, id =>
        {
            // Set before Baseline is called, so that whatever reads the currency from there on
            // gets the new one.
            trCurrency = id;
            Baseline(reask: false);
        });
    }

    /// <summary>
    /// Oids that find no item are skipped, so this can be shorter than donorOids; IsAllAtHand
    /// compares the two counts.
    /// </summary>
    List<Item> Donors => [.. donorOids.Select(Find).OfType<Item>()];
    /// <summary>
    /// Oids 12 and 7 give "12,7,". The comma keeps 1 and 27 apart from 12 and 7, and another order
    /// gives another key.
    /// </summary>
    string DonorKey => string.Concat(donorOids.Select(oid => $"{oid},"));
    /// <summary>
    /// With 3 needed and 1 chosen this is 2. Without an altar answer it is 0, so nothing is
    /// reported missing.
    /// </summary>
    int DonorsMissing => price.Altar is { } altar ? Math.Max(0, altar.qelDonorsNeeded - donorOids.Count) : 0;

    protected override string Verb => "TRANSFER";
    protected override string GoCaption => DonorsMissing > 0 ? $"CHOOSE {DonorsMissing} MORE" : base.GoCaption;
    /// <summary>
    /// One donor is enough here. A shortage against the altar's count is reported by GoCaption and
    /// MissingSlot instead.
    /// </summary>
    protected override bool IsReady => Cur is { enchantLeval: < AltarOdds.TopRung } && Donors.Count > 0;
    protected override bool IsAllAtHand => Donors.Count == donorOids.Count;

    public override Picker ItemSlot => Picker.PickReceiver;
    public override Choice Chosen => new(KindTransfer, Place.Oid, Level, donorKey: DonorKey, currency: trCurrency);

    /// <summary>
    /// The first free tile is at donorOids.Count: with one donor chosen that is index 1. The cap
    /// keeps the index on the last tile.
    /// </summary>
    protected override (Picker, int)? MissingSlot =>
        !IsReady ? (Picker.PickDonor, 0)
        : DonorsMissing > 0 ? (Picker.PickDonor, Math.Min(donorOids.Count, MaxDonors - 1))
        : null;

    protected override Step? MissingPiece =>
        !HasTarget ? new("CHOOSE THE RECEIVER", IsLive: true)
        : Donors.Count == 0 ? new("CHOOSE A DONOR", IsLive: true)
        : null;

    /// <summary>
    /// The argument must not be a lazy view of donorOids, since the list is cleared before the
    /// argument is read.
    /// </summary>
    public void Lay(IEnumerable<long> donors)
    {
        donorOids.Clear();
        donorOids.AddRange(donors);
    }

    /// <summary>
    /// Donors behind a removed one move up a tile, which keeps the list free of gaps.
    /// </summary>
    public override void DropWhatIsGone() => donorOids.RemoveAll(oid => Find(oid) is null);

    protected override void AskPrice(Item item) => Src.TransferQuote(item, Donors, trCurrency);
    protected override void Send(Item item) => Src.Transfer(item, Donors, trCurrency);

    void BuildLadder(Element ladder)
    {
        foreach (var word in TierWords)
        {
            // The arrows go into the ladder but not into rungs, so that positions there still
            // match tiers.
            if (rungs.Count > 0) ladder.Add(new Label("›") { Classes = { "lad__a" } });
            rungs.Add(new Element { Classes = { "lad__n" } });
            rungs[^1].Add(new Label(word.ToUpperInvariant()) { Classes = { "lad__t" } });
            ladder.Add(rungs[^1]);
        }
    }

    public override void Paint()
    {
        var receiver = Cur;
        var donors = Donors;
        var altar = price.Altar;
        // A tier of 0 or more from the altar wins over the local one. For donors below, the first
        // stands for all, and -1 means none.
        var tier = altar is { qelReceiverTier: >= 0 } ? altar.qelReceiverTier : TierOf(receiver);
        var donorTier = donors.Count == 0 ? -1 : altar is { qelDonorTier: >= 0 } ? altar.qelDonorTier : TierOf(donors[0]);
        foreach (var (index, rung) in rungs.Index())
        {
            rung.Classes.Set("lad__n--recv", index == tier);
            // When both tiers are the same, the rung carries only the receiver's mark.
            rung.Classes.Set("lad__n--don", index == donorTier && index != tier);
        }
        Parts.Set("fg_tr_lcap",
            receiver is null ? "CHOOSE THE RECEIVER ON THE LEFT"
            : tier < 1 ? "THIS ITEM CANNOT RECEIVE A TRANSFER"
            : $"RECEIVER IN THE {TierCaption(tier)}");

        // The altar's count comes first. While a tier is unknown, one tile more than is chosen is
        // offered: 0 chosen gives 1, 2 give 3, and 3 stay 3. Then the table decides; where it
        // gives nothing above 0, the chosen count stands.
        var needed = altar is { qelDonorsNeeded: >= 1 } ? altar.qelDonorsNeeded
            : tier < 1 || donorTier < 0 ? Math.Min(donors.Count + 1, MaxDonors)
            : Needed(donorTier, tier) is > 0 and var byTable ? byTable
            : donors.Count;
        // The "+15" is asked only of donors from a lower tier. A table count of 0 marks a downward
        // move.
        Parts.Set("fg_tr_dcap",
            tier < 1 ? ""
            : donorTier < 0 ? "CHOOSE ONE TO SEE HOW MANY"
            : Needed(donorTier, tier) == 0 ? "NONE: AN UPGRADE CANNOT MOVE DOWN"
            : $"{needed} × {(donorTier < tier ? "+15 " : "")}FROM THE {TierCaption(donorTier)}");
        // A donor that is chosen keeps its tile also when fewer are needed: what would be dissolved must be in sight.
        var tiles = Math.Min(Math.Max(needed, donors.Count), MaxDonors);
        // With 1 needed and 2 chosen there are 2 tiles; with 3 needed and 1 chosen there are 3,
        // the last two holding null.
        donorTiles.Show(Enumerable.Range(0, tiles).Select(index => new DonorTile(index, donors.ElementAtOrDefault(index))));

        MarkCurrency(transferCurrencies, trCurrency);
        Parts.Set("fg_tr_sum", TransferSummary(receiver, tier, donors.Count, tiles));
        Parts.Mark("fg_tr_sum", "note--no", price.Refused);
        Parts.Set("fg_tr_fee_s",
            altar is { qelFeeVerida: > 0 } ? $"Fee {N(altar.qelFeeVerida)} Verida or {N(altar.qelFeeDovoz)} Dovoz" : "");
    }

    void BindDonor(Element card, DonorTile tile)
    {
        var name = tile.Donor?.name ?? (HasTarget ? "Choose" : "Receiver first");
        BindCard(card, $"DONOR {tile.Index + 1}", tile.Donor, name, tile.Donor is null ? "" : $"+{tile.Donor.enchantLeval}");
        card.Classes.Add("gc--sm");
        card.Classes.Set("gc--on", tile.Donor is not null);
    }

    /// <summary>
    /// The checks go from the receiver to the donors to the altar. A refusal is told before a
    /// shortage of donors, so the player is not sent for more donors to a transfer the altar has
    /// turned down.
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
        if (price.Altar is { qelOk: false } refused) return refused.qelError;
        if (chosen < tiles) return $"Choose {tiles - chosen} more.";
        return price.Accepted switch
        {
            null => price.IsPending ? "Asking the altar…" : "",
            { qelSameTier: true } same => $"Same tier: {receiver.name.Or("the receiver")} takes +{same.qelLevel}.",
            var upwards => InWords.Counted(upwards.qelDonorCount, "donor dissolves", "donors dissolve") + $". {name} becomes +{upwards.qelLevel}.",
        };
    }

    static string TierCaption(int tier) => $"{TierWord(tier).ToUpperInvariant()} TIER";

    public override Outlook OutlookOf(Item item) =>
        new("RECEIVER  ·  " + (TierOf(item) < 1 ? "NOT ON THE LADDER" : TierCaption(TierOf(item))), TargetLevel(item));

    /// <summary>
    /// The level to show as the outcome, or null at the top rung or after a refusal. The altar's
    /// level wins. Otherwise donors of the receiver's own tier give their lowest level, so +9 and
    /// +7 promise +7; other cases, also with no donor yet, show the top rung.
    /// </summary>
    int? TargetLevel(Item item)
    {
        if (item.enchantLeval >= AltarOdds.TopRung || price.Refused) return null;
        if (price.Accepted is { } transfer) return transfer.qelLevel;
        return Donors is [var first, ..] donors && TierOf(first) >= 0 && TierOf(first) == TierOf(item)
            ? Math.Min(AltarOdds.TopRung, donors.Min(donor => donor.enchantLeval))
            : AltarOdds.TopRung;
    }

    public override Offer OfferOf(Picker slot, int index)
    {
        if (slot == Picker.PickReceiver)
            return new(
                "CHOOSE THE RECEIVER", MayReceive, ReceiverLine, "No +0 item on the transfer ladder in your bag.", Place.Oid, Place.Lay)
            {
                EmptyWorn = "No +0 item on the transfer ladder worn.",
            };
        // Taken once for this offer, so the filter, the lines and the empty text all speak of the
        // same receiver.
        var receiver = Cur;
        return new(
            $"CHOOSE DONOR {index + 1}", donor => MayGive(donor, receiver, index), donor => DonorLine(donor, TierOf(receiver)),
            NoDonor(receiver), donorOids.ElementAtOrDefault(index), oid => PutDonor(oid, index))
        {
            EmptyWorn = NoDonor(receiver),
            None = "No donor",
        };
    }

    static string NoDonor(Item? receiver) =>
        receiver is null ? "Choose the receiver first." : $"Nothing in your bag can give to this {AltarItems.ClassWords(receiver)}.";

    /// <summary>
    /// A chosen donor is kept out of the receiver list, the counterpart of the receiver check in
    /// MayGive.
    /// </summary>
    bool MayReceive(Item item) =>
        AltarItems.Enchantable(item) && TierOf(item) >= 1 && item.enchantLeval < AltarOdds.TopRung
        && !donorOids.Contains(AltarItems.Oid(item));

    static string ReceiverLine(Item item) =>
        $"{TierWord(TierOf(item))} tier  ·  {AltarItems.ClassWords(item)}  ·  +{item.enchantLeval}";

    /// <summary>
    /// An item may fill only one tile. IndexOf gives -1 for an unchosen item; one already in this
    /// tile stays listed, and one in another tile does not.
    /// </summary>
    bool MayGive(Item donor, Item? receiver, int index) =>
        receiver is not null && AltarItems.Oid(donor) != AltarItems.Oid(receiver)
        && (donorOids.IndexOf(AltarItems.Oid(donor)) is var tile && (tile < 0 || tile == index))
        && DonorFits(donor, receiver, TierOf(receiver));

    static string DonorLine(Item donor, int receiverTier) =>
        $"{TierWord(TierOf(donor))} tier  ·  +{donor.enchantLeval}  ·  "
        + (TierOf(donor) < receiverTier ? $"{Needed(TierOf(donor), receiverTier)} needed" : "same tier");

    /// <param name="oid">0 empties the tile: another receiver may take fewer donors than are chosen.</param>
    void PutDonor(long oid, int index)
    {
        if (oid == 0)
        {
            // Clearing the middle of three donors moves the third to the second tile. Past the end
            // the lookup yields 0 rather than throwing.
            donorOids.Remove(donorOids.ElementAtOrDefault(index));
            return;
        }
        if (donorOids.IndexOf(oid) == index) return;
        // Removing first prevents a duplicate but shifts what follows, so the index is compared
        // with the shortened list. With one donor chosen, a new one put in tile 2 is appended at
        // position 1.
        donorOids.Remove(oid);
        if (index < donorOids.Count) donorOids[index] = oid;
        else donorOids.Add(oid);
    }

    protected override Stakes StakesOf(string item) => new(
        "TRANSFER?", $"{item}  ·  +{Level}  →  +{price.Altar?.qelLevel ?? AltarOdds.TopRung}",
        [
            .. Donors.Select((donor, at) => new Fact($"DONOR {at + 1}", $"{donor.name}  +{donor.enchantLeval}  ·  DISSOLVED", "no")),
            new("FEE", price.Fee),
        ],
        "THE DONORS ARE DISSOLVED, with everything on them. This cannot be undone.", $"{Verb}  ·  {N(price.Cost)}", IsGrave: true);

    /// <summary>
    /// A copy, because donorOids loses its entries as the donors vanish, and Read needs them to
    /// check exactly that.
    /// </summary>
    protected override Snapshot Remember(Snapshot now) => now with { donors = [.. donorOids] };

    /// <summary>
    /// Success needs three things at once: a known target level, the donors gone, and the receiver
    /// at that level or above. Until then the result is null, and only a timeout turns it into an
    /// unread verdict.
    /// </summary>
    protected override Verdict? Read(Item? receiver, Snapshot was, Ending ending)
    {
        if (receiver is null)
            return Verdict.Lost(Verdict.NoItem, "The transfer completed but the receiver is no longer in your bag or on you.");
        var name = receiver.name;
        var level = receiver.enchantLeval;
        var areDonorsGone = was.donors.TrueForAll(oid => Find(oid) is null);
        if (was.toLevel > 0 && areDonorsGone && level >= was.toLevel)
        {
            var donors = was.donors.Count == 1 ? "The donor was" : "The donors were";
            return Verdict.Won($"TRANSFERRED  ·  +{level}", $"{name} now carries +{level}. {donors} dissolved.");
        }
        var left = areDonorsGone ? "" : " and a donor is still in your bag";
        return ending.IsTimedOut
            ? Verdict.Lost(Verdict.Unread, $"The server reported the transfer complete but {name} shows +{level}{left}. Check both.")
            : null;
    }
}
