using System.Reflection;
using Selvane;

namespace Qel;

/// <summary>The numbers by which the game walks and fights in the player's stead. The definition server can turn each of them.</summary>
public static partial class QelTuning
{
    public const string PREFIX = "QEL_TUNE_";

    /// <summary>After each reply that was applied.</summary>
    public static event Action? Changed;

    public static bool Received { get; private set; }

    /// <summary>By their whole keys. Made before any of them is turned, so each finds its default in its field.</summary>
    static Dictionary<string, Knob> Knobs => field ??= typeof(QelTuning).GetFields()
        .Where(static value => value.IsDefined(typeof(TunedAttribute)))
        .OrderBy(static value => value.MetadataToken)
        .Select(static value => new Knob(value, value.GetCustomAttribute<TunedAttribute>()!))
        .ToDictionary(static knob => knob.Key);

    public static void OnGameSettings(Dictionary<string, EncodedValue> props)
    {
        Received = true;
        Apply(props);
    }

    /// <summary>A knob that is not named returns to its default.</summary>
    public static void Apply(Dictionary<string, EncodedValue>? props)
    {
        try
        {
            ResetToDefaults();
            Turn(props ?? []);
            Changed?.Invoke();
        }
        catch (Exception failure)
        {
            Log.Warning("[QEL-TUNE] apply failed, keeping shipped defaults", failure);
            ResetToDefaults();
        }
    }

    /// <summary>Whether the last reply set the knob with this suffix.</summary>
    public static bool IsTurned(string suffix) => Knobs[PREFIX + suffix].IsTurned;

    public static void ResetToDefaults()
    {
        foreach (var knob in Knobs.Values) knob.Reset();
    }

    public static string Dump() =>
        string.Concat(Knobs.Values.Select(static knob => $"{knob.Key} = {knob.Read()}   (default {knob.Default}) — {knob.What}\n"));

    public static List<(string Key, string Default, string What)> Catalogue() =>
        [.. Knobs.Values.OrderBy(static knob => knob.Key, StringComparer.Ordinal).Select(static knob => (knob.Key, knob.Default, knob.What))];

    static void Turn(Dictionary<string, EncodedValue> props)
    {
        var (applied, ignored) = (0, 0);
        foreach (var (key, value) in props.Where(static entry => entry.Key.StartsWith(PREFIX, StringComparison.Ordinal)))
        {
            if (!Knobs.TryGetValue(key, out var knob)) ignored++;
            else if (value.IsNull) knob.Reject("(null)", "no value");
            else
            {
                knob.Apply(value.ToString());
                applied++;
            }
        }
        if (applied + ignored == 0) return;
        Log.Info($"[QEL-TUNE] applied {applied} server value(s){(ignored > 0 ? $", ignored {ignored} unknown QEL_TUNE_ key(s)" : "")}.");
    }
}
