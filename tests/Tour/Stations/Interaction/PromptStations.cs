/*
 * Brings the player near chests, workshops, veins, people and fallen foes, and pictures the prompt
 * each one calls up; a last station does the same for a loosed beast and for stealth. The player
 * or the body is placed at a small offset, and the station waits until the prompt's finder or the
 * player's state has caught up. Bodies that have had their turn are dismissed or changed, because
 * they could otherwise be offered in place of the next.
 */
using Qel;
using Selvane;

/// <summary>What the prompt offers in the village, and what goes beside the player.</summary>
static class PromptStations
{
    /// <summary>
    /// Used both for the path that is mastered and for the aspect that is set, which have to agree.
    /// </summary>
    const int Druka = 4;

    [Station]
    static async Task The_prompt_offers_chests_stations_and_veins(Tour tour)
    {
        var visit = await tour.EnterWorld(new()
        {
            Prepare = world =>
            {
                // The fixtures and workshops are put in while the world is prepared, so they are
                // there when the player arrives.
                world.Inhabit<Realm.Fixtures>();
                world.Inhabit<Realm.Workshops>();
            },
        });
        await visit.GoTo("Qel_MainWorld", "Gate");
        foreach (var (name, picture) in ((string, string)[])[("Pilgrims' Chest", "chest"), ("Anvil", "anvil"), ("Lost Parcel", "parcel")])
        {
            await visit.StandAt(name, new(-1.1f, 0, -1.2f));
            // The camera is turned the same way at each stop, so the offset above puts the object
            // at a like place in each picture.
            visit.Controller.CameraYaw = 0;
            await tour.Seconds(2);
            await tour.Save(picture);
        }
        await visit.GoTo("Yard", "Gate");
        await visit.StandAt("Moon Iron Vein", new(1.1f, 0, -1.2f));
        await tour.Seconds(2);
        await tour.Save("vein");
        // The scene can hold several veins, so the one nearest to the player is taken. There must
        // be one, since the result is used without a test.
        var nearest = Scenes.FindComponents<ResourceNode>().MinBy(vein => Vector3.Distance(vein.Object.Position, visit.Player.Position))!;
        // Aims half a unit above the vein's foot. The point is worked out once and serves for both
        // hovering and clicking, so the camera has to stay still in between.
        var vein = Camera.Main!.WorldToScreen(nearest.Object.Position + Vector3.Up / 2);
        await tour.Point(InputKind.PointerMove, vein);
        await tour.Seconds(0.5);
        await tour.Save("vein-pointed-at");
        await tour.Point(InputKind.PointerDown, vein);
        await tour.Point(InputKind.PointerUp, vein);
        await tour.Until(static () => SelvaneClipMixerDriver.LocalPlayer!.OneShot?.Name == "Quarry");
        await tour.Seconds(1);
        await tour.Save("vein-worked");
        // Both parts are needed: the window can be open while gathering still goes on, and the
        // picture is of the result.
        await tour.Until(static () => QelGatherWindow.IsOpen && !QelGatherWindow.IsGathering);
        await tour.Seconds(1);
        await tour.Save("gathered");
    }

    [Station]
    static async Task The_prompt_offers_talk_loot_and_stalls(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        var finder = InteractWithObject.Instance!;
        // Waits until the finder has chosen this very body, then gives the prompt a second to
        // appear. HasTarget is tested first, so the nearest node is read only when there is one.
        async Task Offered(SelvaneObjectNode body, string picture)
        {
            await tour.Until(() => finder.HasTarget && finder.NearestObjectNode!.Oid == body.Oid);
            await tour.Seconds(1);
            await tour.Save(picture);
        }

        visit.Controller.CameraYaw = 0;
        // The wolf is called first, so the elder has to be offered although a summon is about.
        await visit.Try("summon Wolf");
        var elder = await visit.Summon("Tollan", new(1.4f, 0, 1.8f));
        await Offered(elder, "talk-past-a-summon");
        await visit.Dismiss(elder);
        var foe = await visit.Summon("Mire", new(1.2f, 0, 1.2f));
        await visit.Slay(foe);
        await Offered(foe, "loot");
        await tour.Press(Key.F);
        await tour.Seconds(0.7);
        await tour.Save("looted");

        var keeper = await visit.Bring("Ana", new(1.5f, 0, 0.5f));
        await visit.Change(keeper, ("playerShop", true));
        await Offered(keeper, "shop");
        // With her stall closed, Ana no longer stands between the prompt and the corpse that comes
        // next.
        await visit.Change(keeper, ("playerShop", false));

        // The box is widened to 5 each way, so a corpse 4.2 ahead is found and offered. It is
        // still beyond reach when F is pressed, which is what the picture shows.
        finder.interactionBoxHalfSize = new(5, 1, 5);
        var far = await visit.Summon("Mire", new(1, 0, 4.2f));
        await visit.Slay(far);
        await tour.Seconds(4);
        await tour.Press(Key.F);
        await tour.Seconds(0.4);
        await tour.Save("too-far");
    }

    [Station]
    static async Task A_loosed_beast_an_artifact_and_stealth(Tour tour)
    {
        var visit = await BlowStations.Enter(tour, "Reedcutter");
        await visit.Master(Druka);
        await visit.SetOwn(("aspect", Druka));
        await visit.OpenSkillTree(level: 20);
        await visit.ChooseSkill("Loose Kudu");
        await tour.Save("skills-of-the-shadow");
        await visit.ClickInTree("dc_x");
        // Slots count from 0 here, so the keys 1 and 2 pressed further down use these two skills
        // in this order.
        await visit.Lay("Loose Kudu", 0);
        await visit.Lay("Step into Shadow", 1);

        await BlowStations.Wield(visit, "Lotus Lamp");
        var foe = await visit.Summon("Practice dummy", new(1, 0, 7));
        await visit.ClickAt(Visit.OnScreen(foe));
        await tour.Press(Key.Alpha1);
        // Health below its maximum is the sign that the beast has struck.
        await tour.Until(() => QelSafeClient.Stat(foe, "health") < QelSafeClient.Stat(foe, "health-max"));
        await tour.Seconds(2);
        await tour.Save("beast-strikes-beside-the-lamp");

        await tour.Press(Key.Alpha2);
        await tour.Until(() => QelSafeClient.Stat(visit.Player, "stealth") > 0);
        await BlowStations.Wield(visit, "Ford Spear");
        await tour.Seconds(2);
        await tour.Save("in-stealth");
        // The command works both ways: here it ends the stealth that the skill began, and further
        // down it starts it again.
        await visit.Try("stealth");
        await tour.Seconds(1);
        await tour.Save("back-whole");

        // The usual view is switched off and another put on the player, so that only the second
        // one draws the next stealth.
        Scenes.FindComponent<QelStealthView>()!.Enabled = false;
        visit.Player.SceneObject!.Add<InvisibilitySelfView>();
        await visit.Try("stealth");
        await tour.Seconds(1);
        await tour.Save("a-faint-name-alone");
    }
}
