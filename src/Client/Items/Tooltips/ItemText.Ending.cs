/*
 * Closes an item's tooltip with its description and with what the item leads to. Ending shows the
 * building that it claims or else the recipe that it crafts, taking the first effect of the kind;
 * TaughtAbility handles scrolls that teach. Both write to the shared text.
 */
using static Selvane.Wording;

namespace Selvane;

// What an item builds, crafts or teaches.
public sealed partial class ItemText
{
    void Ending()
    {
        text.Separator();
        text.Description = OfItem(item.tooltip);
        // A claim effect rules out the recipe even when its building is unknown, since the lookup
        // is nested inside this branch.
        if (item.EffectsOf("ClaimObject") is [var builds, ..])
        {
            if (WorldBuilder.Instance?.GetBuildObjectTemplate(builds.Number) is { } building) Building(building);
        }
        else if (item.EffectsOf("CraftsItem") is [var crafts, ..] && Inventory.Instance?.GetCraftingRecipe(crafts.Number) is { } recipe)
        {
            RecipeText.AddRows(text, recipe);
        }
    }

    void Building(SelvaneBuildObjectTemplate building)
    {
        // Keeps the order of the building's ids and drops those without a known type. It runs only
        // when the names are joined below.
        var claims = from id in building.validClaimTypes
                     from type in WorldBuilder.Instance!.claimTypes.Values
                     where type.id == id
                     select Say(type.name);
        text.Heading($"{Say("Claim Object")} : {Say(building.buildObjectName)}", Tone.Plain);
        text.Heading($"{Say("Claim type")} : {string.Join(", ", claims)}", Tone.Plain);
        RecipeText.AddResources(text, building.itemsReq, building.itemsReqCount, Say);
        RecipeText.AddSkill(text, building.skill, building.skillLevelReq, "Building Object Skill");
        if (IsChosen(building.reqWeapon))
            text.Requirement(Required(Say("equiped weapon type")), Say(building.reqWeapon), Reader.Wields(building.reqWeapon));
    }

    void TaughtAbility()
    {
        if (!item.name.Contains("TeachAbility", StringComparison.Ordinal) || item.EffectsOf("UseAbility") is not [var use, ..]) return;
        // The effect's value is the ability that does the teaching, its name the one that is taught.
        var id = use.Name.AsInt() ?? 0;
        // Marks an ability that the player already has; the ability itself is attached either way.
        // An unreadable name is looked up as 0.
        if (Abilities.Instance?.GetPlayerAbility(id) is not null)
            text.Full(Say("taught"), tone: place == TooltipPlace.FirstBeside ? Tone.Plain : Tone.Lower);
        text.Teaches = Abilities.Instance?.GetAbility(id);
    }
}
