/*
 * Writes three looping pieces note by note onto a tape. Each piece walks its bars for the
 * accompaniment, hands a melody to Sing, and ends with Echo, which needs the complete tape. Notes
 * may run past the end, because a looping tape carries them on at its start. Harmony is written in
 * steps of a five-step scale: five more is an octave up, and steps below zero lie under the
 * keynote.
 */
using static Diya.Art.Sounds.Score;
using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>Pieces that may go round for an evening: a lake under the moon, a town by day, and a procession.</summary>
static class Music
{
    /// <summary>
    /// The seconds must match the bars: 8 bars of 6 beats at 1 second make 48, 16 of 4 at 0.625
    /// make 40, and 12 of 4 at 0.75 make 36. Otherwise the loop would come round off the beat.
    /// </summary>
    public static readonly Dictionary<string, Recipe> All = new()
    {
        ["lake"] = new(48, 0.6f, Lake, Loops: true),
        ["town"] = new(40, 0.75f, Town, Loops: true),
        ["temple"] = new(36, 0.7f, Temple, Loops: true),
    };

    /// <summary>Slow: a drone, four chords, plucked strings that rise like lights on water, and a flute that answers every second line.</summary>
    static void Lake(Tape tape)
    {
        const double Beat = 1.0;
        int[][] chords = [[0, 2, 3, 5], [1, 3, 4, 6], [-1, 2, 4, 5], [0, 3, 4, 7]];
        for (var bar = 0; bar < 8; bar++)
        {
            var start = bar * 6 * Beat;
            var chord = chords[bar / 2 % 4];
            tape.Add(String(Keynote / 2, 6, 0.2f), start, 0.5f)
                .Add(String(Keynote * 0.75f, 5, 0.2f), start + 1.5, 0.3f, -0.3f).Add(String(Keynote, 5, 0.2f), start + 3, 0.3f, 0.3f);
            // A pad lasts 7.5 seconds in a bar of 6, so it fades under the next chord. The last
            // starts at 42, and its final 1.5 seconds sound over the opening of the loop.
            foreach (var step in chord) tape.Add(Pad(Evening(step), 7.5f, 2), start, 0.085f, step % 2 == 0 ? -0.5f : 0.5f);
            // These are places in the chord, not scale steps, so they must stay within 0 to 3.
            int[] order = bar % 2 == 0 ? [0, 1, 2, 3, 2, 1] : [0, 2, 1, 3, 1, 2];
            for (var i = 0; i < 6; i++)
                tape.Add(String(Evening(chord[order[i]] + 5), 3.5f, 0.45f, bar), start + i * Beat + (i % 2) * 0.03, 0.2f, -0.35f + i * 0.14f);
            if (bar % 4 == 3) tape.Add(Bell(Evening(10), 4), start + 4.5, 0.07f, 0.5f);
        }
        (double At, float Long, int Step)[] song =
        [
            (6, 2.8f, 7), (9, 0.9f, 8), (10, 1.8f, 7), (12.5, 0.9f, 5), (13.5, 3.2f, 6),
            (24, 1.8f, 8), (26, 0.9f, 9), (27, 2.6f, 10), (30, 0.9f, 9), (31, 0.9f, 8), (32, 3.4f, 7),
            (38, 1.4f, 6), (39.5, 1.4f, 7), (41, 4, 5),
        ];
        Sing(tape, song, Evening, 0.17f);
        tape.Echo(0.55f, 1.7f, 0.5f);
    }

