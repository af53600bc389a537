namespace Diya.Art;

/// <summary>
/// Takes triangles out of a mesh where they are missed least. Corners stay as they are, so a thinned mesh can share everything else with
/// the full one, baked frames included.
/// </summary>
public static class Thinning
{
    /// <summary>The same mesh with about so many triangles.</summary>
    /// <param name="dear">How much more than others a corner would be missed: faces and lights are looked at first.</param>
    public static Mesh Thin(this Mesh full, int triangles, Func<int, float>? dear = null)
    {
        var work = new Thinner(full, dear ?? (static _ => 1));
        work.ThinTo(triangles);
        var thin = full.Copy();
        thin.SetParts([.. full.Parts.Select(work.LeftOf)]);
        thin.Bounds = full.Bounds;
        return thin;
    }
}
