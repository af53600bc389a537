/*
 * Ties the foundation page to the stage of the seated figure. The constructor builds the page on
 * the stage's rig and subscribes to layout changes: a slot that changes its geometry places both
 * plates and the sockets again, while a new layout of the stage moves the sockets alone. Place
 * does the whole of it at once.
 */
using static Qel.QelNum;

namespace Qel;

/// <summary>The second page's places: its plates stand where those of the chakras do, and its tiles beside the seated figure.</summary>
sealed class FoundationPlates
{
    static readonly string[] foundationSlotIcons =
        ["Sword", "Shield", "own/helm", "own/cuirass", "own/trousers", "own/gauntlet", "own/boots", "own/belt"];

    readonly Element leftSlot, rightSlot;
    readonly SanctumStage stage;

    public FoundationPlates(Wiring wiring, Element root, SanctumStage stage)
    {
        this.stage = stage;
        leftSlot = root.Need("ck_lslot");
        rightSlot = root.Need("ck_rslot");
        // The page is handed the stage's own lookup for anchors, so both go by the same places.
        Page = new(root.Need("FoundationPane"), stage.Rig)
        {
            SlotIcons = Array.ConvertAll(foundationSlotIcons, static glyph => Resources.Load<Picture>($"relief/gilt/{glyph}")),
            AnchorOf = stage.SlotAnchorWorld,
        };
        stage.LaidOut += LayoutFoundationSockets;
        wiring.On<GeometryChange>(leftSlot, _ => Place());
        wiring.On<GeometryChange>(rightSlot, _ => Place());
    }

    public QelFoundationPage Page { get; }

    /// <summary>How far all of them have come, for the line under the figure.</summary>
    public static string Raised => QelFoundationClient.Ready
        ? $"FOUNDATIONS NEVER FAIL  ·  {N(QelFoundationPage.LevelsRaised)} / {N(QelFoundationPage.LevelsInAll)} RAISED"
        : QelFoundationPage.AwaitingLine;

    public void Place()
    {
        PlaceOver(Page.LeftPanel, leftSlot);
        PlaceOver(Page.RightPanel, rightSlot);
        LayoutFoundationSockets();
    }

    void PlaceOver(Element? plate, Element slot)
    {
        // A slot that is 10 or less in width or height gives no usable area, and its plate then
        // stays where it was. A panel that is still null is passed over.
        if (stage.AtRest(slot) is { Width: > 10, Height: > 10 } area) plate?.PlaceAt(area);
    }

    void LayoutFoundationSockets()
    {
        var column = stage.Column;
        var height = stage.Frame.FigureHeight;
        // The area is reckoned from the figure's height, so a height of 500 passes 300 and 500,
        // and is then shifted by the column's position to match the column given beside it.
        Page.LayoutSockets(stage.Frame.Around(0.5f, 0.6f * height, height).Moved(column.Position), column);
    }
}
