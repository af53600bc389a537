/*
 * Writes the player's name, calling and three numbers into labels found by name under root. It
 * keeps no copy of the player: PaintHero reads everything anew, and HeroPage calls for a repaint
 * when one of the listed properties changes. A missing text becomes empty and a missing number a
 * dash.
 */
using Selvane;

namespace Qel;

/// <summary>The player's name, race and aspect in the arch, and the three numbers below it.</summary>
sealed class HeroPlate(Element root)
{
    /// <summary>
    /// A property read here must also stand in Properties, or its changes will not trigger a
    /// repaint.
    /// </summary>
    const string Race = "raceName", Aspect = "aspectName", Level = "level", Attack = "dmg-base", Defence = "defense";

    /// <summary>The player's properties that it reads.</summary>
    public static readonly string[] Properties = [Race, Aspect, Level, Attack, Defence];

    public void PaintHero(SelvaneObjectNode? player)
    {
        string[] calling = [Word(player, Race), Word(player, Aspect), StatOf(player, Level) is { } level ? LevelText(level) : ""];
        root.Need<Label>("iv_hero_n").Plain = player?.Name ?? "";
        root.Need<Label>("iv_hero_c").Text = RichText.Escape(InWords.Joined("  ·  ", calling));
        ShowNumber("iv_hst_atk", StatOf(player, Attack));
        ShowNumber("iv_hst_def", StatOf(player, Defence));
        // Negative scores count as 0, so 120, -1 and 80 make 200. The sum is null without an
        // inventory.
        var gearScore = Inventory.Instance?.equippedItems.Values.Sum(item => Math.Max(item.GearScore, 0));
        // Null and 0 both fail the comparison and show the dash.
        ShowNumber("iv_hst_gs", gearScore > 0 ? gearScore : null);
    }

    void ShowNumber(string name, long? number) => root.Need<Label>(name).Text = number is null ? "–" : $"{number:N0}";

    static string LevelText(int level)
    {
        QelHudFx.SplitLevel(level, out var shown, out var prestige);
        return prestige ? $"Ridez {shown}" : $"Lv. {shown}";
    }

    static string Word(SelvaneObjectNode? player, string property) =>
        player is not null && player.Properties.GetValueOrDefault(property).Is(out string? text) ? InventoryWords.Title(text) : "";

    /// <summary>Null for what is missing or no number.</summary>
    static int? StatOf(SelvaneObjectNode? player, string property)
    {
        // The value may arrive as any of four number types, so each is tried in turn.
        if (player is null || !player.Properties.TryGetValue(property, out var value)) return null;
        if (value.Is(out int whole)) return whole;
        if (value.Is(out long wide)) return unchecked((int)wide);
        // The fraction is cut off, so 12.9 gives 12; NaN and infinity count as no number.
        if (value.Is(out float single)) return float.IsFinite(single) ? (int)single : null;
        return value.Is(out double exact) && double.IsFinite(exact) ? (int)exact : null;
    }
}
