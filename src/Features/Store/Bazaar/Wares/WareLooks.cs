/*
 * Reads the QelShopLooks text once, when a look is first asked for, and answers later lookups by
 * sku from the table it keeps.
 */
using System.Globalization;
using Look = Qel.QelBazaarWindow.Look;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>The table of what wares look like in 3D.</summary>
static class WareLooks
{
    const string LooksResource = "QelShopLooks";

    static Dictionary<int, Look>? looks;

    public static Look? LookOf(int sku) =>
        sku < 1 ? null : (looks ??= ReadLooks(Resources.Load<string>(LooksResource) ?? "")).GetValueOrDefault(sku);

    public static bool HasLook(StoreWare ware) => ware.dovoz < 1 && LookOf(ware.src.sku) is not null;

    public static Dictionary<int, Look> ReadLooks(string text)
    {
        var table = new Dictionary<int, Look>();
        // Comments and empty lines do not begin with a number.
        foreach (var line in text.Split('\n'))
        {
            // "12 | wings | a/b" files kind "wings" and path "a/b" under 12. Trimming also removes
            // a carriage return, an empty path is skipped, and a repeated sku keeps its last line.
            if (line.Split('|', StringSplitOptions.TrimEntries) is [var first, var kind, { Length: > 0 } path, ..]
                && int.TryParse(first, CultureInfo.InvariantCulture, out var sku)) table[sku] = new(kind, path);
        }
        return table;
    }
}
