using Qel;

namespace Selvane;

/// <summary>Names the region that the player comes into, unless the world's own banner does.</summary>
public sealed class CanvasRegions : CanvasNotice
{
    string actRegion = "";

    /// <summary>In the player's language, where it has a name for the region.</summary>
    public static string NameOf(string region) => Translations.Find($"Regions/{region}") is { Length: > 0 } name ? name : region;

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.REGION_MESSAGE, news =>
    {
        if (news.eventArgs?.FirstOrDefault() is not { } region || region == actRegion) return;
        actRegion = region;
        Show(NameOf(region));
    });

    protected override void OnFrame()
    {
        base.OnFrame();
        if (QelZoneDirector.Live is { IsAnnouncing: true }) Hide();
    }
}
