/*
 * Tests when the ground indicator of an area ability appears, where it lies, when it goes and
 * which meshes it is drawn with. Most tests visit a running world, where Master first raises the
 * player, takes a path and loads the indicator templates. A cast then comes from a slot, from a
 * dispatched event or from QelAoEPlace, and the tests look for scene objects by the name in
 * Indicator. The mesh test needs no world and builds a generator in a bare game.
 */
using Qel;
using Selvane;
using static Qel.ProceduralMeshGenerator;
using static Tests.Visit;

namespace Tests.WorldEffects;

public class AreaTests
{
    const string Indicator = "FX_aoe_indicator";
    const int RainOfSparks = 220562, Slash = 8001, Whirl = 8003, Prabeja = 30002, Reed = 3, Storm = 6, NotYetKnown = 404;

    static async Task Master(Visit visit, int path)
    {
        await visit.Try("level 20");
        await visit.TakeUp(path);
        // Both templates are loaded up front, so a cast in a test does not have to wait for a
        // download.
        foreach (var name in (string[])[QelAoECircle.CircleIndicator, QelAoECircle.ConeIndicator])
            await Bundles.Load<Template>(QelAoECircle.Folder + name).Task;
        await visit.Settle();
    }

    /// <summary>
    /// Raises the event locally instead of casting, which lets a test send callers and abilities
    /// that a real cast would not. Three frames pass before the scene is searched.
    /// </summary>
    static async Task<bool> IsShownAfter(Visit visit, string happened, params string[] words)
    {
        SelvaneEventSystem.DispatchEvent(happened, words);
        await visit.Game.Frames(3);
        return Shown(Indicator).Length > 0;
    }

    /// <summary>
    /// The whole name has to match: one letter more, as in Prabejas, gives 0, which means no cone.
    /// A leading space does no harm, and null is allowed.
    /// </summary>
    [Theory]
    [InlineData("Prabeja", 180)]
    [InlineData(" augni lesman IV", 200)]
    [InlineData("Prabejas", 0)]
    [InlineData(null, 0)]
    public void Some_names_mean_a_cone(string? name, float angle) => Assert.Equal(angle, QelAoECircle.ConeAngle(name));

    [Fact]
    public void The_circle_stays_at_the_point_that_was_sent_and_takes_its_meshes_along() => ToTheWorld(async visit =>
    {
        await Master(visit, Reed);
        var foe = await visit.Summon("Practice dummy", new(0, 0, 9));
        // The position is copied before the dummy walks, as the circle is compared with this point
        // and not with the dummy.
        var sent = foe.SceneObject!.Position;
        ClientAPI.SetTarget(foe.Oid);
        visit.UseSlot("Rain of Sparks");
        var circle = await visit.Sees(Indicator);
        await visit.SendAlong(foe, speed: 8, sent + Vector3.Back * 5);
        await visit.Game.Seconds(0.5);

        // At speed 8 the dummy covers about 4 units in half a second. Without this check, a circle
        // that follows its target would pass the next line if the dummy had stood still.
        Assert.InRange(Vector3.Distance(sent, foe.SceneObject.Position), 1, 6);
        Assert.InRange(Vector3.Distance(sent, circle.Position), 0, 0.1f);
        var rim = circle.GetInChildren<ParticleEmitter>()!;
        Assert.Equal(5, rim.Mesh!.Bounds.Max.X * circle.Scale.X, 0.01f);
        Assert.Equal((Material.AlwaysDrawn, QelAoECircle.Opacity), (rim.Material!.Int("_ZTest"), rim.Material.Tint.A));
        await visit.SeesNoMore(Indicator);
        // The emitter is still held after the circle has gone, so its mesh can be asked whether it
        // was released along with it.
        Assert.True(rim.Mesh.Destroyed);
    });

    [Fact]
    public void A_cone_opens_from_the_caster_towards_the_target() => ToTheWorld(async visit =>
    {
        await Master(visit, Storm);
        ClientAPI.SetTarget((await visit.Summon("Practice dummy", new(-3, 0, 0))).Oid);
        visit.UseSlot("Prabeja");
        var rim = (await visit.Sees(Indicator)).GetInChildren<ParticleEmitter>()!;
        // The emitter's starting rotation is not part of its object's transform, so it is applied
        // to each corner by hand before WorldPoint.
        var lying = Quaternion.FromAngles(rim.RotationX.From, 0, 0);
        var reach = rim.Mesh!.Positions.Select(corner => rim.Object.WorldPoint(lying * corner) - visit.Player.Position).ToArray();
        // The dummy stands at X -3. The cone has to start at the caster, pass the dummy and end at
        // -7, with no corner behind the caster.
        Assert.Equal(-7, reach.Min(corner => corner.X), 0.1f);
        Assert.Equal(0, reach.Max(corner => corner.X), 0.1f);
    });

