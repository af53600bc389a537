using Selvane;

namespace Tests;

// What the prompt offers besides people.
public sealed partial class Visit
{
    /// <summary>Stands beside something of the home map, and waits until the prompt names it.</summary>
    public async Task StandAt(string name, Vector3 away)
    {
        InRealm(world =>
            world.SetDown(Guest, Guest.Instance.Things.First(thing => thing.Name == name).Place + new Realm.Place(away.X, away.Y, away.Z)));
        await Answered();
        await Game.Until(() => InteractWithObject.Instance is { HasTarget: true } finder && finder.TargetName == name, what: $"{name} is offered");
    }
}
