/*
 * Follows weapons through a character's sockets: drawn in a fight, at rest afterwards, covered by
 * a skin, hidden, and moved to another model. The tests set properties such as "combatstate",
 * "sitState" and "qelSkinWear" and then read stranger.Gear, whose entries name the object and its
 * socket. Several depend on elapsed game time, so the waits between the steps are part of what is
 * tested. Others count BareWeaponAttached to find gear that is attached more often than needed.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.Appearance;

public class WeaponTests
{
    /// <summary>
    /// Most tests start with the fight on, because without it the weapon hangs in "Rest Main Hand"
    /// and not in the hand.
    /// </summary>
    static readonly (string, object?) fighting = ("combatstate", true), sword = Wearing("Main Hand", "Sword");

    [Fact]
    public void A_new_weapon_takes_the_place_of_the_old_one() => Dressed.Play([sword, fighting], async (visit, stranger) =>
    {
        var old = stranger.Look.GetWeaponObject()!;
        Assert.Equal(["Sword in Main Hand"], stranger.Gear);
        await stranger.Change(Wearing("Main Hand", "Spear"));
        await visit.Game.Frames();
        Assert.True(old.Destroyed);
        Assert.Equal(["Spear in Main Hand"], stranger.Gear);
        // Wearing without an item empties the slot, and no display may be left behind for it.
        await stranger.Change(Wearing("Main Hand"));
        Assert.Empty(stranger.Look.activeEquipDisplays);
    });

    [Fact]
    public void Weapons_are_put_away_half_a_second_after_a_fight_unless_the_server_keeps_them_drawn() =>
        Dressed.Play([sword, Wearing("Helmet", "WatchHelm"), fighting], async (visit, stranger) =>
        {
            // The delay runs from here: after 0.4 seconds the sword is still in hand, after 0.6 it
            // is at rest. The helmet stays where it is, since only weapons are put away.
            stranger.Node.SetProperty("combatstate", false);
            await visit.Game.Seconds(0.4);
            Assert.Contains("Sword in Main Hand", stranger.Gear);
            await visit.Game.Seconds(0.2);
            Assert.Equal(["Helm in Hat", "Sword in Rest Main Hand"], stranger.Gear);

            await stranger.Change(("weaponIsDrawn", true), fighting);
            await stranger.Change(("combatstate", false));
            await visit.Game.Seconds(2);
            Assert.Contains("Sword in Main Hand", stranger.Gear);
            // The fight ended two seconds ago, so the delay is long over and the sword goes to
            // rest within two frames of the server letting go.
            await stranger.Change(("weaponIsDrawn", false));
            await visit.Game.Frames(2);
            Assert.Contains("Sword in Rest Main Hand", stranger.Gear);
        });

    [Fact]
    public void A_skill_from_a_seat_takes_the_weapon_in_hand() => Dressed.Play([sword, fighting], async (visit, stranger) =>
    {
        await stranger.Change(("sitState", 1));
        await visit.Game.Seconds(1);
        // Sitting puts the sword to rest although the fight is still on.
        Assert.Equal(["Sword in Rest Main Hand"], stranger.Gear);
        var driver = stranger.Model.Get<SelvaneClipMixerDriver>()!;
        // The run clip merely serves as some clip to play; it is playing it as a skill that brings
        // the sword back to the hand.
        driver.PlaySkillClip(driver.run);
        await visit.Game.Seconds(0.3);
        Assert.Equal(["Sword in Main Hand"], stranger.Gear);
    });

    [Fact]
    public void A_skin_covers_the_weapon_in_its_hand_while_it_is_worn() =>
        Dressed.Play([sword, Wearing("Off Hand", "Shield"), Wearing("Weapon Skin I", "MoonSabre"), fighting], async (visit, stranger) =>
        {
            // The skin is already equipped but shows only once qelSkinWear names it.
            Assert.Equal(["Shield in Off Hand", "Sword in Main Hand"], stranger.Gear);
            await stranger.Change(("qelSkinWear", "16001,0"));
            Assert.Equal(["MoonSabre in Main Hand", "Shield in Off Hand"], stranger.Gear);

            stranger.Look.WeaponToRest("Main Hand", 5);
            Assert.Equal(["MoonSabre in Rest Main Hand", "Shield in Off Hand"], stranger.Gear);
            // Hiding takes the shield away too. Both return within 1.1 seconds, and the sabre
            // returns to its rest socket, not to the hand.
            stranger.Look.HideWeapon(1);
            Assert.Empty(stranger.Gear);
            await visit.Game.Seconds(1.1);
            Assert.Equal(["MoonSabre in Rest Main Hand", "Shield in Off Hand"], stranger.Gear);

            // A value that cannot be read counts as no skin: the sword is back, and with the
            // shield that makes two pieces, so the sabre is gone.
            await stranger.Change(("qelSkinWear", "nonsense"));
            Assert.Contains(stranger.Gear, seen => seen.StartsWith("Sword", StringComparison.Ordinal));
            Assert.Equal(2, stranger.Gear.Length);
        });

    /// <summary>
    /// The first number is for the main hand and the second for the off hand. Each row starts from
    /// "16003,0", so the second row moves the skin across and the first repeats the same value. The
    /// expected texts are in alphabetical order, not by hand.
    /// </summary>
    [Theory]
    [InlineData("16003,0", "Dagger in Off Hand", "SerpentFang in Main Hand")]
    [InlineData("0,16003", "Dagger in Main Hand", "SerpentFang in Off Hand")]
    [InlineData("16003,16003", "SerpentFang in Main Hand", "SerpentFang in Off Hand")]
    public void A_dagger_skin_is_worn_in_either_hand_or_in_both(string worn, string first, string second) => Dressed.Play(
        [Wearing("Main Hand", "Dagger"), Wearing("Off Hand", "Dagger"), Wearing("Weapon Skin I", "SerpentFang"), fighting],
        async (_, stranger) =>
        {
            await stranger.Change(("qelSkinWear", "16003,0"));
            await stranger.Change(("qelSkinWear", worn));
            Assert.Equal([first, second], stranger.Gear);
        });

    [Fact]
    public void What_the_player_puts_on_shows_in_the_world_and_in_the_character_window_with_the_skin_picked_here() => ToTheYard(async visit =>
    {
        // The table of slots comes after the player.
        await visit.Answered();
        var preview = Looks.MakePreview(Dressed.Woman, new("Stage") { Layer = Layers.Stage });
        SelvaneSettings.Instance!.CharacterAvatar = preview.Object;
        // Only the last entry is usable: "x" is no number and "=5" has no weapon type. The bad
        // entries before it must not keep it from being found. The key holds the player's Oid, so
        // the player has to be there first.
        Preferences.Set(CharacterKey.Of(QelSkinWear.KeyV2, visit.Player.Oid), "Bow=x|=5|One Hand Sword=16002");
        visit.InRealm(world => world.Ledger.Deal().Give(visit.Guest, world.Ledger.Make("Reedcutter"), Realm.Spot.Worn("Main Hand")).Close());
        await visit.Answered();
        Assert.Equal(["Sword in Rest Main Hand"], Dressed.GearOf(preview));
        // The weapon has to take over the layer of its model and not stay on the one it was made
        // with.
        Assert.Equal(Layers.Stage, preview.GetWeaponObject()!.Layer);
        Assert.Equal("Sword", visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponName());

        // The saved choice is looked up by weapon type, so the equipped item needs the subType
        // "One Hand Sword". That leads to 16002 and the EmberBlade, although the MoonSabre is worn
        // as well.
        Inventory.Instance!.equippedItems[0] = new() { slot = "Main Hand", subType = "One Hand Sword", templateId = 1001 };
        await visit.Change(visit.Player, Wearing("Weapon Skin I", "MoonSabre"), Wearing("Weapon Skin II", "EmberBlade"));
        Assert.Equal(["EmberBlade in Rest Main Hand"], Dressed.GearOf(preview));
    });

    [Fact]
    public void Who_appears_in_clothes_of_their_own_choice_is_not_armed_anew_for_every_piece() => ToTheYard(async visit =>
    {
        var made = 0;
        SelvaneMobAppearance.BareWeaponAttached += (_, _, _, _) => made++;
        (string, object?)[] clothes = [("TorsoModel", "Torso_Sash"), ("HipsModel", "Hips_Robe"), ("FeetModel", "Feet_Slippers")];
        var stranger = await visit.Meet(Dressed.Man, new(0, 0, 3), 0, [Wearing("Main Hand", "Axe"), .. clothes]);
        // The arming on first appearance is not counted, only what the change of model causes.
        made = 0;
        await visit.Change(stranger, ("model", Dressed.Woman));
        // Over the new body's clothes, when its appearance is bound, and on the old body for the sake of its previews.
        Assert.InRange(made, 1, 3);
    });

    [Fact]
    public void A_table_of_slots_that_comes_again_does_not_make_gear_change_twice() => Dressed.Play([], async (visit, stranger) =>
    {
        // If each of these events signed the character up once more, the single change below would
        // attach the axe several times.
        for (var i = 0; i < 3; i++) SelvaneEventSystem.DispatchEvent(EVENTS.SLOTS_UPDATE, "");
        await visit.Game.Frames(2);
        // Counting starts after the events have been dealt with, so only the axe is counted.
        var attached = 0;
        SelvaneMobAppearance.BareWeaponAttached += (_, _, _, _) => attached++;
        await stranger.Change(Wearing("Main Hand", "Axe"));
        Assert.Equal(1, attached);
    });

    [Fact]
    public void Gear_moves_to_the_sockets_of_a_model_that_arrives_later() => Dressed.Play([sword, fighting], (_, stranger) =>
    {
        var brought = new SceneObject("Model", stranger.Model).Add<SelvaneMobSockets>();
        // Only the hand socket is set on the new model. The sword moves to it, while the rest
        // socket, which is not set, falls back to the character's own model.
        brought.SetSocketTransform("Main Hand", new("Claw", brought.Object));
        stranger.Look.SetupSockets(brought);
        Assert.Equal(["Sword in Claw"], stranger.Gear);
        Assert.Same(stranger.Model, stranger.Look.GetRestSocketTransform("Main Hand"));
        return Task.CompletedTask;
    });
}
