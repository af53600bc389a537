/*
 * For datagrams and then for TCP, Run hosts a fresh realm, starts this same program again as a
 * second process for Ben, and plays Ann in its own. Ben's process prints a word when he is in the
 * world, and Run waits for it before Ann enters. Live then measures three stretches: with Ben
 * running, with his process stopped by a signal, and with it running again. The signals go through
 * the kill command, so a Unix-like system is needed.
 */
using System.Diagnostics;
using Selvane;
using Tests;

namespace Bench;

/// <summary>Two games play in one realm. One of them is stopped for a minute, as when its computer falls asleep; the other should not notice.</summary>
static class StoppedClientBench
{
    /// <summary>
    /// Both the measure's name and the first argument given to the second process, so the two stay
    /// equal by sharing this constant.
    /// </summary>
    const string Other = "client-stopped-other";
    const int Minute = 60;

    [Measures("client-stopped")]
    public static void Run()
    {
        foreach (var way in new[] { "datagrams", "tcp" })
        {
            Log.Output = null;
            var folder = Directory.CreateTempSubdirectory("qel-client-stopped-").FullName;
            using var realm = new HostedRealm(Path.Combine(folder, "realm"));
            realm.Start();
            var options = Visit.AtTheLogin() with { Screen = ScreenKind.None, DataFolder = Path.Combine(folder, "client") };
            var content = realm.Content(options.ContentFolder, Path.Combine(folder, "content"));
            using var other = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Other, $"{way} {content}"]) { RedirectStandardOutput = true })!;
            // Other output is skipped until Ben is in the world. The end of the stream also ends
            // the loop, so a second process that dies early does not block here.
            while (other.StandardOutput.ReadLine() is { } line && line != "there") { }
            Game.Play(game => Clock.KeepPaceWith(Live(game, realm, other, way)), options with { ContentFolder = content });
            other.Kill();
            other.WaitForExit();
            realm.Kill();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Ben, who stands about.</summary>
    [Measures(Other, IsPart = true)]
    public static void Stand(string wayAndContent)
    {
        Log.Output = null;
        var way = wayAndContent.Split(' ')[0];
        // Way and folder come as one argument, cut at the first space: "tcp /tmp/my content" gives
        // "/tmp/my content". The folder may hold spaces, the way may not.
        var content = wayAndContent[(wayAndContent.IndexOf(' ') + 1)..];
        Game.Play(game => Clock.KeepPaceWith(Stand(game, way == "tcp")), Visit.AtTheLogin() with { Screen = ScreenKind.None, ContentFolder = content });
    }

    static async Task Stand(Game game, bool tcp)
    {
        game.Expect("");
        // Set before Ben registers. Ann's side leaves this setting alone; there the way just
        // labels the results.
        SelvaneClient.Instance!.UseTCP = tcp;
        await HostedRealm.Register(game, "Ben");
        await HostedRealm.Enter(game, "Ben");
        Console.WriteLine("there");
        // Far longer than Ann's 20 + 60 + 10 seconds of play; Run kills this process when she is
        // done.
        await game.Seconds(1000);
    }

    static async Task Live(Game game, HostedRealm realm, Process other, string way)
    {
        game.Expect("");
        await HostedRealm.Register(game, "Ann");
        var visit = await HostedRealm.Enter(game, "Ann");
        await Play(visit, realm, $"{way}, both play", 20);
        Signal(other, "STOP");
        await Play(visit, realm, $"{way}, the other stands still", Minute);
        Signal(other, "CONT");
        await Play(visit, realm, $"{way}, it goes on", 10);
    }

    /// <summary>Walks up and down, and says how long the realm took to answer.</summary>
    static async Task Play(Visit visit, HostedRealm realm, string when, int seconds)
    {
        // The count of answers so far also picks the key, so W and S alternate and she stays near
        // her place.
        List<double> waits = [];
        for (var end = Clock.UnscaledTime + seconds; Clock.UnscaledTime < end;)
        {
            await visit.Game.Hold(waits.Count % 2 == 0 ? Key.W : Key.S, 0.3);
            // Much for the other one to hear.
            for (var i = 0; i < 20; i++) realm.Say("try Ben give Verida 1");
            // The clock starts after the walking and the twenty gifts are sent off, so it covers
            // just the wait for the answer.
            var asked = Stopwatch.GetTimestamp();
            await visit.Answered();
            waits.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
        }
        // Sorting puts the median at half the count, the upper one of the middle two if it is
        // even, and the longest wait last. The list has at least one entry as long as seconds is
        // above zero.
        waits.Sort();
        Console.WriteLine($"{when}: answers take {waits[waits.Count / 2]:0} ms, {waits[^1]:0} ms at most, {waits.Count} of them");
    }

    static void Signal(Process process, string signal) => Process.Start("kill", [$"-{signal}", $"{process.Id}"]).WaitForExit();
}
