/*
 * Turns the almanac's text resource into entries. Read loads the text and hands it to Parse, which
 * splits it into rows and passes each usable one to ReadDays or ReadEvent by its first field.
 * Numbers that cannot be read become 0 or the least allowed value, so that one bad field does not
 * cost the whole row.
 */
using System.Globalization;

namespace Qel;

// Its text: a row for each entry, with "|" between the fields.
public static partial class QelAlmanac
{
    const string Text = "QelAlmanac";
    /// <summary>
    /// The readers index fields up to 7 and up to 10, so these limits must grow with them.
    /// </summary>
    const int LeastFields = 8, EventFields = 11;

    static List<Entry> Read()
    {
        // The pattern fails for null and for an empty text alike.
        if (Resources.Load<string>(Text) is not [_, ..] text)
        {
            Log.Warning("[Qel Almanac] Resources/QelAlmanac.txt is missing - the almanac will be empty and the window will say so.");
            return [];
        }
        var entries = Parse(text);
        Log.Info($"[Qel Almanac] {entries.Count} entries ({entries.Count(static entry => entry.IsEvent)} map events).");
        return entries;
    }

    /// <summary>A row that is too short is left out; of a part that cannot be read, only that part.</summary>
    public static List<Entry> Parse(string text)
    {
        var entries = new List<Entry>();
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var fields = line.Split('|', StringSplitOptions.TrimEntries);
            if (line.StartsWith('#') || fields.Length < LeastFields) continue;
            // Whatever is not exactly "event" is read as days, and there all but "season" becomes
            // Dated.
            if (fields[0] != "event") entries.Add(ReadDays(fields));
            else if (fields.Length >= EventFields) entries.Add(ReadEvent(fields));
            else Log.Warning($"[Qel Almanac] event row with {fields.Length} fields skipped: {fields[1]}");
        }
        return entries;
    }

    static Entry ReadDays(string[] fields)
    {
        var entry = new Entry
        {
            kind = fields[0] == "season" ? Kind.Season : Kind.Dated,
            key = fields[1], name = fields[2], badge = fields[3], days = Math.Max(1, fields[5].AsInt() ?? 0),
            feast = fields[6], line = fields[7],
        };
        var when = fields[4];
        if (when.StartsWith('@')) entry.anchors = [.. when[1..].Split(',').Select(ReadDate).OfType<DateTime>().Order()];
        else if (when is [_, _, '-', _, _] && (when.AsSpan(0, 2).AsInt() ?? 0, when.AsSpan(3).AsInt() ?? 0) is ( >= 1 and <= 12, >= 1) date)
            (entry.month, entry.day) = date;
        return entry;
    }

    static Entry ReadEvent(string[] fields)
    {
        // Some fields serve twice, such as the name as badge. A step is split once, so a further
        // "~" stays in its text. Rewards with fewer than four parts are left out.
        var entry = new Entry
        {
            kind = Kind.Event, key = fields[1], name = fields[2], badge = fields[2],
            region = fields[3], place = fields[4], feast = fields[4], instance = fields[5].AsInt() ?? 0,
            hook = fields[7], line = fields[7], art = fields[10],
            steps = [.. Items(fields[8], '~', 2).Select(static part => new Step(part[0], part[1]))],
            rewards = [.. Items(fields[9], ':', int.MaxValue).Where(static part => part.Length >= 4).Select(ReadReward)],
        };
        // Midnight as the end is that of the same day.
        if (fields[6].Split('-') is [var opens, var closes])
            (entry.startMin, entry.endMin) = (Minutes(opens), Minutes(closes) is > 0 and var end ? end : DailyHours.Day);
        // Hours without exactly one "-" leave both ends at 0, which DailyHours takes for the whole
        // day.
        return entry;
    }

    static Reward ReadReward(string[] part)
    {
        // An amount that cannot be read is 0, and the reward stays.
        _ = long.TryParse(part[2], CultureInfo.InvariantCulture, out var amount);
        return new(part[0], part[1].AsInt() ?? 0, amount, part[3]);
    }

    /// <summary>A list with ";" between its items, each in at least two parts.</summary>
    static IEnumerable<string[]> Items(string list, char between, int mostParts) =>
        from item in list.Split(';')
        let parts = item.Split(between, mostParts, StringSplitOptions.TrimEntries)
        where parts.Length >= 2
        select parts;

    static DateTime? ReadDate(string text) =>
        DateTime.TryParseExact(text.Trim(), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;
}
