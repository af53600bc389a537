using Selvane;

namespace Qel;

/// <summary>How much higher or lower each people sits in a saddle.</summary>
public static class QelRiderSeat
{
    /// <summary>Metres by race: in any other pose, as "Tanker", and in a "Chair".</summary>
    static readonly Dictionary<int, (float Other, float Tanker, float Chair)> Lift = new()
    {
        [22] = (0.050f, 0.083f, 0.103f),
        [143] = (0, 0, 0),
        [425] = (-0.042f, -0.021f, -0.052f),
        [426] = (0.030f, 0.051f, 0.057f),
        [427] = (-0.093f, -0.132f, -0.167f),
        [428] = (-0.007f, 0.034f, 0.029f),
        [429] = (0.070f, 0.155f, 0.174f),
        [430] = (0.025f, 0.060f, 0.072f),
    };

    public static bool Enabled { get; set; } = true;

    public static float For(int race, string? riderAnim)
    {
        if (!Enabled || !Lift.TryGetValue(race, out var lift)) return 0;
        if ("Tanker".Equals(riderAnim, StringComparison.OrdinalIgnoreCase)) return lift.Tanker;
        return "Chair".Equals(riderAnim, StringComparison.OrdinalIgnoreCase) ? lift.Chair : lift.Other;
    }

    /// <summary>The lift in the seat's own space, so that it is the same in the world however the seat is scaled.</summary>
    public static Vector3 LocalOffset(SceneObject? seat, int race, string? riderAnim) =>
        seat is not null && For(race, riderAnim) is not 0 and var lift ? seat.LocalPoint(seat.Position + seat.Up * lift) : Vector3.Zero;

    /// <summary>-1 when it is not known.</summary>
    public static int RaceOf(long oid) =>
        SelvaneClient.Instance?.WorldManager.GetObjectNode(oid)?.Properties.GetValueOrDefault("race") is { } value && value.Is(out int race)
            ? race
            : -1;
}
