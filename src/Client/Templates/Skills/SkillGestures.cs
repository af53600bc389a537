using static Qel.OndaraSkillCaster;

namespace Qel;

/// <summary>The clips of a skill by name. Men and women share them.</summary>
/// <param name="Others">The columns of weapons with which it is let go in another way.</param>
sealed record SkillGesture(string Ready, string? Cast, string Activate, params (WeaponSet Column, string Activate)[] Others)
{
    public List<SkillAnimSet> Sets() =>
    [
        .. from sex in (string[])[SkillAnimSet.Man, SkillAnimSet.Woman]
           from column in Enum.GetValues<WeaponSet>()
           select Set(ColumnFor(sex, column), Array.Find(Others, other => other.Column == column).Activate ?? Activate),
    ];

    public static Clip? Clip(string? name) => name is null ? null : Resources.Load<Clip>("Clips/" + name);

    SkillAnimSet Set(string key, string activate) => new()
    {
        set = key, ready = Ready, cast = Cast ?? "", atv = activate, readyClip = Clip(Ready), castClip = Clip(Cast), atvClip = Clip(activate),
    };
}

static class SkillGestures
{
    // An archer strikes with the free hand.
    public static readonly SkillGesture
        Cut = new("Brace", null, "Attack1", (WeaponSet.Fist, "Cross"), (WeaponSet.Bow, "Cross")),
        CutBack = new("Brace", null, "Attack2", (WeaponSet.Fist, "Jab")),
        Stab = new("Brace", null, "Thrust", (WeaponSet.Fist, "Jab"), (WeaponSet.Bow, "Cross"), (WeaponSet.TwoHandSword, "RisingThrust")),
        Smash = new("Brace", null, "Attack3"),
        Sweep = new("Brace", null, "Sweep"),
        Kick = new("Brace", null, "Kick"),
        Shot = new("BowDraw", "BowHold", "BowLoose"),
        Throw = new("Ready", "Cast", "Activate"),
        Hurl = new("Ready", "Cast", "Hurl"),
        Invoke = new("Ready", "Cast", "Invoke");
}
