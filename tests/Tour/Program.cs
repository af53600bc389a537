using System.Reflection;
using System.Text.RegularExpressions;

// Plays the real client without a screen and saves one picture for each station:
//   dotnet run --project tests/Tour -- FOLDER [part of a station's name …] [WIDTHxHEIGHT …]
if (args.Length == 0)
{
    Console.Error.WriteLine("Name the folder for the pictures.");
    return 2;
}

var folder = Path.GetFullPath(args[0]);
var sizes = args.Skip(1).Where(arg => Regex.IsMatch(arg, @"^\d+x\d+$")).ToArray();
var names = args.Skip(1).Except(sizes).ToArray();
Directory.CreateDirectory(folder);
var stations = typeof(Tour).Assembly.GetTypes()
    .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
    .Select(method => (Method: method, Mark: method.GetCustomAttribute<StationAttribute>()))
    .Where(station => station.Mark is not null && (names.Length == 0 || names.Any(part => station.Method.Name.Contains(part, StringComparison.OrdinalIgnoreCase))))
    .OrderBy(station => station.Mark!.Number).ThenBy(station => station.Method.Name, StringComparer.Ordinal)
    .Select(station => station.Method).ToArray();

var faults = 0;
Log.Written += line => faults += line.Level == LogLevel.Error ? 1 : 0;
var data = Directory.CreateTempSubdirectory("qel-tour-");
Engine.Start(Desktop.Options([]) with { Screen = ScreenKind.OffScreen, SteppedBy = 1 / 30f, DataFolder = data.FullName });
var tour = new Tour(folder);
tour.TakeSizes(sizes);
foreach (var station in stations)
{
    var name = station.Name.Replace('_', ' ');
    var (before, saved) = (faults, tour.Saved);
    try
    {
        var visit = station.CreateDelegate<Func<Tour, Task>>()(tour);
        while (!visit.IsCompleted) Engine.Frame();
        await visit;
        Console.WriteLine($"{(faults == before ? "seen  " : "FAULTY")} {name}, {tour.Saved - saved} picture(s)");
    }
    catch (Exception exception)
    {
        faults++;
        Console.WriteLine($"MISSED {name}: {exception}");
    }
}
Engine.Stop();
data.Delete(true);
Console.WriteLine($"{stations.Length} stations, {tour.Saved} pictures, {faults} fault(s)");
return faults == 0 && stations.Length > 0 ? 0 : 1;
