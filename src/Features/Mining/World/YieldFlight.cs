/*
 * Shows a result as pieces that fly to the player. The public Fly picks gems or harvest by the
 * kind of the result or of its node; FlyGems and FlyHarvest describe the pieces as a lazy sequence
 * of Find, and the private Fly makes the objects while it runs through that sequence. Without a
 * player, a scene root or the library in question, nothing flies.
 */
using static Qel.QelMineNet;
using static Qel.QelMineWorld;

namespace Qel;

/// <summary>The yield of a node, which flies from there to the player, one piece after the other.</summary>
sealed class YieldFlight(MineScene scene)
{
    /// <summary>
    /// These limits hold for one entry of the result's items, not for the whole: two entries of 10
    /// gems give 12 pieces.
    /// </summary>
    const int MostGems = 6, MostHarvest = 5;
    const float BetweenFinds = 0.12f, GemFlySeconds = 0.85f, GemPop = 1.6f, BunchPickupScale = 1.4f;

    /// <summary>One piece of the yield in the air.</summary>
    sealed record Find(Template Model, Vector3 From, float Scale, float Pop, SoundClip? Sound, Template? Sparkle, float SparkleScale);

    /// <summary>
    /// Null for a tid below 1 and for one that no family lists; the callers then fall back on a
    /// palette or on the node.
    /// </summary>
    static Family? FamilyOfTid(int tid) => tid < 1 ? null : Families.Values.FirstOrDefault(family => family.tids.Contains(tid));

    public void Fly(Result result)
    {
        var node = Nodes.GetValueOrDefault(result.node);
        // The node may be unknown here, so the result's kind alone is enough; a known node can
        // also decide when the kind says nothing.
        var isTree = result.kind == "tree" || node is { IsTree: true };
        if (isTree || result.kind == "herb" || node is { IsHerb: true }) FlyHarvest(result, node, isTree);
        else FlyGems(result, node);
    }

    void FlyGems(Result result, NodeDef? node)
    {
        if (QelMineLibrary.Loaded is not { } library || QelSafeClient.Player is not { } player) return;
        // The sum is null without a node, and then the player's own position is taken, without the
        // 0.8 of height.
        var start = node?.pos + Vector3.Up * 0.8f ?? player.Position;
        Fly(result.items.SelectMany(Gems));

        IEnumerable<Find> Gems((int tid, int count) item)
        {
            if (library.Gem(FamilyOfTid(item.tid)?.palette ?? 0) is not { } gem) yield break;
            var (scale, sparkle) = item.tid == result.rare ? (2.2f, library.fxSparkle) : (1.6f, null);
            for (var i = 0; i < Math.Min(item.count, MostGems); i++)
                yield return new(gem, start, scale, GemPop, QelMineLibrary.Any(library.pickups), sparkle, 1);
        }
    }

    void FlyHarvest(Result result, NodeDef? node, bool isTree)
    {
        if (QelGatherLibrary.Loaded is not { } library || QelSafeClient.Player is not { } player) return;
        // Fruit starts at a height that grows with the tree, where a scale below 0.6 counts as
        // 0.6; a herb's yield starts 0.35 above its node.
        var start = node is null ? player.Position
            : node.pos + Vector3.Up * (isTree ? TreeScaleMul * FruitDropHeight * MathF.Max(node.scale, 0.6f) : 0.35f);
        Fly(result.items.SelectMany(Harvest));

        IEnumerable<Find> Harvest((int tid, int count) item)
        {
            var family = FamilyOfTid(item.tid);
            // A tid without a family borrows the node's key, and isTree then decides between fruit
            // and bunch. An item without a model is passed over, while the others still fly.
            var (key, isFruit) = family is null ? (node?.fam ?? "", isTree) : (family.key, family.kind == "fruit");
            if ((isFruit ? library.FruitPickup(key) : library.Bunch(key)) is not { } model) yield break;
            var isRare = item.tid == result.rare;
            // Sacred is the second tid in a herb family's list, so the order of tids matters here.
            var isSacred = family?.kind == "herb" && Array.IndexOf(family.tids, item.tid) == 1;
            // A rare bunch comes to 1.4 * 1.3 = 1.82.
            var scale = (isFruit ? FruitPickupScale : BunchPickupScale) * (isRare ? 1.3f : 1);
            for (var i = 0; i < Math.Min(item.count, MostHarvest); i++)
                yield return new(model, start + NodeBlows.Scattered(isTree ? 1 : 0.2f), scale, isTree ? 0.4f : GemPop,
                    QelGatherLibrary.Any(library.pickupSounds), isRare || isSacred ? library.sacredFx : null, 0.5f);
        }
    }

    void Fly(IEnumerable<Find> finds)
    {
        if (scene.Root is null || QelSafeClient.Player?.SceneObject is not { } body) return;
        // The turn runs on across all items: after six gems with delays of 0 to 0.6 seconds, the
        // next item's first piece waits 0.72.
        foreach (var (turn, find) in finds.Index())
        {
            var piece = find.Model.Make(find.From, Quaternion.About(Vector3.Up, Chance.Range(0f, 360f)), scene.Root);
            piece.LocalScale = Vector3.One * find.Scale;
            piece.AddFx(find.Sparkle, find.SparkleScale);
            piece.Add<QelMineGemFly>(flight =>
            {
                flight.target = body;
                flight.delay = turn * BetweenFinds;
                flight.pop = find.Pop;
                flight.seconds = GemFlySeconds;
                flight.clip = find.Sound;
            });
        }
    }
}
