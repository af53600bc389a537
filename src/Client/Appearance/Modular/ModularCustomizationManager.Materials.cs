namespace Brightfen.Selvane;

// Skin, eyes, hair and mouth each take one of several materials. A new one comes in its own colour, so colours are applied after it.
public sealed partial class ModularCustomizationManager
{
    public List<Material?> bodyMatList = [], eyeMatList = [], hairMatList = [], mouthMatList = [];

    /// <summary>The places of the creation screen's steppers.</summary>
    public int skinMaterialIndex, eyeMaterialIndex, hairMaterialIndex, mouthMaterialIndex;

    public int ActiveSkinMaterialId { get; set; }
    public int ActiveEyeMaterialId { get; set; }
    public int ActiveHairMaterialId { get; set; }
    public int ActiveMouthMaterialId { get; set; }

    public void UpdateSkinMaterial(int ModelValue)
    {
        if (TakeMaterial(bodyMatList, ModelValue, internalMat, bodyShader, "internalMat", BodyType.Skin)) ActiveSkinMaterialId = ModelValue;
    }

    public void UpdateEyeMaterial(int ModelValue)
    {
        if (TakeMaterial(eyeMatList, ModelValue, internalEyeMat, eyeShader, "internalEyeMat", BodyType.Eye)) ActiveEyeMaterialId = ModelValue;
    }

    public void UpdateHairMaterial(int ModelValue)
    {
        if (TakeMaterial(hairMatList, ModelValue, internalHairMat, hairShader, "internalHairMat", BodyType.Hair))
            ActiveHairMaterialId = ModelValue;
    }

    public void UpdateMouthMaterial(int ModelValue)
    {
        if (TakeMaterial(mouthMatList, ModelValue, internalMouthMat, mouthShader, "internalMouthMat", BodyType.Mouth))
            ActiveMouthMaterialId = ModelValue;
    }

    public void SwitchMaterial(BodyType thistype, bool reverse) => SwitchMaterial(thistype, Move.Step(reverse));
    public void SwitchMaterial(BodyType thistype, int id) => SwitchMaterial(thistype, thistype == BodyType.Eye ? Move.Wrap(id) : Move.Clamp(id));

    void SwitchMaterial(BodyType feature, Move move)
    {
        if (feature == BodyType.Skin && move.From(ref skinMaterialIndex, bodyMatList.Count)) UpdateSkinMaterial(skinMaterialIndex);
        if (feature == BodyType.Eye && move.From(ref eyeMaterialIndex, eyeMatList.Count)) UpdateEyeMaterial(eyeMaterialIndex);
        if (feature == BodyType.Hair && move.From(ref hairMaterialIndex, hairMatList.Count)) UpdateHairMaterial(hairMaterialIndex);
        if (feature == BodyType.Mouth && move.From(ref mouthMaterialIndex, mouthMatList.Count)) UpdateMouthMaterial(mouthMaterialIndex);
    }

    bool TakeMaterial(List<Material?> choices, int index, Material? shown, Shader? shader, string word, BodyType feature)
    {
        if (index < 0 || index >= choices.Count) return false;
        SwitchMaterialWorker(shown, choices[index], shader, word, feature);
        return true;
    }

    /// <summary>Makes an instance of a material and shows it wherever another was shown.</summary>
    public void SwitchMaterialWorker(
        Material? maerialToChangeFrom, Material? maerialToSwitchTo, Shader? shaderToUse, string materialName, BodyType thisBodyType)
    {
        if (maerialToSwitchTo is null)
        {
            Log.Warning("SwitchMaterialWorker: maerialToSwitchTo is null, cannot copy properties", this);
            return;
        }
        if (InstanceOf(maerialToSwitchTo, shaderToUse ?? maerialToSwitchTo.Shader, materialName, null) is not { } instance) return;
        var colour = ByteColour.From(instance.Colour(MainColourOf(instance)));
        switch (thisBodyType)
        {
            case BodyType.Skin:
                TakeSkin(instance, colour);
                break;
            case BodyType.Eye:
                internalEyeMat = instance;
                ActiveEyeColor = colour;
                break;
            case BodyType.Hair:
                TakeHair(instance, colour);
                break;
            case BodyType.Mouth:
                internalMouthMat = instance;
                ActiveMouthColor = colour;
                // Lips may be painted on the head, which gets this colour when the character comes into the world.
                internalHeadMat?.Set(colorMouthParamName, colour);
                break;
        }
        ReplaceModelShaders(maerialToChangeFrom, instance, shaderToUse);
    }

    /// <summary>The regions are skin too, and change with it. Their clothes keep their colours.</summary>
    void TakeSkin(Material skin, ByteColour colour)
    {
        if (internalEyeMat == internalMat) internalEyeMat = skin;
        if (internalMouthMat == internalMat) internalMouthMat = skin;
        internalMat = skin;
        ActiveBodyColor = colour;
        foreach (var region in RegionInstances)
        {
            var dyes = SlotColoursOf(region).ToArray();
            region.Properties.CopyFrom(skin.Properties);
            foreach (var (slot, dye) in dyes) region.Set(slot, dye);
        }
        // The head may have a picture of its own, so it only takes the tone.
        SetMaterialColor(internalHeadMat, colour);
    }

    void TakeHair(Material hair, ByteColour colour)
    {
        internalBeardMat = Follow(internalBeardMat, "internalBeardMat");
        internalEyebrowMat = Follow(internalEyebrowMat, "internalEyebrowMat");
        internalHairMat = hair;
        ActiveHairColor = colour;

        // Beard and eyebrows stay apart where they may have colours of their own.
        Material Follow(Material? shown, string word)
        {
            var instance = allowDifferentHairColors ? new Material(hair) { Name = word + myGUID } : hair;
            if (shown != internalHairMat) ReplaceModelShaders(shown, instance, instance.Shader);
            return instance;
        }
    }
}
