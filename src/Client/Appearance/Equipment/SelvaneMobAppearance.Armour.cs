using Brightfen;

namespace Selvane;

// Armour that is worn in place of the body's own parts.
public sealed partial class SelvaneMobAppearance
{
    ActiveEquipmentDisplay ActivateModularArmor(EquipmentDisplay display, string wornIn)
    {
        if (display.morphTextAsset is { } shapes) Get<MorphShapesManager>()?.ImportMorphFromTextAsset(shapes);
        var slot = display.SlotWhenWornIn(wornIn);
        var shown = new ActiveEquipmentDisplay(display, slot) { socket = slot };
        RefreshIds(OwnNode);
        if (FindDeepChild(display.modelName) is { } piece)
        {
            piece.Active = true;
            ShowItemEffects(piece, slot);
        }
        if (Body is not { } body || !Covers(display)) return shown;
        if (body.modularBonedModelSwapping)
        {
            foreach (var variant in VariantsOf(display))
            {
                DestroyChildren(variant.disableGearParts);
                foreach (var part in variant.GearParts.OfType<SceneObject>()) body.SwapSkinnedmeshRenderer(part, 0);
            }
            return shown;
        }
        HideBodyIn(slot, body);
        handleBodyDisables(display, body, slot);
        handleBodyEnable(shown, body);
        shown.coversHead = true;
        handleHairDisables(display, body);
        foreach (var variant in VariantsOf(display))
        {
            Switch(Children(variant.Hides), on: false);
            foreach (var child in Children(variant.Shows))
            {
                child.Active = true;
                ShowItemEffects(child, wornIn);
            }
        }
        return shown;
    }

    void DeactivateModularArmor(ActiveEquipmentDisplay shown)
    {
        var display = shown.equipDisplay;
        if (display.morphTextAsset is { } shapes) Get<MorphShapesManager>()?.ParseAndResetBlendShapes(shapes);
        RefreshIds(OwnNode);
        FindDeepChild(display.modelName)?.Active = false;
        if (Body is not { } body) return;
        if (body.modularBonedModelSwapping)
        {
            foreach (var variant in VariantsOf(display)) DestroyChildren(variant.GearParts);
            return;
        }
        foreach (var variant in VariantsOf(display))
        {
            Switch(Children(variant.Shows), on: false);
            Switch(Children(variant.Hides), on: true);
        }
        // A costume and the armour below it cover the same slot: the body comes back with the last of them.
        if (!AllShown.Any(other => other.slot == shown.slot && Covers(other.equipDisplay))) ShowBodyIn(shown.slot, body);
        handleBodyReenable(shown, body);
        handleHairEnables(shown, body);
    }

    /// <summary>Whether a display is armour that has anything to put in the place of this body's parts.</summary>
    bool Covers(EquipmentDisplay display) => display.equipDisplayType == EquipDisplayType.ModularArmor
        && (FindDeepChild(display.modelName) is not null || VariantsOf(display).Any(variant => !variant.IsEmpty));

    IEnumerable<DisplayVariant> VariantsOf(EquipmentDisplay display) => display.VariantsFor(race, aspect, gender);

    IEnumerable<SceneObject> Children(IEnumerable<string> names) => names.Select(FindDeepChild).OfType<SceneObject>();

    /// <summary>At once: when armour is put on again in the same frame, its old copy must not be found instead of the new one.</summary>
    void DestroyChildren(List<SceneObject?> namedLike)
    {
        foreach (var child in Children(DisplayVariant.NamesOf(namedLike))) child.DestroyNow();
    }

    static void Switch(IEnumerable<SceneObject?>? parts, bool on)
    {
        foreach (var part in parts ?? []) part.Live()?.Active = on;
    }
}
