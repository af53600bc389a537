namespace Diya.Art;

/// <summary>Clothes, and the limbs that show out of them. Each method builds one piece of a body.</summary>
public static partial class Garments
{
    static int Pick(Detail detail, int near, int crowd, int far) => detail switch { Detail.Near => near, Detail.Crowd => crowd, _ => far };

    static Vector3[] Upright(float z, params ReadOnlySpan<float> heights)
    {
        var path = new Vector3[heights.Length];
        for (var i = 0; i < path.Length; i++) path[i] = new(0, heights[i], z);
        return path;
    }

    static Vector3[] Heights(Detail detail, float z, float[] near, float[] crowd, float[] far) =>
        Upright(z, detail switch { Detail.Near => near, Detail.Crowd => crowd, _ => far });

    /// <summary>Light and dark of a fold: 1 on its ridge, -1 in its valley.</summary>
    static void Fold(Shape shape, float ridge, float strength, float shade = 1)
    {
        shade *= 1 - strength * 0.5f + strength * ridge;
        shape.Shade = new(shade, shade, shade);
    }
}
