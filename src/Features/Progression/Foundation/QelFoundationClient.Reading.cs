/*
 * Reads the key and value messages of the foundation server into the registry of materials and the
 * slot states. HandleInfo calls ReadRegistry and then ReadSlot for each slot, and both go through
 * the typed readers at the end, which take a fallback for what is missing or unreadable. Slots
 * pass their present values as fallbacks and so merge, whereas the registry is replaced as a
 * whole.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Selvane;
using Message = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Qel;

// How a report is read. Foundations have rules of their own for numbers and booleans, so these are not the readers of W.
public static partial class QelFoundationClient
{
    static void ReadRegistry(Message props, Dictionary<int, MaterialDef> registry)
    {
        // The count comes from the message, so it is capped before it drives the loop.
        var count = Math.Min(ToInt(props, "matRegistryCount", 0), ReplyReader.MostRows);
        // A report without a count, or with a count of 0, leaves the known materials as they are.
        if (count > 0) registry.Clear();
        for (var i = 0; i < count; i++)
        {
            var template = ToInt(props, $"reg{i}_template", -1);
            // A row without a usable template is skipped, and the rows after it still count. If a
            // template comes twice, the later row wins.
            if (template < 1) continue;
            registry[template] = new(ToStr(props, $"reg{i}_family", ""), ToInt(props, $"reg{i}_tier", 0), ToStr(props, $"reg{i}_name", ""));
        }
    }

    /// <summary>
    /// With the prefix "s1_", the level is read from "s1_level" and the first stat's code from
    /// "s1_st1_code". Rows count from 0 in the arrays but from 1 in the keys.
    /// </summary>
    static void ReadSlot(Message props, string prefix, SlotState slot)
    {
        slot.level = ToInt(props, prefix + "level", slot.level);
        slot.maxed = ToBool(props, prefix + "max", slot.maxed);
        slot.cost = ToLong(props, prefix + "cost", slot.cost);
        slot.relicRequired = ToInt(props, prefix + "relic", slot.relicRequired);
        slot.crystalRequired = ToInt(props, prefix + "crystal", slot.crystalRequired);
        slot.requiredCharLevel = ToInt(props, prefix + "reqLevel", slot.requiredCharLevel);
        slot.serverSaysOk = ToBool(props, prefix + "ok", slot.serverSaysOk);
        slot.matTemplateId = ToInt(props, prefix + "matTemplate", slot.matTemplateId);
        slot.matName = ToStr(props, prefix + "matName", slot.matName);
        slot.matCount = ToInt(props, prefix + "matCount", slot.matCount);
        slot.fosTemplateId = ToInt(props, prefix + "fosTemplate", slot.fosTemplateId);
        slot.fosName = ToStr(props, prefix + "fosName", slot.fosName);
        slot.fosCount = ToInt(props, prefix + "fosCount", slot.fosCount);
        for (var row = 0; row < StatRows; row++)
        {
            var stat = $"{prefix}st{row + 1}_";
            slot.statCodes[row] = ToStr(props, stat + "code", slot.statCodes[row]);
            slot.statCurrent[row] = ToDouble(props, stat + "cur", slot.statCurrent[row]);
            slot.statNext[row] = ToDouble(props, stat + "next", slot.statNext[row]);
        }
    }

    /// <summary>A whole number. Of a longer one the low 32 bits count.</summary>
    static int ToInt(Message props, string key, int fallback) =>
        props.GetValueOrDefault(key).Is(out long wide) ? unchecked((int)wide)
        : int.TryParse(ToStr(props, key, ""), CultureInfo.InvariantCulture, out var read) ? read : fallback;

    /// <summary>
    /// Goes by the text alone, so a number too large for a long, or one with a fraction, gives the
    /// fallback and is not cut down as in ToInt.
    /// </summary>
    static long ToLong(Message props, string key, long fallback) =>
        long.TryParse(ToStr(props, key, ""), CultureInfo.InvariantCulture, out var read) ? read : fallback;

    /// <summary>
    /// Reads "1e3" as 1000, but "1,5" gives the fallback, as do NaN and infinities, which would
    /// otherwise reach the sums and labels of the page.
    /// </summary>
    static double ToDouble(Message props, string key, double fallback) =>
        double.TryParse(ToStr(props, key, ""), NumberStyles.Float, CultureInfo.InvariantCulture, out var read) && double.IsFinite(read)
            ? read
            : fallback;

    /// <summary>A yes or a no. Only a missing key gives the fallback: whatever else is not plainly a yes is a no.</summary>
    static bool ToBool(Message props, string key, bool fallback)
    {
        if (!props.TryGetValue(key, out var value)) return fallback;
        var text = value.ToString();
        // "True" and "1" are yes; "yes" and "2" are no.
        return bool.TryParse(text, out var spoken) ? spoken : text == "1";
    }

    /// <summary>
    /// An empty text is a value and replaces what was known; only a missing key or a null gives the
    /// fallback.
    /// </summary>
    [return: NotNullIfNotNull(nameof(fallback))]
    static string? ToStr(Message props, string key, string? fallback) =>
        props.GetValueOrDefault(key) is { IsNull: false } value ? value.ToString() : fallback;
}
