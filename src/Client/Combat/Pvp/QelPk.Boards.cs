using System.Globalization;
using Selvane;

namespace Qel;

// The lists of those with the most karma, and of those who hunt them.
public static partial class QelPk
{
    public const string Wanted = "WANTED", Justice = "JUSTICE";

    /// <param name="value">Karma on the wanted board, reds hunted on that of justice.</param>
    public sealed record Row(string name, string tribe, string guild, string map, int level, long value, bool locked);

    /// <param name="meRank">0 for a player who has no place on it.</param>
    /// <param name="meClear">Minutes until the player's karma is gone; -1 when that is not told.</param>
    /// <param name="at">When it came, in unscaled time.</param>
    public sealed record Board(string name, List<Row> rows, int meRank, long meValue, int meClear, double at);

    static readonly PerCharacter<Dictionary<string, Board>> boards = new();

    public static event Action<Board>? BoardArrived;

    public static Board? LastBoard(string name) => boards.Value.GetValueOrDefault(name);

    public static void AskBoard(string? board) => Send("board", string.IsNullOrEmpty(board) ? Wanted : board);

    static void OnBoard(ReplyReader reply)
    {
        var name = reply.Text("board") is { Length: > 0 } given ? given.ToUpperInvariant() : Wanted;
        var rows = reply.Rows("num").Select(i => new Row(
            reply.Text($"r{i}Name"), TribeName(reply.Text($"r{i}Tribe")), reply.Text($"r{i}Guild"), MapName(reply.Text($"r{i}Map")),
            reply.Int($"r{i}Level"), reply.Long($"r{i}Value"), reply.Int($"r{i}Locked") != 0));
        var board = new Board(name, [.. rows], reply.Int("meRank"), reply.Long("meValue"), reply.Int("meClear", -1), Clock.UnscaledTime);
        boards.Value[name] = board;
        BoardArrived?.Invoke(board);
    }

    /// <summary>A server tells a tribe by its name or by its number.</summary>
    static string TribeName(string told) => int.TryParse(told, CultureInfo.InvariantCulture, out var id)
        ? SelvanePrefabManager.Instance?.GetRaceData().GetValueOrDefault(id)?.name ?? ""
        : told;

    static string MapName(string scene) => scene.Length == 0 ? "" : QelAtlasWindow.PrettyScene(scene);

    [Service]
    sealed class Boards : ListeningComponent
    {
        protected override void Listen(Wiring wiring) => wiring.Reply("qelPk.board", OnBoard);
    }
}
