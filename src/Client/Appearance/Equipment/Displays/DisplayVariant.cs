namespace Selvane;

/// <summary>A display's form for one race, class or gender. Children of the body are meant by name, also where objects are listed.</summary>
public abstract class DisplayVariant
{
    public string name = "";

    public List<SceneObject?> GearParts = [], disableGearParts = [];
    public List<string> GearPartsName = [], disableGearPartsName = [];

    public IEnumerable<string> Shows => NamesOf(GearParts).Concat(GearPartsName);
    public IEnumerable<string> Hides => NamesOf(disableGearParts).Concat(disableGearPartsName);

    public bool IsEmpty => GearParts.Count + GearPartsName.Count + disableGearParts.Count + disableGearPartsName.Count == 0;

    public static IEnumerable<string> NamesOf(List<SceneObject?> parts) => parts.OfType<SceneObject>().Select(part => part.Name);
}

public sealed class RaceDef : DisplayVariant
{
    public int raceId = -1;
    public List<int> aspectIds = [];
    public List<ClassDef> aspectDef = [];
}

public sealed class ClassDef : DisplayVariant
{
    public int aspectId = -1;
    public List<int> genderIds = [];
    public List<GenderDef> genderDef = [];
}

public sealed class GenderDef : DisplayVariant
{
    public int ganderId = -1;

    /// <summary>Is attached instead of the display's own model.</summary>
    public Template? model;

    // Lists of equal length: the entries at one place belong together.
    public List<string> slot = [];
    public List<SlotMod?> slotDef = [];

    /// <summary>How the model sits in a slot; straight in its socket where the slot is not listed.</summary>
    public SlotMod? getSlotDef(string slotName) => slot.IndexOf(slotName) is >= 0 and var at ? slotDef.ElementAtOrDefault(at) : new();
}
