/*
 * Checks how portal entries turn into what a traveller is told: whether an entry is open and why
 * not, which item pays for a journey, how the question reads, and which object is asked. Rules
 * that need no world run through WithoutAWorld, with the level, faction and carried items supplied
 * by static probes that a test sets before it asks. Rules that hang on running events, the present
 * map or the admin level run in a visit to the world. The number, name and chance formatters are
 * called directly.
 */
using Qel;
using Selvane;
using static Qel.QelAtlasWindow;

namespace Tests;

/// <summary>What the atlas makes of an entry of the portal configuration.</summary>
public class AtlasRuleTests
{
    const int Pass = 1, BoundPass = 2, Book = 3;

    /// <summary>
    /// The null entry is there to be skipped. The book is the option that is not consumed, and
    /// internalName is the key under which a pick is stored in Preferred.
    /// </summary>
    static PortalEntry OnPassOrBook => new()
    {
        internalName = "Hill|top",
        options =
        [
            new() { itemId = Pass, itemName = "Pass" }, null, new() { itemId = BoundPass, itemName = "Pass (Soulbound)" },
            new() { itemId = Book, itemName = "Atlas", consumed = false },
        ],
    };

    /// <summary>
    /// Ids count up from 1 in the order of the names, so they overlap with Pass, BoundPass and
    /// Book: carrying Pass and BoundPass also means holding the first two keys.
    /// </summary>
    static PortalEntry OnKeys(params string[] names) => new()
    {
        allRequired = true, options = [.. names.Select((name, index) => new PortalTravelOption { itemId = index + 1, itemName = name })],
    };

    /// <summary>
    /// An id that is passed twice counts as two pieces.
    /// </summary>
    static void Carry(params int[] items) => ProbeItemCount = item => items.Count(carried => carried == item);

