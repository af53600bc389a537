/*
 * Sets people in a row before the player and saves pictures of what they wear, wield and do. Each
 * station enters the world, calls Meet for each person with a model, a place in the row and
 * properties, and then Watch, which takes over the camera through a Tripod. Later changes go
 * through the visit as properties of the same people. Watch can be called again to move the
 * camera, while the field of view is set by the stations themselves.
 */
using Selvane;
using static Tests.Visit;

static class GearStations
{
    const string Man = "Characters/Deva/Man/Traveller", Woman = "Characters/Deva/Woman/Traveller";
    /// <summary>
    /// People stand 4 units ahead of the player. A turn of 180 faces a camera on the player's side,
    /// and one near 0 shows it their backs.
    /// </summary>
    const float Ahead = 4, Facing = 180;

    /// <summary>
    /// The helmet must stay first, because one person wears watch[1..], the same set without it.
    /// </summary>
    static readonly (string, object?)[] watch =
    [
        Wearing("Helmet", "WatchHelm"), Wearing("Armor", "WatchCuirass"), Wearing("Gloves", "TravellerGloves"),
        Wearing("Pants", "MarshTrousers"), Wearing("Boots", "RoadBoots"),
    ];

    /// <summary>
    /// The property takes a list, even for a single kind of weapon.
    /// </summary>
    static (string, object?) Wielding(string kind) => ("weaponType", new List<object?> { kind });

    static Task<SelvaneObjectNode> Meet(Visit visit, string model, float side, float turn, params (string, object?)[] properties) =>
        visit.Meet(model, new(side, 0, Ahead), turn, properties);

    /// <summary>Holds the camera still, after the player's controls have moved it.</summary>
    [Order(ComponentStep.Last)]
    sealed class Tripod : Component
    {
        /// <summary>
        /// Watch sets both and the late frame reads them. They must differ, or there is no
        /// direction to look in.
        /// </summary>
        public Vector3 Stands, LooksAt;

        /// <summary>
        /// Written anew each late frame, because the player's controls move the camera each time
        /// before it.
        /// </summary>
        protected override void OnLateFrame() => Object.SetPlace(Stands, Quaternion.Look(LooksAt - Stands));
    }

    /// <summary>Takes the camera from the player, and looks at the row of people; from beyond it when the distance is negative.</summary>
    static async Task Watch(Tour tour, Visit visit, float distance = 3.4f)
    {
        // A second call finds the same tripod and only moves it.
        var tripod = Camera.Main!.Object.GetOrAdd<Tripod>();
        tripod.LooksAt = visit.Player.Position + new Vector3(0, 1.05f, Ahead);
        // The distance is counted from the row, 4 ahead of the player. With 3.4 the camera is 0.6
        // ahead of the player, with 13 it is 9 behind, and with -3.8 it is 7.8 ahead, looking back
        // at the row from beyond.
        tripod.Stands = tripod.LooksAt + new Vector3(0, 0.3f, -distance);
        await tour.Seconds(1.5);
    }

    [Station]
    static async Task Armour_a_costume_over_it_and_wigs(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The third person is turned to 310 degrees, mostly away from the camera, so that the
        // plait can be seen. The last gets no properties and shows the bare model.
        SelvaneObjectNode[] row =
        [
            await Meet(visit, Man, -1.8f, Facing - 20, watch),
            await Meet(visit, Woman, -0.6f, Facing, [.. watch[1..], Wearing("Pants", "WatchSkirt"), Wearing("Wigs", "HermitCoils")]),
            await Meet(visit, Woman, 0.6f, Facing + 130, Wearing("Armor", "FerrymanTunic"), Wearing("Wigs", "MoonlitPlait")),
            await Meet(visit, Man, 1.8f, Facing + 20),
        ];
        await Watch(tour, visit);
        await tour.Save("looks-armour");
        foreach (var person in row) await visit.Change(person, Wearing("Costume", "FestivalDress"));
        await tour.Seconds(0.5);
        await tour.Save("looks-costume");
        // Without an item the costume comes off again, and the view from afar shows what was under
        // it.
        foreach (var person in row) await visit.Change(person, Wearing("Costume"));
        // From 13 away the camera is behind the player, who would stand in front of the row.
        visit.Player.SceneObject!.Active = false;
        await Watch(tour, visit, distance: 13);
        Camera.Main!.FieldOfView = 15;
        await tour.Save("looks-from-afar");
    }

