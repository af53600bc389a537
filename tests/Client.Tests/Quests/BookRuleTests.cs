/*
 * Checks the rules of the quest book: how log lines and names are read, how goods and kills are
 * counted, how the journal is stored and where "go" leads. The first two theories work on plain
 * text, while the other tests play in a world and compare the client's book with the realm's.
 * Those that change bag or journal act through QelQuestBook and then read its counts back, after
 * waiting for the realm where items are involved.
 */
using Qel;
using State = Qel.QelQuestBook.State;

namespace Tests.QuestBook;

public class BookRuleTests
{
    /// <summary>
    /// Builds a quest that is in no catalogue and has only item objectives. The same item may be
    /// given twice, which the hand-in test relies on.
    /// </summary>
    static QuestDef Collecting(params (int Item, int Count)[] owed) =>
        new() { objectives = [.. owed.Select(debt => new QuestObjective { name = "Goods", item = debt.Item, count = debt.Count })] };

    /// <summary>
    /// The word in brackets alone makes a line complete, even at 0/1. Where a number is missing, as
    /// in "Herbs: /5", the name is kept and both counts are 0.
    /// </summary>
    [Theory]
    [InlineData("Wolf pelts: 3/10", "Wolf pelts", 3, 10, false)]
    [InlineData("Wolf pelts: 10/10", "Wolf pelts", 10, 10, true)]
    [InlineData("Boss: 0/1 (Complete)", "Boss", 0, 1, true)]
    [InlineData("Speak to the elder", "Speak to the elder", 0, 0, false)]
    [InlineData(": 3/5", "", 3, 5, false)]
    [InlineData("Herbs: /5", "Herbs", 0, 0, false)]
    [InlineData(null, "", 0, 0, false)]
    public void A_line_of_the_servers_log_is_read(string? line, string name, int now, int max, bool complete)
    {
        // The result is true just when a name was found. For ": 3/5" it is false, yet the counts 3
        // and 5 are still handed out.
        Assert.Equal(name.Length > 0, QelChronicleWindow.ParseObjective(line, out var read, out var have, out var need, out var met));
        Assert.Equal((name, now, max, complete), (read, have, need, met));
    }

    /// <summary>
    /// Rank, case, hyphen and a final s do not part two names, but a shared beginning is not enough
    /// to join them. A name that is nothing but a bracket is close to nothing, not even to itself.
    /// </summary>
    [Theory]
    [InlineData("Wild Boar (Elite)", "wild-boar", true)]
    [InlineData("Skeleton [Lv 12]", "Skeletons", true)]
    [InlineData("Wolf", "Wolves", false)]
    [InlineData("Mire", "Mire Mother", false)]
    [InlineData("(Elite)", "(Elite)", false)]
    public void Names_are_close_by_their_letters(string one, string other, bool close) =>
        Assert.Equal(close, QelQuestNav.Close(QelQuestBook.NameKey(one), QelQuestBook.NameKey(other)));

    /// <summary>A quest that the catalogue lacks would show nowhere once it is taken.</summary>
    [Fact]
    public void The_book_knows_every_quest_of_the_realm() => Visit.ToTheWorld(visit =>
    {
        Assert.All(GameServers.OwnRealm!.World.Book["quests"], static quest =>
        {
            // Single also fails when two entries share a dbId, so each quest of the realm has
            // exactly one counterpart.
            var known = Assert.Single(QelQuestBook.Catalogue.quests, q => q.dbId == quest.Id);
            Assert.Equal((QelTitleQuestLine.Kind, quest.Name), (known.kind, known.title));
            // Compared in order, because progress is kept by an objective's index. A count that
            // the realm's book leaves out is taken as 1.
            Assert.Equal(quest.Parts("objectives").Select(static one => (one.Text("counts"), one.Int("count", 1))),
                known.objectives.Select(static o => (o.name, o.count)));
            Assert.Equal(quest.Has("giver"), QelTitleQuestLine.IsGiven(known));
            if (quest.Has("giver")) Assert.Equal(quest.Text("giver"), known.giver);
        });
        return Task.CompletedTask;
    });

    [Fact]
    public void A_hand_in_takes_all_that_is_owed_or_nothing() => Visit.ToTheWorld(async visit =>
    {
        var herb = (await visit.Receive("Lampwort", 10)).templateId;
        var hide = (await visit.Receive("River Hide", 5)).templateId;
        // Each line could be paid alone, but the herb is owed 6 + 5 = 11 and only 10 are there.
        // The hide comes first and would suffice, so its untouched 5 shows that nothing is taken
        // before the whole debt is checked.
        Assert.False(QelQuestBook.ConsumeItems(Collecting((hide, 5), (herb, 6), (herb, 5))));
        await visit.Answered();
        Assert.Equal((10, 5), (QelQuestBook.BagCount(herb), QelQuestBook.BagCount(hide)));

        // Herbs are owed 4 + 3 = 7 of 10 and hides 2 of 5, which leaves 3 of each.
        Assert.True(QelQuestBook.ConsumeItems(Collecting((herb, 4), (hide, 2), (herb, 3))));
        await visit.Answered();
        Assert.Equal((3, 3), (QelQuestBook.BagCount(herb), QelQuestBook.BagCount(hide)));
    });

