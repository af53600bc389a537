using Qel;

namespace Selvane;

/// <summary>A board that the version check lays over the login, in the web site's words where it has sent any.</summary>
public sealed class CanvasGateNotice : CanvasPart
{
    public CanvasLabel words = null!;

    public void OpenStore() => QelWebLink.Open(SelvaneVersionChecker.StoreUrl is { Length: > 0 } store ? store : GameSite.Home);

    protected override void OnEnabled()
    {
        if (SelvaneVersionChecker.GateMessage is { Length: > 0 } sent) words.Plain = sent;
    }
}
