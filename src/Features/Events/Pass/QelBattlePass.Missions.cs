/*
 * Holds the day's missions as the server reports them and announces those that are completed.
 * ReadMissions replaces the whole list, while ReadMissionDone marks a single mission in it by id,
 * so that windows need not wait for the next list. Both end by telling the listeners; neither
 * touches MissionsDone or MissionPoints.
 */
using Selvane;

namespace Qel;

// The day's missions, whose points raise the pass.
public static partial class QelBattlePass
{
    public sealed class Mission
    {
        public string id = "", title = "";
        /// <summary>"KILL", "GATHER", "MINE", "DUNGEON", "LOGIN", "ONLINE", "VEDID" or another.</summary>
        public string kind = "";
        public long target, progress, points;
        public bool done;
        /// <summary>For whoever has missed days.</summary>
        public bool catchup;
    }

    public static bool MissionsAnswered => Mine.MissionsAnswered;
    public static IReadOnlyList<Mission> Missions => Mine.Missions;
    public static int MissionCount => Mine.MissionCount;
    public static int MissionsDone => Mine.MissionsDone;
    /// <summary>Earned today.</summary>
    public static int MissionPoints => Mine.MissionPoints;
    /// <summary>When the next missions come.</summary>
    public static long NextResetMs => Mine.NextResetMs;

    static void ReadMissions(ReplyReader reply)
    {
        var mine = Mine;
        mine.MissionsAnswered = true;
        // A row without an id gets its row number as one. Rows without a title are dropped, so
        // MissionCount can be lower than the number of rows sent.
        mine.Missions = [.. reply.Rows("n").Select(row => new Mission
        {
            id = reply.Has($"id{row}") ? reply.Text($"id{row}") : $"{row}", title = reply.Text($"title{row}"),
            kind = reply.Text($"kind{row}").ToUpperInvariant(), target = reply.Long($"target{row}"), progress = reply.Long($"progress{row}"),
            points = reply.Long($"points{row}"), done = reply.Flag($"done{row}"), catchup = reply.Flag($"catchup{row}"),
        }).Where(static mission => mission.title.Length > 0)];
        mine.MissionCount = mine.Missions.Count;
        TellChanged();
    }

    /// <summary>Level and points change only with the state that follows.</summary>
    static void ReadMissionDone(ReplyReader reply)
    {
        var id = reply.Text("id");
        // Progress is lifted to the target but never lowered: 3 of 5 becomes 5, and 7 of 5 stays
        // 7. An id that is not in the list marks nothing, yet its points are still shown below.
        foreach (var mission in Mine.Missions.Where(mission => mission.id == id))
            (mission.done, mission.progress) = (true, Math.Max(mission.progress, mission.target));
        if (reply.Long("points") is > 0 and var points)
        {
            // The new level is named only when the reply has both the flag and a level above 0.
            var rise = reply.Flag("levelUp") && reply.Int("level") is > 0 and var level ? $"PASS LEVEL {level}" : "";
            string[] words = [reply.Text("title"), "EVENT EXP", rise];
            QelOverlay.ReceivedAmount(InWords.Joined("  ·  ", words), points, null);
        }
        TellChanged();
    }
}
