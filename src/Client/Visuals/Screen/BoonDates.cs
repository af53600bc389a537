using System.Globalization;

namespace Selvane;

/// <summary>When each boon was taken, as the device keeps it for the character that played last. A character of id 0 has none.</summary>
static class BoonDates
{
    const string PrefKeyPrefix = "WCT_", IndexKey = PrefKeyPrefix + "OidIndex";

    /// <summary>The characters that have dates.</summary>
    static string[] Index => Preferences.GetText(IndexKey).Split('|', StringSplitOptions.RemoveEmptyEntries);

    public static DateTime? Find(long oid, int effectID) =>
        long.TryParse(Preferences.GetText(BuildPrefKey($"{oid}", effectID)), CultureInfo.InvariantCulture, out var ticks)
        && ticks > 0 && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks) : null;

    public static void Keep(long oid, int effectID, DateTime consumed)
    {
        if (oid == 0) return;
        Preferences.Set(BuildPrefKey($"{oid}", effectID), consumed.Ticks.ToString(CultureInfo.InvariantCulture));
        Preferences.Set(IndexKey, string.Join('|', Index.Union([$"{oid}"])));
        Preferences.Save();
    }

    public static void Forget(long oid, int effectID)
    {
        Preferences.Remove(BuildPrefKey($"{oid}", effectID));
        Preferences.Save();
    }

    /// <summary>Says how many went. Those of boons that are only known by a word cannot be found, and stay.</summary>
    public static int ForgetAllBut(long oid, WallClockEffectConfig config)
    {
        if (oid == 0) return 0;
        var stale = (from other in Index.Except([$"{oid}"])
                     from entry in config.trackedEffects
                     where entry is { effectID: > 0 }
                     select BuildPrefKey(other, entry!.effectID)).Where(Preferences.Has).ToList();
        stale.ForEach(Preferences.Remove);
        Preferences.Set(IndexKey, $"{oid}");
        Preferences.Save();
        return stale.Count;
    }

    static string BuildPrefKey(string oid, int effectID) => $"{PrefKeyPrefix}{oid}_{effectID}";
}
