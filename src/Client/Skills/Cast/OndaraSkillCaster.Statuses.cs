/*
 * Shows effects for statuses, either by a status id or by what a skill's level leaves behind.
 * PlayStatusHandle and SpawnStatusVisuals look the id up in AffectionFx, fetch the template from
 * the database and hand it to SpawnUniversal, which PlayWingAura also uses with an effect name of
 * its own. SpawnUniversal picks the carrier, starts the effect, makes it the carrier's child and
 * gives it a limited life. PlayStateStage and PlayStateFlash go another way: they play the state
 * stage of a skill and need no status id.
 */
namespace Qel;

// What lasts on a character: poison, sleep, shields, wings.
public sealed partial class OndaraSkillCaster
{
    /// <summary>In seconds.</summary>
    const float ShortestStatus = 0.5f, EndlessAura = 36000;
    /// <summary>From this id on, a status is a state that lasts, and no mere wound.</summary>
    const int FirstLastingStatus = 2000;

    /// <summary>
    /// Several ids may share one effect, but an id may stand here only once: AffectionFx is built
    /// from this table with ToDictionary, which throws on a duplicate key. The table must also stay
    /// above AffectionFx, since static initialisers run in the order of the text.
    /// </summary>
    static readonly (string Effect, int[] Statuses)[] looks =
    [
        ("PFX_FIRE", [10, 14]), ("PFX_COLD", [11, 15]), ("PFX_LT", [12, 16]), ("PFX_POISON", [13, 17]), ("PFX_DAM", [18]),
        ("PFX_HOLD", [2000, 2006]), ("PFX_ASM", [2005, 4451]), ("PFX_UCN", [2010]), ("PFX_SLEEP", [2020]), ("PFX_BLIND", [2040]),
        ("IFX_invincible", [2230]), ("IFX_Immunity", [2240, 2241]), ("PFX_MS", [2500, 2510]), ("PFX_FireWorks4", [2530]), ("IFX_Defence", [2560]),
        ("PFX_GODBLESS", [2950]), ("PFX_HEAL", [3080]), ("PFX_RVT", [3085]), ("PFX_RDAM", [3120]), ("PFX_WEAKNESS", [3290]),
        ("PFX_Recall", [3310]), ("PFX_MSP2", [4440]), ("PFX_MSM", [4441, 4442]), ("PFX_ASP", [4450]),
    ];

    static readonly Dictionary<int, string> StatusFootGlow = new() { [2560] = "PFX_FireWorks4" };

    /// <summary>Whether statuses are shown when the server says so, and not by the cast that causes them.</summary>
    public bool statusFromServer;

    /// <summary>The universal effect of each status.</summary>
    public static IReadOnlyDictionary<int, string> AffectionFx { get; } =
        looks.SelectMany(look => look.Statuses.Select(status => (status, look.Effect))).ToDictionary();

    /// <summary>
    /// Returns null for a status without an effect, for a template the database lacks, and where
    /// SpawnUniversal shows nothing.
    /// </summary>
    public SceneObject? PlayStatusHandle(int effectId, bool onSelf, float seconds, bool loop, Vector3 offset = default)
    {
        if (database is null || !AffectionFx.TryGetValue(effectId, out var name)) return null;
        seconds = MathF.Max(ShortestStatus, seconds);
        if (onSelf && effectId == QelWingSelect.MoveSpeedPlus)
        {
            // A skin of its own takes the place of the whole effect, so offset, shield watch,
            // companion and glow below are skipped for it. Without one, only the name may change.
            if (QelWingSelect.TrySpawnSkin(Object, seconds) is { } skin) return skin;
            name = QelWingSelect.AffectionFxFor(Object, name);
        }
        if (database.Universal(name) is not { } template) return null;
        // This happens for a status on the caster itself too, and replaces the target that was set
        // before.
        target.Target = Target ?? externalTarget;
        var feet = CurrentTargetRoot?.Position ?? OpponentPoint(null);
        if (SpawnUniversal(template, name, onSelf, feet, seconds, loop) is not { } visual) return null;
        visual.Position += offset;
        if (onSelf) ShieldFlashes.WatchShieldHits(this, effectId, visual);
        StatusCompanions.SpawnCompanion(effectId, visual);
        // The glow is a second effect without its models. It is hung on the first one, so it moves
        // with it; status 2560 thus shows IFX_Defence and PFX_FireWorks4 together.
        if (StatusFootGlow.TryGetValue(effectId, out var glowName) && database.Universal(glowName) is { } glow)
            SpawnUniversal(glow, glowName, onSelf, feet, seconds, loop, hideModels: true)?.SetParent(visual);
        return visual;
    }

    /// <summary>For a status that is known by its skill.</summary>
    public SceneObject? PlayStateStage(OndaraSkillDef? s, float seconds) =>
        Spawn(s?.Fx(SkillStages.State), level: 1, Object.Position, loop: true, MathF.Max(ShortestStatus, seconds), forceSelf: true);

