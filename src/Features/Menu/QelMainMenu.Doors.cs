/*
 * Ties the cells of the menu's grid to the windows they open. Doors lists each cell with a test
 * for its window and an action; WireDoors gives every cell a tap that closes the menu and then
 * runs that action. Most actions open the window directly, while the arena, the battle pass and
 * the cargo orb first check a condition and may answer with a message or another window.
 */
using Selvane;

namespace Qel;

// What each cell of the grid leads to. A window that lies open behind the menu comes to the front as it was left.
public sealed partial class QelMainMenu
{
    /// <param name="IsInstalled">A cell whose window is not in this set-up is not shown.</param>
    sealed record MenuDoor(string Cell, Func<bool> IsInstalled, Action Enter);

    /// <summary>
    /// Built on first use and then kept. Some actions are instance methods, which a field
    /// initializer could not refer to.
    /// </summary>
    MenuDoor[] Doors => field ??=
    [
        To<ITitlesDoor>("mnu_titles", titles => titles.Open()),
        To<IDailiesDoor>("mnu_daily", dailies => dailies.Open()),
        To<ICraftingDoor>("mnu_crafting", crafting => crafting.Open()),
        To<IResourcesDoor>("mnu_resources", resources => resources.Open()),
        To<IVaultDoor>("mnu_cargo", OpenCargoOrb),
        To<IArenaDoor>("mnu_arena", OpenArena),
        To<ITikoyDoor>("mnu_tikoy", boons => boons.Open()),
        To<IVendDoor>("mnu_vend", bags => bags.OpenVend()),
        To<IPatronDoor>("mnu_vip", patronage => patronage.Open()),
        To<IRankingsDoor>("mnu_rankings", fellowship => fellowship.OpenRankings()),
        To<IKarmaBoardDoor>("mnu_karma", board => board.OpenWanted()),
        To<IAlmanacDoor>("mnu_events", almanac => almanac.OpenEvents()),
        To<IBestiaryDoor>("mnu_bestiary", bestiary => bestiary.Open()),
        To<IFellowDoor>("mnu_friends", fellowship => fellowship.OpenFriends()),
        To<ICumulativeDoor>("mnu_cumulative", rewards => rewards.Open()),
        To<IBattlePassDoor>("mnu_pass", OpenPass),
        To<IVaultDoor>("mnu_tab_repair", vault => vault.OpenRepair()),
        new("mnu_tab_weapon", () => true, ToggleWeaponSets),
        To<IGameSettingsDoor>("mnu_tab_settings", settings => settings.Open()),
    ];

    /// <summary>
    /// The window is looked up anew at each test and each press, not held from the time of
    /// building. If it is gone by then, the press opens nothing.
    /// </summary>
    static MenuDoor To<TDoor>(string cell, Action<TDoor> enter) where TDoor : class => new(cell, () => Door<TDoor>.Window is not null, () =>
    {
        if (Door<TDoor>.Window is { } window) enter(window);
    });

    void WireDoors(Wiring wiring)
    {
        foreach (var door in Doors)
        {
            // Cells are wired whether or not their window is installed; IsInstalled plays no part
            // here.
            wiring.Tap(Need<Button>(door.Cell), () =>
            {
                Close();
                door.Enter();
            });
        }
    }

    /// <summary>The menu has closed by then, and two small marks are easily overlooked.</summary>
    static void ToggleWeaponSets()
    {
        var shown = !QelHudW7Skillbar.WeaponSetsShown;
        QelHudW7Skillbar.SetWeaponSetsShown(shown);
        QelOverlay.PushError(QelOverlay.EKind.Word, QelLocalize.T(shown ? "Your weapon sets stand beside the skill bar" : "Your weapon sets are hidden"));
    }

    void OpenArena(IArenaDoor arena)
    {
        if (arenaLocked) Say("The Match-Up Arena is sealed until the first season.");
        else arena.Open();
    }

    static void OpenPass(IBattlePassDoor pass)
    {
        // When the almanac has a card for the pass, that card is opened in place of the pass
        // window.
        if (Door<IAlmanacDoor>.Window is { PassCard: { } card } almanac) almanac.OpenCard(card.Id);
        else pass.Open();
    }

    /// <summary>
    /// The checks run in order: too early in the game does nothing, no orb leads to the patronage
    /// offer, and filled storage opens the cargo. With no items held yet, the contents are
    /// requested and a message is shown; the window does not open by itself when they arrive.
    /// </summary>
    void OpenCargoOrb(IVaultDoor vault)
    {
        if (!IsLateGame) return;
        if (!CarriesCargoOrb) OfferPatronage();
        else if (Inventory.Instance is { StorageItems.Count: > 0 }) vault.OpenCargo();
        else
        {
            Inventory.Instance?.RequestBankInfo();
            Say("The orb glows — calling your cargo…");
        }
    }

    void OfferPatronage()
    {
        // With the window missing, the message names who carries the orb: "VVIP" for a tier above
        // 1, otherwise "patrons".
        if (Door<IPatronDoor>.Window is { } patronage) patronage.Open();
        else Say($"The Cargo Orb is carried by {(cargoOrbTier > 1 ? "VVIP" : "patrons")}. The Patronage window is not installed in this scene.");
    }
}
