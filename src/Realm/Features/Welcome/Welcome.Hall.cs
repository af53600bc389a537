namespace Realm;

// What the hall of characters is told, and the veteran who waits there from the first start on.
public sealed partial class Welcome
{
    /// <summary>A character as the hall shows it: with what it wears, and where it was last.</summary>
    internal Properties Describe(Character character)
    {
        var entry = new Properties(character.Properties);
        foreach (var (key, display) in World.Get<Items>().Displays(character.Belongings)) entry[key] = display;
        if (character.Whereabouts is { } last) entry["instanceName"] = last.Scene;
        return entry;
    }

    /// <summary>The list of worlds for one player. All of them lead to the same place, so each has all of the account's characters.</summary>
    internal Properties[] DescribeWorlds(Account? account, int port) =>
        [.. Worlds.Select(world => new Properties(world.Describe(port)) { ["character_count"] = account?.Characters.Count ?? 0 })];

    void AddVeteran(Account account)
    {
        var veteran = Data.Part("firstCharacter");
        var properties = new Properties(veteran.Values("properties")) { ["model"] = veteran.Text("model") };
        World.Accounts.AddCharacter(account, veteran.Name, properties, out var character);
        if (character is null) return;
        character.Properties["level"] = veteran.Int("level");
        character.IsVeteran = true;
        character.AdminLevel = account.AdminLevel;
        character.Whereabouts = new(World.Home.Map.Scene, World.Home.Gate, Turn.None);

        // Her other gifts wait for her first entry, but she stands in the hall before that.
        Dress(character, veteran.Entries("wears"));
    }

    void Dress(Character character, Dictionary<string, string> itemsBySlot)
    {
        var dressing = Ledger.Deal();
        foreach (var (slot, item) in itemsBySlot) dressing.Give(character, Ledger.Make(item), Spot.Worn(slot));
        if (!dressing.Close()) throw Data.Fault($"lists more than {character.Name} can wear");
    }
}
