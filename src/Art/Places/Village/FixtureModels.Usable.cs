/*
 * Builds the models of a shrine, a lever, a cellar door, a champions' gate and a portcullis from
 * simple solids. Most pass their shapes to Mould, which makes one mesh for one scene object, so
 * whatever must change alone is moulded or lit on a child: "Flame" and "Arm" here. The gate goes
 * through Works.Raise instead, and is the one that also blocks the way and gives way to the
 * camera. Sizes are metres from the root's origin.
 */
namespace Diya.Art;

// What changes when it is used: what moves or shines is a part of its own, named for those who set it.
static partial class FixtureModels
{
    /// <summary>
    /// Static fields of a partial class are set in no fixed order between its files, so do not
    /// derive these from wood, brass or iron.
    /// </summary>
    static readonly Colour stone = Colour.Parse("#8C7A6C"), darkStone = Colour.Parse("#5F5148");

    /// <summary>A niche of stone on a post. Its "Flame" is lit when it wakes.</summary>
    [Template("Models/WayShrine")]
    static void WayShrine(SceneObject root)
    {
        // Board takes the middle and the full size. Each piece runs a little into the one below,
        // so that no gap shows: the base ends at 0.16 and the post begins at 0.52 - 0.37 = 0.15.
        Mould(root, static shape =>
        {
            shape.Paint(darkStone).Board(new(0, 0.08f, 0), new(0.9f, 0.16f, 0.8f));
            shape.Paint(stone).Board(new(0, 0.52f, 0), new(0.46f, 0.74f, 0.42f));
            shape.Paint(darkStone).Board(new(0, 0.92f, 0), new(0.74f, 0.1f, 0.66f));
            shape.Paint(stone);
            foreach (var x in (float[])[-0.3f, 0.3f]) shape.Board(new(x, 1.25f, 0), new(0.1f, 0.58f, 0.54f));
            shape.Board(new(0, 1.25f, -0.24f), new(0.6f, 0.58f, 0.08f));
            shape.Paint(darkStone).Board(new(0, 1.58f, 0), new(0.84f, 0.1f, 0.74f));
            shape.Paint(stone).Lathe(new(0, 1.62f, 0), 8, (0, 0.36f), (0.14f, 0.3f), (0.3f, 0.12f), (0.34f, 0.15f), (0.42f, 0));
            shape.Paint(brass, Matter.Metal).Lathe(new(0, 2, 0), 7, (0, 0.05f), (0.06f, 0.07f), (0.2f, 0));
            // Still brass: a bowl whose last pair, height 0.09 and radius 0, lies below the rim at
            // 0.11 and so leaves it hollow under the flame.
            shape.Lathe(new(0, 0.97f, 0.02f), 10, (0, 0.06f), (0.03f, 0.05f), (0.07f, 0.15f), (0.11f, 0.16f), (0.09f, 0));
        });
        Lamps.Lantern(root.Child("Flame"), new(0, 1.16f, 0.02f));
    }

    /// <summary>A post with a slot, in which the "Arm" tips about X.</summary>
    [Template("Models/Lever")]
    static void Lever(SceneObject root)
    {
        Mould(root, static shape =>
        {
            shape.Paint(darkStone).Board(new(0, 0.09f, 0), new(0.7f, 0.18f, 0.8f));
            shape.Paint(wood);
            // The cheeks' inner faces are at 0.07 on either side, a slot of 0.14 for an arm 0.07
            // thick.
            foreach (var x in (float[])[-0.13f, 0.13f]) shape.Board(new(x, 0.45f, 0), new(0.12f, 0.58f, 0.42f));
            shape.Paint(iron, Matter.Metal).Board(new(0, 0.62f, 0), new(0.44f, 0.07f, 0.07f));
            // These end the slot: tipped about 45 degrees either way, the arm touches their upper
            // inner edge.
            foreach (var z in (float[])[-0.2f, 0.2f]) shape.Board(new(0, 0.72f, z), new(0.4f, 0.05f, 0.05f));
        });
        var arm = root.Child("Arm");
        // The arm's origin lies on the axle, which is also 0.62 high, so that turning the child
        // tips it there. Move both together; the heights in its own mould count from this point.
        arm.LocalPosition = new(0, 0.62f, 0);
        Mould(arm, static shape =>
        {
            shape.Paint(iron, Matter.Metal).Board(new(0, 0.34f, 0), new(0.07f, 0.74f, 0.07f));
            shape.Paint(cord).Board(new(0, 0.64f, 0), new(0.09f, 0.2f, 0.09f));
            shape.Paint(brass, Matter.Metal).Ball(new(0, 0.79f, 0), new(0.15f, 0.15f, 0.15f), 9, 6);
        });
    }

