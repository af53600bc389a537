namespace Selvane;

/// <summary>Fog that thickens with the distance. Its shader gets the corners of the view, to find the place that each pixel shows.</summary>
public sealed class CustomFogEffect() : CameraFog("Internal/CustomFog")
{
    public float fogDensity = 0.02f;
    public Colour fogColor = new(0.85f, 0.9f, 1);
    /// <summary>In metres.</summary>
    public float fogStart = 50, fogEnd = 300;

    protected override void SetParameters(Material fog, Camera lens)
    {
        fog.Set("_FogColor", fogColor);
        fog.Set("_FogDensity", fogDensity);
        fog.Set("_FogStart", fogStart);
        fog.Set("_FogEnd", fogEnd);
        fog.Set("_FrustumCornersWS", Corners(lens));
        fog.Set("_CameraWS", (Vector4)lens.Object.Position);
    }

    /// <summary>One in each row, from the top left to the bottom right.</summary>
    static Matrix Corners(Camera lens)
    {
        var eye = lens.Object;
        var high = lens.Near * MathF.Tan(lens.FieldOfView * Maths.Radians / 2);
        var top = eye.Up * high;
        var right = eye.Right * (high * lens.Aspect);
        Vector4 Row(float up, float aside)
        {
            var corner = eye.Forward * lens.Near + top * up + right * aside;
            return corner.Length > 1e-5f ? corner.Normalised * (lens.Near / corner.Length) : default;
        }
        return new Matrix(Row(1, -1), Row(1, 1), Row(-1, -1), Row(-1, 1)).Transposed;
    }
}
