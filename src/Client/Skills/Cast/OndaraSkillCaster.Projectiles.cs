/*
 * Flies a skill's projectile and keeps the times by which others wait for it. AnnounceBullet opens
 * a pending window before anything has left; Bullet then picks a template, sets the time at which
 * the flight is given up, and hands over to FlyPlain or FlyStaged. AwaitingBullet and
 * BulletRemainingSeconds read those times. Since a flight may outlast its cast, Bullet compares
 * its shot number and the cast's serial before it clears shared state.
 */
using Selvane;

namespace Qel;

// What flies from the caster to the target. Impact, number and flinch all wait for it.
public sealed partial class OndaraSkillCaster
{
    /// <summary>In seconds.</summary>
    const float BulletPendingCap = 5, ShortestFlight = 0.15f, UsualFlight = 0.25f, LeastPatience = 1.5f;
    /// <summary>In metres a second: a flight that takes longer than it would at this speed is given up.</summary>
    const float SlowestBullet = 12;
    /// <summary>A flying effect lifts itself by so many metres, so it starts that far below the breast.</summary>
    const float BulletLift = 1.2f;

    /// <summary>
    /// The first set holds its launch for the attack event; the second follows the target's root
    /// instead of flying straight.
    /// </summary>
    static readonly HashSet<int> LaunchAtAttackPoint = [3325], Homing = [3162, 3306];
    static readonly Dictionary<int, float> SpeedFactor = new() { [3117] = 1.4f };
    /// <summary>Skills whose projectile and hit are those of one of the framework's effects.</summary>
    static readonly Dictionary<int, string> LegacyBolt = new() { [3327] = "Content/NewCoord/VedAze/05_AugniTomaraProjectile" };
    /// <summary>
    /// Shared by all casters. A failed load is kept as a pair of nulls, so it is tried and warned
    /// about once for each skill.
    /// </summary>
    static readonly Dictionary<int, (Template? Bolt, Template? Hit)> s_legacyBolt = [];

    bool _bulletInFlight;
    /// <summary>
    /// Both are points on the clock of Now: when the flight is given up, and when the wait for a
    /// launch is.
    /// </summary>
    double _bulletEta, _bulletPendingUntil;
    /// <summary>Counts the projectiles, so that one of an earlier cast does not land in place of the last.</summary>
    int shots;

    /// <summary>The player's own, from its first projectile on.</summary>
    public static OndaraSkillCaster? LocalCaster { get => field.Live(); private set; }

    /// <summary>
    /// Both halves run out with the clock, so nobody waits forever on a projectile that never
    /// reports back.
    /// </summary>
    public bool AwaitingBullet => _bulletInFlight && Now < _bulletEta || Now < _bulletPendingUntil;

    /// <summary>
    /// Counts down to the moment of giving up, not to the expected landing, and is 0 while a
    /// projectile is only announced.
    /// </summary>
    public float BulletRemainingSeconds() => _bulletInFlight ? (float)Math.Max(0, _bulletEta - Now) : 0;

    /// <summary>
    /// Looks into the Selvane files whichever library is in use; a skill or file that is not found
    /// counts as having none.
    /// </summary>
    public bool CastHasProjectile(OndaraSkillDef skill) => skill.HasFollowObject || skill.IsPiercing
        || SelvaneDb?.Skill(skill.pcSkillId)?.binds.Exists(bind => SelvaneDb.Coord(bind.path) is { projectiles.Count: > 0 }) == true;

    public static bool LegacyBoltFx(int pcSkillId, out Template? bolt, out Template? hit)
    {
        if (LegacyBolt.TryGetValue(pcSkillId, out var path) && !s_legacyBolt.ContainsKey(pcSkillId))
        {
            var shot = Resources.Load<Template>(path)?.Sample.Get<CoordProjectileEffect>();
            if (shot is null) Log.Warning($"[Qel LegacyBolt] the template at \"{path}\" has no CoordProjectileEffect");
            s_legacyBolt[pcSkillId] = (shot?.projectileObject, shot?.hitObject);
        }
        (bolt, hit) = s_legacyBolt.GetValueOrDefault(pcSkillId);
        // True with either of the two, so a caller that needs the bolt must still check it for
        // null.
        return bolt is not null || hit is not null;
    }

    /// <summary>The server's number may come before the projectile has even left.</summary>
    void AnnounceBullet(CastPlan cast)
    {
        var shoots = cast.Shoots && cast.Skill.Fx(SkillStages.Follow) is not null && !_selfCast && !UsingSelvaneVfx;
        // Zero also ends a window that an earlier cast left open.
        _bulletPendingUntil = shoots ? Now + BulletPendingCap : 0;
        if (shoots && IsPlayersOwn) LocalCaster ??= this;
    }

