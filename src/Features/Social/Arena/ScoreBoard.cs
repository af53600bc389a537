/*
 * Paints an arena match from what SelvaneSource holds at the moment of the call. Paint picks two
 * sides and the best player, fills both tables through PaintTeam and ends with PaintScorePlate,
 * which words the verdict and the line on rewards. The rows reach BindLine through the KeyedList
 * of their table, and BindLine uses IsMe to mark the player's own row. Teams and phase are read
 * afresh on each call, so a change in the source shows at the next Paint.
 */
using Selvane;
using static Qel.QelArenaWindow;

namespace Qel;

/// <summary>The board of the match, with the player's side on the left. The server names no winner, so the scores decide.</summary>
sealed class ScoreBoard
{
    /// <summary>
    /// Place is the zero-based position in the team's list and serves as the row's key, so a row
    /// belongs to a position and not to a person.
    /// </summary>
    sealed record Line(int Place, ArenaTeamPlayerEntry Player, bool IsBest);

    /// <summary>One of the two tables.</summary>
    sealed record Table(Element Host, KeyedList<int, Line> Lines, Label Note);

    readonly Element page;
    readonly NamedParts parts;
    readonly SelvaneSource source;
    readonly Table left, right;

    public ScoreBoard(Element page, SelvaneSource source)
    {
        this.page = page;
        parts = new(page);
        this.source = source;
        (left, right) = (TableIn(parts["ar_sc_a"]), TableIn(parts["ar_sc_b"]));
    }

    Table TableIn(Element host) =>
        new(host, new(host.Need("lines"), "arena/line", static line => line.Place, BindLine) { SelectedClass = null }, host.Need<Label>("note"));

    /// <summary>
    /// Either the id or the exact, case-sensitive name is enough. The guards keep an id of 0 or an
    /// empty name in the source from matching players who lack one as well.
    /// </summary>
    bool IsMe(ArenaTeamPlayerEntry player) =>
        source.PlayerOid != 0 && player.playerOid?.ToLong() == source.PlayerOid
        || source.PlayerName.Length > 0 && player.playerName == source.PlayerName;

    ArenaTeamEntry? Mine(IEnumerable<ArenaTeamEntry> teams) => teams.FirstOrDefault(team => team.players.Exists(IsMe));

    public void Paint()
    {
        var teams = source.Teams;
        // A player who is in none of the teams sees the first team on the left; own is null only
        // when there are no teams at all.
        var own = Mine(teams) ?? teams.FirstOrDefault();
        var other = teams.FirstOrDefault(team => team != own);
        // Taken over all teams, including a third one that is not shown, so the best player may
        // have no row here. On equal scores the first in order is kept, and without players the
        // result is null.
        var best = teams.SelectMany(static team => team.players).MaxBy(static player => player.score);
        page.Classes.Set("ar-sc--none", own is null);
        parts.SetPlain("ar_sc_an", own?.teamName.ToUpperInvariant() ?? "NO MATCH");
        parts.SetPlain("ar_sc_bn", own is null ? "" : other?.teamName.ToUpperInvariant() ?? "-");
        parts.Set("ar_sc_score", own is null ? "-" : $"{own.score}  :  {other?.score.ToString() ?? "-"}");
        // A comparison with a missing score is false, so neither side is marked as won when there
        // is one team or none, nor at a draw.
        PaintTeam(left, own, best, won: own?.score > other?.score,
            own is null ? "No scoreboard has arrived from the server. It is sent when a match is set up." : "");
        PaintTeam(right, other, best, won: other?.score > own?.score,
            other is null ? "No second side on the board." : teams.Count > 2 ? $"{teams.Count} sides in this arena - two are shown." : "");
        parts.SetVerbatim("ar_sc_mvpn", best?.playerName ?? "-");
        parts.Set("ar_sc_mvps", own is null ? "no board, no MVP" : best is null ? "no players on the board" : DeedsOf(best));
        PaintScorePlate(own, other);
    }

