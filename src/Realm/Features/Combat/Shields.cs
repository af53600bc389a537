using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Effects that take wounds upon themselves until they have had their fill: those that say how much one "absorbs".</summary>
[Feature]
public sealed class Shields(World world) : Feature(world)
{
    const string Absorbs = "absorbs";

    sealed record Shield(Definition Effect)
    {
        public int Left { get; set; } = Effect.Int(Absorbs);
    }

    readonly ConditionalWeakTable<Thing, Shield> shields = [];

    /// <summary>What is left of a wound.</summary>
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
        var shield = new Shield(change.Effect);
        if (World.Get<Effects>().Lasts(change.Thing, change.Effect.Name)) shields.Add(change.Thing, shield);
        else shield.Left = 0;
        Tell(change.Thing, shield);
    }

    static void Tell(Thing thing, Shield shield) => (thing as Player)?.Tell("shieldUpdate", new()
    {
        ["name"] = "shield1", ["sMax"] = shield.Effect.Int(Absorbs), ["sCur"] = shield.Left, ["cMax"] = 0, ["cCur"] = 0,
    });
}
