namespace Realm;

/// <summary>What characters wear, and the slots that they wear it in.</summary>
[Feature]
public sealed partial class Items(World world) : Feature(world)
{
    const string BothHands = "Two Hand";

    static readonly string[] hands = ["Main Hand", "Off Hand"];

    /// <summary>Every slot of a person.</summary>
    string[] Slots => World.Book.Find("slots", "Person")!.Texts("slots");

    /// <summary>Without this a client shows nobody's gear.</summary>
    [On]
    void TellSlots(Entered entry)
    {
        var slots = Slots;
        var values = new Properties
        {
            ["num"] = slots.Length, ["gnum"] = slots.Length + 1, ["s_num"] = 0,
            ["lDist"] = Data.Thousandths("loot distance"), ["ilog"] = false,
        };
        // The older character windows show a slot only through a group, so each has one of its own.
        foreach (var (n, slot) in slots.Index())
        {
            (values[$"sN{n}"], values[$"sT{n}"]) = (slot, Data.Part("slots take").Text(slot, "Armor"));
            AddGroup(n, slot, [slot]);
        }
        AddGroup(slots.Length, BothHands, hands);
        entry.Player.Tell("inventory_definition", values);

        void AddGroup(int n, string name, string[] members)
        {
            (values[$"gs{n}"], values[$"gsa{n}"], values[$"gs{n}num"]) = (name, members.Length > 1, members.Length);
            foreach (var (m, member) in members.Index()) values[$"gs{n}s{m}"] = member;
        }
    }
}
