namespace Selvane;

/// <summary>The border and the banner that tell an item's quality on the canvas tooltip.</summary>
public sealed class VelmoorRarityFrame : Component
{
    public CanvasPicture? frameImage, banner;
    public Picture?[] bordersByQuality = new Picture?[8];
    public float bannerDarken = 0.45f, bannerAlpha = 0.85f;

    public void SetQuality(int quality)
    {
        var border = bordersByQuality.ElementAtOrDefault(quality);
        frameImage?.Picture = border;
        frameImage?.Enabled = border is not null;

        var colour = SelvaneSettings.Instance?.ItemQualityColor(quality) ?? new(0.5f, 0.5f, 0.5f);
        banner?.Colour = (colour * (1 - Maths.Clamp01(bannerDarken))).WithAlpha(bannerAlpha);
        banner?.Enabled = true;
    }

    public void Clear()
    {
        frameImage?.Enabled = false;
        banner?.Enabled = false;
    }
}
