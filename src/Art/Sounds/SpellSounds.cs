using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>Each element as it is called up, as it flies and as it strikes: "fireCast", "fireBolt", "fireImpact".</summary>
static class SpellSounds
{
    /// <param name="Hiss">The pitch of its noise.</param>
    /// <param name="Tone">What rings in it, at a note and for so many seconds.</param>
    /// <param name="Ringing">How much of it is tone rather than noise.</param>
    sealed record Timbre(string Name, float Note, float Hiss, Func<float, float, float[]> Tone, float Ringing);

    static readonly Timbre[] timbres =
    [
        new("fire", 110, 650, (note, seconds) => Drum(note, seconds), 0.3f),
        new("cold", 1568, 5200, Bell, 0.6f),
        new("lightning", 220, 3600, (note, seconds) => Glide(note * 9, note, seconds, 9), 0.35f),
        new("poison", 196, 420, (note, seconds) => Glide(note, note * 2.3f, seconds), 0.45f),
        new("holy", 659, 2800, Bell, 0.85f),
        new("spirit", 311, 1300, (note, seconds) => Flute(note, seconds, note * 1.5f), 0.7f),
        new("blood", 82, 380, (note, seconds) => Drum(note, seconds, 0.9f), 0.55f),
        new("steel", 1175, 4200, Tongue, 0.4f),
        new("wind", 523, 1100, (note, seconds) => Flute(note, seconds), 0.15f),
        new("earth", 58, 240, (note, seconds) => Drum(note, seconds, 0.6f), 0.5f),
        new("heal", 784, 3400, Tongue, 0.9f),
    ];

    public static readonly Dictionary<string, Recipe> All = timbres.SelectMany(Three).ToDictionary();

    static (string, Recipe)[] Three(Timbre of) =>
    [
        (of.Name + "Cast", new(0.9f, 0.3f, tape => tape
            .Add(Noise(0.85f, share => of.Hiss * (0.5f + share), Swell(0.6f), 0.5f, 140), 0, 1 - of.Ringing)
            .Add(of.Tone(of.Note, 0.6f), 0.05, of.Ringing * 0.6f)
            .Add(of.Tone(of.Note * 1.5f, 0.55f), 0.3, of.Ringing * 0.5f), Stereo: false)),
        (of.Name + "Bolt", new(0.55f, 0.4f, tape => tape
            .Add(Noise(0.5f, share => of.Hiss * (1.6f - share), Swell(0.12f), 0.6f, 141), 0, 1 - of.Ringing / 2)
            .Add(of.Tone(of.Note * 2, 0.35f), 0, of.Ringing * 0.4f), Stereo: false)),
        (of.Name + "Impact", new(0.8f, 0.55f, tape => tape
            .Add(Drum(74, 0.3f, 0.9f), 0, 1 - of.Ringing)
            .Add(Noise(0.55f, share => of.Hiss * (1.4f - share), Burst(), 1, 142), 0, 1 - of.Ringing)
            .Add(of.Tone(of.Note, 0.75f), 0, of.Ringing), Stereo: false)),
    ];
}
