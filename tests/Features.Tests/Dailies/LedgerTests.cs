/*
 * Drives the ledger window, the ladder window and the realm behind them through a simulated visit,
 * and checks how titles are bought, earned, filtered, worn and claimed. Tests prepare the
 * character with typed commands, open a window, click elements by name and compare the texts that
 * result. Play runs a body as a visit on a Wednesday, and Verb reads what a title's plate offers.
 * Steps must be awaited in order, since later ones build on the state left in the realm and in the
 * open window. The last test compares the title tables with one another and measures a title's
 * effect with BonusesBy.
 */
using System.Net;
using Qel;
using Selvane;

namespace Tests.Dailies;

public class LedgerTests
{
    const string Lionheart = "lg_t_28011", Stonebreaker = "lg_t_28012", OfBrahma = "lg_t_28013", OfVishnu = "lg_t_28014";

    static void Play(Func<Visit, Task> body) => Visit.ToTheWorld(body, Visit.OnAWednesday);

    /// <summary>
    /// Takes the text of whichever of the three elements on the plate is displayed. Single throws
    /// when none or several are, so a call also checks that they exclude one another.
    /// </summary>
    static string Verb(Counter ledger, string plate) =>
        ((string[])["verb", "count", "word"]).Select(name => (TextElement)ledger[plate].Need(name)).Single(part => part.Displayed).Text;

    [Fact]
    public void A_title_quest_is_bought_finished_worn_and_taken_off() => Play(async visit =>
    {
        await visit.Try("give Verida 2000");
        var ledger = await visit.OpenLedger();
        Assert.True(QelTitleQuestLine.Shown(Visit.Quest("Lionheart")));
        await ledger.Click(ledger[Lionheart].Need("verb"));
        await ledger.Agree();
        // The 2,000 given less the price of 1,500 leaves 500, and the purchase must start the
        // quest in the same step.
        Assert.Equal((500, "QUEST BOOK", "QUEST STARTED"), (visit.Purse(), Verb(ledger, Lionheart), ledger.Text("lg_rite_v")));

        await visit.Try("quest done");
        await ledger.Click("lg_begin");
        await visit.Game.Seconds(0.8);
        Assert.False(QelLedgerWindow.IsOpen);
        await visit.ClickInBook("qs_do");
        Assert.Contains("+3 ", await visit.NameCard("Lionheart"));
        // Escape closes only the chronicle and brings the ledger back, so the same ledger object
        // can be clicked again below.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (QelChronicleWindow.IsOpen, QelLedgerWindow.IsOpen));
        await visit.Game.Seconds(0.8);

        await ledger.Click(ledger[Lionheart].Need("verb"));
        // Waits for the words over the player and for the plate together, as the two need not
        // change in the same frame.
        await visit.Game.Until(() => Visit.WordsOver(visit.Player).Contains("Lionheart") && Verb(ledger, Lionheart) == "WORN");
        await ledger.Click("lg_rite_go");
        await ledger.Says("lg_hero_t", "NO TITLE WORN");
    });

    [Fact]
    public void A_conqueror_is_paid_and_the_next_of_its_chain_opens_in_the_open_window() => Play(async visit =>
    {
        // Leaves the first title one kill short of its 40. The second is counted up too, yet must
        // stay locked until the first is done.
        await visit.Try("title count 39 Mire Treader");
        await visit.Try("title count 45 Bane of the Mires");
        var ledger = await visit.OpenLedger();
        await ledger.Click("lg_ch_3");
        Assert.Equal(("39 / 40", "LOCKED"), (Verb(ledger, "lg_t_28040"), Verb(ledger, "lg_t_28041")));

        await visit.Fell("Mire");
        Assert.Equal("2,500 VERIDA paid to your purse", await visit.NameCard("Mire Treader", "2,500"));
        await visit.Answered();
        // The kill is the fortieth for the first title, which can now be worn. The second opens
        // with 6 of 200, which is 45 + 1 less the 40 of the first.
        Assert.Equal(("WEAR", "6 / 200"), (Verb(ledger, "lg_t_28040"), Verb(ledger, "lg_t_28041")));
        Assert.Equal("PAID", ledger["lg_rite_grant"].Need<Label>("stamp").Text);
    });

