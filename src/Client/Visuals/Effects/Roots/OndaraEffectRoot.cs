namespace Qel;

/// <summary>The top of an effect that is made of plain objects rather than stages: it keeps its life, its looping and its sounds.</summary>
public sealed class OndaraEffectRoot : Component
{
    public sealed class SoundSlot
    {
        public SoundSource? source;
        public float delay;
        public int soundId;
    }

    /// <summary>The bones to try, in this order, where a rig has none of a socket's name. It differs on purpose from <see cref="OndaraFxEffect.Aliases"/>.</summary>
    public static readonly Dictionary<string, string[]> Aliases = new(StringComparer.OrdinalIgnoreCase)
    {
        ["RightHand"] = ["RightHand", "RWeapon", "R_Wrist"],
        ["LeftHand"] = ["LeftHand", "LWeapon", "L_Wrist"],
        ["RightClaw"] = ["RightHand", "RWeapon"],
        ["LeftClaw"] = ["LeftHand", "LWeapon"],
        ["R_WPN"] = ["RWeapon", "RightHand"],
        ["L_WPN"] = ["LWeapon", "LeftHand"],
        ["S_Hand1"] = ["RightHand"],
        ["S_Leg"] = ["R_Foot", "RKnee"],
        ["S1"] = ["Din", "Front_Din"],
        ["S2"] = ["Din", "Back_Din"],
        ["FX_ES"] = ["Cast01", "Din"],
        ["Din"] = ["Din", "Front_Din", "Spine_02"],
        ["Hat"] = ["Hat", "Head"],
    };

    /// <summary>In seconds, when it does not loop. Without one it stays until its owner takes it away.</summary>
    public float totalLife;
    public bool loop = true;
    public List<SoundSlot> sounds = [];
    /// <summary>Seconds that it stays beyond its life.</summary>
    public float tail = 0.5f;

    readonly List<SceneObject> carriers = [];
    float age;
    bool hasStarted, isLoopSet;

    /// <summary>Lets each part that names a socket ride on that bone of the rig, and tells how many found theirs.</summary>
    public int AttachSockets(SceneObject? rig)
    {
        if (rig.Live() is not { } body) return 0;
        var before = carriers.Count;
        foreach (var part in Object.GetAllInChildren<OndaraEffectSocket>(inactive: true))
        {
            if (part.socket.Length == 0 || BoneOf(body, part.socket) is not { } bone) continue;
            var carrier = new SceneObject("__fxsocket_" + part.socket, Object);
            carrier.Add<OndaraEffectSocketFollow>().Bind(bone, Object);
            part.Object.SetParent(carrier, keepWorldPlace: false);
            carriers.Add(carrier);
        }
        return carriers.Count - before;
    }

    static SceneObject? BoneOf(SceneObject rig, string socket) => (Aliases.GetValueOrDefault(socket) ?? []).Prepend(socket)
        .Select(name => OndaraFxEffect.FirstNamed(rig, name))
        .FirstOrDefault(bone => bone is not null);

    public void SetLoop(bool value)
    {
        isLoopSet = true;
        loop = value;
        foreach (var part in Object.GetAllInChildren<OndaraEffectAnimator>(inactive: true)) part.loop = value;
        foreach (var emitter in Object.GetAllInChildren<ParticleEmitter>(inactive: true)) emitter.Loops = value;
        foreach (var slot in sounds)
        {
            if (slot.source.Live() is not { } source) continue;
            source.IsLooping = value;
            if (!value) SoundStage.HearFromAfar(source);
        }
    }

    protected override void OnEnabled()
    {
        age = 0;
        hasStarted = false;
        if (!isLoopSet) loop = true;
    }

    protected override void OnFrame()
    {
        if (!hasStarted) Start();
        age += Clock.Step;
        if (!loop && totalLife > 0 && age > totalLife + tail) Object.Destroy();
    }

    protected override void OnDestroyed()
    {
        foreach (var carrier in carriers) carrier.Live()?.Destroy();
    }

    void Start()
    {
        hasStarted = true;
        SetLoop(loop);
        foreach (var slot in sounds)
            if (slot.source.Live() is { Clip: not null } source) source.Play(slot.delay > 0.01f ? slot.delay : 0);
    }
}
