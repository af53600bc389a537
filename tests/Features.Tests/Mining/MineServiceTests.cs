/*
 * Feeds hand-written server replies to QelMineNet and checks the state it builds from them:
 * chambers, nodes, pickaxes, the running session and the missions. Most tests run inside Play and
 * call Feed, which fills the static state that the asserts then read. Replies come in order, since
 * a result needs the session that a begin opened, and a pickaxe in "own" is matched with its row
 * in "picks". The last test uses a real visit, because it needs a change of character.
 */
using Qel;
using static Qel.QelMineNet;
using static Tests.FedReplies;

namespace Tests.Mining;

public class MineServiceTests
{
    const string Jade = "jade|Jade|9|#0F0|1|2|3|4", Tulsi = "tulsi|Tulsi|1|#0F0|11|12|13|0|herb";
    const string Hollow = "1|1|1|hollow|0|0|0|5|0|5|Moss Hollow";

    [Fact]
    public void Of_a_garbled_world_the_sound_rows_are_kept() => Play(() =>
    {
        // Chamber 2 has too few fields and the 1e99 of chamber 3 does not fit a float, so only
        // chamber 1 stays. Of the nodes, 6 falls out for NaN and 7 for Infinity, while 5 stays
        // although its sixth field is unreadable.
        Feed("qelMine.world", ("on", "1"), ("inst", 7L), ("ch", $"{Hollow};;2|1|2|hollow;3|1|3|hollow|1e99|0|0|0|0|0|Far"),
            ("as", "1:jade:x;:none;junk"), ("fam", $"{Jade};short|row;{Tulsi};{Jade}"), ("cfg", "9|9"),
            ("nd", "5|1|1.5|2|3e1|x|1|9|vein;6|1|NaN|0|0|0|1|1|vein;7|1|0|0|0|0|Infinity|1|vein;8|1|0|0|0|0|1|0|shard"),
            ("st", "5|1|jade|1|;99|2|x|0|;5|1"));

        Assert.Equal((true, true, -1, true, false), (InMiningMap, InRuzize, Lode, MapHasVeins, MapHasGather));
        Assert.Equal([1], Chambers.Keys);
        // The row is split at its first colon only, so the rest, "jade:x", is kept whole.
        Assert.Equal("jade:x", RuzizeFamilyToday(1));
        Assert.Equal(["jade", "tulsi", "jade"], FamilyOrder);
        Assert.Equal([5, 8], Nodes.Keys);
        // The 9 sent for the shape and the 9 sent for the palette are both cut down to 6.
        Assert.Equal((new Vector3(1.5f, 2, 30), 6, 6), (Nodes[5].pos, Nodes[5].shape, Families["jade"].palette));
        // The short row "5|1" at the end of "st" must not replace the full state of node 5, or the
        // name would lose its family and variety.
        Assert.Equal("Jade - Rich Vein", NodeName(Nodes[5], StateOf(5)));
        Assert.Equal((3.2f, true), (Reach, TrialShards));
        // Height does not count: a point 500 up is still in chamber 1. Between 179 and 180 along X
        // the chamber ends, and outside it the answer is 0.
        Assert.Equal((1, 0), (ChamberAt(new(179, 500, 0)), ChamberAt(new(180, 0, 0))));
    });

    [Fact]
    public void Outside_a_mining_map_nodes_are_ignored_and_a_field_leaves_the_plan_of_Ruzize_alone() => Play(() =>
    {
        Feed("qelMine.world", ("on", 1), ("inst", 0), ("mch", Hollow), ("mas", "1:jade"), ("mlode", 1), ("nd", "5|1|0|0|0|0|1|1|vein"));
        Feed("qelMine.nodes", ("st", "5|1|jade|0|"));
        Assert.Equal((0, 0), (Nodes.Count, States.Count));

        // This reply describes a field and has none of the keys "mch", "mas" and "mlode". The plan
        // from the first reply must therefore survive, while FamilyToday follows the new "as".
        Feed("qelMine.world", ("on", 1), ("inst", 3), ("ch", "4|1|1|field|0|0|0|0|0|0|Fields"), ("as", "4:amber"));
        Assert.Equal((false, 1, "jade", "amber"), (InRuzize, RuzizeLode, RuzizeFamilyToday(1), FamilyToday(4)));
    });

    /// <summary>
    /// Variety changes the name and icon of a herb, but a tree and a sampler ignore it. An unknown
    /// family still gets a general name with icon 0, and a shard does not look at its family at
    /// all.
    /// </summary>
    [Theory]
    [InlineData("herb", "tulsi", VarSacred, "Sacred Tulsi", 12)]
    [InlineData("herb", "gone", VarNormal, "Wild Herb", 0)]
    [InlineData("tree", "tulsi", VarSacred, "Tulsi Tree", 11)]
    [InlineData("vein", "jade", VarConfluence, "Jade - Confluence", 1)]
    [InlineData("sampler", "jade", VarSacred, "Jade Vein", 1)]
    [InlineData("shard", "jade", VarNormal, "Glimmering Shard", 508430)]
    public void A_node_is_named_by_kind_family_and_variety(string kind, string family, int variety, string name, int icon) => Play(() =>
    {
        Feed("qelMine.world", ("fam", $"{Jade};{Tulsi}"));
        var node = new NodeDef { kind = kind };
        var state = new QelMineNet.NodeState { fam = family, var = variety };
        Assert.Equal((name, icon), (NodeName(node, state), NodeIcon(node, state)));
    });

