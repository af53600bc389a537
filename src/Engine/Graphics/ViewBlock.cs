/*
 * Packs the viewpoint, air colours, fog, haze and shadows into four-float slots and binds them as
 * uniform buffer 0. Shaders read by position, so slot order must match theirs. Each upload
 * replaces the whole block and must precede the draws that need it.
 */
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>The values that every shader reads about the picture being drawn.</summary>
sealed class ViewBlock
{
    readonly Vector4[] values = new Vector4[26];
    GpuName? buffer;

    public void Upload(in Viewpoint from, float width, float height, SunShadows? shadows = null)
    {
        static Vector4 With(Vector4 vector, float w)
        {
            vector.W = w;
            return vector;
        }
        values[0] = from.ViewProjection.X;
        values[1] = from.ViewProjection.Y;
        values[2] = from.ViewProjection.Z;
        values[3] = from.ViewProjection.W;
        // Wrapping hourly keeps the float fine enough for smooth motion: 7265 seconds becomes 65.
        values[4] = With(from.Eye, (float)(Clock.Time % 3600));
        values[5] = With(from.Right, width);
        values[6] = With(from.Up, height);
        values[7] = With(from.Forward, from.Near);
        if (from.Air is { } own)
        {
            values[8] = own.Sky;
            values[9] = own.Equator;
            values[10] = own.Ground;
        }
        else
        {
            values[8] = (Vector4)Ambient.Sky * Ambient.Intensity;
            values[9] = (Vector4)Ambient.Equator * Ambient.Intensity;
            values[10] = (Vector4)Ambient.Ground * Ambient.Intensity;
        }
        // A view with its own air gets neither fog nor mist, even while fog is on.
        var fog = Fog.On && from.Air is null;
        values[11] = With(Fog.Colour, fog ? 1 : 0);
        // Stored inverted, so shaders multiply: 100 to 300 gives 0.005. The floor prevents
        // division by zero when both ends meet.
        values[12] = new(Fog.Start, 1 / MathF.Max(0.01f, Fog.End - Fog.Start), 0, 0);
        var (moon, haze) = from.Air is null ? SkyPainter.Haze() : (Vector3.Up, default);
        values[13] = moon.Normalised;
        values[14] = haze;
        values[15] = new(fog ? Maths.Clamp01(Fog.Mist) : 0, Fog.MistLevel, 1 / MathF.Max(0.1f, Fog.MistHeight), 1 / 30f);
        shadows?.Write(values.AsSpan(16));
        values[24] = from.Lens;
        values[25] = from.Opening;
        // A buffer name from another generation is replaced, not reused.
        if (buffer is null || buffer.Generation != Generation) buffer = new(Gl.GenBuffer(), GpuName.Buffer);
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer.Id);
        Gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, values, BufferUsageARB.StreamDraw);
        Gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer.Id);
    }
}
