using System.Reflection;

/// <summary>
/// The game's entry. Options: <c>--data FOLDER</c> keeps the player's files elsewhere, <c>--size WIDTHxHEIGHT</c> opens another window,
/// <c>--ui game|canvas|documents</c> chooses the set of windows.
/// <c>pack FROM INTO</c> plays nothing, but makes bundles to download out of a folder, for any web server.
/// </summary>
public static class Desktop
{
    /// <summary>The whole game, from the bottom up. Most of it is found by its attributes, and named nowhere here.</summary>
    static Assembly[] Assemblies =>
    [
        typeof(Diya.Art.ArtMakers).Assembly, typeof(Client).Assembly, Assembly.Load("Features"), Assembly.Load("Classic"), typeof(Desktop).Assembly,
    ];

    public static int Run(string[] args) => Engine.Run(Options(args));

    /// <summary>How the game starts for a player; tests and the tour change the screen, the clock and the folder.</summary>
    public static EngineOptions Options(string[] args)
    {
        string? Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
        var size = Value("--size")?.Split('x').Select(part => int.TryParse(part, out var pixels) ? pixels : 0).ToArray();
        return new()
        {
            Title = Client.Title,
            Emblem = "kit/lotus",
            Version = Client.Version,
            Assemblies = Assemblies,
            FirstScene = "Yard",
            Variant = Value("--ui"),
            DataFolder = Value("--data"),
            FitsDisplay = size is null,
            Width = size is [>= 320, >= 240] ? size[0] : 1280,
            Height = size is [>= 320, >= 240] ? size[1] : 720,
        };
    }
}
