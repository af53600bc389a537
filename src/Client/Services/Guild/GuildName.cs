using System.Text.RegularExpressions;

namespace Selvane;

public static partial class GuildName
{
    /// <summary>Without the colour tag that it may begin with.</summary>
    public static string Bare(string name) => ColourTag().Replace(name, "");

    /// <summary>The colour of that tag; null without one.</summary>
    public static Colour? Tint(string name) =>
        ColourTag().Match(name) is { Success: true } tag && Colour.TryParse(tag.Value.Trim('<', '>'), out var own) ? own : null;

    [GeneratedRegex("^<#[0-9A-Fa-f]{6}>")]
    private static partial Regex ColourTag();
}
