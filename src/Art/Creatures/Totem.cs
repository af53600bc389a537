/*
 * Stacks a carved pole from turned rings, masks and feathers, and borrows both skeleton and clips
 * from Dummy. Build works upwards from the stone stand; Mask and Wing add their parts to the same
 * Shape and rely on the bone that Build has chosen through Follow.
 */
namespace Diya.Art;

/// <summary>A carved pole of two masks under a pair of wings, with a lamp on its head. It rocks as the dummy does.</summary>
static class Totem
{
    /// <summary>
    /// Indices of bones in Dummy's plan. They have to agree with its order, since the skin is bound
    /// by number.
    /// </summary>
    const int Stand = 0, Post = 1;

    /// <summary>
    /// The paints are fixed here, and Make passes an empty set of named colours.
    /// </summary>
    static readonly Colour stone = Colour.Parse("#6B6470"), wood = Colour.Parse("#7A4A2C"), dark = Colour.Parse("#2A1A14");
    static readonly Colour red = Colour.Parse("#A8322C"), teal = Colour.Parse("#2F8C84"), chalk = Colour.Parse("#EFE3C8");
    static readonly Colour gold = Colour.Parse("#E9BE6A"), light = Colour.Parse("#8CF5D8");

    public static Creature Make() => new("Totem", Dummy.Plan, 1, new(0.7f, 0.7f), Build, static () => Dummy.Clips("Totem"), []);

    static void Build(Shape shape)
    {
        shape.Follow = static _ => new(Stand, 1);
        shape.Paint(stone).Lathe(Vector3.Zero, 8, (0, 0.5f), (0.1f, 0.5f), (0.12f, 0.38f), (0.22f, 0.36f), (0.23f, 0));

        // From here on everything hangs on the post, so masks, wings and lamp rock with it as one
        // stiff piece while the stand stays on its own bone.
        shape.Follow = static _ => new(Post, 1);
        shape.Paint(wood).Lathe(Vector3.Zero, 10, (0.2f, 0.22f), (1.75f, 0.19f));
        Mask(shape, 0.62f, teal);
        Mask(shape, 1.3f, red);
        // The rings fill the gaps round the masks: the lower mask ends at 0.92 and the upper
        // begins at 1.0, just where the ring at 0.96 starts and stops.
        foreach (var height in (float[])[0.27f, 0.96f, 1.66f])
            shape.Paint(gold, Matter.Metal).Lathe(Vector3.Zero, 10, (height - 0.04f, 0.22f), (height, 0.26f), (height + 0.04f, 0.22f));
        Wing(shape, -1);
        Wing(shape, 1);
        shape.Paint(gold, Matter.Metal).Lathe(Vector3.Zero, 10, (1.72f, 0.12f), (1.8f, 0.1f), (1.9f, 0.24f), (1.88f, 0));
        shape.Paint(light, Matter.Glowing).Lathe(Vector3.Zero, 7, (1.88f, 0.07f), (1.97f, 0.12f), (2.08f, 0.06f), (2.2f, 0));
    }

    static void Mask(Shape shape, float middle, Colour paint)
    {
        // Heights are given from the mask's middle, so one carving serves at both levels.
        Vector3 At(float x, float up, float z) => new(x, middle + up, z);

        shape.Paint(paint).Lathe(Vector3.Zero, 10, (middle - 0.3f, 0.21f), (middle - 0.15f, 0.27f), (middle + 0.16f, 0.27f), (middle + 0.3f, 0.21f));
        shape.Paint(gold, Matter.Metal).Tube(4, 1, (At(0, 0.08f, 0.24f), 0.05f), (At(0, -0.01f, 0.35f), 0.04f), (At(0, -0.08f, 0.36f), 0));
        shape.Paint(dark).Ball(At(0, -0.16f, 0.23f), new(0.14f, 0.05f, 0.05f), 8, 3);
        foreach (var side in (float[])[-1, 1])
        {
            shape.Paint(dark).Ball(At(side * 0.12f, 0.08f, 0.225f), new(0.085f, 0.062f, 0.04f), 8, 3);
            // The light is smaller than its dark socket but reaches further forward, 0.275 against
            // 0.265, so it shows with a dark rim.
            shape.Paint(light, Matter.Glowing).Ball(At(side * 0.122f, 0.08f, 0.25f), new(0.045f, 0.034f, 0.025f), 6, 3);
            shape.Paint(chalk).Tube(4, 1, (At(side * 0.04f, 0.15f, 0.27f), 0.018f), (At(side * 0.21f, 0.2f, 0.17f), 0.024f));
            shape.Paint(chalk).Tube(4, 1, (At(side * 0.08f, -0.13f, 0.27f), 0.024f), (At(side * 0.08f, -0.24f, 0.275f), 0));
        }
    }

    static void Wing(Shape shape, float side)
    {
        (Colour Paint, float Reach, float Rise)[] feathers = [(teal, 0.78f, 0.34f), (chalk, 0.7f, 0.1f), (red, 0.58f, -0.1f)];
        foreach (var (paint, reach, rise) in feathers)
        {
            // The root gets only 0.3 of the rise and the tip all of it, so the feathers fan out:
            // roots lie between 1.39 and 1.522 high, tips between 1.32 and 1.76. They start 0.2
            // from the axis, inside the upper mask, which hides their ends.
            Vector3 Along(float share) => new(side * Maths.Lerp(0.2f, reach, share), 1.42f + rise * (0.3f + 0.7f * share), -0.04f);
            shape.Paint(paint).Tube(5, 1, (Along(0), 0.05f), (Along(0.55f), 0.075f), (Along(1), 0));
        }
    }
}
