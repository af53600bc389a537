/*
 * Puts a torso model or a whole outfit on the body by giving its meshes to replacement objects.
 * ReplaceTorso turns names into models or outfits and hands them to the two ChangeBody overloads,
 * one for a single torso, one for an outfit spread over the regions. Both keep the parts worn so
 * far in the Default lists before hiding them. ReplacementOf ties a region to its object, and a
 * region without a live one is passed over.
 */
namespace Brightfen.Selvane;

// Torsos and whole outfits that are not shown themselves: objects kept for the purpose take on their meshes.
public sealed partial class ModularCustomizationManager
{
    /// <summary>The torso's text names one of <see cref="replacementItems"/>.</summary>
    public bool modularModelSwapping;
    /// <summary>
    /// ReplaceTorso takes the first entry whose ReplacementName matches, while SwitchTorso goes by
    /// position, so both names and order matter.
    /// </summary>
    public List<ModularReplacementItem> replacementItems = [];

    /// <summary>Shows a torso model, or an outfit that is one piece from head to foot.</summary>
    public SceneObject? replacementObject;
    public SceneObject? headReplacementObject, torsoReplacementObject, upperArmsReplacementObject, lowerArmsReplacementObject;
    public SceneObject? hipsReplacementObject, lowerLegsReplacementObject, feetReplacementObject, handsReplacementObject;

    // The very lists that the regions had when they were last replaced.
    public List<SceneObject>? DefaultHead { get; set; }
    public List<SceneObject>? DefaultHands { get; set; }
    public List<SceneObject>? DefaultLowerArms { get; set; }
    public List<SceneObject>? DefaultUpperArms { get; set; }
    public List<SceneObject>? DefaultTorso { get; set; }
    public List<SceneObject>? DefaultHips { get; set; }
    public List<SceneObject>? DefaultLowerLegs { get; set; }
    public List<SceneObject>? DefaultFeet { get; set; }

    /// <summary>Makes a torso model the torso.</summary>
    public void ChangeBody(SceneObject? targetBody)
    {
        if (ActiveTorso is null || targetBody.Live() is not { } torso) return;
        DefaultTorso = ActiveTorso;
        Hide(ActiveTorso);
        if (replacementObject.Live() is { } replacement)
        {
            // Only a model that this body holds is switched off. One from elsewhere merely
            // supplies its mesh.
            if (Object.Holds(torso)) torso.Active = false;
            replacement.Active = true;
            ChangeRenderer(replacement, torso);
            // The region gets the model and not the object that shows it, whose name is left alone
            // here, unlike in Wear.
            Record(BodyType.Torso, torso);
            return;
        }
        // A model from elsewhere becomes one of the body's own parts the first time it is worn.
        var own = Object.Holds(torso) ? torso : FindDeepChild(torso.Name) ?? SwapSkinnedmeshRenderer(torso, 0)?.FirstOrDefault();
        // Where no part was found or made, the current parts are passed again, as a copy, so that
        // it is not the list DefaultTorso now holds.
        Exchange(BodyType.Torso, ActiveTorso, own is null ? [.. ActiveTorso] : [own]);
    }

    /// <summary>Puts on an outfit. The regions record it by its name, which is what another client needs to show the same.</summary>
    public void ChangeBody(ModularReplacementItem? targetBody)
    {
        if (ActiveTorso is null || targetBody is not { } outfit) return;
        // Every region with a live object switches to it, even if the outfit has no entry for that
        // region. Parts are remembered in this pass alone: by the next one the region has recorded
        // its replacement, and the earlier parts would be lost.
        foreach (var region in regions)
        {
            if (ReplacementOf(region) is not { } replacement) continue;
            RememberParts(region);
            Wear(outfit, region, replacement);
        }
        foreach (var entry in outfit.replacementItems)
        {
            // A one-piece model counts as the torso but is shown by replacementObject, so the
            // torso can be worn twice here, first with torsoReplacementObject and then with this.
            var whole = entry == ReplacementItems.FullBody;
            var region = whole ? BodyType.Torso : ModularReplacementItem.RegionOf(entry);
            var replacement = whole ? replacementObject.Live() : ReplacementOf(region);
            if (replacement is null || FindOutfitPart(outfit, entry) is not { } part) continue;
            ChangeRenderer(replacement, part);
            Wear(outfit, region, replacement);
        }
    }

