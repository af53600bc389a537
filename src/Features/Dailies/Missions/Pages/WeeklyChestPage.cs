/*
 * Shows the weekly chests as a list of tiers, with the state, rewards and claim button of the
 * picked one. A click on a tier stores its number in chestPick and asks the desk for a repaint;
 * Paint then turns that number into a chest through PickedChest and derives texts, classes and
 * button from it. ClaimChest notes the claim as awaited before it asks the source. The page itself
 * marks no chest as claimed, but reads that from the desk's snapshot.
 */
using static Qel.DailiesWording;

namespace Qel;

/// <summary>The weekly chest, whose tiers the missions' points open.</summary>
sealed class WeeklyChestPage : DailiesPage
{
    public const string ClaimChestVerb = "claimChest";

    readonly KeyedList<int, DailyChest> tiers;
    readonly RewardSlots chestRewards;
    ScheduledJob? chestAura;
    /// <summary>
    /// A tier number, not a chest object, so the pick outlasts a new snapshot; -1 means no click
    /// yet and leaves the choice to PickedChest.
    /// </summary>
    int chestPick = -1;

    /// <param name="toMissions">The player wants to see where the points come from.</param>
    public WeeklyChestPage(Wiring wiring, Element root, DailiesDesk desk, Action<Element, DailyReward> describe, Action toMissions)
        : base(root, "chest", desk)
    {
        // SelectedClass is null because Tier sets the highlight itself: the picked chest may be a
        // fallback that nobody clicked.
        tiers = new(Parts["dl_chest_tiers"], "dailies/tier", static chest => chest.tier, Tier)
        {
            SelectedClass = null,
            Clicked = (chest, _) =>
            {
                QelUIAudio.Tick();
                chestPick = chest.tier;
                desk.PaintSoon();
            },
        };
        chestRewards = new(Parts["dl_chest_rewards"], Source, large: true, describe);
        Parts["dl_chest_art"].Style.BackgroundImage = Kit("lotus_chest");
        wiring.Tap(Parts["dl_chest_claim"], ClaimChest);
        wiring.Tap(Parts["dl_goto_missions"], toMissions);
    }

    public override string Subtitle => "THE WEEKLY CHEST";
    public override string Ground => "forge";

    public override bool IsOn(DailiesSnapshot snapshot) => snapshot.missionsOn;

    /// <summary>
    /// With 12 points and tiers 10, 20 and 35, an unclaimed first chest gives "A chest is ready";
    /// once it is claimed, the line reads "12 of 35 points". DefaultIfEmpty yields 0 for an empty
    /// list, where Max alone would throw.
    /// </summary>
    public override (int Waiting, string Line) Standing(DailiesSnapshot snapshot) => snapshot.chests.Count(chest => IsReady(chest, snapshot)) switch
    {
        0 => (0, $"{snapshot.weekPoints} of {snapshot.chests.Select(static chest => chest.tier).DefaultIfEmpty().Max()} points"),
        1 => (1, "A chest is ready"),
        var ready => (ready, $"{ready} chests are ready"),
    };

    public override void Enter() => chestAura = QelDailiesFx.ChestAura.Play(Parts["dl_chest_aura"]);

    public override void Leave()
    {
        chestAura?.Pause();
        chestAura = null;
    }

    public override void PaintClock() => Parts.Set("dl_chest_reset",
        Desk.Snap is { missionsOn: true } snapshot ? $"Resets in {QelServerClock.Span(snapshot.SecondsToWeekReset())}" : "");

    static bool IsReady(DailyChest chest, DailiesSnapshot snapshot) => !chest.claimed && snapshot.weekPoints >= chest.tier;

    /// <summary>
    /// Falls back from the clicked tier to the first unclaimed chest, then to the last in the list.
    /// Null without a snapshot or without chests.
    /// </summary>
    DailyChest? PickedChest() => Desk.Snap?.chests is { } chests
        ? chests.Find(chest => chest.tier == chestPick) ?? chests.Find(static chest => !chest.claimed) ?? chests.LastOrDefault()
        : null;

    void Tier(Element button, DailyChest chest)
    {
        button.Name = $"dl_tier_{chest.tier}";
        button.Classes.Set("tier--on", chest == PickedChest());
        button.Need<Label>("text").Plain = $"{QelLocalize.T(chest.name.Length > 0 ? chest.name.ToUpperInvariant() : "CACHE")} · {chest.tier}";
        button.Need("done").Displayed = chest.claimed;
        button.Need("waiting").Displayed = IsReady(chest, Desk.Snap!);
    }

    protected override void Paint(DailiesSnapshot snapshot)
    {
        tiers.Show(snapshot.chests);
        var chest = PickedChest();
        var claimed = chest is { claimed: true };
        var ready = chest is not null && IsReady(chest, snapshot);
        Parts["dl_chest_state_ico"].Classes.Set("wc__state-ico--ready", ready);
        Parts["dl_chest_state_ico"].Classes.Set("wc__state-ico--done", claimed);
        Parts["dl_chest_art"].Classes.Set("wc__chest--locked", !ready && !claimed);
        Parts["dl_chest_aura"].Classes.Set("wc__aura--ready", ready);
        Parts["dl_chest_claim_ico"].Displayed = !ready && !claimed;
        Parts["dl_chest_fill"].FillTo(snapshot.weekPoints, chest is null ? 0 : Math.Max(1, chest.tier));
        chestRewards.Show(chest is null ? [] : DailyReward.Of(chest).Parts);
        // The chest! holds because ready is true only with a chest, and the && chain stops before
        // it otherwise.
        Offer("dl_chest_claim", claimed ? "CLAIMED" : "CLAIM CHEST", ready && !Desk.Locked && !Desk.Awaited.Has(ClaimChestVerb, chest!.tier));

        var points = snapshot.weekPoints == 1 ? "1 point" : $"{Amount(snapshot.weekPoints)} points";
        if (chest is null)
        {
            WordChest("NO CHEST THIS WEEK", "No chest rows are configured.", points, "");
            return;
        }
        // Counted in long, so the subtraction can't overflow. Tier 20 with 12 points gives "8
        // points to unlock"; with 19 the pattern fails and the singular is used.
        var (state, left) = claimed ? ("Claimed this week", $"Claimed · {points} this week")
            : ready ? ("Ready to claim", $"Unlocked · {points} this week")
            : ("Not yet unlocked", (long)chest.tier - snapshot.weekPoints is not 1 and var missing ? $"{Amount(missing)} points to unlock" : "1 point to unlock");
        var name = chest.name.Length > 0 ? chest.name.ToUpperInvariant() : "WEEKLY JOURNEY CHEST";
        // Points beyond the tier are cut off: 12 points on tier 10 read "10 / 10 points".
        WordChest(name, state, $"{Amount(Math.Min(snapshot.weekPoints, chest.tier))} / {Amount(chest.tier)} points", left);
    }

    void WordChest(string name, string state, string points, string left)
    {
        Parts.SetPlain("dl_chest_name", name);
        Parts.Set("dl_chest_state", state);
        Parts.Set("dl_chest_points", points);
        Parts.Set("dl_chest_left", left);
    }

    void ClaimChest()
    {
        // Begin comes last because it notes the wait, which a chest that isn't ready must not
        // leave behind. If it returns false, no request goes out.
        if (PickedChest() is not { } chest || !IsReady(chest, Desk.Snap!) || !Desk.Awaited.Begin(ClaimChestVerb, chest.tier)) return;
        Source.ClaimChest(chest.tier);
        Desk.PaintSoon();
    }
}
