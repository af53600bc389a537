/*
 * Plays through finding, forming and leading a party in the canvas windows, and through PK mode.
 * Arrive brings the named companions near the guest, while Named and Row find what to click. Waits
 * on a condition stand wherever the realm has to answer first, and fixed pauses only let the
 * picture settle.
 */
using Qel;
using Selvane;

/// <summary>Finding company with the older canvas windows, and keeping it.</summary>
static class CanvasPartyStations
{
    /// <summary>
    /// Together with the guest these make a party of eight.
    /// </summary>
    static readonly string[] seven = ["Ana", "Belan", "Chiro", "Devi", "Eshan", "Fara", "Hira"];

    /// <summary>
    /// Looks the name up under the root "Canvas" at each call, so the window that holds it must
    /// already exist.
    /// </summary>
    static CanvasBox Named(string name) => Scenes.Find("Canvas")!.FindFirst(name)!.Box!;

    /// <summary>
    /// Rows without a member give null and are passed over; with no match First throws.
    /// </summary>
    static QelPartyRow Row(string name) => Scenes.FindComponents<QelPartyRow>().First(row => row.Member()?.name == name);

    /// <summary>
    /// Companions stand two apart in a row before the guest: for three names x is -2, 0 and 2, with
    /// z at 3. Without names it only enters and settles.
    /// </summary>
    static async Task<Visit> Arrive(Tour tour, params string[] names)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        foreach (var (place, name) in names.Index()) await visit.Bring(name, new(place * 2 - 2, 0, 3));
        return visit;
    }

    [Station(35, Ui = "canvas")]
    static async Task A_party_on_the_canvas(Tour tour)
    {
        var visit = await Arrive(tour, "Ana", "Belan", "Chiro");
        await tour.Seconds(3);
        await tour.Save("canvas-party-alone");
        await tour.Click(Named("Party button"));
        var nearby = Find<QelNearbyPlayers>();
        // The count must equal the number of companions brought in by Arrive, or the wait does not
        // end well.
        await tour.Until(() => nearby.Rows.Count() == 3);
        await tour.Click(nearby.Rows.First(row => row.name.Text == "Ana").button);
        await tour.Seconds(0.5);
        await tour.Save("canvas-party-nearby");
        // The invitation has to be accepted before Ana has a party row to click.
        await tour.Until(() => visit.PartyMates.Contains("Ana"));
        await tour.Press(Key.Escape);
        await tour.Seconds(0.2);

        await tour.Click(Row("Ana"), button: 1);
        await tour.Seconds(0.3);
        await tour.Save("canvas-party-menu");
        await tour.Click(Named("remove"));
        await tour.Seconds(0.3);
        await tour.Save("canvas-party-question");
    }

    [Station(36, Ui = "canvas")]
    static async Task Parties_around_and_the_rules_on_the_canvas(Tour tour)
    {
        var visit = await Arrive(tour, "Ana", "Belan", "Chiro");
        // Ana and Belan form a party of their own, so that the finder has one to list.
        visit.InRealm(static world => world.Try(world.Companion("Ana"), "party Belan"));
        await tour.Click(Named("Party button"));
        await tour.Click(Named("parties tab"));
        var finder = Find<QelPartyFinder>();
        await tour.Until(() => finder.Rows.Any());
        await tour.Click(finder.Rows.First().button);
        await tour.Seconds(0.5);
        await tour.Save("canvas-party-finder");
        await tour.Click(Named("rules tab"));
        await tour.Click(Named("auto"));
        await tour.Seconds(0.5);
        await tour.Save("canvas-party-rules");
    }

    [Station(37, Ui = "canvas")]
    static async Task Seven_companions_and_a_pet_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GatherParty(seven);
        SelvaneGroup.Instance!.PromoteToLeader(SelvaneGroup.Instance.Members[0].oid);
        await visit.Try("as Hira offline");
        foreach (var effect in (string[])["Blinded", "Turning Wheel", "Clear Water", "Mending Light"]) await visit.Try($"as Chiro effect {effect}");
        visit.InRealm(world =>
        {
            // The cast cuts off fractions: with a maximum of 333, Belan's share of 0.4 gives 133.
            foreach (var (name, share) in new[] { ("Ana", 0.8), ("Belan", 0.4), ("Eshan", 0.15) })
                world.Companion(name).Set("health", (int)(world.Companion(name).Properties.Find<int>("health-max") * share));
        });
        await visit.Try("effect Iron Skin");
        await visit.Try("summon Wolf");
        await tour.Press(Key.Return);
        await tour.Seconds(1.5);
        await tour.Save("canvas-party-full");
    }

    [Station(38, Ui = "canvas")]
    static async Task PK_mode_on_the_canvas(Tour tour)
    {
        var visit = await Arrive(tour);
        await visit.Try("level 20");
        await visit.GoTo("Qel_MainWorld", "Ring");
        var ana = await visit.MeetCompanion("Ana");
        await tour.Save("canvas-pk-off");
        await tour.Click(Find<CanvasPKToggle>().button);
        // The toggle takes effect only once Ana counts as attackable, so the attack waits for it.
        await tour.Until(() => ana.CheckBooleanProperty("attackable"));
        await visit.Attack(ana);
        // The state turns after the attack, and a picture taken sooner could miss it.
        await tour.Until(() => QelPk.State == QelPk.Purple);
        await tour.Save("canvas-pk-on");
    }
}
