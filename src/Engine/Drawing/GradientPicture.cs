using SkiaSharp;

namespace Diya;

/// <summary>A colour on the way through a gradient, at a share of the way.</summary>
public readonly record struct GradientStop(float At, Colour Colour);

/// <summary>Colours that run into one another, along a line or outwards from a point. It fills whatever area it is given.</summary>
public sealed class GradientPicture : Picture
{
    const int KeptShaders = 64;
    /// <summary>
    /// In pixels: of the pictures that are laid side by side, and of those from which round gradients are stretched to any size.
    /// There is a band for every height that a window's parts have, so wider ones would take tens of megabytes.
    /// </summary>
    const int BandWidth = 32, RadialSide = 256;
    /// <summary>The dither of the drawing library repeats after so many pixels.</summary>
    const int StripWidth = 8;

    readonly SKColor[] colours;
    readonly float[] places;
    readonly float angle;
    readonly Vector2? centre;
    readonly Dictionary<(float, float), SKShader> shaders = [];
    readonly Dictionary<int, SKShader> strips = [];
    /// <summary>For painting in memory, by their size in pixels.</summary>
    readonly Dictionary<(int, int), SKImage> pictures = [];

    GradientPicture(float angle, Vector2? centre, GradientStop[] stops)
    {
        this.angle = angle;
        this.centre = centre;
        colours = [.. stops.Select(stop => stop.Colour.ToSkia())];
        places = [.. stops.Select(stop => stop.At)];
        OpaqueFrom = stops.All(stop => stop.Colour.A >= 1) ? 0 : float.PositiveInfinity;
        IsGlow = centre is not null && stops is [.., { Colour.A: 0 }];
    }

    /// <summary>Along a line: 0 degrees runs upwards, 90 to the right, 180 down.</summary>
    public static GradientPicture Linear(float degrees, params GradientStop[] stops) => new(degrees * MathF.PI / 180, null, stops);

    /// <summary>From a point, given as shares of the area, to the corner that is farthest away, as an ellipse of the area's proportions.</summary>
    public static GradientPicture Radial(Vector2 centre, params GradientStop[] stops) => new(0, centre, stops);

    /// <summary>None of its own.</summary>
    public override Vector2 Size => Vector2.Zero;

