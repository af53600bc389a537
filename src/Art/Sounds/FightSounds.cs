/*
 * Maps the name of each fight sound to the recipe for it. An entry layers voices such as Noise,
 * Struck and Drum on a tape, and Mono wraps that lambda, uncalled, with the sound's length and
 * peak. Filling the table therefore mixes nothing by itself.
 */
using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>The sounds of weapons, each kind with its own, and all others of a fight. One channel, since they come from a place.</summary>
static class FightSounds
{
    /// <summary>
    /// Names are exact keys: looking up an unknown one by index throws, and a name entered twice
    /// here would silently keep the later recipe. A lambda on share bends a value over the course
    /// of the noise: in "cut" it falls from 4200 at 0 to 1600 at 1.
    /// </summary>
    public static readonly Dictionary<string, Recipe> All = new()
    {
        ["cut"] = Mono(0.5f, 0.6f, tape => tape
            .Add(Noise(0.16f, share => 4200 - 2600 * share, Burst(0.03f), 0.8f, 120))
            .Add(Struck(2300, 0.45f, (1, 1, 0.09f), (1.51f, 0.6f, 0.07f), (2.76f, 0.3f, 0.04f)), 0, 0.3f)
            .Add(Drum(92, 0.2f, 0.9f), 0.01, 0.8f)),
        ["pierce"] = Mono(0.3f, 0.55f, tape => tape
            .Add(Noise(0.07f, share => 3000 - 1800 * share, Burst(), 0.7f, 121))
            .Add(Drum(128, 0.16f, 1.1f), 0.01)),
        ["punch"] = Mono(0.3f, 0.55f, tape => tape
            .Add(Drum(78, 0.2f, 1.2f))
            .Add(Noise(0.06f, _ => 700, Burst(), 1.2f, 122), 0, 0.7f)),

        ["bowDraw"] = Mono(0.45f, 0.2f, tape => tape.Add(Noise(0.4f, share => 380 + 420 * share, Swell(0.7f), 0.1f, 123))),
        ["bowRelease"] = Mono(0.45f, 0.5f, tape => tape
            .Add(String(131, 0.4f, 0.7f, 124))
            .Add(Noise(0.22f, share => 3400 - 1500 * share, Burst(0.1f), 0.4f, 125), 0.01, 0.5f)),
        ["arrowHit"] = Mono(0.35f, 0.55f, tape => tape
            .Add(Drum(150, 0.14f, 1.2f))
            .Add(Struck(420, 0.3f, (1, 1, 0.06f), (2.7f, 0.4f, 0.03f)), 0, 0.4f)
            .Add(Noise(0.04f, _ => 2400, Burst(), 1, 126), 0, 0.6f)),

        ["boltRelease"] = Mono(0.6f, 0.45f, tape => tape
            .Add(Noise(0.45f, share => 500 + 1500 * share, Swell(0.15f), 0.5f, 127))
            .Add(Glide(330, 880, 0.3f), 0, 0.4f)),
        ["boltHit"] = Mono(0.8f, 0.6f, tape => tape
            .Add(Drum(70, 0.35f, 0.8f))
            .Add(Noise(0.6f, share => 1900 - 1500 * share, Burst(0.02f, 4), 1.1f, 128), 0, 0.8f)),

        ["spike"] = Mono(0.35f, 0.4f, tape => tape
            .Add(Noise(0.25f, share => 300 + 500 * share, Burst(0.1f), 1, 129))
            .Add(Drum(62, 0.2f), 0, 0.7f)),
        ["gust"] = Mono(0.7f, 0.5f, tape => tape.Add(Noise(0.65f, share => 900 - 600 * share, Swell(0.15f), 0.9f, 130))),
        ["ward"] = Mono(1.6f, 0.4f, tape => tape.Add(Bell(523, 1.4f)).Add(Bell(784, 1.2f), 0.08, 0.6f).Echo(0.4f)),
    };

    /// <summary>
    /// Fixes Stereo to false in one place, so that no entry can forget it. A sound for two channels
    /// needs a Recipe of its own.
    /// </summary>
    static Recipe Mono(float seconds, float peak, Action<Tape> play) => new(seconds, peak, play, Stereo: false);
}
