namespace Diya;

/// <summary>A living flame that stands on its object's place: a lamp's, a torch's, an altar's.</summary>
public sealed class Flame : Renderer
{
    static Material? shared;

    /// <summary>In metres.</summary>
    public float Height { get; set; } = 0.5f;

    public override Bounds Bounds => new(Object.Position + Vector3.Up * (Height / 2), Vector3.One * Height);

    protected internal override void OnCreated() => Material ??= shared.Live() ?? (shared = new("Flame"));

    internal override void Collect(DrawList list, in Viewpoint from) =>
        list.Add(this, Glow.Quad,
            Matrix.From(Object.Position + Vector3.Up * (Height * 0.45f), Quaternion.Identity, new(Height * 0.34f, Height * 0.58f, 1)));
}
