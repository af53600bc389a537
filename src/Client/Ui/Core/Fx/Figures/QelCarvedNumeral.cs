using System.Globalization;

namespace Qel;

/// <summary>The carved digits of a level seal, and the rule that sets them in a row.</summary>
public sealed partial class QelCarvedNumeral : Component
{
    public enum Align { Center, Left, Right }

    /// <param name="topRel">From the line that the row stands on down to the picture's top, so negative; in the picture's pixels.</param>
    /// <param name="capH">How high a capital is in the picture.</param>
    public sealed record GlyphEntry(Picture? sprite, float topRel, float capH);

    /// <summary>A glyph in its place, counted from the middle of the seal, Y down.</summary>
    public readonly record struct Item(Picture sprite, Rect Place);

    // The size of the dot, and how far its middle is above the line; as shares of a capital.
    const float DotSize = 0.15f, DotHeight = 0.32f;

    public List<GlyphEntry?> digits = [.. new GlyphEntry?[10]];
    public float capHeight = 66, gap = 5;
    public Align alignment;

    /// <summary>Prestige levels begin with <see cref="prefixA"/> and the dot.</summary>
    public bool inlinePrefix;
    public GlyphEntry? prefixA;
    public Picture? separatorDot;

    /// <summary>Takes the digits, the prefix and the dot that the kit has carved.</summary>
    public void TakeKitGlyphs()
    {
        // The kit's pictures are just as high as a capital.
        static GlyphEntry? Carved(string name) =>
            Resources.Load<Picture>("carved/" + name) is { } picture ? new(picture, -picture.Size.Y, picture.Size.Y) : null;

        digits = [.. "0123456789".Select(digit => Carved($"{digit}"))];
        prefixA = Carved("R");
        separatorDot = Resources.Load<Picture>("kit/diamond");
    }

    protected override void OnCreated()
    {
        if (digits.TrueForAll(static digit => digit is null)) TakeKitGlyphs();
    }

    /// <summary>The glyphs of a number from left to right, in a seal of some width. Those without a picture are left out.</summary>
    public List<Item> Row(int displayValue, bool prestige, float width)
    {
        var row = new List<Item>();
        var foot = capHeight / 2;
        void Append(Picture sprite, float top, Vector2 size) =>
            row.Add(new(sprite, new(row is [.., var before] ? before.Place.Right + gap : 0, top, size.X, size.Y)));
        void AppendGlyph(GlyphEntry? glyph)
        {
            if (glyph is not { sprite: { } sprite, capH: > 0 }) return;
            var scale = capHeight / glyph.capH;
            Append(sprite, foot + glyph.topRel * scale, sprite.Size * scale);
        }

        if (prestige && inlinePrefix) AppendGlyph(prefixA);
        if (row.Count > 0 && separatorDot is not null)
            Append(separatorDot, foot - capHeight * (DotHeight + DotSize / 2), Vector2.One * (capHeight * DotSize));
        foreach (var digit in Math.Max(0, displayValue).ToString(CultureInfo.InvariantCulture))
            AppendGlyph(digits.ElementAtOrDefault(digit - '0'));

        var total = row is [.., var last] ? last.Place.Right : 0;
        var left = alignment switch { Align.Left => -width / 2, Align.Right => width / 2 - total, _ => -total / 2 };
        return row.ConvertAll(item => item with { Place = item.Place.Moved(new(left, 0)) });
    }
}
