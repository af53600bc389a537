namespace Brightfen.Selvane;

// Hair, beard, eyebrows, mouth, eyes, ears and tusks. Each is chosen by its index, and -1 chooses nothing.
public sealed partial class ModularCustomizationManager
{
    const int NoChoice = -1;

    public List<SceneObject> hairModels = [], beardModels = [], eyebrowModels = [], mouthModels = [];
    public List<SceneObject> eyeModels = [], earModels = [], tuskModels = [];

    /// <summary>The feature's models are parts of the body, to be switched on. Otherwise they are copied onto its socket.</summary>
    public bool internalHairModels, internalBeardModels, internalEyebrowModels, internalMouthModels;
    public bool internalEyeModels, internalEarModels, internalTuskModels;

    /// <summary>The sockets of copies. Hair goes on the parent slot, and tusks go with the mouth.</summary>
    public string parentSlot = "", beardSlot = "", eyebrowSlot = "", mouthSlot = "", eyeSlot = "", earSlot = "";

    public string defaultHairName = "", defaultBeardName = "", defaultEyebrowName = "";
    public string defaultFemaleHairName = "", defaultFemaleBeardName = "";

    public SceneObject? ActiveHair { get; set; }
    public SceneObject? ActiveBeard { get; set; }
    public SceneObject? ActiveEyebrow { get; set; }
    public SceneObject? ActiveMouth { get; set; }
    public SceneObject? ActiveEye { get; set; }
    public SceneObject? ActiveEar { get; set; }
    public List<SceneObject>? ActiveTusk { get; set; }

    public int ActiveHairId { get; set; }
    public int ActiveBeardId { get; set; }
    public int ActiveEyebrowId { get; set; }
    public int ActiveMouthId { get; set; }
    public int ActiveEyeId { get; set; }
    public int ActiveEarId { get; set; }
    public int ActiveTuskId { get; set; }

    /// <param name="KeepsPlace">A copy sits on its socket as its model sits on its parent; otherwise right on it.</param>
    sealed record Feature(List<SceneObject> Models, bool IsBuiltIn, string Socket, Material? Material, bool KeepsPlace = false);

    public void UpdateHairModel(int index)
    {
        if (index == NoChoice) return;
        // Nothing tells which cut the template left switched on.
        if (internalHairModels && !ActiveHair.Exists()) Hide(hairModels);
        var feature = new Feature(hairModels, internalHairModels, parentSlot, internalHairMat, KeepsPlace: true);
        if (Show(feature, index, ActiveHair) is not { } hair) return;
        ActiveHair = hair;
        ActiveHairId = index;
        Appearance?.KeepHeadCovered();
        if (!internalHairModels) return;
        Appearance?.ReassertWig();
        Appearance?.RequestMeshRecombine();
    }

    public void UpdateBeardModel(int index)
    {
        var material = allowDifferentHairColors ? internalBeardMat : internalHairMat;
        var feature = new Feature(beardModels, internalBeardModels, beardSlot, material, KeepsPlace: true);
        if (Show(feature, index, ActiveBeard) is { } beard) (ActiveBeard, ActiveBeardId) = (beard, index);
        Appearance?.KeepHeadCovered();
    }

    public void UpdateEyebrowModel(int index)
    {
        var material = allowDifferentHairColors ? internalEyebrowMat : internalHairMat;
        var feature = new Feature(eyebrowModels, internalEyebrowModels, eyebrowSlot, material);
        if (Show(feature, index, ActiveEyebrow) is { } brows) (ActiveEyebrow, ActiveEyebrowId) = (brows, index);
        Appearance?.KeepHeadCovered();
    }

    public void UpdateMouthModel(int index)
    {
        var feature = new Feature(mouthModels, internalMouthModels, mouthSlot, internalMouthMat);
        if (Show(feature, index, ActiveMouth) is { } mouth) (ActiveMouth, ActiveMouthId) = (mouth, index);
    }

    public void UpdateEyeModel(int index)
    {
        var feature = new Feature(eyeModels, internalEyeModels, eyeSlot, internalEyeMat);
        if (Show(feature, index, ActiveEye) is { } eyes) (ActiveEye, ActiveEyeId) = (eyes, index);
    }

    public void UpdateEarModel(int index)
    {
        var feature = new Feature(earModels, internalEarModels, earSlot, internalMat);
        if (Show(feature, index, ActiveEar) is { } ears) (ActiveEar, ActiveEarId) = (ears, index);
    }

    public void UpdateTuskModel(int index)
    {
        ActiveTusk ??= [];
        var tusks = Show(new(tuskModels, internalTuskModels, mouthSlot, internalMat), index, [.. ActiveTusk]);
        ActiveTusk.RemoveAll(old => tusks is not null || !old.Exists());
        if (tusks is null) return;
        ActiveTusk.Add(tusks);
        ActiveTuskId = index;
    }

    /// <summary>Takes off what was shown, then shows the model at an index. That one is returned, if there is one.</summary>
    SceneObject? Show(Feature feature, int index, params SceneObject?[] shown)
    {
        if (index == NoChoice) return null;
        foreach (var old in shown)
        {
            if (feature.IsBuiltIn) old.Live()?.Active = false;
            else old.Live()?.DestroyNow();
        }
        if (feature.Models.ElementAtOrDefault(index).Live() is not { } model) return null;
        if (feature.IsBuiltIn) model.Active = true;
        else model = CopyOntoSocket(feature, model);
        if (!completelyDisableInstancedMaterials && feature.Material is { } material) PaintFirstSlot(model, material);
        return model;
    }

    SceneObject CopyOntoSocket(Feature feature, SceneObject model)
    {
        var copy = model.Copy(Appearance?.GetSocketTransform(feature.Socket) ?? Object);
        copy.Name = model.Name;
        copy.LocalRotation = Quaternion.Identity;
        if (feature.KeepsPlace) copy.Active = true;
        else (copy.LocalPosition, copy.LocalScale) = (Vector3.Zero, Vector3.One);
        return copy;
    }

    void PaintFirstSlot(SceneObject model, Material material)
    {
        Renderer? skinned = SkinOf(model), rigid = model.SwitchedOn<MeshRenderer>().FirstOrDefault();
        if ((skinned ?? rigid) is not { Materials: [_, .. var others] } renderer) return;
        renderer.Materials = [material, .. others];
        // What is rigid beside hair is an ornament; beside a mouth, an eye or an ear it is more of the same.
        var isHair = material == internalHairMat || material == internalBeardMat || material == internalEyebrowMat;
        if (!isHair) rigid?.Materials = [material, .. others];
    }

    void FindDefaultHair()
    {
        ActiveHair = Named(IsFemale ? defaultFemaleHairName : defaultHairName) ?? ActiveHair;
        ActiveBeard = Named(IsFemale ? defaultFemaleBeardName : defaultBeardName) ?? ActiveBeard;

        SceneObject? Named(string name) => name.Length > 0 ? FindDeepChild(name) : null;
    }
}
