namespace Qel;

/// <summary>The bar over a grid, which warns before it is full.</summary>
static class VaultMeter
{
    const double NearlyFull = 0.9;

    public static void Show(Element fill, int used, int slots)
    {
        fill.FillTo(used, slots);
        fill.Classes.Set("k-bar-fill--warn", slots > 0 && (double)used / slots >= NearlyFull);
    }
}
