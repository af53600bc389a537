namespace Tests.Mobs;

/// <summary>What the town allows a player who runs, jumps and rides.</summary>
public class TempleTownTests
{
    // The lake has no bed, and the top of the stairs is the highest place beside it.
    [Theory]
    [InlineData(120)]
    [InlineData(140)]
    [InlineData(-130)]
    public void No_leap_from_the_temples_stairs_ends_in_the_lake(float heading) => Visit.ToTheYard(async visit =>
    {
        var reins = await visit.TakeReins();
        var body = visit.Player.SceneObject!;
        body.Position = new(MathF.Sign(heading) * 2.4f, 1.55f, 45.6f);
        await visit.Game.Seconds(0.3);
        reins.Way = Quaternion.About(Vector3.Up, heading) * Vector3.Forward;
        body.Send("StartJump");
        await visit.Game.Seconds(3);
        Assert.InRange(body.Position.Y, -0.1f, 1.6f);
    });

    [Fact]
    public void A_rider_takes_the_stairs_and_is_set_down_before_the_porch() => Visit.ToTheYard(async visit =>
    {
        var reins = await visit.TakeReins();
        visit.InRealm(world => world.SetDown(visit.Guest, new(0, 0, 40)));
        await visit.Try("ride");
        await visit.Game.Until(() => visit.Player.MobController!.Mount is not null);
        reins.Way = Vector3.Forward;
        await visit.Game.Until(() => visit.Player.MobController!.Mount is null);
        Assert.InRange(visit.Player.Position.Y, 1.5f, 2.6f);
        Assert.Equal(1, visit.Tally.Dismounts);
    });
}
