/*
 * Asks the server for its rankings and paints the chosen board, its leader and the player's own
 * place. AskBoards requests the list, HandleRankingList then requests each board still wanted, and
 * HandleRankingUpdate takes in the rows; both handlers ask for a repaint. BuildStandings ties the
 * list view to shownRows once, and PaintBoard refills those rows on each painting. PaintStanding
 * works from the board of the player's level, which may differ from the chosen one.
 */
using Selvane;

namespace Qel;

// The chosen board with its leader, and the player's own standing.
public sealed partial class QelFellowWindow
{
    const int MostStandings = 201;
    const float RankRefresh = 60, StandingHeight = 112;
    const string LockedReason = " is not open yet: the owner's board config marks it locked.";

    static readonly string[] romans = ["I", "II", "III"];

    /// <summary>
    /// The list view holds this very list, so it is cleared and refilled, never replaced.
    /// BindStanding reads it by index, so a change must be followed by Refresh.
    /// </summary>
    readonly List<RankingBoards.RankRow> shownRows = [];
    RankingBoards.Board board = RankingBoards.Boards[0];
    ListView standings = null!;
    /// <summary>
    /// Minus infinity lets the first request through, however early the clock stands.
    /// </summary>
    double rankAskedAt = double.NegativeInfinity;
    string shownReset = "";

    /// <summary>What the server has sent of its rankings in this stay.</summary>
    public RankingBoards Rankings { get; } = new();

    void AskBoards()
    {
        // Asked at 100 seconds, a call at 150 does nothing and one at 160 asks again. The time is
        // noted when asking, so a missing reply does not bring on a request with each call.
        if (Clock.UnscaledTime - rankAskedAt < RankRefresh) return;
        rankAskedAt = Clock.UnscaledTime;
        Src.RequestRankingList();
    }

    void HandleRankingList(ReplyReader reply)
    {
        Rankings.TakeList(reply);
        // Read after TakeList, so that the reply just received has its say in which boards are
        // wanted.
        foreach (var id in Rankings.Wanted) Src.RequestRanking(id);
        PaintSoon();
    }

    void HandleRankingUpdate(ReplyReader reply)
    {
        Rankings.TakeRows(reply);
        PaintSoon();
    }

    void BuildStandings()
    {
        standings = parts.Get<ListView>("fwz_list");
        standings.RowHeight = StandingHeight;
        standings.BindRow = BindStanding;
        standings.MakeRow = Layout.Need("fellow/standing").CreateOne;
        standings.Items = shownRows;
        QelDragScroll.Enable(standings.ScrollView);
    }

    void PaintBoard()
    {
        var rows = Rankings.BoardRows(board);
        shownRows.Clear();
        // Limits the rows drawn, while the heading below still counts all of them.
        shownRows.AddRange(rows.Take(MostStandings));
        standings.Refresh();
        parts.Show("fw_tools", false);
        // A board without rows gives null, which hides the banner.
        PaintBanner(rows.FirstOrDefault());
        if (board.Locked)
        {
            parts.Set("fw_rstat", board.Name + "  ·  NOT OPEN YET");
            Empty(board.Name + " is not open yet. The owner's board config marks it locked; "
                + "ashram and world-battle standings need a board of their own on the server.");
            return;
        }
        // A board from 30 with a MaxLevel of 0 reads LEVEL 30 AND ABOVE; with 59 it reads LEVEL 30
        // TO 59.
        var band = $"  ·  LEVEL {board.MinLevel}{(board.MaxLevel < 1 ? " AND ABOVE" : $" TO {board.MaxLevel}")}";
        parts.Set("fw_rstat", $"{board.Name}{Dot}{rows.Count}{(rows.Count == 1 ? " STANDING" : " STANDINGS")}{band}");
        Empty(rows.Count > 0 ? null : "Waiting for the server's standings for this board.");
    }

