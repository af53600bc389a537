/*
 * Paints the page of the selected quest: heading, strip of steps, pips, rewards and objective
 * rows. Build calls BuildPage to make the objective list and wire the buttons, so it has to come
 * before PaintScroll, which Paint calls once EnsureSelection has settled selId. PaintScroll calls
 * TurnPage only when the quest differs from onPage; whatever hangs on state or progress is written
 * again on each paint. Objectives travel as Goal values into the keyed list, which fills its rows
 * through BindGoal.
 */
using Selvane;
using State = Qel.QelQuestBook.State;

namespace Qel;

// The page of the selected quest.
public sealed partial class QelChronicleWindow
{
    /// <summary>The strip of steps shows so many before and after the quest.</summary>
    const int SpineReach = 6;

    /// <summary>
    /// Have and IsMet are worked out at each read, so a Goal gives the progress of the moment and
    /// not that of its making. Record equality compares Quest and Place, which lets BindGoal
    /// recognise the last row although each paint makes new Goals.
    /// </summary>
    sealed record Goal(QuestDef Quest, int Place)
    {
        public QuestObjective Objective => Quest.objectives[Place];
        public int Have => QelQuestBook.Progress(Quest, Place);
        public bool IsMet => Have >= Objective.count;
    }

    /// <summary>
    /// The key joins the quest's id with the objective's place, so the first objective of one quest
    /// is not taken for the first of another. Null until BuildPage has run.
    /// </summary>
    KeyedList<(int, int), Goal> goals = null!;
    /// <summary>The quest whose page was painted last.</summary>
    QuestDef? onPage;

    void BuildPage(Wiring wiring)
    {
        // Forgetting the quest makes the next paint run TurnPage, since newly built elements hold
        // no title or rewards yet.
        onPage = null;
        goals = new(Need("qs_objs"), "quests/objective", static goal => (goal.Quest.id, goal.Place), BindGoal) { SelectedClass = null };
        goals.OnButton("qs_go", goal => Go(QelQuestNav.Go(goal.Objective)));
        wiring.Click(Need("qs_do"), DoVerb);
        wiring.ClickOnce(Need("qs_track"), ToggleFollowing);
        wiring.Click(Need("qs_abandon"), AskAbandon);
    }

    void PaintScroll()
    {
        // With nothing selected the pane is hidden and the rest skipped, so the old text stays in
        // it unseen.
        Need("qs_scrollpane").Style.Visibility = Selected is null ? Visibility.Hidden : null;
        if (Selected is not { } q) return;
        if (q != onPage) TurnPage(q);
        var state = QelQuestBook.StateOf(q);
        // WayThrough lets q itself through its filter whatever its tribe, so the index is -1 only
        // if the quest's line does not hold it; PaintSpine then leaves the strip empty.
        var line = WayThrough(q);
        PaintSpine(line.IndexOf(q), line);
        PaintPips(q, state);
        Need<Label>("qs_sub").Text = RichText.Escape(Heading(q, line.IndexOf(q) + 1, line.Count));
        // The comparison rests on the order of State: Ready and Done both read the completion
        // text, Locked and Available the objective text.
        Root.Write("cq__objtext", state switch { State.Active => q.progressText, >= State.Ready => q.completionText, _ => q.objectiveText });
        Root.Write("cq__note", Note(q, state));

        // Must come before the tally below, which counts over goals.Items.
        goals.Show(q.objectives.Select((_, place) => new Goal(q, place)));
        Need<Label>("qs_obj_n").Text = $"{goals.Items.Count(static goal => goal.IsMet)} / {goals.Items.Count}";
        PaintVerbs(q, state);
        PaintStamp(state);
    }

    /// <summary>Writes the parts of a quest's page that do not change while it lies open.</summary>
    void TurnPage(QuestDef q)
    {
        onPage = q;
        Root.Write("cq__title", q.title);
        Root.Write("cq__desc", q.desc);
        // A new page starts at its top, without the last quest's stamp; a stamping job still
        // waiting is stopped too, so it cannot mark this page.
        Need<ScrollView>("qs_body").Offset = default;
        Need("qs_stamp").Classes.Remove("cq__stamp--on");
        stamping?.Pause();

        var rewards = Need("qs_rewards");
        rewards.Clear();
        if (q.rewards.exp > 0) rewards.Add(Chip("EXP", q.rewards.exp, "cqc__ic--exp"));
        if (q.rewards.verida > 0) rewards.Add(Chip("VERIDA", q.rewards.verida, "cqc__ic--coin"));
        foreach (var reward in q.rewards.items) rewards.Add(RewardWell(reward));
        // The caption goes when there is nothing under it: no EXP, no VERIDA and no items.
        Need("qs_rewcap").Displayed = rewards.Children.Count > 0;
        // Only titles are paid at the end. The others say what their foes leave, and the bars do not move again when they are handed in.
        Need<Label>("qs_rewcap_t").Text = QelTitleQuestLine.Is(q) ? "REWARDS" : "EARNED ON THE WAY · BEFORE BONUSES";
    }

