using Selvane;
using static Qel.QelEventFeed;

namespace Qel;

// What is listed, and which of it is chosen.
public sealed partial class QelAlmanacWindow
{
    /// <summary>
    /// One thing that is on: an event of the programme, an entry of the game's own calendar, or a global event that neither knows.
    /// </summary>
    sealed record Row(Ev? f = null, QelAlmanac.Entry? e = null, GlobalEvent? g = null)
    {
        public static string FeedId(string id) => $"feed {id}";

        /// <summary>Stays the same when the programme comes anew.</summary>
        public string Id { get; } = f is not null ? FeedId(f.id) : e is not null ? $"calendar {e.key}" : $"server {g!.id}";
        public string Name { get; } = f?.name ?? e?.name ?? g?.name ?? "";
        /// <summary>Empty for one that stands by itself on the rail.</summary>
        public string Group { get; } = f is null ? "LIVE NOW" : f.group.Trim().ToUpperInvariant();
    }

    List<Row> rows = [];
    string? chosenId;

    Row? Chosen => rows.Find(row => row.Id == chosenId);

    /// <summary>The chosen event of the programme.</summary>
    Ev? SelFeed => page == Page.Events ? Chosen?.f : null;

    /// <summary>Something is chosen whenever there is anything.</summary>
    void ListRows()
    {
        MarkLive();
        rows = [.. Rows()];
        if (Chosen is null) chosenId = rows.FirstOrDefault()?.Id;
    }

    static IEnumerable<Row> Rows() => Events.Where(static one => StateOf(one) != State.Ended).Select(static one => new Row(f: one))
        .Concat(QelAlmanac.Events.Concat(QelAlmanac.Seasonal).Where(static entry => entry.Live).Select(static entry => new Row(e: entry)))
        .Concat(WireOnly().Select(static running => new Row(g: running)));

    /// <summary>The calendar says when something is due, but only the server opens it.</summary>
    static void MarkLive()
    {
        var running = Src.Events.Select(static one => QelTitleBadges.Key(one.name)).ToHashSet();
        foreach (var entry in QelAlmanac.All) entry.Live = running.Contains(QelTitleBadges.Key(entry.name));
    }

    /// <summary>One that an event of the programme runs with is on the rail already.</summary>
    static IEnumerable<GlobalEvent> WireOnly()
    {
        var names = QelAlmanac.All.Select(static entry => entry.name).Concat(Events.Select(static one => one.server));
        var known = names.Select(QelTitleBadges.Key).ToHashSet();
        return Src.Events.Where(one => one.name.Length > 0 && !known.Contains(QelTitleBadges.Key(one.name)));
    }

    void Choose(Row row)
    {
        chosenId = row.Id;
        page = Page.Events;
        ShowFirstTab();
    }
}
