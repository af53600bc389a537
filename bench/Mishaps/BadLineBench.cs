/*
 * Plays a scripted evening over a delayed and lossy line and prints after each deed whether the
 * player's side and the realm agree. Play sets up the line and hands the visit to Evening.Live,
 * whose steps keep a fixed order, since each needs what the earlier ones left behind. Compare
 * reports a difference and lets the evening go on, while a hunt that takes too long ends it with
 * an exception. Leaps watches the bodies beside all this, and its counts so far stand in every
 * line that Compare prints.
 */
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// The story's first act over a line that holds every answer back and loses one datagram in five: a newcomer walks, fights, loots, shops and
/// hands in. After each deed the purse and the bags that he sees are those that the realm keeps.
/// </summary>
static class BadLineBench
{
    const string Ford = "A Light for the Ford";

    [Measures("bad-line")]
    public static void Run() => Play("300", "20");

    /// <summary>So many milliseconds, and so many datagrams in a hundred: with "0 0" the same evening on a good line.</summary>
    [Measures("bad-line-of", IsPart = true)]
    public static void Play(string delay, string loss)
    {
        Log.Output = null;
        Visit.ToTheWorld(visit => Clock.KeepPaceWith(new Evening(visit).Live()), new()
        {
            Inhabited = true,
            Prepare = _ =>
            {
                var line = GameServers.OwnRealm!.Switches;
                line.Delay = TimeSpan.FromMilliseconds(int.Parse(delay));
                // Given in hundredths and kept as a share: "20" becomes 0.2.
                line.Loss = int.Parse(loss) / 100.0;
            },
        });
    }

    /// <summary>A newcomer's, played in real time.</summary>
    sealed class Evening(Visit visit)
    {
        readonly Leaps leaps = new(visit);
        readonly Game game = visit.Game;

        public async Task Live()
        {
            // The login server is out of reach for a moment now and then, and is asked again.
            game.Expect("rdp master");
            game.Expect("RDP Master");
            await game.Until(static () => QelQuestPreview.Instance is not null && QelHudSystem.Instance is { IsDisplayed: true });
            await visit.SetOut();
            leaps.Begin();
            await Compare("is in the village");
            await GoTo("Maive");
            await visit.Reply(Ford);
            await visit.ClickInDialogue("dlg_b1");
            await Compare("has taken Maive's quest");

            await Shop();
            foreach (var step in QelQuestBook.Line(QelQuestBook.MainLine).Where(static step => step.chapter == "ford")) await Follow(step);

            var mires = QelQuestBook.Line(QelQuestBook.MainLine)[0].objectives[0].where.Position;
            // Reads the first entry of the log, so Maive's quest has to stand there by now.
            await Hunt(static () => Selvane.Quests.Instance!.questLogEntries[0].Complete, () =>
            {
                Qel.Journeys.WalkTo(mires);
                return game.Seconds(1);
            });
            await GoTo("Maive");
            await visit.Reply(Ford);
            await visit.ClickInDialogue("dlg_b1");
            await visit.ClickInDialogue("dlg_pick_0");
            await visit.ClickInDialogue("dlg_b1");
            await Compare("has handed Maive's quest in");
            leaps.End();
        }

        async Task Shop()
        {
            await GoTo("Barro");
            await visit.Reply("Show me");
            var shop = await visit.Opened<QelMerchantWindow>();
            await shop.Click(shop.Row("ct_shelf", "Rice Ball"));
            await shop.Click(shop.Row("ct_shelf", "Dru"));
            var before = visit.Purse();
            // Set up before the first press, so that its request is counted too. Six presses
            // follow in all, and the count tells how many requests they led to.
            var asked = visit.Overhear(static request => request.Contains("purchase", StringComparison.OrdinalIgnoreCase));
            await game.Click(shop["ct_pay"]);
            await visit.Agree();
            // Impatient: nothing has come back yet.
            for (var i = 0; i < 5; i++) await game.Click(shop["ct_pay"]);
            await game.Until(() => !shop.Text("ct_say").StartsWith("One moment", StringComparison.Ordinal));
            // This text is put together before Compare begins to wait, so the price and the number
            // of requests are those of the moment at which the merchant stopped saying "One
            // moment".
            await Compare($"has bought for {before - visit.Purse()} with {asked.Count} requests; the merchant says \"{shop.Text("ct_say")}\"");
            await game.Press(Key.Escape);
            await game.Seconds(1);
        }

        /// <summary>
        /// One verb of the tracker serves throughout: it is pressed until the step is in hand, then
        /// as the way to the foes in each round of the hunt, and once more when the step is ready.
        /// </summary>
        async Task Follow(QuestDef step)
        {
            while (!QelQuestBook.IsInHand(step)) await PressTracker(step);
            await Hunt(() => QelQuestBook.StateOf(step) == QelQuestBook.State.Ready, () => PressTracker(step));
            await PressTracker(step);
            await Compare($"has done \"{step.title}\"");
        }

        async Task PressTracker(QuestDef step)
        {
            await visit.PressTrackerVerb(step.title);
            await game.Seconds(1);
        }

