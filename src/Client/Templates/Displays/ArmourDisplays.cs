using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>How armour, costumes and wigs are shown.</summary>
static class ArmourDisplays
{
    [Template("Displays/WatchCuirass")] static void WatchCuirass(SceneObject root) => Armour(root, "WatchCuirass");
    [Template("Displays/FerrymanTunic")] static void FerrymanTunic(SceneObject root) => Armour(root, "FerrymanTunic");
    [Template("Displays/WatchSkirt")] static void WatchSkirt(SceneObject root) => Armour(root, "WatchSkirt");
    [Template("Displays/MarshTrousers")] static void MarshTrousers(SceneObject root) => Armour(root, "MarshTrousers");
    [Template("Displays/TravellerGloves")] static void TravellerGloves(SceneObject root) => Armour(root, "TravellerGloves");
    [Template("Displays/RoadBoots")] static void RoadBoots(SceneObject root) => Armour(root, "RoadBoots");

    [Template("Displays/WatchHelm")] static void WatchHelm(SceneObject root) => Attached(root, "Helm", "Helmet", HeadDisables.Hair);
    [Template("Displays/Turban")] static void Turban(SceneObject root) => Attached(root, "Hat", "Helmet", HeadDisables.Hair);
    [Template("Displays/Wings")] static void Wings(SceneObject root) => Attached(root, "Wings", "Wings", HeadDisables.None);

    [Template("Displays/WatchCloak")] static void WatchCloak(SceneObject root) => Shown(root, "WatchCloak");
    [Template("Displays/MoonlitPlait")] static void MoonlitPlait(SceneObject root) => Shown(root, "MoonlitPlait");
    [Template("Displays/HermitCoils")] static void HermitCoils(SceneObject root) => Shown(root, "HermitCoils");

    /// <summary>A costume has a piece for each slot that it covers, so that it also hides the body's own clothes there.</summary>
    [Template("Displays/FestivalDress")]
    static void FestivalDress(SceneObject root)
    {
        Armour(root, "FestivalCoat").overrideSlot = "Armor";
        Armour(root, "FestivalRobe").overrideSlot = "Pants";
        Armour(root, "FestivalGloves").overrideSlot = "Gloves";
        Armour(root, "FestivalShoes").overrideSlot = "Boots";
    }

    static EquipmentDisplay Armour(SceneObject root, string apparel) => Child(root, apparel, EquipDisplayType.ModularArmor);

    static void Shown(SceneObject root, string apparel) => Child(root, apparel, EquipDisplayType.ActivatedModel);

    static EquipmentDisplay Child(SceneObject root, string apparel, EquipDisplayType type) =>
        root.Add<EquipmentDisplay>(display => (display.equipDisplayType, display.modelName) = (type, Apparel.ChildName(apparel)));

    static void Attached(SceneObject root, string gear, string socket, HeadDisables hides) => root.Add<EquipmentDisplay>(display =>
    {
        (display.model, display.overrideSlot, display.headDisables) = (Resources.Load<Template>("Gear/" + gear), socket, hides);
        display.SetForEverybody(new());
    });
}
