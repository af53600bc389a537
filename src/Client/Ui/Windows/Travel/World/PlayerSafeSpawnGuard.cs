using Qel;

namespace Selvane;

/// <summary>Stands in scenes of the world. It holds a player who has just come until there is ground, and puts them down on it.</summary>
public sealed class PlayerSafeSpawnGuard : ListeningComponent
{
    const string Tag = "[SafeSpawnGuard] ", Loading = "sv.CLIENT_TERRAIN_LOADING", Ready = "sv.CLIENT_TERRAIN_READY";
    /// <summary>In metres.</summary>
    const float ProbeLift = 1, HoldSlack = 0.05f;

    /// <summary>One wait for ground.</summary>
    /// <param name="Height">That of the destination; null where any ground will do.</param>
    sealed record Landing(Mover Body, float? Height, double Deadline)
    {
        /// <summary>The nearest of the grounds that lay too far from the height.</summary>
        public Hit? Best { get; set; }

        public float Miss(Hit ground) => MathF.Abs(ground.Point.Y - Height ?? 0);
    }

    public int groundLayers = Layers.Mask(Layers.Default);
    /// <summary>In metres.</summary>
    public float maxScanDistance = 300, scanRadius = 0.4f, groundOffset = 0.05f, yTolerance = 2, safetyLift = 2;
    /// <summary>Steeper places are no ground.</summary>
    public float minUpNormal = 0.7f;
    public float maxWaitSeconds = 30;
    /// <summary>The server is asked to hold the player too.</summary>
    public bool driveServerFallGuard = true;
    public bool verbose;

    readonly Hit[] hits = new Hit[8];
    Landing? activeGuard;
    Routine? repeats;
    bool initialGuardDone, isServerHolding;

    /// <summary>The object that carries the player: a mount while they ride.</summary>
    static SceneObject? Carrier => QelSafeClient.Player?.GetControllingTransform().Live();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.PLAYER_TELEPORTED, news => OnTeleported(news.eventArgs.ElementAtOrDefault(1)));
        wiring.AtEnd(LetGo);
    }

    protected override void OnFrame()
    {
        if (activeGuard is { } landing) Await(landing);
        if (Carrier is not { } carrier) initialGuardDone = false;
        else if (!initialGuardDone)
        {
            Note("initial spawn (login) detected — guarding (first-hit mode).");
            Begin(carrier, height: null);
        }
    }

    void OnTeleported(string? place)
    {
        var destination = PointText.Read(place) is { } point && point != Vector3.Zero ? point : (Vector3?)null;
        Note("PLAYER_TELEPORTED — destination=" + (destination is { } known ? PointText.Of(known) : "<unparseable>"));
        if (Carrier is { } carrier) Begin(carrier, destination?.Y);
        else Warn("No player object — aborting.");
    }

    void Begin(SceneObject carrier, float? height)
    {
        initialGuardDone = true;
        // Late words about the last landing would end the server's hold for this one.
        repeats?.Stop();
        if (carrier.Get<Mover>() is not { } body)
        {
            Warn("The player has no character controller — aborting.");
            LetGo();
            return;
        }
        if (activeGuard is { Body: var last } && last != body) last.Live()?.Enabled = true;
        var landing = activeGuard = new(body, height, Clock.Time + maxWaitSeconds);
        body.Enabled = false;
        if (Probe(body) is { } ground && landing.Miss(ground) <= yTolerance)
        {
            Note($"ground already loaded at {PointText.Of(ground.Point)} — landed without arming the server hold.");
            Land(body, ground);
            return;
        }
        isServerHolding = driveServerFallGuard;
        if (isServerHolding) SendTerrainSignal(Loading);
        Note("CC disabled. Scanning for ground" + (height is { } y ? $" near Y={y:F2}" : " (no destination — first-hit mode)"));
    }

    void Await(Landing landing)
    {
        var body = landing.Body;
        if (body.Destroyed) (activeGuard, isServerHolding) = (null, false);
        else if (Clock.Time >= landing.Deadline) GiveUp(landing);
        else
        {
            if (landing.Height + safetyLift is { } holdY && MathF.Abs(body.Object.Position.Y - holdY) > HoldSlack) Lift(body, holdY);
            if (Probe(body) is not { } ground) return;
            if (landing.Miss(ground) <= yTolerance)
            {
                Note($"LANDED on '{ground.Object.Name}' at {PointText.Of(ground.Point)} (n.y={ground.Normal.Y:F2})");
                Land(body, ground);
            }
            else if (landing.Best is not { } best || landing.Miss(ground) < landing.Miss(best)) landing.Best = ground;
        }
    }

    void GiveUp(Landing landing)
    {
        Log.Warning($"{Tag}Timeout after {maxWaitSeconds}s " + (landing.Best is { } best
            ? $"— landed on best-available '{best.Object.Name}' at Y={best.Point.Y:F2} (Y diff {landing.Miss(best):F2} from intended "
                + $"{landing.Height:F2}). Increase maxWaitSeconds / yTolerance / maxScanDistance if buildings load slower."
            : "with no ground hit at all — releasing player to fall. Check groundLayers / maxScanDistance."));
        Land(landing.Body, landing.Best);
    }

    /// <summary>The first thing below that is not the player's own, if one can stand on it.</summary>
    Hit? Probe(Mover body)
    {
        var from = body.Object.Position + Vector3.Up * ProbeLift;
        var ground = First(body, Physics.SphereAll(from, scanRadius, Vector3.Down, hits, maxScanDistance, groundLayers, triggers: false));
        // The ball is wider than a body, and meets the edge of a crate or a step beside the feet before the ground below them.
        if (ground?.Normal.Y < minUpNormal)
            ground = First(body, Physics.RayAll(from, Vector3.Down, hits, maxScanDistance, groundLayers, triggers: false));
        return ground?.Normal.Y >= minUpNormal ? ground : null;
    }

    /// <summary>Of so many hits, which come nearest first.</summary>
    Hit? First(Mover body, int count)
    {
        foreach (var hit in hits.AsSpan(0, count))
            if (hit.Object.Root != body.Object.Root) return hit;
        return null;
    }

    static void Lift(Mover body, float height) => body.Object.Position = body.Object.Position with { Y = height };

    void Land(Mover body, Hit? ground)
    {
        if (ground is { Point.Y: var floor }) Lift(body, floor + groundOffset);
        if (isServerHolding) repeats = StartRoutine(RepeatReady());
        LetGo();
    }

    /// <summary>Also ends a hold that an earlier landing has asked for.</summary>
    void LetGo()
    {
        if (isServerHolding) SendTerrainSignal(Ready);
        activeGuard?.Body.Live()?.Enabled = true;
        activeGuard = null;
        isServerHolding = false;
    }

    static IEnumerable<Wait> RepeatReady()
    {
        foreach (var pause in (float[])[0.75f, 2])
        {
            yield return Wait.Seconds(pause);
            SendTerrainSignal(Ready);
        }
    }

    static void SendTerrainSignal(string subtype)
    {
        if (QelSafeClient.HasPlayer) NetworkAPI.SendRequest(subtype);
    }

    void Note(string line)
    {
        if (verbose) Log.Info(Tag + line);
    }

    void Warn(string line)
    {
        if (verbose) Log.Warning(Tag + line);
    }
}
