namespace Diya.Art;

// The gestures of skills. Most land their blow a good third of the way in, so that one skill has the same time with every weapon.
static partial class Actions
{
    static Stance Braced => guard with { Y = -0.115f, Z = -0.04f, HipsTwist = 28, Twist = 18, Lean = 8, Right = new(60, 18, 0, 96, 4, 0, 24) };

    static Stance Aloft => guard with
    {
        Y = -0.020f, HipsTwist = 2, Twist = 0, Lean = -12, Nod = -22, Right = new(156, 30, 0, 14, 30), Left = new(156, 30, 0, 14, 30), Cape = 20,
    };

    static Stance Loosed => BowDrawn with { Twist = 36, Right = new(86, 0, 70, 112, 0, 0, 76), Cape = 12 };

    static Stance BowDrawn => BowReady with
    {
        Y = -0.075f, HipsTwist = 38, Twist = 32, Lean = 0, Left = new(88, 0, 0, 4, 0, 0, 68), Right = new(88, 0, 84, 142, 0, 0, 46),
    };

    /// <summary>Sinks into the knees, the weapon drawn back.</summary>
    public static Clip Brace(string name) => ClipMaker.Keys(name, [(0, guard), (0.22f, Braced), (0.30f, Braced)]);

    /// <summary>Wound up to one side and all the way around to the other, both arms flung out.</summary>
    public static Clip Sweep(string name)
    {
        var low = guard with { Y = -0.170f, Lean = 12, Cape = 30 };
        return Blow(name, 0.26f,
        [
            (0, Braced),
            (0.14f, low with { HipsTwist = 52, Twist = 56, Right = new(80, 10, 0, 30, 0, 0, 84), Left = new(70, 10, 30, 90, 0, 0, -40), Cape = 8 }),
            (0.26f, low with { HipsTwist = 0, Twist = -4, Right = new(88, 6, 0, 4, 0, -10, 30), Left = new(80, 6, 0, 10, 0, 0, 70) }),
            (0.38f, low with { HipsTwist = -44, Twist = -58, Right = new(82, 4, 20, 16, 0, 0, -50), Left = new(70, 10, 0, 20, 0, 0, 90) }),
            (0.50f, low with { HipsTwist = -36, Twist = -48, Right = new(66, 4, 24, 40, 0, 0, -46), Left = new(40, 20, 0, 50, 0, 0, 50) }),
            (0.72f, guard),
        ]);
    }

    /// <summary>The rear knee comes up, and the sole goes out.</summary>
    public static Clip Kick(string name)
    {
        var poised = Boxing with
        {
            Y = -0.050f, Z = 0.10f, HipsTwist = 0, Twist = 4, Lean = -4, RightFoot = new(0.02f, 0.48f, 0.30f, 20, 6, 6), Hem = 1,
        };
        var stretched = poised with { HipsLean = -16, HipsTwist = -18, Lean = -10, RightFoot = new(-0.04f, 0.86f, 0.92f, -50, 4, 4), Cape = 20 };
        return Blow(name, 0.26f, [(0, Boxing), (0.16f, poised), (0.26f, stretched), (0.34f, stretched), (0.50f, poised), (0.72f, guard)]);
    }

    /// <summary>Throws something that was gathered between the hands. It leaves at once, since it has its flight still before it.</summary>
    public static Clip Hurl(string name)
    {
        var thrown = guard with
        {
            Y = -0.125f, Z = 0.11f, HipsTwist = 0, Twist = 0, Lean = 16, Right = new(90, 4, 16, 8, 30, 40), Left = new(90, 4, 16, 8, 30, 40),
            RightFoot = guard.RightFoot with { Heel = 32 }, Cape = 26,
        };
        return Blow(name, 0.07f, [(0, gather), (0.09f, thrown), (0.38f, thrown with { Z = 0.09f, Lean = 12, Cape = 14 }), (0.70f, guard)]);
    }

    /// <summary>Both arms to the sky.</summary>
    public static Clip Invoke(string name) => Blow(name, 0.26f,
        [(0, gather), (0.10f, gather with { Y = -0.140f, Lean = 10 }), (0.26f, Aloft), (0.46f, Aloft with { Lean = -9, Cape = 12 }), (0.72f, guard)]);

    public static Clip BowDraw(string name) => ClipMaker.Keys(name,
    [
        (0, BowReady),
        (0.14f, BowDrawn with { Twist = 14, Left = new(84, 0, 0, 20, 0, -10, 50), Right = new(84, 0, 70, 44, 0, 0, -42) }),
        (0.32f, BowDrawn),
        (0.42f, BowDrawn),
    ]);

    /// <summary>The string at the cheek, and a slight tremor in the arm.</summary>
    public static Clip BowHold(string name) => ClipMaker.Make(name, 1, true, time => BowDrawn with
    {
        Y = BowDrawn.Y + 0.004f * Breath(time, 1), Right = BowDrawn.Right with { Out = 46 + Breath(time, 0.25f) },
    });

    public static Clip BowLoose(string name) =>
        Blow(name, 0.05f, [(0, BowDrawn), (0.08f, Loosed), (0.34f, Loosed with { Cape = 6 }), (0.70f, BowReady)]);
}
