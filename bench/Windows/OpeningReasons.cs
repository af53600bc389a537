using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// Windows that have nothing to show unless something has happened: each gets its reason, and then the player's deed after which it opens.
/// The realm's answer counts as a part of the opening.
/// </summary>
static class OpeningReasons
{
    /// <summary>Prepares the reason and gives the deed. Most windows need none: their key opens them.</summary>
    public static Action Of(GameWindow window) => window switch
    {
        QelLootWindow => SearchCorpse(),
        QelGatherWindow => Harvest(),
        QelDialogueWindow => Address(),
        _ => window.Open,
    };

    static Realm.World World => GameServers.OwnRealm!.World;
    static Realm.Player Guest(Realm.World world) => world.Players.Single(static player => player is not Realm.Companion);

    static Action SearchCorpse()
    {
        var corpse = Bring("Mire", static (world, mire) => world.Get<Realm.Items>().DropLoot(mire, Guest(world)));
        return () => NetworkAPI.OpenByCommand(corpse, "/getLootList");
    }

    static Action Address()
    {
        var npc = Bring("Barro", static (_, _) => { });
        return () => NpcInteraction.Instance!.GetInteractionOptionsForNpc(npc);
    }

    /// <summary>As if the work at a plant were just done. It comes to the player, who would be too far away.</summary>
    static Action Harvest()
    {
        foreach (var plant in Scenes.FindComponents<ResourceNode>()) plant.Object.Position = QelSafeClient.Player!.Position;
        return static () =>
        {
            // In play it comes by itself, without a question.
            MessageDispatcher.Instance.HoldPicture();
            NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, "/try harvest");
        };
    }

    /// <summary>Lets somebody stand beside the player, and waits until he can be seen.</summary>
    static long Bring(string name, Action<Realm.World, Realm.Creature> prepare)
    {
        var id = World.Do(world =>
        {
            var guest = Guest(world);
            var thing = world.Spawn(name, guest.Instance, guest.Place + new Realm.Place(1.2f, 0, 1));
            prepare(world, thing);
            return thing.Id;
        });
        RealTime.Until(() => ClientAPI.GetObjectNode(id) is { CreatedGo: true });
        return id;
    }
}
