namespace Realm;

// What the keepers of stalls want to buy. The money for it waits in escrow.
public sealed partial class Stalls
{
    /// <param name="Price">For one piece.</param>
    sealed record Wish(int Template, int Currency, long Price)
    {
        /// <summary>How many are still wanted.</summary>
        public required int Count { get; set; }
    }

    /// <summary>Stalls of the office have no such rows.</summary>
    static Wish[] ReadWishes(Properties request, int slots) =>
    [
        .. from row in Enumerable.Range(0, Math.Clamp(request.Find<int?>("buyNum") ?? 0, 0, slots))
           select new Wish(request.Need<int>($"bitemId{row}"), request.Need<int>($"bitemCurr{row}"), request.Need<long>($"bitemCost{row}"))
           {
               Count = request.Need<int>($"bitemCount{row}"),
           },
    ];

    bool IsSensible(Wish wish) =>
        World.Book.Find("items", wish.Template) is not null && wish.Count is > 0 and <= 9999 && IsPriced(wish.Currency, wish.Price)
        && wish.Price <= Ledger.MostOf(World.Book.Find("currencies", wish.Currency)!) / wish.Count;

    string CurrencyOf(Wish wish) => World.Book.Find("currencies", wish.Currency)!.Name;

    /// <summary>Sellers name the thing and not the price, so each is wanted at one alone.</summary>
    static bool AreClear(Wish[] wishes) => wishes.DistinctBy(static wish => wish.Template).Count() == wishes.Length;

    /// <summary>Takes the plainest stacks of the seller: nobody parts with an enchanted piece at the price of any.</summary>
    void Fulfil(Stall stall, Player seller, int template, int count)
    {
        if (stall.Wishes.Find(wish => wish.Template == template) is not { } wish || count < 1 || count > wish.Count)
        {
            seller.Report("error_event", "InvalidItem");
            return;
        }
        var owner = World.Accounts.FindCharacter(stall.Owner)!;
        var owed = count;
        var deal = Ledger.Deal().Release(owner, stall.Escrow, CurrencyOf(wish), wish.Price * count, seller);
        var plain = seller.Belongings.In(Area.Bags).Where(item => item is { IsBound: false, Level: 0, Gems: null } && item.Template == template);
        foreach (var stack in plain)
        {
            var share = Math.Min(owed, stack.Count);
            if (share > 0) deal.Hand(seller, owner, stack.Id, share);
            owed -= share;
        }
        if (owed > 0) throw new Refusal("You do not have that many.");
        if (!deal.OrByMail(new("The Market", "For your stall", "Your bags had no room for this.")).CloseOrTell(seller)) return;
        wish.Count -= count;
        if (wish.Count == 0) stall.Wishes.Remove(wish);
        World.FindPlayer(owner.Id)?.Inform($"{seller.Name} has sold you {count} × {World.Book.Find("items", template)!.Name}.");
        CloseIfDone(stall);
    }

    /// <summary>Nobody can keep a stall in person from elsewhere.</summary>
    [On] void EndWith(Left left) => CloseThoseInPerson(left.Player);
    [On] void EndWith(Entered entry) => CloseThoseInPerson(entry.Player);

    void CloseThoseInPerson(Player owner)
    {
        foreach (var stall in StallsOf(owner).Where(static stall => stall.IsInPerson).ToArray()) Close(stall);
    }
}
