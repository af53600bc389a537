/*
 * Feeds pointer, wheel, finger and key input to the game and pictures what comes of it: the
 * camera, running and jumping, clicks on the ground and on a foe. Two stations differ: one lays
 * the pointer images out on a sheet without entering a world, the other sends debug shapes from
 * the realm to be drawn. The rest start with Enter, so that input meets a settled scene. Input
 * that is pressed and not released stays held into the picture, and some stations depend on that.
 */
using Selvane;

static class InputStations
{
    /// <summary>
    /// Enters a world and lets it settle before any input. Only the camera's station asks for an
    /// inhabited one.
    /// </summary>
    static async Task<Visit> Enter(Tour tour, bool inhabited = false)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = inhabited });
        await visit.Settle();
        return visit;
    }

    [Station(Touch = true)]
    static async Task The_view_is_turned_zoomed_and_kept_out_of_walls(Tour tour)
    {
        var visit = await Enter(tour, inhabited: true);
        await tour.Save("input-view-at-first");
        await visit.TurnView(new(-130, -50));
        await visit.TurnWheel(-6);
        await tour.Seconds(1.5);
        await tour.Save("input-view-far-by-mouse");

        // One finger alone first drags the view 550 across and 70 in height. The second then lands
        // 50 away from it and moves off until they are 470 apart, and this spreading brings the
        // camera close.
        await visit.Touch(InputKind.PointerDown, (1, 400, 300));
        await visit.Touch(InputKind.PointerMove, (1, 950, 370));
        await visit.Touch(InputKind.PointerDown, (2, 900, 370));
        await visit.Touch(InputKind.PointerMove, (2, 480, 370));
        await visit.Touch(InputKind.PointerUp, (1, 950, 370), (2, 480, 370));
        await tour.Seconds(1);
        await tour.Save("input-view-close-by-fingers");

        // The wheel takes the camera out again first. Only from a distance does the turn that
        // follows bring it against the ground.
        await visit.TurnWheel(-5);
        await visit.TurnView(new(0, 200));
        await tour.Seconds(2);
        await tour.Save("input-view-pulled-in-by-the-ground");
    }

    [Station(Touch = true)]
    static async Task Keys_run_and_jump(Tour tour)
    {
        await Enter(tour);
        // Only the press is fed, so W stays held. D joins it half a second later, and the jump is
        // therefore made while running aslant.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await tour.Seconds(0.5);
        Input.Feed(new(InputKind.KeyDown) { Key = Key.D });
        await tour.Press(Key.Space);
        await tour.Seconds(0.25);
        await tour.Save("input-jump");
    }

    [Station(Touch = true)]
    static async Task Clicks_lead_over_the_ground_and_to_a_foe(Tour tour)
    {
        var visit = await Enter(tour);
        // The click is worked out from a point in the world, 1.5 to the side and 4 ahead of the
        // player, so it does not depend on the size of the screen.
        await visit.ClickAt(Visit.OnScreen(visit.Player.Position + new Vector3(-1.5f, 0, 4)));
        await tour.Seconds(0.3);
        await tour.Save("input-click-marker");
        await tour.Seconds(1);

        var foe = await visit.MeetFoe(new(3, 0, 7));
        await tour.Seconds(2);
        await visit.ClickAt(Visit.OnScreen(foe));
        // The click has to lead the player over to the foe before a blow can fall, so the wait is
        // for the foe's id and not for a fixed time.
        await tour.Until(() => visit.Struck == foe.Oid);
        await tour.Seconds(0.3);
        await tour.Save("input-click-foe");

        var rules = visit.Controller.ControllerSettings!;
        rules.softTargetMode = rules.autoSelectTargetByCrosshair = true;
        await tour.Frames(3);
        await tour.Save("input-crosshair");
    }

    /// <summary>The system draws the pointer, so no picture of the screen has it. Each is shown on dark and light, in range and out of it.</summary>
    [Station(Touch = true)]
    static Task The_pictures_of_the_pointer(Tour tour)
    {
        // Each picture gets a cell of 48 texels, drawn three times as large. Seven names in three
        // rows make a sheet of 1008 by 432.
        const int Cell = 48, Zoom = 3;
        string[] names = ["default", "attack", "loot", "speak", "skin", "socket", "look"];
        var (width, height) = (names.Length * Cell * Zoom, 3 * Cell * Zoom);
        var sheet = new Colour[width * height];
        foreach (var (column, name) in names.Index())
        {
            var plain = Resources.Load<Texture>("Pointers/" + name)!;
            Paste(plain, column, 2, Colour.Parse("#1B2030"));
            // The middle row has the tinted form, for a target out of range. The other two rows
            // have the plain picture, once on dark and once on light.
            Paste(SelvaneCursor.tintTexture2D(plain, new(0.5f, 0.5f, 0.5f), 0.2f)!, column, 1, Colour.Parse("#1B2030"));
            Paste(plain, column, 0, Colour.Parse("#C9B79A"));
        }
        tour.Save("input-pointers", Texture.FromPixels(width, height, sheet));
        // Nothing here has to be awaited, so a finished task is returned.
        return Task.CompletedTask;

        void Paste(Texture picture, int column, int row, Colour ground)
        {
            for (var y = 0; y < Cell * Zoom; y++)
            {
                for (var x = 0; x < Cell * Zoom; x++)
                {
                    // Whole-number division repeats each texel three times both ways: x of 0, 1
                    // and 2 all read texel 0. Where a picture is smaller than its cell the pixel
                    // is clear, and what goes beyond 48 is cut off.
                    var pixel = x / Zoom < picture.Width && y / Zoom < picture.Height ? (Colour)picture.Texel(x / Zoom, y / Zoom) : Colour.Clear;
                    // The sheet is stored row after row. The first pixel of column 1, row 1 is at
                    // 144 * 1008 + 144 = 145,296. The colour is blended by its own alpha, so a
                    // clear pixel gives the plain ground.
                    sheet[(row * Cell * Zoom + y) * width + column * Cell * Zoom + x] = Colour.Lerp(ground, pixel.WithAlpha(1), pixel.A);
                }
            }
        }
    }

    [Station(Touch = true)]
    static async Task A_server_shows_developers_its_shapes_and_sights(Tour tour)
    {
        var visit = await Enter(tour);
        var at = visit.Player.Position;
        // The numbers in a key are the object and the shape: o0num says that object 0 has three,
        // and r0_1 is the radius of its second.
        Realm.Properties shapes = new() { ["clear"] = true, ["num"] = 1, ["o0num"] = 3, ["r0_1"] = 1.5f, ["r0_2"] = 0.4f };
        shapes["t0_0"] = "Box";
        shapes["t0_1"] = "Sphere";
        shapes["t0_2"] = "Capsule";
        Put(shapes, "p0_0", "", at + new Vector3(-2, 1, 4));
        // The box has a centre and three axes. The axes are directions with a length, so the
        // player's position is not added to them; the capsule below has two end points in the
        // world instead.
        Put(shapes, "p0_0", "0", Vector3.Up);
        Put(shapes, "p0_0", "1", Vector3.Right * 0.7f);
        Put(shapes, "p0_0", "2", Vector3.Forward * 0.5f);
        Put(shapes, "p0_1", "", at + new Vector3(2, 0.75f, 5));
        Put(shapes, "p0_2", "0", at + new Vector3(2, 0, 1));
        Put(shapes, "p0_2", "1", at + new Vector3(2, 1.6f, 1));
        Realm.Properties cone = [];
        // The cone is told by the player's place and three points, one ahead and one to each side.
        Put(cone, "loc", "", at);
        Put(cone, "loc", "RF", at + new Vector3(1, 0, 6));
        Put(cone, "loc", "R60", at + new Vector3(4, 0, 3));
        Put(cone, "loc", "R300", at + new Vector3(-4, 0, 3));
        visit.InRealm(_ =>
        {
            visit.Guest.Tell("DNM_colliders", shapes);
            visit.Guest.Tell("ability_targets_angle", cone);
        });
        await visit.Answered();
        await tour.Save("input-server-debug");

        // Spreads a point over three keys, with the axis between the two parts: "p0_0" and "1"
        // give p0_0X1, p0_0Y1 and p0_0Z1.
        static void Put(Realm.Properties values, string before, string after, Vector3 point)
        {
            values[$"{before}X{after}"] = point.X;
            values[$"{before}Y{after}"] = point.Y;
            values[$"{before}Z{after}"] = point.Z;
        }
    }
}
