namespace Brightfen.Selvane;

// Many bodies are drawn with one template's materials. Each makes instances of its own, so that its colours touch no other.
public sealed partial class ModularCustomizationManager
{
    /// <summary>The materials of the template's renderers. No name may be contained in another: slots are found by it.</summary>
    public Material? bodyMat, headMat, hairMat, eyeMat, mouthMat;
    public Shader? bodyShader, headShader, hairShader, eyeShader, mouthShader;

    /// <summary>Further materials of the template that take the colour of skin or hair.</summary>
    public List<Material?> skinMaterialsToSync = [], hairMaterialsToSync = [];

    /// <summary>This body's instances of those, in the same order.</summary>
    public List<Material?> skinMaterialsSynced = [], hairMaterialsSynced = [];

    /// <summary>Every region has an instance, and so colours, of its own.</summary>
    public bool enableMultipleCharacterColors;

    /// <summary>Whether beard and eyebrows have colours of their own, too.</summary>
    public bool allowDifferentHairColors;

    /// <summary>The renderers keep the template's materials.</summary>
    public bool completelyDisableInstancedMaterials;

    /// <summary>The skin, and every region that has no instance of its own.</summary>
    public Material? internalMat;
    public Material? internalHandsMat, internalLowerArmsMat, internalUpperArmsMat, internalTorsoMat, internalHipsMat;
    public Material? internalHelmetMat, internalLowerLegsMat, internalFeetMat, internalHeadMat;
    public Material? internalHairMat, internalMouthMat, internalEyeMat, internalBeardMat, internalEyebrowMat;

    /// <summary>The materials that are made from the body's, beside the skin itself.</summary>
    IEnumerable<Material> RegionInstances => new[]
    {
        internalHandsMat, internalTorsoMat, internalUpperArmsMat, internalLowerArmsMat,
        internalHipsMat, internalLowerLegsMat, internalFeetMat, internalHelmetMat,
    }.OfType<Material>();

    void MakeInstances()
    {
        Reconcile(ref bodyShader, bodyMat, "Body");
        Reconcile(ref headShader, headMat, "Head");
        Reconcile(ref hairShader, hairMat, "Hair");
        Reconcile(ref eyeShader, eyeMat, "Eye");
        Reconcile(ref mouthShader, mouthMat, "Mouth");

        internalMat ??= SkinInstance("internalMat");
        if (bodyShader is not null) skinMaterialsSynced.AddRange(Followers(skinMaterialsToSync, bodyShader, defaultSkinColor));
        if (hairShader is not null) hairMaterialsSynced.AddRange(Followers(hairMaterialsToSync, hairShader, defaultHairColor));
        if (enableMultipleCharacterColors) MakeRegionInstances();
        internalHeadMat ??= headShader is null && headMat is null
            ? SkinInstance("internalBodyHeadMat")
            : InstanceOf(headMat, headShader, "internalHeadMat", defaultSkinColor);
        MakeHairInstances();
        internalMouthMat = OwnOrSkin(internalMouthMat, mouthMat, mouthShader, "internalMouthMat", defaultMouthColor);
        internalEyeMat = OwnOrSkin(internalEyeMat, eyeMat, eyeShader, "internalEyeMat", defaultEyeColor);
    }

    void Reconcile(ref Shader? shader, Material? material, string word)
    {
        if (material is null || shader == material.Shader) return;
        if (shader is not null) Log.Warning($"Modular Warning: {word} shader replaced for the correct item.", this);
        shader = material.Shader;
    }

    void MakeRegionInstances()
    {
        internalHandsMat ??= SkinInstance("internalHandsMat");
        internalLowerArmsMat ??= SkinInstance("internalLowerArmsMat");
        internalUpperArmsMat ??= SkinInstance("internalUpperArmsMat");
        internalTorsoMat ??= SkinInstance("internalTorsoMat");
        internalHipsMat ??= SkinInstance("internalHipsMat");
        internalFeetMat ??= SkinInstance("internalFeetMat");
        internalLowerLegsMat ??= SkinInstance("internalLowerLegsMat");
        if (headShader is not null && headMat is not null) internalHelmetMat ??= InstanceOf(bodyMat, bodyShader, "internalHelmetMat", null);
    }

