namespace Qel;

/// <summary>Makes the mesh that the emitter beside it draws. Shapes lie in the plane of X and Y, or around Z; the emitter lays them flat.</summary>
public sealed partial class ProceduralMeshGenerator : Component
{
    public enum ShapeType { Quad, Radial, Cylinder, Sphere, NineSliceQuad }

    public ShapeType shape;
    public Vector2 tiling = Vector2.One;
    /// <summary>In degrees.</summary>
    public float uvRotation;

    public Vector2 quadSize = Vector2.One, border = new(0.1f, 0.1f);

    public float innerRadius = 0.001f, outerRadius = 1;
    /// <summary>In degrees, from X towards Y.</summary>
    public float angle = 360;
    public int segments = 32, rings = 4;

    public float cylinderHeight = 1, cylinderRadius = 1;
    public int cylinderSegments = 32, cylinderRings = 1;
    /// <summary>Multiplies the radius along the height.</summary>
    public Curve cylinderProfile = Curve.Constant(1);

    public int sphereSegments = 32, sphereRings = 16;
    public float sphereRadius = 1;

    Mesh? made;

    /// <summary>The one that was made last. It goes when it is replaced, and with the generator.</summary>
    public Mesh? mesh => made;

    public static Vector2 RotateUV(float u, float v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Maths.Radians);
        return new((u - 0.5f) * cos - (v - 0.5f) * sin + 0.5f, (u - 0.5f) * sin + (v - 0.5f) * cos + 0.5f);
    }

    public void GenerateMesh()
    {
        made?.Destroy();
        made = new($"P{shape}");
        Action<Mesh> fill = shape switch
        {
            ShapeType.Radial => GenerateRadial,
            ShapeType.Cylinder => GenerateCylinder,
            ShapeType.Sphere => GenerateSphere,
            ShapeType.NineSliceQuad => GenerateNineSliceQuad,
            _ => GenerateQuad,
        };
        fill(made);
        made.RecomputeNormals();
        UpdateParticleMesh();
    }

    public void SetupParticleSystemParameters()
    {
        var emitter = Object.GetOrAdd<ParticleEmitter>();
        emitter.Speed = 0;
        emitter.StartSize = 1;
        emitter.RotationX = 90;
        UpdateParticleMesh();
    }

    public void UpdateParticleMesh()
    {
        if (made is not null) Get<ParticleEmitter>()?.Mesh = made;
    }

    protected override void OnEnabled()
    {
        GenerateMesh();
        SetupParticleSystemParameters();
    }

    protected override void OnRelease() => made?.Destroy();
}
