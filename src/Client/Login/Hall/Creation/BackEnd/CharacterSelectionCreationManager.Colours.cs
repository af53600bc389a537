/*
 * Passes what the creation screen's buttons and pickers ask for on to the preview's
 * ModularCustomizationManager. That manager is looked up anew through Body on each call, so a
 * preview without one gets an error in the log and no change. Materials and palette colours step
 * on or take an index, while the setters take any colour, and their Colour overloads convert to
 * ByteColour first. The dye setters also need a region, which RegionOf finds in dyedRegions by the
 * picker's number. No choice is kept here.
 */
using static Brightfen.Selvane.ModularCustomizationManager;

namespace Selvane;

// What the buttons and pickers for the preview's materials and colours call.
public partial class CharacterSelectionCreationManager
{
    /// <summary>The regions of a body that can be dyed, by the number that a picker has for each.</summary>
    static readonly BodyType[] dyedRegions =
        [BodyType.Hips, BodyType.Torso, BodyType.Hands, BodyType.LowerLegs, BodyType.Upperarms, BodyType.LowerArms, BodyType.Feet];

    /// <summary>
    /// Without an index, the reverse flag gives the direction. The overload with an index hands it
    /// on unchecked, so any limit on it has to come from the caller or from SwitchMaterial.
    /// </summary>
    public void SwitchEyeMaterialForward() => Body?.SwitchMaterial(BodyType.Eye, reverse: false);
    public void SwitchEyeMaterialForward(int id) => Body?.SwitchMaterial(BodyType.Eye, id);
    public void SwitchEyeMaterialBackward() => Body?.SwitchMaterial(BodyType.Eye, reverse: true);

    public void SwitchSkinMaterialForward() => Body?.SwitchMaterial(BodyType.Skin, reverse: false);
    public void SwitchSkinMaterialForward(int id) => Body?.SwitchMaterial(BodyType.Skin, id);
    public void SwitchSkinMaterialBackward() => Body?.SwitchMaterial(BodyType.Skin, reverse: true);

    public void SwitchHairMaterialForward() => Body?.SwitchMaterial(BodyType.Hair, reverse: false);
    public void SwitchHairMaterialForward(int id) => Body?.SwitchMaterial(BodyType.Hair, id);
    public void SwitchHairMaterialBackward() => Body?.SwitchMaterial(BodyType.Hair, reverse: true);

    /// <summary>
    /// These change the mouth's material only. Its colour has no palette step here and is set
    /// through SwitchMouthColortoColor.
    /// </summary>
    public void SwitchMouthMaterialForward() => Body?.SwitchMaterial(BodyType.Mouth, reverse: false);
    public void SwitchMouthMaterialForward(int id) => Body?.SwitchMaterial(BodyType.Mouth, id);
    public void SwitchMouthMaterialBackward() => Body?.SwitchMaterial(BodyType.Mouth, reverse: true);

    // Through a palette.
    public void SwitchSkinColor() => Body?.SkinColorUP();
    public void SwitchSkinColor(int id) => Body?.SkinColorUP(id);
    public void SwitchHairColor() => Body?.HairColorUP();
    public void SwitchHairColor(int id) => Body?.HairColorUP(id);
    public void SwitchBeardColor() => Body?.BeardColorUP();
    public void SwitchBeardColor(int id) => Body?.BeardColorUP(id);
    public void SwitchEyeBrowColor() => Body?.EyebrowColorUP();
    public void SwitchEyeBrowColor(int id) => Body?.EyebrowColorUP(id);
    public void SwitchSkinScarColor() => Body?.SkinScarColorUP();
    public void SwitchSkinScarColor(int id) => Body?.SkinScarColorUP(id);
    public void SwitchStubbleColor() => Body?.StubbleColorUP();
    public void SwitchStubbleColor(int id) => Body?.StubbleColorUP(id);
    public void SwitchBodyArtColor() => Body?.BodyArtColorUP();
    public void SwitchBodyArtColor(int id) => Body?.BodyArtColorUP(id);
    public void SwitchEyeColor() => Body?.EyeColorUP();
    public void SwitchEyeColor(int id) => Body?.EyeColorUP(id);
    /// <summary>
    /// A single call to the body for the hair colours together, where hair, beard and brows each
    /// have a call of their own above.
    /// </summary>
    public void SwitchAllHairColors() => Body?.SyncHairColorUP();
    public void SwitchAllHairColors(int id) => Body?.SyncHairColorUP(id);

