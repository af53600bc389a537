/*
 * Makes a hooded ghost in a plain and a crowned form, on the unchanged human skeleton. Build casts
 * the upper body from Shroud, darkens the hollow of the hood, hangs Skirts from the waist, and
 * adds eyes, an optional Crown and mirrored Claws. Skirts binds the rags to the foot bones, so in
 * the clips the feet steer the cloth. Clips prefixes each clip with the creature's name and uses
 * Drift for walk and run.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>
/// Somebody who has not gone: an empty hood with two lights in it, long sleeves with claws, and a shroud that ends before it reaches the ground.
/// Ghosts are drawn as light, so whatever is black in them is not there.
/// </summary>
static class Wraith
{
    /// <summary>
    /// The height where cast body and hanging rags meet. The clay ends 0.04 lower, at 0.98, so the
    /// two overlap and no gap opens between them.
    /// </summary>
    const float Waist = 1.02f;

    // People's clips fit it: it has their joints.
    static readonly BonePlan plan = Figure.Plan(static bone => Figure.Man[bone]);

    /// <param name="crowned">A lord of the dead has horns of bone around his hood, and broader shoulders.</param>
    public static Creature Make(string name, float size, bool crowned) =>
        new(name, plan, size, new(0.62f, 0.62f), shape => Build(shape, crowned), () => Clips(name), new()
        {
            ["_Color_Primary"] = "#525252", ["_Color_Secondary"] = "#8A8A8A",
        })
        { Call = "sigh", Ambient = 2 };

    static Clay Shroud(bool crowned)
    {
        // Widens chest and shoulders only: the chest goes from 0.215 to about 0.262. The elbow end
        // of the upper arm stays at 0.39, so the lower sleeve still joins in both forms.
        var broad = crowned ? 1.22f : 1;
        return new Clay()
            .For((int)Bone.Hips).Ball(0, 1.02f, -0.01f, 0.145f, 0.12f, 0.12f, 0.06f)
            .For((int)Bone.Spine).Ball(0, 1.18f, -0.01f, 0.150f, 0.16f, 0.12f, 0.08f)
            .For((int)Bone.Chest).Ball(0, 1.40f, -0.02f, 0.215f * broad, 0.15f, 0.145f, 0.10f)
            .For((int)Bone.Neck).Ball(0, 1.53f, -0.01f, 0.12f, 0.09f, 0.12f, 0.08f)
            .For((int)Bone.Head).Ball(0, 1.70f, -0.01f, 0.150f, 0.185f, 0.175f, 0.05f)
            .Limb(new(0, 1.80f, -0.09f), new(0, 1.87f, -0.22f), 0.085f, 0.020f, 0.08f)
            .Carve(0, 1.665f, 0.17f, 0.090f, 0.130f, 0.120f, 0.02f)
            .Both()
            .For((int)Bone.RightUpperArm).Limb(new(0.20f * broad, 1.44f, -0.018f), new(0.39f, 1.26f, -0.018f), 0.080f * broad, 0.062f, 0.07f)
            .For((int)Bone.RightLowerArm).Limb(new(0.40f, 1.25f, -0.018f), new(0.56f, 1.09f, -0.018f), 0.064f, 0.110f, 0.04f)
            .Both(false).StandingAt(Waist - 0.04f);
    }

    static void Build(Shape shape, bool crowned)
    {
        var clay = Shroud(crowned);
        shape.Follow = point => clay.Weights(point, 0.10f);
        shape.Paint("_Color_Primary");
        shape.Cast(clay, Bounds.FromCorners(new(-0.72f, 0.9f, -0.36f), new(0.72f, 2, 0.3f)), 0.06f);
        shape.Tint(0, static place =>
        {
            // Zero in the opening of the hood and 1 outside, so the face is multiplied to black.
            // Height is shrunk to 0.75 before measuring, which makes the dark patch taller than
            // wide: black to 0.075 sideways but to 0.10 up and down.
            var face = Figure.Step(0.075f, 0.125f, Vector3.Distance(Vector3.Scale(place, new(1, 0.75f, 1)), new(0, 1.665f * 0.75f, 0.10f)));
            // Stripes that pass for folds, between 0.70 and 1.02 in brightness. They are full
            // below 1.40 and fade out by 1.56, so the hood stays smooth.
            var folds = 0.16f * Cos(place.X * 34 + place.Y * 9) * Figure.Step(1.56f, 1.40f, place.Y);
            return Grey((0.86f + folds) * face);
        });
        // Comes after the tint, since the rags bring their own shading. It also changes Follow and
        // Paint, so both are set again afterwards.
        Skirts(shape, clay);

        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint(new Colour(1, 0.92f, 0.70f), Matter.Glowing);
        // The lights sit in the blackened opening, and are added after the tint so that it does
        // not put them out.
        foreach (var side in (float[])[-1, 1]) shape.Ball(new(side * 0.038f, 1.685f, 0.100f), new(0.017f, 0.011f, 0.012f), 6, 3);
        // Crown does not choose a bone itself; it relies on the head being set above.
        if (crowned) Crown(shape);
        shape.Mirror(() => Claws(shape), Figure.Other);
    }

    static Colour Grey(float light) => new(light, light, light);

    /// <summary>Long rags that are thinner and thinner further down.</summary>
    static void Skirts(Shape shape, Clay clay)
    {
        shape.Follow = static point =>
        {
            // Cloth belongs to the hips at the waist and wholly to the feet at 0.1. Between them
            // the feet share it by side: at x = 0 each has half. The three weights always add up
            // to 1, and the gradual change keeps the cloth whole in the middle.
            float hangs = Figure.Step(Waist, 0.1f, point.Y), right = Figure.Step(-0.2f, 0.2f, point.X);
            return Skin.Weights([((int)Bone.Hips, 1 - hangs), ((int)Bone.RightFoot, hangs * right), ((int)Bone.LeftFoot, hangs * (1 - right))]);
        };
        shape.Paint("_Color_Primary");
        // The 22 columns go with the 11 waves: neighbouring columns fall on a crest and a trough.
        // With 11 columns each would land on a crest and the folds would vanish. Here v is 0 at
        // the hem and 1 at the waist.
        shape.Sheet(22, 5, (u, v) =>
        {
            var (x, z) = SinCos(u * Tau);
            // Every second fold hangs deeper.
            var hem = 0.02f + 0.12f * (1 - Cos(u * Tau * 11)) / 2 + 0.10f * (1 + Sin(u * Tau * 3)) / 2;
            var height = Maths.Lerp(hem, Waist, v);
            var fall = 1 - v;
            // Measures the clay from its axis outwards in this direction. At v = 1 the skirt has
            // just this width, so its upper edge lies on the body even where that is not round.
            var waist = Vector3.Distance(clay.Feel(new(0, Waist, -0.01f), new(x, 0, z), 0.3f), new(0, Waist, -0.01f));
            // The skirt widens by about 0.20 down to the hem, and the folds deepen with it by up
            // to 0.024 either way.
            var wide = waist + 0.20f * Pow(fall, 0.8f) + 0.024f * Cos(u * Tau * 11) * fall;
            // The 0.01 matches the axis that the waist was measured from. The last term pulls the
            // hem back by up to 0.10, and does nothing at the waist.
            return new(x * wide, height, z * wide - 0.01f - 0.10f * fall * fall);
        }, closed: true, paint: (u, v) => shape.Shade = Grey((0.80f + 0.22f * Cos(u * Tau * 11)) * Pow(v, 0.9f)));
    }

    static void Claws(Shape shape)
    {
        shape.Follow = Figure.Only(Bone.RightHand);
        shape.Paint("_Color_Secondary");
        // Just beyond the end of the sleeve in Shroud, at (0.56, 1.09), and on in the same
        // slanting direction. If the sleeve is moved, the claws must follow.
        Vector3 wrist = new(0.575f, 1.075f, -0.018f), along = new Vector3(1, -1, 0).Normalised;
        // Three claws, for -1, 0 and 1. They spread from 0.016 apart at the wrist to 0.060 at the
        // tips, which are also drawn inwards and down.
        for (var finger = -1; finger <= 1; finger++)
        {
            var aside = Vector3.Forward * finger;
            shape.Tube(4, 1, (wrist + aside * 0.016f, 0.020f), (wrist + along * 0.11f + aside * 0.048f, 0.014f),
                (wrist + along * 0.24f + aside * 0.060f + new Vector3(-0.05f, -0.03f, 0), 0));
        }
    }

    static void Crown(Shape shape)
    {
        shape.Paint("_Color_Secondary");
        for (var tine = 0; tine < 7; tine++)
        {
            // Open behind, and highest over the brow.
            var (x, z) = SinCos((tine - 3) * 36 * Maths.Radians);
            // By z, the share that points forward: the middle tine is 0.23 high and the outermost
            // about 0.16.
            var high = 0.13f + 0.10f * (1 + z) / 2;
            var foot = new Vector3(x * 0.135f, 1.79f, z * 0.145f - 0.01f);
            shape.Tube(4, 1, (foot, 0.024f), (foot + new Vector3(x * 0.05f, high * 0.55f, z * 0.05f), 0.017f),
                (foot + new Vector3(x * 0.03f, high, z * 0.03f), 0));
        }
    }

    /// <summary>
    /// The other poses change this one, and the standing clip repeats its Lean 10 and Swing 22 as
    /// numbers, so they have to be kept equal.
    /// </summary>
    static readonly Stance still = new()
    {
        Y = -0.01f, Lean = 10, Nod = 8, Right = new(22, 14, 10, 34, 0, 10), Left = new(22, 14, 10, 34, 0, 10),
        RightFoot = new(0, 0, -0.04f, 0, 0), LeftFoot = new(0, 0, -0.04f, 0, 0),
    };

    /// <summary>
    /// The delay counts in cycles: 0.25 in a clip of 3.2 seconds makes a part follow 0.8 seconds
    /// later.
    /// </summary>
    static float Wave(float at, float late = 0) => Sin((at - late) * Tau);

    /// <summary>The wraith's gait: it does not step but drifts, and its rags trail behind it.</summary>
    static Clip Drift(string name, float seconds, float speed, float lean) => ClipMaker.Make(name, seconds, true, time =>
    {
        var at = time / seconds;
        // A faster drift is given by a larger lean, which also tips the hips, lifts the arms and
        // sets the feet back: to -0.128 for a lean of 8 and -0.212 for 22, before the sway. As the
        // rags hang on the feet, this is what makes them trail. Arms and feet lag differently, so
        // the two sides do not move as one.
        return still with
        {
            Y = -0.02f + 0.015f * Wave(at), X = 0.02f * Wave(at, 0.2f), Lean = 10 + lean, HipsLean = lean * 0.3f, Nod = 4,
            Right = new(36 + lean + 5 * Wave(at), 12, 10, 20, 0, 14), Left = new(36 + lean + 5 * Wave(at, 0.4f), 12, 10, 20, 0, 14),
            RightFoot = new(0.02f * Wave(at), 0, -0.08f - lean * 0.006f + 0.03f * Wave(at, 0.3f), 0, 0),
            LeftFoot = new(0.02f * Wave(at), 0, -0.08f - lean * 0.006f + 0.03f * Wave(at, 0.6f), 0, 0),
        };
    }, groundSpeed: speed);

    /// <summary>
    /// Keys are in seconds, and the attack event at 0.70 shares its time with the key of the
    /// downward rake. The death clip ends with the same pose twice, from 1.8 to 2.2, so it lies
    /// still before it stops.
    /// </summary>
    static Clip[] Clips(string name) =>
    [
        ClipMaker.Make(name + "_STD", 3.2f, true, time => still with
        {
            Y = still.Y + 0.008f * Wave(time / 3.2f), X = 0.012f * Wave(time / 3.2f, 0.25f), Lean = 10 + 2 * Wave(time / 3.2f, 0.1f),
            Right = still.Right with { Swing = 22 + 4 * Wave(time / 3.2f, 0.2f) }, Left = still.Left with { Swing = 22 + 4 * Wave(time / 3.2f, 0.35f) },
        }),
        // Looks for somebody, and hides its face when it does not find them.
        ClipMaker.Keys(name + "_IDL",
        [
            (0, still), (0.9f, still with { Twist = -16, Look = -40, Nod = -4 }), (1.9f, still with { Twist = 16, Look = 40, Nod = -4 }),
            (2.8f, still with { Lean = 22, Nod = 34, Right = new(70, 6, 20, 110), Left = new(70, 6, 20, 110) }),
            (3.6f, still with { Lean = 24, Nod = 38, Right = new(72, 6, 20, 114), Left = new(72, 6, 20, 114) }), (4.4f, still),
        ]),
        Drift(name + "_WLK", 1.6f, 1.2f, 8),
        Drift(name + "_RUN", 0.9f, 3, 22),
        // Rises with both claws high, and rakes them down.
        ClipMaker.Keys(name + "_ATK1",
        [
            (0, still),
            (0.42f, still with { Y = 0, Z = -0.04f, Lean = -12, Nod = -10, Right = new(150, 26, 0, 40), Left = new(150, 26, 0, 40) }),
            (0.56f, still with { Y = 0, Z = -0.04f, Lean = -14, Nod = -8, Right = new(158, 28, 0, 46), Left = new(158, 28, 0, 46) }),
            (0.70f, still with { Y = -0.06f, Z = 0.10f, Lean = 30, Nod = 6, Right = new(74, 10, 10, 8), Left = new(74, 10, 10, 8) }),
            (0.86f, still with { Y = -0.08f, Z = 0.10f, Lean = 34, Nod = 10, Right = new(34, 4, 20, 14), Left = new(34, 4, 20, 14) }), (1.4f, still),
        ], events: [new(0.70f, "OnOndaraAnimEvent", "attack")]),
        ClipMaker.Keys(name + "_HIT",
        [
            (0, still), (0.10f, still with { Z = -0.08f, Lean = -14, Nod = -18, Right = new(40, 40, 0, 40), Left = new(40, 40, 0, 40) }), (0.5f, still),
        ]),
        // What held the shroud up is gone.
        ClipMaker.Keys(name + "_DIE",
        [
            (0, still), (0.4f, still with { Y = 0, Lean = -18, Nod = -30, Right = new(110, 50, 0, 20), Left = new(110, 50, 0, 20) }),
            (1.1f, sunk with { Y = -0.45f, Lean = 30, Nod = 34 }), (1.8f, sunk), (2.2f, sunk),
        ]),
    ];

    /// <summary>
    /// Must stay below the resting stance it copies, because static fields are set from top to
    /// bottom.
    /// </summary>
    static readonly Stance sunk = still with { Y = -0.74f, Lean = 52, Nod = 58, Right = new(96, 30, 10, 20), Left = new(96, 30, 10, 20) };
}
