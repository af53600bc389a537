/*
 * Paints the summary of the house from Src: its name and numbers, the announcement, tribute, the
 * weekly dungeon, the running exam and the applications. PaintRail is the entry and calls a method
 * for each of the larger blocks. It also writes the announcement on the hall page, so both copies
 * stay alike. The buttons wired in BuildRail open sheets or switch to a page, and their enabled
 * state is set here from the player's rights.
 */
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// The house at a glance, beside whatever page is open.
public sealed partial class QelAshramWindow
{
    /// <summary>Three lines.</summary>
    const int LongestOnTheRail = 80;

    KeyedList<int, GuildTribute> plates = null!;

    void BuildRail(Wiring wiring)
    {
        // Plates are keyed by item, so this counts on an item standing only once among a level's
        // tributes.
        plates = new(parts["as_plates"], "ashram/plate", static line => line.Item, static (plate, line) =>
        {
            plate.Need<Label>("name").Plain = Src.ItemName(line.Item);
            plate.Need<Label>("count").Text = $"{N(line.Have)} / {N(line.Need)}";
            plate.Classes.Set("as__plate--done", line.IsMet);
        }) { SelectedClass = null };
        wiring.Tap(parts["as_donate"], DonateOrLevel);
        wiring.Tap(parts["as_inbox"], OpenInbox);
        foreach (var pen in (string[])["as_pen", "as_pen2"]) wiring.Tap(parts[pen], EditAnnouncement);
        wiring.Tap(parts["as_rlaunch"], () => faces.Select((int)Face.Dungeon));
        wiring.Tap(parts["as_rcontrib"], () => faces.Select((int)Face.Exams));
    }

    void PaintRail()
    {
        parts.WriteVerbatim("as_gname", Upper(HouseName));
        parts.Write("as_lvl", Src.Level);
        parts.Write("as_online", $"{Src.OnlineCount}");
        // A cap of 0 counts as unknown and is left out: 12 members read "12 / 50" with a cap of
        // 50, and just "12" without one.
        parts.Write("as_members", $"{Src.Members.Count}{(Src.MemberCap > 0 ? $" / {Src.MemberCap}" : "")}");
        var leader = Src.Members.FirstOrDefault(static member => member.rank == 0);
        parts.WriteVerbatim("as_leader",
            Joined(QelLocalize.T("MAHARAJA"), leader is null ? QelLocalize.T("NOT IN THE ROSTER") : Upper(leader.name)));
        parts["as_seal"].Style.BackgroundImage = Src.EmblemSprite(Src.Emblem, Src.FactionId);
        parts.Show("as_flag_verified", Src.Verified);
        parts.Write("as_flag_god", Gods.NameOf(Src.FactionId));
        parts.Write("as_flag_open", Src.Recruiting ? "RECRUITING" : "CLOSED");
        parts.Mark("as_flag_open", "rw-pill--jade", Src.Recruiting);

        PaintTribute();
        // The same text goes to both places, cut shorter for the rail. The empty announcement is
        // replaced before writing, as WriteVerbatim is given text that is already localized.
        foreach (var (name, most) in ((string, int)[])[("as_ann", LongestOnTheRail), ("as_hall_ann", LongestText)])
            parts.WriteVerbatim(name, Src.Motd.Length > 0 ? Src.Motd.Clipped(most) : QelLocalize.T("No announcement set."));
        foreach (var pen in (string[])["as_pen", "as_pen2"]) parts[pen].Enabled = May(setmotd);
        PaintExpedition();
        PaintRunningExam();

        parts.Write("as_pend", May(invite) ? InWords.Counted(Src.Applications.Count, "PENDING APPLICATION") : "APPLICATIONS INBOX");
        parts.Write("as_pendnote", May(invite)
            ? Joined("OLDEST FIRST", "ACCEPT NEEDS THE invite PERM")
            : "ONLY OFFICERS WITH THE invite PERM REVIEW APPLICATIONS");
        parts["as_inbox"].Enabled = May(invite);
    }

