/*
 * Checks scene parts that react to the player: portals, regions, arena gates, resource veins and
 * crafting stations. Put builds a trigger around the player, so that entering happens without a
 * step, and the tests let the player leave by moving the place away. What the client asks of the
 * realm is either overheard as a request or gathered by the Doorman. Before such requests are
 * counted, the tests wait for Answered, since they are still under way when the client has sent
 * them.
 */
using Selvane;

namespace Tests.Interaction;

/// <summary>Parts of a scene that answer to who comes by.</summary>
public class PlaceTests
{
    /// <summary>Lets the player through the doors that a test has put up.</summary>
    sealed class Doorman(Realm.World world) : Realm.Feature(world)
    {
        /// <summary>
        /// Keeps the requests in the order of their arrival, repeated ones included, so that a test
        /// can count them.
        /// </summary>
        public List<(int Instance, string Marker)> Opened { get; } = [];

        [Realm.Request("sv.CHANGE_INSTANCE", "marker")]
        void Open(Realm.Properties wish) => Opened.Add((wish.Need<int>("instanceID"), wish.Need<string>("marker")));
    }

    /// <summary>
    /// The room is a trigger of 4 by 4 by 4 around the player's position, so the player is inside
    /// from the start. Moving it by 50 is far more than enough to put them outside.
    /// </summary>
    static T Put<T>(Visit visit, Action<T> set) where T : Component, new() => SceneObject.Build("Place", place =>
    {
        place.Position = visit.Player.Position;
        place.Add<BoxCollider>(room => (room.Size, room.IsTrigger) = (new(4, 4, 4), true));
        place.Add(set);
    }).Get<T>()!;

    [Fact]
    public void A_portal_asks_once_however_often_it_is_touched() => Visit.ToTheYard(async visit =>
    {
        var portal = SceneObject.Build("Portal", static door =>
            door.Add<InstancePortal>(portal => (portal.instanceID, portal.markerName) = (7, "Gate"))).Get<InstancePortal>()!;
        var body = visit.Player.SceneObject!.Get<Mover>()!;
        await visit.Game.Seconds(0.1);
        // The touches come at 0, 0.5, 1 and 2.5 seconds. The first asks, the next two are too
        // soon, and the last one asks again, which makes the two requests expected below.
        foreach (var wait in (double[])[0.5, 0.5, 1.5])
        {
            portal.OnEntered(body);
            await visit.Game.Seconds(wait);
        }
        portal.OnEntered(body);
        await visit.Answered();
        visit.InRealm(static world => Assert.Equal([(7, "Gate"), (7, "Gate")], world.Get<Doorman>().Opened));
    }, prepare: static world => world.Get<Doorman>());

    [Fact]
    public void The_server_hears_of_a_fighting_ground_also_when_the_player_is_carried_off() => Visit.ToTheYard(async visit =>
    {
        // Has to listen before the ground is put up, because the player stands in it at once and
        // the first request follows from that.
        var told = visit.Overhear(static asked => asked.Contains("UPDATE_PVP_STATE"));
        var ground = Put<PvPRegion>(visit, static _ => { });
        await visit.Game.Until(() => visit.Player.CheckBooleanProperty("inPvp"));
        // The ground goes instead of the player, so nobody walks over its edge, and the leaving
        // must still be reported. One request for entering and one for leaving make two.
        ground.Object.Position += new Vector3(50, 0, 0);
        await visit.Game.Until(() => !visit.Player.CheckBooleanProperty("inPvp"));
        await visit.Answered();
        Assert.Equal(2, told.Count);
    });

    [Fact]
    public void What_a_place_hides_is_there_while_the_player_is() => Visit.ToTheYard(async visit =>
    {
        visit.Listen(EVENTS.REGION_MESSAGE);
        var ghost = new SceneObject("Ghost") { Active = false };
        var place = Put<ObjectCollisionTrigger>(visit, place =>
        {
            place.objects = [ghost];
            // The region sits on the same object as the trigger, so one entry has to serve both:
            // the ghost appears and the name is announced once.
            place.Add<Region>(static region => region.regionName = "The Yard");
        });
        await visit.Game.Until(() => ghost.Active);
        Assert.Equal("The Yard", Assert.Single(visit.Told(EVENTS.REGION_MESSAGE))[0]);
        place.Object.Position += new Vector3(50, 0, 0);
        await visit.Game.Until(() => !ghost.Active);
    });

