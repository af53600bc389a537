/*
 * Plays the sight and sound of blows and endings on the nodes' views. Impact sends a hit to Strike
 * or Rustle, which both tilt the node through Knock, while Shatter, Pluck and DropFruit show what
 * happens when one is worked out. Sounds share the ring of sources behind PlayAt, and passing
 * effects are made by Flash under Root. Without a loaded library the effects are left out, but
 * Shatter and Pluck deal with the node itself before they look for one.
 */
using Selvane;

namespace Qel;

// What is seen and heard when a node is struck, and when it is worked out. The player's own blows are louder and throw debris.
public sealed partial class QelMineWorld
{
    const int FallingFruits = 3;

    /// <summary>
    /// Slots are filled when first needed and then used in turn.
    /// </summary>
    readonly SoundSource?[] pool = new SoundSource?[8];
    int poolNext;

    /// <summary>A miner's swing has reached the node.</summary>
    public static void Impact(int node, bool local)
    {
        // A node without a view, or with a hidden one, gives neither sound nor movement.
        if (Instance is not { } world || world.views.GetValueOrDefault(node) is not { IsHidden: false } view) return;
        if (view.Kind == "vein") world.Strike(view, local);
        else world.Rustle(view, local);
    }

    public static void PlayAt(SoundClip? clip, Vector3 position, float volume)
    {
        if (clip is null || Instance is not { } world) return;
        var source = world.pool[world.poolNext] ??= world.MakeSource(world.poolNext);
        // Wraps from 7 to 0, so the ninth sound moves the first source to its own place.
        world.poolNext = (world.poolNext + 1) % world.pool.Length;
        // Asked again at each sound until found, as the settings or mixer may not be there at the
        // first.
        source.Group ??= SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        source.Object.Position = position;
        source.PlayOnce(clip, volume);
    }

    SoundSource MakeSource(int slot) => Object.Child($"QEL Mine SFX {slot}").Add<SoundSource>(static source =>
    {
        source.Spatial = 1;
        source.Falloff = SoundFalloff.Linear;
        source.SmallestDistance = 2;
        source.LargestDistance = SfxMaxDistance;
    });

    void Strike(NodeView vein, bool local)
    {
        if (QelMineLibrary.Loaded is not { } library) return;
        PlayAt(QelMineLibrary.Any(library.hits), vein.Center, local ? 0.85f : 0.45f);
        if (local) Flash(library.fxDebris, vein.Center, seconds: 2.5f, scale: 0.35f);
        Knock(vein, KnockDegrees, KnockSeconds);
    }

    void Rustle(NodeView plant, bool local)
    {
        if (QelGatherLibrary.Loaded is not { } library) return;
        var isTree = plant.Kind == "tree";
        PlayAt(QelGatherLibrary.Any(isTree ? library.shakeSounds : library.pluckSounds), plant.Center, local ? 0.75f : 0.4f);
        if (local && isTree) Flash(library.shakeFx, CrownOf(plant), seconds: 3);
        else if (local) Flash(library.pluckFx, plant.Center, seconds: 3, scale: 0.6f);
        // Herbs tilt three times as far as trees.
        Knock(plant, isTree ? SwayDegrees : 3 * SwayDegrees, SwaySeconds);
    }

    void Knock(NodeView view, float degrees, float seconds)
    {
        // Two tilts at once would both write the rotation, so the earlier one ends first.
        view.Knocking?.Stop();
        view.Knocking = StartRoutine(Tilt());

        IEnumerable<Wait?> Tilt()
        {
            // A level axis makes the node lean instead of spinning upright. A random vector with
            // almost no level part cannot be normalised well, so Right takes its place.
            var axis = Chance.InsideSphere.Flat is { SquaredLength: >= 0.01f } level ? level.Normalised : Vector3.Right;
            for (var done = 0f; done < 1 && !view.Go.Destroyed;)
            {
                done += Clock.Step / seconds;
                // Reckoned from Rest, not from the present rotation, so interrupted tilts do not
                // add up. The sine goes from 0 through the full angle halfway and back to 0; the
                // clamp makes a last step to 1.05 end at rest too.
                view.Go.Rotation = view.Rest * Quaternion.About(axis, degrees * float.SinPi(Maths.Clamp01(done)));
                yield return null;
            }
        }
    }