    internal override float OpaqueFrom { get; }
    internal override bool IsGlow { get; }

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint) => Paint(canvas, area, default, tint);

    /// <summary>Fills an area with rounded corners.</summary>
    internal void Paint(SKCanvas canvas, Rect area, Corners radius, Colour tint)
    {
        if (area.IsEmpty || tint.A <= 0) return;
        if (Gpu.IsSoftware && tint is { R: 1, G: 1, B: 1 } && canvas.TotalMatrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 } plain)
        {
            PaintInMemory(canvas, area, radius, tint.A, plain);
            return;
        }
        canvas.Save();
        canvas.Translate(area.X, area.Y);
        var paint = Paints.FillWith(Colour.White, tint.A);
        if (tint.R != 1 || tint.G != 1 || tint.B != 1) paint.ColorFilter = Paints.Multiply(tint);
        var pixels = canvas.TotalMatrix;
        if (centre is null && (IsLevel || IsUpright) && pixels is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && pixels.ScaleX == pixels.ScaleY)
        {
            // Pixel by pixel from a ready strip, which costs a fifth of mixing the colours anew.
            var scale = pixels.ScaleX;
            canvas.Scale(1 / scale);
            (area.Width, area.Height) = (area.Width * scale, area.Height * scale);
            radius = new(radius.TopLeft * scale, radius.TopRight * scale, radius.BottomRight * scale, radius.BottomLeft * scale);
            paint.Shader = StripFor((int)MathF.Ceiling((IsUpright ? area.Height : area.Width) - 0.01f));
        }
        else
        {
            paint.Shader = ShaderFor(area.Width, area.Height);
            paint.IsDither = !Gpu.IsSoftware;
        }
        Paints.RoundRect(canvas, new(0, 0, area.Width, area.Height), radius, paint);
        paint.Shader = null;
        paint.ColorFilter = null;
        paint.IsDither = false;
        canvas.Restore();
    }

    /// <summary>From finished pictures: copying them takes a twentieth of mixing the colours of each pixel.</summary>
    void PaintInMemory(SKCanvas canvas, Rect area, Corners radius, float opacity, in SKMatrix toPixels)
    {
        canvas.Save();
        if (!radius.AreSharp) Paints.Clip(canvas, area, radius);
        var place = toPixels.MapRect(area.ToSkia());
        canvas.ResetMatrix();
        var paint = Paints.FillWith(Colour.White, opacity);
        int left = (int)MathF.Round(place.Left), top = (int)MathF.Round(place.Top);
        int width = Math.Max(1, (int)MathF.Round(place.Right) - left), height = Math.Max(1, (int)MathF.Round(place.Bottom) - top);
        if (centre is not null || !IsUpright && !IsLevel)
        {
            canvas.DrawImage(centre is null ? PictureFor(width, height) : PictureFor(RadialSide, RadialSide), place, Paints.Direct, paint);
        }
        else
        {
            var (across, down) = IsUpright ? (BandWidth, height) : (width, BandWidth);
            var band = PictureFor(across, down);
            canvas.ClipRect(SKRect.Create(left, top, width, height));
            for (var y = 0; y < height; y += down)
                for (var x = 0; x < width; x += across) canvas.DrawImage(band, left + x, top + y, Paints.Exact, paint);
        }
        canvas.Restore();
    }

    /// <summary>The gradient over so many pixels. Of one at a slant a quarter is enough in both directions.</summary>
    SKImage PictureFor(int width, int height)
    {
        const int Fine = 64, Coarseness = 4;
        if (pictures.TryGetValue((width, height), out var picture)) return picture;
        if (pictures.Count >= KeptShaders) Forget();
        var isCoarse = centre is null && !IsUpright && !IsLevel && Math.Min(width, height) > Fine;
        var size = isCoarse ? new SKSizeI(width / Coarseness, height / Coarseness) : new SKSizeI(width, height);
        using var surface = SKSurface.Create(
            new SKImageInfo(size.Width, size.Height, PaintSurface.Colours, OpaqueFrom == 0 ? SKAlphaType.Opaque : SKAlphaType.Premul));
        surface.Canvas.Scale(size.Width / (float)width, size.Height / (float)height);
        using var gradient = centre is { } from ? RadialShader(from, width, height) : LinearShader(width, height);
        using var paint = new SKPaint { Shader = gradient, IsDither = true, BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawPaint(paint);
        return pictures[(width, height)] = surface.Snapshot();
    }

    bool IsUpright => MathF.Abs(MathF.Sin(angle)) < 1e-4f;
    bool IsLevel => MathF.Abs(MathF.Cos(angle)) < 1e-4f;

    /// <summary>A strip of so many pixels, repeated beside itself.</summary>
    SKShader StripFor(int length)
    {
        if (strips.TryGetValue(length, out var strip)) return strip;
        if (strips.Count >= KeptShaders) Forget();
        var size = IsUpright ? new SKSizeI(StripWidth, length) : new SKSizeI(length, StripWidth);
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, PaintSurface.Colours, SKAlphaType.Premul));
        using var gradient = LinearShader(size.Width, size.Height);
        using var paint = new SKPaint { Shader = gradient, IsDither = true, BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawPaint(paint);
        using var image = surface.Snapshot();
        var (across, down) = IsUpright ? (SKShaderTileMode.Repeat, SKShaderTileMode.Clamp) : (SKShaderTileMode.Clamp, SKShaderTileMode.Repeat);
        return strips[length] = image.ToShader(across, down, new SKSamplingOptions(SKFilterMode.Nearest));
    }

    SKShader ShaderFor(float width, float height)
    {
        if (shaders.TryGetValue((width, height), out var shader)) return shader;
        if (shaders.Count >= KeptShaders) Forget();
        return shaders[(width, height)] = centre is { } from ? RadialShader(from, width, height) : LinearShader(width, height);
    }

    SKShader LinearShader(float width, float height)
    {
        float across = MathF.Sin(angle), up = MathF.Cos(angle);
        // Long enough that the first and last colour just touch the corners.
        var half = (MathF.Abs(width * across) + MathF.Abs(height * up)) / 2;
        SKPoint middle = new(width / 2, height / 2), way = new(across * half, -up * half);
        return SKShader.CreateLinearGradient(middle - way, middle + way, colours, places, SKShaderTileMode.Clamp);
    }

    SKShader RadialShader(Vector2 from, float width, float height)
    {
        // An ellipse through the farthest corner is √2 times as wide as the farthest sides are away.
        var x = MathF.Max(from.X, 1 - from.X) * width * MathF.Sqrt(2);
        var y = MathF.Max(from.Y, 1 - from.Y) * height * MathF.Sqrt(2);
        var shape = SKMatrix.CreateScaleTranslation(x, y, from.X * width, from.Y * height);
        return SKShader.CreateRadialGradient(new(0, 0), 1, colours, places, SKShaderTileMode.Clamp, shape);
    }

    void Forget()
    {
        foreach (var shader in shaders.Values.Concat(strips.Values)) shader.Dispose();
        foreach (var picture in pictures.Values) picture.Dispose();
        pictures.Clear();
        shaders.Clear();
        strips.Clear();
    }

    protected override void OnRelease() => Forget();
}
