/*
 * Builds gestures as clips from a few stances set at times in seconds. Each stance is a copy of a
 * shared one, mostly still or guard, with some values replaced, so whatever is not named comes
 * from there and a change to the shared stance reaches these clips too. The same stance at two
 * keys in a row is a pause. Apart from Rest, which plays the shared keys in down, the clips start
 * and end in still, so they join on to standing.
 */
namespace Diya.Art;

// What people say without words.
static partial class Actions
{
    /// <summary>Palms together before the breast, and a bow from the hips.</summary>
    public static Clip Bow(string name)
    {
        var palms = new ArmStance(22, 8, 52, 118, 10);
        var upright = still with { X = 0, HipsTilt = 0, Tilt = 0, Right = palms, Left = palms };
        // Built on upright, so the palms stay together through the bow; it is held from 0.9 to
        // 1.25.
        var bowed = upright with { Y = -0.03f, Z = -0.07f, HipsLean = 22, Lean = 22, Nod = 46, Cape = 0 };
        return ClipMaker.Keys(name, [(0, still), (0.4f, upright), (0.9f, bowed), (1.25f, bowed), (1.7f, upright), (2.1f, still)]);
    }

    /// <summary>Knees out, one arm over the head and one heel stamping, to each side in turn.</summary>
    public static Clip Dance(string name)
    {
        var low = still with
        {
            X = 0, Y = -0.17f, HipsTilt = 0, Tilt = 0, Cape = 10,
            Right = new(0, 72, 60, 100, 20), Left = new(0, 72, 60, 100, 20),
            RightFoot = new(0.06f, 0, 0, 0, 42, 44), LeftFoot = new(-0.06f, 0, 0, 0, 42, 44),
        };
        var right = low with
        {
            X = -0.06f, Y = -0.09f, HipsTilt = -8, Tilt = 18, Look = 28, Cock = 10, Cape = 16,
            Right = new(0, 84, -20, 14, 20, -40), Left = new(0, 142, -90, 62, 20, -30),
            RightFoot = new(0.16f, 0.16f, 0.12f, -20, 48, 52),
        };
        // Only one side is written out; changes to right carry over to this one.
        var left = right.Mirrored;
        Stance[] steps = [still, low, right, low, left, low, right, low, left, low, still];
        // The place in the list sets the time: eleven stances, 0.36 apart, end at 3.6. Adding a
        // step lengthens the dance.
        return ClipMaker.Keys(name, [.. steps.Select((stance, beat) => (0.36f * beat, stance))]);
    }

    /// <summary>Chin up, a fist on the hip, and a hand that says "come on, then".</summary>
    public static Clip Provoke(string name)
    {
        var open = still with
        {
            HipsTwist = -10, Twist = -14, Lean = -8, Nod = -12, Cock = 7, Right = new(62, 12, 0, 22, -80), Left = new(-22, 42, 70, 92),
        };
        var beckons = open with { Nod = -16, Right = new(56, 12, 0, 92, -80, 30) };
        // Two beckons, at 0.65 and 1.15, with the open hand between them; without that key the arm
        // would not swing back.
        return ClipMaker.Keys(name, [(0, still), (0.4f, open), (0.65f, beckons), (0.9f, open), (1.15f, beckons), (1.5f, beckons), (2, still)]);
    }

    /// <summary>A look back at the others, and the arm thrown forward with a step.</summary>
    public static Clip Charge(string name)
    {
        var calls = guard with { Y = -0.03f, Twist = 26, Lean = -8, Look = 60, Right = new(164, 16, 0, 30), Left = new(4, 16, 14, 30) };
        var leads = guard with
        {
            Y = -0.15f, Z = 0.14f, HipsTwist = -6, Twist = -16, Lean = 18, Nod = -4, Cape = 22,
            Right = new(116, 6, 0, 4), Left = new(-34, 18, 10, 40), LeftFoot = new(-0.03f, 0, 0.38f, 0, 6, 8),
        };
        // The last pose is held for 0.55 while only the cape sinks, from 22 to 10.
        return ClipMaker.Keys(name, [(0, still), (0.4f, calls), (0.75f, calls), (1, leads), (1.55f, leads with { Cape = 10 }), (2.1f, still)]);
    }

    /// <summary>
    /// The arm comes up bent at 0.22, is stretched by 0.45 and stays so until 1.3.
    /// </summary>
    public static Clip Point(string name)
    {
        var points = still with { Twist = -12, Lean = 4, Right = new(92, 4, 0, 4) };
        return ClipMaker.Keys(name, [(0, still), (0.22f, points with { Right = new(60, 6, 0, 90) }), (0.45f, points), (1.3f, points), (1.8f, still)]);
    }

    /// <summary>The hands weigh one thing against another.</summary>
    public static Clip Talk(string name)
    {
        var one = still with { Twist = 5, Nod = 4, Cock = 5, Right = new(24, 16, -26, 84, -60), Left = new(8, 10, 10, 44) };
        // The arms change places and Twist and Cock change sign; hips and feet stay as in still.
        var other = one with { Twist = -5, Cock = -5, Right = one.Left, Left = one.Right };
        var both = still with { Nod = -4, Right = new(18, 20, -38, 78, -70), Left = new(18, 20, -38, 78, -70) };
        return ClipMaker.Keys(name, [(0, still), (0.45f, one), (1, other), (1.5f, one), (2, both), (2.4f, both), (3, still)]);
    }

    public static Clip Pushups(string name)
    {
        var toes = new FootStance(0, 0, -0.98f, 70, 0, 0);
        var crouch = still with { Y = -0.52f, Z = -0.1f, HipsLean = 40, Lean = 36, Nod = 50, Right = new(76, 12, 0, 12), Left = new(76, 12, 0, 12) };
        // The arms are those of crouch, so the hands keep their pose while the feet go back.
        var high = crouch with
        {
            X = 0, Y = -0.55f, Z = 0, HipsLean = 70, HipsTilt = 0, Lean = 2, Tilt = 0, Nod = 55, Cape = 0, Hem = 0.8f,
            RightFoot = toes, LeftFoot = toes,
        };
        var low = high with { Y = -0.72f, Z = 0.05f, HipsLean = 82, Nod = 65, Right = new(8, 34, 0, 104), Left = new(8, 34, 0, 104) };
        Stance[] steps = [still, crouch, high, low, high, low, high, low, high, crouch, still];
        // Three dips, at 1.44, 2.4 and 3.36, in 4.8 altogether.
        return ClipMaker.Keys(name, [.. steps.Select((stance, beat) => (0.48f * beat, stance))]);
    }

    /// <summary>Sits down for a breath or two, and gets up again.</summary>
    public static Clip Rest(string name)
    {
        const float Seconds = 6;
        // Getting up is sitting down played backwards: a key at 0.5 returns at 5.5. The last key
        // of down must come before 3, half of Seconds, or the two halves would overlap; the time
        // between it and its twin is the rest itself.
        return ClipMaker.Keys(name, [.. down, .. down.Reverse().Select(key => (Seconds - key.Time, key.Stance))]);
    }
}