    void PaintBanner(RankingBoards.RankRow? first)
    {
        parts.Show("fwz_hero", first is not null);
        if (first is null) return;
        QelWindowGround.Paint(parts["fwz_hero_art"], "high-vedid");
        parts.Set("fwz_hero_k", "FIRST ON " + board.Name);
        parts.SetVerbatim("fwz_hero_n", first.Name);
        parts.SetVerbatim("fwz_hero_s", InWords.Joined(Dot,
            QelLocalize.T(first.Race), QelLocalize.T(QelPartyCore.LevelText(first.Level)), first.Guild, QelLocalize.T(first.God)));
        parts.Set("fwz_hero_v", QelNum.N(first.Value));
        Tribes.Dress(parts["fwz_hero_face"], "fwz__face--", first.Race);
    }

    /// <summary>
    /// Fills one element for the row at this index, counted from 0. Classes are set both ways, on
    /// or off, so an element used for another row before keeps none of its marks.
    /// </summary>
    void BindStanding(Element element, int index)
    {
        var row = shownRows[index];
        var laurel = element.Need("laurel");
        var isMe = row.Name == Src.PlayerName;
        var isTop = index < romans.Length;
        element.Classes.Set("fwz__row--me", isMe);
        element.Classes.Set("fwz__row--top", isTop);
        // Index 0 turns on laurel 1 and turns off 2 and 3; from index 3 on, all three are off.
        for (var place = 1; place <= romans.Length; place++) laurel.Classes.Set($"fwz__laurel--{place}", place == index + 1);
        // The first three places go into the roman label, the others into the place label as
        // numbers: index 2 gives III, index 3 gives 4.
        element.Need<Label>(isTop ? "roman" : "place").Text = isTop ? romans[index] : QelNum.N(index + 1);
        Tribes.Dress(element.Need("face"), "fwz__face--", row.Race);
        element.Need<Label>("name").Plain = row.Name;
        element.Need<Label>("line").Plain = QelLocalize.T(InWords.Joined(Dot, row.Race, row.Class, row.God, isMe ? "you" : null));
        element.Need<Label>("level").Text = LevelText(row.Level);
        element.Need<Label>("guild").Plain = row.Guild.Length > 0 ? row.Guild : "—";
        element.Need<Label>("points").Text = QelNum.N(row.Value);
    }

    /// <summary>On the board of the player's level, whichever is chosen.</summary>
    void PaintStanding()
    {
        var level = Src.PlayerLevel;
        var home = RankingBoards.HomeBoard(level);
        // Must be set before StandingOn runs below, which shows it as the next recalculation.
        shownReset = Rankings.ResetText();
        // The person card is borrowed for the player himself, so the suggestions and the note
        // field, which belong to a friend, are hidden.
        parts.Show("fw_person", true);
        parts.Show("fw_suggest", false);
        parts.Show("fw_notewrap", false);
        // A level below 1 counts as unknown; a known level without a board is named in the line
        // instead.
        var line = home?.Name ?? (level < 1 ? "LEVEL UNKNOWN" : "NO BOARD FOR " + LevelText(level));
        PaintWho(QelLocalize.T("YOUR STANDING"), line, Rankings.Ranked(Src.PlayerName)?.Race ?? "", isLive: false);
        facts.Show(home is null ? [new("YOUR LEVEL", level < 1 ? "-" : LevelText(level))] : StandingOn(home));
        parts.Set("fw_factnote", home is null
            ? "The Vedid boards start at level 30."
            : "The ranking payload carries positions and points only. The name of the points, a season length, a season number, "
            + "tier rewards and last season's table are all server asks; nothing here is invented.");
        verbs.Show([new("BACK TO THE FELLOWSHIP", () => Turn(toRanks: false))]);
    }

    Fact[] StandingOn(RankingBoards.Board home)
    {
        // Index numbers the rows from 0 in the board's order, so the first is #1. If the player is
        // not among them the pair is 0 and null, which is why the row decides on "Unranked".
        var (index, own) = Rankings.BoardRows(home).Index().FirstOrDefault(static entry => entry.Item.Name == Src.PlayerName);
        return
        [
            new("BOARD", home.Name),
            new("YOUR PLACE", own is null ? "Unranked" : $"#{index + 1}"),
            new("POINTS", own is null ? "-" : QelNum.N(own.Value)),
            new("NEXT RECALCULATION", shownReset),
        ];
    }
}