    /// <summary>
    /// Runs a synchronous test inside a game without a screen. The level starts at 1, so a test
    /// that is not about levels need not set one.
    /// </summary>
    static void WithoutAWorld(Action test) => Game.Play(_ =>
    {
        ProbeLevel = 1;
        test();
        return Task.CompletedTask;
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(global::Client).Assembly] });

    /// <summary>
    /// Each row meets one more condition than the rows that fail on the level, which shows the
    /// order: level, then faction, then event. Both ends of the level range are allowed, as 20 and
    /// 10 get past it. The short word names only the lower limit to those below it, but the whole
    /// range to those above.
    /// </summary>
    [Theory]
    [InlineData(0, 9, "Needs LV 10 - 20 - you are Level 0", "NEEDS LV 10")]
    [InlineData(21, 9, "Needs LV 10 - 20 - you are Level 21", "FOR LV 10 - 20 ONLY")]
    [InlineData(20, 9, "Only Vishnu may enter", "VISHNU ONLY")]
    [InlineData(10, 10, "Closed now · opens at the Lamp Festival", "CLOSED NOW")]
    public void The_first_condition_that_fails_is_the_reason(int level, int faction, string reason, string word) => WithoutAWorld(() =>
    {
        var entry = new PortalEntry { minLevel = 10, maxLevel = 20, requiredFactionId = 10, globalEventName = "Lamp Festival" };
        ProbeLevel = level;
        ProbeFaction = faction;
        Assert.False(EntryOpen(entry, out var why));
        Assert.Equal((reason, word), (why, LockWord(entry)));
    });

    /// <summary>
    /// Weekdays are found anywhere in a name and in any case, and are listed from Monday to Sunday
    /// whatever order they came in. Without a weekday the names themselves are joined, with empty
    /// and repeated ones dropped, and "event" is not added to a name that already ends in it. The
    /// null gate put in front must do no harm.
    /// </summary>
    [Theory]
    [InlineData("opens Mondays & Fridays", "War on friday", "Monday war")]
    [InlineData("opens Mondays, Fridays & Sundays", "Sunday, Friday and Monday")]
    [InlineData("opens at the Siege / Raid event", "Siege", "", "Raid", "Siege")]
    [InlineData("opens at the Great Event", "Great Event")]
    public void A_schedule_is_read_from_the_names_of_its_events(string text, params string[] events) =>
        Assert.Equal(text, OpensText(new() { globalEvents = [null, .. events.Select(name => new GlobalEventGate { eventName = name })] }));

    [Fact]
    public void Any_one_of_an_entrys_events_opens_it_by_id_or_by_name() => Visit.ToTheWorld(async visit =>
    {
        // byId carries a name that does not match, so only its gate's id can open it. The gate of
        // byNothing is left at its defaults and must not match a running event.
        PortalEntry byName = new() { globalEventName = "night of a thousand LAMPS" },
            byId = new() { globalEventName = "Other", globalEvents = [new() { eventId = 1 }] },
            byNothing = new() { globalEvents = [new()] };
        Assert.False(byName.IsOpenNow() || byId.IsOpenNow());
        await visit.Try("event Lamps");
        Assert.Equal((true, true, false), (byName.IsOpenNow(), byId.IsOpenNow(), byNothing.IsOpenNow()));
    });

    /// <summary>
    /// With nothing carried the first option is named. Without a pick, the kept Book goes before
    /// the Pass that would be used up. The pick "Pass" also covers "Pass (Soulbound)", hence
    /// BoundPass in the fourth row; in the last row neither is carried, so the pick gives way to
    /// the Book.
    /// </summary>
    [Theory]
    [InlineData(null, Pass)]
    [InlineData(null, BoundPass, BoundPass)]
    [InlineData(null, Book, Pass, Book)]
    [InlineData("Pass", BoundPass, BoundPass, Book)]
    [InlineData("Pass", Book, Book)]
    public void A_journey_travels_on_the_pick_then_on_what_is_kept_then_on_what_is_used_up(string? pick, int chosen, params int[] carried) =>
        WithoutAWorld(() =>
        {
            Carry(carried);
            if (pick is not null) Preferred["Hill|top"] = pick;
            Assert.Equal(chosen, ChooseOption(OnPassOrBook)!.itemId);
        });

    [Fact]
    public void The_question_says_what_is_carried_and_leaves_out_what_cannot_be_counted() => WithoutAWorld(() =>
    {
        // Nothing has been said about carried items yet, so the question leaves out the count and
        // the entry passes as available.
        var keys = OnKeys("Gate Key A", "Gate Key B", "Gate Key C");
        Assert.Equal("Travels on all three Gate Keys.", Asked(keys));
        Assert.True(DestAvailable(keys, out _));

        // One Pass and two soulbound ones add up to 3, since both are the same thing to the
        // traveller. For the keys the same ids mean A and B without C, and the second B does not
        // make up for it: 2 of 3.
        Carry(Pass, BoundPass, BoundPass);
        Assert.Equal("Travels on a Pass, used up on the way. You carry 3.", Asked(OnPassOrBook));
        Assert.Equal("Travels on all three Gate Keys. You carry 2 of 3. You need all three to make this journey.", Asked(keys));
        // The Gate Keys are called by the beginning that their names share. Sun Key and Moon Key
        // share no beginning, so they are just "pieces".
        Assert.Equal("Travels on all two pieces. You carry 2 of 2.", Asked(OnKeys("Sun Key", "Moon Key")));
        Assert.Equal((false, "Needs all three"), (DestAvailable(keys, out var why), why));
        Carry(Book);
        Assert.Equal("Travels on an Atlas, which you keep. You carry 1.", Asked(OnPassOrBook));

        static string? Asked(PortalEntry entry) => TravelQuestion(new("Hills", entry)).message;
    });

    [Fact]
    public void Only_categories_of_nothing_but_world_places_are_regions() => WithoutAWorld(() =>
    {
        // An instanceId or an internalName makes an entry a world place; room has neither, and one
        // such entry rules out its whole category. Hills is listed once although it comes twice,
        // null and empty categories drop out, and Sarvatoda appears under its display name Dragon
        // Grave.
        PortalEntry world = new() { instanceId = 7 }, named = new() { internalName = "Hill|top" }, room = new();
        PortalCategory Of(string name, params PortalEntry?[] entries) => new() { categoryName = name, entries = [.. entries] };
        Resources.Add(PortalAssetPath, new PortalConfig
        {
            categories =
            [
                Of("Hills", world, null, named), Of("Mixed", world, room), null, Of("Empty"), Of("Sarvatoda", world), Of("Hills", world),
            ],
        });
        Assert.Equal(["Hills", "Dragon Grave"], WorldRegions());
    });

    [Fact]
    public void The_object_that_is_asked_depends_on_whether_the_player_is_on_that_map_already() => Visit.ToTheWorld(visit =>
    {
        // The part before the bar is the map that the entry leads to. For another map
        // interactiveObjectID or crossId is taken, for the map the player stands on profileId or
        // sameId, and an option's ids go before the entry's.
        PortalEntry Leading(string to) => new() { internalName = $"{to}|gate", interactiveObjectID = 1, profileId = 2 };
        var option = new PortalTravelOption { crossId = 3, sameId = 4 };
        Assert.Equal((1, 3), (PickObjectId(Leading("Shambala"), null), PickObjectId(Leading("Shambala"), option)));
        Assert.Equal((2, 4), (PickObjectId(Leading("yard"), null), PickObjectId(Leading("yard"), option)));
        // Without a crossId the option falls back on its sameId, even for another map.
        Assert.Equal(4, PickObjectId(Leading("Shambala"), new() { sameId = 4 }));
        return Task.CompletedTask;
    });

    /// <summary>
    /// The first two rows differ in category only by case, so it is the name that keeps the Huge
    /// Forge visible to all.
    /// </summary>
    [Theory]
    [InlineData("Forge", "Huge Forge", true)]
    [InlineData("forge", "Back Room", false)]
    [InlineData("Ruzize", "Camp", false)]
    public void Some_places_are_for_game_masters_only(string category, string name, bool isForAll) => Visit.ToTheWorld(async visit =>
    {
        var place = new Place(category, new() { displayName = name });
        Assert.Equal(isForAll, Shown(place));
        await visit.Try("admin 3");
        Assert.True(Shown(place));
    });

    /// <summary>
    /// The unit is chosen before rounding, so 999,999 becomes 1000K and not 1M. Negative numbers
    /// are left as they are.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1500, "1.5K")]
    [InlineData(999_999, "1000K")]
    [InlineData(2_500_000, "2.5M")]
    [InlineData(-5000, "-5000")]
    public void Large_numbers_are_shortened(long number, string text) => Assert.Equal(text, Short(number));

    /// <summary>
    /// Underscores count as spaces, and the dungeon's words go even when written as one. A long
    /// name comes down to its last word, and a name that would lose everything is kept.
    /// </summary>
    [Theory]
    [InlineData("Vuded_Boss_Chest", "BOSS CHEST")]
    [InlineData("Vudeddungeon Vault", "VAULT")]
    [InlineData("The very deepest vault", "VAULT")]
    [InlineData("Vuded", "VUDED")]
    public void A_loot_table_loses_its_dungeons_name(string name, string text) => Assert.Equal(text, ShortPool(name, "Vuded Dungeon"));

    /// <summary>
    /// The result is chance times share for a single roll; the rolls are only mentioned. In the
    /// last row 80% of 33.3% is 26.64%, shown as 27%.
    /// </summary>
    [Theory]
    [InlineData(50, 1, 1f, "50% × 1%  =  0.5%")]
    [InlineData(5, 1, 2.4f, "5% × 2.4%  =  0.12%")]
    [InlineData(80, 2, 33.3f, "80% × 33%  (2 rolls)  =  27%")]
    public void The_smaller_a_chance_the_more_decimals_it_has(int chance, int rolls, float share, string text) =>
        Assert.Equal(text, ChanceText(new("", "", "", chance, rolls, []), new(1, 1, 1, share)));
}
