/*
 * Builds the contents of one floating number as a row of elements and returns their summed width,
 * by which Floaty centres the row. LayInto takes a word as one picture and a number digit by
 * digit, loaded from a folder named after the tone; commas are painted as shapes. Text must not be
 * empty, which QelCombatText.Show checks beforehand.
 */
namespace Qel;

/// <summary>
/// The lower-cased names are folder names under combat/, so renaming a member changes which
/// pictures are loaded.
/// </summary>
enum CombatTone { White, Red, Yellow }

/// <summary>The picture of a floating number: its digits with drawn commas between them, or one picture for a word.</summary>
/// <param name="Text">Digits alone, or the word.</param>
readonly record struct Figures(string Text, CombatTone Tone, bool Chain = false)
{
    static readonly Colour CommaGold = Colour.FromBytes(244, 176, 70), CommaRed = Colour.FromBytes(250, 72, 12);
    static readonly Colour CommaWhite = Colour.FromBytes(205, 213, 213), CommaRim = Colour.FromBytes(18, 12, 6, 190);

    /// <summary>Fills a row with pictures of a height, and tells how wide it has become.</summary>
    public float LayInto(Element row, float size)
    {
        row.Clear();
        if (!char.IsAsciiDigit(Text[0])) return AddSprite(row, Text, size);
        var width = 0f;
        for (var i = 0; i < Text.Length; i++)
        {
            // Groups by threes from the right: 1234567 gets commas before index 1 (6 digits left)
            // and index 4 (3 left), giving 1,234,567.
            if (i > 0 && (Text.Length - i) % 3 == 0) width += AddComma(row, size);
            width += AddSprite(row, Text[i..(i + 1)], size);
        }
        // The tag adds nothing to the returned width, so the digits stay centred; words have
        // returned earlier and get no tag.
        if (Chain) AddChainTag(row, size);
        return width;
    }

    float AddSprite(Element row, string name, float size)
    {
        if (Resources.Load<Picture>($"combat/{Tone.ToString().ToLowerInvariant()}/{name}") is not { } picture) return 0;
        var width = size * picture.Size.X / picture.Size.Y;
        row.Add(new Element { Name = name, IgnoresPointer = true, Style = { Width = width, Height = size, BackgroundImage = picture } });
        return width;
    }

    float AddComma(Element row, float size)
    {
        var width = 0.22f * size;
        var tone = Tone switch { CombatTone.Yellow => CommaGold, CombatTone.Red => CommaRed, _ => CommaWhite };
        var comma = new Element { Name = ",", IgnoresPointer = true, Style = { Width = width, Height = size } };
        comma.AddPaintStep(brush => CommaMark(brush, width, size, tone));
        row.Add(comma);
        return width;
    }

    /// <summary>A dot with a tail to the lower left.</summary>
    static void CommaMark(Brush brush, float width, float height, Colour tone)
    {
        var radius = 0.09f * height;
        // The dot's lower edge sits at 0.875 of the height; the tail ends three radii below the
        // centre, at 1.055 of it, so slightly below the digits' box.
        var centre = new Vector2(0.56f * width, 0.875f * height - radius);
        brush.BeginPath();
        brush.Arc(centre, radius, 180, 360);
        brush.CubicTo(At(1, 1.7f), At(0.2f, 2.6f), At(-1, 3));
        brush.CubicTo(At(-0.2f, 2.1f), At(0.15f, 1.5f), At(0, 1));
        brush.Arc(centre, radius, 90, 180);
        brush.ClosePath();
        brush.Fill(tone);
        brush.Stroke(MathF.Max(1, 0.022f * height), CommaRim, join: LineJoin.Round);

        Vector2 At(float x, float y) => centre + new Vector2(x, y) * radius;
    }

    static void AddChainTag(Element row, float size) => row.Add(new Label
    {
        Name = "CHAIN", Text = "CHAIN", IgnoresPointer = true, Classes = { "ctx-chain" },
        Style = { Left = -size, Right = -size, FontSize = MathF.Max(14, 0.46f * size), LetterSpacing = 0.08f * size },
    });
}
