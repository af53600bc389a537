/*
 * Draws the exams and tasks from the objectives that Guild holds, and turns a typed amount into a
 * contribution. Ask requests that state; until a valid one is there, Fill shows the planned ladder
 * and empty lists. OpenQtyPopup works out the limit and reads the amount, and Contribute sends it
 * through Home.Contribution, whose busy state Fill hands to the task rows.
 */
using Qel;

namespace Selvane;

/// <summary>The exams of the ashram, and what the running one asks of its members.</summary>
public sealed class QelGuildObjectivesTab : GuildPage
{
    /// <summary>A player who gives so much has to type that they mean it.</summary>
    const long BigDonation = 1000;

    public CanvasLabel titleText = null!, noteText = null!;

    /// <summary>All exams as they are planned, until the server has told how the ashram stands.</summary>
    public SceneObject staticLadder = null!;

    public SceneObject tierContent = null!, taskContent = null!, noTasks = null!;
    public CanvasGuildExamRow tierTemplate = null!;
    public CanvasGuildTaskRow taskTemplate = null!;

    readonly List<CanvasGuildExamRow> tiers = [];
    readonly List<CanvasGuildTaskRow> tasks = [];

    protected override string[] News => [QelGuildNet.ObjectivesTold];

    protected override void Ask() => Guild.RequestObjectives();

    public override void Fill()
    {
        var state = Guild.Objectives;
        var exams = state.valid ? state.Exams : [];
        titleText.Text = state is { valid: true, verified: true } ? "GUILD EXAMS — VERIFIED" : "GUILD EXAMS";
        noteText.Text = state.valid
            ? $"Tier {state.tier} of {exams.Length}  ·  any member's contribution counts toward the ashram."
            : "Live objective counters arrive with the server update — any member's progress will count.";
        staticLadder.Active = !state.valid;

        tiers.Fit(tierContent, tierTemplate, exams.Length);
        foreach (var (row, exam) in tiers.Zip(exams)) row.Show(exam);
        var isRunning = Array.Exists(exams, static exam => exam.IsRunning);
        // Without a running exam the task list is empty and noTasks stays hidden too; that sign is
        // for a running exam that has no tasks.
        var shown = isRunning ? state.objectives : [];
        tasks.Fit(taskContent, taskTemplate, shown.Count);
        foreach (var (row, task) in tasks.Zip(shown)) row.Show(task, Home.Contribution.IsBusy);
        noTasks.Active = isRunning && shown.Count == 0;
    }

    public void OpenQtyPopup(QelObjective task)
    {
        var held = Guild.HeldFor(task);
        // Taken when the prompt opens, so the request names the revision the player decided on,
        // even if newer objectives come while they type.
        var rev = Guild.Objectives.rev;
        var most = task.txnMax > 0 ? Math.Min(task.Remaining, task.txnMax) : task.Remaining;
        // With 500 remaining, a txnMax of 200 and 50 held, the cap is 50. A txnMax of 0 sets no
        // limit of its own, and the cap never falls below 1.
        var cap = Math.Max(1, Math.Min(most, held));
        var name = task.name.Clipped();
        Home.prompt.Ask(new($"CONTRIBUTE — {name.ToUpperInvariant()}",
            $"You have {QelNum.N(held)}  ·  needs {QelNum.N(task.Remaining)}  ·  max {QelNum.N(cap)} this turn-in", "CONTRIBUTE")
        {
            Text = $"{cap}", Hint = "amount", Longest = 12, IsNumber = true,
        }, text =>
        {
            // Too much is lowered to the cap and not refused: with a cap of 50, 80 becomes 50.
            var amount = Math.Min(TypedAmount.Read(text), cap);
            if (amount < 1) return "Enter a whole number of at least 1.";
            // 999 goes out at once, while 1000 already needs the typed word.
            if (amount < BigDonation) Contribute(task, amount, rev);
            else Home.prompt.AskTyped("LARGE CONTRIBUTION", $"Contribute {QelNum.N(amount)} toward \"{name}\"? This cannot be undone.",
                "GIVE", "CONTRIBUTE",
                () => Contribute(task, amount, rev));
            return null;
        });
    }

    void Contribute(QelObjective task, long amount, long rev)
    {
        Home.Contribution.Begin((net, uuid) => net.Contribute(uuid, task.id, amount, rev));
        // Draws again at once, so that the rows take on the busy state without waiting for news.
        Fill();
    }
}
