/*
 * Builds the window's view of the worn pet from two places: the equipped item gives its id, name,
 * rarity and picture, and the state cached in QelPetTooltipData gives the rest. Pet is worked out
 * anew on each read and keeps nothing, so a caller sees a change only by reading again. Describe
 * fills the view when a state is cached under the item's id; DescribeUnknown fills in locked
 * skills and uncounted food until then.
 */
using System.Globalization;
using Selvane;

namespace Qel;

// The worn pet's record: its item, and what the server has told of it.
public sealed partial class SelvanePetSource
{
    static readonly string[] FoodTiers = ["FOOD I", "FOOD II", "FOOD III", "FOOD IV"];

    /// <summary>
    /// Goes by the item's subtype rather than by a slot name, so a pet is found under whatever key
    /// it is worn.
    /// </summary>
    static SelvaneInventoryItem? WornPet =>
        Inventory.Instance?.equippedItems.Values.FirstOrDefault(static item => ItemProjection.IsOfType(item.subType, "Pet"));

    public InvPet? Pet
    {
        get
        {
            if (WornPet is not { } item) return null;
            var pet = new InvPet
            {
                id = item.itemId?.data ?? 0,
                name = item.ShownName,
                rarity = InvQualityLadder.ToRarity(item.quality),
                portrait = ItemProjection.OwnIcon(item.Icon),
            };
            if (QelPetTooltipData.TryGet(pet.id, out var state)) Describe(pet, state);
            else DescribeUnknown(pet);
            return pet;
        }
    }

    static void Describe(InvPet pet, QelPetState state)
    {
        pet.role = state.role;
        pet.level = state.level;
        pet.hp = state.hp;
        pet.maxHp = state.hpMax;
        pet.xpCurrent = state.exp;
        pet.xpMax = state.expForNextLevel;
        // 30 of 120 gives 0.25. A maximum below 1 gives 0 instead of a division by zero.
        pet.hunger = state.hungerMax < 1 ? 0 : Math.Clamp((float)state.hunger / state.hungerMax, 0, 1);
        // The shift maps Alive, 0, to 1 and Dead, 3, to 4, so both enums must keep their members
        // in the same order.
        pet.state = (InvPetState)(state.lifeState + 1);
        pet.selectedSkill = state.selectedSkillIndex;
        // A copy, so that a change to the view's slots does not reach the cached state.
        pet.hudSkills = [.. state.hudSkills];
        if (state.expMultiplier > 1)
            (pet.orbMultiplier, pet.orbSecondsLeft) = (state.expMultiplier, Math.Max(0, state.expMultiplierSecondsLeft));

        // Unlock levels and cooldowns are matched by index: the state may hold no more skills than
        // SkillUnlockLevels has entries, and both cooldown arrays must be at least as long as the
        // skills.
        pet.skills = [.. state.skills.Select((skill, i) => new InvPetSkill
        {
            name = skill.displayName,
            description = skill.description,
            icon = QelPetIconLookup.Of(skill),
            unlockLevel = QelPetState.SkillUnlockLevels[i],
            unlocked = skill.unlocked,
            cooldown = state.skillCdLeft[i],
            cooldownMax = state.skillCdTotal[i],
        })];
        // A negative count becomes 0, because -1 is kept for food whose count is not known.
        pet.foodSlots = [.. state.foodRestorePercents.Select((percent, tier) => Food(tier, percent, Math.Max(0, state.foodCounts[tier])))];
    }

    static void DescribeUnknown(InvPet pet)
    {
        pet.skills = [.. QelPetState.SkillUnlockLevels.Select(static level => new InvPetSkill { unlockLevel = level })];
        pet.foodSlots = [.. new QelPetState().foodRestorePercents.Select(static (percent, tier) => Food(tier, percent, count: -1))];
    }

    static InvItem Food(int tier, int percent, int count) => new()
    {
        name = percent < 1 ? FoodTiers[tier] : $"{FoodTiers[tier]}  +{percent}%",
        count = count,
        maxStack = 999,
        itemType = "Consumable",
        subType = "Pet Food",
    };
}

public static class QelPetIconLookup
{
    /// <summary>The icon of the ability behind a skill; null until it has one of its own.</summary>
    public static Picture? Of(QelPetSkill? skill) => int.TryParse(skill?.skillId, CultureInfo.InvariantCulture, out var id) && id > 0
        ? ItemProjection.OwnIcon(Abilities.Instance?.GetDefinition(id)?.Icon)
        : null;
}
