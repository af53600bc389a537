/*
 * Checks event gifts, the battle pass and the announcements of events against a running realm. The
 * tests wait until the client knows its state, bring the character to a known point with realm
 * commands, then act through QelEvGift or QelBattlePass and compare the client with what the realm
 * answered. Overheard requests show that an impatient second press sends nothing. Changing
 * character shows that nothing is carried over from the one before. The Words theories need no
 * realm and only turn refusal codes into sentences.
 */
using Qel;
using Selvane;

namespace Tests.Calendar;

public class GiftAndPassTests
{
    /// <summary>
    /// The event's id as the gift calls know it; the realm's own calls take the same id as a
    /// number.
    /// </summary>
    const string Lamps = "1";

    /// <summary>
    /// The realm needs its events and its season before the player arrives, which is why they are
    /// set up in Prepare and not in the tests.
    /// </summary>
    static readonly Arrival inSeason = new()
    {
        Prepare = static world =>
        {
            world.Inhabit<Realm.Events>();
            world.Inhabit<Realm.BattlePass>();
        },
    };

    [Fact]
    public void A_gift_is_taken_once_a_day_however_often_it_is_pressed() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(static () => QelEvGift.Known);
        await visit.Arrange("level 10");
        // Other gifts may be waiting too, so the test compares with this count and not with a
        // fixed number.
        var waiting = QelEvGift.Waiting;
        var claims = visit.Overhear(static asked => asked.Contains("EVGIFT"));
        QelEvGift.Claim(Lamps);
        // The second press comes before the answer to the first. The claim under way must hold it
        // back, so a single request is overheard.
        QelEvGift.Claim(Lamps);
        Assert.True(QelEvGift.IsClaiming(Lamps));
        await visit.Answered();
        Assert.Single(claims);
        Assert.Equal((1, true, waiting - 1, false),
            (QelEvGift.Of(Lamps)!.days, QelEvGift.Of(Lamps)!.today, QelEvGift.Waiting, QelEvGift.IsClaiming(Lamps)));
        Assert.Equal(5, Inventory.Instance!.GetCountOfItem(1301));

        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Now the claim is no longer under way but the gift has been taken today, so pressing
        // again ends in one message and the count stays as it was.
        QelEvGift.Claim(Lamps);
        await visit.Answered();
        Assert.StartsWith("Today's gift is already yours.", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
        // A day later the same gift waits again, and the count is back where it began.
        await visit.Arrange("days 1");
        Assert.Equal((waiting, false), (QelEvGift.Waiting, QelEvGift.IsClaiming(Lamps)));

        await visit.ChangeCharacter("Bela");
        // The check comes straight after the change, perhaps before the new character's gifts are
        // known. No entry and zero days are both right; the first character's 1 would be wrong.
        Assert.Equal(0, QelEvGift.Of(Lamps)?.days ?? 0);
        await visit.Game.Until(static () => QelEvGift.Known);
    }, inSeason);

    /// <summary>
    /// A refusal without a level in its detail falls back to a general sentence, and a success has
    /// no words.
    /// </summary>
    [Theory]
    [InlineData("Level", "30", "Reach level 30 first."), InlineData("Level", "", "Reach a higher level first."), InlineData("Ok", "", "")]
    public void A_refused_gift_says_why(string reason, string detail, string line) => Assert.Equal(line, QelEvGift.Words(reason, detail));

    [Fact]
    public void The_season_is_known_with_its_rewards_and_a_claim_is_sent_once() => Visit.ToTheWorld(async visit =>
    {
        QelBattlePass.EnsureAttached();
        // A season without rewards is not enough, so the wait goes on until the first step has its
        // free one.
        await visit.Game.Until(static () => QelBattlePass.Season is { track: [{ free: not null }, ..] });
        await visit.Arrange("pass points 1700");
        var season = QelBattlePass.Season!;
        // 1700 points reach level 3, so three free rewards wait and the fourth step is not ready.
        // The empowered track stays shut.
        Assert.Equal((30, 3, 3, "Kala Ratri"), (season.levels, season.level, season.waiting, season.prize?.name));
        Assert.Equal([true, true, true, false], season.track.Take(4).Select(static step => step.free!.ready));
        Assert.DoesNotContain(season.track, static step => step.empowered!.ready);

        var claims = visit.Overhear(static asked => asked.Contains("BATTLEPASS"));
        // Claim counts levels from 1 and the track from 0, so level 2 is track[1] below. The
        // repeated call must send nothing.
        QelBattlePass.Claim(2, empoweredTrack: false);
        QelBattlePass.Claim(2, empoweredTrack: false);
        await visit.Answered();
        Assert.Single(claims);
        Assert.Equal((true, 2), (QelBattlePass.Season!.track[1].free!.claimed, QelBattlePass.Waiting));

        await visit.ChangeCharacter("Bela");
        await visit.Game.Until(static () => QelBattlePass.Season is { track: [{ free: not null }, ..] });
        // The new character starts at level 1 with that level's reward waiting, and the claim made
        // by the other one must not show.
        Assert.Equal((1, 1, false), (QelBattlePass.Level, QelBattlePass.Waiting, QelBattlePass.Season!.track[1].free!.claimed));
    }, inSeason);

    [Fact]
    public void An_order_at_an_old_price_is_offered_again_at_the_new_one() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Dovoz 1000", "pass");
        QelBattlePass.OfferBuyLevels();
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(static () => QelOverlay.IsAsking);
        // The price changes while the question with the old one is on the screen, and the client
        // is not the one who asked for it.
        visit.InRealm(world => world.Try(visit.Guest, "pass price 75"));
        await visit.Game.Press(Key.Return);
        await visit.Answered();
        await visit.Game.Until(static () => QelOverlay.IsAsking);
        // The refused order leads to a new question, the client has learned the new price, and
        // nothing has been charged yet.
        Assert.Equal((75, 1000), (QelBattlePass.LevelPrice, QelBattlePass.Dovoz));

        var level = QelBattlePass.Level;
        // The renewed offer takes two presses again, one for the offer and one for its question.
        // One level at 75 leaves 925 of 1000.
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(static () => QelOverlay.IsAsking);
        await visit.Game.Press(Key.Return);
        await visit.Answered();
        Assert.Equal((level + 1, 925), (QelBattlePass.Level, QelBattlePass.Dovoz));
    }, inSeason);

    /// <summary>
    /// A usable number goes into the sentence, with a comma at the thousands. Zero or text that is
    /// no number gives the sentence without it.
    /// </summary>
    [Theory]
    [InlineData("NoDovoz", "1200", "You need 1,200 Dovoz."), InlineData("NoDovoz", "0", "You don't have enough Dovoz.")]
    [InlineData("NotReached", "7", "Reach level 7 first."), InlineData("NotReached", "x", "Reach that level first.")]
    [InlineData("Failed", "item", "This reward isn't ready yet. Try again later."), InlineData("ok", "", "")]
    public void A_refused_claim_says_why(string reason, string detail, string line) => Assert.Equal(line, QelBattlePass.Words(reason, detail));

    [Fact]
    public void Only_what_begins_after_the_players_coming_is_announced() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.ADMIN_MESSAGE);
        // The same command starts an event and, given again, ends it. Lamps was already running
        // when the player came, so of these two commands only the one for Lions is announced.
        await visit.Try("event Lions");
        await visit.Try("event Lamps");
        Assert.Equal("Hour of the Lions has started!", Assert.Single(visit.Told(EVENTS.ADMIN_MESSAGE))[0]);

        // The override is matched without regard to case, while {name} is filled with the event's
        // own spelling. Without it the end of an event goes unannounced.
        Scenes.FindComponent<GlobalEventAnnouncer>()!.overrides.Add(new() { eventName = "hour of the LIONS", endMessage = "{name} is over." });
        await visit.Try("event Lions");
        Assert.Equal("Hour of the Lions is over.", Assert.Single(visit.Told(EVENTS.ADMIN_MESSAGE))[0]);
    }, new() { Prepare = static world => world.Get<Realm.Events>().SetRunning(1, on: true) });
}
