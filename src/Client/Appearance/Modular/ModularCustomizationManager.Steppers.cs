/*
 * Moves an index through a list and applies the entry it lands on. A public method picks the Move
 * and the index field, and a shared helper passes that field by ref to From, applying the entry
 * only when From returns true. Choose and Pick hand the result to an updater, while SwitchPart and
 * SwitchTorso hide, show or copy scene objects for a region, as modularModelSwapping and
 * modularBonedModelSwapping decide. The index fields are the state kept between calls: the
 * steppers go by them, not by what the body shows at the time.
 */
namespace Brightfen.Selvane;

// The creation screen's steppers: the next choice, the one before, or the one at an index. First those for hair, face and build, then
// those for the regions, and last those for ready-made colours.
public sealed partial class ModularCustomizationManager
{
    public int switchHair = NoChoice, switchBeard = NoChoice, switchEyebrow = NoChoice, switchEye = NoChoice;
    public int switchMouth = NoChoice, switchTusk = NoChoice, switchEar = NoChoice;
    public int blendshapePresetObjectsIndex = NoChoice;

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
    /// The index is the stepper's own and moves first. ActiveBlendshapePreset follows only when
    /// UpdateBlendShapePresets could load the text, which takes a live morph manager.
    /// </summary>
    public void SwitchBlendshapePreset(bool reverse) =>
        Choose(Move.Step(reverse), ref blendshapePresetObjectsIndex, blendshapePresetObjects, UpdateBlendShapePresets);

    /// <summary>
    /// The updater gets the index, not the entry, so the list counted here must be the one that the
    /// updater looks up. Since position is the caller's field, it already holds the new index when
    /// show runs.
    /// </summary>
    static void Choose<T>(Move move, ref int position, List<T> choices, Action<int> show)
    {
        if (move.From(ref position, choices.Count)) show(position);
    }

    /// <summary>
    /// These start at 0, not at NoChoice, so the first step for a region treats entry 0 of its list
    /// as the one to hide, whatever the body started with.
    /// </summary>
    public int switchFace, switchHead, handIndex, lowerArmIndex, upperArmIndex, torsoIndex, hipsIndex, lowerLegIndex, feetIndex;
    public int replacementIndex;

    public void SwitchFace(bool reverse) => SwitchPart(Move.Step(reverse), ref switchFace, BodyType.Face);
    public void SwitchFace(int id) => SwitchPart(Move.Clamp(id), ref switchFace, BodyType.Face);

    public void SwitchHead(bool reverse) => SwitchPart(Move.Step(reverse), ref switchHead, BodyType.Head);
    public void SwitchHead(int id) => SwitchPart(ClampUnlessBoned(id), ref switchHead, BodyType.Head);

    public void SwitchHands(bool reverse) => SwitchPart(Move.Step(reverse), ref handIndex, BodyType.Hands);
    public void SwitchHands(int id) => SwitchPart(Move.OrLast(id), ref handIndex, BodyType.Hands);

    public void SwitchLowerArm(bool reverse) => SwitchPart(Move.Step(reverse), ref lowerArmIndex, BodyType.LowerArms);
    public void SwitchLowerArm(int id) => SwitchPart(ClampUnlessBoned(id), ref lowerArmIndex, BodyType.LowerArms);

    public void SwitchUpperArm(bool reverse) => SwitchPart(Move.Step(reverse), ref upperArmIndex, BodyType.Upperarms);
    public void SwitchUpperArm(int id) => SwitchPart(ClampUnlessBoned(id), ref upperArmIndex, BodyType.Upperarms);

    public void SwitchHips(bool reverse) => SwitchPart(Move.Step(reverse), ref hipsIndex, BodyType.Hips);
    public void SwitchHips(int id) => SwitchPart(Move.Clamp(id), ref hipsIndex, BodyType.Hips);

    public void SwitchLowerLegs(bool reverse) => SwitchPart(Move.Step(reverse), ref lowerLegIndex, BodyType.LowerLegs);
    public void SwitchLowerLegs(int id) => SwitchPart(Move.Clamp(id), ref lowerLegIndex, BodyType.LowerLegs);

    public void SwitchFeet(bool reverse) => SwitchPart(Move.Step(reverse), ref feetIndex, BodyType.Feet);
    public void SwitchFeet(int id) => SwitchPart(Move.Wrap(id), ref feetIndex, BodyType.Feet);

    public void SwitchTorso(bool reverse) => SwitchTorso(Move.Step(reverse));
    /// <summary>
    /// The kind of move depends on the same flag that selects the list in the overload below, so
    /// both must test modularModelSwapping alike.
    /// </summary>
    public void SwitchTorso(int id) => SwitchTorso(modularModelSwapping ? Move.Wrap(id) : Move.Clamp(id));

    /// <summary>
    /// Replacement items take precedence: with modularModelSwapping on, replacementIndex moves,
    /// torsoIndex stays put and the bone setting is not looked at. Otherwise torsoIndex moves, and
    /// the torso is either switched like other regions or, with modularBonedModelSwapping, only
    /// respawned, without a call to UpdateBodyModel.
    /// </summary>
    void SwitchTorso(Move move)
    {
        if (modularModelSwapping)
        {
            // ReplacementName may join several names by "|", because UpdateBodyModel splits it
            // before it passes the names to ReplaceTorso.
            if (move.From(ref replacementIndex, replacementItems.Count))
                UpdateBodyModel(replacementItems[replacementIndex].ReplacementName, BodyType.Torso);
        }
        else if (!modularBonedModelSwapping) SwitchPart(move, ref torsoIndex, BodyType.Torso);
        else if (move.From(ref torsoIndex, torsoModels.Count)) Respawn(BodyType.Torso, torsoModels[torsoIndex]);
    }

