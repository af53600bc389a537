/*
 * Runs a practice realm from the command line until it is told to stop. The main thread reads the
 * options, opens the realm, prints what a client needs to connect, and then waits on one event. A
 * background thread meanwhile turns console lines into changes of the running realm. The command
 * "end", the end of typed input and both signals set that event, after which the using
 * declarations close everything. The exit code is 1 for a bad option or a realm that cannot open,
 * else 0.
 */
using System.Net;
using System.Runtime.InteropServices;
using System.Text.Json;
using Realm;

// Shown at the start and after any line that Listen does not recognise. A command added there has
// to be added here by hand.
const string help = """
    password | admin ACCOUNT LEVEL | try CHARACTER WORD … | reload | disconnect | end
    delay MILLISECONDS | loss PERCENT | queue PLACES | refuse on/off | silent on/off
    content: slow BYTES-PER-SECOND | keep FILE | stopped on/off
    site slow MILLISECONDS | site fails STATUS/off | site garbled on/off | site codes on/off
    gate none/maintenance/update_required/update_available [MESSAGE]
    """;

// The keys are also the list of permitted options; null means not given.
var chosen = new Dictionary<string, string?> { ["--data"] = null, ["--content"] = null };
foreach (var option in args.Chunk(2))
{
    // A name without a value leaves a chunk of one, which fails the pattern. So does a value that
    // is empty or starts with a dash: "--data --content" is refused instead of naming a folder
    // "--content".
    if (option is not [var name, [not '-', ..] value] || !chosen.ContainsKey(name))
    {
        Terminal.Complain($"\"{string.Join(' ', option)}\" makes no sense. The options are --data FOLDER and --content FOLDER.");
        return 1;
    }
    chosen[name] = value;
}
// Whole, since the console and a page of the site name it.
var folder = Path.GetFullPath(
    chosen["--data"] ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Vellumar", "realm"));
// The game has packed them there when it opened a realm of its own. Veins, creatures and a whole land are among them.
var downloads = Path.Combine(folder, "downloads");
var content = chosen["--content"] ?? (Directory.Exists(downloads) ? downloads : null);

// Before it opens, so that it is closed in good order from then on.
using var ending = new ManualResetEventSlim();
// Using declarations are disposed in reverse order: the realm first, then the signal handlers, and
// last the event that those handlers set.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var realm = Open(new()
{
    DataFolder = folder, ContentFolder = content, Inhabited = true, Seed = Environment.TickCount, KeepsDamagedState = true,
});
if (realm is null) return 1;
// The member names become the keys of the printed JSON, so renaming one changes the client's
// settings.
var servers = new
{
    realm = realm.Id,
    masterServer = realm.Host,
    masterServerTcpPort = realm.Master.Port,
    masterServerRdpPort = realm.Resolve.Port,
    prefabServer = realm.Host,
    prefabServerPort = realm.Definitions.Port,
    contentServer = realm.Options.ContentFolder is null ? "" : realm.Content.Address,
    site = realm.Site.Address,
    publicKey = realm.PublicKey,
};
// The relaxed encoder leaves characters such as + readable, where the default one would write an
// escape.
Terminal.Say($"""
    The practice realm is open; its state is in {folder}, its web site at {realm.Site.Address}.
    A client plays here with this as its content/settings/servers.json:
    {JsonSerializer.Serialize(servers, new JsonSerializerOptions { WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping })}
    {help}
    """);

// In the background, because a thread blocked in ReadLine would otherwise keep the process alive
// after the main thread returns.
new Thread(Listen) { IsBackground = true }.Start();
ending.Wait();
return 0;

