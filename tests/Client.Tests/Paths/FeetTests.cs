/*
 * Checks each pair of a leader, which moves the player's feet, and a happening against the answer
 * that FeetRules gives for it. Both theories go through Play, which loops over the happenings
 * within one visit: Begin sets the leader to work, Happens brings the event about, the state of
 * the feet is compared with the rule, and Return puts the player back. With afterArrival the
 * leader may first finish, and then nothing may make the player walk again. Deviations gather in
 * one list that is asserted at the end.
 */
using Qel;
using Selvane;
using static Qel.Happening;

namespace Tests.Paths;

/// <summary>Who leads the feet, and what ends it, as the table of <see cref="FeetRules"/> says.</summary>
[Long]
public class FeetTests
{
    /// <summary>Auto-mining is played where there are veins.</summary>
    public static TheoryData<Leader, string?, bool> Leaders => [.. from leader in Enum.GetValues<Leader>()
                                                                   where leader != Leader.AutoMining
                                                                   from way in ways
                                                                   select (leader, way.Ui, way.Touch)];

    /// <summary>Those who lead to a place, and not to a foe.</summary>
    public static TheoryData<Leader, string?, bool> Arriving => [.. from leader in (Leader[])[Leader.Click, Leader.Errand, Leader.Journey]
                                                                    from way in ways
                                                                    select (leader, way.Ui, way.Touch)];

    /// <summary>
    /// Shared by both data sets, so a way added here multiplies the cases of each of them.
    /// </summary>
    static readonly (string? Ui, bool Touch)[] ways = [(null, false), (null, true), ("canvas", false)];

    [Theory]
    [MemberData(nameof(Leaders))]
    public void Whoever_leads_goes_on_waits_or_ends_as_the_table_says(Leader leader, string? ui, bool touch) =>
        Play(leader, ui, touch, afterArrival: false);

    [Theory]
    [MemberData(nameof(Arriving))]
    public void Whoever_has_arrived_stays_whatever_happens(Leader leader, string? ui, bool touch) => Play(leader, ui, touch, afterArrival: true);

