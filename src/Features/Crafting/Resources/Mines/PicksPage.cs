/*
 * Shows which pickaxe is in use and draws one card per pickaxe from the shared mining state and
 * the inventory. Paint fills the slot line and hands the picks to the keyed list, which has
 * PaintCard draw each one. The foot of a card comes from FootOf, both when it is painted and when
 * its button is pressed, so label and action follow the same rules. Wearing takes two steps: the
 * pickaxe is chosen and activated, and after a delay the server is asked for the new state.
 */
using System.Globalization;
using Selvane;
using static Qel.QelMineNet;

namespace Qel;

/// <summary>A card for each pickaxe: what it does, how worn it is, and how to get it.</summary>
sealed class PicksPage : ResourcesPage
{
    const string PickSlot = "Pickaxe";

    /// <summary>Seconds until the server has put a pickaxe into its slot, and is asked what is worn.</summary>
    const float WearDelay = 1.2f;

    readonly IResources resources;
    readonly KeyedList<int, Pick> cards;

    /// <summary>The foot of a card: a word, or with <see cref="IsButton"/> a button, which is off without an action.</summary>
    sealed record PickFoot(string Text, bool IsButton = true, Action? Act = null, bool IsGold = false, long? Cost = null);

    /// <summary>
    /// The button works out the foot anew at the click, so it acts on the state of that moment and
    /// not on that of the last paint. A foot without an action only ticks.
    /// </summary>
    public PicksPage(Element root, IResources resources) : base(root, resources)
    {
        this.resources = resources;
        cards = Rows<int, Pick>("rs_picks", "pickaxe", static pick => pick.tid, PaintCard);
        cards.OnButton("act", pick =>
        {
            QelUIAudio.Tick();
            FootOf(pick).Act?.Invoke();
        });
    }

    /// <summary>
    /// Null while there is no inventory, or when no equipped item names the slot; letter case is
    /// ignored.
    /// </summary>
    static SelvaneInventoryItem? PickInSlot =>
        Inventory.Instance?.EquippedItems.Values
            .FirstOrDefault(static item => PickSlot.Equals(item.slot, StringComparison.OrdinalIgnoreCase));

    /// <summary>The pickaxe in its slot, else the one that the player mines with from the bags; 0 for none.</summary>
    static int WornPick() => PickInSlot?.templateId ?? ActivePick()?.tid ?? 0;

    /// <summary>
    /// A worn pickaxe counts as owned even if Owned has no entry for it.
    /// </summary>
    static bool IsOwned(Pick pick) => Owned.GetValueOrDefault(pick.tid)?.count > 0 || PickInSlot?.templateId == pick.tid;

    static int WearOf(Pick pick) => Owned.GetValueOrDefault(pick.tid)?.wear ?? 0;

    /// <summary>
    /// Never below zero: a wear of 130 on a maximum of 100 gives 0. The subtraction is done in
    /// long, so it cannot overflow.
    /// </summary>
    static long DurabilityOf(Pick pick) => Math.Max(0, (long)pick.wearMax - WearOf(pick));

    /// <summary>
    /// "Iron Pickaxe" becomes "IRON"; a name without that ending is kept whole.
    /// </summary>
    static string ShortName(Pick pick) =>
        (pick.name.EndsWith(" Pickaxe", StringComparison.OrdinalIgnoreCase) ? pick.name[..^" Pickaxe".Length] : pick.name).ToUpperInvariant();

    /// <summary>
    /// The durability is added only if the pickaxe can wear and Owned has an entry for it, since
    /// WearOf reads a missing entry as no wear at all.
    /// </summary>
    public override string TabLine =>
        Picks.GetValueOrDefault(WornPick()) is not { } pick ? "NONE WORN"
        : pick.wearMax > 0 && Owned.ContainsKey(pick.tid) ? $"{ShortName(pick)} · {DurabilityOf(pick)} / {pick.wearMax}"
        : ShortName(pick);

    public override void Paint()
    {
        var worn = Picks.GetValueOrDefault(WornPick());
        // The id is passed as it is, not through Picks, so a pickaxe that Picks does not list
        // still reaches SetIcon.
        SetIcon(Need("rs_slot_ico"), WornPick(), "rs__slot-ico--none");
        SetPlain("rs_worn_t",
            worn is null ? "No pickaxe worn" : PickInSlot is null ? $"{worn.name} is in your bag" : $"{worn.name} is worn");
        // Ids in PickOrder without an entry in Picks are dropped here.
        cards.Show(PickOrder.Select(Picks.GetValueOrDefault).OfType<Pick>());
    }

