using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Effects that take wounds upon themselves until they have had their fill: those that say how much one "absorbs".</summary>
[Feature]
public sealed class Shields(World world) : Feature(world)
{
    const string Absorbs = "absorbs";

    sealed record Shield(Definition Effect, int Whole)
    {
        public int Left { get; set; } = Whole;
    }

    readonly ConditionalWeakTable<Thing, Shield> shields = [];

    /// <summary>Lets a shield take its part of a wound, and returns the rest.</summary>
    public int Absorb(Thing target, int wound)
    {
        if (!shields.TryGetValue(target, out var shield)) return wound;
        var taken = Math.Min(shield.Left, wound);
        shield.Left -= taken;
        if (shield.Left > 0) Tell(target, shield);
        else World.Get<Effects>().Lift(target, shield.Effect.Name);
        return wound - taken;
    }

    /// <summary>Laid on again, it is whole again.</summary>
    [On]
    void Follow(EffectChanged change)
    {
        if (!change.Effect.Has(Absorbs)) return;
        shields.Remove(change.Thing);
        var by = World.Get<Effects>().WhoLaid(change.Thing, change.Effect.Name);
        var shield = new Shield(change.Effect, World.Get<Combat>().Strength(by ?? change.Thing, change.Effect, Absorbs));
        if (by is not null) shields.Add(change.Thing, shield);
        else shield.Left = 0;
        Tell(change.Thing, shield);
    }

    static void Tell(Thing thing, Shield shield) => (thing as Player)?.Tell("shieldUpdate", new()
    {
        ["name"] = "shield1", ["sMax"] = shield.Whole, ["sCur"] = shield.Left, ["cMax"] = 0, ["cCur"] = 0,
    });
}
