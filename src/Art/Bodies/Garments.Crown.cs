/*
 * Builds what is worn on the head: a metal crown turned on a lathe, with ornaments added as detail
 * allows, and a turban that Cloths models. Both hang wholly on the head bone, so they move with it
 * and never bend.
 */
namespace Diya.Art;

// Crowns.
public static partial class Garments
{
    /// <summary>A crown of stacked rings that ends in a bud, with wings above the ears and drops beside the face.</summary>
    public static void Crown(this Shape shape, Anatomy body, Detail detail)
    {
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        // Profiles are pairs of height and radius, from the rim up; the last radius of 0 closes
        // the tip.
        var around = Pick(detail, 8, 6, 4);
        (float, float)[] profile = detail switch
        {
            Detail.Near => [(0.002f, 0.110f), (0.040f, 0.114f), (0.046f, 0.098f), (0.074f, 0.101f), (0.100f, 0.074f), (0.128f, 0.079f),
                (0.154f, 0.052f), (0.182f, 0.057f), (0.210f, 0.032f), (0.238f, 0.036f), (0.262f, 0.018f), (0.288f, 0.028f), (0.330f, 0)],
            Detail.Crowd => [(0, 0.110f), (0.045f, 0.112f), (0.12f, 0.078f), (0.25f, 0.030f), (0.33f, 0)],
            _ => [(0, 0.11f), (0.06f, 0.10f), (0.32f, 0)],
        };
        // Lifts the profile from the origin onto the head, tilts it by 6 degrees and makes it
        // narrower sideways than from front to back.
        shape.Lathe(Matrix.From(new(0, 1.738f, -0.012f), Quaternion.About(Vector3.Right, -6), new(0.94f, 1, 1.04f)), around, profile);
        if (detail == Detail.Far) return;
        // Figure.Other returns the head bone unchanged, as it has no twin, so both wings follow
        // it.
        shape.Mirror(() =>
        {
            shape.Tube(Pick(detail, 5, 3, 3), 1.5f, (new(0.096f, 1.745f, -0.004f), 0.020f), (new(0.132f, 1.800f, -0.020f), 0.018f),
                (new(0.176f, 1.905f, -0.050f), 0));
            if (detail == Detail.Near)
                shape.Tube(5, 1.5f, (new(0.096f, 1.750f, 0.004f), 0.013f), (new(0.099f, 1.690f, 0.006f), 0.017f),
                    (new(0.094f, 1.625f, 0.008f), 0.021f), (new(0.090f, 1.590f, 0.008f), 0));
        }, Figure.Other);
        // Lies on the middle line, so it stays outside Mirror, which would double it.
        if (detail == Detail.Near) shape.Disc(new(0, 1.768f, 0.106f), 0.024f, 0.014f, 7);
    }

    /// <summary>Wound cloth with a brooch and a plume, on the head of whoever wears it.</summary>
    public static void Turban(this Shape shape, Detail detail)
    {
        shape.Follow = Figure.Only(Bone.Head);
        shape.Within(Matrix.Translation(new(0, 1.790f, -0.012f)), () => Cloths.Turban(shape, detail));
    }
}
