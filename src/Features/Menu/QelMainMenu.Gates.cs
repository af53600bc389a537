using System.Globalization;

namespace Qel;

// Which cells are shown, which are locked and why, and which have something waiting.
public sealed partial class QelMainMenu
{
    /// <summary>Events begin by the calendar of the game's home.</summary>
    const int HomeHoursAheadOfUtc = 8;

    static readonly string[] LateDoors = ["mnu_cargo", "mnu_vip", "mnu_cumulative"];

    public int lateGameLevel = 40;
    public bool arenaLocked;
    /// <summary>The least tier of patronage that carries the cargo orb.</summary>
    public int cargoOrbTier = 2;

    bool IsLateGame => QelSafeClient.Stat(QelSafeClient.Player, "level") >= lateGameLevel;
    bool CarriesCargoOrb => QelPatronState.HeldTier >= Math.Max(1, cargoOrbTier);

    /// <summary>Shows the cells that the player's level opens; only at an opening, so that none moves under the pointer.</summary>
    void PaintGates()
    {
        foreach (var door in Doors) Need(door.Cell).Displayed = door.IsInstalled() && IsReached(door.Cell);
        // Its cell leads to the patronage that it asks for.
        LockCell("mnu_cargo", !CarriesCargoOrb, cargoOrbTier > 1 ? "VVIP ONLY" : "PATRONS ONLY", deaf: false);
        LockCell("mnu_arena", arenaLocked, "OPENS WITH THE FIRST SEASON", deaf: true);
    }

    bool IsReached(string cell) => cell == "mnu_karma" ? QelPk.WorldOn : IsLateGame || !LateDoors.Contains(cell);

    void PaintPass()
    {
        if (Door<IBattlePassDoor>.Window is not { } pass) return;
        var card = Door<IAlmanacDoor>.Window?.PassCard;
        Need("mnu_pass").FindByClass<Label>("mnu__label")?.Text = card is null ? "BATTLE PASS" : "EVENT PASS";
        // Asked for in any case: this is what brings the season.
        var why = pass.DoorLine;
        if (card?.Start is { } start)
            why = "OPENS " + start.AddHours(HomeHoursAheadOfUtc).ToString("d MMM", CultureInfo.InvariantCulture).ToUpperInvariant();
        LockCell("mnu_pass", !pass.Known, why, deaf: true);
    }

    void LockCell(string name, bool locked, string why, bool deaf)
    {
        var cell = Need(name);
        var reason = Need<Label>($"{name}_no");
        reason.Text = why;
        reason.Displayed = locked && why.Length > 0;
        cell.Classes.Set("mnu__cell--lock", locked);
        cell.Classes.Set("mnu__cell--said", reason.Displayed);
        cell.IgnoresPointer = locked && deaf;
    }

    void PaintBadges()
    {
        Light("mnu_daily_badge", Door<IDailiesDoor>.Window?.Badge);
        Light("mnu_events_badge", Door<IAlmanacDoor>.Window?.GiftsWaiting);
        Light("mnu_resources_badge", Door<IResourcesDoor>.Window?.Claimable);

        void Light(string badge, int? waiting) => Need(badge).Classes.Set("mnu__badge--on", waiting > 0);
    }
}
