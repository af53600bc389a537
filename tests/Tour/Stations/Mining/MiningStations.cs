/*
 * Photographs mining: the camp, the bars, the miners of each tribe, and one vein worked from the
 * first blow to the result. InAHollow is the common way in, giving a pickaxe and standing the
 * player in a named chamber; MineARichVein and AttuneAndMine then run one script for mouse and for
 * touch, with the form as the prefix of the picture names. Veins are grown by command and looked
 * up by the id that comes back. Steps wait for scene objects such as debris or a lit strike
 * button, since the pictures have to fall on particular moments of the work.
 */
using Qel;

static class MiningStations
{
    [Station]
    static Task Mining_a_rich_vein(Tour tour) => MineARichVein(tour, "desk");

    [Station(Touch = true)]
    static Task Mining_a_rich_vein_with_fingers(Tour tour) => MineARichVein(tour, "touch");

    [Station]
    static Task Attuning_and_auto_mining(Tour tour) => AttuneAndMine(tour, "desk");

    [Station(Touch = true)]
    static Task Attuning_and_auto_mining_with_fingers(Tour tour) => AttuneAndMine(tour, "touch");

    [Station]
    static async Task The_camp_and_its_warden(Tour tour)
    {
        // Set before the world is entered, as the warden is looked for by name further down.
        QelMineWorld.ShowWarden = true;
        var visit = await tour.EnterWorld();
        await visit.Try("mine shards");
        await visit.GoToRuzize();
        await tour.Click(visit.Hud.Need("hud_map"));
        await tour.Seconds(1);
        await tour.Save("camp");

        // The third shard in the collection's order; fewer than three would throw here.
        await visit.StandAt(QelMineNet.Nodes.Values.Where(static node => node.IsShard).ElementAt(2).pos + new Vector3(1.2f, 0, -1.2f));
        await visit.StartWork();
        await tour.Seconds(0.6);
        await tour.Save("camp-shard");

        await visit.StandAt(QelMineNet.WardenPos + new Vector3(0.5f, -0.48f, -4.5f));
        await tour.Until(() => Scenes.Find("Warden Riviza") is not null);
        await tour.Seconds(1);
        await tour.Save("camp-warden");
    }

    [Station]
    static async Task Mining_without_the_cast_rail(Tour tour)
    {
        var visit = await InAHollow(tour);
        // With the rail gone, the mining HUD has to show its own bars, which are what these
        // pictures are about.
        QelCastRail.Instance!.Object.Destroy();
        await visit.Try("mine attune 2");
        await tour.Seconds(1);
        await tour.Save("own-bars-attuning");
        await tour.Click(visit.Hud.Need("qel_mine_travel"));
        await visit.Answered();
        // The confluence is grown where the player ends up, so the journey has to be over first.
        await tour.Until(() => !QelMineNet.Travelling);

        var confluence = QelMineNet.Nodes[await visit.Grow("confluence")].pos;
        await tour.SaveFrom("confluence", confluence + new Vector3(3.6f, 1.9f, 0.6f), confluence + Vector3.Up * 0.3f);
        await visit.StartWork();
        await tour.Until(() => visit.Hud.Need("qel_mine_strike").IsShown);
        await tour.Seconds(0.2);
        await tour.Save("own-bars-strike");
        await visit.StrikeGlint(visit.Hud.Need("qel_mine_strike"));
    }

    [Station]
    static async Task Miners_of_every_tribe(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("hour 11");
        await visit.GoTo("Qel_MainWorld");
        await visit.Settle();
        var vein = await visit.Grow("vein");
        // Meet counts from the player, so this spot four behind him is the line in which the
        // miners stand.
        var row = visit.Player.Position + Vector3.Back * 4;
        var view = HeldView.Hold(row + Vector3.Back, row);
        int[] picks = [508420, 21001, 21002];
        foreach (var sex in (string[])["Male", "Female"])
        {
            var miners = new List<Selvane.SelvaneObjectNode>();
            foreach (var (place, tribe) in GameServers.OwnRealm!.World.Book["races"].Index())
            {
                var body = tribe.Parts("genders").First(gender => gender.Name == sex).Text("body");
                // They stand 1.3 apart from x -4.9: the first tribe at -4.9, the fourth at -1.
                miners.Add(await visit.Meet($"{body}/Traveller", new(place * 1.3f - 4.9f, 0, -4), 115, [("race", tribe.Id)]));
            }
            visit.InRealm(_ =>
            {
                // The property joins the shared vein's id and a pick, with the three picks dealt
                // in turn: miners 0 and 3 carry the same one.
                foreach (var (place, miner) in miners.Index()) visit.Guest.Instance.Find(miner.Oid)!.Set("qelMine", $"{vein}|{picks[place % 3]}");
            });
            await visit.Answered();
            view.From = row + new Vector3(0, 1.6f, -5.6f);
            view.At = row + Vector3.Up * 0.9f;
            // The two waits catch one swing: raised at 1.9 seconds, struck 0.22 later.
            await tour.Seconds(1.9);
            await tour.Save($"tribes-{sex.ToLowerInvariant()}-raised");
            await tour.Seconds(0.22);
            await tour.Save($"tribes-{sex.ToLowerInvariant()}-struck");
            view.From = row + new Vector3(-3.2f, 1.3f, -2);
            view.At = row + new Vector3(-3.2f, 0.9f, 0);
            await tour.Save($"tribes-{sex.ToLowerInvariant()}-grip");
            // The next sex is met on the same spots, so this row has to be cleared first.
            visit.InRealm(_ => miners.ForEach(miner => visit.Guest.Instance.Remove(visit.Guest.Instance.Find(miner.Oid)!)));
        }
    }

