namespace Diya.Art;

/// <summary>Doors: lacquered leaves that swing inwards, and a barred gate that bursts. They face along +Z.</summary>
public static class DoorModels
{
    /// <summary>Half the width of the doorway that they fill, and its height.</summary>
    public const float Half = 1.5f, Height = 3.4f;

    const string Wood = "_Color_Primary", Panel = "_Color_Secondary", Metal = "_Color_Metal_Primary";
    const float Rate = 30, Thick = 0.16f;

    public enum Kind { Leaves, Gate }

    static readonly BonePlan plan = new(["Frame", "Left", "Right"], [-1, 0, 0], [Vector3.Zero, new(-Half, 0, 0), new(Half, 0, 0)]);

    /// <summary>Makes an object a closed door. Its clips end in _STD, and in _OPEN for the leaves or _DIE for the gate.</summary>
    public static void Build(SceneObject model, Kind kind)
    {
        var shape = new Shape();
        foreach (var (bone, side) in ((int, float)[])[(1, -1), (2, 1)])
        {
            shape.Follow = _ => new(bone, 1);
            if (kind == Kind.Leaves) Leaf(shape, side);
            else Wing(shape, side);
        }
        var mesh = shape.ToMesh($"Door{kind}");
        mesh.Finishes = Surfaces.Finishes(shape.Matters);
        var (frames, clips) =
            VertexBaker.Bake(mesh, plan, [Move("door_STD", 0.1f, loops: true, static (_, _) => Quaternion.Identity), Opening(kind)]);

        var material = Surfaces.Coloured($"Door {kind}", kind == Kind.Leaves
            ? new Dictionary<string, string> { [Wood] = "#7A2028", [Panel] = "#2E6470", [Metal] = "#E2B866" }
            : new Dictionary<string, string> { [Wood] = "#7C5A3A", [Panel] = "#54402C", [Metal] = "#8E969F" });
        material.Shader = Shader.Find("Qel/VertexAnimated");
        material.Set("_VAT", frames);
        model.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Materials = [.. Enumerable.Repeat(material, shape.Matters.Length)];
        });
        model.Add<VATPlayer>(player => (player.clips, player.totalFrames) = (clips, frames.Height));
    }

    static void Leaf(Shape shape, float side)
    {
        var middle = side * Half / 2;
        shape.Paint(Wood, 1, Matter.Bright).Board(new(middle, Height / 2, 0), new(Half - 0.02f, Height, Thick));
        foreach (var y in (float[])[0.65f, 1.7f, 2.75f])
        {
            shape.Paint(Panel, 1, Matter.Bright).Board(new(middle, y, 0), new(Half - 0.5f, 0.7f, Thick + 0.04f));
            shape.Paint(Metal, 1, Matter.Metal).Ball(new(middle, y, 0), new(0.14f, 0.14f, Thick + 0.02f), 8, 4);
        }
        foreach (var y in (float[])[0.12f, 1.17f, 2.22f, Height - 0.12f]) shape.Board(new(middle, y, 0), new(Half - 0.04f, 0.1f, Thick + 0.06f));
        shape.Board(new(side * 0.06f, Height / 2, 0), new(0.09f, Height - 0.02f, Thick + 0.07f));
    }

    /// <summary>A wing with gaps between its beams, so that one sees what it keeps.</summary>
    static void Wing(Shape shape, float side)
    {
        const int Beams = 5;
        for (var beam = 0; beam < Beams; beam++)
            shape.Paint(beam % 2 == 0 ? Wood : Panel).Board(new(side * Half * (beam + 0.5f) / Beams, Height / 2, 0), new(0.19f, Height, Thick));
        shape.Paint(Metal, 1, Matter.Metal);
        foreach (var y in (float[])[0.5f, 1.7f, 2.9f])
        {
            shape.Board(new(side * Half / 2, y, 0), new(Half - 0.02f, 0.18f, Thick + 0.05f));
            for (var beam = 0; beam < Beams; beam++) shape.Ball(new(side * Half * (beam + 0.5f) / Beams, y, 0), new(0.05f, 0.05f, Thick), 6, 3);
        }
    }

    static Clip Opening(Kind kind) => kind == Kind.Leaves
        ? Move("door_OPEN", 1.4f, loops: false, static (side, at) => Quaternion.FromAngles(0, -side * 96 * Maths.SmoothStep(0, 1, at), 0))
        : Move("door_DIE", 1.1f, loops: false, static (side, at) =>
        {
            // The wings fall ever faster, one a little behind the other.
            var fallen = MathF.Pow(Maths.Clamp01(at * 1.25f - (side > 0 ? 0.25f : 0)), 2);
            return Quaternion.FromAngles(-(80 + 4 * side) * fallen, -side * 16 * fallen, 0);
        });

    /// <param name="turn">Of the wing on a side, at a share of the clip.</param>
    static Clip Move(string name, float seconds, bool loops, Func<float, float, Quaternion> turn)
    {
        var frames = (int)MathF.Round(seconds * Rate) + 1;
        return new(name, Rate, frames, loops, Track("Left", -1), Track("Right", 1));

        BoneTrack Track(string bone, float side) => new(bone, [.. Enumerable.Range(0, frames).Select(frame => turn(side, frame / (frames - 1f)))]);
    }
}
