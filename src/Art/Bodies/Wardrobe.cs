namespace Diya.Art;

/// <summary>Every piece that a person can be put together from, and the outfits that the game starts with.</summary>
public static class Wardrobe
{
    public delegate void Tailor(Shape shape, Anatomy body, Detail detail);

    /// <summary>Pieces by name: the region of the body, then the cut.</summary>
    public static IReadOnlyDictionary<string, Tailor> Pieces { get; } = new Dictionary<string, Tailor>
    {
        ["Head_Bare"] = (shape, body, detail) => shape.Head(body, detail),
        ["Hair_Short"] = Hair.Short,
        ["Hair_Knot"] = Hair.Knot,
        ["Hair_Long"] = Hair.Long,
        ["Beard_Full"] = Hair.Beard,
        ["Torso_Coat"] = (shape, body, detail) => shape.Coat(body, detail),
        ["Shawl_Wound"] = (shape, body, detail) => shape.Shawl(body, detail),
        ["Shawl_Scarf"] = (shape, body, detail) => shape.Scarf(body, detail),
        ["Belt_Bag"] = (shape, body, detail) => shape.Bag(body, detail),
        ["Helmet_Turban"] = (shape, body, detail) => shape.Turban(detail),
        ["Hair_Plait"] = Wigs.Plait,
        ["Hair_Coils"] = Wigs.Coils,
        ["Hips_Plates"] = Harness.Plates,
        ["LowerArms_Gauntlets"] = Harness.Gauntlets,
        ["Torso_Guard"] = (shape, body, detail) => shape.GuardTorso(body, detail),
        ["Torso_Tunic"] = (shape, body, detail) => shape.TunicTorso(body, detail),
        ["UpperArms_Bare"] = (shape, body, detail) => shape.UpperArms(body, detail),
        ["UpperArms_Sleeves"] = (shape, body, detail) => shape.UpperArms(body, detail, "_Color_Primary", 0.010f),
        ["LowerArms_Bare"] = (shape, body, detail) => shape.LowerArms(body, detail, bracers: false),
        ["LowerArms_Bracers"] = (shape, body, detail) => shape.LowerArms(body, detail, bracers: true),
        ["LowerArms_Sleeves"] = (shape, body, detail) => shape.LowerSleeves(body, detail),
        ["Hands_Bare"] = (shape, body, detail) => shape.Hands(body, detail),
        ["Hands_Gloves"] = (shape, body, detail) => shape.Hands(body, detail, "_Color_Leather_Primary"),
        ["Hips_Skirt"] = (shape, body, detail) => shape.GuardSkirt(body, detail),
        ["Hips_Robe"] = (shape, body, detail) => shape.Robe(body, detail),
        ["Hips_Trousers"] = (shape, body, detail) => shape.Trousers(body, detail),
        ["LowerLegs_Trousers"] = (shape, body, detail) => shape.LowerLegs(body, detail),
        ["Feet_Boots"] = (shape, body, detail) => shape.Boots(body, detail),
        ["Feet_Shoes"] = (shape, body, detail) => shape.Shoes(body, detail),
        ["Cape_Guard"] = (shape, body, detail) => shape.Cape(body, detail),
        ["Helmet_Crown"] = (shape, body, detail) => shape.Crown(body, detail),
    };

    public static IReadOnlyDictionary<string, Outfit> Outfits { get; } = new[]
    {
        new Outfit("Guard", "Head_Bare Hair_Short Torso_Guard UpperArms_Bare LowerArms_Bracers Hands_Bare Hips_Skirt Feet_Shoes Cape_Guard Helmet_Crown"),
        new Outfit("Traveller", "Head_Bare Hair_Knot Torso_Tunic UpperArms_Sleeves LowerArms_Bare Hands_Bare Hips_Trousers LowerLegs_Trousers Feet_Boots Shawl_Scarf Belt_Bag")
        {
            Colours = { ["_Color_Primary"] = "#4F6A5C", ["_Color_Secondary"] = "#B4562C", ["_Color_Leather_Secondary"] = "#5A4A3C" },
        },
        new Outfit("Elder", "Head_Bare Hair_Short Beard_Full Torso_Tunic UpperArms_Sleeves LowerArms_Sleeves Hands_Bare Hips_Robe Feet_Shoes")
        {
            Colours = { ["_Color_Primary"] = "#46606A", ["_Color_Secondary"] = "#C8A060", ["_Color_Hair"] = "#B9B1A6" },
        },
        new Outfit("Merchant", "Head_Bare Hair_Short Beard_Full Helmet_Turban Torso_Coat Shawl_Wound UpperArms_Sleeves LowerArms_Sleeves Hands_Bare Hips_Robe Feet_Shoes")
        {
            Colours = { ["_Color_Primary"] = "#3E4A44", ["_Color_Secondary"] = "#A8282A", ["_Color_Tertiary"] = "#D08A34", ["_Color_Hair"] = "#D9CBB2" },
        },
    }.ToDictionary(outfit => outfit.Name, StringComparer.OrdinalIgnoreCase);
}

/// <summary>Pieces that are worn together, and the colours they come in.</summary>
public sealed class Outfit(string name, string pieces)
{
    public string Name { get; } = name;
    public IReadOnlyList<string> Pieces { get; } = pieces.Split(' ');

    /// <summary>Women have no beards; those who come without a hat then let their hair fall.</summary>
    public IEnumerable<string> PiecesOf(bool woman) => !woman || !Pieces.Contains("Beard_Full") ? Pieces
        : Pieces.Where(piece => piece != "Beard_Full").Select(piece => piece == "Hair_Short" && !Pieces.Any(worn => worn.StartsWith("Helmet", StringComparison.Ordinal)) ? "Hair_Long" : piece);

    /// <summary>Where they differ from the usual ones.</summary>
    public Dictionary<string, string> Colours { get; } = [];
}
