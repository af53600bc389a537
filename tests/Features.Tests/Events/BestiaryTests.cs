/*
 * Checks the bestiary from its printed tables to the window that shows them. The tables come from
 * a game resource and are compared with what the realm really drops. The network side is driven
 * with Want, WantMore and Tick, which ask for a boss's drops and gather them page by page, and is
 * then fed odd replies by hand or left without an answer. Two tests work through the open window
 * itself, by wheel and by search field.
 */
using Qel;
using static Qel.QelBestiaryWindow;

namespace Tests.Calendar;

public class BestiaryTests
{
    /// <summary>
    /// The resource is parsed anew on each use, so two calls give different Boss objects for the
    /// same boss. Null entries in the list are skipped.
    /// </summary>
    static IReadOnlyList<Boss> Printed => [.. Json.Read<Doc>(Resources.Load<string>("QelBestiary")!).bosses.OfType<Boss>()];

    /// <summary>
    /// Single throws when a name is missing or printed twice, so a renamed boss fails here and not
    /// in a later assertion.
    /// </summary>
    static Boss Find(string name) => Printed.Single(boss => boss.name == name);

    [Fact]
    public void The_printed_tables_are_those_by_which_the_realm_drops() => Visit.ToTheYard(visit =>
    {
        visit.InRealm(static world =>
        {
            var bestiary = world.Get<Realm.Bestiary>();
            foreach (var boss in Printed)
            {
                var creature = world.Book.Find("creatures", boss.template)!;
                // The chance is cast to float because the printed one is a float; otherwise equal
                // odds could differ in their last digits. The sequences are compared in order, so
                // the printed rows must also follow the realm's order.
                var dropped = bestiary.DropsOf(creature)
                    .Select(static drop => (drop.Item.Id, drop.Item.Name, (float)drop.Chance, drop.Least, drop.Most));
                Assert.Equal(creature.Name, boss.name);
                Assert.Equal(dropped, boss.drops.Select(static drop => (drop.item, drop.name, drop.chance, drop.min, drop.max)));
            }
        });
        return Task.CompletedTask;
    });

    [Fact]
    public void A_long_table_comes_page_by_page() => Visit.ToTheYard(async visit =>
    {
        var king = Find("The Drowned King");
        QelBestiaryNet.Want(king);
        await visit.Answered();
        // The first answer brings 30 of 74 rows, and at 30 a page that makes three pages, the last
        // with 14.
        Assert.Equal((30, 74, 3), (QelBestiaryNet.DropsOf(king).Count, QelBestiaryNet.For(king)!.Total, QelBestiaryNet.For(king)!.Pages));
        // Four more turns are taken though only two pages are left. The surplus ones must neither
        // add rows nor repeat them, as the comparison after the loop shows.
        for (var page = 1; page < 5; page++)
        {
            QelBestiaryNet.WantMore(king);
            await visit.Game.Seconds(0.6);
            QelBestiaryNet.Tick();
            await visit.Answered();
        }
        Assert.Equal(king.drops.Select(static drop => drop.item), QelBestiaryNet.DropsOf(king).Select(static drop => drop.item));
    });

    [Fact]
    public void Whoever_reads_on_is_shown_the_whole_table() => Visit.ToTheWorld(async visit =>
    {
        QelBestiaryWindow.Open();
        var book = await visit.Opened<QelBestiaryWindow>();
        await book.Click("bs_tab_world");
        await visit.Answered();
        var drops = (ListView)book["bs_drops"];
        await visit.Game.PointAt(drops);
        // The list grows as it is scrolled. The limit of 60 turns makes a list that stops growing
        // fail the assertion below instead of looping for ever.
        for (var turn = 0; turn < 60 && drops.Items!.Count < 74; turn++)
        {
            await visit.TurnWheel(-3);
            await visit.Game.Seconds(0.2);
        }
        Assert.Equal((74, false), (drops.Items!.Count, QelBestiaryNet.GaveUp));
    });