        /// <summary>Goes where the foes are, fights by automatic play, and picks up what they leave.</summary>
        async Task Hunt(Func<bool> isDone, Func<Task> goThere)
        {
            const double longest = 900, beforeGoingOn = 30;
            // The end is set once for the whole hunt, not for each round, and is looked at only
            // between rounds, so the last round may run past the 900 seconds. A hunt that is
            // already done costs nothing.
            for (var end = Clock.UnscaledTime + longest; !isDone();)
            {
                if (Clock.UnscaledTime > end) throw new TimeoutException("The hunt never ends.");
                await goThere();
                // No destination can mean arrived or not yet set out. Both ways of going there
                // wait a second after asking, which gives the journey time to begin.
                await game.Until(static () => Qel.Journeys.Destination is null, seconds: 120);
                await game.Click(visit.Hud.Need("btn_auto"));
                // At most 30 / 2 = 15 looks, two seconds apart; death or success ends them early.
                // If the foes are not done by then, the next round walks back to their place.
                for (var left = beforeGoingOn; left > 0 && !QelDeathVeil.IsUp && !isDone(); left -= 2)
                {
                    await game.Seconds(2);
                    if (visit.Drops.Length > 0) await game.Press(Key.F);
                }
                // The same button starts and stops automatic play. If play has ended by itself,
                // another press would start it again.
                if (AutoPlayHandler.AnyActive) await game.Click(visit.Hud.Need("btn_auto"));
                if (QelDeathVeil.IsUp) await Rise();
            }
        }

        async Task Rise()
        {
            // The button on the veil rests at first, and a click in that time would be lost.
            await game.Seconds(4);
            await game.Click(visit.Veil.Need("ov_veil_go"));
            await game.Until(static () => !QelDeathVeil.IsUp);
            await Compare("has fallen, and risen at the gate");
        }

        async Task GoTo(string name)
        {
            // Looked up afresh at each call, as the node may not be known yet on arrival and may
            // have been replaced after the walk.
            SelvaneObjectNode? Person() =>
                visit.World.GetObjectOidList().Select(oid => visit.World.GetObjectNode(oid)).FirstOrDefault(node => node?.Name == name);
            await game.Until(() => Person() is not null);
            Qel.Journeys.WalkTo(Person()!.Position);
            // Being near is not enough: the person must be the nearest object to interact with.
            // Only then is the walk, which aims at the very spot where they stand, broken off.
            await game.Until(() => InteractWithObject.Instance is { HasTarget: true } finder && finder.NearestObjectNode?.Name == name, seconds: 120);
            Qel.Journeys.Stop();
            await visit.TalkTo(Person()!);
        }

        /// <summary>Purse and bags, as the player sees them and as the realm keeps them.</summary>
        async Task Compare(string deed)
        {
            // Has to come before either side is read: on a slow line the player's copy lags
            // behind, and a difference would show no more than that.
            await visit.Answered();
            var kept = visit.Guest.Belongings;
            // Both sides become tuples of the same shape, sorted by item first, so the order in
            // which each side lists its bags does not matter. The same stack in another slot does
            // count as a difference.
            var bags = kept.In(Realm.Area.Bags)
                .Select(static item => (item.Id, item.Template, item.Count, (int)item.Spot.Container, item.Spot.Slot)).Order().ToArray();
            var seen = visit.Inventory.bags.SelectMany(static bag => bag.Value.items.Select(slot =>
                (slot.Value.itemId!.ToLong(), slot.Value.templateId, slot.Value.count, bag.Key, slot.Key))).Order().ToArray();
            // A currency that the player has no entry for counts as 0, and so agrees with a coin
            // of which the realm keeps 0.
            var purse = kept.Purse.All(coin => coin.Value == (visit.Inventory.GetCurrency(coin.Key)?.current ?? 0));
            var line = visit.Me.NetworkHelper!;
            Console.WriteLine($"{Clock.UnscaledTime,6:0.0} s  {deed}: {(purse ? "" : "the PURSE DIFFERS, ")}{(bags.SequenceEqual(seen) ? "" : "the BAGS DIFFER, ")}"
                + $"{visit.Purse()} Verida, {seen.Length} stacks; {leaps}; {line.PacketsReceivedCounter} datagrams came");
        }
    }

    /// <summary>Counts how often a body stands further from its last place than anybody runs in a frame.</summary>
    sealed class Leaps(Visit visit)
    {
        /// <summary>
        /// In metres for one frame; at 60 frames a second it would be 48 m/s.
        /// </summary>
        const float Furthest = 0.8f;
        /// <summary>
        /// A body that goes away keeps its entry, so on its return the way is measured from where
        /// it was last seen.
        /// </summary>
        readonly Dictionary<long, Vector3> places = [];
        int mine, others, frames;
        float longest;
        bool isOver;

        /// <summary>
        /// Watch runs within this call up to its first yield, and from then on beside the evening
        /// until End sets the flag.
        /// </summary>
        public void Begin() => _ = Watch();
        public void End() => isOver = true;

        public override string ToString() => $"{mine} leaps of the player and {others} of others in {frames} frames, the longest {longest:0.0} m";

        async Task Watch()
        {
            for (; !isOver; frames++)
            {
                foreach (var oid in visit.World.GetObjectOidList())
                {
                    if (visit.World.GetObjectNode(oid)?.SceneObject.Live() is not { } body) continue;
                    // A body seen for the first time has come no way, so its appearance is no
                    // leap.
                    var way = places.TryGetValue(oid, out var last) ? Vector3.Distance(last, body.Position) : 0;
                    // Stored before the way is judged, so a jump counts once: after one from 0 to
                    // 5 m, the next frame measures from 5.
                    places[oid] = body.Position;
                    if (way < Furthest) continue;
                    longest = Math.Max(longest, way);
                    if (oid == visit.Player.Oid) mine++;
                    else others++;
                }
                // Lets the game go on. The number of frames is right as long as this resumes once
                // in each.
                await Task.Yield();
            }
        }
    }
}
