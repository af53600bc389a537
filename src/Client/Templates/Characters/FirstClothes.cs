/*
 * Describes the outfits that can end the path of a player's body, such as "Guard" or "Elder".
 * PlayerBodies finds one by its exact name, splits Pieces into the names to switch on, and takes
 * the hair for the body's sex and the beard for men. BodyMaterials hands Dyes on when it makes the
 * materials.
 */
namespace Qel;

/// <summary>The clothes and the hair with which somebody sets out.</summary>
/// <param name="Pieces">One piece for each region from the shoulders down.</param>
sealed record FirstClothes(string Name, string Pieces, string MansHair, string WomansHair, string Beard = BodyChoices.NoBeard)
{
    /// <summary>
    /// Pieces is split at single spaces, and each name must be spelt as in BodyChoices.Regions. The
    /// head is missing because the tribe gives it. Dyes has no setter: the braces add to the
    /// dictionary each record already has, so Guard's stays empty.
    /// </summary>
    public static readonly FirstClothes[] All =
    [
        new("Guard", "Torso_Guard UpperArms_Bare LowerArms_Bracers Hands_Bare Hips_Skirt LowerLegs_Leggings Feet_Slippers",
            "Hair_Topknot", "Hair_Tail", "Beard_Moustache") { HasCape = true },
        new("Traveller", "Torso_Wayfarer UpperArms_Sleeves LowerArms_Bare Hands_Bare Hips_Breeches LowerLegs_Trousers Feet_Boots",
            "Hair_Short", "Hair_Knot")
        {
            Dyes = { ["_Color_Primary"] = "#2F6A5C", ["_Color_Secondary"] = "#B4562C", ["_Color_Leather_Secondary"] = "#5A4A3C" },
        },
        new("Elder", "Torso_Sash UpperArms_Bare LowerArms_Bracers Hands_Bare Hips_Robe LowerLegs_Leggings Feet_Slippers",
            "Hair_Long", "Hair_Braid")
        {
            Dyes = { ["_Color_Primary"] = "#2C4690", ["_Color_Secondary"] = "#D9782A" },
        },
        new("Merchant", "Torso_Merchant UpperArms_Sleeves LowerArms_Sleeves Hands_Bare Hips_Robe LowerLegs_Leggings Feet_Slippers",
            "Hair_Knot", "Hair_Topknot", "Beard_Trimmed")
        {
            Dyes = { ["_Color_Primary"] = "#542A5A", ["_Color_Secondary"] = "#C8862E", ["_Color_Tertiary"] = "#E0B05A" },
        },
    ];

    /// <summary>
    /// The cape is built for every outfit and merely switched on by this.
    /// </summary>
    public bool HasCape { get; init; }

    /// <summary>Where its colours differ from the usual garnet and gold.</summary>
    public Dictionary<string, string> Dyes { get; } = [];
}
