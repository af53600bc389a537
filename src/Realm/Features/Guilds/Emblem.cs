using System.Globalization;

namespace Realm;

/// <summary>A guild's emblem over its members' heads: a background, a symbol, and a shade of its god's colour for that.</summary>
public readonly record struct Emblem(int Ground, int Symbol, int Shade)
{
    const int FirstGod = 9, OpenGrounds = 12, GroundsOfAGod = 20, Symbols = 84, PlainSymbols = 24, Shades = 9;
    const int Plain = 150, Fine = 600;

    /// <summary>In Dovoz.</summary>
    public int Price => (Ground <= OpenGrounds ? Plain : Fine) + (Symbol <= PlainSymbols ? Plain : Fine);

    /// <summary>"14|30|3", and nothing that only looks like it: the text goes on to every client as it came.</summary>
    public static Emblem? Read(string text) =>
        text.Split('|').Select(static part =>
            int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1).ToArray()
            is [var ground, var symbol, var shade] && $"{ground}|{symbol}|{shade}" == text
            ? new(ground, symbol, shade)
            : null;

    public bool Suits(int god) =>
        Ground >= 1 && (Ground <= OpenGrounds || (Ground - OpenGrounds - 1) / GroundsOfAGod == god - FirstGod)
        && Symbol is >= 1 and <= Symbols && Shade is >= 0 and < Shades;
}
