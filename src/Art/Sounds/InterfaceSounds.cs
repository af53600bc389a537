/*
 * Holds a dictionary of recipes for interface events, each with a length, a peak and an action
 * that lays voices on a tape. Many take their pitches from the five-step scales of Score, while
 * noises and drums carry the touch. Gains count only against one another, because the finished
 * tape is scaled to the recipe's peak. Echo works on what the tape already holds, so it comes
 * after the last Add; a voice laid later would stay dry.
 */
using static Diya.Art.Sounds.Score;
using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>The sounds of buttons, windows, bags and altars.</summary>
static class InterfaceSounds
{
    /// <summary>
    /// The pitch sinks to 60 per cent of where it began, so 1500 ends near 900, and the strength
    /// peaks a quarter of the way in. A fixed seed gives the same rustle whenever the sound is
    /// made.
    /// </summary>
    static float[] Cloth(float seconds, float pitch, int seed) => Noise(seconds, share => pitch * (1 - share * 0.4f), Swell(0.25f), 1.4f, seed);

    public static readonly Dictionary<string, Recipe> All = new()
    {
        ["tick"] = new(0.12f, 0.35f, tape => tape.Add(Tongue(Morning(10), 0.12f)).Add(Noise(0.02f, _ => 3200, Burst(), 1.2f), 0, 0.25f)),
        ["confirm"] = new(0.8f, 0.5f, tape => tape.Add(Tongue(Morning(8), 0.5f)).Add(Tongue(Morning(10), 0.7f), 0.075, 0.9f).Echo(0.3f, 0.6f)),
        ["open"] = new(0.9f, 0.45f, tape => tape.Add(Cloth(0.3f, 1500, 3), 0, 0.35f)
            .Add(Tongue(Morning(5), 0.6f), 0.03, 0.7f).Add(Tongue(Morning(8), 0.7f), 0.11, 0.55f).Echo(0.35f, 0.7f)),
        ["close"] = new(0.7f, 0.4f, tape => tape.Add(Cloth(0.25f, 1100, 4), 0, 0.35f)
            .Add(Tongue(Morning(7), 0.5f), 0.02, 0.6f).Add(Tongue(Morning(5), 0.6f), 0.1, 0.6f).Echo(0.3f, 0.6f)),
        ["coin"] = new(0.7f, 0.45f, tape => tape.Add(Bell(2349, 0.5f)).Add(Bell(2794, 0.6f), 0.06, 0.8f).Add(Bell(3520, 0.35f), 0.13, 0.25f)),
        ["error"] = new(0.5f, 0.45f, tape => tape.Add(Tongue(233, 0.25f)).Add(Tongue(220, 0.4f), 0.12).Add(Drum(82, 0.3f), 0.12, 0.5f)),
        ["prompt"] = new(1.6f, 0.5f, tape => tape.Add(Bell(Morning(10), 1.4f), 0, 0.8f).Add(Bell(Morning(12), 1.2f), 0.16, 0.6f).Echo(0.4f)),
        ["gm_announcement"] = new(1.2f, 0.6f, tape => tape.Add(Bell(Morning(7), 1.1f)).Add(Bell(Morning(14), 0.9f), 0.12, 0.5f).Echo(0.3f)),
        ["destroy"] = new(0.9f, 0.55f, tape => tape.Add(Noise(0.5f, share => 2600 * (1 - share * 0.8f), Burst(0.01f), 1.3f, 5))
            .Add(Drum(95, 0.4f), 0, 0.9f).Add(Noise(0.5f, _ => 900, Burst(0.02f, 7), 0.9f, 6), 0.12, 0.4f).Echo(0.2f, 0.6f)),
        ["equipWeapon"] = new(0.8f, 0.5f, tape => tape.Add(Noise(0.3f, share => 2400 + share * 3000, Swell(0.7f), 0.35f, 7), 0, 0.35f)
            .Add(Struck(1290, 0.6f, (1, 1, 0.14f), (2.76f, 0.6f, 0.09f), (5.4f, 0.3f, 0.05f)), 0.14, 0.5f).Echo(0.25f, 0.6f)),
        ["equipArmor"] = new(0.6f, 0.5f, tape => tape.Add(Cloth(0.3f, 900, 8), 0, 0.6f)
            .Add(Struck(420, 0.3f, (1, 1, 0.04f), (2.3f, 0.5f, 0.03f)), 0.12, 0.6f).Add(Drum(130, 0.2f), 0.12, 0.5f)),
        ["equipJewel"] = new(0.9f, 0.4f, tape => tape.Add(Bell(1760, 0.6f), 0, 0.6f).Add(Bell(2637, 0.7f), 0.05, 0.4f).Echo(0.4f, 0.6f)),
        ["unequip"] = new(0.45f, 0.42f, tape => tape.Add(Cloth(0.3f, 1300, 9), 0, 0.6f).Add(Tongue(Morning(5), 0.3f), 0.08, 0.5f)),
        ["use"] = new(0.7f, 0.45f, tape => tape.Add(Glide(380, 760, 0.14f, 3), 0, 0.6f)
            .Add(Glide(420, 900, 0.12f, 3), 0.12, 0.5f).Add(Tongue(Morning(9), 0.4f), 0.2, 0.4f).Echo(0.25f, 0.6f)),
        ["move"] = new(0.2f, 0.32f, tape => tape.Add(Struck(310, 0.15f, (1, 1, 0.025f), (2.4f, 0.4f, 0.015f))).Add(Cloth(0.15f, 1500, 10), 0, 0.4f)),
        ["bagOpen"] = new(0.6f, 0.45f, tape =>
            tape.Add(Cloth(0.35f, 1000, 11)).Add(Struck(700, 0.2f, (1, 1, 0.03f), (2.7f, 0.5f, 0.02f)), 0.2, 0.35f)),
        ["altarOpen"] = new(3, 0.55f, tape => tape.Add(Bell(Evening(0), 2.8f)).Add(Pad(Evening(5), 2.6f, 0.8f), 0, 0.25f)
            .Add(Noise(1.4f, share => 500 + 900 * share, Swell(), 0.3f, 12), 0, 0.15f).Echo(0.6f, 1.4f)),
        ["altarClose"] = new(1.8f, 0.45f, tape => tape.Add(Bell(Evening(-2), 1.7f))
            .Add(Noise(0.7f, share => 1000 - 600 * share, Swell(0.2f), 0.4f, 13), 0, 0.15f).Echo(0.5f, 1.2f)),
        ["altarRite"] = new(3, 0.55f, tape =>
        {
            tape.Add(Pad(Evening(0), 3, 1), 0, 0.4f)
                .Add(Pad(Evening(3), 3, 1), 0, 0.3f).Add(Noise(2.8f, share => 700 + 2600 * share, Swell(0.8f), 0.25f, 14), 0, 0.2f);
            // Nine bells climb the scale, louder and from alternate sides, between 0.2 and 2.12
            // seconds. The last would ring until 3.12, so the three-second tape cuts it and the
            // closing fade softens the edge.
            for (var i = 0; i < 9; i++) tape.Add(Bell(Evening(5 + i), 1), 0.2 + i * 0.24, 0.15f + i * 0.03f, i % 2 == 0 ? -0.4f : 0.4f);
            tape.Echo(0.5f, 1.3f);
        }),
        ["altarSuccess"] = new(3.2f, 0.65f, tape =>
        {
            // In the morning scale these lie 12, 16, 19, 24 and 28 semitones above the keynote: a
            // major chord spread over more than an octave.
            int[] steps = [5, 7, 8, 10, 12];
            // Subtracting 2 centres five bells, from -0.5 to 0.5. Another count needs another
            // middle, and a side beyond -1 or 1 would put a negative number under the square root
            // in Add and give NaN.
            for (var i = 0; i < steps.Length; i++) tape.Add(Bell(Morning(steps[i]), 2.4f), i * 0.09, 0.8f, (i - 2) * 0.25f);
            tape.Add(Pad(Morning(5), 3, 0.3f), 0.2, 0.25f).Add(Pad(Morning(7), 3, 0.3f), 0.2, 0.2f).Echo(0.5f, 1.3f);
        }),
        ["altarFail"] = new(2, 0.5f, tape => tape.Add(Bell(Evening(1), 1.6f))
            .Add(Bell(Evening(0) * 0.944f, 1.8f), 0.2, 0.8f).Add(Drum(70, 0.7f), 0.2, 0.7f).Echo(0.5f, 1.2f)),
        ["altarBreak"] = new(2, 0.6f, tape =>
        {
            tape.Add(Drum(62, 0.8f), 0, 1).Add(Noise(0.6f, share => 3400 * (1 - share * 0.7f), Burst(0.005f), 1.2f, 15), 0, 0.8f);
            // The remainder scatters the pitches without dice: 1500, 1937, 2374, 2811, 3248, then
            // back to 1785 and 2222. Squaring i widens the gaps, so the first two shards fall at
            // 0.05 and 0.068 seconds and the last two at 0.5 and 0.698.
            for (var i = 0; i < 7; i++)
                tape.Add(Struck(1500 + i * 437 % 1900, 0.4f, (1, 1, 0.05f), (2.8f, 0.5f, 0.03f)), 0.05 + i * i * 0.018, 0.28f, i % 3 - 1);
            tape.Echo(0.4f, 1.1f);
        }),
        ["awaken"] = new(2.6f, 0.6f, tape =>
        {
            tape.Add(Drum(58, 1), 0, 0.8f).Add(Noise(1.3f, share => 500 + 2200 * share, Swell(0.15f), 0.3f, 17), 0, 0.2f);
            // The two pads stand seven semitones apart. Their last argument sets both the rise and
            // the closing fade, so the upper one enters and leaves more slowly.
            tape.Add(Pad(Morning(0), 2.4f, 0.15f), 0, 0.45f).Add(Pad(Morning(3), 2.4f, 0.3f), 0, 0.35f).Echo(0.5f, 1.3f);
        }),
        ["urnDonate"] = new(1.2f, 0.5f, tape => tape.Add(Bell(2093, 0.4f), 0, 0.6f)
            .Add(Bell(1568, 0.5f), 0.09, 0.5f).Add(Struck(340, 0.9f, (1, 1, 0.2f), (2.6f, 0.4f, 0.1f)), 0.2, 0.6f).Echo(0.5f, 1)),
        ["letter"] = new(1, 0.45f, tape => tape.Add(Cloth(0.3f, 2600, 16), 0, 0.4f).Add(Bell(Morning(9), 0.8f), 0.14, 0.5f).Echo(0.3f, 0.8f)),
    };
}
