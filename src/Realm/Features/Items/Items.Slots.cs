namespace Realm;

// The slots in which things are worn, and which item goes where.
public sealed partial class Items
{
    const string MainHand = "Main Hand", OffHand = "Off Hand", BothHands = "Two Hand";

    static readonly string[] hands = [MainHand, OffHand];

    /// <summary>Every slot of a person.</summary>
    string[] Slots => World.Book.Find("slots", "Person")!.Texts("slots");

    Definition Families => Data.Part("families");

    /// <summary>Where an item can be worn, the usual place first. What takes both hands is held in the main one.</summary>
    string[] SlotsFor(Item item) => Ledger.DefinitionOf(item).Text("slot") switch
    {
        BothHands => [MainHand],
        var family when Families.Has(family) => Families.Texts(family),
        var slot => Slots.Contains(slot) ? [slot] : [],
    };

    bool TakesBothHands(Item? item) => item is not null && Ledger.FindDefinition(item)?.Text("slot") == BothHands;

    /// <summary>Tells the slots of gear: without them a client shows nobody's.</summary>
    [On]
    void TellSlots(Entered entry)
    {
        string[] slots = [.. Slots, .. PetSlots];
        // The older character windows show a slot only through a group, so each has one of its own.
        (string Name, string[] Slots)[] groups =
        [
            .. slots.Select(static slot => (slot, new[] { slot })), (BothHands, hands),
            .. Families.Keys.Select(family => (family, Families.Texts(family))),
        ];
        var values = new Properties
        {
            ["num"] = slots.Length, ["gnum"] = groups.Length, ["s_num"] = Loadout.WeaponSets.Count,
            ["lDist"] = Data.Thousandths("loot distance"), ["ilog"] = true,
        };
        foreach (var (n, slot) in slots.Index()) (values[$"sN{n}"], values[$"sT{n}"]) = (slot, Data.Part("slots take").Text(slot, "Armor"));
        foreach (var (n, group) in groups.Index())
        {
            values[$"gs{n}"] = group.Name;
            values[$"gsa{n}"] = group.Name == BothHands;
            values[$"gs{n}num"] = group.Slots.Length;
            foreach (var (m, member) in group.Slots.Index()) values[$"gs{n}s{m}"] = member;
        }
        foreach (var (n, set) in Loadout.WeaponSets.Index()) values[$"s_{n}"] = set;
        entry.Player.Tell("inventory_definition", values);
        Ledger.ShowPet(entry.Player);
    }
}
