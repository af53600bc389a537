namespace Diya.Art;

/// <summary>
/// The boxes from which players sell: a lacquered chest, and a plain crate. Both are about a metre wide, and their lids are baked to open
/// and to stand open. One material covers a whole box, so that a skin is no more than a set of colours.
/// </summary>
public static class StallBoxes
{
    public const string OpenClip = "a_shop_OPN", IdleClip = "a_shop_IDL";

    public enum Kind { Chest, Crate }

    sealed record Baked(Mesh Mesh, Texture Frames, List<VATPlayer.Clip> Clips, int Parts);

    static readonly Dictionary<Kind, Baked> baked = [];

    /// <summary>Makes an object a box that plays a clip.</summary>
    public static void Build(SceneObject root, Kind kind, Material material, string clip)
    {
        var box = Bake(kind);
        root.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = box.Mesh;
            renderer.Materials = [.. Enumerable.Repeat(material, box.Parts)];
        });
        root.Add<VATPlayer>(player =>
        {
            player.clips = [.. box.Clips];
            player.totalFrames = box.Frames.Height;
            player.currentClip = box.Clips.FindIndex(one => one.name == clip);
            player.loop = clip == IdleClip;
        });
    }

    public static Material Paint(Kind kind, string name, string body, string lining, string inlay, string metal)
    {
        var colours = new Dictionary<string, string>
        {
            [StallBoxShapes.Body] = body, [StallBoxShapes.Lining] = lining, [StallBoxShapes.Inlay] = inlay, [StallBoxShapes.Metal] = metal,
        };
        var material = Surfaces.Coloured($"Stall {name}", colours);
        material.Shader = Shader.Find("Qel/VertexAnimated");
        material.Set("_VAT", Bake(kind).Frames);
        return material;
    }

    static Baked Bake(Kind kind)
    {
        if (baked.TryGetValue(kind, out var known)) return known;
        var shape = new Shape();
        if (kind == Kind.Chest) StallBoxShapes.Chest(shape);
        else StallBoxShapes.Crate(shape);

        var mesh = shape.ToMesh($"Stall{kind}");
        mesh.Finishes = Surfaces.Finishes(shape.Matters);
        var (frames, clips) = VertexBaker.Bake(mesh, StallBoxShapes.Plan, Clips());
        return baked[kind] = new(mesh, frames, clips, shape.Matters.Length);
    }

    static Clip[] Clips()
    {
        const float WideOpen = -104;
        return
        [
            // The lid hesitates, swings a little too far and settles.
            Swing(OpenClip, seconds: 1.2f, loops: false, at => WideOpen * (Maths.SmoothStep(0, 1, at * 1.5f - 0.15f) + 0.08f * Bump(at))),
            Swing(IdleClip, seconds: 3, loops: true, at => WideOpen + 1.2f * MathF.Sin(at * MathF.Tau)),
        ];

        static float Bump(float at) => MathF.Sin(MathF.PI * Maths.Clamp01(at * 2 - 1));
    }

    static Clip Swing(string name, float seconds, bool loops, Func<float, float> lid)
    {
        const float Rate = 30;
        var frames = (int)MathF.Round(seconds * Rate) + (loops ? 0 : 1);
        var turns = Enumerable.Range(0, frames).Select(frame => Quaternion.FromAngles(lid(frame / (seconds * Rate)), 0, 0));
        return new(name, Rate, frames, loops, new BoneTrack(nameof(StallBoxShapes.Part.Lid), [.. turns]));
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => baked.Clear();
}
