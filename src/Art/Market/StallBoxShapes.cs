/*
 * Models a chest and a crate, with their wares and lids, from simple solids and sheets. StallBoxes
 * calls Chest or Crate with an empty Shape, turns the result into a mesh and bakes the lid's clips
 * with Plan. Paint sets the look of the pieces that come after it, so the order of calls matters.
 * Both methods add the lid last, because Carry ties all that follows it to the lid's bone.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>The two boxes, closed. They face along +Z, with the hinge of the lid at the back.</summary>
static class StallBoxShapes
{
    /// <summary>
    /// StallBoxes.Paint uses these names as the keys of a skin's colours. Pieces painted with
    /// Colour.Parse instead look the same in every skin.
    /// </summary>
    public const string Body = "_Color_Primary", Lining = "_Color_Secondary", Inlay = "_Color_Tertiary", Metal = "_Color_Metal_Primary";

    // Half the width and depth, the height of the rim, and how far the chest's lid rises above it.
    const float Wide = 0.46f, Deep = 0.28f, Rim = 0.44f, Dome = 0.19f;

    /// <summary>
    /// The values serve as bone numbers in Carry, and the clips find the lid by its name, so order
    /// and names both count.
    /// </summary>
    public enum Part { Box, Lid }

    /// <summary>
    /// The three lists run in the order of Part. The lid hangs from the box and turns about the
    /// upper back edge, at height 0.44 and depth -0.28.
    /// </summary>
    public static readonly BonePlan Plan = new([.. Enum.GetNames<Part>()], [-1, 0], [Vector3.Zero, new(0, Rim, -Deep)]);

    static readonly float[] sides = [-1, 1];

    public static void Chest(Shape shape)
    {
        // The body starts at 0.07, and the feet reach 0.075, so they run slightly into it.
        shape.Paint(Body, 1, Matter.Bright).Board(new(0, (Rim + 0.07f) / 2, 0), new(2 * Wide, Rim - 0.07f, 2 * Deep));
        shape.Paint(Inlay, 1, Matter.Bright);
        // The extra 0.012 lets the inlay stand out by 0.006 at front and back; at equal depth the
        // two faces would flicker.
        foreach (var side in sides) shape.Board(new(side * 0.28f, 0.255f, 0), new(0.20f, 0.19f, 2 * Deep + 0.012f));
        shape.Board(new(0, 0.255f, 0), new(2 * Wide + 0.012f, 0.19f, 0.32f));

        shape.Paint(Metal, 1, Matter.Metal);
        Band(shape, 0.09f);
        Band(shape, Rim - 0.015f);
        foreach (var (x, z) in Corners())
        {
            // The posts run from 0.09 to 0.43 and so join the lower band to the upper one.
            shape.Board(new(x * Wide, 0.26f, z * Deep), new(0.05f, 0.34f, 0.05f));
            shape.Lathe(new Vector3(x * (Wide - 0.02f), 0, z * (Deep - 0.02f)), 8, (0, 0.035f), (0.025f, 0.06f), (0.075f, 0.04f));
            shape.Ball(new(x * 0.28f, 0.255f, z * (Deep + 0.008f)), new(0.035f, 0.05f, 0.012f), 4, 2);
        }
        // The middle petal runs from 0.17 to 0.34, within the inlay, which spans 0.16 to 0.35.
        Lotus(shape, 0.17f, (across, up) => new(across, 0.17f + up, Deep + 0.006f));
        Wares(shape);
        DomedLid(Carry(shape, Part.Lid));
    }

    public static void Crate(Shape shape)
    {
        const int Planks = 4;
        for (var plank = 0; plank < Planks; plank++)
            shape.Paint(Body, plank % 2 == 0 ? 0.85f : 1)
                .Board(new(0, Rim * (plank + 0.5f) / Planks, 0), new(2 * Wide, Rim / Planks - 0.008f, 2 * Deep));
        // A dark core, 0.01 behind the faces of the planks, closes the gaps of 0.008 between them.
        shape.Paint(Body, 0.3f).Board(new(0, Rim / 2, 0), new(2 * Wide - 0.02f, Rim - 0.01f, 2 * Deep - 0.02f));
        foreach (var (x, z) in Corners())
        {
            // A post reaches 0.02 beyond the planks, which is where the centres of the nails lie,
            // so half of each nail shows.
            shape.Paint(Body, 0.62f).Board(new(x * (Wide - 0.02f), Rim / 2, z * (Deep - 0.02f)), new(0.08f, Rim, 0.08f));
            shape.Paint(Metal, 1, Matter.Metal);
            foreach (var height in (float[])[0.07f, Rim - 0.07f])
                shape.Ball(new(x * (Wide - 0.02f), height, z * (Deep + 0.02f)), Vector3.One * 0.014f, 6, 3);
        }
        // A cloth hangs over the front, as on any market.
        shape.Paint(Lining).Board(new(0, Rim - 0.12f, Deep + 0.006f), new(0.42f, 0.25f, 0.012f));
        // Each layer lies a little further out than the last: the cloth's face at 0.012 before the
        // box, the trim's at 0.016.
        shape.Paint(Inlay).Board(new(0, Rim - 0.23f, Deep + 0.010f), new(0.42f, 0.03f, 0.012f));
        Lotus(shape, 0.13f, (across, up) => new(across, Rim - 0.18f + up, Deep + 0.014f));
        Wares(shape);
        FlatLid(Carry(shape, Part.Lid));
    }

    static void DomedLid(Shape shape)
    {
        // Here around runs from 0 at the front rim over 0.5 at the top to 1 at the hinge. A swell
        // of 1 is the shell itself; the lining takes 0.97, the inlay 1.015 and the metal 1.03, so
        // that the layers never share a surface.
        static Vector3 Vault(float x, float around, float swell) =>
            new(x, Rim + Dome * swell * Sin(around * PI), Deep * swell * Cos(around * PI));
        void Strip(float from, float to, float swell, bool inside = false) =>
            shape.Sheet(1, 10, (u, v) => Vault(from + (to - from) * u, v, swell), inside: inside);
        void Ends(bool inside)
        {
            // A swell from 0 to 1 fills the half-round end from its centre out to the shell. The
            // two ends mirror each other, so each needs the opposite facing, and the inner pair
            // turns both round.
            foreach (var side in sides)
                shape.Sheet(10, 1, (u, v) => Vault(side * (inside ? Wide - 0.01f : Wide), u, v), inside: side < 0 != inside);
        }

        shape.Paint(Body, 1, Matter.Bright);
        Strip(-Wide, Wide, 1);
        Ends(inside: false);
        shape.Paint(Inlay, 1, Matter.Bright);
        foreach (var side in sides) Strip(side * 0.28f - 0.10f, side * 0.28f + 0.10f, 1.015f);
        shape.Paint(Lining);
        Strip(-Wide, Wide, 0.97f, inside: true);
        Ends(inside: true);

        shape.Paint(Metal, 1, Matter.Metal);
        Strip(-0.035f, 0.035f, 1.03f);
        Band(shape, Rim + 0.02f);
        // Eleven points give ten pieces, as many as Strip has around, so the rim follows the same
        // bends as the shell.
        foreach (var side in sides) shape.Tube(6, 1, [.. Enumerable.Range(0, 11).Select(step => (Vault(side * Wide, step / 10f, 1), 0.018f))]);
        // This flower lies flat at 0.57, under the lining's top of about 0.62, and shows when the
        // lid is open. Its foot is towards the hinge, so it then stands upright.
        Lotus(shape, 0.27f, (across, up) => new(across, Rim + Dome - 0.06f, up - 0.13f));
    }

    static void FlatLid(Shape shape)
    {
        const float Height = 0.13f;
        shape.Paint(Body).Board(new(0, Rim + Height, 0), new(2 * Wide, 0.03f, 2 * Deep));
        shape.Paint(Body, 0.62f);
        // Band takes the height of its middle, so these walls reach from the rim exactly up to Rim
        // + Height.
        Band(shape, Rim + Height / 2, Height);
        // Inside, a slate with the day's prices.
        shape.Paint(Colour.Parse("#2E3238")).Board(new(0, Rim + Height - 0.02f, 0), new(0.62f, 0.012f, 0.38f));
        shape.Paint(Colour.Parse("#EFE3C8"));
        foreach (var (row, length) in ((float[])[0.24f, 0.17f, 0.28f]).Index())
        {
            // The centre moves with the length, so all three lines end at 0.25. They hang 0.005
            // below the slate, the side that is seen when the lid stands open.
            shape.Board(new(0.25f - length / 2, Rim + Height - 0.028f, 0.10f - row * 0.10f), new(length, 0.006f, 0.016f));
            shape.Board(new(-0.20f, Rim + Height - 0.028f, 0.10f - row * 0.10f), new(0.08f, 0.006f, 0.016f));
        }
    }

    /// <summary>The wares that show above the rim; all of them fit under either lid.</summary>
    static void Wares(Shape shape)
    {
        // The body is solid, so this lining, 0.006 above it, passes for the filled inside.
        shape.Paint(Lining, 0.7f).Board(new(0, Rim, 0), new(2 * Wide - 0.04f, 0.012f, 2 * Deep - 0.04f));
        shape.Paint(Colour.Parse("#E9B84E"), Matter.Metal).Ball(new(0.03f, Rim, 0), new(0.20f, 0.075f, 0.16f), 10, 4);
        // A stack is 0.014 high for each coin, 0.07 for five; the last point draws the top shut.
        foreach (var (x, z, coins) in ((float, float, int)[])[(-0.13f, 0.18f, 3), (0.20f, 0.16f, 5), (0.06f, 0.20f, 2)])
            shape.Lathe(new Vector3(x, Rim, z), 8, (0, 0.036f), (coins * 0.014f, 0.036f), (coins * 0.014f + 0.001f, 0));

        foreach (var (x, z, colour) in ((float, float, string)[])[(-0.33f, 0.08f, "#D8402F"), (-0.25f, -0.05f, "#3F86CC")])
            shape.Paint(Colour.Parse(colour), Matter.Bright)
                .Lathe(new Vector3(x, Rim, z), 8, (0, 0.03f), (0.035f, 0.052f), (0.07f, 0.034f), (0.085f, 0.014f), (0.11f, 0.02f), (0.111f, 0));
        shape.Paint(Colour.Parse("#58CCB4"), Matter.Bright).Ball(new(0.08f, Rim + 0.08f, 0.02f), new(0.04f, 0.032f, 0.04f), 5, 2);
        shape.Paint(Colour.Parse("#EADFC8")).Tube(7, 1, (new(0.31f, Rim + 0.04f, 0.16f), 0.034f), (new(0.36f, Rim + 0.05f, -0.14f), 0.034f));
    }

    /// <summary>Five petals from one foot, laid into a plane.</summary>
    static void Lotus(Shape shape, float height, Func<float, float, Vector3> plane)
    {
        foreach (var degrees in (float[])[-68, -34, 0, 34, 68])
        {
            // Sine comes first, so 0 degrees points straight up. The outer petals are shorter: at
            // 68 degrees 0.77 of the height is left.
            var (x, y) = SinCos(degrees * Maths.Radians);
            var length = height * (1 - Abs(degrees) / 300);
            Vector3 At(float share) => plane(x * length * share, y * length * share);
            shape.Tube(5, 0.7f, (At(0.08f), 0.004f), (At(0.6f), height * 0.11f), (At(1), 0));
        }
    }

    /// <summary>Four bars around the box, which leave its opening free.</summary>
    static void Band(Shape shape, float height, float thick = 0.04f)
    {
        // The long bars run past the corners and the short ones are cut by 0.036, so they meet
        // without overlapping.
        foreach (var side in sides)
        {
            shape.Board(new(0, height, side * Deep), new(2 * Wide + 0.036f, thick, 0.036f));
            shape.Board(new(side * Wide, height, 0), new(0.036f, thick, 2 * Deep - 0.036f));
        }
    }

    /// <summary>
    /// These are signs, not places; the callers multiply them by their own distances.
    /// </summary>
    static IEnumerable<(float X, float Z)> Corners() => from x in sides from z in sides select (x, z);

    static Shape Carry(Shape shape, Part part)
    {
        // It changes the given shape and returns the same one. Nothing sets Follow back, so a
        // piece of the box added later would swing with the lid.
        shape.Follow = _ => new((int)part, 1);
        return shape;
    }
}
