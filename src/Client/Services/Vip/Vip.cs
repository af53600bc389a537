using System.Globalization;

namespace Selvane;

/// <summary>One level of standing, and what it grants.</summary>
public sealed class Vip
{
    public int level;
    public string name = "", desc = "";
    /// <summary>By their names.</summary>
    public Dictionary<string, Bonus> bonuses = [];
}

/// <summary>A level's gain for one thing: a number, a share, or both.</summary>
public sealed record Bonus(string name, int value, float percentage)
{
    /// <summary>From "name|10|2.5"; null for anything else.</summary>
    public static Bonus? Parse(string text) =>
        text.Split('|') is [var name, var whole, var share, ..]
        && int.TryParse(whole, CultureInfo.InvariantCulture, out var value)
        && float.TryParse(share, CultureInfo.InvariantCulture, out var percentage)
            ? new(name, value, percentage)
            : null;
}
