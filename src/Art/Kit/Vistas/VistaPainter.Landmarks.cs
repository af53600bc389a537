/*
 * Paints the sight at the centre of a vista. PaintLandmark picks the builder by the vista's
 * landmark; temples, domes, gate, fortress, arena and terraces then get shared steps and a lit
 * door, while the other three return before that. Spire, Dome, Finial and Windows are the common
 * building blocks, measured upwards from Floor. Stone colours the masonry and the ribs, and the
 * lamp colour supplies the lights.
 */
using SkiaSharp;

namespace Diya.Art.Kit;

// What people built, or what was left of a giant: dark against the sky, and lit from its foot.
sealed partial class VistaPainter
{
    /// <summary>The top of the terrace that buildings stand on.</summary>
    const float Floor = Ground - 24;

    /// <summary>
    /// The gradient is tied to the picture, from y = 220 to the horizon, and not to each shape. So
    /// all walls catch the lamp's colour at the same height, however tall they are. It would go
    /// astray on a moved or turned canvas.
    /// </summary>
    Tone Stone(float nearness) => Tone.Along(new(0, 220), new(0, Ground), Land(nearness), Colour.Lerp(Land(nearness + 0.1f), lamp, 0.14f));

    void PaintLandmark()
    {
        switch (vista.Landmark)
        {
            case Landmark.Temples:
                // The spires go from the outermost to the middle one with rising nearness, because
                // neighbours overlap and the nearer must cover the farther.
                foreach (var side in (float[])[-1, 1])
                {
                    Spire(Middle + side * 330, 34, 150, 0.55f);
                    Spire(Middle + side * 170, 32, 118, 0.7f);
                    Spire(Middle + side * 110, 44, 172, 0.75f);
                }
                Spire(Middle, 80, 290, 0.85f);
                break;
            case Landmark.Domes:
                foreach (var side in (float[])[-1, 1])
                {
                    Spire(Middle + side * 290, 13, 220, 0.65f);
                    Dome(Middle + side * 175, 52, 0.72f);
                }
                Dome(Middle, 104, 0.85f);
                break;
            case Landmark.Gate:
                Gatehouse();
                break;
            case Landmark.Fortress:
                Fortress();
                break;
            case Landmark.Arena:
                Arena();
                break;
            case Landmark.Terraces:
                Terraces();
                break;
            case Landmark.Crystals:
                Crystals();
                return;
            case Landmark.Village:
                Village();
                return;
            case Landmark.Bones:
                Ribs();
                return;
        }
        // Steps 9 high are set 8 apart, so no gap shows between them. They widen from 740 to 828,
        // and the last ends at Floor + 25, just past the horizon.
        for (var step = 0; step < 3; step++) sketch.Bar(Middle - 370 - step * 22, Floor + step * 8, 740 + step * 44, 9, Stone(0.8f + step * 0.05f));
        // The door comes last, or the building would cover it.
        Door();
    }

    void Spire(float x, float half, float height, float nearness)
    {
        var top = Floor - height;
        // The straight wall takes the lowest 22 percent of the height, and the curve to the neck
        // begins there: about 64 for the middle spire of 290.
        var shoulder = Floor - height * 0.22f;
        var neck = half * 0.2f + 2;
        Shape(Stone(nearness), path =>
        {
            path.MoveTo(x - half, Floor);
            path.LineTo(x - half, shoulder);
            path.QuadTo(x - half * 0.85f, top + height * 0.28f, x - neck, top);
            path.LineTo(x + neck, top);
            path.QuadTo(x + half * 0.85f, top + height * 0.28f, x + half, shoulder);
            path.LineTo(x + half, Floor);
        });
        Shape(Stone(nearness), path => path.AddOval(new(x - neck * 1.4f, top - neck * 0.9f, x + neck * 1.4f, top + neck * 0.2f)));
        // The finial's foot is sunk into the oval cap, which reaches up to 0.9 of the neck's
        // width, so that they join without a gap.
        Finial(x, top - neck * 0.7f, half * 0.4f + 8, nearness);
        sketch.Bar(x - half - 4, shoulder, half * 2 + 8, 4, Stone(nearness + 0.1f));
        // Only spires with a half width above 40 get this string of lights. It climbs from 16
        // above the shoulder and stops 14 short of the top, which makes twelve on the middle
        // temple.
        for (var y = shoulder - 16; y > top + 14 && half > 40; y -= 17) sketch.Disc(x, y, 1.4f, lamp.WithAlpha(0.85f));
        Windows(x, half, (shoulder + Floor) / 2);
    }

