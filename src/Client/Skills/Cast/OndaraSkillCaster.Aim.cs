namespace Qel;

// At whom a cast goes, and where it lands when there is nobody.
public sealed partial class OndaraSkillCaster
{
    public IOndaraTarget? externalTarget;
    /// <summary>Whether a cast without a target gets the practice dummy.</summary>
    public bool useDummy = true;
    /// <summary>Whether a friendly skill without a target plays beside the caster, and not on it.</summary>
    public bool allyTarget;
    /// <summary>In metres.</summary>
    public float allyDistance = 3, meleeImpactDistance = 2.5f, maxImpactDistance = 30;
    /// <summary>Above 0, the least metres at which ranged skills land: a flight needs room to be judged.</summary>
    public float reviewRangedDistance;
    public float rangeToMetres = 0.3f;

    public float opponentDinHeight { get => target.opponentDinHeight; set => target.opponentDinHeight = value; }

    /// <summary>Of the running or the last cast. It may be destroyed at any moment, and is none from then on.</summary>
    public IOndaraTarget? Target => target.Target;
    public SceneObject? CurrentTargetRoot => target.Root;

    /// <summary>The ground ahead on which a skill lands that has no target.</summary>
    public Vector3 OpponentPoint(SkillLevel? lv, bool forceRanged = false)
    {
        var range = lv?.range ?? 0;
        var distance = range > 0 ? Math.Clamp(rangeToMetres * range, meleeImpactDistance, maxImpactDistance) : meleeImpactDistance;
        if (reviewRangedDistance > 0 && (forceRanged || range > 0))
            distance = MathF.Min(MathF.Max(distance, reviewRangedDistance), maxImpactDistance);
        var point = Object.Position + Object.Forward * distance;
        return Physics.Ray(point + 3 * Vector3.Up, Vector3.Down, out var ground, 8, triggers: false) ? ground.Point : point;
    }

    void Aim(CastPlan cast)
    {
        var usesAlly = allyTarget && cast.First is { IsFriendly: true, TargetsSelf: false };
        target.IsSelf = cast.First is { IsFriendly: true } && !usesAlly;
        AnnounceBullet(cast);
        var given = CastTarget.Alive(externalTarget);
        cast.Opponent = usesAlly ? AllyPoint(cast.First!)
            : target.IsSelf ? OwnPoint(cast.First!)
            : given?.Root.Position ?? OpponentPoint(cast.Own, reviewRangedDistance > 0 && CastHasProjectile(cast.Skill));
        if (given is not null) target.Target = target.IsSelf ? null : given;
        else if ((usesAlly || useDummy) && !target.IsSelf) target.Target = OndaraSkillDummy.Ensure(cast.Opponent, Object.Position);
        else
        {
            target.Target = null;
            OndaraSkillDummy.Remove();
        }
    }

    Vector3 AllyPoint(SkillLevel first)
    {
        Tr("fx", $"target {first.TargetName} → ally stand-in at {allyDistance:F1} m");
        return Object.Position + Object.Right * allyDistance;
    }

    Vector3 OwnPoint(SkillLevel first)
    {
        var why = first.TargetsSelf
            ? "the caster IS the target"
            : "friendly, and no ally on the field: playing on the caster rather than at the mob (press Y for an ally)";
        Tr("fx", $"target {first.TargetName} → {why}");
        return Object.Position;
    }

    /// <summary>The server's number may come before the projectile has even left.</summary>
    void AnnounceBullet(CastPlan cast)
    {
        var shoots = cast.Shoots && cast.Skill.Fx(SkillStages.Follow) is not null && !target.IsSelf && !UsingSelvaneVfx;
        bullets.Announce(shoots);
        if (shoots && IsPlayersOwn) LocalCaster ??= this;
    }
}
