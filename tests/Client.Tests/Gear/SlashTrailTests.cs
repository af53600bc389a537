/*
 * Checks the ribbon that a swung weapon leaves, from the blade points it starts with to its end.
 * Points come from a text table or, failing that, from the shape of the mesh. Samples of the
 * weapon's place are then turned into a mesh, either by hand under a fixed clock or frame by
 * frame. The last test swings weapons in the realm and watches the ribbon come and go.
 */
using Qel;

namespace Tests.Gear;

public class SlashTrailTests
{
    /// <summary>
    /// Without counts a name takes two points. In the second row a takes three, and the count of 1
    /// for b ends the reading before c. In the third, b asks for 2,000,000,000 points where one is
    /// left; three numbers a point would overflow an int.
    /// </summary>
    [Theory]
    [InlineData("""{ "names": ["a", "b"], "points": [0,0,0, 0,1,0, 0,0,0, 0,2,0] }""", "a2 b2")]
    [InlineData("""{ "names": ["a", "b", "c"], "counts": [3, 1], "points": [0,0,0, 0,1,0, 0,2,0, 0,0,0, 0,1,0] }""", "a3")]
    [InlineData("""{ "names": ["a", "b"], "counts": [2, 2000000000], "points": [0,0,0, 0,1,0, 0,0,0] }""", "a2")]
    [InlineData("""{ "names": ["a"] }""", ""), InlineData("no table", ""), InlineData("", ""), InlineData(null, "")]
    public void A_table_is_read_up_to_its_first_fault(string? text, string rows) =>
        Assert.Equal(rows, string.Join(' ', QelSlashTrail.LoadTable(text).Select(row => row.Key + row.Value.Length)));

    [Fact]
    public void A_blade_is_found_in_the_table_or_by_its_shape() => Workbench.Play(_ =>
    {
        var (points, source) = QelSlashTrail.PointsFor(GlowLookTests.Stick(-0.1f, 0.9f));
        // The stick is 1 long and begins at -0.1, so the lower point at 0.15 lies a quarter of the
        // way up, clear of the grip.
        Assert.Equal(("shape", 0.15, 0.9), (source, Math.Round(points[0].Y, 4), Math.Round(points[1].Y, 4)));
        foreach (var gear in (string[])["Staff", "Spear"])
            Assert.Equal("ondara", QelSlashTrail.PointsFor(Resources.Load<Template>("Gear/" + gear)!.Sample.Get<MeshRenderer>()!.Mesh).Source);
        return Task.CompletedTask;
    });

    [Fact]
    public void Samples_make_a_ribbon_that_fades_with_age_and_slowness() => Workbench.Play(async game =>
    {
        var weapon = new SceneObject("Weapon");
        weapon.Add<MeshRenderer>(blade => blade.Mesh = GlowLookTests.Stick(0, 1));
        QelSlashTrail.Attach(weapon, "Dagger", Colour.White, mine: true, node: null);
        var trail = weapon.Get<QelSlashTrail>()!;
        // The weapon covers 1 unit in the first 0.05 seconds and 0.01 in the next, which is 20 and
        // then 0.2 units a second. The slow end must be almost clear.
        foreach (var (time, x) in ((double, float)[])[(0, 0), (0.05, 1), (0.1, 1.01f)])
        {
            QelSlashTrail.ClockOverride = time;
            weapon.Position = new(x, 0, 0);
            trail.ProbeSample();
        }
        trail.Draw();

        var ribbon = trail.Ribbon!;
        var mesh = trail.Ribbon!.Mesh!;
        // Fourteen corners are seven pairs, and the six quads between them take 36 indices. Three
        // samples have two gaps, so a gap is cut into three quads, and corners 6 and 7 belong to
        // the middle sample at x = 1.
        Assert.Equal((14, 36), (mesh.VertexCount, mesh.IndexCount));
        Assert.Equal((0.067, 1), (Math.Round(mesh.Colours[0].A, 3), mesh.Colours[6].A));
        Assert.Equal((new Vector2(0, 0), new Vector2(0.5f, 1)), (mesh.Uv[0], mesh.Uv[13]));
        Assert.True(Vector3.Distance(new(1, 1, 0), mesh.Positions[7]) < 1e-4f);

        // The samples are now 0.26, 0.21 and 0.16 seconds old, too old to make a ribbon. The
        // object and its mesh were kept above, because the trail no longer leads to them when
        // their destruction is checked.
        QelSlashTrail.ClockOverride = 0.26;
        await game.Frames(2);
        Assert.Null(trail.Ribbon);
        weapon.Destroy();
        await game.Frames(3);
        Assert.True(ribbon.Destroyed && mesh.Destroyed);
    });

    [Fact]
    public void Glow_trail_and_cloth_leave_no_garbage() => Workbench.Play(async game =>
    {
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        // Measured before the weapon exists, so the bare game's own garbage is the limit for the
        // busy one.
        var idle = await Workbench.LeastGarbageOfASecond(game);

        var weapon = new SceneObject("Weapon");
        weapon.Add<MeshRenderer>(blade => blade.Mesh = GlowLookTests.Stick(0, 1));
        weapon.Child("Tassel").Child("End").LocalPosition = Vector3.Down;
        weapon.Add<QelCloth>(cloth =>
        {
            cloth.chains = [new(weapon.Child("Tassel"))];
            cloth.cullWhenInvisible = false;
        });
        QelWeaponGlow.Apply(weapon, level: 13, premium: false, mine: false, patron: 0, node: null);
        QelSlashTrail.Attach(weapon, "Dagger", Colour.White, mine: true, node: null);
        var trail = weapon.Get<QelSlashTrail>()!;
        // Turning the weapon by 20 degrees a frame keeps the trail and the cloth at work while the
        // garbage is counted.
        Engine.Each(FrameStep.Animation, () =>
        {
            weapon.LocalAngles = new(Clock.Frame * 20, 0, 0);
            trail.Push();
        });
        Assert.InRange(await Workbench.LeastGarbageOfASecond(game), 0, idle);
        // Without a ribbon the count above would prove nothing about the trail.
        Assert.NotNull(trail.Ribbon);
    });

    [Theory]
    [InlineData("Reedcutter", true), InlineData("Novice's Bow", false)]
    public void A_swing_leaves_a_ribbon_and_a_shot_none(string weapon, bool hasTrail) => Visit.ToTheYard(async visit =>
    {
        await visit.Wield(weapon);
        var foe = await visit.Summon("Stonewarden", new(0, 0, 2));
        // The glow shows that the weapon has been dressed. Asked earlier, the bow's missing trail
        // could just mean that it was not there yet.
        await visit.Game.Until(() => visit.Player.SceneObject!.GetInChildren<QelWeaponGlow>() is not null);
        var trail = visit.Player.SceneObject!.GetInChildren<QelSlashTrail>();
        Assert.Equal(hasTrail, trail is not null);
        if (trail is null) return;

        Assert.Null(trail.Ribbon);
        await visit.Attack(foe);
        await visit.Game.Until(() => trail.Ribbon is not null);
        Assert.Equal(QelSlashTrail.OndaraGrey, trail.Ribbon!.Overrides.Colour("_Color"));
        await visit.Game.Until(() => trail.Ribbon is null);
    });
}