    void PaintCard(Element card, Pick pick)
    {
        var isWorn = pick.tid == WornPick();
        var isOwned = IsOwned(pick);
        var isOfTrial = pick.tid == WardensTrial.TrialPickTid;
        card.Classes.Set("rs__pk--worn", isWorn);
        SetPlain(card, "flag", isWorn ? "WORN" : isOwned ? "OWNED" : isOfTrial ? "THE TRIAL" : "PREMIUM");
        card.Need("flag").Classes.Set("rs__flag--own", isWorn || isOwned);
        SetIcon(card.Need("ico"), pick.tid, "rs__slot-ico--none");
        SetPlain(card, "n", ShortName(pick));
        SetPlain(card, "t", isOfTrial ? "From the Warden's Trial" : pick.luckPct > 100 ? "Premium · luck" : "Premium · speed");

        // Plain means neither extra luck nor wear. A pickaxe with either shows its luck factor
        // instead: a luckPct of 150 reads "× 1.5".
        var isPlain = pick is { luckPct: <= 100, wearMax: <= 0 };
        // Math.Round takes halves to the even number, so 2500 ms reads 2 s and 3500 ms reads 4 s.
        SetPlain(card, "time", $"{Math.Round(pick.mineMs / 1000.0)} s");
        // The text changes once w2 + w3 reaches twice w1: with 30, 40 and 20 it is 60 against 60,
        // so "Mostly 2 or 3". Taking w1 as at least 1 keeps three zeros at "1 to 3".
        SetPlain(card, "yield", (long)pick.w2 + pick.w3 < 2L * Math.Max(pick.w1, 1) ? "1 to 3" : "Mostly 2 or 3");
        SetPlain(card, "gift_k", isPlain ? "Durability" : "Rare finds");
        SetPlain(card, "gift", isPlain ? "Never breaks" : $"× {(pick.luckPct / 100m).ToString("0.#", CultureInfo.InvariantCulture)}");

        SetShown(card, "wear", isOwned && pick.wearMax > 0);
        // PaintDurability divides by wearMax, so it must not run at zero.
        if (pick.wearMax > 0) PaintDurability(card, pick);
        PaintFoot(card, FootOf(pick));
    }

    static void PaintDurability(Element card, Pick pick)
    {
        var bar = card.Need("bar");
        var share = (float)DurabilityOf(pick) / pick.wearMax;
        SetPlain(card, "left", $"{DurabilityOf(pick)} / {pick.wearMax}");
        bar.FillTo(share, 1);
        // The bounds belong to the higher band: 50 of 200 is 0.25 and gives "mid". From 0.6 up
        // there is no variant, and the jade class is set instead.
        SetVariant(bar, "rs__dur-f--", share < 0.25f ? "low" : share < 0.6f ? "mid" : null);
        bar.Classes.Set("rw-pb__f--jade", share >= 0.6f);
    }

    static void PaintFoot(Element card, PickFoot foot)
    {
        // A missing cost compares as false, which hides the price.
        SetShown(card, "cost", foot.Cost > 0);
        SetPlain(card, "cost_n", QelNum.N(foot.Cost ?? 0));
        SetShown(card, "word", !foot.IsButton);
        SetPlain(card, "word", foot.Text);
        SetShown(card, "act", foot.IsButton);
        SetPlain(card, "act_t", foot.Text);

        var button = card.Need("act");
        // The answer to WEAR lets it offer MEND, which costs something.
        button.Meaning = foot.Text;
        button.Classes.Set("rw-cta", foot.IsGold);
        button.Classes.Set("rw-btn", !foot.IsGold);
        SetLive(button, foot.Act is not null);
    }

    /// <summary>
    /// The order matters: each case relies on those above it. Only a worn pickaxe that can wear
    /// gets to the last line, where 30 wear at a price of 2 would cost 60. WHOLE has no action, so
    /// its button is off.
    /// </summary>
    PickFoot FootOf(Pick pick)
    {
        if (!IsOwned(pick)) return WayToGet(pick);
        if (pick.tid != WornPick()) return new("WEAR", Act: () => Wear(pick.tid));
        if (pick.wearMax < 1) return new("WORN", IsButton: false);
        return WearOf(pick) > 0 ? new("MEND", Act: Repair, Cost: (long)WearOf(pick) * RepairPerWear) : new("WHOLE");
    }

    /// <summary>
    /// Called for pickaxes that are not owned. The trial's own is earned while Trial is below 1 and
    /// bought again after that; the others depend on the shop gate and on a bazaar window being
    /// there.
    /// </summary>
    PickFoot WayToGet(Pick pick)
    {
        if (pick.tid == WardensTrial.TrialPickTid)
            return Trial < 1 ? new("THE WARDEN'S TRIAL", Act: resources.ShowTrial, IsGold: true)
                : new("BUY AGAIN", Act: Rebuy, Cost: RepickCost);
        if (!QelStoreGate.ExternalShopAllowed || Door<IBazaarDoor>.Window is not { } bazaar) return new("FROM THE BAZAAR", IsButton: false);
        return new("IN THE BAZAAR", IsGold: true, Act: () => resources.LeaveFor(() =>
        {
            // Falls back to the bazaar's front if the product does not open.
            if (!bazaar.OpenProduct(pick.tid)) bazaar.Open();
        }));
    }

    void Wear(int tid)
    {
        ChoosePick(tid);
        Inventory.Instance?.GetInventoryItem(tid)?.Activate();
        resources.After(WearDelay, AskMe);
    }
}
