/*
 * Dyes clothes by setting colour properties on the regions' materials, and keeps a text of each
 * region's slots for the creation request. The ColorSet methods call the UpdateShaderColor that
 * takes a kind of slot; it records the pick, finds the property's name and hands over to the
 * overload that takes a name. That one gets the material from ReturnMaterial, sets the colour and
 * lets RecordDyes read the slots back. The region texts therefore follow the material, while the
 * Active slot colours follow the last pick.
 */
namespace Brightfen.Selvane;

// The colours of clothes: nine slots of cloth, leather and metal in each region's material.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// Shared by the list below and the switch in UpdateShaderColor, because this slot has no name
    /// field that a template could set.
    /// </summary>
    const string MetalSecondarySlot = "_Color_Metal_Secondary";

    /// <summary>In the order in which a region's text lists them.</summary>
    static readonly string[] slotNames =
    [
        "_Color_Primary", "_Color_Secondary", "_Color_Tertiary",
        "_Color_Leather_Primary", "_Color_Leather_Secondary", "_Color_Leather_Tertiary",
        "_Color_Metal_Primary", MetalSecondarySlot, "_Color_Metal_Dark",
    ];

    /// <summary>
    /// These names are used to write a dye, while slotNames is used to read it back. A name changed
    /// here to one that is not in that list still colours the material but does not appear in the
    /// region's text, so keep the two in step.
    /// </summary>
    public string colorPrimaryParamName = "_Color_Primary";
    public string colorSecondaryParamName = "_Color_Secondary";
    public string colorTertiaryParamName = "_Color_Tertiary";
    public string colorLeatherPrimaryParamName = "_Color_Leather_Primary";
    public string colorLeatherSecondaryParamName = "_Color_Leather_Secondary";
    public string colorLeatherTertiaryParamName = "_Color_Leather_Tertiary";
    public string colorMetalPrimaryParamName = "_Color_Metal_Primary";
    public string colorMetalDarkParamName = "_Color_Metal_Dark";

    // What was last picked for a slot, in whichever region.
    public ByteColour ActivePrimaryColor { get; set; }
    public ByteColour ActiveSecondaryColor { get; set; }
    public ByteColour ActiveTertiaryColor { get; set; }
    public ByteColour ActiveLeatherPrimaryColor { get; set; }
    public ByteColour ActiveLeatherSecondaryColor { get; set; }
    public ByteColour ActiveLeatherTertiaryColor { get; set; }
    public ByteColour ActiveMetalPrimaryColor { get; set; }
    public ByteColour ActiveMetalSecondaryColor { get; set; }
    public ByteColour ActiveMetalDarkColor { get; set; }

    // All slots of a region as a text; none until one of them was dyed.
    public string? ActiveHelmetColor { get; set; }
    public string? ActiveHeadColor { get; set; }
    public string? ActiveTorsoColor { get; set; }
    public string? ActiveUpperArmsColor { get; set; }
    public string? ActiveLowerArmsColor { get; set; }
    public string? ActiveHandsColor { get; set; }
    public string? ActiveHipsColor { get; set; }
    public string? ActiveLowerLegsColor { get; set; }
    public string? ActiveFeetColor { get; set; }

    /// <summary>Dyes a slot of a region, named by its property.</summary>
    public void UpdateShaderColor(ByteColour color, string colorToChange, BodyType bodyType)
    {
        // Without a material the region's earlier text stays as it was. Otherwise the colour has
        // to be set before RecordDyes runs, as that reads the colours from the material.
        if (ReturnMaterial(bodyType) is not { } material) return;
        material.Set(colorToChange, color);
        RecordDyes(bodyType);
    }

    /// <summary>Dyes a slot of a region, or without a region of the skin's material. Kinds that are no slot of clothes do nothing.</summary>
    public void UpdateShaderColor(ByteColour color, ShaderColorType colorType, BodyType bodyType)
    {
        // Choosing the slot also stores the pick: the assignment inside the matching arm runs, and
        // the tuple's second item is then thrown away. MetalDark, for example, sets
        // ActiveMetalDarkColor and yields "_Color_Metal_Dark" by default. This happens before a
        // material is looked up, so the pick is recorded even if there is nothing to dye.
        var (slot, _) = colorType switch
        {
            ShaderColorType.Primary => (colorPrimaryParamName, ActivePrimaryColor = color),
            ShaderColorType.Secondary => (colorSecondaryParamName, ActiveSecondaryColor = color),
            ShaderColorType.Tertiary => (colorTertiaryParamName, ActiveTertiaryColor = color),
            ShaderColorType.LeatherPrimary => (colorLeatherPrimaryParamName, ActiveLeatherPrimaryColor = color),
            ShaderColorType.LeatherSecondary => (colorLeatherSecondaryParamName, ActiveLeatherSecondaryColor = color),
            ShaderColorType.LeatherTertiary => (colorLeatherTertiaryParamName, ActiveLeatherTertiaryColor = color),
            ShaderColorType.MetalPrimary => (colorMetalPrimaryParamName, ActiveMetalPrimaryColor = color),
            ShaderColorType.MetalSecondary => (MetalSecondarySlot, ActiveMetalSecondaryColor = color),
            ShaderColorType.MetalDark => (colorMetalDarkParamName, ActiveMetalDarkColor = color),
            _ => ((string?)null, color),
        };
        // Null comes from the last arm alone, for kinds that have no slot here.
        if (slot is null) return;
        // The skin's material belongs to no single region, so it is set directly and no region's
        // text is renewed.
        if (bodyType == BodyType.None) internalMat?.Set(slot, color);
        else UpdateShaderColor(color, slot, bodyType);
    }

    public void PrimaryColorSet(ByteColour color32, BodyType bodyType) => UpdateShaderColor(color32, ShaderColorType.Primary, bodyType);
    public void SecondaryColorSet(ByteColour color32, BodyType bodyType) => UpdateShaderColor(color32, ShaderColorType.Secondary, bodyType);
    public void TertiaryColorSet(ByteColour color32, BodyType bodyType) => UpdateShaderColor(color32, ShaderColorType.Tertiary, bodyType);
    public void MetalDarkColorSet(ByteColour color32, BodyType bodyType) => UpdateShaderColor(color32, ShaderColorType.MetalDark, bodyType);

    public void MetalPrimaryColorSet(ByteColour color32, BodyType bodyType) =>
        UpdateShaderColor(color32, ShaderColorType.MetalPrimary, bodyType);

    public void MetalSecondaryColorSet(ByteColour color32, BodyType bodyType) =>
        UpdateShaderColor(color32, ShaderColorType.MetalSecondary, bodyType);

    public void LeatherPrimaryColorSet(ByteColour color32, BodyType bodyType) =>
        UpdateShaderColor(color32, ShaderColorType.LeatherPrimary, bodyType);

    public void LeatherSecondaryColorSet(ByteColour color32, BodyType bodyType) =>
        UpdateShaderColor(color32, ShaderColorType.LeatherSecondary, bodyType);

    public void LeatherTertiaryColorSet(ByteColour color32, BodyType bodyType) =>
        UpdateShaderColor(color32, ShaderColorType.LeatherTertiary, bodyType);

    /// <summary>The material that holds a region's dyes; none for what is no region.</summary>
    public Material? ReturnMaterial(BodyType bodyType)
    {
        // With separate colours each region answers with its own instance, and the shared
        // materials below are not consulted.
        if (enableMultipleCharacterColors) return OwnInstance(bodyType);
        // The head has a material of its own in some bodies; otherwise it is dyed with the rest.
        if (bodyType == BodyType.Head) return internalHeadMat ?? internalMat;
        // The regions listed here share the body's material, so a dye set for one of them changes
        // the material of the others as well. A value outside the list, such as None, has to give
        // null so that callers leave it alone.
        return regionPrecedence.Contains(bodyType) ? internalMat : null;
    }

    /// <summary>The slots that a region's material has, with their colours; none when it has none.</summary>
    public string? ReturnMaterialString(BodyType bodyType) =>
        ReturnMaterial(bodyType) is { } material && ColourText.WriteSlots(SlotColoursOf(material)) is { Length: > 0 } text ? text : null;

    /// <summary>
    /// Slots that the shader lacks are skipped, and the rest keep the order of slotNames. A
    /// material with only "_Color_Metal_Dark" and "_Color_Primary" yields the primary first. The
    /// sequence is lazy: the colours are read when it is enumerated, not when this is called.
    /// </summary>
    static IEnumerable<(string Slot, ByteColour Colour)> SlotColoursOf(Material material) =>
        slotNames.Where(slot => material.Has(slot)).Select(slot => (slot, ByteColour.From(material.Colour(slot))));

    void RecordDyes(BodyType region)
    {
        // The whole region is read again, not just the slot that changed. After one slot is dyed,
        // the text also holds the colours that the other slots already had. It is null when the
        // material has no known slot.
        var text = ReturnMaterialString(region);
        // The switch serves only for its assignments, and its result is discarded. A region
        // without an arm here would be dyed but never described; a new one needs an arm, a
        // property and an entry in DescribeAppearance.
        _ = region switch
        {
            BodyType.Helmet => ActiveHelmetColor = text,
            BodyType.Head => ActiveHeadColor = text,
            BodyType.Torso => ActiveTorsoColor = text,
            BodyType.Upperarms => ActiveUpperArmsColor = text,
            BodyType.LowerArms => ActiveLowerArmsColor = text,
            BodyType.Hands => ActiveHandsColor = text,
            BodyType.Hips => ActiveHipsColor = text,
            BodyType.LowerLegs => ActiveLowerLegsColor = text,
            BodyType.Feet => ActiveFeetColor = text,
            _ => null,
        };
    }
}
