namespace Selvane;

// Draws what an item, a recipe or an ability says of itself.
public sealed partial class UISelvaneTooltip
{
    public Colour defaultTitleColor = Colour.Parse("#F2EDE2");
    public Colour defaultTextColour = Colour.Parse("#EADFC8");
    public Colour itemTypeColour = Colour.Parse("#D8CDB8");
    public Colour itemStatColour = Colour.Parse("#96D678");
    public Colour itemStatLowerColour = Colour.Parse("#F0806F");
    public Colour itemSectionTitleColour = Colour.Parse("#EECE78");
    public Colour itemSetColour = Colour.Parse("#6ECEB8");
    public Colour itemInactiveSetColour = Colour.Parse("#A3987F");
    public Colour abilityRangeColour = Colour.Parse("#EADFC8");
    public Colour abilityCostColour = Colour.Parse("#7AB2D6");
    public Colour abilityCastTimeColour = Colour.Parse("#D8CDB8");

    Func<TooltipText>? describeAnew;

    /// <summary>Takes the place of all that was shown, with its side cards and buttons.</summary>
    /// <param name="anew">Tells the text again when bags or gear change while the card is open.</param>
    public void Show(Element? target, TooltipText text, Func<TooltipText>? anew = null)
    {
        Hide();
        // It belongs to nobody until the slot that was clicked says so.
        uISelvaneActivatable = null;
        PutAway(first.Card, second.Card);
        TurnOffAll();
        Draw(main, text);
        text.Teaches?.ShowUIAdditionalTooltip();
        Show(target);
        describeAnew = anew;
    }

    public void ShowBeside(TooltipPlace place, TooltipText text)
    {
        var isFirst = place == TooltipPlace.FirstBeside;
        Draw(isFirst ? first : second, text);
        if (isFirst) ShowAdditionalTooltip();
        else ShowAdditionalTooltip2();
    }

    void Redraw()
    {
        if (!showing || describeAnew is null) return;
        Draw(main, describeAnew());
        main.Build();
    }

    void Draw(TooltipPanel panel, TooltipText text)
    {
        panel.SetTitle(text.Title);
        panel.HideTitle(false);
        panel.SetIcon(text.Icon);
        panel.SetQualityColor(text.Colour ?? defaultTitleColor);
        panel.SetGrade(text.Grade);
        panel.SetType(text.Type);
        panel.HideType(text.Type == "");
        panel.SetTypeColour(ColourOf(text.TypeTone));
        panel.SetWeight(text.Weight);
        panel.SetDescription(text.Description);
        foreach (var row in text.Rows) panel.Add(Queued(row));
    }

    UIAttributeInfo Queued(TooltipRow row) => new()
    {
        separator = row.Kind == RowKind.Separator,
        title = row.Kind == RowKind.Title,
        socket = row.Kind == RowKind.Socket,
        resource = row.Kind == RowKind.Resource,
        text = row.Label,
        value = ValueOf(row),
        textColour = ColourOf(row.Tone),
        singleColumnRow = row.IsFull,
        socketIcon = row.Icon,
        // There is room for one mark, so of two rings the last decides.
        compare = row.Against is [.., var last] ? last : null,
    };

    string ValueOf(TooltipRow row)
    {
        var value = row.ValueTone is { } tone ? $"<color=#{ColourOf(tone).WithAlpha(1).ToHex()}ff>{row.Value}</color>" : row.Value;
        // A drawback says so in words; a requirement that is not met would differ by its colour alone.
        var isUnmet = (row.ValueTone ?? row.Tone) == Tone.Lower && row.Value != "";
        return isUnmet ? $"{value}  ✗" : value;
    }

    Colour ColourOf(Tone tone) => tone switch
    {
        Tone.ItemType => itemTypeColour,
        Tone.Section => itemSectionTitleColour,
        Tone.Lower => itemStatLowerColour,
        Tone.Set => itemSetColour,
        Tone.InactiveSet => itemInactiveSetColour,
        Tone.Cost => abilityCostColour,
        Tone.Range => abilityRangeColour,
        Tone.CastTime => abilityCastTimeColour,
        _ => defaultTextColour,
    };
}
