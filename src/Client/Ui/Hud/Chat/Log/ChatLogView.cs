/*
 * Maps a fixed set of rows onto the filtered log, with the newest line in the last row and
 * log.ScrollAt as the distance back from it. Wheel and drag both end in Scroll, which clamps that
 * distance and calls changed, so that the owner can paint again. PaintLog fills the rows, and once
 * they are laid out HideCutRows marks those that do not fit. How far one may scroll depends on
 * Fits, which measures the rows as they were last laid out.
 */
using Selvane;

namespace Qel;

/// <summary>Shows the lines of the present tab from the newest upwards, and lets the player go back through them.</summary>
sealed class ChatLogView(Element page, ChatLog log, Action changed)
{
    public const int Rows = 14;
    /// <summary>A drag of so many units is one line.</summary>
    const float DragPerLine = 34;

    /// <summary>
    /// A press on one of these, or on anything inside them, begins no drag.
    /// </summary>
    static readonly string[] tools = ["ch_close", "ch_gear", "ch_send", "ch_chan", "ch_f_close", "ch_name_x"];

    readonly ChatRow[] rows = [.. Enumerable.Range(0, Rows).Select(number => new ChatRow(page, number))];
    readonly Element box = page.Need("ch_log"), pill = page.Need("ch_new");
    readonly Button pillButton = page.Need<Button>("ch_new_p");
    /// <summary>
    /// Set once a scroll has moved the view, so that the click which ends a swipe opens neither
    /// speaker nor link; the next press clears it.
    /// </summary>
    bool dragging, swiped;
    float dragFrom, dragAcc;

    public void Wire(Wiring wiring, Element body, Action<ChatLine> speakerTapped)
    {
        wiring.On<PointerDown>(body, BeginDrag, Way.Down);
        wiring.On<PointerMove>(body, Drag, Way.Down);
        wiring.On<PointerUp>(body, _ => dragging = false, Way.Down);
        wiring.On<PointerLeave>(body, _ => dragging = false);
        wiring.On<WheelTurn>(body, TurnWheel, Way.Down);
        wiring.On<GeometryChange>(box, _ => changed());
        wiring.Tap(pillButton, () =>
        {
            // Selecting the present tab again returns to the newest line and marks the tab as
            // read.
            log.Select(log.Tab);
            changed();
        });
        foreach (var row in rows)
        {
            wiring.Click(row.Who, () =>
            {
                if (!swiped && row.Line is { } line) speakerTapped(line);
            });
            wiring.On<LinkClick>(row.Text, tapped =>
            {
                if (!swiped) OpenLink(tapped.Link, row.Text);
            });
        }
    }

    public void PaintLog(bool timestamps)
    {
        var view = log.Filtered();
        // Another tab or filter may have left fewer lines, so the distance is clamped before any
        // index is taken from it.
        log.ScrollAt = Math.Min(log.ScrollAt, MaxScroll(view));
        for (var i = 0; i < Rows; i++)
        {
            // With 100 lines and 5 back, the last row shows index 94 and the first 81. With 3
            // lines and none back, rows 0 to 10 get a negative index and hide.
            var index = view.Count + i - log.ScrollAt - Rows;
            if (index < 0) rows[i].Hide();
            else rows[i].Show(view, index, timestamps);
        }
        pill.Displayed = log.ScrollAt > 0;
        box.Classes.Set("ch__log--back", pill.Displayed);
        pillButton.Text = log.ScrollAt == 1 ? "1 LINE BACK" : $"{log.ScrollAt} LINES BACK";
        // The heights of newly filled rows are known only after layout.
        box.Schedule.AfterLayout(HideCutRows);
    }

    /// <summary>Half a line at the upper edge could not be read.</summary>
    void HideCutRows()
    {
        var firstWhole = Rows - Fits();
        for (var i = 0; i < Rows; i++) rows[i].Root.Classes.Set("ch__row--cut", i < firstWhole);
    }

    /// <summary>
    /// Counts upwards from the last row until one is empty or starts above the box, with half a
    /// unit allowed for rounding. Before the first layout it answers with all rows, and later with
    /// at least one.
    /// </summary>
    int Fits()
    {
        if (!(box.Place.Height > 1)) return Rows;
        var fits = 0;
        for (var i = Rows - 1; i >= 0 && rows[i].Line is not null && !(rows[i].Root.Place.Y < -0.5f); i--) fits++;
        return Math.Max(fits, 1);
    }

    int MaxScroll(List<ChatLine> view) => Math.Max(0, view.Count - Fits());

    /// <param name="lines">Positive towards older ones.</param>
    void Scroll(int lines)
    {
        var to = Math.Clamp(log.ScrollAt + lines, 0, MaxScroll(log.Filtered()));
        if (to == log.ScrollAt) return;
        log.ScrollAt = to;
        swiped = true;
        changed();
    }

    void TurnWheel(WheelTurn turn)
    {
        // One line for each event, however far the wheel turned.
        Scroll(turn.Turned.Y > 0 ? -1 : 1);
        turn.Stop();
    }

    void BeginDrag(PointerDown press)
    {
        dragging = !press.Target!.SelfAndAncestors.Any(element => tools.Contains(element.Name));
        swiped = false;
        dragAcc = 0;
        dragFrom = press.Position.Y;
    }

    void Drag(PointerMove move)
    {
        if (!dragging) return;
        dragAcc += move.Position.Y - dragFrom;
        dragFrom = move.Position.Y;
        // The cast drops the fraction, and what is left counts towards the next move: 80 units
        // give 2 lines and leave 12, and -80 give -2 and leave -12.
        var lines = (int)(dragAcc / DragPerLine);
        dragAcc -= lines * DragPerLine;
        if (lines != 0) Scroll(lines);
    }

    static void OpenLink(string linkId, Element anchor)
    {
        // A link reads as a kind and a number, such as "ability#12"; a kind other than "ability"
        // is looked up as an item template.
        if (linkId.Split('#') is not [var kind, var digits] || !int.TryParse(digits, out var id)) return;
        if (kind == "ability") QelTooltip.ShowAbility(Abilities.Instance?.GetAbility(id), anchor);
        else QelTooltip.ShowItem(Inventory.Instance?.GetItemByTemplateID(id), anchor, templateOnly: true);
    }
}