    void Wear(ModularReplacementItem outfit, BodyType region, SceneObject replacement)
    {
        // Hiding comes first, as the replacement may itself be among the active parts when outfits
        // follow one another, and would end up switched off.
        Hide(ActivePartsOf(region));
        replacement.Name = outfit.ReplacementName;
        replacement.Active = true;
        Record(region, replacement);
    }

    SceneObject? FindOutfitPart(ModularReplacementItem outfit, ReplacementItems entry)
    {
        if (outfit.fullModelReplacement.Live() is not { } model) return null;
        var name = outfit.PartName(entry);
        if (entry != ReplacementItems.FullBody) return FindDeepChild(model, name);
        // A one-piece mesh is sought under the model's own name, then under the part name unless
        // that is empty, and last by the model's name without being limited to the model.
        return FindDeepChild(model, model.Name) ?? (name.Length > 0 ? FindDeepChild(model, name) : null) ?? FindDeepChild(model.Name);
    }

    void ReplaceTorso(string[] names)
    {
        // Names without a match are skipped: a missing outfit reaches ChangeBody as null, which
        // returns before hiding anything. If several match, each is applied in turn and the last
        // one stands.
        foreach (var name in names)
        {
            if (modularModelSwapping)
            {
                ChangeBody(replacementItems.Find(outfit => outfit.ReplacementName == name));
                continue;
            }
            if (torsoModels.Find(model => model.Live()?.Name == name) is not { } torso) continue;
            if (modularBonedModelSwapping) Record(BodyType.Torso, torso);
            else ChangeBody(torso);
        }
    }

    /// <summary>
    /// Types without an object here, such as Face, give null, which callers take as nothing to
    /// replace.
    /// </summary>
    SceneObject? ReplacementOf(BodyType region) => (region switch
    {
        BodyType.Head => headReplacementObject,
        BodyType.Torso => torsoReplacementObject,
        BodyType.Upperarms => upperArmsReplacementObject,
        BodyType.LowerArms => lowerArmsReplacementObject,
        BodyType.Hips => hipsReplacementObject,
        BodyType.LowerLegs => lowerLegsReplacementObject,
        BodyType.Feet => feetReplacementObject,
        BodyType.Hands => handsReplacementObject,
        _ => null,
    }).Live();

    bool IsReplacement(SceneObject found) => found == replacementObject || regions.Any(region => ReplacementOf(region) == found);

    /// <summary>
    /// Two objects can show the torso, so both are hidden. The list may contain nulls.
    /// </summary>
    void HideReplacements(BodyType region) => Hide([ReplacementOf(region), region == BodyType.Torso ? replacementObject : null]);

    /// <summary>
    /// Keeps references, not copies, so a list that is later changed in place changes here too.
    /// </summary>
    void RememberParts(BodyType region) => _ = region switch
    {
        BodyType.Head => DefaultHead = ActiveHead,
        BodyType.Torso => DefaultTorso = ActiveTorso,
        BodyType.Upperarms => DefaultUpperArms = ActiveUpperArms,
        BodyType.LowerArms => DefaultLowerArms = ActiveLowerArms,
        BodyType.Hips => DefaultHips = ActiveHips,
        BodyType.LowerLegs => DefaultLowerLegs = ActiveLowerLegs,
        BodyType.Feet => DefaultFeet = ActiveFeet,
        BodyType.Hands => DefaultHands = ActiveHands,
        _ => null,
    };
}
