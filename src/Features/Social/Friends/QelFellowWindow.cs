using Selvane;

namespace Qel;

/// <summary>The player's friends and who could become one, and on a second page the rankings.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelFellowWindow()
    : GameWindow<QelFellowWindow>("fellow/Qel_Fellow", order: 33690, suppressor: "fellow", hold: "Qel.Fellow", binding: "social"),
        IFellowDoor, IRankingsDoor
{
    const string Dot = "  ·  ", WideDot = "   ·   ";

    NamedParts parts = null!;
    Receipt receipt = null!;
    /// <summary>The rankings are shown, or will be at the opening that is under way.</summary>
    bool ranks, beganAtRanks;

    protected override string Tag => "[Qel Fellow]";
    protected override string DuplicateWarning => "[Qel Fellow] duplicate fellowship window retired; the first remains authoritative.";
    protected override bool MayOpen => Src.WorldReady;

    TextField Field(string name) => parts.Get<TextField>(name);

    public static void OpenRankings()
    {
        if (Instance is not { MayOpen: true } window) return;
        window.ranks = window.beganAtRanks = true;
        if (IsOpen) window.StartOver();
        Open();
    }

    void IRankingsDoor.OpenRankings() => OpenRankings();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.SOCIAL_UPDATE, OnFriends);
        wiring.Events([EVENTS.GROUP_UPDATE, EVENTS.GUILD_UPDATE], PaintFriendsSoon);
        ListenForRequests(wiring);
        wiring.Reply("sv.RANKING_LIST", HandleRankingList);
        wiring.Reply("sv.RANKING_UPDATE", HandleRankingUpdate);
    }

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        receipt = new(parts["fw_receipt"], "fw__receipt");
        QuestionCard = new(wiring, parts["fw_ask"]);
        foreach (var list in (string[])["fw_railscroll", "fw_rowscroll", "fw_cardscroll"]) QelDragScroll.Enable(parts.Get<ScrollView>(list));
        BuildRail();
        BuildRoster(wiring);
        BuildOffers(wiring);
        BuildCard();
        BuildStandings();
    }

    protected override void Opened(Wiring wiring)
    {
        StartOver();
        QelWindowGround.Paint(parts["fw_ground"], "mudha");
        wiring.Every(Root, 1000, Tick, 1000);
    }

    protected override void Closed()
    {
        ranks = false;
        beganAtRanks = false;
        sel = null;
    }

    void StartOver()
    {
        Question.WithdrawAll(this);
        sel = null;
        sortBy = Sort.OnlineFirst;
        circle = !ranks && Src.Friends.Count == 0 ? Circle.PlayWith : Circle.All;
        Field("fw_search").SetSilently("");
        Field("fw_addf").SetSilently("");
        receipt.Show("");
        Src.RequestFriends();
        AskBoards();
    }

    /// <summary>
    /// The roster selects its first row by itself, so only another one is a choice to step back from. Whoever came for the rankings has
    /// nothing behind them.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (ranks && beganAtRanks) return false;
        if (ranks) Turn(toRanks: false);
        else if (Selected is { } chosen && chosen != roster.Items[0]) sel = null;
        else return false;
        PaintSoon();
        return true;
    }

    void Turn(bool toRanks)
    {
        ranks = toRanks;
        beganAtRanks = false;
        sel = null;
        if (ranks) AskBoards();
        ShowAnotherPage();
    }

    void ShowAnotherPage()
    {
        parts.Get<ScrollView>("fw_rowscroll").Offset = standings.ScrollView.Offset = default;
        parts["fw_page"].PlayIn("k-pane-in");
        PaintSoon();
    }

    /// <summary>Requests count down and lapse, and so does the time until the boards are drawn up anew.</summary>
    void Tick()
    {
        if (ranks ? Rankings.ResetText() != shownReset : DropLapsed() || circle == Circle.Requests) PaintSoon();
    }

    void PaintFriendsSoon()
    {
        if (!ranks) PaintSoon();
    }

    protected override void Paint()
    {
        DropLapsed();
        parts.Mark("fw_win", "fw--rank", ranks);
        parts.Set("fw_title", ranks ? "PLAYER RANKINGS" : "THE FELLOWSHIP");
        parts.Set("fw_cap_rail", ranks ? "The boards" : "The circles");
        PaintHead();
        rail.Show(ranks ? BoardItems() : CircleItems());
        QelRailFx.Attach(parts["fw_circles"]);
        if (ranks)
        {
            PaintBoard();
            PaintStanding();
            return;
        }
        PaintRoster();
        PaintCard();
    }

    void PaintHead()
    {
        var count = Src.Friends.Count;
        var online = Src.Friends.Count(static friend => friend.Online);
        parts.Set("fw_tallyv", QelNum.N(online));
        parts.Mark("fw_tallyd", "fw__tallyd--on", online > 0);
        parts.Set("fw_sub",
            ranks ? "THE BOARDS   ·   " + board.Name
            : count > 0 ? $"{QelNum.N(count)}{(count == 1 ? " FRIEND" : " FRIENDS")}{WideDot}{QelNum.N(online)} ONLINE"
            : "NOBODY YET   ·   THE CIRCLES SHOW YOU WHERE TO START");
    }

    /// <summary>What will appear in the middle; null when something has.</summary>
    void Empty(string? text)
    {
        parts.Show("fw_empty", text is not null);
        parts.Show("fw_rowscroll", text is null && !ranks);
        parts.Show("fwz_table", text is null && ranks);
        parts.Set("fw_empty_t", text ?? "");
    }

    static string NameOf(string name) => name.Length > 0 ? name : "(unnamed)";
    static string LevelText(int level) => level > 0 ? QelLevel.Text(level, upper: true) : "";
}
