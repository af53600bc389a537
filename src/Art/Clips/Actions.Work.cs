namespace Diya.Art;

// Work on veins and plants. The game sounds each at a fixed share of its clip, so that is where the blow or the touch has to fall.
static partial class Actions
{
    /// <summary>Played at 0.55 of its speed: a slow lift, a quick fall that lands at 0.48, and the recoil.</summary>
    public static Clip Quarry(string name)
    {
        const float Length = 0.8f, Lands = 0.48f * Length;
        // The right arm is carried to the middle, where the left hand reaches the shaft; the back turns against it, so that the blow goes ahead.
        const float In = -20;
        var ready = guard with
        {
            HipsTwist = 8, Twist = 10, Lean = 12, Nod = 12, Haft = -0.11f, Right = new(40, 2, 8, 44, 0, -24, In), Left = new(20, 24),
        };
        var struck = ready with { Y = -0.15f, Z = 0.04f, Lean = 34, Nod = 24, Right = new(58, 0, 4, 12, 0, -58, In), Left = new(30, 24), Cape = 14 };
        var raised = ready with { Y = -0.03f, Lean = -10, Nod = 2, Right = new(144, 4, 26, 80, Out: In), Left = new(110, 0, Out: 30), Cape = 6 };
        return ClipMaker.Keys(name,
        [
            (0, ready),
            (0.22f, raised),
            (0.30f, raised with { Y = -0.02f, Lean = -13, Nod = 4, Right = new(152, 4, 26, 92, Out: In) }),
            (Lands, struck),
            (Lands + 0.05f, struck with { Y = -0.13f, Lean = 30, Right = new(60, 0, 4, 18, 0, -52, In) }),
            (0.56f, struck with { Y = -0.12f, Lean = 27, Right = new(54, 0, 4, 18, 0, -55, In), Cape = 5 }),
            (Length, ready),
        ], loops: true, rate: 62.5f);
    }

    /// <summary>Crouched throughout: the right hand reaches down at a quarter, pulls, and lays what it got into the left.</summary>
    public static Clip Gather(string name)
    {
        var crouch = guard with
        {
            Y = -0.42f, Z = -0.08f, HipsTwist = 0, HipsLean = 26, Twist = 0, Lean = 22, Nod = 30, Hem = 0.6f,
            Right = new(48, 10, 16, 60), Left = new(44, 8, 34, 84, 40),
            RightFoot = new(0.06f, 0, -0.2f, 30, 14, 16), LeftFoot = new(-0.05f, 0, 0.2f, 0, 10, 16),
        };
        var reach = crouch with { Y = -0.46f, Lean = 34, Twist = -12, Nod = 38, Right = new(78, 6, 10, 10, 0, 20) };
        return ClipMaker.Keys(name,
        [
            (0, crouch),
            (0.375f, reach),
            (0.55f, reach with { Right = new(72, 6, 10, 22, 30) }),
            (0.8f, crouch with { Lean = 16, Twist = 6, Right = new(46, 14, 10, 84, 30) }),
            (1.15f, crouch with { Twist = -6, Right = new(46, 4, 38, 80, 10) }),
            (1.5f, crouch),
        ], loops: true);
    }

    /// <summary>Both hands on the trunk: a heave at a quarter, smaller ones after it, and a look up at what may fall.</summary>
    public static Clip Shake(string name)
    {
        var holding = guard with
        {
            HipsTwist = 4, Twist = 0, Z = 0.06f, Lean = 12, Nod = -4, Right = new(78, 12, 20, 44, 0, 40), Left = new(78, 12, 20, 44, 0, 40),
        };
        var back = holding with
        {
            Z = -0.06f, Y = -0.1f, Lean = -4, Nod = -10, Right = new(78, 10, 20, 14, 0, 30), Left = new(78, 10, 20, 14, 0, 30),
        };
        var heave = holding with
        {
            Z = 0.17f, Y = -0.13f, Lean = 26, Nod = 8, Right = new(96, 14, 20, 26, 0, 50), Left = new(96, 14, 20, 26, 0, 50), Cape = 14,
        };
        return ClipMaker.Keys(name,
        [
            (0, holding), (0.5f, holding with { Nod = -30 }), (1.05f, back), (1.25f, heave),
            (1.55f, back), (1.8f, heave), (2.1f, back), (2.35f, heave),
            (2.7f, back), (3f, heave), (3.4f, holding), (3.9f, back with { Nod = -38 }),
            (4.5f, holding with { Nod = -34, Look = 14 }), (5, holding),
        ], loops: true, rate: 20);
    }
}
