namespace Diya;

/// <summary>A body's state at one moment.</summary>
public readonly record struct StateInfo(string Name, string Tag, float NormalTime, float Length, bool Loops)
{
    public bool Is(StateName name) => Name is not null && new StateName(Name) == name;
}

/// <summary>Plays the states of a <see cref="StateTable"/> on a body, led by parameters that the game sets.</summary>
public sealed class Animator : SkeletonPlayer
{
    readonly ClipMix mix = new();
    MixState?[] states = [];
    float[] values = [];
    int current = -1;

    internal override int Rank => 0;
    internal override bool Plays => table is not null;

    StateTable? table;

    /// <summary>The states and their clips; without any the body is left alone. A new table starts in its first state.</summary>
    public StateTable? Table
    {
        get => table.Live();
        set
        {
            if (table == value) return;
            table = value;
            Rebind();
        }
    }

    public float Speed { get; set; } = 1;

    /// <summary>Whether it has bones to move.</summary>
    public bool IsReady => Running && Skeleton is not null;

    /// <summary>Starts anew: first state, parameters as the table has them.</summary>
    public void Rebind()
    {
        mix.Stop();
        current = -1;
        states = new MixState?[table?.States.Length ?? 0];
        values = [.. table?.Parameters.Select(parameter => parameter.Start) ?? []];
        if (table is not null) Enter(0, 0, 0);
    }

    // Parameters. A name that the table does not have is ignored, and reads as nothing.

    public IReadOnlyList<StateParameter> Parameters => table?.Parameters ?? [];

    public void SetBool(string name, bool value) => Set(name, value ? 1 : 0);
    public void SetInt(string name, int value) => Set(name, value);
    public void SetFloat(string name, float value) => Set(name, value);

    /// <summary>Set until a transition has used it.</summary>
    public void SetTrigger(string name) => Set(name, 1);

    public bool GetBool(string name) => GetFloat(name) != 0;
    public int GetInt(string name) => (int)GetFloat(name);
    public float GetFloat(string name) => table?.ParameterOf(name) is >= 0 and var at ? values[at] : 0;

    void Set(string name, float value)
    {
        if (table?.ParameterOf(name) is >= 0 and var at) values[at] = value;
    }

    // States

    public bool HasState(StateName name) => table?.IndexOf(name) >= 0;

    /// <summary>The state that the body is in, or on its way to.</summary>
    public StateInfo Current => current < 0 ? default
        : new(table!.States[current].Name, table.States[current].Tag, states[current]!.NormalTime, states[current]!.Length, states[current]!.Loops);

    /// <summary>Whether an earlier state still shows.</summary>
    public bool IsChanging => mix.States.Count > 1;

    /// <summary>Goes to a state at once, at a share of its clip; false when the table has none of that name.</summary>
    public bool Play(StateName name, float normalTime = 0) => CrossFade(name, 0, normalTime);

    public bool CrossFade(StateName name, float seconds, float normalTime = 0)
    {
        if (table?.IndexOf(name) is not (>= 0 and var at)) return false;
        Enter(at, seconds, normalTime);
        return true;
    }

    /// <summary>All clips that the table can play, replacements included.</summary>
    public IEnumerable<Clip> Clips =>
        table is null ? [] : table.States.SelectMany(state => state.Clips).Select(entry => table.ClipOf(entry.Clip)).Distinct();

    /// <summary>Lists what shows now, with its weight.</summary>
    public void CopyClips(List<(Clip Clip, float Weight)> into)
    {
        into.Clear();
        foreach (var state in mix.States) state.AddClips(into, state.Weight);
    }

    /// <summary>Moves on by so many seconds and poses the body now; 0 only poses it.</summary>
    public void Update(float seconds)
    {
        if (IsReady && Skeleton!.Player == this) Skeleton.Advance(seconds);
    }

    void Enter(int state, float fade, float normalTime)
    {
        var next = StateOf(state);
        mix.Play(next, fade, FadeMode.Continue, Skeleton);
        next.NormalTime = normalTime;
        current = state;
    }

    /// <summary>The state's part in the mix. It is made anew when its clip was replaced, or while its last pass still fades.</summary>
    MixState StateOf(int index)
    {
        var state = table!.States[index];
        if (state.Blend is null)
        {
            var clip = table.ClipOf(state.Clips[0].Clip);
            if (states[index] is { IsPlaying: false } kept && kept.Clip == clip) return kept;
            return states[index] = new ClipState(clip);
        }
        if (states[index] is { } known) return known;
        var blend = new ClipBlend();
        foreach (var (clip, at) in state.Clips) blend.Add(table.ClipOf(clip), at, inStep: at != 0);
        return states[index] = blend;
    }

    internal override Vector3 Advance(float seconds, List<ClipEvent> passed)
    {
        seconds *= Speed;
        Follow();
        var state = table!.States[current];
        var now = states[current]!;
        now.Speed = state.SpeedFrom is { } from ? GetFloat(from) : state.Speed;
        if (now is ClipBlend blend && state.Blend is { } along) blend.Value = GetFloat(along);
        return mix.Advance(seconds, passed);
    }

    /// <summary>Takes the first transition whose conditions hold.</summary>
    void Follow()
    {
        foreach (var transition in table!.Transitions)
        {
            if (transition.From is { } from ? !from.Contains(current) : transition.To == current) continue;
            if (transition.At > 0 && states[current]!.NormalTime < transition.At || !Holds(transition.When)) continue;
            foreach (var condition in transition.When)
                if (table.Parameters[condition.Parameter].Kind == ParameterKind.Trigger) values[condition.Parameter] = 0;
            Enter(transition.To, transition.Fade, 0);
            return;
        }
    }

    bool Holds(StateTable.Condition[] conditions)
    {
        foreach (var condition in conditions)
        {
            var value = values[condition.Parameter];
            if (!(condition.Compare switch
            {
                '>' => value > condition.Value,
                '<' => value < condition.Value,
                '=' => value == condition.Value,
                _ => value != 0,
            })) return false;
        }
        return true;
    }

    internal override void Mix(Pose into) => mix.Mix(into, Skeleton!);

    protected internal override void OnCopied(Component original) => Table = ((Animator)original).Table;
}
