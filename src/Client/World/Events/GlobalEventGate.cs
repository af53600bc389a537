namespace Selvane;

/// <summary>Opens something while a global event runs, which it names by id, by name or by both.</summary>
public sealed class GlobalEventGate
{
    /// <summary>0 for none.</summary>
    public int eventId;
    public string? eventName = "";

    public bool Matches(GlobalEvent running) =>
        eventId >= 1 && eventId == running.id
        || !string.IsNullOrEmpty(eventName) && eventName.Equals(running.name, StringComparison.OrdinalIgnoreCase);
}
