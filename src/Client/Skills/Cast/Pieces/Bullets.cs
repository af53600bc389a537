namespace Qel;

/// <summary>The projectiles of a cast, on their way to the target. Impact, number and flinch all wait for them.</summary>
sealed class Bullets(ICast caster, CasterBody body, CastTarget target, CasterEffects effects, CastTrace trace)
{
    /// <summary>In seconds.</summary>
    const float BulletPendingCap = 5, ShortestFlight = 0.15f, LeastPatience = 1.5f;
    /// <summary>For a skill whose blow does not tell how long it takes.</summary>
    public const float UsualFlight = 0.25f;
    /// <summary>In metres a second: a flight that takes longer than it would at this speed is given up.</summary>
    const float SlowestBullet = 12;
    /// <summary>A flying effect lifts itself by so many metres, so it starts that far below the breast.</summary>
    const float BulletLift = 1.2f;

    static readonly HashSet<int> LaunchAtAttackPoint = [3325], Homing = [3162, 3306];
    static readonly Dictionary<int, float> SpeedFactor = new() { [3117] = 1.4f };

    bool _bulletInFlight;
    double _bulletEta, _bulletPendingUntil;
    /// <summary>Counts the projectiles, so that one of an earlier cast does not land in place of the last.</summary>
    int shots;

    public bool AwaitingBullet => _bulletInFlight && Clock.Time < _bulletEta || Clock.Time < _bulletPendingUntil;

    /// <summary>One is in the air, and has still the time to land.</summary>
    public bool IsFlying => _bulletInFlight;
    public bool IsInTime => Clock.Time < _bulletEta;

    public float BulletRemainingSeconds() => _bulletInFlight ? (float)Math.Max(0, _bulletEta - Clock.Time) : 0;

    /// <summary>The server's number may come before the projectile has even left.</summary>
    public void Announce(bool shoots) => _bulletPendingUntil = shoots ? Clock.Time + BulletPendingCap : 0;

    /// <summary>The cast was broken off: nothing waits for what flies.</summary>
    public void Forget() => _bulletInFlight = false;

    /// <summary>Runs beside its cast, and goes on when that has ended.</summary>
    /// <param name="isOver">Whether that cast has ended.</param>
    public IEnumerable<Wait?> Fly(CastPlan cast, SkillFxStage st, float seconds, Func<bool> isOver)
    {
        seconds = MathF.Max(ShortestFlight, seconds);
        var shot = ++shots;
        try
        {
            if (caster.UsingSelvaneVfx || ChooseBullet(cast, st) is not { } showing) yield break;
            _bulletInFlight = true;
            if (LaunchAtAttackPoint.Contains(cast.Skill.pcSkillId))
            {
                var began = Clock.Time;
                _bulletEta = Clock.Time + seconds + BulletPendingCap;
                yield return CastPlan.Until(() => body.AttackEventFired || isOver(), seconds);
                if (isOver()) yield break;
                trace.Tr("fx", $"follow held {Clock.Time - began:F2}s for the attack frame");
                seconds = UsualFlight;
            }
            var from = body.Socket(CasterBody.DinSocket).Position - Vector3.Up * (BulletLift * effects.effectScale);
            var distance = Vector3.Distance(from, target.Root?.Position ?? cast.Opponent);
            _bulletEta = Clock.Time + seconds + MathF.Max(LeastPatience, distance / SlowestBullet);
            var isPlain = !showing.IsReplaced && showing.Template.Sample.Get<OndaraFxEffect>() is null;
            foreach (var wait in isPlain ? FlyPlain(cast, showing, seconds) : FlyStaged(cast, showing, from, seconds)) yield return wait;
        }
        finally
        {
            if (shot == shots) _bulletInFlight = false;
            if (!isOver()) _bulletPendingUntil = 0;
        }
    }

