/*
 * Shows the exams as rows, with the running exam's tasks below it, and opens the two sheets that
 * give something away. PaintExams turns the objectives state into rows through RowsOf, and
 * BindExam fills a row; BuildExams must have run first, as it creates the list. A row's button
 * leads to Contribute, which sends through the contribution request, and TakeAnswers later reports
 * the outcome. Tribute takes another path: DonateOrLevel opens a sheet whose rows call Donate, or
 * asks to level up once the tributes are met.
 */
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// The exams of the house with the running one's tasks, and the tribute for the next level.
public sealed partial class QelAshramWindow
{
    const string WholeNumber = "Enter a whole number of at least 1.";
    const int AmountLetters = 19;

    /// <summary>An exam, or a task of the running one.</summary>
    sealed record ExamRow(string Key, string Pill, string Look, string Name, string Line, QelObjective? Task = null);

    KeyedList<string, ExamRow> examRows = null!;

    void BuildExams()
    {
        examRows = new(parts["as_exams"], "ashram/exam", static row => row.Key, BindExam) { SelectedClass = null };
        // Exam rows carry no task, so this counts on the button being out of reach there; BindExam
        // hides the acts part of rows without one.
        examRows.OnButton("act", static row => Instance?.Contribute(row.Task!));
    }

    static string TierLabel(QelExam exam) => Joined($"EXAM {exam.Number}", Upper(exam.Name));

    void PaintExams()
    {
        var state = Src.Objectives;
        parts.Show("as_exdark", !state.valid);
        var exams = state.Exams;
        parts.Write("as_exh", !state.valid ? Joined("EXAMS", "THE SERVER HAS NOT FLAGGED THIS ENGINE ON") : Joined("EXAMS",
            $"{exams.Count(static exam => exam.IsPassed)} OF {exams.Length} DONE", $"TIER {state.tier}", state.verified ? "VERIFIED" : null));
        // An invalid state gives an empty list, so that rows of an earlier valid state do not stay
        // under the dark notice.
        examRows.Show(state.valid ? exams.SelectMany(exam => RowsOf(exam, state)) : []);
    }

    /// <summary>
    /// Yields the exam's own row and, for a running exam, a row for each objective. The state has a
    /// single list of objectives, so this counts on one running exam at most: a second would yield
    /// the same task keys again. The prefixes keep exam 3 and a task with id 3 apart in the keyed
    /// list.
    /// </summary>
    static IEnumerable<ExamRow> RowsOf(QelExam exam, QelObjectivesState state)
    {
        var count = state.objectives.Count;
        yield return exam.IsPassed ? new($"exam {exam.Number}", "DONE", "k-pip--on", TierLabel(exam), "Passed.")
            : !exam.IsRunning ? new($"exam {exam.Number}", "LOCKED", "", TierLabel(exam), "Unlocks when the exam before it is passed.")
            : new($"exam {exam.Number}", "ACTIVE", "k-pip--gold", TierLabel(exam), count == 0 ? "Objectives arrive with the next server update."
                : $"{count} objective{(count == 1 ? "" : "s")} - any member's contribution counts.");
        if (!exam.IsRunning) yield break;
        // A task is FULL only if it asks for something; without the req test, one with req 0 and
        // nothing remaining would look finished. FULL is tested before open, so a finished task
        // that is paused still reads FULL.
        foreach (var task in state.objectives)
            yield return task is { req: > 0, Remaining: 0 } ? new($"task {task.id}", "FULL", "k-pip--on", task.name, KindLine(task), task)
                : new($"task {task.id}", task.open ? QelLocalize.T("OPEN", "State") : "PAUSED", task.open ? "k-pip--gold" : "", task.name, KindLine(task), task);
    }

