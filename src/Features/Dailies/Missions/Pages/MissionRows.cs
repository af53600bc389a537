/*
 * Keeps one row per mission, keyed by its slot. MakeRow builds a row and wires its buttons once;
 * Row then fills it from the mission at each Show. The two meet in UserData: the row carries its
 * slot for the button handlers, and its rewards element carries the RewardSlots that draws them.
 * Row reads the desk's snapshot, so Show may only be called while there is one.
 */
using static Qel.DailiesWording;

namespace Qel;

/// <summary>A row for each mission: how far it has come, its rewards, and the buttons that claim or reroll it.</summary>
sealed class MissionRows
{
    const string ItemIconPrefix = "item:";
    const float FlashMs = 600;

    readonly DailiesDesk desk;
    readonly MissionClaims claims;
    readonly Action<Element, DailyReward> describe;
    readonly bool daily;
    readonly KeyedList<int, DailyMission> rows;

    /// <param name="daily">Those of a day can be rerolled.</param>
    public MissionRows(Element host, DailiesDesk desk, MissionClaims claims, Action<Element, DailyReward> describe, bool daily)
    {
        this.desk = desk;
        this.claims = claims;
        this.describe = describe;
        this.daily = daily;
        rows = new(host, MakeRow, static mission => mission.slot, Row) { SelectedClass = null };
    }

    public void Show(IEnumerable<DailyMission> missions) => rows.Show(missions);

    Element MakeRow()
    {
        var row = Layout.Need("dailies/mission").CreateOne();
        row.Need("rewards").UserData = new RewardSlots(row.Need("rewards"), desk.Source, large: false, describe);
        // The slot is read at the click and not captured here, because Row sets it after the row
        // is made. The cast needs exactly the int that Row stores.
        ClaimButtonOf(row).Clicked += () => claims.ClaimMission((int)row.UserData!);
        RerollButtonOf(row).Clicked += () => claims.Reroll((int)row.UserData!);
        return row;
    }

    static Button ClaimButtonOf(Element row) => row.FindByClass<Button>("mr__claim")!;
    static Button RerollButtonOf(Element row) => row.FindByClass<Button>("mr__rr")!;

    void Row(Element row, DailyMission mission)
    {
        row.Name = $"dl_row_{mission.slot}";
        row.UserData = mission.slot;
        row.Classes.Set("mr--done", mission.claimed);
        row.Classes.Set("mr--ready", mission.Claimable);
        // WasJustClaimed comes first because asking spends the mark: with reduced motion the flash
        // is skipped, yet the mark is gone and cannot set it off later.
        if (claims.WasJustClaimed(mission.slot) && !CalmMotion.IsOn) Flash(row);

        row.Need("icon").Style.BackgroundImage = MissionIcon(mission);
        row.Need<Label>("name").Plain = QelLocalize.T(mission.name);
        row.Need<Label>("points").Text = $"+{mission.points} {(mission.points == 1 ? "PT" : "PTS")}";
        row.Need<Label>("objective").Plain = QelLocalize.T(mission.desc);
        // A target below 1 counts as reached and gives 1 of 1, a full bar, which also keeps the
        // divisor at 1 or more.
        row.Need("fill").FillTo(mission.target < 1 ? 1 : mission.progress, Math.Max(1, mission.target));
        // Progress beyond the target is cut off, so 7 of 5 reads "5 / 5".
        row.Need<Label>("progress").Text = $"{Amount(Math.Min(mission.progress, mission.target))} / {Amount(mission.target)}";
        ((RewardSlots)row.Need("rewards").UserData!).Show(DailyReward.Of(mission).Parts);

        var claim = ClaimButtonOf(row);
        claim.Name = $"dl_claim_{mission.slot}";
        claim.Displayed = !mission.claimed;
        claim.Enabled = claims.MayClaim(mission);
        // Caption and colour follow completion alone. While a claim is awaited the button still
        // reads "CLAIM" but is disabled by MayClaim.
        claim.Text = mission.Complete ? "CLAIM" : "IN PROGRESS";
        claim.Classes.Set("k-b--go", mission.Complete);

        var reroll = RerollButtonOf(row);
        reroll.Name = $"dl_reroll_{mission.slot}";
        reroll.Tooltip = RerollHint(desk.Snap!);
        // The reroll button vanishes once the day's reroll is used, but is only disabled while its
        // own request is awaited.
        reroll.Displayed = daily && !mission.claimed && !mission.Complete && !desk.Snap!.rerollUsed && !desk.Locked;
        reroll.Enabled = !desk.Awaited.Has(MissionClaims.RerollVerb, mission.slot);
    }

    static void Flash(Element row)
    {
        row.Classes.Add("mr--flash");
        // The class has to go again, or a later flash on the same row would add nothing new.
        row.Schedule.Once(() => row.Classes.Remove("mr--flash"), FlashMs);
    }

    string RerollHint(DailiesSnapshot snapshot)
    {
        var cost = snapshot.rerollCost < 1 ? "free" : $"{Amount(snapshot.rerollCost)} {desk.Source.CurrencyName(snapshot.rerollCurrency)}";
        return $"Reroll this mission  .  {RichText.Escape(cost)}  .  once a day";
    }

    Picture? MissionIcon(DailyMission mission)
    {
        var namesItem = mission.icon.StartsWith(ItemIconPrefix, StringComparison.Ordinal);
        var own = namesItem && int.TryParse(mission.icon.AsSpan(ItemIconPrefix.Length), out var item) ? desk.Source.ItemIcon(item) : null;
        // The first picture found wins: the item's own, then one named by the icon text, then one
        // for the type. "item:42" asks for the icon of item 42; "item:x" does not parse and goes
        // straight on to the later two.
        return own ?? QelDailiesArt.Load(mission.icon) ?? QelDailiesArt.Load(mission.type switch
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
}
