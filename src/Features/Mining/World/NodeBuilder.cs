/*
 * Turns a node's definition and state into a scene object wrapped in a NodeView, or null when it
 * cannot be built. Build chooses by kind: plants come from the gathering library and can be built
 * without a state, while veins and shards need the mining library and a state. Each path places
 * its template through Plant, then colours it and adds effects, and veins and trees also get a
 * collider. NodeViews keeps the result and sets its Look.
 */
using static Qel.QelMineNet;

namespace Qel;

/// <summary>Puts each kind of node together from the libraries.</summary>
sealed class NodeBuilder(MineScene scene)
{
    const float NodeScaleMul = 1.2f, RichScaleMul = 1.3f, RichGlowMul = 2.2f, ConfluenceScale = 0.55f;
    const float HerbScaleMul = 1, SacredScaleMul = 1.15f, SacredLift = 1.5f, TreeTrunkRadius = 0.35f, TreeTrunkHeight = 3.2f;
    const float HerbHeight = 0.6f, SmallestPlant = 0.3f;
    /// <summary>Beyond these a server's scale is a mistake, which no collider could take.</summary>
    const float SmallestScale = 0.01f, LargestScale = 100;

    /// <summary>For each shape of rock: its lowest and its highest point in its own units, and the share of it that is underground.</summary>
    static readonly float[] ShapeMinY = [-0.672f, -0.575f, -0.558f, -0.313f, -0.502f, -0.422f];
    static readonly float[] ShapeMaxY = [0.686f, 1.057f, 0.855f, 0.683f, 0.453f, 0.387f];
    static readonly float[] ShapeSink = [0.34f, 0.1f, 0.1f, 0.06f, 0.34f, 0.24f];

    static readonly Colour SacredTint = new(1, 0.86f, 0.5f), SacredSpark = new(1, 0.8f, 0.3f);

    /// <summary>
    /// The family in the state wins over the node's own, unless it is empty or there is no state.
    /// </summary>
    public static string PlantKey(NodeDef node, QelMineNet.NodeState? state) => state is { fam.Length: > 0 } ? state.fam : node.fam;
    public static int PaletteOf(string? family) => FamilyOf(family)?.palette ?? 1;

    /// <summary>Null where the libraries have nothing to build it of.</summary>
    public NodeView? Build(NodeDef node, QelMineNet.NodeState? state) =>
        node.scale > LargestScale ? null
        : node.IsTree ? BuildTree(node, PlantKey(node, state))
        : node.IsHerb ? BuildHerb(node, PlantKey(node, state), isSacred: state?.var == VarSacred)
        : QelMineLibrary.Loaded is not { } library || state is null || node.scale < SmallestScale ? null
        : node.IsShard ? BuildShard(library, node)
        : BuildVein(library, node, state);

    /// <summary>
    /// The raise is in world units and is not multiplied by the scale, so a caller whose offset
    /// depends on size must do that itself.
    /// </summary>
    SceneObject Plant(Template template, string name, NodeDef node, float scale, float raised = 0)
    {
        var made = template.Make(node.pos + Vector3.Up * raised, Quaternion.About(Vector3.Up, node.yaw), scene.Root);
        made.Name = name;
        made.LocalScale = Vector3.One * scale;
        return made;
    }

    NodeView? BuildShard(QelMineLibrary library, NodeDef node)
    {
        if (library.Gem(palette: 1) is not { } template) return null;
        var shard = Plant(template, $"Shard {node.id}", node, node.scale * 1.6f, raised: 0.55f);
        shard.Paint(library.shardMat);
        shard.Add<QelMineBob>();
        shard.AddFx(library.fxSparkle, 0.6f);
        return new(shard, "vein", shard.Position);
    }

