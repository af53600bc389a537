/*
 * Samples every fourth pixel in both directions and returns the share of samples that are nearly
 * white with a nearly black pixel close by, which OndaraGlowInspector compares from trial to
 * trial.
 */
namespace Qel;

/// <summary>How much of a picture is a white that touches black, which no lamp does.</summary>
static class GlowScore
{
    const int Step = 4, Reach = 2;
    const byte White = 250, Dark = 12;

    /// <summary>In percent of the pixels looked at.</summary>
    public static float Of(Texture picture)
    {
        var (width, height) = (picture.Width, picture.Height);
        var pixels = picture.Bytes;
        int samples = 0, hits = 0;
        for (var y = Step; y < height - Step; y += Step)
            for (var x = Step; x < width - Step; x += Step, samples++)
                if (IsWhite(pixels, y * width + x) && TouchesDark(pixels, width, x, y)) hits++;
        // A picture of eight pixels or fewer on a side gives no samples, and so scores 0.
        return samples == 0 ? 0 : 100f * hits / samples;
    }

    static bool IsWhite(ReadOnlySpan<byte> pixels, int at) => pixels[at * 4] >= White && pixels[at * 4 + 1] >= White && pixels[at * 4 + 2] >= White;
    static bool IsDark(ReadOnlySpan<byte> pixels, int at) => pixels[at * 4] < Dark && pixels[at * 4 + 1] < Dark && pixels[at * 4 + 2] < Dark;

    static bool TouchesDark(ReadOnlySpan<byte> pixels, int width, int x, int y)
    {
        // Looks two pixels away in eight directions; Of keeps four from the edges, so this stays
        // inside the picture.
        for (var up = -Reach; up <= Reach; up += Reach)
            for (var aside = -Reach; aside <= Reach; aside += Reach)
                if (IsDark(pixels, (y + up) * width + x + aside)) return true;
        return false;
    }
}
