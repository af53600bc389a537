namespace Qel;

// What the window shows of a season.
public sealed partial class QelBattlePassWindow
{
    public sealed class Season
    {
        public string title = "";
        public int level, levels, waiting;
        /// <summary>Within the level; a level that takes less than 1 is the last.</summary>
        public long points, pointsPerLevel;
        public long endsAtMs;
        public bool empowered;
        /// <summary>From level 1 on.</summary>
        public readonly List<Level> track = [];
        public Reward? prize;
    }

    public sealed class Level(int level)
    {
        public readonly int level = level;
        public Reward? free, empowered;
    }

    /// <summary>An item, else an amount of a currency.</summary>
    public sealed class Reward
    {
        public int item, cur;
        public string name = "";
        public long count;
        public bool claimed;
        /// <summary>It can be taken now.</summary>
        public bool ready;
    }
}
