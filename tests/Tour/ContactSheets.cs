/*
 * Lays the pictures of a tour out on JPEG sheets, grouped by feature. Make decides which pictures
 * go on which sheet, and Draw paints one sheet and writes its file, several at a time.
 */
using SkiaSharp;

/// <summary>A feature's pictures side by side, a dozen to a sheet, each with its name. Those of a faulty station are named in red.</summary>
static class ContactSheets
{
    const int Columns = 3, Dozen = 12, Width = 640, Height = 360, Caption = 28, Gap = 8;

    public static void Make(Route route, Report[] reports)
    {
        var folder = Directory.CreateDirectory(Path.Combine(route.Folder, "sheets")).FullName;
        // Stations and reports are matched by position, so both must have the same order. A
        // feature with 30 pictures gets the sheets 1 to 3, with 12, 12 and 6 of them.
        var sheets =
            from visited in route.Stations.Zip(reports)
            from picture in visited.Second.Pictures
            where picture.IsOnSheet
            group (picture.Name, IsFaulty: visited.Second.Faults.Count > 0) by visited.First.Mark.Feature into feature
            from sheet in feature.Chunk(Dozen).Index()
            select (File: Path.Combine(folder, $"{feature.Key}-{sheet.Index + 1}.jpg"), Pictures: sheet.Item);
        Parallel.ForEach(sheets, new() { MaxDegreeOfParallelism = route.Jobs }, sheet => Draw(route, sheet.Pictures, sheet.File));
    }

    static void Draw(Route route, (string Name, bool IsFaulty)[] pictures, string file)
    {
        var columns = Math.Min(Columns, pictures.Length);
        // Rounds up: 7 pictures need (7 + 2) / 3 = 3 rows.
        var rows = (pictures.Length + Columns - 1) / Columns;
        // A full sheet has 3 columns and 4 rows: 8 + 3 * 648 = 1952 wide and 8 + 4 * 388 = 1560
        // high.
        using var surface = SKSurface.Create(new SKImageInfo(Gap + columns * (Width + Gap), Gap + rows * (Height + Caption)));
        using var font = new SKFont(SKTypeface.Default, 17);
        using var ink = new SKPaint();
        surface.Canvas.Clear(new(0x20, 0x20, 0x20));
        foreach (var (place, (name, isFaulty)) in pictures.Index())
        {
            // Picture 4, counted from 0, falls in column 1 and row 1, so its corner is at 656,
            // 396.
            var cell = SKRect.Create(Gap + place % Columns * (Width + Gap), Gap + place / Columns * (Height + Caption), Width, Height);
            using var picture = SKImage.FromEncodedData(route.PathOf(name));
            surface.Canvas.DrawImage(picture, cell.AspectFit(picture.Info.Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            ink.Color = isFaulty ? SKColors.Tomato : SKColors.White;
            surface.Canvas.DrawText(name, cell.Left, cell.Bottom + font.Size + 2, SKTextAlign.Left, font, ink);
        }
        using var sheet = surface.Snapshot();
        using var jpeg = sheet.Encode(SKEncodedImageFormat.Jpeg, 88);
        File.WriteAllBytes(file, jpeg.ToArray());
    }
}
