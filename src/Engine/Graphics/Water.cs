namespace Diya;

/// <summary>A level sheet of water at its object's height. It can mirror the world, which costs a second, smaller picture.</summary>
public sealed class Water : Renderer
{
    static readonly ShaderProperty ripples = "_Ripples";
    static Mesh? sheet;
    static Texture? slopes;

    /// <summary>From shore to shore, in metres.</summary>
    public Vector2 Size { get; set; } = new(400, 400);

    /// <summary>The layers that the water mirrors, beside the sky; 0 for the sky's colours alone.</summary>
    public int Mirrors { get; set; } = Layers.All;

    public override Bounds Bounds => new(Object.Position, new(Size.X, 0.1f, Size.Y));

    /// <summary>The height of the highest water above or below a point; null where there is none.</summary>
    public static float? LevelAt(Vector3 point)
    {
        float? highest = null;
        foreach (var renderer in All)
        {
            if (renderer is not Water { Object: var sheet } water) continue;
            var off = sheet.Position - point;
            if (MathF.Abs(off.X) * 2 <= water.Size.X && MathF.Abs(off.Z) * 2 <= water.Size.Y && !(sheet.Position.Y <= highest))
                highest = sheet.Position.Y;
        }
        return highest;
    }

    protected internal override void OnCreated()
    {
        Material ??= new Material("Water");
        if (Material!.Texture(ripples) is null) Material.Set(ripples, slopes.Live() ?? (slopes = Slopes()));
    }

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        var place = Matrix.From(Object.Position, Quaternion.Identity, new(Size.X, 1, Size.Y));
        list.Add(this, sheet.Live() ?? (sheet = Sheet()), place);
    }

    static Mesh Sheet() => new("Water")
    {
        Positions = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)], Triangles = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>How waves of many sizes slope, east and north, 0.5 for level.</summary>
    static Texture Slopes()
    {
        const float Step = 1 / 256f;
        return Noise.Bake(256, static (x, y) =>
        {
            float Height(float dx, float dy) => Noise.At(x + dx, y + dy, 6, 4, 23);
            float east = Height(Step, 0) - Height(-Step, 0), north = Height(0, Step) - Height(0, -Step);
            return new(0.5f + east * 6, 0.5f + north * 6, 0.5f);
        });
    }
}
