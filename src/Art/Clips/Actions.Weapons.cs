namespace Diya.Art;

// Fighting with anything but a sword. What a fist holds points ahead when swing, bend and wrist add up to the body's lean,
// and straight up when they are a quarter turn more.
static partial class Actions
{
    /// <summary>Fists before the chin.</summary>
    static Stance Boxing => guard with { Right = new(28, 10, 24, 118, 20), Left = new(44, 8, 22, 104, 20) };

    /// <summary>A straight blow of the leading hand.</summary>
    public static Clip Jab(string name) => Blow(name, 0.26f,
    [
        (0, Boxing),
        (0.16f, Boxing with { Y = -0.085f, Z = -0.03f, Twist = -4, Left = new(30, 12, 20, 124, 20) }),
        (0.27f, Jabbed),
        (0.36f, Jabbed with { Z = 0.06f }),
        (0.58f, Boxing),
        (0.74f, Boxing),
    ]);

    static Stance Jabbed => Boxing with
    {
        Y = -0.095f, Z = 0.07f, HipsTwist = 26, Twist = 20, Lean = 10, Left = new(98, 4, 10, 6, 70, 0, 40), Cape = 10,
    };

    /// <summary>The rear hand, with the hips behind it.</summary>
    public static Clip Cross(string name) => Blow(name, 0.32f,
    [
        (0, Boxing),
        (0.20f, Boxing with { Y = -0.090f, Z = -0.05f, HipsTwist = 30, Twist = 20, Lean = 2, Right = new(6, 22, 16, 124, 20) }),
        (0.33f, Crossed),
        (0.44f, Crossed with { Twist = -26 }),
        (0.70f, Boxing),
        (0.84f, Boxing),
    ]);

    static Stance Crossed => Boxing with
    {
        Y = -0.110f, Z = 0.09f, HipsTwist = -12, Twist = -22, Lean = 14, Right = new(102, 4, 10, 6, 70, 0, 28), Left = new(14, 16, 20, 120, 20),
        RightFoot = guard.RightFoot with { Heel = 34 }, Cape = 14,
    };

    /// <summary>The point is drawn back beside the hip and driven straight ahead: for a spear or a dagger.</summary>
    public static Clip Thrust(string name) => Blow(name, 0.36f, ThrustKeys(rise: 0));

    /// <summary>The same from low down, up at the throat.</summary>
    public static Clip RisingThrust(string name) => Blow(name, 0.36f, ThrustKeys(rise: 18));

    static (float, Stance)[] ThrustKeys(float rise)
    {
        var drawn = guard with
        {
            Y = -0.095f - rise * 0.003f, Z = -0.08f, HipsTwist = 30, Twist = 14, Lean = 2,
            Right = new(-40, 16, 0, 74, 0, -24 + rise, -40), Left = new(52, 8, 20, 46, 14),
        };
        var driven = guard with
        {
            Y = -0.140f, Z = 0.16f, HipsTwist = -8, Twist = -14, Lean = 14,
            Right = new(62 + rise, 4, 0, 8, 0, -52, 20), Left = new(-18, 24, 16, 60, 12),
            LeftFoot = guard.LeftFoot with { Z = 0.34f }, RightFoot = guard.RightFoot with { Heel = 34 }, Cape = 18,
        };
        return
        [
            (0, guard),
            (0.20f, drawn),
            (0.27f, drawn with { Z = -0.06f, LeftFoot = guard.LeftFoot with { Y = 0.05f, Z = 0.22f } }),
            (0.37f, driven),
            (0.52f, driven with { Z = 0.15f }),
            (0.72f, guard with { Z = 0.05f, Right = new(20, 12, 4, 56, 0, -24), LeftFoot = guard.LeftFoot with { Y = 0.04f, Z = 0.24f } }),
            (0.92f, guard),
        ];
    }

    /// <summary>A stab with the left hand, for the second of two blades.</summary>
    public static Clip LeftStab(string name)
    {
        var stabbed = Jabbed with { Right = guard.Right, Left = new(66, 4, 0, 8, 0, -56, 42) };
        return Blow(name, 0.28f,
        [
            (0, guard),
            (0.17f, guard with { Y = -0.090f, Z = -0.04f, HipsTwist = 4, Twist = -14, Left = new(-24, 18, 0, 76, 0, -36) }),
            (0.29f, stabbed),
            (0.42f, stabbed with { Z = 0.06f }),
            (0.78f, guard),
        ]);
    }

    /// <summary>The bow hangs ready in the left hand.</summary>
    static Stance BowReady => guard with { HipsTwist = 26, Twist = 10, Right = new(10, 12, 20, 52, 10), Left = new(26, 8, 6, 44, 0, 0, 24) };

    public static Clip BowGuard(string name) => ClipMaker.Make(name, 2.4f, true, time => BowReady with
    {
        Y = guard.Y + 0.007f * Breath(time, 2.4f), Lean = guard.Lean + 1.2f * Breath(time, 2.4f, 0.1f), Cape = 5 + Breath(time, 2.4f, 0.3f),
    });

    /// <summary>Side on: the bow comes up, the string goes back to the cheek, and the hand flies open behind it.</summary>
    public static Clip Shoot(string name)
    {
        var aimed = BowReady with { Y = -0.055f, HipsTwist = 38, Twist = 32, Lean = 0, Left = new(88, 0, 0, 4, 0, 0, 68) };
        var drawn = aimed with { Right = new(88, 0, 84, 142, 0, 0, 44) };
        return Blow(name, 0.62f,
        [
            (0, BowReady),
            (0.22f, aimed with { Twist = 14, Left = new(84, 0, 0, 20, 0, -10, 50), Right = new(84, 0, 70, 44, 0, 0, -42) }),
            (0.48f, drawn),
            (0.61f, drawn with { Right = drawn.Right with { Out = 48 } }),
            (0.68f, drawn with { Twist = 36, Right = new(86, 0, 70, 112, 0, 0, 76), Left = aimed.Left with { Out = 72, Wrist = -8 }, Cape = 9 }),
            (0.86f, drawn with { Twist = 34, Right = new(76, 0, 60, 104, 0, 0, 72), Left = aimed.Left with { Swing = 84, Out = 70 } }),
            (1.20f, BowReady),
        ]);
    }

    /// <summary>The staff is raised and its head brought down towards the foe.</summary>
    public static Clip Bolt(string name)
    {
        var held = still with { Right = new(20, 5, 0, 70, 0, 0, 42) };
        var raised = guard with
        {
            Y = -0.045f, Z = -0.05f, HipsTwist = 24, Twist = 16, Lean = -8, Right = new(52, 10, 0, 62, 0, 0, 10), Left = new(60, 10, 20, 50, 20),
        };
        var pointed = guard with
        {
            Y = -0.115f, Z = 0.10f, HipsTwist = -4, Twist = -14, Lean = 12, Right = new(74, 4, 0, 10, 0, -26, 18), Left = new(-10, 28, 16, 60, 12),
            RightFoot = guard.RightFoot with { Heel = 28 }, Cape = 22,
        };
        return Blow(name, 0.46f,
        [
            (0, held), (0.26f, raised), (0.35f, raised with { Lean = -10 }),
            (0.47f, pointed), (0.70f, pointed with { Cape = 12 }), (1.10f, held),
        ]);
    }
}
