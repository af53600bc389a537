// Plays the real client without a screen, saves pictures of every station and examines them.
Route route;
try
{
    route = Route.Read(args);
}
catch (FormatException fault)
{
    Console.Error.WriteLine($"{fault.Message}\n{Route.Usage}");
    return 2;
}

if (Guides.IsOne)
{
    Guides.TakeFreeStations(route);
    return 0;
}

var reports = Guides.Walk(route, args);
ContactSheets.Make(route, reports);
if (route.Renewed is { } folder) ReadmePictures.Renew(folder, route, reports);
var faults = reports.Sum(report => report.Faults.Count);
Console.WriteLine($"{reports.Length} stations, {reports.Sum(report => report.Pictures.Count)} pictures, {faults} fault(s)");
return faults == 0 ? 0 : 1;