    /// <summary>Runs beside its cast, and goes on when that has ended.</summary>
    IEnumerable<Wait?> Bullet(CastPlan cast, SkillFxStage st, float seconds)
    {
        var shot = ++shots;
        var ownCast = serial;
        try
        {
            // Leaving here still runs the finally, which closes the pending window at once.
            if (UsingSelvaneVfx || ChooseBullet(cast, st) is not { } showing) yield break;
            _bulletInFlight = true;
            if (LaunchAtAttackPoint.Contains(cast.Skill.pcSkillId))
            {
                var began = Now;
                // A provisional limit, far enough off to keep AwaitingBullet true during the hold;
                // the real one is set at launch.
                _bulletEta = Now + seconds + BulletPendingCap;
                // Waits no longer than the flight time it was given, and gives up the shot if
                // another cast has begun. What follows is a flight of 0.25 s.
                yield return Until(() => _attackEventFired || serial != ownCast, seconds);
                if (serial != ownCast) yield break;
                Tr("fx", $"follow held {Now - began:F2}s for the attack frame");
                seconds = UsualFlight;
            }
            var from = Socket(DinSocket).Position - Vector3.Up * (BulletLift * effectScale);
            var distance = Vector3.Distance(from, CurrentTargetRoot?.Position ?? cast.Opponent);
            // At 24 m the allowance is 24 / 12 = 2 s on top of the estimate; below 18 m the least
            // patience of 1.5 s counts.
            _bulletEta = Now + seconds + MathF.Max(LeastPatience, distance / SlowestBullet);
            var isPlain = !showing.IsReplaced && showing.Template.Sample.Get<OndaraFxEffect>() is null;
            foreach (var wait in isPlain ? FlyPlain(cast, showing, seconds) : FlyStaged(cast, showing, from, seconds)) yield return wait;
        }
        finally
        {
            // If a second projectile started while this one flew, shots has moved on and the flag
            // belongs to the newer one. The serial guards the pending window of a newer cast in
            // the same way.
            if (shot == shots) _bulletInFlight = false;
            if (serial == ownCast) _bulletPendingUntil = 0;
        }
    }

    Showing? ChooseBullet(CastPlan cast, SkillFxStage st)
    {
        // The first that exists wins: the override's prefab, the legacy bolt, the prefab for the
        // level, then that of the stage. A muted slot, or no template at all, gives null and
        // nothing flies.
        var slot = SlotOf(cast.Skill.pcSkillId, SkillStages.Follow);
        if (slot is { mute: true })
        {
            Tr("fx", $"follow muted by override");
            return null;
        }
        var replaced = slot?.prefab;
        if (replaced is not null) Tr("fx", $"follow overridden → {replaced.Name}");
        else if (LegacyBoltFx(cast.Skill.pcSkillId, out replaced, out _) && replaced is not null) Tr("fx", $"follow → legacy {replaced.Name}");
        var template = replaced ?? st.ForLevel(cast.Level)?.prefabAsset ?? st.prefabAsset;
        return template is null ? null : new(st, st, template, slot, IsReplaced: replaced is not null);
    }

    IEnumerable<Wait?> FlyPlain(CastPlan cast, Showing showing, float seconds)
    {
        // Both ends are fixed at launch, so a target that moves is not followed.
        var (from, to) = (Socket(DinSocket).Position, TargetDin?.Position ?? cast.Opponent + DinLift);
        var bullet = showing.Template.Make(from, Quaternion.Look(to - from));
        bullet.Name = "FX_follow_" + showing.Stage.fxName;
        ApplyScale(bullet);
        // Its end is fixed now, since the caster may be gone before it lands.
        Keep(bullet, seconds + 0.3f);
        // With no flight time the loop is skipped, which also avoids dividing by zero. The object
        // is checked each frame because it may be destroyed on the way.
        for (var flown = 0f; flown < seconds && bullet.Exists();)
        {
            flown += Clock.Step;
            bullet.Position = Vector3.Lerp(from, to, Maths.Clamp01(flown / seconds));
            yield return Wait.NextFrame;
        }
    }

    IEnumerable<Wait?> FlyStaged(CastPlan cast, Showing showing, Vector3 from, float seconds)
    {
        var skill = cast.Skill;
        var name = showing.Stage.fxName;
        var launched = Now;
        var homes = Homing.Contains(skill.pcSkillId);
        var speed = BulletSpeed(skill);
        var end = cast.Opponent;
        // Carries the end past the target along the ground. Within 1 cm of the caster there is no
        // direction to go by, so the end stays at the opponent.
        if ((end - Object.Position).Flat is { Length: >= 0.01f } way)
            end += way.Normalised * (OndaraFxProjectile.OvershootUnits(skill.IsPiercing) * UnitScale);
        var bullet = OndaraFxProjectile.Launch(
            showing.Template, from, homes ? CurrentTargetRoot : null, end, UnitScale, homes, pursuit: homes, "FX_follow_" + name, speed);
        // An estimate of 0.25 s still gets 1.5 s, and one of 1.2 s gets 1.7 s.
        bullet.maxSeconds = MathF.Max(seconds + 0.5f, LeastPatience);
        // The slot's scale and offset go to the first child, not to the object that flies, so they
        // do not disturb its path. A legacy bolt without a slot keeps its own.
        if (showing is { IsReplaced: true, Slot: { } slot } && bullet.Object.Children is [var carried, ..])
            (carried.LocalScale, carried.LocalPosition) = (carried.LocalScale * slot.scale, carried.LocalPosition + slot.offset);
        FormattableString manner = homes ? (FormattableString)$"homer 100" : $"straight {speed:0}";
        Tr("fx", $"follow {name} launch: {manner} units/s{(skill.IsPiercing ? " (piercing)" : "")} over {Vector3.Distance(from, end):F1} m");

        yield return Wait.Until(() => bullet.Destroyed || bullet.Arrived || Now >= _bulletEta);
        Tr("fx", $"follow {name} {(bullet.Arrived ? "arrived" : "timed out")} after {Now - launched:F2}s (estimated {seconds:F2}s)");
    }

    /// <summary>In units a second.</summary>
    float BulletSpeed(OndaraSkillDef skill)
    {
        // An override is in metres a second and needs dividing: at a UnitScale of 0.1, 20 m/s
        // become 200 units. It replaces the skill's SpeedFactor as well.
        if (Ov(skill.pcSkillId) is not { projectileSpeed: > 0 and var metres })
            return OndaraFxProjectile.NormalSpeedFor(skill.IsPiercing) * SpeedFactor.GetValueOrDefault(skill.pcSkillId, 1);
        Tr("fx", $"follow speed overridden: {metres:F1} m/s");
        return metres / UnitScale;
    }
}
