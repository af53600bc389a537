/*
 * Tests which conditions let Ann through a gate, what she pays, and where she comes out. Arrange
 * runs short cuts that set her level, goods, god, place or date, and Take then uses a gate by its
 * name. The gates are read from Travel, so the expected map and landing come from the definitions
 * and not from this code. Refusals are checked by her place and her goods, since a gate must
 * charge nothing unless it also moves her.
 */
namespace Tests;

public class GateTests : RealmTest
{
    const string Ticket = "Wayfarer's Pass", Book = "Q. Ziva Pustika";

    /// <summary>
    /// Gates may share a name, so an item narrows the choice to the gate that uses it up or only
    /// wants to see it. The request carries the gate's key, not its name.
    /// </summary>
    void Take(string name, string? item = null)
    {
        var id = World.Get<Travel>().Gates.First(gate => gate.Value.Name == name
            && (item is null || gate.Value.Uses.Contains(item) || gate.Value.Shows.Contains(item))).Key;
        Ann.Ask("sv.INTERACT_WITH_OBJECT", new() { ["profileID"] = id, ["state"] = "active" });
    }

    /// <summary>
    /// An empty text gives no lines at all, which the rows and calls that need no preparation rely
    /// on.
    /// </summary>
    void Arrange(string shortCuts)
    {
        foreach (var line in shortCuts.Split("; ", StringSplitOptions.RemoveEmptyEntries)) World.Try(Ann, line);
    }

    long Owned(string name) => World.Ledger.Count(Ann, name);

    /// <summary>
    /// Each row first leaves one condition open and then fills it. Shambala, for example, asks 200
    /// Verida: 199 is refused, and 1 more opens it.
    /// </summary>
    [Theory]
    [InlineData("Shambala", null, "give Verida 199", "give Verida 1")]
    [InlineData("Mire Shore", null, "level 11", "level 10")]
    [InlineData("The Red Earth", null, "give Verida 200; level 19", "level 20")]
    [InlineData("Cairn of Vishnu", null, "give Verida 300", "god Vishnu")]
    [InlineData("Hermit's Ledge", null, "", "event Lamps")]
    [InlineData("The White Stupa", Book, $"give {Ticket}", $"give {Book}")]
    [InlineData("The Drowned Island", Ticket, $"level 50; give {Ticket}", "give Verida 200")]
    [InlineData("The Keeper's Door", null, "give Forge Seal Ember; give Forge Seal Iron", "give Forge Seal Ash")]
    public void A_gate_takes_nothing_and_moves_nobody_until_all_that_it_asks_is_there(string gate, string? item, string almost, string rest)
    {
        string[] goods = ["Verida", Ticket, Book, "Forge Seal Ember"];
        Arrange(almost);
        // Counted after the first preparation, so that goods given by it are part of what must
        // stay untouched.
        long[] before = [.. goods.Select(Owned)];
        Take(gate, item);
        Assert.Equal(World.Home, Ann.Instance);
        Assert.Equal(before, goods.Select(Owned));

        Arrange(rest);
        Take(gate, item);
        // This lookup goes by name alone, so rows with an item need gates of that name to share
        // map and landing.
        var passed = World.Get<Travel>().Gates.Values.First(known => known.Name == gate);
        Assert.Equal((passed.Map, passed.Landing), (Ann.Instance.Map, Ann.Place));
        // Only the book stays, and the pass that was not asked for.
        Assert.Equal(item == Book ? [0, 1, 1, 0] : [0, 0, 0, 0], goods.Select(Owned));
    }

    [Fact]
    public void A_wish_to_be_somewhere_opens_a_gate_at_its_price_and_only_game_masters_go_anywhere()
    {
        var gate = World.Get<Travel>().Gates.Values.First(static known => known.Name == "Shambala");
        // Gives Ann's place on the gate's map, or null while she is elsewhere. Once she is there,
        // a refused wish gives back the place where she already stands.
        Place? After(string shortCuts, Place at)
        {
            Arrange(shortCuts);
            Ann.Ask("sv.GOTO", new() { ["instance"] = gate.Map.Scene, ["x"] = at.X, ["y"] = at.Y, ["z"] = at.Z });
            return Ann.Instance.Map == gate.Map ? Ann.Place : null;
        }

        var beside = gate.Landing + new Place(30, 0, 0);
        Assert.Null(After("give Verida 199", gate.Landing));
        // She now has the full 200, so only the spot, 30 away from the landing, can be the reason
        // for the refusal.
        Assert.Null(After("give Verida 1", beside));
        Assert.Equal(gate.Landing, After("", gate.Landing));
        Assert.Equal(0, Owned("Verida"));
        Assert.Equal(beside, After("admin 3", beside));
        // Even a Game Master is not sent to x = 1e9, so she is still beside the landing.
        Assert.Equal(beside, After("", new(1e9f, 0, 0)));
    }

    [Fact]
    public void From_a_battlefield_the_only_gate_leads_home_and_takes_the_time_of_a_recall()
    {
        Arrange("go Qel_Vedid; give Verida 200");
        // Ann could pay the 200, but this gate is no way out of a battlefield, and the money must
        // still be there at the end.
        Take("Shambala");
        Take("Zurorud Village");
        // The way home is not immediate: after 19 s she is still on the battlefield, and by 21 s
        // she is home.
        Pass(19);
        Assert.Equal("Qel_Vedid", Ann.Instance.Map.Scene);
        Pass(2);
        Assert.Equal((World.Home, 200), (Ann.Instance, Owned("Verida")));
    }

    [Fact]
    public void No_gate_leads_out_of_a_run()
    {
        Arrange("run halls");
        Take("Zurorud Village");
        Assert.Equal("Qel_VudedDungeon", Ann.Instance.Map.Scene);
    }

    /// <summary>
    /// The first row is a Friday and the second the Saturday after it, so only the date decides.
    /// </summary>
    [Theory]
    [InlineData("2027-01-01", false)]
    [InlineData("2027-01-02", true)]
    public void The_world_battle_opens_at_the_weekend(string date, bool opens)
    {
        World.Inhabit<Travel>();
        Arrange($"level 30; date {date}");
        Pass(11);
        Take("Gate of Brahma");
        Assert.Equal(opens, Ann.Instance.Map.Scene == "Qel_WorldBattle");
    }
}
