/*
 * Lists the daily and weekly missions and sends their claims and rerolls. BuildMissions makes the
 * lists, and PaintMissions fills them from a snapshot through Row. A click leads to ClaimMission
 * or Reroll, which send only if awaited has no such entry yet; Row reads the same entries to
 * switch the buttons off. ClaimAll fills claimQueue, and SendQueuedClaim, which has to be called
 * again and again, sends at most one of its slots per call.
 */
using static Qel.DailiesWording;

namespace Qel;

// The missions of the day and of the week.
public sealed partial class QelDailiesWindow
{
    const string ClaimMissionVerb = "claimMission", RerollVerb = "reroll", ItemIconPrefix = "item:";
    const float ClaimEverySeconds = 0.6f, FlashWithinSeconds = 1.2f, FlashMs = 600;

    /// <summary>It rests while the window is closed.</summary>
    readonly Queue<int> claimQueue = [];
    KeyedList<int, DailyMission> dailyRows = null!, weeklyRows = null!;
    RewardSlots readySlots = null!;
    double nextClaimAt, flashUntil;
    /// <summary>
    /// The slot whose row is to flash at its next paint, provided flashUntil has not passed; -1 for
    /// none.
    /// </summary>
    int flashSlot = -1;

    static IEnumerable<DailyMission> Ready(DailiesSnapshot snapshot) =>
        snapshot.daily.Concat(snapshot.weekly).Where(static mission => mission.Claimable);

    /// <summary>
    /// Daily missions are searched before weekly ones. Null when there is no snapshot or the slot
    /// is no longer in it.
    /// </summary>
    DailyMission? MissionIn(int slot) => snap?.daily.Concat(snap.weekly).FirstOrDefault(mission => mission.slot == slot);

    void BuildMissions(Wiring wiring)
    {
        dailyRows = Rows("dl_daily_rows", daily: true);
        weeklyRows = Rows("dl_weekly_rows", daily: false);
        readySlots = new(Need("dl_ready_slots"), source, large: false, Describe);
        wiring.Tap(Need("dl_claim_all"), ClaimAll);
        QelDragScroll.Enable(Need<ScrollView>("dl_missions_scroll"));
        QelScrollFade.Attach(Need<ScrollView>("dl_missions_scroll"));

        KeyedList<int, DailyMission> Rows(string host, bool daily) =>
            new(Need(host), MakeRow, static mission => mission.slot, (row, mission) => Row(row, mission, daily)) { SelectedClass = null };
    }

    void PaintMissions(DailiesSnapshot snapshot)
    {
        Need("dl_missions_hint").Displayed = snapshot.daily.Count == 0;
        Need("dl_daily_head").Displayed = snapshot.daily.Count > 0;
        Need("dl_weekly_head").Displayed = snapshot.weekly.Count > 0;
        dailyRows.Show(snapshot.daily);
        weeklyRows.Show(snapshot.weekly);

        var ready = Ready(snapshot).ToArray();
        Set("dl_missions_ready", ready.Length switch { 0 => "No rewards ready", 1 => "1 reward ready", var n => $"{n} rewards ready" });
        readySlots.Show(DailyReward.Sum(ready.Select(DailyReward.Of)));
        // The count covers all claimable missions, also those already awaiting an answer, while
        // the button needs an empty queue and at least one mission that MayClaim lets through.
        Offer("dl_claim_all", ready.Length == 0 ? "CLAIM ALL" : $"CLAIM ALL · {ready.Length}", claimQueue.Count == 0 && ready.Any(MayClaim));
    }

    /// <summary>
    /// An entry in awaited outlives the server's consent and goes only with the next snapshot
    /// taken, so a granted claim cannot be pressed again in between.
    /// </summary>
    bool MayClaim(DailyMission mission) => mission.Claimable && !Locked && !awaited.Has(ClaimMissionVerb, mission.slot);

    Element MakeRow()
    {
        var row = Layout.Need("dailies/mission").CreateOne();
        row.Need("rewards").UserData = new RewardSlots(row.Need("rewards"), source, large: false, Describe);
        // The slot is read from the row at the moment of the click, not when the row is made. Row
        // writes it at each paint, so the handlers follow the mission that the row shows.
        ClaimButtonOf(row).Clicked += () => ClaimMission((int)row.UserData!);
        RerollButtonOf(row).Clicked += () => Reroll((int)row.UserData!);
        return row;
    }

    static Button ClaimButtonOf(Element row) => row.FindByClass<Button>("mr__claim")!;
    static Button RerollButtonOf(Element row) => row.FindByClass<Button>("mr__rr")!;

