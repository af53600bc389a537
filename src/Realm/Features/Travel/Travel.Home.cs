namespace Realm;

// The ways back that cost nothing: out of a corner, and home from afar.
public sealed partial class Travel
{
    const float RecallSeconds = 20;
    /// <summary>A step of so many metres breaks a recall off.</summary>
    const float Stillness = 0.5f;
    const string RecallEffect = "Ondara/Status/PFX_Recall";

    readonly Dictionary<Player, (Alarm Timer, Place From, long Beam)> recalls = [];

    /// <summary>Takes the player to the gate of the first map, if they stand still and stay unhurt for a while.</summary>
    [Practice("recall")]
    public void Recall(Player player)
    {
        if (recalls.ContainsKey(player) || Combat.IsDead(player)) return;
        player.Tell("sv.QEL_RECALL", new() { ["state"] = "start", ["seconds"] = RecallSeconds });
        var beam = World.NextId();
        player.Show(RecallEffect, beam, new() { ["length"] = RecallSeconds });
        recalls[player] = (player.After(RecallSeconds, () => Arrive(player)), player.Place, beam);
    }

    /// <param name="reason">"moved", "hit", "dead" or "left".</param>
    public void BreakRecall(Player player, string reason)
    {
        if (!recalls.Remove(player, out var recall)) return;
        recall.Timer.Cancel();
        player.Show(RecallEffect, recall.Beam, new() { ["cancel"] = true });
        player.Tell("sv.QEL_RECALL", new() { ["state"] = "cancel", ["reason"] = reason });
    }

    [Command("/stuck")]
    void Unstick(Player player)
    {
        var mine = player.State<Travels>();
        if (player.Instance.Map.Sheet.Flag("battlefield")) throw new Refusal("You cannot do that on a battlefield.");
        if (Clock.Calendar < mine.StuckUntil) throw new Refusal("You can do that only once a minute.");
        mine.StuckUntil = Clock.Calendar.AddMinutes(1);
        World.TakeTo(player, player.Instance);
    }

    void Arrive(Player player)
    {
        recalls.Remove(player);
        player.Tell("sv.QEL_RECALL", new() { ["state"] = "done" });
        World.TakeTo(player, World.Home);
    }

    [On]
    void Stir(Moved step)
    {
        if (recalls.TryGetValue(step.Player, out var recall) && (step.Player.Place - recall.From).Length > Stillness)
            BreakRecall(step.Player, "moved");
    }

    [On]
    void Flinch(Wounded blow)
    {
        if (blow.Thing is Player player) BreakRecall(player, "hit");
    }

    [On] void Fall(Died death) => BreakRecall(death.Player, "dead");
    [On] void Move(Entered entry) => BreakRecall(entry.Player, "left");
    [On] void Forget(Left leaving) => recalls.Remove(leaving.Player);
}
