/*
 * Follows projectiles from launch to hit and checks that their effects, and whatever waits for
 * them, end at the right moment. Templates with a callback count launches and hits as the copies
 * are made, while Copies finds those still in the scene. The last two tests bring in
 * CombatImpactSync, which holds back what belongs to a shot until it strikes or can no longer do
 * so.
 */
using Qel;
using Selvane;

namespace Tests.Effects;

/// <summary>What flies from one to another.</summary>
public class ProjectileTests
{
    [Fact]
    public void A_series_begins_after_its_delay_and_ends_after_its_last_hit() => Stagecraft.Play(async stage =>
    {
        var began = Clock.Time;
        var launches = new List<double>();
        var hits = 0;
        var series = stage.Start<OptimizedCoordProjectile>(effect =>
        {
            effect.projectileObject = new("Shot", _ => launches.Add(Clock.Time - began));
            effect.hitObject = new("Spark", _ => hits++);
            effect.activationDelay = 1;
            effect.repeatProjectile = 3;
            effect.repeatDelay = 1;
            // The first still lingers while the others fly.
            effect.projectileDestroyDelay = 5;
            // Far shorter than the series, which must nevertheless last until the third hit.
            effect.duration = 0.1f;
        });
        await stage.Game.Until(() => series.Destroyed);
        // Launches are due at 1, 2 and 3 seconds. Rounding down forgives a few late frames, so
        // 2.04 counts as 2, but a launch before its time fails.
        Assert.Equal([1, 2, 3], launches.Select(Math.Floor));
        Assert.Equal(3, hits);
        Assert.Empty(Stagecraft.Copies("Shot"));
    });

    [Fact]
    public void What_returns_strikes_once_and_ends_at_the_caster() => Stagecraft.Play(async stage =>
    {
        var hits = 0;
        stage.Start<CoordProjectileEffect>(effect =>
        {
            effect.projectileObject = Stagecraft.Shot;
            effect.hitObject = new("Spark", _ => hits++);
            effect.ObjectReturnToCaster = true;
        });
        var shot = Stagecraft.Copies("Shot")[0];
        var lastSeen = Vector3.Zero;
        // The position is noted before each frame, so the last place is still known once the shot
        // is gone. It must lie near the player, not ten metres away at the stranger.
        for (; shot.Exists(); await stage.Game.Frames()) lastSeen = shot.Position;
        Assert.Equal(1, hits);
        Assert.InRange(Vector3.Distance(lastSeen, stage.Player.Position), 0, 2);
    });

    [Fact]
    public void A_shot_at_a_point_and_one_at_a_building_strike_there() => Stagecraft.Play(async stage =>
    {
        var point = stage.Player.Position + Vector3.Right * 8;
        var wall = new SceneObject("Wall") { Position = stage.Player.Position - Vector3.Right * 8 };
        WorldBuilder.Instance!.Claims.Add(new() { id = 4, claimObjects = { [7] = wall.Add<ClaimObject>() } });
        // An empty targetOID replaces the stranger in both orders. Point and wall lie 8 metres to
        // either side, and each shot has its own hit mark, so neither a swap nor a flight to the
        // stranger could pass.
        stage.Start<CoordProjectile3DEffect>(effect => effect.hitObject = Stagecraft.Spark,
            ("targetOID", default), ("dpoint", point), ("abilityID", 220550));
        stage.Start<CoordProjectileEffect>(effect => effect.hitObject = Stagecraft.Shot, ("targetOID", default), ("claimID", 4), ("claimObjID", 7));
        await stage.Game.Seconds(1);
        Assert.InRange(Vector3.Distance(Assert.Single(Stagecraft.Copies("Spark")).Position, point), 0, 1);
        Assert.InRange(Vector3.Distance(Assert.Single(Stagecraft.Copies("Shot")).Position, wall.Position), 0, 1);
    });

    [Fact]
    public void A_shot_whose_target_is_gone_holds_nothing_back() => Stagecraft.Play(async stage =>
    {
        var isShown = false;
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("ASURA/_ArrowShootProjectile", stage.Order());
        CombatImpactSync.DeferShot(() => isShown = true, 1, stage.Stranger.Oid);
        await stage.Game.Until(() => Stagecraft.Copies("Arrow").Length > 0);
        Assert.False(isShown);
        // The body vanishes while the arrow is in the scene, so no hit can release the callback;
        // it has to be let go within three frames all the same.
        stage.Stranger.SceneObject!.DestroyNow();
        await stage.Game.Frames(3);
        Assert.True(isShown);
    });

    [Fact]
    public void An_arrow_leaves_with_the_string_and_its_number_comes_with_its_hit() => Visit.ToTheYard(async visit =>
    {
        await visit.Settle();
        await visit.Try("level 5");
        (await visit.Receive("Heron's Bow")).Activate();
        var foe = await visit.Summon("Mire", new(0, 0, 20));
        var driver = SelvaneClipMixerDriver.LocalPlayer!;
        // Listening starts before the attack, so that an event told too early cannot be missed.
        visit.Listen(EVENTS.COMBAT_EVENT);
        await visit.Attack(foe);

        await visit.Game.Until(() => Stagecraft.Copies("Arrow").Length > 0);
        Assert.InRange(Clock.Time - driver.LastImpactAt, 0, 0.1);
        // On a busy machine the realm's word may come later than the arrow.
        var isHeld = false;
        for (var arrow = Stagecraft.Copies("Arrow")[0]; arrow.Exists() && Stagecraft.Copies("ArrowHit").Length == 0;)
        {
            Assert.Empty(visit.Told(EVENTS.COMBAT_EVENT));
            // Keeps the state of the last frame before the hit. If it is true, the realm's word
            // had already come and was held, so the event must follow the hit within a frame; if
            // not, nothing can be demanded yet.
            isHeld = CombatImpactSync.HoldsDeath(foe.Oid);
            await visit.Game.Frames();
        }
        await visit.Game.Frames();
        if (isHeld) Assert.NotEmpty(visit.Told(EVENTS.COMBAT_EVENT));
    });
}
