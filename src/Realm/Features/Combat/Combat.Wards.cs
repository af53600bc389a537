namespace Realm;

// What armour and training keep off, and what they give back.
public sealed partial class Combat
{
    /// <param name="cause">The ability or the effect; null for a creature's plain blow.</param>
    int Withstand(Thing target, long wound, Definition? cause)
    {
        var halves = Data.Part("halves a wound");
        var defence = Stat(target, "defense") + Stat(target, "physical_defense");
        var felt = wound * (100 - Stat(target, "absorb_damage")) / 100 * halves.Int("defense") / (halves.Int("defense") + defence);
        if (cause is not null && cause.Has("element"))
        {
            var resistance = Math.Max(0, Stat(target, $"{cause.Text("element")}_resistance"));
            felt = felt * (100 - Stat(target, "absorb_elemental")) / 100 * halves.Int("resistance") / (halves.Int("resistance") + resistance);
        }
        return (int)Math.Max(1, felt);
    }

    /// <summary>Hurts the one who has hurt a mirror. That is not thrown back again.</summary>
    void Reflect(Thing struck, Thing by, int wound)
    {
        var back = Stat(struck, "reflect_damage") + wound * Stat(struck, "reflect_damage_pct") / 100;
        if (back > 0 && MayStrike(struck, by)) Wound(struck, by, back);
    }

    /// <summary>An ill may name the tolerance that keeps it off, in so many cases of a hundred.</summary>
    public bool Tolerates(Thing target, Definition ill) =>
        ill.Has("tolerance") && Stat(target, ill.Text("tolerance")) is > 0 and var chance && World.Dice.Fraction() * 100 < chance;

    /// <summary>Twice as hard, and by the striker's bonus harder still.</summary>
    public static int AsCritical(Thing by, int damage) => damage * (200 + Stat(by, "qel_critical_bonus")) / 100;
}
