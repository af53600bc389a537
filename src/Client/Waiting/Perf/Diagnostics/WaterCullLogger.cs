namespace Selvane;

/// <summary>Logs whenever the renderer beside it begins or ceases to be drawn, and who has switched it.</summary>
public sealed class WaterCullLogger : Component
{
    Renderer? sheet;
    (bool IsVisible, bool ForcedOff, bool Enabled) last;

    protected override void OnStarted()
    {
        sheet = Get<Renderer>();
        if (sheet is null) Enabled = false;
        else Tell("START");
    }

    protected override void OnFrame()
    {
        if (sheet.Live() is { } now && (now.IsVisible, now.ForcedOff, now.Enabled) != last) Tell("CHANGED");
    }

    void Tell(string what)
    {
        last = (sheet!.IsVisible, sheet.ForcedOff, sheet.Enabled);
        Log.Info($"[WaterCull] {Name} {what}: isVisible={last.IsVisible} ForcedOff={last.ForcedOff} enabled={last.Enabled} boundsSize={sheet.Bounds.Size}", this);
    }
}