    [Fact]
    public void A_gate_rises_by_its_height_when_a_match_begins() => Visit.ToTheYard(async visit =>
    {
        var gate = SceneObject.Build("Gate", static gate => gate.Add<ArenaObject>());
        await visit.Game.Frames(2);
        // The second match shows that setup starts the gate from its resting place again. If the
        // rises added up, it would end at 8 and not at 4.
        for (var match = 0; match < 2; match++)
        {
            await visit.Hear("arena_setup", new() { ["numTeams"] = 0 });
            await visit.Hear("arena_started", new() { ["timeLeft"] = 1000 });
            await visit.Game.Seconds(1.5);
            // A look on the way, 1.5 seconds after the start, proves that the gate climbs
            // gradually and does not jump to its full height.
            Assert.InRange(gate.LocalPosition.Y, 1.5f, 2.7f);
            await visit.Game.Seconds(2.5);
            Assert.Equal(4, gate.LocalPosition.Y, 0.001f);
        }
    });

    [Fact]
    public void A_vein_is_lit_under_the_pointer_until_it_is_used_up() => Visit.ToTheYard(async visit =>
    {
        var vein = SceneObject.Build("Vein", vein =>
        {
            vein.Position = visit.Player.Position + new Vector3(0, 0, 4);
            vein.Add<BoxCollider>(static box => box.Size = new(2, 2, 2));
            vein.Add<MeshRenderer>();
            vein.Add<ResourceNode>();
        });
        var node = vein.Get<ResourceNode>()!;
        var look = vein.Get<MeshRenderer>()!;
        await visit.Game.Point(InputKind.PointerMove, Camera.Main!.WorldToScreen(vein.Position));
        await visit.Game.Frames(2);
        Assert.True(look.Overrides.Has("_Color"));
        // The pointer stays where it is, so the colour must go because the vein is used up and not
        // because the pointer has left.
        node.Active = false;
        await visit.Game.Frames(2);
        Assert.False(look.Overrides.Has("_Color"));
    });

    [Theory]
    [InlineData(0), InlineData(1)]
    public void A_click_on_a_part_of_a_vein_harvests_it_and_one_on_a_station_opens_the_work(int button) => Visit.ToTheYard(async visit =>
    {
        visit.Listen("CRAFTING_START", EVENTS.ERROR_MESSAGE);
        var asked = visit.Overhear(static asked => asked.Contains("HARVEST"));
        var place = visit.Player.Position + new Vector3(0, 0, 3);
        var vein = SceneObject.Build("Vein", vein =>
        {
            vein.Position = place;
            vein.Add<ResourceNode>(static node => node.id = 4711);
            // The collider is on a child and the ResourceNode on the parent, so the click has to
            // find its way up from the part that was hit.
            vein.Child("Stone").Add<BoxCollider>(static box => box.Size = new(1, 2, 1));
        });
        await Click();
        Assert.Single(asked);
        vein.Destroy();

        var anvil = SceneObject.Build("Anvil", anvil =>
        {
            // Moves place along with the anvil, to 3 + 4 = 7 from the player, which is out of
            // reach. Click reads place anew each time and so follows it.
            anvil.Position = place += new Vector3(0, 0, 4);
            anvil.Add<BoxCollider>(static box => box.Size = new(1, 2, 1));
            anvil.Add<CraftingStation>(static station =>
            {
                station.stationType = "Anvil";
                station.coordEffect = "Sparks";
            });
        });
        await Click();
        Assert.Equal(["You are too far away from the object to use it"], Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE)));
        Assert.Empty(visit.Told("CRAFTING_START"));

        // Back at 3 from the player, where the vein could be used, the same click must open the
        // work.
        place = anvil.Position -= new Vector3(0, 0, 4);
        await Click();
        Assert.Equal(("Anvil", anvil.Get<CraftingStation>()), (Crafting.Instance!.StationType, Crafting.Instance.Station));
        Assert.Single(visit.Told("CRAFTING_START"));

        // Moves the pointer first and lets two frames pass, so that what lies under it is known
        // before the button goes down. The release comes a frame later, and Answered lets requests
        // arrive before the caller counts them.
        async Task Click()
        {
            await visit.Game.Frames(2);
            var point = Camera.Main!.WorldToScreen(place);
            await visit.Game.Point(InputKind.PointerMove, point);
            await visit.Game.Frames(2);
            await visit.Game.Point(InputKind.PointerDown, point, button);
            await visit.Game.Frames(1);
            await visit.Game.Point(InputKind.PointerUp, point, button);
            await visit.Answered();
        }
    });
}
