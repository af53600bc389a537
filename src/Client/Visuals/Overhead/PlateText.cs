using System.Text;
using System.Text.RegularExpressions;
using Qel;

namespace Selvane;

/// <summary>All that a name plate says. A plain value: the markup is only written when it differs from the last one.</summary>
readonly partial record struct PlateText()
{
    /// <summary>Stands where the colour of a glowing title belongs. No escaped text can hold it.</summary>
    public const string SPECIAL_TITLE_PLACEHOLDER = "<%%GLOW%%>";

    const int MostLetters = 48, GuildNameSizePercent = 120;

    public string Name { get; init; } = "";
    /// <summary>As "#RRGGBB".</summary>
    public string Colour { get; init; } = "#FFFFFF";
    /// <summary>Bold and larger, as the player's own name is.</summary>
    public bool IsBold { get; init; }
    public bool InPvp { get; init; }
    public bool HasPkTag { get; init; }
    public int PatronTier { get; init; }
    public long Oid { get; init; }
    public bool ShowsOid { get; init; }
    public int? Level { get; init; }
    public string? Owner { get; init; }
    public string RankBefore { get; init; } = "";
    public string RankBelow { get; init; } = "";
    public string SubTitle { get; init; } = "";
    public string Title { get; init; } = "";
    public bool TitleGlows { get; init; }
    public string Guild { get; init; } = "";
    public bool IsShop { get; init; }
    public string ShopTitle { get; init; } = "";

    public string ToMarkup()
    {
        List<string> lines = [];
        if (InPvp) lines.Add(Translations.Say("PvP"));
        if (ShopTitle.Length > 0) lines.Add(IsShop ? $"<#96D678>{Harmless(ShopTitle)}</color>" : Harmless(ShopTitle));
        if (Name.Length > 0) lines.Add(NameLine());
        if (SubTitle.Length > 0) lines.Add($"<size=80%>{InBrackets(SubTitle)}</size>");
        if (Title.Length > 0) lines.Add(TitleLine());
        if (Guild.Length > 0) lines.Add(GuildLine());
        if (RankBelow.Length > 0) lines.Add(InBrackets(RankBelow));
        if (ShowsOid) lines.Add($"{OID.fromLong(Oid)} ({Oid})");
        return string.Join('\n', lines);
    }

    string NameLine()
    {
        var line = new StringBuilder($"<{Colour}>");
        if (IsBold) line.Append("<b><size=120%>");
        if (RankBefore.Length > 0) line.Append($"{Harmless(RankBefore)} - ");
        if (HasPkTag) line.Append("<size=70%><#E07A6E>PK</color></size> ");
        if (PatronTier > 0) line.Append($"<size={(IsBold ? 102 : 85)}%>{QelPatronTag.RichPlated(PatronTier, Oid)}</size> ");
        line.Append(IsShop ? $"<size=80%>{Harmless(Name)}</size>" : Harmless(Name));
        if (Level is { } level) line.Append($" ( {Translations.Say("level")} {level} )");
        if (Owner is not null) line.Append($" ({Harmless(Owner)})");
        return line.Append(IsBold ? "</size></b></color>" : "</color>").ToString();
    }

    string TitleLine() =>
        $"<size=85%><i>{(TitleGlows ? $"{SPECIAL_TITLE_PLACEHOLDER}{InBrackets(Title)}</color>" : InBrackets(Title))}</i></size>";

    /// <summary>A guild chooses the colour of its name by a tag in front of it.</summary>
    string GuildLine()
    {
        var tag = LeadingColour().Match(Guild).Value;
        return $"<size={GuildNameSizePercent}%>{tag}{Harmless(Guild[tag.Length..])}{(tag.Length > 0 ? "</color>" : "")}</size>";
    }

    /// <summary>The brackets could make a tag of what stands between them: a joiner, which has no width, keeps them from it.</summary>
    static string InBrackets(string text) => $"<\u2060{Harmless(text)}>";

    /// <summary>Another player's words, as one short line without tags.</summary>
    static string Harmless(string text)
    {
        if (text.Length > MostLetters) text = text[..(char.IsHighSurrogate(text[MostLetters - 1]) ? MostLetters - 1 : MostLetters)] + "…";
        return RichText.Escape(text.ReplaceLineEndings(" "));
    }

    [GeneratedRegex("^<(color=)?#[0-9A-Fa-f]{6}>")]
    private static partial Regex LeadingColour();
}
