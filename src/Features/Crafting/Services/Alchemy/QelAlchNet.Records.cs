namespace Qel;

public static partial class QelAlchNet
{
    public const int StBrewing = 0, StDone = 1, StFailed = 2;

    public sealed class Plant
    {
        public string key = "", name = "", kind = "herb", tint = "", role = "", note = "";
        public int freshTid, sacredTid, essenceTid, rareTid;
        /// <summary>The names of the maps where it grows, and of those where it is the main plant.</summary>
        public string[] maps = [], mainIn = [];
    }

    public sealed class Family
    {
        public string key = "", name = "", blurb = "";
    }

    /// <summary>One form of a plant, or with a <see cref="tid"/> any item.</summary>
    public sealed class Ing
    {
        public string kind = "", key = "";
        public int tid, n;
    }

    /// <summary>One of the things that a recipe can be brewed into.</summary>
    public sealed class Choice
    {
        public int tid;
        public string name = "";
    }

    public sealed class Recipe
    {
        public string id = "", family = "", name = "", does = "", capPeriod = "none";
        public int outTid, qty = 1, rank = 1, successPct = 100, brewMin = 1;
        /// <summary>The number of times that it may be brewed in one <see cref="capPeriod"/>.</summary>
        public int capN;
        public long fee;
        public List<Choice> choices = [];
        public List<Ing> ings = [];

        public bool Capped => capN >= 1 && capPeriod != "none";
    }

    public sealed class Brew
    {
        /// <summary>From 1.</summary>
        public int slot;
        public int outTid, qty, state;
        public string recipe = "";
        /// <summary>In Unix milliseconds, by the server's clock.</summary>
        public long startMs, endMs;
        /// <summary>The same on the unscaled frame clock.</summary>
        public double startAt, endAt;
    }

    public sealed class Result
    {
        public string what = "", recipe = "", plant = "";
        public int slot, times, tid, xp;
        public long fee, endMs, now;
        public bool mailed;
        public List<(int tid, int count)> items = [];
    }
}
