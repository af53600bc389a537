using Brightfen.Selvane;

namespace Selvane;

// Which of the body's own parts are hidden below what it wears.
public sealed partial class SelvaneMobAppearance
{
    ModularCustomizationManager? Body => Get<ModularCustomizationManager>();

    /// <summary>The parts that belong to a slot, each with those that are shown instead where the body has none.</summary>
    static IEnumerable<(List<SceneObject>? Parts, List<SceneObject>? Otherwise)> RegionsOf(string slot, ModularCustomizationManager body)
    {
        if (slot == body.handsSlot) yield return (body.ActiveHands, null);
        if (slot == body.torsoSlot) yield return (body.ActiveTorso, null);
        if (slot == body.upperarmSlot) yield return (body.ActiveUpperArms, null);
        if (slot == body.lowerarmSlot) yield return (body.ActiveLowerArms, null);
        if (slot == body.headSlot) yield return (body.ActiveHead, null);
        if (slot == body.hipSlot) yield return (body.ActiveHips, null);
        if (slot == body.lowerlegSlot) yield return (body.ActiveLowerLegs, body.ActiveFeet);
        if (slot == body.feetSlot) yield return (body.ActiveFeet, body.ActiveLowerLegs);
    }

    /// <summary>The visible pieces of a slot: the armour or costume worn there, else the body's own clothes.</summary>
    public IEnumerable<SceneObject> PiecesShownIn(string slot)
    {
        HashSet<SceneObject> pieces = [];
        foreach (var shown in AllShown.Where(shown => shown.slot == slot)) CollectDisplayParts(shown, pieces, []);
        if (Body is { } body) pieces.UnionWith(RegionsOf(slot, body).SelectMany(region => region.Parts ?? []));
        return pieces.Where(piece => piece is { Destroyed: false, Active: true });
    }

    static void HideBodyIn(string slot, ModularCustomizationManager body)
    {
        foreach (var (parts, _) in RegionsOf(slot, body)) Switch(parts, on: false);
    }

    static void ShowBodyIn(string slot, ModularCustomizationManager body)
    {
        foreach (var (parts, otherwise) in RegionsOf(slot, body)) Switch(parts is { Count: > 0 } ? parts : otherwise, on: true);
    }

    /// <summary>Hair, beard or eyebrows were changed: the new ones go below the hats and hoods that are worn.</summary>
    public void KeepHeadCovered()
    {
        if (Body is not { } body) return;
        foreach (var shown in AllShown.Where(shown => shown.coversHead)) handleHairDisables(shown.equipDisplay, body);
    }

    static void handleHairDisables(EquipmentDisplay display, ModularCustomizationManager body) =>
        Switch(HeadParts(display.headDisables, body), on: false);

    static void handleHairEnables(ActiveEquipmentDisplay shown, ModularCustomizationManager body) =>
        Switch(HeadParts(shown.equipDisplay.headDisables, body), on: true);

    static SceneObject?[] HeadParts(HeadDisables which, ModularCustomizationManager body) => which switch
    {
        HeadDisables.Hair => [body.ActiveHair],
        HeadDisables.Eyebrows => [body.ActiveEyebrow],
        HeadDisables.Beard => [body.ActiveBeard],
        HeadDisables.HairEyebrows => [body.ActiveHair, body.ActiveEyebrow],
        HeadDisables.HairBeard => [body.ActiveHair, body.ActiveBeard],
        HeadDisables.BeardEyebrows => [body.ActiveEyebrow, body.ActiveBeard],
        HeadDisables.HairEyebrowsBeard => [body.ActiveHair, body.ActiveEyebrow, body.ActiveBeard],
        _ => [],
    };

    /// <summary>Only what is worn on the arms hides more than its own slot.</summary>
    static void handleBodyDisables(EquipmentDisplay display, ModularCustomizationManager body, string slot)
    {
        if (slot == body.upperarmSlot) Switch(BodyParts(display.bodyPartDisables, body), on: false);
        if (slot == body.lowerarmSlot && display.bodyPartDisables == BodyPartDisables.LowerArms) Switch(body.ActiveLowerArms, on: false);
    }

    static void handleBodyEnable(ActiveEquipmentDisplay shown, ModularCustomizationManager body) =>
        Switch(BodyParts(shown.equipDisplay.bodyPartEnables, body), on: true);

    static void handleBodyReenable(ActiveEquipmentDisplay shown, ModularCustomizationManager body) =>
        Switch(BodyParts(shown.equipDisplay.bodyPartDisables, body), on: true);

    /// <summary>The lower arms alone are not among them: they come back with their own slot.</summary>
    static List<SceneObject>? BodyParts(BodyPartDisables which, ModularCustomizationManager body) => which switch
    {
        BodyPartDisables.UpperArms => body.ActiveUpperArms,
        BodyPartDisables.UpperAndLowerArms => [.. body.ActiveUpperArms ?? [], .. body.ActiveLowerArms ?? []],
        BodyPartDisables.Hands => body.ActiveHands,
        BodyPartDisables.Torso => body.ActiveTorso,
        BodyPartDisables.Hips => body.ActiveHips,
        BodyPartDisables.LowerLegs => body.ActiveLowerLegs,
        BodyPartDisables.Head => body.ActiveHead,
        BodyPartDisables.Feet => body.ActiveFeet,
        _ => [],
    };
}
