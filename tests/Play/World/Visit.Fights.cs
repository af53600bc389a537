using Qel;
using Selvane;

namespace Tests;

// Fighting the realm's own creatures.
public sealed partial class Visit
{
    public Element Veil => QelDeathVeil.Instance!.Get<Document>()!.Root!;

    public int Stat(string name) => QelSafeClient.Stat(Player, name);

    /// <summary>Calls one of the realm's creatures to a place so far from the player.</summary>
    public async Task<SelvaneObjectNode> Summon(string creature, Vector3 away)
    {
        var place = Player.Position + away;
        var id = 0L;
        InRealm(world => id = world.Spawn(creature, Guest.Instance, new(place.X, place.Y, place.Z)).Id);
        await Game.Until(() => World.GetObjectNode(id) is { CreatedGo: true }, what: $"{creature} is there");
        return World.GetObjectNode(id)!;
    }

    /// <summary>Selects somebody, and presses the attack key.</summary>
    public Task Attack(SelvaneObjectNode foe)
    {
        ClientAPI.SetTarget(foe.Oid);
        return Game.Press(Key.R);
    }

    public async Task Die()
    {
        await Try("die");
        await Game.Until(() => QelDeathVeil.IsUp, what: "the veil is up");
        await Answered();
    }
}
