/*
 * Checks what can be seen of a player and of others when stealth, gear, pets and artifacts change.
 * Drawn and Companions read the scene itself, so the tests compare what is on show and not what
 * the properties say. Most steps change a property or give a command, wait until the look has
 * followed, and then compare. The last test runs over two visits with a restart between them, and
 * the second relies on the channel chosen in the first.
 */
using Selvane;

namespace Tests.Interaction;

public class OwnLooksTests
{
    /// <summary>
    /// A renderer can be out of sight in three ways: switched off itself, forced off, or below a
    /// hidden object. It counts as drawn if none of them holds.
    /// </summary>
    static Renderer[] Drawn(SelvaneObjectNode who) =>
        [.. who.SceneObject!.GetAllInChildren<Renderer>()
            .Where(renderer => renderer is { Enabled: true, ForcedOff: false, Object.HiddenInTree: false })];

    /// <summary>
    /// Lists both kinds together, so a match on a single name also proves that the other kind shows
    /// nothing.
    /// </summary>
    static string[] Companions(SelvaneObjectNode who) =>
        [.. ((string[])["Pets", "Artifacts"]).SelectMany(kind => who.SceneObject!.Find(kind)!.Children)
            .Where(model => model.Active).Select(model => model.Name)];

    [Fact]
    public void Who_sneaks_is_gone_with_all_that_is_put_on_meanwhile_and_comes_back_whole() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var skins = Drawn(visit.Player).OfType<SkinRenderer>().ToArray();
        await visit.Try("stealth");
        await visit.Game.Until(() => Drawn(visit.Player).Length == 0);
        // The weapon is put on while nothing is drawn, so its new renderer has to be hidden too.
        await visit.Wield("Reedcutter");
        await visit.Game.Frames(2);
        Assert.Empty(Drawn(visit.Player));

        // A stealth value that cannot be read as a number must count as no stealth.
        await visit.Change(visit.Player, ("stealth", "no number"));
        await visit.Game.Until(() => Drawn(visit.Player).Any(renderer => renderer is WorldText));
        Assert.Equal(skins, Drawn(visit.Player).OfType<SkinRenderer>());
        Assert.Contains(visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponObject()!.Get<Renderer>(), Drawn(visit.Player));
    });

    [Fact]
    public void Only_deep_stealth_switches_the_model_off_and_leaves_a_faint_name() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var body = visit.Player.SceneObject!;
        var view = body.Add<InvisibilitySelfView>();
        var skin = body.GetInChildren<SkinRenderer>()!;
        var name = Visit.PlateOf(visit.Player).NameRichLabel!;
        // 999 and 1000 are the two sides of the limit: the model stays at the first and goes at
        // the second.
        await visit.Change(visit.Player, ("stealth", 999));
        await visit.Game.Seconds(0.5);
        Assert.True(skin.Enabled);
        await visit.Change(visit.Player, ("stealth", 1000));
        await visit.Game.Until(() => !skin.Enabled);
        Assert.Equal(0.15f, name.Colour.A);
        // Stealth is still 1000 here, so switching off the view alone must bring back the model
        // and the full name, at once and without a frame between.
        view.Enabled = false;
        Assert.Equal((true, 1), (skin.Enabled, name.Colour.A));
    });

    [Fact]
    public void One_of_pet_and_artifact_shows_on_others_and_after_a_restart() => Visit.AcrossARestart(async visit =>
    {
        string[] both = ["Kala Ratri", "Lotus Lamp"];
        await visit.Try("level 20");
        foreach (var name in both) (await visit.Receive(name)).Activate();
        // Waits for the artifact's property too, or the pet might stand alone merely because the
        // artifact had not arrived.
        await visit.Game.Until(() => visit.Player.PropertyExists("ArtifactDisplayID") && Companions(visit.Player) is ["Pet_NightCub"]);
        visit.Player.SceneObject!.Get<PetArtifactDisplayManager>()!.ToggleChannel();
        Assert.Equal(["Artifact_LotusLamp"], Companions(visit.Player));

        var ana = await visit.Bring("Ana", new(2, 0, 2));
        // A channel of "x" is no number and falls back to the pet; the 1 that is set below picks
        // the artifact.
        await visit.Change(ana, Visit.Wearing("Pet", "NightCub"), Visit.Wearing("Artifact", "LotusLamp"), ("petArtifactChannel", "x"));
        await visit.Game.Until(() => Companions(ana) is ["Pet_NightCub"]);
        visit.InRealm(world => world.Companion("Ana").Ask("sv.SET_AVATAR_STATE", new() { ["prop"] = "petArtifactChannel", ["value"] = 1 }));
        await visit.Game.Until(() => Companions(ana) is ["Artifact_LotusLamp"]);
    }, async visit =>
    {
        await visit.Game.Until(() => Companions(visit.Player).Length > 0);
        // Putting the gear on again must not bring back the pet beside the artifact.
        visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.ReApplyEquipDisplay();
        await visit.Game.Frames(3);
        Assert.Equal(["Artifact_LotusLamp"], Companions(visit.Player));
    });
}