    void PaintTribute()
    {
        var lines = Src.Tributes;
        var met = lines.Count(static line => line.IsMet);
        // The length test matters: with no tributes at all, 0 met of 0 would otherwise read as
        // complete and offer the level up.
        var isComplete = lines.Length > 0 && met == lines.Length;
        plates.Show(lines);
        parts.Write("as_next",
            lines.Length == 0 ? Joined("NEXT LEVEL", "NO TRIBUTE PUBLISHED FOR THIS LEVEL YET")
            : !isComplete ? Joined("NEXT LEVEL", $"{met} / {lines.Length} TRIBUTES")
            : Joined("READY", May(levelUp) ? "LEVEL UP" : "MAHARAJA MUST LEVEL UP"));
        // Sums the shares over the number of lines, so each tribute has the same weight in the bar
        // however large its Need is.
        parts["as_lvlfill"].FillTo(lines.Sum(static line => line.Share), lines.Length);
        parts.Get<Button>("as_donate").Text = isComplete && May(levelUp) ? "LEVEL UP" : "DONATE";
        // On while tribute is still missing, or when it is complete and the player may level up.
        // The label above and the branch in DonateOrLevel rest on the same two facts, so change
        // the three together.
        parts["as_donate"].Enabled = lines.Length > 0 && (!isComplete || May(levelUp));
    }

    /// <summary>The week's expedition. Its clock goes on by itself.</summary>
    void PaintExpedition()
    {
        var dungeon = Src.Dungeon;
        parts.Show("as_rdark", !dungeon.valid);
        parts.Write("as_rdname", Joined("WEEKLY DUNGEON", dungeon.valid ? Upper(dungeon.difficulty) : null));
        WritePill("as_rdpill", dungeon);
        parts.Write("as_rdreset", dungeon.valid ? Joined(ResetsIn(dungeon), $"{(dungeon.weeklyUsed ? 1 : 0)} / 1 USED") : "");
        parts.Write("as_rdmin", $"{GuildLineup.Least} TO {GuildLineup.Most} MEMBERS");
        // Needs a valid state too, since an invalid one could hold any text other than LOCKED.
        parts["as_rlaunch"].Enabled = dungeon is { valid: true, state: not "LOCKED" };
    }

    static string ResetsIn(QelDungeonState dungeon) => "RESETS IN " + Upper(GuildExpedition.TimeToReset(dungeon));

    /// <summary>
    /// Writes the state and sets both colours on or off, so a pill that goes from RUNNING to
    /// CLEARED swaps them. LOCKED and other states get neither, and an invalid state reads DARK.
    /// </summary>
    void WritePill(string name, QelDungeonState dungeon)
    {
        parts.WritePlain(name, dungeon.valid ? dungeon.state : "DARK");
        parts.Mark(name, "k-pip--on", dungeon is { valid: true, state: "IDLE" or "RUNNING" });
        parts.Mark(name, "k-pip--gold", dungeon is { valid: true, state: "CLEARED" });
    }

    void PaintRunningExam()
    {
        var state = Src.Objectives;
        var exams = state.Exams;
        var passed = exams.Count(static exam => exam.IsPassed);
        var running = Array.Find(exams, static exam => exam.IsRunning);
        // The same test that makes a task row read FULL, so this count agrees with the exams page.
        var done = state.objectives.Count(static task => task is { req: > 0, Remaining: 0 });
        parts.Show("as_rexdark", !state.valid);
        parts.Write("as_rexh", Joined("EXAMS", state.valid ? $"{passed} OF {exams.Length}" : null));
        // The cases go from the most to the least certain. The test for passed above 0 keeps an
        // empty list of exams, where 0 equals 0, from reading ALL EXAMS PASSED; it falls through
        // to NO ACTIVE EXAM.
        parts.WritePlain("as_rexname",
            !state.valid ? ""
            : running is not null ? TierLabel(running)
            : passed == exams.Length && passed > 0 ? "ALL EXAMS PASSED"
            : "NO ACTIVE EXAM");
        parts.Write("as_rexpill", !state.valid ? "DARK" : state.verified ? "VERIFIED" : "ACTIVE");
        parts.Mark("as_rexpill", "k-pip--on", state.valid);
        parts.Write("as_robj", state.valid ? $"{done} / {state.objectives.Count}" : "");
        parts["as_rexfill"].FillTo(done, state.objectives.Count);
        parts["as_rcontrib"].Enabled = state.valid;
    }
}
