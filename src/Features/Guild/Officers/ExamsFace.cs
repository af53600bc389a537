/*
 * Paints the exams page: a row for each exam, and below a running exam a row for each of the
 * objectives in the server's state. Paint turns that state into ExamRow records, and the keyed
 * list hands each one to BindExam to fill its element. A press on a task's button runs Contribute,
 * which asks for an amount on the desk's sheet and starts the request held in contribution.
 * TakeAnswer collects the outcome later, and the window has to keep calling it. Sending a gift
 * changes no number here; the bars follow Src.Objectives.
 */
using static Qel.GuildWords;

namespace Qel;

/// <summary>The exams of the house, with the tasks of the running one.</summary>
sealed class ExamsFace
{
    /// <summary>An exam, or a task of the running one.</summary>
    sealed record ExamRow(string Key, string Pill, string Look, string Name, string Line, QelObjective? Task = null);

    readonly NamedParts parts;
    readonly AshramDesk desk;
    /// <summary>
    /// One request serves the whole page, so while it is busy the button of every task is off, not
    /// only the one pressed.
    /// </summary>
    readonly GuildRequest contribution = new();
    readonly KeyedList<string, ExamRow> examRows;

    public ExamsFace(Element page, AshramDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        examRows = new(parts["as_exams"], "ashram/exam", static row => row.Key, BindExam) { SelectedClass = null };
        // Exam rows carry no Task, but BindExam hides their buttons, so a press comes from a row
        // that has one.
        examRows.OnButton("act", row => Contribute(row.Task!));
    }

    GuildSource Src => desk.Src;

    public static string TierLabel(QelExam exam) => Joined($"EXAM {exam.Number}", Upper(exam.Name));

    public void Paint()
    {
        var state = Src.Objectives;
        parts.Show("as_exdark", !state.valid);
        var exams = state.Exams;
        parts.Set("as_exh", !state.valid ? Joined("EXAMS", "THE SERVER HAS NOT FLAGGED THIS ENGINE ON") : Joined("EXAMS",
            $"{exams.Count(static exam => exam.IsPassed)} OF {exams.Length} DONE", $"TIER {state.tier}", state.verified ? "VERIFIED" : null));
        examRows.Show(state.valid ? exams.SelectMany(exam => RowsOf(exam, state)) : []);
    }

    IEnumerable<ExamRow> RowsOf(QelExam exam, QelObjectivesState state)
    {
        // The keys start with "exam" or "task" because both kinds share one list; exam 3 and an
        // objective with id 3 stay apart.
        var count = state.objectives.Count;
        yield return exam.IsPassed ? new($"exam {exam.Number}", "DONE", "k-pip--on", TierLabel(exam), "Passed.")
            : !exam.IsRunning ? new($"exam {exam.Number}", "LOCKED", "", TierLabel(exam), "Unlocks when the exam before it is passed.")
            : new($"exam {exam.Number}", "ACTIVE", "k-pip--gold", TierLabel(exam), count == 0 ? "Objectives arrive with the next server update."
                : $"{count} objective{(count == 1 ? "" : "s")} - any member's contribution counts.");
        // The state has one list of objectives and no exam number on them here, so they belong
        // under the running exam alone.
        if (!exam.IsRunning) yield break;
        // FULL is tested before open, so a filled objective reads FULL whether or not it is still
        // open. The test on req keeps an objective that asks for 0, and so has 0 remaining, from
        // counting as full.
        foreach (var task in state.objectives)
            yield return task is { req: > 0, Remaining: 0 } ? new($"task {task.id}", "FULL", "k-pip--on", task.name, KindLine(task), task)
                : task.open ? new($"task {task.id}", QelLocalize.T("OPEN", "State"), "k-pip--gold", task.name, KindLine(task), task)
                : new($"task {task.id}", "PAUSED", "", task.name, KindLine(task), task);
    }

    /// <summary>
    /// The named kinds are matched before the donation test, and a kind that is neither shows its
    /// raw name. A txnMax of 0 gives no limit text, as Contribute then applies none.
    /// </summary>
    string KindLine(QelObjective task) => task.kind switch
    {
        "HARVEST" => "Gather - counted by the server.",
        "KILL_MOB" => "Slay the named foe - counted by the server.",
        "PVP_KILL" => "Defeat rival players - counted by the server.",
        "DUNGEON_CLEAR" => "Clear the weekly dungeon - counted by the server.",
        "GUILD_LEVEL" => "Reach the ashram level - counted by the server.",
        _ when task.IsDonate => Joined($"Donate {Src.NameOf(task)}", $"you hold {N(Src.HeldFor(task))}",
            task.txnMax >= 1 ? $"max {N(task.txnMax)} per turn-in" : null),
        _ => task.kind,
    };

