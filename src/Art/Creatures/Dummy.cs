/*
 * Models and animates a body of four rigid parts on one chain of bones. Make returns a Creature
 * that holds Build and Clips for later: Build fills a Shape part by part, and Clips yields a
 * looping sway and a recoil, both made by Rock. The shape keeps the bone and the paint that were
 * chosen last, so each Carry and Paint has to come before the forms it is meant for.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>A sack of straw on a post, with a crossbar for arms and a mark on its chest. It rocks when it is struck.</summary>
static class Dummy
{
    /// <summary>
    /// The values index the parents and joints in Plan, and the names become bone names, so the
    /// order here must match both lists. Creatures.Model finds the head by a name ending in "Head".
    /// </summary>
    enum Part { Stand, Post, Sack, Head }

    public static readonly BonePlan Plan = new(
        [.. Enum.GetNames<Part>()], [-1, 0, 1, 2], [Vector3.Zero, new(0, 0.14f, 0), new(0, 0.85f, 0), new(0, 1.48f, 0)]);

    static readonly Colour wood = Colour.Parse("#5B3B26"), sacking = Colour.Parse("#B79A68"), straw = Colour.Parse("#E0B95C");
    static readonly Colour cord = Colour.Parse("#6E4B2A"), red = Colour.Parse("#9E2B2B"), chalk = Colour.Parse("#EFE3C8");

    public static Creature Make() => new("Dummy", Plan, 1, new(0.62f, 0.62f), Build, static () => Clips("Dummy"), []);

    static void Build(Shape shape)
    {
        Carry(shape, Part.Stand).Paint(Colour.Parse("#6B5F5C"));
        shape.Lathe(Vector3.Zero, 10, (0, 0.36f), (0.07f, 0.36f), (0.09f, 0.27f), (0.16f, 0.25f), (0.17f, 0));
        Carry(shape, Part.Post).Paint(wood);
        shape.Lathe(Vector3.Zero, 7, (0.14f, 0.06f), (0.90f, 0.05f));
        Sack(Carry(shape, Part.Sack));
        Head(Carry(shape, Part.Head));
    }

    static Shape Carry(Shape shape, Part part)
    {
        // Full weight on one bone, wherever a corner lies, keeps the part rigid. This holds until
        // the next Carry.
        shape.Follow = _ => new((int)part, 1);
        return shape;
    }

    static void Sack(Shape shape)
    {
        shape.Paint(straw).Lathe(Vector3.Zero, 11, (0.62f, 0), (0.60f, 0.21f), (0.82f, 0.12f));
        shape.Paint(sacking)
            .Lathe(Vector3.Zero, 12, (0.80f, 0.12f), (0.90f, 0.20f), (1.10f, 0.235f), (1.30f, 0.235f), (1.43f, 0.17f), (1.49f, 0.06f));
        Tie(shape, 0.82f, 0.15f);
        shape.Paint(wood).Tube(6, 1, (new(-0.56f, 1.33f, 0), 0.032f), (new(0.56f, 1.33f, 0), 0.032f));
        foreach (var side in (float[])[-1, 1])
        {
            Vector3 Arm(float reach) => new(side * reach, 1.33f, 0);
            shape.Paint(sacking).Tube(7, 1, (Arm(0.17f), 0.095f), (Arm(0.34f), 0.078f), (Arm(0.46f), 0.045f));
            shape.Paint(straw).Tube(7, 1, (Arm(0.45f), 0.04f), (Arm(0.60f), 0.085f), (Arm(0.61f), 0.001f));
        }
        (float Radius, Colour Colour)[] rings = [(0.15f, red), (0.105f, chalk), (0.055f, red)];
        // Each smaller disc sits 0.011 further forward, at 0.225, 0.236 and 0.247, so the wider
        // one before it shows only as a ring.
        foreach (var (i, (radius, colour)) in rings.Index())
            shape.Paint(colour).Ball(new(0, 1.17f, 0.225f + i * 0.011f), new(radius, radius, 0.022f), 14, 4);
    }

    static void Head(Shape shape)
    {
        Tie(shape, 1.49f, 0.075f);
        shape.Paint(sacking).Ball(new(0, 1.63f, 0), new(0.135f, 0.15f, 0.135f), 10, 6);
        shape.Paint(red).Lathe(Vector3.Zero, 10, (1.675f, 0.135f), (1.70f, 0.137f), (1.73f, 0.112f));
        shape.Paint(straw).Lathe(Vector3.Zero, 7, (1.76f, 0.035f), (1.86f, 0.075f), (1.84f, 0));
        shape.Paint(Colour.Parse("#2A1A14"));
        foreach (var side in (float[])[-1, 1]) shape.Ball(new(side * 0.05f, 1.63f, 0.122f), new(0.018f, 0.018f, 0.01f), 6, 3);
    }

    static void Tie(Shape shape, float height, float radius) =>
        shape.Paint(cord).Lathe(Vector3.Zero, 10, (height - 0.025f, radius - 0.02f), (height, radius), (height + 0.025f, radius - 0.02f));

    /// <summary>
    /// The recoil swings two and a half times while it fades: at a share of 0.1 it is -13 * 1 *
    /// 0.81, about -10.5 degrees, and at 1 it is zero.
    /// </summary>
    public static Clip[] Clips(string name) =>
    [
        Rock(name + "_STD", 3, loops: true, at => 0.5f * Sin(at * Tau)),
        Rock(name + "_HIT", 0.9f, loops: false, at => -13 * Sin(at * Tau * 2.5f) * Pow(1 - at, 2)),
    ];

    /// <summary>The post leans by so many degrees at each share of the clip; sack and head swing after it.</summary>
    static Clip Rock(string name, float length, bool loops, Func<float, float> lean)
    {
        const float Rate = 30;
        // A loop leaves out the frame that would repeat its first: 3 s give 90. The recoil takes
        // one more, 27 + 1 = 28, so that its last frame falls on share 1.
        var frames = (int)Round(length * Rate) + (loops ? 0 : 1);
        // Late parts start at negative frames. In a loop the sine simply continues backwards;
        // otherwise they are held at 0, so the head rests for three frames before it follows.
        BoneTrack Track(Part part, float share, int framesLate) => new(part.ToString(), [.. Enumerable.Range(-framesLate, frames)
            .Select(frame => Quaternion.FromAngles(share * lean((loops ? frame : Math.Max(0, frame)) / (length * Rate)), 0, 0))]);
        return new(name, Rate, frames, loops, Track(Part.Post, 1, 0), Track(Part.Sack, 0.5f, 1), Track(Part.Head, 1.2f, 3));
    }
}
