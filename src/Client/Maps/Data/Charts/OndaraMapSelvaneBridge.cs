using Selvane;

namespace Qel;

/// <summary>Tells the maps what goes on in the world: who is about, and where the player is bound for.</summary>
public sealed class OndaraMapSelvaneBridge : Component
{
    const float ShortestSweep = 0.25f;

    public bool trackLiveObjects = true;
    public float sweepInterval = 1, trackRadius = 400;
    /// <summary>For those of whom the server does not say whether they can be attacked.</summary>
    public string[] npcNameHints = ["npc", "merchant", "guard", "trainer", "master", "keeper"];

    double sweepAt;
    Leadership? journey;

    public static Vector3 LastDestination { get; private set; }
    /// <summary>Until the journey is over, in whatever way, or the player is led elsewhere.</summary>
    public static bool HasDestination { get; private set; }

    /// <summary>Only notes the destination; <see cref="Journeys.WalkTo"/> also walks.</summary>
    public void TravelTo(Vector3 destination)
    {
        LastDestination = destination;
        HasDestination = true;
        journey = Journeys.Latest;
        Log.Info($"[MapUI-QEL] AUTO-PATH confirmed -> {destination} (stored for the pathing system)");
    }

    public OndaraMarkerKind ClassifyKind(SceneObject body)
    {
        var isFoe = body.Get<SelvaneNode>() is { } node && node.FindProperty("attackable").Is(out bool attackable)
            ? attackable
            : !SoundsPeaceful(body.Name);
        return isFoe ? OndaraMarkerKind.Mob : OndaraMarkerKind.Npc;
    }

    bool SoundsPeaceful(string name) => npcNameHints.Any(hint => hint.Length > 0 && name.Contains(hint, StringComparison.OrdinalIgnoreCase));

    /// <summary>A name without the brackets behind it.</summary>
    public static string CleanName(string raw)
    {
        var name = raw.Split("(Clone)")[0];
        return (name.IndexOf('(') is > 0 and var bracket ? name[..bracket] : name).Trim();
    }

    protected override void OnFrame()
    {
        if (journey is { IsOn: false }) HasDestination = false;
        if (!trackLiveObjects || Clock.UnscaledTime < sweepAt || QelSafeClient.Player?.SceneObject.Live() is not { } player) return;
        sweepAt = Clock.UnscaledTime + MathF.Max(sweepInterval, ShortestSweep);
        // The player is the arrow, never a mark.
        player.Get<OndaraMapMarker>()?.Destroy();
        foreach (var mob in Scenes.FindComponents<MobController3D>())
            if (mob.Object != player) Mark(mob.Object, Vector3.Distance(mob.Object.Position, player.Position) <= trackRadius);
    }

    protected override void OnDestroyed() => HasDestination = false;

    void Mark(SceneObject body, bool isNear)
    {
        var marker = body.Get<OndaraMapMarker>();
        if (marker is { autoTagged: false }) return;
        if (!isNear)
        {
            marker?.Destroy();
            return;
        }
        marker ??= Tag(body);
        marker.kind = ClassifyKind(body);
    }

    static OndaraMapMarker Tag(SceneObject body) =>
        body.Add<OndaraMapMarker>(fresh =>
        {
            fresh.autoTagged = true;
            fresh.label = CleanName(body.Name);
        });
}
