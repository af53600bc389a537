using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>Names and levels as both pages of the fellowship write them.</summary>
static class FellowWords
{
    public const string Dot = "  ·  ", WideDot = "   ·   ";

    public static string NameOf(string name) => name.Length > 0 ? name : "(unnamed)";
    public static string LevelText(int level) => level > 0 ? QelLevel.Text(level, upper: true) : "";

    /// <summary>Live where it is known, else as of the last ranked fight.</summary>
    public static int LevelOf(Friend friend, RankingBoards boards) =>
        SelvaneSource.LiveLevel(friend) is > 0 and var level ? level : boards.Ranked(friend.Name)?.Level ?? 0;
}
