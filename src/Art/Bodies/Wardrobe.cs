/*
 * Ties names to the code that models each piece of a body, and outfits to lists of those names
 * with their colours. People finds an outfit in Outfits, asks PiecesOf for the names that suit the
 * sex, and runs the entry in Pieces for each on a new Shape, which then becomes a mesh. Neither
 * table is checked against the other at the start, so a wrong name fails only when the piece is
 * modelled. How a name begins matters elsewhere: Morphs looks for "Head" and "Torso", the
 * renderer's drape for "Feet" and "LowerLegs", and PiecesOf for "Helmet".
 */
namespace Diya.Art;

/// <summary>Every piece that a person can be put together from, and the outfits that the game starts with.</summary>
public static class Wardrobe
{
    /// <summary>
    /// Models one piece into the shape it is handed and returns nothing. The caller makes the mesh
    /// afterwards, so several of these can work on one shape in turn. People runs them on many
    /// threads at once, each with its own Shape, so they must not write to shared state without a
    /// guard. It also keeps the result by name, sex and detail, so the outcome may depend on
    /// nothing else.
    /// </summary>
    public delegate void Tailor(Shape shape, Anatomy body, Detail detail);

    /// <summary>Pieces by name: the region of the body, then the cut.</summary>
    public static IReadOnlyDictionary<string, Tailor> Pieces { get; } = new Dictionary<string, Tailor>
    {
        ["Head_Bare"] = (shape, body, detail) => shape.Head(body, detail),
        ["Head_Calm"] = (shape, body, detail) => shape.Head(body, detail, Visage.Calm),
        ["Head_Blessed"] = (shape, body, detail) => shape.Head(body, detail, Visage.Blessed),
        ["Head_Scarred"] = (shape, body, detail) => shape.Head(body, detail, Visage.Scarred),
        ["Head_Painted"] = (shape, body, detail) => shape.Head(body, detail, Visage.Painted),
        ["Head_Ascetic"] = (shape, body, detail) => shape.Head(body, detail, Visage.Ascetic),
        ["Head_Jewelled"] = (shape, body, detail) => shape.Head(body, detail, Visage.Jewelled),
        ["Eyes_Almond"] = (shape, body, detail) => shape.Eyes(body, detail, EyeCut.Almond),
        ["Eyes_Wide"] = (shape, body, detail) => shape.Eyes(body, detail, EyeCut.Wide),
        ["Eyes_Keen"] = (shape, body, detail) => shape.Eyes(body, detail, EyeCut.Keen),
        ["Brows_Soft"] = (shape, body, detail) => shape.Brows(body, detail, BrowCut.Soft),
        ["Brows_Stern"] = (shape, body, detail) => shape.Brows(body, detail, BrowCut.Stern),
        ["Brows_Arched"] = (shape, body, detail) => shape.Brows(body, detail, BrowCut.Arched),
        ["Mouth_Calm"] = (shape, body, detail) => shape.Lips(body, detail, LipCut.Calm),
        ["Mouth_Smiling"] = (shape, body, detail) => shape.Lips(body, detail, LipCut.Smiling),
        ["Mouth_Proud"] = (shape, body, detail) => shape.Lips(body, detail, LipCut.Proud),
        ["Ears_Round"] = (shape, body, detail) => shape.Ears(body, detail),
        ["Ears_Ringed"] = (shape, body, detail) => shape.Ears(body, detail, rings: true),
        ["Ears_Pointed"] = (shape, body, detail) => shape.Ears(body, detail, point: 0.030f),
        ["Tusks_Short"] = (shape, body, detail) => shape.Tusks(body, detail, 0.011f),
        ["Tusks_Long"] = (shape, body, detail) => shape.Tusks(body, detail, 0.022f),
        ["Hair_Topknot"] = Hair.Topknot,
        ["Hair_Braid"] = Hair.Braid,
        ["Hair_Tail"] = Hair.Tail,
        ["Hair_Short"] = Hair.Short,
        ["Hair_Knot"] = Hair.Knot,
        ["Hair_Long"] = Hair.Long,
        ["Beard_Full"] = (shape, body, detail) => Hair.Beard(shape, body, detail, 0.120f),
        ["Beard_Trimmed"] = (shape, body, detail) => Hair.Beard(shape, body, detail, 0.022f),
        ["Beard_Moustache"] = (shape, body, detail) => Hair.Moustache(shape, body, detail, twirled: true),
        ["Beard_Goatee"] = Hair.Goatee,
        ["Torso_Sash"] = (shape, body, detail) => shape.SashTorso(body, detail),
        ["Torso_Wayfarer"] = Together("Torso_Tunic", "Shawl_Scarf", "Belt_Bag"),
        ["Torso_Merchant"] = Together("Torso_Coat", "Shawl_Wound"),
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
        ["Hips_Breeches"] = (shape, body, detail) => shape.Trousers(body, detail, "_Color_Leather_Secondary"),
        ["LowerLegs_Trousers"] = (shape, body, detail) => shape.LowerLegs(body, detail),
        ["LowerLegs_Leggings"] = (shape, body, detail) => shape.Leggings(body, detail),
        ["Feet_Slippers"] = (shape, body, detail) => shape.Slippers(body, detail),
        ["Feet_Boots"] = (shape, body, detail) => shape.Boots(body, detail),
        ["Feet_Shoes"] = (shape, body, detail) => shape.Shoes(body, detail),
        ["Cape_Guard"] = (shape, body, detail) => shape.Cape(body, detail),
        ["Helmet_Crown"] = (shape, body, detail) => shape.Crown(body, detail),
    };

