namespace Qel;

/// <summary>What somebody sets out in. It is named after the wardrobe's outfit whose colours it has.</summary>
/// <param name="Pieces">One piece for each region from the shoulders down.</param>
sealed record FirstClothes(string Name, string Pieces, string MansHair, string WomansHair, string Beard = BodyChoices.NoBeard)
{
    public static readonly FirstClothes[] All =
    [
        new("Guard", "Torso_Guard UpperArms_Bare LowerArms_Bracers Hands_Bare Hips_Skirt LowerLegs_Leggings Feet_Slippers",
            "Hair_Topknot", "Hair_Tail", "Beard_Moustache") { HasCape = true },
        new("Traveller", "Torso_Wayfarer UpperArms_Sleeves LowerArms_Bare Hands_Bare Hips_Breeches LowerLegs_Trousers Feet_Boots",
            "Hair_Short", "Hair_Knot"),
        new("Elder", "Torso_Sash UpperArms_Bare LowerArms_Bracers Hands_Bare Hips_Robe LowerLegs_Leggings Feet_Slippers",
            "Hair_Long", "Hair_Braid"),
        new("Merchant", "Torso_Merchant UpperArms_Sleeves LowerArms_Sleeves Hands_Bare Hips_Robe LowerLegs_Leggings Feet_Slippers",
            "Hair_Knot", "Hair_Topknot", "Beard_Trimmed"),
    ];

    public bool HasCape { get; init; }
}
