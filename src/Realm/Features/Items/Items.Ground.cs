using System.Runtime.CompilerServices;

namespace Realm;

// What lies on the ground. It is the first comer's unless a party has named an heir, and gone after a while.
public sealed partial class Items
{
    sealed record Drop(long Id, Item Item, Place Place, bool IsFind, Player? Heir);

    readonly ConditionalWeakTable<Instance, List<Drop>> drops = [];

    /// <summary>The client's template for an item on the ground: its "drop", else the weapon that it shows, else the shape of its kind.</summary>
    public static string DropPath(Definition item)
    {
        var usual = item.Text("type") switch
        {
            "Weapon" => item.Text("display"),
            "Armor" when item.Text("kind") != "Jewel" => "Armor",
            _ => item.Text("kind"),
        };
        return item.Text("drop", usual) is { Length: > 0 } shape ? $"Assets/Resources/Content/GroundItemDisplay/Ondara/Drop_{shape}.prefab" : "";
    }

    /// <summary>Lets items fly out of a place; each client lays them apart.</summary>
    public void Scatter(Instance instance, Place from, IEnumerable<Item> items, bool areFinds = true, Player? heir = null)
    {
        Drop[] fresh = [.. items.Select(item => new Drop(World.NextId(), item, from, areFinds, heir))];
        if (fresh.Length == 0) return;
        DropsOf(instance).AddRange(fresh);
        ShowDrops(instance);
        instance.After(Data.Float("drops last"), () =>
        {
            if (DropsOf(instance).RemoveAll(fresh.Contains) > 0) ShowDrops(instance);
        });
    }

    /// <summary>Tells the drops, also when there are none: a client keeps the list of the scene before.</summary>
    [On]
    void ShowDrops(Entered entry) => entry.Player.Tell("LootGroundUpdate", ListDrops(entry.Player));

    [Request("inventory.DROP_ITEM_GROUND")]
    void ThrowAway(Player player, Properties request)
    {
        // In metres: farther than a player picks things up by walking over them.
        const float Throw = 2.5f;
        var item = Reach(player, request.Need<long>("item"));
        if (item.IsBound) throw Refuse(player, "That item is bound to its owner.");
        if (Delete(player, item, null)) Scatter(player.Instance, player.Place + player.Turn.Forward * Throw, [item], areFinds: false);
    }

    /// <summary>Picks a drop up. One that is gone is no fault: somebody was quicker, or the click came twice.</summary>
    [Request("inventory.LOOT_GROUND")]
    void PickUp(Player player, Properties request)
    {
        var lying = DropsOf(player.Instance);
        foreach (var id in NamedIds(request))
        {
            if (lying.Find(drop => drop.Id == id && MayTake(player, drop.Heir)) is not { } drop) continue;
            if ((drop.Place - player.Place).Length > Data.Float("pick-up distance")) player.Report("error_event", "TooFarAway");
            else if (Pocket(player, drop.Item, drop.IsFind) && lying.Remove(drop)) ShowDrops(player.Instance);
        }
    }

    List<Drop> DropsOf(Instance instance) => drops.GetOrCreateValue(instance);

    void ShowDrops(Instance instance)
    {
        foreach (var player in instance.Players.Where(static player => player.IsPresent)) player.Tell("LootGroundUpdate", ListDrops(player));
    }

    /// <summary>The drops that a player may take; nobody sees the others.</summary>
    Properties ListDrops(Player player)
    {
        var lying = DropsOf(player.Instance).FindAll(drop => MayTake(player, drop.Heir));
        var list = new Properties { ["num"] = lying.Count };
        foreach (var (n, drop) in lying.Index())
            list.AddRow($"i{n}", new() { ["id"] = new Oid(drop.Id), ["tid"] = drop.Item.Template, ["s"] = drop.Item.Count, ["loc"] = drop.Place });
        return list;
    }
}
