/*
 * Builds the templates under "Displays/" by adding EquipmentDisplay components to the root.
 * Armour, Shown and Wig go through Child and name a model by its apparel, while Attached loads a
 * separate gear template for a socket. Armour also names the slot it takes, in the words that
 * PlayerBodies.Dress gives the body's regions.
 */
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>How armour, costumes and wigs are shown.</summary>
static class ArmourDisplays
{
    /// <summary>
    /// The slot decides which regions are covered: "Armor" stands for the torso and upper arms,
    /// "Pants" for hips and lower legs, "Gloves" for hands and lower arms, "Boots" for the feet.
    /// </summary>
    [Template("Displays/WatchCuirass")] static void WatchCuirass(SceneObject root) => Armour(root, "WatchCuirass", "Armor");
    [Template("Displays/FerrymanTunic")] static void FerrymanTunic(SceneObject root) => Armour(root, "FerrymanTunic", "Armor");
    [Template("Displays/WatchSkirt")] static void WatchSkirt(SceneObject root) => Armour(root, "WatchSkirt", "Pants");
    [Template("Displays/MarshTrousers")] static void MarshTrousers(SceneObject root) => Armour(root, "MarshTrousers", "Pants");
    [Template("Displays/TravellerGloves")] static void TravellerGloves(SceneObject root) => Armour(root, "TravellerGloves", "Gloves");
    [Template("Displays/RoadBoots")] static void RoadBoots(SceneObject root) => Armour(root, "RoadBoots", "Boots");

    /// <summary>
    /// Helm and turban both ask for the hair to be hidden; wings use the same path but hide nothing
    /// on the head.
    /// </summary>
    [Template("Displays/WatchHelm")] static void WatchHelm(SceneObject root) => Attached(root, "Helm", "Helmet", HeadDisables.Hair);
    [Template("Displays/Turban")] static void Turban(SceneObject root) => Attached(root, "Hat", "Helmet", HeadDisables.Hair);
    [Template("Displays/Wings")] static void Wings(SceneObject root) => Attached(root, "Wings", "Wings", HeadDisables.None);

    /// <summary>
    /// A cloak sets no slot of its own, so it takes the place of no armour here.
    /// </summary>
    [Template("Displays/WatchCloak")] static void WatchCloak(SceneObject root) => Shown(root, "WatchCloak");
    [Template("Displays/MoonlitPlait")] static void MoonlitPlait(SceneObject root) => Wig(root, "MoonlitPlait");
    [Template("Displays/HermitCoils")] static void HermitCoils(SceneObject root) => Wig(root, "HermitCoils");

    /// <summary>A costume has a piece for each slot that it covers, so that it also hides the body's own clothes there.</summary>
    [Template("Displays/FestivalDress")]
    static void FestivalDress(SceneObject root)
    {
        // Each call adds another display to the same root. Together the four slots cover every
        // region from the shoulders down.
        Armour(root, "FestivalCoat", "Armor");
        Armour(root, "FestivalRobe", "Pants");
        Armour(root, "FestivalGloves", "Gloves");
        Armour(root, "FestivalShoes", "Boots");
    }

    /// <summary>
    /// Child has already added the display and returns it, so the slot is set afterwards.
    /// </summary>
    static void Armour(SceneObject root, string apparel, string slot) => Child(root, apparel, EquipDisplayType.ModularArmor).overrideSlot = slot;

    static void Shown(SceneObject root, string apparel) => Child(root, apparel, EquipDisplayType.ActivatedModel);

    /// <summary>In the world a wig's slot hides the hair; on the item stage only its display can.</summary>
    static void Wig(SceneObject root, string apparel) =>
        Child(root, apparel, EquipDisplayType.ActivatedModel).SetForEverybody(new() { disableGearPartsName = [.. BodyChoices.Hair] });

    /// <summary>
    /// Only a name is stored, not a model. Apparel.ChildName turns the apparel's name into that of
    /// the child to show, so both sides must go through it.
    /// </summary>
    static EquipmentDisplay Child(SceneObject root, string apparel, EquipDisplayType type) =>
        root.Add<EquipmentDisplay>(display =>
        {
            display.equipDisplayType = type;
            display.modelName = Apparel.ChildName(apparel);
        });

    static void Attached(SceneObject root, string gear, string socket, HeadDisables hides) => root.Add<EquipmentDisplay>(display =>
    {
        // The gear's name can differ from the display's: "Displays/Turban" loads "Gear/Hat".
        display.model = Resources.Load<Template>("Gear/" + gear);
        display.overrideSlot = socket;
        display.headDisables = hides;
        display.SetForEverybody(new());
    });
}
