using Selvane;

namespace Tests;

// Somebody whose looks the realm changes.
public sealed partial class Visit
{
    /// <summary>The property that makes a slot show a display; without one, nothing.</summary>
    public static (string, object?) Wearing(string slot, string display = "") => (slot + "DisplayID", Realm.Items.DisplayPath(display));

    /// <summary>Lets somebody appear at a distance from the player, turned by so many degrees, and waits for the body.</summary>
    public async Task<SelvaneObjectNode> Meet(string model, Vector3 away, float turn, params (string Key, object? Value)[] properties)
    {
        var place = Player.Position + away;
        var facing = Quaternion.About(Vector3.Up, turn);
        long id = 0;
        InRealm(world =>
        {
            var stranger = new Realm.Creature(id = world.NextId(), "Stranger", model)
            {
                Place = new(place.X, 0, place.Z),
                Turn = new(facing.X, facing.Y, facing.Z, facing.W),
            };
            foreach (var (key, value) in properties) stranger.Properties[key] = value;
            Guest.Instance.Add(stranger);
        });
        await Answered();
        await Game.Until(() => World.GetObjectNode(id) is { CreatedGo: true });
        return World.GetObjectNode(id)!;
    }

    /// <summary>Lets the realm change somebody's properties, and waits until the client knows.</summary>
    public Task Change(SelvaneObjectNode who, params (string Key, object? Value)[] properties)
    {
        var changes = new Realm.Properties();
        foreach (var (key, value) in properties) changes[key] = value;
        InRealm(_ => Guest.Instance.Find(who.Oid)!.Set(changes));
        return Answered();
    }

    /// <summary>Lets the realm take somebody out of the world.</summary>
    public Task Dismiss(SelvaneObjectNode who)
    {
        InRealm(_ => Guest.Instance.Remove(Guest.Instance.Find(who.Oid)!));
        return Answered();
    }
}
