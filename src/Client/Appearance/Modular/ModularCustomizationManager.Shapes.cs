namespace Brightfen.Selvane;

// The build of face and figure, which the body's morph manager holds.
public sealed partial class ModularCustomizationManager
{
    public MorphShapesManager? morphShapesManager;

    /// <summary>Ready-made builds, each a <see cref="MorphText"/>.</summary>
    public List<string> blendshapePresetObjects = [];

    public int ActiveBlendshapePreset { get; set; }
    public string? ActiveBlendshapes { get; set; }

    public void SetBlendShapePreset(int value) => UpdateBlendShapePresets(value);

    public void UpdateBlendShapePresets(int itemNumber)
    {
        if (blendshapePresetObjects.ElementAtOrDefault(itemNumber) is { } preset && LoadShapes(preset)) ActiveBlendshapePreset = itemNumber;
    }

    public void UpdateBlendShapes(string stringAsset)
    {
        if (LoadShapes(stringAsset)) ActiveBlendshapes = stringAsset;
    }

    /// <summary>Records what the sliders have made of the body, before the record is read.</summary>
    public void SetMorphShapes()
    {
        if (morphShapesManager.Live() is { } morphs) UpdateBlendShapes(morphs.ReturnMorphShapeDataString());
    }

    bool LoadShapes(string text)
    {
        if (morphShapesManager.Live() is not { } morphs) return false;
        morphs.LoadRangeFile(text);
        morphs.SetMorphShapeValues();
        return true;
    }
}
