using SkiaSharp;

namespace Diya;

static class Filters
{
    /// <summary>The filter as Skia applies it to a finished picture; null when it changes nothing.</summary>
    public static SKImageFilter? Make(in Filter filter)
    {
        if (filter == default) return null;
        var light = 1 - filter.Darkness;
        var colour = 1 - filter.Greyness;
        // Each channel keeps its own share and takes the rest from the common brightness.
        float r = 0.299f * (1 - colour) * light, g = 0.587f * (1 - colour) * light, b = 0.114f * (1 - colour) * light, own = colour * light;
        using var colours = SKColorFilter.CreateColorMatrix(
        [
            r + own, g, b, 0, 0,
            r, g + own, b, 0, 0,
            r, g, b + own, 0, 0,
            0, 0, 0, 1, 0,
        ]);
        var changed = SKImageFilter.CreateColorFilter(colours);
        return filter.Blur <= 0 ? changed : SKImageFilter.CreateBlur(filter.Blur, filter.Blur, changed);
    }
}
