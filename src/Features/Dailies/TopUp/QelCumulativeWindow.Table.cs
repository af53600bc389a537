/*
 * Reads the ladder from a text resource and lays the web site's corrections over it. The table is
 * read once, at the first use of Ladder or Money, and kept in a static field, so the rungs are
 * shared by whoever asks. Overlay changes amounts and rewards in place; which rungs exist, their
 * order, keys and titles come from the table alone.
 */
using System.Globalization;
using System.Text.Json;

namespace Qel;

// The rungs. The game's own table says which there are; the web site may correct their amounts and rewards.
public sealed partial class QelCumulativeWindow
{
    public const string TablePath = "QelCumulativeTiers";

    public sealed class Rung(string key, double fileAmount, string title, string fileReward)
    {
        /// <summary>
        /// The file's values stay unchanged beside the current ones, so that Overlay can go back to
        /// them.
        /// </summary>
        public readonly string key = key, title = title, fileReward = fileReward;
        public readonly double fileAmount = fileAmount;
        /// <summary>The lifetime top-up that opens it; 0 or less when it is not set.</summary>
        public double amount = fileAmount;
        public string reward = fileReward;
    }

    sealed record LedgerRung(string? key, double amount, string? reward);
    sealed record LedgerLadder(LedgerRung?[]? rungs);
    sealed record Table(List<Rung> Rungs, string Symbol);

    static Table? table;

    public static IReadOnlyList<Rung> Ladder => (table ??= ReadTable()).Rungs;

    public static string Money(double amount) => $"{(table ??= ReadTable()).Symbol}{amount:N0}";

    /// <summary>A reply that lists rungs has the last word: those that it leaves out return to the table's values.</summary>
    public static void Overlay(string json)
    {
        // A reply that is unreadable or lists no rungs ends here and leaves earlier corrections
        // standing.
        if (ReadLadder(json) is not { rungs: [_, ..] listed }) return;
        foreach (var rung in Ladder)
        {
            // Keys are compared without regard to case or outer spaces, and the last of several
            // matches counts.
            var told = listed.LastOrDefault(other => rung.key.Equals(other?.key?.Trim(), StringComparison.OrdinalIgnoreCase));
            // With 500 in the file, a reply of 400 gives 400, while 0, a missing amount or a
            // missing rung gives 500.
            rung.amount = told is { amount: > 0 and < double.PositiveInfinity } ? told.amount : rung.fileAmount;
            rung.reward = told?.reward?.Trim() is [_, ..] reward ? reward : rung.fileReward;
        }
    }

    static LedgerLadder? ReadLadder(string json)
    {
        try
        {
            // One field of the wrong type, such as an amount in quotes, fails the whole read, so
            // no rung is corrected.
            return JsonSerializer.Deserialize<LedgerLadder>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static Table ReadTable()
    {
        var text = Resources.Load<string>(TablePath) ?? "";
        if (text.Length == 0) Log.Warning("[QEL Cumulative] Resources/QelCumulativeTiers.txt is missing — the ladder will be empty.");
        var read = new Table([], "");
        foreach (var fields in text.Split('\n', StringSplitOptions.TrimEntries).Select(static line => line.Split('|')))
        {
            // A currency line needs at least three fields and a rung line five; shorter or unknown
            // lines are skipped without a warning.
            if (fields is ["CURRENCY", var symbol, _, ..]) read = read with { Symbol = symbol.Trim() };
            if (fields is ["RUNG", var key, var amount, var title, var reward, ..])
                read.Rungs.Add(new(key.Trim(), Number(amount) ?? 0, title.Trim(), reward.Trim()));
        }
        return read;
    }

    /// <summary>
    /// The invariant culture makes the point the decimal sign on every machine. Thousands
    /// separators are refused: "1,000" gives null, which ReadTable turns into 0, a rung that is not
    /// set.
    /// </summary>
    static double? Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : null;
}
