/*
 * Runs the work of one player on one node, from the request to start until it finishes, is
 * cancelled or is broken off. Start checks the player and the node, enters a Work in the shared
 * dictionary and marks the node busy; Announce sets the alarm that calls Finish. A strike in time
 * brings that alarm forward. A cancel, a blow, a step too far or leaving the realm ends in Stop,
 * which frees the node without a yield. A player has at most one Work, and journeys are watched
 * and broken off beside it.
 */
namespace Realm;

// Working a node: from the start over the strikes to whatever ends it.
public sealed partial class Mining
{
    /// <summary>In metres. Clients keep to the sum of the first two; the realm hears of a step a moment after it was taken.</summary>
    const float Reach = 3.2f, Slack = 1.8f, Leeway = 2;
    /// <summary>
    /// LatenessMs widens the window at both ends, so a strike counts from 300 ms before a glint
    /// opens until 1500 ms after.
    /// </summary>
    const int StrikeWindowMs = 1200, LatenessMs = 300;
    /// <summary>Where the glints open, and what a strike saves, as shares of the work's time.</summary>
    const float FirstGlint = 0.3125f, SecondGlint = 0.6875f, SavedByAStrike = 0.125f;
    /// <summary>In seconds. A client that is struck gives up by itself and says why, unless the realm's word comes first.</summary>
    const float AfterABlow = 0.5f;

    /// <summary>
    /// The pickaxe is null for whatever is not a vein. Duration stays as it was at the start, while
    /// EndsAt moves with the strikes.
    /// </summary>
    sealed class Work(Node node, Pickaxe? pickaxe, bool isAuto, int duration)
    {
        public Node Node => node;
        public Pickaxe? Pickaxe => pickaxe;
        public bool IsAuto => isAuto;
        public int Duration => duration;
        public long EndsAt { get; set; }
        /// <summary>When each opens; null once it is struck.</summary>
        public long?[] Glints { get; init; } = [];
        public int Strikes { get; set; }
        public Alarm? End { get; set; }
    }

    /// <summary>
    /// Holds running work only. Whoever removes an entry must also settle the node's status and
    /// empty the "qelMine" property, as Stop and Finish do.
    /// </summary>
    readonly Dictionary<Player, Work> works = [];

    [Request(Subtype, "verb", "start")]
    void Start(Player player, Properties request)
    {
        NeedOpen();
        var id = request.Need<int>("node");
        // Comes before the node is looked at, so that starting again on one's own node does not
        // find it busy. The earlier work stays ended even if a check below refuses the new one.
        Stop(player, "busy");
        var node = GroundOf(player)?.Nodes.Find(node => node.Id == id);
        // The pattern also fails on null, so a map without ground and an unknown id get the same
        // answer as a dark node.
        if (node is not { Status: not NodeStatus.Dark }) throw No("gone", "There is nothing left here.");
        if (node.Status == NodeStatus.Busy) throw No("busy", "Somebody else is working here.");
        if (Combat.Apart(node.Place, player.Place) > Reach + Slack) throw No("far", "You are too far away.");
        NeedFreeHands(player);
        if (node.Kind == "shard" && !NeedsShards(player)) throw No("trial", "The Warden needs no more shards from you.");
        var pickaxe = node.IsVein ? NeedPickaxe(player) : null;
        var isAuto = request.Find<int>("auto") == 1;
        var duration = pickaxe?.Milliseconds ?? MsFor(node.Kind);
        var work = works[player] = new(node, pickaxe, isAuto, duration)
        {
            EndsAt = Clock.Now + duration,
            Glints = node.IsVein && !isAuto ? [Clock.Now + (long)(duration * FirstGlint), Clock.Now + (long)(duration * SecondGlint)] : [],
        };
        node.Status = NodeStatus.Busy;
        Announce(player, work);
        node.Ground.Show(node);
        // Tells the end as calendar time, whereas Announce sends the time that is left.
        player.Set("qelMine", TextRows.Row(node.Id, pickaxe?.Item ?? 0, TextRows.UnixMs(Clock.Calendar) + duration));
    }

