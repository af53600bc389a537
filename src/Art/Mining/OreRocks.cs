/*
 * Builds vein meshes from a table with one row of measurements for each shape, either as one lump
 * with crystals or as loose pieces. Whole and Broken read the same row, and Crystals, given a
 * Random seeded with the shape's number, yields the same crystals to both, so the splinters match
 * the vein that broke. Crystals are painted through the slot that the ore material fills with its
 * colour. Shapes count from 0 here and from 1 in resource paths.
 */
namespace Diya.Art;

/// <summary>The six shapes of a vein: a lump of stone with crystals breaking out of it, whole and in pieces.</summary>
static class OreRocks
{
    const float MetresOfStreaks = 1.3f;

    /// <param name="Lowest">With <paramref name="Highest"/>, what the game sinks it by: they have to be met exactly.</param>
    /// <param name="Stone">The top of the lump.</param>
    /// <param name="Fan">How far the outer crystals lean from the upright, in degrees.</param>
    readonly record struct Build(float Lowest, float Highest, float Stone, float Radius,
        int Crystals, float Thickness, float Fan, float Lean = 0);

    static readonly Build[] builds =
    [
        new(-0.672f, 0.686f, Stone: 0.34f, Radius: 0.58f, Crystals: 10, Thickness: 0.10f, Fan: 62),
        new(-0.575f, 1.057f, Stone: 0.10f, Radius: 0.48f, Crystals: 7, Thickness: 0.15f, Fan: 30),
        new(-0.558f, 0.855f, Stone: 0.16f, Radius: 0.52f, Crystals: 8, Thickness: 0.13f, Fan: 34, Lean: 20),
        new(-0.313f, 0.683f, Stone: 0.08f, Radius: 0.50f, Crystals: 11, Thickness: 0.09f, Fan: 58),
        new(-0.502f, 0.453f, Stone: 0.20f, Radius: 0.60f, Crystals: 9, Thickness: 0.12f, Fan: 70, Lean: -12),
        new(-0.422f, 0.387f, Stone: 0.05f, Radius: 0.66f, Crystals: 12, Thickness: 0.085f, Fan: 74),
    ];

    static readonly Colour stone = new(0.42f, 0.41f, 0.45f);

    public static Template Whole(int number)
    {
        var build = builds[number];
        var mesh = MiningArt.Model("Vein", shape =>
        {
            // Lump and Crystals each get a Random of their own, so a change to how often Lump
            // rolls does not move the crystals.
            Lump(shape, new(number), Middle(build), Size(build), around: 9, rings: 6);
            foreach (var (foot, tip, radius) in Crystals(build, new(number))) Crystal(shape, foot, tip, radius);
        });
        return new("Vein", root =>
        {
            root.Show(mesh, Resources.Load<Material>($"Mining/Ore/{number + 1}/1"));
            TooClose.Watch(root, mesh.Bounds);
        });
    }

    /// <summary>Four chunks and the three largest crystals, each around a place of its own so that it tumbles.</summary>
    public static Template Broken(int number)
    {
        const int Chunks = 4;
        var build = builds[number];
        List<(Vector3 Place, Mesh Mesh)> pieces = [];
        for (var chunk = 0; chunk < Chunks; chunk++)
        {
            var place = Greenery.Heading((chunk + 0.3f) / Chunks) * (build.Radius * 0.5f) + Vector3.Up * (build.Stone - 0.22f);
            var size = new Vector3(1, 0.8f, 0.9f) * (build.Radius * (0.36f + 0.04f * chunk));
            pieces.Add((place, MiningArt.Model("Chunk", shape => Lump(shape, new(chunk), Vector3.Zero, size, around: 5, rings: 3))));
        }
        foreach (var (foot, tip, radius) in Crystals(build, new(number)).Take(3))
        {
            // The splinter is the upper 0.6 of the crystal, built around the origin. Placed at tip
            // - half, its point lies where the crystal's did.
            var half = (tip - foot) * 0.3f;
            pieces.Add((tip - half, MiningArt.Model("Splinter", shape => Crystal(shape, -half, half, radius * 0.8f))));
        }
        return new("Broken vein", root =>
        {
            foreach (var (place, mesh) in pieces)
                new SceneObject(mesh.Name, root) { LocalPosition = place }.Show(mesh, Resources.Load<Material>($"Mining/Ore/{number + 1}/1"));
        });
    }

