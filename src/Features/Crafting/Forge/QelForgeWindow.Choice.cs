/*
 * Holds the pieces picked for each tab and turns them into a Choice, the value a quote is matched
 * against. The picker hands its key to Choose, which stores it, clears the old quote and calls
 * Baseline; Baseline drops ids that no longer lead to an item, then asks for a price or a reset
 * detail. Items are searched for again at each read, so the properties follow the bags without
 * being told. While Busy, Choose, TurnTo and Baseline change nothing.
 */
using static Qel.AltarItems;
using static Qel.GemSockets;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// What lies on the altar. Pieces are kept by their ids, since every snapshot of the bags brings new items.
public sealed partial class QelForgeWindow
{
    const int NoGem = -1, MaxDonors = 3;

    readonly List<long> donorOids = [];
    long targetOid, receiverOid, stoneOid, aidOid, aid2Oid;
    int gemTemplate = NoGem, trCurrency = VeridaId;

    long CurOid
    {
        // A transfer keeps its receiver apart, so turning to that tab and back leaves the other
        // tabs' item in place.
        get => tab == TabTransfer ? receiverOid : targetOid;
        set => (tab == TabTransfer ? ref receiverOid : ref targetOid) = value;
    }

    Item? Cur => Find(CurOid);
    bool HasTarget => Cur is not null;
    int Level => Cur?.enchantLeval ?? 0;
    Item? Stone => Find(stoneOid);
    Item? Aid => Find(aidOid);
    Item? Aid2 => Find(aid2Oid);
    Item? Gem => gemTemplate == NoGem ? null : Src.Template(gemTemplate);
    /// <summary>
    /// A gem is chosen by template, so whichever bag stack of it comes first is used.
    /// </summary>
    Item? GemInBag => Src.Bag().Find(item => item.templateId == gemTemplate && Oid(item) != 0);
    List<Item> Donors => [.. donorOids.Select(Find).OfType<Item>()];
    /// <summary>
    /// A record would compare a list by reference, so the ids are joined into a string. Order
    /// counts: "5,7," and "7,5," are different choices.
    /// </summary>
    string DonorKey => string.Concat(donorOids.Select(oid => $"{oid},"));

    bool EnchantReady => Enchantable(Cur) && Stone is not null;
    bool SocketReady => GemFits(Gem) && GemInBag is not null;
    bool TransferReady => Cur is { enchantLeval: < AltarOdds.TopRung } && Donors.Count > 0;
    /// <summary>
    /// The reset tab is never ready here: it works from a detail, not from a quote.
    /// </summary>
    bool IsReady => tab switch { TabUpgrade => EnchantReady, TabSocket => SocketReady, TabTransfer => TransferReady, _ => false };

    /// <summary>
    /// Level is included so that a quote stops matching once the item's level changes under the
    /// same id.
    /// </summary>
    Choice Chosen => tab switch
    {
        TabSocket => new(KindSocket, CurOid, Level, gemTemplate),
        TabTransfer => new(KindTransfer, CurOid, Level, donorKey: DonorKey, currency: trCurrency),
        _ => new(ritualKind, CurOid, Level, stoneOid: stoneOid, aidOid: aidOid, aid2Oid: aid2Oid),
    };

    static Item? Find(long oid) => oid == 0 ? null : Src.Worn().Find(item => Oid(item) == oid) ?? Src.Bag().Find(item => Oid(item) == oid);
    static bool IsWorn(Item item) => Src.Worn().Exists(worn => Oid(worn) == Oid(item));

    /// <summary>
    /// A stack with a count of 0 still counts as one. The sum runs in long and is capped at the int
    /// range.
    /// </summary>
    static int CountOf(int templateId) =>
        int.CreateSaturating(Src.Bag().Where(item => item.templateId == templateId).Sum(item => (long)Math.Max(1, item.count)));

    static string CurName(int id) => Src.CurrencyName(id).Or(id == DovozId ? "Dovoz" : "Verida");
    static string Money(long amount, int currency) => $"{N(amount)} {CurName(currency)}";

    bool GemFits(Item? gem) => gem is not null && OpenOf(Cur, gem.sockettype) > 0;

    /// <summary>Takes what has left the bags off the altar.</summary>
    void DropWhatIsGone()
    {
        if (Stone is null) stoneOid = 0;
        if (Aid is null) aidOid = 0;
        if (Aid2 is null) aid2Oid = 0;
        if (Cur is null) CurOid = 0;
        donorOids.RemoveAll(oid => Find(oid) is null);
    }

    /// <summary>Holds the choice against the bags, and has it priced if it is whole and has no price.</summary>
    void Baseline(bool reask)
    {
        if (Busy) return;
        DropWhatIsGone();
        // A reset needs only an item, so it is handled before IsReady, which would be false for
        // it.
        if (tab == TabReset && HasTarget)
        {
            if (reask || Detail is null) RequestReset();
        }
        else if (!IsReady) (quote, quotePending) = (null, false);
        else if (reask || Quoted is null) RequestQuote();
    }

    void TurnTo(int index)
    {
        if (Busy || index == tab) return;
        tab = index;
        gemTemplate = NoGem;
        picker = Picker.PickNone;
        // Without reask, a quote or detail that still fits the choice is kept and nothing is sent.
        Baseline(reask: false);
        Piece(pageNames[tab]).PlayIn("k-pane-in");
        Ticked();
    }

    /// <param name="key">An item's id, a gem's template, or 0 for none.</param>
    void Choose(long key)
    {
        if (Busy) return;
        switch (picker)
        {
            case Picker.PickItem:
                // The gem and the reset detail belong to the previous item, so both go with it.
                targetOid = key;
                gemTemplate = NoGem;
                reset = null;
                break;
            case Picker.PickStone:
                stoneOid = key;
                break;
            case Picker.PickAid:
                aidOid = key;
                // Two aids of one kind cannot stay together here: the newly chosen first aid
                // pushes out the second.
                if (key != 0 && Aid2 is { } voucher && AidKind(voucher) == AidKind(Aid)) aid2Oid = 0;
                break;
            case Picker.PickAid2:
                aid2Oid = key;
                break;
            case Picker.PickGem:
                gemTemplate = (int)key;
                break;
            case Picker.PickReceiver:
                receiverOid = key;
                // An item cannot be receiver and donor at once.
                donorOids.Remove(key);
                break;
            case Picker.PickDonor:
                PutDonor(key);
                break;
        }
        // Must run before picker is cleared, since it tells by picker which tile was filled.
        if (key != 0 && picker is Picker.PickItem or Picker.PickReceiver) FxArrive();
        picker = Picker.PickNone;
        quote = null;
        quoteTimedOut = false;
        commitFailed = false;
        Baseline(reask: true);
        Ticked();
    }

    /// <param name="oid">0 empties the tile: another receiver may take fewer donors than are chosen.</param>
    void PutDonor(long oid)
    {
        if (oid == 0)
        {
            // An index past the end yields 0, which is not among the donors, so nothing is
            // removed.
            donorOids.Remove(donorOids.ElementAtOrDefault(pickIndex));
            return;
        }
        if (donorOids.IndexOf(oid) == pickIndex) return;
        // Taken out first so that no donor is listed twice: with A, B, C, putting C on tile 0
        // leaves C, B.
        donorOids.Remove(oid);
        if (pickIndex < donorOids.Count) donorOids[pickIndex] = oid;
        else donorOids.Add(oid);
    }
}
