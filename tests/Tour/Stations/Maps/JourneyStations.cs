/*
 * Plays journeys through the world with the player's own means and saves a picture at their
 * turning points. Each station enters the world, sets out, starts a chase or a walk through the
 * visit, and waits on the state of the router, portal window or follower, since the length of a
 * walk is not known beforehand.
 */
using Qel;

static class JourneyStations
{
    [Station]
    static async Task A_chase_through_the_gate_of_the_court(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.StandBeforeTheCourt();
        // Summon takes an offset from the player, so the player's position is taken off the fixed
        // place behind the wall.
        await visit.Attack(await visit.Summon("Practice dummy", Visit.FarBehindTheWall - visit.Player.Position));
        await tour.Until(() => OndaraChaseRouter.Instance!.Detouring);
        await tour.Seconds(1.2);
        await tour.Save("chase-detour");
    }

    [Station]
    static async Task The_way_to_the_island(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 50");
        await visit.Try("give Verida 500");
        await visit.SetOut("Market");
        await tour.Click(visit.Hud.Need("hud_chat"));
        await visit.WalkTo("Places", "drowned");
        await tour.Until(() => QelPortalWindow.IsShowing);
        await tour.Seconds(0.7);
        await tour.Save("island-at-the-portal");
        await visit.TakeRoute(104002);
        await tour.Until(() => Qel.Journeys.Follower!.IsTravelling);
        await tour.Seconds(1);
        await tour.Save("island-landed");
    }

    [Station]
    static async Task The_wayside_urn(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.SetOut("Fields");
        await tour.Click(visit.Hud.Need("hud_chat"));
        await visit.WalkTo("Places", "urn");
        // The key is of use only on arrival, so the walk must have ended first.
        await tour.Until(() => !Qel.Journeys.Follower!.IsTravelling);
        await tour.Press(Key.F);
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("urn");
    }
}
