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
    public float allyDistance = 3, meleeImpactDistance = 2.5f, maxImpactDistance = 30, opponentDinHeight = 1;
    /// <summary>Above 0, the least metres at which ranged skills land: a flight needs room to be judged.</summary>
    public float reviewRangedDistance;
    public float rangeToMetres = 0.3f;

    IOndaraTarget? _target;
    bool _selfCast;

    /// <summary>Of the running or the last cast. It may be destroyed at any moment, and is none from then on.</summary>
    public IOndaraTarget? Target => Alive(_target);
    public SceneObject? CurrentTargetRoot => Target?.Root;

    SceneObject? TargetDin => Target?.NearestDin(Object.Position).Live();
    Vector3 DinLift => Vector3.Up * opponentDinHeight;
    Quaternion FacingBack => Quaternion.Look(-Object.Forward);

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

    static IOndaraTarget? Alive(IOndaraTarget? target) => target is EngineObject { Destroyed: true } ? null : target;

    void Aim(CastPlan cast)
    {
        var usesAlly = allyTarget && cast.First is { IsFriendly: true, TargetsSelf: false };
        _selfCast = cast.First is { IsFriendly: true } && !usesAlly;
        AnnounceBullet(cast);
        cast.Opponent = usesAlly ? AllyPoint(cast.First!)
            : _selfCast ? OwnPoint(cast.First!)
            : Alive(externalTarget)?.Root.Position ?? OpponentPoint(cast.Own, reviewRangedDistance > 0 && CastHasProjectile(cast.Skill));
        if (Alive(externalTarget) is { } given) _target = _selfCast ? null : given;
        else if ((usesAlly || useDummy) && !_selfCast) _target = OndaraSkillDummy.Ensure(cast.Opponent, Object.Position);
        else
        {
            _target = null;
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
}
