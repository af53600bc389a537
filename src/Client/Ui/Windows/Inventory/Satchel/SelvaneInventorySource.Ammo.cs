/*
 * Tells which ammunition is loaded, explains why some cannot be, and loads or unloads it. Loading
 * goes through the ordinary use of an item, which toggles, so SetAmmoLoaded first compares the
 * wish with LoadedAmmoTemplate.
 */
using System.Globalization;
using Selvane;
using static Qel.InvResult;

namespace Qel;

// Loading and unloading ammunition.
public sealed partial class SelvaneInventorySource
{
    public int LoadedAmmoTemplate => Inventory.Instance?.equippedAmmo is { templateId: >= 1 } ammo ? ammo.templateId : -1;

    public static bool IsAmmo(InvItem? item) => ItemProjection.IsOfType(item?.itemType, "Ammo");

    public string? AmmoRefusal(InvItem? ammo)
    {
        if (Inventory.Instance is not { } inventory || !IsAmmo(ammo)) return null;
        // Ammunition carries the number of its kind in equipSlot. Without a positive number there
        // is nothing to compare, and no refusal is given.
        if (!int.TryParse(ammo!.equipSlot, CultureInfo.InvariantCulture, out var kind) || kind <= 0) return null;

        var fired = inventory.equippedItems.Values.Select(static worn => worn.ammoType).Where(static one => one >= 1).ToList();
        if (fired.Contains(kind)) return null;
        return fired.Count > 0 ? "Your weapon takes a different ammunition." : "Nothing you wield fires these. Equip a bow first, then load.";
    }

    /// <summary>The server has one request for both: using ammunition loads it, or unloads it when it is loaded.</summary>
    public InvResult SetAmmoLoaded(int templateId, bool load)
    {
        if (Inventory.Instance is not { } inventory) return NotConnected;
        if (templateId < 1) return InvalidSource;
        // Using a stack that is already loaded would unload it, so a wish that is already met
        // stops here. With 12 loaded, loading 12 or unloading 7 gives InvalidTarget.
        if (load == (LoadedAmmoTemplate == templateId)) return InvalidTarget;
        return inventory.GetInventoryItem(templateId) is { } stack ? Activate(stack) : InvalidSource;
    }
}
