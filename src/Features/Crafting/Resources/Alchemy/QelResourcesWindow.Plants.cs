namespace Qel;

// What the herbarium, the mortar and the cauldron all know of a plant.
public sealed partial class QelResourcesWindow
{
    const string ArtClass = "rs__art--";

    /// <summary>The plants that have a painting in the style sheet.</summary>
    static readonly string[] knownArt = ["tulsi", "babuna", "shata", "rishi", "jivanti", "brahmi", "apple", "pear", "cherry", "plum"];

    static readonly Colour plainPlant = new(0.78f, 0.66f, 0.42f, 1);

    static bool IsHerb(AlchemyPlant plant) => plant.kind == "herb";

    static bool IsFruit(AlchemyPlant plant) => plant.kind == "fruit";

    static bool IsInBloom(AlchemyPlant plant) => IsHerb(plant) && Alchemy?.Bloom is { Length: > 0 } bloom && plant.maps.Contains(bloom);

    static AlchemyPlant? PlantOf(string key) => key.Length == 0 ? null : Alchemy?.Plants.Find(plant => plant.key == key);

    static Colour PlantTint(AlchemyPlant plant) => TintOf(plant.tint, plainPlant);

    static string RareName(AlchemyPlant? plant) =>
        ItemNames.Of(plant?.rareTid ?? 0) is { Length: > 0 } name ? name : $"Golden {plant?.name ?? "fruit"}";

    static void PlantArt(Element picture, AlchemyPlant? plant) => ItemOrPlant(picture, 0, plant);

    /// <summary>An item's icon, and while there is none the plant's painting. A plant without a painting shows as its fresh item.</summary>
    static void ItemOrPlant(Element picture, int tid, AlchemyPlant? plant)
    {
        var painting = plant is not null && knownArt.Contains(plant.key) ? plant.key : null;
        SetVariant(picture, ArtClass, painting);
        if (painting is not null) SetIcon(picture, tid, ArtClass + painting);
        else SetIcon(picture, tid > 0 ? tid : plant?.freshTid ?? 0);
    }
}
