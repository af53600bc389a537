/*
 * Crosses a table of materials with three gestures to fill a dictionary of recipes, keyed by
 * material and gesture. A material is a function from pitch and seed to samples, so Lift, Lay and
 * Break shape a gesture without knowing what is touched. Building the table renders nothing, since
 * a recipe only keeps the action that will fill a tape.
 */
using static Diya.Art.Sounds.Voices;

namespace Diya.Art.Sounds;

/// <summary>The sounds of things in the hand and on the ground, by their material: "metalLift", "glassLay", "woodBreak".</summary>
static class HandlingSounds
{
    /// <summary>One touch of a material, pitched by a factor.</summary>
    delegate float[] Touch(float pitch, int seed);

    static readonly (string Name, Touch Touch)[] materials =
    [
        ("metal", static (pitch, _) => Struck(1250 * pitch, 0.4f, (1, 1, 0.08f), (2.76f, 0.6f, 0.05f), (5.4f, 0.3f, 0.025f))),
        ("glass", static (pitch, _) => Struck(2300 * pitch, 0.35f, (1, 1, 0.07f), (2.32f, 0.4f, 0.04f))),
        ("wood", static (pitch, _) => Struck(340 * pitch, 0.2f, (1, 1, 0.025f), (2.9f, 0.5f, 0.012f))),
        ("stone", static (pitch, seed) => Noise(0.1f, _ => 750 * pitch, Burst(0.01f, 7), 0.5f, seed)),
        ("cloth", static (pitch, seed) => Noise(0.2f, share => (800 + 600 * share) * pitch, Swell(0.3f), 1.2f, seed)),
        ("paper", static (pitch, seed) => Noise(0.14f, share => (3400 - 900 * share) * pitch, Swell(0.2f), 1, seed)),
    ];

    /// <summary>
    /// Must stand below materials, since static fields are filled in the order they are written and
    /// this one reads that array. Two materials of one name would make ToDictionary throw.
    /// </summary>
    public static readonly Dictionary<string, Recipe> All = materials.SelectMany(static material => new (string, Recipe)[]
    {
        (material.Name + "Lift", Lift(material.Touch)), (material.Name + "Lay", Lay(material.Touch)),
        (material.Name + "Break", Break(material.Touch)),
    }).ToDictionary();

    static Recipe Lift(Touch touch) => new(0.5f, 0.3f, tape => tape.Add(touch(1, 1), 0, 0.6f).Add(touch(1.25f, 2), 0.06), Stereo: false);

    static Recipe Lay(Touch touch) =>
        new(0.55f, 0.4f, tape => tape.Add(Drum(105, 0.14f), 0, 0.7f).Add(touch(0.85f, 3)).Add(touch(0.9f, 4), 0.11, 0.35f), Stereo: false);

    static Recipe Break(Touch touch) => new(0.8f, 0.55f, tape =>
    {
        const int Pieces = 6;
        tape.Add(Noise(0.2f, static _ => 1800, Burst(0.01f), 1.4f, 5));
        // Pieces come lower, later and softer: the first at pitch 1.5 and full gain, the sixth at
        // pitch 0.8 after 0.275 seconds with gain 0.35.
        for (var piece = 0; piece < Pieces; piece++) tape.Add(touch(1.5f - piece * 0.14f, 6 + piece), piece * 0.055, 1 - piece * 0.13f);
    }, Stereo: false);
}
