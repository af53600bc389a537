/*
 * Checks that what one player does reaches another, using the real client and a bare one called
 * Ben. In one direction the visitor's client must draw the effects of Ben's spell. In the other
 * the test reads the raw messages on Ben's line, through MessagesOn and its filter OrdersOn.
 * Reading uses the line up, so checks must follow the order in which things were done.
 */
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

        // The spell is cast inside the realm in Ben's name, so the visitor's client learns of it
        // only through the server.
        visit.InRealm(world => world.Try(world.FindPlayer(id)!, "cast Mind Ward"));
        await visit.Game.Until(() => Visit.EffectsOn(ben).Contains("FX_status_PFX_MS"));
        Assert.EndsWith("_FIST", Visit.CasterOf(ben)!.LastAnimSet);

        var me = visit.Player.Oid;
        visit.InRealm(world => world.Try(world.FindPlayer(me)!, "cast Iron Skin"));
        await visit.Game.Until(() => Visit.EffectsOn(visit.Player).Contains("FX_status_IFX_Defence"));
        // The first three orders on the line belong to the earlier Mind Ward and are skipped.
        // Take(3) also ends the reading, because the sequence has no end of its own.
        Assert.Equal(["Ondara/Cast", "Ondara/Apply", "Ondara/Status/IFX_Defence"], OrdersOn(line).Skip(3).Take(3));
    });

    [Fact]
    public void Another_client_is_told_of_glow_wing_skin_and_stealth_within_two_seconds() => Visit.ToTheWorld(async visit =>
    {
        // The weapon starts at enchantment 2, so that ";E13" can only come from the later command.
        await visit.Wield("Reedcutter", enchanted: 2);
        using var others = new BareClients(GameServers.OwnRealm!);
        var (character, line) = others.Enter("Ben");
        Say(line, character.ToLong(), new SceneLoadedMessage());
        await visit.Game.Until(() => visit.World.GetObjectNode(character.ToLong()) is { CreatedGo: true });
        var me = visit.Player.Oid;
        void Try(string command) => visit.InRealm(world => world.Try(world.FindPlayer(me)!, command));
        // Lets two seconds pass, then reads on from where the last check stopped until a message
        // about the visitor carries the word. Messages passed over on the way are gone for later
        // checks.
        async Task BenHears(string property, string word)
        {
            await visit.Game.Seconds(2);
            // Other objects send properties too, so only those about the visitor count.
            var told = MessagesOn(line).OfType<ObjectPropertyMessage>().Where(message => message.Oid == me);
            Assert.Contains(told, message => $"{message.Properties.GetValueOrDefault(property).Boxed}".Contains(word, StringComparison.Ordinal));
        }

        Try("patron 2");
        Try("enchant 13");
        await BenHears("Main HandDisplayVAL", ";E13");
        QelWeaponGlow.HideMine = true;
        await BenHears(QelWeaponGlow.PropHide, "1");
        QelWingSkin.Wanted = true;
        await BenHears(QelWingSkin.Prop, "1");
        Try("stealth");
        await BenHears("stealth", "1000");
    });

    static IEnumerable<string> OrdersOn(Stream line) => MessagesOn(line).OfType<InvokeEffectMessage>().Select(order => order.EffectName);

    /// <summary>
    /// Reads one message from the line for each step of the caller and never finishes by itself.
    /// Callers have to stop once they have what they need.
    /// </summary>
    static IEnumerable<BaseWorldMessage?> MessagesOn(Stream line)
    {
        while (true) yield return WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(line).ReadBytes()));
    }
}
