using Diya.Art;

namespace Qel;

// The plants that stand before the player give way. Their shadows stay.
public sealed partial class OndaraInstancedMapRenderer
{
    /// <summary>The places that the camera is kept on.</summary>
    Vector3? subject, secondSubject;

    /// <summary>The times at which the plants that gave way come back.</summary>
    readonly Dictionary<(int Prop, int Placement), double> backAt = [];

    /// <summary>Those that are out of the picture now.</summary>
    readonly List<(int Prop, Matrix Place)> lookedPast = [];

    /// <param name="plant">As it would stand at the origin.</param>
    bool GivesWay((int Prop, int Placement) which, in Bounds plant, in Matrix place)
    {
        if (subject is not { } end || isUndergrowth) return false;
        if (BehindPlants.Hides(eye, end, plant, place) || secondSubject is { } second && BehindPlants.Hides(eye, second, plant, place))
            backAt[which] = Clock.UnscaledTime + InTheWay.StaysAway;
        if (backAt.Count == 0 || Clock.UnscaledTime >= backAt.GetValueOrDefault(which, double.NegativeInfinity)) return false;
        lookedPast.Add((which.Prop, place));
        return true;
    }

    void SubmitShadows()
    {
        foreach (var (prop, place) in lookedPast)
            if (library!.props[prop] is { material: { } material, lods: [{ } mesh, ..] }) Instances.Draw(mesh, material, [place], layer: Object.Layer, shadowAlone: true);
    }
}
