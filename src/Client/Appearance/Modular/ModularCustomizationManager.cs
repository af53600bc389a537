using Selvane;

namespace Brightfen.Selvane;

public enum characterGender { Male, Female }

/// <summary>
/// A body that holds every part it can show, most of them hidden. It knows which are shown, in which materials, colours and shapes,
/// and changes them. A name, index or material that it does not have makes an operation do nothing; none fails.
/// </summary>
/// <remarks>
/// Public fields are filled by the body's template. The "Active…" properties are the body's own account of what it shows.
/// </remarks>
public sealed partial class ModularCustomizationManager : Component
{
    /// <summary>The region, or the material, that an operation acts on.</summary>
    public enum BodyType
    {
        Hands, LowerArms, Upperarms, Torso, Hips, LowerLegs, Head, None, Helmet, Cape, Feet, Face, Skin, Eye, Hair, Mouth, FullBody,
    }

    public enum ShaderColorType
    {
        Primary, Secondary, LeatherPrimary, LeatherSecondary, MetalPrimary, MetalDark, MetalSecondary,
        Hair, Skin, Stubble, Scar, BodyArt, Eyes, Mouth, Beard, LeatherTertiary, Tertiary,
    }

    public characterGender gender;
    public string defaultFaithName = "";
    public SelvaneMobAppearance? selvaneMobAppearance;

    /// <summary>Ends the name of every material that this body made, so that no other body's is ever taken for it.</summary>
    public Guid myGUID;

    bool isCopy;

    public string? ActiveFaith { get; set; }

    bool IsFemale => gender == characterGender.Female;

    /// <summary>The character's clothes and weapons. It may be added after the body was made.</summary>
    SelvaneMobAppearance? Appearance => selvaneMobAppearance = selvaneMobAppearance.Live() ?? Get<SelvaneMobAppearance>();

    public void SetFaith(string? value) => ActiveFaith = value;

    // All of this is done before whoever made the body gets it, so an appearance can be applied at once.
    protected override void OnCreated()
    {
        EnsurePartLists();
        morphShapesManager = morphShapesManager.Live() ?? Get<MorphShapesManager>();
        selvaneMobAppearance = Appearance;
        if (isCopy)
        {
            PartFromOriginal();
            return;
        }
        myGUID = Guid.NewGuid();
        MakeInstances();
        RecordDefaultColours();
        FindDefaultParts();
        FindDefaultHair();
        if (modularBonedModelSwapping) SpawnDefaultParts();
        if (!completelyDisableInstancedMaterials) ReplaceAllModelShaders();
    }

    protected override void OnStarted()
    {
        if (string.IsNullOrEmpty(ActiveFaith) && defaultFaithName.Length > 0) ActiveFaith = defaultFaithName;
        EnsurePartLists();
    }

    // A body that was set up already is copied as it looks now.
    protected override void OnCopied(Component original) => isCopy = myGUID != Guid.Empty;

    protected override void OnDestroyed() => Looks.StopReceiving();
}
