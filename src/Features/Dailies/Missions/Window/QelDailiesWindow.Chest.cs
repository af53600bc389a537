/*
 * Paints the weekly chest page and claims one of its tiers. BuildChest creates the lists that
 * PaintChest fills, so it has to run first. The tier buttons, the page and the claim all ask
 * PickedChest which chest is meant, which keeps them in agreement. A claim is entered in awaited
 * under the chest's tier before it is sent, and the claim button stays off while that entry
 * stands.
 */
using static Qel.DailiesWording;

namespace Qel;

// The weekly chest, whose tiers the missions' points open.
public sealed partial class QelDailiesWindow
{
    const string ClaimChestVerb = "claimChest";

    KeyedList<int, DailyChest> tiers = null!;
    RewardSlots chestRewards = null!;
    ScheduledJob? chestAura;
    /// <summary>
    /// Holds a tier, not a place in the list, so the choice still finds its chest when a new
    /// snapshot brings other objects. -1 stands for no choice.
    /// </summary>
    int chestPick = -1;

    static bool IsReady(DailyChest chest, DailiesSnapshot snapshot) => !chest.claimed && snapshot.weekPoints >= chest.tier;

    /// <summary>
    /// Without a match for the player's choice, the first unclaimed chest in the snapshot's order
    /// is taken, and once all are claimed, the last. Null means no snapshot or an empty list.
    /// </summary>
    DailyChest? PickedChest() => snap?.chests is { } chests
        ? chests.Find(chest => chest.tier == chestPick) ?? chests.Find(static chest => !chest.claimed) ?? chests.LastOrDefault()
        : null;

    void BuildChest(Wiring wiring)
    {
        tiers = new(Need("dl_chest_tiers"), "dailies/tier", static chest => chest.tier, Tier)
        {
            SelectedClass = null,
            Clicked = (chest, _) =>
            {
                QelUIAudio.Tick();
                chestPick = chest.tier;
                PaintSoon();
            },
        };
        chestRewards = new(Need("dl_chest_rewards"), source, large: true, Describe);
        Need("dl_chest_art").Style.BackgroundImage = Kit("lotus_chest");
        wiring.Tap(Need("dl_chest_claim"), ClaimChest);
        wiring.Tap(Need("dl_goto_missions"), () => Show(Page.Missions));
    }

    void Tier(Element button, DailyChest chest)
    {
        button.Name = $"dl_tier_{chest.tier}";
        button.Classes.Set("tier--on", chest == PickedChest());
        button.Need<Label>("text").Plain = $"{(chest.name.Length > 0 ? chest.name.ToUpperInvariant() : "CACHE")} · {chest.tier}";
        button.Need("done").Displayed = chest.claimed;
        button.Need("waiting").Displayed = IsReady(chest, snap!);
    }

    void PaintChest(DailiesSnapshot snapshot)
    {
        tiers.Show(snapshot.chests);
        var chest = PickedChest();
        var claimed = chest is { claimed: true };
        var ready = chest is not null && IsReady(chest, snapshot);
        Need("dl_chest_state_ico").Classes.Set("wc__state-ico--ready", ready);
        Need("dl_chest_state_ico").Classes.Set("wc__state-ico--done", claimed);
        Need("dl_chest_art").Classes.Set("wc__chest--locked", !ready && !claimed);
        Need("dl_chest_aura").Classes.Set("wc__aura--ready", ready);
        Need("dl_chest_claim_ico").Displayed = !ready && !claimed;
        // The total is kept at 1 or more, so a tier of 0 does not give the bar an empty range.
        Need("dl_chest_fill").FillTo(snapshot.weekPoints, chest is null ? 0 : Math.Max(1, chest.tier));
        chestRewards.Show(chest is null ? [] : DailyReward.Of(chest).Parts);
        // ready is false when there is no chest, so the condition ends before chest!.tier is read.
        Offer("dl_chest_claim", claimed ? "CLAIMED" : "CLAIM CHEST", ready && !Locked && !awaited.Has(ClaimChestVerb, chest!.tier));

        var points = snapshot.weekPoints == 1 ? "1 point" : $"{Amount(snapshot.weekPoints)} points";
        if (chest is null)
        {
            WordChest("NO CHEST THIS WEEK", "No chest rows are configured.", points, "");
            return;
        }
        // The pattern catches exactly 1 for the singular and otherwise puts the difference into
        // missing: tier 100 with 60 points gives "40 points to unlock", with 99 "1 point to
        // unlock".
        var (state, left) = claimed ? ("Claimed this week", $"Claimed · {points} this week")
            : ready ? ("Ready to claim", $"Unlocked · {points} this week")
            : ("Not yet unlocked", (long)chest.tier - snapshot.weekPoints is not 1 and var missing ? $"{Amount(missing)} points to unlock" : "1 point to unlock");
        var name = chest.name.Length > 0 ? chest.name.ToUpperInvariant() : "WEEKLY JOURNEY CHEST";
        WordChest(name, state, $"{Amount(Math.Min(snapshot.weekPoints, chest.tier))} / {Amount(chest.tier)} points", left);
    }

    void WordChest(string name, string state, string points, string left)
    {
        SetPlain("dl_chest_name", name);
        Set("dl_chest_state", state);
        Set("dl_chest_points", points);
        Set("dl_chest_left", left);
    }

    void ClaimChest()
    {
        // Begin comes last because it records the claim: were it asked before IsReady, a chest
        // that is not ready would be left waiting for an answer to a request that was not sent.
        if (PickedChest() is not { } chest || !IsReady(chest, snap!) || !awaited.Begin(ClaimChestVerb, chest.tier)) return;
        source.ClaimChest(chest.tier);
        PaintSoon();
    }
}