    void NeedFreeHands(Player player)
    {
        if (Combat.IsDead(player)) throw No("dead", "The dead do no work.");
        if (journeys.ContainsKey(player)) throw No("travel", "You are attuning to the veins.");
        if (player.Properties.Find<string>("mount") is { Length: > 0 }) throw No("mounted", "Dismount first.");
    }

    [Request(Subtype, "verb", "strike")]
    void Strike(Player player, Properties request)
    {
        var (node, glint) = (request.Need<int>("node"), request.Need<int>("i"));
        if (!works.TryGetValue(player, out var work) || work.Node.Id != node) return;
        // An index out of range and a glint already struck both give null, and null fits no range,
        // so they are dropped here. With a duration of 8000 the first glint opens at 2500 and can
        // be struck from 2200 to 4000.
        if (Clock.Now - work.Glints.ElementAtOrDefault(glint) is not (>= -LatenessMs and <= StrikeWindowMs + LatenessMs)) return;
        work.Glints[glint] = null;
        work.Strikes++;
        // Each strike saves an eighth of the full duration: 8000 ends at 7000 after one and at
        // 6000 after two. If the second lands at 6900, the end becomes 6900 and not a moment in
        // the past.
        work.EndsAt = Math.Max(Clock.Now, work.EndsAt - (long)(work.Duration * SavedByAStrike));
        Announce(player, work);
    }

    /// <summary>Sets the end, and tells it.</summary>
    void Announce(Player player, Work work)
    {
        // The old alarm must go first, or the work would finish twice.
        work.End?.Cancel();
        work.End = player.After((work.EndsAt - Clock.Now) / 1000.0, () => Finish(player, work));
        // Times go out as what is left from now. A glint that was struck or has already opened is
        // sent as -1.
        player.Tell("qelMine.begin", new()
        {
            ["node"] = work.Node.Id, ["left"] = work.EndsAt - Clock.Now, ["dur"] = (long)work.Duration, ["pick"] = work.Pickaxe?.Item ?? 0,
            ["auto"] = Flag(work.IsAuto), ["strikes"] = work.Strikes,
            ["glints"] = string.Join(',', work.Glints.Select(opens => opens >= Clock.Now ? opens - Clock.Now : -1)),
        });
    }

    [Request(Subtype, "verb", "cancel")]
    void Cancel(Player player) => Stop(player, "cancel");

    void Stop(Player player, string reason)
    {
        // Does nothing for a player without work, so callers need not ask first.
        if (!works.Remove(player, out var work)) return;
        work.End?.Cancel();
        work.Node.Status = NodeStatus.Live;
        player.Tell("qelMine.stop", new() { ["node"] = work.Node.Id, ["reason"] = reason });
        work.Node.Ground.Show(work.Node);
        player.Set("qelMine", "");
    }

    [On]
    void BreakOff(Wounded wounded)
    {
        if (wounded.Thing is not Player player) return;
        if (works.TryGetValue(player, out var work))
        {
            work.End?.Cancel();
            // Without glints no strike can count. One that did would call Announce, which would
            // replace the alarm below with one that finishes the work.
            Array.Clear(work.Glints);
            // A cancel from the client that arrives earlier goes through Stop, which calls this
            // alarm off.
            work.End = player.After(AfterABlow, () => Cancel(player));
        }
        if (journeys.TryGetValue(player, out var journey))
        {
            journey.End.Cancel();
            journeys[player] = journey with { End = player.After(AfterABlow, () => CancelJourney(player)) };
        }
    }

    /// <summary>However a player gets away, on foot or by a gate, the node is free again.</summary>
    [On]
    void Watch(Tick _)
    {
        if (works.Count + journeys.Count == 0) return;
        // Cancel removes entries, so the loop runs over a copy. Work may start within 5 m and
        // lasts until the player is more than 7 m away or on another map.
        foreach (var (player, work) in works.ToArray())
            if (player.Instance != work.Node.Ground.Instance || Combat.Apart(work.Node.Place, player.Place) > Reach + Slack + Leeway) Cancel(player);
        foreach (var (player, journey) in journeys.ToArray())
            if (player.Instance != ruzize?.Instance || Combat.Apart(journey.From, player.Place) > Leeway) CancelJourney(player);
    }

    [On]
    void LetGo(Left left)
    {
        Cancel(left.Player);
        journeys.Remove(left.Player);
        omens.Remove(left.Player);
    }
}
