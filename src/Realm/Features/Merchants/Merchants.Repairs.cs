/*
 * Mends worn and carried items for money, out of a price that falls with the wear an item has left
 * to lose. The replies only tell the client to open its window; the request that follows picks the
 * damaged items, adds up their prices and settles payment and mending in one deal. The rate is
 * read once, when the constructor runs.
 */
using System.Globalization;

namespace Realm;

// The smiths. Their price is the one that the repair window quotes, and their boys come to the player: nobody has to stand near.
public sealed partial class Merchants
{
    readonly float repairRate;

    /// <summary>
    /// Invariant culture keeps the decimal point a point on any server locale. A missing entry
    /// gives 0.5; a malformed one throws while the feature is being built.
    /// </summary>
    float ReadRepairRate() =>
        float.Parse(World.Book.Sheet("settings").Entries("values").GetValueOrDefault("REPAIR_RATE", "0.5"), CultureInfo.InvariantCulture);

    [Replies("smith")]
    static IEnumerable<NpcReply> OfferRepairs(Player player) => [new("Repair", "Mend my gear", () => player.Tell("repair_start", []))];

    [Replies("gear")]
    static IEnumerable<NpcReply> OfferBetterment(Player player) =>
        [new("GearModification", "Better my gear", () => player.Tell("gearmod_start", []))];

    [Request("sv.REPAIR_ITEMS")]
    void Repair(Player player, Properties request)
    {
        // Values that are no Oid, such as the repairAll flag, are passed over here.
        var named = request.Values.OfType<Oid>().Select(id => id.Value).ToHashSet();
        var isAll = request.Need<bool>("repairAll");
        var damaged = player.Belongings.Items
            .Where(item => item.Spot.Area is Area.Worn or Area.Bags && (isAll || named.Contains(item.Id)))
            .Where(item => item.Durability < WholeDurability(item) && Ledger.DefinitionOf(item).Flag("repairable", true)).ToArray();
        if (damaged.Length == 0)
        {
            player.Report("error_event", "NoItemDurability");
            return;
        }
        var bill = damaged.Sum(RepairPrice);
        var deal = Ledger.Deal().Take(player, UsualCurrency, bill);
        // Mending joins the payment in the same deal, so a failed close leaves the gear as worn as
        // before.
        foreach (var item in damaged) deal.Change(player, item.Id, worn => worn with { Durability = WholeDurability(worn) });
        if (!deal.CloseOrTell(player)) return;
        World.Raise(new Spent(player, UsualCurrency, bill));
        player.Tell("repair_successful", []);
        player.Report("general_event", "RepairSuccessful");
    }

    /// <summary>
    /// 0 for an item without a definition or a durability, which keeps it out of the damaged list.
    /// </summary>
    int WholeDurability(Item item) => Ledger.FindDefinition(item)?.Int("durability") ?? 0;

    /// <summary>The price of making an item whole again.</summary>
    public long RepairPrice(Item item)
    {
        // At price 1000, rate 0.5 and durability 40 of 100, this is 1000 * 0.5 * 60 / 100 = 300.
        // Fractions round up, and the least is 1.
        var whole = WholeDurability(item);
        return (long)Math.Ceiling(Math.Max(1, Ledger.DefinitionOf(item).Long("price") * (double)repairRate * (whole - item.Durability) / whole));
    }
}
