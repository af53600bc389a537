using static Qel.SelvaneClipMixerDriver;

namespace Qel;

/// <summary>People's moves: the clips and sounds of their animation driver.</summary>
static class PersonMoves
{
    /// <summary>How a kind of weapon is carried (the ending of its gaits' names), stood with, and swung.</summary>
    static readonly (string Type, string Carried, string Stance, string[] Swings)[] weapons =
    [
        ("One Hand Sword", "1H_WEAPON", "Guard", ["Attack1", "Attack2", "Attack3"]),
        ("One Hand Axe", "1H_WEAPON", "Guard", ["Attack1", "Attack2", "Attack3"]),
        ("One Hand Mace", "1H_WEAPON", "Guard", ["Attack1", "Attack2", "Attack3"]),
        ("Dagger", "1H_WEAPON", "Guard", ["Thrust", "Attack2", "RisingThrust"]),
        ("Two Hand Sword", "2H_SWORD", "Guard", ["Attack3", "Attack1", "Attack2"]),
        ("Two Hand Axe", "2H_SWORD", "Guard", ["Attack3", "Attack1", "Attack2"]),
        ("Two Hand Mace", "2H_SWORD", "Guard", ["Attack3", "Attack1", "Attack2"]),
        ("Spear", "SPEAR", "Vigil", ["Thrust", "RisingThrust"]),
        ("Bow", "BOW", "BowGuard", ["Shoot"]),
        ("Staff", "SPEAR", "Vigil", ["Bolt"]),
        ("One Hand Staff", "SPEAR", "Vigil", ["Bolt"]),
        ("Two Hand Staff", "SPEAR", "Vigil", ["Bolt"]),
    ];

    /// <summary>The swings of bare fists and of pairs of blades, which have no stance of their own.</summary>
    static readonly (string Type, string[] Swings)[] otherSwings =
    [
        ("", ["Jab", "Cross"]),
        ("Twin Dagger", ["Thrust", "LeftStab", "Attack2", "LeftStab"]),
        ("Sword+Dagger", ["Attack1", "LeftStab", "Attack2"]),
    ];

    /// <summary>Weapons are put away for them, but for the call to charge.</summary>
    static readonly string[] emotes = ["Wave", "Bow", "Dance", "Provoke", "Charge", "Point", "Talk", "Pushups", "Rest"];

    /// <summary>The prayer of somebody who is caught in the scenery, and work that goes on and on.</summary>
    static readonly (string Name, string Clip)[] otherGestures = [("Pustika", "Bow"), ("mining", "Quarry"), ("gathering", "Gather")];

    static readonly string[] whooshes = ["swing", "swing2", "swing3"];

    public static void Teach(SelvaneClipMixerDriver driver)
    {
        driver.stand = Clip("Stand");
        driver.idle = Clip("Idle");
        driver.walk = Clip("PC_ASU_WLK");
        driver.run = Clip("PC_ASU_RUN");
        driver.hit = Clip("Hit");
        driver.dieMale = Clip("Die");
        driver.dieFemale = Clip("DieWoman");
        driver.sitDown = Clip("SitDown");
        driver.sit = Clip("Sit");
        driver.standUp = Clip("StandUp");
        driver.sitGroundOffset = 0;
        driver.jump = Clip("Jump");
        driver.jumpTakeOff = 0.04f;
        driver.tread = Clip("Tread");
        driver.swim = Clip("Swim");
        driver.stepsPerCycle = 2;
        // Longer than the slowest weapon takes, or that would only ever show its first swing.
        driver.comboResetTime = 2.8f;
        // The slash stays in the air through which the blade has gone.
        driver.slashFollow = false;
        driver.hitVFX = Resources.Load<Template>("Effects/Hit");
        driver.hitVFXScale = 0.36f;
        driver.mounts = [new() { riderAnim = "Mount", idle = Clip("Ride") }];
        driver.emotes = [.. emotes.Select(name => new Emote { param = name, clip = Clip(name), restWeapon = name != "Charge" })];
        driver.emotes.AddRange(otherGestures.Select(static other => new Emote { param = other.Name, clip = Clip(other.Clip), restWeapon = true }));
        driver.skills = [new() { param = "SkillCast", clip = Clip("Activate") }];
        driver.weaponLoco = [.. weapons.Select(weapon => new WeaponLoco
        {
            weaponType = weapon.Type,
            stand = Clip(weapon.Stance),
            walk = Clip("PC_ASU_ATK_WLK_" + weapon.Carried),
            run = Clip("PC_ASU_ATK_RUN_" + weapon.Carried),
        })];
        driver.attacks = [.. weapons.Select(weapon => (weapon.Type, weapon.Swings)).Concat(otherSwings).Select(Combo)];
        driver.slashPlacements = new() { entries = [.. driver.attacks.SelectMany(combo => combo.hits).OfType<Clip>().Distinct().Select(Placement)] };
    }

    static AttackCombo Combo((string Type, string[] Swings) weapon)
    {
        var (slash, size, impact) = MarkOf(weapon.Type);
        return new()
        {
            weaponType = weapon.Type,
            hits = [.. weapon.Swings.Select(Clip)],
            sounds = [.. weapon.Swings.Select((swing, step) => Sound(swing == "Shoot" ? "bowDraw" : whooshes[step % whooshes.Length]))],
            impactSound = Sound(impact),
            slashVFX = slash is null ? null : Resources.Load<Template>("Effects/" + slash),
            slashLocalPos = new(0, 1.2f, 0.15f),
            slashLocalEuler = new(0, 0, 28),
            slashScale = size,
        };
    }

    /// <summary>The trail that a kind of weapon draws in the air, its size, and the sound when it lands or lets go.</summary>
    static (string? Slash, float Size, string Impact) MarkOf(string weaponType) => weaponType switch
    {
        "" => (null, 0, "punch"),
        "Bow" => (null, 0, "bowRelease"),
        "Spear" => ("Thrust", 1.4f, "pierce"),
        "Dagger" or "Twin Dagger" => ("Thrust", 0.85f, "pierce"),
        "One Hand Mace" => ("Slash", 0.9f, "hit2"),
        "Two Hand Mace" => ("Slash", 1.25f, "hit2"),
        "Two Hand Sword" or "Two Hand Axe" => ("Slash", 1.3f, "cut"),
        _ when weaponType.EndsWith("Staff", StringComparison.Ordinal) => (null, 0, "boltRelease"),
        _ => ("Slash", 1, "cut"),
    };

    /// <summary>Each swing has a mark where it lands.</summary>
    static SlashPlacementData.Entry Placement(Clip swing) =>
        new() { clipName = swing.Name, spawnTime = swing.Events.First(mark => mark.Text == "attack").Time / swing.Length };

    static Clip? Clip(string name) => Resources.Load<Clip>("Clips/" + name);
    static SoundClip? Sound(string name) => Resources.Load<SoundClip>("Sounds/" + name);
}
