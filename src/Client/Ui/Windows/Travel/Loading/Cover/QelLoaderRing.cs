/*
 * Draws the picture as a fan of triangles around the centre, cut off at the share in Value.
 * Setting Value clamps it and asks for a repaint only when the change would show; Paint then notes
 * in drawn what it was called for.
 */
namespace Qel;

/// <summary>Shows a share of a round picture, from the top clockwise. The style sheet names the picture.</summary>
public sealed class QelLoaderRing : Element
{
    const string TextureProp = "--ring-texture";
    const int FullCircleSegments = 120;
    const float SmallestStep = 0.0015f, SmallestShare = 0.0005f;

    /// <summary>
    /// Below any real share, so the first value set causes a repaint.
    /// </summary>
    float drawn = -1;

    public QelLoaderRing()
    {
        IgnoresPointer = true;
        Classes.Add("ld-ring");
        AddPaintStep(Paint);
    }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Maths.Clamp01(value);
            // The second test lets a full ring close even when the last step is tiny.
            if (MathF.Abs(field - drawn) > SmallestStep || field == 1 && drawn < 1) Repaint();
        }
    }

    void Paint(Brush brush)
    {
        drawn = Value;
        var radius = MathF.Min(brush.Area.Width, brush.Area.Height) / 2;
        if (Value <= SmallestShare || radius <= 1) return;
        if (!Resolved.TryGet(TextureProp, out Picture? picture) || picture is not Texture texture) return;
        var fan = brush.Mesh(texture);
        var centre = fan.Add(brush.Area.Centre, Colour.White, new(0.5f, 0.5f));
        // A quarter takes 30 segments, and the smallest share still gets 2.
        var segments = Math.Max(2, (int)MathF.Ceiling(Value * FullCircleSegments));
        for (var i = 0; i <= segments; i++)
        {
            // Taking off a quarter turn puts the first corner at the top.
            var (sin, cos) = MathF.SinCos(Value * MathF.Tau * i / segments - MathF.PI / 2);
            var corner = fan.Add(brush.Area.Centre + new Vector2(cos, sin) * radius, Colour.White, new(0.5f + cos / 2, 0.5f - sin / 2));
            // The previous corner is the vertex added just before, so nothing else may be added to
            // the mesh within this loop.
            if (i > 0) fan.Triangle(centre, corner - 1, corner);
        }
    }
}
