/*
 * Shows the tiers of the selected dungeon as one of two lists: terraces when a live lane has
 * tiers, otherwise cards from the catalogue. Paint fills one list and empties the other, and each
 * slot carries its dungeon and index to the binder and the click handler. A press stores the tier
 * in the shared choice and calls back; the pane does not repaint itself. While binding, a terrace
 * also asks for its reward pool if that has no tables yet.
 */
using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;
using static Qel.AtlasKit;
using static Qel.DungeonChoice;
using static Qel.Fares;
using static Qel.GateRules;

namespace Qel;

/// <summary>How hard it shall be: the rising terraces of a lane, or a card for each portal.</summary>
sealed class TiersPane
{
    /// <summary>The tier at an index of the selected dungeon.</summary>
    sealed record TierSlot(Dungeon Dungeon, int Index);

    readonly Element page, dgTiers;
    readonly DungeonChoice choice;
    readonly Action<string, int> askRewards;
    readonly Action chosen;
    /// <summary>
    /// Both are keyed by the tier's index, so a slot of another dungeon with the same index has the
    /// same key.
    /// </summary>
    readonly KeyedList<int, TierSlot> tierCards, terraces;

    /// <param name="askRewards">Gets what a tier of a lane pays, which its terrace names.</param>
    /// <param name="chosen">The player has chosen another tier.</param>
    public TiersPane(Element page, DungeonChoice choice, Action<string, int> askRewards, Action chosen)
    {
        this.page = page;
        this.choice = choice;
        this.askRewards = askRewards;
        this.chosen = chosen;
        dgTiers = page.Need("at_dg_tiers");
        tierCards = List("at_dg_paths", "atlas/tier", BindTierCard);
        terraces = List("at_dg_terraces", "atlas/terrace", BindTerrace);

        // The lists get no class for selection, since the binders set tr--on and terr--on from the
        // choice themselves.
        KeyedList<int, TierSlot> List(string host, string layout, Action<Element, TierSlot> bind) =>
            new(page.Need(host), layout, static slot => slot.Index, bind) { SelectedClass = null, Clicked = (slot, _) => PressTier(slot) };
    }

    public void Paint()
    {
        var d = choice.Current;
        var terraceCount = LiveLane(d)?.tiers.Count ?? 0;
        dgTiers.Classes.Set("dg__tiers--terr", terraceCount > 0);
        terraces.Show(Slots(terraceCount));
        // With five terraces this list gets no slots; with none it gets one for each tier of the
        // catalogue.
        tierCards.Show(Slots(terraceCount > 0 ? 0 : d.tiers.Length));
        page.Set("at_dg_tiernote", terraceCount > 0 ? $"{terraceCount} TERRACES" : $"{d.tiers.Length} PATHS");

        IEnumerable<TierSlot> Slots(int count) => Enumerable.Range(0, count).Select(index => new TierSlot(d, index));
    }

    void PressTier(TierSlot slot)
    {
        // A press on the tier already chosen makes no sound and no callback.
        if (slot.Index == choice.TierOf(slot.Dungeon)) return;
        QelUIAudio.Tick();
        choice.ChooseTier(slot.Dungeon, slot.Index);
        // Comes after the choice is stored, so that whoever repaints in the callback reads the new
        // tier.
        chosen();
    }

    void BindTierCard(Element card, TierSlot slot)
    {
        var (d, index) = slot;
        var tier = d.tiers[index];
        // Null when no portal is found for this tier. The card then shows the dungeon's own
        // minimum level and NO GATE YET.
        var entry = choice.TierPlace(d, tier)?.entry;
        card.Name = $"at_tr_{index}";
        card.Classes.Set("tr--on", index == choice.TierOf(d));
        card.Classes.Set("k-card--on", index == choice.TierOf(d));
        card.Classes.Set("tr--locked", !EntryOpen(entry, out _));
        SetVariant(card.Need("bar"), "tr--", tier.word.ToLowerInvariant());
        card.Set("word", tier.word);
        // Lights one mark more than the index: at index 1, the marks 0 and 1.
        foreach (var (mark, pip) in card.Need("marks").Children.Index()) pip.Classes.Set("tr__mark--on", mark <= index);
        card.Set("blurb", tier.blurb);
        card.Set("level", entry is null ? FloorText(d.minLevel) : LevelBand(entry));
        card.Need("level").Classes.Set("ak__no", IsBelow(entry?.minLevel ?? d.minLevel));
        card.Need("coin").Displayed = FeeFor(entry) > 0;
        card.Set("cost", entry is null ? "NO GATE YET" : FeeFor(entry) is > 0 and var fee ? QelNum.N(fee) : "FREE");
        card.Need("cost").Classes.Set("tr__c--none", entry is null);
    }