    void Dome(float x, float half, float nearness)
    {
        // All measures follow from the half width: at 104 the eaves are about 88 above Floor and
        // the top about 239.
        var (eaves, top) = (Floor - half * 0.85f, Floor - half * 2.3f);
        sketch.Bar(x - half * 1.1f, eaves, half * 2.2f, Floor - eaves, Stone(nearness));
        sketch.Bar(x - half * 1.2f, eaves - 2, half * 2.4f, 5, Stone(nearness + 0.1f));
        Shape(Stone(nearness), path =>
        {
            path.MoveTo(x - half * 0.74f, eaves);
            // The first control point lies outside the dome's foot, which makes the sides swell to
            // about 0.88 of the half width before they close in a point.
            path.CubicTo(x - half * 1.25f, eaves - half * 0.95f, x - half * 0.2f, top + half * 0.3f, x, top);
            path.CubicTo(x + half * 0.2f, top + half * 0.3f, x + half * 1.25f, eaves - half * 0.95f, x + half * 0.74f, eaves);
        });
        // The dome ends in a point, so the finial starts 8 lower, where there is enough width to
        // carry it.
        Finial(x, top + 8, half * 0.4f, nearness);
        Windows(x, half, (eaves + Floor) / 2);
    }

    /// <summary>A wall with a tower of ever narrower storeys over its gate.</summary>
    void Gatehouse()
    {
        sketch.Bar(Middle - 350, Floor - 46, 700, 46, Stone(0.7f));
        // A step of 24.5 puts 29 battlements on the wall, and the last ends exactly at its right
        // end: 28 * 24.5 + 14 = 700. They reach 1 into the wall to close the seam.
        for (var x = Middle - 350; x < Middle + 350; x += 24.5f) sketch.Bar(x, Floor - 54, 14, 9, Stone(0.7f));
        foreach (var side in (float[])[-1, 1]) Dome(Middle + side * 320, 40, 0.75f);
        sketch.Bar(Middle - 124, Floor - 96, 248, 96, Stone(0.85f));
        var half = 112f;
        var foot = Floor - 96;
        // The half width falls from 112 to 47 over the six storeys. Both variables are used after
        // the loop, where they stand at 34 and Floor - 276 and place the roof.
        for (var storey = 0; storey < 6; storey++, half -= 13, foot -= 30)
        {
            // The ledge goes under its own storey but over the top of the one below, so it sticks
            // out by 18 on either side.
            sketch.Bar(Middle - half - 18, foot - 4, half * 2 + 36, 6, Stone(0.92f));
            sketch.Bar(Middle - half, foot - 30, half * 2, 30, Stone(0.85f));
            Windows(Middle, half * 0.8f, foot - 16);
        }
        sketch.Fill(new SKRect(Middle - half - 20, foot - 22, Middle + half + 20, foot + 2), Stone(0.85f), 12);
        for (var i = -2; i <= 2; i++) Finial(Middle + i * 18, foot - 20, 20, 0.85f);
    }

