namespace Diya.Art;

/// <summary>
/// Makes people on demand: "Bodies/Man/Guard" and "Bodies/Woman/Traveller" are templates of whole bodies, with skeleton, sockets and pieces;
/// "Bodies/Man/Torso_Guard" is the mesh of a single piece.
/// </summary>
public static class People
{
    sealed record Cut(Mesh Mesh, Matter[] Matters);

    static readonly Dictionary<(string, bool, Detail), Cut> cuts = [];
    static readonly Dictionary<Mesh, (bool Woman, Matter[] Matters)> pieces = [];
    static readonly Dictionary<Mesh, Task<Mesh>> closer = [];

    /// <summary>Objects that things hang on: name, bone, and place at rest.</summary>
    static readonly (string Name, Bone Bone, Vector3 Place)[] sockets =
    [
        ("Head", Bone.Head, new(0, 1.700f, 0)), ("HeadEnd", Bone.Head, new(0, 1.822f, -0.01f)), ("Hat", Bone.Head, new(0, 1.790f, -0.012f)),
        ("Din", Bone.Chest, new(0, 1.330f, 0.02f)), ("Dout", Bone.Chest, new(0, 1.340f, 0.24f)), ("Armor", Bone.Chest, new(0, 1.300f, 0)),
        ("SFX1", Bone.Hips, new(0, 1.000f, 0)), ("WeaponSpine", Bone.Chest, new(0, 1.390f, -0.150f)), ("Wings", Bone.Chest, new(0, 1.420f, -0.140f)),
        ("b_RightToes", Bone.RightFoot, new(0.110f, 0.02f, 0.115f)), ("b_LeftToes", Bone.LeftFoot, new(-0.110f, 0.02f, 0.115f)),
    ];

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        cuts.Clear();
        pieces.Clear();
        closer.Clear();
        Resources.AddMaker<Template>("Bodies/", path =>
            path.Split('/') is [_, ("Man" or "Woman") and var sex, var name] && Wardrobe.Outfits.TryGetValue(name, out var outfit)
            ? new(name, root => Build(root, sex == "Woman", outfit)) : null);
        Resources.AddMaker<Mesh>("Bodies/", path =>
            path.Split('/') is [_, ("Man" or "Woman") and var sex, var piece] && Wardrobe.Pieces.ContainsKey(piece)
            ? CutOf(piece, sex == "Woman").Mesh : null);
    }

    /// <summary>Puts a whole person below an object that is being built.</summary>
    public static Skeleton Build(SceneObject root, bool woman, Outfit outfit) =>
        Build(root, woman, [.. outfit.PiecesOf(woman)], MaterialsOf(outfit));

    /// <summary>The same from any pieces, each a child of its name, in the materials given for a piece's kinds of matter.</summary>
    public static Skeleton Build(SceneObject root, bool woman, IReadOnlyList<string> worn, Func<string, Matter, Material> materialOf)
    {
        var skeleton = Bones(root, woman ? Figure.Woman : Figure.Man);
        ModelAtOnce(worn, woman);
        var skins = worn.Select(piece => Hang(root, skeleton, piece, CutOf(piece, woman), materialOf)).ToArray();
        root.Add<BodyDetail>();
        root.Add<Footing>();
        root.Add<Gaze>(gaze => gaze.Eyes = [.. skins.Where(skin => skin.Mesh!.Morphs.Any(shape => shape.Name == "Blink"))]);
        root.Add<GroundShadow>();
        return skeleton;
    }

    static Skeleton Bones(SceneObject root, Figure figure)
    {
        var bones = new SceneObject[Figure.Bones];
        SceneObject Bone(Bone bone)
        {
            ref var place = ref bones[(int)bone];
            if (place is not null) return place;
            var parent = Figure.Parent(bone);
            var away = figure[bone] - (parent is { } from ? figure[from] : Vector3.Zero);
            place = new(Figure.NameOf(bone), parent is { } above ? Bone(above) : root) { LocalPosition = away * figure.Size };
            return place;
        }
        foreach (var bone in Enum.GetValues<Bone>()) Bone(bone);
        new SceneObject("Root", root);
        foreach (var (name, bone, at) in sockets) new SceneObject(name, bones[(int)bone]) { LocalPosition = (at - figure[bone]) * figure.Size };
        Grip("RightHand", "Main Hand", 0);
        Grip("LeftHand", "Off Hand", 1);
        Rest("Rest Main Hand", Art.Bone.Hips, Sheath.AtHip.Place, Sheath.AtHip.Turn);
        Rest("Rest Off Hand", Art.Bone.Chest, Sheath.OnBack.Place, Sheath.OnBack.Turn);
        return root.Add<Skeleton>(skeleton =>
        {
            skeleton.Bones = bones;
            skeleton.Size = figure[Art.Bone.Hips].Y * figure.Size;
        });

        void Grip(string name, string slot, int left)
        {
            // What a fist holds stands across the palm and points where the thumb does; seen with the arm hanging, that is ahead.
            var rest = figure.ArmAtRest;
            var place = rest.Point(new(-0.012f, -figure.UpperArm - figure.LowerArm - 0.060f, 0)) - figure[Art.Bone.RightHand];
            var turn = Quaternion.FromTo(Vector3.Down, new(1, -1, 0)) * Quaternion.Look(Vector3.Left, Vector3.Forward);
            if (left == 1)
            {
                place.X = -place.X;
                turn = Quaternion.FromTo(Vector3.Down, new(-1, -1, 0)) * Quaternion.Look(Vector3.Right, Vector3.Forward);
            }
            foreach (var socket in new[] { name, slot })
                new SceneObject(socket, bones[(int)Art.Bone.RightHand + left]) { LocalPosition = place * figure.Size, LocalRotation = turn };
        }

        void Rest(string name, Bone bone, Vector3 at, Quaternion turn) =>
            new SceneObject(name, bones[(int)bone]) { LocalPosition = (at - figure[bone]) * figure.Size, LocalRotation = turn };
    }

    /// <summary>Puts one more piece on a person, in the colours of an outfit.</summary>
    internal static SceneObject Hang(SceneObject below, Skeleton skeleton, string piece, Outfit outfit) =>
        Hang(below, skeleton, piece, CutOf(piece, woman: skeleton.Size < Figure.Man[Bone.Hips].Y), MaterialsOf(outfit)).Object;

    static Func<string, Matter, Material> MaterialsOf(Outfit outfit) => (_, matter) => Surfaces.Of(outfit.Name, outfit.Colours)[(int)matter];

    static SkinRenderer Hang(SceneObject root, Skeleton skeleton, string name, Cut cut, Func<string, Matter, Material> materialOf) =>
        new SceneObject(name, root).Add<SkinRenderer>(skin =>
        {
            skin.Mesh = cut.Mesh;
            skin.Bones = skeleton.Bones;
            skin.Drapes = !name.StartsWith("Feet", StringComparison.Ordinal) && !name.StartsWith("LowerLegs", StringComparison.Ordinal);
            skin.Materials = [.. cut.Matters.Select(matter => materialOf(name, matter))];
        });

    /// <summary>A body that can change its looks has dozens of pieces, and whoever asked for it is waiting.</summary>
    static void ModelAtOnce(IEnumerable<string> wanted, bool woman)
    {
        string[] missing = [.. wanted.Where(piece => !cuts.ContainsKey((piece, woman, Detail.Near)))];
        var made = new Cut[missing.Length];
        Parallel.For(0, missing.Length, i => made[i] = Tailor(missing[i], woman, Detail.Near));
        foreach (var (piece, cut) in missing.Zip(made)) cuts[(piece, woman, Detail.Near)] = cut;
    }

    /// <summary>
    /// The same piece in finer triangles, modelled beside the frame. Meshes that were not made here, or that no screen shows, stay as they
    /// are.
    /// </summary>
    public static Task<Mesh> Closer(Mesh piece)
    {
        if (closer.TryGetValue(piece, out var known)) return known;
        if (Engine.Options.Screen == ScreenKind.None || !pieces.TryGetValue(piece, out var of)) return Task.FromResult(piece);
        var shape = new Shape { Fine = 2, Allowed = of.Matters };
        return closer[piece] = Clock.KeepPaceWith(Task.Run(() => Model(piece.Name, of.Woman, shape, Detail.Near)));
    }

    static Anatomy Of(bool woman) => woman ? Anatomy.Woman : Anatomy.Man;

    static Cut CutOf(string piece, bool woman)
    {
        var cut = Make(piece, woman, Detail.Near);
        pieces[cut.Mesh] = (woman, cut.Matters);
        return cut;
    }

    /// <summary>The same piece in fewer triangles, for people at a distance; null for a mesh that was not made here.</summary>
    internal static (Mesh Mesh, Matter[] Matters)? Coarser(Mesh piece, Detail detail)
    {
        if (!pieces.TryGetValue(piece, out var of)) return null;
        var cut = Make(piece.Name, of.Woman, detail);
        return (cut.Mesh, cut.Matters);
    }

    static Cut Make(string name, bool woman, Detail detail) =>
        cuts.TryGetValue((name, woman, detail), out var known) ? known : cuts[(name, woman, detail)] = Tailor(name, woman, detail);

    static Cut Tailor(string name, bool woman, Detail detail)
    {
        // From afar few kinds of matter are told apart.
        var shape = detail == Detail.Near ? new Shape() : new Shape { Allowed = [Matter.Dull, Matter.Metal, Matter.Glowing] };
        return new(Model(name, woman, shape, detail), shape.Matters);
    }

    static Mesh Model(string name, bool woman, Shape shape, Detail detail)
    {
        var figure = Of(woman).Figure;
        Wardrobe.Pieces[name](shape, Of(woman), detail);
        var mesh = shape.ToMesh(name, figure.Size);
        mesh.Finishes = Surfaces.Finishes(shape.Matters);
        mesh.BoneNames = [.. Enum.GetValues<Bone>().Select(Figure.NameOf)];
        mesh.BindPoses = [.. Enum.GetValues<Bone>().Select(bone => Matrix.Translation(-figure[bone] * figure.Size))];
        mesh.Morphs = Morphs.For(name, shape.Corners, figure.Size);
        mesh.Drape = Of(woman).OverLegs;
        return mesh;
    }
}