    NodeView? BuildVein(QelMineLibrary library, NodeDef node, QelMineNet.NodeState state)
    {
        // Shapes count from 1 and the tables from 0. Each template in library.shapes needs an
        // entry in all three Shape tables.
        var shape = node.shape - 1;
        if (library.shapes?.ElementAtOrDefault(shape) is not { } template) return null;
        var (lowest, highest) = (ShapeMinY[shape], ShapeMaxY[shape]);
        var scale = node.scale * NodeScaleMul * (state.var == VarRich ? RichScaleMul : 1);
        var tall = highest - lowest;
        // Lifts the rock until its sink line lies at the node's height. Shape 1 is 1.358 tall, so
        // its line is at -0.672 + 1.358 * 0.34 = -0.21, and at scale 1.2 it is raised by about
        // 0.25.
        var vein = Plant(template, $"Vein {node.id} {state.fam}", node, scale, raised: -scale * (lowest + tall * ShapeSink[shape]));
        // Must come first: Paint reaches all meshes below the vein and would cover the second
        // rock's own material, and Glow reads its base strength from the material set here.
        vein.Paint(library.Mat(node.shape, PaletteOf(state.fam)));
        if (state.var == VarConfluence) AddSecondRock(library, vein, node.shape, state.fam2);
        if (state.var == VarRich)
        {
            vein.Glow(RichGlowMul);
            vein.AddFx(library.fxSparkle);
            vein.AddFx(library.fxGlowDust);
        }
        // Measured in the rock's own units, since the collider is a child and takes on the vein's
        // scale.
        AddBody(vein, radius: 0.36f, height: MathF.Max(tall, 0.8f), middle: (lowest + highest) / 2);
        return new(vein, "vein", node.pos + Vector3.Up * (0.45f * scale * tall));
    }

    static void AddSecondRock(QelMineLibrary library, SceneObject vein, int shape, string family)
    {
        // Done before the second rock is added, so that only the main rock gets the streaks.
        if (FamilyOf(family) is { } other) vein.Mixture(library.Mat(shape, other.palette));
        // The following shape, still counted from 1; the last wraps round to 1.
        var next = shape % QelMineLibrary.ShapeCount + 1;
        if (library.shapes?.ElementAtOrDefault(next - 1)?.Make(vein) is { } rock)
        {
            rock.Paint(library.Mat(next, PaletteOf(family)));
            rock.SetLocalPlace(new(0.42f, -0.05f, 0.22f), Quaternion.FromAngles(0, 40, 14));
            rock.LocalScale = Vector3.One * ConfluenceScale;
        }
        vein.AddFx(library.fxGlowLines);
    }

    NodeView? BuildHerb(NodeDef node, string key, bool isSacred)
    {
        if (QelGatherLibrary.Loaded is not { } library || library.Herb(key) is not { } template) return null;
        // A plant with a tiny or zero scale is still built, at 0.3, whereas a rock below
        // SmallestScale is refused.
        var scale = MathF.Max(node.scale, SmallestPlant) * HerbScaleMul * (isSacred ? SacredScaleMul : 1);
        var herb = Plant(template, $"Herb {node.id} {key}", node, scale);
        if (isSacred)
        {
            herb.Gild(SacredLift, SacredTint);
            var sparkle = herb.AddFx(library.sacredFx);
            sparkle?.LocalPosition = Vector3.Up * 0.3f;
            foreach (var emitter in sparkle?.GetAllInChildren<ParticleEmitter>(inactive: true) ?? []) emitter.StartColour = SacredSpark;
        }
        // Half the herb's height above the ground: 0.3 at scale 1.
        return new(herb, "herb", node.pos + Vector3.Up * (scale * HerbHeight / 2));
    }

    NodeView? BuildTree(NodeDef node, string key)
    {
        if (QelGatherLibrary.Loaded?.Tree(key) is not { } template) return null;
        var tree = Plant(template, $"Tree {node.id} {key}", node, MathF.Max(node.scale, SmallestPlant) * QelMineWorld.TreeScaleMul);
        AddBody(tree, TreeTrunkRadius, TreeTrunkHeight, middle: TreeTrunkHeight / 2);
        // Either part may be missing from the template. Without Fruit, NodeViews keeps Leaf
        // showing at all times.
        return new(tree, "tree", node.pos + Vector3.Up * 1.2f) { Fruit = tree.Find("Fruit"), Leaf = tree.Find("Leaf") };
    }

    /// <summary>
    /// NodeViews finds this child by the name "body" to switch it off while a node grows, so the
    /// two names must agree.
    /// </summary>
    static void AddBody(SceneObject node, float radius, float height, float middle) =>
        node.Child("body").Add<CapsuleCollider>(body =>
        {
            body.Radius = radius;
            body.Height = height;
            body.Centre = Vector3.Up * middle;
        });
}
