using System.Text.RegularExpressions;

namespace Selvane;

public static partial class GuildName
{
    /// <summary>Without the colour tag that it may begin with.</summary>
    public static string Bare(string name) => ColourTag().Replace(name, "");

    [GeneratedRegex("^<#[0-9A-Fa-f]{6}>")]
    private static partial Regex ColourTag();
}
