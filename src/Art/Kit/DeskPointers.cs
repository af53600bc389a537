using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// The moving pointers of the keyboard form, such as <c>UI/Cursors/qel_cur_sword3</c>. They are drawn at twice the size they are shown at.
/// </summary>
static class DeskPointers
{
    const string Prefix = "UI/Cursors/qel_cur_";
    /// <summary>The size at which a pointer is shown, and in which the drawings below count.</summary>
    const int Size = 36;

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Texture>(Prefix, path => Make(path[Prefix.Length..^1], path[^1] - '1'));

    static Texture? Make(string name, int frame)
    {
        Action<Sketch>? draw = name switch
        {
            "normal" => sketch => Pointers.DrawTip(sketch, frame == 0 ? 1 : 0.84f),
            "sword" => sketch => Glyph(sketch, "Sword", new(-3, -3), 36, Hex("#FF7A5C"), Pulse(frame, 4)),
            "npc" => sketch => Speech(sketch, frame),
            "hand" => sketch => sketch.Turned(4, 3, -24 + 8 * Pulse(frame, 5), () =>
                Glyph(sketch, "HandPointingUp", new(-8, -1), 30, Gold, Pulse(frame, 5))),
            "rbutton" => sketch => Glyph(sketch, "Eye", new(1, 1), 18, Hex("#A8F0FF"), 0.5f),
            _ => null,
        };
        return draw is null ? null : Texture.Draw(Size * 2, Size * 2, canvas =>
        {
            canvas.Scale(2);
            draw(new(canvas));
        });
    }

    /// <summary>From 0 up to 1 and back, over all frames.</summary>
    static float Pulse(int frame, int frames) => MathF.Sin(MathF.PI * frame / frames);

    /// <summary>A bubble whose beak points left, and in which one dot after another appears.</summary>
    static void Speech(Sketch sketch, int dots)
    {
        using var bubble = SKPath.ParseSvgPathData("M1.5 14L8 11V9Q8 4 13 4H28Q33 4 33 9V19Q33 24 28 24H13Q8 24 8 19V17Z");
        Emboss(sketch, bubble, Hex("#8FE3B0"), 0.4f, 2.4f);
        for (var dot = 0; dot < dots; dot++) sketch.Disc(14.5f + dot * 6, 14, 2, Ink);
    }

    static void Glyph(Sketch sketch, string icon, Vector2 at, float size, Colour colour, float light) => sketch.Shifted(at.X, at.Y, () =>
    {
        if (Icons.Path(icon) is not { } glyph) return;
        sketch.Canvas.Scale(size / Icons.Grid);
        Emboss(sketch, glyph, colour, light, 2.4f * Icons.Grid / size);
    });

    static void Emboss(Sketch sketch, SKPath shape, Colour colour, float light, float line)
    {
        sketch.Shadow(shape, 1.2f, 1.2f, Colour.Black.WithAlpha(0.6f));
        sketch.Line(shape, Ink, line);
        sketch.Fill(shape, Tone.Along(new(4, 2), new(18, 24), Colour.Lerp(colour, Colour.White, 0.4f + light / 2), colour));
    }
}
