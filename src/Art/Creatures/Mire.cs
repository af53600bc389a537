/*
 * Builds a soft drop-shaped creature and its clips from seven bones of its own. Make hands Build
 * and Clips on as methods. Build casts the clay of Drop into a skin, then sets eyes and lily on
 * it. Clips describes each movement as a function from a share of the clip, 0 to 1, to a Squeeze,
 * and the clip maker turns every Squeeze into places and turns for all bones. No bone is scaled:
 * the drop flattens because its bones move together or apart and the skin follows them.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>A drop of lake that woke up, with the lily it lay under still on its head.</summary>
static class Mire
{
    /// <summary>
    /// The number of a part is its index in the plan's lists of parents and places, so all three
    /// must keep one order. The names become both bone names and track names.
    /// </summary>
    enum Part { Foot, Belly, Right, Left, Front, Rear, Crown }

    /// <summary>
    /// Foot is the root, Belly hangs on it, and the other five hang on Belly. Places are measured
    /// from the ground, not from the parent; the clip maker subtracts the parent's place itself.
    /// </summary>
    static readonly BonePlan plan = new([.. Enum.GetNames<Part>()], [-1, 0, 1, 1, 1, 1, 1],
        [Vector3.Zero, new(0, 0.26f, 0), new(0.26f, 0.24f, 0), new(-0.26f, 0.24f, 0), new(0, 0.24f, 0.26f), new(0, 0.24f, -0.26f), new(0, 0.50f, 0)]);

    public static Creature Make() => new("Mire", plan, 1.15f, new(0.78f, 0.78f),
        Build, Clips, new() { ["_Color_Primary"] = "#2F7370", ["_Color_Secondary"] = "#4F7A36", ["_Color_Tertiary"] = "#E59AB0" })
    { Call = "gurgle" };

    /// <summary>
    /// For names the bone that the balls after it belong to, and these owners give the skin its
    /// weights in Build.
    /// </summary>
    static Clay Drop() => new Clay()
        .For((int)Part.Foot).Ball(0, 0.05f, 0, 0.46f, 0.13f, 0.46f)
        .For((int)Part.Belly).Ball(0, 0.26f, 0, 0.36f, 0.26f, 0.36f, 0.20f)
        .For((int)Part.Right).Ball(0.20f, 0.22f, 0, 0.20f, 0.19f, 0.24f, 0.12f)
        .For((int)Part.Left).Ball(-0.20f, 0.22f, 0, 0.20f, 0.19f, 0.24f, 0.12f)
        .For((int)Part.Front).Ball(0, 0.22f, 0.20f, 0.24f, 0.19f, 0.20f, 0.12f)
        .For((int)Part.Rear).Ball(0, 0.22f, -0.20f, 0.24f, 0.19f, 0.20f, 0.12f)
        .For((int)Part.Crown).Ball(0, 0.50f, 0, 0.22f, 0.15f, 0.22f, 0.20f).StandingAt(0);

    static void Build(Shape shape)
    {
        var clay = Drop();
        // The weights come from the clay itself and blend over 0.20, so the skin stretches
        // smoothly when the bones spread.
        BoneWeights Follow(Vector3 point) => clay.Weights(point, 0.20f);
        shape.Follow = Follow;
        shape.Paint("_Color_Primary", 1, Matter.Bright);
        // The box has to hold the whole drop: the foot reaches 0.46 outwards and the crown 0.65
        // up, against 0.6 and 0.78 here.
        shape.Cast(clay, Bounds.FromCorners(new(-0.6f, -0.07f, -0.6f), new(0.6f, 0.78f, 0.6f)), 0.085f);
        // Two lights look out of it.
        foreach (var side in new[] { -1, 1 })
        {
            // Starts in front of the body and goes back until it meets the skin, so the drop must
            // be cast before this.
            var eye = shape.Touch(new(side * 0.120f, 0.385f, 0.6f), Vector3.Back);
            shape.Paint(new Colour(0.03f, 0.09f, 0.10f), Matter.Bright);
            shape.Ball(eye - new Vector3(0, 0, 0.026f), new(0.064f, 0.042f, 0.042f), 9, 4);
            shape.Paint(new Colour(1, 0.84f, 0.50f), Matter.Glowing);
            // The light has to stand out of its dark socket: the socket's front is 0.016 before
            // the skin (0.042 - 0.026), the light's is 0.026 (0.024 + 0.002).
            shape.Ball(eye + new Vector3(side * -0.006f, -0.002f, 0.002f), new(0.034f, 0.026f, 0.024f), 8, 3);
        }
        // The lily: a leaf with a notch, and a flower that leans.
        shape.Follow = static _ => new((int)Part.Crown, 1);
        shape.Paint("_Color_Secondary");
        // Here u runs round the leaf and v from its middle to its rim. The angle covers only 0.88
        // of a turn, which leaves a notch of about 43 degrees. The leaf falls from 0.662 in the
        // middle to about 0.587 at the rim, with five waves that grow outwards.
        Vector3 Leaf(float u, float v)
        {
            var (x, z) = SinCos((0.06f + 0.88f * u) * Tau + 2.3f);
            return new(x * 0.30f * v, 0.662f - 0.075f * v * v + 0.014f * Cos(u * Tau * 5) * v, z * 0.30f * v);
        }
        shape.Sheet(14, 2, (u, v) => Leaf(u, 1 - v));
        // The underside has the same outline, 0.006 lower, so the leaf can be seen from below too.
        shape.Sheet(14, 1, (u, v) => Leaf(u, 1 - v) - new Vector3(0, 0.006f, 0), inside: true);
        for (var ring = 0; ring < 2; ring++)
            for (var petal = 0; petal < 7 - ring * 2; petal++)
            {
                // The outer ring has 7 petals tilted by 52 degrees, the inner one 5 tilted by 22
                // and shifted by 30 degrees. The tilt is applied first, then the turn round the
                // upright axis.
                var turn = Quaternion.About(Vector3.Up, petal * 360f / (7 - ring * 2) + ring * 30) * Quaternion.About(Vector3.Right, 52 - ring * 30);
                var foot = new Vector3(0.06f, 0.655f, -0.03f);
                shape.Paint("_Color_Tertiary", 0.86f + ring * 0.16f);
                shape.Tube(4, 0.35f, (foot, 0.008f), (foot + turn * new Vector3(0, 0.045f, 0), 0.026f),
                    (foot + turn * new Vector3(0, 0.085f, -0.006f), 0.022f), (foot + turn * new Vector3(0, 0.130f, -0.016f), 0));
            }
    }

    /// <summary>How high it stands and how far it leans; what it loses in height it gains in width.</summary>
    readonly record struct Squeeze(float High = 0, float X = 0, float Y = 0, float Z = 0, float Lean = 0, float Turn = 0);

    static Clip Make(string ending, float length, bool loops, Func<float, Squeeze> move, float speed = 0, ClipEvent[]? events = null)
    {
        const float Rate = 30;
        // A loop leaves out its last frame, because that would repeat the first: 2 seconds give 60
        // frames, the last at 59/60. A clip that ends gets one more, so that it reaches 1: 1.6
        // seconds give 49.
        var frames = (int)Round(length * Rate) + (loops ? 0 : 1);
        var tracks = Enum.GetValues<Part>().Select(part =>
        {
            var turns = new Quaternion[frames];
            var places = new Vector3[frames];
            var rest = plan.Places[(int)part] - (plan.Parents[(int)part] < 0 ? default : plan.Places[plan.Parents[(int)part]]);
            for (var frame = 0; frame < frames; frame++)
            {
                var squeeze = move((float)frame / (loops ? frames : frames - 1));
                // Width squared times height stays 1, which keeps the volume. High must stay above
                // -1; at -0.84, the flattest pose, the width is 2.5.
                var wide = 1 / Sqrt(1 + squeeze.High);
                // Belly passes its lean on to the parts that hang on it, and Crown adds the same
                // lean again, so the lily tips further than the drop.
                turns[frame] = part is Part.Foot ? Quaternion.FromAngles(0, squeeze.Turn, 0)
                    : part is Part.Belly or Part.Crown ? Quaternion.FromAngles(squeeze.Lean, 0, 0)
                    : Quaternion.Identity;
                places[frame] = Vector3.Scale(rest, new(wide, 1 + squeeze.High, wide)) + part switch
                {
                    // Flat as it may lie, it does not seep into the ground.
                    Part.Foot => new(squeeze.X, squeeze.Y + 0.14f * Max(0, -squeeze.High - 0.35f), squeeze.Z),
                    // The lily floats on top, however flat the drop lies.
                    Part.Crown => new(0, 0.09f * Max(0, -squeeze.High), 0),
                    _ => default,
                };
            }
            return new BoneTrack(part.ToString(), turns, places, rest);
        });
        return new("Mire" + ending, Rate, frames, loops, [.. tracks]) { GroundSpeed = speed, Events = events ?? [] };
    }

    static Clip[] Clips()
    {
        // Keys must be in rising order of At. Each stretch is eased at both ends, and after the
        // last key its value holds. In Hop, 0.25 lies halfway between 0.16 and 0.34, so High is
        // halfway between -0.30 and 0.30, which is 0.
        static float Key(float at, params (float At, float Value)[] keys)
        {
            for (var i = 1; i < keys.Length; i++)
                if (at <= keys[i].At) return Maths.SmoothStep(keys[i - 1].Value, keys[i].Value, Maths.InverseLerp(keys[i - 1].At, keys[i].At, at));
            return keys[^1].Value;
        }
        // Every hop gathers, flies and lands; on the ground it waits for the world to pass below.
        static Squeeze Hop(float at, float high) =>
            new(Key(at, (0, -0.24f), (0.16f, -0.30f), (0.34f, 0.30f), (0.60f, 0.10f), (0.82f, 0.16f), (0.92f, -0.28f), (1, -0.24f)),
                Y: high * Sin(PI * Maths.InverseLerp(0.24f, 0.88f, at)), Lean: Key(at, (0, 0), (0.30f, 14), (0.86f, -12), (1, 0)));
        // Looping clips must end as they begin: the sines make whole turns, and Hop's first and
        // last keys are equal.
        return
        [
            Make("_STD", 2, true, at => new(0.07f * Sin(at * Tau), Lean: 2 * Sin(at * Tau + 1))),
            Make("_IDL", 3, true, at => new(0.09f * Sin(at * Tau * 2), Turn: 24 * Sin(at * Tau), Lean: 5 * Sin(at * Tau * 2))),
            Make("_WLK", 0.75f, true, at => Hop(at, 0.20f), 1.1f),
            Make("_RUN", 0.60f, true, at => Hop(at, 0.34f), 3),
            Make("_ATK1", 0.95f, false, at => new(
                Key(at, (0, 0), (0.30f, -0.42f), (0.38f, -0.44f), (0.52f, 0.55f), (0.64f, -0.34f), (0.78f, 0.12f), (1, 0)),
                Z: Key(at, (0, 0), (0.34f, -0.12f), (0.54f, 0.34f), (0.70f, 0.26f), (1, 0)),
                Y: Key(at, (0, 0), (0.38f, 0), (0.48f, 0.20f), (0.60f, 0), (1, 0)),
                Lean: Key(at, (0, 0), (0.34f, -16), (0.54f, 34), (1, 0))),
                events: [new(0.54f, "OnOndaraAnimEvent", "attack")]),
            Make("_HIT", 0.45f, false, at => new(Key(at, (0, 0), (0.2f, -0.30f), (0.5f, 0.16f), (1, 0)),
                Z: Key(at, (0, 0), (0.25f, -0.10f), (1, 0)), Lean: Key(at, (0, 0), (0.2f, -18), (0.5f, 8), (1, 0)))),
            // It loses its form, and only a puddle with a lily is left.
            Make("_DIE", 1.6f, false, at =>
                new(Key(at, (0, 0), (0.12f, 0.30f), (0.45f, -0.62f), (0.55f, -0.55f), (1, -0.84f)), Turn: Key(at, (0, 0), (1, 40)))),
        ];
    }
}
