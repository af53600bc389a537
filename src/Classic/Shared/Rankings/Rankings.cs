namespace Selvane;

/// <summary>One of the rankings that the server keeps.</summary>
public sealed record RankingMenuTreeEntry(int id, string name, string desc);

/// <summary>A place in a ranking, and who holds it. The colour is empty for most.</summary>
public sealed record RankingListEntry(int id, string name, string value, string color);

/// <summary>Asks for rankings, and reads what the server says of them.</summary>
public static class Rankings
{
    public static void RequestList() => NetworkAPI.SendRequest("sv.GET_RANKING_LIST", []);
    public static void Request(int id) => NetworkAPI.SendRequest("sv.GET_RANKING", new() { ["id"] = id });

    public static RankingMenuTreeEntry[] Kinds(ReplyReader reply) =>
        [.. Named(reply).Select(row => new RankingMenuTreeEntry(
            reply.Int($"id{row}", -1), Translations.Say(reply.Text($"name{row}")), Translations.Say(reply.Text($"desc{row}"))))];

    public static RankingListEntry[] Places(ReplyReader reply) =>
        [.. Named(reply).Select(row => new RankingListEntry(
            reply.Int($"pos{row}", row + 1), reply.Text($"name{row}"), $"{reply.Long($"value{row}")}", reply.Text($"color{row}")))];

    /// <summary>However many rows are announced, they end with the first that is not there.</summary>
    static IEnumerable<int> Named(ReplyReader reply) => reply.Rows("num").TakeWhile(row => reply.Has($"name{row}"));
}
