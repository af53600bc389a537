using System.Globalization;

namespace Qel;

/// <summary>The ids that were last sent from a catalogue, newest first. They stay on the device, whatever the server or the character.</summary>
static class RecentPicks
{
    const int RecentCap = 8;

    /// <summary>The last picks of a kind. Parts of the text that are no numbers are passed over.</summary>
    public static List<int> ReadRecent(CatalogKind kind)
    {
        var ids = new List<int>();
        foreach (var part in Preferences.GetText(kind.RecentPrefsKey).Split(','))
            if (ids.Count < RecentCap && int.TryParse(part, CultureInfo.InvariantCulture, out var id) && !ids.Contains(id)) ids.Add(id);
        return ids;
    }

    public static void PushRecent(CatalogKind kind, int id)
    {
        var ids = ReadRecent(kind).Prepend(id).Distinct().Take(RecentCap);
        Preferences.Set(kind.RecentPrefsKey, string.Join(',', ids.Select(static kept => kept.ToString(CultureInfo.InvariantCulture))));
    }
}
