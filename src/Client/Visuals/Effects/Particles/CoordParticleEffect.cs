namespace Selvane;

/// <summary>Sparks, light or smoke at a socket of the caster or the target, or on something that was built on a claim.</summary>
public sealed class CoordParticleEffect : SocketEffect
{
    public Template? particleObject;
    /// <summary>One of them is drawn.</summary>
    public List<Template> particleList = [];
    /// <summary>Moves with the socket.</summary>
    public bool parentSlot = true;
    /// <summary>Particles are raised by the subject's height, objects by that of the other party.</summary>
    public bool highFromColider;
    /// <summary>An object's emitter is made as wide as the other party.</summary>
    public bool emiterRadiusResize;
    /// <summary>Turns to the other party.</summary>
    public bool hitLookAt;

    protected override void Begin()
    {
        TakeCasterForMissingTarget();
        ReadCastingMod();
        if (!ignoreOverrideLength) ReadLength();
        RunWhenDue();
    }

    protected override void Run()
    {
        EndAfter(duration);
        var subject = Subject;
        if (subject is { Appearance: null })
        {
            Log.Warning("Missing SelvaneMobAppearance Component ");
            return;
        }
        if (subject is not null && Qel.QelWingSelect.IsWingCoord(Name) && ShowWingSkin(subject)) return;
        var piece = target == CoordinatedEffectTarget.Target ? ClaimPiece.NamedIn(Order) : null;
        if ((piece ?? subject?.Socket(slot)) is not { } socket) return;

        if (Downloads) AfterDelay(downloadableParticleDelay, () => SpawnDownloadableParticle(socket));
        else PlaceTemplates(socket);
        Copies.Sound("Sound", DrawSoundFor(subject), Recipe, EffectPlace.At(socket, attached: true), duration);
    }

    /// <summary>False when the character has the usual wings.</summary>
    bool ShowWingSkin(Performer wearer)
    {
        if (Qel.QelWingSelect.TrySpawnSkin(wearer.Body, duration) is not { } skin) return false;
        Copies.Tie(skin);
        return true;
    }

    void PlaceTemplates(SceneObject socket)
    {
        var particles = PlaceOfParticles(socket, Vector3.Zero);
        var objects = PlaceOfObjects(socket);
        Copies.Place(particle, particles, duration);
        Copies.Place(Chance.Pick(particleList), particles, duration);
        FitEmitter(Copies.Place(particleObject, objects, duration));
        FitEmitter(Copies.Place(Chance.Pick(particleObjectList), objects, duration));
    }

    void SpawnDownloadableParticle(SceneObject socket)
    {
        if (socket.Destroyed) return;
        var place = PlaceOfParticles(socket, DownloadableOffset) with { Scale = downloadableScale };
        Copies.Load(Chance.Pick(downloadableParticleList), place, duration, FitEmitter);
    }

    EffectPlace PlaceOfParticles(SceneObject socket, Vector3 offset)
    {
        var other = OtherParty;
        var height = highFromColider && other is not null ? Subject?.Height ?? 0 : 0;
        return EffectPlace.At(socket, parentSlot, offset + Vector3.Up * height) with { Faces = hitLookAt ? other?.Body : null };
    }

    EffectPlace PlaceOfObjects(SceneObject socket)
    {
        if (OtherParty is not { } other) return EffectPlace.At(socket, attached: false);
        var place = EffectPlace.At(socket, parentSlot) with { Faces = hitLookAt ? other.Body : null };
        if (!highFromColider) return place;
        var lift = Vector3.Up * other.Height;
        return place with { Position = parentSlot ? socket.WorldPoint(lift) : other.Body.Position + lift };
    }

    void FitEmitter(SceneObject? copy)
    {
        if (emiterRadiusResize && OtherParty is { } other) copy?.GetInChildren<ParticleEmitter>()?.Radius = other.Radius;
    }
}
