namespace Selvane;

/// <summary>A row that waits to be built into the document tooltip. Without any of its four kinds it is a text and a value.</summary>
public sealed class UIAttributeInfo
{
    public const int NoComparison = 99;

    public string text = "", value = "";
    /// <summary>The number of a <see cref="Comparison"/>, or <see cref="NoComparison"/>.</summary>
    public int compare1 = NoComparison, compare2 = NoComparison;
    public Colour textColour = UISelvaneTooltip.Instance?.defaultTextColour ?? Colour.Black;
    public bool singleColumnRow;
    public bool separator, title, socket, resource;
    /// <summary>Asked again until the picture has come.</summary>
    public Func<Picture?>? socketIcon;
}
