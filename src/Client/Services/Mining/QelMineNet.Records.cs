namespace Qel;

public static partial class QelMineNet
{
    public const int StDark = 0, StLive = 1, StBusy = 2;
    public const int VarNormal = 0, VarRich = 1, VarConfluence = 2, VarSacred = 3;

    /// <summary>A hollow or the camp of Ruzize, or the one "field" of an open map.</summary>
    public sealed class Chamber
    {
        public int id, row, col;
        public string kind = "hollow", name = "";
        /// <summary>Where a traveller arrives.</summary>
        public Vector3 land;
        /// <summary>Where its vein stone stands; zero for none.</summary>
        public Vector3 stone;

        public bool IsCamp => kind == "camp";
    }

    /// <summary>A crystal in its four grades, a herb (fresh, sacred, essence) or a fruit (fresh, golden).</summary>
    public sealed class Family
    {
        public string key = "", name = "", tint = "", kind = "crystal";
        /// <summary>1 to 6.</summary>
        public int palette = 1;
        public int[] tids = new int[4];

        public int Rough => tids[0];
        public bool IsCrystal => kind == "crystal";
    }

    public sealed class NodeDef
    {
        public int id, chamber, yaw;
        /// <summary>1 to 6.</summary>
        public int shape = 1;
        public float scale = 1;
        public Vector3 pos;
        public string kind = "vein";
        /// <summary>The family of a herb or a tree whose state does not name one.</summary>
        public string fam = "";

        public bool IsShard => kind == "shard";
        public bool IsSampler => kind == "sampler";
        public bool IsHerb => kind == "herb";
        public bool IsTree => kind == "tree";
        public bool IsGather => IsHerb || IsTree;
        public bool IsVein => !IsGather && !IsShard && !IsSampler;
    }

    /// <summary>Changed in place, so it stays its node's for as long as the map does.</summary>
    public sealed class NodeState
    {
        public int st, var;
        public string fam = "";
        /// <summary>The other family of a confluence.</summary>
        public string fam2 = "";
    }

    /// <summary>A kind of pickaxe.</summary>
    public sealed class Pick
    {
        public int tid, tier, mineMs, luckPct;
        /// <summary>The weights of a yield of one, two and three.</summary>
        public int w1, w2, w3;
        /// <summary>Below 1 it never wears out.</summary>
        public int wearMax;
        public string name = "";
    }

    /// <summary>The player's pickaxes of one kind.</summary>
    public sealed class Own
    {
        public int count, wear, wearMax;
    }

    public sealed class Mission
    {
        public int id, sort, target, progress, verida;
        public bool claimed;
        public string kind = "", repeat = "once", reward = "", name = "", text = "";

        public bool Claimable => !claimed && progress >= target;

        public List<(int tid, int count)> Items() => [.. TextList.Items(reward, '+').Where(static item => item is { tid: > 0, count: > 0 })];
    }

    /// <summary>The work on one node, from the server's go-ahead to its end.</summary>
    public sealed class Session
    {
        public int node, pick, strikes;
        public bool auto;
        public float durS;
        public double endAt;
        /// <summary>When each glint opens; −1 for one that is struck or past.</summary>
        public double[] glintAt = [];

        public double StartAt => endAt - durS;
        public float Progress => durS <= 0 ? 1 : (float)Math.Clamp(1 - (endAt - Now) / durS, 0, 1);
        public float Left => (float)Math.Max(0, endAt - Now);
    }

    public sealed class Result
    {
        public int node, wear, wearMax, strikes, var;
        /// <summary>Which of the items is a rare find; 0 for none.</summary>
        public int rare;
        public bool mailed, broke, auto;
        /// <summary>The server cannot tell whether the yield has arrived.</summary>
        public bool unknown;
        public string fam = "", kind = "vein";
        public List<(int tid, int count)> items = [];
    }
}
