namespace Selvane;

/// <summary>The region that the player is in, as long as it lasts.</summary>
public sealed class CanvasRegionMinimap : ListeningComponent
{
    string actRegion = "";

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.REGION_MESSAGE, news => Show(news.eventArgs?.FirstOrDefault() ?? ""));
        wiring.Event(EVENTS.UPDATE_LANGUAGE, () => Show(actRegion));
    }

    void Show(string region) => Get<CanvasLabel>()?.Text = CanvasRegions.NameOf(actRegion = region);
}
