using Jitter2.Collision.Shapes;

namespace Diya;

/// <summary>Ground as a grid of heights, spread out from its object's place along X and Z. It knows neither turns nor scales.</summary>
public sealed class GroundCollider : Collider
{
    static readonly List<GroundCollider> all = [];

    float[,] heights = new float[2, 2];
    Vector2 size;
    HeightField? field;

    /// <summary>Heights above the object by row (Z) and column (X), over an area of this size.</summary>
    public void Set(float[,] heights, Vector2 size)
    {
        if (heights.GetLength(0) < 2 || heights.GetLength(1) < 2)
            throw new ArgumentException("Ground needs at least two rows and two columns of heights.");
        this.heights = heights;
        this.size = size;
        Rebuild();
    }

    protected internal override void OnCopied(Component original) => Set(((GroundCollider)original).heights, ((GroundCollider)original).size);

    /// <summary>The ground that lies above or below a place; null where there is none.</summary>
    public static GroundCollider? At(Vector3 place) => all.Find(ground => ground.HeightAt(place) is not null);

    /// <summary>The ground's height in the world at a place; null beside the ground.</summary>
    public float? HeightAt(Vector3 place)
    {
        Physics.Sync();
        return field?.HeightAt(place.X, place.Z);
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) => [];

    private protected override void Build()
    {
        base.Build();
        if (size.X <= 0 || size.Y <= 0) return;
        field = new(this, heights, WorldCentre.ToPhysics(), size.X / (heights.GetLength(1) - 1), size.Y / (heights.GetLength(0) - 1));
        Proxies = [field];
        Physics.World.DynamicTree.AddProxy(field, active: false);
        all.Add(this);
    }

    private protected override void TakeDown()
    {
        if (field is not null) Physics.World.DynamicTree.RemoveProxy(field);
        field = null;
        all.Remove(this);
        base.TakeDown();
    }

    private protected override void Follow()
    {
        base.Follow();
        Rebuild();
    }
}
