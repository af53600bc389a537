namespace Selvane;

/// <summary>A row that waits to be built into the canvas tooltip. Without any of its four kinds it is a text and a value.</summary>
public sealed class AttributeInfo
{
    public string text = "", value = "";
    public Colour textColour = CanvasTooltip.Instance?.defaultTextColour ?? Colour.Black;
    public bool singleColumnRow;
    public bool separator, title, socket, resource;
    public Picture? socketIcon;
}
