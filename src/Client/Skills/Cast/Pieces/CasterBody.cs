namespace Qel;

/// <summary>The body that casts: what animates it, and where its sockets are.</summary>
sealed class CasterBody(Component owner, CastTrace trace)
{
    public const string ReadyState = "SkillReady", CastState = "SkillCast", AtvState = "SkillAtv";
    const string Locomotion = "Locomotion";
    public const int DinSocket = 4;
    /// <summary>The text of the mark in a clip at which the blow lands.</summary>
    const string AttackMark = "attack";
    const float StandFade = 0.1f;

    /// <summary>From socket 1 on, the names under which a body may have it. The first is its own.</summary>
    static readonly string[][] socketNames =
    [
        ["Hat", "Head"],
        ["RightHand", "R_WPN", "R_Wrist"],
        ["LeftHand", "L_WPN", "L_Wrist"],
        ["Din", "Front_Din", "Spine_02", "Pelvis"],
        ["Dout", "Spine_03", "Din", "Pelvis"],
        ["SFX1", "Pelvis", "Din"],
    ];

    public Animator? animator;
    public SceneObject? visualRoot;
    public string speedParameter = "SkillSpeed";

    /// <summary>The animator's own table, in which the clips of each skill take the place of three empty ones.</summary>
    StateTable? _aoc;
    Clip? _phReady, _phCast, _phAtv;
    OndaraAnimEventReceiver? _events;
    SceneObject?[] _sockets = [];

    public IOndaraRig? Rig { get; private set; }
    public bool IsBound { get; private set; }

    /// <summary>The clip that plays has come to its blow. Whoever plays one takes this back before.</summary>
    public bool AttackEventFired { get; set; }

    public SceneObject Visual => visualRoot.Live() ?? owner.Object;
    Animator? ActiveAnimator => animator.Live() is { IsActive: true } ? animator : null;

    /// <param name="locomotion">Clips of the animator's table, and those that are to take their places.</param>
    public void Bind(Animator? anim, SceneObject? visual, int weaponType, IEnumerable<(Clip? Original, Clip? By)> locomotion)
    {
        IsBound = true;
        Rig = visual?.Get<IOndaraRig>();
        Rig?.SetWeapon(weaponType, drawn: true);
        animator = anim;
        visualRoot = visual ?? anim?.Object ?? visualRoot;
        _aoc = null;
        _phReady = null;
        _phCast = null;
        _phAtv = null;
        if (anim?.Table is { } table) OverrideTable(anim, table, locomotion);
        // A body with a rig needs no animator; the marks of its clips come from its skeleton all the same.
        if ((anim?.Object ?? visualRoot?.GetInChildren<Skeleton>(inactive: true)?.Object) is { } animated) ListenToMarks(animated);
        _sockets = [.. socketNames.Select(names => names.Select(FindFirst).FirstOrDefault(static found => found is not null))];

        SceneObject? FindFirst(string name) => visualRoot?.FindFirst(name);
    }

    /// <summary>The caster itself for a socket that it does not have.</summary>
    public SceneObject Socket(int index) => _sockets.ElementAtOrDefault(index - 1).Live() ?? owner.Object;

    public static string SocketName(int index) => socketNames.ElementAtOrDefault(index - 1)?[0] ?? "";

    /// <summary>0 for a name that is no socket's.</summary>
    public static int SocketIndex(string? name) => Array.FindIndex(socketNames, names => names[0] == name) + 1;

    void OverrideTable(Animator anim, StateTable table, IEnumerable<(Clip? Original, Clip? By)> locomotion)
    {
        _aoc = new(table);
        foreach (var (original, by) in locomotion)
            if (original is not null && by is not null) _aoc.Replace(original, by);
        var clips = _aoc.Clips;
        _phReady = Placeholder(ReadyState);
        _phCast = Placeholder(CastState);
        _phAtv = Placeholder(AtvState);
        if (_phReady is not null && _phAtv is not null) anim.Table = _aoc;
        else
            Log.Warning("[Skills] the animator has no SkillReady/SkillAtv placeholder clips — "
                + "rebuild the sandbox player (Ondara Tools ▸ Optimized Map Builder ▸ Add playable character)");

        Clip? Placeholder(string state) => clips.FirstOrDefault(clip => clip.Name == "__" + state);
    }

    /// <summary>Gives the animator the clips of a skill.</summary>
    public void Fill(Clip? ready, Clip? cast, Clip? attack)
    {
        Fill(_phReady, ready);
        Fill(_phCast, cast);
        FillAttack(attack);
    }

    public void FillAttack(Clip? attack) => Fill(_phAtv, attack);

    void Fill(Clip? placeholder, Clip? clip)
    {
        if (placeholder is not null) _aoc?.Replace(placeholder, clip);
    }

    void ListenToMarks(SceneObject animated)
    {
        _events?.Event -= OnAnimEvent;
        _events = animated.GetOrAdd<OndaraAnimEventReceiver>();
        _events.Event += OnAnimEvent;
    }

    void OnAnimEvent(string name, int frame)
    {
        if (name == AttackMark) AttackEventFired = true;
        trace.Tr("event", $"{name} frame {frame}");
    }

    /// <summary>The share of a clip after which its blow lands; -1 for one without a blow.</summary>
    public static float AttackPointNorm(Clip? clip) =>
        clip is { Length: > 0.001f } && clip.Events.FirstOrDefault(mark => mark.Text == AttackMark) is { } blow
            ? Maths.Clamp01(blow.Time / clip.Length)
            : -1;

    /// <summary>Plays what is left of a clip from a start, so fast that it takes the time given.</summary>
    public void PlayState(string state, Clip? clip, float fitSeconds, float startSec = 0)
    {
        var name = clip?.Name ?? "-";
        var length = clip?.Length ?? 0;
        var start = Math.Clamp(startSec, 0, MathF.Max(0, length - 0.05f));
        var speed = clip is not null && fitSeconds > 0.01f ? Math.Clamp((length - start) / fitSeconds, 0.1f, 8) : 1;
        FormattableString fitted = $"{state} clip={name} len={length:F3} fit={fitSeconds:F3} speed={speed:F2}";
        if (Rig is not null)
        {
            Rig.PlayClip(clip, speed, loop: state == CastState, start);
            trace.Tr("anim", $"rig ", fitted, $" start={start:F3} attackEvent={AttackPointNorm(clip):F2}");
        }
        else if (ActiveAnimator is { } body && _phReady is not null)
        {
            body.SetFloat(speedParameter, speed);
            body.Play(state);
            trace.Tr("anim", fitted, $" attackEvent={AttackPointNorm(clip):F2}");
        }
    }

    public void Standing()
    {
        if (Rig is not null) Rig.ReturnToLocomotion();
        else FadeToLocomotion(StandFade);
    }

    public void FadeToLocomotion(float seconds)
    {
        if (ActiveAnimator is not { } body) return;
        body.SetFloat(speedParameter, 1);
        if (!body.Current.Is(Locomotion)) body.CrossFade(Locomotion, seconds);
    }
}