    /// <summary>Two slanting leaves in a rim of stone, held by a bar with a seal.</summary>
    [Template("Models/Cellar")]
    static void Cellar(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(darkStone).Board(new(0, 0.5f, -0.95f), new(2.3f, 1, 0.26f));
        shape.Paint(stone).Board(new(0, 1.04f, -0.95f), new(2.46f, 0.12f, 0.4f));
        shape.Paint(darkStone).Board(new(0, 0.08f, 0.95f), new(2.3f, 0.16f, 0.26f));
        foreach (var x in (float[])[-1.06f, 1.06f])
            shape.Within(Matrix.From(new(x, 0.42f, 0), Slant, Vector3.One), () =>
                shape.Paint(darkStone).Board(new(0, -0.06f, 0), new(0.24f, 0.34f, 2.1f)));
        // In this slanted frame Y is the distance from the leaves and Z runs along the slope. Half
        // a leaf covers 0.975 * cos 24° = 0.89 in depth, so its ends are buried in the wall and
        // the sill, whose inner faces are at 0.82.
        shape.Within(Matrix.From(new(0, 0.5f, 0), Slant, Vector3.One), () =>
        {
            foreach (var x in (float[])[-0.47f, 0.47f])
            {
                shape.Paint(wood).Board(new(x, 0, 0), new(0.9f, 0.09f, 1.95f));
                foreach (var z in (float[])[-0.66f, 0.66f])
                    shape.Paint(iron, Matter.Metal).Board(new(x, 0.05f, z), new(0.88f, 0.03f, 0.12f));
            }
            shape.Paint(iron, Matter.Metal).Board(new(0, 0.1f, 0), new(1.5f, 0.07f, 0.13f));
            shape.Paint(brass, Matter.Metal).Lathe(new(0, 0.12f, 0), 12, (0, 0.2f), (0.05f, 0.19f), (0.07f, 0.12f), (0.06f, 0));
            shape.Paint(new Colour(0.55f, 0.9f, 1), Matter.Glowing).Ball(new(0, 0.2f, 0), new(0.1f, 0.06f, 0.1f), 8, 4);
        });
    });

    /// <summary>Two towers with a lintel, and the dark behind them.</summary>
    [Template("Models/ChampionsGate")]
    static void ChampionsGate(SceneObject root)
    {
        Works.Raise(root, new(0.48f, 0.40f, 0.38f), (0, static works =>
        {
            foreach (var x in (float[])[-1.85f, 1.85f])
            {
                works.Walls.Block(new(x - 0.5f, -0.5f, -0.6f), new(x + 0.5f, 4.6f, 0.6f));
                works.Carved.Block(new(x - 0.62f, 4.6f, -0.72f), new(x + 0.62f, 4.85f, 0.72f), bottom: true);
                works.Gilt.Lathe(new(x, 4.85f, 0), 8, (0, 0.34f), (0.3f, 0.3f), (0.7f, 0.1f), (0.95f, 0));
            }
            // Its underside is asked for, since whoever stands in the gate looks up at it.
            works.Walls.Block(new(-1.35f, 3.1f, -0.45f), new(1.35f, 4.3f, 0.45f), bottom: true);
            works.Gilt.Ball(new(0, 3.7f, 0.46f), new(0.5f, 0.5f, 0.1f), 12, 6);
            works.Plain.Paint(new Colour(0.06f, 0.05f, 0.07f)).Board(new(0, 1.5f, -0.5f), new(2.8f, 3.4f, 0.1f));
        }));
        (Vector3 Min, Vector3 Max) gate = (new(-2.35f, 0, -0.6f), new(2.35f, 5, 0.6f));
        // The box fills the opening too, so nobody walks through. At 4.7 long it stays under the
        // 4.8 from which GivesWay counts a wall, and so also gives way when it is right before the
        // player.
        root.Solid(gate.Min, gate.Max);
        GivesWay.Past(root, root.Child("Form 0"), gate);
    }

    [Template("Models/Portcullis")]
    static void Portcullis(SceneObject root) => Mould(root, static shape =>
    {
        shape.Paint(iron, Matter.Metal);
        for (var bar = -3; bar <= 3; bar++)
        {
            shape.Board(new(bar * 0.38f, 1.62f, 0), new(0.09f, 3, 0.09f));
            // Turned upside down, the spike has its base at 0.14, inside the bar that ends at
            // 0.12, and its point at 0.14 - 0.14 = 0, on the ground.
            shape.Lathe(Matrix.From(new(bar * 0.38f, 0.14f, 0), Quaternion.FromAngles(180, 0, 0), Vector3.One), 5, (0, 0.075f), (0.14f, 0));
        }
        foreach (var y in (float[])[0.6f, 1.6f, 2.6f]) shape.Board(new(0, y, 0), new(2.6f, 0.1f, 0.12f));
    });

    /// <summary>The slant from the wall down to the sill.</summary>
    static Quaternion Slant => Quaternion.FromAngles(24, 0, 0);
}
