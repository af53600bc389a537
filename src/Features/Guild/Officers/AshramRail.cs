/*
 * Paints the side panel that sums up the guild: name, roster, tributes, announcement, weekly
 * dungeon, exams and applications. The constructor ties each button to a sheet or to one of the
 * IRailDoors, and after that the class only reads Src and keeps no state of its own about the
 * guild. Paint redraws everything and calls the three narrower methods, of which PaintExpedition
 * can also be called alone. Buttons are enabled here by the player's permissions, so a change of
 * rank shows at the next Paint.
 */
using static Qel.GuildWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>The ways that the rail's buttons lead.</summary>
interface IRailDoors
{
    void EditAnnouncement();
    void OpenExams();
    void OpenDungeon();
}

/// <summary>The house at a glance, beside whatever page is open.</summary>
sealed class AshramRail
{
    /// <summary>Three lines.</summary>
    const int LongestAnnouncement = 80;

    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly KeyedList<int, GuildTribute> plates;

    public AshramRail(Wiring wiring, Element rail, AshramDesk desk, IRailDoors doors)
    {
        parts = new(rail);
        this.desk = desk;
        // Plates are keyed by item, so each tribute line needs an item of its own.
        plates = new(parts["as_plates"], "ashram/plate", static line => line.Item, (plate, line) =>
        {
            plate.Need<Label>("name").Plain = Src.ItemName(line.Item);
            plate.Need<Label>("count").Text = $"{N(line.Have)} / {N(line.Need)}";
            plate.Classes.Set("as__plate--done", line.IsMet);
        }) { SelectedClass = null };
        // One button serves both donating and levelling up; PaintTribute chooses its caption and
        // whether it can be pressed.
        wiring.Tap(parts["as_donate"], new TributeSheet(desk).DonateOrLevel);
        wiring.Tap(parts["as_inbox"], new InboxSheet(desk).OpenInbox);
        wiring.Tap(parts["as_pen"], doors.EditAnnouncement);
        wiring.Tap(parts["as_rlaunch"], doors.OpenDungeon);
        wiring.Tap(parts["as_rcontrib"], doors.OpenExams);
    }

    GuildSource Src => desk.Src;

    public void Paint()
    {
        parts.SetVerbatim("as_gname", Upper(desk.HouseName));
        parts.Set("as_lvl", Src.Level);
        parts.Set("as_online", $"{Src.OnlineCount}");
        // The limit is left out when it is zero or less: 12 members read 12 / 40 with a cap of 40,
        // and just 12 without one.
        parts.Set("as_members", $"{Src.Members.Count}{(Src.MemberCap > 0 ? $" / {Src.MemberCap}" : "")}");
        // Rank 0 is the leader, the same test as the desk's IsLeader. The result is null while the
        // roster holds nobody of that rank.
        var leader = Src.Members.FirstOrDefault(static member => member.rank == 0);
        parts.SetVerbatim("as_leader",
            Joined(QelLocalize.T("MAHARAJA"), leader is null ? QelLocalize.T("NOT IN THE ROSTER") : Upper(leader.name)));
        parts["as_seal"].Style.BackgroundImage = Src.EmblemSprite(Src.Emblem, Src.FactionId);
        parts.Show("as_flag_verified", Src.Verified);
        parts.Set("as_flag_god", Gods.NameOf(Src.FactionId));
        parts.Set("as_flag_open", Src.Recruiting ? "RECRUITING" : "CLOSED");
        parts.Mark("as_flag_open", "rw-pill--jade", Src.Recruiting);

        PaintTribute();
        parts.SetVerbatim("as_ann", Src.Motd.Length > 0 ? Src.Motd.Clipped(LongestAnnouncement) : QelLocalize.T("No announcement set."));
        parts["as_pen"].Enabled = desk.May(setmotd);
        PaintExpedition();
        PaintRunningExam();

        // Only those who may invite see the number of applications; others get a plain heading and
        // a disabled button.
        parts.Set("as_pend", desk.May(invite) ? InWords.Counted(Src.Applications.Count, "PENDING APPLICATION") : "APPLICATIONS INBOX");
        parts.Set("as_pendnote", desk.May(invite)
            ? Joined("OLDEST FIRST", "ACCEPT NEEDS THE invite PERM")
            : "ONLY OFFICERS WITH THE invite PERM REVIEW APPLICATIONS");
        parts["as_inbox"].Enabled = desk.May(invite);
    }

