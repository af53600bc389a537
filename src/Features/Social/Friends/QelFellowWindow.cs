/*
 * Joins the friends page and the rankings page in one window, with `ranks` telling which of them
 * shows. Build creates the pieces, Opened resets them and asks the server for fresh data, and
 * Listen passes events and replies to `requests` and Rankings. Handlers change state and then call
 * PaintSoon; Paint alone draws, taking the head, the rail and the page in turn from that state.
 */
using Selvane;

namespace Qel;

/// <summary>The player's friends and who could become one, and on a second page the rankings.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelFellowWindow()
    : GameWindow<QelFellowWindow>("fellow/Qel_Fellow", order: 33690, suppressor: "fellow", hold: "Qel.Fellow", binding: "social"),
        IFellowDoor, IRankingsDoor
{
    readonly FriendRequests requests = new();
    /// <summary>
    /// This and the four below are null until Build has run.
    /// </summary>
    NamedParts parts = null!;
    FellowDesk desk = null!;
    FellowRail rail = null!;
    FriendsPage friends = null!;
    RankingsPage rankings = null!;
    /// <summary>The rankings are shown, or will be at the opening that is under way.</summary>
    bool ranks, beganAtRanks;

    /// <summary>The rankings as the server has sent them in this stay.</summary>
    public RankingBoards Rankings { get; } = new();

    protected override string Tag => "[Qel Fellow]";
    protected override string DuplicateWarning => "[Qel Fellow] duplicate fellowship window retired; the first remains authoritative.";
    protected override bool MayOpen => Src.WorldReady;

    public static void OpenRankings()
    {
        // Checked before the flags are set, or a refused opening would leave them standing and the
        // next ordinary one would land on the rankings.
        if (Instance is not { MayOpen: true } window) return;
        // Set before Open, because Opened calls StartOver, which reads `ranks`. A window that is
        // already open is started over here instead.
        window.ranks = window.beganAtRanks = true;
        if (IsOpen) window.StartOver();
        Open();
    }

    void IRankingsDoor.OpenRankings() => OpenRankings();

    void IFellowDoor.OpenFriends()
    {
        // Needed only while the window is open on the rankings; Closed has reset `ranks`
        // otherwise.
        if (ranks) Turn(toRanks: false);
        Open();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.SOCIAL_UPDATE, () =>
        {
            requests.FollowFriends();
            PaintSoon();
        });
        // Party and ashram appear in the friends' rows, so these changes need no repaint while the
        // rankings show.
        wiring.Events([EVENTS.GROUP_UPDATE, EVENTS.GUILD_UPDATE], PaintFriendsSoon);
        ErrorSources.Hear(wiring, TakeRefusal);
        requests.Listen(wiring, PaintFriendsSoon);
        Rankings.Listen(wiring, PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        // First, since all that follows looks up its elements here.
        parts = new(Root);
        desk = new(this, parts);
        QuestionCard = new(wiring, parts["fw_ask"]);
        foreach (var list in (string[])["fw_railscroll", "fw_rowscroll", "fw_cardscroll"]) QelDragScroll.Enable(parts.Get<ScrollView>(list));
        rail = new(parts["fw_circles"]);
        // One card serves both pages. They can share it because Paint draws only the page that
        // shows.
        var card = new PersonCard(parts);
        friends = new(wiring, parts, card, desk, requests, Rankings);
        rankings = new(parts, card, desk, Rankings, leave: () => Turn(toRanks: false));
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
        friends.Deselect();
    }

    void StartOver()
    {
        Question.WithdrawAll(this);
        friends.StartOver(isShown: !ranks);
        desk.Say("");
        Src.RequestFriends();
        // Asked for on either page, because friends' rows take race, class and a missing level
        // from the rankings. AskBoards limits itself to one request a minute.
        Rankings.AskBoards();
    }

    /// <summary>A player who came for the rankings has no page behind them.</summary>
    protected override bool CloseLayer()
    {
        // Opened at the rankings, there is nothing to go back to, so this reports that no layer
        // was closed. Reached from the rail, the rankings give way to the friends page first.
        if (ranks && beganAtRanks) return false;
        if (ranks) Turn(toRanks: false);
        else if (!friends.StepBack()) return false;
        PaintSoon();
        return true;
    }

    void Turn(bool toRanks)
    {
        ranks = toRanks;
        // Any turn makes the friends page part of the visit. A player who began at the rankings,
        // went to the friends and came back is therefore led to the friends on closing.
        beganAtRanks = false;
        friends.Deselect();
        if (ranks) Rankings.AskBoards();
        desk.ShowAnotherPage();
    }

    void Tick()
    {
        // Only the page that shows is ticked, and a repaint follows only when it reports a visible
        // change.
        if (ranks ? rankings.Tick() : friends.Tick()) PaintSoon();
    }

    void PaintFriendsSoon()
    {
        if (!ranks) PaintSoon();
    }

    void TakeRefusal(string why)
    {
        // IsOpen is tested first, so a refusal heard while the window is shut never reaches
        // `requests`.
        if (!IsOpen || !requests.TakeRefusal(why)) return;
        desk.Say(why, Receipt.Kind.Bad);
        PaintSoon();
    }

    protected override void Paint()
    {
        // Before anything is drawn, so that the rail and the page agree on which requests still
        // stand.
        requests.DropLapsed();
        parts.Mark("fw_win", "fw--rank", ranks);
        parts.Set("fw_title", ranks ? "PLAYER RANKINGS" : "THE FELLOWSHIP");
        parts.Set("fw_cap_rail", ranks ? "The boards" : "The circles");
        PaintHead();
        rail.Show(ranks
            ? [new("back", "BACK TO THE FELLOWSHIP", "ChevronLeft", "", IsOn: false, () => Turn(toRanks: false)), .. rankings.BoardItems()]
            : [.. friends.CircleItems(), new("rankings", "PLAYER RANKINGS", "TrophyVariant", "›", IsOn: false, () => Turn(toRanks: true))]);
        if (ranks) rankings.Paint();
        else friends.Paint();
    }

    void PaintHead()
    {
        // Each read of Src.Friends builds the list again.
        var count = Src.Friends.Count;
        var online = Src.Friends.Count(static friend => friend.Online);
        parts.Set("fw_tallyv", QelNum.N(online));
        parts.Mark("fw_tallyd", "fw__tallyd--on", online > 0);
        parts.Set("fw_sub",
            ranks ? "THE BOARDS   ·   " + rankings.BoardName
            : count > 0 ? $"{QelNum.N(count)}{(count == 1 ? " FRIEND" : " FRIENDS")}   ·   {QelNum.N(online)} ONLINE"
            : "NOBODY YET   ·   THE CIRCLES SHOW YOU WHERE TO START");
    }
}
