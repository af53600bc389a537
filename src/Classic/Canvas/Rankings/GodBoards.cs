using System.Text.RegularExpressions;

namespace Selvane;

/// <summary>The server keeps a ranking for each god. Read together they are one, with the best of all first.</summary>
sealed partial class GodBoards(float cacheSeconds)
{
    /// <param name="God">Of whose board it is.</param>
    public sealed record Place(string Name, long Points, int Level, string Race, string Class, string Guild, string God);

    /// <summary>By what is left of their names when case, blanks and kinds of dashes do not count.</summary>
    readonly Dictionary<string, int> rankings = [];
    /// <summary>The boards that have arrived, and when.</summary>
    readonly Dictionary<int, (Place[] Places, double At)> kept = [];
    (int Id, string God)[] asked = [];

    /// <summary>The best of all gods. A player who stands on several boards counts by the first.</summary>
    public IEnumerable<Place> Places => asked.SelectMany(board => kept.TryGetValue(board.Id, out var arrived) ? arrived.Places : [])
        .DistinctBy(static place => place.Name).OrderByDescending(static place => place.Points);

    public void TakeList(ReplyReader reply)
    {
        rankings.Clear();
        foreach (var kind in Rankings.Kinds(reply))
            if (kind is { id: >= 0, name.Length: > 0 }) rankings.TryAdd(Plain(kind.name), kind.id);
    }

    /// <summary>Asks for one that is not known from a moment ago. Several are always asked for, since what they make together must be of one time.</summary>
    /// <param name="common">Where a server keeps one board for all gods, that is read instead.</param>
    public void Ask(IEnumerable<(string Ranking, string God)> boards, string? common)
    {
        asked = Known(boards);
        if (asked.Length == 0 && common is not null) asked = Known([(common, "")]);
        foreach (var (id, _) in asked)
            if (asked.Length > 1 || !kept.TryGetValue(id, out var arrived) || Clock.UnscaledTime - arrived.At >= cacheSeconds) Rankings.Request(id);
    }

    (int Id, string God)[] Known(IEnumerable<(string Ranking, string God)> boards) =>
        [.. from board in boards where rankings.ContainsKey(Plain(board.Ranking)) select (rankings[Plain(board.Ranking)], board.God)];

    /// <summary>False for a ranking that somebody else has asked for.</summary>
    public bool Take(ReplyReader reply)
    {
        var id = reply.Int("id", -1);
        if (Array.Find(asked, board => board.Id == id) is not { God: { } god }) return false;
        kept[id] =
        ([
            .. reply.Rows("num").TakeWhile(row => reply.Has($"name{row}")).Select(row => new Place(
                reply.Text($"name{row}"), reply.Long($"value{row}"), reply.Int($"level{row}"), reply.Text($"race{row}"),
                reply.Text($"class{row}"), reply.Text($"guild{row}"), god)),
        ], Clock.UnscaledTime);
        return true;
    }

    static string Plain(string name) => Blanks().Replace(name.Replace('—', '-').Replace('–', '-'), " ").Trim().ToLowerInvariant();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
