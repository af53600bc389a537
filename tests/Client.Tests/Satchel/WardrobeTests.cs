/*
 * Plays the wardrobe as a user would, by clicking named parts of the bags window and reading their
 * texts, and then looks at what the bodies carry. Three places are compared: the avatar on the
 * stage shows what is tried on, the player's own body shows what is worn, and a guest property
 * tells others of it. InTheWardrobe prepares weapons and skins, puts some on and opens the
 * wardrobe, in that order. Tests about a restart, another player or a missing wardrobe set up
 * their own world.
 */
using Qel;
using Selvane;

namespace Tests.Satchel;

public class WardrobeTests
{
    /// <summary>
    /// These ids appear in the worn pair, written as "main hand,off hand" with 0 for a hand without
    /// a skin.
    /// </summary>
    const int MoonSabre = 16001, SerpentsFang = 16003, AmberSting = 16004;

    static void InTheWardrobe(string[] worn, Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 20", "kit weapons", "kit skins");
        await visit.PutOn(worn);
        await visit.OpenWardrobe();
        await body(visit);
    });

    /// <summary>
    /// Names the models that can really be seen on a body, leaving out displays whose object is
    /// missing or inactive. The names are sorted, so expected lists must be in alphabetical order.
    /// </summary>
    static string[] Seen(SceneObject? body) =>
    [
        .. body!.Get<SelvaneMobAppearance>()!.activeEquipDisplays.Values.SelectMany(slot => slot)
            .Where(shown => shown.attachedObject is { Active: true }).Select(shown => shown.equipDisplay.model!.Name).Order(),
    ];

    static string? ToldToOthers(Visit visit) => visit.Guest.Properties.Find<string>("qelSkinWear");

    [Fact]
    public void A_skin_goes_from_the_bag_to_the_gallery_onto_the_weapon_and_back() => InTheWardrobe(["Reedcutter"], async visit =>
    {
        await visit.ClickInBags("iv_wd_tab_bag");
        await visit.PickSkin("Moon Sabre");
        // For a skin from the bag this button moves it into the gallery and does not wear it yet,
        // hence the count of 1 / 10.
        await visit.ClickInBags("iv_wd_wear");
        Assert.Equal(("1 / 10", "6"), (visit.BagsText("iv_wd_count"), visit.BagsText("iv_wd_bagnote")));

        await visit.ClickInBags("iv_wd_tab_gal");
        await visit.PickSkin("Moon Sabre");
        // Picking a skin in the gallery is a trial on the avatar, and the player's body must keep
        // its sword until the wear button is clicked.
        Assert.Equal(["MoonSabre"], Seen(SelvaneSettings.Instance!.characterAvatar));
        Assert.Equal(["Sword"], Seen(visit.Player.SceneObject));

        await visit.ClickInBags("iv_wd_wear");
        Assert.Equal(["MoonSabre"], Seen(visit.Player.SceneObject));
        // The player's own body changes at once, but the property others read arrives later and
        // has to be waited for.
        await visit.Game.Until(() => ToldToOthers(visit) == $"{MoonSabre},0");

        // Taking the skin out of the gallery must also end its wearing, or the body would show a
        // skin that is no longer there.
        await visit.ClickInBags("iv_wd_move");
        Assert.Equal(("0 / 10", "YOU"), (visit.BagsText("iv_wd_count"), visit.BagsText("iv_wd_name")));
        Assert.Equal(["Sword"], Seen(visit.Player.SceneObject));
        Assert.False(QelSkinWear.IsWorn(MoonSabre));
    });

    [Fact]
    public void A_skin_is_still_worn_after_a_restart_but_not_by_another_character() => Visit.AcrossARestart(
        before: async visit =>
        {
            await visit.Arrange("give Reedcutter", "give Moon Sabre");
            await visit.PutOn("Reedcutter", "Moon Sabre");
            await visit.OpenWardrobe();
            await visit.ClickInBags("iv_wd_wear");
        },
        after: async visit =>
        {
            // Nothing is clicked after the restart, so the choice must have been stored and told
            // to others again.
            await visit.Game.Until(() => ToldToOthers(visit) == $"{MoonSabre},0");
            Assert.Equal(["MoonSabre"], Seen(visit.Player.SceneObject));

            // The second character has the same weapon and the same skin in place but never chose
            // to wear it. A choice stored without regard to the character would show here as a
            // Moon Sabre.
            await visit.ChangeCharacter("Bea");
            await visit.Arrange("give Reedcutter", "give Moon Sabre");
            await visit.PutOn("Reedcutter", "Moon Sabre");
            Assert.Equal(["Sword"], Seen(visit.Player.SceneObject));
        });

    [Fact]
    public void The_skin_of_another_player_is_seen_as_soon_as_it_is_worn() => Visit.ToTheWorld(async visit =>
    {
        var other = await visit.MeetSkinOwner("Chiro");
        Assert.Equal(["Sword"], Seen(other.SceneObject));
        await visit.LetWear("Chiro", $"{MoonSabre},0");
        Assert.Equal(["MoonSabre"], Seen(other.SceneObject));
        // After a pair with an unreadable half, neither the skin it names nor the Moon Sabre from
        // before may show.
        await visit.LetWear("Chiro", $"{AmberSting},nonsense");
        Assert.Equal(["Sword"], Seen(other.SceneObject));
    });

    [Fact]
    public void Without_a_wardrobe_skins_are_worn_from_their_sockets() => Visit.ToTheWorld(async visit =>
    {
        // The layout is cut before the bags are used, so that the window is built without a
        // wardrobe.
        Visit.CutFromTheBags("""<Use layout="inventory/wardrobe"/>""");
        await visit.Arrange("give Reedcutter", "give Moon Sabre");
        await visit.PutOn("Reedcutter");
        await visit.OpenWardrobe();
        await visit.OpenCard(visit.Cell("Moon Sabre"));
        Assert.Equal("Ready to put Moon Sabre in the gallery", visit.BagsText("iv_skin_note"));
        // The same button does two steps: the first click puts the skin in the gallery, the second
        // wears it.
        await visit.ClickInBags("iv_skin_wear");
        await visit.ClickInBags("iv_skin_wear");
        Assert.Equal("Moon Sabre - worn", visit.BagsText("iv_skin_note"));
        Assert.Equal(["MoonSabre"], Seen(visit.Player.SceneObject));

        await visit.Choose(visit.Socket("Weapon Skin I"), "TAKE OFF");
        Assert.Equal(["Sword"], Seen(visit.Player.SceneObject));
        // Asking for the missing wardrobe must leave a note in the window instead of failing.
        QelInventoryWindow.OpenWardrobe();
        Assert.Equal("The Wardrobe is not in this build of the window.", visit.BagsText("iv_note"));
    });

    [Fact]
    public void Two_daggers_wear_two_skins() => InTheWardrobe(["Moth Dagger", "Moth Dagger", "Serpent's Fang", "Amber Sting"], async visit =>
    {
        await visit.ClickInBags("iv_wd_both");
        await visit.ClickInBags("iv_wd_wear");
        await visit.ClickInBags("iv_wd_hand_off");
        // Three quick clicks must end with the off hand bare and the main hand untouched.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.Bags.Need("iv_wd_off")));
        await visit.Painted();
        Assert.Equal($"{SerpentsFang},0", QelSkinWear.Signature());

        await visit.PickSkin("Amber Sting");
        // The off hand is still the chosen one, so this skin lands in the second place of the pair
        // and leaves the first alone.
        await visit.ClickInBags("iv_wd_wear");
        Assert.Equal($"{SerpentsFang},{AmberSting}", QelSkinWear.Signature());
        Assert.Equal(["AmberSting", "SerpentFang"], Seen(visit.Player.SceneObject));

        // This skin is on the main hand while the off hand is chosen, and the button must still
        // call it worn.
        await visit.PickSkin("Serpent's Fang");
        Assert.Equal("WORN", visit.BagsText("iv_wd_wear_t"));
    });

    [Fact]
    public void What_cannot_be_done_is_said_in_the_wardrobe() => InTheWardrobe(["Dawn's Promise"], async visit =>
    {
        Assert.Equal("Not in this version's skin list yet", visit.BagsText("iv_wd_what"));
        Assert.False(visit.Bags.Need("iv_wd_wear").Enabled);

        // With full bags there is no room for the skin to go back to, so it must be refused with a
        // note and stay selected.
        await visit.Arrange("fill");
        await visit.ClickInBags("iv_wd_move");
        Assert.Equal(("UNEQUIP: your bags are full.", "Dawn's Promise"), (visit.BagsText("iv_wd_note"), visit.BagsText("iv_wd_name")));
    });

    [Fact]
    public void Closing_the_window_ends_the_trying_on() => InTheWardrobe(["Reedcutter", "Moon Sabre"], async visit =>
    {
        // The key closes the open window. Opening it again must not return to the wardrobe or
        // leave the tried skin on the avatar.
        await visit.Game.Press(Key.I);
        await visit.OpenBags();
        Assert.False(QelInventoryWindow.InWardrobe);
        Assert.Equal(["Sword"], Seen(SelvaneSettings.Instance!.characterAvatar));
    });
}
