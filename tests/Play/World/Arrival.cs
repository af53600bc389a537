using Selvane;

namespace Tests;

/// <summary>Who comes into the world for a test or a station, and what they find there.</summary>
public sealed record Arrival
{
    /// <summary>The set-up of windows, as <c>--ui</c> names it; null for the game's own. A station says this in its mark.</summary>
    public string? Ui { get; init; }

    /// <summary>Whether the game is started with <c>--touch</c>, and not in its keyboard form. A station says this in its mark.</summary>
    public bool Touch { get; init; }

    /// <summary>A type whose assembly is played beside the game's own. A station says this in its mark, too.</summary>
    public Type? With { get; init; }

    /// <summary>The name of the account and of its character.</summary>
    public string Name { get; init; } = "Ann";

    /// <summary>Whether the realm has that account and character from an earlier start of the game.</summary>
    public bool Returns { get; init; }

    /// <summary>What is asked for when the character is made, beyond or in place of the usual.</summary>
    public Dictionary<string, EncodedValue> Wishes { get; init; } = [];

    public bool Tcp { get; init; }

    /// <summary>Whether the loading screen takes its time and shows its pictures, as it does for players.</summary>
    public bool WithLoadingScreen { get; init; }

    /// <summary>Whether the realm has its people, companions, gifts and events. In the bare one a test adds what it needs.</summary>
    public bool Inhabited { get; init; }

    /// <summary>Changes the realm before the player comes.</summary>
    public Action<Realm.World>? Prepare { get; init; }
}
