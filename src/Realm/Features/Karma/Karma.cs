namespace Realm;

/// <summary>Who has chosen to fight other players, and what marks they carry for it.</summary>
[Feature]
public sealed class Karma(World world) : Feature(world)
{
    const int Innocent = 0, Purple = 1, Red = 2, Locked = 3;
    const int LockedFrom = 1800, PointsClearedInAMinute = 10;

    static int PointsOf(Player player) => player.Properties.Find<int>("karmaPoints");

    static int StateOf(int points) => points switch { >= LockedFrom => Locked, > 0 => Red, _ => Innocent };

    [On]
    void Greet(Entered entered) =>
        entered.Player.Set(new() { ["qelPkWorld"] = Data.Texts("scenes").Contains(entered.Player.Instance.Map.Scene), ["qelPkOn"] = false });

    [Request("sv.QEL_PK", "verb", "mode")]
    void SetMode(Player player, Properties request)
    {
        var on = request.Need<string>("data") == "on";
        if (on && Objection(player) is { } reason) player.Tell("qelPk.refused", new() { ["reason"] = reason });
        else player.Set("qelPkOn", on);
    }

    string? Objection(Player player) =>
        !player.Properties.Find<bool>("qelPkWorld") ? "SAFE_ZONE"
        : player.Level < Data.Int("least level") ? "LEVEL"
        : PointsOf(player) >= LockedFrom ? "KARMA_LOCK"
        : null;

    /// <summary>So much karma, and the rules that go with it wherever the player stands.</summary>
    [Practice("karma")]
    static void SetKarma(Player player, int points = 0) => player.Set(new()
    {
        ["qelPkWorld"] = true, ["karmaPoints"] = points, ["qelPkState"] = StateOf(points),
        ["qelKarmaClear"] = points > 0 ? points / PointsClearedInAMinute : -1,
    });

    /// <summary>The mark of one who has struck an innocent.</summary>
    [Practice("purple")]
    void MarkPurple(Player player, int seconds = 180)
    {
        var end = new DateTimeOffset(Clock.Calendar.AddSeconds(seconds), TimeSpan.Zero).ToUnixTimeMilliseconds();
        player.Set(new() { ["qelPkWorld"] = true, ["qelPkState"] = Purple, ["qelPurpleEnd"] = end });
        player.After(seconds, () => player.Set("qelPkState", StateOf(PointsOf(player))));
    }
}
