namespace Qel;

// The server's settings. These values hold until it names its own.
public static partial class QelMineNet
{
    /// <summary>A node can be worked from <see cref="Reach"/> + <see cref="Slack"/> metres.</summary>
    public static float Reach { get; private set; } = 3.2f;
    public static float Slack { get; private set; } = 1.8f;
    public static int StrikeWindowMs { get; private set; } = 1200;
    public static bool Strikes { get; private set; } = true;
    public static int ShardMs { get; private set; } = 4000;
    public static int HerbMs { get; private set; } = 3000;
    public static int TreeMs { get; private set; } = 5000;
    public static bool GatherOn { get; private set; } = true;

    /// <summary>Within <see cref="StoneRadius"/> of a vein stone; anywhere else it takes <see cref="TravelFarCastMs"/>.</summary>
    public static int TravelCastMs { get; private set; } = 3000;
    public static int TravelFarCastMs { get; private set; } = 8000;
    public static int TravelCdMs { get; private set; } = 8000;
    public static float StoneRadius { get; private set; } = 8;
    public static bool Anywhere { get; private set; }

    public static Vector3 WardenPos { get; private set; } = new(996.6f, 14.64f, 232.2f);
    /// <summary>The trial begins with picking shards; otherwise the warden gives the first pickaxe freely.</summary>
    public static bool TrialShards { get; private set; } = true;
    public static int ShardTid { get; private set; } = 508430;
    public static int ShardNeed { get; private set; } = 5;
    public static int TrialMines { get; private set; } = 3;
    public static int RepairPerWear { get; private set; } = 50;
    public static int RepickCost { get; private set; } = 30000;

    /// <summary>The list has grown over time, and older servers send the shorter forms.</summary>
    static void ReadSettings(TextRow cfg)
    {
        if (cfg.Count >= 16)
        {
            Reach = cfg.Float(0);
            Slack = cfg.Float(1);
            TravelCastMs = cfg.Int(2);
            TravelCdMs = cfg.Int(3);
            StrikeWindowMs = cfg.Int(4);
            ShardMs = cfg.Int(5);
            Strikes = cfg.Flag(6);
            WardenPos = cfg.Point(7);
            ShardTid = cfg.Int(11);
            ShardNeed = cfg.Int(12);
            TrialMines = cfg.Int(13);
            RepairPerWear = cfg.Int(14);
            RepickCost = cfg.Int(15);
        }
        if (cfg.Count >= 18) (TravelFarCastMs, StoneRadius) = (cfg.Int(16), cfg.Float(17));
        (TrialShards, Anywhere) = cfg.Count >= 20 ? (cfg.Flag(18), cfg.Flag(19)) : (true, false);
        if (cfg.Count >= 23)
        {
            HerbMs = cfg.Int(20);
            TreeMs = cfg.Int(21);
            GatherOn = cfg.Flag(22);
        }
    }
}
