/*
 * Shows blows on standing nodes and the end of worked-out ones. NodeViews picks the method by the
 * node's kind: Strike and Rustle tilt the object through Knock and leave it standing, Shatter and
 * Pluck dispose of it, and DropFruit leaves the tree as it is. Effects, pieces and fruit are hung
 * below the mining scene's root rather than the node, so they outlast it.
 */
using static Qel.QelMineWorld;

namespace Qel;

/// <summary>A node that is struck, and one that is worked out, as they look and sound. The player's own blows are louder and throw debris.</summary>
/// <param name="host">Runs what moves.</param>
sealed class NodeBlows(Component host, MineScene scene, MineSounds sounds)
{
    const float KnockDegrees = 5, KnockSeconds = 0.22f, SwayDegrees = 2.5f, SwaySeconds = 0.6f;
    const int FallingFruits = 3;

    public void Strike(NodeView vein, bool local)
    {
        if (QelMineLibrary.Loaded is not { } library) return;
        sounds.PlayAt(QelMineLibrary.Any(library.hits), vein.Center, local ? 0.85f : 0.45f);
        if (local) scene.Flash(library.fxDebris, vein.Center, seconds: 2.5f, scale: 0.35f);
        Knock(vein, KnockDegrees, KnockSeconds);
    }

    public void Rustle(NodeView plant, bool local)
    {
        if (QelGatherLibrary.Loaded is not { } library) return;
        var isTree = plant.Kind == "tree";
        sounds.PlayAt(QelGatherLibrary.Any(isTree ? library.shakeSounds : library.pluckSounds), plant.Center, local ? 0.75f : 0.4f);
        if (local && isTree) scene.Flash(library.shakeFx, CrownOf(plant), seconds: 3);
        else if (local) scene.Flash(library.pluckFx, plant.Center, seconds: 3, scale: 0.6f);
        // A herb swings three times as far as a tree, 7.5 degrees against 2.5.
        Knock(plant, isTree ? SwayDegrees : 3 * SwayDegrees, SwaySeconds);
    }

    void Knock(NodeView view, float degrees, float seconds)
    {
        // Two routines would both write the rotation. One stopped halfway leaves the node tilted,
        // which does no harm, since Tilt reckons from Rest.
        view.Knocking?.Stop();
        view.Knocking = host.StartRoutine(Tilt());

        IEnumerable<Wait?> Tilt()
        {
            // A random direction shorter than 0.1 once flattened gives no dependable axis, so
            // Right stands in.
            var axis = Chance.InsideSphere.Flat is { SquaredLength: >= 0.01f } level ? level.Normalised : Vector3.Right;
            for (var done = 0f; done < 1 && !view.Go.Destroyed;)
            {
                done += Clock.Step / seconds;
                // Half a sine wave: a vein leans the full 5 degrees after 0.11 of its 0.22
                // seconds. The clamp makes an overshooting last step end upright.
                view.Go.Rotation = view.Rest * Quaternion.About(axis, degrees * float.SinPi(Maths.Clamp01(done)));
                yield return null;
            }
        }
    }

    public void Shatter(int id, NodeView vein)
    {
        var rock = vein.Go;
        // Asked before Destroy, because a destroyed object also counts as hidden and no break
        // would then be shown.
        var wasHidden = vein.IsHidden;
        rock.Destroy();
        if (wasHidden || QelMineLibrary.Loaded is not { } library) return;
        // Shapes count from 1, so shape 3 takes pieces[2]. A shard or a shape without pieces still
        // gets the flash and the sound.
        if (QelMineNet.Nodes.GetValueOrDefault(id) is { IsShard: false } node
            && library.pieces?.ElementAtOrDefault(node.shape - 1)?.Make(rock.Position, rock.Rotation, scene.Root) is { } pieces)
        {
            pieces.LocalScale = rock.LocalScale;
            pieces.Paint(library.Mat(node.shape, NodeBuilder.PaletteOf(vein.Look.Fam)));
            pieces.Add<QelMineShatter>(shatter => shatter.groundY = node.pos.Y);
        }
        scene.Flash(library.fxDebris, rock.Position + Vector3.Up * 0.4f, seconds: 4);
        sounds.PlayAt(QelMineLibrary.Any(library.shatters), rock.Position, 0.9f);
    }

    public void Pluck(NodeView herb)
    {
        if (herb.IsHidden)
        {
            herb.Go.Destroy();
            return;
        }
        // Comes before the library check, so a visible herb wilts even when there is no effect or
        // sound for it.
        herb.Go.Add<QelGatherWilt>();
        if (QelGatherLibrary.Loaded is not { } library) return;
        scene.Flash(library.pluckFx, herb.Go.Position + Vector3.Up * 0.25f, seconds: 3);
        sounds.PlayAt(QelGatherLibrary.Any(library.pluckSounds), herb.Go.Position, 0.8f);
    }

    public void DropFruit(NodeView tree)
    {
        if (tree.IsHidden || QelGatherLibrary.Loaded is not { } library || library.FruitPickup(tree.Look.Fam) is not { } template) return;
        for (var i = 0; i < FallingFruits; i++)
        {
            var fruit = template.Make(CrownOf(tree) + Scattered(1.4f), Chance.Rotation, scene.Root);
            fruit.LocalScale = Vector3.One * FruitPickupScale;
            fruit.Add<QelGatherFall>(fall => fall.floorY = tree.Go.Position.Y);
        }
        sounds.PlayAt(QelGatherLibrary.Any(library.shakeSounds), tree.Center, 0.45f);
    }

    /// <summary>
    /// Grows with the tree, so that fruit and leaves start at the crown of a large tree too.
    /// </summary>
    static Vector3 CrownOf(NodeView tree) => tree.Go.Position + Vector3.Up * (FruitDropHeight * tree.Go.LocalScale.Y);

    public static Vector3 Scattered(float radius)
    {
        var spot = Chance.InsideCircle * radius;
        return new(spot.X, 0, spot.Y);
    }
}
