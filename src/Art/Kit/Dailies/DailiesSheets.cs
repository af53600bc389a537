using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The lights of the dailies as sheets of frames. A frame is drawn around its middle, with a radius of 1.</summary>
static class DailiesSheets
{
    public static Texture? Make(string name) => name switch
    {
        "Sheets/aura" => Sheet(8, 4, 160, DrawAura),
        "Sheets/glint" => Sheet(8, 8, 128, DrawGlint),
        "Sheets/reveal" => Sheet(6, 4, 192, DrawReveal),
        _ => null,
    };

    /// <summary>Drawn beside the frame: the window stands before its lights do.</summary>
    static Texture Sheet(int columns, int rows, int side, Action<Sketch, float> draw) =>
        PictureLoader.MakeSoon(columns * side, rows * side, () => Texture.Draw(columns * side, rows * side, canvas =>
        {
            var sketch = new Sketch(canvas);
            for (var frame = 0; frame < columns * rows; frame++)
            {
                canvas.Save();
                canvas.Translate((frame % columns + 0.5f) * side, (frame / columns + 0.5f) * side);
                canvas.Scale(side / 2f);
                draw(sketch, (float)frame / (columns * rows));
                canvas.Restore();
            }
        }));

    /// <summary>The rays move on by one ray in a round, so that its end meets its beginning.</summary>
    static void DrawAura(Sketch sketch, float time)
    {
        const int Count = 12;
        var breath = 0.85f + 0.15f * float.SinPi(2 * time);
        sketch.Pool(0, 0, 0.95f, 0.95f, Ember.WithAlpha(0.7f * breath));
        Rays(sketch, Count, time * 360 / Count, 0.96f, GoldHi.WithAlpha(0.75f * breath));
    }

    /// <summary>A gleam runs once round the wheel's rim.</summary>
    static void DrawGlint(Sketch sketch, float time) =>
        sketch.Turned(0, 0, time * 360, () => sketch.Pool(0, -0.9f, 0.24f, 0.08f, GoldHi.WithAlpha(0.75f)));

    static void DrawReveal(Sketch sketch, float time)
    {
        var reach = 0.96f * (1 - 0.8f * MathF.Pow(1 - time, 3));
        var strength = MathF.Min(1, time * 8) * (1 - time);
        sketch.Pool(0, 0, reach * 0.7f, reach * 0.7f, Ember.WithAlpha(0.8f * strength));
        Rays(sketch, 16, time * 20, reach, GoldHi.WithAlpha(strength));
    }

    static void Rays(Sketch sketch, int count, float turn, float length, Colour colour)
    {
        for (var i = 0; i < count; i++)
            sketch.Turned(0, 0, turn + i * 360f / count, () => sketch.Pool(0, -length / 2, length * 0.06f, length / 2, colour));
    }
}
