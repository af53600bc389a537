namespace Selvane;

/// <summary>All that a tooltip says of one thing. It knows nothing of the window that draws it.</summary>
public sealed class TooltipText
{
    public string Title { get; set; } = "";
    /// <summary>Asked again until the definition server has sent the picture.</summary>
    public Func<Picture?> Icon { get; set; } = static () => null;
    /// <summary>The colour of the frame and the title; null for the tooltip's own.</summary>
    public Colour? Colour { get; set; }
    /// <summary>The name of the quality, for those who cannot tell it by its colour.</summary>
    public string Grade { get; set; } = "";
    public string Type { get; set; } = "";
    public Tone TypeTone { get; set; } = Tone.ItemType;
    /// <summary>The line below the type: an item's weight, an ability's cast time.</summary>
    public string Weight { get; set; } = "";
    public List<TooltipRow> Rows { get; } = [];
    public string Description { get; set; } = "";
    /// <summary>The ability that an item teaches, which is shown beside it.</summary>
    public SelvaneAbility? Teaches { get; set; }

    /// <summary>The template of what an item's recipe makes, which a canvas shows beside it.</summary>
    public int? Crafts { get; set; }

    /// <summary>The worn gear that an item would replace, which a canvas shows beside it.</summary>
    public IReadOnlyList<SelvaneInventoryItem> Replaces { get; set; } = [];

    /// <summary>The server's number for an item's quality; null for what has none.</summary>
    public int? Quality { get; set; }

    public void Separator() => Rows.Add(new(RowKind.Separator));
    public void Heading(string text, Tone tone = Tone.Section) => Rows.Add(new(RowKind.Title, text) { Tone = tone });

    public void Full(string label, string value = "", Tone tone = Tone.Plain, IEnumerable<Comparison>? against = null) =>
        Rows.Add(new(RowKind.Value, label, value) { IsFull = true, Tone = tone, Against = [.. against ?? []] });

    public void Half(string label, string value, Tone tone = Tone.Plain, IEnumerable<Comparison>? against = null) =>
        Rows.Add(new(RowKind.Value, label, value) { Tone = tone, Against = [.. against ?? []] });

    public void Requirement(string label, string value, bool isMet) => Full(label, value, isMet ? Tone.Plain : Tone.Lower);
    public void Socket(string text, Func<Picture?>? icon = null) => Rows.Add(new(RowKind.Socket, text) { Icon = icon });
    public void Resource(string name, int count, Func<Picture?> icon) => Rows.Add(new(RowKind.Resource, name, $"{count}") { Icon = icon });
}

/// <summary>The three panels of a tooltip.</summary>
public enum TooltipPlace { Main, FirstBeside, SecondBeside }
