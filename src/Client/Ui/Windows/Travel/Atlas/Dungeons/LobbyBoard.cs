/*
 * Lets a player list a room, wait for a group, answer requests for a seat and join the rooms of
 * others, for the lane and tier selected in DungeonChoice. OpenInvite shows the overlay and polls
 * the server's listing until CloseInvite pauses the poll. The lists are rebuilt by PaintInvite
 * from the static state of QelDungeonClient, which the party's window can also change, so a
 * listing is checked against our key and tier before it is shown. Buttons act first and then call
 * PaintInvite, and invSentAt keeps their verbs disabled for a while after a send.
 */
using Selvane;
using BoardEntry = Qel.QelDungeonClient.BoardEntry;
using static Qel.AtlasKit;
using static Qel.DungeonChoice;
using static Qel.GateRules;
using static Qel.PartySeats;

namespace Qel;

/// <summary>The board of the selected tier, over the atlas: who wants to join, who waits for a group, and which rooms are open.</summary>
sealed class LobbyBoard
{
    const string Lead = QelDungeonClient.Lead, Seek = "SEEK";
    /// <summary>
    /// The first two are milliseconds for the scheduler; SentStandsFor is compared with differences
    /// of Clock.UnscaledTime.
    /// </summary>
    const float BoardPollMs = 5000, RelistAfterMs = 250, SentStandsFor = 30;

    /// <summary>When somebody was last invited, by their id, or asked for a seat, by their id negated.</summary>
    readonly Dictionary<long, double> invSentAt = [];
    readonly KeyedList<long, QelDungeonClient.Ask> askRows;
    readonly KeyedList<long, BoardEntry> seekerRows, roomRows;
    readonly Element invRoot;
    readonly DungeonChoice choice;
    /// <summary>
    /// Null until the board is first opened; afterwards the latest poll, running or paused.
    /// </summary>
    ScheduledJob? invPoll;

    public LobbyBoard(Wiring wiring, Element invRoot, DungeonChoice choice)
    {
        this.invRoot = invRoot;
        this.choice = choice;
        invRoot.Displayed = false;
        QelDragScroll.Enable(invRoot.Find<ScrollView>());
        askRows = new(invRoot.Need("inv_asks"), "atlas/post", static ask => ask.oid, BindAsk) { SelectedClass = null };
        askRows.OnButton("go", ask => AnswerAsk(ask, invites: true));
        askRows.OnButton("later", ask => AnswerAsk(ask, invites: false));
        seekerRows = new(invRoot.Need("inv_seekers"), "atlas/post", static post => post.oid, BindSeeker)
        {
            SelectedClass = null, Empty = invRoot.Need("inv_nobody"),
        };
        seekerRows.OnButton("go", post => SendOnce(post.oid, () => Invite(post.oid)));
        roomRows = new(invRoot.Need("inv_rooms"), "atlas/post", static post => post.oid, BindRoom)
        {
            SelectedClass = null, Empty = invRoot.Need("inv_noroom"),
        };
        // The negated key keeps the two kinds of message apart: inviting 42 stores 42, which
        // leaves a JOIN on the room of 42 enabled.
        roomRows.OnButton("go", post => SendOnce(-post.oid, () => QelDungeonClient.AskSeat(post.oid)));
        wiring.Click(invRoot.Need("inv_veil"), CloseInvite);
        wiring.Tap(invRoot.Need("inv_x"), CloseInvite);
        wiring.Tap(invRoot.Need("inv_toggle"), OnInviteToggle);
        wiring.Tap(invRoot.Need("inv_seek"), OnSeekToggle);
    }

    public bool BoardOpen { get; private set; }

    /// <summary>
    /// Empty when the dungeon has no lane; AskBoard and Post then send nothing. It is read anew at
    /// each use, so a running poll follows a change of dungeon or tier.
    /// </summary>
    string BoardKey => LaneDef(choice.Current)?.key ?? "";
    int BoardTier => choice.TierOf(choice.Current);

    /// <summary>
    /// Takes seconds and rounds down by whole division: 59 is "just now", 150 is "2 min ago" and
    /// 7300 is "2 h ago".
    /// </summary>
    public static string Age(long s) => s < 60 ? "just now" : s < 3600 ? $"{s / 60} min ago" : $"{s / 3600} h ago";

