/*
 * Holds the window together: it owns the tree and the open discipline, and passes the shared
 * source, bar and hand to the parts that draw and take taps. Build makes those parts once, Opened
 * resets what the last visit left, and Refresh loads the tree when the player's aspect differs
 * from the loaded one. Changes end in PaintSoon, and Paint then has each part draw from the
 * current state. The parts never hold the tree for good, as LoadTree replaces it.
 */
using Selvane;

namespace Qel;

/// <summary>The skill tree: where the player learns skills, raises their ranks and lays them on the bar.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelDisciplineWindow() : GameWindow<QelDisciplineWindow>(
    "discipline/Qel_Discipline", order: 33660, suppressor: "discipline", hold: "Qel.Discipline", binding: "skills"), IDisciplineDoor
{
    const string Painting = "mudha";
    const float SideMargin = 48, TopMargin = 20, FootMargin = 24;

    static readonly ISource src = new SelvaneSource();

    /// <summary>One for each class; those of the settings unless others are given before the first opening.</summary>
    public ClassSkillTree[]? trees;

    readonly BarPlacement bar = new(src);
    SkillTree tree = new();
    /// <summary>The discipline that shows.</summary>
    int disc;
    SkillHand hand = null!;
    DisciplineRail rail = null!;
    TreePane pane = null!;
    LearnSheet sheet = null!;
    SkillCard card = null!;
    TreeBar row = null!;

    protected override string Title => "Discipline";
    protected override string Tag => "[QEL Skills]";
    protected override string DuplicateWarning => $"{Tag} duplicate discipline screen retired; the first remains authoritative.";
    protected override Element? MainButton => sheet.MainButton;

    protected override void Listen(Wiring wiring)
    {
        // Both also while it is closed: the answer to a request may come after the player has left.
        wiring.Events([EVENTS.SKILL_UPDATE, EVENTS.SKILL_ICON_UPDATE, EVENTS.ABILITY_UPDATE], Refresh);
        wiring.Event(EVENTS.ACTION_UPDATE, () =>
        {
            // The bar settles before the repaint, so that the slots are drawn from its new state.
            bar.Settle();
            PaintSoon();
        });
        // Its names are written as it is built.
        wiring.Event(EVENTS.UPDATE_LANGUAGE, () =>
        {
            // Putting an empty tree here leaves it to the aspect check in Refresh to load one with
            // new names; while closed, that waits for Opened.
            tree = new();
            Refresh();
        });
        wiring.Reply(GodStatusSub, OnGodStatus);
    }

    protected override void Build(Wiring wiring)
    {
        tree = new();
        // The lambda reads the tree field at each call. Passing the method itself would bind the
        // hand to the empty tree made above.
        hand = new(src, bar, entry => tree.NodeOfAbility(entry), PaintSoon);
        rail = new(Need("dc_disc"), ShowDiscipline);
        pane = new(wiring, Need("dc_canvas"), src, bar, hand);
        // The sheet needs the hand, and the card needs both, so this order must stay.
        sheet = new(wiring, Need("dc_ask"), hand, PaintSoon);
        card = new(wiring, Need("dc_card"), src, bar, hand, sheet, PaintSoon);
        row = new(wiring, Object, Need("dc_barhost"), Need<Label>("dc_bar_hint"), bar, hand);
    }

    protected override void Opened(Wiring wiring)
    {
        hand.ComeBack();
        sheet.Open();
        card.ForgetNote();
        QelWindowGround.Paint(Need("dcz_paint"), Painting);
        row.Open(wiring);
        Refresh();
    }

    protected override void Closed()
    {
        pane.Close();
        QelDesktopMode.ClosePicker();
        QelUIAudio.Tick();
    }

    protected override void Dock() => PadToSafeArea(Need("Screen"), SideMargin, TopMargin, FootMargin);

    protected override bool CloseLayer()
    {
        // One layer goes at a time: if the sheet was withdrawn, the hand keeps what it holds until
        // the next call. False means there was nothing to close.
        if (!sheet.Withdraw() && !hand.LetGo()) return false;
        PaintSoon();
        return true;
    }

    protected override void Paint()
    {
        PaintHead();
        rail.Paint(tree, disc);
        pane.Paint(tree, disc);
        card.Paint();
        row.Paint();
        sheet.Paint();
    }

    void Refresh()
    {
        // A closed window loads nothing; Opened calls Refresh to catch up. The stale ranks on the
        // bar are swapped either way.
        if (IsOpen && tree.Aspect != src.Aspect) LoadTree();
        bar.SwapStaleRanks(tree);
        PaintSoon();
    }

    void LoadTree()
    {
        tree = SkillTree.Load(src, trees ??= ClassSkillTree.LoadAll());
        // The old index and the chosen node belong to the tree just replaced, so both are reset
        // before the rail and pane are built.
        disc = 0;
        hand.Deselect();
        rail.Build(tree);
        pane.Build(tree);
    }

    void ShowDiscipline(int index)
    {
        if (index != disc) pane.ScrollToTop();
        disc = index;
        hand.LetGo();
        QelUIAudio.Tick();
        PaintSoon();
    }

    void OnGodStatus(ReplyReader reply)
    {
        // Only a refusal that gives a reason is shown, and its text is escaped because the note is
        // set as rich text.
        if (IsOpen && reply.Text("ok") != "1" && reply.Text("why") is { Length: > 0 } why) card.Note(RichText.Escape(why));
        PaintSoon();
    }
}
