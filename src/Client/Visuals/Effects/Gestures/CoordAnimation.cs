namespace Selvane;

/// <summary>A gesture with its sound and its particles: of a character, its mount or an object, or at a place on the ground.</summary>
public sealed partial class CoordAnimation : SocketEffect
{
    /// <summary>The duration of an effect that lasts until it is cancelled.</summary>
    const float Endless = -1;
    /// <summary>In metres a second.</summary>
    const float WalksFrom = 0.5f;

    public GestureSubject objectType = GestureSubject.Character;
    /// <summary>A rider's mount makes the gesture; who does not ride makes none.</summary>
    public bool onMount;
    public bool lookAtTarget, interruptWhenMoving;
    public bool hideWeapons;
    public float hideTime;

    /// <summary>The subject; the caster, where that is a resource node or a place.</summary>
    Performer? character;
    /// <summary>The resource node or the object, where the subject is one.</summary>
    SceneObject? thing;
    bool running;

    bool KnowsCaster => objectType is GestureSubject.Character or GestureSubject.ResourceNode;
    bool HidesWeapons => hideWeapons && hideTime > 0 && KnowsCaster;

    /// <summary>One template may carry gestures for several kinds of subject; the order's keys tell which of them is meant.</summary>
    bool FitsOrder
    {
        get
        {
            var (isNode, isObject) = (Order.Has("resourceNodeID"), Order.Has("gameObject"));
            var isCharacter = Order.Has("sourceOID") && Order.Has("targetOID") && !isNode && !Order.Has("interObjId");
            var fitsThing = objectType == GestureSubject.SceneObject ? !isNode : !isObject;
            return fitsThing && (!isCharacter || objectType == GestureSubject.Character);
        }
    }

    SceneObject? NamedResourceNode => Crafting.Instance?.GetResourceNode(Order.Int("resourceNodeID", -1)).Live()?.Object;

    protected override void Begin()
    {
        if (objectType != GestureSubject.Location)
        {
            if (!FitsOrder)
            {
                if (duration != Endless) EndAfter(duration);
                return;
            }
            ReadCastingMod();
        }
        if (KnowsCaster)
        {
            if (!ignoreOverrideLength && ReadLength()) animationLength = duration;
            var faced = Order.Has("resourceNodeID") ? NamedResourceNode : Target?.Carrier;
            if (lookAtTarget && faced is not null) Caster?.Face(faced.Position);
        }
        RunWhenDue();
    }

    protected override void Run()
    {
        if (!FindSubject())
        {
            BreakOff();
            return;
        }
        if (objectType != GestureSubject.Location) Animate();
        BeginSoundsAndParticles();
        if (duration != Endless) EndAfter(duration + soundDelay);
        if (HidesWeapons) Caster?.Appearance?.HideWeapon(hideTime);
        running = true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (running && interruptWhenMoving && character?.Body.Live()?.Get<Mover>()?.Velocity.Length > WalksFrom) StopForWalking();
        if (Clock.Time > mountExpires) RestoreMount();
    }

    protected override void BreakOff()
    {
        running = false;
        EndHeldAction(speed: 1);
        if (HidesWeapons) Caster?.Appearance?.HideWeapon(0);
        base.BreakOff();
    }

    protected override void OnDestroyed()
    {
        RestoreParameters();
        base.OnDestroyed();
    }

    /// <summary>False when the order names a resource node that the client does not know.</summary>
    bool FindSubject()
    {
        switch (objectType)
        {
            case GestureSubject.ResourceNode when Order.Has("resourceNodeID"):
                character = Caster;
                thing = NamedResourceNode;
                return thing is not null;
            case GestureSubject.SceneObject:
                var used = InteractiveObjectsManager.Instance?.getInteractiveObject(Order.Int("interObjId", -1));
                thing = used.Live()?.Object ?? (Order["gameObject"].Boxed as SceneObject).Live();
                break;
            case GestureSubject.Character:
                character = Subject;
                break;
            case GestureSubject.Location:
                character = Caster;
                break;
        }
        return true;
    }

    void StopForWalking()
    {
        running = false;
        EndHeldAction(castingMod);
        StopSoundsAndParticles();
    }
}
