/*
 * Shows and hides the sheet without ever removing it: BuildSourcesModal finds and wires it once,
 * ShowSources fills it before it is displayed, and CloseSources serves its own controls as well as
 * the page's Show.
 */
using static Qel.QelFoundationClient;

namespace Qel;

// The sheet that tells where materials come from.
public sealed partial class QelFoundationPage
{
    Element? sourceScrim;
    ReqRow modalReq = null!;

    /// <summary>False when the sheet was not shown.</summary>
    public bool CloseSources()
    {
        // The pattern also covers null, since Show calls this before the first Build.
        if (sourceScrim is not { Displayed: true }) return false;
        sourceScrim.Displayed = false;
        return true;
    }

    void BuildSourcesModal(Wiring wiring)
    {
        sourceScrim = host.Need("fd_sources");
        modalReq = new(host.Need("fd_sources_material"));
        sourceScrim.Displayed = false;
        wiring.Tap(host.Need("fd_sources_dim"), () => CloseSources());
        wiring.Click(host.Need("fd_sources_close"), () => CloseSources());
    }

    void ShowSources()
    {
        QelUIAudio.Open();
        Write("SourcesBody", SourcesText == "" ? "The keepers have not yet written the sources down." : SourcesText);
        ShowMaterial(modalReq);
        sourceScrim?.Displayed = true;
    }
}
