namespace Diya;

/// <summary>How a clip takes over from what played before.</summary>
public enum FadeMode
{
    /// <summary>Goes on from wherever the clip stands, if it still plays.</summary>
    Continue,
    /// <summary>Starts anew, and fades even from its own earlier pass.</summary>
    FromStart,
    /// <summary>As <see cref="Continue"/>, but the fade takes less time when the clip shows in part already.</summary>
    FixedSpeed,
}

/// <summary>The states that play on one skeleton, fading in and out against each other.</summary>
sealed class ClipMix
{
    readonly List<MixState> states = [];
    readonly Dictionary<Clip, ClipState> kept = [];
    BonePlace[]? before;
    bool hasBefore;

    public IReadOnlyList<MixState> States => states;

    /// <summary>The newest state, unless it is on its way out.</summary>
    public MixState? Current => states.Count > 0 && states[^1] is { IsFadingOut: false } last ? last : null;

    public ClipState Play(Clip clip, float fade, FadeMode mode, Skeleton? skeleton)
    {
        if (!kept.TryGetValue(clip, out var state)) state = kept[clip] = new(clip);
        // The pass that plays now goes on to its end while the next one fades in over it.
        if (mode == FadeMode.FromStart && fade > 0 && state is { IsPlaying: true, Weight: > 0 }) state = kept[clip] = new(clip);
        if (mode == FadeMode.FromStart || !state.IsPlaying)
        {
            state.Time = 0;
            state.Speed = 1;
        }
        Play(state, fade, mode, skeleton);
        return state;
    }

    public void Play(MixState state, float fade, FadeMode mode, Skeleton? skeleton)
    {
        if (states.Count == 0 && fade > 0 && skeleton is not null)
        {
            skeleton.CopyTo(ref before);
            hasBefore = true;
        }
        if (!state.IsPlaying) state.Weight = 0;
        if (mode == FadeMode.FromStart) state.Time = 0;
        states.Remove(state);
        states.Add(state);
        state.IsPlaying = true;
        if (mode == FadeMode.FixedSpeed) fade *= 1 - state.Weight;
        foreach (var other in states)
        {
            other.Target = other == state ? 1 : 0;
            other.FadeSpeed = fade > 0 ? MathF.Abs(other.Target - other.Weight) / fade : float.PositiveInfinity;
        }
        if (!(fade > 0)) Settle(0);
    }

    public void Stop()
    {
        foreach (var state in states) Leave(state);
        states.Clear();
        hasBefore = false;
    }

    static void Leave(MixState state)
    {
        state.IsPlaying = false;
        state.Weight = state.Target = 0;
    }

    public Vector3 Advance(float seconds, List<ClipEvent> passed)
    {
        Settle(seconds);
        var way = Vector3.Zero;
        // What is on its way out no longer speaks: a blow that was broken off must not land.
        foreach (var state in states) way += state.Weight * state.Advance(seconds, state.Target > 0 ? passed : null);
        return way;
    }

    void Settle(float seconds)
    {
        for (var i = states.Count - 1; i >= 0; i--)
        {
            var state = states[i];
            state.Weight = float.IsInfinity(state.FadeSpeed)
                ? state.Target
                : Maths.MoveTowards(state.Weight, state.Target, state.FadeSpeed * seconds);
            if (state.Weight > 0 || state.Target > 0) continue;
            Leave(state);
            states.RemoveAt(i);
        }
        if (hasBefore && Sum() >= 0.999f) hasBefore = false;
    }

    float Sum()
    {
        var sum = 0f;
        foreach (var state in states) sum += state.Weight;
        return sum;
    }

    public void Mix(Pose into, Skeleton skeleton)
    {
        var sum = Sum();
        var left = 1 - sum;
        if (left > 0.001f) into.Add(hasBefore && before!.Length == skeleton.Rest.Length ? before : skeleton.Rest, left);
        var share = sum > 1 ? 1 / sum : 1;
        foreach (var state in states)
            if (state.Weight > 0) state.Mix(into, skeleton, state.Weight * share);
    }
}
