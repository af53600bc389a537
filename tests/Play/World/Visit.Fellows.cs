using Qel;

namespace Tests;

// The friends window and the arena's.
public sealed partial class Visit
{
    public Element Fellows => QelFellowWindow.Instance!.Root;
    public Element Arenas => QelArenaWindow.Instance!.Root;

    /// <summary>The names of the roster, in their order.</summary>
    public string[] Roster => [.. Fellows.FindAll<Label>("fw__fn").Select(name => name.Text)];

    public string FellowText(string name) => Fellows.Need<Label>(name).Text;
    public string ArenaText(string name) => Arenas.Need<Label>(name).Text;

    public Element FriendRow(string name) => Fellows.FindAllByClass("fw__fr").First(row => row.Need<Label>("name").Text == name);
    public Element FellowVerb(string label) => Fellows.FindAllByClass("fw__b").First(verb => verb.Need<Label>("text").Text == label);

    /// <summary>Makes these companions the player's friends at once.</summary>
    public Task MakeFriends(params string[] names)
    {
        InRealm(world =>
        {
            foreach (var name in names) world.Get<Realm.Friends>().Join(Guest, world.Accounts.FindCharacter(name) ?? world.Companion(name).Character);
        });
        return Painted();
    }

    public async Task OpenFellows()
    {
        await Game.Until(() => Hud.IsShown);
        await Game.Press(Key.J);
        await Painted();
        await Game.Seconds(0.6);
        await Painted();
    }

    /// <summary>Clicks, and leaves so much time that the next click is no double one.</summary>
    public async Task Press(Element button)
    {
        await Game.Click(button);
        await Painted();
        await Game.Seconds(0.5);
    }

    public Task ChooseOnTheRail(string key) => Press(Fellows.Need($"fwz_ri_{key}"));

    /// <summary>By a cell of the main menu.</summary>
    public async Task OpenByMenu(string cell)
    {
        await OpenMenu();
        await Press(Menu.Need(cell));
        await Painted();
    }

    /// <summary>Moves the ring away from the stall of the yard, which would stand between the fighters and whoever looks on.</summary>
    public void ClearTheRing() => InRealm(static world => world.Home.Map.Places["Ring"] = new(0, 0, 26));

    /// <summary>Strikes down the fighter of the house, once he stands.</summary>
    public async Task FellTheFighter()
    {
        await Game.Until(() => StandingFighter is not null);
        var fighter = StandingFighter!;
        InRealm(world => world.Get<Realm.Combat>().Hurt(Guest, fighter, 1_000_000));
        await Painted();
    }

    /// <summary>One of the house's side in the ring; null while none is on its feet.</summary>
    public Realm.Creature? StandingFighter => GameServers.OwnRealm!.World.Do(static world =>
        world.Home.Things.OfType<Realm.Creature>().FirstOrDefault(static one => one.Name == "Ring Fighter" && !Realm.Combat.IsDead(one)));
}
