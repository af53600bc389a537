using static Qel.AltarItems;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The expected cost and risk of an upgrade. The server decides; this describes a choice before, or without, its quote.</summary>
public static class AltarOdds
{
    public const int TopRung = 15;
    public const int Refuses = -1, NoRate = -2, AtTheTop = -3;

    /// <summary>The chance in percent, by the grade of the stone and the level that the item has.</summary>
    static readonly int[][] RefineMain =
    [
        [75, 65, 55, 40, 25, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
        [100, 100, 85, 70, 60, 50, 35, 5, 0, 0, 0, 0, 0, 0, 0],
        [100, 100, 100, 100, 75, 65, 55, 15, 5, 0, 0, 0, 0, 0, 0],
        [35, 25, 20, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
        [100, 100, 100, 100, 100, 100, 100, 75, 45, 25, 15, 5, 0, 0, 0],
        [100, 100, 100, 100, 100, 100, 100, 100, 100, -1, -1, -1, -1, -1, -1],
        [-1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, 25, 15, 5],
        [-1, -1, -1, -1, -1, -1, -1, -1, -1, 100, 100, 100, -1, -1, -1],
    ];

    public static int TableRate(int grade, int level) =>
        level >= TopRung ? AtTheTop : grade < 0 || level < 0 || grade >= RefineMain.Length ? NoRate : RefineMain[grade][level];

    public static string TableWords(int rate) =>
        rate switch { AtTheTop => "at the top", NoRate => "no rate", Refuses => "REFUSED", _ => $"{rate} %" };

    /// <summary>The code of what a failure takes, as a quote would give it.</summary>
    public static string ClientFail(int level, Item? aid, Item? aid2)
    {
        if (level <= 3) return "none";
        // One more than it has breaks the item.
        var drop = level <= 6 ? level : level + 1;
        foreach (var one in (Item?[])[aid, aid2])
        {
            if (AidKind(one) == "jade") drop = Math.Max(0, level - 6);
            else if (AidKind(one) == "decrease" && DecreaseOf(one) <= level) drop = DecreaseOf(one);
        }
        return drop <= 0 ? "none" : drop < level ? $"drop:{drop}" : drop == level ? "reset" : "break";
    }

    public static string FailWords(string fail, int level) => fail switch
    {
        "none" => $"nothing is lost, the item stays +{level}",
        "reset" => "the item falls to +0",
        "break" => "THE ITEM IS DESTROYED",
        _ when fail.StartsWith("drop:", StringComparison.Ordinal) =>
            $"the item falls to +{Math.Max(level - (fail.AsSpan(5).AsInt() ?? 0), 0)}",
        _ => fail,
    };

    public static long ClientFee(Item? item, int level, Item? aid, Item? aid2)
    {
        static double Share(Item? aid) => AidKind(aid) == "discount" ? 0.5 : 1;
        return (long)((item?.cost ?? 0) * 0.2 * Math.Pow(level + 1, 1.8) * Share(aid) * Share(aid2));
    }
}
