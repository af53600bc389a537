namespace Brightfen.Selvane;

// Meshes of other models, bound to this body's bones.
public sealed partial class ModularCustomizationManager
{
    /// <summary>Something rigid that hangs on a bone of another model, such as a buckle.</summary>
    public sealed record SkinnedMeshRendererChildObjectDictionary(SceneObject thisTransform, SceneObject thisGameObject);

    /// <summary>Parts are not switched on and off: copies of them are bound to the body's bones.</summary>
    public bool modularBonedModelSwapping;

    /// <summary>The parts that are copied onto the body when it is made, with <see cref="modularBonedModelSwapping"/>.</summary>
    public SceneObject? defaultTorso, defaultHands, defaultFeet, defaultLegs, defaultEye;
    public SceneObject? defaultHead, defaultLowerLegs, defaultLowerArms, defaultUpperArms;

    /// <summary>The objects on the bone that was looked at last.</summary>
    public List<SkinnedMeshRendererChildObjectDictionary> skinnedMeshRendererChildObjectDictionary = [];

    /// <summary>The copies of such things that this body wears.</summary>
    public List<SceneObject> skinnedMeshRendererChildObjectDictionarySpawned = [];

    /// <summary>The nearest object of that name, the body itself and hidden ones included.</summary>
    public SceneObject? FindDeepChild(string aName) => Object.FindNearest(aName);

    /// <summary>The first object of that name below another, in tree order.</summary>
    public static SceneObject? FindDeepChild(SceneObject aParent, string aName) =>
        aParent.Tree().Skip(1).FirstOrDefault(below => below.Name == aName);

    /// <summary>Lets an object of this body show the mesh of another model, in that model's materials.</summary>
    public void ChangeRenderer(SceneObject? current, SceneObject? target)
    {
        if (SkinOf(current) is not { } currentSkin || SkinOf(target) is not { } targetSkin) return;
        currentSkin.Name = "ReplacementItem:" + target!.Name;
        SwapSkinnedmeshRenderer(currentSkin, targetSkin);
        currentSkin.Mesh = targetSkin.Mesh;
        currentSkin.Materials = [.. targetSkin.Materials];
    }

    /// <summary>Gives a renderer this body's bones in the order of another's, and the body whatever hangs on the other's bones.</summary>
    public void SwapSkinnedmeshRenderer(SkinRenderer currentSkin, SkinRenderer targetSkin)
    {
        DestroyChildenObjects();
        var bones = new SceneObject?[targetSkin.Bones.Length];
        foreach (var (index, source) in targetSkin.Bones.Index())
        {
            if (source is null) continue;
            var own = bones[index] = FindDeepChild(source.Name);
            if (own is null)
                Log.Warning($"Model has Extra bones that have not been accounted for at transform {index} with name {source.Name}", this);
            ProcessChildenObjects(source);
            // What hangs on the body's own bones is there already.
            if (own is not null && own != source) SpawnChildenObjects(skinnedMeshRendererChildObjectDictionary, own);
        }
        currentSkin.Bones = bones;
    }

    /// <summary>Puts a copy of a part model on the body. The list holds that copy, or nothing when the model has no skinned mesh.</summary>
    public List<SceneObject>? SwapSkinnedmeshRenderer(SceneObject? thisobject, int _)
    {
        if (thisobject.Live() is not { } part) return null;
        var item = Resources.Load<SkinnedReplacementItem>(@"SkinnedReplacementItems\" + part.Name) ?? new() { modelReplacement = part };
        if (SkinOf(item.modelReplacement) is not { } skin) return [];
        var copy = skin.Object.Copy(Object);
        copy.Name = part.Name;
        copy.Active = true;
        var equipment = copy.GetOrAdd<SkinnedEquipment>();
        equipment.target = Object;
        equipment.ProcessBones();
        return [copy];
    }

    /// <summary>Takes off what the last model brought along. That model keeps its own, so it can be worn again.</summary>
    public void DestroyChildenObjects()
    {
        skinnedMeshRendererChildObjectDictionary.Clear();
        foreach (var copy in skinnedMeshRendererChildObjectDictionarySpawned) copy.DestroyNow();
        skinnedMeshRendererChildObjectDictionarySpawned.Clear();
    }

    public void ProcessChildenObjects(SceneObject thisobject) => skinnedMeshRendererChildObjectDictionary =
    [
        .. from child in thisobject.Children
           where child.Active
           from renderer in GetChildren(child)
           select new SkinnedMeshRendererChildObjectDictionary(thisobject, child),
    ];

    public void SpawnChildenObjects(List<SkinnedMeshRendererChildObjectDictionary> records, SceneObject thisObjectsParentTranform)
    {
        foreach (var (bone, attachment) in records)
        {
            Log.Warning($"SpawnChildenObjects at transform {bone.Name} with name {attachment.Name}", this);
            attachment.Active = true;
            skinnedMeshRendererChildObjectDictionarySpawned.Add(attachment.Copy(thisObjectsParentTranform));
        }
    }

    public static MeshRenderer[] GetChildren(SceneObject thisobject) => [.. thisobject.GetAll<MeshRenderer>()];

    static SkinRenderer? SkinOf(SceneObject? model) => model.Live()?.SwitchedOn<SkinRenderer>().FirstOrDefault();

    void SpawnDefaultParts()
    {
        ActiveHair = Named(defaultHairName) ?? ActiveHair;
        ActiveEyebrow = Named(defaultEyebrowName) ?? ActiveEyebrow;
        ActiveBeard = Named(defaultBeardName) ?? ActiveBeard;
        if (defaultEye.Live() is { } eye) ActiveEye = FindDeepChild(eye.Name) ?? ActiveEye;
        Spawn(BodyType.Hips, defaultLegs);
        Spawn(BodyType.Hands, defaultHands);
        Spawn(BodyType.Feet, defaultFeet);
        Spawn(BodyType.Torso, defaultTorso);
        Spawn(BodyType.Head, defaultHead);
        Spawn(BodyType.LowerLegs, defaultLowerLegs);
        Spawn(BodyType.LowerArms, defaultLowerArms);
        Spawn(BodyType.Upperarms, defaultUpperArms);

        SceneObject? Named(string name) => name.Length > 1 ? FindDeepChild(name) : null;
    }

    void Spawn(BodyType region, SceneObject? model)
    {
        if (SwapSkinnedmeshRenderer(model, 0) is { } copies) Record(region, copies);
    }

    /// <summary>Copies go for good; the body's own parts are only hidden, since they may be chosen again.</summary>
    void TakeOff(BodyType region)
    {
        foreach (var part in ActivePartsOf(region)?.Where(part => part.Exists()) ?? [])
        {
            if (part.Get<SkinnedEquipment>()?.target == Object && !ModelsOf(region).Contains(part)) part.DestroyNow();
            else if (Object.Holds(part)) part.Active = false;
        }
        Record(region);
    }
}
