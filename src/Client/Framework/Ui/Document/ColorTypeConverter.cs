namespace Selvane;

/// <summary>Writes colours for the tags of rich texts.</summary>
public static class ColorTypeConverter
{
    /// <summary>"#FF7F00": a tag says nothing of transparency.</summary>
    public static string ToRGBHex(Colour c) => "#" + c.WithAlpha(1).ToHex();
}
