using Selvane;
using static Qel.QelFoundationClient;

namespace Qel;

/// <summary>
/// The second page of the chakra window: eight tiles around the seated figure, what all foundations give and the materials at hand on
/// the left, the next level of the chosen one on the right. It has no elements until it is first shown.
/// </summary>
/// <param name="host">Covers the window, and holds nothing else.</param>
public sealed partial class QelFoundationPage(Element host, QelSanctumStageRig? rig)
{
    public const string AwaitingLine = "AWAITING THE SERVER";

    const string Unknown = "—";

    /// <summary>Ends when the page is left.</summary>
    readonly Wiring shown = new();
    bool built;
    int selected;

    /// <summary>The tiles' pictures, by slot index.</summary>
    public Picture?[] SlotIcons { get; init; } = [];
    /// <summary>Tells the place where the figure wears the piece of a slot, in the panel's coordinates.</summary>
    public Func<int, Vector2?>? AnchorOf { get; init; }

    /// <summary>The plates, which the window places.</summary>
    public Element? LeftPanel => host.Find("fd_left");
    public Element? RightPanel => host.Find("fd_right");

    internal static long LevelsRaised => Slots.Sum(static slot => (long)slot.level);
    internal static long LevelsInAll => (long)Cap * SlotCount;
    internal static long? Purse => Inventory.Instance?.GenerateMainCurrencyList().FirstOrDefault()?.amount;

    SlotState Selected => Slots[selected];

    public void Show(bool on)
    {
        shown.Dispose();
        host.Displayed = on;
        HideTip();
        CloseSources();
        if (!on) return;
        if (!built) Build();
        Changed += Refresh;
        shown.AtEnd(() => Changed -= Refresh);
        RequestInfo();
        Refresh();
    }

    public void Select(int ix)
    {
        selected = Math.Clamp(ix, 0, SlotCount - 1);
        foreach (var (index, tile) in tiles.Index()) tile.Classes.Set("fd-tile--selected", index == selected);
        leads.Repaint();
        rig?.HighlightSlot(SlotNames[selected]);
        Refresh();
    }

    public void Refresh()
    {
        if (!built || !host.Displayed) return;
        if (!QelTooltip.Visible) HideTip();
        ScanBags();
        RefreshTiles();
        RefreshTotals();
        RefreshGives();
        RefreshSatchel();
        RefreshSelected();
    }

    void Build()
    {
        built = true;
        host.Add(Piece("page"));
        // The page's elements are never taken away, so their wiring needs no end.
        var wiring = new Wiring();
        BuildSockets(wiring);
        BuildLeftPlate(wiring);
        BuildRightPlate(wiring);
        BuildSourcesModal(wiring);
        Select(0);
    }

    void Write(string label, string text) => host.Need<Label>(label).Text = text;

    static Element Piece(string layout) => Layout.Need($"foundation/{layout}").CreateOne();
}
