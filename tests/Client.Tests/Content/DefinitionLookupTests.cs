/*
 * Checks the answers that game code gets from the definition cache: items already held, stats for
 * display and ids that are unknown. Run starts a game without a screen, creates the network helper
 * and then the cache, and hands the cache to the test. Definitions are saved directly, so no
 * server takes part.
 */
using Selvane;

namespace Tests.Contents;

/// <summary>What the rest of the game makes of definitions.</summary>
public class DefinitionLookupTests
{
    static void Run(Action<SelvanePrefabManager> body) => Play(async game =>
    {
        // The object is not kept because it is reached through SelvaneNetworkHelper.Instance,
        // where requests for missing definitions queue up.
        _ = new SelvaneNetworkHelper(new SelvaneWorldManager());
        var cache = new SceneObject("Definitions").Add<SelvanePrefabManager>();
        await game.Frames(2);
        body(cache);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    [Fact]
    public void Worn_things_stay_worn_when_their_definition_changes() => Run(cache =>
    {
        cache.SaveItem(new() { templateId = 1, name = "Reedcutter", durability = 40 });
        var sword = cache.LoadItem("Reedcutter")!;
        Assert.Equal((40, 40), (sword.durability, sword.maxDurability));
        sword.durability = 10;
        cache.SaveItem(new() { templateId = 1, name = "Reedcutter", durability = 50, itemEffectNames = ["muscle"] });
        // Loading by the item itself refreshes that same object. The wear of 10 stays, while the
        // maximum follows the new definition from 40 to 50.
        Assert.Same(sword, cache.LoadItem(sword));
        Assert.Equal((10, 50), (sword.durability, sword.maxDurability));
        Assert.Equal(["muscle"], sword.itemEffectNames);
        Assert.Null(cache.LoadItem("reedcutter"));
    });

    [Theory]
    [InlineData(1234, 2, 12.34f)]
    [InlineData(125, 1, 12.5f)]
    [InlineData(-7, 0, -7)]
    public void A_stat_is_shown_with_its_decimals(int stored, int decimals, float shown) => Run(cache =>
    {
        cache.SaveStat(StatProfileData.Read(new(new() { ["id"] = 1, ["name"] = "nerve", ["prec"] = decimals, ["date"] = 0L })));
        // The stored number is divided by ten to the power of prec: 1234 with 2 becomes 12.34. A
        // stat without a definition, such as "luck", comes back unchanged.
        Assert.Equal(shown, cache.GetStatValueWithPrecision("nerve", stored));
        Assert.Equal(stored, cache.GetStatValueWithPrecision("luck", stored));
    });

    [Fact]
    public void What_is_not_known_is_asked_for_only_where_it_may_still_come() => Run(cache =>
    {
        var network = SelvaneNetworkHelper.Instance!;
        var before = network.GetPrefabQueueSize();
        Assert.Null(cache.LoadItem(7));
        Assert.Null(cache.LoadItem(0));
        Assert.Single(Log.Recent, line => line.Text.Contains("Storage doesn't contain item definition id="));
        // A missing item is reported in the log and not requested, whereas three lookups of a
        // missing faction add a single request.
        Assert.Equal(before, network.GetPrefabQueueSize());
        // A window that asks in every frame.
        for (var i = 0; i < 3; i++) Assert.Null(cache.LoadFactionData(9));
        Assert.Equal(before + 1, network.GetPrefabQueueSize());
    });
}
