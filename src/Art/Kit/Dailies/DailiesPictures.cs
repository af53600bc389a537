/*
 * Answers requests for pictures under its folder by the rest of the path. Make looks for that name
 * among the reliefs, then among the drawings, and leaves what is left to DailiesSheets, which
 * gives null for names it does not know. Reliefs and drawings both go through Square, which maps
 * the grid of 100 to whatever area is asked for. The chest and the coins are drawn here, the
 * wheel's layers in WheelPictures.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>Pictures for dailies to which the server has no icon, and the layers of their wheel: <c>Dailies/reward_pouch</c>.</summary>
static class DailiesPictures
{
    const string Folder = "Dailies/";

    /// <summary>
    /// The key is the path without its folder. Material is looked up in Materials when the picture
    /// is drawn.
    /// </summary>
    static readonly Dictionary<string, (string Material, string Glyph)> reliefs = new()
    {
        ["dailies_emblem"] = ("gilt", "own/lotus"),
        ["jade_potion"] = ("herb", "own/potion"),
        ["lotus_key"] = ("gilt", "Key"),
        ["lotus_skill_book"] = ("herb", "BookOpenPageVariant"),
        ["mission_combat"] = ("steel", "SwordCross"),
        ["mission_dungeon"] = ("bone", "Castle"),
        ["mission_gather"] = ("herb", "Pickaxe"),
        ["refining_crystal"] = ("water", "DiamondStone"),
        ["refining_ore"] = ("steel", "Gold"),
        ["reward_pouch"] = ("wood", "Sack"),
    };

    /// <summary>Each draws on a square of <see cref="Grid"/>.</summary>
    static readonly Dictionary<string, Action<Sketch>> drawings = new()
    {
        ["currency_coins"] = DrawCoins,
        ["fortune_token"] = static sketch => Items.DrawToken(sketch, new(8, 8, 92, 92), "DharmaWheel", "#F0A0B8"),
        ["lotus_chest"] = DrawChest,
        ["Wheel/halo"] = WheelPictures.DrawHalo,
        ["Wheel/plate"] = WheelPictures.DrawPlate,
        ["Wheel/frame"] = WheelPictures.DrawFrame,
        ["Wheel/medal"] = WheelPictures.DrawMedal,
        ["Wheel/pointer"] = WheelPictures.DrawPointer,
    };

    const float Grid = 100;

    /// <summary>
    /// Only the first folder is cut off: "Dailies/Wheel/halo" becomes "Wheel/halo", which is why
    /// keys may hold a slash.
    /// </summary>
    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => Make(path[Folder.Length..]));

    /// <summary>
    /// A name in both tables would show its relief, as that table is asked first.
    /// </summary>
    static Picture? Make(string name)
    {
        if (reliefs.TryGetValue(name, out var relief))
            return Square(name, sketch => Reliefs.Draw(sketch, relief.Glyph, new(4, 4, 96, 96), Materials[relief.Material]));
        return drawings.TryGetValue(name, out var draw) ? Square(name, draw) : DailiesSheets.Make(name);
    }

    /// <summary>
    /// Maps the grid to the area, so that in one of 50 by 50 at (10, 20) the grid's far corner
    /// lands on (60, 70). An area that is not square stretches the drawing.
    /// </summary>
    static DrawnPicture Square(string name, Action<Sketch> draw) => new(new(Grid, Grid), (canvas, area) =>
    {
        // The canvas is the caller's: without the restore, the shift and scale would carry over to
        // what is drawn next.
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / Grid, area.Height / Grid);
        draw(new(canvas));
        canvas.Restore();
    }) { Name = name };

    static void DrawCoins(Sketch sketch)
    {
        // The order is from back to front: the upper coin first, then the two that overlap it.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(24, 8), (4, 38), (42, 40)])
            Items.DrawCoin(sketch, SKRect.Create(x, y, 54, 54), "#FFE7A8", "#D89B3C", "#7A4A14");
    }

    /// <summary>Garnet lacquer in brass bands, with the lotus for a lock.</summary>
    static void DrawChest(Sketch sketch)
    {
        // Only the left and right of the whole are read, for the bars that stick out 2 past the
        // body on each side.
        SKRect body = new(10, 48, 90, 84), whole = new(8, 20, 92, 88);
        var brass = Tone.Along(new(20, 15), new(70, 95), (0, GoldHi), (0.35f, Gold), (0.6f, GoldLow), (1, Hex("#6A4420")));
        using var lid = SKPath.ParseSvgPathData("M9 48V42C9 28 18 21 30 21H70C82 21 91 28 91 42V48Z");

        sketch.Pool(50, 87, 50, 8, Colour.Black.WithAlpha(0.8f));
        sketch.Fill(body, Tone.Down(body, Hex("#5E1C22"), Hex("#2A0E12")), 1.5f);
        sketch.Fill(lid, Tone.Down(new(0, 21, 100, 48), (0, Hex("#7A2830")), (0.3f, Hex("#A2403F")), (1, Hex("#4A171C"))));
        Ornaments.DrawJaali(sketch, body, Gold.WithAlpha(0.07f), step: 12);
        // Four faint seams, at y = 27, 33, 39 and 45, are clipped to the curve of the lid.
        sketch.Within(lid, () =>
        {
            for (var y = 27; y < 46; y += 6) sketch.Fill(new SKRect(0, y, 100, y + 0.4f), Hex("#1A080A", 0.5f));
        });
        sketch.Line(lid, brass, 1.8f);
        // The bands run over lid and body alike, so both must be painted by now. The crossbars
        // follow and cover the joint at y = 48.
        foreach (var x in (ReadOnlySpan<float>)[24, 76]) DrawBand(sketch, new(x - 3.5f, 20, x + 3.5f, 84), brass);
        foreach (var x in (ReadOnlySpan<float>)[9, 88]) sketch.Fill(new SKRect(x, 48, x + 3, 84), brass);
        sketch.Fill(new SKRect(whole.Left, 45, whole.Right, 52), brass, 1);
        sketch.Fill(new SKRect(whole.Left, 48.2f, whole.Right, 49), Hex("#2A1408"));
        sketch.Fill(new SKRect(whole.Left, 81, whole.Right, 86), brass, 1);

        // The lock goes over the crossbar. Its shadow is half a unit wider and lies one lower, so
        // it shows mostly below.
        sketch.Disc(50, 54, 14.5f, Colour.Black.WithAlpha(0.4f));
        sketch.Disc(50, 53, 14, brass);
        sketch.Disc(50, 53, 11.8f, Tone.Around(new(50, 50), 14, (0, Hex("#43222A")), (1, Hex("#120808"))));
        Reliefs.Draw(sketch, "own/lotus", new(40.5f, 42.5f, 59.5f, 61.5f), Materials["gilt"]);
    }

    static void DrawBand(Sketch sketch, SKRect band, Tone brass)
    {
        sketch.Fill(SKRect.Inflate(band, 0.7f, 0), Colour.Black.WithAlpha(0.35f), 1);
        sketch.Fill(band, brass, 1);
        // Rivets start 6 below the top and stop 4 short of the foot. A band from 20 to 84 gets
        // six, from y = 26 to 73.5.
        for (var y = band.Top + 6; y < band.Bottom - 4; y += 9.5f)
        {
            sketch.Disc(band.MidX, y + 0.3f, 1.3f, Hex("#5A3A18"));
            sketch.Disc(band.MidX, y, 1, GoldHi);
        }
    }
}
