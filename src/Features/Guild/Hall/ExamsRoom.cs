/*
 * Shows the guild's shared exams as a ladder, with the objectives of the current one, and lets a
 * member pay towards them. Enter requests the state, and Paint and Bar read it from the source. A
 * contribution goes from the row's button through AskContribute to a confirmation, is sent under a
 * new uuid, and waits in the contributions set until OnContribution matches its answer. The bars
 * move by the server's state, not by what was typed.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The exams that the house passes together, and what a member can give to the running one.</summary>
sealed class ExamsRoom : IGuildRoom
{
    /// <summary>Two lines.</summary>
    const int LongestBlurb = 200;

    readonly NamedParts parts;
    readonly GuildDesk desk;
    readonly KeyedList<int, QelExam> ladder;
    readonly KeyedList<long, QelObjective> objectives;
    /// <summary>Contributions that have no answer yet. One that comes late has charged all the same, so it is told.</summary>
    readonly HashSet<string> contributions = [];

    public ExamsRoom(Wiring wiring, Element page, GuildDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        ladder = new(parts["gl_ladder"], "guild/exam", static exam => exam.Number, BindExam) { SelectedClass = null };
        objectives = new(parts["gl_objs"], "guild/objective", static objective => objective.id, BindObjective) { SelectedClass = null };
        objectives.OnButton("give", objective =>
        {
            QelUIAudio.Tick();
            // The revision is taken when the question opens and travels with the request, so the
            // server can tell which state the player saw.
            AskContribute(objective, Src.Objectives.rev);
        });
        // Subscribed for as long as the wiring lasts, not just while the room is shown, so that
        // late answers are heard.
        wiring.Event(QelGuildNet.ContributionAnswered, OnContribution);
    }

    GuildSource Src => desk.Src;

    public void Enter() => Src.RequestObjectives();

    public RoomSign Paint()
    {
        var state = Src.Objectives;
        // Until the state is valid, both lists are emptied and the sign explains why.
        var exams = state.valid ? state.Exams : [];
        ladder.Show(exams);
        parts.Show("gl_examhead", exams.Length > 0);
        objectives.Show(state.valid ? state.objectives : []);
        if (exams.Length > 0) PaintHead(state, exams);
        return state.valid
            ? new($"THE EXAM LADDER{Dot}{ExamOf(state, exams.Length)}{(state.verified ? $"{Dot}VERIFIED" : "")}",
                state.objectives.Count > 0 ? null : "No exam is running. When a tier opens, its objectives appear here.")
            : new("NOT OPEN YET",
                "The server has not opened the exams. The ladder appears here the moment it does; nothing is missing from your ashram.");
    }

    /// <summary>
    /// Needs at least one exam: with an empty array the limits of the clamp would cross, and it
    /// would throw.
    /// </summary>
    void PaintHead(QelObjectivesState state, QelExam[] exams)
    {
        // The running exam, else the one that tier points to, counted from 1. Tier 3 picks the
        // third, tier 0 the first, and a tier past the end the last.
        var shown = Array.Find(exams, static exam => exam.IsRunning) ?? exams[Math.Clamp(state.tier - 1, 0, exams.Length - 1)];
        parts.Set("gl_examname", $"EXAM {shown.Number}{Dot}{RichText.Escape(shown.Title.ToUpperInvariant())}");
        // Blurbs are found by the exam's number, less 1, and not by its place in the array.
        parts.SetPlain("gl_examblurb", state.tierBlurbs.ElementAtOrDefault(shown.Number - 1) is { Length: > 0 } blurb
            ? blurb.Clipped(LongestBlurb)
            : "The whole house works this exam together; what anyone gives or slays counts for everyone.");
    }

    /// <summary>The running exam by its status, as some servers count the current one in "tier" and others those that are passed.</summary>
    static string ExamOf(QelObjectivesState state, int of)
    {
        var running = Array.Find(state.Exams, static exam => exam.IsRunning);
        // At least 1, so a ladder that has not begun reads EXAM 1. The total is left out when it
        // is 0.
        return $"EXAM {Math.Max(1, running?.Number ?? state.tier)}{(of > 0 ? $" OF {of}" : "")}";
    }

    static void BindExam(Element pip, QelExam exam)
    {
        pip.Classes.Set("gl__lpip--done", exam.IsPassed);
        pip.Classes.Set("gl__lpip--now", exam.IsRunning);
        pip.Need<Label>("number").Text = $"{exam.Number}";
        pip.Need<Label>("name").Plain = QelLocalize.T(exam.Title);
        pip.Tooltip = exam.Title;
    }

    /// <summary>
    /// Kinds without a wording here are shown as the server wrote them.
    /// </summary>
    static string Kind(string kind) => kind switch
    {
        "DONATE_CURRENCY" => "DONATE COIN",
        "KILL_MOB" => "SLAY",
        "DONATE_ITEM" => "DONATE AN ITEM",
        "PVP_KILL" => "PVP",
        "DUNGEON_CLEAR" => "CLEAR THE DUNGEON",
        "GUILD_LEVEL" => "GUILD LEVEL",
        "" => "OBJECTIVE",
        _ => kind,
    };

    void BindObjective(Element plate, QelObjective objective)
    {
        // An objective that requires nothing does not count as full.
        var isFull = objective is { Remaining: < 1, req: > 0 };
        var thing = Src.NameOf(objective);
        plate.Classes.Set("gl__plate--jade", isFull);
        // The objective's own name, else that of the thing it asks for, else its raw kind.
        plate.Need<Label>("name").Plain = QelLocalize.T(objective.name.Length > 0 ? objective.name : thing.Length > 0 ? thing : objective.kind);
        plate.Need<Label>("line").Plain =
            QelLocalize.T(objective.blurb.Length > 0 ? objective.blurb : Joined(Kind(objective.kind), objective.IsDonate ? thing : null));
        plate.Need<Label>("count").Text = $"{N(objective.cur)} / {N(objective.req)}";
        PlateMeter.Fill(plate, objective.cur, objective.req);
        plate.Need<Label>("facts").Text = Joined(Kind(objective.kind), objective.mine > 0 ? $"YOURS {N(objective.mine)}" : null,
            objective.IsDonate ? null : "COUNTED AS THE HOUSE PLAYS");
        var give = plate.Need<Button>("give");
        var state = plate.Need<Label>("state");
        // The button and the label exclude each other: what is counted from play cannot be given
        // by hand.
        give.Displayed = objective.IsDonate;
        state.Displayed = !objective.IsDonate;
        // The first reason that applies becomes the button's text and disables it; a request that
        // is still under way comes last.
        var why = !objective.open ? "NOT ACCEPTING" : objective.Remaining < 1 ? "COMPLETE" : desk.BusyReason;
        give.Text = why ?? "CONTRIBUTE";
        give.Enabled = why is null;
        state.Text = isFull ? "COMPLETE" : "IN PROGRESS";
        state.Classes.Set("k-pip--on", isFull);
    }

    void AskContribute(QelObjective objective, long rev)
    {
        var held = Src.HeldFor(objective);
        // The smallest of what is needed, what one payment may hold and what the player has. With
        // 500 needed, 200 at a time and 150 held, the cap is 150. A txnMax of 0 sets no limit.
        var cap = Math.Min(objective.txnMax > 0 ? Math.Min(objective.Remaining, objective.txnMax) : objective.Remaining, held);
        var atATime = objective.txnMax > 0 ? $", and takes at most {N(objective.txnMax)} at a time" : "";
        var id = objective.id;
        desk.Ask(Joined("CONTRIBUTE", Src.NameOf(objective).ToUpperInvariant()),
            $"You hold {N(held)}. This exam still needs {N(objective.Remaining)}{atATime}.", "CONTRIBUTE", text =>
            {
                // Made before the sending, as the request, the set and the desk must share it for
                // the answer to be matched.
                var uuid = GuildDesk.NewUuid();
                var amount = TypedAmount.Read(text);
                // If the request did not go out, nothing is remembered or tracked, so the desk
                // does not wait for an answer that cannot come.
                if (!PaidRequests.Went(() => Src.Contribute(uuid, id, amount, rev))) return;
                contributions.Add(uuid);
                desk.StartTracked("CONTRIBUTE", uuid, $"Contributing {N(amount)} to the exam...");
            }, TypedAmount.Entry(cap, static most => $"At most {most} right now."));
    }

    /// <summary>
    /// Tells the amount that the server charged, which need not be the amount typed. Other outcomes
    /// give null, and the text of the refusal is passed along for them.
    /// </summary>
    void OnContribution() => desk.TakeAnswers(contributions, answer => answer.Outcome switch
    {
        "CREDITED" => $"Contributed {N(answer.Charged)} to the exam.",
        "CLAMPED" => $"Contributed {N(answer.Charged)} - the exam is now full.",
        "DUPLICATE" => "That contribution was already counted.",
        _ => null,
    }, "The contribution was refused.", Src.RequestObjectives);

    public RoomBar Bar()
    {
        var state = Src.Objectives;
        // The verb must match the one given to StartTracked in AskContribute, or the receipt would
        // not appear here.
        return state.valid
            ? new(ExamOf(state, state.numTiers),
                desk.FlightVerb == "CONTRIBUTE" ? desk.ReceiptText : "Contribute from a row. The bar moves when the server says it moved.", [])
            : new("NOT OPEN YET", "The server has not opened the exams.", []);
    }
}