    [Fact]
    public void A_gods_quest_tells_his_followers_what_is_missing_and_others_nothing() => Play(async visit =>
    {
        var ledger = await visit.OpenLedger();
        // Find is used because the plate must be absent; it gives null instead of insisting on the
        // element as Need does.
        Assert.Null(ledger["lg_plates"].Find(OfVishnu));
        Assert.Equal("Chapter I  ·  0 of 4 names bound", ledger.Text("lg_hero_cs"));
        await ledger.Click(ledger[OfBrahma].Need("name"));
        Assert.Equal("Reach Level 20 to start this.", ledger.Text("lg_begin_note"));
        // Nor does the quest book send anybody to the ledger for what is not in it.
        Assert.Equal((true, false), (QelTitleQuestLine.Shown(Visit.Quest("Voice of Brahma")), QelTitleQuestLine.Shown(Visit.Quest("Hand of Vishnu"))));
    });

    [Fact]
    public void The_chips_filter_and_sort_a_chapter() => Play(async visit =>
    {
        await visit.Arrange("title count 10 Warden of the Road", "title count 31 Full Satchel", "title Hand of the Harvest");
        var ledger = await visit.OpenLedger();
        await ledger.Click("lg_ch_4");
        (string Chip, int[] Titles)[] steps =
        [
            ("lg_f_1", []), ("lg_f_3", [28001]), ("lg_f_4", [28002]), ("lg_f_2", [2, 3, 4]), ("lg_s_2", [3, 2, 4]), ("lg_s_2", [2, 3, 4]),
        ];
        // The steps build on each other. The sort chip acts on the three titles that the filter
        // before it left, and pressing it a second time turns 3, 2, 4 back into 2, 3, 4.
        foreach (var (chip, titles) in steps)
        {
            await ledger.Click(chip);
            Assert.Equal(titles.Select(id => $"lg_t_{id}"), ledger["lg_plates"].Children.Select(plate => plate.Name));
        }
    });

    [Fact]
    public void An_event_title_counts_only_while_its_event_runs() => Play(async visit =>
    {
        // These 30 kills come before the event starts and must be lost: the plate below shows 7 of
        // 100, not 37.
        visit.InRealm(world => world.Raise(new Realm.Killed(visit.Guest, "Mire", 30)));
        await visit.Try("event Four Gates");
        visit.InRealm(world => world.Raise(new Realm.Killed(visit.Guest, "Mire", 7)));
        var ledger = await visit.OpenLedger();
        await ledger.Click("lg_ch_1");
        Assert.Equal(("NOT YET", "7 / 100"), (Verb(ledger, "lg_t_28020"), Verb(ledger, "lg_t_28021")));
    });

    [Fact]
    public void A_refusal_stands_under_its_own_title_for_six_seconds() => Play(async visit =>
    {
        var ledger = await visit.OpenLedger();
        // No money was given in this visit, so agreeing to the price brings the refusal that the
        // test follows.
        await ledger.Click(ledger[Lionheart].Need("verb"));
        await ledger.Agree();
        Assert.Equal("You do not have enough money.", ledger.Text("lg_begin_note"));
        // Another title must show its own note while the refusal is still fresh. Back at the first
        // title, the price returns once the refusal has run out.
        await ledger.Click(ledger[Stonebreaker].Need("name"));
        Assert.Equal("Reach Level 8 to start this.", ledger.Text("lg_begin_note"));
        await ledger.Click(ledger[Lionheart].Need("name"));
        await ledger.Says("lg_begin_note", "Costs 1,500 VERIDA.");
    });

