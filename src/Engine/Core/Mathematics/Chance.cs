namespace Diya;

/// <summary>The game's dice. Seeded, so that a test or a picture comes out the same twice.</summary>
public static class Chance
{
    static Random random = new(1);

    public static void Seed(int seed) => random = new(seed);

    /// <summary>0 to 1, both ends included.</summary>
    public static float Value => (float)(random.NextInt64(1L << 24 | 1) / (double)(1L << 24));

    /// <summary>A number between two others, both ends included.</summary>
    public static float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>A whole number from the first up to, but not, the second; the first when there is none between.</summary>
    public static int Range(int from, int below) => below <= from ? from : random.Next(from, below);

    public static Vector3 InsideSphere
    {
        get
        {
            Vector3 point;
            do point = new(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
            while (point.SquaredLength > 1);
            return point;
        }
    }

    public static Vector3 OnSphere => InsideSphere.Normalised is var way && way != Vector3.Zero ? way : Vector3.Up;

    public static Vector2 InsideCircle
    {
        get
        {
            Vector2 point;
            do point = new(Range(-1f, 1f), Range(-1f, 1f));
            while (point.SquaredLength > 1);
            return point;
        }
    }

    public static Quaternion Rotation => Quaternion.FromTo(Vector3.Forward, OnSphere) * Quaternion.About(Vector3.Forward, Range(0f, 360f));

    /// <summary>Any of them, each as likely as the others; nothing of an empty list.</summary>
    public static T? Pick<T>(IReadOnlyList<T> things) => things.Count == 0 ? default : things[Range(0, things.Count)];

    public static void Shuffle<T>(IList<T> things)
    {
        for (var left = things.Count; left > 1; left--)
        {
            var drawn = Range(0, left);
            (things[left - 1], things[drawn]) = (things[drawn], things[left - 1]);
        }
    }
}
