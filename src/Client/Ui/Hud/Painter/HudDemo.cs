/*
 * Drives the HUD without a server while simulate is on: the painter's OnFrame calls Advance, which
 * writes the bars and the target into the painter's fields and ends with PushLive. Effects go
 * through the live setters and are shown anew when one has run out. Awards and dismissals act
 * later, through Clock.Later, and so work on the state as it is then. The constructor must set
 * expCur and expMax first, or SetExpLive would count no gain.
 */
namespace Qel;

/// <summary>Feeds the painter made-up values: bars that drift, gains of experience alone and in bursts, and effects that begin again.</summary>
sealed class HudDemo
{
    /// <summary>In seconds.</summary>
    const float DriftEvery = 0.066f, AwardEvery = 3, DismissedAfter = 0.45f;
    /// <summary>The seconds between three awards: so short that they merge into one pop, and so long that they do not.</summary>
    const float MergedGap = 0.09f, SeparateGap = 0.42f;
    const int PlayerEffects = 8, TargetEffects = 3;

    static readonly (int Id, string Name, bool Removable, float Seconds, string Icon)[] LabFx =
    [
        (220082, "Tikoy Power Pack", true, 2_592_000, "gilt/LightningBolt"),
        (221112, "Auto Loot Detector", true, 604_800, "gilt/Magnet"),
        (30011, "Blessing of Ridez", true, 1800, "gilt/Crown"),
        (30012, "Warding Sigil", true, 600, "steel/ShieldHalfFull"),
        (30013, "Emberbrand", false, 45, "fire/Fire"),
        (30014, "Hunter's Focus", true, 240, "water/Eye"),
        (30015, "Sundered Armor", false, 18, "blood/ShieldOff"),
        (30016, "Stoneblood", true, 95, "bone/DiamondStone"),
        (30017, "Chilled", false, 12, "water/Snowflake"),
        (30018, "Feast of Vedid", true, 3600, "wood/FoodDrumstick"),
        (30019, "Mark of the Zivu", false, 30, "spirit/Crosshairs"),
        (30020, "Swiftstep", true, 120, "herb/RunFast"),
    ];

    readonly QelHudW7Driver painter;
    readonly List<PlyFx> effects = [.. LabFx.Select((row, pos) => new PlyFx(row.Id, row.Name, row.Seconds, pos)
    {
        removable = row.Removable, stack = (pos % 4) switch { 1 => 3, 3 => 2, _ => 1 }, sprite = Resources.Load<Picture>($"relief/{row.Icon}"),
    })];
    float time, driftAt, awardAt = AwardEvery;
    int cycle;

    public HudDemo(QelHudW7Driver painter)
    {
        this.painter = painter;
        painter.playerName = "Administrator";
        painter.level = 14;
        painter.partyLeader = true;
        painter.pingMs = 62;
        painter.hpMax = 58_110;
        painter.mpMax = 23_870;
        painter.expCur = 68_156;
        painter.expMax = 100_000;
        painter.liveSocial = _ => true;
        painter.liveDispel = Dismiss;
    }

    public void Advance(float seconds)
    {
        time += seconds;
        if (time < driftAt) return;
        // Counted from now and not from the last due time, so a long frame brings one update and
        // no burst.
        driftAt = time + DriftEvery;
        (painter.hp, painter.mp) = (Wave(0.21f * time) * 0.36 + 0.62, Wave(0.13f * time + 1.1f) * 0.48 + 0.5);
        painter.target = new("Ann", Level: 7, Wave(0.31f * time + 2.2f) * 0.6 + 0.35, HpMax: 252) { SocialOk = true, CanGuildInvite = true };
        if (effects.Exists(effect => effect.left <= 0)) ShowEffects();
        if (time >= awardAt) Award();
        painter.PushLive();
    }

    static float Wave(float angle) => MathF.Abs(MathF.Sin(angle));

    void ShowEffects()
    {
        foreach (var spent in effects.Where(effect => effect.left <= 0)) spent.left = spent.length;
        // With all twelve rows the player gets places 0 to 7 and the target 9 to 11; place 8 is on
        // neither until a dismissal shortens the list.
        painter.SetPlayerEffectsLive(effects.Take(PlayerEffects));
        painter.SetTargetEffectsLive(effects.TakeLast(TargetEffects));
    }

    void Award()
    {
        awardAt = time + AwardEvery;
        // Stepped before use, so the first award is cycle 1, three merged gains; then come three
        // separate ones, then a single one.
        cycle = (cycle + 1) % 3;
        for (var i = 0; i < (cycle == 0 ? 1 : 3); i++)
        {
            var gain = (int)MathF.Round(Wave(1.7f * i + 0.77f * time) * 2400) + 380;
            var wait = i * (cycle == 1 ? MergedGap : SeparateGap);
            // Reads expCur when it runs, so the gains of a burst add up. At the top it wraps:
            // 99,000 and 2,000 give 1,000, which SetExpLive does not take for a gain and so does
            // not pop.
            Clock.Later(wait, () => painter.SetExpLive((painter.expCur + gain) % painter.expMax, painter.expMax));
        }
    }

    bool Dismiss(int id, int pos)
    {
        // The caller hears true at once, while the effect stays in the list until the delay is
        // over.
        Clock.Later(DismissedAfter, () =>
        {
            effects.RemoveAll(effect => effect.id == id);
            ShowEffects();
        });
        return true;
    }
}
