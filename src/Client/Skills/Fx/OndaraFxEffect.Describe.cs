/*
 * Joins the words for a stage's kind, asset, socket, lifetime, colour and blending into one text.
 * DescribeStage gets its parts from KindWord, AssetWord and ColourWord, and only reads the effect.
 */
using static Qel.OndaraFxStage;

namespace Qel;

// A stage in one line, for those who tune effects.
public sealed partial class OndaraFxEffect
{
    public string DescribeStage(int i)
    {
        // Without a definition, or with an index outside its stages, the text is empty.
        if (definition?.stages.ElementAtOrDefault(i) is not { } stage) return "";
        var socket = stage.socket.Length > 0 ? stage.socket : "root";
        var colour = ColourWord(stage) is { Length: > 0 } word ? " · " + word : "";
        var blend = stage.type is not (Particles or OndaraFxStage.Light) ? "" : stage.additive ? ", additive" : ", alpha";
        return $"S{i:D2} {KindWord(stage)} · {AssetWord(stage, i)} · {socket} · {stage.lifeStart:F1}–{stage.lifeEnd:F1} s{colour}{blend}";
    }

    static string KindWord(OndaraFxStage stage) => stage.type switch
    {
        Particles or OndaraFxStage.Light => "particles",
        OndaraFxStage.Plane => stage.planeMode switch { Decal => "ground decal", Oriented => "spinning plane", _ => "billboard" },
        Model => "model",
        OndaraFxStage.Sound => "sound",
        Control => "control",
        _ => $"type {stage.type}",
    };

    /// <summary>
    /// The asset lists run parallel to the stages. Where one has no entry for a stage, the stage's
    /// own id or texture name stands in.
    /// </summary>
    string AssetWord(OndaraFxStage stage, int i) => stage.type switch
    {
        Model => stageMeshes.ElementAtOrDefault(i)?.Name ?? $"mesh {stage.meshId}",
        OndaraFxStage.Sound => stageSounds.ElementAtOrDefault(i)?.Name ?? $"sound {stage.soundId}",
        _ => stageTextures.ElementAtOrDefault(i)?.Name ?? stage.texture,
    };

    public static string ColourWord(OndaraFxStage stage)
    {
        // Each key counts the same, however long it lasts. One pure red and one pure blue key
        // average to a hue of 300 degrees, which reads as magenta.
        if (stage.kf2Colors is not { Length: > 0 } keys) return "";
        var (hue, saturation, value) = new Colour(keys.Average(key => key.R), keys.Average(key => key.G), keys.Average(key => key.B)).ToHsv();
        // Dark and pale colours are settled first, because their hue says little about what is
        // seen.
        if (value < 0.15f) return "dark";
        if (saturation < 0.15f) return value > 0.8f ? "white" : "grey";
        // Red lies at both ends of the hue circle, hence its two ranges.
        return (hue * 360) switch
        {
            < 15 or >= 345 => "red",
            < 45 => "orange",
            < 70 => "yellow",
            < 160 => "green",
            < 200 => "cyan",
            < 255 => "blue",
            < 290 => "purple",
            _ => "magenta",
        };
    }
}