    // To any colour.
    public void SwitchSkinColortoColor(ByteColour colour) => Body?.SkinColorSet(colour);
    public void SwitchHairColortoColor(ByteColour colour) => Body?.HairColorSet(colour);
    public void SwitchBodyArtColortoColor(ByteColour colour) => Body?.BodyArtColorSet(colour);
    public void SwitchEyeColortoColor(ByteColour colour) => Body?.EyeColorSet(colour);
    /// <summary>
    /// Ends in ScarColorSet, the setter that the "ScarColor" panel paints with too, while the
    /// palette step goes through SkinScarColorUP.
    /// </summary>
    public void SwitchSkinScarColortoColor(ByteColour colour) => Body?.ScarColorSet(colour);
    public void SwitchStubbleColortoColor(ByteColour colour) => Body?.StubbleColorSet(colour);

    /// <summary>
    /// Beard and brows call PartHairColours before their own setter, which the hair's method does
    /// not. The colour panels paint through BeardColorSet directly and so skip that step.
    /// </summary>
    public void SwitchBeardColortoColor(ByteColour colour)
    {
        Body?.PartHairColours();
        Body?.BeardColorSet(colour);
    }

    /// <summary>
    /// Same order as for the beard. Body is read twice, so a preview without a manager logs two
    /// errors for one call.
    /// </summary>
    public void SwitchEyebrowColortoColor(ByteColour colour)
    {
        Body?.PartHairColours();
        Body?.EyebrowColorSet(colour);
    }

    public void SwitchMouthColortoColor(ByteColour colour) => Body?.MouthColorSet(colour);

    /// <summary>
    /// Goes through the ByteColour overload, so a change made there holds for both. Scar, stubble,
    /// beard, brows and mouth have no such overload, and their callers convert the colour
    /// themselves.
    /// </summary>
    public void SwitchSkinColortoColor(Colour colour) => SwitchSkinColortoColor(ByteColour.From(colour));
    public void SwitchHairColortoColor(Colour colour) => SwitchHairColortoColor(ByteColour.From(colour));
    public void SwitchBodyArtColortoColor(Colour colour) => SwitchBodyArtColortoColor(ByteColour.From(colour));
    public void SwitchEyeColortoColor(Colour colour) => SwitchEyeColortoColor(ByteColour.From(colour));

    /// <summary>Turns the skin black.</summary>
    public void blahblahRace() => SwitchSkinColortoColor(new Colour(0, 0, 0, 1));

    // The dyes of what is worn on the region that a picker is set to.
    public void SwitchPrimaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.PrimaryColorSet(colour, RegionOf(picker));

    /// <summary>
    /// RegionOf runs only once a body has been found, because ?. skips the arguments as well.
    /// Without a body the picker is not read at all.
    /// </summary>
    public void SwitchSecondaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.SecondaryColorSet(colour, RegionOf(picker));

    public void SwitchTertiaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.TertiaryColorSet(colour, RegionOf(picker));

    /// <summary>
    /// The region is read from the picker at the moment of the call. With CurrentBodyPart at 2 this
    /// dyes the metal on the Hands, and after the picker moves to 6, that on the Feet.
    /// </summary>
    public void SwitchMetalPrimaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.MetalPrimaryColorSet(colour, RegionOf(picker));

    public void SwitchMetalSecondaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.MetalSecondaryColorSet(colour, RegionOf(picker));

    public void SwitchMetalDarkColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.MetalDarkColorSet(colour, RegionOf(picker));

    public void SwitchLeatherPrimaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.LeatherPrimaryColorSet(colour, RegionOf(picker));

    public void SwitchLeatherSecondaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.LeatherSecondaryColorSet(colour, RegionOf(picker));

    public void SwitchLeatherTertiaryColortoColor(ByteColour colour, IDyePicker picker) =>
        Body?.LeatherTertiaryColorSet(colour, RegionOf(picker));

    /// <summary>
    /// The number is a place in dyedRegions, so reordering that array changes what every picker
    /// dyes. With its seven entries, 0 gives Hips and 6 gives Feet, while -1 or 7 gives
    /// BodyType.None instead of an index error.
    /// </summary>
    static BodyType RegionOf(IDyePicker picker) =>
        picker.CurrentBodyPart is >= 0 and var number && number < dyedRegions.Length ? dyedRegions[number] : BodyType.None;
}
