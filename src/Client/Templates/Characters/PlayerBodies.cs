/*
 * Makes body templates on demand from paths under "Characters/", and answers null for a path it
 * can't match. Build creates the pieces, lists their shapes, switches everything off, and then
 * lets Dress, GiveHair and GiveFace switch on what the tribe and clothes call for. These also fill
 * the customization manager's lists and indexes, which must agree with the order in BodyChoices.
 * Looks come last, on the finished body.
 */
using Brightfen;
using Brightfen.Selvane;
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// The bodies of players, such as "Characters/Deva/Woman/Guard": a tribe, "Man" or "Woman", and first clothes.
/// All hold the same pieces, so any stored appearance fits any of them; they differ in what they show at first.
/// </summary>
static class PlayerBodies
{
    [OnLoad(StartStep.GameParts)]
    static void Offer() => Resources.AddMaker<Template>("Characters/", path =>
    {
        // The path must have exactly four parts: "Characters/Deva/Woman/Guard" fits, while
        // "Characters/Deva/Woman" gives null.
        if (path.Split('/') is not [_, var tribeName, ("Man" or "Woman") and var sex, var clothesName]) return null;
        if (Array.Find(Tribe.All, tribe => tribe.Name == tribeName) is not { } tribe) return null;
        if (Array.Find(FirstClothes.All, clothes => clothes.Name == clothesName) is not { } clothes) return null;
        // Made outside the callback, so every body that this template's callback builds shares one
        // set of materials.
        var materials = new BodyMaterials(tribe, clothes);
        return new(clothes.Name, root => Build(root, sex == "Woman", tribe, clothes, materials));
    });

    static void Build(SceneObject root, bool woman, Tribe tribe, FirstClothes clothes, BodyMaterials materials)
    {
        // GiveHair gets this same list, so that a woman's beard index counts within her single
        // entry.
        string[] beards = woman ? [BodyChoices.NoBeard] : BodyChoices.Beards;
        string[] pieces =
        [
            .. BodyChoices.Regions.SelectMany(region => region.Pieces), BodyChoices.Cape, .. BodyChoices.Hair, .. beards,
            .. BodyChoices.Brows, .. BodyChoices.Eyes, .. BodyChoices.Mouths, .. BodyChoices.Ears, .. BodyChoices.Tusks,
        ];
        // Names without an entry in the wardrobe are not built, but they stay in the full list,
        // because the choices below look up a child for them as well.
        People.Build(root, woman, [.. pieces.Where(Diya.Art.Wardrobe.Pieces.ContainsKey)], materials.Of);
        // The shapes are listed while every piece is still switched on.
        root.Add<MorphShapesManager>(ListShapes);
        // From here on a piece shows only if a later step switches it on, so this has to come
        // before Dress and Choose.
        foreach (var piece in pieces) root.Child(piece).Active = false;
        root.Add<ModularCustomizationManager>(body =>
        {
            body.gender = woman ? characterGender.Female : characterGender.Male;
            body.blendshapePresetObjects = [.. BodyChoices.Builds];
            materials.GiveTo(body);
            // The head comes from the tribe and everything else from the clothes, so any outfit
            // goes with any tribe.
            Dress(body, [tribe.Head, .. clothes.Pieces.Split(' ')]);
            root.Child(BodyChoices.Cape).Active = clothes.HasCape;
            GiveHair(body, woman ? clothes.WomansHair : clothes.MansHair, beards, woman ? BodyChoices.NoBeard : clothes.Beard);
            GiveFace(body, tribe, woman);
        });
        Looks.Give(root);
    }

    /// <summary>Each shape gets one slider, on the first piece that leads it. Blinks and glances are the eyes' own affair.</summary>
    static void ListShapes(MorphShapesManager morphs)
    {
        morphs.InitializeMorphShapes();
        // Names of shapes that already have a slider, shared across all meshes so that a later
        // mesh doesn't offer the same one again.
        var offered = new HashSet<string>();
        foreach (var mesh in morphs.morphShapeObjects)
        {
            // Those come last in a mesh, so the others keep their places.
            mesh.morphShapeValues.RemoveAll(shape => shape.activationName.Length == 0);
            foreach (var shape in mesh.morphShapeValues)
            {
                var leads = shape.name.StartsWith(morphs.blendShapePrimaryPrefix, StringComparison.Ordinal);
                // The order of the tests matters: a name is used up only by a shape that is
                // visible and leads, so a hidden one can't take the slider from a later mesh.
                shape.isVisible = shape.isVisible && leads && offered.Add(shape.activationName);
                // Height concerns the whole figure, so it is no head item even on a head mesh.
                shape.isHeadItem = mesh.objectName.StartsWith("Head", StringComparison.Ordinal) && shape.activationName != "Height";
                shape.minAllowedValue = BodyChoices.LowestOf(shape.activationName);
            }
            // Counted last, since the loop above may just have hidden some shapes.
            mesh.numVisibleShapes = mesh.morphShapeValues.Count(shape => shape.isVisible);
        }
    }

