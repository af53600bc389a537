namespace Diya;

// A press means what the player saw when he decided on it. Where a window, a card or a question has just come or gone below a pointer that
// rests, the next press was meant for what lay there before: it does nothing, and neither does another one right behind it.
public static partial class Router
{
    /// <summary>The time of a double click.</summary>
    const double TooSoon = 0.35;
    /// <summary>In shares of the screen's height: how far apart presses of the same spot may fall.</summary>
    const float MouseStrays = 0.02f, FingerStrays = 0.055f;

    /// <summary>Where a pointer was last, also a finger that has been lifted since, and what a press meant there.</summary>
    sealed class Glance(int pointer)
    {
        public readonly int Pointer = pointer;
        public Vector2 At, ChangedAt;
        public object? Meaning;
        public double Changed = double.NegativeInfinity;
    }

    static readonly List<Glance> glances = [];
    /// <summary>Of the pointer that was heard of last.</summary>
    static Glance? latest;

    /// <summary>Whether a press would do nothing now, since the player cannot have seen yet what it would fall on.</summary>
    public static bool IsTooSoon(int pointer, Vector2 at) =>
        GlanceOf(pointer) is { } glance && Input.FollowsWithin(TooSoon, glance.Changed) && IsSameSpot(glance.ChangedAt, at, pointer);

    /// <summary>Has the click that is being told count once: a second one right behind it does nothing. For what cannot be taken back.</summary>
    public static void CountOnce()
    {
        if (latest is not null) (latest.ChangedAt, latest.Changed) = (latest.At, Clock.UnscaledTime);
    }

    static Glance? GlanceOf(int pointer)
    {
        foreach (var glance in glances)
            if (glance.Pointer == pointer) return glance;
        return null;
    }

    /// <summary>Whether a second press there may be meant for what the first one met.</summary>
    public static bool IsSameSpot(Vector2 one, Vector2 other, int pointer) =>
        Vector2.Distance(one, other) <= Screen.Height * (pointer == 0 ? MouseStrays : FingerStrays);

    /// <summary>Looks where the pointer was, which tells what has changed there, before it looks where the pointer is now.</summary>
    static void Follow(in InputEvent happened, IUiLayer? layer, object? hit)
    {
        var pointer = happened.Pointer;
        var glance = GlanceOf(pointer);
        if (glance is null) glances.Add(glance = new(pointer));
        else if (IsSameSpot(glance.At, happened.Position, pointer)) LookAt(glance);
        latest = glance;
        glance.At = happened.Position;
        glance.Meaning = hit is null ? null : layer?.MeaningOf(hit);
    }

    static void LookAt(Glance glance)
    {
        var hit = Pick(glance.At, out var layer);
        var meaning = hit is null ? null : layer!.MeaningOf(hit);
        if (Equals(meaning, glance.Meaning)) return;
        glance.Meaning = meaning;
        glance.ChangedAt = glance.At;
        glance.Changed = Clock.UnscaledTime;
    }

    /// <summary>Whether a press comes too soon. Then the time begins anew, so that the third of three quick clicks is caught as well.</summary>
    static bool Refuses(in InputEvent press)
    {
        if (press.Button != 0 || !IsTooSoon(press.Pointer, press.Position)) return false;
        CountOnce();
        return true;
    }
}
