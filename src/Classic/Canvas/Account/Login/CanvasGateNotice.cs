using Qel;

namespace Selvane;

/// <summary>Why the version check lets nobody in: in the web site's words, where it has sent any.</summary>
public sealed class CanvasGateNotice : CanvasPart
{
    public void OpenStore() => QelWebLink.Open(SelvaneVersionChecker.StoreUrl is { Length: > 0 } store ? store : GameSite.Home);

    protected override void OnEnabled()
    {
        if (SelvaneVersionChecker.GateMessage is { Length: > 0 } sent) Get<CanvasLabel>()!.Plain = sent;
    }
}