    void BindTerrace(Element terrace, TierSlot slot)
    {
        var (d, index) = slot;
        // Not null as long as Paint has just counted this lane's tiers, which is also what keeps
        // the index in range.
        var lane = LaneDef(d)!;
        var tier = lane.tiers[index];
        // The server's name comes first, then the catalogue's word at the same index. A lane may
        // have more tiers than the catalogue, and its third would then read PATH 3.
        var name = tier.name.Length > 0 ? tier.name : d.tiers.ElementAtOrDefault(index)?.word ?? $"PATH {index + 1}";
        var floor = FloorOf(lane, tier);
        terrace.Name = $"at_tr_{index}";
        terrace.Classes.Add($"terr--{index}");
        terrace.Classes.Set("terr--on", index == choice.TierOf(d));
        terrace.Classes.Set("terr--under", IsBelow(floor));
        terrace.SetPlain("word", name.ToUpperInvariant());
        terrace.Set("clock", $"{MinutesOf(lane, tier)} MIN");
        terrace.SetPlain("risk", RiskText(lane, tier));
        // The same limits as in RiskText: calm is a tier for which that names no added strength.
        terrace.Need("risk").Classes.Set("terr__hot--calm", tier is { hpPct: < 1, dmgPct: < 1 });
        terrace.Set("level", FloorText(floor));
        terrace.Need("level").Classes.Set("ak__no", IsBelow(floor));

        var pool = QelDungeonClient.PoolOf(lane.key, tier.tier);
        // Runs at each bind while the pool is missing or empty. As an answer can lead to another
        // paint, the callback has to limit how often it really asks.
        if (pool is null or { tables: [] }) askRewards(lane.key, tier.tier);
        // The pool's figure wins even when it is 0; the tier's own serves only until a pool is
        // there.
        var verida = pool?.verida ?? tier.verida;
        var exp = pool?.exp ?? tier.exp;
        terrace.Need("coin").Displayed = verida > 0;
        terrace.Set("verida", verida > 0 ? Short(verida) : "");
        terrace.Set("exp", exp > 0 ? $"{Short(exp)} EXP" : "");
    }

    /// <summary>The strength that a tier adds to its monsters; where that is nothing, who they are.</summary>
    public static string RiskText(Def lane, QelDungeonClient.Tier tier)
    {
        // Health 50 and damage 25 read +50% HP   +25% DMG; a part below 1 is left out.
        var health = $"+{tier.hpPct}% HP";
        var damage = $"+{tier.dmgPct}% DMG";
        var mobs = tier.Mobs;
        if (tier.hpPct >= 1) return tier.dmgPct >= 1 ? $"{health}   {damage}" : health;
        if (tier.dmgPct >= 1) return damage;
        if (mobs.Length == 0) return "THE HALL AS IT STANDS";
        var family = FirstWord(lane.name);
        // Names two monsters at most, without the lane's first word, and counts the rest. If that
        // word is Bone, then Bone Guard, Bone Mage and Bone Lord become GUARD  ·  MAGE  +1.
        var named = string.Join("  ·  ", mobs.Take(2).Select(mob => (family.Length == 0 ? mob : mob.Replace(family + " ", "")).Trim()));
        return (mobs.Length > 2 ? $"{named}  +{mobs.Length - 2}" : named).ToUpperInvariant();
    }
}
