namespace Brightfen.Selvane;

// The regions of a body: the parts each can show, those it starts with, and those it shows now.
public sealed partial class ModularCustomizationManager
{
    /// <summary>The regions that every body has, in the order in which they are set up.</summary>
    static readonly BodyType[] regions =
    [
        BodyType.Head, BodyType.Hands, BodyType.LowerArms, BodyType.Upperarms,
        BodyType.Torso, BodyType.Hips, BodyType.LowerLegs, BodyType.Feet,
    ];

    public List<SceneObject> headModels = [], torsoModels = [], upperArmModels = [], lowerArmModels = [], handModels = [];
    public List<SceneObject> hipModels = [], lowerLegModels = [], feetModels = [], helmetModels = [], faceModels = [];

    /// <summary>The equipment slot whose armour covers the region.</summary>
    public string headSlot = "", torsoSlot = "", upperarmSlot = "", lowerarmSlot = "", handsSlot = "";
    public string hipSlot = "", lowerlegSlot = "", feetSlot = "";

    public List<string> defaultHeadName = [], defaultFemaleHeadName = [];
    public List<string> defaultFaceName = [], defaultFemaleFaceName = [];
    public List<string> defaultTorsoName = [], defaultFemaleTorsoName = [];
    public List<string> defaultUpperArmName = [], defaultFemaleUpperArmName = [];
    public List<string> defaultLowerArmName = [], defaultFemaleLowerArmName = [];
    public List<string> defaultHandName = [], defaultFemaleHandName = [];
    public List<string> defaultHipsName = [], defaultFemaleHipsName = [];
    public List<string> defaultLowerLegName = [], defaultFemaleLowerLegName = [];
    public List<string> defaultFeetName = [], defaultFemaleFeetName = [];
    public List<string> defaultCapeName = [], defaultFemaleCapeName = [];

    bool isApplyingAll, isGearDue;

    public List<SceneObject>? ActiveHead { get; set; }
    public List<SceneObject>? ActiveFace { get; set; }
    public List<SceneObject>? ActiveHands { get; set; }
    public List<SceneObject>? ActiveLowerArms { get; set; }
    public List<SceneObject>? ActiveUpperArms { get; set; }
    public List<SceneObject>? ActiveTorso { get; set; }
    public List<SceneObject>? ActiveHips { get; set; }
    public List<SceneObject>? ActiveLowerLegs { get; set; }
    public List<SceneObject>? ActiveFeet { get; set; }
    public List<SceneObject>? ActiveCape { get; set; }

    /// <summary>The list of what a region shows; none for what is no region, and for face and cape until they have one.</summary>
    public List<SceneObject>? ActivePartsOf(BodyType region) => region switch
    {
        BodyType.Head => ActiveHead,
        BodyType.Face => ActiveFace,
        BodyType.Hands => ActiveHands,
        BodyType.LowerArms => ActiveLowerArms,
        BodyType.Upperarms => ActiveUpperArms,
        BodyType.Torso => ActiveTorso,
        BodyType.Hips => ActiveHips,
        BodyType.LowerLegs => ActiveLowerLegs,
        BodyType.Feet => ActiveFeet,
        BodyType.Cape => ActiveCape,
        _ => null,
    };

    /// <summary>The parts that a region can show; empty for what is no region.</summary>
    public List<SceneObject> ModelsOf(BodyType region) => region switch
    {
        BodyType.Head => headModels,
        BodyType.Face => faceModels,
        BodyType.Helmet => helmetModels,
        BodyType.Hands => handModels,
        BodyType.LowerArms => lowerArmModels,
        BodyType.Upperarms => upperArmModels,
        BodyType.Torso => torsoModels,
        BodyType.Hips => hipModels,
        BodyType.LowerLegs => lowerLegModels,
        BodyType.Feet => feetModels,
        _ => [],
    };

    /// <summary>Hides the body's own clothes in an equipment slot. It also works before the body has woken, and is not undone.</summary>
    public void Undress(string slot)
    {
        (string Slot, List<SceneObject> Models)[] regions =
        [
            (torsoSlot, torsoModels), (upperarmSlot, upperArmModels), (lowerarmSlot, lowerArmModels), (handsSlot, handModels),
            (hipSlot, hipModels), (lowerlegSlot, lowerLegModels), (feetSlot, feetModels),
        ];
        foreach (var model in regions.Where(region => slot.Length > 0 && region.Slot == slot).SelectMany(region => region.Models))
            model.Live()?.Active = false;
    }

