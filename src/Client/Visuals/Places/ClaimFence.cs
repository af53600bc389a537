/*
 * Builds the outline of a claim from the position and scale of its object, laid over the ground,
 * and rebuilds it when PlaceVersion changes. Draw samples points along the four sides, then hands
 * Show two rails and a row of posts. Show keeps its Line components in one list and uses them
 * again by number.
 */
namespace Selvane;

/// <summary>Draws the boundary of a claim as two lines of light over the ground, with thin posts. It hides nothing.</summary>
public sealed class ClaimFence : Component
{
    // In metres.
    const float Step = 2, Low = 0.08f, High = 0.9f, Thick = 0.045f;

    static readonly Colour light = Colour.Parse("#FFC56B");

    readonly List<Line> lines = [];
    int seenAt = -1;

    protected override void OnFrame()
    {
        if (Object.PlaceVersion == seenAt) return;
        seenAt = Object.PlaceVersion;
        Draw();
    }

    void Draw()
    {
        var middle = Object.Position;
        var half = Object.Scale / 2;
        List<Vector3> around = [];
        // The corners follow the world's axes: only position and scale count, not the object's
        // turn.
        Vector3[] corners = [new(-half.X, 0, -half.Z), new(half.X, 0, -half.Z), new(half.X, 0, half.Z), new(-half.X, 0, half.Z)];
        for (var side = 0; side < corners.Length; side++)
        {
            var (from, to) = (corners[side], corners[(side + 1) % corners.Length]);
            // A side of 20 m gets 10 steps; one beyond 200 m keeps 100 and stretches them. A side
            // of no length still gives one point.
            var steps = Math.Clamp((int)MathF.Round(Vector3.Distance(from, to) / Step), 1, 100);
            // Stops short of the end corner, which the next side adds as its first point.
            for (var step = 0; step < steps; step++) around.Add(OnGround(middle + Vector3.Lerp(from, to, (float)step / steps)));
        }
        around.Add(around[0]);
        var used = 0;
        foreach (var height in (float[])[Low, High]) Show(used++, [.. around.Select(place => place + Vector3.Up * height)]);
        // Leaves out the closing point, which would double the first post. A square of 10 m has 20
        // points and the closing one, so 7 posts.
        for (var post = 0; post + 1 < around.Count; post += 3) Show(used++, [around[post], around[post] + Vector3.Up * (High + 0.1f)]);
        for (var spare = used; spare < lines.Count; spare++) lines[spare].Enabled = false;
    }

    static Vector3 OnGround(Vector3 place) => place with { Y = GroundCollider.At(place)?.HeightAt(place) ?? place.Y };

    void Show(int number, Vector3[] points)
    {
        // Numbers must come in rising order without gaps, as the list grows by one at a time.
        if (number == lines.Count) lines.Add(Object.Add<Line>(line =>
        {
            line.InWorld = true;
            line.StartWidth = Thick;
            line.EndWidth = Thick;
            line.Material = new("Sprites") { Tint = light };
        }));
        lines[number].Points = points;
        lines[number].Enabled = true;
    }
}
