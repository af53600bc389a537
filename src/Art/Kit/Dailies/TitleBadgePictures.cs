/*
 * Makes title badges from lines of a text index. Make finds the line of the slug, checks its
 * frame, metal, colour and glyph, and returns null if one of them is unusable. The picture it
 * returns paints a dark pool, then the frame, then the face, which covers the inner ends of the
 * frame's parts. Around repeats a part in a circle, and Lit and Dark derive the highlights and
 * shadows from the metal and enamel given.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// The badges of the titles, <c>TitleBadges/lionheart</c>: a glyph on enamel in a struck frame. Their index says in its last fields
/// how each looks. All are drawn around their middle, with a radius of 50.
/// </summary>
static class TitleBadgePictures
{
    const string Folder = "TitleBadges/", Index = "QelTitleBadges";
    const float Face = 30;

    static readonly Colour Shade = Hex("#1A0D12");

    static readonly Dictionary<string, Colour> metals = new()
    {
        ["bronze"] = Hex("#C98A54"), ["silver"] = Hex("#C3CEDC"), ["gold"] = Hex("#EBBE5E"),
    };

    /// <summary>
    /// Each frame gets metal and enamel in this order. As both are colours, the compiler would not
    /// notice them swapped.
    /// </summary>
    static readonly Dictionary<string, Action<Sketch, Colour, Colour>> frames = new()
    {
        ["lotus"] = static (sketch, metal, enamel) => DrawPetals(sketch, metal, enamel, count: 12, width: 9),
        ["bloom"] = static (sketch, metal, enamel) => DrawPetals(sketch, metal, enamel, count: 8, width: 13),
        ["star"] = static (sketch, metal, enamel) => DrawRays(sketch, metal, enamel, count: 8),
        ["sun"] = static (sketch, metal, enamel) => DrawRays(sketch, metal, enamel, count: 14),
        ["shield"] = DrawShield,
        ["medal"] = DrawMedal,
    };

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => Make(path[Folder.Length..]));

    /// <summary>
    /// The index is read anew on each call, and if it does not load, the empty text holds no match
    /// and the result is null.
    /// </summary>
    static DrawnPicture? Make(string slug)
    {
        // The search for the slug anywhere in the line only saves splitting the others; the fifth
        // field decides. A slug "lion" passes the first test on a line for "lionheart" but fails
        // the second. Of several matching lines the first wins.
        var line = (Resources.Load<string>(Index) ?? "").Split('\n').Where(line => line.Contains(slug, StringComparison.Ordinal))
            .Select(static line => line.Split('|', StringSplitOptions.TrimEntries))
            .FirstOrDefault(fields => fields.ElementAtOrDefault(4) == slug);
        // The pattern wants exactly nine fields, so a line with one more or less gives no badge,
        // and neither does a missing line.
        if (line is not [_, _, _, _, _, var frameName, var metalName, var colour, var glyph]) return null;
        if (!frames.TryGetValue(frameName, out var frame) || !metals.TryGetValue(metalName, out var metal)) return null;
        if (!Colour.TryParse(colour, out var enamel) || !Icons.Has(glyph)) return null;

        return new(new(192, 192), (canvas, area) =>
        {
            canvas.Save();
            canvas.Translate(area.MidX, area.MidY);
            // The shorter side sets the scale and the badge stays round: in 192 by 96 its radius
            // is 48.
            canvas.Scale(MathF.Min(area.Width, area.Height) / 100);
            var sketch = new Sketch(canvas);
            sketch.Pool(0, 2, 48, 48, Colour.Black.WithAlpha(0.9f));
            frame(sketch, metal, enamel);
            DrawFace(sketch, metal, enamel, glyph);
            canvas.Restore();
        }) { Name = slug };
    }

    static Colour Lit(Colour colour) => Colour.Lerp(colour, Hex("#FFF8E4"), 0.62f);
    static Colour Dark(Colour colour) => Colour.Lerp(colour, Shade, 0.6f);

    /// <summary>
    /// The stops run from upper left to lower right in the badge's units, and the second bright
    /// stop at 0.78 looks like a reflection.
    /// </summary>
    static Tone Polished(Colour metal) =>
        Tone.Along(new(-34, -40), new(34, 40), (0, Lit(metal)), (0.35f, metal), (0.55f, Dark(metal)), (0.78f, metal), (1, Dark(metal)));

    static void DrawFace(Sketch sketch, Colour metal, Colour enamel, string glyph)
    {
        const int Beads = 28;
        sketch.Disc(0, 0.8f, Face + 1.2f, Shade.WithAlpha(0.8f));
        sketch.Disc(0, 0, Face, Polished(metal));
        // The beads sit at radius 27.7, on the metal left free between the inner disc of 25.6 and
        // the edge of 30. Each has a larger dark disc slightly below it as its shadow.
        for (var i = 0; i < Beads; i++)
        {
            // The angle counts in half turns, so 2 * i / 28 goes round once. Bead 0 is at the
            // foot, as y grows downwards, and bead 7 at the right.
            var (sin, cos) = float.SinCosPi(2f * i / Beads);
            sketch.Disc(sin * (Face - 2.3f), cos * (Face - 2.3f) + 0.4f, 1.2f, Dark(metal));
            sketch.Disc(sin * (Face - 2.3f), cos * (Face - 2.3f), 0.9f, Lit(metal));
        }
        // Two discs, 0.8 apart in radius, leave a thin dark line around the enamel.
        sketch.Disc(0, 0, Face - 4.4f, Shade);
        sketch.Disc(0, 0, Face - 5.2f, Tone.Around(new(0, -8), Face + 4, (0, enamel), (1, Dark(enamel))));
        sketch.Pool(-7, -14, 15, 8, Colour.White.WithAlpha(0.22f));
        Reliefs.Draw(sketch, glyph, new(-18, -18, 18, 18), metal);
    }

    static void DrawPetals(Sketch sketch, Colour metal, Colour enamel, int count, float width)
    {
        // The enamel petals are half a step off and lie behind, so they show in the gaps: with 12
        // they stand at 15, 45 and so on, the metal ones at 0 and 30.
        Around(sketch, count, 0.5f, () => Ornaments.DrawPetal(sketch, 0, -22, 0, 23, width, Lit(enamel), enamel));
        Around(sketch, count, 0, () => Ornaments.DrawPetal(sketch, 0, -22, 0, 27, width * 0.9f, Lit(metal), Dark(metal)));
    }

    static void DrawRays(Sketch sketch, Colour metal, Colour enamel, int count)
    {
        // The half width shrinks as the count grows, 10 for 8 rays and about 5.7 for 14, so that
        // the gaps keep their proportion.
        Around(sketch, count, 0.5f, () => DrawRay(sketch, 43, 80f / count, Colour.Lerp(enamel, Lit(enamel), 0.4f)));
        Around(sketch, count, 0, () => DrawRay(sketch, 49, 80f / count, metal));
    }

    /// <summary>Draws a ray with a ridge, so that one side is lit.</summary>
    static void DrawRay(Sketch sketch, float length, float halfWidth, Colour colour)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var builder = new SKPathBuilder();
            // Each half is a triangle from the tip to the ridge's foot. Its base lies within 30 of
            // the middle, where the face hides it.
            builder.AddPoly([new(0, -length), new(side * halfWidth, -25), new(0, -20)], true);
            using var half = builder.Detach();
            sketch.Fill(half, side < 0 ? Colour.Lerp(colour, Lit(colour), 0.6f) : Colour.Lerp(colour, Dark(colour), 0.55f));
        }
    }

    static void DrawShield(Sketch sketch, Colour metal, Colour enamel)
    {
        using var shield = SKPath.ParseSvgPathData(
            "M0 -47C12 -39 26 -37 40 -38V2C40 25 21 39 0 47C-21 39 -40 25 -40 2V-38C-26 -37 -12 -39 0 -47Z");
        sketch.Fill(shield, Tone.Along(new(0, -47), new(0, 47), enamel, Dark(enamel)));
        // Only the right half is darkened, which gives the shield a ridge down its middle.
        sketch.Within(shield, () => sketch.Fill(new SKRect(0, -50, 50, 50), Shade.WithAlpha(0.25f)));
        // The dark edge is wider than the metal line and must come first, or it would cover the
        // metal.
        sketch.Edge(shield, Shade, 5.6f);
        sketch.Line(shield, Polished(metal), 4);
        foreach (var x in (ReadOnlySpan<float>)[-30, 30]) sketch.Diamond(x, -28, 3, Lit(metal));
    }

    static void DrawMedal(Sketch sketch, Colour metal, Colour enamel)
    {
        using var ribbon = SKPath.ParseSvgPathData("M-10 20H10V54L0 47L-10 54Z");
        // Both tails hang from the same point, turned 32 degrees either way. The petals and the
        // face cover their upper ends.
        foreach (var turn in (ReadOnlySpan<float>)[-32, 32])
        {
            sketch.Turned(0, -2, turn, () =>
            {
                sketch.Fill(ribbon, Tone.Along(new(0, 28), new(0, 54), Dark(enamel), Colour.Lerp(enamel, Lit(enamel), 0.25f)));
                sketch.Line(ribbon, metal, 1);
            });
        }
        Around(sketch, 20, 0, () => Ornaments.DrawPetal(sketch, 0, -26, 0, 15, 5, Lit(metal), Dark(metal)));
    }

    /// <param name="offset">In shares of the step from one to the next.</param>
    static void Around(Sketch sketch, int count, float offset, Action draw)
    {
        // The offset makes the sum a float, so nothing is lost in the division: 8 parts with an
        // offset of 0.5 stand at 22.5, 67.5 and so on.
        for (var i = 0; i < count; i++) sketch.Turned(0, 0, (i + offset) * 360 / count, draw);
    }
}
