namespace Realm;

// Putting gear on and taking it off, the two weapon sets, ammunition, and wear.
public sealed partial class Items
{
    /// <summary>A type of item, and the slot that shows which of them are loaded.</summary>
    const string Shots = "Ammo";

    /// <summary>Takes durability from an item. One that has none left stays where it is, broken.</summary>
    public void WearDown(Player player, Item item, int points)
    {
        if (item.Durability == 0) return;
        var left = Math.Max(0, item.Durability - points);
        if (Ledger.Deal().Change(player, item.Id, worn => worn with { Durability = left }).Close() && left == 0)
            player.Tell("item_broken", new() { ["item"] = item.Template });
    }

    [Request("sv.EQUIP_ITEM_IN_SLOT")]
    void Equip(Player player, Properties request) => PutOn(player, Reach(player, request), request.Need<string>("slotName"));

    [On]
    void Equip(Equip wish) => PutOn(wish.Player, Reach(wish.Player, wish.Item), wish.Slot);

    [Use("Weapon"), Use("Armor"), Use("Tool")]
    void PutOnOrTakeOff(Player player, Item item)
    {
        if (item.Spot.Area == Area.Worn) Ledger.Deal().Fetch(player, item.Id, Area.Worn).CloseOrTell(player);
        else PutOn(player, item, Ledger.DefinitionOf(item).Text("slot"));
    }

    [Use(Shots)]
    void LoadOrUnload(Player player, Item item) => Load(player, player.State<Loadout>().Ammo == item.Template ? 0 : item.Template);

    void Load(Player player, int template)
    {
        player.State<Loadout>().Ammo = template;
        Ledger.Show(player);
        CountShots(player);
    }

    /// <summary>Uses up one of the loaded shots, if the weapon takes them, and tells what it adds to the damage.</summary>
    public int Shoot(Player player, Definition weapon)
    {
        var shot = World.Book.Find("items", player.State<Loadout>().Ammo);
        var fits = shot is not null && weapon.Has("ammunition") && shot.Int("ammunition") == weapon.Int("ammunition");
        if (!fits || !Ledger.Deal().Take(player, shot!.Name).Close()) return 0;
        if (Ledger.Count(player, shot.Name) == 0) player.Inform($"That was the last of your {shot.Name}.");
        return shot.Int("adds to a shot");
    }

    [On]
    void CountShots(Dealt deal)
    {
        if (World.FindPlayer(deal.Character.Id) is { } player) CountShots(player);
    }

    [On]
    void CountShots(Entered entry) => CountShots(entry.Player);

    /// <summary>The older HUD shows the next few.</summary>
    static void CountShots(Player player)
    {
        const int Shown = 5;
        var loaded = player.State<Loadout>().Ammo;
        var left = player.Belongings.In(Area.Bags).Where(item => item.Template == loaded).Sum(item => item.Count);
        var count = Math.Min(left, Shown);
        var capacity = loaded > 0 ? Shown : 0;
        if (player.Properties.Find<int>("ammoCapacity") != capacity) player.Set("ammoCapacity", capacity);
        if (player.Properties.Find<int>("ammoCount") != count) player.Set("ammoCount", count);
    }

    [Request("inventory.SWITCH_WEAPON")]
    void SwitchWeapons(Player player, Properties request)
    {
        var loadout = player.State<Loadout>();
        var wanted = request.Need<string>("set");
        if (!Loadout.WeaponSets.Contains(wanted)) throw Refuse(player, "There is no such weapon set.");
        var deal = Ledger.Deal().Quietly();
        foreach (var hand in hands.Where(_ => wanted != loadout.WeaponSet))
        {
            // A move onto another weapon exchanges the two.
            if (player.Belongings.At(Spot.Worn(hand)) is { } held) deal.Move(player, held.Id, Spot.InOtherSet(hand));
            else if (player.Belongings.At(Spot.InOtherSet(hand)) is { } resting) deal.Move(player, resting.Id, Spot.Worn(hand));
        }
        if (deal.CloseOrTell(player)) loadout.WeaponSet = wanted;
        Ledger.Show(player);
    }

    [Practice("wear")]
    void WearAllDown(Player player, int percent = 50)
    {
        foreach (var item in player.Belongings.In(Area.Worn))
            WearDown(player, item, (int)Math.Ceiling(Ledger.DefinitionOf(item).Int("durability") * Math.Clamp(percent, 0, 100) / 100.0));
        player.Inform("What you wear has seen better days.");
    }

    /// <summary>The slot may be named as the item names it: then it is the first of those that is free.</summary>
    void PutOn(Player player, Item item, string wanted)
    {
        var definition = Ledger.DefinitionOf(item);
        var owned = player.Belongings;
        var slots = SlotsFor(item);
        var slot = wanted == definition.Text("slot") ? slots.FirstOrDefault(slot => owned.At(Spot.Worn(slot)) is null) ?? slots.FirstOrDefault()
            : Array.Find(slots, slot => slot == wanted);
        if (wanted == Shots && definition.Text("type") == Shots) Load(player, item.Template);
        else if (slot is null) Deny(player, "ErrorWrongEquipSlot", item.Template, wanted);
        else if (player.Level < definition.Int("level"))
            Deny(player, "RequirementResultLevelTooLow", definition.Int("level"), kind: "requirement_failed_event");
        else if (definition.Flag("unique") && owned.In(Area.Worn).Any(worn => worn.Template == item.Template && worn.Id != item.Id))
            Deny(player, "EquipFailItemUnique");
        else
        {
            var deal = Ledger.Deal();
            foreach (var other in InTheWay(owned, item, slot)) deal.Fetch(player, other.Id, Area.Worn);
            Close(deal.Move(player, item.Id, Spot.Worn(slot), count: 1), player, item);
        }
    }

    /// <summary>
    /// The worn items that have to go into the bags first. The one in the slot itself changes places with the new item, where it can.
    /// </summary>
    IEnumerable<Item> InTheWay(Belongings owned, Item item, string slot)
    {
        var main = owned.At(Spot.Worn(MainHand));
        var off = owned.At(Spot.Worn(OffHand));
        var there = owned.At(Spot.Worn(slot));
        if (off is not null && TakesBothHands(item)) yield return off;
        if (main is not null && slot == OffHand && TakesBothHands(main)) yield return main;
        if (there is null || there == item) yield break;
        if (item.Count > 1 || item.Spot.Area == Area.Worn && !SlotsFor(there).Contains(item.Spot.Name)) yield return there;
    }
}
