/*
 * Writes what an item asks of its reader, how it binds and sells, and its remaining properties.
 * Requirements compares each need with the player's numbers from Reader or Skills, and an unmet
 * one takes the Lower tone. Trade and Properties follow it in Write, and use the same tone for a
 * plain no, through Either.
 */
using static Selvane.Wording;

namespace Selvane;

// Who may use an item, and what can be done with it.
public sealed partial class ItemText
{
    const int BindsWhenWorn = 1, BindsWhenTaken = 2;

    void Requirements()
    {
        foreach (var need in item.Requirements)
        {
            // A kind without a case here adds no row.
            switch (need.Kind)
            {
                case "Level":
                    text.Requirement(Say("RequiredLevel"), need.Value, Reader.Number("level") >= need.Number);
                    break;
                case "Class":
                    // Class and race must match exactly, whereas levels, skills and stats need
                    // only reach the number.
                    text.Requirement(Say("RequiredClass"), Say(need.Name), Reader.Number("aspect") == need.Number);
                    break;
                case "Race":
                    text.Requirement(Say("RequiredRace"), Say(need.Name), Reader.Number("race") == need.Number);
                    break;
                case "Skill Level":
                    // Without Skills the level is null, and comparing null gives false, so the
                    // need shows as unmet.
                    text.Requirement(Required(Say(need.Name)), need.Value, Skills.Instance?.GetPlayerSkillLevel(need.Name) >= need.Number);
                    break;
                case "Stat":
                    // Reader gives 0 for a property that the player lacks, so a need of 10 is then
                    // unmet.
                    text.Requirement(Required(Capital(need.Name)), need.Value, Reader.Number(need.Name) >= need.Number);
                    break;
            }
        }
    }

    void Trade()
    {
        if (item.unique) text.Full(Say("Unique"));
        // Once an item is bound, how it would bind is no longer told.
        if (item.isBound) text.Full(Say("Soulbound"), tone: Tone.Lower);
        else if (item.binding == BindsWhenWorn) text.Full(Say("SoulboundOnEquip"));
        else if (item.binding == BindsWhenTaken) text.Full(Say("SoulboundOnPickup"));
        // Merchants refuse what costs nothing, though it may be given away. Without a definition no price is known.
        if (item.cost > 0 || !item.IsSellable || item.templateId < 1) Either(item.IsSellable, "Sellable", "Not Sellable");
    }

    void Properties()
    {
        if (IsGear) Either(item.enchantId > 0, "Enchantable", "Not Enchantable");
        // With no maximum durability, neither the durability nor whether it can be repaired is
        // mentioned.
        if (item.maxDurability > 0)
        {
            Property("Durability", $"{item.durability}/{item.maxDurability}");
            Either(item.repairable, "Repairable", "Not Repairable");
        }
        // A card at the side ends its properties here; the rows below are for the main card.
        if (IsBeside) return;
        if (item.autoattack > 0 && Abilities.Instance?.GetAbility(item.autoattack) is { } attack) Property("Auto Attack", attack.name);
        if (item.parry) Property("Parry effect", "");
        if (IsChosen(item.sockettype)) Property("Socketing type", item.sockettype);
        if (item.deathLoss > 0) Property("Death Loss chance", $"{item.deathLoss}");
    }

    /// <summary>
    /// The answer goes in as a requirement that is met or not, which is what colours a no.
    /// </summary>
    void Either(bool holds, string yes, string no) => text.Requirement(Say(holds ? yes : no), "", holds);
    void Property(string term, string value) => text.Full(Say(term) + " ", value, Tone.ItemType);
}