    [Fact]
    public void A_face_without_a_title_keeps_nothing_of_the_title_before() => Play(async visit =>
    {
        var ledger = await visit.OpenLedger();
        await ledger.Click("lg_ch_5");
        // A face can only be clicked once it exists, so this waits until there is one for each
        // badge.
        await visit.Game.Until(() => ledger["lg_coll"].FindAllByClass("cw").Count == QelTitleBadges.All.Count);
        await ledger.Click("lg_face_oathkeeper");
        Assert.Equal((false, "", true), (ledger["lg_begin"].IsShown, ledger.Text("lg_begin_note"), ledger["lg_rite_warn"].IsShown));
    });

    [Fact]
    public void Titles_that_are_held_on_arrival_bring_no_cards_and_badges_are_given_back() => Play(async visit =>
    {
        await visit.Try("title Lionheart");
        await visit.NameCard("Lionheart");
        // The spelling differs from the title in case and punctuation, so the lookup has to see
        // past both to reach the same art.
        var badge = QelTitleBadges.ArtFor("lion-heart!");
        // The art must be let go once the card is done with it, which shows as Live giving null.
        await visit.Game.Until(() => badge.Live() is null);
        await visit.ChangeCharacter("Other");
        await visit.ChangeCharacter("Ann", returns: true);
        await visit.Answered();
        // A wrong card might come late, so its absence is checked only after one more second.
        await visit.Game.Seconds(1);
        Assert.Null(visit.Notice("ov_nb_name"));
    });

    /// <summary>
    /// Blows fall about two seconds apart. Four of them end after some 6 seconds and the card
    /// follows when the fight is over, within 12 to 15. Thirty would keep the fight going for about
    /// a minute, and there the card must come at 55 to 65 although blows still fall.
    /// </summary>
    [Theory]
    [InlineData(4, 12, 15)]
    [InlineData(30, 55, 65)]
    public void A_title_won_in_a_fight_waits_for_its_end_but_no_longer_than_a_minute(int blows, double least, double most) => Play(async visit =>
    {
        await visit.BeStruck();
        // The title must be won during the fight, otherwise its card would have nothing to wait
        // for and the measured time would mean nothing.
        await visit.Game.Until(() => visit.Player.CheckBooleanProperty("combatstate"));
        var began = Clock.Time;
        await visit.Try("title Lionheart");
        for (var blow = 0; blow < blows && visit.Notice("ov_nb_name") is null; blow++)
        {
            await visit.BeStruck();
            await visit.Game.Seconds(2);
        }
        await visit.NameCard("Lionheart");
        Assert.InRange(Clock.Time - began, least, most);
    });

    [Fact]
    public void A_rung_is_claimed_once_and_only_when_reached() => Play(async visit =>
    {
        await visit.Arrange("level 40", "topup 300");
        var ladder = await visit.OpenLadder();
        await ladder.Says("cm_gap", "₱700 to go — ₱1,000 opens it.");
        var source = QelCumulativeWindow.Instance!.Src;
        var site = GameServers.OwnRealm!.Site;

        // A claim that the site fails must come to an end and leave the rung open, so that the
        // click on its chip can still succeed.
        site.Troubles.FailsWith = HttpStatusCode.BadGateway;
        source.Claim("r1");
        await visit.Game.Until(() => !source.Claiming);
        site.Troubles.FailsWith = null;
        await visit.Painted();
        await ladder.Click(ladder["cm_rung_r1"].Need("chip"));
        await visit.NameCard("Friend of the Lamp");

        // Otherwise the answer can be there before the second rung is asked for, which is then a claim of its own.
        site.Troubles.Delay = TimeSpan.FromSeconds(0.2);
        foreach (var key in (string[])["r1", "r3"])
        {
            // Waits for the claim before it, or the first claim of this round would itself be
            // turned away as coming too early.
            await visit.Game.Until(() => !source.Claiming);
            source.Claim(key);
            source.Claim("r2");
        }
        await visit.Game.Until(() => !source.Claiming);
        // The repeated r1 stays taken, r3 is not reached, and r2 was asked for while another claim
        // was under way, so it is dropped and not queued.
        Assert.Equal((true, false, false), (source.Taken("r1"), source.Taken("r2"), source.Taken("r3")));
        // A single letter proves that claiming r1 again did not pay twice.
        visit.InRealm(_ => Assert.Single(visit.Guest.Belongings.Mail));
    });

