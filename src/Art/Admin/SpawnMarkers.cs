namespace Diya.Art;

/// <summary>The marks of spawns, for those who run the world: a pin to click, how far creatures walk and see, and the flags of a walk.</summary>
static class SpawnMarkers
{
    static readonly Colour brass = Colour.Parse("#E2B866"), jade = Colour.Parse("#4FD6A0"), crimson = Colour.Parse("#E0483C");

    [Template("Admin/SpawnMarker")]
    static void Pin(SceneObject root)
    {
        Show(root.Child("Pin"), false, static shape =>
        {
            shape.Paint(brass, Matter.Metal).Lathe(Vector3.Zero, 8, (0, 0.24f), (0.06f, 0.2f), (0.08f, 0.06f), (1.5f, 0.05f), (1.5f, 0));
            shape.Paint(jade, Matter.Glowing).Lathe(Vector3.Up * 1.5f, 6, (0, 0), (0.28f, 0.24f), (0.7f, 0));
        });
        root.Layer = Layers.Markers;
        root.Add<CapsuleCollider>(body =>
        {
            body.IsTrigger = true;
            body.Radius = 0.5f;
            body.Height = 2.4f;
            body.Centre = Vector3.Up * 1.2f;
        });
    }

    /// <summary>A metre across and high.</summary>
    [Template("Admin/RoamArea")]
    static void Drum(SceneObject root) => Show(root, true, static shape =>
        shape.Paint(jade.WithAlpha(0.16f)).Lathe(Vector3.Zero, 32, (-0.05f, 0.5f), (0.2f, 0.5f)));

    /// <summary>A metre across. Three hoops tell a ball that the onlooker stands in, and many of them can overlap.</summary>
    [Template("Admin/AggroArea")]
    static void Ball(SceneObject root) => Show(root, true, static shape =>
    {
        shape.Paint(crimson.WithAlpha(0.7f));
        foreach (var turn in (Quaternion[])[Quaternion.Identity, Quaternion.About(Vector3.Right, 90), Quaternion.About(Vector3.Forward, 90)])
            shape.Within(Matrix.Rotation(turn), () => shape.Lathe(Vector3.Zero, 40, (0.004f, 0.5f), (0.004f, 0.495f)));
    });

    [Template("Admin/PatrolFlag")]
    static void Flag(SceneObject root) => Show(root, false, static shape =>
    {
        shape.Paint(brass, Matter.Metal).Lathe(Vector3.Zero, 7, (0, 0.05f), (1.8f, 0.035f), (1.86f, 0));
        shape.Paint(crimson).Board(new(0.32f, 1.55f, 0), new(0.6f, 0.36f, 0.02f));
    });

    static void Show(SceneObject at, bool isClear, Action<Shape> make)
    {
        var shape = new Shape();
        make(shape);
        var mesh = shape.ToMesh(at.Name);
        at.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Materials = isClear ? [HallLights.Still] : Surfaces.For(shape.Matters);
        });
    }
}
