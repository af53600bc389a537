namespace Diya.Art;

/// <summary>
/// The armour, costumes and wigs that follow a person's bones. Every person carries all of them as sleeping, empty children;
/// each is modelled when it is first switched on.
/// </summary>
public static class Apparel
{
    static readonly (string, string)[] watch = [("_Color_Primary", "#7A1F2A"), ("_Color_Metal_Dark", "#59606E")];
    static readonly (string, string)[] marsh = [("_Color_Primary", "#4A5540"), ("_Color_Leather_Secondary", "#46523C")];
    static readonly (string, string)[] ferry = [("_Color_Primary", "#2F4A6B"), ("_Color_Tertiary", "#C9B27A")];
    static readonly (string, string)[] road = [("_Color_Leather_Primary", "#8A5A32"), ("_Color_Leather_Tertiary", "#6E4526")];

    // The festival's gloves reach into its sleeves, where others show skin.
    static readonly (string, string)[] festival =
    [
        ("_Color_Primary", "#E9DFC6"), ("_Color_Secondary", "#D9701F"), ("_Color_Tertiary", "#E0A840"),
        ("_Color_Leather_Primary", "#E4D6B4"), ("_Color_Skin", "#C9BC9C"),
    ];

    static readonly Outfit[] all =
    [
        Of("WatchCuirass", "Torso_Guard UpperArms_Sleeves Hips_Plates", watch),
        Of("WatchSkirt", "Hips_Skirt", watch),
        Of("WatchCloak", "Cape_Guard", watch),
        Of("FerrymanTunic", "Torso_Tunic UpperArms_Sleeves", ferry),
        Of("MarshTrousers", "Hips_Trousers LowerLegs_Trousers", marsh),
        Of("TravellerGloves", "LowerArms_Gauntlets Hands_Gloves", road),
        Of("RoadBoots", "Feet_Boots", road),
        Of("FestivalCoat", "Torso_Coat Shawl_Wound UpperArms_Sleeves", festival),
        Of("FestivalRobe", "Hips_Robe", festival),
        Of("FestivalGloves", "LowerArms_Sleeves Hands_Gloves", festival),
        Of("FestivalShoes", "Feet_Shoes", festival),
        Of("MoonlitPlait", "Hair_Plait", ("_Color_Hair", "#C9CCD8")),
        Of("HermitCoils", "Hair_Coils", ("_Color_Hair", "#8A3F1E")),
    ];

    /// <summary>The name of the child that is this apparel.</summary>
    public static string ChildName(string apparel) => "Apparel_" + apparel;

    /// <summary>Skeletons of other kinds than a person's get nothing.</summary>
    public static void HangOn(Skeleton skeleton)
    {
        if (skeleton.Bones.Length != Figure.Bones || skeleton.Bones[0]?.Name != Figure.NameOf(Bone.Hips)) return;
        foreach (var outfit in all)
            new SceneObject(outfit.Name, skeleton.Object) { Active = false }.Add<WornApparel>(worn => worn.Outfit = outfit);
    }

    static Outfit Of(string name, string pieces, params (string Slot, string Colour)[] colours)
    {
        var outfit = new Outfit(ChildName(name), pieces);
        foreach (var (slot, colour) in colours) outfit.Colours[slot] = colour;
        return outfit;
    }
}
