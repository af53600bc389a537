namespace Realm;

public sealed record RealmOptions
{
    /// <summary>Where the saved state and the key are kept.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The worlds that a player can choose from; all of them lead to the same place.</summary>
    public string[] Worlds { get; init; } = ["Vellumar"];

    public string ClientVersion { get; init; } = "10.13.0";

    /// <summary>Characters that an account can have.</summary>
    public int CharacterSlots { get; init; } = 6;

    /// <summary>
    /// The map on which new characters arrive: unless it is set, the main world in the inhabited realm and the Yard in the bare one.
    /// </summary>
    public string Scene { get => field ?? (Inhabited ? "Qel_MainWorld" : "Yard"); init; }

    /// <summary>The bundles to download and their catalogue; null for none.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The folder that describes races, items, abilities and everything else that the game is made of.</summary>
    public string Definitions { get; init; } = Path.Combine(AppContext.BaseDirectory, "realm");

    /// <summary>The rounds that make a stored password slow to guess. Accounts must be opened with the number that they were made with.</summary>
    public int PasswordRounds { get; init; } = 20_000;

    /// <summary>For tests and the tour: the state is saved at the end only, and the disk is not waited for.</summary>
    public bool DataIsThrownAway { get; init; }

    /// <summary>
    /// A saved state that makes no sense stops the start and stays where it is: clients elsewhere could not find a new realm. Otherwise one begins.
    /// </summary>
    public bool KeepsDamagedState { get; init; }

    /// <summary>Told, on any thread, what a client did against the protocol and what the realm itself failed at.</summary>
    public Action<string> Refused { get; init; } = static reason => Terminal.Complain($"Realm refuses: {reason}");

    /// <summary>Told, on any thread, what whoever keeps the realm has to see to, such as a full disk.</summary>
    public Action<string> Noted { get; init; } = Terminal.Complain;

    /// <summary>The folder with a file for each scene.</summary>
    public string Maps { get; init; } = Path.Combine(AppContext.BaseDirectory, "realm", "maps");

    /// <summary>Whether it opens with its people, gifts, events and pop-ups; a test wants to be alone.</summary>
    public bool Inhabited { get; init; }

    /// <summary>The admin level of a new account: 5 on the realm inside one's own client.</summary>
    public int AdminLevel { get; init; }

    /// <summary>The system's when not set.</summary>
    public TimeSource? Time { get; init; }

    /// <summary>The same seed gives the same rolls.</summary>
    public int Seed { get; init; } = 1;
}
