using SkiaSharp;

namespace Diya;

/// <summary>A colour on the way through a gradient, at a share of the way.</summary>
public readonly record struct GradientStop(float At, Colour Colour);

/// <summary>Colours that run into one another, along a line or outwards from a point. It fills whatever area it is given.</summary>
public sealed class GradientPicture : Picture
{
    const int KeptShaders = 64;

    readonly SKColor[] colours;
    readonly float[] places;
    readonly float angle;
    readonly Vector2? centre;
    readonly Dictionary<(float, float), SKShader> shaders = [];

    GradientPicture(float angle, Vector2? centre, GradientStop[] stops)
    {
        this.angle = angle;
        this.centre = centre;
        colours = [.. stops.Select(stop => stop.Colour.ToSkia())];
        places = [.. stops.Select(stop => stop.At)];
    }

    /// <summary>Along a line: 0 degrees runs upwards, 90 to the right, 180 down.</summary>
    public static GradientPicture Linear(float degrees, params GradientStop[] stops) => new(degrees * MathF.PI / 180, null, stops);

    /// <summary>From a point, given as shares of the area, to the corner that is farthest away, as an ellipse of the area's proportions.</summary>
    public static GradientPicture Radial(Vector2 centre, params GradientStop[] stops) => new(0, centre, stops);

    /// <summary>None of its own.</summary>
    public override Vector2 Size => Vector2.Zero;

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint) => Paint(canvas, area, default, tint);

    /// <summary>Fills an area with rounded corners.</summary>
    internal void Paint(SKCanvas canvas, Rect area, Corners radius, Colour tint)
    {
        if (area.IsEmpty) return;
        canvas.Save();
        canvas.Translate(area.X, area.Y);
        Paints.Fill.Shader = ShaderFor(area.Width, area.Height);
        Paints.Fill.IsDither = true;
        Paints.Fill.Color = SKColors.White.WithAlpha((byte)(Maths.Clamp01(tint.A) * 255));
        if (tint.R < 1 || tint.G < 1 || tint.B < 1) Paints.Fill.ColorFilter = Paints.Multiply(tint);
        Paints.RoundRect(canvas, new(0, 0, area.Width, area.Height), radius, Paints.Fill);
        Paints.Fill.Shader = null;
        Paints.Fill.ColorFilter = null;
        Paints.Fill.IsDither = false;
        canvas.Restore();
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
        foreach (var shader in shaders.Values) shader.Dispose();
        shaders.Clear();
    }

    protected override void OnRelease() => Forget();
}
