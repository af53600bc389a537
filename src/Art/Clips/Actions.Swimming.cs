namespace Diya.Art;

// Keeping afloat.
static partial class Actions
{
    /// <summary>Upright in the water, the arms sculling and the feet treading.</summary>
    public static Clip Tread(string name) => Paddle(name, 2, lean: 10, reach: 0.5f);

    /// <summary>Leaning into the water, the arms sweeping from ahead to the sides.</summary>
    public static Clip Swim(string name) => Paddle(name, 1.3f, lean: 48, reach: 1);

    static Clip Paddle(string name, float seconds, float lean, float reach) => ClipMaker.Make(name, seconds, true, time =>
    {
        float Stroke(float late) => reach * Breath(time, seconds, late);
        float Kick(float late) => Breath(time, seconds / 2, late);
        var arm = new ArmStance(56 + lean * 1.2f, 6, 60, 38 - 30 * Stroke(0.3f), 20, 0, 34 + 38 * Stroke(0));
        FootStance Foot(float late) =>
            new(0, 0.16f + lean * 0.006f + 0.09f * Kick(late), -lean * 0.012f + 0.07f * Kick(late + 0.25f), 40 + lean);
        return new Stance
        {
            Y = 0.025f * Breath(time, seconds, 0.1f), HipsLean = lean, Lean = 2, Nod = -4,
            Right = arm, Left = arm, RightFoot = Foot(0), LeftFoot = Foot(0.5f), Cape = 16 + lean * 0.8f, Hem = 0.8f,
        };
    });
}
