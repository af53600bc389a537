/*
 * Holds the map as the server reports it and answers lookups on it. A world reply clears the
 * tables and fills them anew, an assign reply replaces only the day's values and families, and a
 * nodes reply changes single states in place. Ruzize's plan is a second set of tables that
 * ClearWorld leaves alone, so it outlasts a change of map. Each handler raises its event last,
 * when the tables are complete.
 */
namespace Qel;

// The map that the player is in: its chambers and nodes, and what wakes where today.
public static partial class QelMineNet
{
    /// <summary>The distance from its landing point at which a chamber ends, in metres.</summary>
    const float ChamberRadius = 180;

    public static bool On { get; private set; }
    /// <summary>0 outside mining maps.</summary>
    public static int Instance { get; private set; }
    public static int Day { get; private set; }
    /// <summary>The chamber of today's lode.</summary>
    public static int Lode { get; private set; } = -1;
    /// <summary>The instance in which today's Bloom runs.</summary>
    public static int Bloom { get; private set; }
    public static long NextShiftMs { get; private set; }
    /// <summary>
    /// The moment of NextShiftMs on the clock of Now, for countdowns.
    /// </summary>
    public static double NextShiftAt { get; private set; }

    public static Dictionary<int, Chamber> Chambers { get; } = [];
    /// <summary>Today's family of each chamber.</summary>
    public static Dictionary<int, string> Assign { get; } = [];
    public static Dictionary<string, Family> Families { get; } = [];
    public static List<string> FamilyOrder { get; } = [];
    public static Dictionary<int, NodeDef> Nodes { get; } = [];
    public static Dictionary<int, NodeState> States { get; } = [];
    public static Dictionary<int, Pick> Picks { get; } = [];
    public static List<int> PickOrder { get; } = [];

    public static bool MapHasVeins { get; private set; }
    public static bool MapHasGather { get; private set; }
    public static bool InRuzize { get; private set; }
    public static bool InMiningMap => On && Instance > 0;

    /// <summary>The plan of Ruzize, known also while the player is elsewhere.</summary>
    public static Dictionary<int, Chamber> RuzizeChambers { get; } = [];
    public static Dictionary<int, string> RuzizeAssign { get; } = [];
    public static int RuzizeLode { get; private set; } = -1;

    public static NodeState? StateOf(int node) => States.GetValueOrDefault(node);
    /// <summary>
    /// False also for a node without a state, since null does not equal StLive.
    /// </summary>
    public static bool IsLive(int node) => StateOf(node)?.st == StLive;
    public static Family? FamilyOf(string? key) => key is null ? null : Families.GetValueOrDefault(key);
    public static string FamilyToday(int chamber) => Assign.GetValueOrDefault(chamber, "");
    public static string RuzizeFamilyToday(int chamber) => RuzizeAssign.GetValueOrDefault(chamber, "");

    /// <summary>Whether a node lies in the open field, or in the chamber that the player is in.</summary>
    public static bool InArea(NodeDef? d, int chamberHere) =>
        d is not null && (Chambers.GetValueOrDefault(d.chamber)?.kind == "field" || d.chamber == chamberHere);

    /// <summary>0 when none is near.</summary>
    public static int ChamberAt(Vector3 p)
    {
        // Starting at the squared radius rules out chambers too far away without a second test,
        // and squares spare the root. The limit is 32400: a chamber 100 metres off (10000) is
        // taken, one 200 metres off (40000) is not.
        var (nearest, least) = (0, ChamberRadius * ChamberRadius);
        foreach (var chamber in Chambers.Values)
            if ((chamber.land - p).Flat.SquaredLength is var squared && squared < least) (nearest, least) = (chamber.id, squared);
        return nearest;
    }

    /// <summary>
    /// Ends the session and the journey too, but tells neither the server nor the listeners;
    /// raising WorldChanged is left to the callers. Bloom, the shift and TravelReadyAt keep their
    /// values, so a travel cooldown survives a change of map.
    /// </summary>
    static void ClearWorld()
    {
        On = false;
        Instance = 0;
        Day = 0;
        Lode = -1;
        MapHasVeins = false;
        MapHasGather = false;
        InRuzize = false;
        Chambers.Clear();
        Assign.Clear();
        Families.Clear();
        FamilyOrder.Clear();
        Nodes.Clear();
        States.Clear();
        Picks.Clear();
        PickOrder.Clear();
        Current = null;
        PendingStartNode = 0;
        TravelEndAt = -1;
        TravelRoom = 0;
    }

    static void OnWorld(ChannelReply reply)
    {
        // The reply is a whole map, not a change. Without this the old map's nodes would stay, and
        // FamilyOrder and PickOrder, which are only appended to, would hold entries twice.
        ClearWorld();
        On = reply.Flag("on");
        Instance = reply.I("inst");
        Day = reply.I("day");
        Bloom = reply.I("bloom");
        if (reply.Has("lode")) Lode = reply.I("lode");
        if (reply.L("nextShift") is > 0 and var shift) SetShift(shift);
        ReadChambers(reply, "ch", Chambers);
        ReadAssignments(reply, "as", Assign);
        // Needs the chambers just read, and must be set before MirrorRuzize, which tests it.
        InRuzize = Instance > 0 && Chambers.Values.Any(static chamber => chamber.kind == "hollow");
        MirrorRuzize(reply);
        ReadFamilies(reply);
        if (Instance > 0)
        {
            ReadNodes(reply);
            ReadStates(reply);
        }
        ReadSettings(new(reply.S("cfg")));
        ReadPicks(reply);
        channel.Raise(WorldChanged);
    }

    static void OnAssign(ChannelReply reply)
    {
        Day = reply.I("day");
        Lode = reply.I("lode");
        if (reply.Has("bloom")) Bloom = reply.I("bloom");
        SetShift(reply.L("nextShift"));
        ReadAssignments(reply, "as", Assign);
        MirrorRuzize(reply);
        channel.Raise(WorldChanged);
    }

    static void OnNodes(ChannelReply reply)
    {
        // ReadStates does not run outside a mining map, and a reply that names no node raises
        // nothing.
        if (InMiningMap && ReadStates(reply) is { Count: > 0 } changed) channel.Raise(NodesChanged, changed);
    }

    static void SetShift(long ms)
    {
        NextShiftMs = ms;
        NextShiftAt = MomentOf(ms);
    }

    /// <summary>
    /// Takes the plan from the reply if it has "mas", keeping the known chambers when "mch" is
    /// absent. Otherwise it copies the present tables, but only in Ruzize or outside mining maps;
    /// in another mining map the older plan stands. Call it after Chambers and Assign are read.
    /// </summary>
    static void MirrorRuzize(ChannelReply reply)
    {
        if (reply.Has("mas"))
        {
            if (reply.Has("mch")) ReadChambers(reply, "mch", RuzizeChambers);
            ReadAssignments(reply, "mas", RuzizeAssign);
            RuzizeLode = reply.Has("mlode") ? reply.I("mlode") : -1;
        }
        else if (Instance <= 0 || InRuzize)
        {
            RuzizeChambers.Clear();
            RuzizeAssign.Clear();
            // The entries are copied into tables of their own, because ClearWorld empties Chambers
            // and Assign.
            foreach (var (id, chamber) in Chambers) RuzizeChambers[id] = chamber;
            foreach (var (id, family) in Assign) RuzizeAssign[id] = family;
            RuzizeLode = Lode;
        }
    }
}
