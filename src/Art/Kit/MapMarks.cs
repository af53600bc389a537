using SkiaSharp;

namespace Diya.Art;

/// <summary>The signs on the maps, such as <c>map/portal</c>. Each has a dark edge, so that it reads on any ground.</summary>
static class MapMarks
{
    const string Folder = "map/";

    static readonly SKColor edge = SKColor.Parse("#D90C0906");

    // The white ones are tinted where they are used.
    static readonly Dictionary<string, (string Icon, string Colour)> signs = new()
    {
        ["arrow"] = ("Navigation", "#FFF6DC"),
        ["pin"] = ("MapMarker", "#EECE78"),
        ["day"] = ("WhiteBalanceSunny", "#F6D060"),
        ["night"] = ("MoonWaningCrescent", "#CFD8F2"),
        ["person"] = ("Account", "#7AB2D6"),
        ["creature"] = ("Paw", "#EB754D"),
        ["portal"] = ("own/arch", "#C4A8F5"),
        ["landmark"] = ("StarFourPoints", "#F0C46E"),
        ["vein"] = ("CardsDiamond", "#FFFFFF"),
        ["herb"] = ("Sprout", "#FFFFFF"),
        ["tree"] = ("Tree", "#FFFFFF"),
    };

    static DrawnPicture? Make(string name) => name switch
    {
        "fan" => Drawn(Fan),
        "folk" => Drawn(static canvas => Sign(canvas, Dot(), SKColor.Parse(signs["person"].Colour))),
        _ when signs.TryGetValue(name, out var sign) => Drawn(canvas => Sign(canvas, new(Icons.Path(sign.Icon)), SKColor.Parse(sign.Colour))),
        _ => null,
    };

    /// <summary>A picture drawn on the grid of the icons.</summary>
    static DrawnPicture Drawn(Action<SKCanvas> draw) => new(new(Icons.Grid, Icons.Grid), (canvas, area) =>
    {
        canvas.Scale(area.Width / Icons.Grid, area.Height / Icons.Grid);
        draw(canvas);
    });

    /// <summary>People stand close together, so theirs leaves most of its square free.</summary>
    static SKPath Dot()
    {
        using var dot = new SKPathBuilder();
        dot.AddCircle(Icons.Grid / 2, Icons.Grid / 2, 3.6f);
        return dot.Detach();
    }

    static void Sign(SKCanvas canvas, SKPath outline, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = edge, IsStroke = true, StrokeWidth = 2.4f, StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(outline, paint);
        paint.Color = colour;
        paint.IsStroke = false;
        canvas.DrawPath(outline, paint);
        outline.Dispose();
    }

    /// <summary>The player's field of view: from the middle upwards, fading.</summary>
    static void Fan(SKCanvas canvas)
    {
        const float Middle = Icons.Grid / 2, Opening = 64;
        SKColor[] light = [SKColor.Parse("#6EFFEBB8"), SKColor.Parse("#00FFEBB8")];
        using var fade = SKShader.CreateRadialGradient(new(Middle, Middle), Middle * 0.8f, light, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        canvas.DrawArc(new(0, 0, Icons.Grid, Icons.Grid), -90 - Opening / 2, Opening, useCenter: true, paint);
    }

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => Make(path[Folder.Length..]));
}