    void PaintTribute()
    {
        var lines = Src.Tributes;
        var met = lines.Count(static line => line.IsMet);
        // An empty list would have as many lines met as it has lines, namely none, so it is kept
        // from counting as complete.
        var isComplete = lines.Length > 0 && met == lines.Length;
        plates.Show(lines);
        parts.Set("as_next",
            lines.Length == 0 ? Joined("NEXT LEVEL", "NO TRIBUTE PUBLISHED FOR THIS LEVEL YET")
            : !isComplete ? Joined("NEXT LEVEL", $"{met} / {lines.Length} TRIBUTES")
            : Joined("READY", desk.May(levelUp) ? "LEVEL UP" : "MAHARAJA MUST LEVEL UP"));
        // The bar moves with partial gifts as well: shares of 1, 1 and 0.5 fill it to 2.5 of 3,
        // while the text above says 2 / 3 TRIBUTES.
        parts["as_lvlfill"].FillTo(lines.Sum(static line => line.Share), lines.Length);
        parts.Get<Button>("as_donate").Text = isComplete && desk.May(levelUp) ? "LEVEL UP" : "DONATE";
        // While something is missing the button is open to everyone; once all is met, only to
        // those who may level up.
        parts["as_donate"].Enabled = lines.Length > 0 && (!isComplete || desk.May(levelUp));
    }

    /// <summary>The week's expedition. Its clock goes on by itself.</summary>
    public void PaintExpedition()
    {
        // Touches the dungeon's own parts and nothing else, which lets the clock be redrawn
        // without a full Paint.
        var dungeon = Src.Dungeon;
        parts.Show("as_rdark", !dungeon.valid);
        parts.Set("as_rdname", Joined("WEEKLY DUNGEON", dungeon.valid ? Upper(dungeon.difficulty) : null));
        DungeonFace.WritePill(parts.Get<Label>("as_rdpill"), dungeon);
        parts.Set("as_rdreset", dungeon.valid ? Joined(DungeonFace.ResetsIn(dungeon), $"{(dungeon.weeklyUsed ? 1 : 0)} / 1 USED") : "");
        parts.Set("as_rdmin", $"{GuildLineup.Least} TO {GuildLineup.Most} MEMBERS");
        // Stays enabled in every valid state but LOCKED, a running or cleared week included,
        // because it leads to the dungeon page and does not launch anything itself.
        parts["as_rlaunch"].Enabled = dungeon is { valid: true, state: not "LOCKED" };
    }

    void PaintRunningExam()
    {
        var state = Src.Objectives;
        var exams = state.Exams;
        var passed = exams.Count(static exam => exam.IsPassed);
        var running = Array.Find(exams, static exam => exam.IsRunning);
        // An objective with no requirement never counts as done but stays in the total: of 4
        // objectives, one without a requirement and one with nothing remaining give 1 / 4.
        var done = state.objectives.Count(static task => task is { req: > 0, Remaining: 0 });
        parts.Show("as_rexdark", !state.valid);
        parts.Set("as_rexh", Joined("EXAMS", state.valid ? $"{passed} OF {exams.Length}" : null));
        // A running exam comes before the count of passed ones. The test for more than zero keeps
        // an empty exam list, where 0 equals 0, from reading as all passed.
        parts.SetPlain("as_rexname",
            !state.valid ? ""
            : running is not null ? ExamsFace.TierLabel(running)
            : passed == exams.Length && passed > 0 ? "ALL EXAMS PASSED"
            : "NO ACTIVE EXAM");
        parts.Set("as_rexpill", !state.valid ? "DARK" : state.verified ? "VERIFIED" : "ACTIVE");
        parts.Mark("as_rexpill", "k-pip--on", state.valid);
        parts.Set("as_robj", state.valid ? $"{done} / {state.objectives.Count}" : "");
        parts["as_rexfill"].FillTo(done, state.objectives.Count);
        parts["as_rcontrib"].Enabled = state.valid;
    }
}
