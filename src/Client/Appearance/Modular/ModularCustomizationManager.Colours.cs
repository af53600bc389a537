/*
 * Keeps the current colours of skin, hair and face and writes them to the materials. Each Update
 * method finds the material that draws its feature, records the colour in an Active property and
 * sets either the main colour or a named shader property. Scar, mouth, hair, eye and eyebrow
 * updates give up before recording when their material is missing; skin, stubble, body art and
 * beard record in any case. SetMaterialColor, PaintAsHair and PaintWithHead do the shared writing,
 * and the ColorSet methods only forward.
 */
namespace Brightfen.Selvane;

// The colours of skin, hair and face.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// The order is the precedence. A material that has both "_BaseColor" and "_Color" is painted
    /// through "_BaseColor".
    /// </summary>
    static readonly ShaderProperty[] mainColours = ["_DiffuseColor", "_BaseColor", "_Color"];

    /// <summary>The colour is the material's main colour; otherwise it goes to the property named below.</summary>
    public bool directSetSkinColor = true, directSetHairColor = true, directSetEyeColor = true;

    /// <summary>The beard is the second colour of the hair's material.</summary>
    public bool useBeardColorForColor2;

    /// <summary>
    /// Scar, stubble, body art and mouth are painted through these names whatever the flags say.
    /// Skin, hair and eyes use theirs when their direct flag is off, and eyes also when they share
    /// the skin's material.
    /// </summary>
    public string colorSkinParamName = "_Color_Skin", colorStubbleParamName = "_Color_Stubble", colorScarParamName = "_Color_Scar";
    public string colorBodyArtParamName = "_Color_BodyArt", colorMouthParamName = "_Color_Mouth", colorEyesParamName = "_Color_Eyes";
    public string colorHairParamName = "_Color_Hair", colorColor2ParamName = "_Color2";

    public ByteColour defaultSkinColor = new(255, 204, 174);
    public ByteColour defaultHairColor = new(79, 65, 45);
    public ByteColour defaultScarColor = new(237, 175, 151);
    public ByteColour defaultStubbleColor = new(13, 172, 251);
    public ByteColour defaultBodyArtColor = new(13, 172, 251);
    public ByteColour defaultEyeColor = new(58, 148, 193);
    public ByteColour defaultMouthColor = new(255, 204, 174);

    /// <summary>
    /// DescribeAppearance sends these values. Assigning one paints nothing, so go through the
    /// Update methods to keep the record and the materials in step.
    /// </summary>
    public ByteColour ActiveBodyColor { get; set; }
    public ByteColour ActiveMouthColor { get; set; }
    public ByteColour ActiveHairColor { get; set; }
    public ByteColour ActiveBeardColor { get; set; }
    public ByteColour ActiveEyebrowColor { get; set; }
    public ByteColour ActiveScarColor { get; set; }
    public ByteColour ActiveStubbleColor { get; set; }
    public ByteColour ActiveBodyArtColor { get; set; }
    public ByteColour ActiveEyeColor { get; set; }

    public void UpdateBodyColor(ByteColour color)
    {
        ActiveBodyColor = color;
        // The body and head materials are added to the regions' own instances so that one pass
        // colours the whole skin. Any of them may be null, which both branches tolerate.
        foreach (var skin in RegionInstances.Append(internalMat).Append(internalHeadMat))
        {
            if (directSetSkinColor) SetMaterialColor(skin, color);
            else skin?.Set(colorSkinParamName, color);
        }
        // The followers are coloured only when there is a body material. They get their main
        // colour even when the skin itself is set through a named property. The flag for disabling
        // instanced materials decides which of the two lists is followed.
        if (internalMat is null) return;
        foreach (var follower in completelyDisableInstancedMaterials ? skinMaterialsToSync : skinMaterialsSynced)
            SetMaterialColor(follower, color);
    }

    public void UpdateBodyScarColor(ByteColour color)
    {
        // Without a body material the colour is not recorded either, so the request goes on
        // describing the earlier one.
        if (internalMat is null) return;
        ActiveScarColor = color;
        PaintWithHead(internalMat, colorScarParamName, color);
    }

    public void UpdateMouthColor(ByteColour color)
    {
        if (internalMouthMat is null) return;
        ActiveMouthColor = color;
        PaintWithHead(internalMouthMat, colorMouthParamName, color);
    }

    public void UpdateStubbleColor(ByteColour color)
    {
        // Recorded without asking for a body material, because the head's material can take the
        // colour on its own.
        ActiveStubbleColor = color;
        PaintWithHead(internalMat, colorStubbleParamName, color);
    }

    public void UpdateBodyArtColor(ByteColour color)
    {
        ActiveBodyArtColor = color;
        PaintWithHead(internalMat, colorBodyArtParamName, color);
    }

    public void UpdateHairColor(ByteColour color)
    {
        // Hair without a material of its own is drawn with the body's. With neither, the call
        // leaves both the record and the followers untouched.
        if ((internalHairMat ?? internalMat) is not { } hair) return;
        ActiveHairColor = color;
        if (directSetHairColor) SetMaterialColor(hair, color);
        else hair.Set(colorHairParamName, color);
        foreach (var follower in hairMaterialsSynced) SetMaterialColor(follower, color);
    }

    public void UpdateEyeColor(ByteColour color)
    {
        // Eyes fall back to the body's material. Then the colour goes to the named eye property on
        // body and head, even with directSetEyeColor on.
        if ((internalEyeMat ?? internalMat) is not { } eyes) return;
        ActiveEyeColor = color;
        // Where the eyes share the skin's material, its main colour is the skin's.
        if (directSetEyeColor && eyes != internalMat) SetMaterialColor(eyes, color);
        else PaintWithHead(eyes, colorEyesParamName, color);
    }

    public void UpdateEyebrowColor(ByteColour color)
    {
        // The fallback to the body's material belongs to the shared case only. With separate hair
        // colours, a missing eyebrow material means that nothing is painted or recorded.
        if ((allowDifferentHairColors ? internalEyebrowMat : internalHairMat ?? internalMat) is not { } brows) return;
        ActiveEyebrowColor = color;
        PaintAsHair(brows, color);
    }

    public void UpdateBeardColor(ByteColour color)
    {
        ActiveBeardColor = color;
        // Three cases. Without separate colours the beard uses the hair's material, or else the
        // body's. With them, it uses the hair's material if the beard is that material's second
        // colour, and otherwise its own. The second-colour flag also picks the property below, so
        // it matters in the first case too.
        var beard = !allowDifferentHairColors ? internalHairMat ?? internalMat : useBeardColorForColor2 ? internalHairMat : internalBeardMat;
        if (beard is null) return;
        if (useBeardColorForColor2) PaintWithHead(beard, colorColor2ParamName, color);
        else PaintAsHair(beard, color);
    }

    // The same by the names that the creation screen's colour panels call.
    public void SkinColorSet(ByteColour color32) => UpdateBodyColor(color32);
    public void BeardColorSet(ByteColour color32) => UpdateBeardColor(color32);
    public void EyebrowColorSet(ByteColour color32) => UpdateEyebrowColor(color32);
    public void MouthColorSet(ByteColour color32) => UpdateMouthColor(color32);
    public void HairColorSet(ByteColour color32) => UpdateHairColor(color32);
    public void StubbleColorSet(ByteColour color32) => UpdateStubbleColor(color32);
    public void BodyArtColorSet(ByteColour color32) => UpdateBodyArtColor(color32);
    public void ScarColorSet(ByteColour color32) => UpdateBodyScarColor(color32);
    public void EyeColorSet(ByteColour color32) => UpdateEyeColor(color32);

    /// <summary>Sets a material's main colour, whatever its shader calls it.</summary>
    public static void SetMaterialColor(Material? material, Colour color) => material?.Set(MainColourOf(material), color);

    /// <summary>
    /// When the shader has none of the names, the last one, "_Color", is used.
    /// </summary>
    static ShaderProperty MainColourOf(Material material) => mainColours.FirstOrDefault(material.Has, mainColours[^1]);

    /// <summary>
    /// By name, the colour also goes to the head's material; as a main colour it must not, since
    /// that would recolour the whole head.
    /// </summary>
    void PaintAsHair(Material material, ByteColour colour)
    {
        if (directSetHairColor) SetMaterialColor(material, colour);
        else PaintWithHead(material, colorHairParamName, colour);
    }

    /// <summary>A head may have any feature painted on it.</summary>
    void PaintWithHead(Material? material, string property, Colour colour)
    {
        material?.Set(property, colour);
        internalHeadMat?.Set(property, colour);
    }

    /// <summary>
    /// Fills the record without touching a material, so that a body on which nothing was picked
    /// still has colours to describe.
    /// </summary>
    void RecordDefaultColours()
    {
        ActiveBodyColor = defaultSkinColor;
        ActiveMouthColor = defaultMouthColor;
        ActiveHairColor = ActiveBeardColor = ActiveEyebrowColor = defaultHairColor;
        ActiveScarColor = defaultScarColor;
        ActiveStubbleColor = defaultStubbleColor;
        ActiveBodyArtColor = defaultBodyArtColor;
        ActiveEyeColor = defaultEyeColor;
    }
}
