namespace Selvane;

/// <summary>How much something matters that hangs in the world. What comes first keeps its place.</summary>
public enum Weight
{
    Speech, Number, Target, Drop, Companion,
    /// <summary>The sign of somebody who has a quest or a service.</summary>
    Offer,
    Sign, Name,
}

/// <summary>A name, a bar or a text that hangs in the world and would like to be read.</summary>
public interface IHangs
{
    /// <summary>Says where it would like to be, and how much it matters. False while there is nothing to see of it.</summary>
    bool Wish(Camera camera, Hanging place);
}

/// <summary>
/// One thing that hangs in the world: its wish, and what the <see cref="Arranger"/> gives it. All areas are pixels from the bottom left.
/// </summary>
public sealed class Hanging(IHangs owner)
{
    /// <summary>
    /// In seconds: to come, to go, and to wait until it comes back. What comes and goes with every blow would be worse than a gap, so whoever
    /// stayed for less than a while waits twice as long the next time.
    /// </summary>
    const float ComeSeconds = 0.25f, GoSeconds = 0.1f, BackAfter = 0.5f, LongestWait = 2, While = 3;
    /// <summary>How fast it steps aside: in a second so many times the way that is left.</summary>
    const float StepsPerSecond = 15;

    bool isNew = true, wantsText, wantsMark, wasCovered;
    double freeSince, homeFreeSince, cameAt;
    float wait = BackAfter;
    Vector2 wantedStep;

    /// <summary>Whether the arranger asks for its wish. Whoever hangs ends this with itself.</summary>
    public bool Hangs
    {
        get;
        set
        {
            if (field == value) return;
            field = isNew = value;
            if (value) Arranger.Add(this);
            else Arranger.Remove(this);
        }
    }

    public Weight Weight { get; set; }

    /// <summary>Of two that matter alike the nearer comes first.</summary>
    public float Distance { get; set; }

    /// <summary>Its letters, with all that goes with them.</summary>
    public Rect Text { get; set; }

    /// <summary>A mark over them that is looked for from afar: it stays where there is room for it alone. Empty without one.</summary>
    public Rect Mark { get; set; }

    /// <summary>The head of whoever it belongs to, which no sign covers. Empty without one.</summary>
    public Rect Face { get; set; }

    /// <summary>In pixels: how far it may step aside.</summary>
    public float Reach { get; set; }

    /// <summary>How clear its letters are now, from 0 to 1.</summary>
    public float Clarity { get; private set; } = 1;

    public float MarkClarity { get; private set; } = 1;

    /// <summary>How far it has stepped aside, in pixels.</summary>
    public Vector2 Step { get; private set; }

    /// <summary>The distance for its turn. A text that is seen stays before one that has come only a little nearer.</summary>
    internal float Standing => wantsText && !isNew ? Distance * 0.85f : Distance;

    internal bool IsSeen => wantsText && !isNew;

    /// <summary>
    /// Whether it goes where it would like to be. Whoever has stepped aside waits a moment: a number that has passed is followed by the next.
    /// </summary>
    internal bool GoesHome(bool isFree)
    {
        if (!isFree) homeFreeSince = double.PositiveInfinity;
        else if (homeFreeSince > Clock.Time) homeFreeSince = Clock.Time;
        return isFree && (!IsSeen || wantedStep == default || Clock.Time - homeFreeSince >= BackAfter);
    }

    internal Vector2 WantedStep => wantedStep;

    internal bool Wishes(Camera camera)
    {
        if (owner.Wish(camera, this)) return true;
        isNew = true;
        return false;
    }

    /// <param name="step">Null for the letters when there is no room for them.</param>
    /// <param name="isCovered">By a window or a piece of the HUD. Whoever lay below one comes back as soon as it has closed.</param>
    internal void Give(Vector2? step, bool mark, bool atOnce, bool isCovered)
    {
        if (step is null) freeSince = double.PositiveInfinity;
        else if (freeSince > Clock.Time) freeSince = Clock.Time;
        var comes = step is not null && (isNew || atOnce || wantsText || wasCovered || Clock.Time - freeSince >= wait);
        if (comes && !wantsText) cameAt = Clock.Time;
        if (wantsText && !comes && !isCovered) wait = Clock.Time - cameAt < While ? MathF.Min(wait * 2, LongestWait) : BackAfter;
        wasCovered = isCovered;
        wantsText = comes;
        wantsMark = mark;
        // A mark that stays alone stands where it belongs.
        wantedStep = step ?? default;
        if (!isNew && !atOnce) return;
        isNew = false;
        Step = wantedStep;
        Clarity = wantsText ? 1 : 0;
        MarkClarity = mark ? 1 : 0;
    }

    /// <summary>Moves a frame's way towards the place that it was given.</summary>
    internal void Follow(float seconds)
    {
        Clarity = Maths.MoveTowards(Clarity, wantsText ? 1 : 0, seconds / (wantsText ? ComeSeconds : GoSeconds));
        MarkClarity = Maths.MoveTowards(MarkClarity, wantsMark ? 1 : 0, seconds / (wantsMark ? ComeSeconds : GoSeconds));
        if (Step != wantedStep) Step = (wantedStep - Step).SquaredLength < 0.05f ? wantedStep : Vector2.Lerp(Step, wantedStep, Maths.Approach(StepsPerSecond, seconds));
    }
}
