namespace Selvane;

// The sounds and particles that go with the gesture, once or again and again. All times are seconds.
public sealed partial class CoordAnimation
{
    public bool loopSound, loopParticle;
    public float soundDelay, particleDelay;
    /// <summary>The time until each comes again. One that loops without such a time comes once, and stays for as long as the effect.</summary>
    public float soundRepeatTime, particleRepeatTime;
    public float additionalSlotY;
    public bool attachParticleToSocket = true;

    /// <summary>Copies that loop by themselves, and have to be stopped where the others only cease to come.</summary>
    readonly List<SceneObject?> looping = [];

    void BeginSoundsAndParticles()
    {
        if (genderClips.Count > 0) StartRoutine(Repeat(loopSound, soundDelay, soundRepeatTime, PlaySound));
        if (Downloads || particle is not null || particleObjectList.Count > 0)
            StartRoutine(Repeat(loopParticle, particleDelay, particleRepeatTime, PlayParticle));
    }

    void StopSoundsAndParticles()
    {
        StopRoutines();
        foreach (var copy in looping) copy.Live()?.Destroy();
    }

    /// <summary>Plays something, and again after its repeat time when it loops or was delayed.</summary>
    IEnumerable<Wait?> Repeat(bool loops, float delay, float repeatTime, Action<float?> play)
    {
        float? lifetime = (loops ? repeatTime : duration) is > 0 and var seconds ? seconds : null;
        if (delay > 0) yield return Wait.Seconds(delay);
        play(lifetime);
        while (repeatTime > 0 && (loops || delay > 0))
        {
            yield return Wait.Seconds(repeatTime);
            play(lifetime);
        }
    }

    void PlaySound(float? lifetime)
    {
        if (PlaceAt(Performer.Root, Vector3.Zero, mayRide: false) is not { } place) return;
        var recipe = Recipe with { Loops = loopSound && lifetime is null };
        var voice = Copies.Sound("Sound", DrawSoundFor(character), recipe, place with { Parent = null }, lifetime);
        if (recipe.Loops) looping.Add(voice);
    }

    void PlayParticle(float? lifetime)
    {
        if (Downloads) AfterDelay(downloadableParticleDelay, LoadParticle);
        else if (PlaceAt(slot, Vector3.Up * additionalSlotY, onMount) is { } place)
            Keep(Copies.Place(Chance.Pick(particleObjectList) ?? particle, place, lifetime));

        void LoadParticle()
        {
            if (PlaceAt(slot, DownloadableOffset, onMount) is { } place)
                Copies.Load(Chance.Pick(downloadableParticleList), place with { Scale = downloadableScale }, lifetime, Keep);
        }

        void Keep(SceneObject? copy)
        {
            if (loopParticle && lifetime is null) looping.Add(copy);
        }
    }

    /// <summary>Null when the subject is gone, or is a character without an appearance.</summary>
    EffectPlace? PlaceAt(string socketName, Vector3 offset, bool mayRide)
    {
        if (character is { Body.Destroyed: true } or { Appearance: null }) return null;
        if (objectType == GestureSubject.Location)
        {
            var loc = new Vector3(Order.Float("locX"), Order.Float("locY"), Order.Float("locZ"));
            return loc.IsFinite ? new(loc + offset, Quaternion.Identity) : null;
        }
        var socket = (mayRide ? character?.Mount : null) ?? thing ?? character?.Socket(socketName);
        return socket.Exists() ? EffectPlace.At(socket!, attachParticleToSocket, offset) : null;
    }
}
