/*
 * Lets effects run out, or cuts them short, and then looks for whatever has stayed in the scene.
 * The main test starts everything in EffectBench.Names together, applies one Fate and compares the
 * scene with a snapshot taken before; OrderFor alters the order for the fates that lie in the data
 * and not in a later event. Two smaller tests cover loops without a repeat time and effects that
 * have nothing to wait for.
 */
using Qel;
using Selvane;

namespace Tests.Effects;

/// <summary>However an effect ends, the world is afterwards as it was before.</summary>
public class LeftoverTests
{
    public enum Fate { PlaysOut, IsCancelled, TargetLeaves, CasterLeaves, NamesNobody, IsGarbled }

    /// <summary>Longer than any of the game's effects lasts.</summary>
    const double Longest = 7;

    [Theory]
    [InlineData(Fate.PlaysOut), InlineData(Fate.IsCancelled), InlineData(Fate.TargetLeaves)]
    [InlineData(Fate.CasterLeaves), InlineData(Fate.NamesNobody), InlineData(Fate.IsGarbled)]
    public void No_effect_of_the_game_leaves_anything_behind(Fate fate) => Stagecraft.Play(async stage =>
    {
        var caster = await stage.Visit.Meet(stage.Visit.Guest.Model, new(0, 0, 2), 0);
        await stage.Visit.Arm(caster, ("One Hand Sword", "Sword"));
        await stage.Game.Seconds(3.5);
        // Taken only after the caster and the sword have had time to appear; what arrived later
        // would count as a leftover.
        var before = Scenes.Everything.ToHashSet();

        List<long> ids = [];
        foreach (var name in EffectBench.Names)
        {
            var order = OrderFor(fate, stage, caster);
            // OrderFor gives each effect an id of its own, and the cancel below has to name every
            // one of them.
            ids.Add((long)order["ceId"]);
            CoordinatedEffectSystem.ExecuteCoordinatedEffect(name, order);
        }
        await stage.Game.Seconds(0.4);
        if (fate == Fate.IsCancelled) ids.ForEach(Stagecraft.Cancel);
        if (fate is Fate.TargetLeaves or Fate.CasterLeaves) await stage.Visit.Dismiss(fate == Fate.TargetLeaves ? stage.Stranger : caster);
        await stage.Game.Seconds(Longest);

        // Bodies change their form with the distance at which a push leaves them.
        Assert.Empty(Scenes.Everything.Except(before).Where(thing => thing.Parent is null || thing.MadeFrom is not null).Select(thing => thing.Path));
        // A hidden weapon or a locked rotation leaves no object behind, so the comparison above
        // cannot notice it. The weapon is not asked for once its caster has left.
        if (fate != Fate.CasterLeaves) Assert.True(Performer.Of(OID.fromLong(caster.Oid))!.Appearance!.GetWeaponObject()!.Active);
        Assert.True(caster.CanBeRotated && stage.Stranger.CanBeRotated);
    });

    static Dictionary<string, EncodedValue> OrderFor(Fate fate, Stagecraft stage, SelvaneObjectNode caster)
    {
        var order = stage.Order(("sourceOID", OID.fromLong(caster.Oid)), ("dpoint", stage.Stranger.Position));
        // This order has no sourceOID and no dpoint either, so effects meet missing keys as well
        // as a target that is not there.
        if (fate == Fate.NamesNobody) return new() { ["ceId"] = order["ceId"], ["targetOID"] = OID.fromLong(987654) };
        if (fate == Fate.IsGarbled)
        {
            // Source and target stay valid while the other values are useless: a zero, a NaN, text
            // for an id, and a plain number where dpoint otherwise holds a position.
            order["castingMod"] = 0;
            order["length"] = float.NaN;
            order["claimID"] = "none";
            order["dpoint"] = 3;
        }
        return order;
    }

    [Fact]
    public void What_loops_without_a_time_comes_once_and_goes_with_the_effect() => Stagecraft.Play(async stage =>
    {
        stage.Start<CoordAnimation>(effect =>
        {
            effect.particle = Stagecraft.Spark;
            effect.loopParticle = true;
            effect.duration = 1;
        });
        stage.Start<CoordAnimationV2>(effect =>
        {
            // With parentToSlot off the shot is not attached to the player, so the effect itself
            // has to remove it when its second is over.
            effect.particleSlots = [new() { fallbackPrefab = Stagecraft.Shot, loop = true, parentToSlot = false }];
            effect.duration = 1;
        });
        await stage.Game.Seconds(0.5);
        Assert.Single(Stagecraft.Copies("Spark"));
        Assert.InRange(Vector3.Distance(Assert.Single(Stagecraft.Copies("Shot")).Position, stage.Player.Position), 0, 0.2f);
        await stage.Game.Seconds(0.7);
        Assert.Empty(Stagecraft.Copies("Spark").Concat(Stagecraft.Copies("Shot")));
    });

    [Fact]
    public void A_lone_shake_and_a_line_that_lays_nothing_end_by_themselves() => Stagecraft.Play(async stage =>
    {
        // The spawn effect gets neither a spawnObject nor a TimeSpawn above 0, so no last piece
        // can ever mark its end.
        CoordinatedEffect[] effects = [stage.Start<SelvaneShakeCamera>(_ => { }), stage.Start<CoordSpawnEffect>(line => line.TimeSpawn = 0)];
        await stage.Game.Seconds(2);
        Assert.All(effects, effect => Assert.True(effect.Destroyed));
    });
}
