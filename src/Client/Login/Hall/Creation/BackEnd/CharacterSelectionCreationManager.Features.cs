using Brightfen.Selvane;

namespace Selvane;

// What the buttons for the preview's hair, face and build call: the next one, the one at an index, the one before.
public partial class CharacterSelectionCreationManager
{
    /// <summary>The preview's parts and colours. Asking for those of a preview that has none is an error.</summary>
    ModularCustomizationManager? Body
    {
        get
        {
            var body = Character?.Get<ModularCustomizationManager>();
            if (body is null) Log.Error("no ModularCustomizationManager Component attached to the model ");
            return body;
        }
    }

    public void SwitchHair()
    {
        Character?.Get<CustomisedHair>()?.SwitchHairForward();
        Body?.SwitchHairForward();
    }

    /// <summary>A simple hair set knows no index: it steps on.</summary>
    public void SwitchHair(int id)
    {
        Character?.Get<CustomisedHair>()?.SwitchHairForward();
        Body?.SwitchHairForward(id);
    }

    public void SwitchHairBack() => Body?.SwitchHairBack();

    public void SwitchBeard() => Body?.SwitchBeardForward();
    public void SwitchBeard(int id) => Body?.SwitchBeardForward(id);
    public void SwitchBeardBack() => Body?.SwitchBeardBack();

    public void SwitchEyebrow() => Body?.SwitchEyebrowForward();
    public void SwitchEyebrow(int id) => Body?.SwitchEyebrowForward(id);
    public void SwitchEyebrowBack() => Body?.SwitchEyebrowBack();

    public void SwitchEye() => Body?.SwitchEyeForward();
    public void SwitchEye(int id) => Body?.SwitchEyeForward(id);
    public void SwitchEyeBack() => Body?.SwitchEyeBack();

    public void SwitchMouth() => Body?.SwitchMouthForward();
    public void SwitchMouth(int id) => Body?.SwitchMouthForward(id);
    public void SwitchMouthBack() => Body?.SwitchMouthBack();

    public void SwitchEar() => Body?.SwitchEarsForward();
    public void SwitchEar(int id) => Body?.SwitchEarsForward(id);
    public void SwitchEarBack() => Body?.SwitchEarsBack();

    public void SwitchTusk() => Body?.SwitchTusksForward();
    public void SwitchTusk(int id) => Body?.SwitchTusksForward(id);
    public void SwitchTuskBack() => Body?.SwitchTusksBack();

    public void SetReligon(string faith) => Body?.SetFaith(faith);

    public void SetMorphShapes() => Body?.SetMorphShapes();
    public void SetBlendShapes() => SetMorphShapes();
    public void SetBlendShapesV3() => SetMorphShapes();
    public void SwitchBlendshapePreset() => Body?.SwitchBlendshapePreset(reverse: false);
    public void SwitchBlendshapePresetV3() => SwitchBlendshapePreset();
}
