using Selvane;
using static Qel.QelEventFeed;

namespace Qel;

/// <summary>
/// One thing that is on: an event of the programme, an entry of the game's own calendar, or a global event that neither knows.
/// </summary>
sealed record AlmanacRow(Ev? f = null, QelAlmanac.Entry? e = null, GlobalEvent? g = null)
{
    /// <summary>Stays the same when the programme comes anew.</summary>
    public string Id { get; } = f is not null ? FeedId(f.id) : e is not null ? $"calendar {e.key}" : $"server {g!.id}";
    public string Name { get; } = f?.name ?? e?.name ?? g?.name ?? "";
    /// <summary>Empty for one that stands by itself on the rail.</summary>
    public string Group { get; } = f is null ? "LIVE NOW" : f.group.Trim().ToUpperInvariant();

    public static string FeedId(string id) => $"feed {id}";

    /// <summary>The events of the programme that have not ended.</summary>
    static IEnumerable<Ev> Programme => Events.Where(static one => StateOf(one) != State.Ended);

    /// <summary>All that is on.</summary>
    public static List<AlmanacRow> List()
    {
        MarkLive();
        return
        [
            .. Programme.Select(static one => new AlmanacRow(f: one)),
            .. from entry in QelAlmanac.Events.Concat(QelAlmanac.Seasonal) where entry.Live select new AlmanacRow(e: entry),
            .. WireOnly().Select(static running => new AlmanacRow(g: running)),
        ];
    }

    /// <summary>The calendar says when something is due, but only the server opens it.</summary>
    static void MarkLive()
    {
        var running = QelAlmanacWindow.Src.Events.Select(static one => QelTitleBadges.Key(one.name)).ToHashSet();
        foreach (var entry in QelAlmanac.All) entry.Live = running.Contains(QelTitleBadges.Key(entry.name));
    }

    /// <summary>The server's events that no entry of the programme runs with: the others are on the rail already.</summary>
    static IEnumerable<GlobalEvent> WireOnly()
    {
        var names = QelAlmanac.All.Select(static entry => entry.name).Concat(Programme.Select(static one => one.server));
        var known = names.Select(QelTitleBadges.Key).ToHashSet();
        return QelAlmanacWindow.Src.Events.Where(one => one.name.Length > 0 && !known.Contains(QelTitleBadges.Key(one.name)));
    }
}
