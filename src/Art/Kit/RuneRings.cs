/*
 * Offers four white textures, each under its own full path, and draws them when they are asked
 * for. The first Offer lists them; the second registers a maker that gives PictureLoader the size
 * and a callback that moves the origin to the middle. The drawing methods therefore work around
 * zero, with outward as negative y, and AllRound repeats a motif by turning it. DrawPetal and
 * DrawRune supply the motifs.
 */
using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The rings that turn around what lies on the altar. They are white: the window gives them its colour.</summary>
static class RuneRings
{
    /// <summary>All are drawn within this radius, about the middle.</summary>
    const float Radius = 350;

    static readonly Colour faint = Colour.White.WithAlpha(0.35f);

    [OnLoad(StartStep.GameParts)]
    static void Offer()
    {
        Offer("fxa_runering", DrawRunes);
        Offer("fxa_runeflower", DrawFlower);
        Offer("fxa_lotus", DrawLotus);
        Offer("fxa_glyphring", DrawGlyphs);
    }

    /// <summary>
    /// The maker ignores the path it receives, since each one stands for a single picture. Both
    /// sides are 2 * 350 = 700 pixels.
    /// </summary>
    static void Offer(string name, Action<Sketch> draw) => Resources.AddMaker<Texture>($"UIFx/{name}", _ =>
        PictureLoader.MakeSoon(2 * (int)Radius, 2 * (int)Radius, () => Texture.Draw(2 * (int)Radius, 2 * (int)Radius, canvas =>
        {
            var sketch = new Sketch(canvas);
            sketch.Shifted(Radius, Radius, () => draw(sketch));
        })));

    static void AllRound(Sketch sketch, int count, Action<int> draw, float offset = 0)
    {
        // The offset counts in steps: 0.5 with a count of 12 turns by 15 degrees, halfway between
        // two places. Being a float, it also keeps the division from dropping fractions.
        for (var i = 0; i < count; i++) sketch.Turned(0, 0, (i + offset) * 360 / count, () => draw(i));
    }

    static void DrawRunes(Sketch sketch)
    {
        sketch.Ring(0, 0, 342, Colour.White, 4);
        sketch.Ring(0, 0, 332, faint, 2);
        sketch.Ring(0, 0, 272, Colour.White, 3);
        // Every fifth place has a diamond, which makes 8 diamonds and 32 runes. The runes reach
        // from 318 in to 286, between the rings at 332 and 272.
        AllRound(sketch, 40, i =>
        {
            if (i % 5 == 0) sketch.Diamond(0, -302, 11, Colour.White);
            else DrawRune(sketch, i, top: -318, size: 32, line: 3.5f);
        });
    }

    static void DrawFlower(Sketch sketch)
    {
        // Foot and length add up to 345, just within the radius of 350; keep to that when changing
        // either.
        AllRound(sketch, 12, _ => DrawPetal(sketch, 165, 180, 120, fill: 0.08f));
        AllRound(sketch, 12, _ => sketch.Disc(0, -305, 8, Colour.White), offset: 0.5f);
        sketch.Ring(0, 0, 262, faint, 3);
    }

    static void DrawLotus(Sketch sketch)
    {
        // The shorter, fainter petals come first and half a step aside, so they show between the
        // front ones.
        AllRound(sketch, 8, _ => DrawPetal(sketch, 120, 185, 150, fill: 0.25f), offset: 0.5f);
        AllRound(sketch, 8, _ => DrawPetal(sketch, 120, 222, 150, fill: 0.45f));
    }

    static void DrawGlyphs(Sketch sketch)
    {
        sketch.Ring(0, 0, 340, Colour.White, 6);
        sketch.Ring(0, 0, 240, Colour.White, 4);
        // These numbers make the runes repeat after five, because 3 * 5 is a whole round of the 15
        // patterns in DrawRune.
        AllRound(sketch, 18, i => DrawRune(sketch, 3 * i + 1, top: -316, size: 54, line: 6));
        AllRound(sketch, 18, _ => sketch.Disc(0, -290, 6, faint), offset: 0.5f);
    }

    static void DrawPetal(Sketch sketch, float foot, float length, float width, float fill) => sketch.Shifted(0, -foot, () =>
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        // The handles lean towards the foot, so the belly sits low. The petal is about 0.76 of the
        // given width across: 120 gives some 92.
        outline.CubicTo(width * 0.75f, -length * 0.35f, width * 0.2f, -length * 0.75f, 0, -length);
        outline.CubicTo(-width * 0.2f, -length * 0.75f, -width * 0.75f, -length * 0.35f, 0, 0);
        using var petal = outline.Detach();
        sketch.Fill(petal, Colour.White.WithAlpha(fill));
        sketch.Line(petal, Colour.White, 4);
    });

    /// <summary>A letter of no language: a stem that hangs from a bar, with the strokes that the bits of its number choose.</summary>
    static void DrawRune(Sketch sketch, int number, float top, float size, float line)
    {
        // Gives 1 to 15 for numbers from zero up, so at least one extra stroke is drawn. Number 1
        // gives 11 + 1 = 12, which is 8 and 4: the last two strokes. As 11 and 15 share no factor,
        // fifteen numbers in a row all differ.
        var bits = number * 11 % 15 + 1;
        using var rune = new SKPathBuilder();
        void Stroke(float x, float y, float viaX, float viaY, float toX, float toY)
        {
            // Coordinates are shares of the size, with y 0 at the bar and 1 at the stem's foot.
            // Each stroke starts with its own move, so one path holds them unconnected.
            rune.MoveTo(x * size, top + y * size);
            rune.QuadTo(viaX * size, top + viaY * size, toX * size, top + toY * size);
        }
        Stroke(-0.45f, 0, 0, 0, 0.45f, 0);
        Stroke(0.2f, 0, 0.2f, 0.5f, 0.2f, 1);
        if ((bits & 1) != 0) Stroke(0.2f, 0.25f, -0.9f, 0.5f, 0.2f, 0.7f);
        if ((bits & 2) != 0) Stroke(-0.3f, 0, -0.35f, 0.6f, 0.2f, 0.5f);
        if ((bits & 4) != 0) Stroke(0.2f, 0.55f, -0.1f, 0.7f, -0.35f, 1);
        if ((bits & 8) != 0) Stroke(0.2f, 0.4f, 0.7f, 0.45f, 0.42f, 0.85f);
        using var strokes = rune.Detach();
        sketch.Line(strokes, Colour.White, line);
    }
}
