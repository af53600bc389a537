namespace Realm;

// The season as an event of the web site's programme.
public sealed partial class BattlePass
{
    readonly Happening season;

    /// <summary>Null where there is no season, or the programme is silent about it.</summary>
    internal Happening? Announced => IsInhabited && !Now.IsUnannounced ? season : null;

    /// <summary>Adds the track and the tasks that the replies to players speak of too.</summary>
    internal void Describe(Dictionary<string, object?> page)
    {
        page["ends"] = Clock.StartOf(End);
        page["rewards"] = gifts.Append(track[^1].Free).OfType<Good>().Select(static good => good.ForSite);
        page["track"] = track.Select(static (step, place) => new { level = place + 1, free = step.Free?.ForSite, paid = step.Paid?.ForSite });
        page["missions"] = missions.Select(static mission =>
            new { label = mission.Title, points = mission.Points, kind = mission.Kind, target = mission.Target });
    }
}
