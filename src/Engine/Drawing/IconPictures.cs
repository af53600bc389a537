/*
 * Registers a maker for paths under "icon/" at load, which turns a glyph's outline into a picture,
 * or gives null for an unknown name.
 */
using SkiaSharp;

namespace Diya;

/// <summary>Icons as pictures, white, to be tinted: <c>icon/Cog</c>, <c>icon/own/lotus</c>.</summary>
static class IconPictures
{
    static Picture? Make(string path)
    {
        if (Icons.Path(path["icon/".Length..]) is not { } outline) return null;
        return new DrawnPicture(new(Icons.Grid, Icons.Grid), (canvas, area) =>
        {
            // The shorter side sets the scale: in 48 by 24 the glyph is 24 wide and starts at 12.
            var size = MathF.Min(area.Width, area.Height);
            canvas.Translate(area.MidX - size / 2, area.MidY - size / 2);
            canvas.Scale(size / Icons.Grid);
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.DrawPath(outline, paint);
        });
    }

    [OnLoad(StartStep.EngineParts)]
    static void Register() => Resources.AddMaker("icon/", Make);
}
