/*
 * Keeps the window of the bestiary together: the search field, the three tabs with their counts,
 * and which creature is chosen. Tabs and search both lead to StartList, which drops the choice and
 * asks for a repaint; Paint then draws the counts, the index and the page of the chosen creature.
 * Creatures come from Src, which is the mock source if one is set and else the printed book, read
 * at first use and kept for later windows.
 */
using static Qel.KitElements;

namespace Qel;

/// <summary>The book of creatures: where they rise, and what they leave.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelBestiaryWindow()
    : GameWindow<QelBestiaryWindow>("bestiary/book", order: 33900, suppressor: "bestiary", hold: "QEL.Bestiary"), IBestiaryDoor
{
    const string DefaultArt = "zurorud";
    /// <summary>
    /// These numbers are positions in tabs and in the counts of Paint, so their order must match
    /// the names below.
    /// </summary>
    const int Minibosses = 0, WorldBosses = 1, Mobs = 2;

    static readonly string[] tabs = ["bs_tab_mini", "bs_tab_world", "bs_tab_all"];

    /// <summary>The book, and what it was before somebody looked.</summary>
    static Snapshot? printed;

    TextField search = null!;
    /// <summary>
    /// The choice is a template id, not a position in the list; −1 stands for none.
    /// </summary>
    int tab, chosen = -1;

    /// <summary>Takes the place of the game's book; the server is then not asked.</summary>
    public static ISource? MockSource { get; set; }

    static ISource Src => MockSource ?? (printed ??= new());

    protected override string Title => "Bestiary";
    protected override bool HasMockSource => MockSource is not null;

    string Sought => search.Value.Trim();
    Boss? Chosen => Src.Bosses.FirstOrDefault(boss => boss.template == chosen);

    protected override void Listen(Wiring wiring)
    {
        QelBestiaryNet.Arrived += OnPage;
        // The event is static and would go on calling a window that has ended.
        wiring.AtEnd(() => QelBestiaryNet.Arrived -= OnPage);
    }

    protected override void Build(Wiring wiring)
    {
        Card = Need("bs_root");
        search = Need<TextField>("bs_search");
        wiring.On<ValueChange<string>>(search, _ => StartList());
        wiring.Tap(Need("bs_searchx"), () => search.Value = "");
        wiring.Tap(Need("bs_x"), Dismiss);
        wiring.Tap(Need("bs_go"), Travel);
        foreach (var (index, name) in tabs.Index()) wiring.Tap(Need(name), () => Turn(index));
        QelRailFx.Attach(Need("bs_tabs"));
        BuildIndex();
        BuildDrops(wiring);
    }

    protected override void Opened(Wiring wiring) => wiring.Every(Root, 100, QelBestiaryNet.Tick);

    protected override void Dock() => PadToSafeArea(Need("bs_pad"));

    protected override void Paint()
    {
        var counts = new int[tabs.Length];
        foreach (var boss in Src.Bosses) counts[TabOf(boss)]++;
        foreach (var (index, name) in tabs.Index())
        {
            Need(name).Need<Label>("count").Text = counts[index] > 0 ? QelNum.N(counts[index]) : "";
            // No tab is lit during a search.
            Need(name).Classes.Set("rw-ri--on", index == tab && Sought.Length == 0);
        }
        var named = counts[Minibosses] + counts[WorldBosses];
        Need<Label>("bs_sub").Text = named > 0 ? $"{QelNum.N(named)} named bosses{Dot}{QelNum.N(counts[Mobs])} mobs" : "";
        PaintIndex();
        PaintBoss(Chosen);
    }

    /// <summary>
    /// An unknown kind counts as a miniboss, so no creature falls out of the counts.
    /// </summary>
    static int TabOf(Boss boss) => boss.IsWorld ? WorldBosses : boss.IsMob ? Mobs : Minibosses;

    /// <summary>A page of the index, which also ends a search.</summary>
    void Turn(int index)
    {
        if (index == tab && Sought.Length == 0) return;
        tab = index;
        // Emptying the field raises its change event, which already runs StartList. Spaces alone
        // are no search, but they are cleared here too.
        if (search.Value.Length > 0) search.Value = "";
        else StartList();
    }

    void StartList()
    {
        chosen = -1;
        index.ScrollView.Offset = default;
        PaintSoon();
    }

    void Travel() => LeaveFor(QelAtlasWindow.Open);
}