    public void OpenInvite()
    {
        // Must come before PaintInvite, which returns at once while BoardOpen is false.
        BoardOpen = invRoot.Displayed = true;
        AskBoard();
        PaintInvite();
        // Opening twice without closing would otherwise leave the earlier poll running beside the
        // new one.
        invPoll?.Pause();
        invPoll = invRoot.Schedule.Every(BoardPollMs, AskBoard, BoardPollMs);
        invRoot.Need("inv_card").PlayIn("k-pane-in", 0, 360);
    }

    public void CloseInvite()
    {
        BoardOpen = invRoot.Displayed = false;
        invPoll?.Pause();
    }

    void AskBoard()
    {
        if (BoardKey.Length > 0 && QelDungeonClient.Enabled) QelDungeonClient.RequestBoard(BoardKey, BoardTier);
    }

    /// <summary>
    /// Called for each board event and after each button, so it has to be harmless while the board
    /// is closed.
    /// </summary>
    public void PaintInvite()
    {
        if (!BoardOpen) return;
        var tierName = LaneDef(choice.Current)?.TierOf(BoardTier)?.name ?? "";
        var title = $"FIND A GROUP   ·   {choice.Current.name}" + (tierName.Length > 0 ? $"   ·   {tierName}" : "");
        invRoot.SetPlain("inv_title", title.ToUpperInvariant());
        PaintPosts();

        var mine = QelDungeonClient.MyPost;
        // The player's own post is looked at before leadership: somebody who is listed must be
        // told how to take the listing down, whether or not he leads.
        var (note, verb) = mine switch
        {
            Lead => ($"Your room is open. {InWords.Counted(OpenSeats, "slot")} left — anyone who wants in shows up here.", "CLOSE MY ROOM"),
            Seek => ("Others can see you and invite you. You can also join any open room below.", "STOP WAITING"),
            _ when IAmLeader =>
                ("Open a room and others can join you — you do not need a party first. Or invite anyone waiting below.", "OPEN A ROOM"),
            _ => ("Your party leader opens the room. You can still see who is waiting.", "ONLY THE LEADER CAN OPEN ONE"),
        };
        invRoot.Set("inv_note", note);
        var toggle = invRoot.Need<Button>("inv_toggle");
        toggle.Text = verb;
        // A player who no longer leads can still withdraw a post, which is why having one is
        // enough to enable the button.
        toggle.Enabled = IAmLeader || mine.Length > 0;
        toggle.Classes.Set("k-b--go", mine.Length == 0);
        invRoot.Need("inv_seek").Displayed = mine.Length == 0 && !InAParty;
    }

    void PaintPosts()
    {
        // The client keeps one listing, and the party's window may have asked for another.
        var isOurs = QelDungeonClient.BoardKey == BoardKey && QelDungeonClient.BoardTier == BoardTier;
        // A listing for another key or tier yields no posts at all rather than wrong ones. The
        // player's own post is dropped too, so he cannot invite or join himself.
        var posts = QelDungeonClient.Board.Where(post => isOurs && post.oid != QelSafeClient.PlayerOid).ToList();
        // Requests age out here by being filtered, not removed, so a stale one disappears at the
        // next paint. Anyone but the leader sees none.
        askRows.Show(QelDungeonClient.Asks.Where(static ask => IAmLeader && Clock.UnscaledTime - ask.at < QelDungeonClient.AskStandsFor));
        seekerRows.Show(posts.Where(static post => post.role != Lead));
        roomRows.Show(posts.Where(static post => post.role == Lead));
        // The heading and the counts read the rows just shown, so they must follow the three Show
        // calls.
        invRoot.Need("inv_asks_t").Displayed = askRows.Items.Count > 0;
        invRoot.Set("inv_seekers_t", $"WAITING FOR A GROUP   ·   {seekerRows.Items.Count}");
        invRoot.Set("inv_rooms_t", $"OPEN ROOMS   ·   {roomRows.Items.Count}");
    }

    void BindAsk(Element row, QelDungeonClient.Ask ask)
    {
        Row(row, ask.oid, ask.name, ask.level, choice.SelectedFloor(choice.Current), "wants to join", note: "");
        row.Classes.Add("inv__row--ask");
        SetVerb(row, "INVITE", OpenSeats > 0);
    }

