/*
 * Paints the player's own standing on the shared person card, taking level and name from the
 * source and rows from the rankings. PaintStanding remembers the reset text it drew, and Tick
 * compares that with the current text, so a repaint is called for only when the wording has
 * changed.
 */
using static Qel.FellowWords;
using static Qel.PersonCard;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>The player's own place in the rankings.</summary>
sealed class OwnStanding(PersonCard card, RankingBoards rankings, Action leave)
{
    /// <summary>
    /// Set by PaintStanding before StandingOn reads it; until the first painting it is empty.
    /// </summary>
    string shownReset = "";

    /// <summary>True when the time to the next recalculation reads differently by now.</summary>
    public bool Tick() => rankings.ResetText() != shownReset;

    /// <summary>Shows the player's place on the board of his level, whichever board is chosen.</summary>
    public void PaintStanding()
    {
        var level = Src.PlayerLevel;
        // Null where no board fits the level. The card then shows the level alone, with a dash for
        // a level below 1.
        var home = RankingBoards.HomeBoard(level);
        shownReset = rankings.ResetText();
        var line = home?.Name ?? (level < 1 ? "LEVEL UNKNOWN" : "NO BOARD FOR " + LevelText(level));
        card.PaintWho(QelLocalize.T("YOUR STANDING"), line, rankings.Ranked(Src.PlayerName)?.Race ?? "", isLive: false);
        card.Show(home is null ? [new("YOUR LEVEL", level < 1 ? "-" : QelLocalize.T(LevelText(level)))] : StandingOn(home), home is null
            ? "The Vedid boards start at level 30."
            : "The ranking payload carries positions and points only. The name of the points, a season length, a season number, "
            + "tier rewards and last season's table are all server asks; nothing here is invented.",
            [new("BACK TO THE FELLOWSHIP", leave)]);
    }

    Fact[] StandingOn(RankingBoards.Board home)
    {
        // A player who is not on the board yields the default pair, index 0 and a null row. The
        // row must therefore be tested, not the index, or he would read as #1.
        var (index, own) = rankings.BoardRows(home).Index().FirstOrDefault(static entry => entry.Item.Name == Src.PlayerName);
        return
        [
            new("BOARD", home.Name),
            new("YOUR PLACE", own is null ? QelLocalize.T("Unranked") : $"#{index + 1}"),
            new("POINTS", own is null ? "-" : QelNum.N(own.Value)),
            new("NEXT RECALCULATION", QelLocalize.T(shownReset)),
        ];
    }
}
