using Selvane;

namespace Qel;

/// <summary>Shows items in wells: an icon within an element that takes the plate of the item's rarity.</summary>
public static class Wells
{
    /// <summary>Shows an item in its well. Without one the well is empty.</summary>
    public static void Fill(Element icon, SelvaneInventoryItem? item) =>
        Fill(icon, item?.quality, item is null ? null : () => item.Icon);

    public static void Fill(Element icon, int? quality, Func<Picture?>? picture)
    {
        if (picture is null) LateIcon.Clear(icon);
        else LateIcon.Show(icon, picture);
        var well = icon.Parent!;
        var plate = quality is { } known ? $"k-cell--{Rarity.OfQuality(known)}" : null;
        if (Equals(well.UserData, plate)) return;
        if (well.UserData is string old) well.Classes.Remove(old);
        if (plate is not null) well.Classes.Add(plate);
        well.UserData = plate;
    }
}
