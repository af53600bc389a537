using static System.MathF;

namespace Diya.Art;

/// <summary>
/// Walking and running, worked out from the feet: while one stands it moves back below the body at just the ground speed, so it never slides.
/// </summary>
static class Gaits
{
    /// <summary>What tells one gait from another. Shares are of a whole stride, that is of two steps.</summary>
    sealed record Gait(float Speed, float Stride)
    {
        /// <summary>How long a foot stands.</summary>
        public float Stands { get; init; }
        /// <summary>How far ahead of the hips a foot comes down.</summary>
        public float Reach { get; init; }
        public float Lift { get; init; }
        /// <summary>Toes up at the landing, heel up at the leaving.</summary>
        public float Land { get; init; }
        public float Leave { get; init; }
        public float Seconds => Stride / Abs(Speed);
    }

    static readonly Gait walk = new(2, 1.62f) { Stands = 0.60f, Reach = 0.44f, Lift = 0.055f, Land = -20, Leave = 42 };
    static readonly Gait run = new(5, 2.95f) { Stands = 0.34f, Reach = 0.36f, Lift = 0.30f, Land = -6, Leave = 48 };
    static readonly Gait back = new(-1.5f, 1.05f) { Stands = 0.62f, Reach = -0.30f, Lift = 0.05f, Land = 24, Leave = -10 };

    /// <summary>A foot at a share of its stride; 0 is where it comes down.</summary>
    static FootStance Foot(Gait gait, float at, float in_)
    {
        at = Maths.Repeat(at, 1);
        var way = gait.Stride * gait.Stands;
        var forward = gait.Speed > 0 ? 1 : -1;
        float Stand(float share) => gait.Reach - forward * way * share;
        if (at < gait.Stands)
        {
            // The sole rolls down, rests, and rolls up from its other end.
            var share = at / gait.Stands;
            var heel = share < 0.2f ? gait.Land * (1 - Ease(share / 0.2f)) : gait.Leave * Pow(Maths.Clamp01((share - 0.52f) / 0.48f), 1.6f);
            return new(-in_, 0, Stand(share), heel, 5, 4);
        }
        // In the air it leaves and lands at the speed of the ground: an arc with slopes given at both ends.
        var air = (at - gait.Stands) / (1 - gait.Stands);
        float from = Stand(1), to = Stand(0), slope = -forward * way / gait.Stands * (1 - gait.Stands);
        float t = air, t2 = t * t, t3 = t2 * t;
        var z = (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * slope + (3 * t2 - 2 * t3) * to + (t3 - t2) * slope;
        var high = gait.Lift * Pow(Sin(PI * Pow(air, gait == run ? 0.72f : 0.85f)), gait == run ? 1.2f : 1.5f);
        var turn = gait.Leave + (gait.Land - gait.Leave) * Ease(Maths.Clamp01(air * (gait == run ? 1.05f : 1.35f)));
        if (gait == run) turn += 34 * Sin(PI * Pow(air, 0.6f));
        return new(-in_, high, z, turn, 5, 4);
    }

    static float Ease(float share) => share * share * (3 - 2 * share);

    /// <summary>A wave that is highest at a share of the stride, once or twice in it.</summary>
    static float Wave(float at, float highest, int times = 1) => Cos((at - highest) * Tau * times);

    public static Clip Walk(string name) => ClipMaker.Make(name, walk.Seconds, true, time =>
    {
        // The right foot comes down at 0, the left at a half; the body is highest while it passes over the standing leg.
        var at = time / walk.Seconds;
        var swing = Wave(at, 0.02f);
        return new Stance
        {
            X = 0.020f * Wave(at, 0.32f), Y = -0.040f + 0.019f * Wave(at, 0.31f, 2), Z = 0.008f * Wave(at, 0.15f, 2),
            HipsLean = 2, HipsTwist = -7 * swing, HipsTilt = 3.5f * Wave(at, 0.85f),
            Lean = 2.5f, Twist = 13 * swing, Tilt = -3.5f * Wave(at, 0.85f), Nod = 1 + 1.2f * Wave(at, 0.1f, 2), Look = 1.2f * swing,
            Right = new(3 - 23 * Wave(at, 0.03f), 9, 8, 22 - 12 * Wave(at, 0.08f), 10), Left = new(3 + 23 * Wave(at, 0.03f), 9, 8, 22 + 12 * Wave(at, 0.08f), 10),
            RightFoot = Foot(walk, at, 0.028f), LeftFoot = Foot(walk, at + 0.5f, -0.028f), Cape = 9 + 3 * Wave(at, 0.2f, 2),
        };
    }, [new(walk.Seconds * 0.03f, "OnStep", "Right"), new(walk.Seconds * 0.53f, "OnStep", "Left")], 60, walk.Speed);

    public static Clip Run(string name) => ClipMaker.Make(name, run.Seconds, true, time =>
    {
        // Lowest on the standing leg, highest in the air between two steps.
        var at = time / run.Seconds;
        var swing = Wave(at, 0.97f);
        return new Stance
        {
            X = 0.010f * Wave(at, 0.17f), Y = -0.052f + 0.038f * Wave(at, 0.42f, 2), Z = 0.02f,
            HipsLean = 7, HipsTwist = -9 * swing, HipsTilt = 4 * Wave(at, 0.67f),
            Lean = 9, Twist = 19 * swing, Tilt = -4 * Wave(at, 0.67f), Nod = 3 + 1.5f * Wave(at, 0.2f, 2), Look = 1.5f * swing,
            Right = new(0 - 42 * swing, 12, 14, 86 - 14 * swing, 16), Left = new(0 + 42 * swing, 12, 14, 86 + 14 * swing, 16),
            RightFoot = Foot(run, at, 0.050f), LeftFoot = Foot(run, at + 0.5f, -0.050f), Cape = 21 + 4 * Wave(at, 0.3f, 2), Hem = 0.55f,
        };
    }, [new(run.Seconds * 0.03f, "OnStep", "Right"), new(run.Seconds * 0.53f, "OnStep", "Left")], 60, run.Speed);

    public static Clip Back(string name) => ClipMaker.Make(name, back.Seconds, true, time =>
    {
        var at = time / back.Seconds;
        var swing = Wave(at, 0.02f);
        return new Stance
        {
            X = 0.022f * Wave(at, 0.32f), Y = -0.045f + 0.012f * Wave(at, 0.31f, 2), Z = -0.01f,
            HipsLean = 3, HipsTwist = 5 * swing, HipsTilt = 2.5f * Wave(at, 0.85f),
            Lean = 5, Twist = -9 * swing, Tilt = -2.5f * Wave(at, 0.85f), Nod = 2,
            Right = new(14 + 9 * swing, 16, 18, 52, 14), Left = new(14 - 9 * swing, 16, 18, 52, 14),
            RightFoot = Foot(back, at, 0.01f), LeftFoot = Foot(back, at + 0.5f, -0.01f), Cape = 2,
        };
    }, [new(back.Seconds * 0.03f, "OnStep", "Right"), new(back.Seconds * 0.53f, "OnStep", "Left")], 60, back.Speed);
}