    /// <summary>A shield answers a blow.</summary>
    public SceneObject? PlayStateFlash(int pcSkillId)
    {
        var flash = PlayStageOnce(pcSkillId, SkillStages.State);
        if (flash is not null) Tr("fx", $"shield hit flash {database!.Get(pcSkillId)!.Fx(SkillStages.State)!.fxName} ({pcSkillId})");
        return flash;
    }

    /// <summary>The light of wings without their feathers, for those who wear other ones. With 0 seconds it stays.</summary>
    public SceneObject? PlayWingAura(string? fxName, float seconds)
    {
        if (string.IsNullOrEmpty(fxName) || database?.Universal(fxName) is not { } template) return null;
        var stages = template.Sample.Get<OndaraFxEffect>()?.definition?.stages ?? [];
        // With the models hidden, an effect of only these stages would show nothing. TrueForAll is
        // also true for an empty list, so an effect without a definition ends here as well.
        if (stages.TrueForAll(stage => stage.type is OndaraFxStage.Model or OndaraFxStage.Sound or OndaraFxStage.Control)) return null;
        // 0.2 seconds become 0.5, while 0 or less becomes 36000, which is ten hours.
        var life = seconds > 0 ? MathF.Max(ShortestStatus, seconds) : EndlessAura;
        return SpawnUniversal(template, fxName, onSelf: true, Object.Position, life, loop: true, hideModels: true);
    }

    public SceneObject? SpawnUniversal(
        Template template, string fxName, bool onSelf, Vector3 feet, float life, bool loop, bool hideModels = false)
    {
        var carrier = onSelf ? Object : CurrentTargetRoot;
        if (RemoteFxHidden(carrier ?? Object)) return null;
        if (carrier is null) Tr("fx", $"status {fxName}: no character to carry it — NO RIG, every socket falls back to the root");
        var owner = carrier ?? effects.StandIn("__fxowner_status", feet, life);
        var visual = template.Make(owner.Position, owner.Rotation);
        visual.Name = "FX_status_" + fxName;
        if (visual.Get<OndaraFxEffect>() is { } effect)
        {
            effect.hideModels = hideModels;
            effect.unitScale = effects.UnitScale;
            // Turns the owner's height into effect units: a height of 1.8 at scale 1 and a
            // UnitScale of 0.01 gives 180. The test for a UnitScale above 0 guards the division,
            // and Abs keeps a mirrored body's height positive.
            if (effects.UnitScale > 0 && owner.GetInParents<Mover>() is { } mover)
                effect.OverrideOwnerHeight(mover.Height * MathF.Abs(mover.Object.Scale.Y) / effects.UnitScale);
            effect.Play(owner, onSelf ? body.Visual : carrier, null, loop);
        }
        else
        {
            // A template without OndaraFxEffect is scaled from outside, and hideModels does
            // nothing for it.
            effects.ApplyScale(visual);
            visual.Get<OndaraEffectRoot>()?.SetLoop(loop);
        }
        visual.SetParent(owner);
        Tr("fx", $"status {fxName} on {(onSelf ? "self" : "target")} for {life:F1}s loop={loop}");
        return effects.Keep(visual, life);
    }

    /// <summary>Shows the effects that a level of a skill leaves, for casters to whom no server tells them.</summary>
    void SpawnStatusVisuals(OndaraSkillDef s, SkillLevel? lv, bool selfTarget, Vector3 feet)
    {
        if (lv is null || UsingSelvaneVfx || database is null) return;
        // Ids that share an effect show it once, and the first of them sets its time: with 10 and
        // 14 in one level, PFX_FIRE plays for as long as 10 says.
        foreach (var entry in lv.effects.Where(entry => AffectionFx.ContainsKey(entry.id)).DistinctBy(entry => AffectionFx[entry.id]))
        {
            var name = AffectionFx[entry.id];
            var milliseconds = entry.durationMs > 0 ? entry.durationMs : lv.durationMs;
            // And binds tighter than or: a known duration loops by itself, while without one only
            // a state skill's status from 2000 on does.
            var loops = milliseconds > 0 || s.IsState && entry.id >= FirstLastingStatus;
            // 500 ms are shown for 1.5 s and 90000 ms for 60 s. With no duration, a looping status
            // gets 6 s and a wound 1.5 s.
            var life = milliseconds > 0 ? Math.Clamp(milliseconds / 1000f, 1.5f, 60) : loops ? 6 : 1.5f;
            if (database.Universal(name) is not { } template) Tr("fx", $"status {entry.id} → {name}: no universal prefab");
            else if (SpawnUniversal(template, name, selfTarget, feet, life, loops) is { } visual && selfTarget)
                ShieldFlashes.WatchShieldHits(this, entry.id, visual);
        }
    }
}
