using Qel;
using Selvane;

namespace Tests;

// Casts, clocks, prompts and numbers: what the HUD shows only at times.
public sealed partial class Visit
{
    public Element Rail => QelCastRail.Instance!.Get<Document>()!.Root!;
    public Element Beckon => QelBeckon.Instance!.Get<Document>()!.Root!;

    /// <summary>What floats over the fight, by the names of its pictures: "12,480CHAIN".</summary>
    public string[] Floaties =>
    [
        .. QelCombatText.Instance!.Get<Document>()!.Root!.FindAllByClass("ctx").Where(row => row.Displayed)
            .Select(row => string.Concat(row.Children.Select(picture => picture.Name))),
    ];

    /// <summary>Lets the realm send the player a message out of turn.</summary>
    public async Task BeTold(string subtype, Realm.Properties values)
    {
        InRealm(_ => Guest.Tell(subtype, values));
        await Answered();
        await Game.Frames(2);
    }

    /// <summary>Lets the realm report a hit or a cast of the player with an ability.</summary>
    public async Task Strike(string kind, SelvaneObjectNode whom, int value, int ability)
    {
        InRealm(_ => Realm.Combat.Report(kind, Guest, Guest.Instance.Find(whom.Oid)!, ability, value: value));
        await Answered();
        await Game.Frames(2);
    }

    public Task RunEvents(int count)
    {
        string[] names = ["Festival of Lamps", "Double Harvest", "The Drowned King Stirs", "Night Market", "Week of the Anvil", "Pilgrims' Road"];
        var list = new Realm.Properties { ["num"] = count };
        for (var i = 0; i < count; i++)
        {
            list[$"id{i}"] = i + 1;
            list[$"name{i}"] = names[i % names.Length];
            list[$"desc{i}"] = "Foes leave more behind while it lasts.";
        }
        return BeTold("GlobalEventList", list);
    }
}
