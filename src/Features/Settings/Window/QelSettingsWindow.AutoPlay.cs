/*
 * Wires the auto-play rows, some of which need a handler that the scene may lack. WireAutoPlay
 * looks for each handler once, at build time, and either dims its rows or binds them. Bound rows
 * ask for the handler again at each read, and the chase and potion rows fall back to AutoSettings
 * when it is gone. Loot quality and the clearing buttons are wired without any handler.
 */
using Selvane;
using static System.FormattableString;
using Seat = Qel.QelConsumableSlots.Kind;

namespace Qel;

// The mode, the chase, the potions and the loot. A value goes to the handler at work, and into the store for the next scene's.
public sealed partial class QelSettingsWindow
{
    const int MainBar = 0;

    static readonly SettingRows.Range StuckSeconds = new(1, 5, 0.5f, static value => Invariant($"{value:0.0}s"));
    /// <summary>With the server's number for each.</summary>
    static readonly (string Name, int Quality)[] LootQualities = [("COMMON", 1), ("UNCOMMON", 8), ("RARE", 4), ("EPIC", 5), ("LEGENDARY", 17)];

    /// <summary>
    /// Feeds both the single clear buttons and ClearSeats. Each key must have a matching "act_"
    /// button in the layout, since WireClearing asks for one per entry.
    /// </summary>
    static readonly (Seat Seat, string Key, string Emptied)[] Seats =
    [
        (Seat.Hp, "clear_hp", "The health seat is empty."),
        (Seat.Tp, "clear_mp", "The mana seat is empty."),
        (Seat.Orb, "clear_orb", "The orb seat is empty."),
        (Seat.Dru, "clear_dru", "The Dru seat is empty."),
    ];

    // Each scene brings its own.
    AutoPlayHandler? Player => field = field.Live() ?? FindHandler<AutoPlayHandler>();
    /// <summary>
    /// The last handler found is kept in the property's own field. Once Live() yields null the
    /// search runs again, and as long as nothing is found it is repeated at every read.
    /// </summary>
    AutoChaseHandler? Chase => field = field.Live() ?? FindHandler<AutoChaseHandler>();
    AutoConsumableHandler? Potions => field = field.Live() ?? FindHandler<AutoConsumableHandler>();

    /// <summary>
    /// The main camera is tried first; only then is the whole scene searched, inactive components
    /// included.
    /// </summary>
    static T? FindHandler<T>() where T : Component => Camera.Main?.Get<T>() ?? Scenes.FindComponent<T>(inactive: true);

    void WireAutoPlay()
    {
        if (Player is null) rows.Dim("Auto-play is not running in this scene yet.", "autoplay", "mode");
        else WireMode();
        if (Chase is null) rows.Dim("The chase handler is not in this scene yet.", "stuck", "stucktime");
        else WireChase();
        if (Potions is null) rows.Dim("The consumable handler is not in this scene yet.", "hp", "mp");
        else WirePotions();

        // A chip hands over its place in LootQualities, not a quality, so the setter looks the
        // number up: place 2 stores 4 for RARE.
        rows.Chips("lootq", LootQualities.Select(static quality => quality.Name), LeastLootQuality,
            place => General?.autoLootGroundMinQuality = LootQualities[place].Quality);
        WireClearing();
    }

    /// <summary>One between two of them shows as the lower.</summary>
    static int LeastLootQuality()
    {
        // Without general settings no chip is lit.
        if (General is not { } general) return -1;
        var rarity = Rarity.OfQuality(general.autoLootGroundMinQuality);
        // Compares rarities because the quality numbers do not rise with the list: 8 stands before
        // 4. Taking the last match needs LootQualities to stay sorted from the lowest rarity up.
        // If nothing matches, the -1 becomes 0 and COMMON is lit.
        return Math.Max(0, Array.FindLastIndex(LootQualities, quality => Rarity.OfQuality(quality.Quality) <= rarity));
    }

    void WireMode()
    {
        rows.Switch("autoplay", () => Player is { IsAutoPlaying: true }, on =>
        {
            if (on) Player?.StartAutoPlay();
            else Player?.StopAutoPlay();
        });
        // The place is cast straight to AutoPlayMode and back, so the labels must keep the order
        // of the enum's values. With no handler the cast gives null, and -1 lights none.
        rows.Chips("mode", ["SKILLS FIRST", "STRIKES FIRST", "SUPPORT ONLY"], () => (int?)Player?.mode ?? -1, place =>
            AutoSettings.Mode = (AutoPlayMode)place);
    }

    void WireChase()
    {
        rows.Switch("stuck", () => Chase?.enableStuckDetection ?? AutoSettings.StuckDetection, on => AutoSettings.StuckDetection = on);
        rows.Slider("stucktime", StuckSeconds, () => Chase?.stuckTimeout ?? AutoSettings.StuckTimeout, value => AutoSettings.StuckTimeout = value);
    }

    void WirePotions()
    {
        // Stored as a fraction and shown as a percentage: 0.35 reads as 35%, and moving the slider
        // to 40 stores 0.4.
        rows.Slider("hp", Percent, () => (Potions?.useHPPotionAt ?? AutoSettings.HealthThreshold) * 100, value =>
            AutoSettings.HealthThreshold = value / 100);
        rows.Slider("mp", Percent, () => (Potions?.useManaPotionAt ?? AutoSettings.ManaThreshold) * 100, value =>
            AutoSettings.ManaThreshold = value / 100);
    }

    void WireClearing()
    {
        foreach (var (seat, key, emptied) in Seats)
        {
            rows.Action(key, () =>
            {
                QelConsumableSlots.Clear(seat);
                Say(emptied);
            });
        }
        rows.Action("clear_all", () => Confirm("CLEAR ALL FOUR SEATS",
            "Health, mana, orb and Dru are emptied for this character. Put a potion back from the bag or the HUD.", danger: true, ClearSeats));
        rows.Action("clearbar", () => Confirm("CLEAR THE MAIN SKILL BAR",
            "Every seat on bar one is emptied. The server keeps the bar, so closing this window will not undo it.", danger: true, ClearBar));
    }

    void ClearSeats()
    {
        foreach (var (seat, _, _) in Seats) QelConsumableSlots.Clear(seat);
        Say("All four seats are empty.");
    }

    void ClearBar()
    {
        // Returns before the closing message, so that an emptied bar is not reported when there
        // was nothing to clear it.
        if (Actions.Instance is not { } actions)
        {
            Say("No action bar answered");
            return;
        }
        actions.ClearBar(MainBar);
        Say("The bar is empty");
    }
}
