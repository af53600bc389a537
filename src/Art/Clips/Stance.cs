namespace Diya.Art;

/// <summary>
/// How an arm is held, in degrees from hanging straight down: swung forwards and up, spread away from the body, turned about its own length
/// (inwards), bent at the elbow, the hand rolled and bent; then the whole arm carried outwards around the body.
/// </summary>
public record struct ArmStance(float Swing = 0, float Spread = 6, float Turn = 0, float Bend = 12, float Roll = 0, float Wrist = 0, float Out = 0);

/// <summary>
/// Where a foot stands, in metres from its place at rest, how far its heel is raised (below 0: its toes), where it points, and how far the
/// knee looks outwards.
/// </summary>
public record struct FootStance(float X = 0, float Y = 0, float Z = 0, float Heel = 0, float Out = 8, float Knee = 6);

/// <summary>
/// A pose as one thinks of it: feet on the ground, hips above them, a back that leans and twists, a head that looks somewhere. Angles are degrees:
/// leaning is forwards, twisting to the right, tilting to the right.
/// </summary>
public record struct Stance
{
    public Stance() { }

    /// <summary>The hips' way from their place at rest.</summary>
    public float X = 0, Y = -0.012f, Z = 0;
    public float HipsLean = 0, HipsTwist = 0, HipsTilt = 0;
    /// <summary>Shared by the back above the hips.</summary>
    public float Lean = 0, Twist = 0, Tilt = 0;
    /// <summary>Where the head looks, whatever the back does.</summary>
    public float Nod = 0, Look = 0, Cock = 0;
    public ArmStance Right = new(0), Left = new(0);
    /// <summary>
    /// Where the left hand holds the right one's shaft, in metres towards its head. <see cref="Left"/> then only points the elbow. 0 leaves it free.
    /// </summary>
    public float Haft = 0;
    public FootStance RightFoot = new(0), LeftFoot = new(0);
    /// <summary>How far the cape flies, and how much more its lower half does.</summary>
    public float Cape = 3, Train = 0;
    /// <summary>
    /// How much a skirt's hem follows the shins, below 0 how far it spreads away from them, and how far it settles to the ground around
    /// those who lie or sit.
    /// </summary>
    public float Hem = 0.35f, Settle = 0;

    /// <summary>
    /// The stance between keys at a time. It eases through them and never swings past one, so that a foot that stands in two keys stands
    /// between them too.
    /// </summary>
    public static Stance Between((float Time, Stance Stance)[] keys, float time)
    {
        if (time <= keys[0].Time) return keys[0].Stance;
        if (time >= keys[^1].Time) return keys[^1].Stance;
        var next = Array.FindIndex(keys, key => key.Time > time);
        var mixed = new Stance();
        var into = Numbers.In(ref mixed);
        for (var i = 0; i < into.Length; i++)
        {
            float Value(int key) => Numbers.In(ref keys[key].Stance)[i];
            float Rise(int key) => (Value(key + 1) - Value(key)) / (keys[key + 1].Time - keys[key].Time);
            float Slope(int key)
            {
                if (key == 0 || key == keys.Length - 1) return 0;
                float before = Rise(key - 1), after = Rise(key);
                return before * after <= 0 ? 0 : 2 * before * after / (before + after);
            }
            var length = keys[next].Time - keys[next - 1].Time;
            float t = (time - keys[next - 1].Time) / length, t2 = t * t, t3 = t2 * t;
            into[i] = (2 * t3 - 3 * t2 + 1) * Value(next - 1) + (t3 - 2 * t2 + t) * Slope(next - 1) * length
                + (3 * t2 - 2 * t3) * Value(next) + (t3 - t2) * Slope(next) * length;
        }
        return mixed;
    }

    /// <summary>The same with left and right exchanged.</summary>
    public readonly Stance Mirrored => this with
    {
        X = -X, HipsTwist = -HipsTwist, HipsTilt = -HipsTilt, Twist = -Twist, Tilt = -Tilt, Look = -Look, Cock = -Cock,
        Right = Left, Left = Right, RightFoot = LeftFoot with { X = -LeftFoot.X }, LeftFoot = RightFoot with { X = -RightFoot.X },
    };
}
