using Brightfen;
using Brightfen.Selvane;

namespace Selvane;

// The sliders of a creation screen: what each one changes, and how far it goes.
public partial class CharacterSelectionCreationManager
{
    sealed record PartSlider(Func<ModularCustomizationManager, List<SceneObject>> Models, Action<int>? Choose);

    readonly List<ICreationSlider> modularCharacterSliderList = [];

    public void RegisterModularCharacterSlider(ICreationSlider slider)
    {
        if (modularCharacterSliderList.Contains(slider)) return;
        modularCharacterSliderList.Add(slider);
        if (slider.dna == "BlendShape")
            slider.Changed += value => Character?.Get<MorphShapesManager>()?.UpdateMorphShapeValue(slider.Label, value, slider.morphObjName);
        if (PartSliderFor(slider.dna)?.Choose is { } choose) slider.Changed += value => choose((int)value);
        if (Character?.Get<ModularCustomizationManager>() is { } body) FitRange(slider, body);
    }

    /// <summary>For a slider that goes with the body it was made for.</summary>
    public void ForgetModularCharacterSlider(ICreationSlider slider) => modularCharacterSliderList.Remove(slider);

    void FitControlsTo(ModularCustomizationManager body)
    {
        foreach (var slider in modularCharacterSliderList) FitRange(slider, body);
        foreach (var panel in modularCharacterColorPanelList) ResetPanel(panel, body);
    }

    void FitRange(ICreationSlider slider, ModularCustomizationManager body)
    {
        if (PartSliderFor(slider.dna) is { } part) slider.SetRange(0, Math.Max(0, part.Models(body).Count - 1));
    }

    PartSlider? PartSliderFor(string dna) => dna switch
    {
        "Hair" => new(body => body.hairModels, SwitchHair),
        "Beard" => new(body => body.beardModels, SwitchBeard),
        "Face" => new(body => body.faceModels, SwitchFace),
        "Eyebrow" => new(body => body.eyebrowModels, SwitchEyebrow),
        "Hands" => new(body => body.handModels, SwitchHands),
        "LowerArms" => new(body => body.lowerArmModels, SwitchLowerArms),
        "UpperArms" => new(body => body.upperArmModels, SwitchUpperArms),
        "Torso" => new(body => body.torsoModels, SwitchTorso),
        "Hips" => new(body => body.hipModels, SwitchHips),
        "LowerLegs" => new(body => body.lowerLegModels, SwitchLowerLegs),
        "Eyes" => new(body => body.eyeModels, SwitchEye),
        "Mouth" => new(body => body.mouthModels, SwitchMouth),
        "Head" => new(body => body.headModels, SwitchHead),
        "Feet" => new(body => body.feetModels, SwitchFeet),
        "Helmet" => new(body => body.helmetModels, Choose: null),
        _ => null,
    };
}