    /// <summary>The names of the parts that a body of this gender starts with; none for what is no region.</summary>
    public List<string>? DefaultNamesOf(BodyType region) => region switch
    {
        BodyType.Head => IsFemale ? defaultFemaleHeadName : defaultHeadName,
        BodyType.Face => IsFemale ? defaultFemaleFaceName : defaultFaceName,
        BodyType.Hands => IsFemale ? defaultFemaleHandName : defaultHandName,
        BodyType.LowerArms => IsFemale ? defaultFemaleLowerArmName : defaultLowerArmName,
        BodyType.Upperarms => IsFemale ? defaultFemaleUpperArmName : defaultUpperArmName,
        BodyType.Torso => IsFemale ? defaultFemaleTorsoName : defaultTorsoName,
        BodyType.Hips => IsFemale ? defaultFemaleHipsName : defaultHipsName,
        BodyType.LowerLegs => IsFemale ? defaultFemaleLowerLegName : defaultLowerLegName,
        BodyType.Feet => IsFemale ? defaultFemaleFeetName : defaultFeetName,
        BodyType.Cape => IsFemale ? defaultFemaleCapeName : defaultCapeName,
        _ => null,
    };

    /// <summary>Shows the parts that a text names, joined by "|", in place of those that the region showed.</summary>
    public void UpdateBodyModel(string modelText, BodyType region)
    {
        var names = modelText.Split('|');
        var requested = FindParts(names);
        if (region == BodyType.Torso) ReplaceTorso(names);
        if (DefaultNamesOf(region) is { } defaults)
        {
            // The first cape that a body is told of is the one it came with.
            if (region == BodyType.Cape && defaults.Count == 0) defaults.AddRange(names);
            var current = ActivePartsOf(region) ?? FindParts(defaults);
            if (requested.Count > 0 && !NamesOf(current).SetEquals(NamesOf(requested))) Exchange(region, current, requested);
        }
        WearGearAgain();
    }

    /// <summary>Worn armour goes over the bare parts again. That makes all gear anew, so a whole appearance does it once, at its end.</summary>
    void WearGearAgain()
    {
        isGearDue = isApplyingAll;
        if (!isApplyingAll) Appearance?.ReApplyEquipDisplay();
    }

    void Exchange(BodyType region, List<SceneObject> current, List<SceneObject> requested)
    {
        Hide(current);
        HideReplacements(region);
        foreach (var part in requested)
        {
            part.Active = true;
            foreach (var child in part.Children) child.Active = true;
        }
        if (region == BodyType.Face) ActiveFace ??= [];
        if (region != BodyType.Cape) Record(region, requested);
    }

    /// <summary>The list itself stays, because others hold it too.</summary>
    void Record(BodyType region, params IEnumerable<SceneObject> parts)
    {
        if (ActivePartsOf(region) is not { } active) return;
        active.Clear();
        active.AddRange(parts);
    }

    List<SceneObject> FindParts(IEnumerable<string> names) => [.. names.Select(FindDeepChild).OfType<SceneObject>().Where(CanBePart)];

    /// <summary>Names come from other players. A bone or the body itself, taken for a part, would be hidden at the next change.</summary>
    bool CanBePart(SceneObject found) => found != Object && !IsReplacement(found) && Get<Skeleton>()?.Bones.Contains(found) != true;

    static HashSet<string> NamesOf(List<SceneObject> parts) => [.. parts.Where(part => part.Exists()).Select(part => part.Name)];

    static void Hide(IEnumerable<SceneObject?>? parts)
    {
        foreach (var part in parts ?? []) part.Live()?.Active = false;
    }

    void EnsurePartLists()
    {
        ActiveHead ??= [];
        ActiveHands ??= [];
        ActiveLowerArms ??= [];
        ActiveUpperArms ??= [];
        ActiveTorso ??= [];
        ActiveHips ??= [];
        ActiveLowerLegs ??= [];
        ActiveFeet ??= [];
        ActiveTusk ??= [];
    }

    void FindDefaultParts()
    {
        foreach (var region in regions)
            foreach (var name in DefaultNamesOf(region)!.Where(name => !string.IsNullOrEmpty(name)))
            {
                if (FindDeepChild(name) is { } part) ActivePartsOf(region)!.Add(part);
                else if (region == BodyType.Torso && !IsFemale) Log.Error(" Not Found " + name, this);
            }
    }
}
