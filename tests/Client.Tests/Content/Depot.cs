using Qel;
using Realm;

namespace Tests.Contents;

/// <summary>A content server with a few bundles, and a player's folder that outlives the runs of the game.</summary>
sealed class Depot : IDisposable
{
    readonly PracticeRealm realm;

    /// <summary>Each file's first folder is its bundle.</summary>
    public Depot(params (string Path, string Content)[] files)
    {
        realm = new(TestRealm.Options() with { ContentFolder = NewFolder() });
        Offer(files);
    }

    public ContentServer Server => realm.Content;
    public ContentSwitches Troubles => realm.Content.Troubles;
    public string PlayersFolder { get; } = NewFolder();

    /// <summary>The names of the bundles that were asked for, with a "+" behind those that were continued.</summary>
    public string[] Asked =>
        [.. Server.Asked.Where(file => file != "catalog.json").Select(file => file[..file.LastIndexOf('_')] + (file.Contains(' ') ? "+" : ""))];

    public void Offer(params (string Path, string Content)[] files)
    {
        var source = NewFolder();
        foreach (var (path, content) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(source, path))!);
            File.WriteAllText(Path.Combine(source, path), content);
        }
        BundleMaker.Make(source, realm.Options.ContentFolder!);
    }

    /// <summary>A start of the game by the same player.</summary>
    public void Play(Func<Game, Task> body, float? steppedBy = null, bool withArt = false) => Game.Play(async game =>
    {
        QelPatchGate.ResetStatics();
        QelContentPreload.ResetStatics();
        QelCoordLibrary.ResetStatics();
        QelLoginSpawnTracker.Reset();
        Bundles.Address = Server.Address;
        await body(game);
    }, new() { Screen = ScreenKind.None, DataFolder = PlayersFolder, SteppedBy = steppedBy, Assemblies = withArt
        ? [typeof(Diya.Art.ArtMakers).Assembly]
        : [] });

    /// <summary>Text that no packing makes much smaller.</summary>
    public static string Noise(int length, int seed = 1)
    {
        var noise = new byte[length * 3 / 4];
        new Random(seed).NextBytes(noise);
        return Convert.ToBase64String(noise);
    }

    static string NewFolder() => Directory.CreateTempSubdirectory("qel-test-").FullName;

    public void Dispose() => realm.Dispose();
}
