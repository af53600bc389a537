/*
 * Switches a player without an ashram between the register, the petitions sent and the founding
 * page. BuildGate creates the pages and must run before PaintGate; it hands them desk and
 * designer, so those have to exist by then. TurnTo requests fresh data, changes gtab and asks for
 * a repaint, and PaintGate shows the matching elements and lets that one page paint itself. Once
 * an ashram is founded, Celebrate lights the hall and passes on to the designer's offer.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

// The three pages of somebody without an ashram.
public sealed partial class QelGuildWindow
{
    /// <summary>
    /// The numbers are part of the element names gl_tab0 to gl_tab2, so the order must match the
    /// layout.
    /// </summary>
    enum GateTab { Register, Sent, Founding }

    /// <summary>In which the new hall is seen before anything is asked.</summary>
    const float MomentMs = 1400;

    HouseList houses = null!;
    RegisterPage register = null!;
    SentPage sent = null!;
    FoundingPage founding = null!;
    GateTab gtab;

    void BuildGate(Wiring wiring)
    {
        // Register and Sent fill this one list, so its rows are those of whichever page painted
        // last.
        houses = new(parts["gl_reg"], desk);
        register = new(wiring, parts["gl_reg"], houses, desk);
        sent = new(houses, desk);
        founding = new(wiring, parts["gl_found"], parts["gl_bar_gate"], desk, designer, Celebrate);
        wiring.Tap(parts["gl_tab0"], () => TurnTo(GateTab.Register));
        wiring.Tap(parts["gl_tab1"], () => TurnTo(GateTab.Sent));
        foreach (var way in (string[])["gl_tab2", "gl_regfound"]) wiring.TapOnce(parts[way], () => TurnTo(GateTab.Founding));
    }

    void TurnTo(GateTab tab)
    {
        // Requested on each tap, also on the tab already open, which makes a second tap a refresh.
        // The animation and the scroll reset below need a real change of tab.
        if (tab == GateTab.Register) Src.RequestList();
        if (tab == GateTab.Sent) Src.RequestMyApplications();
        if (tab != gtab)
        {
            desk.TurnPage();
            // The list is shared, so one page would otherwise open at the scroll position of the
            // other.
            houses.ScrollToTop();
            parts["gl_gate"].PlayIn("k-pane-in");
        }
        gtab = tab;
        PaintSoon();
    }

    void PaintGate()
    {
        PaintGateTabs(Src.MyApplications);
        parts.Show("gl_found", gtab == GateTab.Founding);
        // Register and Sent use the same element; the tools switched on the next line are what
        // tells them apart.
        parts.Show("gl_reg", gtab != GateTab.Founding);
        foreach (var tool in (string[])["gl_regtools", "gl_regth", "gl_regfoot"]) parts.Show(tool, gtab == GateTab.Register);
        if (gtab == GateTab.Register) register.Paint();
        else if (gtab == GateTab.Sent) sent.Paint();
        else founding.Paint();
    }

    void PaintGateTabs(IReadOnlyList<QelMyApplication> mine)
    {
        foreach (var tab in Enum.GetValues<GateTab>()) parts.Mark($"gl_tab{(int)tab}", "rw-ri--on", tab == gtab);
        var count = Src.Listings.Count;
        // The state of the service comes before the count, so an empty list is not reported as 0
        // houses while no answer has come.
        parts.Set("gl_tab0s",
            !Src.GuildReady ? "Waiting for the service"
            : !Src.BrowserEnabled ? "Closed on this server"
            : $"{count}{(count == 1 ? " house of your god" : " houses of your god")}");
        // Counts the pending petitions, so it reads 0 waiting when all that were sent have been
        // settled.
        parts.Set("gl_tab1s", mine.Count == 0 ? "None sent" : $"{mine.Count(IsPending)} waiting");
        parts.Set("gl_tab2s", Src.CreateFee < 1 ? "No fee" : $"{N(Src.CreateFee)} Verida");
        QelRailFx.Attach(parts["gl_tabs"]);
    }

    /// <summary>The lamps of the new hall are lit, and then it is offered the munyang that was designed for it.</summary>
    void Celebrate()
    {
        if (!IsOpen) return;
        parts["gl_hall"].PlayIn("k-pane-in");
        QelUIFx.Flare(parts["gl_idcrest"], QelUIFx.Rays, behind: true, HouseColours.LampLight, 2.2f, 260, 900, 1400, spin: 14);
        QelUIFx.Sparkle(parts["gl_idcrest"], 16, HouseColours.LampLight, 0.24f, 1400);
        // The window can be closed during the 1400 ms, hence the second check inside.
        Root.Schedule.Once(() =>
        {
            if (IsOpen) designer.OfferMunyang();
        }, MomentMs);
    }
}
