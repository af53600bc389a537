/*
 * Fills and opens the list of global events over a scrim. The scrim's class is the only record of
 * being open, so IsOpen reads it and SetOpen is the one place that writes it. News from the
 * server, the cross, a press outside and the escape key all go through SetOpen, which reads the
 * running events afresh.
 */
using Selvane;

namespace Qel;

/// <summary>The list of what goes on in the whole world. It closes by itself when nothing does, and each row leads to the almanac.</summary>
sealed class EventList(Element screen)
{
    const int GevRows = 10;

    readonly Element scrim = screen.Need("gev_scrim");
    readonly Label count = screen.Need<Label>("gev_count"), foot = screen.Need<Label>("gev_foot");
    KeyedList<int, GlobalEvent> rows = null!;

    public bool IsOpen => scrim.Classes.Has("gev__scrim--on");

    public void Wire(Wiring wiring, float order)
    {
        rows = new(screen.Need("gev_rows"), "hud/event-row", static running => running.id, Bind)
        {
            SelectedClass = null, Clicked = (_, _) => ReadOn(),
        };
        // Passing IsOpen back in refills an open list, or closes it when nothing runs any more,
        // and leaves a closed one closed.
        wiring.Event(EVENTS.GLOABL_EVENTS_UPDATE, () => SetOpen(IsOpen));
        wiring.Click(screen.Need("gev_x"), () => SetOpen(false));
        wiring.On<PointerDown>(scrim, press =>
        {
            // Presses on the list inside the scrim arrive here too, and only one on the scrim
            // itself closes.
            if (press.Target == scrim) SetOpen(false);
        });
        wiring.Escape(order, () =>
        {
            if (!IsOpen || !screen.Displayed) return false;
            SetOpen(false);
            return true;
        });
    }

    public void SetOpen(bool on)
    {
        var running = SelvaneGlobalEvents.Instance?.List ?? [];
        scrim.Classes.Set("gev__scrim--on", on && running.Count > 0);
        if (!IsOpen) return;
        count.Text = running.Count == 1 ? "1 running" : $"{running.Count} running";
        // Rows are keyed by id, so doubles are dropped before the cut. Twelve events with
        // different ids give ten rows and "+2 more".
        rows.Show(running.DistinctBy(one => one.id).Take(GevRows));
        foot.Text = running.Count > GevRows ? $"+{running.Count - GevRows} more" : "";
        foot.Classes.Set("gev__more-note--on", running.Count > GevRows);
    }

    void ReadOn()
    {
        SetOpen(false);
        Door<IAlmanacDoor>.Window?.OpenEvents();
    }

    static void Bind(Element row, GlobalEvent running)
    {
        row.Need<Label>("name").Plain = QelLocalize.T(running.name);
        row.Need<Label>("body").Text = running.description;
        row.Need<Label>("id").Text = $"event {running.id}";
    }
}
