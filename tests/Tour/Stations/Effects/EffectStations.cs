/// <summary>What abilities and enchantments show.</summary>
static class EffectStations
{
    [Station]
    static async Task A_foe_is_pushed_and_pulled_and_the_player_dashes(Tour tour)
    {
        var visit = await BlowStations.Enter(tour, "Reedcutter");
        visit.Controller.CameraYaw = 30;
        var foe = await visit.Summon("Mire", new(0, 0, 2.2f));
        await Show(tour, visit, "show Push", 0.15, "push");
        await Show(tour, visit, "show Pull", 0.2, "pull");
        // Here the push is turned on the player, where the two lines before show it used on the
        // foe.
        await Show(tour, visit, "suffer Push", 0.2, "pushed");
        await Show(tour, visit, "show Quake", 0.2, "quake");
        // The foe stood straight ahead of the player, so it is removed before the dashes need the
        // room.
        await visit.Dismiss(foe);
        await Show(tour, visit, "cast Gazelle", 0.25, "dash");
        await Show(tour, visit, "cast Side Step", 0.25, "side-step");
    }

    [Station]
    static async Task Spikes_bolts_and_a_blade_cross_the_market(Tour tour)
    {
        var visit = await BlowStations.Enter(tour, "Reedcutter");
        visit.Controller.CameraYaw = 25;
        await visit.Summon("Mire", new(0, 0, 9));
        // Each delay is the time this effect takes to reach its best moment after the command, so
        // it has to be adjusted together with the effect.
        await Show(tour, visit, "show Spikes", 0.7, "spikes");
        await Show(tour, visit, "show Volley", 0.72, "volley");
        await Show(tour, visit, "show ThrownWeapon", 0.5, "blade-thrown");
        await Show(tour, visit, "show Invocation", 0.8, "invocation");
    }

    [Station]
    static async Task Shields_hide_wings_and_give_them_back(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        // The three effects are laid over each other and none is ended in between: the shield
        // hides the wings, and the special shield hides both.
        await Show(tour, visit, "effect Winged", 0.8, "wings");
        await Show(tour, visit, "effect Veiled", 0.8, "shield-over-wings");
        await Show(tour, visit, "effect Haloed", 0.8, "special-shield-over-both");
        // Taken off from the top down: without the aegis the first shield returns, and without the
        // ward the wings do. The other order would not show both returns.
        await Show(tour, visit, "set shield_aegis false", 0.3, "shield-again");
        await Show(tour, visit, "set shield_ward false", 0.3, "wings-again");
    }

    [Station]
    static async Task Swords_show_their_enchantments_and_a_gem(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        // Places 0 to 3 become x -2, -1, 1 and 2, which leaves the middle free for the player.
        // Three bearers show rising enchantments and the last one a gem.
        foreach (var (place, value) in new[] { "1002;E1", "1002;E5", "1002;E9", "1002;SGem|0|7030" }.Index())
        {
            var bearer = await visit.Meet(visit.Guest.Model, new(place < 2 ? place - 2 : place - 1, 0, -1.5f), 150, ("Main HandDisplayVAL", value));
            // The display value was given when the bearer appeared, so the sword finds it there
            // when it is put in the hand.
            await visit.Arm(bearer, ("One Hand Sword", "Sword"));
        }
        await tour.Seconds(2.5);
        await tour.Save("enchantments");
    }

    [Station]
    static async Task A_row_of_people_makes_every_emote(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        List<(long Oid, string Emote)> row = [];
        // People stand 0.9 apart from x -2.7 to 2.7. Place 3, the one with Pushup, is in the
        // middle and is turned to 100 instead of 150, to be seen more from the side.
        foreach (var (place, emote) in new[] { "Bow", "Dance", "Provoke", "Pushup", "Charge", "Point", "Talk" }.Index())
            row.Add(((await visit.Meet(visit.Guest.Model, new(0.9f * (place - 3), 0, -1.6f), place == 3 ? 100 : 150)).Oid, emote));
        await tour.Seconds(2.5);
        // All are started in one step within the realm, so the emotes run in time with each other.
        // "Bow" becomes "PlayBowAnimation", and people are found again by the ids kept in the row.
        visit.InRealm(_ => row.ForEach(one => visit.Guest.Instance.Find(one.Oid)!.Show($"Play{one.Emote}Animation", -1)));
        await visit.Answered();
        await tour.Seconds(0.7);
        await BlowStations.Still(tour, "emotes-begin");
        await tour.Seconds(0.7);
        await BlowStations.Still(tour, "emotes-go-on");
    }

    [Station]
    static async Task The_effect_bench_plays_an_effect(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        // It lists effects by the names that servers know.
        tour.Meant(Flaw.RawKey, "Sketch");
        await visit.Try("bench");
        await tour.Seconds(2.5);
        // Searches the topmost panel alone, so the bench has to be open and above everything else;
        // First throws if no button carries this text.
        await tour.Click(Panel.TopDown[0].Root.FindAll<Button>().First(button => button.Text == "Blessing"));
        await tour.Seconds(0.7);
        await tour.Save("bench");
    }

    /// <summary>
    /// Runs the command, waits the given seconds and takes a frozen picture. The pause at the end
    /// lets the effect die away, so it does not reach into the next picture.
    /// </summary>
    static async Task Show(Tour tour, Visit visit, string line, double after, string picture)
    {
        await visit.Try(line);
        await tour.Seconds(after);
        await BlowStations.Still(tour, picture);
        await tour.Seconds(1.5);
    }
}
