/*
 * Checks the player-killing rules and the karma board by playing them through in a running game.
 * Apart from the theory on tribe names, each test hands a script to Visit.ToTheWorld, which
 * supplies the visit that sends commands, moves the player and reads the windows. QelPk and
 * QelServerClock hold static state that the scripts read or feed, so a script first brings the
 * world into the state it needs and waits for the effect to show before it goes on.
 */
using Qel;
using Selvane;

namespace Tests.Parties;

public class KarmaTests
{
    /// <summary>
    /// The lookup has to bear a leading space and a plural, as " Devas" gives "deva", and a key
    /// need not resemble the name, as "Nagas" gives "zivu". An empty name gives null, not a
    /// fallback key.
    /// </summary>
    [Theory]
    [InlineData("Kinnara", "kimnara"), InlineData(" Devas", "deva"), InlineData("Yaksha", "yaksa"), InlineData("Nagas", "zivu"), InlineData("", null)]
    public void A_tribe_has_its_face_however_it_is_spelt(string race, string? key) => Assert.Equal(key, Tribes.TribeKey(race));

    [Fact]
    public void The_wanted_find_themselves_and_the_next_character_does_not() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("karma 100");
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        QelKarmaBoardWindow.Open("nonsense");
        await visit.Game.Until(() => visit.KarmaBoard.Need("kb_rows").Children.Count == 1);
        string[] line = [.. visit.KarmaBoard.Need("kb_me").FindAll<Label>().Select(label => label.Text)];
        Assert.Equal(["1", "YOU", "Clears in 2 h", "100", "RED"], line);
        // One set of r0 keys goes with num 1, and Single below fails on any other number of rows.
        // Tribe 1 must come out as "Deva", and the map without its "Qel_" and with its words
        // apart.
        await visit.Hear("qelPk.board", new() { ["board"] = "justice", ["num"] = 1, ["r0Tribe"] = 1, ["r0Map"] = "Qel_ZivuVillage" });
        Assert.Equal(("Deva", "Zivu Village"), QelPk.LastBoard(QelPk.Justice)!.rows.Select(row => (row.tribe, row.map)).Single());
        await visit.ChangeCharacter("Bea");
        Assert.Null(QelPk.LastBoard(QelPk.Wanted));
    });

    [Fact]
    public void PK_mode_is_refused_in_town_marks_the_attacker_outside_and_ends_at_the_return() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 30");
        await visit.GoTo("Qel_MainWorld", "Market");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        QelPk.SetMode(true);
        await visit.Game.Until(() => visit.Told(EVENTS.ERROR_MESSAGE).Any(told => told[0] == "You can't fight in a town"));

        await visit.GoTo("Qel_MainWorld", "Ring");
        var ana = await visit.MeetCompanion("Ana");
        QelPk.SetMode(true);
        await visit.Game.Until(() => ana.CheckBooleanProperty("attackable"));
        // A player who can be attacked may still be picked by hand, but auto play has to pass her
        // over.
        Assert.Equal((false, true), (QelPk.SkipAutoPick(ana, autoPlay: false), QelPk.SkipAutoPick(ana, autoPlay: true)));
        await visit.Attack(ana);
        await visit.Game.Until(() => QelPk.State == QelPk.Purple);

        // Nothing here calls SetMode(false): walking back into town must itself end the mode and
        // the mark on Ana.
        await visit.GoTo("Qel_MainWorld", "Market");
        await visit.Game.Until(() => !QelPk.On && !ana.CheckBooleanProperty("attackable"));
    });

    [Fact]
    public void A_truce_is_declared_once_for_each_entry() => Visit.ToTheWorld(async visit =>
    {
        // The arrival has to settle before the counter is attached, or a request from it could be
        // counted as a truce.
        await visit.Game.Seconds(3);
        await visit.Answered();
        var asked = 0;
        visit.Guest.Asks += request => asked += request == "faction.UPDATE_PVP_STATE" ? 1 : 0;
        var zone = SceneObject.Build("Truce", place =>
        {
            place.Add<BoxCollider>(room => (room.Size, room.IsTrigger) = (Vector3.One * 6, true));
            place.Add<PvPRegionClientOff>();
        });
        // The box is moved instead of the player. At 0 it surrounds the player, and 50 up its 6
        // units are far out of reach. The counts 1, 1, 2 show that leaving sends no request and
        // that coming back sends a second one.
        foreach (var (away, declared) in new[] { (0, 1), (50, 1), (0, 2) })
        {
            zone.Position = visit.Player.Position + Vector3.Up * away;
            await visit.Game.Seconds(2);
            await visit.Answered();
            Assert.Equal(declared, asked);
        }
    });

    [Fact]
    public void The_veil_counts_feathers_that_come_while_it_is_up() => Visit.ToTheWorld(async visit =>
    {
        await visit.Die();
        await visit.Try("give \"H.Q. Silfrijan\" 2");
        await visit.Game.Until(() => visit.Veil.Need("ov_tier_502611").FindByClass<Label>("tier__n")!.Text == "H.Q. SILFRIJAN  x2");
    });

    [Fact]
    public void The_purple_mark_and_the_arena_rule_go_by_the_servers_calendar() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => QelServerClock.Known && GameWindow.IsWorldReady);
        // The two days fall on a Saturday and a Monday, and the arena rule is expected on the
        // Monday.
        foreach (var (day, hasArenaRule) in new[] { (3, false), (5, true) })
        {
            QelServerClock.FeedForProbe(new(2026, 10, day), tzOffsetMin: 0, resetHour: 0);
            // The end is set after the clock is fed, because NowMs follows the fed time. 90,000 ms
            // ahead must read as 90 seconds, and the tolerance of 1 covers the time that passes in
            // between.
            visit.Player.SetProperty("qelPurpleEnd", QelServerClock.NowMs + 90_000);
            Assert.Equal(90, QelPk.PurpleLeft(), tolerance: 1);
            QelKarmaBoardWindow.Open(QelPk.Wanted);
            await visit.Painted();
            Assert.Equal(hasArenaRule, visit.KarmaBoard.Need("kb_arena_rule").Displayed);
        }
    });
}
