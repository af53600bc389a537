/*
 * Builds the clips for standing, fighting, casting, sitting, dying and working from a handful of
 * shared base stances. A looping clip mostly goes through ClipMaker.Make, which samples a formula
 * swayed by Breath; a one-off movement goes through ClipMaker.Keys, which blends listed stances
 * and ends at the last key. Clips are meant to follow one another, so they begin and end on or
 * near the same base stance, and changing a base moves the clips that use it. The base stances,
 * Breath and Blow also serve the rest of the partial class. Static fields are filled in the order
 * written, so a stance must stand below those it is built from.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>Everything people do on the spot. A blow draws back before it comes, and weight moves before the limbs do.</summary>
static partial class Actions
{
    /// <summary>
    /// A sine between -1 and 1 that repeats after length seconds; late holds it back by a share of
    /// that length, not by seconds. With length 4, time 1 gives 1, and with late 0.25 the same
    /// moment gives 0, the peak coming at time 2. A loop closes without a jerk only if its own
    /// length holds a whole number of these waves, as when the 1.6 second Cast uses waves of 1.6
    /// and 0.8.
    /// </summary>
    static float Breath(float time, float length, float late = 0) => Sin((time / length - late) * Tau);

    /// <summary>
    /// The resting stance that unarmed and peaceful clips start from and return to. The weight is
    /// on one side: X is off the middle, and Tilt takes back what HipsTilt gives, -2 against 2.
    /// Idle keeps that pairing when it shifts the weight over, with X at 0.026 and the tilts at 3
    /// and -3. It has to stay above the key list for sitting down, which copies it while the fields
    /// are being filled.
    /// </summary>
    static readonly Stance still = new()
    {
        X = -0.014f, HipsTilt = -2, Tilt = 2,
        Right = new(2, 8, 14, 16, 8), Left = new(4, 8, 14, 20, 8),
        RightFoot = new(0.022f, 0, -0.035f, 0, 16, 12), LeftFoot = new(-0.018f, 0, 0.035f, 0, 8, 6),
    };

    /// <summary>Feet apart, left one ahead, weapon up.</summary>
    static readonly Stance guard = new()
    {
        Y = -0.070f, Z = -0.01f, HipsTwist = 18, HipsLean = 4, Twist = 8, Lean = 6, Nod = 2,
        Right = new(24, 18, 0, 78, 6, 0, 20), Left = new(38, 12, 6, 72, 16, 0, 12),
        RightFoot = new(0.065f, 0, -0.19f, 0, 34, 26), LeftFoot = new(-0.035f, 0, 0.15f, 0, 6, 8), Cape = 5,
    };

    /// <summary>
    /// Each wave here lasts the full 4 seconds, so the loop closes. The late shares let the
    /// movement travel through the body: the lean follows the rise by 0.05 of 4, or 0.2 seconds,
    /// the nod by 0.6 and the cape by 1.2. The sideways sway and the right arm's swing share 0.2,
    /// so they move together. The centres 8 for Spread and 2 for Swing repeat the values in still
    /// by hand, so a change there must be made here as well.
    /// </summary>
    public static Clip Stand(string name) => ClipMaker.Make(name, 4, true, time => still with
    {
        Y = still.Y + 0.003f * Breath(time, 4), Lean = 1.2f * Breath(time, 4, 0.05f), X = still.X + 0.003f * Breath(time, 4, 0.2f),
        Nod = 0.8f * Breath(time, 4, 0.15f), Cape = 3 + 1.2f * Breath(time, 4, 0.3f),
        Right = still.Right with { Spread = 8 + 0.8f * Breath(time, 4, 0.05f), Swing = 2 + Breath(time, 4, 0.2f) }, Left = still.Left with { Spread = 8 + 0.8f * Breath(time, 4, 0.05f) },
    });

    /// <summary>At rest with a spear or staff, its foot on the ground beside the body's own.</summary>
    public static Clip Vigil(string name) => ClipMaker.Make(name, 4, true, time => still with
    {
        Y = still.Y + 0.003f * Breath(time, 4), Lean = 1.2f * Breath(time, 4, 0.05f), Nod = 0.8f * Breath(time, 4, 0.15f), Cape = 3 + 1.2f * Breath(time, 4, 0.3f),
        Right = new(20, 5, 0, 70 + 0.6f * Breath(time, 4, 0.1f), 0, 0, 42), Left = still.Left with { Spread = 8 + 0.8f * Breath(time, 4, 0.05f) },
    });

    /// <summary>A guard at rest, who holds a lamp out in the left hand to see who comes.</summary>
    public static Clip Lamp(string name) => ClipMaker.Make(name, 4, true, time => still with
    {
        Y = still.Y + 0.003f * Breath(time, 4), Lean = 1.2f * Breath(time, 4, 0.05f), Nod = 1.5f + Breath(time, 4, 0.15f), Look = -14 + 2 * Breath(time, 4, 0.4f), Cape = 3,
        Right = still.Right with { Spread = 9 + 0.8f * Breath(time, 4, 0.05f) }, Left = new(18, 16, 0, 110 + 1.5f * Breath(time, 4, 0.1f), 0, 0, 8),
    });

    /// <summary>
    /// Breathes twice as fast as Stand and more than twice as deep, 0.008 against 0.003. Y and Lean
    /// are added to those of guard, but the centres 78, 72 and 5 are copies of its two bends and
    /// its cape, and must follow if guard changes, or the clip would drift from the blows that
    /// start and end there. Frame 0 is not quite guard itself: Y matches, but the right bend, 0.2
    /// late, is 78 - 3 * 0.95, about 75.
    /// </summary>
    public static Clip Guard(string name) => ClipMaker.Make(name, 2, true, time => guard with
    {
        Y = guard.Y + 0.008f * Breath(time, 2), Lean = guard.Lean + 1.2f * Breath(time, 2, 0.1f), Cape = 5 + Breath(time, 2, 0.3f),
        Right = guard.Right with { Bend = 78 + 3 * Breath(time, 2, 0.2f) }, Left = guard.Left with { Bend = 72 + 3 * Breath(time, 2, 0.25f) },
    });

    /// <summary>Shifts the weight, looks over one shoulder, rolls the arm that carries the weapon.</summary>
    public static Clip Idle(string name) => ClipMaker.Keys(name,
    [
        (0, still),
        (0.7f, still with { X = 0.026f, HipsTilt = 3, Tilt = -3, Look = -4 }),
        (1.5f, still with { X = 0.030f, HipsTilt = 3, Tilt = -4, Twist = -16, Look = -46, Nod = 4, Cock = -4, Left = new(-4, 10, 14, 24, 8) }),
        (2.1f, still with { X = 0.028f, HipsTilt = 3, Tilt = -4, Twist = -14, Look = -42, Nod = 2 }),
        (2.8f, still with { X = 0, Twist = 6, Look = 14, Right = new(30, 14, 16, 70, 10), Nod = 8 }),
        (3.2f, still with { X = -0.004f, Twist = 9, Look = 12, Right = new(34, 22, 4, 84, -24), Nod = 12 }),
        (3.7f, still with { X = -0.010f, Twist = 4, Look = 4, Right = new(20, 12, 14, 48, 10), Nod = 4 }),
        (4.4f, still),
    ]);

    /// <summary>A blow from high on the right down across the body.</summary>
    public static Clip Slash(string name) => Blow(name, 0.34f,
    [
        (0, guard),
        (0.20f, guard with { Y = -0.075f, Z = -0.055f, HipsTwist = 34, Twist = 30, Lean = -3, Tilt = 4, Right = new(128, 10, -6, 92, 0, 0, 46), Left = new(58, 8, 24, 48, 14, 0, -6), LeftFoot = guard.LeftFoot with { Heel = 6 } }),
        (0.27f, guard with { Y = -0.080f, Z = -0.045f, HipsTwist = 32, Twist = 34, Lean = -2, Tilt = 5, Right = new(134, 10, -8, 98, 0, 0, 50), Left = new(58, 8, 24, 48, 14, 0, -4), LeftFoot = guard.LeftFoot with { Heel = 3 } }),
        (0.36f, guard with { Y = -0.105f, Z = 0.055f, HipsTwist = -8, Twist = -16, Lean = 14, Tilt = -3, Right = new(82, 6, 16, 12, 10, -12, -4), Left = new(4, 22, 20, 70, 12), RightFoot = guard.RightFoot with { Heel = 26 }, Cape = 12 }),
        (0.46f, guard with { Y = -0.115f, Z = 0.065f, HipsTwist = -20, Twist = -36, Lean = 18, Tilt = -4, Right = new(46, 0, 30, 28, 16, -6, -42), Left = new(-22, 26, 16, 66, 12), RightFoot = guard.RightFoot with { Heel = 36 }, Cape = 14 }),
        (0.60f, guard with { Y = -0.105f, Z = 0.050f, HipsTwist = -14, Twist = -30, Lean = 15, Right = new(42, 0, 30, 44, 16, 0, -40), Left = new(-12, 24, 18, 66, 12), RightFoot = guard.RightFoot with { Heel = 26 } }),
        (0.90f, guard),
    ]);

    /// <summary>Back again from the left, level with the shoulders.</summary>
    public static Clip Backhand(string name) => Blow(name, 0.32f,
    [
        (0, guard with { HipsTwist = 0, Twist = -14 }),
        (0.18f, guard with { Y = -0.095f, Z = -0.02f, HipsTwist = -16, Twist = -42, Lean = 10, Right = new(74, 4, 44, 96, 20, 0, -54), Left = new(-6, 26, 14, 62, 10), RightFoot = guard.RightFoot with { Heel = 20 } }),
        (0.25f, guard with { Y = -0.100f, Z = -0.01f, HipsTwist = -17, Twist = -46, Lean = 10, Right = new(76, 4, 46, 102, 20, 0, -58), Left = new(-8, 28, 14, 62, 10), RightFoot = guard.RightFoot with { Heel = 20 } }),
        (0.34f, guard with { Y = -0.095f, Z = 0.05f, HipsTwist = 12, Twist = 8, Lean = 6, Right = new(86, 6, 6, 14, 0, -8, 20), Left = new(20, 16, 16, 70, 10), Cape = 11 }),
        (0.44f, guard with { Y = -0.085f, Z = 0.045f, HipsTwist = 30, Twist = 34, Lean = 1, Tilt = 2, Right = new(82, 10, -10, 22, -12, 0, 74), Left = new(34, 12, 20, 66, 12), LeftFoot = guard.LeftFoot with { Heel = 4 }, Cape = 12 }),
        (0.58f, guard with { HipsTwist = 28, Twist = 28, Lean = 2, Right = new(70, 12, -6, 44, -6, 0, 62) }),
        (0.88f, guard),
    ]);

    /// <summary>A step in, both hands high, and straight down.</summary>
    public static Clip Smite(string name) => Blow(name, 0.50f,
    [
        (0, guard),
        (0.26f, guard with { Y = -0.020f, Z = -0.05f, HipsTwist = 8, Twist = 6, Lean = -12, Nod = -8, Right = new(158, 12, 10, 82, 0), Left = new(150, 12, 16, 88, 0), LeftFoot = new(-0.03f, 0.07f, 0.17f, 8, 6, 8), Cape = 6 }),
        (0.40f, guard with { Y = -0.010f, Z = 0.02f, HipsTwist = 6, Twist = 4, Lean = -14, Nod = -6, Right = new(166, 12, 10, 96, 0), Left = new(158, 12, 16, 100, 0), LeftFoot = new(-0.03f, 0.06f, 0.34f, -6, 6, 8), Cape = 8 }),
        (0.51f, guard with { Y = -0.150f, Z = 0.16f, HipsLean = 12, HipsTwist = 2, Twist = 0, Lean = 26, Nod = 14, Right = new(74, 4, 18, 12, 10, -14), Left = new(68, 4, 26, 26, 10), LeftFoot = new(-0.03f, 0, 0.38f, 0, 6, 8), RightFoot = guard.RightFoot with { Heel = 30 }, Cape = 18 }),
        (0.62f, guard with { Y = -0.190f, Z = 0.17f, HipsLean = 15, HipsTwist = 0, Twist = -4, Lean = 33, Nod = 18, Right = new(42, 2, 22, 18, 10), Left = new(40, 2, 28, 34, 10), LeftFoot = new(-0.03f, 0, 0.38f, 0, 6, 8), RightFoot = guard.RightFoot with { Heel = 40 }, Cape = 16 }),
        (0.80f, guard with { Y = -0.175f, Z = 0.16f, HipsLean = 13, HipsTwist = 2, Twist = -2, Lean = 28, Nod = 12, Right = new(42, 4, 20, 26, 10), Left = new(42, 4, 26, 40, 10), LeftFoot = new(-0.03f, 0, 0.38f, 0, 6, 8), RightFoot = guard.RightFoot with { Heel = 34 } }),
        (1.00f, guard with { Y = -0.090f, Z = 0.06f, Lean = 12, LeftFoot = new(-0.035f, 0.04f, 0.26f, 6, 6, 8) }),
        (1.18f, guard),
    ]);

    /// <summary>
    /// Wraps Keys for blows that play once and adds a single event at lands, counted in seconds
    /// from the start and not as a share of the clip. Nothing ties lands to the keys, so when the
    /// keys are retimed it has to be moved by hand: Slash has it at 0.34, just before the arm is
    /// out at 0.36, and Smite at 0.50 before 0.51. The rate of 60 gives quick swings enough frames;
    /// from 0.27 to 0.36 there are about five, where the default 30 would leave two or three.
    /// </summary>
    static Clip Blow(string name, float lands, (float, Stance)[] keys) =>
        ClipMaker.Keys(name, keys, events: [new(lands, "OnOndaraAnimEvent", "attack")], rate: 60);

    /// <summary>Gathers: hands drawn together before the breast, knees soft.</summary>
    public static Clip Ready(string name) => ClipMaker.Keys(name,
    [
        (0, guard),
        (0.30f, guard with { Y = -0.110f, Z = -0.02f, HipsTwist = 4, Twist = 0, Lean = 12, Nod = 12, Right = new(20, 12, 40, 104, 26), Left = new(20, 12, 40, 104, 26) }),
        (0.70f, gather),
    ]);

    /// <summary>
    /// The joint between three clips: Ready ends on it, Cast sways around it and Activate begins
    /// with it. Both arms hold the same values, and Cast adds to the right what it takes from the
    /// left, so the hands stay opposite each other on their round. Cast sets its own centres for
    /// Swing, Spread, Bend, Lean and Cape, so changing those here does not reach it; Y and the
    /// remaining arm values do. It copies guard and so must stay below it.
    /// </summary>
    static readonly Stance gather = guard with
    {
        Y = -0.085f, HipsTwist = 2, Twist = 0, Lean = 2, Nod = 4, Right = new(48, 26, 34, 96, 40), Left = new(48, 26, 34, 96, 40), Cape = 10,
    };

    /// <summary>Holds the spell between the hands; they circle it.</summary>
    public static Clip Cast(string name) => ClipMaker.Make(name, 1.6f, true, time => gather with
    {
        Y = gather.Y + 0.012f * Breath(time, 0.8f), Lean = 2 + 2 * Breath(time, 1.6f, 0.1f), Cape = 11 + 4 * Breath(time, 0.8f, 0.2f),
        Right = gather.Right with { Swing = 50 + 13 * Breath(time, 1.6f), Spread = 26 + 8 * Breath(time, 1.6f, 0.25f), Bend = 94 + 9 * Breath(time, 1.6f, 0.5f) },
        Left = gather.Left with { Swing = 50 - 13 * Breath(time, 1.6f), Spread = 26 - 8 * Breath(time, 1.6f, 0.25f), Bend = 94 - 9 * Breath(time, 1.6f, 0.5f) },
    });

    /// <summary>Draws back and throws it forwards.</summary>
    public static Clip Activate(string name) => Blow(name, 0.28f,
    [
        (0, gather),
        (0.16f, guard with { Y = -0.075f, Z = -0.06f, HipsTwist = 26, Twist = 22, Lean = -8, Nod = 0, Right = new(62, 18, 10, 118, 20, -20, 24), Left = new(66, 12, 20, 60, 20) }),
        (0.22f, guard with { Y = -0.080f, Z = -0.05f, HipsTwist = 26, Twist = 24, Lean = -8, Right = new(64, 18, 10, 122, 20, -24, 26), Left = new(66, 12, 20, 56, 20) }),
        (0.31f, guard with { Y = -0.120f, Z = 0.10f, HipsTwist = -6, Twist = -16, Lean = 15, Right = new(88, 6, 10, 6, 30, 34, -4), Left = new(-8, 28, 16, 74, 12), RightFoot = guard.RightFoot with { Heel = 32 }, Cape = 24 }),
        (0.55f, guard with { Y = -0.115f, Z = 0.095f, HipsTwist = -4, Twist = -14, Lean = 13, Right = new(86, 6, 10, 10, 30, 30, -3), Left = new(-4, 26, 16, 74, 12), RightFoot = guard.RightFoot with { Heel = 28 }, Cape = 14 }),
        (0.95f, guard),
    ]);

    /// <summary>
    /// Goes through Keys and not Blow, because being struck must not send the attack event. The
    /// body is thrown back within 0.08 seconds, Lean -15, then folds forward to 10 before it
    /// recovers, so the shock reads as a whip and not as a lean. At a rate of 60 the first jolt
    /// gets nearly five frames; at 30 it would have about two. It starts and ends on guard, so it
    /// fits between the fighting clips.
    /// </summary>
    public static Clip Hit(string name) => ClipMaker.Keys(name,
    [
        (0, guard),
        (0.08f, guard with { Y = -0.095f, Z = -0.075f, HipsTwist = 26, Twist = 20, Lean = -15, Tilt = 6, Nod = -12, Look = 14, Right = new(12, 34, 6, 62, 0), Left = new(52, 32, 10, 92, 0), LeftFoot = guard.LeftFoot with { Heel = -8 } }),
        (0.20f, guard with { Y = -0.120f, Z = -0.060f, HipsTwist = 22, Twist = 12, Lean = 10, Nod = 16, Right = new(22, 24, 10, 84, 0), Left = new(46, 22, 16, 96, 8) }),
        (0.50f, guard),
    ], rate: 60);

    /// <summary>Crouch, leap, tuck, land, straighten. How high it goes is up to whoever moves the body.</summary>
    public static Clip Jump(string name) => ClipMaker.Keys(name,
    [
        (0, still),
        (0.10f, still with { Y = -0.170f, Lean = 22, HipsLean = 10, Nod = 6, Right = new(-38, 10, 8, 24), Left = new(-38, 10, 8, 24) }),
        (0.20f, still with { Y = 0.010f, Lean = 2, Nod = -8, Right = new(52, 20, 12, 44), Left = new(52, 20, 12, 44), RightFoot = new(0.02f, 0.02f, -0.05f, 46), LeftFoot = new(-0.02f, 0.02f, -0.02f, 46), Cape = 0 }),
        (0.40f, still with { Lean = 10, HipsLean = 4, Right = new(54, 36, 10, 58), Left = new(48, 36, 10, 58), RightFoot = new(0.02f, 0.30f, 0.16f, 14, 8, 10), LeftFoot = new(-0.02f, 0.17f, -0.16f, 40, 8, 10), Cape = 38 }),
        (0.62f, still with { Lean = 5, Right = new(36, 46, 6, 40), Left = new(36, 46, 6, 40), RightFoot = new(0.03f, 0.03f, 0.10f, 12, 8, 10), LeftFoot = new(-0.03f, 0.02f, -0.04f, 20, 8, 10), Cape = 46 }),
        (0.74f, still with { Y = -0.190f, Lean = 24, HipsLean = 12, Nod = 8, Right = new(10, 30, 10, 46), Left = new(10, 30, 10, 46), RightFoot = new(0.03f, 0, 0.10f, 0, 12, 12), LeftFoot = new(-0.03f, 0, -0.02f, 0, 10, 10), Cape = 18 }),
        (1.05f, still),
    ], rate: 60);

    /// <summary>The knees give way, the body falls on its back and comes to lie.</summary>
    public static Clip Die(string name, bool woman) => ClipMaker.Keys(name,
    [
        (0, guard),
        (0.14f, guard with { Y = -0.09f, Z = -0.06f, Lean = -16, Nod = -18, Look = woman ? 20 : -16, Right = new(30, 40, 0, 50), Left = new(54, 40, 0, 60) }),
        (0.48f, guard with { Y = -0.22f, Z = -0.02f, HipsTwist = 8, Lean = 26, HipsLean = 8, Nod = 34, Right = new(22, 14, 30, 96, 20), Left = new(30, 14, 30, 100, 20), Cape = 4 }),
        (0.86f, guard with { Y = -0.48f, Z = -0.18f, HipsTwist = 4, HipsLean = -18, Lean = 6, Nod = 6, Right = new(8, 30, 10, 50), Left = new(14, 30, 10, 50), RightFoot = new(0.05f, 0, 0.02f, 0, 22, 24), LeftFoot = new(-0.03f, 0, 0.16f, 0, 10, 12), Hem = 0.7f }),
        (1.20f, lying with { Y = -0.83f, HipsLean = -66, Lean = -4, Nod = -48, Right = new(6, 62, 0, 30), Left = new(10, 62, 0, 34) }),
        (1.36f, lying with { HipsLean = -84, Y = -0.850f, Nod = -82 }),
        (1.48f, lying with { HipsLean = -83, Y = -0.838f, Nod = -74 }),
        (1.80f, lying with { Cock = woman ? 12 : -12 }),
        (2.10f, lying with { Cock = woman ? 14 : -14 }),
    ]);

    /// <summary>
    /// Where Die comes to rest. Its last four keys are copies of this stance that vary a few
    /// values: Y goes from -0.83 to -0.850, up to -0.838 and down to -0.852 here, which makes the
    /// small bounce on the ground. If Y or HipsLean changes here, the keys before it, which state
    /// their own, have to be shifted too, or the bounce turns into a jump. The clip does not loop,
    /// so its last frame holds this stance with only Cock turned aside.
    /// </summary>
    static readonly Stance lying = new()
    {
        Y = -0.852f, Z = -0.34f, HipsLean = -87, Lean = -2, Nod = -84, Right = new(4, 52, -20, 22), Left = new(2, 40, -20, 34),
        RightFoot = new(0.10f, 0.02f, 0.46f, -52, 34, 24), LeftFoot = new(-0.06f, 0.02f, 0.28f, -22, 20, 26), Cape = 0, Hem = 1, Settle = 0.22f,
    };

    /// <summary>Legs crossed, back straight, hands on the knees.</summary>
    static readonly Stance seat = new()
    {
        Y = -0.845f, Z = -0.12f, HipsLean = -6, Lean = 8, Nod = 3, Right = new(27, 13, 2, 45, -70, 0, 12), Left = new(27, 13, 2, 45, -70, 0, 12),
        RightFoot = new(-0.20f, 0.055f, 0.16f, 0, -66, 112), LeftFoot = new(0.20f, 0.035f, 0.24f, 0, -66, 112), Cape = 3, Train = 76, Hem = -0.8f, Settle = 0.01f,
    };

    /// <summary>
    /// Moves only Y, Lean and Nod, so the crossed legs and the arm angles stay just as seat has
    /// them. The centres 8 and 3 repeat the Lean and Nod of seat and must change with it, since
    /// SitDown ends and StandUp begins on seat. At time 0 the lean is about 7.5 and the nod about
    /// 2, near enough to seat for the clips to meet.
    /// </summary>
    public static Clip Sit(string name) => ClipMaker.Make(name, 5, true, time => seat with
    {
        Y = seat.Y + 0.002f * Breath(time, 5), Lean = 8 + 1.6f * Breath(time, 5, 0.05f), Nod = 3 + 1.4f * Breath(time, 5, 0.12f),
    });

    /// <summary>
    /// Keys shared by both directions: SitDown plays the list as it is, while StandUp picks out
    /// entries 2 and 1 by index, in that order and with times of its own. Adding or removing a key
    /// ahead of them would therefore change StandUp without any error. The key at 0.94 sinks to
    /// -0.855, a little below the -0.845 of seat, so that the body gives before it settles. The
    /// list copies still and seat, so both must be declared above it.
    /// </summary>
    static readonly (float Time, Stance Stance)[] down =
    [
        (0, still),
        (0.35f, still with { Y = -0.26f, Z = -0.03f, HipsLean = 16, Lean = 22, Nod = 18, Right = new(34, 16, 10, 30), Left = new(34, 16, 10, 30), RightFoot = new(-0.05f, 0, 0.10f, 10, 24, 30), LeftFoot = new(0.04f, 0, -0.04f, 14, 20, 30), Hem = 0.6f }),
        (0.72f, still with { Y = -0.66f, Z = -0.12f, HipsLean = 10, Lean = 20, Nod = 14, Right = new(26, 26, 10, 20), Left = new(26, 26, 10, 20), RightFoot = new(-0.14f, 0.03f, 0.16f, 12, -16, 76), LeftFoot = new(0.14f, 0.02f, 0.20f, 14, -16, 76), Hem = 0.9f }),
        (0.94f, seat with { Y = -0.855f, Lean = 14, Nod = 10 }),
        (1.20f, seat),
    ];

    /// <summary>
    /// The last key is at 1.20 seconds, which at the default rate makes 36 steps and 37 frames. As
    /// the clip does not loop, the extra frame falls exactly on seat, where Sit can take over.
    /// </summary>
    public static Clip SitDown(string name) => ClipMaker.Keys(name, down);

    /// <summary>The same way up, with a push at its start.</summary>
    public static Clip StandUp(string name) => ClipMaker.Keys(name,
    [
        (0, seat),
        (0.22f, seat with { Y = -0.80f, Z = -0.04f, HipsLean = 14, Lean = 30, Nod = 14, Right = new(30, 30, 10, 24), Left = new(30, 30, 10, 24) }),
        (0.52f, down[2].Stance with { Y = -0.56f, Lean = 30, HipsLean = 18 }),
        (0.82f, down[1].Stance),
        (1.15f, still),
    ]);

    /// <summary>Astride a mount; the hips stay where they are, the saddle carries them.</summary>
    public static Clip Ride(string name) => ClipMaker.Make(name, 1.2f, true, time => new Stance
    {
        Y = 0.012f * Breath(time, 0.6f), HipsLean = -4, Lean = 6 + 2 * Breath(time, 0.6f, 0.1f), Right = new(34, 10, 20, 62, 20), Left = new(34, 10, 20, 62, 20),
        RightFoot = new(0.26f, 0.32f, 0.12f, -8, 12, 42), LeftFoot = new(-0.26f, 0.32f, 0.12f, -8, 12, 42), Cape = 10 + 3 * Breath(time, 0.6f, 0.2f), Hem = 1,
    });

    /// <summary>A hand raised, and moved from side to side.</summary>
    public static Clip Wave(string name)
    {
        // The arm raised to the side, with the weight and head set for the whole gesture. The keys
        // below change only Bend, between 56 and 106 around the 84 given here, so the forearm
        // swings while the upper arm stays put. They copy up.Right for that reason: a new arm
        // stance would lose the other angles.
        var up = still with { Tilt = -3, Twist = 4, Nod = -2, Cock = 5, Right = new(0, 84, -90, 84, 30) };
        return ClipMaker.Keys(name,
        [
            (0, still), (0.38f, up), (0.60f, up with { Right = up.Right with { Bend = 56 } }), (0.86f, up with { Right = up.Right with { Bend = 106 } }),
            (1.12f, up with { Right = up.Right with { Bend = 56 } }), (1.38f, up with { Right = up.Right with { Bend = 106 } }), (1.62f, up with { Right = up.Right with { Bend = 70 } }), (2.10f, still),
        ]);
    }

    /// <summary>A pick swung with both hands, again and again.</summary>
    public static Clip Mine(string name)
    {
        // Both the first and the last key, and they must stay equal: a loop leaves out the frame
        // at its end, so 1.30 seconds become 39 frames, the last at about 1.27, and the next one
        // shown is frame 0. Blow is not used since it neither loops nor keeps the default rate;
        // the event is given directly instead. At 0.66 it comes just before the pick is down at
        // 0.68, once in each round, and has to move along with that key.
        var ready = guard with { HipsTwist = 6, Twist = 2, Lean = 10, Nod = 12, Right = new(52, 4, 20, 40, 10), Left = new(56, 4, 28, 50, 10) };
        return ClipMaker.Keys(name,
        [
            (0, ready),
            (0.42f, ready with { Y = -0.03f, Lean = -10, Nod = 2, Right = new(150, 10, 10, 80), Left = new(146, 10, 16, 86), Cape = 6 }),
            (0.52f, ready with { Y = -0.03f, Lean = -12, Nod = 4, Right = new(156, 10, 10, 90), Left = new(152, 10, 16, 94), Cape = 6 }),
            (0.68f, ready with { Y = -0.14f, Lean = 32, Nod = 26, Right = new(62, 2, 20, 14, 10), Left = new(62, 2, 28, 24, 10), Cape = 12 }),
            (0.80f, ready with { Y = -0.13f, Lean = 30, Nod = 24, Right = new(66, 2, 20, 20, 10), Left = new(66, 2, 28, 30, 10) }),
            (1.30f, ready),
        ], loops: true, events: [new(0.66f, "OnOndaraAnimEvent", "attack")]);
    }
}