    [Fact]
    public void Only_the_own_cast_of_an_area_is_shown_and_only_its_own_cancel_ends_it() => ToTheWorld(async visit =>
    {
        await Master(visit, Reed);
        var me = $"{visit.Player.Oid:x16}";
        Task<bool> Start(string caster, int ability) => IsShownAfter(visit, EVENTS.CASTING_STARTED, "1,5", caster, $"{ability}");
        Task<bool> Cancel(string ability) => IsShownAfter(visit, EVENTS.CASTING_CANCELLED, ability, me);

        // None of these may show a circle: a foreign caster, a caster that is no id, and three own
        // abilities that have no area to show or are not known.
        foreach (var (caster, ability) in ((string, int)[])[("77", RainOfSparks), ("me", Prabeja), (me, Whirl), (me, Slash), (me, NotYetKnown)])
            Assert.False(await Start(caster, ability));
        // The tuple runs from left to right: the start shows the circle, a cancel that names Whirl
        // leaves it, and the last cancel ends it.
        Assert.Equal((true, true, false), (await Start(me, RainOfSparks), await Cancel($"{Whirl}"), await Cancel("")));

        await Start(me, RainOfSparks);
        // With no cancel the circle ends by itself, somewhere between 1.7 and 2.1 seconds after
        // the start.
        await visit.Game.Seconds(1.7);
        Assert.Single(Shown(Indicator));
        await visit.Game.Seconds(0.4);
        Assert.Empty(Shown(Indicator));
    });

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_held_skill_shows_its_circle_around_the_player_until_it_is_let_go(bool casts, bool hasIndicators) => ToTheWorld(async visit =>
    {
        QelAoECircle.UseIndicators = hasIndicators;
        await Master(visit, Storm);
        // With indicators switched off, the downloaded effect takes their place, so it has to be
        // there before Begin.
        await visit.Download(QelAoECircle.CircleFx);
        var asked = visit.Overhear(request => request.Contains("/ability"));
        QelAoEPlace.Begin(Whirl);
        Assert.Equal(!hasIndicators, Assert.Single(Shown(Indicator)).Get<OndaraFxEffect>() is not null);

        if (casts) QelAoEPlace.Confirm();
        else QelAoEPlace.Cancel();
        await visit.Game.Until(() => Shown(Indicator).Length == 0, seconds: 2);
        // Waits for open requests, so that an ability request sent late is still counted below.
        await visit.Answered();
        Assert.Equal(casts ? 1 : 0, asked.Count);
    });

    /// <summary>
    /// The counts fit grids of two triangles a cell: the sphere has 17 by 33 vertices and 16 * 32 *
    /// 6 = 3072 indices, the nine-slice 4 by 4 and 9 * 6 = 54.
    /// </summary>
    [Theory]
    [InlineData(ShapeType.Quad, 4, 6, 1, 1, 0)]
    [InlineData(ShapeType.Radial, 165, 768, 2, 2, 0)]
    [InlineData(ShapeType.Cylinder, 66, 192, 2, 2, 1)]
    [InlineData(ShapeType.Sphere, 561, 3072, 2, 2, 2)]
    [InlineData(ShapeType.NineSliceQuad, 16, 54, 1, 1, 0)]
    public void Each_shape_has_its_mesh_and_a_replaced_one_is_released(ShapeType shape, int vertices, int corners, float x, float y, float z) =>
        Game.Play(async game =>
        {
            // An angle of 720 is more than a full turn, yet counts and bounds have to stay as
            // listed.
            var generator = new SceneObject("Shape").Add<ProceduralMeshGenerator>(made => (made.shape, made.angle) = (shape, 720));
            var mesh = generator.Get<ParticleEmitter>()!.Mesh!;
            Assert.Equal(($"P{shape}", vertices, corners), (mesh.Name, mesh.VertexCount, mesh.IndexCount));
            Assert.InRange(Vector3.Distance(new(x, y, z), mesh.Bounds.Size), 0, 0.001f);
            // The highest index is the last vertex, so no triangle points outside the mesh.
            Assert.Equal(vertices - 1, mesh.Triangles.Max());

            generator.GenerateMesh();
            Assert.True(mesh.Destroyed);
            await game.Frames();
        });
}
