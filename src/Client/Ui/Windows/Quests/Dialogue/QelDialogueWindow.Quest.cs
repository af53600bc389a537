/*
 * Paints the pane of one quest and carries out its two buttons, with face deciding the wording,
 * the text shown and what a press does. PaintQuest fetches the quest, its first grade and its log
 * entry, then hands them to the other Paint methods, those for rewards and choices included. Lists
 * are rebuilt through Refill at each paint, so a change of quest, face or choice shows only after
 * another one. Primary leads from Progress to Conclude or ends the card, while Secondary leads
 * back to the speaker's list where there is one.
 */
using System.Globalization;
using Selvane;
using static System.FormattableString;

namespace Qel;

// The pane of a quest that is offered, under way or being handed in, and the two buttons below it.
public sealed partial class QelDialogueWindow
{
    /// <summary>Splits "Wolves slain: 3/5" into its name and "3 / 5". A line of any other form is all name.</summary>
    public static (string Name, string Value, bool Done) ParseObjective(string? line)
    {
        // The tag has to go first: in "Wolves slain: 5/5 (Complete)" it would cling to the second
        // number, which would then not parse, and the value would be lost. A null line counts as
        // empty.
        var (name, isDone) = Strip(line ?? "", "(Complete)");
        var colon = name.LastIndexOf(':');
        // The name may hold colons itself, since the split is at the last one, but it may not be
        // empty. "1/2/3" is cut into "1" and "2/3", and as the latter is no number the whole line
        // stays name. Full numbers count as done without the tag: 5/5 is, 3/5 is not.
        if (colon > 0 && name[(colon + 1)..].Split('/', 2) is [var left, var right] && IsWhole(left, out var have) && IsWhole(right, out var need))
            return (name[..colon].Trim(), Invariant($"{have} / {need}"), isDone || have >= need);
        return (name, "", isDone);

        static bool IsWhole(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }

    void PaintQuest()
    {
        // Progress and Conclude read the same quest. When the source has none, the body says so,
        // the lists come out empty and the first button is off.
        var quest = face == Face.Offer ? Src.Offered() : Src.Progress();
        var grade = quest?.gradeInfo.FirstOrDefault();
        var logged = Src.LogEntry(quest?.QuestId);
        Need<Label>("dlg_q_name").Plain = QelLocalize.T(quest?.Title ?? "");
        Need<Label>("dlg_q_body").Text = quest is null ? "The server has not sent this quest yet." : face switch
        {
            Face.Offer => quest.Description,
            Face.Progress => quest.ProgressText,
            _ => grade?.completionText ?? "",
        };
        PaintState(quest, logged);
        PaintObjectives(quest is null ? [] : ObjectiveLines(quest, logged));
        PaintRewards(grade);
        PaintChoice(quest, grade?.RewardItemsToChoose ?? []);
        // At Conclude the button is on even while a reward is still unchosen; Primary learns of
        // that from Complete().
        PaintButtons(mayGoOn: quest is not null && (face != Face.Progress || quest.Complete));
    }

    void PaintState(QuestLogEntry? quest, QuestLogEntry? logged)
    {
        var (state, level) = (Need<Label>("dlg_q_eye"), Need<Label>("dlg_q_lvl"));
        state.Text = face switch
        {
            Face.Offer => "New quest",
            Face.Conclude => "Turn in",
            _ => quest is { Complete: true } ? "Ready to turn in" : "In progress",
        };
        state.Classes.Set("k-pip--gold", face == Face.Offer);
        state.Classes.Set("k-pip--done", face != Face.Offer && quest is { Complete: true });
        // The level is read from the log entry alone, so a quest that is not in the log shows
        // none.
        level.Text = logged is null ? "Level not sent" : QelLevel.Word(logged.reqLeval);
        level.Classes.Set("qp__lvl--ask", logged is null);
    }

    List<string> ObjectiveLines(QuestLogEntry quest, QuestLogEntry? logged)
    {
        // Only the log has the lines with their counts, for the grade reached. The clamp keeps a
        // grade past the end on the last one: 3 of 2 grades reads index 1. An offer, or a log
        // without lines, falls back to the quest's single summary text.
        if (face != Face.Offer && logged?.gradeInfo is [_, ..] grades
            && grades[Math.Clamp(logged.GradeReached, 0, grades.Count - 1)].objectives is [_, ..] lines) return lines;
        return quest.Objective.Length > 0 ? [quest.Objective] : [];
    }

    void PaintObjectives(List<string> lines)
    {
        Refill("dlg_q_obj", lines.Select(line =>
        {
            var (name, value, isDone) = ParseObjective(line);
            var row = Pieces.Mark("qrow");
            // At the hand-in each row is marked done, whatever its own numbers say.
            row.Classes.Set("qrow--done", isDone || face == Face.Conclude);
            row.Add(Pieces.Mark("qrow__dot"));
            row.Add(Quote(name, "qrow__t"));
            if (value.Length > 0) row.Add(Pieces.Word(value, "qrow__v"));
            return row;
        }));
        Need("dlg_q_objcap").Displayed = lines.Count > 0;
    }

    void PaintButtons(bool mayGoOn)
    {
        Need<Label>("dlg_b1_t").Text = face switch { Face.Offer => "Accept", Face.Conclude => "Complete", _ => "Continue" };
        Need<Label>("dlg_b2_t").Text = face == Face.Offer ? "Decline" : "Cancel";
        var primary = Need("dlg_b1");
        primary.Enabled = mayGoOn;
        primary.Classes.Set("qp__b--off", !mayGoOn);
    }

    void Primary()
    {
        switch (face)
        {
            case Face.Offer:
                Src.Accept();
                CloseAgreed();
                break;
            case Face.Progress when Src.Progress() is { Complete: true }:
                QelUIAudio.Tick();
                Turn(Face.Conclude);
                break;
            case Face.Progress:
                Note("Not finished yet - the objectives above are still open.");
                break;
            // With no quest left there is nothing to complete, so the card just closes, without
            // the sound of an agreement.
            case Face.Conclude when Src.Progress() is null:
                Close();
                break;
            case Face.Conclude:
                if (Src.Complete()) CloseAgreed();
                else Note("Choose one reward before you complete this quest.");
                break;
        }

        static void CloseAgreed()
        {
            QelUIAudio.Confirm();
            Close();
        }
    }

    void Secondary()
    {
        // This must come before face is overwritten below, or an offer would be left without its
        // answer.
        if (face == Face.Offer) Src.Decline();
        QelUIAudio.Tick();
        face = Face.Options;
        pick = -1;
        chosen = -1;
        // An offer from the journal comes in the player's own name, and has no list to go back to.
        if (Src.NpcOid == 0 || Src.NpcOid == QelSafeClient.PlayerOid)
        {
            Close();
            return;
        }
        Src.RequestOptions(Src.NpcOid);
        Paint();
    }

    void Note(string text) => Write("dlg_note", text);

    /// <summary>Gives how many there are. An empty holder takes no room.</summary>
    int Refill(string name, IEnumerable<Element> parts)
    {
        // The parts are mostly lazy queries, so the elements are made while the loop runs, after
        // the old ones have gone.
        var holder = Need(name);
        holder.Clear();
        foreach (var part in parts) holder.Add(part);
        holder.Displayed = holder.Children.Count > 0;
        return holder.Children.Count;
    }
}
