/*
 * Draws the board chosen on the rail as a list of standings under a banner for its first row, and
 * leaves the player's own standing to OwnStanding. The rows come from RankingBoards, already
 * merged and sorted; the page itself keeps only the chosen `board` and `shownRows`. PaintBoard
 * refills `shownRows` and refreshes the list view, which then calls BindStanding with an index
 * into it. The window calls Paint and Tick while the rankings show.
 */
using static Qel.FellowRail;
using static Qel.FellowWords;
using static Qel.QelFellowWindow;
using Board = Qel.RankingBoards.Board;

namespace Qel;

/// <summary>The page of the rankings: the chosen board with its leader, and beside it the player's own standing.</summary>
sealed class RankingsPage
{
    /// <summary>
    /// Caps the rows handed to the list view; the line above the list still counts them all.
    /// </summary>
    const int MostStandings = 201;
    const float StandingHeight = 112;
    const string LockedReason = " is not open yet: the owner's board config marks it locked.";

    /// <summary>
    /// The length also decides how many places are dressed as top ones. A fourth numeral would need
    /// a class fwz__laurel--4.
    /// </summary>
    static readonly string[] romans = ["I", "II", "III"];

    readonly NamedParts parts;
    readonly FellowDesk desk;
    readonly RankingBoards rankings;
    readonly OwnStanding own;
    readonly ListView standings;
    /// <summary>
    /// The list view holds this very list as its Items, so refill it and never put another in its
    /// place.
    /// </summary>
    readonly List<RankingBoards.RankRow> shownRows = [];
    /// <summary>
    /// Nothing here resets it, so the choice lasts as long as the page object does.
    /// </summary>
    Board board = RankingBoards.Boards[0];

    /// <param name="leave">The player goes back to the fellowship.</param>
    public RankingsPage(NamedParts parts, PersonCard person, FellowDesk desk, RankingBoards rankings, Action leave)
    {
        this.parts = parts;
        this.desk = desk;
        this.rankings = rankings;
        own = new(person, rankings, leave);
        standings = parts.Get<ListView>("fwz_list");
        standings.RowHeight = StandingHeight;
        standings.BindRow = BindStanding;
        standings.MakeRow = Layout.Need("fellow/standing").CreateOne;
        standings.Items = shownRows;
        QelDragScroll.Enable(standings.ScrollView);
    }

    public string BoardName => board.Name;

    /// <summary>The time until the boards are drawn up anew runs down. True when that shows.</summary>
    public bool Tick() => own.Tick();

    public IEnumerable<RailItem> BoardItems()
    {
        foreach (var one in RankingBoards.Boards)
        {
            var count = QelNum.N(rankings.BoardRows(one).Count);
            // Complete for an open board; for a locked one the icon, count, look and hint are
            // replaced below. The tap stays, so choosing a locked board shows why it is empty.
            var open = new RailItem(one.Name, one.Name, "TrophyVariant", count, one == board, () => ChooseBoard(one));
            yield return one.Locked
                ? open with { Icon = "Lock", Count = "NOT OPEN", Look = CountNone, Hint = one.Name + LockedReason }
                : open with { Hint = $"{one.Name} - level {one.MinLevel}{(one.MaxLevel < 1 ? " and above" : $" to {one.MaxLevel}")}" };
        }
    }

    void ChooseBoard(Board chosen)
    {
        board = chosen;
        desk.ShowAnotherPage();
    }

    public void Paint()
    {
        PaintBoard();
        // The friends page uses the same side column, so each of its parts is set here whatever
        // state it was left in.
        parts.Show("fw_person", true);
        parts.Show("fw_suggest", false);
        parts.Show("fw_notewrap", false);
        own.PaintStanding();
    }

    void PaintBoard()
    {
        var rows = rankings.BoardRows(board);
        shownRows.Clear();
        shownRows.AddRange(rows.Take(MostStandings));
        // Only after the refill, since BindStanding reads `shownRows` by index.
        standings.Refresh();
        // Search and sorting are for friends; boards keep their own order.
        parts.Show("fw_tools", false);
        // Comes before the locked case on purpose: a locked board has no rows, so this also takes
        // away the banner of the board shown before.
        PaintBanner(rows.FirstOrDefault());
        if (board.Locked)
        {
            parts.Set("fw_rstat", board.Name + "  ·  NOT OPEN YET");
            desk.ShowMiddle(FellowDesk.Standings, board.Name + " is not open yet. The owner's board config marks it locked; "
                + "ashram and world-battle standings need a board of their own on the server.");
            return;
        }
        var band = $"  ·  LEVEL {board.MinLevel}{(board.MaxLevel < 1 ? " AND ABOVE" : $" TO {board.MaxLevel}")}";
        parts.Set("fw_rstat", $"{board.Name}{Dot}{rows.Count}{(rows.Count == 1 ? " STANDING" : " STANDINGS")}{band}");
        // Null when there are rows. An empty board gets the same words whether its rankings have
        // not arrived or hold nobody in its band.
        desk.ShowMiddle(FellowDesk.Standings, rows.Count > 0 ? null : "Waiting for the server's standings for this board.");
    }

    void PaintBanner(RankingBoards.RankRow? first)
    {
        parts.Show("fwz_hero", first is not null);
        if (first is null) return;
        QelWindowGround.Paint(parts["fwz_hero_art"], "high-vedid");
        parts.Set("fwz_hero_k", "FIRST ON " + board.Name);
        parts.SetVerbatim("fwz_hero_n", first.Name);
        // Race, level and god are translated one by one; the guild is a name and stays as it is.
        parts.SetVerbatim("fwz_hero_s", InWords.Joined(Dot,
            QelLocalize.T(first.Race), QelLocalize.T(QelPartyCore.LevelText(first.Level)), first.Guild, QelLocalize.T(first.God)));
        parts.Set("fwz_hero_v", QelNum.N(first.Value));
        Tribes.Dress(parts["fwz_hero_face"], "fwz__face--", first.Race);
    }

    void BindStanding(Element element, int index)
    {
        var row = shownRows[index];
        var laurel = element.Need("laurel");
        // Rows carry no id, so the player is recognised by exact name.
        var isMe = row.Name == Src.PlayerName;
        var isTop = index < romans.Length;
        element.Classes.Set("fwz__row--me", isMe);
        element.Classes.Set("fwz__row--top", isTop);
        // Goes through all the places, so a row element used again for another index loses its old
        // laurel. Index 0 gets fwz__laurel--1 and the numeral I.
        for (var place = 1; place <= romans.Length; place++) laurel.Classes.Set($"fwz__laurel--{place}", place == index + 1);
        element.Need<Label>(isTop ? "roman" : "place").Text = isTop ? romans[index] : QelNum.N(index + 1);
        Tribes.Dress(element.Need("face"), "fwz__face--", row.Race);
        element.Need<Label>("name").Plain = row.Name;
        element.Need<Label>("line").Plain = QelLocalize.T(InWords.Joined(Dot, row.Race, row.Class, row.God, isMe ? "you" : null));
        element.Need<Label>("level").Text = LevelText(row.Level);
        element.Need<Label>("guild").Plain = row.Guild.Length > 0 ? row.Guild : "—";
        element.Need<Label>("points").Text = QelNum.N(row.Value);
    }
}
