/*
 * Handles a player's requests to move, split and delete items, and to wear, shift and take off the
 * bags themselves. Handlers look up the item, check the target place where there is one, then
 * describe the change as a Ledger deal and close it. Items refer to their bag only by the number
 * of its place, so a place has to be empty before its bag changes.
 */
namespace Realm;

// Order in the bags, and the bags themselves.
public sealed partial class Items
{
    /// <summary>The item may lie in the bank or be worn: dragging is also the way to withdraw and to take off.</summary>
    [Request("inventory.MOVE_ITEM")]
    void Move(Player player, Properties request)
    {
        var item = Reach(player, request);
        var to = Spot.InBag(request.Need<int>("bagNum"), request.Need<int>("slotNum"));
        // An exchange would put the other item on, whatever it is.
        var goesAnywhere = item.Spot.Area is Area.Worn or Area.Pet && player.Belongings.At(to) is not null;
        // Fewer than the stack holds means a split: 5 of 20 dropped on an unlike item go to the
        // first free spot, or keep the target if none is free.
        var count = request.Need<int>("count");
        // Loot may have taken the place meanwhile. Whoever pays with the rest of the stack deletes it right behind this.
        if (count < item.Count && !request.Find<bool>("swap") && player.Belongings.At(to)?.StacksWith(item) is false)
            to = Ledger.FreeSpots(player.Belongings.Items).FirstOrDefault(to);
        var deal = Ledger.Deal();
        Close(goesAnywhere ? deal.Fetch(player, item.Id, item.Spot.Area) : deal.Move(player, item.Id, to, count), player, item);
    }

    [Command("/deleteItem")]
    void DeleteOne(Player player, string id) => Delete(player, Reach(player, id), 1);

    [Command("/deleteItemStack")]
    void DeleteStack(Player player, string id) => Delete(player, Reach(player, id), null);

    [Use("Bag")]
    void ShoulderBag(Player player, Item bag)
    {
        // Takes the lowest free place.
        if (FreeBagPlaces(player).ToArray() is not [var place, ..]) throw new Refusal("You cannot carry another bag.");
        Ledger.Deal().Move(player, bag.Id, place).CloseOrTell(player);
    }

    [Command("/placeBag")]
    void PlaceBag(Player player, string id, int place)
    {
        // The bag itself doesn't count as content: lying alone in bag 2, it may still go to place
        // 2.
        var bag = Reach(player, id);
        if (Ledger.DefinitionOf(bag).Text("type") != "Bag") Deny(player, "InvalidItem");
        else if (HoldsAnything(player, place, but: bag)) Deny(player, "StorageNotEmpty");
        else Close(Ledger.Deal().Move(player, bag.Id, Spot.AsBag(place)), player, bag);
    }

    [Command("/moveBag")]
    void MoveBag(Player player, int place, int target)
    {
        var bag = BagAt(player, place);
        // Contents would stay behind under the old number, so both places must be empty.
        if (place != target && (HoldsAnything(player, place) || HoldsAnything(player, target))) Deny(player, "StorageNotEmpty");
        else Ledger.Deal().Move(player, bag.Id, Spot.AsBag(target)).CloseOrTell(player);
    }

    [Command("/removeBag")]
    void RemoveBag(Player player, int place, int intoBag, int slot)
    {
        var bag = BagAt(player, place);
        var to = Spot.InBag(intoBag, slot);
        // A bag can't go into itself, nor onto another item; Fetch then gets no target spot.
        if (HoldsAnything(player, place)) Deny(player, "StorageNotEmpty");
        else if (intoBag == place || player.Belongings.At(to) is not null) Ledger.Deal().Fetch(player, bag.Id, Area.BagRow).CloseOrTell(player);
        else Ledger.Deal().Move(player, bag.Id, to).CloseOrTell(player);
    }

    /// <summary>
    /// A null count takes the whole stack. ThrowAway scatters the item only if this returns true.
    /// </summary>
    bool Delete(Player player, Item item, int? count) => Close(Ledger.Deal().Take(player, item.Id, count, item.Spot.Area), player, item);

    Item BagAt(Player player, int place) => player.Belongings.At(Spot.AsBag(place)) ?? throw Refuse(player, "There is no bag to take there.");

    static bool HoldsAnything(Player player, int bag, Item? but = null) =>
        player.Belongings.In(Area.Bags).Any(item => item.Spot.Container == bag && item != but);

    /// <summary>
    /// Place 0 is never offered: were Ledger.Bags 5, these would be 1 to 4.
    /// </summary>
    static IEnumerable<Spot> FreeBagPlaces(Player player) =>
        Enumerable.Range(1, Ledger.Bags - 1).Select(Spot.AsBag).Where(place => player.Belongings.At(place) is null);
}
