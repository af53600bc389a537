/*
 * Fills the quest half of the card for the faces Offer, Progress and Conclude, and answers its two
 * buttons. Paint reads the face from ITalk and the quest from the source each time, so the page
 * keeps no quest of its own. The rewards are left to QuestGifts, which calls back when one is
 * picked. The first button accepts, moves from Progress to Conclude, or completes; the second
 * declines or cancels and goes back to the options.
 */
using Selvane;
using static Qel.QelDialogueWindow;
using static Qel.QelDialogueWindow.Face;
using static Qel.TalkKit;

namespace Qel;

/// <summary>A quest that is offered, under way or being handed in, with the two buttons below it.</summary>
sealed class QuestPage
{
    readonly NamedParts parts;
    readonly ITalk talk;
    readonly QuestGifts gifts;

    public QuestPage(Wiring wiring, Element card, ITalk talk)
    {
        parts = new(card);
        this.talk = talk;
        // A pick answers the remark that asks for one, so the remark is cleared here; Paint itself
        // leaves it alone.
        gifts = new(parts["dlg_qpane"], () =>
        {
            Note("");
            Paint();
        });
        QelDragScroll.Enable(parts.Get<ScrollView>("dlg_qbody"));
        wiring.Click(Button, Primary);
        wiring.ClickOnce(parts["dlg_b2"], Secondary);
    }

    public Element Button => parts["dlg_b1"];

    /// <summary>The reward that was picked belongs to the face before.</summary>
    public void Forget() => gifts.chosen = -1;

    public void Paint()
    {
        var face = talk.Face;
        // Progress and Conclude show the same entry, and only an offer comes from elsewhere.
        // Either may be null until the server has sent it, and the page then says so.
        var quest = face == Offer ? Src.Offered() : Src.Progress();
        var grade = quest?.gradeInfo.FirstOrDefault();
        var logged = Src.LogEntry(quest?.QuestId);
        parts.SetPlain("dlg_q_name", quest?.Title ?? "");
        parts.Set("dlg_q_body", quest is null ? "The server has not sent this quest yet." : face switch
        {
            Offer => quest.Description,
            Progress => quest.ProgressText,
            _ => grade?.completionText ?? "",
        });
        PaintState(quest, logged);
        PaintObjectives(quest is null ? [] : ObjectiveLines(quest, logged));
        gifts.Paint(quest, grade, mayChoose: face == Conclude);
        // An offer and a hand-in may go on as soon as there is a quest; Progress also needs it
        // complete.
        PaintButtons(mayGoOn: quest is not null && (face != Progress || quest.Complete));
    }

    void PaintState(QuestLogEntry? quest, QuestLogEntry? logged)
    {
        parts.Set("dlg_q_eye", talk.Face switch
        {
            Offer => "New quest",
            Conclude => "Turn in",
            _ => quest is { Complete: true } ? "Ready to turn in" : "In progress",
        });
        parts.Mark("dlg_q_eye", "k-pip--gold", talk.Face == Offer);
        parts.Mark("dlg_q_eye", "k-pip--done", talk.Face != Offer && quest is { Complete: true });
        // The level is read from the log's entry, not from the quest on show, so a quest without
        // an entry in the log gets the substitute text.
        parts.Set("dlg_q_lvl", logged is null ? "Level not sent" : QelLevel.Word(logged.reqLeval));
        parts.Mark("dlg_q_lvl", "qp__lvl--ask", logged is null);
    }

    List<string> ObjectiveLines(QuestLogEntry quest, QuestLogEntry? logged)
    {
        // Past the offer, the lines are those of the grade reached, held within the list: a grade
        // of 3 with two grades takes index 1. With no entry, no grades or no lines, the quest's
        // single objective is used, or nothing if that is empty.
        if (talk.Face != Offer && logged?.gradeInfo is [_, ..] grades
            && grades[Math.Clamp(logged.GradeReached, 0, grades.Count - 1)].objectives is [_, ..] lines) return lines;
        return quest.Objective.Length > 0 ? [quest.Objective] : [];
    }

    void PaintObjectives(List<string> lines)
    {
        parts["dlg_q_obj"].ShowAny(lines.Select(line =>
        {
            var (name, value, isDone) = ParseObjective(line);
            var row = Pieces.Mark("qrow");
            // At the hand-in each row counts as done, whatever its own text says.
            row.Classes.Set("qrow--done", isDone || talk.Face == Conclude);
            row.Add(Pieces.Mark("qrow__dot"));
            row.Add(Quote(name, "qrow__t"));
            if (value.Length > 0) row.Add(Pieces.Word(value, "qrow__v"));
            return row;
        }));
        parts.Show("dlg_q_objcap", lines.Count > 0);
    }

    void PaintButtons(bool mayGoOn)
    {
        parts.Set("dlg_b1_t", talk.Face switch { Offer => "Accept", Conclude => "Complete", _ => "Continue" });
        parts.Set("dlg_b2_t", talk.Face == Offer ? "Decline" : "Cancel");
        parts.Gate("dlg_b1", mayGoOn, "qp__b--off");
    }

    void Primary()
    {
        // The guarded cases have to stand before the plain ones of the same face, which catch what
        // the guards let through.
        switch (talk.Face)
        {
            case Offer:
                Src.Accept();
                EndAgreed();
                break;
            case Progress when Src.Progress() is { Complete: true }:
                // A double click is not to hand in what nobody has read yet.
                Router.CountOnce();
                QelUIAudio.Tick();
                talk.Turn(Conclude);
                break;
            case Progress:
                Note("Not finished yet - the objectives above are still open.");
                break;
            // The quest can be gone by the time of the click; there is nothing to complete then,
            // and the card just closes.
            case Conclude when Src.Progress() is null:
                talk.End();
                break;
            case Conclude:
                // Complete returns false when it did not go through, and the card stays open with
                // the remark, so that the player can pick and try again.
                if (Src.Complete()) EndAgreed();
                else Note("Choose one reward before you complete this quest.");
                break;
        }

        void EndAgreed()
        {
            QelUIAudio.Confirm();
            talk.End();
        }
    }

    void Secondary()
    {
        // Only an offer is declined at the source. Cancel on the other faces leaves the quest as
        // it is and merely goes back.
        if (talk.Face == Offer) Src.Decline();
        QelUIAudio.Tick();
        talk.GoBack();
    }

    /// <summary>The remark at the foot of the card.</summary>
    public void Note(string text) => parts.Get<Label>("dlg_note").Write(text);
}
