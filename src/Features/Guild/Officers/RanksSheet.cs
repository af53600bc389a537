/*
 * Fills the desk's sheet with a chip for each rank, a row for each listed permission of the chosen
 * rank, and one for the right to launch the dungeon. OpenRanks hands over both builders, which
 * share rankSel and read the source whenever they run. A tap on a permission only sends a command,
 * while the launch row goes through launchRank, whose end TakeAnswer has to collect.
 */
using Selvane;
using static Qel.RankWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>
/// The rights of each rank, for the Maharaja to change. A row shows what the server has told, and not what was asked of it.
/// </summary>
sealed class RanksSheet(AshramDesk desk)
{
    static readonly SelvaneGuildRankPermission[] PermFields =
        [chat, invite, kick, promote, demote, setmotd, editPublic, levelUp, whAdd, whGet, claimAdd, claimEdit, claimAction];

    readonly GuildRequest launchRank = new();
    /// <summary>The rank whose permissions are shown.</summary>
    int rankSel = 1;

    GuildSource Src => desk.Src;

    public void OpenRanks()
    {
        // The launch row depends on this data: until it is valid, the row shows OFF and takes no
        // tap.
        Src.RequestDungeon();
        desk.Sheet.Show(new("EDIT RANKS", "Tap a permission to flip it. The Maharaja holds everything and cannot be edited. "
            + "Names are a SERVER ASK (rank rename).", AshramSheet.Done, static () => true) { Rows = PermissionRows, Chips = RankChips });
    }

    IEnumerable<SheetChip> RankChips()
    {
        var ranks = Src.RanksInOrder;
        // When the chosen rank is gone, the first one that can be edited takes its place. If only
        // level 0 is left, rankSel stays as it was and PermissionRows yields nothing.
        if (!ranks.Any(rank => rank.rankLevel == rankSel))
            rankSel = ranks.FirstOrDefault(static rank => rank.rankLevel != 0)?.rankLevel ?? rankSel;
        return ranks.Select(rank => new SheetChip(Src.RankTitle(rank.rankLevel), rank.rankLevel == rankSel,
            rank.rankLevel == 0 ? null : () => rankSel = rank.rankLevel));
    }

    IEnumerable<SheetRow> PermissionRows()
    {
        if (Src.Ranks.FirstOrDefault(rank => rank.rankLevel == rankSel) is not { } rank) yield break;
        var level = rank.rankLevel;
        foreach (var permission in PermFields)
        {
            var isOn = rank.permissions.Contains(permission);
            yield return new($"{permission}", PermCaption(permission), $"editRank  {level};{permission}", isOn ? "ON" : "OFF", isOn, () =>
            {
                // Sends the opposite of what the row showed when it was built: level 2 with kick
                // ON sends "2;kick;0". A second tap before the rows are rebuilt sends the same
                // value again and does not undo the first.
                Src.Command("editRank", data: $"{level};{permission};{(isOn ? 0 : 1)}");
                desk.Say($"Sent editRank {permission} {(isOn ? "off" : "on")} for {Src.RankTitle(level)} - the ladder follows the server.");
            });
        }

        var dungeon = Src.Dungeon;
        var mayLaunch = dungeon.valid && dungeon.launchRanks.Contains(level);
        yield return new("launch", "Start the Weekly Guild Dungeon",
            !dungeon.valid ? "DARK UNTIL SERVER FLAGS ON" : launchRank.IsBusy ? "WAITING FOR THE ACK" : $"dungeonSetLaunchRank  {level}",
            mayLaunch ? "ON" : "OFF", mayLaunch, !dungeon.valid || launchRank.IsBusy ? null : () =>
            {
                launchRank.Begin((_, uuid) => Src.SetLaunchRank(uuid, level, !mayLaunch));
                desk.PaintSoon();
            });
    }

    public void TakeAnswer()
    {
        // RANK_SET passes an empty line and any other outcome null, which goes along with the
        // refusal text.
        if (launchRank.Ended(out var change))
            desk.Tell(change, change?.Outcome == "RANK_SET" ? "" : null, static _ => "That launch-permission change did not go through.");
    }
}
