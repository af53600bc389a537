namespace Selvane;

/// <summary>Names the region that the player comes into.</summary>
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
}
