/*
 * Ties the sliders of a creation screen to the body on show. Registering a slider hooks its
 * Changed event to a part switch or a shape, chosen by the slider's dna, and fits its range at
 * once if a body is there. FitControlsTo does the same fitting for the whole list when it is given
 * a body, and resets the colour panels with it. Both ways read PartSliderFor, where a part's
 * models, its current index and its switch stand together.
 */
using Brightfen;
using Brightfen.Selvane;

namespace Selvane;

// The sliders of a creation screen: what each one changes, and how far it goes.
public partial class CharacterSelectionCreationManager
{
    /// <param name="Chosen">Below 0 while the body shows what it came with.</param>
    sealed record PartSlider(
        Func<ModularCustomizationManager, List<SceneObject>> Models, Func<ModularCustomizationManager, int> Chosen, Action<int>? Choose);

    readonly List<ICreationSlider> modularCharacterSliderList = [];

    public void RegisterModularCharacterSlider(ICreationSlider slider)
    {
        // A second registration would hook a second handler, and one move would then switch the
        // part twice.
        if (modularCharacterSliderList.Contains(slider)) return;
        modularCharacterSliderList.Add(slider);
        if (slider.dna == "BlendShape")
            slider.Changed += value => Character?.Get<MorphShapesManager>()?.UpdateMorphShapeValue(slider.Label, value, slider.morphObjName);
        // The cast drops the fraction, so 2.9 picks index 2. "Helmet" has no Choose: it gets a
        // range, but moving it switches nothing here.
        if (PartSliderFor(slider.dna)?.Choose is { } choose) slider.Changed += value => choose((int)value);
        if (Character?.Get<ModularCustomizationManager>() is { } body) FitRange(slider, body);
    }

    /// <summary>For a slider that goes with the body it was made for.</summary>
    public void ForgetModularCharacterSlider(ICreationSlider slider) => modularCharacterSliderList.Remove(slider);

    void FitControlsTo(ModularCustomizationManager body)
    {
        // The lists differ from body to body, so a range kept from the former one could point past
        // the end of this one's models.
        foreach (var slider in modularCharacterSliderList) FitRange(slider, body);
        foreach (var panel in modularCharacterColorPanelList) ResetPanel(panel, body);
    }

    /// <summary>A slider that was moved for another body goes back to what this one shows.</summary>
    void FitRange(ICreationSlider slider, ModularCustomizationManager body)
    {
        if (PartSliderFor(slider.dna) is not { } part) return;
        // Both ends count: 5 models give 0 to 4. An empty list would give −1 as its end and is
        // held at 0.
        slider.SetRange(0, Math.Max(0, part.Models(body).Count - 1));
        // A Chosen of −1 is shown as 0. As Show raises no Changed, the body keeps the look it came
        // with.
        slider.Show(Math.Max(0, part.Chosen(body)));
    }

    PartSlider? PartSliderFor(string dna) => dna switch
    {
        "Hair" => new(body => body.hairModels, body => body.switchHair, SwitchHair),
        "Beard" => new(body => body.beardModels, body => body.switchBeard, SwitchBeard),
        "Face" => new(body => body.faceModels, body => body.switchFace, SwitchFace),
        "Eyebrow" => new(body => body.eyebrowModels, body => body.switchEyebrow, SwitchEyebrow),
        "Hands" => new(body => body.handModels, body => body.handIndex, SwitchHands),
        "LowerArms" => new(body => body.lowerArmModels, body => body.lowerArmIndex, SwitchLowerArms),
        "UpperArms" => new(body => body.upperArmModels, body => body.upperArmIndex, SwitchUpperArms),
        "Torso" => new(body => body.torsoModels, body => body.torsoIndex, SwitchTorso),
        "Hips" => new(body => body.hipModels, body => body.hipsIndex, SwitchHips),
        "LowerLegs" => new(body => body.lowerLegModels, body => body.lowerLegIndex, SwitchLowerLegs),
        "Eyes" => new(body => body.eyeModels, body => body.switchEye, SwitchEye),
        "Mouth" => new(body => body.mouthModels, body => body.switchMouth, SwitchMouth),
        "Head" => new(body => body.headModels, body => body.switchHead, SwitchHead),
        "Feet" => new(body => body.feetModels, body => body.feetIndex, SwitchFeet),
        "Helmet" => new(body => body.helmetModels, _ => 0, Choose: null),
        _ => null,
    };
}
