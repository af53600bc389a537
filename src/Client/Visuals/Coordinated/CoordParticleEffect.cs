/*
 * Execute takes over what the server's properties say, then calls Run at once or sets the clock
 * time at which OnFrame calls it. Run finds the owner's body and makes the template there, to last
 * for the duration. CancelCoordEffect ends the made object and this one early, where an interrupt
 * may do so.
 */
namespace Selvane;

/// <summary>A coordinated effect that places something at its caster or its target: sparks, light, smoke.</summary>
public sealed class CoordParticleEffect : CoordinatedEffect
{
    public Template? particleObject;
    /// <summary>Moves with the character.</summary>
    public bool parentSlot = true;
    public bool interruptCanTerminateCoordEffect = true;

    SceneObject? effectObject;

    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        if (!Enabled) return;
        this.props = props;
        // The value comes in thousandths and is turned over: 2000 gives 0.5, which can shorten a
        // delay of 3 seconds to 1.5.
        if (props.TryGetValue("castingMod", out var thousandths)) castingMod = 1000f / (int)thousandths;
        if (props.TryGetValue("length", out var length)) duration = (float)length;
        if (activationDelay == 0) Run();
        else activationTime = (float)Clock.Time + activationDelay * (useCastingModToActivationDelayMod ? castingMod : 1);
    }

    public override void CancelCoordEffect()
    {
        if (!interruptCanTerminateCoordEffect) return;
        effectObject?.DestroyNow();
        Object.Destroy();
    }

    protected override void OnFrame()
    {
        if (activationTime != 0 && Clock.Time > activationTime) Run();
    }

    void Run()
    {
        // Zero means that nothing is waiting, so OnFrame does not run it again.
        activationTime = 0;
        casterOid = (OID?)props!["sourceOID"];
        targetOid = props.TryGetValue("targetOID", out var given) ? (OID?)given : casterOid;
        if (destroyWhenFinished) Object.DestroyAfter(duration);
        if (particleObject.Live() is not { } effect || ClientAPI.WorldManager.GetObjectNode(GetOwnerOid())?.SceneObject is not { } body) return;
        effectObject = effect.Make(body.Position, body.Rotation, parentSlot ? body : null);
        effectObject.DestroyAfter(duration);
    }
}