    static void Play(Leader leader, string? ui, bool touch, bool afterArrival) => Visit.ToTheWorld(async visit =>
    {
        // Decides two things: whether an errand needs a second click, and whether a slot can be
        // pressed by key.
        var withMouse = ui is null && !touch;
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Settle();
        // Taken from the server's side, since SetDown wants a place there; each round starts from
        // it again.
        var start = visit.Guest.Place;
        var ahead = visit.Player.Orientation * Vector3.Forward;
        var person = await visit.Meet("Bodies/Man/Traveller", ahead * 14 + Vector3.Right * 2, 180, ("attackable", false));
        var far = await visit.MeetFoe(ahead * 30);
        // Stands a little off the way ahead, so that a walk passes it closely without being led to
        // it.
        var beside = await visit.MeetFoe(ahead * 5.6f + Vector3.Right * 2.3f);
        // Following and auto-battle need not move at a given moment, so they are not asked to be
        // walking.
        var isWalk = leader is not (Leader.Follow or Leader.AutoBattle);
        List<string> wrong = [];
        // One dies only once.
        foreach (var what in Enum.GetValues<Happening>())
        {
            if (!withMouse && what == PressesSlot) continue;
            // A foe within reach is another target, which ends these two.
            if (what == Strikes && leader is Leader.Errand or Leader.Chase) continue;
            await Begin();
            if (!Feet.AreLedBy(leader)) wrong.Add($"{leader} did not set out before {what}");
            // To have arrived means that the leader has given up the feet by itself.
            if (afterArrival) await visit.Game.Until(() => !Feet.AreLedBy(leader), seconds: 8, what: $"{leader} has arrived before {what}");
            var rule = FeetRules.Of(leader, what);
            await Happens(what, rule);
            // Three checks: after arrival the player must stand; before it, the leader must have
            // lost the feet exactly when the rule says Ends; and a walk that was not ended must be
            // moving again. That last one covers Waits too, because Happens lifts the hindrance
            // before it returns.
            if (afterArrival && await Walks()) wrong.Add($"{leader}, arrived × {what}: walks");
            if (!afterArrival && Feet.AreLedBy(leader) != (rule != FeetRules.Answer.Ends)) wrong.Add($"{leader} × {what} is not {rule}");
            if (!afterArrival && rule != FeetRules.Answer.Ends && isWalk && !await Walks()) wrong.Add($"{leader} × {what}: stands");
            // Death is not undone here, so the loop relies on nothing else being played after
            // Dies.
            if (what != Dies) await Return();
        }
        Assert.Empty(wrong);

        // Counts from where the player is now, but in the direction he faced at the start.
        Vector3 Ahead(float metres) => visit.Player.Position + ahead * metres;

        async Task Return()
        {
            // Steering is reported without a key, to free the feet from whoever still leads;
            // target and place are then reset for the next round.
            Feet.Meet(Steers);
            ClientAPI.ClearTarget();
            visit.InRealm(world => world.SetDown(visit.Guest, start));
            await visit.Answered();
            await visit.Game.Seconds(0.7);
        }

        // More than half a metre over the ground within half a second counts as walking. Asking
        // therefore costs half a second of play, during which a walk goes on.
        async Task<bool> Walks()
        {
            var from = visit.Player.Position;
            await visit.Game.Seconds(0.5);
            return (visit.Player.Position - from).Flat.Length > 0.5f;
        }

        // Click and journey get 7 metres when they are to arrive, and 12 or 60 when they must
        // still be under way as the event comes.
        async Task Begin()
        {
            switch (leader)
            {
                case Leader.Click: await visit.ClickAt(Visit.OnScreen(Ahead(afterArrival ? 7 : 12))); break;
                case Leader.Errand:
                    await visit.ClickAt(Visit.OnScreen(person));
                    if (withMouse) await visit.ClickAt(Visit.OnScreen(person));
                    break;
                case Leader.Journey: Journeys.WalkTo(Ahead(afterArrival ? 7 : 60), standoff: 0); break;
                case Leader.Chase: await visit.Attack(far); break;
                case Leader.Follow:
                    // Following comes after a fight has begun, so a foe is placed within two
                    // metres and the first blow awaited.
                    await visit.Attack(await visit.MeetFoe(ahead * 2));
                    await visit.Game.Until(() => visit.Struck > 0);
                    break;
                case Leader.AutoBattle: visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay(); break;
                case Leader.AutoRun: visit.Controller.AutoRunON(); break;
            }
            await visit.Game.Seconds(0.4);
        }

        async Task Happens(Happening what, FeetRules.Answer rule)
        {
            switch (what)
            {
                case Steers: await visit.Game.Hold(Key.S, 0.4); break;
                case Halts: Journeys.Stop(); break;
                case PressesSlot:
                    await visit.Game.Press(Key.F9);
                    await visit.Game.Press(Key.Escape);
                    break;
                case Casts: await Lasts("casting"); break;
                case IsHeld: await Lasts("world.nomove"); break;
                case IsThrown:
                    visit.Player.SceneObject!.Send("NoMove", 0.3f);
                    visit.Player.SceneObject!.Send("KnockbackMove", new Vector4(1, 0, 0, 5));
                    await visit.Game.Seconds(0.3);
                    // The zero vector ends the throw, which would otherwise still be pushing when
                    // the walk is judged.
                    visit.Player.SceneObject!.Send("KnockbackMove", Vector4.Zero);
                    await visit.Game.Seconds(0.2);
                    break;
                case IsStruck: await visit.BeStruck(); break;
                // The player himself is a target that no leader was sent after.
                case ChoosesOther: ClientAPI.SetTarget(visit.Player.Oid); break;
                case IsSetDown:
                    visit.InRealm(world => world.SetDown(visit.Guest, start + new Realm.Place(0, 0, -8)));
                    await visit.Answered();
                    break;
                case SetsToWork: SelvaneCursor.Activate(person.SceneObject!.Get<SelvaneNode>()!); break;
                case Strikes:
                    // The blow has to land on a foe in reach while the walk goes on, so it waits
                    // until the way has led to within 2.9 metres of the one beside it.
                    if (isWalk) await visit.Game.Until(() => Vector3.Distance(visit.Player.Position, beside.Position) < 2.9f, seconds: 4);
                    if (isWalk) ClientAPI.SetTarget(beside.Oid);
                    visit.UseSlot("Strike");
                    break;
                case Dies:
                    await visit.Try("die");
                    await visit.Game.Until(() => visit.Player.CheckBooleanProperty("deadstate"));
                    break;
            }
            await visit.Game.Frames(2);

            // Holds a state for a while and then lifts it. Standing still can be checked only
            // while it lasts, so a rule of Waits is tested here, and whether the walk resumes is
            // left to the loop.
            async Task Lasts(string property)
            {
                await visit.Change(visit.Player, (property, true));
                await visit.Game.Seconds(0.3);
                if (!afterArrival && rule == FeetRules.Answer.Waits && await Walks()) wrong.Add($"{leader} × {what}: walks on");
                await visit.Change(visit.Player, (property, false));
                await visit.Game.Seconds(0.1);
            }
        }
    }, new() { Ui = ui, Touch = touch });
}
