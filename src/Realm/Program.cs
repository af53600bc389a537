using System.Text.Json;
using Realm;

const string help = "delay MILLISECONDS | loss PERCENT | queue PLACES | refuse on/off | silent on/off | disconnect | reload | end\ncontent: slow BYTES-PER-SECOND | keep FILE | stopped on/off";

string? Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
var folder = Value("--data") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Vellumar", "realm");
using var realm = new PracticeRealm(new() { DataFolder = folder, ContentFolder = Value("--content"), Inhabited = true });
var servers = new
{
    masterServer = realm.Host,
    masterServerTcpPort = realm.Master.Port,
    masterServerRdpPort = realm.Resolve.Port,
    prefabServer = realm.Host,
    prefabServerPort = realm.Definitions.Port,
    contentServer = realm.Options.ContentFolder is null ? "" : realm.Content.Address,
    publicKey = realm.PublicKey,
};
Console.WriteLine($"""
    The practice realm is open; its accounts are in {folder}.
    A client plays here with this as its content/settings/servers.json:
    {JsonSerializer.Serialize(servers, new JsonSerializerOptions { WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping })}
    {help}
    """);

while (Console.ReadLine() is { } line)
{
    switch (line.Trim().Split(' '))
    {
        case ["delay", var text] when int.TryParse(text, out var delay): realm.Switches.Delay = TimeSpan.FromMilliseconds(delay); break;
        case ["loss", var text] when int.TryParse(text, out var loss): realm.Switches.Loss = loss / 100.0; break;
        case ["queue", var text] when int.TryParse(text, out var places): realm.Switches.Queue = places; break;
        case ["refuse", ("on" or "off") and var state]: realm.Switches.RefuseConnections = state == "on"; break;
        case ["silent", ("on" or "off") and var state]: realm.Switches.Silent = state == "on"; break;
        case ["slow", var text] when int.TryParse(text, out var speed): realm.Content.Troubles.BytesPerSecond = speed; break;
        case ["keep", var file]: realm.Content.Troubles.Refused.Add(file); break;
        case ["stopped", ("on" or "off") and var state]: realm.Content.Troubles.Stopped = state == "on"; break;
        case ["disconnect"]: realm.Disconnect(); break;
        case ["reload"]: Reload(); break;
        case ["end"]: return;
        default: Console.WriteLine(help); break;
    }
}

void Reload()
{
    try
    {
        realm.ReloadDefinitions();
        Console.WriteLine("Everybody sees the world as it is described now.");
    }
    catch (Exception fault) when (fault is InvalidDataException or IOException)
    {
        Console.WriteLine(fault.Message);
    }
}
