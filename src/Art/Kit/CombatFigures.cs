using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>
/// The digits and words that rise over a fight: <c>combat/white/0</c> to <c>combat/white/9</c>, <c>combat/white/MISS</c> and
/// <c>combat/white/SUCCESS</c>, and the same in "red" and "yellow". Each is as wide as its letters, with a dark rim that holds on any ground.
/// </summary>
static class CombatFigures
{
    const string Folder = "combat/";
    const float Height = 100, Baseline = 88, DigitSize = 108, WordSize = 74, Rim = 6;

    static readonly Dictionary<string, (Colour Top, Colour Foot)> tones = new()
    {
        ["white"] = (Colour.Parse("#FFFDF5"), Colour.Parse("#CDD5D5")),
        ["red"] = (Colour.Parse("#FFA488"), Colour.Parse("#FA480C")),
        ["yellow"] = (Colour.Parse("#FFEBB8"), Colour.Parse("#F4B046")),
    };

    [OnLoad(StartStep.GameParts)]
    static void Offer() => Resources.AddMaker<Picture>(Folder, static path =>
        path.Split('/') is [_, var tone, { Length: > 0 } text] && tones.TryGetValue(tone, out var colours) ? Make(text, colours) : null);

    static Texture Make(string text, (Colour Top, Colour Foot) colours)
    {
        using var shape = Fonts.Outline(text, text.Length == 1 ? DigitSize : WordSize, weight: 700);
        var letters = shape.TightBounds;
        shape.Transform(SKMatrix.CreateTranslation(Rim - letters.Left, Baseline));
        using var rim = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 2 * Rim, StrokeJoin = SKStrokeJoin.Round, Color = new(18, 12, 6, 215),
        };
        return Texture.Draw((int)MathF.Ceiling(letters.Width + 2 * Rim), (int)Height, canvas =>
        {
            canvas.DrawPath(shape, rim);
            new Sketch(canvas).Fill(shape, Tone.Down(shape.TightBounds, colours.Top, colours.Foot));
        });
    }
}
