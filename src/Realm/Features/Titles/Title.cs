namespace Realm;

/// <summary>An achievement as its file describes it. Whoever has earned it may wear its name.</summary>
sealed class Title
{
    public Title(Definition entry, DefinitionBook book)
    {
        Id = entry.Id;
        Name = entry.Name;
        Text = entry.Text("text");
        Count = entry.Int("count", 1);
        Quest = Linked("quest", "quests");
        Quarry = Linked("quarry", "creatures");
        During = Linked("during", "global-events");
        God = Linked("god", "factions");
        After = entry.Text("after");
        IsRung = entry.Flag("rung");
        Price = entry.Long("price");
        Prize = entry.Long("prize");
        Gives = entry.Numbers("gives");
        Rewards = entry.Goods("rewards");
        Deed = Quest is not null ? typeof(QuestDone) : Quarry is not null ? typeof(Killed) : entry.Has("deed") ? ReadDeed(entry) : null;

        Definition? Linked(string key, string file) => entry.Link(key, file) < 0 ? null : book.Find(file, entry.Text(key));
    }

    public int Id { get; }
    public string Name { get; }
    public string Text { get; }
    public int Count { get; }
    /// <summary>The name of the title that must be held first; empty for none.</summary>
    public string After { get; }
    /// <summary>It is claimed on the ladder of top-ups, which opens it at <see cref="Count"/>.</summary>
    public bool IsRung { get; }

    public Definition? Quest { get; }
    public Definition? God { get; }
    public long Price { get; }

    public Definition? Quarry { get; }
    public long Prize { get; }

    public Definition? During { get; }
    public (string Name, int Number)[] Gives { get; }
    public (string Name, long Count)[] Rewards { get; }

    Type? Deed { get; }

    public bool Counts(Deed deed) => deed.GetType() == Deed && ((Quest ?? Quarry) is not { } subject || subject.Name == deed.Subject);

    static Type ReadDeed(Definition entry) =>
        typeof(Deed).Assembly.GetType($"{nameof(Realm)}.{entry.Text("deed")}") is { } deed && deed.BaseType == typeof(Deed) ? deed
            : throw entry.Fault("names no kind of deed");
}
