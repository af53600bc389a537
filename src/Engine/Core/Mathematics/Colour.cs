/*
 * Holds a colour as four floats and turns it into and out of text, bytes, hue form and Vector4.
 * Text goes through TryParse, which reads hex digits itself and leaves anything without a # to
 * TryName; both build their result with FromBytes. Neither the constructor nor the arithmetic
 * clamps, so channels may leave 0 to 1 on the way, and only ToBytes and ToHex force them back into
 * range.
 */
using System.Globalization;

namespace Diya;

/// <summary>Red, green, blue and alpha, 0 to 1 each, not premultiplied, in gamma space.</summary>
public struct Colour(float r, float g, float b, float a = 1) : IEquatable<Colour>
{
    public float R = r, G = g, B = b, A = a;

    public static Colour White => new(1, 1, 1);
    public static Colour Black => new(0, 0, 0);
    /// <summary>
    /// The default value bypasses the constructor, so alpha is 0 here and not the 1 that its
    /// parameter defaults to.
    /// </summary>
    public static Colour Clear => default;

    public static Colour FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    // The names that texts and records from outside may use.
    static readonly (string Name, uint Value)[] names =
    [
        ("white", 0xFFFFFF), ("black", 0x000000), ("red", 0xFF0000), ("green", 0x008000), ("blue", 0x0000FF), ("yellow", 0xFFFF00),
        ("orange", 0xFFA500), ("purple", 0x800080), ("cyan", 0x00FFFF), ("aqua", 0x00FFFF), ("magenta", 0xFF00FF), ("fuchsia", 0xFF00FF),
        ("grey", 0x808080), ("gray", 0x808080), ("silver", 0xC0C0C0), ("lime", 0x00FF00), ("olive", 0x808000), ("navy", 0x000080),
        ("teal", 0x008080), ("maroon", 0x800000), ("brown", 0xA52A2A), ("lightblue", 0xADD8E6), ("darkblue", 0x0000A0),
    ];

    /// <summary>Reads #RGB, #RGBA, #RRGGBB, #RRGGBBAA or a common name.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = default;
        text = text.Trim();
        if (text.Length == 0) return false;
        if (text[0] != '#') return TryName(text, out colour);
        text = text[1..];
        Span<char> full = stackalloc char[8];
        // Alpha digits that the text leaves out stay FF, which is opaque.
        full.Fill('F');
        switch (text.Length)
        {
            case 3 or 4:
                // Each digit is doubled: F80 becomes FF8800, and with the prefilled end FF8800FF.
                for (var i = 0; i < text.Length; i++) full[2 * i] = full[2 * i + 1] = text[i];
                break;
            case 6 or 8:
                text.CopyTo(full);
                break;
            default:
                return false;
        }
        if (!uint.TryParse(full, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return false;
        // Red is the highest byte here, while ToBytes puts it lowest, so the two numbers are not
        // interchangeable.
        colour = FromBytes((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    static bool TryName(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = default;
        foreach (var (name, value) in names)
        {
            if (!text.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            colour = FromBytes((byte)(value >> 16), (byte)(value >> 8), (byte)value);
            return true;
        }
        return false;
    }

    /// <summary>Reads a colour that stands in the code; throws when it is misspelt.</summary>
    public static Colour Parse(string text) => TryParse(text, out var colour) ? colour : throw new FormatException($"\"{text}\" is no colour.");

    public static Colour FromHsv(float hue, float saturation, float value)
    {
        // Hue counts whole turns, not degrees: a third is green and gives 2 here.
        var sixth = Maths.Repeat(hue, 1) * 6;
        float Channel(float offset)
        {
            // For pure green (sixth is 2) k is 1, 5 and 3 for red, green and blue; the clamped
            // minimum is then 1, 0 and 1, which gives 0, 1, 0.
            var k = (offset + sixth) % 6;
            return value - value * saturation * Math.Clamp(MathF.Min(k, 4 - k), 0, 1);
        }
        return new(Channel(5), Channel(3), Channel(1));
    }

    public readonly (float Hue, float Saturation, float Value) ToHsv()
    {
        float max = MathF.Max(R, MathF.Max(G, B)), range = max - MathF.Min(R, MathF.Min(G, B));
        // Greys have no hue; leaving here also avoids dividing by a range of zero, or by a maximum
        // of zero for black.
        if (range <= 0) return (0, 0, max);
        // Sixths of a turn, counted from red at 0, green at 2 and blue at 4. Between red and
        // magenta the result is negative, as -0.5 for (1, 0, 0.5), so it is wrapped below.
        var hue = max == R ? (G - B) / range : max == G ? 2 + (B - R) / range : 4 + (R - G) / range;
        return (Maths.Repeat(hue / 6, 1), range / max, max);
    }

    public readonly Colour WithAlpha(float alpha) => new(R, G, B, alpha);
    /// <summary>
    /// The weights add up to 1, so white stays 1; alpha plays no part.
    /// </summary>
    public readonly float Grey => 0.299f * R + 0.587f * G + 0.114f * B;

    public static Colour Lerp(Colour a, Colour b, float share) => LerpUnclamped(a, b, Maths.Clamp01(share));
    public static Colour LerpUnclamped(Colour a, Colour b, float share) =>
        new(a.R + (b.R - a.R) * share, a.G + (b.G - a.G) * share, a.B + (b.B - a.B) * share, a.A + (b.A - a.A) * share);

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    /// <summary>
    /// Alpha is scaled too, so halving a colour also makes it more transparent.
    /// </summary>
    public static Colour operator *(Colour a, float by) => new(a.R * by, a.G * by, a.B * by, a.A * by);
    public static Colour operator +(Colour a, Colour b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);
    public static bool operator ==(Colour a, Colour b) => (Vector4)a == (Vector4)b;
    public static bool operator !=(Colour a, Colour b) => !(a == b);
    public static implicit operator Vector4(Colour a) => new(a.R, a.G, a.B, a.A);
    public static implicit operator Colour(Vector4 a) => new(a.X, a.Y, a.Z, a.W);

    /// <summary>Four bytes in the order red, green, blue, alpha, red lowest.</summary>
    public readonly uint ToBytes() => Byte(R) | (uint)Byte(G) << 8 | (uint)Byte(B) << 16 | (uint)Byte(A) << 24;

    /// <summary>RRGGBB or, when not opaque, RRGGBBAA.</summary>
    public readonly string ToHex() =>
        $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{(Byte(A) == 255 ? "" : Byte(A).ToString("X2", CultureInfo.InvariantCulture))}";

    /// <summary>
    /// Adding a half before the cut rounds to the nearest, halves upward, where ByteColour rounds
    /// them to even. The clamp keeps the sum at 255.5 or less, so it fits a byte.
    /// </summary>
    static byte Byte(float channel) => (byte)(Maths.Clamp01(channel) * 255 + 0.5f);

    public readonly bool Equals(Colour other) => R.Equals(other.R) && G.Equals(other.G) && B.Equals(other.B) && A.Equals(other.A);
    public override readonly bool Equals(object? other) => other is Colour colour && Equals(colour);
    public override readonly int GetHashCode() => HashCode.Combine(R, G, B, A);
    /// <summary>
    /// The # lets TryParse read the text back; bare digits would be looked up as a name.
    /// </summary>
    public override readonly string ToString() => "#" + ToHex();
}
