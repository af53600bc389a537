namespace Selvane;

/// <summary>The plate behind an item. It is given the colour of the item's quality, and shows the kit's plate of that rarity.</summary>
public sealed class RarityPlate : CanvasShape
{
    public RarityPlate() => Overhang = 28;

    protected override void Draw(Brush brush)
    {
        if (Resources.Load<Picture>($"kit/plate-{Rarity.OfColour(Colour)}") is { } plate) brush.Draw(plate, brush.Area);
    }
}
