using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// Marks a station of the tour: <c>[Station] static async Task A_full_bag(Tour tour)</c>. Each station has a game of its own,
/// which stands at the login. Its feature is the folder below "Stations" in which it is written.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StationAttribute(int number = 100, [CallerFilePath] string file = "") : Attribute
{
    /// <summary>The place among the stations of the feature; those of one number go by name.</summary>
    public int Number { get; } = number;

    public string Feature { get; } = file.Split('/', '\\').Reverse().TakeWhile(part => part != "Stations").Last().Replace("Stations.cs", "");

    /// <summary>The scene in which the game starts.</summary>
    public string Scene { get; init; } = "Login";

    /// <summary>The set-up of windows, as <c>--ui</c> names it; null for the game's own.</summary>
    public string? Ui { get; init; }

    /// <summary>Whether the game is started with <c>--touch</c>, and not in its keyboard form.</summary>
    public bool Touch { get; init; }

    /// <summary>A type whose assembly is played beside the game's own.</summary>
    public Type? With { get; init; }

    /// <summary>Whether every frame is drawn, as for a player, and not only those that pictures need. That is many times as slow.</summary>
    public bool IsDrawn { get; init; }

    /// <summary>Whether it takes a minute or more, so that it must not be among the last to begin.</summary>
    public bool IsLong { get; init; }
}

sealed record Station(MethodInfo Method, StationAttribute Mark)
{
    public string Name => Method.Name.Replace('_', ' ');

    public static Station[] All { get; } =
    [
        .. from type in typeof(Station).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           from mark in method.GetCustomAttributes<StationAttribute>()
           orderby mark.Feature, mark.Number, method.Name, type.FullName
           select new Station(method, mark),
    ];

    /// <summary>Whether a word on the command line means this station: its feature, or a part of its name.</summary>
    public bool IsMeantBy(string word) => Mark.Feature.Equals(word, StringComparison.OrdinalIgnoreCase)
        || Name.Contains(word.Replace('_', ' '), StringComparison.OrdinalIgnoreCase);
}