    void BindExam(Element row, ExamRow shown)
    {
        var pill = row.Need<Label>("pill");
        pill.Text = shown.Pill;
        // Both looks are set or cleared on each bind, so a row that goes from ACTIVE to DONE loses
        // its gold.
        foreach (var look in (string[])["k-pip--on", "k-pip--gold"]) pill.Classes.Set(look, look == shown.Look);
        row.Need<Label>("name").Plain = QelLocalize.T(shown.Name);
        row.Need<Label>("line").Plain = QelLocalize.T(shown.Line);
        row.Classes.Set("as-ex--task", shown.Task is not null);
        // The pill's word serves as the state here; rewording ACTIVE in RowsOf would take the
        // highlight away unless this changes too.
        row.Classes.Set("k-card--on", shown is { Task: null, Pill: "ACTIVE" });
        // Hidden before the early return, because an exam row sets none of the counts and buttons
        // below.
        foreach (var part in (string[])["bars", "acts"]) row.Need(part).Displayed = shown.Task is not null;
        if (shown.Task is not { } task) return;
        row.Need<Label>("count").Text = $"{N(task.cur)} / {N(task.req)}";
        row.Need<Label>("mine").Text = N(task.mine);
        row.Need("fill").FillTo(task.cur, task.req);
        var act = row.Need<Button>("act");
        act.Displayed = task.IsDonate;
        act.Text = contribution.IsBusy ? "SENDING" : "CONTRIBUTE";
        act.Enabled = task is { IsDonate: true, open: true, Remaining: > 0 } && !contribution.IsBusy;
        // Gives the first reason that holds. The tests mirror the condition for act.Enabled, so
        // the line is empty just when the button can be pressed.
        row.Need<Label>("why").Text =
            !task.IsDonate ? "COUNTED BY THE SERVER"
            : !task.open ? "PAUSED"
            : task.Remaining < 1 ? "FUNDED"
            : contribution.IsBusy ? "WAITING FOR THE ACK"
            : "";
    }

    void Contribute(QelObjective task)
    {
        var id = task.id;
        var name = task.name.Clipped();
        var held = Src.HeldFor(task);
        // Read when the sheet opens, not when GIVE is pressed, so the request names the revision
        // that the player was looking at.
        var rev = Src.Objectives.rev;
        // The smallest of what is held, what is still needed and the limit per turn-in. Holding
        // 500 with 300 remaining and a txnMax of 100 gives 100; with a txnMax of 0 it gives 300.
        var cap = Math.Min(held, task.txnMax > 0 ? Math.Min(task.Remaining, task.txnMax) : task.Remaining);
        if (cap < 1)
        {
            desk.Say("You hold none of what this objective takes.", isBad: true);
            return;
        }
        QelUIAudio.Tick();
        var line = Joined($"You hold {N(held)}", $"needs {N(task.Remaining)}", $"up to {N(cap)} this turn-in.");
        desk.Sheet.Show(new(Joined("CONTRIBUTE", Upper(name)), line, "GIVE", () =>
        {
            var amount = TypedAmount.Read(desk.Sheet.Written);
            if (amount < 1) return desk.Sheet.Reject(TypedAmount.NoNumber);
            // Too large an amount is lowered, not refused: with a cap of 100, typing 250 sends
            // 100.
            var given = Math.Min(amount, cap);
            // Begin supplies the uuid that goes out with the gift. When it returns false, nothing
            // is announced.
            if (!contribution.Begin((_, uuid) => Src.Contribute(uuid, id, given, rev))) return false;
            desk.Say($"Sending {N(given)} to {name}...");
            return true;
        })
        {
            Longest = TypedAmount.MostLetters, Text = $"{cap}",
            Note = static () => "What you give does not come back. The bar moves only when the server credits it.",
        });
    }

    public void TakeAnswer()
    {
        // Ended is false until there is something to report, so this can be called on every tick.
        if (contribution.Ended(out var gift)) desk.Tell(gift, gift?.Outcome switch
        {
            "CREDITED" => $"Contributed {N(gift.Charged)} to the exam.",
            "CLAMPED" => $"Contributed {N(gift.Charged)} - the objective is now full.",
            "DUPLICATE" => "That contribution was already counted.",
            _ => null,
        }, static answer => ObjReject(answer.RejectKey));
    }

    /// <summary>
    /// Words a refusal by its key. An unknown key is shown in brackets, so that a player can report
    /// it.
    /// </summary>
    static string ObjReject(string key) => key switch
    {
        "GuildObjClosed" => "That objective is not taking contributions right now.",
        "GuildObjTierMismatch" or "GuildObjStale" => "The exam moved on - refreshing.",
        "insufficient_funds" => "Not enough to contribute that.",
        "insufficient_items" => "You do not hold enough of that item.",
        "" => "That contribution did not go through.",
        _ => $"That contribution did not go through ({key}).",
    };
}
