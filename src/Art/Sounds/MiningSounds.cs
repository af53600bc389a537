/*
 * Fills a dictionary with numbered variants of mining and gathering sounds, built by a few small
 * makers. A maker takes only what sets the sisters apart, such as a pitch, a scale step or a seed,
 * and keeps their common shape. Noises add a different base to the seed, so that two layers of one
 * sound do not share their grain.
 */
using static Diya.Art.Sounds.Score;
using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>Steel on stone, stone that gives, and leaves. A miner hears them for an hour, so each has sisters and none is shrill.</summary>
static class MiningSounds
{
    public static readonly Dictionary<string, Recipe> All = new()
    {
        ["veinHit1"] = Blow(1480, 96, 1), ["veinHit2"] = Blow(1660, 84, 2), ["veinHit3"] = Blow(1310, 104, 3),
        ["veinBreak1"] = Break(62, 4), ["veinBreak2"] = Break(54, 5),
        ["gemChime1"] = Chime(10), ["gemChime2"] = Chime(12), ["gemChime3"] = Chime(13),
        ["pluck1"] = Pluck(2600, 6), ["pluck2"] = Pluck(3100, 7),
        ["treeShake1"] = Shake(2400, 8), ["treeShake2"] = Shake(2000, 9),
        ["harvest1"] = Harvest(7), ["harvest2"] = Harvest(8), ["harvest3"] = Harvest(10),
    };

    static Recipe Blow(float ring, float weight, int seed) => new(0.9f, 0.6f, tape => tape
        .Add(Struck(ring, 0.45f, (1, 1, 0.08f), (2.43f, 0.55f, 0.05f), (4.1f, 0.25f, 0.025f)), 0, 0.7f)
        .Add(Drum(weight, 0.2f, 0.8f), 0, 0.9f)
        .Add(Noise(0.1f, _ => 1600, Burst(), 1.2f, 120 + seed), 0, 0.8f)
        .Add(Noise(0.3f, share => 2800 - 1200 * share, Burst(0.2f, 4), 0.8f, 130 + seed), 0.09, 0.14f)
        .Echo(0.22f, 0.7f), Stereo: false);

    /// <summary>The crack, the rubble after it, and splinters that ring as they land.</summary>
    static Recipe Break(float weight, int seed) => new(1.7f, 0.7f, tape =>
    {
        // Made inside the action, so each rendering starts from the same seed and gives the same
        // break. One draw more or fewer shifts those that follow it.
        var dice = new Random(seed);
        tape.Add(Drum(weight, 0.55f, 0.7f)).Add(Noise(0.7f, share => 1300 - 950 * share, Burst(0.01f, 5), 1.3f, 140 + seed), 0, 0.9f);
        // The latest thud starts by 0.95 and is over by 1.04 seconds, which leaves the rest of the
        // 1.7 to the echo.
        for (var i = 0; i < 7; i++)
            tape.Add(Drum(dice.Between(110, 220), 0.09f), dice.Between(0.35f, 0.95f), 0.25f)
                .Add(Struck(dice.Between(2300, 4200), 0.3f, (1, 1, 0.06f), (2.7f, 0.3f, 0.03f)), dice.Between(0.03f, 0.7f), 0.14f);
        tape.Echo(0.3f, 1);
    }, Stereo: false);

    /// <summary>
    /// Five steps make an octave: step 10 gives about 587 Hz, and its answer at step 15 about 1175.
    /// </summary>
    static Recipe Chime(int step) =>
        new(0.8f, 0.35f, tape => tape.Add(Bell(Morning(step), 0.7f)).Add(Bell(Morning(step + 5), 0.4f), 0.045, 0.35f), Stereo: false);

    static Recipe Harvest(int step) =>
        new(0.5f, 0.35f, tape => tape.Add(Tongue(Morning(step), 0.45f)).Add(Drum(150, 0.08f), 0, 0.4f), Stereo: false);

    static Recipe Pluck(float rustle, int seed) => new(0.45f, 0.4f, tape => tape
        .Add(Noise(0.3f, _ => rustle, Swell(0.25f), 1.3f, 150 + seed), 0, 0.5f)
        .Add(Glide(420, 900, 0.05f), 0.05, 0.6f), Stereo: false);

    /// <summary>
    /// The sine moves the strength between 0.3 and 1 five times in 1.3 seconds, under a burst that
    /// dies away.
    /// </summary>
    static Recipe Shake(float rustle, int seed) => new(1.4f, 0.45f, tape => tape
        .Add(Drum(78, 0.25f), 0, 0.7f)
        .Add(Noise(1.3f, _ => rustle, static share =>
            Burst(0.08f, 3)(share) * (0.65f + 0.35f * MathF.Sin(share * 5 * MathF.Tau)), 1.5f, 160 + seed)),
        Stereo: false);
}
