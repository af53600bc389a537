using Selvane;

namespace Qel;

/// <summary>The guild's weekly dungeon. Its times are those of the moment in which the reply came.</summary>
public sealed class QelDungeonState
{
    public const int MostInside = 16;
    const int MostLaunchRanks = 8;
    const string Locked = "LOCKED";

    /// <summary>Whether the server has told of it during this stay.</summary>
    public bool valid;
    /// <summary>"LOCKED", "IDLE", "RUNNING" or "CLEARED".</summary>
    public string state = Locked;
    public bool weeklyUsed, hardUnlocked;
    public string difficulty = "MEDIUM";
    public long resetInSec, elapsedSec;
    /// <summary>On <see cref="Clock.UnscaledTime"/>, for counting on from there.</summary>
    public double receivedAt;
    public readonly List<long> inOids = [];
    /// <summary>The levels of the ranks that may launch it.</summary>
    public readonly List<int> launchRanks = [];

    /// <summary>Whether the last reply told how the run goes. Without it, what follows is older than the rest.</summary>
    public bool hasProgress;
    public int trashTotal, trashKilled, trashRemaining;
    /// <summary>"LOCKED", "ACTIVE" or "DEFEATED".</summary>
    public string bossState = Locked;
    public long timeRemainingSec;
    public string runState = "";

    internal void Read(ReplyReader reply)
    {
        valid = true;
        receivedAt = Clock.UnscaledTime;
        state = TextOr(reply, "state", Locked);
        difficulty = TextOr(reply, "difficulty", "MEDIUM");
        weeklyUsed = reply["weeklyUsed"].ToInt() == 1;
        hardUnlocked = reply["hardUnlocked"].ToInt() == 1;
        resetInSec = reply["resetInSec"].ToLong();
        elapsedSec = reply["elapsedSec"].ToLong();
        inOids.Clear();
        inOids.AddRange(reply.Rows("numIn").Take(MostInside).Select(row => reply[$"in{row}Oid"].ToLong()));
        launchRanks.Clear();
        launchRanks.AddRange(reply.Rows("numLaunchRanks").Take(MostLaunchRanks).Select(row => reply[$"launchRank{row}"].ToInt()));

        hasProgress = reply.Has("trashTotal") && reply.Has("bossState");
        if (!hasProgress) return;
        trashTotal = reply["trashTotal"].ToInt();
        trashKilled = reply["trashKilled"].ToInt();
        trashRemaining = reply["trashRemaining"].ToInt();
        bossState = TextOr(reply, "bossState", Locked);
        runState = reply.Text("runState");
        timeRemainingSec = reply["timeRemaining"].ToLong();
    }

    internal void Forget()
    {
        valid = false;
        inOids.Clear();
        launchRanks.Clear();
    }

    static string TextOr(ReplyReader reply, string key, string fallback) => reply.Text(key) is { Length: > 0 } text ? text : fallback;
}
