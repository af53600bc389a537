using Qel;

namespace Selvane;

// A worn weapon skin is shown in place of the weapon in its hand.
public sealed partial class SelvaneMobAppearance
{
    public const string WeaponSkinPrefix = "Weapon Skin";

    /// <summary>The display in each skin slot, also where it is not attached because it is not worn.</summary>
    readonly Dictionary<string, string> skinDisplayIds = [];

    /// <summary>Which skins were worn when they were last looked at.</summary>
    string? skinSig;
    bool reseatingSkins;

    static bool IsSkinSlot(string slot) => slot.StartsWith(WeaponSkinPrefix, StringComparison.Ordinal);

    IEnumerable<ActiveEquipmentDisplay> Skins => activeEquipDisplays.Where(slot => IsSkinSlot(slot.Key)).SelectMany(slot => slot.Value);

    /// <summary>Remembers what a skin slot holds; false when that is not to be attached.</summary>
    bool NoteSkin(string property, string? displayId)
    {
        if (string.IsNullOrEmpty(displayId)) skinDisplayIds.Remove(property);
        else skinDisplayIds[property] = displayId;
        return QelSkinWear.ShouldAttach(this, displayId);
    }

    void HandleSkinWear(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        try
        {
            // The player's own skins are all attached already.
            if (!QelSkinWear.IsLocalLook(this)) AttachSkinsAnew(skinDisplayIds.Keys);
            ApplyWeaponSkinOverride();
        }
        catch (Exception failure)
        {
            Log.Warning("[QEL-SKIN] skin wear refresh failed", failure, this);
        }
    }

    /// <summary>Shows the skins that are worn, and the weapons that no worn skin covers.</summary>
    public void ApplyWeaponSkinOverride()
    {
        if (activeEquipDisplays.Count == 0) return;
        var before = skinSig;
        skinSig = QelSkinWear.SignatureFor(this);
        if (before is not null && before != skinSig) ReseatWeaponSkins();

        var skins = Attached(Skins).ToList();
        foreach (var skin in skins) skin.attachedObject!.Active = QelSkinWear.IsWornDisplay(this, skin.equipDisplay);
        foreach (var shown in Attached(AllShown).Except(skins))
        {
            var covered = skins.Exists(skin => skin.attachedObject!.Active && skin.socket == shown.socket);
            shown.attachedObject!.Active = !covered && !costumeHidden.Contains(shown.attachedObject);
        }
    }

    /// <summary>Other skins are worn now, so those that can be in either hand may have to change hands.</summary>
    void ReseatWeaponSkins() => AttachSkinsAnew(
        from slot in activeEquipDisplays
        where IsSkinSlot(slot.Key) && slot.Value.Exists(skin => !skin.equipDisplay.isOverrideSlot())
        select slot.Key);

    void AttachSkinsAnew(IEnumerable<string> properties)
    {
        if (reseatingSkins) return;
        reseatingSkins = true;
        try
        {
            foreach (var property in properties.ToList()) UpdateEquipDisplay(property, skinDisplayIds.GetValueOrDefault(property));
        }
        finally
        {
            reseatingSkins = false;
        }
    }

    string? SkinFirstHand(EquipmentDisplay display, GenderDef variant) => QelSkinWear.HandsFor(this, display).Find(variant.slot.Contains);

    /// <summary>A dagger's skin can be worn in both hands at once.</summary>
    string? SkinSecondHand(EquipmentDisplay display, string slot)
    {
        if (!IsSkinSlot(slot) || display.isOverrideSlot() || QelSkinWear.HandsFor(this, display) is not [_, var second]) return null;
        return VariantOf(display)?.slot.Contains(second) is true ? second : null;
    }
}
