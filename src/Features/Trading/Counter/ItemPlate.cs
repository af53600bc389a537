using Selvane;

namespace Qel;

/// <summary>An item's picture on the plate of its rarity, as every tile, line and cell shows it.</summary>
static class ItemPlate
{
    /// <param name="icon">Stands in for the item's own, for a ware of which only a listing is known.</param>
    public static void Show(Element plate, Element picture, SelvaneInventoryItem? item, Picture? icon = null)
    {
        ShowRarity(plate, item);
        if (item is null && icon is null) LateIcon.Clear(picture);
        else LateIcon.Show(picture, () => item?.Icon ?? icon);
    }

    /// <summary>For a plate whose first child is the picture.</summary>
    public static void Show(Element plate, SelvaneInventoryItem? item, Picture? icon = null) => Show(plate, plate.Children[0], item, icon);

    /// <summary>The plate alone, for whoever sets the picture in another way.</summary>
    public static void ShowRarity(Element plate, SelvaneInventoryItem? item)
    {
        var rarity = item is null ? -1 : Rarity.OfQuality(item.quality);
        if (plate.UserData is int shown && shown == rarity) return;
        for (var one = 0; one < Rarity.Count; one++) plate.Classes.Set($"k-cell--{one}", one == rarity);
        plate.UserData = rarity;
    }
}
