using System.Diagnostics;
using System.Text.Json;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// A realm that was started by hand is killed again and again, in the middle of a trade and while a map loads. The player is told in words, logs in
/// at the same place as soon as it is back, and owns what he had.
/// </summary>
static class RealmKilledBench
{
    const int Times = 6;

    [Measures("realm-killed")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-realm-killed-").FullName;
        using var realm = new Hosted(Path.Combine(folder, "realm"));
        realm.Start();
        var options = Visit.AtTheLogin() with { Screen = ScreenKind.None, DataFolder = Path.Combine(folder, "client") };
        Game.Play(game => Clock.KeepPaceWith(Live(game, realm)),
            options with { ContentFolder = ContentFor(realm, options.ContentFolder, Path.Combine(folder, "content")) });
        realm.Kill();
        Directory.Delete(folder, recursive: true);
    }

    static async Task Live(Game game, Hosted realm)
    {
        game.Expect("");
        var (me, password, before) = (SelvaneClient.Instance!, SelvaneEncryption.Md5Sum("secret"), "");
        await game.Seconds(3);
        me.CreateAccount("Ann", password, "ann@yard");
        await game.Seconds(2);
        for (var time = 0; time <= Times; time++)
        {
            me.Login("Ann", password);
            await game.Until(() => Scenes.Active.Name == "CharacterSelection"
                && me.SelvaneState == GameState.Character && !SceneCover.IsShown, seconds: 60);
            me.EnterGameWorld(me.CharacterEntries.FirstOrDefault()?.CharacterId ?? NetworkAPI.CreateCharacter(Visit.AskingFor("Ann"))!.CharacterId);
            await game.Until(() => me.WorldManager.Player is not null && GameWindow.IsWorldReady && !SceneCover.IsShown, seconds: 60);
            var visit = Visit.Of(game);
            await game.Until(() => visit.Inventory.BagsAreKnown);
            await visit.Answered();
            if (before.Length > 0)
                Console.WriteLine(Owned(visit) == before ? $"  and has all of it: {before}" : $"  but had {before} and has {Owned(visit)}");
            if (time == Times) return;

            realm.Say("try Ann give Verida 100");
            realm.Say("try Ann give Lampwort 3");
            var gifts = visit.CountOf("Lampwort");
            await game.Until(() => visit.CountOf("Lampwort") > gifts);
            before = Owned(visit);
            var isTrade = time % 2 == 0;
            if (isTrade)
            {
                realm.Say("try Ann as Ana trade");
                await game.Until(() => QelOverlay.IsAsking);
                await visit.Agree();
                await game.Until(() => SelvaneTrade.Instance!.TheirOffers[0] is not null);
            }
            else
            {
                realm.Say($"try Ann go {(Scenes.Active.Name == "Yard" ? "Qel_MainWorld" : "Yard")}");
                await game.Until(() => me.WorldManager.SceneInLoading);
            }
            realm.Kill();
            var start = Clock.UnscaledTime;
            await game.Until(static () => Scenes.Active.Name == "Login" && Visit.WordAtTheLogin is { Length: > 0 }, seconds: 60);
            Console.WriteLine($"killed {(isTrade ? "in a trade" : "while a map loads")}: after {Clock.UnscaledTime - start:0} s the player reads \"{Visit.WordAtTheLogin}\"");
            realm.Start();
            await game.Seconds(1);
            await game.Press(Key.Escape);
            await game.Seconds(1);
        }
    }

    static string Owned(Visit visit) =>
        $"{visit.Purse()} Verida, {string.Join(", ", visit.Inventory.CarriedItems.Select(static item => $"{item.count} {item.name}").Order())}";

    /// <summary>The game's own content, with the settings that lead to the realm.</summary>
    static string ContentFor(Hosted realm, string content, string folder)
    {
        void Link(string from, string into, string butNot)
        {
            Directory.CreateDirectory(into);
            foreach (var entry in new DirectoryInfo(from).GetFileSystemInfos().Where(entry => entry.Name != butNot))
                File.CreateSymbolicLink(Path.Combine(into, entry.Name), entry.FullName);
        }
        Link(content, folder, "settings");
        Link(Path.Combine(content, "settings"), Path.Combine(folder, "settings"), "servers.json");
        File.WriteAllText(Path.Combine(folder, "settings", "servers.json"), realm.Settings);
        return folder;
    }

    /// <summary>A realm in a process of its own.</summary>
    sealed class Hosted(string folder) : IDisposable
    {
        Process? process;

        /// <summary>What it prints for its clients.</summary>
        public string Settings { get; private set; } = "";

        public void Start()
        {
            process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Realm"), ["--data", folder])
            {
                RedirectStandardInput = true, RedirectStandardOutput = true,
            })!;
            var printed = new StringWriter();
            while (process.StandardOutput.ReadLine() is { } line && line != "}")
                if (line.StartsWith('{') || printed.GetStringBuilder().Length > 0) printed.WriteLine(line);
            Settings = $"{printed}}}";
            using var isWhole = JsonDocument.Parse(Settings);
            _ = process.StandardOutput.ReadToEndAsync();
        }

        public void Say(string line) => process!.StandardInput.WriteLine(line);

        public void Kill()
        {
            process?.Kill();
            process?.WaitForExit();
            process?.Dispose();
            process = null;
        }

        public void Dispose() => Kill();
    }
}
