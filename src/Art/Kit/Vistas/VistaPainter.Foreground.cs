/*
 * Paints the nearer parts of a vista. The lake and the road fill the ground below the horizon,
 * while the trees and the vault frame the picture from its sides and top. Layers go from far to
 * near, with a higher nearness passed to Land for the nearer ones, and Between scatters the
 * details.
 */
using SkiaSharp;

namespace Diya.Art.Kit;

// What lies between the traveller and the landmark.
sealed partial class VistaPainter
{
    static readonly SKRect below = new(0, Ground, Width, Height);

    void PaintLake()
    {
        sketch.Fill(below, Tone.Down(below, (0, Land(0.4f)), (0.35f, Land(0.78f)), (1, Land(1))));
        sketch.Pool(Middle, Ground + 14, 440, 46, Land(1).WithAlpha(0.8f));
        // The light of the door, broken by ripples that grow wider as they come nearer.
        for (var i = 0; i < 170; i++)
        {
            // The power crowds the ripples towards the horizon: 0.5 becomes about 0.33.
            var near = MathF.Pow(Between(0, 1), 1.6f);
            // Every third ripple strays up to 520 to either side and is faint; the others keep to
            // a column that widens from 50 to 140. Multiplying two draws gathers them near the
            // middle.
            var (x, y) = (Middle + Between(-1, 1) * Between(0, 1) * (i % 3 == 0 ? 520 : 50 + near * 90), Ground + 4 + near * 200);
            sketch.Pool(x, y, Between(10, 26) * (1 + near), 1 + near * 1.6f, lamp.WithAlpha((i % 3 == 0 ? 0.25f : 0.7f) * (1 - near * 0.7f)));
        }
    }

    void PaintRoad()
    {
        sketch.Fill(below, Tone.Down(below, Land(0.72f), Land(1)));
        Shape(Tone.Down(below, lamp.WithAlpha(0.42f), lamp.WithAlpha(0.02f)), path =>
        {
            path.MoveTo(Middle - 24, Ground);
            path.LineTo(Middle + 24, Ground);
            path.LineTo(Middle + 190, Height);
            path.LineTo(Middle - 190, Height);
        });
        // Banks, which are highest at the picture's edges.
        var bank = Ridge();
        // In the middle the bank's edge lies 30 below the picture, which leaves the road open; at
        // the sides it is at Height - 120 - 130 * bank(x).
        Edge(Land(1), Height, x => Height + 30 - MathF.Abs(x - Middle) / Middle * (150 + 130 * bank(x)));
        foreach (var near in (float[])[0.06f, 0.2f, 0.42f, 0.76f])
        {
            foreach (var side in (float[])[-1, 1])
            {
                var x = Middle + side * (40 + near * 200);
                // Near is the share of the way from horizon to foot, and spacing and size grow
                // with it: the posts are about 20 high at 0.06 and 69 at 0.76.
                var foot = Ground + near * (Height - Ground);
                var height = 16 + near * 70;
                sketch.Pool(x, foot, height * 0.9f, height * 0.2f, lamp.WithAlpha(0.22f));
                sketch.Bar(x - height / 30, foot - height, height / 15, height, Land(1));
                Spark(x, foot - height, 1.6f + near * 4);
            }
        }
    }

    void PaintTrees()
    {
        foreach (var (away, nearness) in (ReadOnlySpan<(float, float)>)[(450, 0.8f), (585, 1)])
        {
            foreach (var side in (float[])[-1, 1])
            {
                var x = Middle + side * (away + Between(-16, 16));
                // Squaring thins the farther trunk to about 16.6, against 26 for the nearer.
                var half = nearness * nearness * 26;
                var foot = Ground + (nearness - 0.7f) * 700;
                Shape(Land(nearness), path =>
                {
                    path.MoveTo(x - half * 2.2f, foot);
                    // Both trunks lean inwards by 30 at the top, and their feet flare to 2.2 times
                    // the half width.
                    path.CubicTo(x, foot - 90, x - half + side * 20, 260, x - half - side * 30, 0);
                    path.LineTo(x + half - side * 30, 0);
                    path.CubicTo(x + half + side * 20, 260, x, foot - 90, x + half * 2.2f, foot);
                });
                for (var leaves = 0; leaves < 260; leaves++) Leaves(x + Between(-1, 1) * Between(0, 330), x, nearness);
            }
        }
    }

    /// <summary>A tuft of a crown, which hangs lowest at its trunk; some let down a root.</summary>
    void Leaves(float x, float trunk, float nearness)
    {
        // The lower limit of the crown rises with distance: 190 at the trunk, 8.5 at 330, the
        // farthest that PaintTrees asks for.
        var y = Between(-10, 190 - MathF.Abs(x - trunk) * 0.55f);
        Shape(Land(nearness), path => path.AddOval(SKRect.Create(x - 20, y - 8, Between(20, 48), Between(9, 20))));
        if (chance.Next(30) == 0) sketch.Bar(x, y, 1.5f, Between(60, 220), Land(nearness));
    }

    void PaintVault()
    {
        foreach (var (depth, nearness) in (ReadOnlySpan<(float, float)>)[(1, 0.72f), (0.62f, 1)])
        {
            var (rock, drips) = (Ridge(), Ridge());
            // Cubing turns soft waves into separate spikes: 0.5 gives about 21 of the 170, and 1
            // gives them all. The nearer layer has 0.62 of the depth, so the farther one shows
            // beneath it.
            Edge(Land(nearness), 0, x => depth * (40 + 60 * rock(x) + 170 * MathF.Pow(drips(x * 7), 3) + Wall(x)));
        }

        // The fifth power keeps the middle clear: 520 at the picture's edge, but only about 16
        // halfway in.
        static float Wall(float x) => 520 * MathF.Pow(MathF.Abs(x / Middle - 1), 5);
    }
}