    void Shatter(int id, NodeView vein)
    {
        var rock = vein.Go;
        // A hidden vein is removed without pieces, debris or sound.
        var wasHidden = vein.IsHidden;
        rock.Destroy();
        if (wasHidden || QelMineLibrary.Loaded is not { } library) return;
        // Shapes count from 1 and pieces from 0, so shape 1 takes the first entry. A shape outside
        // the list gives null and no pieces, and shards have none either; debris and sound still
        // follow.
        if (QelMineNet.Nodes.GetValueOrDefault(id) is { IsShard: false } node
            && library.pieces?.ElementAtOrDefault(node.shape - 1)?.Make(rock.Position, rock.Rotation, Root) is { } pieces)
        {
            pieces.LocalScale = rock.LocalScale;
            pieces.Paint(library.Mat(node.shape, PaletteOf(vein.Look.Fam)));
            pieces.Add<QelMineShatter>(shatter => shatter.groundY = node.pos.Y);
        }
        Flash(library.fxDebris, rock.Position + Vector3.Up * 0.4f, seconds: 4);
        PlayAt(QelMineLibrary.Any(library.shatters), rock.Position, 0.9f);
    }

    void Pluck(NodeView herb)
    {
        if (herb.IsHidden)
        {
            herb.Go.Destroy();
            return;
        }
        // Comes before the library test, so the herb wilts even when effect and sound cannot be
        // had.
        herb.Go.Add<QelGatherWilt>();
        if (QelGatherLibrary.Loaded is not { } library) return;
        Flash(library.pluckFx, herb.Go.Position + Vector3.Up * 0.25f, seconds: 3);
        PlayAt(QelGatherLibrary.Any(library.pluckSounds), herb.Go.Position, 0.8f);
    }

    void DropFruit(NodeView tree)
    {
        // The tree itself is not touched here; a look without a fruit template drops nothing.
        if (tree.IsHidden || QelGatherLibrary.Loaded is not { } library || library.FruitPickup(tree.Look.Fam) is not { } template) return;
        for (var i = 0; i < FallingFruits; i++)
        {
            var fruit = template.Make(CrownOf(tree) + Scattered(1.4f), Chance.Rotation, Root);
            fruit.LocalScale = Vector3.One * FruitPickupScale;
            // The foot of the tree serves as the floor for its fruit, so no ground is searched
            // for.
            fruit.Add<QelGatherFall>(fall => fall.floorY = tree.Go.Position.Y);
        }
        PlayAt(QelGatherLibrary.Any(library.shakeSounds), tree.Center, 0.45f);
    }

    void Flash(Template? effect, Vector3 place, float seconds, float scale = 1)
    {
        // Without a Root or an effect nothing is made, so callers may pass a missing effect.
        if (Root is null || effect?.Make(place, Quaternion.Identity, Root) is not { } made) return;
        made.LocalScale = Vector3.One * scale;
        made.DestroyAfter(seconds);
    }

    /// <summary>
    /// Grows with the tree: at a height scale of 2 the crown is 5.2 m above the foot.
    /// </summary>
    static Vector3 CrownOf(NodeView tree) => tree.Go.Position + Vector3.Up * (FruitDropHeight * tree.Go.LocalScale.Y);

    static Vector3 Scattered(float radius)
    {
        var spot = Chance.InsideCircle * radius;
        // The circle's Y becomes Z, so the scatter is level and the fruits start at one height.
        return new(spot.X, 0, spot.Y);
    }
}
