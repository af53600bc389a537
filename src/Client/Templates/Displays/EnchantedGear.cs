using Selvane;

namespace Qel;

/// <summary>Models that show how far their item is enchanted, and its gems. They take the place of the plain gear of the same name.</summary>
static class EnchantedGear
{
    const int HighestLevel = 20, LevelsOfAGlow = 3, Glows = 3;
    static readonly List<int> gems = [7030, 7031, 20021, 20022];

    [Template("Enchanted/Sword")]
    static void Sword(SceneObject root)
    {
        Resources.Load<Template>("Gear/Sword")!.Fill(root);
        var glows = Enumerable.Range(1, Glows).Select(rank => Asleep(root, $"Enchant{rank}")).ToArray();
        root.Add<SelvaneItemVFX>(effects =>
        {
            effects.enchantsObject = [.. Enumerable.Range(0, HighestLevel).Select(level => glows[Math.Min(level / LevelsOfAGlow, Glows - 1)])];
            effects.socketEffects = [new() { items = gems, effectPrefab = Resources.Load<Template>("Effects/Gem") }];
        });
    }

    static SceneObject Asleep(SceneObject root, string effect)
    {
        var part = root.Child(effect);
        part.Active = false;
        Resources.Load<Template>("Effects/" + effect)!.Fill(part);
        return part;
    }
}
