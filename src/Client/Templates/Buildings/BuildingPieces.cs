using Diya.Art;
using Selvane;
using On = Selvane.BuildObjectPlacementType;

namespace Qel;

/// <summary>The pieces with which players build. Each stands on its origin, and is set on a grid that suits its neighbours.</summary>
static partial class BuildingPieces
{
    const string Folder = "Buildings/", Risings = "Scaffolds/";
    /// <summary>The grid of what makes up rooms, and of what hangs on them; in metres.</summary>
    const float Rooms = 2, Fittings = 0.05f;

    /// <summary>The place of the bars, in front of and above something, where they can be read.</summary>
    static readonly Vector3 barGap = new(0, 0.35f, 0);

    [Template(Folder + "Foundation")]
    static void Foundation(SceneObject root) => Build(root, "Foundation", new(-2, -1, -2), new(2, 0.3f, 2), On.Terrain, Rooms, piece =>
        // Neighbours on ground that is not quite level share a floor.
    {
        piece.verticalSnapDistance = 0.25f;
        piece.canHaveParent = false;
    });

    [Template(Folder + "Wall")]
    static void Wall(SceneObject root) => Build(root, "Wall", new(-2, 0, -0.15f), new(2, 2.8f, 0.15f), On.Floor, Rooms, piece =>
    {
        piece.requiresParent = true;
        piece.blockingVolume = Between(new(-1.7f, 0.1f, -0.05f), new(1.7f, 2.7f, 0.05f));
    });

    [Template(Folder + "DoorWall")]
    static void DoorWall(SceneObject root)
    {
        const float Half = 0.65f, Height = 2.15f;
        string[] states = ["DoorClosed", "DoorOpen"];
        var piece = Fill(root, "DoorWall", new(-2, Height, -0.15f), new(2, 2.8f, 0.15f), On.Floor, Rooms);
        piece.requiresParent = true;
        piece.coordEffects = states;
        piece.blockingVolume = Between(new(-1.7f, 0.1f, -0.05f), new(1.7f, 2.7f, 0.05f));
        foreach (var side in (float[])[-1, 1])
            Solid(root.Child(side < 0 ? "Left" : "Right"), Between(new(side < 0 ? -2 : Half, 0, -0.15f), new(side < 0 ? -Half : 2, Height, 0.15f)));

        var leaf = root.Child("Leaf");
        leaf.LocalPosition = Vector3.Left * Half;
        Resources.Load<Template>("Models/DoorLeaf")!.Fill(leaf.Child("Model"));
        Solid(leaf, Between(new(0, 0, -0.05f), new(2 * Half, Height, 0.05f)));
        leaf.Add<ClaimInteractiveObjectChild>(door => door.coordEffects = states);
    }

    [Template(Folder + "Roof")]
    static void Roof(SceneObject root) => Build(root, "Roof", new(-2, 0, 0), new(2, 0.3f, 4), On.Floor, Rooms, piece => piece.requiresParent = true);

    [Template(Folder + "WallLamp")]
    static void WallLamp(SceneObject root) => Build(root, "WallLamp", new(-0.15f, -0.25f, 0), new(0.15f, 0.25f, 0.4f), On.Wall, Fittings, piece =>
    {
        piece.autoRotateToHitNormal = true;
        piece.requiresParent = true;
        piece.allowChildren = false;
    });

    [Template(Folder + "HangingLamp")]
    static void HangingLamp(SceneObject root) =>
        Build(root, "HangingLamp", new(-0.2f, -0.9f, -0.2f), new(0.2f, 0, 0.2f), On.Ceiling, Fittings, piece =>
        (piece.requiresParent, piece.allowChildren) = (true, false));

    [Template(Folder + "LampPost")]
    static void LampPost(SceneObject root) => Build(root, "LampPost", new(-0.25f, 0, -0.25f), new(0.25f, 2.3f, 0.5f), On.TerrainOrFloor, 0, Lone);

    [Template(Folder + "GreatLampPost")]
    static void GreatLampPost(SceneObject root) =>
        Build(root, "GreatLampPost", new(-0.35f, 0, -0.35f), new(0.35f, 2, 0.35f), On.TerrainOrFloor, 0, Lone);

    /// <summary>Shows how far a claim reaches. It is the server's object, and seen only while somebody asks for it.</summary>
    [Template(Folder + "Boundary")]
    static void Boundary(SceneObject root)
    {
        root.Add<ClaimScript>();
        root.Add<ClaimFence>();
    }

    static void Lone(ClaimObject piece)
    {
        piece.allowChildren = false;
        piece.interactable = true;
    }

    /// <summary>A piece that is one solid box.</summary>
    static void Build(SceneObject root, string model, Vector3 min, Vector3 max, On type, float grid, Action<ClaimObject> set)
    {
        var piece = Fill(root, model, min, max, type, grid);
        set(piece);
    }

    static ClaimObject Fill(SceneObject root, string model, Vector3 min, Vector3 max, On type, float grid)
    {
        Resources.Load<Template>("Models/" + model)!.Fill(root.Child("Model"));
        return Frame(root, min, max, type, grid);
    }

    static ClaimObject Frame(SceneObject root, Vector3 min, Vector3 max, On type, float grid)
    {
        // To touch counts as to overlap, and everything here stands beside or on something.
        const float Inset = 0.1f;
        Solid(root, Between(min, max));
        root.Add<SelvaneNode>();
        root.Add<ContextInfo>(context => context.targetPosition = Vector3.Up * MathF.Min(max.Y, 1.6f));
        return root.Add<ClaimObject>(piece =>
        {
            piece.placementType = type;
            piece.horizontalSnapDistance = grid;
            piece.cursorIcon = Resources.Load<Texture>("Pointers/use");
            piece.blockingVolume = Between(min + Vector3.One * Inset, max - Vector3.One * Inset);
            piece.positionHealthBar = Vector3.Up * max.Y + barGap;
            piece.positionProgressBar = piece.positionHealthBar + barGap;
            piece.destroyEffect = Resources.Load<Template>("Effects/Collapse");
        });
    }

    static Bounds Between(Vector3 min, Vector3 max) => Bounds.FromCorners(min, max);

    static void Solid(SceneObject part, Bounds box) => part.Add<BoxCollider>(solid => (solid.Centre, solid.Size) = (box.Centre, box.Size));

    /// <summary>Makes the scaffold that stands in the place of a piece while it is being built: "Scaffolds/Wall" for "Buildings/Wall".</summary>
    [OnLoad(StartStep.GameParts)]
    static void RegisterScaffolds() => Resources.AddMaker<Template>(Risings, static path =>
        Resources.Load<Template>(Folder + path[Risings.Length..])?.Sample is { } piece ? new(path, root => Rise(root, path, piece)) : null);

    static void Rise(SceneObject root, string name, SceneObject built)
    {
        var box = built.Get<ClaimObject>()!.blockingVolume!.Value;
        var plan = built.Get<ClaimObject>()!;
        Homestead.Scaffold(root.Child("Model"), name, box.Min, box.Max);
        var piece = Frame(root, box.Min, box.Max, plan.placementType, plan.horizontalSnapDistance);
        piece.interactable = true;
        piece.blockingVolume = box;
        piece.positionHealthBar = plan.positionHealthBar;
        piece.positionProgressBar = plan.positionProgressBar;
    }
}
