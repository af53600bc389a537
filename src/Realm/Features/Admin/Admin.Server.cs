using System.Globalization;

namespace Realm;

/// <summary>An administrator wants the standings of the fights between players emptied.</summary>
public sealed record PvpRankingReset;

// What concerns the whole realm, and is for its administrators alone.
public sealed partial class Admin
{
    const int Administrator = 5;
    /// <summary>In seconds.</summary>
    const int LongestCountdown = 24 * 60 * 60;
    const int MostReminders = 20;

    /// <summary>The reminders and the end of the shutdown that is under way.</summary>
    readonly List<Alarm> countdown = [];

    [Request("server.Reload", Admin = Administrator)]
    void Reload(Player administrator)
    {
        try
        {
            World.ReloadDefinitions();
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException)
        {
            // The client holds back bags and purse until it has been given definitions, so it gets the old ones.
            administrator.Tell("sv.reloaded", new() { ["failed"] = true });
            throw new Refusal($"The definitions stay as they were: {fault.Message}");
        }
    }

    /// <summary>Everybody is sent away, but the realm lives on: to it, every shutdown is a restart. A later order replaces an earlier one.</summary>
    [Request("server.Shutdown", Admin = Administrator)]
    void ShutDown(Player administrator, Properties order)
    {
        var seconds = order.Need<int>("time");
        if (seconds is < 0 or > LongestCountdown) throw new Refusal($"A countdown has 0 to {LongestCountdown} seconds.");
        var verb = order.Find<bool>("restart") ? "restarts" : "shuts down";
        void Announce(string line) => World.Get<Chat>().Announce(administrator, line);
        string Warning(int left) => $"The realm {verb} in {left} s.";

        Announce($"{Warning(seconds)} {order.Find<string>("message")}".TrimEnd());
        countdown.ForEach(static alarm => alarm.Cancel());
        countdown.Clear();
        foreach (var left in Reminders(order.Find<string>("schedule") ?? "", seconds))
            countdown.Add(World.After(seconds - left, () => Announce(Warning(left))));
        countdown.Add(World.After(seconds, SendEverybodyAway));
    }

    [Request("sv.RESET_PVP_RANKING", Admin = Administrator)]
    void ResetRanking(Player administrator)
    {
        World.Raise(new PvpRankingReset());
        administrator.Inform("The PvP ranking is empty.");
    }

    /// <summary>A schedule lists how many seconds before the end players are reminded: "60,30,10".</summary>
    static IEnumerable<int> Reminders(string schedule, int seconds) => schedule.Split(',')
        .Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out var left) ? left : 0)
        .Where(left => left > 0 && left < seconds)
        .Distinct()
        .Take(MostReminders);

    void SendEverybodyAway()
    {
        foreach (var player in World.Players.OfType<RemotePlayer>().ToArray()) player.LogOut();
    }
}
