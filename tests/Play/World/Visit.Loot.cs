using Qel;
using Selvane;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>Lays a Mire with its loot beside the player, and searches it.</summary>
    public async Task<QelLootWindow> SearchCorpse()
    {
        await SearchCorpse(static () => QelLootWindow.IsOpen);
        await Game.Seconds(0.6);
        return QelLootWindow.Instance!;
    }

    /// <summary>The same in another set-up, whose window shows the loot.</summary>
    public async Task SearchCorpse(Func<bool> isOpen)
    {
        var id = 0L;
        InRealm(world =>
        {
            var mire = world.Spawn("Mire", place: Guest.Place + new Realm.Place(1.2f, 0, 0));
            world.Get<Realm.Items>().DropLoot(mire, Guest);
            id = mire.Id;
        });
        await Game.Until(() => ClientAPI.GetObjectNode(id) is { CreatedGo: true });
        Inventory.Search(id);
        await Game.Until(isOpen);
    }

    /// <summary>Gives a boss its last blow, and waits for the toast of its result.</summary>
    public async Task SlayBoss(string name)
    {
        var boss = await Summon(name, new(0, 0, 6));
        ClientAPI.SetTarget(boss.Oid);
        InRealm(world => world.Get<Realm.Combat>().Hurt(Guest, Guest.Instance.Find(boss.Oid)!, QelSafeClient.Stat(boss, "health")));
        await Game.Until(() => QelOverlay.Instance!.Root.Find("qel_bossloot_toast") is { IsShown: true });
    }

    /// <summary>Begins the three seconds of work on the vein of moon iron.</summary>
    public async Task<QelGatherWindow> Harvest()
    {
        const int Vein = 7;
        Crafting.Instance!.HarvestResource(Vein);
        await Game.Until(() => QelGatherWindow.IsGathering);
        return QelGatherWindow.Instance!;
    }
}
