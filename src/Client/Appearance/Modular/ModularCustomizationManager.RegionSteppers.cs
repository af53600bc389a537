/*
 * Lets the player move through the parts of each region. Each public method makes a Move from a
 * direction or an index and passes it on with the region's own position. SwitchPart hides the old
 * model, moves the position and shows the new model, or has it respawned when boned models are
 * swapped. The torso goes through SwitchTorso first, as it may choose among outfits instead.
 */
namespace Brightfen.Selvane;

// The creation screen's steppers for the regions: a step on or back, or the part at an index.
public sealed partial class ModularCustomizationManager
{
    /// <summary>
    /// The position lasts between calls, since a step starts from it, and is passed by reference so
    /// that the move can change it.
    /// </summary>
    public int switchFace, switchHead, handIndex, lowerArmIndex, upperArmIndex, torsoIndex, hipsIndex, lowerLegIndex, feetIndex;
    /// <summary>
    /// Counts through replacementItems, whose length has nothing to do with that of torsoModels, so
    /// torsoIndex cannot serve for both.
    /// </summary>
    public int replacementIndex;

    public void SwitchFace(bool reverse) => SwitchPart(Move.Step(reverse), ref switchFace, BodyType.Face);
    public void SwitchFace(int id) => SwitchPart(Move.Clamp(id), ref switchFace, BodyType.Face);

    public void SwitchHead(bool reverse) => SwitchPart(Move.Step(reverse), ref switchHead, BodyType.Head);
    public void SwitchHead(int id) => SwitchPart(ClampUnlessBoned(id), ref switchHead, BodyType.Head);

    public void SwitchHands(bool reverse) => SwitchPart(Move.Step(reverse), ref handIndex, BodyType.Hands);
    /// <summary>
    /// The kind of move for an index differs between regions: hands use OrLast in either mode, feet
    /// use Wrap, hips and lower legs Clamp.
    /// </summary>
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
    public void SwitchTorso(int id) => SwitchTorso(modularModelSwapping ? Move.Wrap(id) : Move.Clamp(id));

    void SwitchTorso(Move move)
    {
        // Outfits take precedence over boned models if both flags are set. They are passed on by
        // name, and nothing is hidden here.
        if (modularModelSwapping)
        {
            if (move.From(ref replacementIndex, replacementItems.Count))
                UpdateBodyModel(replacementItems[replacementIndex].ReplacementName, BodyType.Torso);
        }
        else if (!modularBonedModelSwapping) SwitchPart(move, ref torsoIndex, BodyType.Torso);
        else if (move.From(ref torsoIndex, torsoModels.Count)) Respawn(BodyType.Torso, torsoModels[torsoIndex]);
    }

    void SwitchPart(Move move, ref int position, BodyType region)
    {
        var models = ModelsOf(region);
        // This must precede the move, which overwrites the old position. A position of -1 counts
        // as 0, so the first model is hidden; one past the end, or an empty list, hides nothing.
        models.ElementAtOrDefault(Math.Max(0, position)).Live()?.Active = false;
        if (!move.From(ref position, models.Count) || models[position].Live() is not { } model) return;
        // A face lies on the head and is never copied.
        if (modularBonedModelSwapping && region != BodyType.Face) Respawn(region, model);
        // Reached without boned models, and by a face in either mode: the listed model itself is
        // shown.
        model.Active = true;
        UpdateBodyModel(model.Name, region);
    }

    void Respawn(BodyType region, SceneObject model)
    {
        // TakeOff goes by region, so it has to run before the new part is there.
        TakeOff(region);
        Spawn(region, model);
    }

    /// <summary>
    /// For the head and both parts of the arms, where the mode decides how an index is treated.
    /// </summary>
    Move ClampUnlessBoned(int id) => modularBonedModelSwapping ? Move.OrLast(id) : Move.Clamp(id);
}
