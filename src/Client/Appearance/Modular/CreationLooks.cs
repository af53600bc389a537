/*
 * Turns a customized body into the ordered list of keys and values that a creation request
 * carries. DescribeAppearance only reads the body. Its local helpers reduce colours, texts and
 * part lists to a call of Add, which alone prefixes the key and appends the entry. What has
 * nothing to say is left out instead of being sent empty, so the length of the list varies from
 * body to body, while the order of the calls fixes the order of the entries.
 */
using Selvane;

namespace Brightfen.Selvane;

/// <summary>The looks of a new character, as the server is told them.</summary>
static class CreationLooks
{
    /// <summary>
    /// The entries of a creation request that say what this body shows, in the request's order.
    /// The server keeps them without the prefix, and renames two: "LowerLegsModel" and "TuskModel".
    /// </summary>
    public static List<(string Key, EncodedValue Value)> DescribeAppearance(this ModularCustomizationManager body)
    {
        var entries = new List<(string, EncodedValue)>();
        // The value is already computed when this condition is tested, so the expression passed in
        // must be able to run even for an entry that is then dropped.
        void Add(string name, EncodedValue value, bool when = true)
        {
            if (when) entries.Add(("custom:" + name, value));
        }
        // Only null drops the entry; an empty text is still sent.
        void AddText(string name, string? text) => Add(name, text, when: text is not null);
        void AddColour(string name, ByteColour colour, bool when = true) => Add(name, ColourText.Write(colour), when);
        // A null list and an empty one both give no entry. Parts named A and B give the text
        // "A|B".
        void AddParts(string name, List<SceneObject>? parts) =>
            AddText(name, parts is [_, ..] ? string.Join('|', parts.Select(part => part.Name)) : null);

        Add("EyeMaterial", body.ActiveEyeMaterialId);
        Add("HairMaterial", body.ActiveHairMaterialId);
        Add("SkinMaterial", body.ActiveSkinMaterialId);
        Add("MouthMaterial", body.ActiveMouthMaterialId);
        // The id cannot tell whether hair is shown, because it is 0 both before a choice and for
        // the first model. The object itself is asked instead.
        Add("HairModel", body.ActiveHairId, when: body.ActiveHair.Exists());
        AddColour("HairColor", body.ActiveHairColor, when: body.ActiveHair.Exists());
        // Without separate hair colours, beard and eyebrows are painted through the hair's
        // material, so their colours are sent only when they may differ.
        AddColour("BeardColor", body.ActiveBeardColor, when: body.allowDifferentHairColors);
        AddColour("EyeBrowColor", body.ActiveEyebrowColor, when: body.allowDifferentHairColors);
        AddColour("BodyColor", body.ActiveBodyColor);
        AddColour("ScarColor", body.ActiveScarColor);
        AddColour("StubbleColor", body.ActiveStubbleColor);
        AddColour("BodyArtColor", body.ActiveBodyArtColor);
        AddColour("EyeColor", body.ActiveEyeColor);
        AddColour("MouthColor", body.ActiveMouthColor);
        AddText("HelmetColor", body.ActiveHelmetColor);
        AddText("HeadColor", body.ActiveHeadColor);
        AddText("TorsoColor", body.ActiveTorsoColor);
        AddText("UpperArmsColor", body.ActiveUpperArmsColor);
        AddText("LowerArmsColor", body.ActiveLowerArmsColor);
        AddText("HipsColor", body.ActiveHipsColor);
        AddText("LowerLegsColor", body.ActiveLowerLegsColor);
        AddText("HandsColor", body.ActiveHandsColor);
        AddText("FeetColor", body.ActiveFeetColor);
        AddParts("HandsModel", body.ActiveHands);
        AddParts("LowerArmsModel", body.ActiveLowerArms);
        AddParts("UpperArmsModel", body.ActiveUpperArms);
        AddParts("TorsoModel", body.ActiveTorso);
        AddParts("HipsModel", body.ActiveHips);
        AddParts("LowerLegsModel", body.ActiveLowerLegs);
        AddParts("FeetModel", body.ActiveFeet);
        AddParts("HeadModel", body.ActiveHead);
        Add("BeardModel", body.ActiveBeardId, when: body.ActiveBeard.Exists());
        Add("EyebrowModel", body.ActiveEyebrowId, when: body.ActiveEyebrow.Exists());
        Add("MouthModel", body.ActiveMouthId, when: body.ActiveMouth.Exists());
        Add("EyeModel", body.ActiveEyeId, when: body.ActiveEye.Exists());
        // Tusks are kept as a list, so being shown means that the list has an element.
        Add("TuskModel", body.ActiveTuskId, when: body.ActiveTusk is [_, ..]);
        Add("EarModel", body.ActiveEarId, when: body.ActiveEar.Exists());
        Add("FaithValue", body.ActiveFaith);
        Add("BlendshapePresetValue", body.ActiveBlendshapePreset, when: body.ActiveBlendshapePreset != NewCharacter.NoChoice);
        AddText("BlendshapesValue", body.ActiveBlendshapes);
        return entries;
    }
}
