using System.Reflection;

/// <summary>The game's entry.</summary>
public static class Desktop
{
    const int MalformedStart = 2;

    /// <summary>The whole game, from the bottom up. Most of it is found by its attributes, and named nowhere here.</summary>
    static Assembly[] Assemblies =>
    [
        typeof(Diya.Art.ArtMakers).Assembly, typeof(Client).Assembly, Assembly.Load("Features"), Assembly.Load("Classic"), typeof(Desktop).Assembly,
    ];

    /// <summary>Does what the command line says, and gives the exit code.</summary>
    public static int Run(string[] args, TextWriter output, TextWriter errors)
    {
        if (args.Contains("--help"))
        {
            output.WriteLine(StartOptions.Help);
            return 0;
        }
        EngineOptions options;
        try
        {
            if (args is ["pack", .. var folders]) return Pack(folders);
            options = Options(args);
        }
        catch (FormatException fault)
        {
            errors.WriteLine($"{fault.Message} --help lists the options.");
            return MalformedStart;
        }
        return Engine.Run(options);
    }

    /// <summary>How the game starts for a player; tests and the tour change the screen, the clock and the folder.</summary>
    public static EngineOptions Options(string[] args) => StartOptions.Read(args, new()
    {
        Title = Client.Title,
        Emblem = "kit/lotus",
        Version = Client.Version,
        Assemblies = Assemblies,
        FirstScene = "Login",
        FitsDisplay = true,
    });

    static int Pack(string[] folders)
    {
        if (folders is not [var from, var into]) throw new FormatException("pack needs FROM and INTO behind it.");
        if (!Directory.Exists(from)) throw new FormatException($"There is no folder \"{from}\" to pack.");
        BundleMaker.Make(from, into);
        return 0;
    }
}
