namespace Qel;

/// <summary>
/// A line between two radii whose edges fade over the width of <paramref name="Feather"/>, which should be a pixel at least.
/// A thinner line grows fainter instead of falling between the pixels.
/// </summary>
readonly record struct SoftLine(float Inner, float Outer, float Feather)
{
    public void Ring(BrushMesh mesh, Vector2 centre, int steps, Colour colour) => Arc(mesh, centre, 0, MathF.Tau, steps, colour);

    public void Arc(BrushMesh mesh, Vector2 centre, float from, float to, int steps, Colour colour) =>
        mesh.Sector(centre, from, to, steps, Across(colour, stackalloc (float, Colour)[4]));

    /// <summary>Writes the four radii at which its colour turns.</summary>
    public ReadOnlySpan<(float Radius, Colour Colour)> Across(Colour colour, Span<(float, Colour)> into)
    {
        var width = MathF.Max(Outer - Inner, Feather);
        var middle = (Inner + Outer) / 2;
        float solid = (width - Feather) / 2, all = (width + Feather) / 2;
        var full = QelHudFx.Fade(colour, (Outer - Inner) / width);
        into[0] = (middle - all, colour.WithAlpha(0));
        into[1] = (middle - solid, full);
        into[2] = (middle + solid, full);
        into[3] = (middle + all, colour.WithAlpha(0));
        return into;
    }
}
