namespace Qel;

/// <summary>The one wording of a character's level. From 100 on the count begins again: level 100 is "Ridez 1".</summary>
public static class QelLevel
{
    public const int RidezFrom = 100;

    /// <summary>A band that reaches this level has no upper end.</summary>
    public const int NoCap = 200;

    public static bool IsRidez(int level) => level >= RidezFrom;

    /// <summary>The level's number among the Ridez levels; 0 below them.</summary>
    public static int Ridez(int level) => IsRidez(level) ? level - RidezFrom + 1 : 0;

    /// <summary>"Lv 12" or "Ridez 3".</summary>
    public static string Text(int level, bool upper = false) => Spell("Lv", level, upper);

    /// <summary>"Level 12" or "Ridez 3".</summary>
    public static string Word(int level, bool upper = false) => Spell("Level", level, upper);

    /// <summary>"12" or "A3", for seals and badges.</summary>
    public static string Short(int level) => IsRidez(level) ? $"A{Ridez(level)}" : $"{level}";

    /// <summary>"Lv 10 - 20", "Lv 90 - Ridez 6", or "Lv 50+" when there is no upper end.</summary>
    public static string Band(int min, int max, bool upper = false)
    {
        min = Math.Max(1, min);
        if (max < min || max >= NoCap) return Text(min, upper) + "+";
        return $"{Text(min, upper)} - {(IsRidez(max) ? Text(max, upper) : max)}";
    }

    static string Spell(string word, int level, bool upper)
    {
        var text = IsRidez(level) ? $"Ridez {Ridez(level)}" : $"{word} {level}";
        return upper ? text.ToUpperInvariant() : text;
    }
}
