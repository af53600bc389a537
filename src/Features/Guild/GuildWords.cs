using Selvane;

namespace Qel;

/// <summary>How the windows of guilds spell things.</summary>
static class GuildWords
{
    public const string Dot = "  ·  ";

    /// <summary>Of what others have written, where it wraps.</summary>
    public const int LongestText = 300;

    public static string N(long amount) => QelNum.N(amount);

    public static string Upper(string text) => text.ToUpperInvariant();

    public static string LevelText(int level) => QelLevel.IsRidez(level) ? QelLevel.Text(level, upper: true) : $"{level}";

    public static string Joined(params string?[] facts) => InWords.Joined(Dot, facts);

    public static string NameOf(SelvaneGuildMember member) => member.name.Length > 0 ? member.name : "(unnamed)";

    public static bool IsPending(QelMyApplication petition) => petition.status == 0;
}
