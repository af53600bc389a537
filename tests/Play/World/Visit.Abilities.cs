using Selvane;

namespace Tests;

// Abilities and the bar that they lie on.
public sealed partial class Visit
{
    public List<SelvaneAction> Bar => Actions.Instance!.PlayerActions[0];

    public string[] NamesOnTheBar => [.. Bar.Select(action => action.actionObject?.name).OfType<string>()];

    /// <summary>Uses the slot that holds an ability or an item.</summary>
    public void UseSlot(string name) => Bar.First(action => action.actionObject?.name == name).Activate();

    /// <summary>Makes the player a master of a path, with all its abilities on the bar.</summary>
    public Task Master(int path)
    {
        InRealm(world =>
        {
            Guest.Character.IsVeteran = true;
            Guest.Character.Properties["aspectId"] = path;
            world.Get<Realm.Abilities>().Teach(Guest);
        });
        return Answered();
    }
}
