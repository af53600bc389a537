/*
 * Checks the client's side of the dungeons: how messages become the static state of
 * QelDungeonClient, which requests go out, and how refusals are worded. Tests in the world either
 * feed a message of their own through Hear, or send a request and wait for the realm with
 * Answered. Overhear collects the subtypes that are sent, so that repeats can be counted. Runs and
 * rewards belong to a character, so some tests change the character and expect them gone.
 */
using Qel;
using static Qel.QelDungeonClient;

namespace Tests.Dungeons;

public class DungeonClientTests
{
    /// <summary>
    /// For Roster the names field can carry a minimum size, as in "min 3"; without it the party is
    /// taken to be too large. An unknown reason is shown as it came, and Ok gives no text.
    /// </summary>
    [Theory]
    [InlineData("Roster", "min 3", "Bring a party of at least 3. A Game Master may descend alone.")]
    [InlineData("Roster", null, "The party is too large for this hall."), InlineData("Weird", "", "Weird"), InlineData("Ok", "Ana", "")]
    [InlineData("NotGuild", "Ana", "Not of your ashram: Ana."), InlineData("NotGuild", "", "Every seat must belong to your ashram.")]
    public void A_reason_is_put_into_words(string reason, string? names, string text) => Assert.Equal(text, ReasonText(reason, names));

