using System.Globalization;

namespace Realm;

/// <summary>
/// The players' handling of their things: they move, wear, store and throw them away, and take others from the slain and from the ground.
/// </summary>
[Feature]
public sealed partial class Items : Feature
{
    public Items(World world) : base(world)
    {
        // So that a wrong name stops the start.
        foreach (var table in World.Book["loot"])
            foreach (var entry in table.Parts("leaves").Where(entry => Ledger.FindCurrency(entry.Name) is null))
                _ = entry.Link("name", "items");
    }

    [On]
    void GiveBags(Welcomed welcome)
    {
        var player = welcome.Player;
        if (!IsInhabited || !player.Character.IsVeteran) return;
        var bag = Ledger.Make(Data.Text("veteran's bags"));
        FreeBagPlaces(player).Aggregate(Ledger.Deal(), (deal, place) => deal.Give(player, bag, place)).Close();
    }

    /// <summary>One of the player's items that a window can show. For any other the player is shown what is really there.</summary>
    Item Reach(Player player, long id) => player.Belongings.Find(id) switch
    {
        { Spot: { Area: Area.Bank, Container: var page } } when !MayUse(player, (int)page) => throw Refuse(player, "That page is a patron's."),
        { Spot.Area: Area.Bags or Area.Bank or Area.Worn or Area.Pet } item => item,
        _ => throw Refuse(player, "That is not there any more."),
    };

    Item Reach(Player player, Properties request) => Reach(player, request.Need<Oid>("itemOid").Value);

    Item Reach(Player player, string hex) => Reach(player, ReadId(hex));

    static long ReadId(string hex) => long.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var id) ? id : 0;

    // Windows move an icon before they ask, so every no is followed by snapshots that put it back.
    Refusal Refuse(Player player, string line)
    {
        Ledger.Show(player);
        return new(line);
    }

    void Deny(Player player, string error, int number = 0, string text = "", string kind = "error_event")
    {
        Ledger.Show(player);
        player.Report(kind, error, number, text);
    }

    /// <summary>Closes a deal about an item; whoever had it in the bank sees the bank anew, whatever came of it.</summary>
    bool Close(Deal deal, Player player, Item item)
    {
        var isDone = deal.CloseOrTell(player);
        if (item.Spot.Area == Area.Bank) RefreshBank(player);
        return isDone;
    }
}