    static string DeedsOf(ArenaTeamPlayerEntry best) =>
        $"score {QelNum.N(best.score)}  -  {InWords.Counted(best.kills, "kill")}, {InWords.Counted(best.deaths, "death")}, {QelNum.N(best.damageDealt)}"
        + " dealt  -  ranked by score on this client; the server names no MVP";

    static void PaintTeam(Table table, ArenaTeamEntry? team, ArenaTeamPlayerEntry? best, bool won, string note)
    {
        table.Host.Classes.Set("ar-sc__team--won", won);
        // A missing team gives an empty list, which clears rows left from an earlier match.
        table.Lines.Show((team?.players ?? []).Select((player, place) => new Line(place, player, player == best)));
        table.Host.Need<Label>("taken").Text = QelLocalize.T("TAKEN", "Damage");
        table.Note.Text = note;
    }

    void BindLine(Element row, Line line)
    {
        var player = line.Player;
        var deaths = row.Need<Label>("deaths");
        row.Classes.Set("ar-sc__r--me", IsMe(player));
        row.Classes.Set("ar-sc__r--mvp", line.IsBest);
        row.Need<Label>("name").Plain = player.playerName + (IsMe(player) ? $"  ({QelLocalize.T("you")})" : "");
        row.Need<Label>("score").Text = QelNum.N(player.score);
        row.Need<Label>("kills").Text = $"{player.kills}";
        deaths.Text = $"{player.deaths}";
        // Marks those who died more often than they killed: 3 kills and 4 deaths are marked, 4 and
        // 4 are not.
        deaths.Classes.Set("ar-sc__c--dead", player.deaths > 0 && player.kills < player.deaths);
        row.Need<Label>("dealt").Text = QelNum.N(player.damageDealt);
        row.Need<Label>("taken").Text = QelNum.N(player.damageTaken);
    }

    void PaintScorePlate(ArenaTeamEntry? own, ArenaTeamEntry? other)
    {
        var phase = source.MatchPhase;
        // A negative goal is shown as a dash, like a missing board; 0 is shown as a number.
        var goal = own is { goal: >= 0 } ? $"{own.goal}" : "-";
        // The missing board is ruled out first, so the arms may read own freely. The arm for a
        // missing opponent must stay above the general one for Ended, which reads other.score. At
        // the end 12 to 9 gives VICTORY, 9 to 12 DEFEAT and 10 to 10 DRAW.
        var verdict = own is null ? "NO BOARD" : phase switch
        {
            Phase.Ended when other is null => "OVER",
            Phase.Ended => own.score > other.score ? "VICTORY" : own.score < other.score ? "DEFEAT" : "DRAW",
            Phase.Countdown => "STARTS IN " + source.PhaseClock,
            Phase.Live => "LIVE  -  " + source.PhaseClock,
            _ => "SIDES DRAWN",
        };
        parts.Set("ar_sc_verdict", verdict);
        // The colours hang on the exact wording of the verdict, so a change to a word above has to
        // be made here, too.
        parts.Mark("ar_sc_verdict", "ar-sc__verdict--won", verdict == "VICTORY");
        parts.Mark("ar_sc_verdict", "ar-sc__verdict--lost", verdict == "DEFEAT");
        // The pattern covers both phases as one test, so the check for a board applies to
        // Countdown as well as to Live.
        parts.Mark("ar_sc_verdict", "ar-sc__verdict--live", own is not null && phase is Phase.Countdown or Phase.Live);
        parts.Set("ar_sc_rws",
            own is null ? "The bell carries no rewards line; anything paid arrives by the usual currency and loot messages."
            : phase == Phase.Ended ? $"Claimed to your purse on the bell if the server pays one - the bell carries no rewards line. Goal {goal}."
            : $"The board follows the fight. Goal {goal}. Rewards are not on the wire.");
    }
}
