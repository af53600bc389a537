/*
 * Keeps a verdict and a note for each effect name, read from a table in the resources. Instance
 * loads the log at first use and keeps it until Reload; lookups, changes and counts all work on
 * its list of entries. Verdicts are stored as text and turned into an FxDecision whenever they are
 * read.
 */
using System.Globalization;

namespace Qel;

/// <summary>
/// Unreviewed must stay first, with the value 0, because FxDecisionEntry.Value falls back on the
/// default of the enum.
/// </summary>
public enum FxDecision { Unreviewed, Keep, Improve, Replace }

public sealed class FxDecisionEntry
{
    public string fxName = "", decision = "", note = "", decided = "";

    /// <summary>
    /// Find gives the default when no name matches, so "KEEP" reads as Keep, while an empty or
    /// misspelt text reads as Unreviewed.
    /// </summary>
    public FxDecision Value =>
        Array.Find(Enum.GetValues<FxDecision>(), value => value.ToString().Equals(decision, StringComparison.OrdinalIgnoreCase));
}

/// <summary>The authors' verdict on each effect. No cast asks it, and changes made here are not saved.</summary>
public sealed class OndaraFxDecisions
{
    public const string Path = "Skills/ondara_fx_decisions";

    static OndaraFxDecisions? loaded;

    public string about = "keep / improve / replace, per parsed effect name. Hand-authored: no generator writes this file. "
        + "A 'replace' effect plays the prefab at Assets/OFX/Prefabs/_replaced/<name>.prefab when one exists; "
        + "until it does, the baker leaves the baked original alone.";
    public List<FxDecisionEntry> entries = [];

    public static OndaraFxDecisions Instance => loaded ??= Load();

    /// <summary>
    /// Returns a fresh log and does not put it in Instance. A table that cannot be read gives an
    /// empty log.
    /// </summary>
    public static OndaraFxDecisions Load()
    {
        var log = SkillTable.Read<OndaraFxDecisions>(Path, "[FxDecisions]") ?? new();
        // Null entries have to go, since the searches and counts read the members of each entry
        // unchecked.
        log.entries.RemoveAll(entry => entry is null);
        return log;
    }

    /// <summary>
    /// Changes made through Set are lost here, as the next use of Instance reads the table again.
    /// </summary>
    public static void Reload() => loaded = null;

    /// <summary>
    /// Goes round keep, improve, replace and back to keep. An unreviewed effect enters at keep, and
    /// the round never leads back to Unreviewed.
    /// </summary>
    public static FxDecision Next(FxDecision decision) => decision switch
    {
        FxDecision.Keep => FxDecision.Improve,
        FxDecision.Improve => FxDecision.Replace,
        _ => FxDecision.Keep,
    };

    public static (string Label, Colour Colour) Badge(FxDecision decision) => decision switch
    {
        FxDecision.Keep => ("keep", new(0.6f, 0.9f, 0.6f, 1)),
        FxDecision.Improve => ("improve", new(1, 0.85f, 0.45f, 1)),
        FxDecision.Replace => ("replace", new(1, 0.55f, 0.55f, 1)),
        _ => ("—", new(0.6f, 0.65f, 0.72f, 1)),
    };

    /// <summary>Capitals do not matter, and of two for one name the later counts.</summary>
    public FxDecisionEntry? Entry(string? fxName) =>
        string.IsNullOrEmpty(fxName) ? null : entries.FindLast(entry => entry.fxName.Equals(fxName, StringComparison.OrdinalIgnoreCase));

    public FxDecision For(string? fxName) => Entry(fxName)?.Value ?? FxDecision.Unreviewed;

    public string NoteFor(string? fxName) => Entry(fxName)?.note ?? "";

    /// <param name="note">Null keeps the one that is there.</param>
    public void Set(string? fxName, FxDecision decision, string? note = null)
    {
        if (string.IsNullOrEmpty(fxName)) return;
        // Where a name occurs twice, the later entry is the one changed, which is also the one
        // that For and NoteFor read.
        if (Entry(fxName) is not { } entry) entries.Add(entry = new() { fxName = fxName });
        entry.decision = decision.ToString();
        entry.note = note ?? entry.note;
        entry.decided = Clock.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Has a key for every verdict, even at 0, so Summary can index it without a check.
    /// </summary>
    public Dictionary<FxDecision, int> Counts() =>
        Enum.GetValues<FxDecision>().ToDictionary(value => value, value => entries.Count(entry => entry.Value == value));

    public string Summary()
    {
        var counts = Counts();
        var judged = $"{entries.Count} judged — keep {counts[FxDecision.Keep]}, "
            + $"improve {counts[FxDecision.Improve]}, replace {counts[FxDecision.Replace]}";
        // The open ones are entries whose text reads as Unreviewed, and they are part of the
        // total: five entries with one open give "5 judged" and "1 back to unreviewed".
        return counts[FxDecision.Unreviewed] is > 0 and var open ? $"{judged}, {open} back to unreviewed" : judged;
    }
}
