/*
 * Holds a table of named sound recipes, each made of a length and a function that lays voices such
 * as drums, noise and bells on a tape at chosen moments and strengths. Sounds that come in
 * variants share a helper, which takes pitches and a noise seed and returns the finished recipe,
 * while the two long backgrounds have drawing methods of their own. Filling the table only stores
 * these functions, so no voice is laid down until a recipe's function is run with a tape. The
 * random draws start from fixed seeds, so each run lays down the same sound.
 */
using static Diya.Art.Sounds.Score;
using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>
/// The sounds of feet, weapons, spells and the night itself. One channel, since they come from a place, but for those that surround the player.
/// </summary>
static class WorldSounds
{
    /// <summary>
    /// The thud and the first scrape start together, and a thinner scrape follows 0.055 later at
    /// 1.7 times the pitch, like heel and toe. For step1 that is 900 and then 1530. The number only
    /// picks the noise seeds, here 21 and 41, so that steps of similar pitch still differ in grain.
    /// </summary>
    static Recipe Step(int number, float pitch, float weight) => new(0.3f, 0.4f, tape => tape
        .Add(Drum(weight, 0.12f, 0.5f), 0, 0.8f)
        .Add(Noise(0.09f, _ => pitch, Burst(0.05f), 1.1f, 20 + number), 0, 0.5f)
        .Add(Noise(0.12f, _ => pitch * 1.7f, Burst(0.1f, 6), 1, 40 + number), 0.055, 0.22f), Stereo: false);

    /// <summary>
    /// The half sine is 0 at both ends and 1 in the middle, so the pitch climbs from low to high
    /// and sinks back. For "swing" it goes 500, 1900, 500.
    /// </summary>
    static Recipe Swing(float low, float high, int seed) => new(0.35f, 0.45f, tape => tape
        .Add(Noise(0.32f, share => low + (high - low) * MathF.Sin(share * MathF.PI), Swell(0.45f), 0.4f, seed)), Stereo: false);

    /// <summary>
    /// The weight tunes the drum alone. The bite sets both the noise, which falls to half of it,
    /// and the ring at 0.7 of it: for "hit", 1500 sinking to 750, and 1050.
    /// </summary>
    static Recipe Hit(float weight, float bite, int seed) => new(0.4f, 0.6f, tape => tape
        .Add(Drum(weight, 0.28f, 0.9f))
        .Add(Noise(0.09f, share => bite * (1 - share * 0.5f), Burst(0.02f), 1.2f, seed), 0, 0.9f)
        .Add(Struck(bite * 0.7f, 0.2f, (1, 1, 0.03f), (2.31f, 0.5f, 0.02f)), 0, 0.2f), Stereo: false);

    /// <summary>
    /// The step is where the lowest bell stands in the evening scale, so the variants differ in
    /// pitch but keep the same rhythm.
    /// </summary>
    static Recipe Spell(int step, int seed) => new(1.6f, 0.55f, tape =>
    {
        tape.Add(Noise(0.9f, share => 600 + 2400 * share, Swell(0.35f), 0.22f, seed), 0, 0.35f);
        // Five bells climb by every other step of the scale, each later and weaker than the last.
        // From step 7 they are 7, 9, 11, 13 and 15, starting from 0.05 to 0.27, with strengths
        // from 0.5 down to 0.22.
        for (var i = 0; i < 5; i++) tape.Add(Bell(Evening(step + i * 2), 1.1f), 0.05 + i * 0.055, 0.5f - i * 0.07f);
        // Echo comes last, here and wherever else it is used in this class, when all voices have
        // been added.
        tape.Echo(0.45f, 1);
    }, Stereo: false);

    /// <summary>A loudness that flutters so many times in a sound, as a throat or a rough stone does.</summary>
    static float Purr(float share, int times) => 0.6f + 0.4f * MathF.Sin(share * times * MathF.Tau);

