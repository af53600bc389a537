namespace Selvane;

/// <summary>A place in a ranking, and who holds it.</summary>
public sealed class CanvasRankingSlot : CanvasPart
{
    public CanvasLabel? playerNameText, valueFieldText;

    /// <summary>As the layout has it, for players without a colour of their own.</summary>
    Colour? defaultColor;

    public void UpdateInfo(RankingListEntry place)
    {
        if (playerNameText is { } name)
        {
            defaultColor ??= name.Colour;
            name.Plain = $"{place.id}. {place.name}";
            name.Colour = Colour.TryParse(place.color, out var own) ? own : defaultColor.Value;
        }
        valueFieldText?.Text = place.value;
    }
}
