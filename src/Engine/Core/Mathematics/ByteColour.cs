namespace Diya;

/// <summary>A colour of four bytes, for where it is stored or sent and must come back exactly as it was.</summary>
public readonly record struct ByteColour(byte R, byte G, byte B, byte A = 255)
{
    /// <summary>The nearest one; a channel half way between two bytes goes to the even one.</summary>
    public static ByteColour From(Colour colour) => new(Byte(colour.R), Byte(colour.G), Byte(colour.B), Byte(colour.A));

    public static implicit operator Colour(ByteColour colour) => Colour.FromBytes(colour.R, colour.G, colour.B, colour.A);

    static byte Byte(float channel) => (byte)MathF.Round(Maths.Clamp01(channel) * 255);
}
