namespace Realm;

public sealed partial class Items
{
    [Saved("bank")]
    sealed record BankVisit
    {
        /// <summary>The one that moves refer to.</summary>
        public int Page { get; set; }
    }

    /// <summary>Shows a page of the bank. Whether the player may see it is for the caller to know.</summary>
    public void TurnBankTo(Player player, int page, bool opens)
    {
        player.State<BankVisit>().Page = page;
        Ledger.ShowBank(player, page, opens);
    }

    [On]
    static void MarkBanker(Spawned spawned)
    {
        if (spawned.Creature.Roles.Contains("vault")) spawned.Creature.Set("bankteller", true);
    }

    [Replies("vault")]
    IEnumerable<NpcReply> OfferVault(Player player) => [new("Bank", "Open my vault", () => OpenBank(player))];

    [Request("sv.GET_BANK_ITEMS")]
    void OpenBank(Player player) => TurnBankTo(player, 0, opens: true);

    /// <summary>Every page but the first is a patron's. Who is refused is shown the first.</summary>
    [Request("sv.GET_BANK_ITEMS", "bankId")]
    void TurnPage(Player player, Properties request)
    {
        var page = request.Need<int>("bankId");
        var mayOpen = MayUse(player, page);
        if (!mayOpen) Deny(player, "ErrorInsufficientPermission");
        TurnBankTo(player, mayOpen ? page : 0, opens: false);
    }

    bool MayUse(Player player, int page) => page == 0 || page is > 0 and < Ledger.BankPages && World.Get<Patronage>().TierOf(player) > 0;

    /// <summary>Scatters things over the first page, among them stacks that merge.</summary>
    [Practice("vault")]
    void Clutter(Player player)
    {
        const int Stride = 7;
        var free = Enumerable.Range(0, Ledger.BankSlots).Select(step => Spot.InBank(0, step * Stride % Ledger.BankSlots))
            .Where(spot => player.Belongings.At(spot) is null);
        var deal = Ledger.Deal();
        foreach (var (entry, spot) in Data.Parts("an untidy vault").Zip(free))
            deal.Give(player, Ledger.Make(entry.Name) with { Count = entry.Int("count", 1) }, spot);
        if (deal.CloseOrTell(player)) player.Inform("Your vault could do with sorting.");
    }

    /// <summary>The item may lie in the bank already: that is how it is sorted.</summary>
    [Request("sv.STORE_ITEM_IN_BANK")]
    void Store(Player player, Properties request)
    {
        var page = player.State<BankVisit>().Page;
        var spots = Enumerable.Range(0, Ledger.BankSlots).Select(slot => Spot.InBank(page, slot));
        if (!MayUse(player, page)) Deny(player, "ErrorInsufficientPermission");
        else Shelve(player, request, Spot.InBank(page, request.Need<int>("bankSlot")), spots.Where(spot => player.Belongings.At(spot) is null));
    }

    [Request("sv.RETRIEVE_ITEM_FROM_BANK")]
    void Retrieve(Player player, Properties request) =>
        Shelve(player, request, Spot.InBag(request.Need<int>("containerNum"), request.Need<int>("slotNum")),
            Ledger.FreeSpots(player.Belongings.Items));

    /// <summary>Puts an item into the bank. Where another lies, the first free place is taken, unless the two are to change places.</summary>
    void Shelve(Player player, Properties request, Spot wanted, IEnumerable<Spot> free)
    {
        var item = Reach(player, request);
        var there = player.Belongings.At(wanted);
        // What is worn would put the other on, whatever it is.
        var changesPlaces = request.Find<bool>("swap") && item.Spot.Area is (Area.Bags or Area.Bank);
        var fits = changesPlaces || there is null || there == item || there.StacksWith(item) && there.Count < Ledger.StackOf(there);
        if ((fits ? [wanted] : free.Take(1).ToArray()) is [var spot])
            Ledger.Deal().Move(player, item.Id, spot, request.Need<int>("count")).CloseOrTell(player);
        else Deny(player, "InventoryFull");
        RefreshBank(player);
    }

    /// <summary>Tells the bank's content, but never as open: an answer that comes late would open the window again.</summary>
    void RefreshBank(Player player) => Ledger.ShowBank(player, player.State<BankVisit>().Page, opens: false);
}