    void Ribs()
    {
        for (var pair = 0; pair < 6; pair++)
        {
            // The square term spreads the pairs ever wider as they come nearer: 70, 99, 142, 199,
            // 270 and 355. Later pairs are also taller, thicker and drawn over the earlier ones.
            var half = 70f + pair * pair * 7 + pair * 22;
            var height = 100f + pair * 46;
            var thick = 7f + pair * 4;
            foreach (var side in (float[])[-1, 1])
            {
                // Each side draws its own tip, so a pair is never quite a mirror image. At 0.15 or
                // more of the half width, the two tips leave the middle open.
                var tip = new SKPoint(Middle + side * half * Between(0.15f, 0.45f), Ground - height * Between(0.9f, 1.05f));
                Shape(Stone(0.5f + pair * 0.09f), path =>
                {
                    path.MoveTo(Middle + side * half, Ground + 4);
                    path.QuadTo(Middle + side * half * 1.3f, Ground - height * 0.8f, tip.X, tip.Y);
                    // The way back runs closer to the middle, which leaves the rib as thick as
                    // asked at its foot and pointed at its tip.
                    path.QuadTo(Middle + side * (half * 1.3f - thick * 1.6f), Ground - height * 0.72f, Middle + side * (half - thick), Ground + 4);
                });
            }
        }
        sketch.Pool(Middle, Ground - 14, 110, 70, lamp.WithAlpha(0.8f));
        Spark(Middle, Ground - 18, 7);
    }

    /// <summary>Clusters that fan out from their feet; one face of each shard has the light.</summary>
    void Crystals()
    {
        sketch.Pool(Middle, Ground - 130, 280, 260, lamp.WithAlpha(0.35f));
        // The largest cluster comes last and stands in front, as does the upright shard in each.
        // Leaning ones start further out and are shorter: at size 320, a lean of 40 shifts the
        // foot by about 49 and leaves about 178 of the length.
        foreach (var (away, size) in (ReadOnlySpan<(float, float)>)[(-350, 110), (330, 135), (-205, 165), (190, 120), (0, 320)])
            foreach (var lean in (float[])[-44, 40, -22, 19, 0])
                sketch.Turned(Middle + away + lean * size / 260, Ground + 6, lean + Between(-4, 4), () => Shard(size * (1 - MathF.Abs(lean) / 90)));
        // Drawn after the shards to bury their feet in the ground.
        sketch.Pool(Middle, Ground + 6, 520, 30, Land(0.9f));

        void Shard(float length)
        {
            // The canvas is already turned, with the shard's foot at the origin, so the gradient
            // runs along the shard itself. The two halves share the axis and differ only in how
            // much lamp colour they take.
            foreach (var (side, light) in (ReadOnlySpan<(float, float)>)[(-1, 0.8f), (1, 0.38f)])
                Shape(Tone.Along(new(0, -length), new(0, 0), Colour.Lerp(Land(0.7f), lamp, light), Land(0.75f)), path =>
                {
                    path.MoveTo(0, 0);
                    path.LineTo(side * length * 0.08f, 0);
                    path.LineTo(side * length * 0.12f, -length * 0.8f);
                    path.LineTo(0, -length);
                });
        }
    }

    void Finial(float x, float foot, float height, float nearness) => Shape(Stone(nearness), path =>
    {
        path.MoveTo(x - height * 0.16f, foot);
        path.LineTo(x, foot - height);
        path.LineTo(x + height * 0.16f, foot);
    });

    /// <summary>A row of slits, behind some of which nobody is awake.</summary>
    void Windows(float x, float half, float y)
    {
        // Counts the slits on each side of the middle one. A half width of 80 gives 4, so nine in
        // all; below 26 the cast drops the fraction and a single slit remains.
        var each = (int)((half - 8) / 18);
        for (var i = -each; i <= each; i++) sketch.Fill(SKRect.Create(x + i * 18 - 2, y - 5, 4, 11), lamp.WithAlpha(Between(0.25f, 1)), 2);
    }

    void Door()
    {
        sketch.Pool(Middle, Floor - 20, 130, 100, lamp.WithAlpha(0.5f));
        // A quiet picture lies behind words, so it keeps the glow but not the bright opening.
        if (isQuiet) return;
        Shape(Tone.Along(new(0, Floor - 62), new(0, Floor), lamp, Colour.Lerp(lamp, Colour.White, 0.75f)), path =>
        {
            path.MoveTo(Middle - 19, Floor);
            path.LineTo(Middle - 19, Floor - 34);
            path.QuadTo(Middle - 19, Floor - 52, Middle, Floor - 62);
            path.QuadTo(Middle + 19, Floor - 52, Middle + 19, Floor - 34);
            path.LineTo(Middle + 19, Floor);
        });
    }
}