void Listen()
{
    while (Console.ReadLine() is { } line)
    {
        // A number that does not parse fails its case and falls to the help. Two spaces in a row
        // yield an empty word, which also keeps a line from matching.
        switch (line.Trim().Split(' '))
        {
            case ["delay", var text] when int.TryParse(text, out var delay): realm.Switches.Delay = TimeSpan.FromMilliseconds(delay); break;
            // Given in percent, kept as a fraction: "loss 5" sets 0.05.
            case ["loss", var text] when int.TryParse(text, out var loss): realm.Switches.Loss = loss / 100.0; break;
            case ["queue", var text] when int.TryParse(text, out var places): realm.Switches.Queue = places; break;
            case ["refuse", ("on" or "off") and var state]: realm.Switches.RefuseConnections = state == "on"; break;
            case ["silent", ("on" or "off") and var state]: realm.Switches.Silent = state == "on"; break;
            case ["slow", var text] when int.TryParse(text, out var speed): realm.Content.Troubles.BytesPerSecond = speed; break;
            case ["keep", var file]: realm.Content.Troubles.Refused.Add(file); break;
            case ["stopped", ("on" or "off") and var state]: realm.Content.Troubles.Stopped = state == "on"; break;
            case ["site", "slow", var text] when int.TryParse(text, out var wait) && wait >= 0:
                realm.Site.Troubles.Delay = TimeSpan.FromMilliseconds(wait);
                break;
            // Any word that is no number, "off" among them, clears the status.
            case ["site", "fails", var text]: realm.Site.Troubles.FailsWith = int.TryParse(text, out var status) ? (HttpStatusCode)status : null; break;
            case ["site", "garbled", ("on" or "off") and var state]: realm.Site.Troubles.Garbled = state == "on"; break;
            case ["site", "codes", ("on" or "off") and var state]: realm.World.Get<Welcome>().AsksForCode = state == "on"; break;
            // The words after the kind are joined again: "gate maintenance Back soon" gives the
            // message "Back soon". The kind is passed on as typed.
            case ["gate", var kind, .. var message]: realm.World.Get<Welcome>().Gate = new(kind, string.Join(' ', message)); break;
            case ["password"]: RenewPassword(); break;
            case ["admin", var name, var text] when int.TryParse(text, out var level): SetAdmin(name, level); break;
            case ["try", var name, .. var words]: Try(name, string.Join(' ', words)); break;
            case ["disconnect"]: realm.Disconnect(); break;
            case ["reload"]: Reload(); break;
            case ["end"]: ending.Set(); return;
            default: Terminal.Say(help); break;
        }
    }
    // A service has no terminal to be ended from.
    if (!Console.IsInputRedirected) ending.Set();
}

void End(PosixSignalContext signal)
{
    // Without this the system's default handling would end the process before the realm is
    // disposed.
    signal.Cancel = true;
    ending.Set();
}

static PracticeRealm? Open(RealmOptions options)
{
    try
    {
        return new(options);
    }
    catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
    {
        Terminal.Complain($"The practice realm cannot open. {fault.Message}");
        return null;
    }
}

// Its player has never seen the one that the game filled in.
void RenewPassword()
{
    var (name, password) = realm.World.Get<Welcome>().RenewFirstAccount();
    Terminal.Say($"The account {name} has the new password {password}");
}

void SetAdmin(string name, int level)
{
    try
    {
        var account = realm.Accounts.Find(name) ?? throw new Refusal($"There is no account {name}.");
        // The level is set within Accounts.Change, not beside it.
        realm.Accounts.Change(() => realm.World.Get<Practice>().SetAdmin(account, level));
        Terminal.Say($"The account {account.Name} and its characters have admin level {level}.");
    }
    catch (Refusal refusal)
    {
        Terminal.Say(refusal.Message);
    }
}

void Try(string name, string line)
{
    try
    {
        // The name is looked up inside the action given to Do, together with the command that uses
        // the player.
        realm.World.Do(world => world.Try(world.FindPlayer(name) ?? throw new Refusal($"{name} is not in the world."), line));
    }
    catch (Refusal refusal)
    {
        Terminal.Say(refusal.Message);
    }
}

void Reload()
{
    try
    {
        // The new book reaches the world only after the definition server has taken it, so a fault
        // thrown before then leaves the world with its old one.
        realm.ReloadDefinitions();
        Terminal.Say("Everybody sees the world as it is described now.");
    }
    catch (Exception fault) when (fault is InvalidDataException or IOException)
    {
        Terminal.Say(fault.Message);
    }
}