    void MakeHairInstances()
    {
        if ((hairShader ?? bodyShader) is not { } shader) return;
        var source = hairMat ?? bodyMat;
        internalHairMat = InstanceOf(source ?? new(shader), shader, "internalHairMat", defaultHairColor);
        if (internalBeardMat is not null || !allowDifferentHairColors || source is null) return;
        internalBeardMat = InstanceOf(source, shader, "internalBeardMat", defaultHairColor);
        internalEyebrowMat = InstanceOf(source, shader, "internalEyebrowMat", defaultHairColor);
    }

    /// <summary>From now on beard and eyebrows have colours of their own, which begin as the hair's.</summary>
    public void PartHairColours()
    {
        if (allowDifferentHairColors || internalHairMat is not { } hair) return;
        allowDifferentHairColors = true;
        internalBeardMat = new(hair) { Name = "internalBeardMat" + myGUID };
        internalEyebrowMat = new(hair) { Name = "internalEyebrowMat" + myGUID };
        ActiveBeardColor = ActiveEyebrowColor = ActiveHairColor;
        if (ActiveBeard.Live() is { } beard) PaintFirstSlot(beard, internalBeardMat);
        if (ActiveEyebrow.Live() is { } brows) PaintFirstSlot(brows, internalEyebrowMat);
        Appearance?.RequestMeshRecombine();
    }

    IEnumerable<Material?> Followers(List<Material?> sources, Shader shader, ByteColour colour) =>
        sources.Select(source => InstanceOf(source, shader, source?.Name + "_internalSynced", colour));

    Material? OwnOrSkin(Material? present, Material? source, Shader? shader, string word, ByteColour colour) =>
        (present is null ? InstanceOf(source, shader, word, colour) : null) ?? internalMat;

    Material? SkinInstance(string word) => InstanceOf(bodyMat, bodyShader, word, defaultSkinColor);

    Material? InstanceOf(Material? source, Shader? shader, string word, ByteColour? colour)
    {
        if (source is null || shader is null) return null;
        var instance = new Material(source) { Shader = shader, Name = word + myGUID };
        if (colour is { } main) SetMaterialColor(instance, main);
        return instance;
    }

    /// <summary>A copied body starts out with the original's instances. From here on it has its own, in the same colours.</summary>
    void PartFromOriginal()
    {
        var original = myGUID.ToString();
        myGUID = Guid.NewGuid();
        var twins = new Dictionary<Material, Material>();
        Material? Own(Material? material)
        {
            if (material is null || !material.Name.EndsWith(original, StringComparison.Ordinal)) return material;
            twins.TryAdd(material, new(material) { Name = material.Name[..^original.Length] + myGUID });
            return twins[material];
        }

        foreach (var renderer in Renderers) renderer.Materials = [.. renderer.Materials.Select(Own)];
        skinMaterialsSynced = skinMaterialsSynced.ConvertAll(Own);
        hairMaterialsSynced = hairMaterialsSynced.ConvertAll(Own);
        internalMat = Own(internalMat);
        internalHeadMat = Own(internalHeadMat);
        internalHelmetMat = Own(internalHelmetMat);
        internalTorsoMat = Own(internalTorsoMat);
        internalHipsMat = Own(internalHipsMat);
        internalHandsMat = Own(internalHandsMat);
        internalUpperArmsMat = Own(internalUpperArmsMat);
        internalLowerArmsMat = Own(internalLowerArmsMat);
        internalLowerLegsMat = Own(internalLowerLegsMat);
        internalFeetMat = Own(internalFeetMat);
        internalHairMat = Own(internalHairMat);
        internalBeardMat = Own(internalBeardMat);
        internalEyebrowMat = Own(internalEyebrowMat);
        internalMouthMat = Own(internalMouthMat);
        internalEyeMat = Own(internalEyeMat);
    }
}
