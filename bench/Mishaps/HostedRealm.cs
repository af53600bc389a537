using System.Diagnostics;
using System.Text.Json;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>A realm in a process of its own, as somebody would start it by hand.</summary>
sealed class HostedRealm(string folder) : IDisposable
{
    Process? process;

    /// <summary>What it prints for its clients.</summary>
    string settings = "";

    public void Start()
    {
        process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Realm"), ["--data", folder])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        var printed = new StringWriter();
        while (process.StandardOutput.ReadLine() is { } line && line != "}")
            if (line.StartsWith('{') || printed.GetStringBuilder().Length > 0) printed.WriteLine(line);
        settings = $"{printed}}}";
        using var isWhole = JsonDocument.Parse(settings);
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

    /// <summary>The game's own content, with the settings that lead here.</summary>
    public string Content(string content, string copy)
    {
        static void Link(string from, string into, string butNot)
        {
            Directory.CreateDirectory(into);
            foreach (var entry in new DirectoryInfo(from).GetFileSystemInfos().Where(entry => entry.Name != butNot))
                File.CreateSymbolicLink(Path.Combine(into, entry.Name), entry.FullName);
        }
        Link(content, copy, "settings");
        Link(Path.Combine(content, "settings"), Path.Combine(copy, "settings"), "servers.json");
        File.WriteAllText(Path.Combine(copy, "settings", "servers.json"), settings);
        return copy;
    }

    /// <summary>Opens an account, and waits until the master server has done it.</summary>
    public static async Task Register(Game game, string name)
    {
        await game.Seconds(3);
        SelvaneClient.Instance!.CreateAccount(name, SelvaneEncryption.Md5Sum("secret"), $"{name}@yard");
        await game.Seconds(2);
    }

    /// <summary>Logs in and walks into the world with the account's first character, which is made if there is none.</summary>
    public static async Task<Visit> Enter(Game game, string name)
    {
        var me = SelvaneClient.Instance!;
        me.Login(name, SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => Scenes.Active.Name == "CharacterSelection"
            && me.SelvaneState == GameState.Character && !SceneCover.IsShown, seconds: 60);
        me.EnterGameWorld(me.CharacterEntries.FirstOrDefault()?.CharacterId ?? NetworkAPI.CreateCharacter(Visit.AskingFor(name))!.CharacterId);
        await game.Until(() => me.WorldManager.Player is not null && GameWindow.IsWorldReady && !SceneCover.IsShown, seconds: 60);
        var visit = Visit.Of(game);
        await game.Until(() => visit.Inventory.BagsAreKnown);
        await visit.Answered();
        return visit;
    }
}