    CasterEffects.Showing? ChooseBullet(CastPlan cast, SkillFxStage st)
    {
        var slot = caster.SlotOf(cast.Skill.pcSkillId, SkillStages.Follow);
        if (slot is { mute: true })
        {
            trace.Tr("fx", $"follow muted by override");
            return null;
        }
        var replaced = slot?.prefab;
        if (replaced is not null) trace.Tr("fx", $"follow overridden → {replaced.Name}");
        else if (LegacyBolts.Fx(cast.Skill.pcSkillId, out replaced, out _) && replaced is not null)
            trace.Tr("fx", $"follow → legacy {replaced.Name}");
        var template = replaced ?? st.ForLevel(cast.Level)?.prefabAsset ?? st.prefabAsset;
        return template is null ? null : new(st, st, template, slot, IsReplaced: replaced is not null);
    }

    IEnumerable<Wait?> FlyPlain(CastPlan cast, CasterEffects.Showing showing, float seconds)
    {
        var from = body.Socket(CasterBody.DinSocket).Position;
        var to = target.Din?.Position ?? cast.Opponent + target.DinLift;
        var bullet = showing.Template.Make(from, Quaternion.Look(to - from));
        bullet.Name = "FX_follow_" + showing.Stage.fxName;
        effects.ApplyScale(bullet);
        // Its end is fixed now, since the caster may be gone before it lands.
        effects.Keep(bullet, seconds + 0.3f);
        for (var flown = 0f; flown < seconds && bullet.Exists();)
        {
            flown += Clock.Step;
            bullet.Position = Vector3.Lerp(from, to, Maths.Clamp01(flown / seconds));
            yield return Wait.NextFrame;
        }
    }

    IEnumerable<Wait?> FlyStaged(CastPlan cast, CasterEffects.Showing showing, Vector3 from, float seconds)
    {
        var skill = cast.Skill;
        var name = showing.Stage.fxName;
        var launched = Clock.Time;
        var homes = Homing.Contains(skill.pcSkillId);
        var speed = BulletSpeed(skill);
        var end = cast.Opponent;
        if ((end - caster.Object.Position).Flat is { Length: >= 0.01f } way)
            end += way.Normalised * (OndaraFxProjectile.OvershootUnits(skill.IsPiercing) * effects.UnitScale);
        var bullet = OndaraFxProjectile.Launch(
            showing.Template, from, homes ? target.Root : null, end, effects.UnitScale, homes, pursuit: homes, "FX_follow_" + name, speed);
        bullet.maxSeconds = MathF.Max(seconds + 0.5f, LeastPatience);
        if (showing is { IsReplaced: true, Slot: { } slot } && bullet.Object.Children is [var carried, ..])
            (carried.LocalScale, carried.LocalPosition) = (carried.LocalScale * slot.scale, carried.LocalPosition + slot.offset);
        FormattableString manner = homes ? (FormattableString)$"homer 100" : $"straight {speed:0}";
        trace.Tr("fx", $"follow {name} launch: {manner} units/s{(skill.IsPiercing ? " (piercing)" : "")}",
            $" over {Vector3.Distance(from, end):F1} m");

        yield return Wait.Until(() => bullet.Destroyed || bullet.Arrived || Clock.Time >= _bulletEta);
        trace.Tr("fx", $"follow {name} {(bullet.Arrived ? "arrived" : "timed out")} after {Clock.Time - launched:F2}s",
            $" (estimated {seconds:F2}s)");
    }

    /// <summary>In units a second.</summary>
    float BulletSpeed(OndaraSkillDef skill)
    {
        if (caster.Ov(skill.pcSkillId) is not { projectileSpeed: > 0 and var metres })
            return OndaraFxProjectile.NormalSpeedFor(skill.IsPiercing) * SpeedFactor.GetValueOrDefault(skill.pcSkillId, 1);
        trace.Tr("fx", $"follow speed overridden: {metres:F1} m/s");
        return metres / effects.UnitScale;
    }
}
