/*
 * Lists the tribes whose name can stand second in the path of a player's body. BodyMaterials takes
 * its first colours from here and derives lips, scars and stubble from skin and hair. PlayerBodies
 * takes the head, ears and tusks, and picks brows, eyes and mouth by IsFierce.
 */
namespace Qel;

/// <summary>The looks with which the people of a tribe are born. Players change whatever they like of them.</summary>
/// <param name="Paint">The colour of what they paint on their faces.</param>
sealed record Tribe(string Name, string Skin, string Hair, string Eyes, string Paint, string Head, string Ears)
{
    /// <summary>
    /// Head, Ears and Tusks must be names from BodyChoices. The colours need not be in its
    /// palettes: the Asura skin #A85E48 is not, and still becomes the first skin material.
    /// </summary>
    public static readonly Tribe[] All =
    [
        new("Deva", Skin: "#C48E62", Hair: "#2C201C", Eyes: "#8A5420", Paint: "#B0222C", "Head_Blessed", "Ears_Ringed"),
        new("Asura", Skin: "#A85E48", Hair: "#1E1618", Eyes: "#E0962C", Paint: "#24141A", "Head_Scarred", "Ears_Pointed") { IsFierce = true },
        new("Gandharva", Skin: "#D8A586", Hair: "#5E2C22", Eyes: "#4E8A66", Paint: "#C83E6A", "Head_Jewelled", "Ears_Ringed"),
        new("Garuda", Skin: "#A9744F", Hair: "#D4D0CC", Eyes: "#E2B23A", Paint: "#3F86CC", "Head_Painted", "Ears_Pointed"),
        new("Kimnara", Skin: "#B8905E", Hair: "#4A3620", Eyes: "#5E9A44", Paint: "#3E7A3C", "Head_Calm", "Ears_Pointed"),
        new("Zivu", Skin: "#7E9CAE", Hair: "#1A2030", Eyes: "#58CCB4", Paint: "#C8402F", "Head_Ascetic", "Ears_Ringed"),
        new("Rakshasa", Skin: "#86688E", Hair: "#E0D6E6", Eyes: "#E2583C", Paint: "#EADFC8", "Head_Painted", "Ears_Pointed")
        {
            Tusks = "Tusks_Long",
            IsFierce = true,
        },
        new("Yaksha", Skin: "#84563A", Hair: "#8E421E", Eyes: "#D89C48", Paint: "#EEBE58", "Head_Blessed", "Ears_Round")
        {
            Tusks = "Tusks_Short",
        },
    ];

    /// <summary>
    /// Tusks and fierceness are independent: Asura frown without tusks, and Yaksha have short tusks
    /// without frowning.
    /// </summary>
    public string Tusks { get; init; } = BodyChoices.NoTusks;

    /// <summary>They frown.</summary>
    public bool IsFierce { get; init; }
}
