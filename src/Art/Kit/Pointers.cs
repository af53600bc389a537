/*
 * Makes the pointer textures, 40 pixels square, by name. Make draws the plain blade for "default";
 * for a listed sign it draws a smaller blade and then the icon in the lower right, and other names
 * give null. DrawTip and DrawSign each lay down shadow, ink line and fill in that order.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// The pointer's pictures, such as <c>Pointers/attack</c>. All point at their top left corner; a sign says what a click does.
/// </summary>
static class Pointers
{
    const int Size = 40;

    static readonly Dictionary<string, (string Icon, string Colour)> signs = new()
    {
        ["attack"] = ("Sword", "#FF7A5C"),
        ["loot"] = ("Sack", "#F6C445"),
        ["speak"] = ("Chat", "#8FE3B0"),
        ["skin"] = ("Knife", "#EB9650"),
        ["socket"] = ("DiamondStone", "#B493EA"),
        ["look"] = ("Eye", "#A8F0FF"),
        ["use"] = ("HandPointingUp", "#FFD9A0"),
    };

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Texture>("Pointers/", path => Make(path["Pointers/".Length..]));

    static Texture? Make(string name)
    {
        if (name == "default") return Texture.Draw(Size, Size, canvas => DrawTip(new(canvas), 1));
        if (!signs.TryGetValue(name, out var sign)) return null;
        return Texture.Draw(Size, Size, canvas =>
        {
            // At 0.62 the blade takes about 14 by 18 pixels, which leaves room for the sign.
            DrawTip(new(canvas), 0.62f);
            DrawSign(new(canvas), sign.Icon, Hex(sign.Colour));
        });
    }

    /// <summary>A gilded blade with a ridge, lit from the right.</summary>
    public static void DrawTip(Sketch sketch, float scale) => sketch.Shifted(1, 1, () =>
    {
        sketch.Canvas.Scale(scale);
        using var blade = SKPath.ParseSvgPathData("M0 0Q13 7 22 19Q14 18 10.5 19.5Q7 22 3 28.5Q4 13 0 0Z");
        // Shares the blade's left edge and returns along the line from the tip to the notch, which
        // makes the ridge.
        using var shade = SKPath.ParseSvgPathData("M0 0L10.5 19.5Q7 22 3 28.5Q4 13 0 0Z");
        sketch.Shadow(blade, 1.4f, 1.6f, Colour.Black.WithAlpha(0.6f));
        sketch.Line(blade, Ink, 2.4f / scale);
        sketch.Fill(blade, Tone.Along(new(0, 0), new(16, 22), GoldHi, Gold));
        sketch.Fill(shade, Tone.Along(new(0, 0), new(8, 26), Gold, GoldLow));
    });

    static void DrawSign(Sketch sketch, string icon, Colour colour) => sketch.Shifted(12, 12, () =>
    {
        // An unknown icon leaves just the blade.
        if (Icons.Path(icon) is not { } glyph) return;
        // The icon fills 26 pixels from 12 on, ending at 38, so its outline still has room.
        sketch.Canvas.Scale(26 / Icons.Grid);
        sketch.Shadow(glyph, 1.2f, 1.2f, Colour.Black.WithAlpha(0.6f));
        // Drawn before the fill, which covers the line's inner half and leaves a dark edge
        // outside.
        sketch.Line(glyph, Ink, 2.6f);
        sketch.Fill(glyph, Tone.Along(new(4, 2), new(18, 24), Colour.Lerp(colour, Colour.White, 0.55f), colour));
    });
}