    /// <summary>A few syllables behind closed lips, each gliding from one pitch to the next.</summary>
    static Recipe Murmur(params float[] pitches) => new(1, 0.35f, tape =>
    {
        // Each neighbouring pair of pitches makes one syllable, so three pitches give two and a
        // single pitch gives silence. Syllables last 0.3 but start every 0.22, which lets them run
        // into each other. Four fit the recipe's length of 1, as the last ends at 0.96; a fifth
        // would end at 1.18.
        for (var syllable = 0; syllable < pitches.Length - 1; syllable++)
            for (var overtone = 1; overtone <= 4; overtone++)
                tape.Add(Glide(pitches[syllable] * overtone, pitches[syllable + 1] * overtone, 0.3f, fade: 2.5f), syllable * 0.22, 0.8f / overtone);
    }, Stereo: false);

    /// <summary>
    /// Entries are set by index, so a name written twice would quietly keep the later recipe
    /// instead of throwing. Names are matched with their case. Only recipes that leave out "Stereo:
    /// false" give their voices a side.
    /// </summary>
    public static readonly Dictionary<string, Recipe> All = new()
    {
        ["murmurRising"] = Murmur(108, 104, 132),
        ["murmurFalling"] = Murmur(128, 118, 112, 92),
        ["step1"] = Step(1, 900, 92),
        ["step2"] = Step(2, 1050, 84),
        ["step3"] = Step(3, 820, 96),
        ["step4"] = Step(4, 980, 88),
        ["swing"] = Swing(500, 1900, 21),
        ["swing2"] = Swing(420, 1500, 22),
        ["swing3"] = Swing(650, 2500, 23),
        ["hit"] = Hit(88, 1500, 24),
        ["hit2"] = Hit(72, 1150, 25),
        ["hit3"] = Hit(104, 2100, 26),
        // Prana leaves a corpse.
        ["Map_S_2310028"] = new(1, 0.35f, tape => tape
            .Add(Noise(0.7f, share => 900 + 2600 * share, Swell(0.3f), 0.3f, 31), 0, 0.5f)
            .Add(Bell(Morning(12), 0.7f), 0.2, 0.25f), Stereo: false),
        ["magic"] = Spell(7, 27),
        ["magic2"] = Spell(5, 28),
        ["magic3"] = Spell(9, 29),
        ["heal"] = new(2, 0.5f, tape => tape.Add(Pad(Morning(5), 1.9f, 0.4f), 0, 0.35f).Add(Pad(Morning(7), 1.9f, 0.4f), 0, 0.3f)
            .Add(Bell(Morning(10), 1.6f), 0.1, 0.5f).Add(Bell(Morning(12), 1.4f), 0.3, 0.4f).Echo(0.45f, 1.1f), Stereo: false),
        ["cry"] = Cry(680, 1100),
        ["cryHigh"] = Cry(860, 1420),
        ["jump"] = new(0.3f, 0.35f,
            tape => tape.Add(Noise(0.25f, share => 700 + 600 * share, Swell(0.3f), 0.9f, 30)).Add(Drum(110, 0.1f), 0, 0.4f), Stereo: false),
        ["land"] = new(0.35f, 0.5f,
            tape => tape.Add(Drum(68, 0.22f, 0.8f)).Add(Noise(0.15f, _ => 850, Burst(0.03f), 1.1f, 31), 0, 0.5f), Stereo: false),
        ["growl"] = new(1.3f, 0.5f, tape => tape
            .Add(Noise(1.2f, share => 150 + 90 * MathF.Sin(share * MathF.PI), share => Swell(0.3f)(share) * Purr(share, 34), 0.25f, 50))
            .Add(Noise(1.1f, share => 520 - 180 * share, share => Swell(0.25f)(share) * Purr(share, 31), 0.4f, 51), 0, 0.4f), Stereo: false),
        ["gurgle"] = new(0.8f, 0.4f, tape => tape
            .Add(Noise(0.6f, share => 380 - 160 * share, Swell(0.3f), 0.5f, 52), 0, 0.4f)
            .Add(Glide(140, 380, 0.12f), 0.05).Add(Glide(190, 520, 0.09f), 0.24, 0.8f).Add(Glide(120, 300, 0.15f), 0.42, 0.9f), Stereo: false),
        ["grind"] = new(1.4f, 0.5f, tape => tape
            .Add(Noise(1, share => 190 + 60 * share, share => Swell(0.5f)(share) * Purr(share, 13), 0.9f, 53))
            .Add(Drum(48, 0.4f), 0.85, 0.9f), Stereo: false),
        ["sigh"] = new(1.8f, 0.5f, tape => tape
            .Add(Noise(1.6f, share => 900 - 520 * share, Swell(0.35f), 0.25f, 54), 0, 0.6f)
            .Add(Glide(420, 240, 1.1f), 0.15, 0.25f).Echo(0.3f, 1.2f), Stereo: false),
        ["door"] = new(1.4f, 0.5f, tape => tape.Add(Noise(1.1f, share => 260 + 90 * MathF.Sin(share * 40), Swell(0.5f), 0.08f, 32), 0, 0.3f)
            .Add(Drum(58, 0.5f), 0.85, 0.9f).Echo(0.3f, 1.1f), Stereo: false),
        ["chest"] = new(1, 0.5f, tape => tape.Add(Struck(900, 0.1f, (1, 1, 0.02f), (2.6f, 0.6f, 0.015f)), 0, 0.6f)
            .Add(Noise(0.5f, share => 420 + 200 * share, Swell(0.6f), 0.12f, 33), 0.1, 0.3f)
            .Add(Drum(90, 0.25f), 0.5, 0.6f).Echo(0.25f, 0.8f), Stereo: false),
        ["pick"] = new(0.5f, 0.5f, tape => tape.Add(Struck(1900, 0.4f, (1, 1, 0.07f), (2.43f, 0.7f, 0.05f), (4.1f, 0.4f, 0.03f)))
            .Add(Noise(0.12f, _ => 1700, Burst(), 1.2f, 34), 0, 0.7f), Stereo: false),
        ["splash"] = new(0.9f, 0.5f, tape => tape.Add(Noise(0.6f, share => 1400 - 900 * share, Burst(0.06f, 4), 0.9f, 35))
            .Add(Glide(320, 900, 0.09f), 0.18, 0.3f).Add(Glide(420, 1150, 0.07f), 0.31, 0.25f), Stereo: false),
        ["fall"] = new(1.1f, 0.6f, tape => tape.Add(Drum(60, 0.5f, 0.6f), 0.08)
            .Add(Noise(0.4f, _ => 600, Burst(0.1f), 1.1f, 36), 0.08, 0.6f).Add(Drum(75, 0.3f), 0.36, 0.4f), Stereo: false),
        ["levelUp"] = new(4, 0.7f, tape =>
        {
            // Seven steps, so that i - 3 below runs from -3 to 3 and spreads the notes evenly from
            // -0.6 to 0.6. With another count, that middle has to change too.
            int[] steps = [0, 2, 3, 5, 7, 8, 10];
            // Each bell sounds together with a string five scale steps below it, and the pairs
            // follow each other by 0.1, the last at 0.6.
            for (var i = 0; i < steps.Length; i++)
                tape.Add(Bell(Morning(steps[i] + 5), 2.6f), i * 0.1, 0.7f, (i - 3) * 0.2f).Add(String(Morning(steps[i]), 2), i * 0.1, 0.5f);
            // The chord enters with the last note of the run and ends at 3.8, inside the recipe's
            // 4. Even steps go to one side and odd ones to the other, two each.
            foreach (var step in (int[])[0, 2, 3, 5]) tape.Add(Pad(Morning(step), 3.2f, 0.6f), 0.6, 0.3f, step % 2 == 0 ? -0.4f : 0.4f);
            // The drum falls at 0.7, where an eighth note of the run would have come.
            tape.Add(Drum(73, 0.9f), 0.7, 0.7f).Echo(0.5f, 1.4f);
        }),
        ["arrival"] = new(3, 0.4f, tape => tape.Add(Bell(Evening(5), 2.6f)).Add(Bell(Evening(8), 2.2f), 0.35, 0.6f).Echo(0.5f, 1.5f)),
        ["horn"] = new(3, 0.6f, tape => tape.Add(Pad(Evening(0), 2.6f, 0.25f)).Add(Pad(Evening(3), 2.2f, 0.25f), 0.5, 0.8f).Echo(0.5f, 1.5f)),
        ["lakeNight"] = new(24, 0.3f, Night, Loops: true),
        ["rain"] = new(12, 0.3f, Rain, Loops: true),
        ["thunder"] = new(7, 0.7f, tape => tape
            .Add(Noise(0.5f, share => 900 - 700 * share, Burst(0.02f, 6), 1.2f, 90), 0, 0.5f)
            .Add(Noise(6, share => 130 - 70 * share,
                share => Burst(0.03f, 4)(share) * (0.7f + 0.3f * MathF.Sin(share * 47) * MathF.Sin(share * 19)), 0.9f, 91), 0.1)
            .Add(Drum(38, 2.5f, 0.2f), 0.15, 0.6f).Echo(0.5f, 1.8f)),
    };

