namespace Selvane;

// Draws what an item, a recipe or an ability says of itself.
public sealed partial class CanvasTooltip
{
    static readonly Colour yellow = Colour.FromBytes(255, 235, 4);

    public Colour defaultTitleColor = Colour.White, defaultTextColour = Colour.Black;
    public Colour itemTypeColour = Colour.White, itemStatColour = new(0, 1, 0), itemStatLowerColour = new(1, 0, 0);
    public Colour itemSectionTitleColour = yellow, itemSetColour = yellow, itemInactiveSetColour = new(0.5f, 0.5f, 0.5f);
    public Colour abilityRangeColour = Colour.White, abilityCostColour = Colour.White, abilityCastTimeColour = Colour.White;

    // The pictures among the letters that mark a compared value.
    public int greaterSpriteId, lowerSpriteId = 1, equalSpriteId = 2, newSpriteId = 3;

    /// <summary>Takes the place of all that was shown, but not of a card that a click has opened: what the pointer crosses meanwhile can wait.</summary>
    /// <param name="fillBeside">Shows the cards at the side, which have a say in where the tooltip stands.</param>
    public void Show(SceneObject? target, TooltipText text, Action? fillBeside = null)
    {
        if (IsPinned) return;
        PutAway();
        Draw(main, text);
        if (text.Quality is { } quality) rarityFrame?.SetQuality(quality);
        fillBeside?.Invoke();
        Show(target);
    }

    public void ShowBeside(TooltipPlace place, TooltipText text)
    {
        if ((place == TooltipPlace.FirstBeside ? additionalTooltip : additionalTooltip2) is not { } card) return;
        Draw(card, text);
        ShowCard(card);
    }

    void Draw(CanvasTooltipCard card, TooltipText text)
    {
        card.SetTitle(text.Title);
        card.SetIcon(text.Icon());
        card.SetQualityColor(text.Colour ?? defaultTitleColor);
        card.SetType(text.Type);
        card.HideType(text.Type == "");
        card.SetTypeColour(ColourOf(text.TypeTone));
        card.SetWeight(text.Weight);
        card.HideWeight(text.Weight == "");
        card.SetDescription(text.Description);
        foreach (var row in text.Rows) card.Add(Queued(row));
    }

    AttributeInfo Queued(TooltipRow row) => new()
    {
        separator = row.Kind == RowKind.Separator,
        title = row.Kind == RowKind.Title,
        socket = row.Kind == RowKind.Socket,
        resource = row.Kind == RowKind.Resource,
        text = row.Against.Count == 0 ? row.Label : $"{row.Label} {string.Concat(row.Against.Select(MarkOf))}",
        value = row.ValueTone is { } tone ? $"<color=#{ColourOf(tone).ToHex()}>{row.Value}</color>" : row.Value,
        textColour = ColourOf(row.Tone),
        singleColumnRow = row.IsFull,
        socketIcon = row.Icon?.Invoke(),
    };

    string MarkOf(Comparison comparison) => comparison switch
    {
        Comparison.Higher => $"<sprite={greaterSpriteId}>",
        Comparison.Lower => $"<sprite={lowerSpriteId}>",
        Comparison.Equal => $"<sprite={equalSpriteId}>",
        _ => $"<sprite={newSpriteId}>",
    };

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
