/*
 * Makes the name plates and their gleam frames on request. Register splits the requested name into
 * a look and a frame number, Make checks both against the looks and turns the frame into a share
 * of the way, and Draw paints plate, word and light in that order. Names or frames that do not
 * exist give null.
 */
using System.Globalization;
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The plates before patrons' names: "a_vip" and "a_vvip", and with "_f00" and so on the frames of a gleam that passes over them.</summary>
static class PatronPlates
{
    const string Folder = "Sprite Assets/QelPatronTag/";
    const float Height = 40, Point = 9, LetterSize = 33;

    /// <summary>
    /// Width is in units of a plate 40 high. Ground and Letters run from top to bottom, and Frames
    /// is the count, so the last frame is one less.
    /// </summary>
    sealed record Look(string Word, float Width, int Frames, Colour[] Ground, Colour[] Letters, Colour Rim);

    static readonly Dictionary<string, Look> looks = new()
    {
        ["a_vip"] = new("VIP", Height * 2.6f, 10, [Hex("#F0D9A0"), Hex("#CDAA62"), Hex("#A47E3E")], [Ink, Ink], GoldHi),
        ["a_vvip"] = new("VVIP", Height * 3.2f, 30, [Hex("#8A2630"), Hex("#5E181F"), Hex("#34100F")], [Hex("#FFF6DC"), Gold], Gold),
    };

    /// <summary>
    /// "a_vip" is frame 0, and "a_vip_f07" splits into "a_vip" and "07", which parses to 7. More
    /// than one "_f" gives null.
    /// </summary>
    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => path[Folder.Length..].Split("_f") switch
    {
        [var name] => Make(name, 0),
        [var name, var number] when int.TryParse(number, CultureInfo.InvariantCulture, out var frame) => Make(name, frame),
        _ => null,
    });

    static DrawnPicture? Make(string name, int frame)
    {
        if (!looks.TryGetValue(name, out var look) || frame < 0 || frame >= look.Frames) return null;
        return new(new(look.Width, Height), (canvas, area) =>
        {
            canvas.Scale(area.Width / look.Width, area.Height / Height);
            // The cast keeps the fraction: frame 5 of 10 is 0.5. The last frame stops at 0.9, and
            // going back to frame 0 closes the loop.
            Draw(new(canvas), look, (float)frame / look.Frames);
        });
    }

    /// <param name="gleam">How far it has come, from 0 for not yet to 1.</param>
    static void Draw(Sketch sketch, Look look, float gleam)
    {
        var area = new SKRect(1.5f, 1.5f, look.Width - 1.5f, Height - 1.5f);
        using var plate = Pointed(area);
        sketch.Edge(plate, Hex("#120B07"), 3);
        sketch.Fill(plate, Tone.Down(area, look.Ground));
        // Clipped to the plate, the rim shows only the inner half of its line.
        sketch.Within(plate, () => sketch.Line(plate, look.Rim, 4.5f));

        using var word = Fonts.Outline(look.Word, LetterSize, weight: 700);
        // Centred by the bounds of the letters' shapes, so the font's own spacing does not push
        // the word off the middle.
        var letters = word.TightBounds;
        sketch.Shifted(area.MidX - letters.MidX, area.MidY - letters.MidY, () => sketch.Fill(word, Tone.Down(letters, look.Letters)));
        if (gleam == 0) return;

        // The light travels from a plate's height before the left end towards the same distance
        // past the right. On the plate 104 wide, 0.5 puts it at 52, the middle. The two tone
        // points differ in height, which slants the band.
        var x = Maths.Lerp(-Height, look.Width + Height, gleam);
        var light = Hex("#FFF9E8");
        sketch.Fill(plate, Tone.Along(new(x - 16, 12), new(x + 16, 28), light.WithAlpha(0), light.WithAlpha(0.55f), light.WithAlpha(0)));
    }

    static SKPath Pointed(SKRect area)
    {
        // Six corners, clockwise from the left tip; the tips lie at half height, 9 units beyond
        // the flat edges.
        using var shape = new SKPathBuilder();
        shape.AddPoly(
        [
            new(area.Left, area.MidY), new(area.Left + Point, area.Top), new(area.Right - Point, area.Top),
            new(area.Right, area.MidY), new(area.Right - Point, area.Bottom), new(area.Left + Point, area.Bottom),
        ], true);
        return shape.Detach();
    }
}
