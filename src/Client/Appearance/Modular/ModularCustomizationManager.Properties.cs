/*
 * Names the properties that hold a character's looks and brings their stored values to the body.
 * ObjectNodeReady starts following the node and then calls ApplyAppearance with a lookup that
 * gives a default value for a missing property. ApplyAppearance hands that lookup to the one
 * BodyLooks kept in Looks, then puts due gear on again, and sets the chosen tones last.
 */
using Selvane;

namespace Brightfen.Selvane;

// The names of the properties in which a character's looks travel. What each does to the body is in BodyLooks.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// These must match the names under which the node stores the values. A name the node does not
    /// know reads as a default value, and that look stays as it is.
    /// </summary>
    public string hairPropertyName = "HairModel";
    public string EyeMaterialPropertyName = "EyeMaterial";
    public string SkinMaterialPropertyName = "SkinMaterial";
    public string MouthMaterialPropertyName = "MouthMaterial";
    public string HairMaterialPropertyName = "HairMaterial";
    public string beardPropertyName = "BeardModel";
    public string mouthPropertyName = "MouthModel";
    public string eyesPropertyName = "EyeModel";
    public string earsPropertyName = "EarModel";
    public string tuskPropertyName = "TusksModel";
    public string eyebrowPropertyName = "EyebrowModel";
    public string headPropertyName = "HeadModel";
    public string faceTexPropertyName = "FaceModel";
    public string handsPropertyName = "HandsModel";
    public string lowerArmsPropertyName = "LowerArmsModel";
    public string upperArmsPropertyName = "UpperArmsModel";
    public string torsoPropertyName = "TorsoModel";
    public string hipsPropertyName = "HipsModel";
    /// <summary>
    /// The endings are not regular: this one lacks the Model of its neighbours, so a name cannot be
    /// derived from the region.
    /// </summary>
    public string lowerLegsPropertyName = "LowerLegs";
    public string feetPropertyName = "FeetModel";
    public string blendshapePresetValue = "BlendshapePresetValue";
    public string modularBlendShapes = "BlendshapesValue";
    public string bodyColorPropertyName = "BodyColor";
    public string scarColorPropertyName = "ScarColor";
    public string mouthColorPropertyName = "MouthColor";
    public string hairColorPropertyName = "HairColor";
    public string stubbleColorPropertyName = "StubbleColor";
    public string bodyArtColorPropertyName = "BodyArtColor";
    public string eyeColorPropertyName = "EyeColor";
    public string helmetColorPropertyName = "HelmetColor";
    public string torsoColorPropertyName = "TorsoColor";
    public string upperArmsColorPropertyName = "UpperArmsColor";
    public string lowerArmsColorPropertyName = "LowerArmsColor";
    public string hipsColorPropertyName = "HipsColor";
    public string handsColorPropertyName = "HandsColor";
    public string lowerLegsColorPropertyName = "LowerLegsColor";
    public string feetColorPropertyName = "FeetColor";
    public string beardColorPropertyName = "BeardColor";
    public string eyeBrowColorPropertyName = "EyeBrowColor";
    public string faithPropertyName = "FaithValue";

    /// <summary>
    /// Made on first use, since a field initializer cannot pass this. Follow and Apply then work on
    /// the same object.
    /// </summary>
    BodyLooks Looks => field ??= new(this);

    /// <summary>Gives the body all of a character's stored looks. What the character has no value for stays as it is.</summary>
    public void ApplyAppearance(Func<string, EncodedValue> valueOf)
    {
        // Marks the whole pass as one, and is cleared even if a look throws. In that case the gear
        // and tones below are not reached.
        isApplyingAll = true;
        try
        {
            Looks.Apply(valueOf);
        }
        finally
        {
            isApplyingAll = false;
        }
        // Gear that is due by now is worn once, after the flag is cleared, and the tones then meet
        // the body as the gear left it.
        if (isGearDue) WearGearAgain();
        Looks.ApplyChosenTones(valueOf);
    }

    [Notice]
    public void ObjectNodeReady()
    {
        // Without a node nothing is followed or applied. Following begins before the values are
        // read, so that no change falls in between.
        if (Get<SelvaneNode>() is not { } node) return;
        Looks.Follow(node);
        // Most characters have chosen only a few of these, which is no reason for warnings.
        ApplyAppearance(name => node.PropertyExists(name) ? node.GetProperty(name) : default);
    }
}
