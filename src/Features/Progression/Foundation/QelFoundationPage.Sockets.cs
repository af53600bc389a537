/*
 * Sets the tiles around the seated figure and paints a curved lead from each to the body.
 * BuildSockets runs once, from Build, and fills the tiles and the leads element that the other
 * methods need. LayoutSockets places them; TickLeads stores moved anchor points and asks for a
 * repaint; DrawLeads then reads the anchors and the selection. Tiles, anchors and names share one
 * slot index.
 */
using static Qel.QelFoundationClient;

namespace Qel;

// The eight tiles in two columns beside the figure, and the leads from each to its piece on the body.
public sealed partial class QelFoundationPage
{
    const float SocketMin = 118, SocketMax = 164, ColumnMargin = 16;
    /// <summary>From the figure's middle to the tiles, in its heights: beyond the hands on its knees, where three leads end.</summary>
    const float SeatedReach = 0.46f;

    /// <summary>Slot indexes from the top: weapon, gloves, pants, greaves; and helmet, chest, belt, shield.</summary>
    static readonly int[] LeftColumn = [0, 5, 4, 6], RightColumn = [2, 3, 7, 1];

    sealed record Lead(Colour Line, float Width, Colour Dot, float Radius);

    static readonly Lead chosenLead = new(new(0.93f, 0.81f, 0.47f, 0.95f), 3, new(0.99f, 0.86f, 0.57f), 6);
    static readonly Lead quietLead = new(new(0.84f, 0.75f, 0.56f, 0.28f), 2, new(0.84f, 0.75f, 0.56f, 0.45f), 4);

    /// <summary>The places on the figure to which the leads run, by slot index.</summary>
    readonly Vector2?[] anchors = new Vector2?[SlotCount];
    Element[] tiles = [];
    Element leads = null!;

    /// <summary>Both areas are in the host's coordinates.</summary>
    public void LayoutSockets(Rect figure, Rect column)
    {
        // Before BuildSockets leads is null; a figure or column that is too small leaves the last
        // placement standing.
        if (!built || figure.Height < 20 || column.Width < 40) return;
        var reach = MathF.Max(SeatedReach * figure.Height, 150);
        // A figure 700 high gets tiles of 140 and gaps of about 47. At 500 the limits take over:
        // 118 and 12 make a column of 508, which starts 4 above the figure.
        var size = Math.Clamp(0.2f * figure.Height, SocketMin, SocketMax);
        // The column's margin wins over the reach, so in a narrow column the tiles move in towards
        // the figure.
        var left = MathF.Max(column.X + ColumnMargin, figure.Centre.X - reach - size);
        var right = MathF.Min(column.Right - ColumnMargin - size, figure.Centre.X + reach);
        var gap = Math.Clamp((figure.Height - 4 * size) / 3, 12, 0.55f * size);
        var top = figure.Centre.Y - (4 * size + 3 * gap) / 2;
        for (var row = 0; row < LeftColumn.Length; row++)
        {
            var y = top + row * (size + gap);
            tiles[LeftColumn[row]].PlaceAt(new(left, y, size, size));
            tiles[RightColumn[row]].PlaceAt(new(right, y, size, size));
        }
        leads.PlaceAt(column);
        leads.Repaint();
    }

    /// <summary>Follows the swaying body.</summary>
    public void TickLeads()
    {
        if (!built || AnchorOf is null) return;
        for (var slot = 0; slot < SlotCount; slot++)
        {
            // Anchors are kept in the leads element's own coordinates. A null point clears the
            // anchor, and its lead is no longer drawn.
            Vector2? anchor = AnchorOf(slot) is { } point ? leads.ToLocal(point) : null;
            if (anchor == anchors[slot]) continue;
            anchors[slot] = anchor;
            leads.Repaint();
        }
    }

    void BuildSockets(Wiring wiring)
    {
        leads = host.Need("fd_leads");
        wiring.PaintStep(leads, DrawLeads);
        tiles = Array.ConvertAll(SlotNames, static _ => Piece("tile"));
        foreach (var (slot, tile) in tiles.Index())
        {
            tile.Name = $"fd_{SlotNames[slot]}";
            tile.Need<Label>("name").Text = SlotNames[slot].ToUpperInvariant();
            tile.Need("icon").Style.BackgroundImage = SlotIcons.ElementAtOrDefault(slot);
            host.Need("FoundationSockets").Add(tile);
            // Each pass has its own slot variable, so every tap selects its own tile.
            wiring.Tap(tile, () => Select(slot));
            QelHudFx.AttachOutlineGlow(tile, () => new(0.89f, 0.74f, 0.47f, slot == selected ? 1 : 0), reach: 9);
        }
    }

    void RefreshTiles()
    {
        foreach (var (tile, slot) in tiles.Zip(Slots))
        {
            tile.Need<Label>("level").Text = Ready ? $"{slot.level}" : Unknown;
            tile.Need<Label>("cap").Text = $"/ {Cap}";
        }
    }

    void DrawLeads(Brush brush)
    {
        for (var slot = 0; slot < SlotCount; slot++)
            if (slot != selected) DrawLead(brush, slot, quietLead);
        // Last, so that the chosen lead lies over the quiet ones.
        DrawLead(brush, selected, chosenLead);
    }

    void DrawLead(Brush brush, int slot, Lead lead)
    {
        if (anchors[slot] is not { } end || tiles[slot].Box.Width < 1) return;
        // Brings the tile into the coordinates that the anchors use.
        var tile = tiles[slot].Place.Moved(-leads.Place.Position);
        var start = new Vector2(end.X > tile.Centre.X ? tile.Right : tile.X, tile.Centre.Y);
        // Both control points share the middle x, so the curve leaves and arrives level: from
        // (100, 50) to (300, 200) they are (200, 50) and (200, 200).
        var middle = (start.X + end.X) / 2;
        brush.BeginPath();
        brush.MoveTo(start);
        brush.CubicTo(new(middle, start.Y), new(middle, end.Y), end);
        brush.Stroke(lead.Width, lead.Line);
        brush.BeginPath();
        brush.Arc(end, lead.Radius, 0, 360);
        brush.Fill(lead.Dot);
    }
}
