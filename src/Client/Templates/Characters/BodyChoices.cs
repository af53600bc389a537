/*
 * Supplies the piece names and colours from which player bodies are put together. PlayerBodies
 * makes a child for each name, switches some on and keeps their positions in these arrays as the
 * current choice, while BodyMaterials turns the colours into palettes and materials. FirstClothes
 * and Tribe pick pieces by spelling, so a renamed piece has to be renamed there too. The part of a
 * name before the underscore also matters, because BodyMaterials.Of picks the material by it.
 */
using Brightfen;
using static Brightfen.Selvane.ModularCustomizationManager;

namespace Qel;

/// <summary>All that a player's body can choose from. Characters store indexes into these lists: add at the end, and never reorder.</summary>
static class BodyChoices
{
    /// <summary>Choices without a mesh.</summary>
    public const string NoBeard = "Beard_None", NoTusks = "Tusks_None";

    /// <summary>
    /// It stands outside Regions, so Dress leaves it alone and PlayerBodies.Build switches it by
    /// HasCape.
    /// </summary>
    public const string Cape = "Cape_Guard";

    /// <summary>
    /// PlayerBodies.Dress fills the model list of each region in this order, so a piece's position
    /// here is its index there: Torso_Guard is 2. Nothing in the first clothes or tribes names a
    /// helmet, so that region starts with nothing worn.
    /// </summary>
    public static readonly (BodyType Region, string[] Pieces)[] Regions =
    [
        (BodyType.Head, ["Head_Calm", "Head_Blessed", "Head_Scarred", "Head_Painted", "Head_Ascetic", "Head_Jewelled"]),
        (BodyType.Torso, ["Torso_Tunic", "Torso_Wayfarer", "Torso_Guard", "Torso_Sash", "Torso_Merchant"]),
        (BodyType.Upperarms, ["UpperArms_Bare", "UpperArms_Sleeves"]),
        (BodyType.LowerArms, ["LowerArms_Bare", "LowerArms_Bracers", "LowerArms_Sleeves"]),
        (BodyType.Hands, ["Hands_Bare", "Hands_Gloves"]),
        (BodyType.Hips, ["Hips_Breeches", "Hips_Skirt", "Hips_Robe"]),
        (BodyType.LowerLegs, ["LowerLegs_Trousers", "LowerLegs_Leggings"]),
        (BodyType.Feet, ["Feet_Boots", "Feet_Slippers"]),
        (BodyType.Helmet, ["Helmet_Crown", "Helmet_Turban"]),
    ];

    public static readonly string[] Hair = ["Hair_Short", "Hair_Knot", "Hair_Topknot", "Hair_Tail", "Hair_Braid", "Hair_Long"];
    /// <summary>
    /// NoBeard comes first so that index 0 means no beard for both sexes; a woman's list holds that
    /// entry alone.
    /// </summary>
    public static readonly string[] Beards = [NoBeard, "Beard_Moustache", "Beard_Goatee", "Beard_Trimmed", "Beard_Full"];
    public static readonly string[] Brows = ["Brows_Soft", "Brows_Stern", "Brows_Arched"];
    public static readonly string[] Eyes = ["Eyes_Almond", "Eyes_Wide", "Eyes_Keen"];
    public static readonly string[] Mouths = ["Mouth_Calm", "Mouth_Smiling", "Mouth_Proud"];
    public static readonly string[] Ears = ["Ears_Round", "Ears_Ringed", "Ears_Pointed"];
    public static readonly string[] Tusks = [NoTusks, "Tusks_Short", "Tusks_Long"];

    /// <summary>
    /// BodyMaterials makes materials from the tribe's own colour and the last two entries here, and
    /// likewise for hair and eyes. A colour added at the end therefore also changes which two those
    /// are; for skin they are now #7E9CAE and #86688E.
    /// </summary>
    public static readonly string[] SkinColours = ["#E6BC9C", "#D8A586", "#C48E62", "#A9744F", "#84563A", "#5E3C2C", "#7E9CAE", "#86688E"];
    public static readonly string[] HairColours = ["#1E1618", "#2C201C", "#4A3620", "#5E2C22", "#8E421E", "#B8904E", "#D4D0CC", "#26305A"];
    public static readonly string[] EyeColours = ["#4A2E1A", "#8A5420", "#E2B23A", "#4E8A66", "#3A84B8", "#9A6ED8"];
    public static readonly string[] StubbleColours = ["#5A4032", "#3A2C28", "#7E5A3C", "#9A948E"];
    public static readonly string[] ScarColours = ["#E0B49A", "#B0705E", "#7E3E38", "#EADFC8"];
    public static readonly string[] PaintColours = ["#B0222C", "#EADFC8", "#EEBE58", "#3F86CC"];
    /// <summary>
    /// All of these become mouth materials, after one in the tribe's own lip colour, so a body has
    /// four.
    /// </summary>
    public static readonly string[] LipColours = ["#8C4A3E", "#A8323C", "#5E3040"];

    /// <summary>The usual build, which every new character names unless it picks another; a slender, a mighty and a stout one.</summary>
    public static readonly string[] Builds =
    [
        Build(nose: 0, jaw: 0, brow: 0, belly: 0, shoulders: 0, height: 0),
        Build(nose: -45, jaw: -55, brow: 35, belly: -22, shoulders: -45, height: 20),
        Build(nose: 25, jaw: 70, brow: -30, belly: 0, shoulders: 90, height: 45),
        Build(nose: 65, jaw: 90, brow: 10, belly: 85, shoulders: 25, height: -40),
    ];

    /// <summary>The first head and the first torso carry the sliders; every other piece goes along with them.</summary>
    static string Build(float nose, float jaw, float brow, float belly, float shoulders, float height)
    {
        // The two piece names are written out here, so they must stay the first of their regions
        // in Regions if the sliders are to stay on the first head and torso.
        static MorphText.Entry Face(string shape, float value) => new("Head_Calm", $"Morph_{shape}Plus", -100, 100, value);
        // The lower limit depends on the shape: the slender build's belly of -22 lies within -30
        // to 100, while its shoulders of -45 would not fit that range and get -100 to 100.
        static MorphText.Entry Figure(string shape, float value) => new("Torso_Tunic", $"Morph_{shape}Plus", LowestOf(shape), 100, value);
        return MorphText.Write(
        [
            Face("NoseWidth", nose), Face("JawWidth", jaw), Face("BrowHeight", brow),
            Figure("Belly", belly), Figure("Shoulders", shoulders), Figure("Height", height),
        ]);
    }

    /// <summary>A belly can swell much farther than it can cave in.</summary>
    public static float LowestOf(string shape) => shape == "Belly" ? -30 : -100;
}
