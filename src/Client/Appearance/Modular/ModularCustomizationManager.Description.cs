/*
 * Builds the appearance entries of a creation request from the state that this object keeps. The
 * colour updates leave their picks in the Active colours, dyeing leaves a text for each region,
 * and the feature updates leave an object with its index; DescribeAppearance reads all of these
 * and changes none. The result is a snapshot, so call it after the last change.
 */
using Selvane;

namespace Brightfen.Selvane;

// The looks of a new character, as the server is told them.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// The entries of a creation request that say what this body shows, in the request's order.
    /// The server keeps them without the prefix, and renames two: "LowerLegsModel" and "TuskModel".
    /// </summary>
    public List<(string Key, EncodedValue Value)> DescribeAppearance()
    {
        var entries = new List<(string, EncodedValue)>();
        // The key gets its prefix here and nowhere else: "HairColor" is sent as
        // "custom:HairColor".
        void Add(string name, EncodedValue value, bool when = true)
        {
            if (when) entries.Add(("custom:" + name, value));
        }
        // A null text is converted to an EncodedValue before the condition drops it, so that
        // conversion has to accept null.
        void AddText(string name, string? text) => Add(name, text, when: text is not null);
        void AddColour(string name, ByteColour colour, bool when = true) => Add(name, ColourText.Write(colour), when);
        // The names are joined in list order; no parts means null, which AddText leaves out.
        void AddParts(string name, List<SceneObject>? parts) =>
            AddText(name, parts is [_, ..] ? string.Join('|', parts.Select(part => part.Name)) : null);

        Add("EyeMaterial", ActiveEyeMaterialId);
        Add("HairMaterial", ActiveHairMaterialId);
        Add("SkinMaterial", ActiveSkinMaterialId);
        Add("MouthMaterial", ActiveMouthMaterialId);
        // ActiveHairId starts at 0, which is also the index of the first model, so only the object
        // shows that there is hair. The same holds for the other features below.
        Add("HairModel", ActiveHairId, when: ActiveHair.Exists());
        AddColour("HairColor", ActiveHairColor, when: ActiveHair.Exists());
        AddColour("BeardColor", ActiveBeardColor, when: allowDifferentHairColors);
        AddColour("EyeBrowColor", ActiveEyebrowColor, when: allowDifferentHairColors);
        AddColour("BodyColor", ActiveBodyColor);
        AddColour("ScarColor", ActiveScarColor);
        AddColour("StubbleColor", ActiveStubbleColor);
        AddColour("BodyArtColor", ActiveBodyArtColor);
        AddColour("EyeColor", ActiveEyeColor);
        AddColour("MouthColor", ActiveMouthColor);
        // The dye texts stay null until RecordDyes fills them, so a region that was never dyed
        // sends no entry.
        AddText("HelmetColor", ActiveHelmetColor);
        AddText("HeadColor", ActiveHeadColor);
        AddText("TorsoColor", ActiveTorsoColor);
        AddText("UpperArmsColor", ActiveUpperArmsColor);
        AddText("LowerArmsColor", ActiveLowerArmsColor);
        AddText("HipsColor", ActiveHipsColor);
        AddText("LowerLegsColor", ActiveLowerLegsColor);
        AddText("HandsColor", ActiveHandsColor);
        AddText("FeetColor", ActiveFeetColor);
        AddParts("HandsModel", ActiveHands);
        AddParts("LowerArmsModel", ActiveLowerArms);
        AddParts("UpperArmsModel", ActiveUpperArms);
        AddParts("TorsoModel", ActiveTorso);
        AddParts("HipsModel", ActiveHips);
        AddParts("LowerLegsModel", ActiveLowerLegs);
        AddParts("FeetModel", ActiveFeet);
        AddParts("HeadModel", ActiveHead);
        Add("BeardModel", ActiveBeardId, when: ActiveBeard.Exists());
        Add("EyebrowModel", ActiveEyebrowId, when: ActiveEyebrow.Exists());
        Add("MouthModel", ActiveMouthId, when: ActiveMouth.Exists());
        Add("EyeModel", ActiveEyeId, when: ActiveEye.Exists());
        // UpdateTuskModel creates the list before it has a model to put in, so an empty list must
        // count as no tusks.
        Add("TuskModel", ActiveTuskId, when: ActiveTusk is [_, ..]);
        Add("EarModel", ActiveEarId, when: ActiveEar.Exists());
        Add("FaithValue", ActiveFaith);
        // NoChoice is -1, so preset 0 is sent as a real choice.
        Add("BlendshapePresetValue", ActiveBlendshapePreset, when: ActiveBlendshapePreset != NoChoice);
        AddText("BlendshapesValue", ActiveBlendshapes);
        return entries;
    }
}
