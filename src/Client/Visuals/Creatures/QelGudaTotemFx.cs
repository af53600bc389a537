/*
 * Plays effects for a totem's arrival, for each summoned creature that turns up near it, and for
 * its departure. The first OnFrame after enabling plays the arrival and starts a quiet time; later
 * frames tick the timer and scan four times a second. OnDisabled plays the departure and makes the
 * totem ready to be placed again. Everything goes through PlayAt, whose effect budget is shared by
 * all totems.
 */
using Selvane;

namespace Qel;

/// <summary>On a totem: it is seen to come, to call each of its creatures, and to go.</summary>
public sealed partial class QelGudaTotemFx : Component
{
    public const string AppearFx = "PFX_APP01", CallFx = "PFX_Recall", DespawnFx = "PFX_RVT";

    /// <summary>In metres: around the totem, and from the camera.</summary>
    public const float CallRadius = 6, MaxDistance = 150, DespawnMaxDistance = 60;

    /// <summary>Creatures that are found in the first seconds were there before, and get no call.</summary>
    public const float QuietSeconds = 1.5f;

    /// <summary>Of all totems together.</summary>
    public const int MaxAliveFx = 8;

    const string Tag = "[QEL Guda]";
    const float ScanInterval = 0.25f, LongestLife = 12;
    const int MostRemembered = 48;

    /// <summary>Of all totems; each has its own switch besides.</summary>
    public static new bool Enabled = true;
    public static bool Trace;
    public static readonly HashSet<string> SummonKeys = ["karyatundela", "kaliatundera", "kaliatundela"];

    static readonly UniversalEffects effects = new(Tag);
    static readonly EffectBudget budget = new(MaxAliveFx);
    /// <summary>
    /// Shared by all totems, and filled and emptied within one scan, so nothing may be kept in it
    /// between calls.
    /// </summary>
    static readonly List<Collider> hits = new(32);

    readonly HashSet<SceneObject> seen = [];
    /// <summary>
    /// Also keeps OnDisabled silent for a totem that was disabled before its first frame.
    /// </summary>
    bool isPlaced;
    double nextScan, quietUntil;

    /// <summary>
    /// A totem that is used again must not take earlier creatures for known ones.
    /// </summary>
    protected override void OnEnabled() => seen.Clear();

    protected override void OnFrame()
    {
        if (!Enabled) return;
        if (!isPlaced)
        {
            isPlaced = true;
            nextScan = 0;
            quietUntil = Clock.Time + QuietSeconds;
            PlayAt(AppearFx, Object.Position, MaxDistance, "appear");
        }
        TickTimer();
        if (Clock.Time < nextScan) return;
        nextScan = Clock.Time + ScanInterval;
        ScanForCalls();
    }

    protected override void OnDisabled()
    {
        if (isPlaced && Enabled) PlayAt(DespawnFx, Object.Position, DespawnMaxDistance, "despawn");
        isPlaced = false;
    }

    void ScanForCalls()
    {
        hits.Clear();
        Physics.InSphere(Object.Position, CallRadius, hits, Layers.Mask(Layers.Targetable));
        // A creature is noted before the time is checked. With a start at 10 s, one found at 11.25
        // s is remembered silently and gets no call after 11.5 s either. Further colliders of the
        // same creature fail at Add.
        foreach (var hit in hits)
            if (SummonRoot(hit.Object) is { } summon && seen.Add(summon) && Clock.Time >= quietUntil)
                PlayAt(CallFx, summon.Position, MaxDistance, "call " + summon.Name);
        hits.Clear();
        // Only destroyed creatures are dropped; forgetting a living one would call it again.
        if (seen.Count > MostRemembered) seen.RemoveWhere(static summon => summon.Destroyed);
    }

    /// <summary>
    /// Climbs from the collider's object to the nearest ancestor with a summon's name; null once
    /// the top is passed.
    /// </summary>
    static SceneObject? SummonRoot(SceneObject? part) =>
        part is null || SummonKeys.Contains(CreatureNames.Key(part.Name)) ? part : SummonRoot(part.Parent);

    void PlayAt(string fxName, Vector3 place, float range, string why)
    {
        // Nothing is queued: an effect that is out of range, over budget or not found is left out
        // for good.
        if (!Sight.InWorld || !Sight.IsNear(place, range) || !budget.HasRoom || effects.Find(fxName) is not { } template) return;
        var made = template.Make(place, Quaternion.Identity);
        made.Name = "FX_Guda_" + fxName;
        var play = new StagedPlay(StagedPlay.UsualScale) { Group = Get<VATMobController>()?.sfxGroup ?? QelMobOndaraFx.Sfx() };
        // Without an owner the effect does not go with the totem, which matters for the departure.
        if (made.Get<OndaraFxEffect>() is { } effect) play.Play(effect, owner: null);
        made.DestroyAfter(LongestLife);
        budget.Add(made);
        if (Trace) Log.Info($"{Tag} {why} -> {fxName} at ({place.X:F2}, {place.Y:F2}, {place.Z:F2})");
    }
}
