/*
 * Moulds the chest, parcel, anvil, refinery and lotus lamp, and holds the colours and the Mould
 * method that the whole class shares. Each model method only describes solids on a Shape; Mould
 * then turns them into one mesh with its materials on the root. Paint stays in force until the
 * next Paint, so the order of the calls decides what each solid is made of.
 */
namespace Diya.Art;

/// <summary>Chests, anvils, levers and other things to open or to work at. Each stands on its origin, and its front looks to +Z.</summary>
static partial class FixtureModels
{
    static readonly Colour wood = Colour.Parse("#6E4528"), brass = Colour.Parse("#D9A650"), iron = Colour.Parse("#59565E"),
        clay = Colour.Parse("#9A5F40"), cloth = Colour.Parse("#D9C39A"), cord = Colour.Parse("#8E2630");

    [Template("Models/Chest")]
    static void Chest(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(wood).Board(new(0, 0.24f, 0), new(0.96f, 0.48f, 0.58f));
        shape.Paint(Colour.Lerp(wood, cloth, 0.15f)).Board(new(0, 0.56f, 0), new(1, 0.14f, 0.62f));
        shape.Board(new(0, 0.66f, 0), new(1, 0.07f, 0.42f));
        shape.Paint(brass, Matter.Metal).Board(new(0, 0.46f, 0.31f), new(0.14f, 0.18f, 0.04f));
        foreach (var x in (float[])[-0.34f, 0.34f])
        {
            // The bands stand proud of the lid, as faces in one plane would flicker: they end at
            // 0.32 + 0.3225 = 0.6425 over its edge at 0.63, and are 0.64 deep against 0.62.
            shape.Board(new(x, 0.32f, 0), new(0.08f, 0.645f, 0.64f));
            shape.Board(new(x, 0.67f, 0), new(0.08f, 0.07f, 0.44f));
        }
    });

    [Template("Models/Parcel")]
    static void Parcel(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(cloth).Board(new(0, 0.17f, 0), new(0.56f, 0.34f, 0.42f));
        shape.Paint(cord).Board(new(0, 0.175f, 0), new(0.04f, 0.35f, 0.435f));
        shape.Board(new(0, 0.175f, 0), new(0.575f, 0.35f, 0.04f));
        shape.Ball(new(0, 0.36f, 0), new(0.07f, 0.04f, 0.07f), 7, 4);
    });

    [Template("Models/Anvil")]
    static void Anvil(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(wood).Lathe(Vector3.Zero, 9, (0, 0.36f), (0.1f, 0.31f), (0.46f, 0.29f), (0.46f, 0));
        shape.Paint(iron, Matter.Metal).Board(new(0, 0.5f, 0), new(0.4f, 0.08f, 0.26f));
        shape.Board(new(0, 0.61f, 0), new(0.2f, 0.16f, 0.14f));
        shape.Board(new(-0.04f, 0.76f, 0), new(0.52f, 0.15f, 0.2f));
        // The horn is a lathe laid on its side, so its heights run along +X. It starts at 0.22,
        // where the block above the waist ends (-0.04 + 0.26), and comes to a point at 0.52.
        shape.Lathe(Matrix.From(new(0.22f, 0.76f, 0), Quaternion.FromAngles(0, 0, -90), Vector3.One), 7, (0, 0.075f), (0.14f, 0.05f), (0.3f, 0));
    });

    [Template("Models/Refinery")]
    static void Refinery(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(clay).Lathe(Vector3.Zero, 10, (0, 0.52f), (0.55f, 0.5f), (1, 0.3f), (1.45f, 0.2f), (1.5f, 0.25f), (1.5f, 0.14f));
        shape.Paint(iron, Matter.Metal).Lathe(Vector3.Zero, 10, (0.55f, 0.515f), (0.62f, 0.49f));
        shape.Paint(new Colour(1, 0.5f, 0.15f), Matter.Glowing).Board(new(0, 0.28f, 0.46f), new(0.3f, 0.26f, 0.12f));
        // A glowing disc closes the mouth just below the rim. Its radius of 0.15 is more than the
        // opening's 0.14, so no gap shows around it.
        shape.Lathe(Vector3.Zero, 10, (1.49f, 0.15f), (1.49f, 0));
    });

    /// <summary>An artifact: a flame in a brass lotus.</summary>
    [Template("Models/LotusLamp")]
    static void LotusLamp(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(brass, Matter.Metal).Lathe(Vector3.Zero, 8, (-0.09f, 0), (-0.04f, 0.03f), (0, 0.08f), (0.02f, 0));
        for (var petal = 0; petal < 8; petal++)
        {
            // Each petal is drawn along +Z and turned into place. Eight times 45 degrees closes
            // the circle, so change count and angle together.
            var turn = Quaternion.About(Vector3.Up, petal * 45);
            shape.Tube(4, 0.4f, (turn * new Vector3(0, 0, 0.05f), 0.015f), (turn * new Vector3(0, 0.04f, 0.12f), 0.035f),
                (turn * new Vector3(0, 0.12f, 0.16f), 0));
        }
        shape.Paint(new Colour(1, 0.75f, 0.4f), Matter.Glowing).Lathe(Vector3.Zero, 7, (0.02f, 0.02f), (0.08f, 0.05f), (0.2f, 0));
    });

    /// <summary>
    /// Runs make on an empty shape first, as mesh and materials are both read from the finished
    /// shape and must match. Every call makes a new mesh, and adds one renderer to root.
    /// </summary>
    static void Mould(SceneObject root, Action<Shape> make)
    {
        var shape = new Shape();
        make(shape);
        var mesh = shape.ToMesh(root.Name);
        root.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Materials = Surfaces.For(shape.Matters);
        });
    }
}
