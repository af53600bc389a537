using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>
/// When each boon was taken, and how long it last had to go, as the device keeps it for the character that played last. A character of id 0
/// has none.
/// </summary>
static class BoonDates
{
    const string PrefKeyPrefix = "WCT_", IndexKey = PrefKeyPrefix + "OidIndex", Left = "_left";

    /// <summary>The characters that have dates.</summary>
    static string[] Index => Preferences.GetText(IndexKey).Split('|', StringSplitOptions.RemoveEmptyEntries);

    public static DateTime? Find(long oid, int effectID) =>
        long.TryParse(Preferences.GetText(Key(oid, effectID)), CultureInfo.InvariantCulture, out var ticks)
        && ticks > 0 && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks) : null;

    public static void Keep(long oid, int effectID, DateTime consumed)
    {
        if (oid == 0) return;
        Preferences.Set(Key(oid, effectID), consumed.Ticks.ToString(CultureInfo.InvariantCulture));
        Preferences.Set(IndexKey, string.Join('|', Index.Union([CharacterKey.NameOf(oid)])));
        Preferences.Save();
    }

    /// <summary>In seconds, to the minute: it is told again and again. Null while nobody has said it.</summary>
    public static double? LastLeft(long oid, int effectID) =>
        Preferences.Has(LeftKey(oid, effectID)) ? Preferences.GetFloat(LeftKey(oid, effectID)) : null;

    public static void KeepLeft(long oid, int effectID, double seconds)
    {
        if (oid != 0) Preferences.Set(LeftKey(oid, effectID), (float)Math.Ceiling(seconds / 60) * 60);
    }

    public static void Forget(long oid, int effectID)
    {
        Preferences.Remove(Key(oid, effectID));
        Preferences.Remove(LeftKey(oid, effectID));
        Preferences.Save();
    }

    /// <summary>Says how many went. Those of boons that are only known by a word cannot be found, and stay.</summary>
    public static int ForgetAllBut(long oid, WallClockEffectConfig config)
    {
        if (oid == 0) return 0;
        var stale = (from other in Index.Except([CharacterKey.NameOf(oid), $"{oid}"])
                     from entry in config.trackedEffects
                     where entry is { effectID: > 0 }
                     select $"{PrefKeyPrefix}{other}_{entry!.effectID}").Where(Preferences.Has).ToList();
        foreach (var key in stale)
        {
            Preferences.Remove(key);
            Preferences.Remove(key + Left);
        }
        Preferences.Set(IndexKey, CharacterKey.NameOf(oid));
        Preferences.Save();
        return stale.Count;
    }

    static string Key(long oid, int effectID) => CharacterKey.Of(PrefKeyPrefix, oid, $"_{effectID}");
    static string LeftKey(long oid, int effectID) => CharacterKey.Of(PrefKeyPrefix, oid, $"_{effectID}{Left}");
}
