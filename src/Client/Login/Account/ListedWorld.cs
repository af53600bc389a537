namespace Selvane;

/// <summary>A world as the framework's lists show it.</summary>
public sealed class ListedWorld(WorldServerEntry entry)
{
    public bool IsCurrent => entry.Name == SelvaneClient.Instance?.WorldId;
    public bool IsOpen => IsCurrent || entry.IsOnline;

    /// <summary>Why it cannot be chosen, as a term to translate; null when it can.</summary>
    string? Remark => IsCurrent ? "current" : entry.IsOnline ? null : entry.Status;
    public bool CanBeChosen => Remark is null;

    public string Caption => Remark is { } remark ? $"{Translations.Say(entry.Name)} ({Translations.Say(remark)})" : entry.Name;
    public string Load => Translations.Say(WorldLoad.Word(entry.Load));

    /// <summary>The worlds of which the client has been told, in the order of their arrival.</summary>
    public static List<WorldServerEntry> All()
    {
        if (SelvaneClient.Instance?.NetworkHelper?.WorldServerMap is not { } worlds) return [];
        lock (worlds) return [.. worlds.Values];
    }
}