    void Row(Element row, DailyMission mission, bool daily)
    {
        row.Name = $"dl_row_{mission.slot}";
        row.UserData = mission.slot;
        row.Classes.Set("mr--done", mission.claimed);
        row.Classes.Set("mr--ready", mission.Claimable);
        if (mission.slot == flashSlot) Flash(row);

        row.Need("icon").Style.BackgroundImage = MissionIcon(mission);
        row.Need<Label>("name").Plain = QelLocalize.T(mission.name);
        row.Need<Label>("points").Text = $"+{mission.points} {(mission.points == 1 ? "PT" : "PTS")}";
        row.Need<Label>("objective").Plain = QelLocalize.T(mission.desc);
        // A target below 1 draws a full bar, 1 of 1; otherwise the progress is measured against
        // the target.
        row.Need("fill").FillTo(mission.target < 1 ? 1 : mission.progress, Math.Max(1, mission.target));
        row.Need<Label>("progress").Text = $"{Amount(Math.Min(mission.progress, mission.target))} / {Amount(mission.target)}";
        ((RewardSlots)row.Need("rewards").UserData!).Show(DailyReward.Of(mission).Parts);

        var claim = ClaimButtonOf(row);
        claim.Name = $"dl_claim_{mission.slot}";
        claim.Displayed = !mission.claimed;
        claim.Enabled = MayClaim(mission);
        claim.Text = mission.Complete ? "CLAIM" : "IN PROGRESS";
        claim.Classes.Set("k-b--go", mission.Complete);

        var reroll = RerollButtonOf(row);
        reroll.Name = $"dl_reroll_{mission.slot}";
        reroll.Tooltip = RerollHint(snap!);
        // Only an unfinished daily mission can be rerolled, and only while the day's reroll is
        // unused. A reroll under way leaves the button visible but disabled.
        reroll.Displayed = daily && !mission.claimed && !mission.Complete && !snap!.rerollUsed && !Locked;
        reroll.Enabled = !awaited.Has(RerollVerb, mission.slot);
    }

    void Flash(Element row)
    {
        // Cleared before the checks, so the request is used up by the first paint of its row, even
        // when it comes too late or motion is reduced.
        flashSlot = -1;
        if (Clock.UnscaledTime >= flashUntil || ReduceMotion) return;
        row.Classes.Add("mr--flash");
        row.Schedule.Once(() => row.Classes.Remove("mr--flash"), FlashMs);
    }

    string RerollHint(DailiesSnapshot snapshot)
    {
        var cost = snapshot.rerollCost < 1 ? "free" : $"{Amount(snapshot.rerollCost)} {source.CurrencyName(snapshot.rerollCurrency)}";
        return $"Reroll this mission  .  {RichText.Escape(cost)}  .  once a day";
    }

    Picture? MissionIcon(DailyMission mission)
    {
        var namesItem = mission.icon.StartsWith(ItemIconPrefix, StringComparison.Ordinal);
        // An icon such as "item:12" asks for the picture of item 12. If that yields nothing, the
        // icon is tried as the name of a kit picture, and then the mission's type decides.
        var own = namesItem && int.TryParse(mission.icon.AsSpan(ItemIconPrefix.Length), out var item) ? source.ItemIcon(item) : null;
        return own ?? Kit(mission.icon) ?? Kit(mission.type switch
        {
            "quest" or "door" or "rarir" => "mission_dungeon",
            "craft" or "harvest" => "mission_gather",
            "playtime" or "missions_claimed" or "days_active" or "login" => "dailies_emblem",
            "use_ability" or "exp" => "lotus_skill_book",
            "vendor_spend" or "currency_gain" or "currency_spend" => "currency_coins",
            "spins" => "fortune_token",
            "loot" => "reward_pouch",
            _ => "mission_combat",
        });
    }

    void ClaimMission(int slot)
    {
        // Begin refuses a slot that is already awaited, so a second click sends nothing.
        if (awaited.Begin(ClaimMissionVerb, slot)) source.ClaimMission(slot);
        PaintSoon();
    }

    void Reroll(int slot)
    {
        if (awaited.Begin(RerollVerb, slot)) source.Reroll(slot);
        PaintSoon();
    }

    void ClaimAll()
    {
        // A press while slots are still queued is ignored, which keeps them from being queued
        // twice.
        if (snap is null || claimQueue.Count > 0) return;
        foreach (var mission in Ready(snap)) claimQueue.Enqueue(mission.slot);
        // Zero lets the first claim go without a wait.
        nextClaimAt = 0;
        PaintSoon();
    }

    void SendQueuedClaim()
    {
        // The time is checked before the queue is touched; the other way round, a slot taken too
        // early would be lost.
        if (Clock.UnscaledTime < nextClaimAt || !claimQueue.TryDequeue(out var slot)) return;
        PaintSoon();
        // The player may have claimed it by hand meanwhile, or the day may have turned.
        if (MissionIn(slot) is not { } mission || !MayClaim(mission)) return;
        // Only a claim that is really sent starts the pause. Three valid slots go out at 0, 0.6
        // and 1.2 seconds at the earliest, while a slot dropped above costs no wait.
        nextClaimAt = Clock.UnscaledTime + ClaimEverySeconds;
        ClaimMission(slot);
    }
}
