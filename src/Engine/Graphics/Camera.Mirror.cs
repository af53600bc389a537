namespace Diya;

// The world upside down, as the nearest water shows it.
public sealed partial class Camera
{
    /// <summary>As a share of the picture.</summary>
    const float LittleWater = 0.01f;

    static readonly ShaderProperty mirrored = "_Mirror", mirrorView = "_MirrorView";
    static readonly Vector4[] mirrorRows = new Vector4[3];
    static readonly Sight mirroring = new();
    static RenderTarget? mirror;
    static (Camera?, Water?, int Width, int Frame) lastMirror;

    /// <summary>The nearest visible water that mirrors the world. A camera draws one mirrored picture at most.</summary>
    Water? MirroringWater(in Viewpoint from)
    {
        Water? nearest = null;
        foreach (var renderer in Renderer.All)
        {
            if (renderer is not Water { Mirrors: not 0, IsLeftOut: false } water || !Layers.Contains(Mask, water.Object.Layer)) continue;
            var depth = from.Eye.Y - water.Object.Position.Y;
            if (depth <= 0 || nearest is not null && nearest.Object.Position.Y > water.Object.Position.Y) continue;
            if (new Frustum(from.ViewProjection).Meets(water.Bounds)) nearest = water;
        }
        return nearest;
    }

    void DrawMirror(Water water, FrameBuffer into)
    {
        // Without a graphics processor a picture serves two frames, and four where little water shows: ripples hide the delay.
        var serves = FirstUse.MayWait && mirroring.Pixels < into.Width * into.Height * LittleWater ? 4 : 2;
        var age = lastMirror == (this, water, into.Width, lastMirror.Frame) ? Clock.Frame - lastMirror.Frame : int.MaxValue;
        if (Quality.IsSoftware && age > 0 && age < serves) return;
        lastMirror = (this, water, into.Width, Clock.Frame);
        // Half as wide and a third as high: ripples draw the picture out anyway.
        var (width, height) = Quality.FineMirrors ? (into.Width, into.Height) : (Math.Max(1, into.Width / 2), Math.Max(1, into.Height / 3));
        if (mirror.Live() is not { } picture || (picture.Width, picture.Height) != (width, height))
        {
            mirror?.Destroy();
            mirror = picture = new(width, height, "Mirror");
        }
        var from = new Viewpoint(this, new Mirror(water.Object.Position.Y));
        Draw(picture.Buffer!, from, Mask & water.Mirrors);
        water.Overrides.Set(mirrored, picture);
        var rows = from.ViewProjection.Transposed;
        mirrorRows[0] = rows.X;
        mirrorRows[1] = rows.Y;
        mirrorRows[2] = rows.W;
        water.Overrides.Set(mirrorView, mirrorRows);
    }

    /// <summary>Ripples swallow what stands low or far away; triangles are too dear to draw it for that.</summary>
    static bool IsWorthMirroring(Renderer renderer, in Bounds bounds, Vector3 mirroredEye)
    {
        if (renderer is Water) return false;
        var away = Vector3.Distance(bounds.ClosestPoint(mirroredEye), mirroredEye);
        var (leastShare, bodiesUntil) = Quality.FineMirrors ? (0.01f, 60) : (0.04f, 15);
        return bounds.Extents.Y * 2 > away * leastShare && (renderer is not SkinRenderer || away < bodiesUntil);
    }
}
