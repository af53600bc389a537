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

    /// <summary>The name of its picture.</summary>
    public string Picture { get; } = entry.Text("banner") is var name && Banner.Exists(name)
        ? name
        : throw entry.Fault("has no banner that can be drawn");

    /// <summary>The hours of the day in which something happens; none for all day. Some cross midnight.</summary>
    public (TimeOnly From, TimeOnly Until)[] Hours { get; } = [.. entry.Texts("hours").Select(ReadHours)];

    public EventGift? Gift { get; } = entry.Has("gift") ? new(entry.Part("gift"), book) : null;

    /// <summary>Shown, and given in other ways than as a gift.</summary>
    public Good[] Shows { get; } = Good.In(entry, "shows", book);

    /// <summary>The item that is collected and traded in; 0 for none.</summary>
    public int Token { get; } = entry.Link("token", "items");

    /// <summary>The share that every foe gives on top of its experience.</summary>
    public float Experience { get; } = entry.Float("experience");

    static (TimeOnly From, TimeOnly Until) ReadHours(string hours) =>
        hours.Split('-') is [var from, var until] ? (TimeOnly.ParseExact(from, "HH:mm"), TimeOnly.ParseExact(until, "HH:mm"))
            : throw new InvalidDataException($"\"{hours}\" are no hours.");
}
