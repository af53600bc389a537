/*
 * Plays mining and gathering from start to finish in a running client against its own realm:
 * working a node by hand, auto-mining, other miners, and what is left after a scene or character
 * change. A typical test grows a node, starts work, and waits with Game.Until for what the client
 * shows, while InRealm changes the realm's side directly. Grow, StartWork and FinishWork go in
 * that order, and Current holds the session in between. Some tests feed replies by hand to reach
 * states that the realm would not send. QelMineWorld, QelMineNet and QelTuning are static, so
 * switches and sessions carry over from one step of a test to the next.
 */
using Qel;
using Selvane;
using static Qel.QelMineNet;

namespace Tests.Mining;

public class MiningPlayTests
{
    /// <summary>
    /// The player settles before the pickaxe is handed over, and the body runs only once it has
    /// been received. Tests about herbs skip this and call Visit.ToTheWorld themselves.
    /// </summary>
    static void WithAPickaxe(Func<Visit, Task> body, string pickaxe = "Warden's Pickaxe") => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Receive(pickaxe);
        await body(visit);
    });

    /// <summary>
    /// Counts active objects only, so a weapon that is hidden while the pickaxe is out does not
    /// show up here.
    /// </summary>
    static SceneObject[] InHand(SelvaneObjectNode who) =>
        [.. who.SceneObject!.GetInChildren<SelvaneMobAppearance>()!.GetSocketTransformOrNull("Main Hand")!
            .Children.Where(static held => held.Active)];

    /// <summary>
    /// The list pattern wants exactly one active object with exactly one child. A weapon still
    /// showing beside the pickaxe, or a second model under the anchor, makes it false.
    /// </summary>
    static bool HoldsAPickaxe(SelvaneObjectNode who) => InHand(who) is [{ Name: "QEL pickaxe anchor", Children: [_] }];

    [Fact]
    public void A_vein_is_faced_struck_at_both_glints_and_gives_what_the_toast_says() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        var rock = Visit.NodeObject(vein)!;
        await visit.StandAt(new(0, 0, 12));
        // The player stands two units from the vein on its +X side, so facing it means looking
        // along -X. The check on Forward.X below relies on this.
        await visit.StandAt(Nodes[vein].pos + new Vector3(2, 0, 0));
        await visit.StartWork();
        for (var strikes = 1; strikes <= 2; strikes++)
        {
            await visit.Game.Until(() => visit.Rail.FindByClass("cast__strike--on") is not null);
            await visit.Game.Frames();
            await visit.StrikeGlint(visit.Rail.FindByClass("cast__strike")!);
            // The strike needs a moment to take effect. Otherwise the next pass could find the
            // same glint still lit and strike it twice.
            await visit.Game.Frames(2);
        }
        Assert.True(HoldsAPickaxe(visit.Player));
        // -0.98 allows a turn of about 11 degrees away from the vein. The lower bound lies just
        // past -1 for rounding.
        Assert.InRange(visit.Player.SceneObject!.Forward.X, -1.01f, -0.98f);

        await visit.FinishWork();
        var rough = FamilyOf(StateOf(vein)!.fam)!;
        // The number in the toast is compared with what is really in the bags, not with a fixed
        // amount, because the yield may vary.
        Assert.StartsWith($"+{visit.Inventory.GetCountOfItem(rough.Rough)} Rough {rough.name}", visit.MineToasts[0]);
        // The pieces are collected while they still fly. After 1.2 seconds they must lie no deeper
        // than a millimetre below the vein's base.
        var pieces = Scenes.FindComponent<QelMineShatter>()!.Object.Children.ToArray();
        await visit.Game.Seconds(1.2);
        Assert.All(pieces, piece => Assert.InRange(piece.Position.Y - Nodes[vein].pos.Y, -0.001f, 1));
        await visit.Game.Until(() => rock.Destroyed && !HoldsAPickaxe(visit.Player) && !QelCastRail.IsCasting);

        // The realm's clock is moved on by 40 seconds without waiting. The old rock is already
        // destroyed, so what is found afterwards is a new object for the same vein.
        visit.InRealm(static world => world.Pass(TimeSpan.FromSeconds(40)));
        await visit.Game.Until(() => Visit.NodeObject(vein) is not null);
    });

    [Fact]
    public void Quick_presses_begin_the_work_strike_the_glint_and_give_up_without_a_step_aside() => WithAPickaxe(async visit =>
    {
        await visit.Grow("vein");
        var stands = visit.Player.Position;
        await Press(visit.MinePrompt);
        Assert.NotNull(Current);
        await visit.Game.Until(() => visit.Rail.FindByClass("cast__strike--on") is not null);
        await visit.Game.Seconds(0.4);
        await Press(visit.Rail.FindByClass("cast__strike")!);
        // Three quick clicks count as one strike, not three.
        Assert.Equal(1, Current?.strikes);
        await Press(visit.Rail.Need("cast_x"));
        Assert.Null(Current);

        // Sends three clicks to the spot where the button is. The later ones may arrive when the
        // button has already changed or gone, and would then reach the world behind it, so the
        // player's place is checked half a second later.
        async Task Press(Element button)
        {
            await visit.Game.ClickThrice(Visitor.PlaceOf(button));
            await visit.Game.Seconds(0.5);
            Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.2f);
        }
    });

    [Fact]
    public void Blows_on_top_of_each_other_leave_the_rock_upright() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        var rock = Visit.NodeObject(vein)!;
        // The blows come two frames apart, while the rock is still tilted by the one before. If a
        // blow took the tilted pose as the one to return to, the rock would stay crooked after the
        // last.
        for (var blow = 0; blow < 3; blow++)
        {
            QelMineWorld.Impact(vein, local: false);
            await visit.Game.Frames(2);
        }
        Assert.NotEqual(Vector3.Up, rock.Up);
        await visit.Game.Seconds(0.3);
        Assert.Equal(Vector3.Up, rock.Up);
    });

    [Fact]
    public void Walking_away_a_blow_and_a_mount_each_keep_the_vein_whole() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        await visit.StartWork();
        await visit.BeStruck();
        await visit.Game.Until(() => Current is null && IsLive(vein) && visit.MinePrompt.IsShown);

        // The mount is set on the realm's side. PressMine must then refuse by itself, with a toast
        // and without a pending start.
        await visit.SetOwn(("mount", Realm.Movement.Lion));
        QelMineWorld.PressMine();
        Assert.Equal((0, "Dismount to mine."), (PendingStartNode, visit.MineToasts.Single()));
        await visit.SetOwn(("mount", ""));

        await visit.Game.Seconds(0.5);
        await visit.StartWork();
        // Walking backwards for 0.8 seconds ends the work. The vein must stay live and the pickaxe
        // must leave the hand.
        await visit.Game.Hold(Key.S, seconds: 0.8);
        await visit.Game.Until(() => Current is null && IsLive(vein) && !HoldsAPickaxe(visit.Player));
        // Neither interrupted attempt may count as mined.
        Assert.Equal(0, Mined);
    });

    [Fact]
    public void Herbs_and_fruit_need_no_pickaxe_and_full_bags_send_them_to_the_mail() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var herb = await visit.Grow("tulsi sacred");
        Assert.Equal(("GATHER", "Sacred Tulsi", "3s"),
            (visit.HudText("qel_mine_verb"), visit.HudText("qel_mine_name"), visit.HudText("qel_mine_time")));
        // Auto-mining has nothing to do among herbs, so this only produces the first toast. The
        // toast of the gathering therefore stands at index 1.
        QelMineWorld.ToggleAuto();
        await visit.StartWork();
        await visit.FinishWork();
        Assert.Equal("There are no veins here. Herbs and fruit are gathered by hand.", visit.MineToasts[0]);
        Assert.Contains($"+{visit.Inventory.GetCountOfItem(21210)} Fresh Tulsi   +1 Sacred Tulsi", visit.MineToasts[1]);
        // A gathered herb disappears as a whole, unlike the plum tree below, which loses its fruit
        // and keeps its leaves.
        await visit.Game.Until(() => Visit.NodeObject(herb) is null);

        // The bags are filled before the tree is worked, so that its yield finds no room.
        await visit.Try("fill");
        var tree = Visit.NodeObject(await visit.Grow("plum"))!;
        await visit.StartWork();
        await visit.FinishWork();
        Assert.Equal("Your bags are full - this vein's yield was sent to your mail.", visit.MineToasts[^1]);
        Assert.Equal((false, true), (tree.Find("Fruit")!.Active, tree.Find("Leaf")!.Active));
    });

    [Fact]
    public void Another_miner_is_seen_with_a_pickaxe_also_by_somebody_who_comes_later() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        // The player is elsewhere when Ana begins. On his return he gets no event for it and has
        // to read her pickaxe from the property that is already set.
        await visit.GoTo("Qel_Ruzize");
        long ana = 0;
        visit.InRealm(world =>
        {
            var miner = world.Companion("Ana");
            ana = miner.Id;
            miner.StepTo(new(1, 0, 1));
            miner.Set("qelMine", $"{vein}|21001");
        });
        await visit.GoTo("Yard");
        // Her node can be known before its scene object exists, so the pattern waits for the
        // object before it looks into her hand.
        await visit.Game.Until(() => visit.World.GetObjectNode(ana) is { SceneObject: not null } seen && HoldsAPickaxe(seen));
        var rock = Visit.NodeObject(vein)!;
        var rest = Visit.NodeObject(vein)!.Rotation;
        // The rock turning away from its resting pose shows that her blows are played on this
        // client too.
        await visit.Game.Until(() => rock.Rotation != rest);

        // The third field is a server time in milliseconds. One that lies 61 seconds back counts
        // as over, so the pickaxe goes although the property is still set.
        visit.InRealm(world => world.Companion("Ana").Set("qelMine", $"{vein}|21001|{QelServerClock.NowOrDeviceMs - 61_000}"));
        await visit.Game.Until(() => !HoldsAPickaxe(visit.World.GetObjectNode(ana)!));
    });

    [Fact]
    public void Another_miners_weapon_is_back_when_the_vein_is_gone() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        var ana = await visit.BringArmed("Ana", new(1.5f, 0, 2), "Moth Dagger", enchanted: 0);
        // Ana's dagger must be visible first. Otherwise the last check could not tell a returned
        // weapon from one that was never there.
        await visit.Game.Until(() => InHand(ana).Length == 1);
        visit.InRealm(world =>
        {
            world.Try(world.Companion("Ana"), "give Warden's Pickaxe");
            // The request goes through the realm in Ana's name, so this client learns of it only
            // as an onlooker.
            world.Companion("Ana").Ask(Subtype, new() { ["verb"] = "start", ["node"] = vein });
        });
        await visit.Answered();
        // While Ana works the vein, the local player is not offered it.
        await visit.Game.Until(() => HoldsAPickaxe(ana) && !visit.MinePrompt.IsShown);
        Assert.Equal(2, ana.SceneObject!.Get<MinerView>()!.ShownRace);

        // Eight seconds of realm time are enough for her to finish, after which the vein is gone
        // and the dagger is the one active object in her hand.
        visit.InRealm(static world => world.Pass(TimeSpan.FromSeconds(8)));
        await visit.Game.Until(() => Visit.NodeObject(vein) is null && InHand(ana).Length == 1 && !HoldsAPickaxe(ana));
    });

    [Fact]
    public void The_prompts_icon_comes_back_after_a_node_that_has_none() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        var icon = visit.Hud.Need("qel_mine_icon");
        var family = StateOf(vein)!.fam;
        // The known family comes again at the end, because an icon cleared for the unknown one
        // could otherwise stay empty.
        foreach (var shown in (string[])[family, "unheard of", family])
        {
            FedReplies.Feed("qelMine.nodes", ("st", $"{vein}|1|{shown}|0|"));
            // "is" binds tighter than "==", so this reads: there is a picture exactly when the
            // family is the known one.
            await visit.Game.Until(() => icon.Style.BackgroundImage is not null == (shown == family));
        }
    });

    [Fact]
    public void Auto_mining_says_when_it_may_not_walk_and_gives_up_on_veins_that_it_cannot_reach() => WithAPickaxe(async visit =>
    {
        await visit.GoToRuzize();
        // In the rock around the cave.
        var here = visit.Player.Position;
        var ids = Enumerable.Range(1, 5).ToArray();
        // The five veins lie 80 units away along X, one unit apart along Z. They are written with
        // the invariant culture, since a decimal comma would make the coordinates unreadable.
        FedReplies.Feed("qelMine.world", ("on", 1), ("inst", 5), ("ch", "1|1|1|field|0|0|0|0|0|0|Rock"),
            ("picks", "508420|1|8000|1|0|0|100|0|Plain"), ("st", string.Join(';', ids.Select(static id => $"{id}|1||0|"))),
            ("nd", string.Join(';', ids.Select(id => FormattableString.Invariant($"{id}|1|{here.X + 80}|{here.Y}|{here.Z + id}|0|1|1|vein")))));

        async Task<string> WhyItEnds()
        {
            QelMineWorld.ToggleAuto();
            // The time is generous because auto-mining has to try veins and give up on them before
            // it ends.
            await visit.Game.Until(() => !QelMineWorld.AutoOn, seconds: 120);
            return visit.MineToasts[^1];
        }
        // The switch is static and is turned on again for the second run, where walking is allowed
        // and only the way is missing.
        QelTuning.PathOn = false;
        Assert.Equal("Auto-walking is switched off right now - work the node in reach.", await WhyItEnds());
        QelTuning.PathOn = true;
        Assert.Equal("Auto-mining cannot reach anything from here. Walk closer and try again.", await WhyItEnds());
    });

    [Fact]
    public void Leaving_in_mid_swing_leaves_nothing_behind() => WithAPickaxe(async visit =>
    {
        await visit.GoToRuzize();
        await visit.Receive("Moth Dagger");
        await visit.PutOn("Moth Dagger");
        await visit.Game.Until(() => InHand(visit.Player).Length == 1);
        // The weapon object is kept from before the work, so that its fate can be checked after
        // the scene is gone.
        var weapon = InHand(visit.Player)[0];
        await visit.Grow("vein");
        // Also for whoever sat before.
        SelvaneClipMixerDriver.LocalPlayer!.SetSit(true);
        await visit.Game.Seconds(0.5);
        await visit.StartWork();
        await visit.Game.Frames(2);
        Assert.DoesNotContain(InHand(visit.Player), static held => held.Name != "QEL pickaxe anchor");

        await visit.GoTo("Yard");
        await visit.Game.Seconds(1);
        Assert.Equal((null, null, false), (Scenes.Find("QEL Veins"), Current, QelCastRail.IsCasting));
        Assert.False(HoldsAPickaxe(visit.Player));
        // The weapon may have gone with the old scene. If it still exists it must be visible
        // again, not left hidden by the swing.
        Assert.True(weapon.Destroyed || weapon.Active);

        await visit.Grow("vein");
        await visit.StartWork();
        QelMineWorld.ToggleAuto();
        await visit.ChangeCharacter("Ben");
        // A live vein shows that the world reply has arrived for Ben. Checking earlier could pass
        // merely because nothing had been loaded yet.
        await visit.Game.Until(() => InMiningMap && IsLive(1));
        Assert.Equal((false, null, null), (QelMineWorld.AutoOn, Current, ActivePick()));
        await visit.StandAt(new(0, 0, 14));
        await visit.Grow("tulsi");
        // Ben has no pickaxe, so a herb is used to show that he can begin work after the session
        // that was cut off.
        await visit.StartWork();
    });

    [Fact]
    public void However_long_a_talk_on_the_way_lasts_auto_mining_goes_on_to_the_same_vein() => WithAPickaxe(async visit =>
    {
        await visit.GoToRuzize();
        // Takes a chamber other than the lode: 2 if the lode is 1, otherwise 1.
        var hollow = Chambers[Lode == 1 ? 2 : 1];
        Travel(hollow.id);
        await visit.Answered();
        await visit.Game.Until(() => ChamberAt(visit.Player.Position) == hollow.id && !Travelling);
        await visit.Settle();
        QelMineWorld.ToggleAuto();
        await visit.Game.Until(static () => QelMineWorld.AutoState == "walking");
        // The destination is noted before the talk begins. The talk lasts 27 seconds and the wait
        // 28.5, so the check falls about a second and a half after its end, when the walk must
        // lead to the same vein.
        var (goal, talksUntil) = (Journeys.Follower!.FinalDestination, Clock.Time + 27);
        HandWork.Begin(() => Clock.Time < talksUntil);
        await visit.Game.Seconds(28.5);
        Assert.Equal((true, goal), (Journeys.Follower.IsTravelling, Journeys.Follower.FinalDestination));
    });

    [Fact]
    public void Auto_mining_clears_a_hollow_waits_goes_on_and_says_why_it_ends() => WithAPickaxe(pickaxe: "Swift Pickaxe", body: async visit =>
    {
        await visit.GoToRuzize();
        var hollow = Chambers[Lode == 1 ? 2 : 1];
        // Where the veins themselves set him down, he goes on.
        await SwitchOn();
        Travel(hollow.id);
        await visit.Answered();
        Assert.True(HandWork.IsUnderWay);
        await visit.Game.Until(() => ChamberAt(visit.Player.Position) == hollow.id && !Travelling);
        await visit.Settle();
        Assert.True(QelMineWorld.AutoOn);
        // The button toggles. This click turns auto-mining off, so that the next SwitchOn turns it
        // on and finds the toast it expects.
        await visit.Game.Click(visit.Hud.Need("qel_mine_auto"));

        async Task SwitchOn()
        {
            await visit.Game.Click(visit.Hud.Need("qel_mine_auto"));
            Assert.Equal("Auto-mining on. Move to take control.", visit.MineToasts[^1]);
        }
        await SwitchOn();
        await visit.Game.Until(() => QelMineWorld.AutoState == "walking");
        // 0.2 seconds of walking by key are enough to count as taking control.
        await visit.Game.Hold(Key.W, seconds: 0.2);
        Assert.Equal((false, "You took control - auto-mining off."), (QelMineWorld.AutoOn, visit.MineToasts[^1]));

        // A slot of the bar takes no control; a journey does, and goes on.
        await SwitchOn();
        await visit.Game.Until(() => QelMineWorld.AutoState == "walking");
        await visit.Game.Press(Key.F9);
        await visit.Game.Press(Key.Escape);
        Assert.Equal((true, "walking"), (QelMineWorld.AutoOn, QelMineWorld.AutoState));
        Journeys.WalkTo(visit.Player.Position + new Vector3(3, 0, 0));
        await visit.Game.Frames(2);
        Assert.Equal((false, "You took control - auto-mining off.", true), (QelMineWorld.AutoOn, visit.MineToasts[^1], Journeys.Follower!.IsTravelling));

        // A skill at a foe within reach does, too.
        await SwitchOn();
        await visit.Game.Until(() => QelMineWorld.AutoState == "walking");
        // The foe stands two units in front of the player, turned with his orientation, so that
        // the skill can reach it.
        var foe = await visit.MeetFoe(visit.Player.Orientation * Vector3.Forward * 2);
        ClientAPI.SetTarget(foe.Oid);
        visit.UseSlot("Strike");
        await visit.Game.Frames(2);
        Assert.False(QelMineWorld.AutoOn);
        // The foe leaves before the next part, which is to be ended by BeStruck and not by this
        // one.
        await visit.Dismiss(foe);

        await SwitchOn();
        await visit.Game.Until(() => Current is { auto: true });
        var worked = Nodes[Current!.node];
        // Auto-mining stops near the edge of the node's stand-off distance, with 0.41 of
        // tolerance, and never closer than 1.
        Assert.InRange((worked.pos - visit.Player.Position).Flat.Length, 1, QelMineWorld.StandOffOf(worked) + 0.41f);
        await visit.BeStruck();
        await visit.Game.Until(() => !QelMineWorld.AutoOn);
        Assert.Equal("You were struck - auto-mining stopped.", visit.MineToasts[^1]);

        // The first two nodes of the hollow are left out and the rest are put to state 0, which is
        // not live. Auto-mining so runs out of veins quickly and has to wait. The range needs at
        // least two nodes, or it throws.
        var awake = Nodes.Values.Where(node => node.chamber == hollow.id).Select(static node => node.id).ToArray()[2..];
        visit.InRealm(_ => visit.Guest.Tell("qelMine.nodes", new() { ["st"] = string.Join(';', awake.Select(static id => $"{id}|0||0|")) }));
        await visit.Answered();
        await SwitchOn();
        await visit.Game.Until(() => QelMineWorld.AutoState == "waiting for a vein", seconds: 60);
        Assert.True(Mined >= 1);

        // The break is arranged before the veins wake. In the other order auto-mining could finish
        // a vein with the pickaxe still whole.
        await visit.Try("mine next break");
        await visit.Try("mine wake");
        await visit.Game.Until(() => !QelMineWorld.AutoOn);
        Assert.Equal("Your pickaxe broke. Mend it in RESOURCES.", visit.MineToasts[^1]);
        QelMineWorld.ToggleAuto();
        // Switching on with a broken pickaxe is refused with its own text, which differs from the
        // one shown when it breaks during the work.
        Assert.Equal("Your pickaxe is broken. Mend it in RESOURCES.", visit.MineToasts[^1]);
    });

    [Fact]
    public void Auto_mining_waits_while_the_player_gathers_with_his_own_hands() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        // The vein stays behind and the herb grows at the new place, so auto-mining sets out for
        // the vein while the herb is within reach of the key.
        await visit.StandAt(new(0, 0, 22));
        var herb = await visit.Grow("tulsi");
        QelMineWorld.ToggleAuto();
        await visit.Game.Until(static () => QelMineWorld.AutoState == "walking");
        await visit.Game.Press(Key.F);
        await visit.Game.Until(static () => Current is not null);
        var stands = visit.Player.Position;
        Assert.Equal((herb, false), (Current!.node, Current.auto));
        // Long enough for auto-mining to walk off if it did not wait. The session and the player's
        // place must both be unchanged.
        await visit.Game.Seconds(1.5);
        Assert.Equal((true, herb), (QelMineWorld.AutoOn, Current?.node));
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.2f);
        await visit.FinishWork();
        // Nothing switches auto-mining on again here, so it must take up the vein by itself once
        // the herb is done.
        await visit.Game.Until(() => Current is { auto: true } && Current.node == vein, seconds: 20);
    });

    [Fact]
    public void The_key_that_has_begun_the_work_leads_nobody_away_from_it() => WithAPickaxe(async visit =>
    {
        var vein = await visit.Grow("vein");
        // One body with loot lies two units behind the player and one fourteen. The near one can
        // be looted on the spot, the far one only by walking there.
        var (near, far) = (await Lay(2), await Lay(14));
        var stands = visit.Player.Position;
        // The same key is pressed five times in a row. One press begins the work and the near loot
        // is taken, but none may send the player to the far body, since walking would end the
        // work.
        for (var presses = 0; presses < 5; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(0.3);
        }
        Assert.Equal((vein, false, true), (Current?.node, HasLoot(near), HasLoot(far)));
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.2f);

        // Puts a dead foe with loot behind the player. The realm's id is carried out of the
        // callback, and the wait lasts until the client has both the body and its "lootable" mark,
        // so the keys cannot come too early.
        async Task<SelvaneObjectNode> Lay(float behind)
        {
            var id = 0L;
            visit.InRealm(world =>
            {
                var mire = world.Spawn("Mire", visit.Guest.Instance, visit.Guest.Place + new Realm.Place(0, 0, -behind));
                mire.Set(new() { ["deadstate"] = true, ["health"] = 0 });
                world.Get<Realm.Items>().DropLoot(mire, visit.Guest);
                id = mire.Id;
            });
            await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true } body && HasLoot(body));
            return visit.World.GetObjectNode(id)!;
        }

        static bool HasLoot(SelvaneObjectNode body) => body.CheckBooleanProperty("lootable");
    });

    [Fact]
    public void A_thumb_that_rests_on_the_switch_of_auto_mining_has_pressed_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Receive("Warden's Pickaxe");
        await visit.Grow("vein");
        // A touch held for 0.8 seconds still counts as one press of the switch and is not dropped
        // as a long press.
        await visit.Tap(visit.Hud.Need("qel_mine_auto"), seconds: 0.8);
        Assert.True(QelMineWorld.AutoOn);
    }, new() { Touch = true });

    [Fact]
    public void Each_stone_keeps_one_rune_and_a_wild_world_reply_is_put_right_by_the_next() => WithAPickaxe(async visit =>
    {
        await visit.GoToRuzize();
        // Counts by the beginning of the name, so "Vein " also takes in the stones named "Vein
        // Stone".
        int Count(string name) => Scenes.Find("QEL Veins")!.Children.Count(child => child.Name.StartsWith(name, StringComparison.Ordinal));
        Colour RuneOfTheCamp() => Scenes.Find("Rune 16")!.GetInChildren<OndaraFxEffect>()!.definition!.stages[0].kf2Colors[0];
        var tint = RuneOfTheCamp();

        string[] scales = ["1", "0", "-3", "1e30", "NaN"], kinds = ["vein", "herb", "tree", "shard", "what", "", "sampler"];
        var ids = Enumerable.Range(1, 10_000).ToArray();
        // The remainders mix odd scales, kinds and positions. Node 9, for example, gets X = 9e30,
        // scale NaN, shape 0 and kind "tree". The 30 bars in "cfg" make 31 empty fields.
        FedReplies.Feed("qelMine.world", ("on", 1), ("inst", 5), ("cfg", new string('|', 30)),
            ("nd", string.Join(';', ids.Select(id => $"{id}|9|{id * (id % 9 == 0 ? 1e30 : 1)}|0|0|0|{scales[id % 5]}|{id % 9}|{kinds[id % 7]}"))),
            ("st", string.Join(';', ids.Select(static id => $"{id}|{id % 4}|none|{id % 5}|x"))));
        // A duration of zero must not upset the progress, and the result two steps on names a node
        // that does not exist.
        FedReplies.Feed("qelMine.begin", ("node", 1), ("dur", 0), ("glints", "0,x"));
        await visit.SetOwn(("qelMine", "|garbage|"));
        FedReplies.Feed("qelMine.result", ("node", 77_777), ("items", "5:1000000,0:-1"), ("kind", "tree"), ("rare", -1));
        // The property comes once as garbage text and once as a number, so its reader can rely
        // neither on the form nor on the type.
        await visit.SetOwn(("qelMine", 7));
        // The herbs in that reply have their looks fetched. When those arrive all stones are built anew, and the old ones stay for that frame.
        await visit.Game.Until(static () => QelGatherLibrary.Loaded is not null);

        // Asks the realm for its true state again, which has to replace the 10,000 nodes fed
        // above.
        Hello(force: true);
        await visit.Try("mine shift");
        await visit.Game.Frames(2);
        // Sixteen stones with sixteen runes show that rebuilding has added no second rune to a
        // stone, and the tint must match the one read before the wild reply.
        Assert.Equal((16, 16, tint), (Count("Vein Stone"), Count("Rune"), RuneOfTheCamp()));
        // The 16 stones share the prefix "Vein " and are taken off, which leaves one object for
        // each live node.
        Assert.Equal(States.Keys.Count(IsLive), Count("Vein ") - 16);
    });

    [Fact]
    public void What_grows_wild_stands_on_the_ground() => Visit.ToTheWorld(async visit =>
    {
        foreach (var scene in (string[])["Qel_MainWorld", "Qel_Vedid"])
        {
            await visit.GoTo(scene);
            await visit.Game.Until(() => InMiningMap);
            // The terrain is looked up after each arrival, because the one from the scene before
            // no longer applies.
            var terrain = Scenes.FindComponent<Diya.Art.Landscape>()!.Terrain;
            Assert.All(Nodes.Values, node => Assert.Equal(terrain.HeightAt(node.pos.X, node.pos.Z), node.pos.Y, 0.12f));
        }
    }, new() { Prepare = static realm => realm.Inhabit<Realm.Mining>() });
}
