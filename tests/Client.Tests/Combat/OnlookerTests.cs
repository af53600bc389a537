using Qel;
using Selvane;
using Tests.RealmItself;
using static Tests.RealmItself.BareClients;

namespace Tests.Fights;

public sealed class OnlookerTests
{
    [Fact]
    public void Two_clients_see_each_others_spells_and_what_they_leave() => Visit.ToTheWorld(async visit =>
    {
        using var others = new BareClients(GameServers.OwnRealm!);
        var (character, line) = others.Enter("Ben");
        var id = character.ToLong();
        Say(line, id, new SceneLoadedMessage());
        await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true });
        var ben = visit.World.GetObjectNode(id)!;

        visit.InRealm(world => world.Try(world.FindPlayer(id)!, "cast Mind Ward"));
        await visit.Game.Until(() => Visit.EffectsOn(ben).Contains("FX_status_PFX_MS"));
        Assert.EndsWith("_FIST", Visit.CasterOf(ben)!.LastAnimSet);

        var me = visit.Player.Oid;
        visit.InRealm(world => world.Try(world.FindPlayer(me)!, "cast Iron Skin"));
        await visit.Game.Until(() => Visit.EffectsOn(visit.Player).Contains("FX_status_IFX_Defence"));
        Assert.Equal(["Ondara/Cast", "Ondara/Apply", "Ondara/Status/IFX_Defence"], OrdersOn(line).Skip(3).Take(3));
    });

    static IEnumerable<string> OrdersOn(Stream line)
    {
        while (true)
            if (WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(line).ReadBytes())) is InvokeEffectMessage order)
                yield return order.EffectName;
    }
}
