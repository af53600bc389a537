using System.Globalization;

namespace Qel;

/// <summary>Where an activate clip starts when it follows another clip, so that the body does not pass through its pose of rest.</summary>
public static class SkillTransitions
{
    public const string Path = "Skills/_skill_transitions";

    static Dictionary<(string Before, string Activate), float>? _transitions;

    /// <summary>The place in the second clip at which it starts, in seconds; 0 for a pair that the table does not have.</summary>
    public static float TableStartSec(Clip? prev, Clip? atv) =>
        prev is null || atv is null ? 0 : (_transitions ??= Load()).GetValueOrDefault((prev.Name, atv.Name));

    static Dictionary<(string, string), float> Load()
    {
        var starts = new Dictionary<(string, string), float>();
        foreach (var line in (Resources.Load<string>(Path) ?? "").Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line.Split(',') is not [not "prevClip" and var before, var activate, var start, ..]) continue;
            if (float.TryParse(start, CultureInfo.InvariantCulture, out var seconds) && seconds > 0) starts[(before, activate)] = seconds;
        }
        return starts;
    }
}
