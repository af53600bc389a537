/*
 * Builds a heavy horned giant of rock and its clips on a changed human skeleton. Build casts the
 * clay of Rock, lays loose slabs on it, adds horns, tusks and eyes, opens glowing cracks, colours
 * the stone by its distance from them, and ends with the metal. The order matters: Follow and
 * Paint hold for whatever is added after them, and the tint needs both the count of stone corners
 * and the finished cracks. Clips poses the body with Stance values that mostly vary one resting
 * stance, and takes its walk and run from Gaits.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>The stone guardian of the causeway: a hill of rock on a man's legs, horned, girt with gold, with fire in its cracks.</summary>
static class Stonewarden
{
    // Its legs have the proportions of people, so it walks by the same rules; everything above is its own.
    static readonly BonePlan plan = Figure.Plan(bone => bone switch
    {
        Bone.Hips or Bone.Spine => Figure.Man[bone],
        Bone.Chest => new(0, 1.36f, -0.02f),
        Bone.Neck => new(0, 1.96f, 0.12f),
        Bone.Head => new(0, 2.02f, 0.20f),
        Bone.RightShoulder or Bone.LeftShoulder => Side(bone, 0.30f, 1.76f, 0),
        Bone.RightUpperArm or Bone.LeftUpperArm => Side(bone, 0.70f, 1.80f, 0),
        Bone.RightLowerArm or Bone.LeftLowerArm => Side(bone, 1.10f, 1.40f, 0),
        Bone.RightHand or Bone.LeftHand => Side(bone, 1.50f, 1.00f, 0),
        >= Bone.RightUpperLeg and <= Bone.LeftHem => Figure.Man[bone] + new Vector3(bone.ToString()[0] == 'R' ? 0.19f : -0.19f, 0, 0),
        _ => Figure.Man[bone],
    });

    /// <summary>
    /// The side is read from the first letter of the bone's name: R puts it at positive x, anything
    /// else at negative x. The legs in the plan use the same test, and their range also depends on
    /// the order of the Bone values.
    /// </summary>
    static Vector3 Side(Bone bone, float x, float y, float z) => new(bone.ToString()[0] == 'R' ? x : -x, y, z);

    public static Creature Make() => new("Stonewarden", plan, 1.28f, new(1.15f, 0.90f), Build, Clips, new()
    {
        ["_Color_Primary"] = "#63504E", ["_Color_Secondary"] = "#A99880", ["_Color_Metal_Primary"] = "#B97A38",
    })
    { Call = "grind" };

    /// <summary>
    /// Between Both() and Both(false) only right-hand parts are written, and the clay supplies the
    /// left ones. A ball without a For of its own belongs to the bone named last, so the brow at
    /// the end is still part of the head.
    /// </summary>
    static Clay Rock() => new Clay()
        .For((int)Bone.Chest).Ball(0, 1.64f, -0.02f, 0.66f, 0.56f, 0.43f)
        .For((int)Bone.Spine).Ball(0, 1.20f, 0, 0.46f, 0.38f, 0.36f, 0.14f)
        .For((int)Bone.Hips).Ball(0, 0.96f, 0, 0.42f, 0.28f, 0.33f, 0.10f)
        .Both()
        .For((int)Bone.RightShoulder).Ball(0.60f, 1.88f, -0.01f, 0.28f, 0.26f, 0.28f, 0.12f)
        .For((int)Bone.RightUpperArm).Limb(new(0.74f, 1.77f, 0), new(1.08f, 1.43f, 0), 0.225f, 0.150f, 0.10f)
        .For((int)Bone.RightLowerArm).Limb(new(1.12f, 1.38f, 0), new(1.44f, 1.06f, 0), 0.165f, 0.215f, 0.06f)
        .For((int)Bone.RightHand).Ball(1.60f, 0.90f, 0.01f, 0.195f, 0.195f, 0.20f, 0.05f)
        .For((int)Bone.RightUpperLeg).Limb(new(0.27f, 0.90f, 0), new(0.29f, 0.53f, 0.01f), 0.235f, 0.185f, 0.10f)
        .For((int)Bone.RightLowerLeg).Limb(new(0.29f, 0.48f, 0), new(0.30f, 0.16f, -0.01f), 0.190f, 0.200f, 0.05f)
        .For((int)Bone.RightFoot).Ball(0.30f, 0.075f, 0.07f, 0.205f, 0.105f, 0.285f, 0.05f)
        .Both(false)
        .For((int)Bone.Head).Ball(0, 2.10f, 0.265f, 0.215f, 0.235f, 0.225f, 0.08f).Ball(0, 1.98f, 0.33f, 0.165f, 0.115f, 0.165f, 0.05f)
        .Both().Ball(0.085f, 2.165f, 0.445f, 0.095f, 0.035f, 0.050f, 0.04f).Both(false);

    static void Build(Shape shape)
    {
        // Everything later that touches the rock, slabs, eyes and cracks, asks this same roughened
        // clay, so it meets the uneven surface and not the smooth balls.
        var clay = Rock().Rough(0.075f, 4.6f).StandingAt(0);
        BoneWeights Follow(Vector3 point) => clay.Weights(point, 0.12f);
        shape.Follow = Follow;
        shape.Paint("_Color_Primary");
        // The box must contain all of the clay: the hands reach 1.795 to the side (1.60 + 0.195),
        // and the box ends at 1.9.
        shape.Cast(clay, Bounds.FromCorners(new(-1.9f, -0.08f, -0.75f), new(1.9f, 2.5f, 0.85f)), 0.150f);
        // The fixed seed gives the same creature at every build. Slabs and cracks draw from it one
        // after another, so adding, removing or reordering a slab also changes the slabs and
        // cracks that come later.
        var random = new Random(11);
        // Slabs have split off where the rock bends: shoulders, breast, arms, shins.
        foreach (var (x, y, z, size) in new[]
        {
            (0.62f, 2.20f, 0.05f, 0.23f), (0.86f, 2.02f, 0.16f, 0.19f), (0.74f, 2.02f, -0.24f, 0.20f),
            (0.30f, 2.05f, 0.35f, 0.17f), (0.44f, 1.74f, 0.48f, 0.19f), (0.20f, 1.42f, 0.45f, 0.15f),
            (0.34f, 1.86f, -0.42f, 0.22f), (0.26f, 1.46f, -0.38f, 0.18f), (1.10f, 1.62f, 0.12f, 0.14f),
            (1.36f, 1.36f, 0.10f, 0.15f), (1.66f, 1.06f, 0.16f, 0.13f), (0.36f, 0.72f, 0.24f, 0.13f), (0.33f, 0.36f, 0.20f, 0.13f),
        })
            foreach (var side in new[] { 1, -1 })
            {
                // A shade between 0.86 and 1.16, drawn anew for each side, so the two halves do
                // not match exactly.
                var shade = 0.86f + 0.30f * (float)random.NextDouble();
                shape.Paint("_Color_Primary", shade);
                // The sideways place varies by 5 percent either way: a slab at 0.62 lands between
                // about 0.59 and 0.65. Its thickness is 0.24 of its size.
                shape.Slab(clay, random, new(x * side * (0.95f + 0.1f * (float)random.NextDouble()), y, z), size, size * 0.24f);
            }
        // Marks where the stone ends. The heat tint further down stops here, so horns, eyes and
        // the cracks themselves keep their own colours. Stone added after this line would stay
        // untinted.
        var rock = shape.Corners.Count;

        // Horns, tusks and eyes hang on the head alone, so they stay rigid while the rock below
        // them bends.
        shape.Follow = Figure.Only(Bone.Head);
        shape.Paint("_Color_Secondary");
        shape.Mirror(() =>
        {
            shape.Tube(6, 1, (new(0.13f, 2.23f, 0.22f), 0.078f), (new(0.29f, 2.33f, 0.18f), 0.070f), (new(0.40f, 2.47f, 0.17f), 0.052f),
                (new(0.41f, 2.62f, 0.21f), 0.030f), (new(0.37f, 2.74f, 0.28f), 0));
            shape.Tube(4, 1, (new(0.085f, 1.93f, 0.465f), 0.026f), (new(0.115f, 2.00f, 0.520f), 0.020f), (new(0.120f, 2.08f, 0.535f), 0));
            shape.Paint(new Colour(1, 0.78f, 0.36f), Matter.Glowing);
            // Feels its way forward from inside the head to the surface, then steps 0.012 out of
            // it, so the flat eye does not sink into the stone.
            Vector3 eye = clay.Feel(new(0.088f, 2.122f, 0.2f), Vector3.Forward, 0.6f) + new Vector3(0, 0, 0.012f);
            // Four corners round a middle one. The inner corner lies lower than the outer, by
            // 0.034, which slants the eye down towards the nose, and the outer one is set back by
            // 0.012 to go round the head.
            int middle = shape.Add(eye, Vector3.Forward), inner = shape.Add(eye + new Vector3(-0.048f, -0.012f, 0), Vector3.Forward),
                top = shape.Add(eye + new Vector3(0.004f, 0.019f, 0), Vector3.Forward), outer = shape.Add(eye + new Vector3(0.052f,
                    0.022f, -0.012f), Vector3.Forward), below = shape.Add(eye + new Vector3(0.010f, -0.022f, 0), Vector3.Forward);
            // The four triangles go round the middle in one direction, inner, top, outer, below.
            // Turning one of them round would make it face the other way.
            shape.Triangle(middle, inner, top);
            shape.Triangle(middle, top, outer);
            shape.Triangle(middle, outer, below);
            shape.Triangle(middle, below, inner);
            // The horns at the top of this block set no paint and take whatever is in force, so
            // the block leaves the paint as it found it.
            shape.Paint("_Color_Secondary");
        }, Figure.Other);

        // Fire shows where the rock has split: most on the breast, some on arms and back.
        shape.Follow = Follow;
        shape.Paint(new Colour(1, 0.52f, 0.16f), Matter.Glowing);
        // Gathers the points that the cracks return, for the tint below to measure from. It must
        // not be empty by then, as Min throws on an empty list of floats.
        var fire = new List<Vector3>();
        foreach (var (x, y, z, length) in new[]
        {
            (0.12f, 1.72f, 0.5f, 0.85f), (-0.30f, 1.80f, 0.5f, 0.70f), (0.38f, 1.55f, 0.4f, 0.75f), (-0.15f, 1.42f, 0.5f, 0.70f),
            (-0.52f, 1.60f, 0.4f, 0.55f), (0.05f, 1.95f, 0.4f, 0.45f),
            (0.70f, 1.98f, 0.3f, 0.55f), (-0.72f, 1.95f, 0.3f, 0.60f), (1.02f, 1.58f, 0.3f, 0.45f), (-1.05f, 1.55f, 0.3f, 0.50f),
            (1.36f, 1.20f, 0.3f, 0.40f), (-1.34f, 1.22f, 0.3f, 0.36f),
            (0.25f, 1.70f, -0.5f, 0.80f), (-0.28f, 1.60f, -0.5f, 0.80f), (0.10f, 1.25f, -0.5f, 0.50f), (0.10f, 2.22f, 0.4f, 0.22f),
        }) fire.AddRange(shape.Crack(clay, random, new(x, y, z), length, 0.020f, 8));
        // The stone around it is hot.
        shape.Tint(0, place =>
        {
            // Heat is full within 0.01 of a crack and gone at 0.20. Every stone corner is measured
            // against every crack point, so more cracks make the build slower.
            var heat = Figure.Step(0.20f, 0.01f, fire.Min(point => Vector3.Distance(point, place)));
            // The rock is darker towards the ground, 0.82 at the feet, and rises to 1.04 at a
            // height of 1.9.
            var soot = 0.82f + 0.22f * Figure.Step(0.2f, 1.9f, place.Y);
            // Heat raises red the most, green a little, and lowers blue. At full heat and full
            // height that gives about 2.39, 1.33 and 0.83, an orange glow on the stone.
            return new(soot * (1 + 1.3f * heat), soot * (1 + 0.28f * heat), soot * (1 - 0.2f * heat));
        }, rock);

        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        shape.Follow = Figure.Only(Bone.Hips);
        // A belt round the hips, from 0.985 to 1.10 high. It is an ellipse wider than the hip
        // rock, 0.475 against 0.42 at the sides and 0.390 against 0.33 in front, and swells by
        // another 0.035 at half height.
        shape.Sheet(16, 3, (u, v) =>
        {
            var (x, z) = SinCos(u * Tau);
            var bulge = 0.035f * Sin(v * PI);
            return new(x * (0.475f + bulge), 0.985f + 0.115f * v, z * (0.390f + bulge));
        }, closed: true);
        shape.Mirror(() =>
        {
            shape.Follow = Figure.Only(Bone.RightLowerArm);
            // The bracelet's centre lies on the line of the forearm, and its axis points back
            // along it to the elbow. Its radii, 0.212 to 0.250, are larger than the arm's there,
            // about 0.209. If the arm in Rock moves, this has to move too.
            var place = Matrix.From(new(1.40f, 1.10f, 0), Quaternion.FromTo(Vector3.Up, new(-1, 1, 0)), Vector3.One);
            shape.Lathe(place, 12, (-0.050f, 0.225f), (-0.030f, 0.250f), (0.030f, 0.244f), (0.050f, 0.212f));
        }, Figure.Other);
    }

    /// <summary>
    /// The stance that the hand-made clips start from, and that all of them but the death return
    /// to.
    /// </summary>
    static readonly Stance still = new()
    {
        Y = -0.055f, Lean = 9, Nod = 6, Right = new(8, 24, 14, 26, 6), Left = new(8, 24, 14, 26, 6),
        RightFoot = new(0.02f, 0, -0.05f, 0, 14, 14), LeftFoot = new(-0.02f, 0, 0.05f, 0, 14, 14),
    };

    /// <summary>
    /// One full wave while at goes from 0 to 1. The delay is a share of the cycle: 0.08 of 2.8
    /// seconds is about 0.22 seconds. It shifts the wave without breaking the loop.
    /// </summary>
    static float Wave(float at, float late = 0) => Sin((at - late) * Tau);

    /// <summary>
    /// Times are in seconds, and what a key does not name it takes from the resting stance. The
    /// breathing clip writes the resting Lean 9, Nod 6 and Spread 24 out again, so a change to the
    /// stance has to be made there too. The attack events stand at or just before the key where the
    /// blow lands, 0.76 and 0.65, and must move with it.
    /// </summary>
    static Clip[] Clips() =>
    [
        ClipMaker.Make("Stonewarden_STD", 2.8f, true, time => still with
        {
            Y = still.Y + 0.010f * Wave(time / 2.8f), Lean = 9 + 2 * Wave(time / 2.8f, 0.08f), Nod = 6 + 2 * Wave(time / 2.8f, 0.15f),
            Right = still.Right with { Spread = 24 + 2.5f * Wave(time / 2.8f, 0.1f) },
            Left = still.Left with { Spread = 24 + 2.5f * Wave(time / 2.8f, 0.1f) },
        }),
        // Looks from side to side, then grinds one fist into the other palm.
        ClipMaker.Keys("Stonewarden_IDL",
        [
            (0, still), (0.7f, still with { Twist = -14, Look = -34, X = 0.03f }),
            (1.5f, still with { Twist = -12, Look = -30, X = 0.03f, Nod = 2 }), (2.3f, still with { Twist = 12, Look = 32, X = -0.03f }),
            (3.0f, still with { Lean = 16, Right = new(44, 18, 46, 86, 10), Left = new(44, 18, 46, 86, 10), Nod = 12 }),
            (3.3f, still with { Lean = 18, Right = new(46, 12, 52, 92, 10), Left = new(46, 12, 52, 92, 10), Nod = 14 }),
            (4.1f, still),
        ]),
        Gaits.Heavy("Stonewarden_WLK", 1.05f, 1.10f),
        Gaits.Heavy("Stonewarden_RUN", 2.6f, 1.75f),
        // Both fists high, and down with the whole hill behind them.
        ClipMaker.Keys("Stonewarden_ATK1",
        [
            (0, still),
            (0.46f, still with { Y = -0.02f, Z = -0.07f, HipsLean = -6, Lean = -14, Nod = -10, Right = new(158, 26, 14, 62),
                Left = new(158, 26, 14, 62) }),
            (0.62f, still with { Y = -0.02f, Z = -0.06f, HipsLean = -7, Lean = -16, Nod = -8, Right = new(166, 26, 14, 70),
                Left = new(166, 26, 14, 70) }),
            (0.76f, still with { Y = -0.20f, Z = 0.06f, HipsLean = 14, Lean = 30, Nod = 26, Right = new(62, 20, 18, 26), Left = new(62, 20, 18, 26) }),
            (0.90f, still with { Y = -0.23f, Z = 0.06f, HipsLean = 15, Lean = 33, Nod = 24, Right = new(54, 20, 18, 42), Left = new(54, 20, 18, 42) }),
            (1.15f, still with { Y = -0.21f, Z = 0.05f, HipsLean = 13, Lean = 30, Nod = 20, Right = new(50, 22, 18, 42), Left = new(50, 22, 18, 42) }),
            (1.65f, still),
        ], events: [new(0.76f, "OnOndaraAnimEvent", "attack")]),
        // A swing from the side, for those who stand too near.
        ClipMaker.Keys("Stonewarden_ATK2",
        [
            (0, still), (0.40f, still with { HipsTwist = 20, Twist = 34, Lean = 4, Right = new(52, 34, 0, 40, 0, 0, 56) }),
            (0.52f, still with { HipsTwist = 22, Twist = 38, Lean = 4, Right = new(54, 34, 0, 44, 0, 0, 62) }),
            (0.66f, still with { HipsTwist = -10, Twist = -20, Lean = 20, Y = -0.10f, Right = new(66, 14, 14, 10, 0, 0, -14) }),
            (0.80f, still with { HipsTwist = -20, Twist = -34, Lean = 22, Y = -0.11f, Right = new(52, 10, 20, 30, 0, 0, -40) }),
            (1.35f, still),
        ], events: [new(0.65f, "OnOndaraAnimEvent", "attack")]),
        ClipMaker.Keys("Stonewarden_HIT",
            [(0, still), (0.10f, still with { Z = -0.05f, Lean = -4, Twist = 12, Nod = -10, Right = new(14, 34, 8, 40) }),
            (0.26f, still with { Lean = 15, Twist = 4, Nod = 14 }), (0.55f, still)]),
        // The fire goes out of the legs first: it sinks to its knees and stays so, leaning on its fists.
        ClipMaker.Keys("Stonewarden_DIE",
        [
            (0, still), (0.25f, still with { Lean = -8, Nod = -16, Right = new(20, 46, 0, 40), Left = new(20, 46, 0, 40) }),
            (0.85f, still with { Y = -0.34f, Z = 0.02f, Lean = 18, Nod = 20, Right = new(20, 30, 10, 30), Left = new(20, 30, 10, 30),
                RightFoot = new(0.04f, 0.05f, -0.16f, 28, 12, 14), LeftFoot = new(-0.04f, 0.05f, -0.10f, 28, 12, 14) }),
            (1.20f, down with { Y = -0.40f, Lean = 30 }), (1.34f, down with { Y = -0.37f }), (1.9f, down with { Nod = 64, Lean = 50 }),
            (2.6f, down with { Nod = 68, Lean = 52 }),
        ]),
    ];

    /// <summary>
    /// The kneeling end of the death clip. It copies the resting stance, and static fields are set
    /// in the order they are written, so it must stay below that one.
    /// </summary>
    static readonly Stance down = still with
    {
        Y = -0.38f, Z = 0.08f, HipsLean = 12, Lean = 44, Nod = 50, Right = new(80, 30, 16, 70), Left = new(76, 34, 16, 72),
        RightFoot = new(0.04f, 0.10f, -0.36f, 36, 12, 14), LeftFoot = new(-0.04f, 0.10f, -0.32f, 36, 12, 14),
    };
}
