/*
 * Hands out chests of items and currencies. A player's Standing holds the date of the next weekly
 * chest, and PayDueChests pays and moves that date on until it lies ahead or reaches the end of
 * the patronage. Pay gives one chest as a single deal, with the mail taking what the bags cannot.
 * The list of chests and the notice of a paid one both use Write for their goods.
 */
namespace Realm;

// The chest for a character's first month, and the one for every week. They wait for whoever is away.
public sealed partial class Patronage
{
    const string Weekly = "WEEKLY", Welcome = "WELCOME";

    sealed record Chest(string Kind, int Tier, (string Name, long Count)[] Holds);

    static readonly Letter overflow = new("The Keepers of the Lamp", "From your patron's chest", "Your bags were full, so it waits here.");

    readonly Chest[] chests;

    int DaysBetweenChests => Data.Int("days between chests");

    [Request(Subtype, "verb", "manifest")]
    void ListChests(Player player)
    {
        // One row for each good, not for each chest: a chest with three goods fills three rows of
        // the same kind and tier.
        var lines = chests.SelectMany(static chest => chest.Holds, static (chest, good) => (chest, good)).ToArray();
        var list = new Properties { ["n"] = lines.Length };
        foreach (var (i, (chest, good)) in lines.Index())
        {
            list[$"kind{i}"] = chest.Kind;
            list[$"tier{i}"] = chest.Tier;
            list[$"note{i}"] = "";
            list[$"sort{i}"] = Array.IndexOf(chest.Holds, good);
            Write(list, i, good);
        }
        player.Tell("qelPatron.manifest", list);
    }

    [Request(Subtype, "verb", "claim")]
    void Claim(Player player) => Answer(player, "claim", PayDueChests(player) ? "" : "NothingDue");

    /// <summary>Whether there were any.</summary>
    bool PayDueChests(Player player)
    {
        var mine = player.State<Standing>();
        var before = mine.ChestsPaid;
        // With 7 days between chests, the next due on day 0 and the end on day 30, a visit on day
        // 15 pays for days 0, 7 and 14 and leaves day 21 as the next. The date moves only after
        // Pay succeeds, so a failed chest stays due.
        while (mine.NextChest <= Clock.Calendar && mine.NextChest < mine.Until && Pay(player, Weekly))
            (mine.NextChest, mine.ChestsPaid) = (mine.NextChest.AddDays(DaysBetweenChests), mine.ChestsPaid + 1);
        if (mine.ChestsPaid == before) return false;
        TellState(player);
        return true;
    }

    bool Pay(Player player, string kind)
    {
        // Throws when the tier has no chest of this kind, so the tier must be set before.
        var chest = chests.First(chest => chest.Kind == kind && chest.Tier == player.State<Standing>().Tier);
        var deal = Ledger.Deal().OrByMail(overflow);
        // Counted before the deal closes: 2 letters' items now and 5 afterwards are told as 3
        // mailed.
        var inMail = player.Belongings.In(Area.Mail).Count();
        foreach (var (name, count) in chest.Holds) deal.Give(player, name, count);
        if (!deal.Close()) return false;

        var paid = new Properties
        {
            ["kind"] = kind, ["tier"] = chest.Tier, ["n"] = chest.Holds.Length, ["mailed"] = player.Belongings.In(Area.Mail).Count() - inMail,
        };
        foreach (var (i, good) in chest.Holds.Index()) Write(paid, i, good);
        player.Tell("qelPatron.chest", paid);
        return true;
    }

    void Write(Properties list, int row, (string Name, long Count) good)
    {
        // A name is tried as a currency first and taken for an item otherwise; the key tells the
        // client which it is.
        if (Ledger.FindCurrency(good.Name) is { } currency) (list[$"currency{row}"], list[$"amount{row}"]) = (currency.Id, good.Count);
        else (list[$"item{row}"], list[$"qty{row}"]) = (Ledger.Make(good.Name).Template, (int)good.Count);
    }
}
