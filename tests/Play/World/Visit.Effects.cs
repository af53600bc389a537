using Qel;
using Selvane;

namespace Tests;

// What the services of the world show.
public sealed partial class Visit
{
    /// <summary>The objects of all scenes whose names begin so.</summary>
    public static SceneObject[] Shown(string beginning) =>
        [.. Scenes.Everything.Where(thing => thing.Name.StartsWith(beginning, StringComparison.Ordinal))];

    public async Task<SceneObject> Sees(string beginning)
    {
        await Game.Until(() => Shown(beginning).Length > 0, what: $"{beginning} is shown");
        return Shown(beginning)[0];
    }

    public Task SeesNoMore(string beginning) => Game.Until(() => Shown(beginning).Length == 0, what: $"{beginning} is gone");

    /// <summary>Waits for effects of creatures, as a player has who met one of the kind before.</summary>
    public Task Download(params string[] effects) => Game.Until(
        () => effects.Count(name => QelMobOndaraFx.PrefabFor(name) is null) == 0 && QelMobOndaraFx.Ready(), what: "the effects are downloaded");

    /// <summary>Until the effect of the player's arrival is over, whether or not it was downloaded in time.</summary>
    public async Task HasArrived()
    {
        await Download(QelPlayerSpawnFx.AppearFx);
        await Game.Seconds(0.3);
        await SeesNoMore("FX_mob_" + QelPlayerSpawnFx.AppearFx);
    }

    /// <summary>By the player's hand, in one blow.</summary>
    public Task Slay(SelvaneObjectNode foe)
    {
        InRealm(world => world.Get<Realm.Combat>().Hurt(Guest, Guest.Instance.Find(foe.Oid)!, 1_000_000));
        return Answered();
    }
}
