/*
 * Draws the chests and the sheet of wing frames that Register hands out by name, with null for
 * other names. A chest is a scalable picture built up from back to front by DrawChest, which lends
 * its brass, straps and lock to small helpers. The wings are one texture of a fixed size:
 * DrawWingSheet goes through its cells and calls DrawWing for the left and right of each.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The showpieces of the patronage window: a closed chest for each tier, and the golden wings through one beat.</summary>
static class PatronTreasures
{
    const string Folder = "UI/Patron/";
    /// <summary>
    /// Eight frames make one beat, on a sheet of 1920 by 560. Whoever plays it must cut it by the
    /// same grid.
    /// </summary>
    const int Columns = 4, Rows = 2;

    static readonly Vector2 chestSize = new(360, 300), wingCell = new(480, 280);

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => path[Folder.Length..] switch
    {
        "chest" => Chest(Hex("#8A5730"), Hex("#3A2213"), gem: Hex("#6ECEB8")),
        "chest_vvip" => Chest(Hex("#9A2A34"), Hex("#3A1014"), gem: Hex("#FF7A66")),
        "wingskin_flip" => Texture.Draw((int)wingCell.X * Columns, (int)wingCell.Y * Rows, static canvas => DrawWingSheet(new(canvas))),
        _ => null,
    });

    static DrawnPicture Chest(Colour lit, Colour dark, Colour gem) => new(chestSize, (canvas, area) =>
    {
        // DrawChest works in units of 360 by 300, whatever size is asked for.
        canvas.Scale(area.Width / chestSize.X, area.Height / chestSize.Y);
        DrawChest(new(canvas), lit, dark, gem);
    });

    static void DrawChest(Sketch sketch, Colour lit, Colour dark, Colour gem)
    {
        // The ground shadow and the feet come first, so that the box, which ends at 266, covers
        // the tops of the feet at 258.
        sketch.Pool(180, 278, 176, 20, Hex("#000000", 0.75f));
        foreach (var left in (float[])[34, 278]) DrawBrass(sketch, SKRect.Create(left, 258, 48, 24));

        using var box = SKPath.ParseSvgPathData("M24 138H336L326 266H34Z");
        using var lid = SKPath.ParseSvgPathData("M18 138V110C18 54 52 26 104 26H256C308 26 342 54 342 110V138Z");
        // Box and lid get the same straps at the same places, so these line up across the seam.
        foreach (var part in (SKPath[])[box, lid])
        {
            sketch.Fill(part, Tone.Down(part.Bounds, lit, Colour.Lerp(lit, dark, 0.4f), dark));
            // The clip cuts the lattice and the straps to the part's shape and halves the wide
            // gilt line to 8. The ink line comes after it, outside the clip, and so shows in full.
            sketch.Within(part, () =>
            {
                Ornaments.DrawJaali(sketch, part.Bounds, Gold.WithAlpha(0.16f), step: 36);
                foreach (var left in (float[])[66, 266]) DrawStrap(sketch, left);
                sketch.Line(part, Tone.Down(part.Bounds, GoldHi, GoldLow), 16);
            });
            sketch.Line(part, Ink, 3);
        }
        sketch.Pool(150, 58, 96, 16, Hex("#FFF6DC", 0.3f));
        // Hides the seam at 138, so it must follow both parts.
        DrawBrass(sketch, SKRect.Create(12, 126, 336, 22));
        Ornaments.DrawLotus(sketch, 180, 104, 52);
        DrawLock(sketch, gem);
    }

    static void DrawBrass(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Tone.Down(area, GoldHi, Gold, Bronze), radius: 5);
        sketch.Line(area, Ink, radius: 5);
    }

    static void DrawStrap(Sketch sketch, float left)
    {
        // As high as the whole picture; the caller's clip trims it.
        var strap = SKRect.Create(left, 0, 28, chestSize.Y);
        sketch.Fill(strap, Tone.Across(strap, (0, GoldLow), (0.35f, GoldHi), (1, Bronze)));
        sketch.Line(strap, Ink);
        // Rivets at 62, 104, 146, 188 and 230.
        for (var y = 62; y < 250; y += 42) sketch.Disc(strap.MidX, y, 4.5f, Bronze);
    }

    static void DrawLock(Sketch sketch, Colour gem)
    {
        using var plate = SKPath.ParseSvgPathData("M146 116H214V168C214 192 196 202 180 216C164 202 146 192 146 168Z");
        sketch.Shadow(plate, 5, 5, Hex("#000000", 0.6f));
        sketch.Fill(plate, Tone.Down(plate.Bounds, GoldHi, Gold, GoldLow));
        sketch.Line(plate, Ink, 3);
        // The gem leaves a border of the larger dark diamond, and the small pale one is its gloss,
        // up and to the left.
        sketch.Diamond(180, 160, 23, Ink);
        sketch.Diamond(180, 160, 18, gem);
        sketch.Diamond(176, 155, 6, Hex("#FFFFFF", 0.7f));
    }

    static void DrawWingSheet(Sketch sketch)
    {
        for (var frame = 0; frame < Columns * Rows; frame++)
        {
            // Frames 0, 2, 4 and 6 give 0, 1, 0 and -1. A ninth frame would equal the first, so
            // the beat repeats without a jump.
            var beat = MathF.Sin(MathF.Tau * frame / (Columns * Rows));
            // Whole division gives the row: frame 5 is column 1 of row 1, with its origin at 720,
            // 436. The wings' foot lies 156 below the cell's top, enough for the longest feather,
            // which rises about 147 when raised.
            sketch.Shifted((frame % Columns + 0.5f) * wingCell.X, frame / Columns * wingCell.Y + 156, () =>
            {
                sketch.Pool(0, -20, 210, 120, Ember.WithAlpha(0.28f));
                DrawWing(sketch, -1, beat);
                DrawWing(sketch, 1, beat);
            });
        }
    }

    /// <summary>Three fans of feathers over one another, the longest at the top.</summary>
    /// <param name="beat">From −1, lowered, to 1, raised.</param>
    static void DrawWing(Sketch sketch, int side, float beat)
    {
        const int Feathers = 9;
        // The longest fan comes first, so the shorter ones lie over its feet.
        foreach (var (reach, foot) in (ReadOnlySpan<(float, Colour)>)[(1, Bronze), (0.68f, GoldLow), (0.38f, Gold)])
        {
            // Counts down from the lowest feather, so that each upper one overlaps the one below.
            for (var feather = Feathers - 1; feather >= 0; feather--)
            {
                var share = feather / (Feathers - 1f);
                // Degrees count from upright. The top feather goes from 58 to 47 at a full raise
                // and the lowest from 132 to 127, so the wing also spreads as it rises. The side's
                // sign mirrors both angle and foot.
                var degrees = Maths.Lerp(58, 132, share) - beat * Maths.Lerp(11, 5, share);
                Ornaments.DrawPetal(sketch, side * 10, 0, side * degrees, Maths.Lerp(216, 96, share) * reach, 14 + 20 * reach, GoldHi, foot);
            }
        }
    }
}
