namespace Realm;

/// <summary>An event of the web site's programme. Its days count from today, so that the programme never runs out.</summary>
sealed class Happening(Definition entry, DefinitionBook book)
{
    public Definition Entry => entry;
    public int Id => entry.Id;
    public string Name => entry.Name;
    public string Code { get; } = $"{entry.Id}";

    /// <summary>The first day, and the first one after it.</summary>
    public int From { get; } = entry.Int("from");
    /// <inheritdoc cref="From"/>
    public int Until { get; } = entry.Int("until", 1);

    /// <summary>The global event that it is live with; empty for none.</summary>
    public string Server { get; } = entry.Text("server");

    public EventGift? Gift { get; } = entry.Has("gift") ? new(entry.Part("gift"), book) : null;
    public Good[] Rewards { get; } = Good.In(entry, "rewards", book);
}
