namespace Selvane;

/// <summary>
/// The base of all kinds of effect: they read their order, wait for their moment, put things into the world, and leave nothing behind. Nothing in an
/// order is believed; whoever it names may be unknown, or leave at any moment.
/// </summary>
public abstract class CharacterEffect : CoordinatedEffect
{
    /// <summary>Without it, a cancel leaves what the effect has put into the world to its own time.</summary>
    public bool interruptCanTerminateCoordEffect = true;

    protected EffectCopies Copies { get; } = new();

    protected ReplyReader Order => new(props ?? []);
    protected Performer? Caster => Performer.Of(casterOid);
    protected Performer? Target => Performer.Of(targetOid);

    /// <summary>The one of the two that <see cref="CoordinatedEffect.target"/> names.</summary>
    protected Performer? Subject => Performer.Of(GetOwnerOid());
    protected Performer? OtherParty => target == CoordinatedEffectTarget.Caster ? Target : Caster;

    public sealed override void Execute(Dictionary<string, EncodedValue> props)
    {
        if (!Enabled) return;
        this.props = props;
        casterOid = Order.Oid("sourceOID");
        targetOid = Order.Oid("targetOID");
        SelvaneLogger.LogDebugMessage($"Executing {Name} with num props: {props.Count}");
        Begin();
    }

    public override void CancelCoordEffect()
    {
        if (interruptCanTerminateCoordEffect) BreakOff();
    }

    /// <summary>The order has come: reads what this kind needs of it, and as a rule ends with <see cref="RunWhenDue"/>.</summary>
    protected abstract void Begin();

    /// <summary>The effect's moment has come.</summary>
    protected virtual void Run() { }

    protected virtual void BreakOff()
    {
        activationTime = 0;
        StopRoutines();
        Copies.RemoveAll();
        Object.Destroy();
    }

    protected override void OnFrame()
    {
        if (activationTime != 0 && Clock.Time > activationTime) RunNow();
    }

    protected override void OnDestroyed()
    {
        Copies.Release();
        base.OnDestroyed();
    }

    protected void RunWhenDue()
    {
        if (activationDelay > 0) activationTime = (float)Clock.Time + Scaled(activationDelay);
        else Run();
    }

    protected void RunNow()
    {
        activationTime = 0;
        Run();
    }

    /// <summary>A delay as long as the speed of the cast makes it, where the template wants that.</summary>
    protected float Scaled(float delay) => useCastingModToActivationDelayMod ? delay * castingMod : delay;

    /// <summary>Servers send the time that a cast takes, in thousandths of the usual.</summary>
    protected void ReadCastingMod()
    {
        if (Order.Int("castingMod") is > 0 and var thousandths) castingMod = 1000f / thousandths;
    }

    /// <summary>Lets the effect last as long as its order says; false when that says nothing of use.</summary>
    protected bool ReadLength()
    {
        var length = Order.Float("length", fallback: -1);
        if (length < 0 || !float.IsFinite(length)) return false;
        duration = length;
        return true;
    }

    /// <summary>An order without a target is about the caster alone.</summary>
    protected void TakeCasterForMissingTarget()
    {
        if (!Order.Has("targetOID")) targetOid = casterOid;
    }

    protected void EndAfter(float seconds)
    {
        if (destroyWhenFinished) Object.DestroyAfter(seconds);
    }

    /// <summary>At once when there is nothing to wait for.</summary>
    protected void AfterDelay(float seconds, Action action)
    {
        if (seconds > 0) After(seconds, action);
        else action();
    }
}