    [Station]
    static async Task Weapons_carried_and_drawn(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The trigger box is 30 wide around the player and so holds the whole row. While it is
        // there the weapons are carried; it is destroyed later to have them drawn.
        var sanctuary = new SceneObject("Sanctuary") { Position = visit.Player.Position };
        sanctuary.Add<BoxCollider>(box => (box.IsTrigger, box.Size) = (true, Vector3.One * 30));
        sanctuary.Add<SelvaneRegion>(region => region.regionType = SelvaneRegionType.Sanctuary);
        (string Main, string Off, string Kind)[] arms =
        [
            ("Sword", "Shield", "One Hand Sword"), ("GreatSword", "", "Two Hand Sword"), ("Spear", "", "Spear"),
            ("", "Bow", "Bow"), ("Dagger", "Dagger", "Dagger"), ("Staff", "", "Two Hand Staff"),
        ];
        // Six people stand one unit apart from -2.5 to 2.5, men and women in turn. A turn of 15
        // shows their backs, where weapons are carried.
        foreach (var (i, (main, off, kind)) in arms.Index())
            await Meet(visit, i % 2 == 0 ? Man : Woman, i - 2.5f, 15, Wearing("Main Hand", main), Wearing("Off Hand", off), Wielding(kind));
        await Watch(tour, visit, distance: 3.6f);
        await tour.Save("looks-weapons-carried");
        visit.Player.SceneObject!.Active = false;
        // Kept so that the narrow view from afar can be undone for the last picture.
        var lens = Camera.Main!.FieldOfView;
        Camera.Main.FieldOfView = 9;
        await Watch(tour, visit, distance: 23);
        await tour.Save("looks-weapons-from-afar");
        Camera.Main.FieldOfView = lens;
        sanctuary.Destroy();
        // The people still face away from the player, so the camera goes beyond them to see drawn
        // weapons from the front. The wait in Watch also gives them time to draw.
        await Watch(tour, visit, distance: -3.8f);
        await tour.Save("looks-weapons-drawn");
    }

    [Station]
    static async Task Skins_a_wave_and_a_seat(Tour tour)
    {
        var visit = await tour.EnterWorld();
        (string, object?)[] sword =
            [Wearing("Main Hand", "Sword"), Wearing("Weapon Skin I", "MoonSabre"), Wearing("Weapon Skin II", "EmberBlade")];
        (string, object?)[] daggers =
            [Wearing("Main Hand", "Dagger"), Wearing("Off Hand", "Dagger"), Wearing("Weapon Skin I", "SerpentFang")];
        // The skins are given as a pair: with a single sword the second number is 0, and with two
        // daggers both are filled.
        await Meet(visit, Man, -2.2f, 120, [.. sword, Wielding("One Hand Sword"), ("qelSkinWear", "16001,0")]);
        await Meet(visit, Woman, -1, 140, [.. sword, Wielding("One Hand Sword"), ("qelSkinWear", "16002,0")]);
        await Meet(visit, Man, 0.2f, 150, [.. daggers, Wielding("Dagger"), ("qelSkinWear", "16003,16003")]);
        var waving = await Meet(visit, Woman, 1.2f, Facing);
        await Meet(visit, Man, 2.2f, Facing + 25, ("sitState", 1));
        await Watch(tour, visit, distance: 3.8f);
        // The wave starts only after Watch has waited, so that the picture catches it 0.7 seconds
        // in.
        await visit.Change(waving, ("emoteAnim", "t:Wave"));
        await tour.Seconds(0.7);
        await tour.Save("looks-skins-and-gestures");
    }

    [Station]
    static async Task Changing_shape_sneaking_and_leaving(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var changing = await Meet(visit, Man, -1.9f, Facing - 40, watch);
        var sneaking = await Meet(visit, Woman, 0, Facing, [.. watch, Wearing("Main Hand", "Sword")]);
        var leaving = await Meet(visit, "Creatures/Lion", 1.9f, Facing + 50);
        await Watch(tour, visit);
        // The three changes follow each other without a pause, so that one picture shows them all
        // under way.
        await visit.Change(changing, ("model", Woman));
        await visit.Change(sneaking, ("stealth", 1));
        await visit.Dismiss(leaving);
        await tour.Seconds(1.1);
        await tour.Save("looks-fades");
    }
}
