using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>Facts about plants, for herbarium, mortar and cauldron.</summary>
static class Garden
{
    const string ArtClass = "rs__art--";

    /// <summary>The plants that have a painting in the style sheet.</summary>
    static readonly string[] knownArt = ["tulsi", "babuna", "shata", "rishi", "jivanti", "brahmi", "apple", "pear", "cherry", "plum"];

    static readonly Colour plainPlant = new(0.78f, 0.66f, 0.42f, 1);

    public static bool IsHerb(AlchemyPlant plant) => plant.kind == "herb";

    public static bool IsFruit(AlchemyPlant plant) => plant.kind == "fruit";

    public static bool IsInBloom(AlchemyPlant plant) =>
        IsHerb(plant) && Alchemy?.Bloom is { Length: > 0 } bloom && plant.maps.Contains(bloom);

    public static AlchemyPlant? PlantOf(string key) => key.Length == 0 ? null : Alchemy?.Plants.Find(plant => plant.key == key);

    public static Colour PlantTint(AlchemyPlant plant) => ResourcesPart.TintOf(plant.tint, plainPlant);

    public static string RareName(AlchemyPlant? plant) =>
        ItemNames.Of(plant?.rareTid ?? 0) is { Length: > 0 } name ? name : $"Golden {plant?.name ?? "fruit"}";

    public static void PlantArt(Element picture, AlchemyPlant? plant) => ItemOrPlant(picture, 0, plant);

    /// <summary>An item's icon, and while there is none the plant's painting. A plant without a painting shows as its fresh item.</summary>
    public static void ItemOrPlant(Element picture, int tid, AlchemyPlant? plant)
    {
        var painting = plant is not null && knownArt.Contains(plant.key) ? plant.key : null;
        ResourcesPart.SetVariant(picture, ArtClass, painting);
        if (painting is not null) ResourcesPart.SetIcon(picture, tid, ArtClass + painting);
        else ResourcesPart.SetIcon(picture, tid > 0 ? tid : plant?.freshTid ?? 0);
    }

    /// <summary>"A", "A and B", "A, B and 2 more"; those where it is the main plant first.</summary>
    public static string MapList(AlchemyPlant? plant) =>
        (plant?.mainIn.Concat(plant.maps) ?? []).Where(static map => map.Length > 0).Distinct().ToArray() switch
        {
            [] => "the maps",
            [var only] => only,
            [var first, var second] => $"{first} and {second}",
            [var first, var second, .. var more] => $"{first}, {second} and {more.Length} more",
        };

    /// <summary>Shows a page's body, or in its place why it has none.</summary>
    /// <param name="what">The page's name.</param>
    public static void PaintVeil(Element page, string veil, string body, string what)
    {
        var (title, line) = Alchemy switch
        {
            null => ($"{what} OPENS SOON",
                "Herbs and fruit trees are coming to the maps. Pick them, grind them at the Mortar and brew at the Cauldron."),
            { Ready: false } => ("ASKING THE GARDENS", "The herbs and the cauldron answer in a moment."),
            _ => ($"{what} IS RESTING", "Alchemy is switched off for a while. Come back soon."),
        };
        ResourcesPart.PaintVeil(page, veil, LiveAlchemy is null, title, line);
        ResourcesPart.SetShown(page, body, LiveAlchemy is not null);
    }
}
