using Selvane;

namespace Qel;

/// <summary>One destination.</summary>
public sealed class PortalEntry
{
    public string displayName = "Portal";
    /// <summary>"Shambala|gate": what stands before a bar is the scene, without its "Qel_".</summary>
    public string? internalName = "";
    public Picture? icon;
    public string? tooltip;

    /// <summary>The server's objects that perform the journey: the first within the destination's instance, the second from elsewhere.</summary>
    public int profileId, interactiveObjectID;
    public string? state = "active";
    public int instanceId;
    /// <summary>"room" for a place that is there for a while, "chamber" for a boss's.</summary>
    public string? kind = "";

    /// <summary>Any one of them pays, or with <see cref="allRequired"/> only all together.</summary>
    public List<PortalTravelOption?>? options = [];
    public bool allRequired;

    /// <summary>0 is no bound.</summary>
    public int minLevel = 1, maxLevel;
    public int requiredFactionId;

    public int requiredCurrencyID, requiredCurrencyAmount;
    public Picture? requiredCurrencyIcon;
    public int requiredItemID, requiredItemCount = 1;
    public Picture? requiredItemIcon;
    public string? requiredItemName;

    /// <summary>It is open while any of these runs, or the one of <see cref="globalEventName"/>.</summary>
    public List<GlobalEventGate?>? globalEvents = [];
    public string? globalEventName = "";

    /// <summary>The options, without the gaps that a file may have.</summary>
    public IEnumerable<PortalTravelOption> Fares => options?.OfType<PortalTravelOption>() ?? [];
    public IEnumerable<GlobalEventGate> Gates => globalEvents?.OfType<GlobalEventGate>() ?? [];
    public bool IsAlwaysOpen => string.IsNullOrEmpty(globalEventName) && globalEvents is null or [];

    /// <summary>The server alone keeps the calendar, by beginning and ending its events.</summary>
    public bool IsOpenNow()
    {
        if (IsAlwaysOpen) return true;
        var running = SelvaneGlobalEvents.Instance?.List ?? [];
        return Gates.Append(new() { eventName = globalEventName }).Any(gate => running.Exists(gate.Matches));
    }
}
