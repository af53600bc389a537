/*
 * Builds the forge window once and repaints it as a whole. Build wires the shared controls and
 * calls the builders of the pages, picker and cards; Paint then writes the shared parts, the page
 * of the current tab, the foot, the picker and both cards from the window's fields. The helpers
 * below serve the tiles, currency choices and icons.
 */
using Selvane;

namespace Qel;

// What all four pages share: head, veil, and the controls that are there from the start.
public sealed partial class QelForgeWindow
{
    const string InfoClass = "tl__i";

    /// <summary>
    /// The order must match the tab numbers, because Paint shows the page whose index equals tab.
    /// </summary>
    static readonly string[] pageNames = ["fg_right_up", "fg_right_soc", "fg_right_rst", "fg_right_tr"];
    /// <summary>
    /// A segment's index is a place in this array, for its caption as well as for its press.
    /// </summary>
    static readonly int[] currencies = [VeridaId, DovozId];

    Segments tabs = null!;

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        tabs = new(Piece("fg_tabs"), TabNames, TurnTo);
        BuildFx();
        BuildStage(wiring);
        BuildUpgrade(wiring);
        BuildSocket();
        BuildReset();
        BuildTransfer();
        BuildPicker(wiring);
        BuildCards(wiring);
        wiring.Click(Piece("fg_go"), PressGo);
        wiring.Click(Piece("fg_veil_lift"), LiftVeil);
        wiring.Click(Piece("fg_dim"), () =>
        {
            // A press beside the card closes the window only when no picker is open and nothing is
            // being asked or run.
            if (!Busy && picker == Picker.PickNone) Close();
        });
        wiring.On<PointerDown>(Root, press =>
        {
            // Any press puts the tooltip away, except one on an info button, whose own click shows
            // it.
            if (QelTooltip.Visible && !WithinInfo(press.Target)) QelTooltip.Hide();
        }, Way.Down);
    }

    protected override void Paint()
    {
        PaintVeil();
        tabs.Mark(tab);
        Piece("fg_x").Enabled = !Busy;
        PaintPurse("r", VeridaId);
        PaintPurse("t", DovozId);
        foreach (var (index, page) in pageNames.Index()) Show(page, index == tab);
        PaintStage();
        if (tab == TabUpgrade) PaintUpgrade();
        else if (tab == TabSocket) PaintSocket();
        else if (tab == TabReset) PaintReset();
        else PaintTransfer();
        PaintFoot();
        PaintPicker();
        PaintAsk();
        PaintResult();
    }

    void PaintPurse(string letter, int currency)
    {
        Set($"fg_purse_{letter}", N(Src.Purse(currency)));
        Piece($"fg_coin_{letter}").Style.BackgroundImage = LateIcon.Usable(Src.CurrencyIcon(currency));
    }

    void PaintVeil() => QelAltarVeil.Dress(Card, "fg", "fg--veiled");

    void LiftVeil()
    {
        // The press counts only while the lift is on offer, and a second one puts the veil back.
        if (!QelAltarVeil.ShowLift) return;
        QelAltarVeil.GmLifted = !QelAltarVeil.GmLifted;
        Ticked();
    }

    /// <summary>A tile that opens a picker, with a button in its corner that shows the card of what it holds.</summary>
    void WireTile(Wiring wiring, string name, Func<SelvaneInventoryItem?> held, Action pressed)
    {
        // The info button is found by name: the tile's own with "_i" added.
        var info = Piece($"{name}_i");
        wiring.Click(info, () => ShowCard(held(), info));
        wiring.On<Click>(Piece(name), click =>
        {
            // A click on the info button can reach the tile as well; without this test it would
            // also open the picker.
            if (!WithinInfo(click.Target)) pressed();
        });
    }

    /// <summary>
    /// Looks up through the ancestors, so a press on something inside the info button counts too. A
    /// null target gives false.
    /// </summary>
    static bool WithinInfo(Element? target) => target?.SelfAndAncestors.Any(element => element.Classes.Has(InfoClass)) is true;

    static void ShowCard(SelvaneInventoryItem? item, Element beside)
    {
        if (item is not null) QelTooltip.ShowItem(item, beside);
    }

    /// <summary>One segment for each currency that the altar takes.</summary>
    Segments CurrencySegments(string host, Func<int> current, Action<int> set) =>
        new(Piece(host), [.. currencies.Select(id => CurName(id).ToUpperInvariant())], index =>
        {
            // Pressing the currency already in use changes nothing, and while the window is busy
            // the choice is locked.
            if (Busy || currencies[index] == current()) return;
            set(currencies[index]);
            Ticked();
        });

    /// <summary>
    /// The image is handed over as a function that reads item.Icon when called; without an item
    /// both quality and image are null.
    /// </summary>
    static void Icon(Element icon, SelvaneInventoryItem? item) =>
        Wells.Fill(icon, item?.quality, item is null ? null : () => item.Icon);

    static void Write(Element row, string label, string text) => row.Need<Label>(label).Text = text;
}
