/*
 * Gives two debug components, added to the owner that AddTo receives, the shapes and dots they
 * display. Box, Sphere and Capsule are passed as template builders and draw in wire outline: each
 * works out its points and hands them to Wire, which adds one Line per call. Sphere and Capsule
 * take their rings from Circle, while Dot's templates differ only in colour.
 */
using Selvane;

namespace Qel;

/// <summary>Marks for a server's reports to developers. Only a server whose debug output is on sends any.</summary>
static class ServerDebugMarks
{
    const int Corners = 24;

    public static void AddTo(SceneObject owner)
    {
        owner.Add<DebugDynamidNavMesh>(display =>
        {
            display.box = new("Box", Box);
            display.sphere = new("Sphere", Sphere);
            display.capsule = new("Capsule", Capsule);
            display.raycastPoints = Dot("#FFFFFF");
        });
        owner.Add<MobMoveDebug>(display =>
        {
            display.positionPrefab = Dot("#8FE3B0");
            display.dstPositionPrefab = Dot("#FF5A44");
            display.pathPositionPrefab = Dot("#FFD27A");
            display.plyPositionPrefab = Dot("#6FB4F0");
            display.plyPositionPrefab2 = Dot("#B493EA");
        });
    }

    static Template Dot(string colour) =>
        new("Mark", root => root.Add<GroundMark>(mark => (mark.Radius, mark.Colour) = (0.25f, Colour.Parse(colour))));

    static void Box(SceneObject root)
    {
        Vector3[] corners = [new(-0.5f, 0, -0.5f), new(0.5f, 0, -0.5f), new(0.5f, 0, 0.5f), new(-0.5f, 0, 0.5f)];
        var half = Vector3.Up / 2;
        // Each corner, at mid-height, gives an upright, a bottom edge and a top edge, so four
        // corners make the twelve edges of a unit cube.
        foreach (var (i, corner) in corners.Index())
        {
            // The remainder closes the square: after corner 3 comes (3 + 1) % 4 = 0.
            var next = corners[(i + 1) % corners.Length];
            Wire(root, [corner - half, corner + half]);
            Wire(root, [corner - half, next - half]);
            Wire(root, [corner + half, next + half]);
        }
    }

    static void Sphere(SceneObject root)
    {
        Wire(root, Circle(Vector3.Zero, Vector3.Right, Vector3.Forward));
        Wire(root, Circle(Vector3.Zero, Vector3.Right, Vector3.Up));
        Wire(root, Circle(Vector3.Zero, Vector3.Forward, Vector3.Up));
    }

    static void Capsule(SceneObject root)
    {
        // The rings lie at heights 1 and -1, joined by four uprights, with no domes beyond them.
        Wire(root, Circle(Vector3.Up, Vector3.Right, Vector3.Forward));
        Wire(root, Circle(Vector3.Down, Vector3.Right, Vector3.Forward));
        foreach (var side in (Vector3[])[Vector3.Left, Vector3.Right, Vector3.Forward, Vector3.Back])
            Wire(root, [side / 2 + Vector3.Down, side / 2 + Vector3.Up]);
    }

    /// <summary>
    /// The last of the 25 points is a full turn and so meets the first, which closes the line.
    /// Halving gives a radius of 0.5, provided that across and along are perpendicular and of
    /// length 1.
    /// </summary>
    static Vector3[] Circle(Vector3 centre, Vector3 across, Vector3 along) =>
    [
        .. Enumerable.Range(0, Corners + 1)
            .Select(i => MathF.SinCos(i * MathF.Tau / Corners))
            .Select(at => centre + (across * at.Cos + along * at.Sin) / 2),
    ];

    static void Wire(SceneObject root, Vector3[] points) => root.Add<Line>(wire =>
    {
        wire.Points = points;
        wire.InWorld = false;
        wire.StartWidth = 0.03f;
        wire.EndWidth = 0.03f;
        wire.Material = new("Sprites") { Tint = Colour.Parse("#A8F0FF") };
    });
}