    void SwitchPart(Move move, ref int position, BodyType region)
    {
        var models = ModelsOf(region);
        // This has to come before From, which overwrites the old position. A negative position
        // counts as 0, so -1 hides entry 0; a position past the end, or an empty list, yields no
        // entry to hide.
        models.ElementAtOrDefault(Math.Max(0, position)).Live()?.Active = false;
        // When the entry is no longer live the step ends here, but position already rests on it,
        // so the next step goes on from there.
        if (!move.From(ref position, models.Count) || models[position].Live() is not { } model) return;
        // A face lies on the head and is never copied.
        if (modularBonedModelSwapping && region != BodyType.Face) Respawn(region, model);
        // UpdateBodyModel can't be left to do this: it skips the exchange when the region already
        // shows parts of the same names. If the step lands on the entry it left, say from 0 to 0,
        // the part hidden above would stay hidden.
        model.Active = true;
        // The part is looked up again by name, nearest first, so names must be unique within the
        // body. The call also hides whatever else the region had on record, records the new part
        // and puts worn gear back over it.
        UpdateBodyModel(model.Name, region);
    }

    /// <summary>
    /// TakeOff must run first, as it finds the old copies through the region's active list, which
    /// Spawn then overwrites. In the other order it would take off the new copy and leave the old
    /// one on the body.
    /// </summary>
    void Respawn(BodyType region, SceneObject model)
    {
        TakeOff(region);
        Spawn(region, model);
    }

    /// <summary>
    /// Head and both arm regions choose by index this way; the other regions use one fixed kind of
    /// move, whatever the bone setting.
    /// </summary>
    Move ClampUnlessBoned(int id) => modularBonedModelSwapping ? Move.OrLast(id) : Move.Clamp(id);

    public ByteColour[] skinColors = [], hairColors = [], eyeColors = [], stubbleColors = [], bodyArtColors = [], scarColors = [];

    /// <summary>
    /// Hair, beard and eyebrows share the hairColors palette but keep an index each.
    /// </summary>
    public int skinColorIndex, hairColorIndex, beardColorIndex, eyebrowColorIndex, eyeColorIndex;
    public int stubbleColorIndex, skinScarColorIndex, bodyArtColorIndex;

    public void SkinColorUP() => Pick(Move.Next, ref skinColorIndex, skinColors, UpdateBodyColor);
    public void SkinColorUP(int id) => Pick(Move.Clamp(id), ref skinColorIndex, skinColors, UpdateBodyColor);

    /// <summary>
    /// Only hairColorIndex moves, though all three are painted. With hairColorIndex at 5 after a
    /// sync and beardColorIndex at 0, the next BeardColorUP() still starts from 0.
    /// </summary>
    public void SyncHairColorUP() => Pick(Move.Next, ref hairColorIndex, hairColors, UpdateAllHairColors);
    public void SyncHairColorUP(int id) => Pick(Move.Clamp(id), ref hairColorIndex, hairColors, UpdateAllHairColors);

    public void HairColorUP() => Pick(Move.Next, ref hairColorIndex, hairColors, UpdateHairColor);
    public void HairColorUP(int id) => Pick(Move.Clamp(id), ref hairColorIndex, hairColors, UpdateHairColor);

    public void BeardColorUP() => Pick(Move.Next, ref beardColorIndex, hairColors, UpdateBeardColor);
    public void BeardColorUP(int id) => Pick(Move.Clamp(id), ref beardColorIndex, hairColors, UpdateBeardColor);

    public void EyebrowColorUP() => Pick(Move.Next, ref eyebrowColorIndex, hairColors, UpdateEyebrowColor);
    public void EyebrowColorUP(int id) => Pick(Move.Clamp(id), ref eyebrowColorIndex, hairColors, UpdateEyebrowColor);

    public void EyeColorUP() => Pick(Move.Next, ref eyeColorIndex, eyeColors, UpdateEyeColor);
    public void EyeColorUP(int id) => Pick(Move.Clamp(id), ref eyeColorIndex, eyeColors, UpdateEyeColor);

    public void StubbleColorUP() => Pick(Move.Next, ref stubbleColorIndex, stubbleColors, UpdateStubbleColor);
    public void StubbleColorUP(int id) => Pick(Move.Clamp(id), ref stubbleColorIndex, stubbleColors, UpdateStubbleColor);

    public void SkinScarColorUP() => Pick(Move.Next, ref skinScarColorIndex, scarColors, UpdateBodyScarColor);
    public void SkinScarColorUP(int id) => Pick(Move.Clamp(id), ref skinScarColorIndex, scarColors, UpdateBodyScarColor);

    public void BodyArtColorUP() => Pick(Move.Next, ref bodyArtColorIndex, bodyArtColors, UpdateBodyArtColor);
    public void BodyArtColorUP(int id) => Pick(Move.Clamp(id), ref bodyArtColorIndex, bodyArtColors, UpdateBodyArtColor);

    void UpdateAllHairColors(ByteColour colour)
    {
        UpdateHairColor(colour);
        UpdateBeardColor(colour);
        UpdateEyebrowColor(colour);
    }

    /// <summary>
    /// Unlike Choose, this passes the entry itself, so the updaters need not know which palette a
    /// colour came from.
    /// </summary>
    static void Pick(Move move, ref int position, ByteColour[] colours, Action<ByteColour> paint)
    {
        if (move.From(ref position, colours.Length)) paint(colours[position]);
    }
}