    /// <summary>
    /// The kinds counted by the server are matched by name first, then anything that takes
    /// donations. A kind that fits neither shows its raw name. The turn-in limit is left out below
    /// 1, in line with Contribute, where such a txnMax means no limit.
    /// </summary>
    static string KindLine(QelObjective task) => task.kind switch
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
        // Both classes are set on or off at every bind, so a row that goes from ACTIVE to DONE
        // loses the gold as it gains the other. An empty look, as for LOCKED, clears both.
        foreach (var look in (string[])["k-pip--on", "k-pip--gold"]) pill.Classes.Set(look, look == shown.Look);
        row.Need<Label>("name").Plain = QelLocalize.T(shown.Name);
        row.Need<Label>("line").Plain = QelLocalize.T(shown.Line);
        row.Classes.Set("as-ex--task", shown.Task is not null);
        row.Classes.Set("k-card--on", shown is { Task: null, Pill: "ACTIVE" });
        foreach (var part in (string[])["bars", "acts"]) row.Need(part).Displayed = shown.Task is not null;
        if (shown.Task is not { } task) return;
        row.Need<Label>("count").Text = $"{N(task.cur)} / {N(task.req)}";
        row.Need<Label>("mine").Text = N(task.mine);
        row.Need("fill").FillTo(task.cur, task.req);
        var act = row.Need<Button>("act");
        act.Displayed = task.IsDonate;
        act.Text = contribution.IsBusy ? "SENDING" : "CONTRIBUTE";
        // One contribution request serves all tasks, so while it waits the button is off on every
        // donation row, not only on the one that sent it.
        act.Enabled = task is { IsDonate: true, open: true, Remaining: > 0 } && !contribution.IsBusy;
        // The first reason that holds is shown. The tests mirror those for act.Enabled, so change
        // both together, or a button could be off without a reason beside it.
        row.Need<Label>("why").Text =
            !task.IsDonate ? "COUNTED BY THE SERVER"
            : !task.open ? "PAUSED"
            : task.Remaining < 1 ? "FUNDED"
            : contribution.IsBusy ? "WAITING FOR THE ACK"
            : "";
    }

    /// <summary>
    /// Opens the sheet for one donation task. The amount held, the limit and the revision are read
    /// as the sheet opens, so the request carries the revision that the player was looking at, even
    /// if the state moves on while the sheet is up.
    /// </summary>
    void Contribute(QelObjective task)
    {
        var id = task.id;
        var name = task.name.Clipped();
        var held = Src.HeldFor(task);
        var rev = Src.Objectives.rev;
        // The smallest of what is held, what remains and, if there is one, the limit per turn-in.
        // With 500 held, 300 remaining and a txnMax of 100 the cap is 100; with a txnMax of 0 it
        // is 300.
        var cap = Math.Min(held, task.txnMax > 0 ? Math.Min(task.Remaining, task.txnMax) : task.Remaining);
        if (cap < 1)
        {
            Say("You hold none of what this objective takes.", isBad: true);
            return;
        }
        QelUIAudio.Tick();
        var line = Joined($"You hold {N(held)}", $"needs {N(task.Remaining)}", $"up to {N(cap)} this turn-in.");
        Show(new(Joined("CONTRIBUTE", Upper(name)), line, "GIVE", () =>
        {
            var amount = TypedAmount.Read(Written);
            if (amount < 1) return Reject(WholeNumber);
            // Too large an amount is lowered, not refused: 150 typed against a cap of 100 sends
            // 100, and the message names 100.
            var given = Math.Min(amount, cap);
            // Begin hands over the uuid that goes out with the request. If it does not start one,
            // nothing is announced as sent.
            if (!contribution.Begin((_, uuid) => Src.Contribute(uuid, id, given, rev))) return false;
            Say($"Sending {N(given)} to {name}...");
            return true;
        })
        {
            Longest = AmountLetters, Text = $"{cap}",
            Note = static () => "What you give does not come back. The bar moves only when the server credits it.",
        });
    }

    /// <summary>The rail's button: gives tribute, or spends it once it is complete.</summary>
    void DonateOrLevel()
    {
        // TrueForAll also holds for an empty array. PaintTribute turns the button off when there
        // are no tributes, which keeps an unpublished level from reaching the level-up question.
        // With all tributes met but no levelUp right, nothing happens.
        if (!Array.TrueForAll(Src.Tributes, static line => line.IsMet)) OpenDonate();
        else if (May(levelUp))
            Ask("LEVEL THE ASHRAM?",
                $"Every tribute for level {Src.Level} is in. The server spends them and raises the ashram to the next level.",
                "The tribute plates reset for the level after.", "LEVEL UP", () =>
                {
                    if (Src.LevelUp()) Say("Level up requested.");
                });
    }

    /// <summary>
    /// The sheet's own button gives nothing; giving happens on the rows, through Donate. A row
    /// whose tribute is met, or whose item is not in the bag, gets a null Accept.
    /// </summary>
    void OpenDonate() => Show(new("DONATE A TRIBUTE",
        "Type how many, then GIVE on the item. The server verifies your bag; the plates move when it answers.",
        Done, static () => true)
    {
        Longest = AmountLetters, Text = "1", Note = static () => "Tribute is spent on donation and does not come back.",
        Rows = () => Src.Tributes.Select(line => new SheetRow($"{line.Item}", Src.ItemName(line.Item),
            Joined($"HALL HOLDS {N(line.Have)} / {N(line.Need)}", $"YOU HOLD {N(Src.BagCount(line.Item))}"),
            line.IsMet ? "DONE" : "", line.IsMet,
            Go: "GIVE", Accept: line.IsMet || Src.BagCount(line.Item) < 1 ? null : () => Donate(line.Item), Item: line.Item)),
    });

    void Donate(int item)
    {
        // An empty field counts as 1, so GIVE works without typing.
        var amount = Written.Length == 0 ? 1 : TypedAmount.Read(Written);
        if (amount < 1)
        {
            Reject(WholeNumber);
            return;
        }
        // The cut to the bag count comes before the cast, so a huge number cannot overflow the
        // int: 5,000,000,000 typed with 12 in the bag gives 12.
        var count = (int)Math.Min(amount, Src.BagCount(item));
        Src.Donate(item, count);
        Say($"Donated {count} x {Src.ItemName(item)} - the server verifies your bag.");
    }
}
