using Qel;

namespace Selvane;

/// <summary>The region that the player is in; beyond all of them, the name of the land.</summary>
public sealed class CanvasRegionMinimap : ListeningComponent
{
    const float SecondsBetweenLooks = 0.5f;

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.REGION_MESSAGE, EVENTS.UPDATE_LANGUAGE], Look);
        Look();
        // Nothing tells of leaving one.
        Every(SecondsBetweenLooks, Look);
    }

    void Look()
    {
        if (QelSafeClient.Player is not { } player) return;
        Get<CanvasLabel>()!.Text = Region.At(player.Position) is { } region ? CanvasRegions.NameOf(region.regionName) : QelAtlasWindow.CurrentMapName();
    }
}
