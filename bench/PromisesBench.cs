using System.Diagnostics;
using Qel;
using static Bench.RealTime;

namespace Bench;

/// <summary>
/// Everything the game promises its players about speed, each figure beside its aim. The game is played as it comes, in real time: stepped
/// frames would skip all that is prepared behind the login and the loading screen.
/// </summary>
static class PromisesBench
{
    const string OneStart = $"{nameof(PromisesBench)}.{nameof(Play)}";

    [Measures("promises")]
    public static void Run() => PlayTwice(OneStart);

    /// <summary>The first visit measures the way into the world alone, a later one everything.</summary>
    public static void Play(string folder, string which)
    {
        var started = Process.GetCurrentProcess().StartTime;
        Enter(folder, ready => Tell($"the {which} start to a login form that takes typing", (ready - started).TotalMilliseconds, 2000, "ms"),
            way => Tell($"from \"enter\" to walking, {which}", way, which == "first" ? 7000 : 4000));
        if (which != "first")
        {
            RestBench.Rest();
            OpeningsBench.OpenAll([]);
            Tell("memory after every window", Environment.WorkingSet / 1e6, 900, "MB");
            MemoryKinds.Tell();
            FightBench.Fight();
        }
        Engine.Stop();
    }
}
