/*
 * Steps through the models of hair and face and through the build presets, and shows the one it
 * lands on. Each public method joins a move, an index field, a list and an Update method, and
 * Choose carries them out. Unlike the colour steppers, these hand over the index and not the item,
 * because the Update methods look the model up themselves and record its index.
 */
namespace Brightfen.Selvane;

// The creation screen's steppers for hair, face and build: the next, the one at an index, the one before.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// They start at -1, for which the feature updates show no model. They are separate from the
    /// Active ids: calling UpdateHairModel directly changes ActiveHairId but leaves switchHair
    /// where it was.
    /// </summary>
    public int switchHair = NoChoice, switchBeard = NoChoice, switchEyebrow = NoChoice, switchEye = NoChoice;
    public int switchMouth = NoChoice, switchTusk = NoChoice, switchEar = NoChoice;
    public int blendshapePresetObjectsIndex = NoChoice;

    /// <summary>
    /// The place moves even if no model can be shown at the new index; ActiveHairId changes only
    /// when one is shown.
    /// </summary>
    public void SwitchHairForward() => Choose(Move.Next, ref switchHair, hairModels, UpdateHairModel);
    public void SwitchHairForward(int id) => Choose(Move.Clamp(id), ref switchHair, hairModels, UpdateHairModel);
    public void SwitchHairBack() => Choose(Move.Previous, ref switchHair, hairModels, UpdateHairModel);

    public void SwitchBeardForward() => Choose(Move.Next, ref switchBeard, beardModels, UpdateBeardModel);
    public void SwitchBeardForward(int id) => Choose(Move.Clamp(id), ref switchBeard, beardModels, UpdateBeardModel);
    public void SwitchBeardBack() => Choose(Move.Previous, ref switchBeard, beardModels, UpdateBeardModel);

    public void SwitchEyebrowForward() => Choose(Move.Next, ref switchEyebrow, eyebrowModels, UpdateEyebrowModel);
    public void SwitchEyebrowForward(int id) => Choose(Move.Clamp(id), ref switchEyebrow, eyebrowModels, UpdateEyebrowModel);
    public void SwitchEyebrowBack() => Choose(Move.Previous, ref switchEyebrow, eyebrowModels, UpdateEyebrowModel);

    public void SwitchEarsForward() => Choose(Move.Next, ref switchEar, earModels, UpdateEarModel);
    public void SwitchEarsForward(int id) => Choose(Move.Clamp(id), ref switchEar, earModels, UpdateEarModel);
    public void SwitchEarsBack() => Choose(Move.Previous, ref switchEar, earModels, UpdateEarModel);

    public void SwitchTusksForward() => Choose(Move.Next, ref switchTusk, tuskModels, UpdateTuskModel);
    public void SwitchTusksForward(int id) => Choose(Move.Clamp(id), ref switchTusk, tuskModels, UpdateTuskModel);
    public void SwitchTusksBack() => Choose(Move.Previous, ref switchTusk, tuskModels, UpdateTuskModel);

    public void SwitchMouthForward() => Choose(Move.Next, ref switchMouth, mouthModels, UpdateMouthModel);
    public void SwitchMouthForward(int id) => Choose(Move.Clamp(id), ref switchMouth, mouthModels, UpdateMouthModel);
    public void SwitchMouthBack() => Choose(Move.Previous, ref switchMouth, mouthModels, UpdateMouthModel);

    public void SwitchEyeForward() => Choose(Move.Next, ref switchEye, eyeModels, UpdateEyeModel);
    public void SwitchEyeForward(int id) => Choose(Move.Clamp(id), ref switchEye, eyeModels, UpdateEyeModel);
    public void SwitchEyeBack() => Choose(Move.Previous, ref switchEye, eyeModels, UpdateEyeModel);

    /// <summary>
    /// One method serves both directions here, with the flag turned into a move. There is no
    /// variant that takes an index.
    /// </summary>
    public void SwitchBlendshapePreset(bool reverse) =>
        Choose(Move.Step(reverse), ref blendshapePresetObjectsIndex, blendshapePresetObjects, UpdateBlendShapePresets);

    /// <summary>
    /// Generic because only the number of choices matters, so models and presets can share it.
    /// </summary>
    static void Choose<T>(Move move, ref int position, List<T> choices, Action<int> show)
    {
        // The field is updated through the reference before the index is passed on. If the move
        // reports false, the current look stays; an empty list is put to the move as a count of 0.
        if (move.From(ref position, choices.Count)) show(position);
    }
}
