namespace Qel;

// Reading back what the camera has drawn.
public sealed partial class QelSanctumStageRig
{
    /// <summary>The edges of what is drawn and the column that halves it, in the logical view, and whether the picture cuts it.</summary>
    public readonly record struct Silhouette(float Lo, float Hi, float Left, float Right, float Mid, bool TouchTop, bool TouchSide)
    {
        const int DrawnFromAlpha = 80, FewestDrawn = 24;

        public float Rows => Hi - Lo;
        public float Cols => Right - Left;

        /// <summary>From four bytes a pixel, the bottom row first; null when next to nothing is drawn.</summary>
        public static Silhouette? Of(ReadOnlySpan<byte> pixels, int width, int height)
        {
            var drawn = new int[width];
            var lowest = height;
            var highest = -1;
            for (var pixel = 0; pixel < width * height; pixel++)
            {
                if (pixels[pixel * 4 + 3] < DrawnFromAlpha) continue;
                drawn[pixel % width]++;
                lowest = Math.Min(lowest, pixel / width);
                highest = pixel / width;
            }
            var total = drawn.Sum();
            if (total < FewestDrawn) return null;
            var (left, right) = (drawn.AsSpan().IndexOfAnyExcept(0), drawn.AsSpan().LastIndexOfAnyExcept(0));
            var middle = 0;
            for (var passed = drawn[0]; passed < total / 2; passed += drawn[middle]) middle++;
            var (row, col) = (VIEW_H / height, VIEW_W / width);
            return new(lowest * row, (highest + 1) * row, left * col, (right + 1) * col, (middle + 0.5f) * col,
                TouchTop: highest == height - 1, TouchSide: left == 0 || right == width - 1);
        }
    }

    RenderTarget? fitRT;

    /// <summary>Waits for the graphics device, so it reads a small copy, and only while the figure is being framed.</summary>
    public Silhouette? ReadSilhouette()
    {
        const int Smaller = 4, Smallest = 32;
        if (Texture.Live() is not { } picture) return null;
        fitRT ??= new(Math.Max(picture.Width / Smaller, Smallest), Math.Max(picture.Height / Smaller, Smallest), "QelStageFit");
        try
        {
            // Nothing is drawn while nobody looks, and a fit must not read the same old picture again.
            if (!Screen.IsWatched) stageCam.Live()?.DrawNow();
            fitRT.Fill(picture);
            var fitTex = fitRT.Read();
            var silhouette = Silhouette.Of(fitTex.Bytes, fitTex.Width, fitTex.Height);
            fitTex.Destroy();
            return silhouette;
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} pixel read failed", failure);
            return null;
        }
    }
}
