namespace Selvane;

public enum EquipDisplayType
{
    /// <summary>A model of its own that hangs in a socket.</summary>
    AttachedObject,
    /// <summary>A hidden child of the body that is shown.</summary>
    ActivatedModel,
    /// <summary>Another material on a child of the body.</summary>
    BaseTextureSwap,
    /// <summary>Children of the body that are shown in place of its own parts.</summary>
    ModularArmor,
}

public enum GearType { AttachedObjectArmor, AttachedObjectWeapon }

public enum HeadDisables { None, Hair, Eyebrows, Beard, HairEyebrows, HairBeard, BeardEyebrows, HairEyebrowsBeard }

public enum BodyPartDisables
{
    None, UpperArms, UpperAndLowerArms, LowerArms, Hands, Torso, Hips, LowerLegs, Head, Helmet, Cape, Feet, Face,
}

/// <summary>One thing that wearing an item does to a body. An item's display is a template that carries one or more of these.</summary>
public sealed class EquipmentDisplay : Component
{
    public EquipDisplayType equipDisplayType;
    public GearType gearType;

    /// <summary>The child of the body that is shown or given another material.</summary>
    public string modelName = "";
    public Template? model;
    public Material? material;

    /// <summary>The slot it belongs to, wherever it is worn.</summary>
    public string overrideSlot = "";

    /// <summary>It has a place to be put away.</summary>
    public bool useRestSlot;
    /// <summary>A fight alone does not bring it into the hand.</summary>
    public bool defaultRestSlot;
    /// <summary>It is in the hand while the server says that the weapon is drawn.</summary>
    public bool checkWeaponIsDrawn;

    /// <summary>The shapes that the body takes on below it, as the text of a range file.</summary>
    public string? morphTextAsset;

    public HeadDisables headDisables;
    public BodyPartDisables bodyPartDisables, bodyPartEnables;

    // Lists of equal length: the entries at one place belong together.
    public List<int> raceIds = [];
    public List<RaceDef> raceDef = [];

    /// <summary>The name of its child of the body; without one of its own, that of its model.</summary>
    public string ChildName => modelName.Length == 0 && model is not null ? modelName = model.Name : modelName;

    public bool isOverrideSlot() => overrideSlot is not ("" or "None");

    /// <summary>The slot it belongs to when it is worn in this one.</summary>
    public string SlotWhenWornIn(string slot) => isOverrideSlot() ? overrideSlot : slot;

    /// <summary>Leaves one variant, for every race, class and gender.</summary>
    public void SetForEverybody(GenderDef variant)
    {
        raceIds = [0];
        raceDef = [new() { aspectIds = [0], aspectDef = [new() { genderIds = [0], genderDef = [variant] }] }];
    }

    // On each level the id 0 stands for everybody who is not listed there.
    public RaceDef? GetRaceDisplayDef(int race) => Pick(raceIds, raceDef, race);

    public ClassDef? GetClassDisplayDef(int race, int aspect) =>
        GetRaceDisplayDef(race) is { } ofRace ? Pick(ofRace.aspectIds, ofRace.aspectDef, aspect) : null;

    public GenderDef? GetGanderDisplayDef(int race, int aspect, int gender) =>
        GetClassDisplayDef(race, aspect) is { } ofClass ? Pick(ofClass.genderIds, ofClass.genderDef, gender) : null;

    /// <summary>The variants of race, class and gender that apply to somebody, the most general first.</summary>
    public IEnumerable<DisplayVariant> VariantsFor(int race, int aspect, int gender) =>
        new DisplayVariant?[] { GetRaceDisplayDef(race), GetClassDisplayDef(race, aspect), GetGanderDisplayDef(race, aspect, gender) }
            .OfType<DisplayVariant>();

    /// <summary>The variant for exactly these ids. What is missing is added, unless one of the missing ids is below 1.</summary>
    public GenderDef? GetGanderOrCreateDef(int race, int aspect, int gender)
    {
        var ofRace = Exactly(raceIds, raceDef, race);
        var ofClass = ofRace is null ? null : Exactly(ofRace.aspectIds, ofRace.aspectDef, aspect);
        if (ofClass is not null && Exactly(ofClass.genderIds, ofClass.genderDef, gender) is { } known) return known;
        if (gender < 1 || ofClass is null && aspect < 1 || ofRace is null && race < 1) return null;
        ofRace ??= Append(raceIds, raceDef, race, new() { raceId = race });
        ofClass ??= Append(ofRace.aspectIds, ofRace.aspectDef, aspect, new() { aspectId = aspect });
        return Append(ofClass.genderIds, ofClass.genderDef, gender, new() { ganderId = gender });
    }

    static T? Pick<T>(List<int> ids, List<T> variants, int id) where T : class => Exactly(ids, variants, id) ?? Exactly(ids, variants, 0);

    static T? Exactly<T>(List<int> ids, List<T> variants, int id) where T : class => variants.ElementAtOrDefault(ids.IndexOf(id));

    static T Append<T>(List<int> ids, List<T> variants, int id, T variant)
    {
        ids.Add(id);
        variants.Add(variant);
        return variant;
    }
}
