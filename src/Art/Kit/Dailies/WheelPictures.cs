/*
 * Draws the still layers of the wheel, one method to a layer. DailiesPictures lists these methods
 * by name and calls them with a sketch already scaled, so the numbers hold for a square of 100
 * whatever the final size. The methods share only the middle, the rim's radius and the metal tone,
 * which keep the layers aligned.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The parts of the wheel of fortune that do not turn, each on a square of 100.</summary>
static class WheelPictures
{
    const float Middle = 50, Rim = 45.6f;
    /// <summary>
    /// An even number, or two lamps would meet where the circle closes.
    /// </summary>
    const int Studs = 32;

    static Tone Metal => Tone.Along(new(10, 5), new(90, 95), (0, GoldHi), (0.25f, GoldLow), (0.5f, Gold), (0.75f, Bronze), (1, Gold));

    /// <summary>
    /// The glow fades out between radius 45 and 50, around the edge of the plate.
    /// </summary>
    public static void DrawHalo(Sketch sketch) =>
        sketch.Disc(Middle, Middle, 50, Tone.Around(new(Middle, Middle), 50, (0.9f, Ember.WithAlpha(0.7f)), (1, Ember.WithAlpha(0))));

    public static void DrawPlate(Sketch sketch) =>
        sketch.Disc(Middle, Middle, Rim, Tone.Around(new(Middle, Middle), Rim, (0, GoldHi), (0.5f, Hex("#C8402F")), (1, Hex("#241113"))));

    public static void DrawFrame(Sketch sketch)
    {
        // The face lies deeper than the rim, and is lit from the hub.
        sketch.Disc(Middle, Middle, Rim, Tone.Around(new(Middle, Middle), Rim,
            (0.2f, Ember.WithAlpha(0.26f)), (0.55f, Ember.WithAlpha(0)), (0.8f, Colour.Black.WithAlpha(0)), (1, Colour.Black.WithAlpha(0.6f))));
        sketch.Ring(Middle, Middle, 39, Gold.WithAlpha(0.22f), 0.2f);
        // Both rings share one radius: 3.2 of lacquer over 5.2 of metal leaves a metal border of 1
        // on each side.
        sketch.Ring(Middle, Middle, Rim, Metal, 5.2f);
        sketch.Ring(Middle, Middle, Rim, Tone.Down(new(0, 0, 100, 100), Hex("#64202A"), Hex("#2E1014")), 3.2f);
        for (var i = 0; i < Studs; i++)
        {
            var isLamp = i % 2 == 0;
            // Turned also moves the origin to the middle, so (0, -Rim) is the top of the rim
            // before turning. Each stud is 11.25 degrees on from the last.
            sketch.Turned(Middle, Middle, i * 360f / Studs, () =>
            {
                if (isLamp) sketch.Pool(0, -Rim, 2.6f, 2.6f, Ember.WithAlpha(0.8f));
                if (isLamp) sketch.Disc(0, -Rim, 0.8f, GoldHi);
                else sketch.Diamond(0, -Rim, 0.8f, GoldLow);
            });
        }
    }

    public static void DrawMedal(Sketch sketch)
    {
        Seals.DrawSeal(sketch, new(6, 6, 94, 94), Gold);
        // The lotus is centred at y = 48, a little above the middle of the seal.
        Reliefs.Draw(sketch, "own/lotus", new(28, 26, 72, 70), Materials["gilt"]);
    }

    public static void DrawPointer(Sketch sketch)
    {
        // The blade's tip is at the foot, (50, 96), so the pointer points down.
        using var blade = SKPath.ParseSvgPathData("M50 96C38 70 14 52 14 32C14 15 30 5 50 5C70 5 86 15 86 32C86 52 62 70 50 96Z");
        using var stone = SKPath.ParseSvgPathData("M50 16L68 32L50 56L32 32Z");
        sketch.Shadow(blade, 2.5f, 2, Colour.Black.WithAlpha(0.8f));
        sketch.Fill(blade, Tone.Along(new(14, 5), new(80, 80), GoldHi, Gold, GoldLow));
        sketch.Line(blade, Hex("#4A2C12"), 2);
        sketch.Fill(stone, Tone.Down(new(0, 16, 100, 56), Hex("#F0806F"), Hex("#6E1418")));
        sketch.Line(stone, Hex("#4A2C12"), 2);
    }
}
