using System.Globalization;

namespace Qel;

/// <summary>The rules of emblems: their text, "background|symbol|colour", what a guild may choose, and what that costs.</summary>
public static class GuildEmblemData
{
    public const int FACTION_BRAHMA = 9, FACTION_VISHNU = 10, FACTION_SHIVA = 11;
    public const int BG_COUNT = 72, SYM_COUNT = 84;
    /// <summary>In Dovoz.</summary>
    public const long BG_CHEAP = 150, BG_PREMIUM = 600, SYM_CHEAP = 150, SYM_PREMIUM = 600;

    const int GeneralBackgrounds = 12, BackgroundsOfAFaction = 20, CheapSymbols = 24;

    public static bool IsGeneralBg(int bgId) => bgId is >= 1 and <= GeneralBackgrounds;
    public static bool IsSymbolAllowed(int symId) => symId is >= 1 and <= SYM_COUNT;

    public static long BackgroundTier(int bgId) => IsGeneralBg(bgId) ? BG_CHEAP : BG_PREMIUM;
    public static long SymbolTier(int symId) => symId is >= 1 and <= CheapSymbols ? SYM_CHEAP : SYM_PREMIUM;
    public static long TotalCost(int bgId, int symId) => BackgroundTier(bgId) + SymbolTier(symId);

    /// <summary>Both are 0 for a faction that has no backgrounds of its own.</summary>
    public static void FactionBgRange(int faction, out int min, out int max)
    {
        var first = GeneralBackgrounds + 1 + BackgroundsOfAFaction * (faction - FACTION_BRAHMA);
        (min, max) = faction is >= FACTION_BRAHMA and <= FACTION_SHIVA ? (first, first + BackgroundsOfAFaction - 1) : (0, 0);
    }

    public static bool IsBackgroundAllowed(int bgId, int faction)
    {
        FactionBgRange(faction, out var min, out var max);
        return IsGeneralBg(bgId) || min > 0 && bgId >= min && bgId <= max;
    }

    /// <summary>White, then the faction's shades. Whoever has no faction gets the golden ones.</summary>
    public static List<Colour> PaletteFor(GuildEmblemSet? set, int faction) => set is null ? [] :
        [Colour.White, .. faction switch { FACTION_SHIVA => set.shivaShades, FACTION_VISHNU => set.vishnuShades, _ => set.brahmaShades }];

    public static Colour ColorFor(GuildEmblemSet? set, int faction, int colorIdx) =>
        PaletteFor(set, faction) is [_, ..] palette ? palette[Math.Clamp(colorIdx, 0, palette.Count - 1)] : Colour.White;

    public static string Encode(int bgId, int symId, int colorIdx) => string.Create(CultureInfo.InvariantCulture, $"{bgId}|{symId}|{colorIdx}");

    /// <summary>A text that cannot be read means no emblem. Whether the numbers name anything is not looked at.</summary>
    public static bool TryParse(string? text, out int bgId, out int symId, out int colorIdx)
    {
        bgId = symId = colorIdx = 0;
        return text?.Split('|') is [var background, var symbol, var colour, ..]
            && int.TryParse(background, CultureInfo.InvariantCulture, out bgId)
            && int.TryParse(symbol, CultureInfo.InvariantCulture, out symId)
            && int.TryParse(colour, CultureInfo.InvariantCulture, out colorIdx);
    }
}
