namespace Qel;

/// <summary>Which look a weapon's glow has. Ordinary and premium weapons climb a ladder each, a step for every band of levels.</summary>
public static partial class QelWeaponGlowTable
{
    /// <summary>A look: the glow swings between two sizes and two colours. A scale of 1 adds nothing to the weapon.</summary>
    /// <param name="colorStart">As 0xRRGGBBAA.</param>
    /// <param name="colorEnd">0 in looks of one colour.</param>
    /// <param name="period">In seconds.</param>
    public readonly record struct Row(Vector3 scaleStart, Vector3 scaleEnd, uint colorStart, uint colorEnd, float period)
    {
        public bool HasTwoColours => (colorEnd & 0xFF) != 0 && colorEnd >> 8 != 0;
    }

    public const int NoGlow = 0;
    const int TopLevel = 15;

    static readonly int[] Common = [NoGlow, 29001, 29002, 29003, 29051, 29055, 29056, 29057];
    static readonly int[] Premium = [29013, 29014, 29015, 29016, 29017, 29064, 29065, 29066];

    /// <summary>Premium weapons glow before they are enchanted.</summary>
    public static bool PremiumIdleGlow;
    /// <summary>Ordinary weapons climb the premium ladder.</summary>
    public static bool ColourLadderForAll;
    /// <summary>Premium weapons that glow at all have the finest look.</summary>
    public static bool PremiumAlwaysTop;

    public static int Band(int level) => level switch
    {
        < 3 => 0,
        <= 5 => 1,
        <= 8 => 2,
        <= 10 => 3,
        <= 12 => 4,
        13 => 5,
        14 => 6,
        _ => 7,
    };

    public static int IdFor(int level, bool premium)
    {
        if (Band(level) == 0 && !(premium && PremiumIdleGlow)) return NoGlow;
        var ladder = premium || ColourLadderForAll ? Premium : Common;
        return ladder[Band(premium && PremiumAlwaysTop ? TopLevel : level)];
    }

    /// <summary>-1 for a look that is on neither ladder.</summary>
    public static int BandOfId(int id) => Array.IndexOf(Common, id) is >= 1 and var band ? band : Array.IndexOf(Premium, id);
}
