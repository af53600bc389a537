/*
 * Translates the part and colour kinds of the creation into the members of
 * ModularCustomizationManager. Models and Palette look up what there is to choose from, while Wear
 * and Dye apply a choice. It keeps no state, so every change lands in the body that is passed in.
 * A kind without a case gives null from the lookups and changes nothing in the other two.
 */
using Brightfen.Selvane;
using Colours = Selvane.CustomizerColorTypeEnum;
using Part = Selvane.CustomizerBodyPartEnum;

namespace Selvane;

/// <summary>Changes a body for the sliders and colours of the creation.</summary>
static class BodyControls
{
    /// <summary>
    /// Covers the same parts as Wear. A new part needs a case in both, or it could be listed but
    /// not worn, or the other way round.
    /// </summary>
    public static List<SceneObject>? Models(ModularCustomizationManager body, Part part) => part switch
    {
        Part.Hair => body.hairModels,
        Part.Beard => body.beardModels,
        Part.Face => body.faceModels,
        Part.Eyebrow => body.eyebrowModels,
        Part.Hands => body.handModels,
        Part.LowerArms => body.lowerArmModels,
        Part.UpperArms => body.upperArmModels,
        Part.Torso => body.torsoModels,
        Part.Hips => body.hipModels,
        Part.LowerLegs => body.lowerLegModels,
        Part.Eyes => body.eyeModels,
        Part.Mouth => body.mouthModels,
        Part.Head => body.headModels,
        Part.Feet => body.feetModels,
        _ => null,
    };

    /// <summary>
    /// The switch only picks the method, and the call at its end passes the number on unchanged.
    /// The typed default gives the arms a common delegate type, and its null makes that call do
    /// nothing.
    /// </summary>
    public static void Wear(ModularCustomizationManager body, Part part, int number) => (part switch
    {
        Part.Hair => body.UpdateHairModel,
        Part.Beard => body.UpdateBeardModel,
        Part.Face => body.SwitchFace,
        Part.Eyebrow => body.UpdateEyebrowModel,
        Part.Hands => body.SwitchHands,
        Part.LowerArms => body.SwitchLowerArm,
        Part.UpperArms => body.SwitchUpperArm,
        Part.Torso => body.SwitchTorso,
        Part.Hips => body.SwitchHips,
        Part.LowerLegs => body.SwitchLowerLegs,
        Part.Eyes => body.UpdateEyeModel,
        Part.Mouth => body.UpdateMouthModel,
        Part.Head => body.SwitchHead,
        Part.Feet => body.SwitchFeet,
        _ => default(Action<int>),
    })?.Invoke(number);

    /// <summary>Null where the control keeps colours of its own.</summary>
    public static ByteColour[]? Palette(ModularCustomizationManager body, Colours kind) => kind switch
    {
        Colours.HairColor => body.hairColors,
        Colours.StubbleColor => body.stubbleColors,
        Colours.SkinColor => body.skinColors,
        Colours.EyeColor => body.eyeColors,
        Colours.ScarColor => body.scarColors,
        Colours.BodyArtColor => body.bodyArtColors,
        _ => null,
    };

    /// <summary>
    /// Takes three kinds that Palette has no colours for: beard, eyebrows and mouth. A null palette
    /// therefore does not mean that the kind cannot be dyed; the caller has to bring the colour
    /// itself.
    /// </summary>
    public static void Dye(ModularCustomizationManager body, Colours kind, ByteColour colour) => (kind switch
    {
        Colours.HairColor => body.UpdateHairColor,
        Colours.StubbleColor => body.UpdateStubbleColor,
        Colours.SkinColor => body.UpdateBodyColor,
        Colours.EyeColor => body.UpdateEyeColor,
        Colours.ScarColor => body.UpdateBodyScarColor,
        Colours.BodyArtColor => body.UpdateBodyArtColor,
        Colours.BeardColor => body.UpdateBeardColor,
        Colours.EyebrowColor => body.UpdateEyebrowColor,
        Colours.MouthColor => body.UpdateMouthColor,
        _ => default(Action<ByteColour>),
    })?.Invoke(colour);
}
