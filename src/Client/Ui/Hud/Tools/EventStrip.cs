using Selvane;

namespace Qel;

/// <summary>A tile for each event that runs in the whole world. A press opens their list.</summary>
sealed class EventStrip(Element root)
{
    const int GevTiles = 5;

    readonly Element gevStrip = root.Need("gev_strip");

    public void Wire(Wiring wiring)
    {
        wiring.On<PointerDown>(gevStrip, static _ =>
        {
            Router.CountOnce();
            QelBeckon.ToggleEvents();
        });
        wiring.Event(EVENTS.GLOABL_EVENTS_UPDATE, PaintGevStrip);
        PaintGevStrip();
    }

    void PaintGevStrip()
    {
        var running = SelvaneGlobalEvents.Instance?.List ?? [];
        gevStrip.Displayed = running.Count > 0;
        for (var n = 0; n < GevTiles; n++)
        {
            var tile = gevStrip.Need($"gev_t_{n}");
            tile.Displayed = n < running.Count;
            if (n < running.Count) PaintTile(tile, gevStrip.Need<Label>($"gev_n_{n}"), running[n].id);
        }
        var more = gevStrip.Need<Label>("gev_more");
        more.Displayed = running.Count > GevTiles;
        more.Text = more.Displayed ? $"+{running.Count - GevTiles}" : "";
    }

    /// <summary>Paints the tile of an event, whose number stands there until its icon has come.</summary>
    static void PaintTile(Element tile, Label number, int id)
    {
        number.Text = $"{id}";
        LateIcon.ShowWhenThere(tile, () => SelvanePrefabManager.Instance?.GetGlobalEventIconByID(id), () => number.Text = "");
    }
}
