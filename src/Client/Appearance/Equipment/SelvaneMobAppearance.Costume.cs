/*
 * Works out what the armour slots show, hides whatever of it the costume does not show itself, and
 * shows it again once the costume slot is empty. UpdateEquipDisplay runs this after changing a
 * slot, so each pass starts from activeEquipDisplays as it then stands. Only costumeHidden lasts
 * between passes; ApplyWeaponSkinOverride reads it to keep covered objects hidden.
 */
namespace Selvane;

// A costume hides the armour below it.
public sealed partial class SelvaneMobAppearance
{
    public const string CostumeSlotName = "Costume";
    public static readonly IReadOnlyList<string> CostumeCoveredSlots = ["Armor", "Pants", "Gloves", "Boots"];

    /// <summary>Parts that the costume has hidden, and gives back when it goes. Those hidden before it came are not among them.</summary>
    readonly List<SceneObject> costumeHidden = [];

    void ApplyCostumeMode()
    {
        HashSet<SceneObject> covered = [], disabled = [];
        foreach (var armour in CostumeCoveredSlots.SelectMany(ShownIn)) CollectDisplayParts(armour, covered, disabled);
        if (ShownIn(CostumeSlotName) is { Count: > 0 } costume)
        {
            HashSet<SceneObject> itsOwn = [];
            // The second set is covered, so parts that the costume's variants hide go too, even
            // where no armour shows them.
            foreach (var piece in costume) CollectDisplayParts(piece, itsOwn, covered);
            covered.ExceptWith(itsOwn);
            foreach (var part in covered.Where(part => part is { Destroyed: false, Active: true }))
            {
                part.Active = false;
                if (!costumeHidden.Contains(part)) costumeHidden.Add(part);
            }
            // Forgotten without being shown, so armour taken off under the costume does not return
            // with the rest.
            costumeHidden.RemoveAll(part => part.Destroyed || !covered.Contains(part));
        }
        else if (costumeHidden.Count > 0)
        {
            // Parts that the armour itself hides stay off.
            Switch(costumeHidden.Except(disabled), on: true);
            costumeHidden.Clear();
            Switch(disabled, on: false);
        }
    }

    /// <summary>Adds what a display shows to one set, and what it hides to the other.</summary>
    void CollectDisplayParts(ActiveEquipmentDisplay record, HashSet<SceneObject> shown, HashSet<SceneObject> disabled)
    {
        var display = record.equipDisplay;
        if (record.attachedObject.Live() is { } attached) shown.Add(attached);
        if (display.equipDisplayType is EquipDisplayType.ActivatedModel or EquipDisplayType.ModularArmor)
            AddCostumeParts([display.modelName], shown);
        if (display.equipDisplayType != EquipDisplayType.ModularArmor) return;
        foreach (var variant in VariantsOf(display))
        {
            AddCostumeParts(variant.Shows, shown);
            AddCostumeParts(variant.Hides, disabled);
        }
    }

    /// <summary>
    /// The root is left out, since switching it off would hide the whole character.
    /// </summary>
    void AddCostumeParts(IEnumerable<string> names, HashSet<SceneObject> parts) =>
        parts.UnionWith(Children(names).Where(child => child != Object));
}
