/*
 * Supplies the theme object that VelmoorUITheme.Load asks for. Register runs at start-up and only
 * leaves a maker under the theme's path; the maker then builds the object and loads its pictures
 * through three helpers, one for each picture folder. Colours and typefaces are not set here and
 * keep the defaults of VelmoorUITheme.
 */
namespace Qel;

/// <summary>Fills the slots of the theme with the kit's pictures.</summary>
static class KitTheme
{
    /// <summary>
    /// Has to run before the theme is first loaded, since the maker is what answers for that path.
    /// Several slots share one picture: "plate-empty" serves the bar track, the input field and two
    /// slot surfaces, so a change to that image shows in all four. The idle inventory tab gets
    /// Picture.None, an explicit blank, where the other slots name a picture to load.
    /// </summary>
    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(VelmoorUITheme.Path, _ => new VelmoorUITheme
    {
        panelBackground = Kit("frame"), qualityBanner = Kit("row-on"), divider = Kit("divider"), sigilWatermark = Kit("mandala"),
        titleOrnament = Kit("crest"), sourceRing = Kit("seal"), starBullet = Kit("diamond"), headerPlate = Kit("head"),
        barTrack = Kit("plate-empty"), barFill = Kit("fill-cast"), barRail = Kit("rim-1"), inputField = Kit("plate-empty"),

        inventorySlotSurface = Kit("plate-empty"), inventoryCommonSurface = Kit("plate-1"), inventoryEquipmentSlotSurface = Kit("plate-empty"),
        inventoryTabActive = Kit("tab-on"), inventoryTabDefault = Picture.None,
        inventoryDesktopFrame = Kit("frame"), inventoryHeaderCrown = Kit("crest"), inventoryFantasyFrame = Kit("corners"),
        inventoryFantasyButtonNeutral = Kit("btn-quiet"), inventoryFantasyButtonPrimary = Kit("btn-gold"),
        inventoryFantasyButtonDanger = Kit("btn-danger"), inventoryFantasyButtonDisabled = Kit("btn-off"),

        buttonPrimary = Kit("btn-gold"), buttonSecondary = Kit("btn-quiet"), buttonEvent = Kit("btn-gold-down"),
        buttonError = Kit("btn-danger"), buttonDisabled = Kit("btn-off"),

        commonBorder = Kit("rim-1"), uncommonBorder = Kit("rim-2"), limitedBorder = Kit("rim-3"),
        rareBorder = Kit("rim-4"), epicBorder = Kit("rim-5"), legendaryBorder = Kit("rim-6"),

        physicalAttackIcon = Glyph("SwordCross"), physicalDefenseIcon = Glyph("Shield"), criticalRateIcon = Glyph("Starburst"),
        physicalResistanceIcon = Glyph("ShieldHalfFull"), armorPenetrationIcon = Glyph("Spear"),

        foundationShield = Relief("Shield"), foundationChest = Relief("own/cuirass"), foundationGloves = Relief("own/gauntlet"),
        foundationHelmet = Relief("own/helm"), foundationSword = Relief("Sword"), foundationPants = Relief("own/trousers"),
        foundationGreaves = Relief("own/boots"), foundationAccessory = Relief("Ring"), foundationMaterial = Relief("Gold"),
        foundationCurrency = Kit("coin-gold"),

        darkFantasyBackdrop = Kit("jaali"), ritualBackdrop = Kit("mandala"), levelUpBackdrop = Kit("seal-gold"),
        workshopEnergyBackdrop = Kit("lamp"),
        guildAvatars = [Relief("own/lotus"), Relief("own/trident"), Relief("own/lamp"), Relief("TempleHindu")],
    });

    /// <summary>
    /// The name is the path below the folder, so Kit("rim-4") loads "kit/rim-4". A load may give
    /// null, which the theme's slots accept.
    /// </summary>
    static Picture? Kit(string name) => Resources.Load<Picture>("kit/" + name);
    static Picture? Glyph(string name) => Resources.Load<Picture>("icon/" + name);
    /// <summary>
    /// A name may hold a subfolder: "own/helm" becomes "relief/gilt/own/helm".
    /// </summary>
    static Picture? Relief(string name) => Resources.Load<Picture>("relief/gilt/" + name);
}
