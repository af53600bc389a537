/*
 * Names the catalogued windows and holds, for each one that can be opened, the row that tells how
 * it is offered. QelWindowSystem finds a window's layout, view and binder by its id, and its place
 * among the open windows too. The order of the rows is the order of the dock's buttons, with a
 * line wherever the group changes, so rows of one group have to stand together. TryGet is the
 * gate: without a row an id gets no layout, and RegisterBinder turns its binder away.
 */
namespace Qel;

/// <summary>The groups of the dock, in its order.</summary>
public enum QelWindowGroup { Character, World, Commerce, Social, System, Tools }

/// <param name="Id">Also the name of the window's layout, and of the root element within it.</param>
/// <param name="Label">The caption of its button in the dock.</param>
/// <param name="Lane">The lane in which it was planned, for that button's tooltip.</param>
/// <param name="Exclusive">Opening it closes all others.</param>
public readonly record struct QelWindowInfo(
    string Id, string Label, string Lane, QelWindowGroup Group, bool Exclusive = false, bool AdminOnly = false);

/// <summary>Every window that <see cref="QelWindowSystem"/> can open.</summary>
public static class QelWindowCatalog
{
    /// <summary>
    /// The value is more than a key: the host looks for a layout of that name among windowAssets
    /// and then under catalogue/P13a_Vessel. Changing the text of an id therefore means renaming
    /// its layout too, while the label in the dock is free to differ.
    /// </summary>
    public const string Vessel = "P13a_Vessel";
    public const string Discipline = "P16_Discipline";
    public const string LedgerOfNames = "P15_LedgerOfNames";
    public const string Tooltip = "P01_Tooltip";
    public const string Chronicle = "P14_Chronicle";
    public const string Atlas = "P08_Atlas";
    public const string Dialogue = "P09_Dialogue";
    public const string Arena = "P13d_Arena";
    public const string DailyRite = "P19_DailyRite";
    public const string Spoils = "P13c_Spoils";
    public const string Cargo = "P20_Cargo";
    public const string Merchant = "P05_Merchant";
    public const string PlayerShop = "P04_PlayerShop";
    public const string Reliquary = "P13b_Reliquary";
    public const string CraftWorkshop = "P06_CraftWorkshop";
    public const string RitualForge = "P07_RitualForge";
    public const string Bazaar = "P18_Bazaar";
    public const string Fellowship = "P21_Fellowship";
    public const string AshramHall = "P10_AshramHall";
    public const string AshramForge = "P11_AshramForge";
    public const string Gesture = "P13e_Gesture";
    public const string Vellumar = "P22_Vellumar";
    public const string PatronsSeal = "P17_PatronsSeal";
    /// <summary>
    /// Steading, Standing, Warden, Spawner and Mason have rows marked AdminOnly: the host refuses
    /// to open them, and hides their buttons, while the player's adminLevel is below its adminGate.
    /// </summary>
    public const string Steading = "G04_Steading";
    public const string Standing = "G05_Standing";
    public const string Warden = "G01_Warden";
    public const string Spawner = "G02_Spawner";
    public const string Mason = "G03_Mason";

    /// <summary>Has no row, and so never opens: chat has a dock of its own.</summary>
    public const string Chat = "P02_Chat";

    /// <summary>In the order of the dock.</summary>
    public static readonly QelWindowInfo[] All =
    [
        new(Vessel, "Vessel", "P13", QelWindowGroup.Character),
        new(Discipline, "Discipline", "P16", QelWindowGroup.Character),
        new(LedgerOfNames, "Names", "P15", QelWindowGroup.Character),
        new(Tooltip, "Vellumar Card", "P1", QelWindowGroup.Character),
        new(Chronicle, "Chronicle", "P14", QelWindowGroup.World),
        new(Atlas, "Atlas", "P8", QelWindowGroup.World),
        new(Dialogue, "Dialogue", "P9", QelWindowGroup.World),
        new(Arena, "Sands", "P13", QelWindowGroup.World),
        new(DailyRite, "Daily Rite", "P19", QelWindowGroup.World),
        new(Spoils, "Spoils", "P13", QelWindowGroup.World),
        new(Cargo, "Vaults", "P20", QelWindowGroup.Commerce),
        new(Merchant, "Merchant", "P5", QelWindowGroup.Commerce),
        new(PlayerShop, "Stall", "P4", QelWindowGroup.Commerce),
        new(Reliquary, "Reliquary", "P13", QelWindowGroup.Commerce),
        new(CraftWorkshop, "Hearth", "P6", QelWindowGroup.Commerce),
        new(RitualForge, "Forge", "P7", QelWindowGroup.Commerce),
        new(Bazaar, "Bazaar", "P18", QelWindowGroup.Commerce),
        new(Fellowship, "Fellowship", "P21", QelWindowGroup.Social),
        new(AshramHall, "Ashram Hall", "P10", QelWindowGroup.Social),
        new(AshramForge, "Ashram Forge", "P11", QelWindowGroup.Social),
        new(Gesture, "Gesture", "P13", QelWindowGroup.Social),
        new(Vellumar, "Vellumar", "P22", QelWindowGroup.System),
        new(PatronsSeal, "Seal", "P17", QelWindowGroup.System),
        new(Steading, "Steading", "GM", QelWindowGroup.Tools, AdminOnly: true),
        new(Standing, "Standing", "GM", QelWindowGroup.Tools, AdminOnly: true),
        new(Warden, "Warden", "GM", QelWindowGroup.Tools, AdminOnly: true),
        new(Spawner, "Spawner", "GM", QelWindowGroup.Tools, AdminOnly: true),
        new(Mason, "Mason", "GM", QelWindowGroup.Tools, AdminOnly: true),
    ];

    /// <summary>
    /// Null, an unknown id and Chat give false, with info left at its default. The host's MayOpen
    /// does not refuse such an id; opening it fails later, when LayoutOf finds no row.
    /// </summary>
    public static bool TryGet(string? id, out QelWindowInfo info)
    {
        // Find gives a default row when nothing matches, and as the row is a struct, that is not
        // null; its missing Id is what tells a miss. Were two rows to share an id, the first would
        // be taken.
        info = Array.Find(All, row => row.Id == id);
        return info.Id is not null;
    }
}
