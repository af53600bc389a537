/*
 * Builds the card of one starter pack: the rewards that come at once, the level rewards as a row
 * of rungs, and a foot with one button. Which button it is follows from the pack's state, from
 * buying the pass through activating and choosing to claiming. The class keeps no state of a pack,
 * so a change shows only when Make is called again. Presses go to the picker, to buyPass or to
 * QelStarterPacks. PackSummary and Claim are static and need no card.
 */
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareTexts;
using static Qel.WareWells;
using Pack = Qel.QelStarterPacks.Pack;
using Reward = Qel.QelStarterPacks.Reward;

namespace Qel;

/// <summary>The card of a starter pack: all that it gives, and the one thing that can be done with it now.</summary>
sealed class PackCard(WareShelves shelves, PackPicker picker, Action<Pack> buyPass)
{
    public const string GoldButton = PlainButton + " bzs__go--gold";
    const string PlainButton = "rw-cta rw-sm bzs__go";

    public Element Make(Pack pack, bool recommended, int level)
    {
        // Activation itself hands over the rewards that come at once, so they have no state of
        // their own to ask for: an active pack shows them as claimed, any other as ready.
        var state = pack.active ? QelStarterPacks.Claimed : QelStarterPacks.Ready;
        var atOnce = AtOnce(pack).Select(reward => RewardWell(reward, state, "bzs__w").With("bzs__w--s", IsSetPiece(reward)));
        var card = Group("bzs__card k-card",
            PackTag(pack, recommended, level),
            Words(Capitals(pack.name), "bzs__name"),
            Words($"Best from Lv {pack.minLevel}", "bzs__fit"),
            Words("YOURS AT ONCE", "bzs__sect"),
            Group("bzs__row", [WeaponWell(pack), .. atOnce]),
            Words(PackSummary(pack), "bzs__text"),
            Words("THEN AS YOU LEVEL", "bzs__sect"),
            Group("bzs__row", QelStarterPacks.Of(pack.id).Where(static reward => reward.level > 0).Select(Rung)),
            Spacer(),
            PackFoot(pack, recommended, level));
        card.Name = pack.name;
        return card.With("bzs__card--rec", recommended);

        Element Rung(Reward reward)
        {
            // Only an active pack has a state for each reward. For the others the level decides:
            // at level 20 a rung of 15 looks plain, and a rung of 25 looks not yet reached.
            var reached = pack.active ? QelStarterPacks.StateOf(reward) : level >= reward.level ? PlainReward : QelStarterPacks.NotYet;
            return Group("bzs__lvcol", RewardWell(reward, reached, "bzs__w bzs__w--s"), Words($"{reward.level}", "bzs__lv"));
        }
    }

    /// <summary>
    /// The first match wins, so a pack that is active shows ACTIVE even with another pass in the
    /// bag. At level 0 the recommendation gets no tag, though Make still gives the card its
    /// recommended style.
    /// </summary>
    static Label? PackTag(Pack pack, bool recommended, int level) =>
        pack.active ? Words("ACTIVE", "bzs__tag bzs__tag--own k-pip k-pip--on")
        : pack.held > 0 ? Words("PASS IN YOUR BAG", "bzs__tag bzs__tag--bag k-pip k-pip--next")
        : recommended && level > 0 ? Words($"BEST FOR LV {level}", "bzs__tag bzs__tag--rec k-pip k-pip--gold")
        : null;

    static Element WeaponWell(Pack pack)
    {
        // A pick of 0 means that nothing is chosen yet. There is no item to show then, so the well
        // holds only the enchant, such as +7, and no item card.
        if (pack.pick == 0) return Group("k-well k-cell--5 bzs__w", Words($"+{pack.enchant}", "bzs__big"));
        var item = QelBazaarWindow.Src.Item(pack.pick);
        return WithItemCard(Plate(item, "bzs__w", () => IconOf(item), $"+{pack.enchant}"), item);
    }

