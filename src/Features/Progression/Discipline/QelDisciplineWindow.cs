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
    SkillNode? sel;

    protected override string Title => "Discipline";
    protected override string Tag => "[QEL Skills]";
    protected override string DuplicateWarning => $"{Tag} duplicate discipline screen retired; the first remains authoritative.";

    Discipline? Disc => tree.Tabs.ElementAtOrDefault(disc);

    protected override void Listen(Wiring wiring)
    {
        // Both also while it is closed: the answer to a request may come after the player has left.
        wiring.Events([EVENTS.SKILL_UPDATE, EVENTS.SKILL_ICON_UPDATE, EVENTS.ABILITY_UPDATE], Refresh);
        wiring.Event(EVENTS.ACTION_UPDATE, () =>
        {
            bar.Settle();
            PaintSoon();
        });
        // Its names are written as it is built.
        wiring.Event(EVENTS.UPDATE_LANGUAGE, () =>
        {
            tree = new();
            Refresh();
        });
        wiring.Reply(GodStatusSub, OnGodStatus);
    }

    protected override void Build(Wiring wiring)
    {
        tree = new();
        WireTree(wiring);
        WireCard(wiring);
        WireSheet(wiring);
        BuildBar(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        LetGo();
        asking = false;
        busy = false;
        note = null;
        QelWindowGround.Paint(Need("dcz_paint"), Painting);
        wiring.Every(Root, RingsEveryMs, PaintRings);
        Refresh();
    }

    protected override void Closed()
    {
        reader.Close();
        QelDesktopMode.ClosePicker();
        QelUIAudio.Tick();
    }

    protected override void Dock() => PadToSafeArea(Need("Screen"), SideMargin, TopMargin, FootMargin);

    protected override bool CloseLayer()
    {
        if (asking) asking = false;
        else if (armedAbility is not null || moving is not null) LetGo();
        else return false;
        PaintSoon();
        return true;
    }

    protected override void Paint()
    {
        PaintHead();
        PaintTabs();
        PaintTree();
        PaintCard();
        PaintBar();
        PaintAsk();
    }

    void Refresh()
    {
        if (IsOpen && tree.Aspect != src.Aspect) LoadTree();
        bar.SwapStaleRanks(tree);
        PaintSoon();
    }

    void LoadTree()
    {
        tree = SkillTree.Load(src, trees ??= ClassSkillTree.LoadAll());
        disc = 0;
        sel = null;
        BuildDiscs();
        BuildTrees();
    }

    static Element Piece(string layout) => Layout.Need($"discipline/{layout}").CreateOne();
}
