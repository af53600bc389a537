namespace Diya;

/// <summary>The light that hangs in the air around a lamp, and a flame if there is one. It always faces the camera.</summary>
public sealed class Glow : Renderer
{
    static Mesh? quad;
    static Material? shared;

    public Colour Colour { get; set; } = new(1, 0.6f, 0.26f);
    public float Intensity { get; set; } = 0.5f;
    /// <summary>Where it ends, in metres.</summary>
    public float Radius { get; set; } = 2.5f;
    /// <summary>How much it wavers, 0 to 1.</summary>
    public float Flicker { get; set; } = 0.15f;
    /// <summary>How high it hangs above water or ground, in metres, which it then meets softly.</summary>
    public float Above { get; set; } = 1000;

    public override Bounds Bounds => new(Object.Position, Vector3.One * (Radius * 2));

    protected internal override void OnCreated() => Material ??= shared.Live() ?? (shared = new("Glow"));

    /// <summary>
    /// The shader turns it, so its place has room for more: what sets one apart from another travels there, and all are drawn at once.
    /// </summary>
    internal override void Collect(DrawList list, in Viewpoint from)
    {
        var place = Matrix.From(Object.Position, Quaternion.Identity, new(Radius, Flicker, Above));
        list.Add(this, Quad, place, ((Vector4)(Colour * Intensity)) with { W = 1 });
    }

    /// <summary>From -1 to 1, for shaders that turn it to the camera themselves.</summary>
    internal static Mesh Quad => quad.Live() ?? (quad = new("Quad")
    {
        Positions = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)], Uv = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)],
        Triangles = [0, 1, 2, 0, 2, 3],
    });
}
