/*
 * Copies an effect's stealth amount onto its bearer as a property whenever Effects reports a
 * change, and Hides reads that property.
 */
namespace Realm;

/// <summary>An effect with "stealth" hides its bearer for as long as it lasts.</summary>
[Feature]
public sealed class Stealth(World world) : Feature(world)
{
    const string Property = "stealth", Unseen = "Unseen";

    public static bool Hides(Thing thing) => thing.Properties.Find<int>(Property) > 0;

    [On]
    void Follow(EffectChanged change)
    {
        var (thing, effect) = change;
        // EffectChanged follows laying and lifting alike, so Lasts decides which it was.
        if (effect.Has(Property)) thing.Set(Property, World.Get<Effects>().Lasts(thing, effect.Name) ? effect.Int(Property) : 0);
    }

    [Practice("stealth")]
    void Switch(Player player)
    {
        var effects = World.Get<Effects>();
        if (effects.Lasts(player, Unseen)) effects.Lift(player, Unseen);
        else effects.Lay(player, player, Unseen);
    }
}
