/*
 * Builds boulders in two forms, with eight corners around for near and five for far. Hew sets
 * points on a dome swollen by noise and joins them into facets.
 */
namespace Diya.Art;

/// <summary>Stones that lie about in the open.</summary>
static class Rocks
{
    public static Plant Boulder(string name, Colour colour) =>
        new(name, static () => Stone.Plain, (60, shape => Hew(shape, 8, 4, colour)), (200, shape => Hew(shape, 5, 2, colour)))
        {
            Girth = 0.95f, Shade = 2, AboveWater = (-0.3f, 80),
        };

    /// <summary>A lump with flat faces, each in a shade of its own.</summary>
    static void Hew(Shape shape, int around, int rings, Colour colour)
    {
        Vector3 At(int corner, int ring)
        {
            // The remainder puts the corner after the last exactly on the first, so that the ring
            // closes without a crack. Each ring is turned half a step against the one below.
            float turn = (corner % around + ring * 0.5f) / around, share = (float)ring / rings;
            var (up, wide) = MathF.SinCos(share * MathF.PI / 2);
            var bulge = 0.8f + 0.75f * Noise.At(turn, share, 4, 2, 11);
            return Greenery.Heading(turn) * (wide * bulge) + Vector3.Up * (1.55f * up - 0.4f);
        }
        var dice = new Random(2);
        void Facet(Vector3 a, Vector3 b, Vector3 c)
        {
            var normal = Vector3.Cross(b - a, c - a).Normalised;
            shape.Paint(colour * (dice.Between(0.82f, 0.98f) + 0.14f * a.Y));
            // Facets share no points with their neighbours, since a shared one could hold only one
            // normal and one shade, and the edges would blur.
            shape.Triangle(shape.Add(a, normal), shape.Add(b, normal), shape.Add(c, normal));
        }
        for (var ring = 0; ring < rings; ring++)
            for (var corner = 0; corner < around; corner++)
            {
                Facet(At(corner, ring), At(corner + 1, ring), At(corner, ring + 1));
                Facet(At(corner + 1, ring), At(corner + 1, ring + 1), At(corner, ring + 1));
            }
    }
}
