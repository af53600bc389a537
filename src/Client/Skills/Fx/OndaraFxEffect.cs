using Mode = Qel.StageOverride.StageMode;

namespace Qel;

/// <summary>
/// Plays a staged effect on a character or at a place: it starts each stage at its time, lets it run down, and goes when all have.
/// Its own object is never turned or scaled; the stages place themselves by their anchors.
/// </summary>
[Order(ComponentStep.Effects)]
public sealed partial class OndaraFxEffect : Component
{
    public OndaraFxDefinition? definition = new();
    /// <summary>Replaces every sound of the effect.</summary>
    public SoundClip? soundOverride;
    public bool muteSound;
    /// <summary>Is heard even while <see cref="AmbientMuted"/>.</summary>
    public bool playerOwned;

    // By the place of a stage in the definition; beyond the end there is none.
    public Texture?[] stageTextures = [];
    public Mesh?[] stageMeshes = [];
    public Clip?[] stageClips = [];
    public SoundClip?[] stageSounds = [];
    public OndaraFxModelData?[] stageModels = [];

    public MixerGroup? outputGroup;
    /// <summary>Metres for each effect unit.</summary>
    public float unitScale = 0.1f;
    public bool loop;
    public bool autoDestroy = true;
    /// <summary>When there is one, only the stages that it ticks are started.</summary>
    public bool[]? stageMask;
    public bool hideModels;

    readonly List<Stage> live = [];
    readonly Dictionary<int, Stage> byDescIndex = [];
    readonly HashSet<int> startedThisCycle = [];
    bool hasOtherOwner;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds into the present cycle.</summary>
    public float ElapsedTime { get; private set; }

    /// <summary>The stages that play or still run down.</summary>
    public IReadOnlyList<Stage> LiveStages => live;

    /// <summary>Seconds since <see cref="Play"/>. Unlike the cycle's time it never jumps back, and goes on while the stages run down.</summary>
    internal double RunTime { get; private set; }

    /// <summary>The object that the effect follows.</summary>
    internal SceneObject? Owner { get; private set; }

    /// <summary>Where its bones are looked for.</summary>
    internal SceneObject? Rig { get; private set; }

    internal string FxName => definition?.name ?? "";

    /// <param name="effectSocket">For the stages that name none of their own.</param>
    public void Play(SceneObject? owner, SceneObject? rig = null, string? effectSocket = null, bool? loopOverride = null)
    {
        Stop(immediate: true);
        definition?.Check(stageModels);
        Owner = owner.Live() ?? Object;
        Rig = rig.Live() ?? Owner;
        hasOtherOwner = Owner != Object;
        this.effectSocket = effectSocket ?? "";
        loop = loopOverride ?? loop;
        ForgetRig();
        startedThisCycle.Clear();
        ElapsedTime = 0;
        RunTime = 0;
        IsPlaying = true;
        Step(0);
    }

    /// <param name="immediate">Otherwise particles live out their lives and sounds end by themselves.</param>
    public void Stop(bool immediate)
    {
        IsPlaying = false;
        EndStages();
        if (immediate) DisposeStages();
    }

    protected override void OnLateFrame() => Step(Clock.Step);
    protected override void OnEnabled() => ShowStages(true);
    protected override void OnDisabled() => ShowStages(false);
    protected override void OnDestroyed() => DisposeStages();

    public void Step(float dt)
    {
        if (definition is null || !FollowOwner()) return;
        RunTime += dt;
        if (IsPlaying) AdvanceCycle(definition, dt);
        if (IsPlaying) StartStages(definition);
        TickStages(dt);
        if (!IsPlaying && live.Count == 0 && autoDestroy) Object.Destroy();
    }

    public float MaxStageEnd()
    {
        var latest = 0f;
        if (definition is null) return latest;
        foreach (var stage in definition.stages) latest = MathF.Max(latest, stage.lifeEnd);
        return latest;
    }

    /// <summary>False when the owner is gone, and the effect with it.</summary>
    bool FollowOwner()
    {
        if (Owner.Live() is not { } owner)
        {
            if (hasOtherOwner)
            {
                Stop(immediate: true);
                Object.Destroy();
                return false;
            }
            Rig = Owner = owner = Object.Parent ?? Object;
        }
        Object.LocalScale = Unscaled(Vector3.One, Object.Parent);
        Object.SetPlace(owner.Position, Quaternion.Identity);
        return true;
    }

    void AdvanceCycle(OndaraFxDefinition effect, float dt)
    {
        ElapsedTime += dt;
        var cycle = effect.duration > 0 ? effect.duration : MaxStageEnd();
        if (ElapsedTime < cycle) return;
        EndStages();
        // Without any length there is nothing to repeat, and nothing to wait for.
        IsPlaying = loop && cycle > 0;
        if (!IsPlaying) return;
        ElapsedTime = Maths.Repeat(ElapsedTime, cycle);
        startedThisCycle.Clear();
    }

    void StartStages(OndaraFxDefinition effect)
    {
        for (var i = 0; i < effect.stages.Count; i++)
        {
            var record = effect.stages[i];
            if (record.lifeStart > ElapsedTime || startedThisCycle.Contains(i)) continue;
            if (record.parentStage >= 1 && !byDescIndex.ContainsKey(record.parentStage)) continue;
            startedThisCycle.Add(i);
            if (stageMask is null || i < stageMask.Length && stageMask[i]) Start(i, record);
        }
    }

    void Start(int index, OndaraFxStage record)
    {
        var change = OndaraFxStageOverrides.Lookup(FxName, index);
        var mode = change?.mode ?? Mode.Keep;
        var isMuted = hideModels && record.type == OndaraFxStage.Model || MutedByTable(FxName, index);
        var late = ElapsedTime - record.lifeStart;

        var isReplaced = mode == Mode.Replace && !isMuted;
        var stage = isReplaced ? null : Stage.Create(this, index, record, late, isMuted || mode == Mode.Mute);
        var hasProxy = !isMuted && (mode is Mode.Replace or Mode.Alongside) && change!.prefab.Exists();
        var proxy = hasProxy ? Stage.CreateProxy(this, index, record, late, change!) : null;

        if (stage is not null) live.Add(stage);
        if (proxy is not null) live.Add(proxy);
        if ((stage ?? proxy) is { } leading) byDescIndex[record.descIndex] = leading;
    }

    void TickStages(float dt)
    {
        for (var i = live.Count - 1; i >= 0; i--)
        {
            var stage = live[i];
            // A stage that rides on a bone goes when that body is exchanged.
            var isLost = stage.Root.Destroyed;
            if (!isLost)
            {
                if (!stage.Ended && IsPlaying && ElapsedTime >= stage.Def.lifeEnd) stage.End();
                stage.Tick(ElapsedTime, dt);
                if (!stage.Finished) continue;
            }
            if (byDescIndex.GetValueOrDefault(stage.Def.descIndex) == stage) byDescIndex.Remove(stage.Def.descIndex);
            stage.Dispose();
            live.RemoveAt(i);
        }
    }

    /// <summary>Shows or hides the stages that ride on a bone: they are not below the effect, and would stay in sight while it is hidden.</summary>
    void ShowStages(bool shown)
    {
        foreach (var stage in live)
            if (stage.Root.Live() is { } root && root.Parent != Object) root.Active = shown;
    }

    void EndStages()
    {
        foreach (var stage in live) stage.End();
    }

    void DisposeStages()
    {
        foreach (var stage in live) stage.Dispose();
        live.Clear();
        byDescIndex.Clear();
    }
}
