/*
 * Checks that a player run by the realm looks to the client like any other, and that the realm's
 * clock keeps step with the game's. The tests act on the realm directly through
 * GameServers.OwnRealm, then wait for the client to show the result.
 */
using Qel;
using Selvane;

namespace Tests.World;

/// <summary>The realm's own players, and the realm's time, as a real client meets them.</summary>
public class CompanionTests
{
    [Fact]
    public void A_companion_is_seen_and_heard_as_any_player_is() => Visit.ToTheWorld(async visit =>
    {
        var ana = GameServers.OwnRealm!.World.Companion("Ana");
        await visit.Game.Until(() => visit.World.GetObjectNode(ana.Id) is { CreatedGo: true });
        var seen = visit.World.GetObjectNode(ana.Id)!;
        Assert.Equal(("Ana", ObjectNodeType.User, ana.Level), (seen.Name, seen.ObjectType, (int)seen.GetProperty("level")));

        visit.Listen(EVENTS.CHAT_MSG_SAY);
        ana.Speak("Well met.");
        NetworkAPI.SendCommMessage("And you.");
        await visit.Answered();
        Assert.Equal([("Well met.", "Ana"), ("And you.", "Ann")], visit.Told(EVENTS.CHAT_MSG_SAY).Select(line => (line[0], line[1])));
        Assert.Equal("And you.", ana.Heard.Last(heard => heard.Type == Realm.MessageType.Chat).Text);

        NetworkAPI.SendTargetedCommand(visit.Player.Oid, "/try as Ana follow");
        NetworkAPI.SendTargetedCommand(visit.Player.Oid, "/try go Yard Market");
        await visit.Game.Until(() => seen.Position.Z > 14, 10);
        // Ana gets two seconds to catch up; the range then demands that she stands near the player
        // but not on the same spot.
        await visit.Game.Seconds(2);
        Assert.InRange(Vector3.Distance(seen.Position, visit.Player.Position), 1, 3.5f);

        ana.Leave();
        await visit.Game.Until(() => visit.World.GetObjectNode(ana.Id) is null);
    });

    [Fact]
    public void The_realms_time_passes_with_the_frames() => Visit.ToTheWorld(async visit =>
    {
        var clock = GameServers.OwnRealm!.World.Clock;
        var before = clock.Now;
        var game = Clock.UnscaledTime;
        await visit.Game.Seconds(60);
        // The game counts seconds and the realm milliseconds, hence the factor: 60 seconds must
        // give about 60,000, within 2.
        Assert.Equal((Clock.UnscaledTime - game) * 1000, clock.Now - before, 2.0);
        Assert.Equal(Clock.UtcNow, clock.Calendar, TimeSpan.FromSeconds(0.1));
    });
}
