using Selvane;

namespace Qel;

// What the ledger reads: the player, and the three services of the titles.
public sealed partial class QelLedgerWindow
{
    public interface ISource
    {
        bool WorldReady { get; }
        string PlayerName { get; }
        int Level { get; }
        string GuildName { get; }
        /// <summary>The name of the title that is worn; empty for none.</summary>
        string WornTitle { get; }
        bool ServiceReady { get; }
        IReadOnlyList<SelvaneAchievement> Achievements { get; }
        void Request();
        /// <summary>0 takes the title off.</summary>
        void Wear(int id);
        /// <summary>−1 when it is not known.</summary>
        int God { get; }
    }

    /// <summary><c>For</c> is asked only while <c>Known</c> holds, and so with the other two.</summary>
    public interface ITitleQuestSource
    {
        bool Known { get; }
        Offer? For(int achievementId);
        void Begin(int achievementId);
    }

    public interface IConquerorSource
    {
        bool Known { get; }
        Prize? For(int achievementId);
    }

    public interface IRewardSource
    {
        bool Known { get; }
        IReadOnlyList<Reward>? For(int achievementId);
    }

    public static ISource Src { get; set; } = new SelvaneSource();

    public static ITitleQuestSource QuestSource { get; set; } = new Dark();
    public static IConquerorSource ConquerorSource { get; set; } = new Dark();
    public static IRewardSource RewardSource { get; set; } = new Dark();

    public static bool QuestSourceIsDark => QuestSource is Dark;
    public static bool ConquerorSourceIsDark => ConquerorSource is Dark;
    public static bool RewardSourceIsDark => RewardSource is Dark;

    sealed class SelvaneSource : ISource
    {
        public bool WorldReady => IsWorldReady;
        public string PlayerName => QelSafeClient.Player?.Name ?? "";
        public int Level => QelSafeClient.Stat(QelSafeClient.Player, "level");
        public string GuildName => SelvaneGuild.Instance?.GuildName ?? "";
        public string WornTitle => Property("title").Is(out string? title) ? title : "";
        public bool ServiceReady => SelvaneAchievements.Instance is not null;
        public IReadOnlyList<SelvaneAchievement> Achievements => SelvaneAchievements.Instance?.achivments ?? [];
        public int God => Property("faction").Is(out int god) ? god : Property("faction").Is(out long wide) ? (int)wide : -1;

        public void Request() => SelvaneAchievements.Instance?.GetAchievementStatus();

        public void Wear(int id) => NetworkAPI.SendRequest("sv.SET_ACHIEVEMENTS_TITLE", new() { ["id"] = id });

        static EncodedValue Property(string name) =>
            QelSafeClient.Player is { } player && player.PropertyExists(name) ? player.GetProperty(name) : default;
    }

    /// <summary>The source in a slot that no service has filled: it knows nothing.</summary>
    sealed class Dark : ITitleQuestSource, IConquerorSource, IRewardSource
    {
        public bool Known => false;

        public void Begin(int achievementId) { }

        Offer? ITitleQuestSource.For(int achievementId) => null;
        Prize? IConquerorSource.For(int achievementId) => null;
        IReadOnlyList<Reward>? IRewardSource.For(int achievementId) => null;
    }
}
