using Selvane;

namespace Brightfen.Selvane;

// The properties in which a character's looks travel, and what each does to the body.
public sealed partial class ModularCustomizationManager
{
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

    /// <summary>A value of the wrong form is passed over.</summary>
    sealed record LookProperty(string Name, PropertyChangeEventHandler Handler, Action<EncodedValue> Apply);

    /// <summary>The order matters: colours win over those that materials bring along, and one's own shapes over a preset.</summary>
    LookProperty[] LookProperties() =>
    [
        new(hairPropertyName, HandleHairChange, Index(UpdateHairModel)),
        new(EyeMaterialPropertyName, HandleEyeMaterialChange, Index(UpdateEyeMaterial)),
        new(SkinMaterialPropertyName, HandleSkinMaterialChange, Index(UpdateSkinMaterial)),
        new(MouthMaterialPropertyName, HandleMouthMaterialChange, Index(UpdateMouthMaterial)),
        new(HairMaterialPropertyName, HandleHairMaterialChange, Index(UpdateHairMaterial)),
        new(beardPropertyName, HandleBeardChange, Index(UpdateBeardModel)),
        new(mouthPropertyName, HandleMouthChange, Index(UpdateMouthModel)),
        new(eyesPropertyName, HandleEyesChange, Index(UpdateEyeModel)),
        new(earsPropertyName, HandleEarsChange, Index(UpdateEarModel)),
        new(tuskPropertyName, HandleTusksChange, Index(UpdateTuskModel)),
        new(eyebrowPropertyName, HandleEyebrowChange, Index(UpdateEyebrowModel)),
        new(headPropertyName, HandleHeadChange, Parts(BodyType.Head)),
        new(faceTexPropertyName, HandleFaceChange, Parts(BodyType.Face)),
        new(handsPropertyName, HandleHandsChange, Parts(BodyType.Hands)),
        new(lowerArmsPropertyName, HandleLowerArmsChange, Parts(BodyType.LowerArms)),
        new(upperArmsPropertyName, HandleUpperArmsChange, Parts(BodyType.Upperarms)),
        new(torsoPropertyName, HandleTorsoChange, Parts(BodyType.Torso)),
        new(hipsPropertyName, HandleHipsChange, Parts(BodyType.Hips)),
        new(lowerLegsPropertyName, HandleLowerLegsChange, Parts(BodyType.LowerLegs)),
        new(feetPropertyName, HandleFeetChange, Parts(BodyType.Feet)),
        new(blendshapePresetValue, HandleBlendShapePresetChange, Index(UpdateBlendShapePresets)),
        new(modularBlendShapes, HandleBlendShapesChange, Text(UpdateBlendShapes)),
        new(bodyColorPropertyName, HandleBodyColorChange, Tone(UpdateBodyColor)),
        new(scarColorPropertyName, HandleScarColorChange, Tone(UpdateBodyScarColor)),
        new(mouthColorPropertyName, HandleMouthColorChange, Tone(UpdateMouthColor)),
        new(hairColorPropertyName, HandleHairColorChange, Tone(UpdateHairColor)),
        new(stubbleColorPropertyName, HandleStubbleColorChange, Tone(UpdateStubbleColor)),
        new(bodyArtColorPropertyName, HandleBodyArtColorChange, Tone(UpdateBodyArtColor)),
        new(eyeColorPropertyName, HandleEyeColorChange, Tone(UpdateEyeColor)),
        new(helmetColorPropertyName, HandleHelmetColorChange, Dyes(BodyType.Helmet)),
        new(torsoColorPropertyName, HandleTorsoColorChange, Dyes(BodyType.Torso)),
        new(upperArmsColorPropertyName, HandleUpperArmsColorChange, Dyes(BodyType.Upperarms)),
        new(lowerArmsColorPropertyName, HandleLowerArmsColorChange, Dyes(BodyType.LowerArms)),
        new(hipsColorPropertyName, HandleHipsColorChange, Dyes(BodyType.Hips)),
        new(handsColorPropertyName, HandleHandsColorChange, Dyes(BodyType.Hands)),
        new(lowerLegsColorPropertyName, HandleLowerLegsColorChange, Dyes(BodyType.LowerLegs)),
        new(feetColorPropertyName, HandleFeetColorChange, Dyes(BodyType.Feet)),
    ];

    /// <summary>Gives the body all of a character's stored looks. What the character has no value for stays as it is.</summary>
    public void ApplyAppearance(Func<string, EncodedValue> valueOf)
    {
        isApplyingAll = true;
        try
        {
            foreach (var property in LookProperties()) property.Apply(valueOf(property.Name));
        }
        finally
        {
            isApplyingAll = false;
        }
        if (isGearDue) WearGearAgain();
        // Only characters that have chosen them have these.
        if (!valueOf(beardColorPropertyName).IsNull || !valueOf(eyeBrowColorPropertyName).IsNull) PartHairColours();
        Tone(UpdateBeardColor)(valueOf(beardColorPropertyName));
        Tone(UpdateEyebrowColor)(valueOf(eyeBrowColorPropertyName));
        Text(SetFaith)(valueOf(faithPropertyName));
    }

    static Action<EncodedValue> Index(Action<int> apply) => value =>
    {
        if (value.Is(out int index)) apply(index);
    };

    static Action<EncodedValue> Text(Action<string> apply) => value =>
    {
        if (value.Is(out string? text)) apply(text);
    };

    static Action<EncodedValue> Tone(Action<ByteColour> apply) => Text(text =>
    {
        if (ColourText.Read(text) is { } colour) apply(colour);
    });

    Action<EncodedValue> Parts(BodyType region) => Text(names => UpdateBodyModel(names, region));

    Action<EncodedValue> Dyes(BodyType region) => Text(text =>
    {
        foreach (var (slot, colour) in ColourText.ReadSlots(text)) UpdateShaderColor(colour, slot, region);
    });
}
