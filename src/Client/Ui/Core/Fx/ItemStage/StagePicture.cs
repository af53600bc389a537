namespace Qel;

/// <summary>How large the live picture of a stage is.</summary>
static class StagePicture
{
    /// <summary>In whole and even pixels.</summary>
    /// <param name="supersample">So many pixels for each that is shown, as far as the picture does not become too high.</param>
    public static (int Width, int Height) SizeFor(float width, float height, float supersample, int mostHeight)
    {
        (width, height) = (MathF.Round(supersample * width), MathF.Round(supersample * height));
        if (height > mostHeight) (width, height) = (MathF.Round(mostHeight / height * width), mostHeight);
        return (Even(width), Even(height));

        static int Even(float side) => (int)side + (int)side % 2;
    }
}
