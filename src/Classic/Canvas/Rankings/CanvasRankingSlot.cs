namespace Selvane;

/// <summary>A place in a ranking, and who holds it.</summary>
public sealed class CanvasRankingSlot : CanvasPart
{
    public CanvasLabel? playerNameText, valueFieldText;

    /// <summary>The layout's colour, for players without one of their own.</summary>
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