    Element PackFoot(Pack pack, bool recommended, int level)
    {
        var pass = $"STARTER PASS {Roman(pack.id)}";
        // The arms are tried from the top. An active pack without a pick asks for the choice even
        // when level rewards are ready, and a held pass counts only while the pack is not active.
        // With a pick made and ready at 2, the line reads "Active · 2 rewards ready".
        return pack switch
        {
            { active: true, pick: 0 } => Foot(
                Standing(pass, $"Active · choose your +{pack.enchant}"),
                Verb($"CHOOSE +{pack.enchant}", GoldButton, () => picker.OpenPicker(pack.id))),
            { active: true, ready: > 0 } => Foot(
                Standing(pass, $"Active · {pack.ready}" + (pack.ready == 1 ? " reward ready" : " rewards ready")),
                Verb("CLAIM", PlainButton, () => Claim(pack.id))),
            { active: true } => Foot(Standing(pass, NextOf(pack, level)), Verb("ACTIVE", PlainButton, null)),
            { held: > 0 } => Foot(
                Standing($"{pass} x{pack.held}", "In your bag · ready to use"),
                Verb("ACTIVATE", GoldButton, () => picker.AskActivate(pack))),
            _ => Foot(
                [Words("Needs", "bzs__reqk"), Words(pass, "bzs__reqn"), Words(shelves.PassPrice(pack), "bzs__reqp")],
                Verb("BUY PASS", recommended ? GoldButton : PlainButton, () => buyPass(pack))),
        };

        static Element[] Standing(string name, string state) => [Words(name, "bzs__reqn"), Words(state, "bzs__reqs")];

        Element Foot(Element[] lines, Button button) => Group("bzs__foot",
            Group("bzs__req", Well(QelBazaarWindow.Src.Item(pack.passItem), 1, "bzs__w bzs__w--s"), Group("bzs__reqt", lines)),
            button);
    }

    /// <summary>The rewards that come at once, in words. The pieces of a set stand in brackets behind its name.</summary>
    public static string PackSummary(Pack pack)
    {
        var rewards = AtOnce(pack).ToList();
        // Grouped by the exact label, in the order of the rewards, so the pieces are named in that
        // order too.
        var sets = rewards.Where(IsSetPiece).ToLookup(static reward => reward.label);
        List<string> parts = [$"+{pack.enchant} Forbidden {(HasGear(pack.id) ? "weapon or Sun gear" : "weapon")} you choose"];
        foreach (var reward in rewards)
        {
            // A set is written once, where its first piece stands, and its other pieces are passed
            // over. Pieces A, B and C with the label "Sun Set" become "Sun Set (A, B, C)".
            if (!IsSetPiece(reward)) parts.Add(RewardName(reward));
            else if (reward == sets[reward.label].First())
                parts.Add($"{reward.label} ({string.Join(", ", sets[reward.label].Select(PieceName))})");
        }
        return string.Join(Dot, parts);
    }

    /// <summary>
    /// The label decides, by a plain search for "Set" in any case. A reward without an item, such
    /// as currency, does not count whatever its label says.
    /// </summary>
    static bool IsSetPiece(Reward reward) => reward.item > 0 && reward.label.Contains("Set", StringComparison.OrdinalIgnoreCase);

    static bool HasGear(int pack) => QelStarterPacks.ChoicesOf(pack).Exists(PackPicker.IsGear);

    /// <summary>
    /// A label goes before everything else, then the currency amount, then the item's name with its
    /// count. Only Dovoz has its name written behind the amount.
    /// </summary>
    static string RewardName(Reward reward) =>
        reward.label.Length > 0 ? reward.label
        : reward.currency > 0 ? QelNum.N(reward.amount) + (reward.currency == QelStarterPacks.CURRENCY_DOVOZ ? " Dovoz" : "")
        : Counted(NameOf(reward.item), reward.qty);

    static string PieceName(Reward reward)
    {
        var name = WithoutPrefix(NameOf(reward.item).Trim(), "Forbidden ");
        // "Forbidden Blade from the Sun" becomes "Blade": the prefix goes first, then all from "
        // from the" on. The match must lie past position 0, so the cut leaves at least one
        // character. With a qty of 2 the result is "2 Blades".
        if (name.IndexOf(" from the", StringComparison.OrdinalIgnoreCase) is > 0 and var end) name = name[..end];
        return reward.qty > 1 ? $"{reward.qty} {name}s" : name;
    }

    /// <summary>
    /// Takes the first reward above the level in the order of QelStarterPacks.Of, so the text names
    /// the nearest one only as long as that list rises by level. PackFoot asks for it when the pick
    /// is made and nothing is ready, which is why finding none reads as all claimed.
    /// </summary>
    static string NextOf(Pack pack, int level) =>
        QelStarterPacks.Of(pack.id).Find(reward => reward.level > level) is { } next
            ? $"Active · next reward at Lv {next.level}"
            : "Active · all claimed";

    public static void Claim(int pack)
    {
        QelUIAudio.Confirm();
        QelStarterPacks.Claim(pack);
    }
}
