using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>
/// The shadows that sun or moon throw on what one camera sees. It is cut into slices, near ones finer than far ones. Each slice keeps its size
/// and moves in whole texels, so that edges stand still while the camera moves.
/// </summary>
sealed class SunShadows
{
    const int MostSlices = 4;
    /// <summary>How far beyond the picture something may stand and still throw its shadow into it, in metres.</summary>
    const float Reach = 260;
    /// <summary>A thing that is smaller, from its middle to a corner, throws no shadow that anybody would see.</summary>
    const float FewestTexels = 2;
    /// <summary>Lower than the first, as the sine of its height, the light throws no shadows; from the second on it throws them in full.</summary>
    const float Lowest = 0.05f, High = 0.15f;
    /// <summary>The light goes on in small steps: the edges of what stands still would crawl otherwise.</summary>
    const float StepOfLight = 0.05f;

    static ShadowMap? map;

    readonly DrawList casters = new();
    readonly ViewBlock lightView = new();
    readonly Vector4[] slices = new Vector4[MostSlices];
    Vector3 way = Vector3.Up, right, up, along;
    float strength, end, nearest, depth;
    int count;

    /// <summary>The light that throws them; null while there are none.</summary>
    public Light? Light { get; private set; }

    public static Bounds With(in Bounds box)
    {
        if (Quality.Shadows == ShadowQuality.Off || Light.Sun is not { ThrowsShadows: true } sun) return box;
        var away = sun.Object.Forward;
        return away.Y > -Lowest ? box : box.Including(new Bounds(box.Centre + away * Length(box, away), box.Size));
    }

    /// <summary>From the top of a thing to where its shadow ends on ground that may lie a little lower.</summary>
    static float Length(in Bounds box, Vector3 away) => MathF.Min(Reach, (box.Extents.Y * 2 + 3) / MathF.Max(Lowest, -away.Y));

    /// <summary>Draws what throws shadows as the light sees it.</summary>
    public void Draw(Camera camera, in Viewpoint from)
    {
        Light = null;
        if (Quality.Shadows == ShadowQuality.Off || camera.IsOrthographic || camera.Air is not null) return;
        if (Light.Sun is not { ThrowsShadows: true } sun) return;
        strength = Maths.SmoothStep(0, 1, (-sun.Object.Forward.Y - Lowest) / (High - Lowest));
        if (strength <= 0) return;
        count = Math.Clamp(Quality.ShadowSlices, 1, MostSlices);
        if (!ShadowMap.Fit(ref map, Math.Clamp(Quality.ShadowResolution, 256, 4096), count).IsUsable) return;
        Light = sun;
        TurnTo(-sun.Object.Forward);
        Cut(camera, from);
        Fill(camera, from);
    }

    void TurnTo(Vector3 towards)
    {
        if (Vector3.Dot(towards, way) < MathF.Cos(StepOfLight * Maths.Radians) || along == default) way = towards;
        along = -way;
        right = Vector3.Cross(MathF.Abs(way.Y) > 0.98f ? Vector3.Forward : Vector3.Up, along).Normalised;
        up = Vector3.Cross(along, right);
    }

    /// <summary>Finds the ball around each slice. A ball stays as wide as it is, however the camera turns.</summary>
    void Cut(Camera camera, in Viewpoint from)
    {
        end = MathF.Min(Quality.ShadowDistance, camera.Far);
        var tangent = MathF.Tan(camera.FieldOfView * Maths.Radians / 2);
        var wide = tangent * tangent * (1 + camera.Aspect * camera.Aspect);
        var start = camera.Near;
        var radius = 0f;
        for (var i = 0; i < count; i++)
        {
            var share = (i + 1f) / count;
            var stop = Maths.Lerp(end * share, camera.Near * MathF.Pow(end / camera.Near, share), 0.72f);
            var middle = MathF.Min(stop, (start + stop) / 2 * (1 + wide));
            radius = MathF.Sqrt((stop - middle) * (stop - middle) + stop * stop * wide);
            radius = MathF.Ceiling(radius * 8) / 8;
            var texel = radius * 2 / map!.Side;
            var centre = from.Eye + from.Forward * middle;
            float across = Snap(Vector3.Dot(right, centre), texel), high = Snap(Vector3.Dot(up, centre), texel);
            slices[i] = new(0.5f / radius, 0.5f - across * 0.5f / radius, 0.5f - high * 0.5f / radius, texel);
            start = stop;
        }
        nearest = Vector3.Dot(along, from.Eye) - Reach - radius;
        depth = Reach + radius * 3;
    }

    static float Snap(float place, float texel) => MathF.Round(place / texel) * texel;

    void Fill(Camera camera, in Viewpoint from)
    {
        var seen = new Frustum(from.ViewProjection);
        Gl.Enable(EnableCap.PolygonOffsetFill);
        Gl.PolygonOffset(1.6f, 3);
        for (var i = 0; i < count; i++)
        {
            map!.Begin(i);
            Gl.DepthMask(true);
            Gl.Clear(ClearBufferMask.DepthBufferBit);
            var light = new Viewpoint(Projection(slices[i]), from.Eye, right, up, along);
            var frustum = new Frustum(light.ViewProjection);
            lightView.Upload(light, map.Side, map.Side);
            casters.Begin(light, throwsShadows: true);
            foreach (var renderer in Renderer.All)
                if (renderer is { CastsShadow: true, IsGone: false } && Layers.Contains(camera.Mask & Light!.Mask, renderer.Object.Layer))
                    Collect(renderer, frustum, seen, slices[i].W, light);
            Instances.Collect(casters, camera, frustum, leastSize: slices[i].W * FewestTexels);
            casters.Draw(sky: null);
        }
        Gl.Disable(EnableCap.PolygonOffsetFill);
    }

    void Collect(Renderer renderer, in Frustum slice, in Frustum seen, float texel, in Viewpoint light)
    {
        // The usual pass reports what cannot be drawn.
        if (renderer is not (MeshRenderer or SkinRenderer)) return;
        var box = renderer.Bounds;
        if (box.Extents.SquaredLength < texel * texel * FewestTexels * FewestTexels || !slice.Meets(box)) return;
        if (seen.Meets(box.Including(new Bounds(box.Centre + along * Length(box, along), box.Size)))) casters.Collect(renderer, box, light);
    }

    Matrix Projection(Vector4 slice)
    {
        float scale = slice.X * 2, deep = 2 / depth;
        return new(
            new(right.X * scale, up.X * scale, along.X * deep, 0),
            new(right.Y * scale, up.Y * scale, along.Y * deep, 0),
            new(right.Z * scale, up.Z * scale, along.Z * deep, 0),
            new(slice.Y * 2 - 1, slice.Z * 2 - 1, -nearest * deep - 1, 1));
    }

    /// <summary>Gives shaders all that they need to find a place in the slices, in the order of their view block.</summary>
    public void Write(Span<Vector4> values)
    {
        static Vector4 With(Vector4 vector, float w) => new(vector.X, vector.Y, vector.Z, w);
        values.Clear();
        if (Light is null) return;
        values[0] = With(right, strength);
        values[1] = With(up, 1 / depth);
        values[2] = With(along, -nearest / depth);
        values[3] = new(end * 0.85f, 1 / (end * 0.15f), Quality.Shadows == ShadowQuality.Soft ? 1 : 0, count);
        slices.CopyTo(values[4..]);
    }

    /// <summary>Lets shaders read them.</summary>
    public void Bind()
    {
        if (Light is not null) map!.Bind();
    }
}
