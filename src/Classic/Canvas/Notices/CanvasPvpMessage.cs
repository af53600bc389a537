namespace Selvane;

/// <summary>The server's words about the fights between players.</summary>
public sealed class CanvasPvpMessage : CanvasNotice
{
    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.PVP_MESSAGE, news => Show(news.eventArgs?.FirstOrDefault() ?? ""));
}
