/*
 * Moves a camera about and checks what scenes hide by distance: single things, culling zones, and
 * the layers of a zoned map. WithEye makes the tagged camera before anything else and hands it to
 * the test. The components check at intervals, so each move is followed by a wait before the
 * result is read. Several tests end by switching the component off while something is hidden,
 * which must bring it back.
 */
using Qel;

namespace Tests.Scene;

/// <summary>What scenes hide by distance, and bring back as it was.</summary>
public class DistanceTests
{
    static void WithEye(Func<Game, SceneObject, Task> body) => Play(game =>
        body(game, new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>().Object));

    /// <summary>
    /// Each row walks out and back again. An effect still shows at 78 on the way out, is gone at
    /// 81, stays gone at 78 and returns by 74, so the same distance gives two answers depending on
    /// the direction.
    /// </summary>
    [Theory]
    [InlineData(typeof(VFXSimpleLOD), 78, 81, 78, 74)]
    [InlineData(typeof(MobSimpleLOD), 52, 56, 52, 44)]
    [InlineData(typeof(BuildingSimpleLOD), 60, 61, 60.5f, 60)]
    public void A_thing_goes_and_comes_back_at_its_own_distances(Type kind, float near, float gone, float stillGone, float back) =>
        WithEye(async (game, eye) =>
    {
        var player = new SceneObject("Player") { Tag = "Player" };
        var thing = new SceneObject("Thing");
        var smoke = thing.Add<ParticleEmitter>();
        // The ash was not playing before it was hidden, so coming back must not start it.
        var ash = new SceneObject("Ash", thing).Add<ParticleEmitter>(static ash => ash.PlaysAtStart = false);
        var wall = thing.Add<BoxCollider>();
        var lod = (SimpleLod)thing.Add(kind);
        foreach (var (away, hides) in new[] { (near, false), (gone, true), (stillGone, true), (back, false) })
        {
            // Camera and player move together, so the result is the same whichever of them a
            // component measures from.
            eye.Position = player.Position = new(0, 0, away);
            await game.Seconds(1.1);
            Assert.Equal((away, hides, !hides, false), (away, thing.Hidden, smoke.IsPlaying, ash.IsPlaying));
            // Just the building gives up its collider while hidden. The other kinds stay solid.
            Assert.Equal(!hides || kind != typeof(BuildingSimpleLOD), wall.Enabled);
        }
        eye.Position = player.Position = new(0, 0, 500);
        await game.Seconds(1.1);
        lod.Enabled = false;
        Assert.False(thing.Hidden);
    });

    [Fact]
    public void While_the_view_turns_no_creature_comes_or_goes() => WithEye(async (game, eye) =>
    {
        // An interval of 0 leaves the turning view as the thing that holds the change back.
        var foe = new SceneObject("Foe").Add<MobSimpleLOD>(static foe => foe.checkInterval = 0).Object;
        await game.Frames(3);
        eye.Position = new(0, 0, 100);
        for (var i = 0; i < 5; i++)
        {
            eye.Turn(Vector3.Up, 1);
            await game.Frames(1);
            Assert.False(foe.Hidden);
        }
        // Once the view rests, the distance of 100 takes effect.
        await game.Frames(2);
        Assert.True(foe.Hidden);
    });

    [Fact]
    public void Culled_zones_are_those_whose_edge_is_far() => WithEye(async (game, eye) =>
    {
        // Zones are 20 deep. Seen from 20, the near edges of the last two lie 49 and 51 away, and
        // the border runs between them. The camera's height of 200, far above the zones, must not
        // count.
        MapCullingZone Zone(float from, SceneObject map) => new SceneObject("Zone", map).Add<MapCullingZone>(zone =>
        {
            zone.boundsMin = new(-10, 0, from);
            zone.boundsMax = new(10, 90, from + 20);
        });
        var map = new SceneObject("Map");
        MapCullingZone[] zones = [Zone(0, map), Zone(69, map), Zone(71, map)];
        var manager = map.Add<MapCullingManager>();
        eye.Position = new(0, 200, 20);
        await game.Seconds(0.3);
        Assert.Equal([true, true, false], zones.Select(static zone => zone.IsVisible));
        zones[0].Object.Destroy();
        await game.Seconds(0.3);
        // The destroyed zone must leave both counts: the one at 69 is visible, out of two that
        // remain.
        Assert.Equal((1, 2), (manager.VisibleZoneCount, manager.TotalZoneCount));
        manager.Enabled = false;
        Assert.True(zones[2].IsVisible);
    });

    [Theory]
    [InlineData(0, "vtb")]
    [InlineData(59, "vtb")]
    [InlineData(100, "tb")]
    [InlineData(150, "b")]
    [InlineData(201, "")]
    public void Undergrowth_goes_first_then_trees_and_houses_last(float away, string shown) => WithEye(async (game, eye) =>
    {
        var map = new SceneObject("Map");
        // The zone hangs one level below the map's own children, so the manager has to look deeper
        // than those.
        var zone = new SceneObject("Zone_1", new("Region", map));
        (string Kind, char Letter)[] kinds = [("Vegetation_Z1", 'v'), ("Trees_Z1", 't'), ("Buildings_Z1", 'b')];
        foreach (var (kind, _) in kinds) new SceneObject(kind, zone).Add<BoxCollider>();
        var manager = map.Add<ZoneLODManager>();
        eye.Position = new(away, 70, 0);
        await game.Seconds(0.3);
        Assert.Equal(shown, string.Concat(kinds.Where(kind => !zone.Find(kind.Kind)!.Hidden).Select(static kind => kind.Letter)));
        // Hidden undergrowth keeps its collider, while trees and houses lose theirs along with
        // their looks.
        Assert.Equal([true, shown.Contains('t'), shown.Contains('b')], kinds.Select(kind => zone.Find(kind.Kind)!.Get<BoxCollider>()!.Enabled));
        manager.Enabled = false;
        Assert.Equal(3, zone.Children.Count(static kind => !kind.Hidden && kind.Get<BoxCollider>()!.Enabled));
    });

    [Fact]
    public void A_large_map_is_looked_at_a_few_zones_at_a_time() => WithEye(async (game, eye) =>
    {
        eye.Position = new(1000, 0, 0);
        var map = new SceneObject("Map");
        for (var i = 0; i < 10; i++) new SceneObject("Trees_Z", new("Zone_" + i, map)).Add<MeshRenderer>();
        var manager = map.Add<ZoneLODManager>(static manager => (manager.zonesPerFrame, manager.updateInterval) = (4, 0.1f));
        List<int> left = [];
        while (left.Count < 4)
        {
            await game.Frames(1);
            // Notes the count of visible zones whenever it changes, starting from the 10 that
            // exist. Four zones a frame give 6, then 2, then 0 for the last two. The fourth entry
            // is taken without a change, to show that the count stays at 0.
            if (left.LastOrDefault(10) != manager.VisibleTreeZones || left.Count == 3) left.Add(manager.VisibleTreeZones);
        }
        Assert.Equal([6, 2, 0, 0], left);
    });
}