    [Fact]
    public void A_garbled_site_leaves_the_ladder_veiled_until_it_is_opened_again() => Play(async visit =>
    {
        await visit.Arrange("level 40", "topup 60");
        var troubles = GameServers.OwnRealm!.Site.Troubles;
        troubles.Garbled = true;
        var ladder = await visit.OpenLadder();
        var source = QelCumulativeWindow.Instance!.Src;
        // Even an unreadable answer must end the claim, or the wait below would never finish.
        source.Claim("r5");
        await visit.Game.Until(() => !source.Claiming);
        Assert.Equal((true, "—"), (ladder["cm_veil"].IsShown, ladder.Text("cm_totalv")));

        await ladder.Click("cm_topup");
        Assert.Equal($"{GameSite.Home}/shop", Browser.LastOpened);

        // Mending the site changes nothing in the open window; the total is read anew when the
        // ladder is opened again.
        troubles.Garbled = false;
        await ladder.Click("cm_x");
        await visit.OpenLadder();
        await ladder.Says("cm_totalv", "₱60");
    });

    [Fact]
    public void The_realm_the_categories_the_badges_the_ladder_and_the_quest_book_agree() => Play(async visit =>
    {
        // Both tables arrive from the realm after the visit begins, and the lookups below fail on
        // titles that are not known yet.
        await visit.Game.Until(() => QelTitleQuests.Instance!.Known && QelConquerors.Instance!.Known);
        var titles = SelvaneAchievements.Instance!.achivments;
        var categories = QelLedgerWindow.Instance!.categories!;
        Assert.All(QelTitleBadges.All, badge => Assert.NotNull(QelTitleBadges.ArtOf(badge)));
        Assert.All(titles, title => Assert.NotNull(QelTitleBadges.For(title.name)));

        // Looks the ids up in their own order, so the ladder must list the same titles with the
        // same amounts in the same sequence. Single also fails on a missing or doubled id.
        var rungs = categories.specialTitleIds.Select(id => titles.Single(title => title.id == id));
        Assert.Equal(rungs.Select(title => (title.name, (double)title.max)),
            QelCumulativeWindow.Ladder.Select(rung => (rung.title, rung.amount)));
        // Pairs quest titles with chain quests by position, so both lists have to follow the order
        // of the quest book's line.
        var quests = categories.scrollQuestTitleIds.Select(id => QelTitleQuests.Instance!.For(id)!.questTitle)
            .Zip(QelTitleQuests.Instance!.ChainQuests());
        Assert.Equal(quests, QelQuestBook.Line("title").Select(quest => (quest.title, quest.dbId)));
        // The ids stand in twos, a title and the one that follows it. An odd number of ids would
        // fail on the last chunk.
        Assert.All(categories.conquerorTitleIds.Chunk(2), pair => Assert.Equal(pair[0], QelConquerors.Instance!.For(pair[1])!.prereq));

        foreach (var title in titles)
        {
            // A title without metadata is expected to give no bonuses at all, which is why null
            // becomes an empty list.
            var stats = categories.GetMetadata(title.id)?.stats.Select(stat => (stat!.statName!, stat.value)) ?? [];
            Assert.Equal(stats, BonusesBy(visit, title.name));
        }
    });

    /// <summary>
    /// Finds what a title gives by weighing the guest before and after it is granted. Both
    /// weighings and the grant share one call into the realm, and the result is read straight
    /// after, so InRealm must have finished by then.
    /// </summary>
    static IEnumerable<(string, int)> BonusesBy(Visit visit, string title)
    {
        Realm.Weighing before = new(visit.Guest), after = new(visit.Guest);
        visit.InRealm(world =>
        {
            world.Raise(before);
            world.Try(visit.Guest, $"title {title}");
            world.Raise(after);
        });
        // Takes out what the guest already had, including bonuses left by titles granted in
        // earlier calls, so only the new ones remain.
        foreach (var bonus in before.Bonuses) after.Bonuses.Remove(bonus);
        return after.Bonuses;
    }
}
