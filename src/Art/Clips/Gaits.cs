using static System.MathF;

namespace Diya.Art;

/// <summary>
/// Walking and running, worked out from the feet: while one stands it moves back below the body at just the ground speed, so it never slides.
/// </summary>
static class Gaits
{
    /// <summary>One way of walking or running. Shares are of a whole stride, that is of two steps.</summary>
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
        /// <summary>How far the heel flies up behind.</summary>
        public float Kick { get; init; }
        public float Seconds => Stride / Abs(Speed);

        /// <summary>The same way to go at another speed: faster means longer strides as well as more of them.</summary>
        public Gait At(float speed)
        {
            var longer = Sqrt(speed / Speed);
            return this with { Speed = speed, Stride = Stride * longer, Reach = Reach * longer };
        }
    }

    static readonly Gait walking = new(2, 1.62f) { Stands = 0.60f, Reach = 0.44f, Lift = 0.055f, Land = -20, Leave = 42 };
    static readonly Gait running = new(5, 2.95f) { Stands = 0.34f, Reach = 0.36f, Lift = 0.30f, Land = -6, Leave = 48, Kick = 34 };
    static readonly Gait backwards = new(-1.5f, 1.05f) { Stands = 0.62f, Reach = -0.30f, Lift = 0.05f, Land = 24, Leave = -10 };

    /// <summary>A foot at a share of its stride; 0 is where it comes down.</summary>
    static FootStance Foot(Gait gait, float at, float inwards)
    {
        at = Maths.Repeat(at, 1);
        var way = gait.Stride * gait.Stands * Sign(gait.Speed);
        if (at < gait.Stands)
        {
            // The sole rolls down, rests, and rolls up from its other end.
            var share = at / gait.Stands;
            var heel = share < 0.2f ? gait.Land * (1 - Ease(share / 0.2f)) : gait.Leave * Pow(Maths.Clamp01((share - 0.52f) / 0.48f), 1.6f);
            return new(-inwards, 0, gait.Reach - way * share, heel, 5, 4);
        }
        // In the air it leaves and lands at the speed of the ground: an arc whose slopes are given at both ends.
        var air = (at - gait.Stands) / (1 - gait.Stands);
        float from = gait.Reach - way, slope = -way / gait.Stands * (1 - gait.Stands), t2 = air * air, t3 = t2 * air;
        var z = (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + air) * slope + (3 * t2 - 2 * t3) * gait.Reach + (t3 - t2) * slope;
        var flies = gait.Kick > 0;
        var high = gait.Lift * Pow(Sin(PI * Pow(air, flies ? 0.72f : 0.85f)), flies ? 1.2f : 1.5f);
        var turn = gait.Leave + (gait.Land - gait.Leave) * Ease(Maths.Clamp01(air * (flies ? 1.05f : 1.35f))) + gait.Kick * Sin(PI * Pow(air, 0.6f));
        return new(-inwards, high, z, turn, 5, 4);
    }

    static float Ease(float share) => share * share * (3 - 2 * share);

    /// <summary>A wave that is highest at a share of the stride, once or twice in it.</summary>
    static float Wave(float at, float highest, int times = 1) => Cos((at - highest) * Tau * times);

    /// <summary>The right foot comes down at 0, the left at a half.</summary>
    static Clip Make(string name, Gait gait, float inwards, Func<float, Stance> body) => ClipMaker.Make(name, gait.Seconds, true, time =>
    {
        var at = time / gait.Seconds;
        return body(at) with { RightFoot = Foot(gait, at, inwards), LeftFoot = Foot(gait, at + 0.5f, -inwards) };
    }, rate: 60, groundSpeed: gait.Speed);

    /// <summary>The body is highest while it passes over the standing leg, and the arms swing against the legs.</summary>
    public static Clip Walk(string name, float speed = 2, bool armed = false) => Make(name, walking.At(speed), 0.028f, at =>
    {
        var swing = Wave(at, 0.02f);
        return new Stance
        {
            X = 0.020f * Wave(at, 0.32f), Y = -0.040f + 0.019f * Wave(at, 0.31f, 2), Z = 0.008f * Wave(at, 0.15f, 2),
            HipsLean = 2, HipsTwist = -7 * swing, HipsTilt = 3.5f * Wave(at, 0.85f),
            Lean = 2.5f, Twist = 13 * swing, Tilt = -3.5f * Wave(at, 0.85f), Nod = 1 + 1.2f * Wave(at, 0.1f, 2), Look = 1.2f * swing,
            Right = armed ? new(20 - 8 * swing, 16, 8, 66 - 4 * swing, 6) : new(3 - 23 * Wave(at, 0.03f), 9, 8, 22 - 12 * Wave(at, 0.08f), 10),
            Left = armed ? new(24 + 10 * swing, 12, 18, 56 + 6 * swing, 12) : new(3 + 23 * Wave(at, 0.03f), 9, 8, 22 + 12 * Wave(at, 0.08f), 10),
            Cape = 9 + 3 * Wave(at, 0.2f, 2),
        };
    });

    /// <summary>Lowest on the standing leg, highest in the air between two steps. Who is armed carries the weapon low and behind.</summary>
    public static Clip Run(string name, float speed = 5, bool armed = false) => Make(name, running.At(speed), 0.050f, at =>
    {
        var swing = Wave(at, 0.97f);
        return new Stance
        {
            X = 0.010f * Wave(at, 0.17f), Y = -0.052f + 0.038f * Wave(at, 0.42f, 2), Z = 0.02f,
            HipsLean = 7, HipsTwist = -9 * swing, HipsTilt = 4 * Wave(at, 0.67f),
            Lean = armed ? 13 : 9, Twist = 19 * swing, Tilt = -4 * Wave(at, 0.67f), Nod = 3 + 1.5f * Wave(at, 0.2f, 2), Look = 1.5f * swing,
            Right = armed ? new(-16 - 18 * swing, 30, -12, 34 - 8 * swing, -10) : new(-42 * swing, 12, 14, 86 - 14 * swing, 16),
            Left = new(42 * swing, 12, 14, 86 + 14 * swing, 16),
            Cape = 21 + 4 * Wave(at, 0.3f, 2), Hem = 0.55f,
        };
    });

    public static Clip Back(string name) => Make(name, backwards, 0.01f, at =>
    {
        var swing = Wave(at, 0.02f);
        return new Stance
        {
            X = 0.022f * Wave(at, 0.32f), Y = -0.045f + 0.012f * Wave(at, 0.31f, 2), Z = -0.01f,
            HipsLean = 3, HipsTwist = 5 * swing, HipsTilt = 2.5f * Wave(at, 0.85f), Lean = 5, Twist = -9 * swing,
            Tilt = -2.5f * Wave(at, 0.85f), Nod = 2,
            Right = new(14 + 9 * swing, 16, 18, 52, 14), Left = new(14 - 9 * swing, 16, 18, 52, 14), Cape = 2,
        };
    });

    /// <summary>For those who weigh tons: wide apart, rolling over each foot, fists swinging low.</summary>
    public static Clip Heavy(string name, float speed, float stride) => Make(name, new(speed, stride) { Stands = speed > 2 ? 0.52f : 0.66f,
        Reach = stride * 0.27f, Lift = 0.07f, Land = -10, Leave = 26 }, -0.02f, at =>
    {
        var swing = Wave(at, 0.02f);
        var hard = speed > 2 ? 1.5f : 1;
        return new Stance
        {
            X = 0.050f * Wave(at, 0.32f), Y = -0.075f + 0.022f * hard * Wave(at, 0.33f, 2), HipsLean = 3 * hard,
            HipsTwist = -8 * swing, HipsTilt = 4 * Wave(at, 0.85f),
            Lean = 10 * hard, Twist = 14 * swing, Tilt = 5 * Wave(at, 0.32f), Nod = 7 + 3 * Wave(at, 0.08f, 2),
            Right = new(12 - 22 * hard * Wave(at, 0.05f), 24, 14, 26 + 8 * hard, 6),
            Left = new(12 + 22 * hard * Wave(at, 0.05f), 24, 14, 26 + 8 * hard, 6),
        };
    });
}
