using Qel;
using Selvane;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>Lays a Mire with its loot beside the player, and searches it.</summary>
    public async Task<QelLootWindow> SearchCorpse()
    {
        var id = 0L;
        InRealm(world =>
        {
            var mire = world.Spawn("Mire", place: Guest.Place + new Realm.Place(1.2f, 0, 0));
            world.Get<Realm.Items>().DropLoot(mire, Guest);
            id = mire.Id;
        });
        await Game.Until(() => ClientAPI.GetObjectNode(id) is { CreatedGo: true });
        NetworkAPI.SendTargetedCommand(id, "/getLootList");
        await Game.Until(() => QelLootWindow.IsOpen);
        await Game.Seconds(0.6);
        return QelLootWindow.Instance!;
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
