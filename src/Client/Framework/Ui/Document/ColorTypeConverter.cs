namespace Selvane;

/// <summary>Writes colours for the tags of rich texts.</summary>
public static class ColorTypeConverter
{
    /// <summary>"#FF7F00": a tag says nothing of transparency, and fractions are cut off.</summary>
    public static string ToRGBHex(Colour c) => $"#{ToByte(c.R):X2}{ToByte(c.G):X2}{ToByte(c.B):X2}";

    public static byte ToByte(float f) => (byte)(Maths.Clamp01(f) * byte.MaxValue);
}
