namespace Qel;

/// <summary>One cast. Its times are those of level 1; cooldown and duration are those of its own level.</summary>
sealed class CastPlan(OndaraSkillDef skill, int level)
{
    /// <summary>Every character takes so much longer to get ready than its skill says, in milliseconds.</summary>
    public const int ReadyExtraMs = 100;

    public readonly OndaraSkillDef Skill = skill;
    public readonly int Level = level;
    public readonly SkillLevel? First = skill.Level(1), Own = skill.Level(level);
    public Clip? ReadyClip, CastClip, AtvClip;
    public float AtvStart, ReadyMax;
    public int ReadyMs, CastMs, ApplyMs;
    public SceneObject? ReadyFx, CastFx;
    /// <summary>The opponent's place on the ground.</summary>
    public Vector3 Opponent;
    /// <summary>When the last wait was meant to end. The next counts from there, so that late frames do not add up.</summary>
    double Due = Clock.Time;

    public float ReadyGate => (ReadyMs + ReadyExtraMs) / 1000f;
    public float ApplyGate => ApplyMs / 1000f;
    /// <summary>Seconds from the start of the apply phase to the blow.</summary>
    public float BlowLead => ApplyGate * (CasterBody.AttackPointNorm(AtvClip) is >= 0 and var share ? share : 1);
    /// <summary>A blow that is quicker than this, or has no clip, lands at once.</summary>
    public bool AwaitsMark => ApplyMs > 200 && AtvClip is not null;
    public bool Shoots => Skill.HasFollowObject || Skill.IsPiercing;

    public Wait For(float seconds) => Wait.Seconds((float)((Due += seconds) - Clock.Time));

    public static Wait Until(Func<bool> done, float atMostSeconds)
    {
        var limit = Clock.Time + atMostSeconds;
        return Wait.Until(() => done() || Clock.Time >= limit);
    }
}
