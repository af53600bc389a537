/*
 * Splits the perks of the current offer into two lists, benefits with a value for each tier and
 * the rules of the house. The constructor looks up both lists and gives each column head the plate
 * of its tier; a head keeps its text where no plate comes back. PaintLedger empties both lists
 * before it fills them, so it can be repeated without doubling rows.
 */
using static Qel.KitElements;
using static Qel.PatronPieces;
using static Qel.QelPatronState;

namespace Qel;

/// <summary>The page that sets the benefits of the two tiers side by side, with the rules of the house below.</summary>
sealed class BenefitsPage
{
    readonly Element benefits, rules;

    public BenefitsPage(Element page)
    {
        benefits = page.Need("pt_perks");
        rules = page.Need("pt_rules");
        foreach (var head in page.FindAll<Label>("pt__colh"))
            if (QelPatronTag.Plate(head.Classes.Has("pt__colh--vvip") ? Vvip : Vip) is { } plate)
                (head.Text, head.Style.BackgroundImage) = ("", plate);
    }

    public void PaintLedger()
    {
        var perks = PatronOffer.Current.Perks;
        benefits.Clear();
        rules.Clear();
        if (perks.Count == 0) benefits.Add(Notice("The benefit list could not be read."));
        foreach (var perk in perks)
        {
            if (perk.IsRule) rules.Add(RuleRow(perk));
            else benefits.Add(BenefitRow(perk));
        }
    }

    static Element BenefitRow(PatronOffer.Perk perk)
    {
        static Label Value(string value, string classes) =>
            value == PatronOffer.Lacks ? Words(PatronWords.Nothing, $"{classes} pt__perkv--none") : Words(value, classes);

        var icon = PerkIcon("pt__perkico", perk);
        if (perk.key == "wings") ShowItemIcon(icon, WingItem());
        var words = Group("pt__perkid", Words(perk.name, "pt__perkn"), perk.note.Length > 0 ? Words(perk.note, "pt__perknote") : null);
        // The row counts as held only for what the player's own tier gives: a VIP holder gets no
        // mark on a perk whose vip value is "-", even if vvip has one.
        return Group("pt__perk", icon, words, Value(perk.vip, "pt__perkv"), Value(perk.vvip, "pt__perkv pt__perkv--vvip"))
            .With("pt__perk--held", Holds && perk.ValueFor(HeldTier) != PatronOffer.Lacks);
    }

    static Element RuleRow(PatronOffer.Perk rule)
    {
        // Equal values are written once, so 5 and 5 give "5. note", while 5 and 9 give "VIP 5  ·
        // VVIP 9. note". "Yes" for both tiers leaves the note alone.
        var value = rule.vip == rule.vvip ? rule.vip : $"VIP {rule.vip}  ·  VVIP {rule.vvip}";
        return Group("pt__rule",
            Words(rule.name.ToUpperInvariant(), "pt__rulek"), Words(value == PatronOffer.Has ? rule.note : $"{value}. {rule.note}", "pt__rulev"));
    }
}
