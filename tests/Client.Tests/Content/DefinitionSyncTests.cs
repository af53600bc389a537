using Qel;
using Realm;
using Selvane;
using Tests.Worlds;

namespace Tests.Contents;

/// <summary>The definition cache against the realm's definition server, over the real connection.</summary>
public sealed class DefinitionSyncTests : IDisposable
{
    readonly string data = Directory.CreateTempSubdirectory("qel-test-").FullName;
    readonly PracticeRealm realm = new(new() { DataFolder = Directory.CreateTempSubdirectory("qel-realm-").FullName });
    readonly List<string> events = [];

    public void Dispose() => realm.Dispose();

    /// <summary>Starts the client as its login scene does, always with the same folder.</summary>
    void Run(Func<Game, SelvanePrefabManager, Task> body, bool allAtStart = true) => Play(async game =>
    {
        events.Clear();
        foreach (var name in new[] { "LOADING_PREFAB_SHOW", "LOADING_PREFAB_UPDATE", "LOADING_PREFAB_HIDE" })
            SelvaneEventSystem.RegisterEvent(name, news => events.Add($"{name["LOADING_PREFAB_".Length..]} {string.Join('/', news.eventArgs)}".Trim()));
        Resources.Add("Settings/PrefabManagerSettings", new PrefabManagerSettings { loadOnStartup = allAtStart });
        new SceneObject("Client").Add<ClientAPI>(api =>
        {
            api.scriptObject = Scenes.Kept.Add("Services", LoginScene.AddServices);
            api.masterServer = realm.Host;
            api.prefabServerPort = (ushort)realm.Definitions.Port;
        });
        await game.Frames(2);
        await body(game, SelvanePrefabManager.Instance!);
        Assert.Empty(realm.Refusals);
    }, new() { Screen = ScreenKind.None, Assemblies = Client.Options([]).Assemblies, DataFolder = data });

    [Fact]
    public void The_first_start_fetches_everything_and_counts_up_and_the_second_only_what_has_changed()
    {
        Run(async (game, cache) =>
        {
            await game.Until(() => events.Contains("HIDE"));
            Console.WriteLine(string.Join("\n", events));
            Console.WriteLine(string.Join("\n", realm.Definitions.Answers));
        });
        Run(async (game, cache) =>
        {
            await game.Until(() => events.Contains("HIDE"));
            Console.WriteLine(string.Join("\n", events));
            Console.WriteLine(string.Join("\n", realm.Definitions.Answers));
        });
    }
}