    void PaintSpine(int here, List<QuestDef> line)
    {
        var spine = Need("qs_spine");
        spine.Clear();
        if (here < 0) return;
        // Cuts a window around the quest and clamps it to the line. With here = 8 in a line of 20,
        // start is 2 and end is 14, so the strip reads "+2", thirteen dots, then "+5" (20 - 14 -
        // 1).
        var (start, end) = (Math.Max(0, here - SpineReach), Math.Min(line.Count - 1, here + SpineReach));
        if (start > 0) spine.Add(Pieces.Word($"+{start}", "cqb cqb--more"));
        for (var step = start; step <= end; step++)
        {
            // A link belongs to the step on its left and is drawn as done once that step is. The
            // first dot shown gets none.
            if (step > start) spine.Hold(Pieces.Mark("cqb cqb--line")).Classes.Set("cqb--line-done", IsFinished(line[step - 1]));
            var dot = spine.Hold(Pieces.Mark("cqb"));
            var state = QelQuestBook.StateOf(line[step]);
            dot.Classes.Set("cqb--cur", step == here);
            dot.Classes.Set("cqb--ready", state == State.Ready);
            // The quest on the page keeps the look of the current step even when it is done.
            dot.Classes.Set("cqb--done", state == State.Done && step != here);
        }
        if (end < line.Count - 1) spine.Add(Pieces.Word($"+{line.Count - end - 1}", "cqb cqb--more"));
    }

    void PaintPips(QuestDef q, State state)
    {
        var pips = Need("qs_pips");
        pips.Clear();
        if (q.boss) Pip("BOSS", "k-pip--warn");
        if (q.giver.Length > 0) Pip(q.giver, "k-pip--gold");
        if (q.tribe.Length > 0) Pip(q.tribe.Replace("/", " / "));
        // A finished quest gets no pip for its state, as the stamp tells it; Available is the case
        // that reads OPEN.
        if (state == State.Locked) Pip("LOCKED");
        else if (state == State.Ready) Pip("READY", "k-pip--on");
        else if (state != State.Done) Pip(state == State.Active ? "IN HAND" : QelLocalize.T("OPEN", "State"), "k-pip--gold");

        // Uppercases first and escapes last, so the marks the escape writes are not changed
        // afterwards.
        void Pip(string text, string colour = "") => pips.Add(Pieces.Word(RichText.Escape(text.ToUpperInvariant()), $"k-pip {colour}"));
    }

    void BindGoal(Element row, Goal goal)
    {
        var q = goal.Quest;
        var o = goal.Objective;
        var isItem = !o.IsKill && !o.IsTask;
        row.Classes.Set("cqo--done", goal.IsMet);
        row.Classes.Set("cqo--last", goal == goals.Items[^1]);
        row.Write("cqo__t", o.IsTask ? o.name : QuestWords.Deed(o) + (isItem && o.from.Length > 0 ? $" from {string.Join(", ", o.from)}" : ""));
        row.Write("cqo__n", QuestWords.Tally(goal.Have, o));
        row.Write("cqo__where", WhereWords(o));
        row.FindByClass("cqo__fill")!.FillTo(goal.Have, o.count);
        // GO needs a known place, an unmet objective and a quest in the Active state; a met
        // objective loses its button while the others keep theirs.
        row.Need("qs_go").Displayed = o.HasWhere && !goal.IsMet && QelQuestBook.StateOf(q) == State.Active;

        var icon = row.FindByClass("cqo__ico")!;
        var face = o.IsKill ? QelMobFaces.For(o.face) : null;
        // A known face wins, then the sign for items; only a foe or task without a face asks
        // FoeMark.
        icon.WearOneOf("cqo__ico--", ["face", "collect", "boss", "kill"], face is not null ? "face" : isItem ? "collect" : QuestWords.FoeMark(q, o));
        // Items get their picture late, through ShowItemIcon. For the rest the face is assigned
        // even when null, which clears a picture left by an earlier bind.
        if (isItem) ShowItemIcon(icon, o.item, "cqo__ico--collect");
        else icon.Style.BackgroundImage = face;
    }

    /// <summary>The icon may still be on its way; until then a class gives a stand-in.</summary>
    static void ShowItemIcon(Element icon, int templateId, string standIn)
    {
        if (templateId > 0)
            LateIcon.ShowWhenThere(icon, () => SelvanePrefabManager.Instance?.GetItemIconByID(templateId), () => icon.Classes.Remove(standIn));
    }

    static Element Chip(string caption, long amount, string iconClass)
    {
        var chip = Pieces.Mark("cqc");
        chip.Add(Pieces.Mark($"cqc__ic {iconClass}"));
        var words = chip.Hold(Pieces.Mark("cqc__txt"));
        words.Add(Pieces.Word(caption, "cqc__k"));
        words.Add(Pieces.Word($"{amount:N0}", "cqc__v num"));
        return chip;
    }

    Element RewardWell(QuestRewardItem reward)
    {
        var well = new Element { Classes = { "k-well", "cqw" }, Tooltip = reward.name };
        ShowItemIcon(well.Hold(Pieces.Mark("cqw__ico cqw__ico--unknown")), reward.item, "cqw__ico--unknown");
        if (reward.count > 1) well.Add(Pieces.Word($"{reward.count}", "k-count"));
        // The inventory is asked at the click, not when the well is made. A held item of the same
        // template opens its full tooltip; otherwise only name and count are said.
        well.On<Click>(_ =>
        {
            if (Inventory.Instance?.GetItemByTemplateID(reward.item) is { } item) QelTooltip.ShowItem(item, well, actions: null, noCompare: true);
            else Say($"{RichText.Escape(reward.name.ToUpperInvariant())}  x{reward.count}");
        });
        return well;
    }
}