    static void Dress(ModularCustomizationManager body, string[] worn)
    {
        // These are the slot names that ArmourDisplays.Armour is given. Two regions can share one,
        // as the torso and upper arms share "Armor", so spellings must agree in both places.
        body.torsoSlot = body.upperarmSlot = "Armor";
        body.handsSlot = body.lowerarmSlot = "Gloves";
        body.hipSlot = body.lowerlegSlot = "Pants";
        body.feetSlot = "Boots";
        foreach (var (region, pieces) in BodyChoices.Regions)
        {
            body.ModelsOf(region).AddRange(pieces.Select(body.Object.Child));
            // Intersect leaves the worn piece of this region, or nothing for helmets. A region
            // without a list of default names is skipped.
            body.DefaultNamesOf(region)?.AddRange(pieces.Intersect(worn));
        }
        // This must come before the indexes are read, because Worn looks for the first active
        // model and gives -1 if there is none.
        foreach (var piece in worn) body.Object.Child(piece).Active = true;

        // The steppers go on from what is worn.
        int Worn(List<SceneObject> models) => models.FindIndex(model => model.Active);
        // A Deva guard starts with head 1 (Head_Blessed), torso 2 (Torso_Guard) and hips 1
        // (Hips_Skirt).
        body.switchHead = Worn(body.headModels);
        body.torsoIndex = Worn(body.torsoModels);
        body.hipsIndex = Worn(body.hipModels);
        body.upperArmIndex = Worn(body.upperArmModels);
        body.lowerArmIndex = Worn(body.lowerArmModels);
        body.handIndex = Worn(body.handModels);
        body.lowerLegIndex = Worn(body.lowerLegModels);
        body.feetIndex = Worn(body.feetModels);
    }

    static void GiveHair(ModularCustomizationManager body, string hair, string[] beards, string beard)
    {
        body.internalHairModels = body.internalBeardModels = true;
        // A body has one sex, so both defaults can hold the same name.
        body.defaultHairName = body.defaultFemaleHairName = hair;
        body.defaultBeardName = body.defaultFemaleBeardName = beard;
        (body.hairModels, _, body.ActiveHairId) = Choose(body, BodyChoices.Hair, hair);
        (body.beardModels, _, body.ActiveBeardId) = Choose(body, beards, beard);
        body.switchHair = body.ActiveHairId;
        body.switchBeard = body.ActiveBeardId;
    }

    static void GiveFace(ModularCustomizationManager body, Tribe tribe, bool woman)
    {
        body.internalEyebrowModels = body.internalEyeModels = body.internalMouthModels = true;
        body.internalEarModels = body.internalTuskModels = true;
        // Fierceness is tested first, so an Asura woman gets stern brows and not arched ones.
        var (brows, eyes, mouth) = tribe.IsFierce ? ("Brows_Stern", "Eyes_Keen", "Mouth_Proud")
            : woman ? ("Brows_Arched", "Eyes_Almond", "Mouth_Smiling")
            : ("Brows_Soft", "Eyes_Almond", "Mouth_Calm");
        (body.eyebrowModels, body.ActiveEyebrow, body.ActiveEyebrowId) = Choose(body, BodyChoices.Brows, brows);
        (body.eyeModels, body.ActiveEye, body.ActiveEyeId) = Choose(body, BodyChoices.Eyes, eyes);
        (body.mouthModels, body.ActiveMouth, body.ActiveMouthId) = Choose(body, BodyChoices.Mouths, mouth);
        (body.earModels, body.ActiveEar, body.ActiveEarId) = Choose(body, BodyChoices.Ears, tribe.Ears);
        (body.tuskModels, var tusks, body.ActiveTuskId) = Choose(body, BodyChoices.Tusks, tribe.Tusks);
        // The manager keeps shown tusks as a list, unlike the other features, so the single piece
        // is wrapped.
        body.ActiveTusk = [tusks];
        body.switchEyebrow = body.ActiveEyebrowId;
        body.switchEye = body.ActiveEyeId;
        body.switchMouth = body.ActiveMouthId;
        body.switchEar = body.ActiveEarId;
        body.switchTusk = body.ActiveTuskId;
    }

    /// <summary>Switches one of a feature's pieces on.</summary>
    static (List<SceneObject> Models, SceneObject Shown, int Index) Choose(ModularCustomizationManager body, string[] choices, string chosen)
    {
        var shown = body.Object.Child(chosen);
        shown.Active = true;
        // The index is the position in choices. A name missing from them would give -1 although
        // its child was switched on, so chosen must be one of them.
        return ([.. choices.Select(body.Object.Child)], shown, Array.IndexOf(choices, chosen));
    }
}
