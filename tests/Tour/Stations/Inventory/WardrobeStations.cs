/// <summary>Trying weapon skins on and wearing them; and the pet at its owner's heel.</summary>
static class WardrobeStations
{
    /// <summary>
    /// Skins are worn from the bag first and then chosen in the gallery, for sword and shield, for
    /// a bow, and for two daggers. Each PutOn changes what the hands hold, and so which skins suit
    /// them, which is why the weapons must change before the skins are picked.
    /// </summary>
    [Station]
    static async Task Skins_in_the_wardrobe(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Name = "Anjali" });
        await visit.Arrange("level 47", "kit weapons", "kit skins", "give Cuirass of the Lamplit Watch", "give Boots of the Long Road");
        await visit.PutOn("Reedcutter", "Gatewatch Shield", "Cuirass of the Lamplit Watch", "Boots of the Long Road");
        await visit.OpenWardrobe();
        await visit.ClickInBags("iv_wd_tab_bag");
        await tour.Seconds(0.8);
        await visit.PickSkin("Moon Sabre");
        await Save("bag");

        // A worn skin leaves the list and the others close up, so card 0 is another skin on each
        // of the seven passes. The count has to cover the loose skins of the kit, or the picture
        // would still show some.
        for (var skins = 0; skins < 7; skins++)
        {
            await visit.ClickInBags("iv_wd_card_0");
            await visit.ClickInBags("iv_wd_wear");
        }
        await Save("no-loose-skins");

        await visit.ClickInBags("iv_wd_tab_gal");
        await tour.Seconds(0.8);
        await Wear("Lotus Guard");
        await Wear("Rain God's Bow");
        // Only picked, not worn, so the gallery is pictured with a skin being tried on beside
        // those already in use.
        await visit.PickSkin("Ember Blade");
        await Save("gallery");

        await visit.TurnStage("iv_wd_seat", degrees: 60);
        await Save("turned");
        await visit.TurnStage("iv_wd_seat", degrees: -60);

        // The bow's skin was worn above while the sword was in hand; now the bow itself is held
        // and the same skin can be seen on it.
        await visit.PutOn("Heron's Bow");
        await visit.PickSkin("Rain God's Bow");
        await Save("both-hands");

        // The name stands twice to fill both hands.
        await visit.PutOn("Moth Dagger", "Moth Dagger");
        await Wear("Serpent's Fang");
        await visit.PickSkin("Amber Sting");
        // Chooses the off hand before wearing, so that Amber Sting goes there and Serpent's Fang
        // keeps the other hand.
        await visit.ClickInBags("iv_wd_hand_off");
        await visit.ClickInBags("iv_wd_wear");
        await Save("daggers");

        async Task Wear(string skin)
        {
            await visit.PickSkin(skin);
            await visit.ClickInBags("iv_wd_wear");
        }

        async Task Save(string name)
        {
            await tour.Seconds(1);
            await tour.Save($"wardrobe/{name}");
        }
    }

    [Station]
    static async Task The_skin_and_the_stall_of_another_player(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Chiro must be met first, as the next two steps act on the player of that name.
        await visit.MeetSkinOwner("Chiro");
        await visit.LetWear("Chiro", "16001,0");
        await visit.Arrange("as Chiro stall");
        await tour.Seconds(2);
        await tour.Save("wardrobe/seen-by-others");
    }

    [Station]
    static async Task Skins_in_a_layout_without_the_wardrobe(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Name = "Anjali" });
        // Cut out before the window is opened, so that OpenWardrobe meets a layout without the
        // wardrobe. The skins are then worn with iv_skin_wear instead of iv_wd_wear.
        Tests.Visit.CutFromTheBags("""<Use layout="inventory/wardrobe"/>""");
        await visit.Arrange("level 47", "kit weapons", "kit skins");
        await visit.PutOn("Moth Dagger", "Moth Dagger", "Serpent's Fang", "Moon Sabre");
        await visit.OpenWardrobe();
        await visit.ClickInBags("iv_skin_wear");
        await tour.Seconds(2);
        await visit.OpenCard(visit.Socket("Weapon Skin I"));
        await tour.Save("inventory/skin-bar");
    }

    [Station]
    static async Task A_pet_at_heel(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit pet");
        await visit.PutOn("Kala Ratri");
        // A short walk, then a pause, so that the pet is pictured following its owner and not just
        // where it appeared.
        await tour.Hold(Key.A, seconds: 0.3);
        await tour.Seconds(0.6);
        await tour.Save("inventory/pet-at-heel");

        await visit.OpenBags();
        await visit.ClickInBags("iv_tab_3");
        await tour.Seconds(1);
        await visit.TurnStage("iv_petstage", degrees: 140);
        await tour.Save("inventory/pet-turned");
    }
}