    /// <summary>
    /// An "own" row holds the pickaxe, how many there are, its wear and its limit. In the third
    /// case the chosen 3 is worn to 40 of 40, so 2 steps in. In the last one there are none of 2
    /// and 3 is broken, which leaves nothing, written here as 0.
    /// </summary>
    [Theory]
    [InlineData("1|1|0|0;2|1|0|40;3|1|0|40", 1, 1)]
    [InlineData("1|1|0|0;2|1|0|40;3|1|0|40", 0, 3)]
    [InlineData("1|1|999|0;2|1|0|40;3|1|40|40", 3, 2)]
    [InlineData("2|0|0|40;3|1|40|40", 2, 0)]
    public void The_active_pickaxe_is_the_chosen_one_or_the_best_that_is_whole(string owned, int chosen, int active) => Play(() =>
    {
        Feed("qelMine.world", ("picks", "1|1|8000|1|0|0|100|0|Plain;2|2|6000|1|0|0|100|40|Lucky;3|2|4000|1|0|0|100|40|Swift"));
        Feed("qelMine.me", ("own", owned), ("pref", chosen));
        Assert.Equal(active, ActivePick()?.tid ?? 0);
    });

    [Fact]
    public void A_session_lasts_from_the_begin_to_the_result_and_a_failing_listener_stops_nobody() => Play(game =>
    {
        game.Expect("A listener's own fault.");
        Result? heard = null;
        // This listener is added before the one that records the result. A plain multicast call
        // would stop at the exception, so the second hears something only if listeners are called
        // one by one.
        Finished += static _ => throw new InvalidOperationException("A listener's own fault.");
        Finished += result => heard = result;
        Feed("qelMine.me", ("own", "2|1|3|40"));
        Start(5, auto: true);
        Feed("qelMine.err", ("code", "cooldown"));
        // A cooldown error does not end the attempt: the pending node and the automatic node both
        // stay.
        Assert.Equal((5, 5), (PendingStartNode, AutoNode));

        // 6000 of 8000 ms are left, so a quarter is done. The glint at 1500 ms becomes a clock
        // time 1.5 seconds from now, and the unreadable "x" becomes -1 like the one before it.
        Feed("qelMine.begin", ("node", 5), ("left", 6000L), ("dur", "8000"), ("pick", 2), ("glints", "1500,-1,x"));
        var session = Current!;
        Assert.Equal([Clock.UnscaledTime + 1.5, -1, -1], session.glintAt);
        Assert.Equal((0, 0.25f), (PendingStartNode, session.Progress));
        // A repeated begin for the same node keeps the session object. It brings no duration, and
        // progress then reads as complete.
        Feed("qelMine.begin", ("node", 5), ("pick", 2));
        Assert.Equal((session, 1f), (Current, session.Progress));

        Feed("qelMine.result", ("node", 5), ("items", "1:3,x,:2,4:-1"), ("wear", 4), ("wearMax", 40));
        // "x" and ":2" have no readable item and are dropped, while the negative amount in "4:-1"
        // is passed on as it is.
        Assert.Equal([(1, 3), (4, -1)], heard!.items);
        Assert.Equal((null, 4, "vein"), (Current, Owned[2].wear, heard.kind));
        return Task.CompletedTask;
    });

    [Fact]
    public void Missions_are_sorted_and_pay_only_what_makes_sense() => Play(() =>
    {
        Feed("qelMine.missions",
            ("rows", "9|2|mine|1|1|0|daily|0|101:2+0:5+102:-1+103:1|A|a;8|2|mine|1|1|1|once|0||B|b;10|1|mine|2|1|0|once|0||C|c"));
        Assert.Equal([10, 8, 9], Missions.Select(static mission => mission.id));
        // "0:5" is dropped for its item and "102:-1" for its amount.
        Assert.Equal([(101, 2), (103, 1)], Missions[2].Items());
        Assert.Equal(1, ClaimableMissions);
    });

    [Fact]
    public void The_next_character_inherits_neither_pickaxe_nor_trial() => Visit.ToTheWorld(async visit =>
    {
        // The first replies must have arrived before the trial begins, or there would be nothing
        // for the next character to inherit.
        await visit.Game.Until(() => MeKnown && Missions.Count == 12 && RuzizeChambers.Count == 16);
        Trial_();
        await visit.Answered();
        Assert.Equal((1, 508420), (Trial, ActivePick()!.tid));

        var inherited = new List<(int, int)>();
        // The state is recorded at the moment of the event, so the old trial and pickaxes must be
        // cleared before WorldChanged is raised, not just soon after it.
        WorldChanged += () => inherited.Add((Trial, Owned.Count));
        await visit.ChangeCharacter("Ben");
        Assert.All(inherited, static state => Assert.Equal((0, 0), state));
    });
}
