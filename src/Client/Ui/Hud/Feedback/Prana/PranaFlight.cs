namespace Qel;

/// <summary>The curve on which an orb flies: up, a little to one side, and down to a goal that may move meanwhile.</summary>
readonly record struct PranaFlight(Vector3 From, Vector3 Bend, float Duration)
{
    /// <summary>In metres a second, and seconds.</summary>
    const float FlightSpeed = 10, MinFlight = 0.55f, MaxFlight = 1.25f;
    /// <summary>For each metre of the way, and in metres.</summary>
    const float ArcRise = 0.35f, ArcMin = 0.8f, ArcMax = 3, Sway = 0.22f, SwayMax = 1.8f;

    public static PranaFlight Plan(Vector3 from, Vector3 goal)
    {
        var way = goal - from;
        var across = new Vector3(way.Z, 0, -way.X);
        var side = across.Length < 0.01f ? Vector3.Right : across.Normalised;
        var rise = Math.Clamp(way.Length * ArcRise, ArcMin, ArcMax);
        var sway = Chance.Range(-1f, 1f) * MathF.Min(way.Length * Sway, SwayMax);
        return new(from, Vector3.Up * rise + side * sway, Math.Clamp(way.Length / FlightSpeed, MinFlight, MaxFlight));
    }

    public Vector3 At(float progress, Vector3 goal)
    {
        var eased = Maths.Lerp(progress, Maths.SmoothStep(0, 1, progress), 0.7f);
        var control = (From + goal) / 2 + Bend;
        return Vector3.Lerp(Vector3.Lerp(From, control, eased), Vector3.Lerp(control, goal, eased), eased);
    }
}
