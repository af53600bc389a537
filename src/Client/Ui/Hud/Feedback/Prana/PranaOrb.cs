/*
 * Carries an orb through its flight, its burst and its rest. Launch resets the state and activates
 * the object; OnFrame then moves it along its PranaFlight until progress reaches 1, and Land sets
 * off the burst. After that OnFrame keeps it on the goal until fadeUntil has passed, and switches
 * the object off. Busy covers flight and fade, and QelPranaTrail launches only an orb that is not
 * busy.
 */
namespace Qel;

/// <summary>One orb of prana. It flies, bursts on the player, fades, and then waits to be used again.</summary>
sealed partial class PranaOrb : Component
{
    /// <summary>The height of the player's chest, in metres.</summary>
    const float LiftTo = 1.44f;
    const float DustPerMetre = 7, Volume = 0.6f;
    /// <summary>Until the last mote has gone.</summary>
    const float FadeSeconds = 0.95f;
    const int FlashSparks = 14;

    SceneObject? target;
    PranaFlight flight;
    Vector3 goal;
    /// <summary>
    /// progress is the share of the flight that is done. dustAcc is the way in metres since the
    /// last mote, and is below one spacing between frames.
    /// </summary>
    float progress, dustAcc;
    double fadeUntil;
    bool flying;

    public bool Busy => flying || Clock.Time < fadeUntil;

    public void Launch(Vector3 from, SceneObject to)
    {
        target = to;
        goal = to.Position + Vector3.Up * LiftTo;
        flight = PranaFlight.Plan(from, goal);
        progress = 0;
        dustAcc = 0;
        flying = true;
        Object.Position = from;
        Object.Active = true;
        // Only after the move, or the ribbon could draw a streak from the last landing to the new
        // start.
        ribbon.Clear();
        ribbon.Emits = true;
        // Wipes what is left of the flight before. It must come ahead of the sending below, or it
        // would take the new lights too.
        foreach (var emitter in Object.GetAllInChildren<ParticleEmitter>()) emitter.Clear();
        foreach (var light in head) light.Send(1);
        voice.PlayOnce(whoosh, Volume);
    }

    protected override void OnFrame()
    {
        // When the target is gone the last goal stands, and the orb ends its flight there.
        if (target.Live() is { } player) goal = player.Position + Vector3.Up * LiftTo;
        if (flying) progress += Clock.Step / flight.Duration;
        if (progress < 1)
        {
            var next = flight.At(progress, goal);
            ShedDust(Object.Position, next);
            Object.Position = next;
            return;
        }
        // Also during the fade, so that the flash stays on a player who walks on.
        Object.Position = goal;
        if (flying) Land();
        else if (!Busy) Object.Active = false;
    }

    /// <summary>Sheds motes on the way: by distance, so that they lie evenly at any frame rate.</summary>
    void ShedDust(Vector3 from, Vector3 to)
    {
        const float Spacing = 1 / DustPerMetre;
        var length = Vector3.Distance(from, to);
        for (dustAcc += length; dustAcc >= Spacing;)
        {
            dustAcc -= Spacing;
            // What is left in dustAcc tells how far behind the end the mote belongs. With a step
            // of 0.5 m from an empty count, the first leaves 0.357 and lies at 1 - 0.714 = 0.286
            // of the step, which is 1/7 m. A step of almost no length takes its end instead of
            // dividing.
            var place = Vector3.Lerp(from, to, length < 0.0001f ? 1 : 1 - dustAcc / length);
            dust.Send(place + Chance.InsideSphere * 0.12f, Chance.InsideSphere * 0.45f, Chance.Range(0.45f, 0.85f), Chance.Range(0.12f, 0.3f));
        }
    }

    void Land()
    {
        flying = false;
        ribbon.Emits = false;
        // The longest life of a mote is 0.85 s, of a spark 0.55 s and of the flash 0.38 s, so
        // FadeSeconds must stay above 0.85.
        fadeUntil = Clock.Time + FadeSeconds;
        foreach (var light in head) light.Clear();
        foreach (var light in flash) light.Send(1);
        for (var i = 0; i < FlashSparks; i++)
        {
            var way = Chance.OnSphere;
            var velocity = way * Chance.Range(1.4f, 3.2f) + Vector3.Up * 0.4f;
            sparks.Send(goal + way * 0.1f, velocity, Chance.Range(0.3f, 0.55f), Chance.Range(0.14f, 0.26f));
        }
    }
}