    /// <summary>
    /// Gate keeps the player where GoToRuzize leaves him. Any other name has to match a chamber
    /// exactly, or First throws.
    /// </summary>
    static async Task<Visit> InAHollow(Tour tour, string place = "Moss Hollow", bool touch = false)
    {
        var visit = await tour.EnterWorld(new() { Touch = touch });
        await visit.Try("give Warden's Pickaxe");
        await visit.GoToRuzize();
        if (place != "Gate") await visit.StandAt(QelMineNet.Chambers.Values.First(chamber => chamber.name == place).land);
        return visit;
    }

    static async Task MineARichVein(Tour tour, string form)
    {
        var visit = await InAHollow(tour, touch: form == "touch");
        await visit.Try("mine wake");
        await tour.Seconds(2);
        await tour.Save($"{form}-hollow");

        await visit.StandAt(visit.Player.Position + new Vector3(-6, 0, 3));
        var vein = QelMineNet.Nodes[await visit.Grow("rich")];
        if (form == "desk") await visit.LookAlong(new(-1, 0, 0.8f));
        await tour.Save($"{form}-in-reach");

        await MineBeside(visit, "Ana", vein.pos);
        await tour.Until(() => Scenes.Find("QEL pickaxe anchor") is not null);
        // Given before StartWork, so that it can bear on the vein about to be mined.
        await visit.Try("mine next rare");
        await visit.StartWork();
        await tour.Until(() => Scenes.Find("Debris(Clone)") is not null);
        await tour.Frames();
        await tour.Save($"{form}-blow");
        // The glint is awaited by the class that lights the button, not by the button's own class,
        // under which it is clicked afterwards.
        await tour.Until(() => visit.Rail.FindByClass("cast__strike--on") is not null);
        await tour.Seconds(0.3);
        await tour.Save($"{form}-glint");
        await visit.StrikeGlint(visit.Rail.FindByClass("cast__strike")!);

        await visit.FinishWork();
        await tour.Seconds(0.3);
        await tour.Save($"{form}-result-early");
        await tour.Seconds(0.55);
        await tour.Save($"{form}-result-late");
    }

    /// <summary>Lets a companion work the nearest other vein.</summary>
    static Task MineBeside(Visit visit, string name, Vector3 taken)
    {
        // The nearest node at any other position than the player's own vein, so there must be at
        // least two.
        var vein = QelMineNet.Nodes.Values.Where(node => node.pos != taken).MinBy(node => (node.pos - taken).Length)!;
        visit.InRealm(world =>
        {
            var miner = world.Companion(name);
            miner.Turn = Realm.Turn.Facing(0);
            world.TakeTo(miner, visit.Guest.Instance, new(vein.pos.X, vein.pos.Y, vein.pos.Z - 1.7f));
            world.Try(miner, "give Lucky Pickaxe");
            miner.Ask(QelMineNet.Subtype, new() { ["verb"] = "start", ["node"] = vein.id });
        });
        // The caller awaits this, and so goes on only when the realm's answer is in.
        return visit.Answered();
    }

    static async Task AttuneAndMine(Tour tour, string form)
    {
        var visit = await InAHollow(tour, "Gate", touch: form == "touch");
        await visit.StandAt(QelMineNet.Chambers[1].stone + new Vector3(1.5f, 0, -3.5f));
        await tour.Save($"{form}-at-the-stone");
        await visit.Try("mine attune 2");
        await tour.Seconds(1.5);
        await tour.Save($"{form}-attuning");
        // The blow comes 1.5 seconds into the attuning and breaks it; the second attuning below is
        // left alone and carries the player to chamber 3.
        await visit.BeStruck();
        await tour.Seconds(0.15);
        await tour.Save($"{form}-attuning-broken");

        await visit.Try("mine attune 3");
        await tour.Until(() => QelMineNet.ChamberAt(visit.Player.Position) == 3);
        await visit.Settle();
        var glyph = visit.Hud.Need("qel_mine_auto");
        await (form == "touch" ? visit.Tap(glyph) : tour.Click(glyph));
        await tour.Seconds(1);
        await tour.Save($"{form}-auto-walking");
        // Current is filled once a vein is being worked, which ends the walk.
        await tour.Until(() => QelMineNet.Current is not null);
        if (form == "desk") await visit.LookAlong(visit.Player.SceneObject!.Right);
        await tour.Until(() => Scenes.Find("Debris(Clone)") is not null);
        await tour.Save($"{form}-auto-mining");
    }
}
