using System.Globalization;

namespace Brightfen.Selvane;

/// <summary>Colours as they travel: "255,204,174,255", and for a region "_Color_Primary:62,107,158,255@_Color_Secondary:…".</summary>
public static class ColourText
{
    public static string Write(ByteColour colour) =>
        string.Format(CultureInfo.InvariantCulture, "{0},{1},{2},{3}", colour.R, colour.G, colour.B, colour.A);

    /// <summary>None unless the text starts with four numbers from 0 to 255.</summary>
    public static ByteColour? Read(string text) =>
        text.Split(',', 5) is [var r, var g, var b, var a, ..]
        && (Channel(r), Channel(g), Channel(b), Channel(a)) is ({ } red, { } green, { } blue, { } alpha)
            ? new(red, green, blue, alpha)
            : null;

    public static string WriteSlots(IEnumerable<(string Slot, ByteColour Colour)> slots) =>
        string.Join('@', slots.Select(entry => $"{entry.Slot}:{Write(entry.Colour)}"));

    /// <summary>The entries that can be read, in their order.</summary>
    public static IEnumerable<(string Slot, ByteColour Colour)> ReadSlots(string text)
    {
        foreach (var entry in text.Split('@'))
            if (entry.Split(':') is [{ Length: > 0 } slot, var value, ..] && Read(value) is { } colour) yield return (slot, colour);
    }

    static byte? Channel(string text) => byte.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : null;
}
