namespace Selvane;

/// <summary>Something to be earned, and how far the player is.</summary>
public sealed class SelvaneAchievement
{
    public int id = -1;
    public string name = "", desc = "";
    public int value, max;
    /// <summary>It is earned.</summary>
    public bool active;
}

/// <summary>Knows the player's achievements, once it has asked for them.</summary>
[Service]
public sealed class SelvaneAchievements : SoleService<SelvaneAchievements>
{
    readonly PerCharacter<List<SelvaneAchievement>> known = new();

    /// <summary>In the server's order.</summary>
    public IReadOnlyList<SelvaneAchievement> achivments => known.Value;

    public void GetAchievementStatus() => NetworkAPI.SendRequest("sv.GET_ACHIEVEMENTS");

    protected override void Listen(Wiring wiring) => wiring.Reply("sv.ACHIEVEMENTS_UPDATE", handleAchievementUpdate);

    void handleAchievementUpdate(ReplyReader reply)
    {
        known.Value = [.. reply.NeedRows("num").Select(row => Read(reply, row))];
        Announce(EVENTS.ACHIEVEMENT_UPDATE);
    }

    static SelvaneAchievement Read(ReplyReader reply, int row) => new()
    {
        id = reply.Need<int>($"id{row}"),
        name = reply.Need<string>($"name{row}"),
        desc = reply.Need<string>($"desc{row}"),
        active = reply.Need<bool>($"active{row}"),
        value = reply.Need<int>($"value{row}"),
        max = reply.Need<int>($"max{row}"),
    };
}
