/*
 * Keeps what the server reports of the character and sends the requests that concern it. The
 * requests change nothing here: a new choice of pickaxe, for example, shows in PrefPick only after
 * the next me reply. OnMe and OnMissions replace their lists whole, while OnResult updates Mined
 * and the wear in between. ActivePick joins Owned with Picks and PickOrder, which come with the
 * world reply, so it gives null until both are known.
 */
namespace Qel;

// What belongs to the character: pickaxes, the warden's trial, missions, and the refinery.
public static partial class QelMineNet
{
    public static bool MeKnown { get; private set; }
    /// <summary>By the pickaxe's item.</summary>
    public static Dictionary<int, Own> Owned { get; } = [];
    /// <summary>The pickaxe that the player has chosen; 0 for none.</summary>
    public static int PrefPick { get; private set; }
    public static bool ServerAuto { get; private set; }
    /// <summary>0 before the first pickaxe, 1 while the trial's veins are mined, 2 after it.</summary>
    public static int Trial { get; private set; }
    public static long Mined { get; private set; }
    public static int Shards { get; private set; }

    public static List<Mission> Missions { get; } = [];
    public static bool MissionsOn { get; private set; }
    public static double MissionsNextDayAt { get; private set; }
    public static double MissionsNextWeekAt { get; private set; }
    public static int ClaimableMissions => Missions.Count(static mission => mission.Claimable);

    /// <summary>The chosen one while it is usable; else the usable one of the highest tier, and of those the fastest.</summary>
    public static Pick? ActivePick()
    {
        if (UsablePick(PrefPick) is { } chosen) return chosen;
        Pick? best = null;
        foreach (var tid in PickOrder)
        {
            if (UsablePick(tid) is not { } pick) continue;
            // Strict comparisons let the earlier in PickOrder win a full tie. Of tier 2 at 3000
            // ms, tier 3 at 4000 and tier 3 at 3500, the last is chosen.
            if (best is null || pick.tier > best.tier || pick.tier == best.tier && pick.mineMs < best.mineMs) best = pick;
        }
        return best;
    }

    public static bool OwnsAnyPick() => Owned.Values.Any(static own => own.count >= 1);

    public static void AskMe() => Send("me");
    public static void ChoosePick(int tid) => Send("pick", new() { ["tid"] = tid });
    /// <summary>Claims the trial's present step.</summary>
    public static void Trial_() => Send("trial");
    public static void Rebuy() => Send("rebuy");
    public static void Repair() => Send("repair");
    public static void Refine(string fam, int tier, int times) => Send("refine", new() { ["fam"] = fam, ["tier"] = tier, ["times"] = times });
    public static void AskMissions() => Send("missions");
    public static void Claim(int missionId) => Send("claim", new() { ["id"] = missionId });

    /// <summary>
    /// Wear counts upwards against the limit of the kind, not that in Own: with a wearMax of 50, a
    /// wear of 49 is usable and 50 is not.
    /// </summary>
    static Pick? UsablePick(int tid) =>
        Picks.TryGetValue(tid, out var pick) && Owned.TryGetValue(tid, out var own)
        && own.count >= 1 && (pick.wearMax < 1 || own.wear < pick.wearMax) ? pick : null;

    /// <summary>
    /// Also resets TravelReadyAt and AutoNode, which ClearWorld leaves because they outlast a map.
    /// It raises no event.
    /// </summary>
    static void ClearMe()
    {
        Owned.Clear();
        Missions.Clear();
        MeKnown = false;
        PrefPick = 0;
        ServerAuto = false;
        Trial = 0;
        Mined = 0;
        Shards = 0;
        MissionsOn = false;
        TravelReadyAt = 0;
        AutoNode = 0;
    }

    static void OnMe(ChannelReply reply)
    {
        // A kind that the reply does not name is no longer owned. The Own objects are made anew,
        // so one held from before goes stale.
        Owned.Clear();
        foreach (var row in reply.Rows("own", fields: 4))
            Owned[row.Int(0)] = new() { count = row.Int(1), wear = row.Int(2), wearMax = row.Int(3) };
        PrefPick = reply.I("pref");
        ServerAuto = reply.Flag("auto");
        Trial = reply.I("trial");
        Mined = reply.L("mined");
        Shards = reply.I("shards");
        // Tells a character without pickaxes from one not yet reported, as Owned is empty for
        // both.
        MeKnown = true;
        channel.Raise(MeChanged);
    }

    static void OnMissions(ChannelReply reply)
    {
        // The query is lazy: the rows are turned into missions only inside AddRange, after the
        // list is cleared.
        var missions = reply.Rows("rows", fields: 11).Select(static row => new Mission
        {
            id = row.Int(0), sort = row.Int(1), kind = row[2], target = row.Int(3), progress = row.Int(4), claimed = row.Flag(5),
            repeat = row[6], verida = row.Int(7), reward = row[8], name = row[9], text = row[10],
        });
        Missions.Clear();
        // Ordered by sort, then by id: (1, 9) comes before (2, 3).
        Missions.AddRange(missions.OrderBy(static mission => (mission.sort, mission.id)));
        MissionsOn = reply.Flag("on");
        MissionsNextDayAt = MomentOf(reply.L("nextDay"));
        MissionsNextWeekAt = MomentOf(reply.L("nextWeek"));
        channel.Raise(MissionsChanged);
    }

    static void OnRefined(ChannelReply reply) => channel.Raise(Refined, reply.S("fam"), reply.I("tier"), reply.I("times"));
}