    /// <summary>A wide rush over stone and water, with single drops close by.</summary>
    static void Rain(Tape tape)
    {
        // All draws share this one generator, so adding, removing or reordering a draw changes
        // every drop after it.
        var random = new Random(78);
        // Gusts last 4 and start every 2, so each overlaps the next by half and the rush has no
        // gaps. The lower layer follows 0.7 later on the opposite side.
        for (var i = 0; i < 6; i++)
            tape.Add(Noise(4, share => 4200 + 700 * MathF.Sin(share * MathF.PI), Swell(0.5f), 1.7f, 100 + i), i * 2, 0.5f, i % 2 == 0 ? -0.5f : 0.5f)
                .Add(Noise(4, _ => 900, Swell(0.5f), 1.4f, 110 + i), i * 2 + 0.7, 0.35f, i % 2 == 0 ? 0.4f : -0.4f);
        // Drops are strewn over the full 12 of the "rain" recipe; the two numbers must change
        // together. Start and end pitch are drawn apart, so most drops glide upwards, but one from
        // 2900 to 2700 is possible.
        for (var i = 0; i < 90; i++)
            tape.Add(Glide(1400 + random.Next(1600), 2600 + random.Next(1800), 0.03f, 6), random.NextDouble() * 12,
                0.05f + random.NextSingle() * 0.08f, random.NextSingle() * 1.8f - 0.9f);
    }

