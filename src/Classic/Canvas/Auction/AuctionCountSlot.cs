namespace Selvane;

/// <summary>How many pieces are offered, or wanted, at one price, and whether the player's trade would take them.</summary>
public sealed class AuctionCountSlot : CanvasPart
{
    public List<CanvasCurrency> currencies = [];
    public CanvasLabel? totalCount;
    public CanvasPicture? background, checkedfull, partialChecked;
    public Colour bgNormalColor = Colour.White with { A = 0 }, bgSelectedColor = Colour.White with { A = 0.1f };

    public void SetDetale(AuctionCountPrice line, Taken taken)
    {
        totalCount?.Text = $"{line.count:N0}";
        currencies.Show(line.currency, line.price);
        background?.Colour = taken == Taken.Nothing ? bgNormalColor : bgSelectedColor;
        checkedfull?.Enabled = taken == Taken.All;
        partialChecked?.Enabled = taken == Taken.Part;
    }
}
