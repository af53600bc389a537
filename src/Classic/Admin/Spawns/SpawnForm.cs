/*
 * Carries a spawn's settings between a MobSpawn and the text fields of a window. Of writes the
 * spawn's values as text, and ReadInto parses the texts and stores them in a spawn. Both
 * directions use the invariant culture, so a decimal point means the same whatever the language of
 * the machine.
 */
using System.Globalization;

namespace Selvane;

/// <summary>The texts in the fields for a spawn. Null for a field that the window does not have.</summary>
public sealed record SpawnForm(
    string Despawn, string Respawn, string RespawnMax, string Start, string End, string Radius, string? DelayMin, string? DelayMax)
{
    /// <summary>
    /// One decimal with group commas: 1234.56 becomes "1,234.6", which TryDecimal reads back
    /// because it allows thousands.
    /// </summary>
    const string Decimal = "N1";

    static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static SpawnForm Of(MobSpawn spawn) => new(
        Text(spawn.despawnTime), Text(spawn.respawnTime), Text(spawn.respawnTimeMax), spawn.spawnActiveStartHour, spawn.spawnActiveEndHour,
        spawn.roamRadius.ToString(Decimal, culture), spawn.roamDelayMin.ToString(Decimal, culture), spawn.roamDelayMax.ToString(Decimal, culture));

    public static string Text(int number) => number.ToString(culture);

    public static string Text(PatrolPoint point)
    {
        var at = point.marker.Position;
        return string.Create(culture, $"{at.X:0.##},{at.Y:0.##},{at.Z:0.##}");
    }

    public static bool TryWhole(string text, out int number) => int.TryParse(text, NumberStyles.Integer, culture, out number);

    /// <summary>
    /// TryParse also accepts "NaN" and "Infinity", which the finite check turns down. The number
    /// may still hold such a value when the result is false.
    /// </summary>
    public static bool TryDecimal(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, culture, out number) && float.IsFinite(number);

    /// <summary>Takes over every field that can be read. False when one could not: then nothing is to be sent.</summary>
    public bool ReadInto(MobSpawn spawn)
    {
        // A single & keeps evaluating after a failure, so one unreadable field does not stop the
        // others from being taken over.
        var all = Whole(Despawn, ref spawn.despawnTime) & Whole(Respawn, ref spawn.respawnTime) & Whole(RespawnMax, ref spawn.respawnTimeMax);
        spawn.spawnActiveStartHour = Start;
        spawn.spawnActiveEndHour = End;
        // A delay that is null counts as read and leaves the spawn's own value alone.
        return all & Number(Radius, ref spawn.roamRadius)
            & (DelayMin is null || Number(DelayMin, ref spawn.roamDelayMin)) & (DelayMax is null || Number(DelayMax, ref spawn.roamDelayMax));

        static bool Whole(string text, ref int into)
        {
            if (!TryWhole(text, out var read)) return false;
            into = read;
            return true;
        }

        static bool Number(string text, ref float into)
        {
            if (!TryDecimal(text, out var read)) return false;
            into = read;
            return true;
        }
    }
}
