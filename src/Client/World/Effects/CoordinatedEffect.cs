namespace Selvane;

/// <summary>To which of the two characters an effect belongs.</summary>
public enum CoordinatedEffectTarget { Caster, Target }

/// <summary>
/// A part of what players see and hear when the server starts an effect: a gesture, sparks, a sound. A template may carry several.
/// </summary>
public abstract class CoordinatedEffect : Component
{
    public CoordinatedEffectTarget target;
    /// <summary>Seconds from the start of the effect until it does something.</summary>
    public float activationDelay;
    /// <summary>When it does something, in game time; 0 while that is not due.</summary>
    public float activationTime;
    /// <summary>In seconds.</summary>
    public float duration = 1.5f;
    public bool destroyWhenFinished = true;

    /// <summary>The properties with which the server started it.</summary>
    public Dictionary<string, EncodedValue>? props;
    public OID? casterOid, targetOid;
    /// <summary>Under which the server can cancel it; -1 when nobody can.</summary>
    public long id;

    /// <summary>How fast the caster casts, 1 being usual.</summary>
    public float castingMod = 1;
    public bool useCastingModToActivationDelayMod;

    [Notice]
    public abstract void Execute(Dictionary<string, EncodedValue> props);

    /// <summary>Ends the effect at once.</summary>
    [Notice]
    public abstract void CancelCoordEffect();

    public OID? GetOwnerOid() => target == CoordinatedEffectTarget.Caster ? casterOid : targetOid;

    protected override void OnDestroyed()
    {
        if (id != -1) CoordinatedEffectSystem.RemoveCoordinatedEffect(id);
    }
}
