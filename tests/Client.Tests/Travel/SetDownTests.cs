/*
 * Checks that a player whom the realm sets down elsewhere really ends up there, even while he is
 * walking or already on another journey. Both tests give their orders inside visit.InRealm and
 * then compare the client's position with the realm's own record. The goal is (0, 0, 20) in each,
 * and opening the home map again gives a second copy of it, which serves as another scene.
 */
using Qel;
using Selvane;

namespace Tests.Travel;

public class SetDownTests
{
    /// <summary>
    /// Keeps the places the realm has accepted as moves, in the order they came, so that the first
    /// one after a set-down can be examined.
    /// </summary>
    sealed class Trail(Realm.World world) : Realm.Feature(world)
    {
        public List<Realm.Place> Steps { get; } = [];

        [Realm.On] void Note(Realm.Moved moved) => Steps.Add(moved.Player.Place);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_realm_takes_no_step_for_true_that_was_made_before_the_player_was_moved(bool toAnotherScene) => Visit.ToTheWorld(async visit =>
    {
        var goal = new Realm.Place(0, 0, 20);
        // Not awaited yet: the key stays down for about 2.5 seconds after the order is given, so
        // steps made at the old place are still on their way when the realm moves the player.
        var walking = visit.Game.Hold(Key.W, 3);
        await visit.Game.Seconds(0.5);
        Trail trail = null!;
        visit.InRealm(world =>
        {
            // Fetched in the same call as the order and just before it, so the trail is at hand
            // when the first step after the move arrives.
            trail = world.Get<Trail>();
            world.TakeTo(visit.Guest, toAnotherScene ? world.Open(world.Home.Map) : world.Home, goal);
        });
        await walking;
        await visit.Game.Until(() => visit.Player.Position.Z > goal.Z - 1 && GameWindow.IsWorldReady);
        // A short step back makes the client report a position from the new place. The first entry
        // of the trail must then lie within 5 of the goal; a step from before the move would stand
        // there instead if the realm had accepted it.
        await visit.Game.Hold(Key.S, 0.3);
        await visit.Answered();
        visit.InRealm(_ => Assert.InRange((trail.Steps[0] - goal).Length, 0, 5));
    });

    /// <summary>
    /// The number sets how far the first journey has come: 0 gives the second order at once, 1
    /// waits until a scene is loading, and 3 lets two more frames pass after that.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void A_second_journey_that_begins_during_the_first_ends_where_it_leads(int frames) => Visit.ToTheWorld(async visit =>
    {
        var goal = new Realm.Place(0, 0, 20);
        Realm.Creature maive = null!;
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        if (frames > 0) await visit.Game.Until(() => visit.World.SceneInLoading);
        for (var i = 1; i < frames; i++) await visit.Game.Frames();
        visit.InRealm(world =>
        {
            var copy = world.Open(world.Home.Map);
            // She stands only in the second copy, so her node on the client tells which of the two
            // copies of the same map it is showing.
            maive = world.Spawn("Maive", copy);
            world.TakeTo(visit.Guest, copy, goal);
        });
        await visit.Game.Until(() => ClientAPI.GetObjectNode(maive.Id) is { CreatedGo: true } && GameWindow.IsWorldReady);
        await visit.Answered();
        await visit.Game.Seconds(2);
        await visit.Answered();

        // The first journey may have shown her for a moment, before the second one began.
        await visit.Game.Until(() => ClientAPI.GetObjectNode(maive.Id)?.SceneObject.Live() is not null && GameWindow.IsWorldReady);
        // Client and realm are compared with the goal separately, since either could have kept the
        // place of the first journey while the other moved on.
        Assert.InRange(visit.Player.Position.Z, goal.Z - 1, goal.Z + 1);
        Assert.InRange(visit.Guest.Place.Z, goal.Z - 1, goal.Z + 1);
    });
}
