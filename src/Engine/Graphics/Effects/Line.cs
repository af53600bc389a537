namespace Diya;

/// <summary>A line through points, wider at one end if need be.</summary>
public sealed class Line : Ribbon
{
    Vector3[] placed = [];

    public Vector3[] Points { get; set; } = [];
    /// <summary>The points lie in the world, not below the object.</summary>
    public bool InWorld { get; set; } = true;
    public float StartWidth { get; set; } = 0.1f;
    public float EndWidth { get; set; } = 0.1f;

    public override Bounds Bounds => Around(Place(), MathF.Max(StartWidth, EndWidth));

    Vector3[] Place()
    {
        if (InWorld) return Points;
        if (placed.Length != Points.Length) placed = new Vector3[Points.Length];
        for (var i = 0; i < placed.Length; i++) placed[i] = Object.WorldPoint(Points[i]);
        return placed;
    }

    internal override void Collect(DrawList list, in Viewpoint from) => Draw(list, from, Place());

    private protected override float WidthAt(float at) => Maths.LerpUnclamped(StartWidth, EndWidth, at);
}