    [Fact]
    public void The_cross_in_the_search_clears_it_and_leaves_the_book_open() => Visit.ToTheWorld(async visit =>
    {
        QelBestiaryWindow.Open();
        var book = await visit.Opened<QelBestiaryWindow>();
        await visit.FillIn(book["bs_search"], "king");
        await book.Click("bs_searchx");
        Assert.Equal(("", true), (((TextField)book["bs_search"]).Value, QelBestiaryWindow.IsOpen));
    });

    [Fact]
    public void Pages_that_come_late_twice_or_from_other_tables_do_no_harm() => Visit.ToTheYard(async visit =>
    {
        // The fifth field is the chance in ten-thousandths: 250 gives 0.025, and 20000 is capped
        // at 1. The sixth is the least amount, where 0 is raised to 1.
        const string Good = "7|Nail|x|3|250|0|4|v", Other = "8|Oath||4|20000|1|1|";
        // The key leaves out zeros, keeps a repeated id once and sorts the rest, so the order in
        // which a boss lists its ids does not matter.
        var boss = new Boss { tids = [1207, 0, 1203, 1207], template = 5 };
        Assert.Equal("1203,1207", QelBestiaryNet.Key(boss));

        // A second page that comes before the first has nothing to follow, so it is dropped.
        await Hear(page: 1, Good);
        Assert.Null(QelBestiaryNet.For(boss));
        // Only the first and last rows survive. Between them are a row with too few fields, one
        // with item 0, one with no chance and an empty one.
        await Hear(page: 0, $"{Good};9|Short|x|3|250|1;0|None||1|9|1|1|;5|Never||1|0|1|1|;;{Other}");
        await Hear(page: 1, Other);
        // The same page again adds nothing. The two rows of item 8 below come from one on each
        // page, not from this repeat.
        await Hear(page: 1, Other);
        Assert.Equal([(7, 0.025f, 1, 4), (8, 1f, 1, 1), (8, 1f, 1, 1)],
            QelBestiaryNet.DropsOf(boss).Select(static drop => (drop.item, drop.chance, drop.min, drop.max)));

        // A reply with another version empties what was gathered, even though it speaks of other
        // tables, so pages of two versions are never mixed.
        await Hear(page: 0, Good, version: 6, key: "9");
        Assert.Null(QelBestiaryNet.For(boss));

        Task Hear(int page, string rows, long version = 5, string key = "1203,1207") => visit.Hear("qelBest.drops", new()
        {
            ["req"] = -5, ["tids"] = key, ["page"] = page, ["pages"] = "3", ["ver"] = version, ["rows"] = rows,
        });
    });

    [Fact]
    public void A_silent_server_is_not_asked_again() => Visit.ToTheYard(async visit =>
    {
        // The realm's answer to the coming request is lost. After 3.2 seconds and a Tick the
        // client gives up, and asking for another boss then sends nothing, so one request is
        // overheard in all.
        await visit.Try("drop");
        var asked = visit.Overhear(static request => request.Contains("BESTIARY"));
        QelBestiaryNet.Want(Find("Mire"));
        await visit.Game.Seconds(3.2);
        QelBestiaryNet.Tick();
        Assert.True(QelBestiaryNet.GaveUp);
        QelBestiaryNet.Want(Find("Temple lion"));
        await visit.Answered();
        Assert.Single(asked);
    });

    /// <summary>
    /// From 0.995 up a drop is certain, down to 0.095 it is a rounded percentage, and below that it
    /// is one in so many: 1 / 0.0949 is about 10.5 and gives 11. The half in 12.5 goes to the even
    /// 12. A chance of 0 has no text.
    /// </summary>
    [Theory]
    [InlineData(1, "ALWAYS"), InlineData(0.995f, "ALWAYS"), InlineData(0.994f, "99%"), InlineData(0.125f, "12%"), InlineData(0.095f, "10%")]
    [InlineData(0.0949f, "1 IN 11"), InlineData(0.0025f, "1 IN 400"), InlineData(0, "")]
    public void Chances_are_said_as_people_say_them(float chance, string text) => Assert.Equal(text, Odds(chance));
}