    /// <summary>Small waves on the shore, crickets far off, now and then a drop.</summary>
    static void Night(Tape tape)
    {
        var random = new Random(77);
        // Seven waves 3.43 apart fill the 24 of the "lakeNight" recipe. The random delay widens a
        // gap between starts to 4.03 at most, still less than a wave's 4.2, so the shore does not
        // fall silent between them.
        for (var i = 0; i < 7; i++)
            tape.Add(Noise(4.2f, share => 180 + 240 * MathF.Sin(share * MathF.PI), Swell(0.3f + random.NextSingle() * 0.15f),
                0.55f, 80 + i), i * 3.43 + random.NextSingle() * 0.6, 0.3f, random.NextSingle() - 0.5f);
        for (var i = 0; i < 26; i++)
        {
            double at = random.NextDouble() * 24;
            // Drawn once for each cricket, so that its five chirps share one place, pitch and
            // strength. The pitch is one of 3900, 4160 and 4420.
            float side = random.NextSingle() * 1.6f - 0.8f, pitch = 3900 + random.Next(3) * 260, strength = 0.02f + random.NextSingle() * 0.03f;
            // A chirp lasts 0.035 and the next starts after 0.055, which leaves 0.02 of silence
            // between them and keeps them apart to the ear.
            for (var chirp = 0; chirp < 5; chirp++) tape.Add(Glide(pitch, pitch * 1.02f, 0.035f, 3), at + chirp * 0.055, strength, side);
        }
        // The highest start is 799 and the lowest end 1300, so these drops always glide upwards.
        for (var i = 0; i < 7; i++)
            tape.Add(Glide(500 + random.Next(300), 1300 + random.Next(500), 0.06f), random.NextDouble() * 24, 0.12f, random.NextSingle() - 0.5f);
        tape.Echo(0.35f, 1.6f);
    }

    /// <summary>A breath pressed out on an open vowel, by its two lowest resonances in hertz.</summary>
    static Recipe Cry(float first, float second) => new(0.4f, 0.3f, tape => tape
        .Add(Noise(0.34f, share => first * (1 - 0.12f * share), Burst(0.12f, 3.5f), 0.2f, 60))
        .Add(Noise(0.3f, share => second * (1 - 0.08f * share), Burst(0.1f, 4), 0.2f, 61), 0, 0.6f), Stereo: false);
}
