namespace Brightfen.Selvane;

// Puts the body's own materials onto its renderers, hidden ones too. No renderer ever gets a copy: colours set later must reach it.
public sealed partial class ModularCustomizationManager
{
    /// <summary>A part that is listed for several regions belongs to the first of these.</summary>
    static readonly BodyType[] regionPrecedence =
    [
        BodyType.Helmet, BodyType.Head, BodyType.Feet, BodyType.LowerLegs, BodyType.Hips,
        BodyType.Upperarms, BodyType.LowerArms, BodyType.Hands, BodyType.Torso,
    ];

    IEnumerable<Renderer> Renderers => Object.Tree().Select(RendererOf).OfType<Renderer>();

    /// <summary>Every slot that shows one of the template's materials shows the body's instance of it from now on.</summary>
    public void ReplaceAllModelShaders()
    {
        foreach (var renderer in Renderers)
        {
            var region = regionPrecedence.FirstOrDefault(listed => ModelsOf(listed).Contains(renderer.Object), BodyType.None);
            if (renderer.Materials.Any(shown => IsNamedAfter(shown, bodyMat))) ReplaceChildShaders(region, ChildObjects(renderer.Object));
            renderer.Materials = [.. renderer.Materials.Select(shown => InstanceFor(shown, region))];
        }
    }

    public void ReplaceChildShaders(BodyType bodyType, List<SceneObject> goChildObjects)
    {
        if (bodyMat is null || bodyType != BodyType.None && !regionPrecedence.Contains(bodyType)) return;
        foreach (var child in goChildObjects)
            if (child.Exists() && RendererOf(child) is { } renderer) renderer.Materials = [BodyInstance(bodyType), .. renderer.Materials.Skip(1)];
    }

    public static List<SceneObject> ChildObjects(SceneObject thisParent) => [.. thisParent.Children];

    /// <summary>Every slot whose material is named after one material shows another from now on. The shader is that material's own.</summary>
    public void ReplaceModelShaders(Material? maerialToChangeFrom, Material? maerialToSwitchTo, Shader? shaderToUse)
    {
        foreach (var renderer in Renderers.Where(renderer => renderer.Materials.Any(IsReplaced)))
            renderer.Materials = [.. renderer.Materials.Select(shown => IsReplaced(shown) ? maerialToSwitchTo : shown)];

        bool IsReplaced(Material? shown) => IsNamedAfter(shown, maerialToChangeFrom);
    }

    /// <summary>Where a name fits several of the template's materials, the last test wins.</summary>
    Material? InstanceFor(Material? shown, BodyType region)
    {
        var instance = shown;
        if (IsNamedAfter(shown, bodyMat)) instance = BodyInstance(region);
        if (IsNamedAfter(shown, headMat) && region is BodyType.Head or BodyType.Helmet or BodyType.None)
            instance = internalHeadMat ?? internalMat;
        if (IsNamedAfter(shown, eyeMat)) instance = internalEyeMat ?? eyeMat;
        if (IsNamedAfter(shown, hairMat) && internalHairModels) instance = internalHairMat ?? hairMat;
        foreach (var (source, synced) in skinMaterialsToSync.Zip(skinMaterialsSynced).Concat(hairMaterialsToSync.Zip(hairMaterialsSynced)))
            if (IsNamedAfter(shown, source)) instance = synced;
        return instance;
    }

    Material? BodyInstance(BodyType region) => region == BodyType.None ? internalMat ?? bodyMat : OwnInstance(region) ?? internalMat;

    Material? OwnInstance(BodyType region) => region switch
    {
        BodyType.Hands => internalHandsMat,
        BodyType.LowerArms => internalLowerArmsMat,
        BodyType.Upperarms => internalUpperArmsMat,
        BodyType.Torso => internalTorsoMat,
        BodyType.Hips => internalHipsMat,
        BodyType.LowerLegs => internalLowerLegsMat,
        BodyType.Feet => internalFeetMat,
        BodyType.Head => internalHeadMat,
        BodyType.Helmet => internalHelmetMat,
        _ => null,
    };

    static bool IsNamedAfter(Material? shown, Material? source) =>
        shown is not null && source is not null && shown.Name.Contains(source.Name, StringComparison.Ordinal);

    static Renderer? RendererOf(SceneObject part) => part.Get<SkinRenderer>() ?? (Renderer?)part.Get<MeshRenderer>();
}