    /// <summary>
    /// Found by name in any case, so "guard" and "Guard" are the same outfit, while the piece names
    /// inside must match Pieces to the letter. Two outfits whose names differ only in case make
    /// ToDictionary throw while the class is being set up, and then Pieces cannot be reached
    /// either. Colours name only the slots that differ: the Traveller sets three and takes the
    /// usual colour for the others, and the Guard sets none.
    /// </summary>
    public static IReadOnlyDictionary<string, Outfit> Outfits { get; } = new[]
    {
        new Outfit("Guard",
            "Head_Bare Hair_Short Torso_Guard UpperArms_Bare LowerArms_Bracers Hands_Bare Hips_Skirt Feet_Shoes Cape_Guard Helmet_Crown"),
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
            Colours = { ["_Color_Primary"] = "#3E4A44", ["_Color_Secondary"] = "#A8282A", ["_Color_Tertiary"] = "#D08A34",
                ["_Color_Hair"] = "#D9CBB2" },
        },
    }.ToDictionary(outfit => outfit.Name, StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Makes one tailor out of several named ones. The names are looked up when the tailor runs,
    /// not here: this is called while the dictionary for Pieces is still being filled and the
    /// property is not yet set. That is why "Torso_Merchant" may stand above "Torso_Coat", which it
    /// uses. A set must not contain its own name, or it would call itself without end.
    /// </summary>
    static Tailor Together(params string[] pieces) => (shape, body, detail) =>
    {
        // All of them work on the same shape in the order given, so the result is one mesh under
        // the name of the set. The scarf in "Torso_Wayfarer" therefore belongs to a "Torso" piece
        // and gets "Morph_" shapes, while a "Shawl_Scarf" worn by itself, as the Traveller does,
        // is a mesh of its own with "Follow_" shapes.
        foreach (var piece in pieces) Pieces[piece](shape, body, detail);
    };
}

/// <summary>Pieces that are worn together, and the colours they come in.</summary>
public sealed class Outfit(string name, string pieces)
{
    /// <summary>
    /// Also the key under which Surfaces keeps the finished materials. The first use of a name
    /// settles its colours until the materials are cleared at loading, so a second outfit of the
    /// same name would wear the first one's colours, and later changes to Colours would not show.
    /// </summary>
    public string Name { get; } = name;
    /// <summary>
    /// Names are parted by exactly one space; a second one would give an empty name, which is no
    /// piece. Each becomes a child object of the body, in this order. PiecesOf changes the list
    /// only for a woman whose outfit has "Beard_Full": the Elder then loses the beard and
    /// "Hair_Short" becomes "Hair_Long", the Merchant loses the beard but keeps short hair under
    /// the turban, and the Guard stays as written.
    /// </summary>
    public IReadOnlyList<string> Pieces { get; } = pieces.Split(' ');

    /// <summary>Women have no beards; those who come without a hat then let their hair fall.</summary>
    public IEnumerable<string> PiecesOf(bool woman) => !woman || !Pieces.Contains("Beard_Full") ? Pieces
        : Pieces.Where(piece => piece != "Beard_Full").Select(piece =>
            piece == "Hair_Short" && !Pieces.Any(worn => worn.StartsWith("Helmet", StringComparison.Ordinal)) ? "Hair_Long" : piece);

    /// <summary>Where they differ from the usual ones.</summary>
    public Dictionary<string, string> Colours { get; } = [];
}
