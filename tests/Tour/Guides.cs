using System.Diagnostics;
using System.Text.Json;

/// <summary>
/// Shares the stations out among processes, since one process plays one game. Each takes the next station that nobody has taken,
/// by making its file in a common folder, and writes its report there.
/// </summary>
static class Guides
{
    const string CommonFolder = "QEL_TOUR_REPORTS";

    /// <summary>Whether this process was started by the tour itself, to take stations off its hands.</summary>
    public static bool IsOne => Environment.GetEnvironmentVariable(CommonFolder) is not null;

    public static Report[] Walk(Route route, string[] args)
    {
        if (route.Jobs == 1) return [.. route.Stations.Select(station => Take(route, station))];
        var folder = Directory.CreateTempSubdirectory("qel-tour-");
        var guides = Enumerable.Range(0, route.Jobs).Select(_ => Start(args, folder.FullName)).ToList();
        foreach (var guide in guides)
        {
            guide.WaitForExit();
            if (guide.ExitCode != 0) Console.WriteLine($"A process of the tour ended with {guide.ExitCode}.");
        }
        Report[] reports = [.. route.Stations.Select((station, number) => Read(Path.Combine(folder.FullName, $"{number}"), station))];
        folder.Delete(recursive: true);
        return reports;
    }

    public static void TakeFreeStations(Route route)
    {
        // What takes longest should not be the last to begin.
        var byLength = route.Stations.Index().OrderBy(entry => !entry.Item.Mark.IsLong).ThenBy(entry => !entry.Item.Mark.IsDrawn);
        foreach (var (number, station) in byLength)
        {
            using var file = Claim(Path.Combine(Environment.GetEnvironmentVariable(CommonFolder)!, $"{number}"));
            if (file is not null) JsonSerializer.Serialize(file, Take(route, station));
        }
    }

    static Report Take(Route route, Station station) => Say(station, Tour.Take(route, station));

    static Report Say(Station station, Report report)
    {
        var head = $"{(report.Faults.Count == 0 ? "seen  " : "FAULTY")} {station.Mark.Feature}: {station.Name}, {report.Pictures.Count} picture(s)";
        Console.WriteLine(string.Join("\n         ", report.Faults.Prepend(head)));
        return report;
    }

    static Process Start(string[] args, string folder) => Process.Start(new ProcessStartInfo(Environment.ProcessPath!, args)
    {
        // The cores are shared out already, so the software renderer draws on the game's thread. One of its own, on a busy machine, can write to
        // what the game's has just freed, which ends the process.
        Environment = { [CommonFolder] = folder, ["LP_NUM_THREADS"] = "0" },
    })!;

    static FileStream? Claim(string file)
    {
        try
        {
            return new(file, FileMode.CreateNew);
        }
        catch (IOException) when (File.Exists(file))
        {
            return null;
        }
    }

    static Report Read(string file, Station station) => new FileInfo(file) is { Exists: true, Length: > 0 }
        ? JsonSerializer.Deserialize<Report>(File.ReadAllText(file))!
        : Say(station, new([], ["The process ended before the station did."]));
}
