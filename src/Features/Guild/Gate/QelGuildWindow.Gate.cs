using Selvane;

namespace Qel;

// The three pages of somebody without an ashram.
public sealed partial class QelGuildWindow
{
    enum GateTab { Register, Sent, Founding }

    GateTab gtab;

    void BuildGate(Wiring wiring)
    {
        wiring.Tap(parts["gl_tab0"], () => TurnTo(GateTab.Register));
        wiring.Tap(parts["gl_tab1"], () => TurnTo(GateTab.Sent));
        foreach (var way in (string[])["gl_tab2", "gl_regfound"]) wiring.Tap(parts[way], () => TurnTo(GateTab.Founding));
    }

    void TurnTo(GateTab tab)
    {
        if (tab == GateTab.Register) Src.RequestList();
        if (tab == GateTab.Sent) Src.RequestMyApplications();
        if (tab != gtab)
        {
            houses.ScrollView.Offset = default;
            parts["gl_gate"].PlayIn("k-pane-in");
        }
        gtab = tab;
        PaintSoon();
    }

    void PaintGate()
    {
        PaintGateTabs(Src.MyApplications);
        parts.Show("gl_found", gtab == GateTab.Founding);
        parts.Show("gl_reg", gtab != GateTab.Founding);
        foreach (var tool in (string[])["gl_regtools", "gl_regth", "gl_regfoot"]) parts.Show(tool, gtab == GateTab.Register);
        if (gtab == GateTab.Register) PaintRegister();
        else if (gtab == GateTab.Sent) PaintSent();
        else PaintSeals();
    }

    void PaintGateTabs(IReadOnlyList<QelMyApplication> mine)
    {
        foreach (var tab in Enum.GetValues<GateTab>()) parts.Mark($"gl_tab{(int)tab}", "rw-ri--on", tab == gtab);
        var count = Src.Listings.Count;
        parts.Write("gl_tab0s",
            !Src.GuildReady ? "Waiting for the service"
            : !Src.BrowserEnabled ? "Closed on this server"
            : $"{count}{(count == 1 ? " house of your god" : " houses of your god")}");
        parts.Write("gl_tab1s", mine.Count == 0 ? "None sent" : $"{mine.Count(IsPending)} waiting");
        parts.Write("gl_tab2s", Src.CreateFee < 1 ? "No fee" : $"{N(Src.CreateFee)} Verida");
        QelRailFx.Attach(parts["gl_tabs"]);
    }

    static bool IsPending(QelMyApplication petition) => petition.status == 0;
}
