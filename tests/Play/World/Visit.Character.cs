using Qel;
using Selvane;

namespace Tests;

// The character that makes a visit.
public sealed partial class Visit
{
    /// <summary>Far quicker to make than a player's modular one.</summary>
    const string PlainBody = "Bodies/Woman/Traveller";

    /// <summary>The least request for a character that the realm grants.</summary>
    public static Dictionary<string, EncodedValue> AskingFor(string name) => new()
    {
        ["characterName"] = name, ["prefab"] = "Characters/Deva/Man/Guard", ["race"] = "Deva", ["aspect"] = "Banar", ["gender"] = "Male",
    };

    static OID KnownCharacter(string name) => new(GameServers.OwnRealm!.World.Do(world => world.Accounts.FindCharacter(name)!.Id));

    /// <summary>Looks go through the request. What the realm would not take from a client, such as any body, is written in afterwards.</summary>
    OID? MakeCharacter(Arrival arrival)
    {
        var request = AskingFor(arrival.Name);
        var beyond = new Realm.Properties { ["model"] = PlainBody };
        foreach (var (key, wish) in arrival.Wishes)
        {
            if (key.StartsWith("custom:", StringComparison.Ordinal)) request[key] = wish;
            else beyond[key == "prefab" ? "model" : key] = wish.Boxed;
        }
        var entry = NetworkAPI.CreateCharacter(request)!;
        if (!entry.Status) throw new InvalidOperationException($"The realm refuses {arrival.Name}: {entry.Text("errorMessage")}");
        InRealm(world =>
        {
            foreach (var (key, value) in beyond) world.Accounts.FindCharacter(arrival.Name)!.Properties[key] = value;
        });
        return entry.CharacterId;
    }
}