    /// <summary>
    /// The verb is enabled only for a leader with a seat to give, and not while an earlier
    /// invitation still stands.
    /// </summary>
    void BindSeeker(Element row, BoardEntry post)
    {
        var isSent = WasSent(post.oid);
        Row(row, post.oid, post.name, post.level, choice.SelectedFloor(choice.Current), Age(post.age), post.note);
        SetVerb(row, isSent ? "SENT" : "INVITE", !isSent && IAmLeader && OpenSeats > 0);
    }

    /// <summary>
    /// Passes 0 as the band where the other rows pass the floor of the selected path, so the host
    /// is not measured against that path. The seats are those in the post, not those of our own
    /// party.
    /// </summary>
    void BindRoom(Element row, BoardEntry post)
    {
        var isAsked = WasSent(-post.oid);
        Row(row, post.oid, post.name, post.level, band: 0, $"{InWords.Counted(post.seats, "slot")} left   ·   {Age(post.age)}", post.note);
        SetVerb(row, isAsked ? "ASKED" : "JOIN", !isAsked && !InAParty && post.seats > 0);
    }

    static void Row(Element row, long oid, string name, int lv, int band, string line, string note)
    {
        string[] words = [LevelText(lv), line, IsBelow(lv, band) ? "below this path" : "", note];
        PaintFace(row, oid, name);
        row.Need<Label>("name").Plain = name;
        row.SetPlain("line", InWords.Joined("   ·   ", words));
        row.Need("line").Classes.Set("inv__s--no", IsBelow(lv, band));
    }

    static void SetVerb(Element row, string verb, bool enabled)
    {
        var button = row.Need<Button>("go");
        button.Text = verb;
        button.Enabled = enabled;
    }

    /// <summary>
    /// Sent at 100, a message still counts at 129 and no longer at 130; the button follows at the
    /// next paint.
    /// </summary>
    bool WasSent(long key) => invSentAt.TryGetValue(key, out var at) && Clock.UnscaledTime - at < SentStandsFor;

    /// <summary>
    /// Does not look for an earlier send itself: the disabled button holds a repeat back. The time
    /// has to be stored before PaintInvite, which reads it through WasSent.
    /// </summary>
    void SendOnce(long key, Action send)
    {
        QelUIAudio.Tick();
        send();
        invSentAt[key] = Clock.UnscaledTime;
        PaintInvite();
    }

    /// <summary>
    /// An id that gives no OID sends nothing. The group instance must exist by then, as it is used
    /// without a check.
    /// </summary>
    static void Invite(long oid)
    {
        if (OID.fromLong(oid) is { } invited) SelvaneGroup.Instance!.SendInviteRequestMessage(invited);
    }

    void AnswerAsk(QelDungeonClient.Ask ask, bool invites)
    {
        // The next person moves up into the row.
        Router.CountOnce();
        if (invites)
        {
            QelUIAudio.Confirm();
            Invite(ask.oid);
        }
        else
        {
            QelUIAudio.Tick();
        }
        // The request is spent whichever way it was answered, and it must be gone before the
        // repaint or its row would return.
        QelDungeonClient.Asks.Remove(ask);
        PaintInvite();
    }

    /// <summary>
    /// Withdraws whatever post is standing, in its own role, before it considers opening a room. A
    /// player with no post who does not lead gets nothing.
    /// </summary>
    void OnInviteToggle()
    {
        if (QelDungeonClient.MyPost is { Length: > 0 } mine) Post(mine, on: false, seats: 0);
        else if (IAmLeader) Post(Lead, on: true, OpenSeats);
    }

    void OnSeekToggle()
    {
        if (QelDungeonClient.MyPost.Length == 0 && !InAParty) Post(Seek, on: true, seats: 0);
    }

    void Post(string role, bool on, int seats)
    {
        if (BoardKey.Length == 0) return;
        QelDungeonClient.PostBoard(BoardKey, BoardTier, role, on, seats, note: "", band: 0);
        // Set at once, ahead of the server's answer, so that the repaint below already shows the
        // new note and verb.
        QelDungeonClient.MyPost = on ? role : "";
        // The listing is fetched again after a short wait, to give the server time to take in the
        // post just sent.
        invRoot.Schedule.Once(AskBoard, RelistAfterMs);
        PaintInvite();
    }
}