    [Fact]
    public void An_offer_is_read_whatever_its_kinds_and_no_further_than_its_keys() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        // Counts are not believed: n and d1_tiers are huge, but reading ends where the keys do, at
        // two dungeons and one tier. "True" is understood and "yes" is not. Of the pools only
        // a:1:2 has three parts with numbers in the right places.
        await visit.Hear("qelDungeon.snapshot", new()
        {
            ["enabled"] = "True", ["ruzizeEnabled"] = "yes", ["n"] = int.MaxValue, ["d0_key"] = "ashram", ["d0_mode"] = "GUILD",
            ["d1_key"] = "vuded", ["d1_left"] = "soon", ["d1_tiers"] = "2000000000", ["d1_t0_pools"] = "a:1:2;b:x:3;c:4",
            ["d1_portals"] = 1, ["d1_p0_x"] = "1.5", ["d1_p0_routes"] = 1, ["d1_p0_r0_label"] = "Down",
        });
        Assert.Equal((true, false, 2), (Enabled, RuzizeEnabled, Defs.Count));
        var (guild, vuded) = (DefOf("ashram")!, DefOf("vuded")!);
        // These are the defaults for keys that were not sent. A time that was sent but cannot be
        // read, such as "soon", becomes 0 instead of -1.
        Assert.Equal((-1L, 99, 3, -1L), (guild.secondsLeft, guild.myRank, guild.AttemptsLeft, guild.GateSecondsNow));
        Assert.Equal([("a", 1, 2)], vuded.tiers.Single().pools);
        Assert.Equal((0L, 1.5f, 0f, "Down"), (vuded.secondsLeft, vuded.portals[0].pos.X, vuded.portals[0].radius, vuded.portals[0].routes[0].label));
    });

    [Fact]
    public void A_boss_rises_and_falls_only_within_one_run_and_runs_go_with_the_character() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        List<string> news = [];
        BossRises += () => news.Add("rises");
        BossSlain += () => news.Add("slain");
        await Tell(1, "RUNNING", "FORCES");
        // Run 2 is in its boss phase when first heard of. The change from FORCES happened between
        // two runs, so it is no news; only the change within run 3 is.
        await Tell(2, "RUNNING", "BOSS");
        await Tell(3, "RUNNING", "FORCES");
        await Tell(3, "RUNNING", "BOSS");
        await Tell(3, "CLEARED", "BOSS");
        Assert.Equal(["rises", "slain"], news);
        // A cleared run moves from CurrentRun to LastRunOver.
        Assert.Equal((null, 3), (CurrentRun, LastRunOver!.runId));
        await visit.ChangeCharacter("Bea");
        Assert.Null(LastRunOver);

        Task Tell(int run, string state, string phase) =>
            visit.Hear("qelDungeon.run", new() { ["runId"] = run, ["state"] = state, ["phase"] = phase, ["bossDead"] = state == "CLEARED" });
    });

    [Fact]
    public void A_note_cannot_break_the_fields_of_its_post() => Visit.ToTheWorld(async visit =>
    {
        PostBoard("vuded", 0, Lead, on: true, seats: 3, $" a|b{new string('c', 80)}", band: 150);
        await visit.Game.Until(() => Board.Count == 1);
        // The bar, which would split the fields, becomes a space. The note is trimmed and then cut
        // to 60 characters, here "a b" and 57 times c, and the band is limited to 99.
        Assert.Equal(($"a b{new string('c', 57)}", 99, Lead), (Board[0].note, Board[0].band, MyPost));
    });

    [Fact]
    public void An_entry_is_asked_for_once_and_given_up_after_ten_silent_seconds() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        var sent = visit.Overhear(subtype => subtype.StartsWith(Ext, StringComparison.Ordinal));
        // The realm leaves the next request unanswered, so that the timeout can be seen.
        visit.InRealm(world => world.Try(visit.Guest, "drop"));
        Enter("vuded", 2);
        Enter("vuded", 2);
        await visit.Game.Seconds(9);
        // An answer to another verb does not end the wait for the entry.
        await visit.Hear("qelDungeon.result", new() { ["verb"] = "ready" });
        Tick();
        Assert.True(EnterPending);
        await visit.Game.Seconds(1.5);
        Tick();
        // After 9 and 1.5 seconds the limit of ten is passed. Only one message went out, because
        // the second Enter came while the first was pending.
        Assert.Equal((false, "NoAnswer", 1), (EnterPending, LastReason, sent.Count));

        // Once given up, an entry can be asked for again, and this time the refusal arrives with
        // its names.
        Enter("vuded", 2);
        await visit.Answered();
        Assert.Equal((false, "Outside the level band: Ann."), (EnterPending, ReasonText(LastReason, LastNames)));
    });

    [Fact]
    public void What_a_tier_pays_is_asked_for_until_it_is_known_and_anew_for_another_character() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        var sent = visit.Overhear(subtype => subtype.StartsWith(Ext, StringComparison.Ordinal));
        RequestRewards("vuded", 1);
        RequestRewards("vuded", 1);
        await visit.Answered();
        RequestRewards("vuded", 1);
        await visit.Answered();
        // Three calls make two messages, as a tier whose rewards are known is not asked for again.
        // The shares within each table add up to 100.
        Assert.Equal(2, sent.Count);
        Assert.Equal([(100, 100f), (80, 100f)], PoolOf("vuded", 1)!.tables.Select(table => (table.chance, table.rows.Sum(row => row.pct))));
        await visit.ChangeCharacter("Bea");
        Assert.Null(PoolOf("vuded", 1));
    });

    [Fact]
    public void What_a_tier_pays_is_asked_for_anew_once_there_is_another_chest() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        await visit.BeOffered(("d0_dayUsed", 1));
        RequestRewards("vuded", 0);
        await visit.Answered();
        // The same dayUsed again leaves the known rewards alone; only a change of the value
        // discards them.
        await visit.BeOffered(("d0_dayUsed", 1));
        Assert.NotNull(PoolOf("vuded", 0));
        await visit.BeOffered(("d0_dayUsed", 0));
        Assert.Null(PoolOf("vuded", 0));
    });

    [Fact]
    public void A_guild_gets_ready_and_goes_down_with_the_seats_that_were_chosen() => Visit.ToTheWorld(async visit =>
    {
        var ana = 0L;
        // Guild, companion and ranks are set up on the realm's side first, since the client only
        // learns of them through messages.
        visit.InRealm(world =>
        {
            world.Inhabit<Realm.Guilds>();
            ana = world.Companion("Ana").Id;
            world.Try(visit.Guest, "admin 3");
            world.Try(visit.Guest, "guild rank 1");
        });
        RequestGuildReady("ashram");
        SetReady(true);
        await visit.Game.Until(() => GuildReady.Contains(ana));
        Assert.Equal(("ashram", true, true), (GuildReadyKey, MyReady, CurrentLobby!.AllReady));
        // Seat 0 and the second Ana are dropped, and the player Ann is seated first without being
        // named.
        EnterGuild("ashram", 0, [ana, 0, ana]);
        await visit.InTheHalls();
        Assert.Equal(["Ann", "Ana"], CurrentRun!.seats.Select(seat => seat.name));
        await visit.Game.Until(static () => DefOf("ashram")!.AttemptsLeft == 2);
    });

    /// <summary>
    /// Compares the client's catalogue with what the realm offers: tier names in the same order,
    /// and reward names equal to those of the items with their ids. A change on one side has to be
    /// made on the other too. Placeholders are left out.
    /// </summary>
    [Fact]
    public void The_realm_has_every_dungeon_and_reward_that_the_catalogue_promises() => Visit.ToTheWorld(async visit =>
    {
        await visit.OfferIsKnown();
        foreach (var dungeon in QelDungeonCatalog.All.Where(dungeon => !dungeon.placeholder))
        {
            Assert.Equal(dungeon.tiers.Select(tier => tier.word), DefOf(dungeon.id)!.tiers.Select(tier => tier.name));
            Assert.All(dungeon.tiers.SelectMany(tier => tier.rewards),
                reward => Assert.Equal(reward.name, Selvane.Inventory.Instance!.GetItemByTemplateID(reward.itemId)?.name));
        }
    });
}
