namespace Selvane;

/// <summary>A row that waits to be built into the document tooltip. Without any of its four kinds it is a text and a value.</summary>
public sealed class UIAttributeInfo
{
    public string text = "", value = "";
    /// <summary>How the value stands against what is worn; null when nothing is.</summary>
    public Comparison? compare;
    public Colour textColour = UISelvaneTooltip.Instance?.defaultTextColour ?? Colour.Black;
    public bool singleColumnRow;
    public bool separator, title, socket, resource;
    /// <summary>Asked again until the picture has come.</summary>
    public Func<Picture?>? socketIcon;
}