    /// <summary>Walking pace: a hand drum, strings in a round, and a melody in two halves of which the second comes home.</summary>
    static void Town(Tape tape)
    {
        const double Beat = 0.625;
        int[] roots = [0, 3, 2, 0, 0, 4, 3, 0];
        for (var bar = 0; bar < 16; bar++)
        {
            var start = bar * 4 * Beat;
            var root = roots[bar / 2];
            tape.Add(String(Morning(root - 5), 2.5f, 0.3f), start, 0.55f)
                .Add(String(Morning(root - 5 + (bar % 2 == 0 ? 3 : 5)), 2, 0.3f), start + 2 * Beat, 0.4f);
            // Odd bars enter this figure one note later, so the two bars on one root differ.
            int[] round = [0, 2, 3, 5, 3, 2, 5, 3];
            for (var i = 0; i < 8; i++)
                tape.Add(String(Morning(root + round[(i + bar % 2) % 8]), 1.6f, 0.5f, bar), start + i * Beat / 2 + i % 2 * 0.012,
                    i % 4 == 0 ? 0.22f : 0.15f, 0.35f);
            tape.Add(Drum(78, 0.45f), start, 0.32f).Add(Drum(172, 0.18f, 0.1f), start + 1.5 * Beat, 0.17f, -0.3f)
                .Add(Drum(104, 0.3f), start + 2.5 * Beat, 0.3f).Add(Drum(190, 0.15f, 0.1f), start + 3 * Beat, 0.2f, -0.3f);
            if (bar % 2 == 1) tape.Add(Drum(205, 0.12f, 0.1f), start + 3.5 * Beat, 0.13f, -0.3f);
            tape.Add(Pad(Morning(root), (float)(4.5 * Beat), 0.7f), start, 0.06f, -0.5f)
                .Add(Pad(Morning(root + 2), (float)(4.5 * Beat), 0.7f), start, 0.05f, 0.5f);
        }
        (double At, float Long, int Step)[] half =
        [
            (0, 1.5f, 5), (1.5, 0.5f, 6), (2, 1, 7), (3, 1, 8), (4, 2, 7), (6, 1, 6), (7, 1, 5),
            (8, 1.5f, 6), (9.5, 0.5f, 7), (10, 1, 8), (11, 1, 10), (12, 3, 8),
            (16, 1, 10), (17, 1, 9), (18, 1, 8), (19, 1, 7), (20, 2, 8), (22, 1, 7), (23, 1, 6),
            (24, 1, 7), (25, 1, 6), (26, 2, 4), (28, 3.4f, 5),
        ];
        // The flute sings it, then rests while the bells take it up.
        Sing(tape, [.. half.Select(note => (note.At * Beat, (float)(note.Long * Beat * 1.05), note.Step))], Morning, 0.15f);
        // The bells enter after 32 beats, at 20 seconds, when the flute's last note has just ended
        // at about 19.85. Adding 5 puts them an octave above it.
        foreach (var (at, _, step) in half)
            tape.Add(Struck(Morning(step + 5), 1.6f, (1, 1, 0.4f), (2, 0.25f, 0.2f), (3.01f, 0.1f, 0.1f)), (at + 32) * Beat, 0.1f, -0.2f);
        tape.Echo(0.35f, 1.2f, 0.45f);
    }

    /// <summary>Solemn: a great drum under a drone, a bell at every second bar, and a flute that climbs and comes down again.</summary>
    static void Temple(Tape tape)
    {
        const double Beat = 0.75;
        int[] roots = [0, 0, 1, 0, -1, 0];
        for (var bar = 0; bar < 12; bar++)
        {
            var start = bar * 4 * Beat;
            var root = roots[bar / 2];
            tape.Add(Drum(58, 0.9f), start, 0.42f).Add(Drum(96, 0.35f), start + 2.5 * Beat, 0.2f, 0.3f).Add(Drum(72, 0.5f), start + 3 * Beat, 0.28f);
            // Four seconds in a bar of 3, with a rise of 1: the last second of one pad fades out
            // exactly while the next fades in, so the drone has no gap.
            tape.Add(Pad(Evening(root), 4, 1), start, 0.1f, -0.4f).Add(Pad(Evening(root + 3), 4, 1), start, 0.07f, 0.4f);
            for (var i = 0; i < 3; i++) tape.Add(String(Evening(root + i * 2), 2.5f, 0.35f, bar), start + i * 1.5 * Beat, 0.24f, -0.3f);
            if (bar % 2 == 0) tape.Add(Bell(Evening(root + 5), 4), start, 0.14f, 0.3f);
        }
        (double At, float Long, int Step)[] song =
        [
            (6, 2.2f, 5), (8.25, 0.7f, 6), (9, 2.6f, 7), (12, 1.4f, 8), (13.5, 1.4f, 9), (15, 2.6f, 8),
            (21, 1.4f, 10), (22.5, 1.4f, 9), (24, 2.2f, 7), (26.25, 0.7f, 6), (27, 2.6f, 4), (30, 3.6f, 5),
        ];
        Sing(tape, song, Evening, 0.16f);
        tape.Echo(0.55f, 1.9f, 0.5f);
    }

    /// <summary>
    /// Expects the notes in order of time, with starts and lengths in seconds; Town multiplies its
    /// beats out before it calls.
    /// </summary>
    static void Sing(Tape tape, (double At, float Long, int Step)[] song, Func<int, float, float> scale, float gain)
    {
        // Zero tells Flute to slide from nowhere, so the first note starts on its own pitch.
        var last = 0f;
        var end = 0.0;
        foreach (var (at, length, step) in song)
        {
            var note = scale(step, Keynote);
            // Notes that follow one another are drawn together.
            tape.Add(Flute(note, length + 0.12f, at - end < 0.2 ? last : 0, step), at, gain, 0.1f);
            // The next note slides from this one only if it follows closely. In Lake a note ends
            // at 9.9 and the next starts at 10, so it slides; after the one that ends at 11.8
            // comes a rest until 12.5, and that note starts afresh.
            last = note;
            end = at + length;
        }
    }
}
