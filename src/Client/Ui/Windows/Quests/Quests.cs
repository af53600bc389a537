namespace Selvane;

/// <summary>The player's quests, as the server tells them.</summary>
[Service]
public sealed partial class Quests : Component
{
    public static Quests? Instance { get; private set; }

    public List<QuestLogEntry> questLogEntries { get; } = [];
    public List<QuestLogEntry> questHistoryLogEntries { get; } = [];

    protected override void OnStarted() => Instance ??= this;
}
