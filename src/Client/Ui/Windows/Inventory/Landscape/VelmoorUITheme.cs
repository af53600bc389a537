/*
 * Holds the look of the game as plain data: typeface names, picture slots and colours. Load
 * fetches the object from Resources by Path, where KitTheme has registered a maker that fills the
 * picture slots. Code that draws then reads the fields directly, or asks BorderForQuality for the
 * rim that suits an item's quality.
 */
using Selvane;

namespace Qel;

/// <summary>The kit's typefaces, pictures and colours by name, for whatever is not dressed by a style sheet.</summary>
public sealed class VelmoorUITheme
{
    /// <summary>
    /// The key for both registering and loading; the two must agree, so use this constant and not a
    /// literal.
    /// </summary>
    public const string Path = "VelmoorUITheme";

    /// <summary>Families, as a style sheet names them.</summary>
    public string displayFont = "display", bodyFont = "Inter", accentFont = "display";

    /// <summary>
    /// Picture slots are null until the maker fills them, and stay null where a picture did not
    /// load, so a reader has to allow for null.
    /// </summary>
    public Picture? panelBackground, qualityBanner, divider, sigilWatermark, titleOrnament, sourceRing, starBullet;
    public Picture? headerPlate, barTrack, barFill, barRail, inputField;

    public Picture? inventorySlotSurface, inventoryCommonSurface, inventoryEquipmentSlotSurface, inventoryTabActive, inventoryTabDefault;
    public Picture? inventoryDesktopFrame, inventoryHeaderCrown, inventoryFantasyFrame;
    public Picture? inventoryFantasyButtonNeutral, inventoryFantasyButtonPrimary, inventoryFantasyButtonDanger, inventoryFantasyButtonDisabled;

    public Picture? buttonPrimary, buttonSecondary, buttonEvent, buttonError, buttonDisabled;
    public Picture? commonBorder, uncommonBorder, rareBorder, epicBorder, legendaryBorder, limitedBorder;
    public Picture? physicalAttackIcon, physicalDefenseIcon, criticalRateIcon, physicalResistanceIcon, armorPenetrationIcon;

    public Picture? foundationShield, foundationChest, foundationGloves, foundationHelmet, foundationSword;
    public Picture? foundationPants, foundationGreaves, foundationAccessory, foundationMaterial, foundationCurrency;

    public Picture? darkFantasyBackdrop, ritualBackdrop, levelUpBackdrop, workshopEnergyBackdrop;
    /// <summary>
    /// Starts as an empty list, not null, and its entries may themselves be null.
    /// </summary>
    public List<Picture?> guildAvatars = [];

    /// <summary>
    /// The colours have their values here because KitTheme assigns none of them.
    /// </summary>
    public Colour panelColour = Colour.FromBytes(23, 19, 16);
    public Colour displayGold = Colour.FromBytes(185, 160, 107);
    public Colour bodyColour = Colour.FromBytes(216, 205, 184);
    public Colour valueColour = Colour.FromBytes(242, 237, 226);
    public Colour dimColour = Colour.FromBytes(142, 134, 120);
    public Colour typeOrange = Colour.FromBytes(200, 122, 59);
    public Colour setGold = Colour.FromBytes(217, 184, 74);
    public Colour errorRed = Colour.FromBytes(209, 84, 72);
    public Colour successGreen = Colour.FromBytes(118, 154, 97);

    /// <summary>The game's own theme.</summary>
    public static VelmoorUITheme? Load() => Resources.Load<VelmoorUITheme>(Path);

    public Picture? BorderForQuality(int quality) => ItemQuality.Of(quality).Bag switch
    {
        InvRarity.Uncommon => uncommonBorder,
        InvRarity.Limited => limitedBorder ?? uncommonBorder,
        InvRarity.Rare => rareBorder,
        InvRarity.Epic => epicBorder,
        InvRarity.Legendary => legendaryBorder,
        _ => commonBorder,
    };
}