    /// <summary>A ball with flat faces, dented all over but at its poles.</summary>
    public static void Lump(Shape shape, Random dice, Vector3 middle, Vector3 size, int around, int rings, Colour? colour = null)
    {
        var corners = new Vector3[rings + 1, around];
        for (var ring = 0; ring <= rings; ring++)
            for (var corner = 0; corner < around; corner++)
            {
                // Ring 0 gives wide 0 and up 1, the last ring wide 0 and up -1. With wide at 0 the
                // dice have no effect, so the lump reaches exactly one size above and below its
                // middle.
                var (wide, up) = float.SinCosPi((float)ring / rings);
                // Each ring is turned half a step against the one before. The power of 0.7 fattens
                // the ball near its poles, 0.5 becoming 0.62, and the absolute value keeps a sine
                // just below zero from giving NaN.
                var way = Greenery.Heading((corner + ring * 0.5f) / around) * (MathF.Pow(MathF.Abs(wide), 0.7f) * dice.Between(0.8f, 1.1f));
                corners[ring, corner] = middle + Vector3.Scale(way + Vector3.Up * (up + wide * dice.Between(-0.1f, 0.1f)), size);
            }
        for (var ring = 0; ring < rings; ring++)
            for (var corner = 0; corner < around; corner++)
            {
                var next = (corner + 1) % around;
                Face(corners[ring, corner], corners[ring, next], corners[ring + 1, corner]);
                Face(corners[ring, next], corners[ring + 1, next], corners[ring + 1, corner]);
            }

        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            // Faces roll the same dice as the corners, so the order of both loops decides how a
            // rock looks.
            var light = dice.Between(0.8f, 1) + 0.2f * (a.Y - middle.Y) / size.Y;
            shape.Paint(((colour ?? stone) * light).WithAlpha(1)).Facet(middle, a, b, c, colour is null ? MetresOfStreaks : 0);
        }
    }

    /// <summary>
    /// For the first shape, -0.672 and 0.34 give a middle of -0.166 and a half height of 0.506,
    /// which puts the lump's ends back on Lowest and Stone.
    /// </summary>
    static Vector3 Middle(Build build) => Vector3.Up * ((build.Lowest + build.Stone) / 2);
    static Vector3 Size(Build build) => new(build.Radius, (build.Stone - build.Lowest) / 2, build.Radius * 0.9f);

    static void Crystal(Shape shape, Vector3 foot, Vector3 tip, float radius) =>
        shape.Prism(foot, tip, radius, light => shape.Paint(Ores.CrystalSlot, light));

    /// <summary>The first is the tallest; the others wind outwards and grow smaller.</summary>
    static IEnumerable<(Vector3 Foot, Vector3 Tip, float Radius)> Crystals(Build build, Random dice)
    {
        const float GoldenTurn = 0.381966f;
        var (middle, size) = (Middle(build), Size(build));
        for (var i = 0; i < build.Crystals; i++)
        {
            // The first crystal gets 0 and stands upright before the lean; the last gets 1 and
            // tilts by the full Fan. The division needs a build to have two crystals or more.
            var outward = MathF.Sqrt((float)i / (build.Crystals - 1));
            var heading = Greenery.Heading(i * GoldenTurn);
            var (aside, up) = MathF.SinCos(float.DegreesToRadians(build.Fan * outward));
            var way = Quaternion.About(Vector3.Forward, build.Lean) * (heading * aside + Vector3.Up * up);
            var foot = middle + Vector3.Scale(heading * (0.72f * outward) + Vector3.Up * (0.75f - 0.45f * outward), size);
            // Fan and the size of Lean together come to at most 82 degrees in the table, so way.Y
            // stays above zero; at 90 a crystal could not reach the top at any length.
            var toTheTop = (build.Highest - foot.Y) / way.Y;
            var grown = (build.Highest - build.Stone + 0.22f) * dice.Between(0.85f, 1) * (1 - 0.4f * outward);
            // The first crystal takes the full length, which puts its tip on Highest; the others
            // stop there at the latest.
            var length = i == 0 ? toTheTop : MathF.Min(toTheTop, grown);
            yield return (foot, foot + way * length, build.Thickness * (1.25f - 0.55f * outward));
        }
    }
}
