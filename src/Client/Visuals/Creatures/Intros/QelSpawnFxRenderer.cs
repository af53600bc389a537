/*
 * Spawn puts an intro into one of a fixed number of slots. In each late frame Write turns the
 * running slots into quads, which gather in batches that are flushed after all slots are done. An
 * intro ends when its duration is over, when a newer one needs its slot, or when the active scene
 * changes. Prewarm makes the batches of a bake early and has them drawn for a few frames.
 */
namespace Qel;

/// <summary>Draws all baked intros that are running: one call for each material, and no scene object for any of them.</summary>
[Order(ComponentStep.Effects)]
public sealed class QelSpawnFxRenderer : Component
{
    struct Slot
    {
        /// <summary>Null while the slot is free.</summary>
        public QelSpawnFxBake? Bake;
        /// <summary>
        /// In the order of the bake's materials, with null where a material is missing, so that a
        /// track's index fits both.
        /// </summary>
        public QuadBatch?[] Batches;
        public SceneObject Follow;
        public Vector3 LastPos;
        /// <summary>
        /// Measured once at the spawn: a decal follows the creature sideways but keeps this height.
        /// </summary>
        public float GroundY;
        public double Start;
    }

    public const int MaxActive = 32, MaxPerBatch = QuadBatch.Capacity;

    /// <summary>So many sounds within so many seconds.</summary>
    const int MostSounds = 3;
    const float SoundWindow = 0.25f;

    /// <summary>In metres.</summary>
    const float DecalLift = 0.02f;

    const float UnitsOfASize = 0.2f;
    const int PrewarmFrames = 2;

    static QelSpawnFxRenderer? live;

    readonly Slot[] slots = new Slot[MaxActive];
    readonly List<QuadBatch> batches = [];
    readonly Dictionary<QelSpawnFxBake, QuadBatch?[]> bakeMaps = [];
    double soundWindowEnd;
    int soundsInWindow, prewarmFrames;

    /// <summary>The materials and the quads of the last frame.</summary>
    public static int LastDrawCalls { get; private set; }
    public static int LastInstances { get; private set; }

    public static int ActiveCount => live.Live()?.slots.Count(static slot => slot.Bake is not null) ?? 0;

    /// <summary>Draws its materials unseen, so that the first real intro does not wait for them.</summary>
    public static void Prewarm(QelSpawnFxBake? bake)
    {
        if (bake is null || Ensure().bakeMaps.ContainsKey(bake)) return;
        live!.MapFor(bake);
        live.prewarmFrames = PrewarmFrames;
    }

    public static void Spawn(QelSpawnFxBake? bake, SceneObject? mob, MixerGroup? sfxGroup)
    {
        if (bake is not null && mob.Live() is { } body) Ensure().Begin(bake, body, sfxGroup);
    }

    static QelSpawnFxRenderer Ensure() =>
        live = live.Live() ?? Scenes.Kept.Add("Qel_SpawnFxRenderer", static root => root.Add<QelSpawnFxRenderer>()).Get<QelSpawnFxRenderer>()!;

    protected override void OnEnabled() => Scenes.ActiveChanged += EndAll;

    protected override void OnDisabled() => Scenes.ActiveChanged -= EndAll;

    protected override void OnLateFrame()
    {
        var camera = Camera.Main;
        foreach (ref var slot in slots.AsSpan())
        {
            if (slot.Bake is not { } bake) continue;
            if (Clock.Time - slot.Start >= bake.duration) slot = default;
            else Write(ref slot, bake, camera?.Object.Rotation ?? Quaternion.Identity);
        }

        LastDrawCalls = 0;
        LastInstances = 0;
        foreach (var batch in batches)
        {
            // While prewarming, a batch with nothing to show gets one clear quad of size zero, so
            // that its material is drawn all the same.
            if (batch.Count > 0) (LastDrawCalls, LastInstances) = (LastDrawCalls + 1, LastInstances + batch.Count);
            else if (prewarmFrames > 0) batch.Add(Matrix.From(Vector3.Zero, Quaternion.Identity, Vector3.Zero), Colour.Clear);
            batch.Flush(camera);
        }
        // Frames without a camera do not use up the prewarming.
        if (prewarmFrames > 0 && camera is not null) prewarmFrames--;
    }

    /// <summary>
    /// Only the slots are emptied; the batches and their maps stay for the next intros.
    /// </summary>
    void EndAll(Scene left, Scene entered) => Array.Clear(slots);

    QuadBatch?[] MapFor(QelSpawnFxBake bake)
    {
        // All intros of one bake share these batches. Two bakes with the same material still get a
        // batch each.
        if (bakeMaps.TryGetValue(bake, out var known)) return known;
        QuadBatch?[] own = [.. bake.materials.Select(static material => material.Live() is { } source ? new QuadBatch(source) : null)];
        batches.AddRange(own.OfType<QuadBatch>());
        return bakeMaps[bake] = own;
    }

    void Begin(QelSpawnFxBake bake, SceneObject mob, MixerGroup? sfxGroup)
    {
        slots[FreeOrOldest()] = new()
        {
            Bake = bake, Batches = MapFor(bake), Follow = mob, LastPos = mob.Position,
            GroundY = EffectGround.HeightAt(mob.Position, mob.Root), Start = Clock.Time,
        };
        if (bake.sound is null) return;
        // A window opens with the first sound after the last window has ended. A fourth sound
        // within the quarter second is dropped, while its quads are still drawn.
        if (Clock.UnscaledTime > soundWindowEnd) (soundsInWindow, soundWindowEnd) = (0, Clock.UnscaledTime + SoundWindow);
        if (soundsInWindow++ < MostSounds) VATSfxPoolBridge.Play(bake.sound, mob.Position, sfxGroup);
    }

    /// <summary>
    /// With all 32 slots taken, the intro that began first is cut off for the new one.
    /// </summary>
    int FreeOrOldest()
    {
        var oldest = 0;
        for (var i = 0; i < MaxActive; i++)
        {
            if (slots[i].Bake is null) return i;
            if (slots[i].Start < slots[oldest].Start) oldest = i;
        }
        return oldest;
    }

    static void Write(ref Slot slot, QelSpawnFxBake bake, Quaternion camera)
    {
        // Once the creature is gone, the intro goes on at its last place.
        if (slot.Follow.Exists()) slot.LastPos = slot.Follow.Position;
        var age = (float)(Clock.Time - slot.Start);
        foreach (var track in bake.tracks)
        {
            if (age < track.lifeStart || age >= track.lifeEnd || slot.Batches[track.material] is not { } batch) continue;
            var seconds = age - track.lifeStart;
            var (size, colour) = track.LookAt(seconds);
            var place = slot.LastPos + track.offset * bake.unitScale;
            if (track.mode == QelSpawnFxBake.ModeDecal) place.Y = slot.GroundY + DecalLift;
            // At size 10 and a unitScale of 0.5 this is 10 × 0.2 × 0.5 = 1 metre, so a texW of 3
            // is drawn 3 metres wide.
            var metres = size * UnitsOfASize * bake.unitScale;
            batch.Add(Matrix.From(place, track.TurnAt(seconds, camera), new(track.texW * metres, track.texH * metres, 1)), colour);
        }
    }
}
