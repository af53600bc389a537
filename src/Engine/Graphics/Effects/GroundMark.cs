namespace Diya;

/// <summary>A flat picture on the ground below its object; a ring of light when it is given no other.</summary>
public sealed class GroundMark : Renderer
{
    static Material? ring;
    static Mesh? sheet;

    /// <summary>In metres.</summary>
    public float Radius { get; set; } = 0.65f;
    /// <summary>Whether the size of its object counts too.</summary>
    public bool Scales { get; set; }
    public Colour Colour { get; set; } = Colour.White;
    /// <summary>How high above the object's place it lies, so that the ground does not cut it.</summary>
    public float Lift { get; set; } = 0.03f;
    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }
    /// <summary>The ground's direction up; the mark leans with it.</summary>
    public Vector3 Normal { get; set; } = Vector3.Up;

    public override Bounds Bounds => new(Object.Position, new(Width, 0.5f, Width));

    float Width => Radius * 2 * (Scales ? Object.Scale.X : 1);

    protected internal override void OnCreated() => Material ??= Ring;

    static Material Ring => ring.Live() ?? (ring = new("OFX/FX") { MainTexture = EffectTextures.Ring, Queue = 3009 });

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        var turn = Quaternion.FromTo(Vector3.Up, Normal) * Quaternion.About(Vector3.Up, (float)(Clock.Time * Spin % 360));
        list.Add(this, sheet.Live() ?? (sheet = Sheet()), Matrix.From(Object.Position + Normal * Lift, turn, new(Width, 1, Width)), Colour);
    }

    static Mesh Sheet() => new("Ground")
    {
        Positions = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)],
        Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)], Triangles = [0, 1, 2, 0, 2, 3],
    };
}