    [Fact]
    public void A_death_counts_once_for_every_quest_in_hand_however_long_the_corpse_lies() => Visit.ToTheWorld(async visit =>
    {
        var kills = Visit.Quest("Washing Day");
        var drops = Visit.Quest("The Ferryman's Hat");
        var untaken = Visit.Quest("A Quiet Night");
        QelQuestBook.Accept(kills);
        QelQuestBook.Accept(drops);
        var mire = await visit.MeetFoe(new(0, 0, 4), ("displayName", "Mire (Elite)"));
        var stranger = await visit.MeetFoe(new(2, 0, 4), ("displayName", "Mire"));
        // This one dies without a blow from the player, so it must not count although its name
        // fits.
        await visit.Change(stranger, ("deadstate", true));
        // Even a miss makes the foe the player's own, so the death that follows counts.
        await visit.Strike("CombatMissed", mire, 0);
        await visit.Change(mire, ("deadstate", true));
        await visit.Game.Seconds(1);
        // A blow on the corpse a second later must not count the same death again.
        await visit.Strike("CombatDamage", mire, 1);
        await visit.Game.Seconds(1);
        Assert.Equal([1, 1, 0], new[] { kills, drops, untaken }.Select(quest => QelQuestBook.Progress(quest, 0)));
    });

    [Fact]
    public void Each_character_finds_the_own_journal_again() => Visit.ToTheWorld(async visit =>
    {
        var order = Visit.Quest("Washing Day");
        // Read while the first character is in play, since the test later writes to that journal
        // when another one has taken over.
        var key = QelQuestBook.Key!;
        var name = visit.Guest.Name;
        QelQuestBook.Accept(order);
        QelQuestBook.ReportKillByName("Mire");
        // Kills are stored flat in groups of three: quest id, index of the objective, count. Here
        // quest 18301 has 1 kill for objective 0.
        Assert.Equal("""{"active":[18301],"done":[],"tracked":[18301],"kills":[18301,0,1]}""", Preferences.GetText(key));

        await visit.ChangeCharacter("Second");
        Assert.Equal((State.Available, 0), (QelQuestBook.StateOf(order), QelQuestBook.Progress(order, 0)));
        // A damaged journal: quest 7 is not in the catalogue, "done" is null and the kills end in
        // a lone 9 that fills no group of three. Loading must keep the sound part, which is one
        // active and tracked quest with 2 kills.
        Preferences.Set(key, """{"active":[18301,7],"done":null,"tracked":[7,18301],"kills":[18301,0,2,9]}""");
        await visit.ChangeCharacter(name, returns: true);
        Assert.Equal((State.Active, 2, 1), (QelQuestBook.StateOf(order), QelQuestBook.Progress(order, 0), QelQuestBook.ActiveCount));
        Assert.Equal([order.id], QelQuestBook.Tracked);
    });

    [Fact]
    public void Go_leads_to_the_place_that_a_quest_names_and_back_to_its_giver() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        var wardens = Visit.Quest("Woken Too Late").objectives[0];
        // From the fields, where the step begins, the wardens of the walled court are nearer than those of the wood.
        Assert.True(QelQuestNav.NearestHere(wardens, new(26, 1.5f, -125), out var spot, out _));
        // Measured from the place that the quest names and not from the player, so the nearer
        // wardens would fail here.
        Assert.InRange((spot - wardens.where.Position).Flat.Length, 0, 40);
        Assert.StartsWith("WALKING TO MAIVE  ·  ", QelQuestNav.GoTo("Maive"));

        // Tollan stands in the village and on the causeway, of which nobody comes here.
        await visit.GoTo("Qel_Vedid");
        var line = QelQuestNav.GoTo("Tollan");
        // On another map no walk begins: the result tells the region to travel to, and the atlas
        // opens.
        Assert.Equal((QelQuestNav.Result.OtherMap, $"TOLLAN WAITS IN {QelQuestNav.RegionName("Qel_MainWorld")}  ·  TRAVEL THERE FIRST"),
            (QelQuestNav.Last, line));
        Assert.True(QelAtlasWindow.IsOpen);
        // The lions of this valley are three times as old as those that the quest names.
        Assert.Equal($"TEMPLE LION IS HUNTED IN {QelQuestNav.RegionName("Qel_MainWorld")}  ·  TRAVEL THERE FIRST",
            QelQuestNav.Go(Visit.Quest("The Lions Have Left").objectives[0]));
    });

    [Fact]
    public void The_catalogue_asks_only_for_what_the_realm_has_and_go_finds_it() => Visit.ToTheWorld(async visit =>
    {
        // NearestHere searches the current map, so the test has to stand in the scene whose goals
        // it measures.
        await visit.GoTo("Qel_MainWorld");
        foreach (var goal in QelQuestBook.Catalogue.quests.SelectMany(quest => quest.objectives))
        {
            // A kill names its creature itself, while goods come from the creatures listed in
            // from. That list may be empty, and then there is nothing to look for on the map.
            string[] creatures = goal.IsKill ? [goal.name] : goal.from;
            visit.InRealm(world => Assert.All(creatures, creature => Assert.NotNull(world.Book.Find("creatures", creature))));
            if (goal.item > 0) visit.InRealm(world => Assert.Equal(goal.item, world.Book.Find("items", goal.name)?.Id));
            if (goal.face.Length > 0) Assert.True(QelMobFaces.Has(goal.face), goal.face);
            // The realm's book has been asked by now for every goal. Only the search on the ground
            // is left out for other scenes and for goals without creatures.
            if (goal.where.scene != "Qel_MainWorld" || creatures.Length == 0) continue;
            Assert.True(QelQuestNav.NearestHere(goal, goal.where.Position, out _, out var metres) && metres < 40, $"{goal.name}: {metres} m");
        }
        // The counter-check: if Has said yes to any name, the checks of faces above would prove
        // nothing.
        Assert.False(QelMobFaces.Has("Nobody"));
    });
}
